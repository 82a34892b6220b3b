import { onPartyFx, partyNow } from '../client.ts'

interface Timer {
  at: number
  work: () => void
}

type Events = GlobalEventHandlersEventMap & WindowEventMap & DocumentEventMap

/** What a mode has started. The core ends it with the mode, so nothing here needs a line in `dispose`. */
export class Scope {
  private readonly endings: (() => void)[] = []
  private readonly timers = new Set<Timer>()
  private readonly children = new Set<Scope>()

  onEnd(work: () => void): void {
    this.endings.push(work)
  }

  keep<T extends { dispose: () => void }>(resource: T): T {
    this.onEnd(() => resource.dispose())
    return resource
  }

  listen<Name extends keyof Events>(
    target: EventTarget,
    name: Name,
    listener: (event: Events[Name]) => void,
    options?: AddEventListenerOptions,
  ): void {
    target.addEventListener(name, listener as EventListener, options)
    this.onEnd(() => target.removeEventListener(name, listener as EventListener, options))
  }

  /** In place of `setTimeout`: it runs in a frame, by the party's clock, so it waits in a pause. Returns the function that cancels. */
  after(ms: number, work: () => void): () => void {
    const timer = { at: partyNow() + ms, work }
    this.timers.add(timer)
    return () => void this.timers.delete(timer)
  }

  /** The server's effects for this game. */
  onFx<Fx>(listener: (fx: Fx) => void): void {
    this.onEnd(onPartyFx(listener))
  }

  /** Puts a handle in the page's global scope, only while a program drives the browser. */
  expose(name: `__pt${string}`, handle: unknown): void {
    if (!navigator.webdriver) return
    Reflect.set(window, name, handle)
    this.onEnd(() => Reflect.get(window, name) === handle && Reflect.deleteProperty(window, name))
  }

  /** For what lasts a round: `end` it at each new one and go on using it. */
  child(): Scope {
    const child = new Scope()
    this.children.add(child)
    return child
  }

  /** The core calls it before each update. */
  runTimers(): void {
    for (const timer of this.timers) {
      if (timer.at > partyNow()) continue
      this.timers.delete(timer)
      timer.work()
    }
    for (const child of this.children) child.runTimers()
  }

  end(): void {
    this.timers.clear()
    for (const child of this.children) child.end()
    for (const work of this.endings.splice(0).reverse()) work()
  }
}
