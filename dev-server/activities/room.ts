import type { ActivityView, RoomKind } from '#shared/call-games/activities.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import type { To } from '../core/gateway.ts'
import { afterThinking, isHousePlayer, playAs, realPeople } from '../house/players.ts'
import { setCallActs } from './registry.ts'

/** What makes one activity differ from the others. */
export interface RoomRules<State, View extends ActivityView = ActivityView> {
  /** The state of a new room, before anybody is inside. A `Failure` refuses it. `body` is that of `/open`. */
  start: (opening: { app: App; channelId: string; userId: string; body: unknown }) => State
  /** What this reader may know. */
  view: (room: Room<State>, readerId: string) => Omit<View, keyof ActivityView>
  /** Somebody has come in, the opener and house players too. */
  entered?: (room: Room<State>, userId: string) => void
  /** Somebody has gone, and the room goes on. */
  left?: (room: Room<State>, userId: string) => void
  /** The room is over and its timers are cancelled. `room.people` still lists the last of them. */
  ended?: (room: Room<State>) => void
  /** Before the views go out, after every move, timer, entry and exit: where house players plan their moves. */
  changed?: (room: Room<State>) => void
  /** What the answers of GET and `/open` hold beside the view. */
  loaded?: (room: Room<State>, readerId: string) => object
  /** Whether the registry calls it a phone chain. */
  fone?: (room: Room<State>) => boolean
  /** False: the house players of the call stay outside. */
  housePlayers?: boolean
  /** For views that travel otherwise than as `{ t: 'view', view }`. */
  wire?: { t: string; field: string }
  /** A reader gets a new view when this changes; without it, when anything in the view does. */
  news?: (room: Room<State>, readerId: string) => unknown
}

/** One activity in one call. */
export class Room<State> {
  readonly app: App
  readonly channelId: string
  state: State
  /** Who is inside, whoever came first at the front. */
  people: string[] = []
  /** It stays when only house players are left. */
  lasting = false

  private readonly kind: RoomKind
  private readonly rules: RoomRules<State>
  private readonly forget: () => void
  private readonly timers = new Set<() => void>()
  /** By key, what a house player is thinking about. */
  private readonly thoughts = new Map<string, () => void>()
  /** By reader, what their last view said. */
  private readonly told = new Map<string, string>()
  private isOver = false

  constructor(
    app: App,
    kind: RoomKind,
    channelId: string,
    state: State,
    rules: RoomRules<State>,
    forget: () => void,
  ) {
    this.app = app
    this.kind = kind
    this.channelId = channelId
    this.state = state
    this.rules = rules
    this.forget = forget
  }

  /** The real person who has been inside longest. */
  get hostId(): string {
    return realPeople(this.app, this.people)[0] ?? this.people[0]
  }

  get housePlayers(): string[] {
    return this.people.filter((userId) => isHousePlayer(this.app, userId))
  }

  mustHost(userId: string, refusal = 'Só quem abriu o jogo pode fazer isso'): void {
    if (userId !== this.hostId) throw new Failure(403, refusal)
  }

  enter(userId: string): void {
    if (this.people.includes(userId)) return
    this.people = [...this.people, userId]
    this.rules.entered?.(this, userId)
  }

  leave(userId: string): void {
    this.people = this.people.filter((id) => id !== userId)
    this.told.delete(userId)
    this.sendView(userId, null)
    this.rules.left?.(this, userId)
  }

  end(): void {
    if (this.isOver) return
    this.isOver = true
    for (const cancel of this.timers) cancel()
    this.forget()
    this.rules.ended?.(this)
    this.sendView(this.people, null)
    this.people = []
    setCallActs(this.app, this.channelId, this.kind, [], { fone: this.rules.fone && false })
  }

  viewFor(readerId: string, serverTime = this.app.clock.now()): ActivityView {
    return { ...this.rules.view(this, readerId), channelId: this.channelId, serverTime }
  }

  /** Sends a view to everybody for whom something has changed. Moves and timers do it by themselves. Gives its time. */
  tell(): number {
    const { app, rules } = this
    if (!this.isOver) rules.changed?.(this)
    const serverTime = app.clock.now()
    if (this.isOver) return serverTime
    setCallActs(app, this.channelId, this.kind, this.people, { fone: rules.fone?.(this) })
    for (const readerId of realPeople(app, this.people)) {
      const news = JSON.stringify((rules.news ?? rules.view)(this, readerId))
      if (this.told.get(readerId) === news) continue
      this.told.set(readerId, news)
      this.sendView(readerId, this.viewFor(readerId, serverTime))
    }
    return serverTime
  }

  /** Any other event of the activity. */
  send<Event extends { t: string }>(event: Event, to: To = this.people): void {
    const name = this.kind.toUpperCase() as Uppercase<RoomKind>
    this.app.gateway.send(to, name, { channelId: this.channelId, ...event })
  }

  /** A toast. */
  note(text: string, to?: To): void {
    this.send({ t: 'note', text }, to)
  }

  sendView(to: To, view: ActivityView | null): void {
    const { t, field } = this.rules.wire ?? { t: 'view', field: 'view' }
    this.send({ t, [field]: view }, to)
  }

  /** A timer that ends with the room, and tells what it changed. Returns the function that cancels. */
  after(ms: number, work: () => void): () => void {
    return this.keep(
      (ring) => this.app.clock.after(ms, ring),
      () => {
        work()
        this.tell()
      },
    )
  }

  /** Lets a house player think before `move`. While a thought of this key is under way, another one is not begun. */
  think(key: string, move: () => void, fromMs?: number, toMs?: number): void {
    if (this.thoughts.has(key)) return
    const cancel = this.keep(
      (ring) => afterThinking(this.app, ring, fromMs, toMs),
      () => {
        this.thoughts.delete(key)
        move()
      },
    )
    this.thoughts.set(key, cancel)
  }

  /** What the house players were about to do no longer fits, as at a new phase. */
  forgetThoughts(): void {
    for (const cancel of this.thoughts.values()) cancel()
    this.thoughts.clear()
  }

  /** A house player's move, through the route that takes a person's. Undefined when it is refused. */
  play(userId: string, suffix: string, body?: object, method = 'POST'): unknown {
    return playAs(this.app, userId, method, `/${this.kind}/${this.channelId}${suffix}`, body)
  }

  private keep(set: (ring: () => void) => () => void, work: () => void): () => void {
    if (this.isOver) return () => {}
    const unset = set(() => {
      this.timers.delete(cancel)
      work()
    })
    const cancel = () => {
      this.timers.delete(cancel)
      unset()
    }
    this.timers.add(cancel)
    return cancel
  }
}
