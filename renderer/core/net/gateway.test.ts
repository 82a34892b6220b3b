import { beforeEach, expect, test, vi } from 'vitest'
import { GatewayClient } from './gateway.ts'

class FakeSocket {
  static readonly OPEN = 1
  static all: FakeSocket[] = []
  readyState = 0
  sent: { op: string; d: Record<string, unknown> }[] = []
  closedWith?: [number, string]
  onopen?: (() => void) | null
  onmessage?: ((event: { data: string }) => void) | null
  onclose?: ((event: { code: number }) => void) | null
  constructor() {
    FakeSocket.all.push(this)
  }
  send(text: string) {
    this.sent.push(JSON.parse(text))
  }
  close(code: number, reason: string) {
    this.closedWith = [code, reason]
  }
  open() {
    this.readyState = 1
    this.onopen?.()
  }
  receive(frame: unknown) {
    this.onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) })
  }
  ready() {
    this.open()
    this.receive({ op: 'event', t: 'READY', d: {} })
  }
}

const statuses: string[] = []
let token: string | null = 'token'
let gateway: GatewayClient
const last = () => FakeSocket.all.at(-1)!

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0)
  vi.stubGlobal('WebSocket', FakeSocket)
  FakeSocket.all = []
  statuses.length = 0
  token = 'token'
  gateway = new GatewayClient(
    () => 'ws://x/gateway',
    () => token,
    () => 'dnd',
  )
  gateway.onStatus = (status) => statuses.push(status)
})

test('identifies, becomes connected with READY and passes events on', () => {
  const events: unknown[] = []
  gateway.onEvent = (name, payload) => events.push([name, payload])
  gateway.start()
  last().open()
  expect(last().sent).toEqual([{ op: 'identify', d: { token: 'token', status: 'dnd' } }])
  expect(gateway.status).toBe('connecting')
  last().receive('not json')
  last().receive({ op: 'event', t: 'READY', d: { user: 1 } })
  expect(gateway.status).toBe('connected')
  expect(events).toEqual([['READY', { user: 1 }]])
})

test('at the start the line opens, but says nothing before the user’s status is known', async () => {
  gateway = new GatewayClient(
    () => 'ws://x/gateway',
    () => token,
    () => undefined,
  )
  let tell = (_status: string) => {}
  gateway.start(() => new Promise((resolve) => (tell = resolve)))
  last().open()
  expect(last().sent).toEqual([])
  tell('invisible')
  await vi.advanceTimersByTimeAsync(0)
  expect(last().sent).toEqual([{ op: 'identify', d: { token: 'token', status: 'invisible' } }])
})

test('without a token nothing opens', () => {
  token = null
  gateway.start()
  expect(FakeSocket.all).toHaveLength(0)
  expect(statuses).toEqual([])
})

test('a silent line is replaced at once, and its late messages are not heard', () => {
  const heard = vi.fn()
  gateway.onEvent = heard
  gateway.start()
  const silent = last()
  silent.ready()
  heard.mockClear()
  vi.advanceTimersByTime(60_000)
  expect(silent.closedWith).toEqual([4000, 'heartbeat perdido'])
  vi.advanceTimersByTime(500)
  expect(FakeSocket.all).toHaveLength(2)
  silent.receive({ op: 'event', t: 'MESSAGE_CREATE', d: {} })
  expect(heard).not.toHaveBeenCalled()
})

test('a handshake that nobody answers is given up', () => {
  gateway.start()
  vi.advanceTimersByTime(15_000)
  expect(last().closedWith?.[0]).toBe(4000)
  expect(gateway.status).toBe('reconnecting')
})

test('back from sleep: a fresh line must prove that it lives, a stale one is replaced', () => {
  gateway.start()
  last().ready()
  gateway.retryNow()
  last().receive({ op: 'pong', d: { t: Date.now() } })
  vi.advanceTimersByTime(5_000)
  expect(gateway.status).toBe('connected')

  gateway.retryNow()
  vi.advanceTimersByTime(5_000)
  expect(gateway.status).toBe('reconnecting')
  vi.advanceTimersByTime(500)
  last().ready()

  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 3_600_000)
  gateway.retryNow()
  expect(gateway.status).toBe('connecting')
  expect(FakeSocket.all).toHaveLength(3)
})

test('in doubt a silent line is given up after 5 s, however often somebody doubts', () => {
  gateway.start()
  last().ready()
  const isConnected = (sign: () => void) => {
    gateway.doubt()
    vi.advanceTimersByTime(3_000)
    sign()
    gateway.doubt()
    vi.advanceTimersByTime(2_000)
    return gateway.status === 'connected'
  }
  expect(isConnected(() => last().receive({ op: 'pong', d: {} }))).toBe(true)
  expect(isConnected(() => gateway.heard())).toBe(true)
  expect(isConnected(() => {})).toBe(false)
})

test('each failed attempt waits longer; a planned restart is followed by quick ones', () => {
  const waits: (number | undefined)[] = []
  gateway.onStatus = (_, { nextRetryMs }) => nextRetryMs && waits.push(nextRetryMs)
  gateway.start()
  for (let n = 0; n < 7; n++) {
    last().onclose?.({ code: 1006 })
    vi.advanceTimersByTime(15_000)
  }
  expect(waits).toEqual([500, 1000, 2000, 4000, 8000, 15_000, 15_000])
  last().ready()
  waits.length = 0
  for (let n = 0; n < 31; n++) {
    last().onclose?.({ code: 4012 })
    vi.advanceTimersByTime(750)
  }
  expect(waits.slice(0, 30)).toEqual(Array(30).fill(750))
  expect(waits[30]).toBe(15_000)
})

test('a listener that fails keeps the line neither from READY nor from opening again', () => {
  const events: string[] = []
  gateway.onEvent = (name) => events.push(name)
  gateway.onStatus = () => {
    throw new Error('unreadable')
  }
  const reported = vi.spyOn(console, 'error').mockImplementation(() => {})
  gateway.start()
  last().ready()
  last().onclose?.({ code: 1006 })
  vi.runOnlyPendingTimers()
  last().ready()
  expect([FakeSocket.all.length, events]).toEqual([2, ['READY', 'READY']])
  expect(reported).toHaveBeenCalled()
})

test.each([4004, 4010])('a close with %i ends the session', (code) => {
  gateway.onFatal = vi.fn()
  gateway.start()
  last().ready()
  last().onclose?.({ code })
  vi.advanceTimersByTime(100_000)
  expect(gateway.onFatal).toHaveBeenCalledWith(code)
  expect(statuses.at(-1)).toBe('offline')
  expect(FakeSocket.all).toHaveLength(1)
})

test('stopping cancels the planned attempt', () => {
  gateway.start()
  last().onclose?.({ code: 1006 })
  gateway.stop()
  vi.advanceTimersByTime(100_000)
  expect(FakeSocket.all).toHaveLength(1)
  expect(gateway.status).toBe('idle')
})
