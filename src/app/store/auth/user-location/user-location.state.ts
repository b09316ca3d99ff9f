import { ErrorHandler, inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { catchError, defer, map, of, switchMap, tap, type Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { BuildConfig, EnvironmentName, EnvironmentSelector } from '@app/base/settings/build-config';
import { settings } from '@app/base/settings/settings';
import { FromBase64 } from '@app/base/text';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { BackendLoggingLogExceptionEntry } from '@app/server/logging/backend-logging.actions';
import { CertificatePinningMode, NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { lookupTimeout } from '@app/server/web-api/web-api-client';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import { SecureStorageFacade } from '@app/device/secure-storage/secure-storage.facade';
import { StorageKey } from '@app/device/secure-storage/storage-key';
import { FlowInitContext } from '@app/interaction/flow/flow.actions';
import { FlowSetAuthenticationFlowContext } from '../flow/auth-flow.actions';
import { authFlowName } from '../flow/auth-step';
import { AuthEndpointAction } from '../login/login-answer';
import {
  UserLocationAcceptPrivacyPolicy,
  UserLocationDeclinePrivacyPolicy,
  UserLocationResolveUserLocationByIp,
} from './user-location.actions';

/** The regions that the app treats differently. */
export enum UserRegion {
  CHINA = 'CN',
}

export enum PrivacyPolicyStatus {
  NOT_APPLICABLE = 'NOT_APPLICABLE',
  ACCEPTED = 'ACCEPTED',
  DECLINED = 'DECLINED',
  PENDING = 'PENDING',
}

/** The policy that participants of a region must have accepted; a new version asks everybody again. */
export const PrivacyPolicyVersionByRegion: Record<UserRegion, string> = { [UserRegion.CHINA]: 'CN1' };

export interface UserLocationStateModel {
  userLocation: UserRegion | null;
  privacyPolicyStatus: PrivacyPolicyStatus;
  /** On this device, by whomever. */
  acceptedPrivacyPolicyVersions: string[];
}

interface GeoIpAnswer {
  countryCode?: string | null;
  countryName?: string | null;
}

type UserLocationContext = StateContext<UserLocationStateModel>;

const servicesPath = 'TalvorPlusParticipant2/';

/** In which region the device is, and whether the participant has accepted the privacy policy of that region. */
@State<UserLocationStateModel>({
  name: 'userLocation',
  defaults: {
    userLocation: null,
    privacyPolicyStatus: PrivacyPolicyStatus.NOT_APPLICABLE,
    acceptedPrivacyPolicyVersions: [],
  },
})
@Injectable()
export class UserLocationState {
  private readonly webApi = inject(WebApiService);
  private readonly nativeAppService = inject(NativeAppService);
  private readonly secureStorage = inject(SecureStorageFacade);
  private readonly errorHandler = inject(ErrorHandler);

  @Selector()
  static showAppFilingNumber({ userLocation }: UserLocationStateModel): boolean {
    return userLocation === UserRegion.CHINA;
  }

  @Selector()
  static isPrivacyPolicyPending({ privacyPolicyStatus }: UserLocationStateModel): boolean {
    return privacyPolicyStatus === PrivacyPolicyStatus.PENDING;
  }

  @Action(UserLocationResolveUserLocationByIp)
  resolveUserLocationByIp(
    context: UserLocationContext,
    { mockUserLocation }: UserLocationResolveUserLocationByIp,
  ): Observable<unknown> | void {
    if (BuildConfig.isAdminView) {
      return;
    }
    EnvironmentSelector.set(BuildConfig.production ? EnvironmentName.PROD : EnvironmentName.SIT);
    this.webApi.baseUrl = EnvironmentSelector.baseUrl.slice(0, -servicesPath.length);
    NativeWebApiClient.certificatePinningMode = CertificatePinningMode.SKIP;
    return this.secureStorage.read(StorageKey.ACCEPTED_PRIVACY_POLICIES).pipe(
      tap((text) => context.patchState({ acceptedPrivacyPolicyVersions: this.readVersions(text) })),
      switchMap(() => (mockUserLocation == null ? this.lookUpRegion(context) : of(UserRegion.CHINA))),
      tap((userLocation) => {
        NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFY;
        const { acceptedPrivacyPolicyVersions } = context.getState();
        context.patchState({
          userLocation,
          privacyPolicyStatus: policyStatus(userLocation, acceptedPrivacyPolicyVersions),
        });
      }),
    );
  }

  @Action(UserLocationAcceptPrivacyPolicy)
  acceptPrivacyPolicy(context: UserLocationContext): void {
    context.patchState({ privacyPolicyStatus: PrivacyPolicyStatus.ACCEPTED });
    context.dispatch([new FlowInitContext(authFlowName), new FlowSetAuthenticationFlowContext({ addOptions: true })]);
    const { userLocation } = context.getState();
    if (userLocation) {
      this.remember(context, PrivacyPolicyVersionByRegion[userLocation]);
    }
  }

  @Action(UserLocationDeclinePrivacyPolicy)
  declinePrivacyPolicy(context: UserLocationContext): void {
    context.dispatch(
      new AlertQueue({
        id: 'privacy-policy-acceptance-required',
        headerNlsKey: 'login.title.PrivacyPolicyAcceptanceRequired',
        message: 'login.text.PrivacyPolicyAcceptanceRequired',
        actions: [{ textKey: 'global.button.Ok', action: 'privacy-policy-acceptance-required-ok' }],
        alertLevel: MessageSeverity.ERROR,
      }),
    );
  }

  /** The start goes on whatever happens: without an answer the device's own region decides. */
  private lookUpRegion(context: UserLocationContext): Observable<UserRegion | null> {
    const action = `${AuthEndpointAction.GEO_IP}?${FromBase64(settings.geoIpCredential)}`;
    return this.webApi.get<GeoIpAnswer | null>('geoip', action, false, lookupTimeout).pipe(
      map((answer) => toRegion(answer ?? {})),
      catchError((error) => {
        context.dispatch(new BackendLoggingLogExceptionEntry(error));
        return defer(() => this.nativeAppService.getDeviceRegion()).pipe(
          catchError(() => of(null)),
          map((countryCode) => toRegion({ countryCode })),
        );
      }),
    );
  }

  private remember(context: UserLocationContext, version: string): void {
    const add = (versions: string[]) => {
      const acceptedPrivacyPolicyVersions = [...new Set([...versions, version])];
      context.patchState({ acceptedPrivacyPolicyVersions });
      return acceptedPrivacyPolicyVersions;
    };
    add(context.getState().acceptedPrivacyPolicyVersions);
    this.secureStorage
      .write(StorageKey.ACCEPTED_PRIVACY_POLICIES, (missed) =>
        JSON.stringify(add([...this.readVersions(missed), ...context.getState().acceptedPrivacyPolicyVersions])),
      )
      .subscribe();
  }

  private readVersions(text: string | null): string[] {
    try {
      const versions: unknown = JSON.parse(text ?? 'null');
      return Array.isArray(versions) ? versions : [];
    } catch (error) {
      this.errorHandler.handleError(error);
      return [];
    }
  }
}

function toRegion({ countryCode, countryName }: GeoIpAnswer): UserRegion | null {
  const isChina = countryCode?.toUpperCase() === UserRegion.CHINA || countryName?.toUpperCase() === 'CHINA';
  return isChina ? UserRegion.CHINA : null;
}

function policyStatus(region: UserRegion | null, accepted: string[]): PrivacyPolicyStatus {
  if (!region) {
    return PrivacyPolicyStatus.NOT_APPLICABLE;
  }
  return accepted.includes(PrivacyPolicyVersionByRegion[region])
    ? PrivacyPolicyStatus.ACCEPTED
    : PrivacyPolicyStatus.PENDING;
}
