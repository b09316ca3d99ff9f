/*
 * Translates the names in server links and flow requests into addresses inside the app; it
 * navigates nowhere itself. A link name is looked up among the plain pages and then among the
 * wizards, while modal pages have a table of their own. Flow requests go by their type, which may
 * pass them on to another type. The answer undefined means that there is nothing to open.
 */
import { flexFormsPath } from '@app/base/helpers';
import { FeatureFlags } from '@app/base/settings/build-config';
import type { TriggerLinkRequest } from './symbolic-links.actions';
import type { ModalPageName } from '../modal/modal-pages';
import { parseLinkQuery } from './link-text';

/** Where a link leads. */
export interface LinkTarget {
  /**
   * An empty url is a real target, the login, so callers must test the target itself and not its
   * url.
   */
  url: string;
  /** Pages opened over it one after the other, so that going back leads through them. */
  forwardPaths?: string[];
  /**
   * Holds the whole request when a flow request led here, but just { args } when a link did.
   */
  queryParams?: Record<string, unknown>;
  /** The page slides in from below, as a wizard does. */
  flowAnimation?: boolean;
}

const more = '/main/tabs/more';
/**
 * For 'documents' this opens /main/tabs/more first and /main/tabs/more/documents over it.
 */
const underMore = (name: string): LinkTarget => ({ url: more, forwardPaths: [`${more}/${name}`] });

/**
 * Keys must be in capitals, because links are turned into capitals before the lookup. Keys of one
 * line share one target object, so nobody may change a target they get.
 */
const pages = new Map<string, LinkTarget>(
  (
    [
      [{ url: '/main' }, 'OVERVIEW'],
      [{ url: '' }, 'LOGIN'],
      [underMore('bank-accounts'), 'USER_ACCOUNTS', 'USER/ACCOUNTS'],
      [underMore('preferences'), 'USER_PREFERENCES', 'USER/PREFERENCES'],
      [underMore('agreements'), 'LIBRARY_AGREEMENTS', 'LIBRARY/AGREEMENTS', 'AGREEMENTS'],
      [underMore('documents'), 'LIBRARY_DOCUMENTS', 'LIBRARY/DOCUMENTS', 'DOCUMENTS'],
      [underMore('tasks'), 'LIBRARY_TASKS', 'LIBRARY/TASKS'],
      [{ url: '/main/tabs/transactions' }, 'LIBRARY_TRANSACTIONS', 'LIBRARY/TRANSACTIONS'],
      [{ url: '/main/tabs/tasks' }, 'TASKS', 'TASK_MANAGER', 'INBOX'],
      [underMore('user-details'), 'USER_DETAILS'],
      [{ url: more }, 'LIBRARY'],
    ] as [LinkTarget, ...string[]][]
  ).flatMap(([target, ...keys]) => keys.map((key): [string, LinkTarget] => [key, target])),
);

const modalPages = new Map<string, ModalPageName>([
  ['EXPLORE', 'ContactUs'],
  ['HELPCENTER', 'ContactUs'],
  ['LOGIN-HELP', 'StaticContactUs'],
  ['TOUCHIDTERMS', 'BiometricTerms'],
  ['ORDER/AGREEMENT', 'SummaryAgreement'],
]);

export function pageOfLink(url: string): LinkTarget | undefined {
  const key = url.split('?')[0].toUpperCase();
  // Plain pages drop the query; a wizard gets the original url, since the key has lost both the
  // query and its small letters.
  return pages.get(key) ?? wizardOfKey(key, url);
}

/** The whole text is the key, a query included. */
export function modalPageOfLink(url: string): ModalPageName | undefined {
  return modalPages.get(url.toUpperCase());
}

/** Some requests only name another type of flow; one that leads back to itself leads nowhere. */
export function flowOfRequest(
  request: TriggerLinkRequest,
  earlierTypes: readonly string[] = [],
): LinkTarget | undefined {
  const { type, args } = request;
  // An empty type ends here as well, which also covers a missing action or electionType.
  if (!type || earlierTypes.includes(type)) {
    return undefined;
  }
  const startOf = (url: string): LinkTarget => ({ url, queryParams: { ...request }, flowAnimation: true });
  // The args stay the same on the way. PlanSummaryAction with action 'Election' and electionType
  // 'PlanSummaryAction' comes back to a type already in the list and gives undefined. An undefined
  // source keeps the request's own, but null replaces it.
  const asType = (otherType: unknown, source = request.source) =>
    flowOfRequest({ ...request, type: otherType as string, source }, [...earlierTypes, type]);
  // Types are compared as written, capitals included, unlike link names.
  switch (type) {
    case 'tavElection':
      return startOf('/tav-election');
    case 'orderEntry':
    case 'trade':
    case 'order/entry':
      return startOf('/order-entry');
    // Without these cases both types would fall through to the dynamic task.
    case 'TaxForm':
    case 'aivElections':
      return undefined;
    case 'usTaxForms':
      return FeatureFlags.usTaxFormsEdit ? startOf(flexFormsPath(type)) : undefined;
    case 'crsFatcaTaxForm':
      return FeatureFlags.crsFatcaEdit ? startOf(flexFormsPath(type)) : undefined;
    case 'satisfactionSurvey':
    case 'flexForms':
      return startOf(flexFormsPath(type));
    case 'PlanSummaryAction':
      return asType(args?.['action'], args?.['src'] as string | undefined);
    case 'Election':
      return asType(args?.['electionType']);
    case 'naturalPersonIdentifier':
    case 'naturalPersonIdentifier/introduction':
      return startOf('/natural-person-identifier');
    default:
      // Unknown types are not refused: the page receives the type among its query parameters.
      return startOf('/dynamic-task');
  }
}

function wizardOfKey(key: string, url: string): LinkTarget | undefined {
  const startOf = (address: string): LinkTarget => {
    const args = parseLinkQuery(url);
    // 'trade?plan=A' gives { args: { plan: 'A' } }; a link without a query gives no parameters at
    // all.
    return { url: address, queryParams: args && { args }, flowAnimation: true };
  };
  switch (key) {
    case 'ORDER_ENTRY':
    case 'TRADE':
    case 'ORDER/ENTRY':
      return startOf('/order-entry');
    case 'USER_NPI':
      return FeatureFlags.NPI ? startOf('/natural-person-identifier') : undefined;
    default:
      return undefined;
  }
}
