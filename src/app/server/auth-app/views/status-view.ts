import { sanitizeHtml } from '@app/base/helpers';
import type { DispatchTarget } from '../../actions/auth.actions';
import type { ServerError } from '../../web-api/server-exception';
import type { AuthAppPicture, AuthAppSession } from '../auth-app-session';
import { AuthAppStatus } from '../auth-app-status';
import { textOf } from '../auth-app-texts';
import { VisualStyles } from './status-view-styles';
import { addElement, addStyleSheet } from './style-sheet';

type MaybeSession = AuthAppSession | null | undefined;
type MaybeError = ServerError | null | undefined;

/** The page sets its answer to a press on the retry button, or to another choice of the device. */
export interface StatusView {
  onRetry?: (device: DispatchTarget) => void;
}

interface Look {
  state: string;
  caption?: string;
  canRetry?: boolean;
  showsDevice?: boolean;
}

const builtMark = 'data-authapp';
/** In Base64 characters: a longer code brings a white margin of its own and would become too small to scan. */
const longestScaledCode = 4500;

export function InitializeVisualContainer(container: HTMLElement): void {
  if (container.hasAttribute(builtMark)) {
    return;
  }
  container.setAttribute(builtMark, '');
  addStyleSheet(container, VisualStyles);
  const visual = addElement(container, 'div', { className: 'AuthAppVisual' });
  const area = addElement(visual, 'div', { className: 'AuthAppQRContainer' });
  addElement(area, 'img', { alt: '' });
  addElement(area, 'button', { type: 'button' });
  addElement(area, 'a', {
    id: 'OpenTalvorAccess',
    target: '_blank',
    textContent: textOf('twoStepVerification.button.OpenTalvorAccess') ?? '',
  });
  addElement(visual, 'legend');
  addElement(visual, 'select');
  addElement(visual, 'div', { className: 'TimeoutWarning' });
}

/** Draws how a login or a binding stands: the code to scan, the device, and what has gone wrong. */
export function VisualizeStatus(
  container: HTMLElement | null | undefined,
  session?: MaybeSession,
  error?: MaybeError,
): StatusView | undefined {
  if (!container || (!session && !error)) {
    return undefined;
  }
  InitializeVisualContainer(container);
  const part = <Name extends keyof HTMLElementTagNameMap>(name: Name) => container.querySelector(name)!;
  const area = container.querySelector<HTMLElement>('.AuthAppQRContainer')!;
  const warning = container.querySelector<HTMLElement>('.TimeoutWarning')!;
  const [image, button, link, caption, devices] = [
    part('img'),
    part('button'),
    part('a'),
    part('legend'),
    part('select'),
  ];
  const deepLink = session?.deepLink?.trim();
  const look = lookOf(session, error);
  const view: StatusView = {};

  container.querySelector('.AuthAppVisual')!.className = `AuthAppVisual ${look.state}`;
  area.title = look.caption ?? (session && statusText(session.status)) ?? '';

  link.hidden = !deepLink;
  link.tabIndex = deepLink ? 0 : -1;
  if (deepLink) {
    link.href = deepLink;
  } else {
    link.removeAttribute('href');
  }
  drawCode(image, look.state === 'Code' && !deepLink ? session?.qrCode : undefined);

  const available = session?.availableDevices ?? [];
  const { id = '', name = '' } = session?.device ?? {};
  Object.assign(caption.dataset, { id, name });
  caption.textContent = look.caption ?? (look.showsDevice && available.length < 2 ? name : '');
  caption.hidden = !caption.textContent;
  caption.classList.toggle('error', !!look.caption);
  devices.replaceChildren(...available.map((device) => new Option(device.name, device.id, false, device.id === id)));
  devices.hidden = !look.showsDevice || available.length < 2;

  button.hidden = !look.canRetry || !!deepLink;
  button.ariaLabel = look.caption ?? '';
  const retry = () => {
    const chosen = devices.selectedOptions[0];
    view.onRetry?.(chosen ? { id: chosen.value, name: chosen.text } : { id, name });
  };
  button.onclick = retry;
  devices.onchange = retry;

  const isLate = session?.status === AuthAppStatus.DISPATCHED_TIMEOUT_APPROACHING && look.state === 'Code';
  warning.replaceChildren((isLate && sanitizeHtml(statusText(session.status))) || '');
  warning.ariaLive = isLate ? 'polite' : 'off';
  return view;
}

/** Whether it makes no sense to try again. */
export function IsTerminalState(session?: MaybeSession, error?: MaybeError): boolean {
  const isPassing = error?.IsAbort || error?.IsTimeout || error?.IsNetwork;
  const isOver = session?.status === AuthAppStatus.EXPIRED || session?.status === AuthAppStatus.CANCELED;
  return !isPassing && !isOver;
}

/** On a phone the authenticator app can be opened, in place of a code that the phone itself could not scan. */
export function canOfferDeepLink(): boolean {
  const { userAgent, userAgentData } = navigator as Navigator & { userAgentData?: { mobile?: boolean } };
  return (
    !!userAgentData?.mobile ||
    /iphone|ipad|android|mobile safari/i.test(userAgent) ||
    matchMedia('(pointer:coarse)').matches
  );
}

function lookOf(session: MaybeSession, error: MaybeError): Look {
  const status = session?.status;
  const caption = status && (statusText(status) ?? status);
  if (error || status === AuthAppStatus.FAILED) {
    const state = stateOfError(error);
    const message = error?.Message;
    return { state, caption: (message && (textOf(message) ?? message)) || caption, canRetry: state !== 'Terminal' };
  }
  switch (status) {
    case AuthAppStatus.DISPATCHED:
    case AuthAppStatus.DISPATCHED_TIMEOUT_APPROACHING: {
      const isWaiting = status === AuthAppStatus.DISPATCHED && !session?.qrCode && !session?.deepLink;
      return isWaiting ? { state: 'GeneratingCode' } : { state: 'Code', showsDevice: true };
    }
    case AuthAppStatus.AUTHENTICATING:
    case AuthAppStatus.CLIENT_REGISTERING:
      return { state: 'Scanned', showsDevice: true };
    case AuthAppStatus.NOT_FOUND:
      return { state: 'NotFound', caption };
    case AuthAppStatus.CANCELED:
      return { state: 'Abort', caption, canRetry: true };
    case AuthAppStatus.EXPIRED:
      return { state: 'Timeout', caption, canRetry: true };
    case AuthAppStatus.SUCCEEDED:
      return { state: 'Success' };
    default:
      return { state: 'Unknown', caption, canRetry: true };
  }
}

function stateOfError(error: MaybeError): string {
  if (error?.IsAbort) {
    return 'Abort';
  }
  if (error?.IsTimeout) {
    return 'Timeout';
  }
  return error?.IsNetwork ? 'Offline' : 'Terminal';
}

function drawCode(image: HTMLImageElement, code: AuthAppPicture | undefined): void {
  image.hidden = !code;
  image.alt = code?.alternative ?? '';
  image.classList.toggle('large', (code?.content.length ?? 0) > longestScaledCode);
  if (code) {
    image.src = `data:${code.mimeType || 'image/png'};base64,${code.content}`;
  } else {
    image.removeAttribute('src');
  }
}

function statusText(status: AuthAppStatus): string | undefined {
  return textOf(`login.info.AuthenticationStatus_${status}`);
}
