import type { APIRequestContext, APIResponse } from '@playwright/test';
import { demoPassword } from '../../participant-server/participants/people';

const headers = {
  'UTC-timezone-offset': '-60',
  charset: 'utf-8',
  'Content-Type': 'application/json;charset=UTF-8',
  TALVOR_SERVICE_BASE_URL: '',
};

/** Speaks the protocol as the client does, without a browser. */
export class Platform {
  private token: string | null = null;

  constructor(private readonly request: APIRequestContext) {}

  get(path: string, changedHeaders: Record<string, string> = {}): Promise<APIResponse> {
    return this.request.get(this.address(path), { headers: { ...this.headers(), ...changedHeaders } });
  }

  post(path: string, data: object, changedHeaders: Record<string, string> = {}): Promise<APIResponse> {
    return this.request.post(this.address(path), {
      headers: { ...this.headers(), ...changedHeaders },
      data: JSON.stringify({ $type: 'Object', ...data }),
    });
  }

  login(isiwebuserid: string, isiwebpasswd = demoPassword): Promise<APIResponse> {
    return this.post('mobile/?login&originator=mobile', { isiwebuserid, isiwebpasswd });
  }

  async boot(userId: string): Promise<Record<string, never>> {
    await this.login(userId);
    const info = await (await this.post('services/boot/get?loadAllTranslations=Y', { clientChannel: 'MOBILE' })).json();
    this.token = String(info.talvorCsrfToken2).split('=')[1];
    return info;
  }

  private address(path: string): string {
    return `/TalvorPlusParticipant2/${path}${path.includes('?') ? '&' : '?'}_cId=1&_rId=2`;
  }

  private headers(): Record<string, string> {
    return this.token ? { ...headers, 'TALVOR-CSRF2-TOKEN-PARTICIPANT2': this.token } : headers;
  }
}
