import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { filmUrl } from '../../model/typed-address';

/** Lets an address be the source of a frame or of media, if it is one a page may embed. */
@Pipe({ name: 'safe' })
export class SafePipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(address: unknown): SafeResourceUrl | null {
    const safe = filmUrl(address);
    return safe ? this.sanitizer.bypassSecurityTrustResourceUrl(safe) : null;
  }
}
