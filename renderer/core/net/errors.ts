/** A failed request. Status 0: the server could not be reached. */
export class ApiError extends Error {
  readonly status: number
  readonly code: string
  readonly details?: unknown

  constructor(status: number, code: string, message: string, details?: unknown) {
    super(message)
    this.name = 'ApiError'
    this.status = status
    this.code = code
    this.details = details
  }

  /** The server's message for each field that it refused. */
  fieldErrors(): Record<string, string> {
    const fields: Record<string, string> = {}
    if (!Array.isArray(this.details)) return fields
    for (const entry of this.details as { path?: string; message?: string }[]) {
      if (entry?.path && entry.message) fields[entry.path] ??= entry.message
    }
    return fields
  }
}

export const NETWORK_TEXT = 'Não foi possível conectar ao servidor. Verifique sua conexão.'

/** For what changes something: it may have happened although no answer came. */
export const UNANSWERED_TEXT = 'O servidor não respondeu. Confira se deu certo antes de repetir.'

export function networkError(message = NETWORK_TEXT): ApiError {
  return new ApiError(0, 'NETWORK', message)
}

/** True for a request that was called off: nobody waits for its answer, so nothing is to be reported. */
export function isCancelled(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError'
}

export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && error.status >= 400 && error.status < 500

/** True where the server may have done what it was asked, and only its answer is missing. */
export const isAnswerLost = (error: unknown): boolean => !isRefusal(error) && !isCancelled(error)

export const NOT_LOADED_TEXT =
  'Não deu para carregar esta parte do app. Verifique sua conexão e tente de novo.'

/** English sentences with an address: what `import()` says, and the build where a style sheet didn't come with it. */
const NOT_LOADED = /dynamically imported module|Unable to preload CSS/

export function errorText(error: unknown): string {
  if (!(error instanceof Error)) return 'Erro inesperado'
  if (NOT_LOADED.test(error.message)) return NOT_LOADED_TEXT
  if (!(error instanceof TypeError)) return error.message
  // An answer of unknown form, or a fault of ours: only developers understand its words.
  console.error(error)
  return 'Algo deu errado'
}
