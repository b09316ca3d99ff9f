/*
 * Drives the authenticator client through a login and the linking of a device, and lets it draw
 * into elements of this page. Both buttons make a request handle and pass it to one shared method,
 * which keeps a handle for Cancel and has the outcome drawn into the status element. The client is
 * handed plain DOM elements, so what it draws there does not come from the template.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, type ElementRef, inject, viewChild } from '@angular/core';
import { NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { AuthAppClient } from '@app/server/auth-app/auth-app-client';
import type { AuthAppRequestHandle } from '@app/server/auth-app/auth-app-request';
import type { AuthAppSession } from '@app/server/auth-app/auth-app-session';
import type { ServerError } from '@app/server/web-api/server-exception';
import { ButtonComponent } from '@app/shared/page/button/button.component';

/** What web pages outside the app show of the authenticator app, against a login of their own. */
@Component({
  selector: 'tlm-authenticator-section',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button (tlmClick)="logIn()">Log in</tlm-button>
    <tlm-button (tlmClick)="bind()">Link a device</tlm-button>
    <tlm-button (tlmClick)="request?.cancel()">Cancel</tlm-button>
    <div #status></div>
    <p>
      @for (link of storeLinks; track link.icon.alternative) {
        <a [href]="link.url"
          ><img [src]="'data:' + link.icon.mimeType + ';base64,' + link.icon.content" [alt]="link.icon.alternative"
        /></a>
      }
    </p>
    <div #help></div>
    <p class="P2">Client: {{ client }}</p>
  `,
})
export class AuthenticatorSection {
  private readonly status = viewChild.required<ElementRef<HTMLElement>>('status');
  private readonly help = viewChild.required<ElementRef<HTMLElement>>('help');

  protected readonly storeLinks = AuthAppClient.AppStoreLinks(1);
  /** A browser is given the client that needs no plugin. */
  protected readonly client = inject(NativeWebApiClient) instanceof NativeWebApiClient ? 'phone' : 'browser';
  /**
   * Unset until the first request, so Cancel does nothing before that.
   */
  protected request?: AuthAppRequestHandle<AuthAppSession>;

  constructor() {
    // A required view query throws when it is read before the view exists, so the help is drawn
    // after the first render.
    afterNextRender(() => AuthAppClient.VisualizeHelp(this.help().nativeElement, AuthAppClient.GetHelp()));
  }

  protected logIn(device?: string): void {
    this.follow(AuthAppClient.Authenticate('10000005', device, false, null, `${location.origin}/web/login`));
  }

  protected bind(): void {
    this.follow(AuthAppClient.BindDevice('10000005', false, `${location.origin}/web/login`));
  }

  private follow(request: AuthAppRequestHandle<AuthAppSession>): void {
    const show = (session?: AuthAppSession, error?: ServerError) => {
      const view = AuthAppClient.VisualizeStatus(this.status().nativeElement, session, error);
      // Not every outcome yields a view, so the retry handler is attached only when there is one.
      if (view) {
        view.onRetry = ({ id }) => this.logIn(id);
      }
    };
    // The end of the chain is kept, not the handle passed in, so Cancel acts on the chained one.
    // As catch follows then, it also receives an error thrown while a session is being drawn.
    this.request = request.then((session) => show(session)).catch((error) => show(undefined, error));
  }
}
