import type { Method, Requests } from '#shared/protocol/requests.ts'
import type { Account, Session } from '../people/records.ts'

export interface Picture {
  type: string
  bytes: Uint8Array
}

/** What a request should bring. `check` reads it, with the schema that `Requests` names. */
export interface Unchecked<Body> {
  readonly unchecked?: Body
}

/** A call of the interface, as its handler gets it. */
export interface Call<Body = unknown> {
  me: Account
  session: Session
  params: Record<string, string>
  query: Record<string, string>
  body: Unchecked<Body>
  /** The files of a form. */
  files: Upload[]
  address?: string
  userAgent?: string
}

export interface Upload extends Picture {
  filename: string
}

/** Nothing gives 204, a `Download` its bytes, anything else JSON. */
export type Handler<Body = unknown, Reply = unknown> = (call: Call<Body>) => Reply | Promise<Reply>

/** What `Requests` says of an address. Patterns that are put together are only compared by the test of the table. */
type HandlerOf<M extends Method, Pattern extends string> = `${M} ${Pattern}` extends keyof Requests
  ? Handler<Parameters<Requests[`${M} ${Pattern}`]>[0], ReturnType<Requests[`${M} ${Pattern}`]>>
  : Handler

export class Download {
  readonly type: string
  readonly bytes: Uint8Array
  readonly filename?: string
  /** Once it has gone out whole. */
  onSent?: () => void

  constructor({ type, bytes }: Picture, filename?: string) {
    this.type = type
    this.bytes = bytes
    this.filename = filename
  }
}

interface Route {
  method: string
  words: string[]
  handler: Handler
  /** Needs no token. */
  open: boolean
}

/** The table of calls. `:name` in a pattern takes one word; a fixed word wins over it. */
export function createRoutes() {
  const routes: Route[] = []
  const add = (method: string, pattern: string, handler: Handler, open = false) => {
    routes.push({ method, words: split(pattern), handler, open })
  }
  return {
    get: <const Pattern extends string>(pattern: Pattern, handler: HandlerOf<'GET', Pattern>) =>
      add('GET', pattern, handler),
    post: <const Pattern extends string>(pattern: Pattern, handler: HandlerOf<'POST', Pattern>) =>
      add('POST', pattern, handler),
    put: <const Pattern extends string>(pattern: Pattern, handler: HandlerOf<'PUT', Pattern>) =>
      add('PUT', pattern, handler),
    patch: <const Pattern extends string>(pattern: Pattern, handler: HandlerOf<'PATCH', Pattern>) =>
      add('PATCH', pattern, handler),
    delete: <const Pattern extends string>(pattern: Pattern, handler: HandlerOf<'DELETE', Pattern>) =>
      add('DELETE', pattern, handler),
    /** A call that needs no token, and has no `me`. */
    open: (method: string, pattern: string, handler: Handler) => add(method, pattern, handler, true),
    /** A page outside of the interface's paths, open to all. */
    page: (pattern: string, handler: Handler) => add('PAGE', pattern, handler, true),
    all: () => routes.map(({ method, words }) => `${method} /${words.join('/')}`),
    find(method: string, path: string) {
      const words = split(path)
      const route = routes
        .filter((candidate) => candidate.method === method && fits(candidate.words, words))
        .sort((a, b) => (rank(a.words) < rank(b.words) ? -1 : 1))[0]
      if (!route) return undefined
      const params: Record<string, string> = {}
      route.words.forEach((word, at) => {
        if (word.startsWith(':')) params[word.slice(1)] = words[at]
      })
      return { ...route, params }
    },
  }
}

export type Routes = ReturnType<typeof createRoutes>

/** The path's words. An unreadable escape stays as it is and matches nothing. */
function split(path: string): string[] {
  return path
    .split('/')
    .filter(Boolean)
    .map((word) => {
      try {
        return decodeURIComponent(word)
      } catch {
        return word
      }
    })
}

const rank = (words: string[]) => words.map((word) => (word.startsWith(':') ? '1' : '0')).join('')

function fits(pattern: string[], words: string[]): boolean {
  return (
    pattern.length === words.length && pattern.every((word, at) => word.startsWith(':') || word === words[at])
  )
}

/** Whether a path such as `/channels/1/messages` fits `/channels/:channel/messages`. */
export function pathFits(pattern: string, path: string): boolean {
  return fits(split(pattern), split(path))
}
