import { CLOSE_CODES, FATAL_CLOSE_CODES, HEARTBEAT_MS, type ClientFrame } from '#shared/protocol/gateway.ts'
import { COOKIE_SESSION } from './api.ts'

export type GatewayStatus = 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'updating' | 'offline'
interface GatewayStatusInfo {
  closeCode?: number
  nextRetryMs?: number
}

const PONG_LIMIT_MS = 50_000
const OPEN_LIMIT_MS = 15_000
/** After a sleep the line may be dead without a sign; a pong older than this isn't worth a question. */
const STALE_PONG_MS = 25_000
const PROOF_OF_LIFE_MS = 5_000
const FAST_RETRIES = 30

export class GatewayClient {
  status: GatewayStatus = 'idle'
  latencyMs: number | null = null
  onEvent: (name: string, payload: unknown) => void = () => {}
  onStatus: (status: GatewayStatus, info: GatewayStatusInfo) => void = () => {}
  onFatal: (code: number) => void = () => {}

  private readonly url: () => string
  private readonly token: () => string | null
  private readonly ownStatus: () => string | undefined
  /** For the user's own status while the page doesn't know it yet. */
  private askStatus: (() => Promise<string | undefined>) | undefined
  private socket: WebSocket | null = null
  private heartbeat: ReturnType<typeof setInterval> | undefined
  private retryTimer: ReturnType<typeof setTimeout> | undefined
  /** Runs while the socket opens, or has to prove that it lives. */
  private deadline: ReturnType<typeof setTimeout> | undefined
  private attempts = 0
  private updating = false
  private stopped = true
  private lastPong = 0
  private lastSign = 0

  constructor(url: () => string, token: () => string | null, ownStatus: () => string | undefined) {
    this.url = url
    this.token = token
    this.ownStatus = ownStatus
    globalThis.addEventListener?.('online', () => this.retryNow())
  }

  start(askStatus?: () => Promise<string | undefined>): void {
    this.stopped = false
    this.askStatus = askStatus
    this.connect()
  }

  stop(): void {
    this.stopped = true
    clearTimeout(this.retryTimer)
    this.leaveSocket(1000, 'logout')
    this.attempts = 0
    this.updating = false
    this.setStatus('idle')
  }

  /** The network or the computer is back: connect at once, or make sure that the line still lives. */
  retryNow(): void {
    if (this.stopped || this.status === 'connecting') return
    if (this.status === 'connected') {
      if (performance.now() - this.lastPong <= STALE_PONG_MS) return this.doubt()
      this.leaveSocket(CLOSE_CODES.UNKNOWN_ERROR, 'heartbeat perdido')
    }
    clearTimeout(this.retryTimer)
    this.leaveSocket(CLOSE_CODES.UNKNOWN_ERROR, 'reconexão')
    this.attempts = 0
    this.connect()
  }

  /** Is the line dead? Finds out now, and not at the next heartbeats. */
  doubt(): void {
    if (this.status !== 'connected' || this.deadline !== undefined) return
    const asked = performance.now()
    this.ping()
    this.deadline = setTimeout(() => {
      this.deadline = undefined
      if (this.lastSign < asked) this.drop('heartbeat perdido')
    }, PROOF_OF_LIFE_MS)
  }

  /** Something came from the server, here or beside: on a thin line a pong waits behind a long download. */
  heard(): void {
    this.lastSign = performance.now()
  }

  forceReconnect(): void {
    if (!this.stopped) this.drop('reconexão')
  }

  /** Sent only while the line is open; a frame that misses it is lost. */
  send(frame: ClientFrame): void {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(JSON.stringify(frame))
  }

  private ping(): void {
    this.send({ op: 'ping', d: { t: Date.now() } })
  }

  private setStatus(status: GatewayStatus, info: GatewayStatusInfo = {}): void {
    this.status = status
    // Whoever stumbles over the news must not keep the line from being opened again.
    try {
      this.onStatus(status, info)
    } catch (error) {
      console.error('Erro ao avisar o estado da conexão:', status, error)
    }
  }

  /** A dead peer lets the close event wait for a minute: forget the socket first, then close it. */
  private leaveSocket(code: number, reason: string): void {
    const socket = this.socket
    this.socket = null
    clearInterval(this.heartbeat)
    this.endDeadline()
    if (!socket) return
    socket.onopen = socket.onmessage = socket.onclose = null
    socket.close(code, reason)
  }

  private drop(reason: string): void {
    this.leaveSocket(CLOSE_CODES.UNKNOWN_ERROR, reason)
    clearTimeout(this.retryTimer)
    this.scheduleRetry()
  }

  private connect(): void {
    const token = this.token()
    if (!token) return
    clearTimeout(this.retryTimer)
    this.leaveSocket(CLOSE_CODES.UNKNOWN_ERROR, 'reconexão')
    this.setStatus(this.updating ? 'updating' : this.attempts === 0 ? 'connecting' : 'reconnecting')
    let socket: WebSocket
    try {
      socket = new WebSocket(this.url())
    } catch {
      this.scheduleRetry()
      return
    }
    this.socket = socket
    this.deadline = setTimeout(() => this.drop('reconexão'), OPEN_LIMIT_MS)
    socket.onopen = () => this.opened(token)
    socket.onmessage = (event: MessageEvent<string>) => this.received(event.data)
    socket.onclose = (event) => this.closed(event.code)
  }

  private endDeadline(): void {
    clearTimeout(this.deadline)
    this.deadline = undefined
  }

  private opened(token: string): void {
    this.endDeadline()
    const { socket } = this
    const identify = (status: string | undefined) => {
      if (socket !== this.socket) return
      this.send({ op: 'identify', d: { token: token === COOKIE_SESSION ? undefined : token, status } })
    }
    const status = this.ownStatus()
    // Without it, somebody invisible would come online for a moment.
    if (status === undefined && this.askStatus) void this.askStatus().then(identify)
    else identify(status)
    this.lastPong = performance.now()
    clearInterval(this.heartbeat)
    this.heartbeat = setInterval(() => {
      if (performance.now() - this.lastPong > PONG_LIMIT_MS) this.drop('heartbeat perdido')
      else this.ping()
    }, HEARTBEAT_MS)
  }

  private received(text: string): void {
    this.heard()
    let frame: { op?: string; t?: string; d?: { t?: number } } | null
    try {
      frame = JSON.parse(text)
    } catch {
      return
    }
    if (frame?.op === 'pong') {
      this.lastPong = performance.now()
      if (frame.d?.t) this.latencyMs = Date.now() - frame.d.t
    } else if (frame?.op === 'event' && typeof frame.t === 'string') {
      if (frame.t === 'READY') {
        this.attempts = 0
        this.updating = false
        this.setStatus('connected')
      }
      this.onEvent(frame.t, frame.d)
    }
  }

  private closed(code: number): void {
    this.socket = null
    clearInterval(this.heartbeat)
    this.endDeadline()
    if ((FATAL_CLOSE_CODES as readonly number[]).includes(code)) {
      this.setStatus('offline', { closeCode: code })
      this.onFatal(code)
      return
    }
    if (code === CLOSE_CODES.SERVER_RESTARTING) this.updating = true
    this.scheduleRetry(code)
  }

  private scheduleRetry(closeCode?: number): void {
    this.attempts++
    if (this.attempts > FAST_RETRIES) this.updating = false
    const base = this.updating ? 1500 : Math.min(1000 * 2 ** Math.min(this.attempts - 1, 5), 30_000)
    const nextRetryMs = Math.round(base * (0.5 + Math.random() / 2))
    this.setStatus(this.updating ? 'updating' : 'reconnecting', { closeCode, nextRetryMs })
    this.retryTimer = setTimeout(() => this.connect(), nextRetryMs)
  }
}
