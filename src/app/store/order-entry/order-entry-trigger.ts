import { SymbolicLinksHandleTriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';

/** Leads to the order wizard, with what is known of the order already. */
export function orderEntryTrigger(
  args: { planModuleId?: string | null; initProductType?: string | null } | null = null,
  source: string | null = null,
): SymbolicLinksHandleTriggerLinkRequest {
  return new SymbolicLinksHandleTriggerLinkRequest({ type: 'orderEntry', id: null, source, exitTo: null, args });
}
