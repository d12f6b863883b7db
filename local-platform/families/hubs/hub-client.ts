import type { WebSocket } from 'ws';

const END = '\x1e';
const INVOCATION = 1;
const COMPLETION = 3;
const PING = 6;
const CLOSE = 7;

interface Invocation {
  type?: number;
  target?: string;
  arguments?: unknown[];
  invocationId?: string;
}

/** Does what a browser asks for and answers true, or false when the hub knows no such method. */
export type Invoke = (method: string, values: unknown[]) => boolean;

/** One browser on one hub: the JSON form of the hub protocol, over a WebSocket that needed no negotiation. */
export class HubClient {
  /** What the browser has registered for, by the method that it called. */
  readonly registered = new Map<string, ReadonlySet<number>>();
  private readonly socket: WebSocket;
  private readonly invoke: Invoke;
  private greeted = false;

  constructor(socket: WebSocket, invoke: Invoke) {
    this.socket = socket;
    this.invoke = invoke;
    socket.on('message', (data) => this.receive((data as Buffer).toString()));
    // Without a listener a broken connection would end the whole process.
    socket.on('error', () => socket.terminate());
  }

  /** The message's one argument is itself a JSON text. */
  send(target: string, payload: string): void {
    if (this.greeted) this.write({ type: INVOCATION, target, arguments: [payload] });
  }

  ping(): void {
    if (this.greeted) this.write({ type: PING });
  }

  close(): void {
    this.socket.close();
  }

  private receive(text: string): void {
    try {
      for (const record of text.split(END)) if (record) this.read(JSON.parse(record) as Invocation);
    } catch {
      this.refuse('The message is no JSON record');
    }
  }

  private read(record: Invocation & { protocol?: string }): void {
    if (!this.greeted) {
      if (record.protocol !== 'json') return this.refuse('Only the JSON protocol is spoken here');
      this.greeted = true;
      this.write({});
    } else if (record.type === INVOCATION) {
      const known = this.invoke(record.target ?? '', record.arguments ?? []);
      if (record.invocationId === undefined) return;
      const answer = known ? { result: null } : { error: `There is no method ${record.target}` };
      this.write({ type: COMPLETION, invocationId: record.invocationId, ...answer });
    } else if (record.type === CLOSE) {
      this.socket.close();
    }
  }

  private refuse(error: string): void {
    this.write(this.greeted ? { type: CLOSE, error } : { error });
    this.socket.close();
  }

  private write(record: object): void {
    if (this.socket.readyState === this.socket.OPEN) this.socket.send(JSON.stringify(record) + END);
  }
}
