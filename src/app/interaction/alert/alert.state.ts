import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { IonicSafeString } from '@ionic/core/components';
import { AlertController } from '@ionic/angular/alert-controller';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { filter, firstValueFrom, Subject } from 'rxjs';
import { enumToString, MessageSeverity } from '@app/base/enums';
import { addSymbolicLinkHandler } from '@app/base/helpers';
import { tableOf } from '@app/base/types';
import { ALERT_STATE, AlertQueue, type AlertConfig, type AlertStateModel } from '@app/server/actions/alert.actions';
import { HapticsService, HapticStrength } from '@app/device/haptics/haptics.service';
import { KeyboardService } from '@app/device/keyboard/keyboard.service';
import {
  AlertClearQueueAlerts,
  AlertCloseQuestion,
  AlertDismiss,
  AlertShowAlert,
  AlertWithdraw,
  getLastActionedAlert,
} from './alert.actions';
import { SymbolicLinksHandleLinkRequest, SymbolicLinkType } from '../symbolic-links/symbolic-links.actions';
import { isSameContent } from '../display/is-same-content';
import { OpenQuestions } from './questions';
import { queueOneAtATime } from './queue-one-at-a-time';
import { TranslatedAlerts } from './translated-alerts';

type AlertContext = StateContext<AlertStateModel>;

const impacts: Record<string, HapticStrength> = tableOf({
  SEVERE: HapticStrength.Heavy,
  ERROR: HapticStrength.Medium,
  WARNING: HapticStrength.Medium,
});

/** Shows the queued alerts one after the other and keeps how the last one was answered. */
@State<AlertStateModel>({
  name: ALERT_STATE,
  defaults: { alerts: [], queuedAlerts: [], isShowing: false, actionedAlert: null, action: null },
})
@Injectable()
export class AlertState {
  private readonly store = inject(Store);
  private readonly alertController = inject(AlertController);
  private readonly translatedAlerts = inject(TranslatedAlerts);
  private readonly keyboardService = inject(KeyboardService);
  private readonly hapticsService = inject(HapticsService);
  private readonly openQuestions = inject(OpenQuestions);

  private readonly queued$ = new Subject<AlertConfig>();
  private readonly actioned$ = new Subject<AlertConfig | undefined>();
  /** As it was queued; an alert being prepared counts as shown. */
  private shownRequest?: AlertConfig;
  private presentedAlert?: HTMLIonAlertElement;
  private readonly withdrawnRequests = new WeakSet<AlertConfig>();

  static readonly getLastActionedAlert = getLastActionedAlert;

  @Selector()
  static getState(state: AlertStateModel): AlertStateModel {
    return state;
  }

  @Selector()
  static getAction(state: AlertStateModel): AlertStateModel['action'] {
    return state.action;
  }

  @Selector()
  static getIsShowing(state: AlertStateModel): boolean {
    return state.isShowing;
  }

  @Selector()
  static getActionedAlert(state: AlertStateModel): AlertStateModel['actionedAlert'] {
    return state.actionedAlert;
  }

  constructor() {
    this.queued$
      .pipe(queueOneAtATime(this.actioned$))
      .subscribe((alert) => this.store.dispatch(new AlertShowAlert(alert)));
    // The browser's own buttons leave the page that asked, and nobody there would hear the answer.
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationStart && event.navigationTrigger === 'popstate'))
      .subscribe(() => void this.closeQuestion());
  }

  @Action(AlertQueue)
  queueAlert(context: AlertContext, { payload }: AlertQueue): void {
    context.patchState({ queuedAlerts: [...context.getState().queuedAlerts, payload] });
    this.queued$.next(payload);
  }

  @Action(AlertShowAlert)
  async showAlert(context: AlertContext, { payload }: AlertShowAlert): Promise<void> {
    if (!payload) {
      return;
    }
    if (this.withdrawnRequests.has(payload)) {
      this.actioned$.next(undefined);
      return;
    }
    this.shownRequest = payload;
    let alert = this.translatedAlerts.translate(payload);
    context.patchState({ alerts: [alert], isShowing: true });
    const keyboardWatch = this.keyboardService.keyboardWillShow.subscribe(() => {
      if (context.getState().isShowing) {
        this.hideKeyboard();
      }
    });
    let action: string | undefined;
    let element: HTMLIonAlertElement | undefined;
    const translateAgain = (): void => {
      const translated = this.translatedAlerts.translate(payload);
      if (element && context.getState().alerts.length && !isSameContent(translated, alert)) {
        alert = translated;
        context.patchState({ alerts: [alert] });
        Object.assign(element, shownTexts(alert));
      }
    };
    const textsWatch = this.translatedAlerts.textsChange$.subscribe(translateAgain);
    try {
      element = await this.createAlert(alert);
      translateAgain();
      if (context.getState().alerts.length) {
        this.presentedAlert = element;
        action = await this.present(element, alert);
      } else {
        // The alert was cleared while it was being prepared.
        element.remove();
      }
    } finally {
      textsWatch.unsubscribe();
      this.shownRequest = undefined;
      // An alert that could not be shown still makes way for the next.
      await firstValueFrom(context.dispatch(new AlertDismiss({ id: alert.id, action })), { defaultValue: undefined });
      keyboardWatch.unsubscribe();
      if (this.presentedAlert === element) {
        this.presentedAlert = undefined;
      }
      this.openQuestions.end(payload, action);
    }
  }

  @Action(AlertDismiss)
  dismissAlert(context: AlertContext, { payload: { id, action } }: AlertDismiss): void {
    const { alerts, queuedAlerts } = context.getState();
    const actionedAlert = alerts.find((alert) => alert.id === id);
    context.patchState({
      isShowing: false,
      actionedAlert,
      action,
      alerts: withoutFirst(alerts, id),
      queuedAlerts: withoutFirst(queuedAlerts, id),
    });
    this.actioned$.next(actionedAlert);
  }

  /** Closes the shown alert. Those waiting behind it are shown as usual: their owners count on an answer. */
  @Action(AlertClearQueueAlerts)
  async clearQueueAlerts(context: AlertContext): Promise<void> {
    const presentedAlert = this.presentedAlert;
    const actionedAlert = presentedAlert && context.getState().alerts.find(({ id }) => id === presentedAlert.id);
    context.patchState({ isShowing: false, actionedAlert, action: null, alerts: [], queuedAlerts: [] });
    await presentedAlert?.dismiss();
  }

  /** Those waiting behind it keep their turn. */
  @Action(AlertWithdraw)
  withdrawAlert(context: AlertContext, { payload }: AlertWithdraw): Promise<void> | void {
    if (payload === this.shownRequest) {
      return this.clearQueueAlerts(context);
    }
    this.withdrawnRequests.add(payload);
    this.openQuestions.end(payload);
    context.patchState({ queuedAlerts: context.getState().queuedAlerts.filter((alert) => alert !== payload) });
  }

  /** Also one that was not queued, such as the question before a document opens. */
  @Action(AlertCloseQuestion)
  async closeQuestion(): Promise<void> {
    const alert = await this.alertController.getTop();
    if (alert && alert.buttons.length > 1) {
      await alert.dismiss();
    }
  }

  private createAlert(alert: AlertConfig): Promise<HTMLIonAlertElement> {
    return this.alertController.create({
      id: alert.id,
      backdropDismiss: false,
      keyboardClose: true,
      ...shownTexts(alert),
    });
  }

  /** Completes with the action of the button that closed the alert. */
  private async present(element: HTMLIonAlertElement, { alertLevel }: AlertConfig): Promise<string | undefined> {
    const followLinks = () =>
      addSymbolicLinkHandler(element, (_, target, navigationType) => this.followLink(target, navigationType));
    followLinks();
    // A message in another language comes with links of its own.
    new MutationObserver(followLinks).observe(element, { childList: true, subtree: true });
    this.hideKeyboard();
    const dismissed = element.onDidDismiss();
    await element.present();
    const impact = impacts[enumToString(MessageSeverity, alertLevel) ?? ''];
    if (impact) {
      this.hapticsService.generateHapticImpact(impact).catch(() => undefined);
    }
    return (await dismissed).role;
  }

  private followLink(target: string | null, navigationType: string | null): void {
    const type = SymbolicLinkType[(navigationType ?? '').toUpperCase() as keyof typeof SymbolicLinkType];
    if (type === SymbolicLinkType.INTERNAL || type === SymbolicLinkType.TRIGGER) {
      this.store.dispatch(new AlertClearQueueAlerts());
    }
    this.store.dispatch(new SymbolicLinksHandleLinkRequest(target ?? '', type, true));
  }

  private hideKeyboard(): void {
    // The service has logged a failure, and an alert matters more than the keyboard.
    this.keyboardService.hideKeyboard().catch(() => undefined);
  }
}

function shownTexts({ header, subheader, message, actions }: AlertConfig) {
  return {
    header,
    subHeader: subheader,
    message: message ? new IonicSafeString(message) : undefined,
    buttons: actions.map(({ text, action, cssClass }) => ({ text: text ?? '', role: action ?? undefined, cssClass })),
  };
}

function withoutFirst(alerts: AlertConfig[], id: string | undefined): AlertConfig[] {
  const index = alerts.findIndex((alert) => alert.id === id);
  return alerts.filter((_, position) => position !== index);
}
