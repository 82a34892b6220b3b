// Between a hooked fish and the bucket lie two requests. A short trouble of the line mustn't cost the fish.
import { api } from '#core/net/api.ts'
import { isAnswerLost } from '#core/net/errors.ts'
import { showToast } from '#core/ui/store.ts'
import type { FinishCastRequest, HookRequest } from '#shared/protocol/requests/fishing.ts'
import { completeFishing, type FishingResult, type FishingState } from '#shared/world/lake/fishing.ts'

const ASK_AGAIN_MS = [1000, 2000, 4000, 8000]

/** The cast of whose hook the server may not know. Without it there is no catch. */
let unheard: string | undefined

async function insist<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const { scope } = api
  for (const ms of ASK_AGAIN_MS) {
    try {
      return await ask()
    } catch (error) {
      if (!isAnswerLost(error)) throw error
    }
    await new Promise((done) => setTimeout(done, ms))
    scope?.signal.throwIfAborted()
  }
  return ask()
}

async function sendHook(castId: string): Promise<void> {
  await api.post('/fishing/@me/hook', { castId } satisfies HookRequest).catch((error) => {
    if (isAnswerLost(error)) throw error
  })
  if (unheard === castId) unheard = undefined
}

/** Tells the server that the fight began, which nobody waits for. */
export function tellHook(castId: string): void {
  unheard = castId
  void insist(() => sendHook(castId)).catch(() => {})
}

/** What a catch has changed, where only the answer to its report was lost. */
async function landedSince(before: FishingState): Promise<FishingResult | undefined> {
  const state = completeFishing(await api.get('/fishing/@me'))
  // A server that has lost the catch may also have other fish in the bucket.
  if (state.xp <= before.xp) return
  const caught = state.bucket.find(({ id }) => !before.bucket.some((held) => held.id === id))
  return (
    caught && {
      state,
      caught,
      xpGained: state.xp - before.xp,
      leveledUp: (state.level ?? 1) > (before.level ?? 1),
      rodBroke: state.rods.length < before.rods.length,
    }
  )
}

/** A report names its cast, so a second one can't land a second fish. */
export function reportCatch(body: FinishCastRequest, before: FishingState | null): Promise<FishingResult> {
  let tries = 0
  return insist(async () => {
    if (++tries === 2)
      showToast('O servidor não respondeu. O peixe continua na linha: tentando de novo…', 'info')
    const landed = tries > 1 && before && (await landedSince(before))
    if (landed) return landed
    if (unheard === body.castId) await sendHook(body.castId)
    return api.post('/fishing/@me/finish', body)
  })
}
