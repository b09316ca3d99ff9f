import { inject, Injectable, Injector } from '@angular/core';
import { IonicSafeString, setAssetPath } from '@ionic/core/components';
import { TranslateService } from '@ngx-translate/core';
import { Actions, ofActionSuccessful } from '@ngxs/store';
import { addIcons } from 'ionicons';
import { alertCircle, bulb, close, informationCircle } from 'ionicons/icons';
import { merge } from 'rxjs';
import { loadSanitizer, sanitizeHtmlString } from '@app/base/helpers';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { ModalCloseModal, ModalQueue } from '../modal/modal.actions';
import { NavigationService } from '../navigation/navigation.service';

export interface ToastRequest {
  /** Header and message are translation keys or ready texts; the message may hold HTML. */
  header: string;
  message: string;
  position?: 'top' | 'bottom';
  /** Milliseconds; without it the toast stays until it is dismissed. */
  timeout?: number;
  /** A name of the toolkit's set or the path of a picture. */
  icon?: string;
  iconCategory?: 'info' | 'warning';
  inverted?: boolean;
  /** Shows a close button. */
  dismissible?: boolean;
  tabBarVisible?: boolean;
  /** Makes the whole toast tappable. */
  onToastClick?: (role: string) => void;
}

/** Shows short messages, one at a time, and closes them when the app moves on. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);
  private toast?: HTMLIonToastElement;
  private lastPresentation: Promise<unknown> = Promise.resolve();

  constructor() {
    // A toast draws its icons itself, and fetches those that it was not given.
    setAssetPath(document.baseURI);
    addIcons({ 'close-grey': close, 'information-circle': informationCircle, 'alert-circle': alertCircle, bulb });
    merge(
      inject(NavigationService).navigationEnd$,
      inject(Actions).pipe(ofActionSuccessful(ModalQueue, ModalCloseModal, AlertQueue)),
    ).subscribe(() => void this.dismiss());
  }

  /** Closes the toast that is shown and gives the new one; a missing request shows nothing. */
  presentToast(request: ToastRequest | null): Promise<HTMLIonToastElement | null> {
    if (!request) {
      return Promise.resolve(null);
    }
    const presentation = this.lastPresentation.then(() => this.replaceToast(request));
    this.lastPresentation = presentation.catch(() => undefined);
    return presentation;
  }

  async dismiss(role = 'cancel'): Promise<void> {
    await this.toast?.dismiss(undefined, role);
  }

  private async replaceToast(request: ToastRequest): Promise<HTMLIonToastElement> {
    await this.dismiss();
    const { header, message, position, timeout, icon, dismissible, onToastClick } = request;
    // Few logins show a toast, and its part of the toolkit is large.
    const [{ ToastController }] = await Promise.all([
      import('@ionic/angular/toast-controller'),
      loadSanitizer().catch(() => undefined),
    ]);
    const toast = await this.injector.get(ToastController).create({
      header: this.translateService.instant(header) as string,
      message: new IonicSafeString(sanitizeHtmlString(this.translateService.instant(message) as string) ?? ''),
      position,
      duration: timeout,
      cssClass: styleClasses(request),
      buttons: dismissible ? [{ side: 'end', icon: 'close-grey', role: 'cancel' }] : [],
      icon,
    });
    const closeByTap = () => void toast.dismiss(undefined, 'click');
    if (onToastClick) {
      toast.addEventListener('click', closeByTap);
    }
    this.toast = toast;
    void toast.onWillDismiss().then(({ role }) => {
      toast.removeEventListener('click', closeByTap);
      if (this.toast === toast) {
        this.toast = undefined;
      }
      if (role === 'click') {
        onToastClick?.(role);
      }
    });
    await toast.present();
    return toast;
  }
}

function styleClasses(request: ToastRequest): string[] {
  return [
    request.inverted && 'inverted',
    request.onToastClick && 'clickable',
    request.icon && 'icon',
    request.dismissible && 'dismissible',
    request.tabBarVisible && 'above-tab-bar',
    request.iconCategory ?? 'info',
  ].filter((name) => typeof name === 'string');
}
