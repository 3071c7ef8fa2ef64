/*
 * Holds the sample data and the state with which the kit's components can be tried out. The search
 * text narrows the sample things through a computed list, while most other controls have a plain
 * field with a starting value. send() and ask() give uploads and dialogs something to do without
 * changing anything. Two screen names are also added to the kit's map of screens.
 */
import type { Nothing } from '../kit/openers/screens';
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { SiteLanguage } from '../services/site-language';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { FileDropComponent, type SendFile } from '../kit/files/file-drop.component';
import { ColourComponent } from '../kit/forms/colour.component';
import { NumberComponent } from '../kit/forms/number.component';
import { SearchComponent } from '../kit/forms/search.component';
import { SelectComponent } from '../kit/forms/select.component';
import { SliderComponent } from '../kit/forms/slider.component';
import { SwitchComponent } from '../kit/forms/switch.component';
import { TextComponent } from '../kit/forms/text.component';
import { AvatarComponent } from '../kit/lists/avatar.component';
import { named } from '../kit/lists/long-list';
import { RowComponent } from '../kit/lists/row.component';
import { ThingsComponent, type Thing } from '../kit/lists/things.component';
import { MenuComponent, type MenuAction } from '../kit/menu/menu.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TabsComponent, type Tab } from '../kit/tabs/tabs.component';

const PICTURE = '/assets/favicon/apple-icon-180x180.png';

/**
 * Declaration merging adds these names to the interface for the type checker; nothing of it
 * remains at run time.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    catalogueModal: Nothing;
    cataloguePanel: Nothing;
  }
}

/** Every piece of the kit in use, for those who build screens: `/kit`. */
@Component({
  selector: 'kit-catalogue',
  imports: [
    AvatarComponent,
    ColourComponent,
    EmptyComponent,
    FileDropComponent,
    LoadingComponent,
    MenuComponent,
    ModalComponent,
    NgTemplateOutlet,
    NumberComponent,
    RowComponent,
    SearchComponent,
    SelectComponent,
    SidePanelComponent,
    SliderComponent,
    SwitchComponent,
    TabsComponent,
    TextComponent,
    ThingsComponent,
  ],
  templateUrl: './catalogue.component.html',
  styleUrl: './catalogue.component.css',
})
export class CatalogueComponent {
  protected readonly dialogs = inject(Dialogs);
  protected readonly picture = PICTURE;
  /**
   * The ids are a union, so a tab with an id that the field below cannot hold does not compile.
   * The last tab goes without a count.
   */
  protected readonly tabs: Tab<'things' | 'people' | 'nothing'>[] = [
    { id: 'things', label: 'Coisas', icon: 'bag', count: 5 },
    { id: 'people', label: 'Pessoas', icon: 'people', count: 2 },
    { id: 'nothing', label: 'Nada', icon: 'box' },
  ];
  protected tab: 'things' | 'people' | 'nothing' = 'things';
  /**
   * A signal, because the computed list below has to notice when it changes.
   */
  protected readonly search = signal('');
  /**
   * The id of one of the sample things, or null when none is selected.
   */
  protected readonly selected = signal<string | null>('vase');
  /**
   * A computed value is worked out when it is first read. That is after the fields are set up, so
   * it may use things, which is declared further down.
   */
  protected readonly found = computed(() => named(this.things, ({ name }) => name, this.search()));
  /**
   * One plain, one disabled and one dangerous entry.
   */
  protected readonly actions: MenuAction<'edit' | 'copy' | 'remove'>[] = [
    { id: 'edit', label: 'Editar', icon: 'edit' },
    { id: 'copy', label: 'Copiar', icon: 'copy', disabled: true },
    { id: 'remove', label: 'Apagar', icon: 'remove', danger: true },
  ];
  protected name = 'Vaso de barro';
  protected height = 1.2;
  /**
   * May be undefined, unlike the height above: a number that can be left out beside one that
   * cannot.
   */
  protected limit: number | undefined = 3;
  protected colour = '#c9341c';
  protected kind: 'chair' | 'table' = 'chair';
  /**
   * Without "as const" each value would be a mere string and would no longer fit the type of kind.
   */
  protected readonly kinds = [
    { value: 'chair' as const, label: 'Cadeira' },
    { value: 'table' as const, label: 'Mesa' },
  ];
  protected visible = true;
  protected chosen = '';
  /**
   * The entries differ in the optional parts they carry: a picture or an icon, a count or a
   * detail, disabled or not. Removing "vase" would leave the starting selection pointing at
   * nothing.
   */
  private readonly things: Thing[] = [
    { id: 'vase', name: 'Vaso de barro', picture: PICTURE, count: 12 },
    { id: 'chair', name: 'Cadeira de balanço da varanda', icon: 'box', detail: '2/5' },
    { id: 'key', name: 'Chave', icon: 'key', disabled: true },
    { id: 'coin', name: 'Zintels', icon: 'coins', count: 340 },
    { id: 'shirt', name: 'Camisa', icon: 'clothes' },
  ];

  constructor() {
    // inject() works only in an injection context such as this constructor, so the call cannot
    // move into a later method.
    inject(SiteLanguage).speak();
  }

  /** Pretends to send; the file called "fail" fails. */
  protected readonly send: SendFile<string> = async (file, progress) => {
    // Five steps of 120 ms, about 0.6 seconds in all, report roughly 0, 0.2, 0.4, 0.6 and 0.8. A
    // full 1 is not reported; the end shows in the promise being settled.
    for (let part = 0; part < 1; part += 0.2) {
      progress(part);
      await new Promise((resolve) => setTimeout(resolve, 120));
    }
    // Thrown after the last step, so that the failure comes when progress has already been shown.
    // Any name that contains "fail" will do, such as "failure.png".
    if (file.name.includes('fail')) throw new Error('As asked.');
    return file.name;
  };

  protected ask(): void {
    // The answer is not awaited or used, so confirming removes nothing from the samples.
    void this.dialogs.ask({
      title: 'Apagar o vaso?',
      text: 'Ele sai da sala e da sua bolsa.',
      confirm: 'Apagar',
      cancel: 'Cancelar',
      danger: true,
    });
  }
}
