import { randomUUID } from 'node:crypto';
import { type Participant, participantWithId, type TwoFaChannel } from './participants/participants.ts';

export interface ChallengeOrder {
  /** The first one is asked for. */
  channels?: TwoFaChannel[];
  codeExpiryInMin?: number;
}

/** What a test wants to happen to the next calls of one service. */
export interface Order {
  controller: string;
  /** Without its query; absent for every action of the controller. */
  action?: string;
  times: number;
  /** The call waits at the gate of this name until the test opens it. */
  gate?: string;
  /** Refuse with these messages. */
  refuse?: { text: string; field?: string; type?: 'WARNING' | 'ERROR' }[];
  /** Why it is refused; "INVALID_REQUEST" when left out. */
  errorCode?: string;
  /** Demand a second factor first, by the ways and for the time given, else as the participant has set it up. */
  challenge?: ChallengeOrder | true;
  /** "server": status 500; "connection": no answer at all; "page": a web page in place of JSON. */
  fail?: 'server' | 'connection' | 'page';
  answer?: { status?: number; body: unknown };
}

export interface ReceivedCall {
  method: string;
  controller: string;
  action: string;
  query: string;
  body: unknown;
  status: number | null;
  mistakes: string[];
}

export interface Session {
  participant: Participant;
  csrfToken: string | null;
  /** The call that waits for a second factor; its answer is given to the verification. */
  challengedCall: (() => unknown) | null;
}

class Gate {
  open!: () => void;
  readonly opened = new Promise<void>((open) => (this.open = open));
}

/** One browser with everything it changed. Nothing of it reaches another browser, so tests run side by side. */
export class Visitor {
  session: Session | null = null;
  loginUserId: string | null = null;
  wrongIdentityAnswers = 0;
  /** Security codes sent for the running login. */
  sentCodes = 0;
  /** Proved by a code from the mailbox, and so free to choose a password without knowing the old one. */
  mayChoosePassword = false;
  /** What was done with the request that waits in the authenticator app. */
  authenticatorAnswer: 'none' | 'approved' | 'refused' = 'none';
  loginMessages: unknown = null;
  orders: Order[] = [];
  readonly calls: ReceivedCall[] = [];
  private readonly participants = new Map<string, Participant>();
  private readonly gates = new Map<string, Gate>();

  constructor(readonly id: string) {}

  /** The visitor's own copy, kept over logouts. */
  participant(userId: string): Participant | null {
    const known = this.participants.get(userId) ?? participantWithId(userId);
    if (known) {
      this.participants.set(userId, known);
    }
    return known;
  }

  signIn(participant: Participant): void {
    this.mayChoosePassword = false;
    this.session = { participant, csrfToken: null, challengedCall: null };
  }

  gate(name: string): Gate {
    const gate = this.gates.get(name) ?? new Gate();
    this.gates.set(name, gate);
    return gate;
  }

  takeOrder(controller: string, action: string): Order | null {
    const order = this.orders.find(
      (candidate) => candidate.controller === controller && (candidate.action ?? action) === action,
    );
    if (order && --order.times <= 0) {
      this.orders = this.orders.filter((other) => other !== order);
    }
    return order ?? null;
  }
}

const mostVisitors = 500;
const visitors = new Map<string, Visitor>();

export function findVisitor(id: string | undefined): Visitor {
  const visitor = (id && visitors.get(id)) || new Visitor(id || randomUUID());
  visitors.delete(visitor.id);
  visitors.set(visitor.id, visitor);
  if (visitors.size > mostVisitors) {
    visitors.delete(visitors.keys().next().value!);
  }
  return visitor;
}

export function forgetVisitor(id: string): void {
  visitors.delete(id);
}
