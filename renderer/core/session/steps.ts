import type { ReadyPayload, User } from '#shared/protocol/records.ts'

export interface ReadyContext {
  /** Who was signed in before this event; null at the first one. */
  before: User | null
}
type ReadyStep = (payload: ReadyPayload, context: ReadyContext) => unknown

/** The credential of the session that ends, for what its server must still hear, and the time left for it. */
export interface EndingSession {
  token: string | null
  signal: AbortSignal
  /** The server ended it; its user didn't ask for that. */
  revoked?: boolean
}
type SignOutStep = (ending: EndingSession) => unknown

const readySteps: ReadyStep[] = []
const signOutSteps: SignOutStep[] = []

/** Runs after each (re)connection, once the stores hold the new state. */
export const onReady = (step: ReadyStep): void => void readySteps.push(step)
/** Runs when the user signs out, before the stores are emptied. */
export const onSignOut = (step: SignOutStep): void => void signOutSteps.push(step)

// One failing step must not keep the others from running.
async function attempt(run: () => unknown): Promise<void> {
  try {
    await run()
  } catch (error) {
    console.error('Falha em uma etapa da sessão:', error)
  }
}

export function runReadySteps(payload: ReadyPayload, context: ReadyContext): void {
  for (const step of readySteps) void attempt(() => step(payload, context))
}
export async function runSignOutSteps(ending: EndingSession): Promise<void> {
  await Promise.all(signOutSteps.map((step) => attempt(() => step(ending))))
}
