import type { Attachment } from '#shared/protocol/records.ts'
import type { AddressOf, Answer, Asked, Known, Method } from '#shared/protocol/requests.ts'
import { ApiError, isCancelled, NETWORK_TEXT, networkError, UNANSWERED_TEXT } from './errors.ts'
import { watchForStall } from './stall.ts'

/** One sign-in, from its token to its end. What a request of it answers later is of no use to the next one. */
export interface Scope {
  readonly number: number
  readonly token: string
  /** Fires when the session ends; whoever goes on after a wait looks at it. */
  readonly signal: AbortSignal
}

interface RequestOptions {
  /** false: the request does not carry the credential. */
  auth?: boolean
  signal?: AbortSignal
  /** The credential of a session that is just ending. */
  token?: string
  /** Goes out even when the page closes meanwhile. */
  keepalive?: boolean
}

export interface UploadOptions {
  voice?: { ms: number; wave: string }
  viewOnce?: boolean
  spoiler?: boolean
}

/**
 * The address says what must be sent and what comes. Who passes on an address names the answer instead, and can be given
 * only those that answer so.
 */
export interface Ask<M extends Method> {
  <Wanted = never>(path: AddressOf<M, Wanted>, body?: object): Promise<NoInfer<Wanted>>
  <const Path extends string>(path: Known<M, Path>, ...body: Asked<M, Path>): Promise<Answer<M, Path>>
}
interface Get {
  <Wanted = never>(path: AddressOf<'GET', Wanted>, signal?: AbortSignal): Promise<NoInfer<Wanted>>
  <const Path extends string>(path: Known<'GET', Path>, signal?: AbortSignal): Promise<Answer<'GET', Path>>
}

/** Stands for the token where the session is a cookie. Never sent. */
export const COOKIE_SESSION = 'cookie-session'

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

interface ErrorBody {
  error?: { code?: string; message?: string; details?: unknown }
}

/**
 * What a successful answer says; nothing where it is a bare word such as "OK". A hotspot's sign-in page answers
 * everything with success, and a record may be cut off.
 */
function understood(status: number, text: string): unknown {
  const answer = parseJson(text)
  if (answer === null && /^\s*[<{[]/.test(text)) throw new ApiError(status, 'HTTP_ERROR', NETWORK_TEXT)
  return answer
}

function refused(status: number, body: unknown, fallback: string): ApiError {
  const error = (body as ErrorBody | null)?.error
  return new ApiError(status, error?.code ?? 'HTTP_ERROR', error?.message ?? fallback, error?.details)
}

/** A request that is never answered counts as failed, or whoever waits for it could do nothing else. */
const ANSWER_LIMIT_MS = 30_000
/** Files get the time that a thin line needs for them besides. */
const THIN_LINE_BYTES_PER_MS = 10

function answerLimit(body: unknown): number {
  const parts = body instanceof FormData ? [...body.values()] : []
  const bytes = parts.reduce((sum, part) => sum + (part instanceof Blob ? part.size : 0), 0)
  return ANSWER_LIMIT_MS + bytes / THIN_LINE_BYTES_PER_MS
}
/** Whoever waits for so long should learn whether the line is dead. */
const DOUBT_MS = 5_000

/** The line may break before the answer, or in the middle of it. */
const lineFailed =
  (text = NETWORK_TEXT) =>
  (error: unknown): never => {
    throw isCancelled(error) ? error : networkError(text)
  }

function anyOf(...signals: (AbortSignal | undefined)[]): AbortSignal | undefined {
  const given = signals.filter((signal) => signal !== undefined)
  return given.length > 1 ? AbortSignal.any(given) : given[0]
}

export class ApiClient {
  baseUrl = 'http://127.0.0.1:4000'
  cookieMode = false
  onUnauthorized: () => void = () => {}
  /** A request has waited for long. */
  onSilence: () => void = () => {}
  /** The line carries something. */
  onSign: () => void = () => {}
  scope: Scope | null = null
  private ending = new AbortController()
  private scopes = 0

  get token(): string | null {
    return this.scope?.token ?? null
  }

  /** Starts the session of a token, or with null ends the present one; requests of the old one are called off. */
  set token(token: string | null) {
    this.ending.abort()
    this.ending = new AbortController()
    this.scope = token === null ? null : { number: ++this.scopes, token, signal: this.ending.signal }
  }

  setBaseUrl(url: string): void {
    this.baseUrl = url.replace(/\/+$/, '')
  }

  url(path: string): string {
    return `${this.baseUrl}/api/v1${path}`
  }

  /** The gateway lives beside the REST paths, not under them. */
  gatewayUrl(): string {
    return `${this.baseUrl.replace(/^http/, 'ws')}/gateway`
  }

  private credential(token = this.token): Record<string, string> {
    return token && token !== COOKIE_SESSION ? { Authorization: `Bearer ${token}` } : {}
  }

  private async send(url: string, init: RequestInit, text?: string): Promise<Response> {
    const response = await fetch(url, init).catch(lineFailed(text))
    this.onSign()
    return response
  }

  private async download(response: Response, onPiece?: () => void): Promise<Blob> {
    const pieces = new TransformStream<Uint8Array, Uint8Array>({
      transform: (piece, onwards) => {
        this.onSign()
        onPiece?.()
        onwards.enqueue(piece)
      },
    })
    const heard = new Response(response.body?.pipeThrough(pieces), response)
    return heard.blob().catch(lineFailed())
  }

  /** Believes any `T`: the shorter ways below know each address. */
  async request<T = unknown>(
    method: string,
    path: string,
    body?: unknown,
    { auth = true, signal, token, keepalive }: RequestOptions = {},
  ): Promise<T> {
    const scope = auth && !token ? this.scope : null
    // While the session ends its views may still ask for something.
    if (auth && !token && !scope) throw new DOMException('Ninguém está conectado', 'AbortError')
    const headers: Record<string, string> = auth ? this.credential(token) : {}
    if (this.cookieMode) headers['X-Session-Mode'] = 'cookie'
    const isForm = body instanceof FormData
    const doubt = isForm ? undefined : setTimeout(() => this.onSilence(), DOUBT_MS)
    const lost = auth && method !== 'GET' ? UNANSWERED_TEXT : NETWORK_TEXT
    if (body !== undefined && !isForm) headers['Content-Type'] = 'application/json'
    const init: RequestInit = {
      method,
      headers,
      body: isForm ? body : body === undefined ? undefined : JSON.stringify(body),
      signal: anyOf(signal, scope?.signal, AbortSignal.timeout(answerLimit(body))),
      keepalive,
    }
    const response = await this.send(this.url(path), init, lost).finally(() => clearTimeout(doubt))
    if (response.status === 204) return undefined as T
    const text = await response.text().catch(lineFailed(lost))
    if (response.ok) return understood(response.status, text) as T
    const answer = parseJson(text)
    // A proxy on the way wants a sign-in of its own; the session still lives.
    if (response.status === 401 && answer === null && text !== '') throw networkError()
    if (response.status === 401 && scope && scope === this.scope) this.onUnauthorized()
    throw refused(response.status, answer, `Erro ${response.status}`)
  }

  readonly get: Get = (path: string, signal?: AbortSignal) =>
    this.request<never>('GET', path, undefined, { signal })
  readonly post: Ask<'POST'> = (path: string, body: unknown = {}) => this.request<never>('POST', path, body)
  readonly put: Ask<'PUT'> = (path: string, body: unknown = {}) => this.request<never>('PUT', path, body)
  readonly patch: Ask<'PATCH'> = (path: string, body: unknown = {}) =>
    this.request<never>('PATCH', path, body)
  readonly delete: Ask<'DELETE'> = (path: string, body?: unknown) => this.request<never>('DELETE', path, body)

  upload(
    files: readonly File[],
    onProgress?: (sent: number) => void,
    signal?: AbortSignal,
    { voice, viewOnce, spoiler }: UploadOptions = {},
  ): Promise<Attachment[]> {
    const form = new FormData()
    for (const file of files) form.append('file', file, file.name)
    const query = voice
      ? `?voice=1&ms=${Math.round(voice.ms)}&wave=${encodeURIComponent(voice.wave)}`
      : viewOnce
        ? '?viewOnce=1'
        : spoiler
          ? '?spoiler=1'
          : ''
    return this.sendForm<Attachment[]>(`/attachments${query}`, form, onProgress, signal)
  }

  uploadBlob<const Path extends string, Way extends 'POST' | 'PUT' = 'POST'>(
    path: Known<Way, Path>,
    blob: Blob,
    filename: string,
    method?: Way,
  ): Promise<Answer<Way, Path>> {
    const form = new FormData()
    form.append('file', blob, filename)
    return this.request(method ?? 'POST', path, form)
  }

  /** Posts a form and reports how much of it has gone up, from 0 to 1. `fetch` can't tell. */
  sendForm<T = unknown>(
    path: string,
    form: FormData,
    onProgress?: (sent: number) => void,
    signal?: AbortSignal,
  ): Promise<T> {
    const cancel = anyOf(signal, this.scope?.signal)
    return new Promise<T>((resolve, reject) => {
      const cancelled = () => reject(new DOMException('Envio cancelado', 'AbortError'))
      if (cancel?.aborted) return cancelled()
      const transfer = new XMLHttpRequest()
      const abort = () => transfer.abort()
      const settle = (act: () => void) => () => {
        cancel?.removeEventListener('abort', abort)
        act()
      }
      transfer.open('POST', this.url(path))
      for (const [name, value] of Object.entries(this.credential())) transfer.setRequestHeader(name, value)
      transfer.upload.onprogress = ({ lengthComputable, loaded, total }) => {
        this.onSign()
        if (lengthComputable) onProgress?.(loaded / total)
      }
      transfer.onload = settle(() => {
        const { status, responseText } = transfer
        try {
          if (status < 200 || status > 299)
            throw refused(status, parseJson(responseText), `Falha no envio (${status})`)
          resolve(understood(status, responseText) as T)
        } catch (error) {
          reject(error)
        }
      })
      transfer.onerror = settle(() => reject(networkError('Falha de rede durante o envio')))
      transfer.ontimeout = transfer.onerror
      transfer.timeout = answerLimit(form)
      transfer.onabort = settle(cancelled)
      cancel?.addEventListener('abort', abort)
      transfer.send(form)
    })
  }

  /** However long a file takes, it counts as failed once nothing of it comes any more: others wait for its place. */
  async blob(path: string, signal?: AbortSignal): Promise<Blob> {
    const { signal: stalled, moves, end } = watchForStall(ANSWER_LIMIT_MS)
    try {
      const response = await this.send(this.url(path), {
        headers: this.credential(),
        signal: anyOf(signal, this.scope?.signal, stalled),
      })
      if (!response.ok) throw new ApiError(response.status, 'HTTP_ERROR', `Erro ${response.status} ao baixar`)
      return await this.download(response, moves)
    } catch (error) {
      throw stalled.aborted ? networkError() : error
    } finally {
      end()
    }
  }

  getBlob(path: string): Promise<Blob> {
    return this.postBlob(path, 'GET')
  }

  async postBlob(path: string, method = 'POST'): Promise<Blob> {
    const response = await this.send(this.url(path), {
      method,
      headers: this.credential(),
      cache: 'no-store',
      signal: this.scope?.signal,
    })
    if (!response.ok)
      throw refused(
        response.status,
        parseJson(await response.text().catch(lineFailed())),
        `Erro ${response.status}`,
      )
    return this.download(response)
  }
}

export const api = new ApiClient()
