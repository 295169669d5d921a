import type { WebSocket } from 'ws';
import type { Guard } from './guard';
import { type Listen, plainListen, queryListen } from './listens';
import { type Body, BrokenMessage, Frames, parseJson, pathIn, queryIn, recordIn, writesIn } from './messages';
import { InvalidData, isAtOrBelow, type Path } from './paths';
import type { Identity } from './rules';
import type { Change, Tree, Writes } from './tree';
import { isRecord } from './values';

export type Identify = (token: string) => MaybePromise<Identity | null | undefined>;
type MaybePromise<Result> = Result | Promise<Result>;
type Answer = (body?: object) => void;

const mostListens = 10_000;
const mostLastWrites = 1000;
const mostWaiting = 10_000;
// A client that takes nothing any more must not fill the memory.
const mostUnsent = 256 * 1024 * 1024;

const denied = { s: 'permission_denied', d: 'Permission denied' };

/** One client on one database, from its first message to its last writes. */
export class Connection {
  private readonly frames = new Frames();
  private readonly listens = new Map<string, Listen>();
  /** What the client wants written when it is gone. */
  private lastWrites: { path: Path; writes: Writes }[] = [];
  private identity: Identity | undefined;
  private expiry: NodeJS.Timeout | undefined;
  private isSigningIn = false;
  /** Messages that wait until it is known who the client is. */
  private readonly inbox: string[] = [];

  constructor(
    private readonly socket: WebSocket,
    readonly name: string,
    private readonly services: { tree: Tree; guard: Guard; identify: Identify },
  ) {}

  greet(host: string, session: string): void {
    this.send({ t: 'c', d: { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: session } } });
  }

  receive(frame: string): void {
    try {
      const message = this.frames.add(frame);
      if (message === undefined) return;
      if (this.inbox.push(message) > mostWaiting) throw new BrokenMessage('too many messages while signing in');
      this.readInbox();
    } catch (error) {
      this.fail(error);
    }
  }

  private readInbox(): void {
    while (!this.isSigningIn) {
      const message = this.inbox.shift();
      if (message === undefined) return;
      this.handle(message);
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
      if (!this.mayWrite(writes)) continue;
      try {
        this.services.tree.apply(this.name, writes).catch((error) => console.error('A last write failed:', error));
      } catch (error) {
        console.warn('A last write was refused:', error);
      }
    }
  }

  tell(change: Change, texts: Map<string, string>): void {
    for (const listen of this.listens.values()) {
      const message = listen.after(change, texts);
      if (message !== undefined) this.sendText(message);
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
    return this.services.guard.mayRead(this.identity?.uid, this.name, path);
  }

  private mayWrite(writes: Writes): boolean {
    return this.services.guard.mayWrite(this.identity?.uid, this.name, writes);
  }

  private send(message: object): void {
    this.sendText(JSON.stringify(message));
  }

  private sendText(text: string): void {
    if (this.socket.readyState !== this.socket.OPEN) return;
    this.socket.send(text);
    if (this.socket.bufferedAmount > mostUnsent) {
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
    const answer = (body: object = { s: 'ok', d: {} }) => this.send({ t: 'd', d: { r: request, b: body } });
    try {
      this.carryOut(action, recordIn(b), answer, request);
    } catch (error) {
      if (!(error instanceof InvalidData)) throw error;
      answer({ s: 'invalid_data', d: error.message });
    }
  }

  private carryOut(action: string, body: Body, answer: Answer, request: number): void {
    switch (action) {
      case 'auth':
      case 'gauth':
        this.signIn(body['cred'], answer);
        return;
      case 'unauth':
        this.become(undefined);
        answer();
        return;
      case 'q':
        this.listen(pathIn(body), body, answer);
        return;
      case 'n':
        this.unlisten(listenId(pathIn(body), body['t']));
        answer();
        return;
      case 'g':
        if (this.mayRead(pathIn(body))) this.get(pathIn(body), body['q'], request);
        else answer(denied);
        return;
      case 'p':
      case 'm':
        this.write(writesIn(action, body), body['h'], pathIn(body), answer);
        return;
      case 'o':
      case 'om':
        this.writeLast(pathIn(body), writesIn(action, body), answer);
        return;
      case 'oc': {
        const path = pathIn(body);
        this.lastWrites = this.lastWrites.filter((last) => !isAtOrBelow(last.path, path));
        answer();
        return;
      }
      default:
        // Statistics and attestations are taken and not used.
        answer();
    }
  }

  private signIn(token: unknown, answer: Answer): void {
    if (typeof token !== 'string') throw new BrokenMessage('a sign-in without a token');
    this.isSigningIn = true;
    Promise.resolve(token)
      .then(this.services.identify)
      .then((identity) => {
        this.become(identity ?? undefined);
        answer(identity ? undefined : { s: 'invalid_token', d: 'The token is not valid' });
        this.isSigningIn = false;
        this.readInbox();
      })
      .catch((error) => this.fail(error));
  }

  private become(identity: Identity | undefined): void {
    const isSame = identity?.uid === this.identity?.uid;
    this.identity = identity;
    clearTimeout(this.expiry);
    if (identity?.expiresAt !== undefined) {
      this.expiry = setTimeout(() => this.expire(), identity.expiresAt - Date.now()).unref();
    }
    if (!isSame) this.review();
  }

  /** The client comes back with a new token, if the account still gets one. */
  private expire(): void {
    this.push('ac', { s: 'expired_token', d: 'The token has expired' });
    this.socket.close();
  }

  private listen(path: Path, body: Body, answer: Answer): void {
    if (!this.mayRead(path)) {
      answer(denied);
      return;
    }
    const id = listenId(path, body['t']);
    this.unlisten(id);
    if (this.listens.size >= mostListens) throw new BrokenMessage('too many listens');
    const { tree } = this.services;
    const { q: wire, t: tag } = body;
    const listen =
      isRecord(wire) && typeof tag === 'number'
        ? queryListen(tree, this.name, path, queryIn(wire), { wire, tag })
        : plainListen(tree, this.name, path);
    this.listens.set(id, listen);
    const first = listen.first();
    // A client that holds the same already is spared the data.
    const isKnown = typeof body['h'] === 'string' && body['h'] !== '' && body['h'] === listen.hash();
    if (!isKnown) this.sendText(first);
    answer();
  }

  private unlisten(id: string): void {
    this.listens.get(id)?.end();
    this.listens.delete(id);
  }

  private get(path: Path, wire: unknown, request: number): void {
    const { tree } = this.services;
    const isWhole = !isRecord(wire) || Object.keys(wire).length === 0;
    const keys = isWhole ? undefined : tree.find(this.name, path, queryIn(wire));
    this.sendText(`{"t":"d","d":{"r":${request},"b":{"s":"ok","d":${tree.textAt(this.name, path, keys)}}}}`);
  }

  private write(writes: Writes, hash: unknown, path: Path, answer: Answer): void {
    if (!this.mayWrite(writes)) {
      answer(denied);
      return;
    }
    const { tree } = this.services;
    if (typeof hash === 'string' && hash !== tree.hashAt(this.name, path)) {
      // The client decides again on what is there now, so it must hear that first.
      if (this.mayRead(path)) this.push('d', { p: path.join('/'), d: tree.valueAt(this.name, path) });
      answer({ s: 'datastale', d: 'The data has changed' });
      return;
    }
    tree.apply(this.name, writes).then(
      () => answer(),
      (error) => answer({ s: 'unavailable', d: error instanceof Error ? error.message : 'Not saved' }),
    );
  }

  private writeLast(path: Path, writes: Writes, answer: Answer): void {
    if (!this.mayWrite(writes)) {
      answer(denied);
      return;
    }
    if (this.lastWrites.length >= mostLastWrites) throw new BrokenMessage('too many last writes');
    this.lastWrites.push({ path, writes });
    answer();
  }
}

const listenId = (path: Path, tag: unknown) => `${path.join('/')}?${typeof tag === 'number' ? tag : ''}`;
