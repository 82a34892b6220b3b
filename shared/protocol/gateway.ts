/** How often a connected client sends its `ping`. */
export const HEARTBEAT_MS = 20_000

/** The WebSocket codes with which the server ends a gateway connection. */
export const CLOSE_CODES = {
  /** Also sent by a client that gives up a connection. */
  UNKNOWN_ERROR: 4000,
  INVALID_PAYLOAD: 4001,
  NOT_AUTHENTICATED: 4003,
  AUTH_FAILED: 4004,
  ALREADY_AUTHENTICATED: 4005,
  RATE_LIMITED: 4008,
  /** No `ping` for a minute: a computer that sleeps or has lost its line would stay online. */
  SESSION_TIMEOUT: 4009,
  SESSION_REVOKED: 4010,
  TOO_MANY_CONNECTIONS: 4011,
  SERVER_RESTARTING: 4012,
} as const

/** After one of these the session is over; after any other code the client connects again. */
export const FATAL_CLOSE_CODES: readonly number[] = [CLOSE_CODES.AUTH_FAILED, CLOSE_CODES.SESSION_REVOKED]

/** What a client says over it. `ping` comes back as `pong`, with the same `d`. */
export type ClientFrame =
  /** Without a token the session is a cookie. `status` is the user's own choice. */
  | { op: 'identify'; d: { token?: string; status?: string } }
  | { op: 'ping'; d: { t: number } }
  | { op: 'typing'; d: { channelId: string } }
  | { op: 'presence'; d: { idle: boolean } }
