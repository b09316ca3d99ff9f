import type { AlertOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';

/** An alert controller for tests: `presented` holds every alert shown so far, `press` answers the last one. */
export class FakeAlertController {
  readonly presented: { id: string; options: AlertOptions; element: HTMLElement }[] = [];
  readonly onScreen: HTMLElement[] = [];
  private close: (role?: string) => void = () => undefined;

  async create(options: AlertOptions): Promise<HTMLElement> {
    const element = document.createElement('div');
    element.id = options.id ?? '';
    element.innerHTML = (options.message as { value?: string } | undefined)?.value ?? '';
    let close: (role?: string) => void;
    const closed = new Promise<{ role?: string }>((resolve) => {
      close = (role) => {
        this.onScreen.splice(this.onScreen.indexOf(element), 1);
        resolve({ role });
      };
    });
    return Object.assign(element, {
      buttons: options.buttons,
      onDidDismiss: () => closed,
      present: async () => {
        this.presented.push({ id: element.id, options, element });
        this.onScreen.push(element);
        this.close = close;
      },
      dismiss: async (_data?: unknown, role?: string) => close(role),
    });
  }

  async getTop(): Promise<HTMLElement | undefined> {
    return this.onScreen.at(-1);
  }

  async press(role?: string): Promise<void> {
    this.close(role);
    await settled();
  }
}

export async function settled(): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve));
}

export function provideAlertTesting(texts: Record<string, string> = {}) {
  return [
    { provide: AlertController, useClass: FakeAlertController },
    {
      provide: TranslateService,
      useValue: {
        instant: (key: string) => texts[key] ?? key,
        onLangChange: new Subject(),
        onTranslationChange: new Subject(),
      },
    },
  ];
}
