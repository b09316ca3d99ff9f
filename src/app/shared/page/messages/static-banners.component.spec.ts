import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { MessageSeverity } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { ModalService } from '@app/interaction/modal/modal.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { StaticBannersComponent } from './static-banners.component';

describe('banners', () => {
  const messages = (): ServerMessage[] => [
    { type: 'INFO', text: 'a' },
    { type: 'ERROR', text: 'b' },
    { type: 'CONFIRMATION', text: 'c' },
    { type: MessageSeverity.SEVERE, text: 'd' },
    { type: MessageSeverity.ERROR, text: 'e' },
  ];
  const create = () => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService({ lang: 'en' }),
        { provide: SymbolicLinkService, useValue: {} },
        { provide: ModalService, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(StaticBannersComponent);
    const show = (list: ServerMessage[] | null): void => {
      fixture.componentRef.setInput('messages', list);
      fixture.detectChanges();
    };
    const banners = (): HTMLElement[] => [...fixture.nativeElement.querySelectorAll('tlm-page-banner')];
    const texts = () => banners().map((banner) => banner.querySelector('.text')?.textContent);
    return { fixture, show, banners, texts };
  };

  it('stand by severity and stay in place while their messages are the same', () => {
    const { show, banners, texts } = create();
    show(messages());
    expect(texts()).toEqual(['d', 'b', 'e', 'a', 'c']);
    const before = banners();
    show(messages());
    expect(banners()).toEqual(before);
    show(null);
    expect(banners()).toEqual([]);
  });

  it('say what they are, whichever word the platform has for it', () => {
    const { show, banners } = create();
    show(['INFO', 'INFORMATION', 'OTHER'].map((type) => ({ type, text: 'a' }) as unknown as ServerMessage));
    const titles = banners().map((banner) => banner.querySelector('.title')?.textContent);
    const key = 'global.label.MessageType';
    expect(titles).toEqual([`${key}_INFO`, `${key}_INFO`, key]);
  });

  it('are closed one by one and come back with the next list', () => {
    const { fixture, show, banners, texts } = create();
    const list = messages();
    show(list);
    banners()[1].querySelector<HTMLElement>('.close')?.click();
    fixture.detectChanges();
    expect(texts()).toEqual(['d', 'e', 'a', 'c']);
    expect(list).toHaveLength(5);
    show(messages());
    expect(texts()).toEqual(['d', 'b', 'e', 'a', 'c']);
  });
});
