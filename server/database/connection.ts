import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import type { Guard } from './guard';
import { type Listen, plainListen, queryListen } from './listens';
import { type Body, BrokenMessage, Frames, parseJson, pathIn, queryIn, recordIn, wireOf, writesIn } from './messages';
import { Outbox } from './outbox';
import { InvalidData, isAtOrBelow, type Path } from './paths';
import type { Identity } from './rules';
import type { Change, Tree, Writes } from './tree';
import { isBranch } from './values';

export type Identify = (token: string) => MaybePromise<Identity | null | undefined>;
/** What becomes of a client's writes that others have overtaken. */
export type Amend = (name: string, writes: Writes) => Writes;
type MaybePromise<Result> = Result | Promise<Result>;

const longestTimer = 2 ** 31 - 1;
// Strangers follow the few settings of the application, and must not fill the memory.
const mostListens = { ofStranger: 20, ofAccount: 10_000 };
const mostLastWrites = 1000;
const mostWaiting = 10_000;
// Of a client that takes nothing any more. A whole salon may be on its way to a slow tablet, also when that signs out.
const mostUnsent = { toStranger: 1024 * 1024, toAccount: 256 * 1024 * 1024 };

const done = '{"s":"ok","d":{}}';
const refusal = (status: string, reason: string) => JSON.stringify({ s: status, d: reason });
const denied = refusal('permission_denied', 'Permission denied');
const dataHasChanged = refusal('datastale', 'The data has changed');

/** One client on one database, from its first message to its last writes. */
export class Connection {
  /** The client names it when it comes back. */
  readonly session = randomUUID();
  private readonly frames = new Frames();
  private readonly outbox = new Outbox((text) => this.transmit(text));
  private readonly listens = new Map<string, Listen>();
  /** What the client wants written when it is gone. */
  private lastWrites: { path: Path; writes: Writes }[] = [];
  private identity: Identity | undefined;
  private mostUnsent = mostUnsent.toStranger;
  private expiry: NodeJS.Timeout | undefined;
  private isSigningIn = false;
  /** Messages that wait until it is known who the client is. */
  private readonly inbox: string[] = [];

  constructor(
    private readonly socket: WebSocket,
    readonly name: string,
    private readonly services: { tree: Tree; guard: Guard; identify: Identify; amend: Amend },
    /** Worth its time on a wireless network, not within a machine. */
    private readonly compresses = false,
  ) {}

  greet(host: string): void {
    this.send({ t: 'c', d: { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: this.session } } });
  }

  /** The client is back on another connection, perhaps long before this one is known to be lost. */
  giveWay(): void {
    this.socket.terminate();
    this.end();
  }

  receive(frame: string): void {
    if (!this.isOpen) return;
    try {
      const message = this.frames.add(frame, this.identity || this.isSigningIn ? 'ofAccount' : 'ofStranger');
      if (message === undefined) return;
      if (this.inbox.push(message) > mostWaiting) throw new BrokenMessage('too many messages while signing in');
    } catch (error) {
      this.fail(error);
    }
    this.readInbox();
  }

  private get isOpen(): boolean {
    return this.socket.readyState === this.socket.OPEN;
  }

  private readInbox(): void {
    try {
      while (this.isOpen && !this.isSigningIn) {
        const message = this.inbox.shift();
        if (message === undefined) return;
        this.handle(message);
      }
    } catch (error) {
      this.fail(error);
    }
  }

  /** Closes this connection and tells why in the log. */
  fail(error: unknown): void {
    const reason = error instanceof BrokenMessage ? error.message : error;
    console.warn(`A connection to the database ${this.name} was closed:`, reason);
    this.socket.close(1008, 'Broken message');
    this.end();
  }

  /** Carries out the last writes of a client that is gone. */
  end(): void {
    clearTimeout(this.expiry);
    for (const listen of this.listens.values()) listen.end();
    this.listens.clear();
    const { lastWrites } = this;
    this.lastWrites = [];
    for (const { writes } of lastWrites) {
      try {
        if (!this.mayWrite(writes)) continue;
        this.services.tree.apply(this.name, writes).catch((error) => console.error('A last write failed:', error));
      } catch (error) {
        console.warn('A last write was refused:', error);
      }
    }
  }

  tell(change: Change, texts: Map<string, string>): void {
    for (const listen of this.listens.values()) {
      const message = listen.after(change, texts);
      if (message !== undefined) this.outbox.add(message);
    }
  }

  /** Ends the listens whose right has ended. */
  review(): void {
    for (const [id, listen] of this.listens) {
      if (this.mayRead(listen.path)) continue;
      listen.end();
      this.listens.delete(id);
      this.push('c', { p: listen.path.join('/'), ...(listen.wire && { q: [listen.wire] }) });
    }
  }

  private mayRead(path: Path): boolean {
    return this.isAllowed(() => this.services.guard.mayRead(this.identity?.uid, this.name, path));
  }

  private mayWrite(writes: Writes): boolean {
    return this.isAllowed(() => this.services.guard.mayWrite(this.identity?.uid, this.name, writes));
  }

  /** What a rule cannot judge is refused. The client would repeat it on each new connection. */
  private isAllowed(judge: () => boolean): boolean {
    try {
      return judge();
    } catch (error) {
      if (error instanceof InvalidData) throw error;
      console.error(`An access rule of the database ${this.name} failed:`, error);
      return false;
    }
  }

  private send(message: object): void {
    this.outbox.add(JSON.stringify(message));
  }

  private transmit(text: string): void {
    if (!this.isOpen) return;
    this.socket.send(text, { compress: this.compresses });
    if (this.socket.bufferedAmount > this.mostUnsent) {
      console.warn(`A connection to the database ${this.name} was cut off: it takes no data`);
      this.socket.terminate();
    }
  }

  private push(action: string, body: object): void {
    this.send({ t: 'd', d: { a: action, b: body } });
  }

  private handle(text: string): void {
    const message = recordIn(parseJson(text));
    const data = recordIn(message['d']);
    if (message['t'] === 'c') {
      // The client asks whether the connection is sound.
      if (data['t'] === 'p') this.send({ t: 'c', d: { t: 'o', d: null } });
      return;
    }
    const { r: request, a: action, b } = data;
    if (message['t'] !== 'd' || typeof request !== 'number' || typeof action !== 'string') {
      throw new BrokenMessage('a message of unknown form');
    }
    const answer = (body: string) => `{"t":"d","d":{"r":${request},"b":${body}}}`;
    const body = this.answerTo(action, recordIn(b));
    if (typeof body === 'string') this.outbox.add(answer(body));
    else {
      const send = this.outbox.reserve();
      body.then((later) => send(answer(later))).catch((error) => this.fail(error));
    }
  }

  /** The body of the answer, as text. */
  private answerTo(action: string, body: Body): string | Promise<string> {
    try {
      return this.carryOut(action, body);
    } catch (error) {
      if (error instanceof InvalidData) return refusal('invalid_data', error.message);
      throw error;
    }
  }

  private carryOut(action: string, body: Body): string | Promise<string> {
    switch (action) {
      case 'auth':
      case 'gauth':
        return this.signIn(body['cred']);
      case 'unauth':
        this.become(undefined);
        return done;
      case 'q':
        return this.listen(pathIn(body), body);
      case 'n':
        this.unlisten(listenId(pathIn(body), body['t']));
        return done;
      case 'g':
        return this.get(pathIn(body), body['q']);
      case 'p':
      case 'm':
        return this.write(writesIn(action, body), body['h'], pathIn(body));
      case 'o':
      case 'om':
        return this.writeLast(pathIn(body), writesIn(action, body));
      case 'oc': {
        const path = pathIn(body);
        this.lastWrites = this.lastWrites.filter((last) => !isAtOrBelow(last.path, path));
        return done;
      }
      default:
        // Statistics and attestations are taken and not used.
        return done;
    }
  }

  private async signIn(token: unknown): Promise<string> {
    if (typeof token !== 'string') throw new BrokenMessage('a sign-in without a token');
    // What the client asks next depends on who it is.
    this.isSigningIn = true;
    const identity = await this.services.identify(token);
    // With a refused token the client leaves and comes back with a new one; until then it stays who it was.
    if (identity) this.become(identity);
    this.isSigningIn = false;
    queueMicrotask(() => this.readInbox());
    return identity ? done : refusal('invalid_token', 'The token is not valid');
  }

  private become(identity: Identity | undefined): void {
    const isSame = identity?.uid === this.identity?.uid;
    this.identity = identity;
    if (identity) this.mostUnsent = mostUnsent.toAccount;
    clearTimeout(this.expiry);
    if (identity?.expiresAt !== undefined && this.isOpen) {
      const left = Math.min(identity.expiresAt - Date.now(), longestTimer);
      this.expiry = setTimeout(() => this.expire(), left).unref();
    }
    if (!isSame) this.review();
  }

  /** The client comes back with a new token, if the account still gets one. */
  private expire(): void {
    this.push('ac', { s: 'expired_token', d: 'The token has expired' });
    this.socket.close();
  }

  private listen(path: Path, body: Body): string {
    if (!this.mayRead(path)) return denied;
    const id = listenId(path, body['t']);
    this.unlisten(id);
    if (this.listens.size >= mostListens[this.identity ? 'ofAccount' : 'ofStranger'])
      throw new BrokenMessage('too many listens');
    const { tree } = this.services;
    const { q: wire, t: tag } = body;
    const listen =
      isBranch(wire) && typeof tag === 'number'
        ? queryListen(tree, this.name, path, queryIn(wire), { wire: wireOf(wire), tag })
        : plainListen(tree, this.name, path);
    this.listens.set(id, listen);
    // A client that comes back and holds the same already is spared the data.
    const isKnown = typeof body['h'] === 'string' && body['h'] !== '' && body['h'] === listen.hash();
    if (!isKnown) this.outbox.add(listen.first());
    return done;
  }

  private unlisten(id: string): void {
    this.listens.get(id)?.end();
    this.listens.delete(id);
  }

  private get(path: Path, wire: unknown): string {
    if (!this.mayRead(path)) return denied;
    const { tree } = this.services;
    const isWhole = !isBranch(wire) || Object.keys(wire).length === 0;
    const keys = isWhole ? undefined : tree.find(this.name, path, queryIn(wire));
    return `{"s":"ok","d":${tree.textAt(this.name, path, keys)}}`;
  }

  private write(writes: Writes, hash: unknown, path: Path): string | Promise<string> {
    const { tree, amend } = this.services;
    const isStale = typeof hash === 'string' && hash !== tree.hashAt(this.name, path);
    // The client decides again on what is there now: only what it makes of that is judged.
    if (isStale && this.mayRead(path)) {
      this.push('d', { p: path.join('/'), d: tree.valueAt(this.name, path) });
      return dataHasChanged;
    }
    if (!this.mayWrite(writes)) return denied;
    if (isStale) return dataHasChanged;
    return tree.apply(this.name, amend(this.name, writes)).then(
      () => done,
      (error) => refusal('unavailable', error instanceof Error ? error.message : 'Not saved'),
    );
  }

  private writeLast(path: Path, writes: Writes): string {
    if (!this.mayWrite(writes)) return denied;
    if (this.lastWrites.length >= mostLastWrites) throw new BrokenMessage('too many last writes');
    this.lastWrites.push({ path, writes });
    return done;
  }
}

const listenId = (path: Path, tag: unknown) => `${path.join('/')}?${typeof tag === 'number' ? tag : ''}`;
