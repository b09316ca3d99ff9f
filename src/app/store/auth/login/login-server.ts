import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { map, type Observable } from 'rxjs';
import { EnvironmentName, EnvironmentSelector } from '@app/base/settings/build-config';
import { ConfigSetBaseUrl } from '@app/server/session/config.actions';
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

  /** Who is asking: the first members of most requests. */
  get clientInformation(): { originator: string; mobileVersion: string; mobileVersionBuild: number } {
    const { version, buildVersion } = this.store.selectSnapshot(ConfigState.getVersionInfo);
    return { originator: 'mobile', mobileVersion: version, mobileVersionBuild: buildVersion };
  }

  verifyUser(userId: string, accessAppInstalled: boolean): Observable<LoginAnswer | null> {
    return this.post(userId, { accessAppInstalled }, true);
  }

  logIn(userId: string, secrets: { isiwebpasswd: string | null; fpc: string | null }): Observable<LoginAnswer | null> {
    return this.post(userId, secrets);
  }

  logOut(): Observable<unknown> {
    this.useAddress(serviceRootOf(this.store.selectSnapshot(ConfigState.getState).baseUrl));
    return this.webApi.get(LOGIN_CONTROLLER, '?logout');
  }

  /** The password follows to wherever the login has moved: never from an encrypted connection to an open one. */
  isAsSafeAt(address: string): boolean {
    const [current, next] = [this.webApi.baseUrl ?? '', address].map((url) => new URL(url, location.href).protocol);
    return next === current || next === 'https:';
  }

  useAddress(address: string): void {
    this.webApi.baseUrl = address;
    this.store.dispatch(new ConfigSetBaseUrl(address));
  }

  /** The request of one step of the login; the actions are those of `AuthEndpointAction`. */
  ask(action: string, request: object): Observable<LoginAnswer | null> {
    return this.webApi.post<unknown>(LOGIN_CONTROLLER, action, request).pipe(map(toLoginAnswer));
  }

  private post(userId: string, data: object, reportRedirect = false): Observable<LoginAnswer | null> {
    const [controller, action] = this.isDevelopmentServer
      ? ['services/participant', developmentLogin(userId)]
      : [LOGIN_CONTROLLER, AuthEndpointAction.LOGIN];
    const request = { ...this.clientInformation, isiwebuserid: userId, ...data };
    return this.webApi.post<unknown>(controller, action, request, reportRedirect).pipe(map(toLoginAnswer));
  }
}

/** An answer without a record says nothing of a login, least of all that it has succeeded. */
function toLoginAnswer(answer: unknown): LoginAnswer | null {
  return typeof answer === 'object' && !Array.isArray(answer) ? answer : null;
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
