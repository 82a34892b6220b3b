import type { Events } from '#shared/protocol/events.ts'
import { batch } from '../state/store.ts'

type Handler<T> = (payload: T) => unknown

/** Each event's one handler; a later registration replaces an earlier one. */
export const GATEWAY_HANDLERS = new Map<string, Handler<never>>()

export function onGatewayEvent<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): void {
  GATEWAY_HANDLERS.set(name, handler as Handler<never>)
}

let lastNews = ''

/**
 * For events that are counted or greeted. Some servers tell each twice: what comes again right after itself is no news.
 */
export const onNews = <Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>): void =>
  onGatewayEvent(name, (payload) => {
    const news = name + JSON.stringify(payload)
    if (news === lastNews) return
    lastNews = news
    return handler(payload)
  })

export function dispatchGatewayEvent(name: string, payload: unknown): unknown {
  // A new connection: what was undone before it nobody told.
  if (name === 'READY') lastNews = ''
  return GATEWAY_HANDLERS.get(name)?.(payload as never)
}

function report(name: string, error: unknown): void {
  console.error('Erro ao processar evento', name, error)
}

const FRAME_MS = 16
let waiting: [string, unknown][] = []
let lastFlush = -FRAME_MS
let timer: ReturnType<typeof setTimeout> | undefined

function flush(): void {
  timer = undefined
  const events = waiting
  waiting = []
  batch(() => {
    for (const [name, payload] of events) {
      try {
        // Handlers of lazily loaded modules answer with a promise.
        void Promise.resolve(dispatchGatewayEvent(name, payload)).catch((error) => report(name, error))
      } catch (error) {
        report(name, error)
      }
    }
  })
  lastFlush = performance.now()
}

/** Events in the order of their arrival. Those of a burst reach the stores' observers together, once a frame. */
export function receiveGatewayEvent(name: string, payload: unknown): void {
  waiting.push([name, payload])
  if (timer !== undefined) return
  const wait = lastFlush + FRAME_MS - performance.now()
  if (wait <= 0) flush()
  else timer = setTimeout(flush, wait)
}

/** Forgets what has arrived but was not yet handled: it belongs to a session that has ended. */
export function dropWaitingEvents(): void {
  waiting = []
  clearTimeout(timer)
  timer = undefined
}
