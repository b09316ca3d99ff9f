import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { PlanDetailsView } from '@app/base/enums';
import type { PlanSummary } from '@app/store/plan-summary/plan-summary';
import { PlanSummaryComponent } from './plan-summary.component';

const value = (amount: number) => ({ amount, precision: 100 }) as never;
const plan = {
  id: '1',
  name: 'Matching Shares',
  entries: [
    { type: 'LOCKED', value: value(10), subtitle: 'A', valueDescription: 'B', details: [{ item1: 'C', item2: 'D' }] },
    { type: 'LOCKED', value: value(20), subtitle: 'E' },
    { type: 'LOCKED_SUBJECT_TO_PERFORMANCE', value: value(40) },
    { type: 'TOTAL', value: value(70) },
  ],
} as unknown as PlanSummary;

function show(summary: PlanSummary) {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(PlanSummaryComponent);
  fixture.componentRef.setInput('planSummary', summary);
  fixture.detectChanges();
  const opened = vi.fn();
  fixture.componentInstance.tlmClick.subscribe(opened);
  return { card: fixture.nativeElement.querySelector('.plan-card') as HTMLElement, opened };
}

describe('the card of a plan', () => {
  it('has every locked part with what is said of it, and no other kinds', () => {
    const { card } = show(plan);
    const lines = [...card.querySelectorAll('.line, .note')].map((line) => line.textContent.trim());
    expect(lines).toEqual([
      'planSummary.label.Locked10.00',
      'B',
      'C • D',
      'planSummary.label.Locked20.00',
      'E',
      'planSummary.label.Total70.00',
    ]);
  });

  it.each([
    [PlanDetailsView.NONE, 0],
    [PlanDetailsView.ACCOUNTING, 1],
    [PlanDetailsView.ALLOCATIONS, 1],
  ])('with the details %s opens %i pages', (planDetailsView, pages) => {
    const { card, opened } = show({ ...plan, planDetailsView });
    card.click();
    expect(opened).toHaveBeenCalledTimes(pages);
    expect(card.querySelectorAll('button, tlm-icon[name=chevron-forward]').length > 0).toBe(pages > 0);
  });
});
