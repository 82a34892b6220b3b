import type * as z from 'zod'
import type { Unchecked } from './routes.ts'

const CODES: Record<number, string> = {
  400: 'VALIDATION',
  401: 'UNAUTHORIZED',
  403: 'FORBIDDEN',
  404: 'NOT_FOUND',
  409: 'CONFLICT',
  410: 'GONE',
  413: 'TOO_LARGE',
  429: 'RATE_LIMITED',
  503: 'UNAVAILABLE',
}

/** Ends a call. The message is shown to the user word for word; 401 signs them out, so only a dead session gives it. */
export class Failure extends Error {
  readonly status: number
  readonly code: string
  readonly details: unknown

  constructor(
    status: number,
    message: string,
    { code = CODES[status] ?? 'ERROR', details = undefined as unknown } = {},
  ) {
    super(message)
    this.status = status
    this.code = code
    this.details = details
  }
}

/** The schema must be the one that `Requests` names, where `value` is a request's body. */
export function check<T extends z.ZodType, Value>(
  schema: Value extends Unchecked<infer Body> ? (z.input<T> extends Body ? T : never) : T,
  value: Value,
): z.output<T> {
  const result = schema.safeParse(value)
  if (result.success) return result.data
  const details = result.error.issues.map(({ path, message }) => ({ path: path.join('.'), message }))
  throw new Failure(400, details[0]?.message ?? 'Dados inválidos', { details })
}

export function found<T>(value: T | null | undefined, message: string): T {
  if (value === null || value === undefined) throw new Failure(404, message)
  return value
}
