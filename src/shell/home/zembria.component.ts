import { Component, inject } from '@angular/core';
import { SiteLanguage } from '../site/site-language';
@Component({ selector: 'zembria', template: '<h1>x</h1>' })
export class ZembriaComponent {
  constructor() { inject(SiteLanguage).speak(); document.getElementById('main')!.style.overflow = 'auto'; }
}
