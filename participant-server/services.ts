import { refusal } from './answers.ts';
import type { Participant } from './participants/participants.ts';
import type { Session, Visitor } from './visitors.ts';

/** One request to a service, read and checked. */
export class Call<Body = Record<string, unknown>> {
  constructor(
    readonly visitor: Visitor,
    readonly body: Body,
    /** Without the tags of the client; an action such as "countries?de" is read by `queryText`. */
    readonly query: URLSearchParams,
    readonly queryText: string,
    readonly origin: string,
    /** The login was sent on from the first data centre. */
    readonly isAtSecondDataCenter: boolean,
  ) {}

  get session(): Session {
    if (!this.visitor.session) {
      throw refusal(401, 'SESSION_KILLED', 'You are no longer logged in.');
    }
    return this.visitor.session;
  }

  /** Whoever is logged in. What a handler changes here is there for every later call, also after the next login. */
  get participant(): Participant {
    return this.session.participant;
  }
}

export interface ServiceRules {
  /** Type tags the posted object may carry; "Object" when left out. */
  types?: string[];
  /** Members that hold a date as plain text. */
  dateTexts?: string[];
  /** "session" (the default) needs a login, "open" does not, "host" lies at the root of the host. */
  reach?: 'session' | 'open' | 'host';
  /** Every call needs a second factor. */
  guarded?: boolean;
}

export interface Service extends Required<ServiceRules> {
  controller: string;
  action: string;
  answer: (call: Call<never>) => unknown;
}

type Handler<Body> = (call: Call<Body>) => unknown;

/** Where the controllers register what they answer. Actions are named without their query. */
export class Services {
  private readonly known = new Map<string, Service>();

  get(controller: string, action: string, answer: Handler<undefined>, rules: ServiceRules = {}): void {
    this.add('GET', controller, action, answer, rules);
  }

  post<Body = Record<string, unknown>>(
    controller: string,
    action: string,
    answer: Handler<Body>,
    rules: ServiceRules = {},
  ): void {
    this.add('POST', controller, action, answer, rules);
  }

  find(method: string, path: string, underSession: boolean, underPlatform: boolean): Service | null {
    const service = this.known.get(`${method} ${path}`);
    const isInReach =
      service?.reach === 'host' ? !underPlatform : underPlatform && (underSession || service?.reach === 'open');
    return service && isInReach ? service : null;
  }

  private add(method: string, controller: string, action: string, answer: Handler<never>, rules: ServiceRules): void {
    const path = action ? `${controller}/${action}` : controller;
    const key = `${method} ${path}`;
    if (this.known.has(key)) {
      throw new Error(`Two controllers answer ${key}.`);
    }
    this.known.set(key, {
      types: ['Object'],
      dateTexts: [],
      reach: 'session',
      guarded: false,
      ...rules,
      controller,
      action,
      answer,
    });
  }
}
