import { Component, signal, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { MessageSeverity } from '@app/base/enums';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ModalService } from '@app/interaction/modal/modal.service';
import { HelpActionComponent } from './help-action.component';
import { ManageAction, ManageActionsComponent } from './manage-actions.component';
import { WidgetCardButtonArea, WidgetCardComponent } from './widget-card.component';

@Component({
  imports: [WidgetCardComponent],
  template: `
    <tlm-widget-card title="Title" [buttonArea]="area()" [detail]="detail()" (tlmClick)="taps = taps + 1">
      <p>Body</p>
      <a href="#" onclick="return false">Link</a>
    </tlm-widget-card>
  `,
})
class CardHost {
  readonly area = signal<WidgetCardButtonArea>('none');
  readonly detail = signal<boolean | null>(null);
  taps = 0;
}

describe('cards and page actions', () => {
  const openModalList = vi.fn();
  const create = <T>(component: Type<T>, inputs: Record<string, unknown> = {}) => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService({ lang: 'en' }),
        provideStore([LoadingState]),
        { provide: ModalService, useValue: { openModalList } },
      ],
    });
    const fixture = TestBed.createComponent(component);
    for (const [name, value] of Object.entries(inputs)) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.detectChanges();
    return fixture;
  };

  it.each([
    ['full', null, 3, true],
    ['full', false, 3, false],
    ['header', null, 2, true],
    ['none', null, 0, false],
    ['none', true, 0, true],
  ] as const)('a card with the button area %s and detail %s', (area, detail, taps, hasChevron) => {
    const fixture = create(CardHost);
    fixture.componentInstance.area.set(area);
    fixture.componentInstance.detail.set(detail);
    fixture.detectChanges();
    const card: HTMLElement = fixture.nativeElement;
    for (const part of ['h2', 'p', 'a', '.cover']) {
      card.querySelector<HTMLElement>(part)?.click();
    }
    expect(fixture.componentInstance.taps).toBe(taps);
    expect(!!card.querySelector('.detail')).toBe(hasChevron);
  });

  it('help is one alert for each text, as severe as the text', () => {
    for (const [text, levels] of [
      ['Plain', [MessageSeverity.INFO]],
      [{ text: 'One', type: 'WARNING' }, [MessageSeverity.WARNING]],
      [
        [
          { text: 'One', type: MessageSeverity.ERROR },
          { text: 'Two', type: MessageSeverity.ERROR },
        ],
        [MessageSeverity.ERROR, MessageSeverity.ERROR],
      ],
      [null, []],
    ] as const) {
      TestBed.resetTestingModule();
      const fixture = create(HelpActionComponent, { text });
      const dispatch = vi.spyOn(TestBed.inject(Store), 'dispatch');
      fixture.nativeElement.querySelector('button').click();
      expect(
        dispatch.mock.calls.map(([alert]) => (alert as { payload: { alertLevel: number } }).payload.alertLevel),
      ).toEqual(levels);
    }
  });

  const sell = { action: 'sell', label: 'Sell' };
  const give = { action: 'give', label: 'Give' };
  it.each([
    ['a single action without a code acts at once', [{ label: 'Sell' }], undefined, { label: 'Sell' }],
    ['a menu gives the picked action', [sell, give], { selectedItem: { code: 'give' } }, give],
    ['an unknown code gives the first one', [sell, give], { selectedItem: { code: '?' } }, sell],
    ['a menu closed without a choice gives none', [sell, give], { dismissed: true }, undefined],
    ['a menu swiped away gives none', [sell, give], undefined, undefined],
  ])('%s', async (_, actions: ManageAction[], result, expected) => {
    openModalList.mockReset().mockResolvedValue(result);
    const fixture = create(ManageActionsComponent, { actions, buttonLabel: 'Transact' });
    const chosen: ManageAction[] = [];
    fixture.componentInstance.tlmClick.subscribe((action) => chosen.push(action));
    fixture.nativeElement.querySelector('button').click();
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(chosen).toEqual(expected ? [expected] : []);
    expect(openModalList).toHaveBeenCalledTimes(actions[0].action ? 1 : 0);
  });

  it('two taps open one menu, whose action runs once', async () => {
    openModalList.mockReset().mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, 600));
      return { selectedItem: { code: 'give' } };
    });
    const fixture = create(ManageActionsComponent, { actions: [sell, give], buttonLabel: 'Transact' });
    const chosen: ManageAction[] = [];
    fixture.componentInstance.tlmClick.subscribe((action) => chosen.push(action));
    for (const wait of [300, 1300]) {
      fixture.nativeElement.querySelector('button').click();
      await new Promise((resolve) => setTimeout(resolve, wait));
    }
    expect(chosen).toEqual([give]);
  });
});
