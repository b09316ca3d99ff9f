import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Action, NgxsOnInit, Selector, State, StateContext, Store } from '@ngxs/store';
import {
  catchError,
  defer,
  EMPTY,
  filter,
  forkJoin,
  from,
  map,
  merge,
  Observable,
  skip,
  Subscription,
  tap,
  timer,
} from 'rxjs';
import { EnvironmentSelector } from '@app/base/settings/build-config';
import { AppActiveState } from '../session/application.actions';
import { isLoggedIn } from '../actions/auth.actions';
import {
  ReportAction,
  ReportFlushReportEntry,
  ReportPrepareAPIBaseUrlReportEntry,
  ReportPrepareAPIReportEntry,
  ReportPrepareAppExceptionEntry,
  ReportPrepareAppNativeEntry,
  ReportPrepareAppNativeSuccessEntry,
  ReportPrepareChildPageEntry,
  ReportPrepareDeviceEntry,
  ReportPrepareLinkRequestEntry,
  ReportPrepareModalPageEntry,
  ReportPrepareSessionEntry,
  ReportStartReportCycle,
} from './report.actions';
import { handleRequestErrors } from '../errors/handle-request-errors';
import { TranslateState } from '../language/translate.state';
import { ApplicationState } from '../session/application.state';
import { ConfigState } from '../session/config.state';
import { WebApiService } from '../web-api/web-api.service';
import { DeviceInformation } from './device-information';
import { copyOf, hashSensitiveFields } from './hash-sensitive-fields';
import { ReportDomain, ReportEntry, ReportSubDomain, toUploadedEntry } from './report-entry';

export interface ReportStateModel {
  /** Not yet uploaded, oldest first. */
  entries: ReportEntry[];
  /** Successful uploads of this run. */
  flushCount: number;
  active: boolean;
}

type ReportContext = StateContext<ReportStateModel>;

/** What happened in this session, uploaded once a minute while the participant is signed in. */
@State<ReportStateModel>({ name: 'report', defaults: { entries: [], flushCount: 0, active: false } })
@Injectable()
export class ReportState implements NgxsOnInit {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly webApi = inject(WebApiService);
  private readonly device = inject(DeviceInformation, { optional: true });
  private cycle: Subscription | undefined;

  @Selector()
  static getEntries(state: ReportStateModel): ReportEntry[] {
    return state.entries;
  }

  ngxsOnInit(context: ReportContext): void {
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe((end) => {
      const options = (this.router.lastSuccessfulNavigation()?.extras ?? {}) as {
        animationDirection?: string;
        animation?: unknown;
      };
      const direction = options.animationDirection ?? (options.animation ? 'back' : 'forward');
      context.dispatch(new ReportPrepareChildPageEntry(direction, end.urlAfterRedirects));
    });
  }

  @Action(ReportStartReportCycle)
  startReportCycle(context: ReportContext, { payload: { period, scheduler } }: ReportStartReportCycle): void {
    if (!(period > 0)) {
      return;
    }
    const toBackground = this.store.select(ApplicationState.getAppActiveState).pipe(
      skip(1),
      filter((state) => state === AppActiveState.BACKGROUND),
    );
    this.cycle?.unsubscribe();
    this.cycle = merge(timer(period, scheduler), toBackground)
      .pipe(filter(() => this.store.selectSnapshot(isLoggedIn)))
      .subscribe(() => context.dispatch(new ReportFlushReportEntry()));
    context.patchState({ active: true });
  }

  @Action(ReportFlushReportEntry)
  flushReportEntry(context: ReportContext): Observable<unknown> | void {
    const { active, entries: taken } = context.getState();
    if (!active) {
      return;
    }
    const { version, buildVersion } = this.store.selectSnapshot(ConfigState.getVersionInfo);
    const report = {
      entries: taken.map(toUploadedEntry),
      mobileVersion: version,
      mobileVersionBuild: buildVersion,
    };
    return this.webApi.post('monitoring', 'report', report).pipe(
      handleRequestErrors(context, { displayAlert: false, ignoreAllExceptions: true }),
      tap(() => {
        // Another upload may have ended meanwhile, so exactly the entries that were sent go, not the first ones.
        const sent = new Set(taken);
        const { entries, flushCount } = context.getState();
        context.patchState({
          entries: entries.filter((entry) => !sent.has(entry)),
          flushCount: flushCount + 1,
        });
      }),
    );
  }

  @Action(ReportPrepareAPIReportEntry)
  prepareApiReportEntry(context: ReportContext, { payload }: ReportPrepareAPIReportEntry): Observable<void> {
    const subDomain = payload.success ? ReportSubDomain.SERVICE_CALL_SUCCESS : ReportSubDomain.SERVICE_CALL_ERROR;
    return this.addWithoutSecrets(context, subDomain, payload.action, payload.info, payload.dt);
  }

  @Action(ReportPrepareAppNativeSuccessEntry)
  prepareAppNativeSuccessEntry(
    context: ReportContext,
    { payload }: ReportPrepareAppNativeSuccessEntry,
  ): Observable<void> {
    return this.addWithoutSecrets(context, ReportSubDomain.NATIVE_SUCCESS, payload.action, payload.info);
  }

  @Action(ReportPrepareAPIBaseUrlReportEntry)
  prepareApiBaseUrlReportEntry(context: ReportContext, { url }: ReportPrepareAPIBaseUrlReportEntry): void {
    this.add(context, ReportDomain.PROGRAM, ReportSubDomain.SERVICE_CALL_BASE_URL, EnvironmentSelector.name, url);
  }

  @Action(ReportPrepareDeviceEntry)
  prepareDeviceEntry(context: ReportContext): Observable<unknown> {
    const device = this.device;
    if (!device) {
      return EMPTY;
    }
    return defer(() =>
      forkJoin({ app: device.getAppInfo(), info: device.getDeviceInfo(), region: device.getDeviceRegion() }),
    ).pipe(
      tap(({ app, info, region }) =>
        this.add(context, ReportDomain.PROGRAM, ReportSubDomain.DEVICE, ReportAction.INFO, {
          name: app.name,
          appVersion: this.store.selectSnapshot(ConfigState.getVersionInfo).version,
          operatingSystem: info.operatingSystem,
          osVersion: info.osVersion,
          platform: info.platform,
          model: info.model,
          manufacturer: info.manufacturer,
          isVirtual: info.isVirtual,
          language: this.store.selectSnapshot(TranslateState.getDefaultCultureCode),
          region,
        }),
      ),
      // A device that does not tell everything about itself is not reported.
      catchError(() => EMPTY),
    );
  }

  @Action(ReportPrepareAppExceptionEntry)
  prepareAppExceptionEntry(context: ReportContext, { payload }: ReportPrepareAppExceptionEntry): void {
    const { message, stack } = (payload ?? {}) as Partial<Error>;
    const info = { exceptionInfo: { message, stack } };
    this.add(context, ReportDomain.PROGRAM, ReportSubDomain.CLIENT_SIDE_EXCEPTION, ReportAction.ERROR, info);
  }

  @Action(ReportPrepareAppNativeEntry)
  prepareAppNativeEntry(context: ReportContext, { payload, actionType }: ReportPrepareAppNativeEntry): void {
    const exceptionInfo = payload instanceof Error ? { message: payload.message, stack: payload.stack } : payload;
    this.add(context, ReportDomain.PROGRAM, ReportSubDomain.NATIVE_EXCEPTION, actionType, { exceptionInfo });
  }

  @Action(ReportPrepareLinkRequestEntry)
  prepareLinkRequestEntry(context: ReportContext, { url }: ReportPrepareLinkRequestEntry): void {
    this.add(context, ReportDomain.USER, ReportSubDomain.CLICK, ReportAction.HREF, JSON.stringify(url));
  }

  @Action(ReportPrepareModalPageEntry)
  prepareModalPageEntry(context: ReportContext, { payload, actionType }: ReportPrepareModalPageEntry): void {
    this.add(context, ReportDomain.USER, ReportSubDomain.PAGES, actionType, payload.id);
  }

  @Action(ReportPrepareChildPageEntry)
  prepareChildPageEntry(context: ReportContext, { direction, url }: ReportPrepareChildPageEntry): void {
    this.add(context, ReportDomain.USER, ReportSubDomain.PAGES, direction.toUpperCase(), url);
  }

  /** The upload goes its own way: a login or a logout neither waits for it nor fails with it. */
  @Action(ReportPrepareSessionEntry)
  prepareSessionEntry(context: ReportContext, { operation }: ReportPrepareSessionEntry): void {
    this.add(context, ReportDomain.PROGRAM, ReportSubDomain.SESSION, operation.toUpperCase());
    context.dispatch(new ReportFlushReportEntry());
  }

  private addWithoutSecrets(
    context: ReportContext,
    subDomain: ReportSubDomain,
    action: string,
    info: unknown,
    dt = 0,
  ): Observable<void> {
    const eventDate = new Date();
    return from(hashSensitiveFields(info)).pipe(
      map((safeInfo) => this.add(context, ReportDomain.PROGRAM, subDomain, action, safeInfo, dt, eventDate)),
    );
  }

  private add(
    context: ReportContext,
    domain: ReportDomain,
    subDomain: ReportSubDomain,
    action: string,
    info?: unknown,
    dt = 0,
    eventDate = new Date(),
  ): void {
    const entry: ReportEntry = { domain, subDomain, action, measures: [{ eventDate, info: copyOf(info), dt }] };
    context.patchState({ entries: [...context.getState().entries, entry] });
  }
}
