import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { EnvironmentName, EnvironmentSelector } from '@app/base/settings/build-config';
import { ConfigSetBaseUrl } from '@app/server/actions/config.actions';
import { expectData } from '@app/server/errors/expect-data';
import { ConfigState } from '@app/server/session/config.state';
import type { CrossDomainRedirectException } from '@app/server/web-api/cross-domain-redirect-exception';
import { HttpStatusCode } from '@app/server/web-api/http-status-code';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { AuthEndpointAction, LOGIN_CONTROLLER, type LoginAnswer } from './login-answer';
import { serviceRootOf } from './server-address';

/** The calls by which a session is opened and closed, and the server that they go to. */
@Injectable({ providedIn: 'root' })
export class LoginServer {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  /** Developers log in at an application server that knows neither user checks nor passwords. */
  get isDevelopmentServer(): boolean {
    return [EnvironmentName.LOCAL, EnvironmentName.NRP].includes(EnvironmentSelector.name);
  }

  verifyUser(userId: string, accessAppInstalled: boolean): Observable<LoginAnswer> {
    return this.post(userId, { accessAppInstalled }, true);
  }

  logIn(userId: string, secrets: { isiwebpasswd: string | null; fpc: string | null }): Observable<LoginAnswer> {
    return this.post(userId, secrets);
  }

  logOut(): Observable<unknown> {
    this.useAddress(serviceRootOf(this.store.selectSnapshot(ConfigState.getState).baseUrl));
    return this.webApi.get(LOGIN_CONTROLLER, '?logout');
  }

  useAddress(address: string): void {
    this.webApi.baseUrl = address;
    this.store.dispatch(new ConfigSetBaseUrl(address));
  }

  private post(userId: string, data: object, reportRedirect = false): Observable<LoginAnswer> {
    const { version, buildVersion } = this.store.selectSnapshot(ConfigState.getVersionInfo);
    const [controller, action] = this.isDevelopmentServer
      ? ['services/participant', developmentLogin(userId)]
      : [LOGIN_CONTROLLER, AuthEndpointAction.LOGIN];
    const request = {
      originator: 'mobile',
      mobileVersion: version,
      mobileVersionBuild: buildVersion,
      isiwebuserid: userId,
      ...data,
    };
    return this.webApi.post<LoginAnswer>(controller, action, request, reportRedirect).pipe(expectData());
  }
}

function developmentLogin(userId: string): string {
  const owner = encodeURIComponent(userId);
  return `login?nevisDomain=&sessionowner=${owner}&company=TRAIN&isAdmin=false&domain=DEVELOPMENT&DEV_GROUP=PARTICIPANT&login=Login`;
}

/** Where a call was redirected to, when another data centre serves the participant. */
export function redirectTargetOf(error: Partial<CrossDomainRedirectException> | undefined): string | undefined {
  const isRedirect =
    error?.StatusCode === HttpStatusCode.SEE_OTHER || error?.StatusCode === HttpStatusCode.PERMANENT_REDIRECT;
  return isRedirect ? error.RedirectedUrl : undefined;
}
