type Listener<Body> = (body: Body) => void;

/** Hands events to whoever listens to their name, in the order in which they come. */
export class Emitter<Events> {
  private readonly listeners: { [Name in keyof Events]?: Set<Listener<Events[Name]>> } = {};

  addListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): { remove: () => void } {
    const ofName = this.listeners[name] ?? new Set();
    this.listeners[name] = ofName;
    // Wrapped, so that a function that listens twice is called twice and removed once.
    const own: Listener<Events[Name]> = (body) => listener(body);
    ofName.add(own);
    return {
      remove: () => {
        ofName.delete(own);
      },
    };
  }

  emit<Name extends keyof Events>(name: Name, body: Events[Name]): void {
    for (const listener of [...(this.listeners[name] ?? [])]) listener(body);
  }
}
