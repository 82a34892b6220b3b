import { useCall } from '#core/call/store.ts'
import { isReadable } from '#core/entities/readable.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { errorText, isRefusal } from '#core/net/errors.ts'
import { onReady } from '#core/session/steps.ts'
import { batch } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { ActivityView, RoomKind } from '#shared/call-games/activities.ts'
import { STROKE_LIMITS, type Stroke } from '#shared/call-games/drawing.ts'
import { lane } from '#shared/lane.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { loadCallActs, useCallActs } from '../call-acts/store.ts'
import { onCallConnected } from '../call-watch.ts'
import { focusActivity, unfocusActivity, useInside } from './inside.ts'

/** The event that puts the user out may go down with the gateway: nothing else would close the stage. */
const EVENT_LOST_MS = 2000

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
type Answer = Record<string, unknown> | undefined

interface ClientOptions<Event, Loaded> {
  /**
   * The events of the user's call that are neither a view nor a note. Until `known` settles, an answer may come that is
   * older than the event.
   */
  onEvent?: (event: Event, known: Promise<unknown>) => void
  /** What a load or an opening brings beside its view. */
  onLoaded?: (answer: Loaded) => void
  /** The view's name in answers. */
  field?: string
  /** Who closes it is out at once, also when the server could not be told. */
  closesAnyway?: boolean
}

/** When the phase ends on this computer's clock. Only true at the moment when the view arrives. */
export const localDeadline = ({ endsAt, serverTime }: RoomView & { endsAt?: number | null }): number | null =>
  endsAt && serverTime !== undefined ? wallTime() + endsAt - serverTime : null

/** Of those that have rules, the host chooses them. */
type RoomView = ActivityView & { config?: object }

/** Without a time a view counts as the newest: nothing is before or after NaN. */
const timeOf = (view: RoomView | null) => view?.serverTime ?? NaN

/**
 * The line between an activity of the user's call and the server. `store` gets each view that counts, and null when
 * the user is out; late answers and older views never reach it.
 */
export function activityClient<View extends RoomView, Event = never, Loaded = never>(
  kind: RoomKind,
  store: (view: View | null, previous: View | null) => void,
  { onEvent, onLoaded, field = 'view', closesAnyway = false }: ClientOptions<Event, Loaded> = {},
) {
  let held: View | null = null
  /** Grows whenever the user leaves: what was asked before that must not put them back inside. */
  let visit = 0
  const inOrder = lane()
  /** The last thing queued, if it is a piece of a stroke that has not gone out yet. */
  let waiting: Stroke | undefined
  let waitingSent = Promise.resolve(true)
  /** The newest request for everything. */
  let asking: Promise<unknown> = Promise.resolve()

  function apply(view: View | null | undefined, focus = false): void {
    if (view && !isReadable(view, ({ channelId }) => channelId)) return
    const previous = held
    batch(() => {
      if (!view || !(timeOf(view) < timeOf(previous))) {
        held = view ?? null
        if (previous && !view) visit++
        if (!previous !== !view) useInside.setState({ [kind]: Boolean(view) })
        store(held, previous)
      }
      if (!view) unfocusActivity(kind)
      else if (focus) focusActivity(kind)
    })
  }

  /** Null without a call. `take` applies the answer's view, and says whether the answer still counts. */
  async function ask<T>(method: Method, suffix: string, body?: object) {
    const { channelId } = useCall.getState()
    if (!channelId) return null
    const asked = { visit, held }
    const sent = method === 'POST' || method === 'PUT' ? (body ?? {}) : undefined
    const answer = await api.request<T>(method, `/${kind}/${channelId}${suffix}`, sent)
    const view = (answer as Answer)?.[field] as View | null | undefined
    function take(nothingMeansOut: boolean): boolean {
      if (asked.visit !== visit) return false
      const overtaken = held !== asked.held && (!view || timeOf(view) <= timeOf(held))
      if (!overtaken && (view || nothingMeansOut)) apply(view)
      return true
    }
    return { answer, take }
  }

  /** Applies the answer's view, if it has one. Throws. */
  async function request<T = unknown>(method: Method, suffix: string, body?: object): Promise<T | null> {
    const asked = await ask<T>(method, suffix, body)
    asked?.take(false)
    return asked?.answer ?? null
  }

  function toast(error: unknown): null {
    reportError(error)
    return null
  }

  const rules = lane()
  /** With a place in the queue of the rules. Who has left meanwhile must not change or start another call's game. */
  function inTurn<T>(act: () => Promise<T>): Promise<T | null> {
    const asked = visit
    return rules(async () => (asked === visit ? act() : null)).catch(toast)
  }

  async function queue(suffix: string, body: object = {}): Promise<boolean> {
    const { channelId } = useCall.getState()
    waiting = undefined
    if (!channelId) return false
    const isTaken = await inOrder(() => {
      if (body === waiting) waiting = undefined
      return api.post(`/${kind}/${channelId}${suffix}` as AddressOf<'POST'>, body)
    }).then(
      () => true,
      (error) => !isRefusal(error),
    )
    await asking
    return isTaken
  }

  function whole<T>(load: () => Promise<T>): Promise<T> {
    const loading = load()
    asking = loading
    return loading
  }

  const load = () =>
    whole(async () => {
      const asked = await ask<Loaded>('GET', '').catch(() => null)
      if (asked?.take(true) && held) onLoaded?.(asked.answer)
    })

  async function loadIfRunning(): Promise<void> {
    await loadCallActs()
    const runs = useCallActs.getState().m[useCall.getState().channelId ?? '']?.[kind]?.length
    if (runs || held) await load()
  }

  const isConnected = () => useCall.getState().status === 'connected'
  useCall.subscribe(({ channelId }, before) => {
    if (channelId === before.channelId) return
    visit++
    apply(null)
  })
  onCallConnected(loadIfRunning)
  // A call outlives a lost gateway, and the events of that time never come.
  onReady(() => isConnected() && loadIfRunning())
  // Not at once: the module that makes this client has not run to its end.
  if (isConnected()) queueMicrotask(() => void loadIfRunning())

  return {
    apply,
    load,
    request,
    /** Enters or starts it, and shows it large. Gives the view held then. */
    open: (body?: object): Promise<View | null> =>
      whole(async () => {
        const asked = await ask<Loaded>('POST', '/open', body).catch(toast)
        if (!asked?.take(false) || !held) return null
        onLoaded?.(asked.answer)
        focusActivity(kind)
        return held
      }),
    /** The server answers with an event that holds no view. */
    close: async (): Promise<void> => {
      const leaving = ++visit
      const isTold = await request('DELETE', '').then(() => true, toast)
      // Who has come back since then stays.
      const goOut = () => visit === leaving && apply(null)
      if (closesAnyway) goOut()
      else if (isTold) setTimeout(goOut, EVENT_LOST_MS)
    },
    /** A failure is a toast, and gives null. */
    send: <T = unknown>(method: Method, suffix: string, body?: object): Promise<T | null> =>
      request<T>(method, suffix, body).catch(toast),
    /** Changes some of the rules: each time those that the last change has left, or quick choices would undo one another. */
    configure: (change: Partial<NonNullable<View['config']>>) =>
      inTurn(() => request('PUT', '/config', { ...held?.config, ...change })),
    /** With all the rules that were chosen before. */
    start: () => inTurn(() => request('POST', '/start')),
    /** A failure only gives null. */
    quietly: <T = unknown>(method: Method, suffix: string, body?: object): Promise<T | null> =>
      request<T>(method, suffix, body).catch(() => null),
    /** Posts a move. Gives the text of its refusal, for the stage to show in place, or null. */
    attempt: (suffix: string, body?: object): Promise<string | null> =>
      request('POST', suffix, body).then(() => null, errorText),
    /**
     * Posts in silence, after everything queued before it, to the call that the user is in now. False when it was refused;
     * settles when no answer can come any more that is older.
     */
    queue,
    /** Queues a piece of a stroke. Over a slow line the pieces pile up: those that wait go out as one. */
    draw: (piece: Stroke): Promise<boolean> => {
      if (waiting?.id === piece.id && waiting.p.length + piece.p.length <= STROKE_LIMITS.NUMS_PER_SEND) {
        waiting.p.push(...piece.p)
        return waitingSent
      }
      const queued = { ...piece, p: [...piece.p] }
      waitingSent = queue('/draw', queued)
      waiting = queued
      return waitingSent
    },
    /** The handler of the activity's gateway event. */
    onEvent: (event: { channelId: string; t: string; view?: View | null; text?: string }): void => {
      if (event.channelId !== useCall.getState().channelId) return
      // What it brings says what it is: servers have several names for both.
      if (event.t === 'view' || event.view) apply(event.view)
      else if (event.text) showToast(event.text)
      else onEvent?.(event as Event, asking)
    },
  }
}
