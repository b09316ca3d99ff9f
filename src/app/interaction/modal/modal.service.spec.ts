import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ModalOptions } from '@ionic/angular';
import { ModalController } from '@ionic/angular/modal-controller';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { ReportPrepareModalPageEntry } from '@app/server/report/report.actions';
import { ModalQueue } from './modal.actions';
import { ListLoadItems } from '../lookup-list/list.actions';
import { settled } from '../../../testing/fake-alerts';
import { MODAL_PAGE_REFS } from './modal-pages';
import { ModalService } from './modal.service';
import { ModalState } from './modal.state';
import { OwnModalPage } from './own-modal-page';

@Component({ template: '' })
class PageComponent {}

type FakeModal = HTMLElement & { options: ModalOptions; dismiss(data?: unknown): void };

class FakeModalController {
  readonly open: FakeModal[] = [];

  async create(options: ModalOptions): Promise<HTMLElement> {
    const element = document.createElement('div');
    element.id = options.id ?? '';
    let resolve: (result: { data: unknown }) => void;
    const promise = new Promise<{ data: unknown }>((resolved) => (resolve = resolved));
    return Object.assign(element, {
      options,
      onWillDismiss: () => promise,
      onDidDismiss: () => promise,
      present: async () => {
        this.open.push(element as unknown as FakeModal);
      },
      dismiss: (data?: unknown) => {
        this.open.splice(this.open.indexOf(element as unknown as FakeModal), 1);
        resolve({ data });
      },
    });
  }

  async getTop(): Promise<HTMLElement | undefined> {
    return this.open.at(-1);
  }

  async dismiss(data?: unknown, _role?: string, id?: string): Promise<void> {
    (id ? this.open.find((modal) => modal.id === id) : this.open.at(-1))?.dismiss(data);
    await settled();
  }
}

describe('ModalService', () => {
  let service: ModalService;
  let controller: FakeModalController;
  let reports: string[];
  const shown = () => TestBed.inject(Store).selectSnapshot(ModalState.getModalStack);
  const open = () => controller.open.map(({ id }) => id);

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideStore([ModalState]),
        { provide: ModalController, useClass: FakeModalController },
        {
          provide: MODAL_PAGE_REFS,
          useValue: {
            TwoFa: async () => PageComponent,
            ContactUs: async () => PageComponent,
            LookupList: async () => PageComponent,
            Tutorial: () => Promise.reject(new Error('not loaded')),
          },
        },
      ],
    });
    service = TestBed.inject(ModalService);
    controller = TestBed.inject(ModalController) as unknown as FakeModalController;
    reports = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(ReportPrepareModalPageEntry))
      .subscribe(({ payload, actionType }) => reports.push(`${actionType} ${payload.id}`));
  });

  it('knows the page on top whichever closes first, and reports each page once', async () => {
    const card = await service.openModalPage({ page: 'TwoFa', mode: 'card' });
    const over = await service.openModalPage({ page: 'ContactUs', mode: 'card' });
    expect((over as unknown as FakeModal).options.presentingElement).toBe(card);
    expect(shown()).toEqual([{ id: 'tlm-modal-ContactUs-2', mode: 'card' }]);

    await service.dismissPage(card.id);
    expect(shown()).toEqual([{ id: 'tlm-modal-ContactUs-2', mode: 'card' }]);
    (over as unknown as FakeModal).dismiss();
    await settled();
    expect(shown()).toEqual([]);
    await service.dismiss();
    expect(reports).toEqual([
      'MODAL-OPEN tlm-modal-TwoFa-1',
      'MODAL-OPEN tlm-modal-ContactUs-2',
      'MODAL-CLOSE tlm-modal-TwoFa-1',
      'MODAL-CLOSE tlm-modal-ContactUs-2',
    ]);
  });

  it('opens one page for a hasty second tap, but a card for each question of the server', async () => {
    const [first, again] = await Promise.all(
      [1, 2].map(() => service.openModalPage({ page: 'ContactUs', mode: 'card' })),
    );
    expect(again).toBe(first);
    await Promise.all([1, 2].map(() => service.openModalPage({ page: 'TwoFa', mode: 'card', severalAtOnce: true })));
    expect(open()).toEqual(['tlm-modal-ContactUs-1', 'tlm-modal-TwoFa-2', 'tlm-modal-TwoFa-3']);
    await service.openModalPage({ page: 'ContactUs', mode: 'card' });
    expect(open()).toHaveLength(4);
  });

  it('gives what is picked only to the opener whose page is on screen', async () => {
    const loaded: unknown[] = [];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(ListLoadItems))
      .subscribe(({ payload }) => loaded.push(payload));
    const [languages, currencies] = ['en', 'EUR'].map((code) => [{ code, title: code }]);
    const results = Promise.all([languages, currencies].map((list) => service.openModalList({ list })));
    await settled();
    await service.dismiss({ selectedItem: languages[0] });
    expect(await results).toEqual([{ selectedItem: languages[0] }, undefined]);
    expect(loaded).toEqual([languages]);
  });

  it('closes a page together with what lies over it, and nothing beneath', async () => {
    await service.openModalPage({ page: 'ContactUs', mode: 'sheet' });
    const { id } = await service.openModalPage({ page: 'TwoFa', mode: 'card' });
    await service.openModalPage({ page: 'ContactUs', mode: 'card' });
    await service.dismissPageAndAbove(id);
    expect(open()).toEqual(['tlm-modal-ContactUs-1']);
    await service.dismissPageAndAbove(id);
    expect(open()).toHaveLength(1);
  });

  it('lets a page close itself, whatever lies over it, and nothing else once it is gone', async () => {
    const card = await service.openModalPage({ page: 'TwoFa', mode: 'card' });
    await service.openModalPage({ page: 'ContactUs', mode: 'sheet' });
    const ownPage = (card as unknown as FakeModal).options.injector?.get(OwnModalPage);
    for (let time = 0; time < 2; time++) {
      await ownPage?.close('done');
      expect(open()).toEqual(['tlm-modal-ContactUs-2']);
    }
    expect((await card.onDidDismiss()).data).toBe('done');
  });

  it('gives the opener a marker, the data, or nothing after a gesture', async () => {
    const results: unknown[] = [];
    for (const close of [
      () => service.dismiss(),
      () => service.dismiss({ selectedItem: 1 }),
      () => controller.open[0].dismiss(),
    ]) {
      const modal = await service.openModalPage({ page: 'ContactUs', mode: 'sheet', cssHeight: '75%' });
      expect(modal.style.getPropertyValue('--height')).toBe('75%');
      await close();
      results.push((await modal.onDidDismiss()).data);
    }
    expect(results).toEqual([{ dismissed: true }, { selectedItem: 1 }, undefined]);
  });

  it('leaves nothing behind when a page is unknown or cannot be shown', async () => {
    const queued = vi.fn();
    TestBed.inject(Actions).pipe(ofActionDispatched(ModalQueue)).subscribe(queued);
    await expect(service.openModalPage({ page: 'Console', mode: 'card' })).rejects.toThrow(
      'Modal component Console should be added to MODAL_PAGE_REFS (missing mapping entry)',
    );
    expect(queued).not.toHaveBeenCalled();
    await expect(service.openModalPage({ page: 'Tutorial', mode: 'fullscreen' })).rejects.toThrow('not loaded');
    expect(shown()).toEqual([]);
    expect(reports).toHaveLength(2);
  });
});
