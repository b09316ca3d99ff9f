import { TestBed } from '@angular/core/testing';
import type { ToastOptions } from '@ionic/angular';
import { ToastController } from '@ionic/angular/toast-controller';
import { TranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { ModalQueue } from '../modal/modal.actions';
import { settled } from '../../../testing/fake-alerts';
import { ModalState } from '../modal/modal.state';
import { NavigationService } from '../navigation/navigation.service';
import { ToastService } from './toast.service';

describe('ToastService', () => {
  let service: ToastService;
  let shown: (HTMLElement & { options: ToastOptions })[];
  const navigationEnd$ = new Subject<string>();

  async function create(options: ToastOptions): Promise<HTMLElement> {
    const element = document.createElement('div');
    let close: (result: { role?: string }) => void;
    const closed = new Promise<{ role?: string }>((resolve) => (close = resolve));
    const toast = Object.assign(element, {
      options,
      onWillDismiss: () => closed,
      present: async () => void shown.push(toast),
      dismiss: async (_?: unknown, role?: string) => {
        shown = shown.filter((other) => other !== toast);
        close({ role });
        await settled();
      },
    });
    return toast;
  }

  beforeEach(() => {
    shown = [];
    TestBed.configureTestingModule({
      providers: [
        provideStore([ModalState]),
        { provide: ToastController, useValue: { create } },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
        { provide: NavigationService, useValue: { navigationEnd$ } },
      ],
    });
    service = TestBed.inject(ToastService);
  });

  const headers = () => shown.map(({ options }) => options.header);
  const present = (header: string, more = {}) => service.presentToast({ header, message: 'text', ...more });

  it('never shows two at a time', async () => {
    await Promise.all([present('one'), present('two'), present('three')]);
    expect(headers()).toEqual(['three']);
    expect(await service.presentToast(null)).toBeNull();
    expect(headers()).toEqual(['three']);
  });

  it('does not outlive a page or stay under a modal page', async () => {
    await present('one');
    navigationEnd$.next('/main');
    await settled();
    expect(headers()).toEqual([]);
    await present('two');
    TestBed.inject(Store).dispatch(new ModalQueue({ id: 'page', mode: 'card' }));
    await settled();
    expect(headers()).toEqual([]);
  });

  it('tells a tap from its close button', async () => {
    const onToastClick = vi.fn();
    const toast = await present('one', { onToastClick });
    toast?.click();
    await settled();
    expect(onToastClick.mock.calls).toEqual([['click']]);
    await present('two', { onToastClick });
    await service.dismiss();
    expect(onToastClick).toHaveBeenCalledTimes(1);
  });

  it.each([
    [{ dismissible: true, tabBarVisible: true }, ['dismissible', 'above-tab-bar', 'info']],
    [{ iconCategory: 'warning', inverted: true }, ['inverted', 'warning']],
  ])('looks as asked: %o', async (look, classes) => {
    await present('one', look);
    expect(shown[0].options.cssClass).toEqual(classes);
  });
});
