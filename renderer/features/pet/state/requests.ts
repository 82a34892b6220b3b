import { api, type Ask } from '#core/net/api.ts'
import { isCancelled } from '#core/net/errors.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { FoodId } from '#shared/pet/foods.ts'
import type { CareAction, Pet, PetActionResult } from '#shared/pet/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { float, floatCoins, react } from './reactions.ts'
import { say } from './speech.ts'
import { expectPet, loadPet, putPet, usePet } from './store.ts'
import { later } from './timers.ts'

type Method = 'post' | 'put'
/** Those that answer with the record, or hold it. */
type PetAddress<T> = AddressOf<'POST' | 'PUT', T>
type Reply = Pet | { pet: Pet }

/** Sees the answer first, and gives the milliseconds for which its record waits for an animation. */
type Hold<T> = (reply: T) => number

/** Sends a request whose answer is the record or holds it, and puts that in place. Fails by throwing: for forms. */
export async function sendForPet<T extends Reply = Pet>(
  method: Method,
  path: PetAddress<T>,
  body?: object,
  hold?: Hold<T>,
): Promise<T> {
  const put = expectPet()
  const reply = await (api[method] as Ask<'POST' | 'PUT'>)<T>(path, body).catch((error: unknown) => {
    // Either the server knows better than we do, or it did the work and its answer was lost.
    if (!isCancelled(error)) void loadPet()
    throw error
  })
  const holdMs = hold?.(reply)
  if (holdMs) await new Promise((resolve) => setTimeout(resolve, holdMs))
  if (!put('pet' in reply ? reply.pet : reply)) throw new DOMException('A sessão terminou', 'AbortError')
  return reply
}

/** For `catch`: the failure becomes a toast, the result null. */
export function toastInstead(error: unknown): null {
  reportError(error)
  return null
}

/** The same, but a failure is a toast and gives null. */
export const petRequest = <T extends Reply = Pet>(
  method: Method,
  path: PetAddress<T>,
  body?: object,
  hold?: Hold<T>,
): Promise<T | null> => sendForPet(method, path, body, hold).catch(toastInstead)

const COINS_AFTER_XP_MS = 260

/** Floats, the found card, a new level or the evolution of a result whose record is in place. */
export function showGains(result: PetActionResult, stageBefore = result.pet.stage): void {
  const { pet, found, xpGained, coinsGained } = result
  if (found) usePet.setState({ found })
  if (xpGained > 0) float(`+${xpGained} XP`)
  if (coinsGained) later(COINS_AFTER_XP_MS, () => floatCoins(coinsGained))
  if (result.evolved) {
    usePet.setState({ evolving: { from: Math.min(stageBefore, pet.stage - 1), to: pet.stage } })
  } else if (result.leveledUp) {
    react('excited', 2000)
    say(`Subi para o nível ${pet.level}! Obrigado por cuidar de mim.`, 5000)
  }
}

const stageNow = () => usePet.getState().pet?.stage ?? 0

/** For a result that didn't come through `petAction`. */
export function applyResult(result: PetActionResult): void {
  const stageBefore = stageNow()
  putPet(result.pet)
  showGains(result, stageBefore)
}

/** For an answer that brings XP without telling of it. */
export function showGrowth(before: Pet, pet: Pet): void {
  const growth = {
    xpGained: pet.xp - before.xp,
    leveledUp: pet.level > before.level,
    evolved: pet.stage > before.stage,
  }
  showGains({ ...growth, pet, coinsGained: 0 }, before.stage)
}

/** `petRequest` for a `POST` that may bring gains, which it shows. */
export async function petAction<T extends PetActionResult = PetActionResult>(
  path: PetAddress<T>,
  body?: object,
): Promise<T | null> {
  const stageBefore = stageNow()
  const result = await petRequest<T>('post', path, body)
  if (result) showGains(result, stageBefore)
  return result
}

/** The pet says why it doesn't want to. `action` names the line for a cooldown. */
function showRefusal(refused: string, action: CareAction | 'play'): void {
  if (refused === 'away') showToast(`${usePet.getState().pet?.name} está passeando. Já já ele volta!`)
  else if (refused === 'cooldown') say(`cooldown_${action}`)
  else if (refused === 'building') say('building_busy')
  else {
    say(refused)
    react('sad', 1200)
  }
}

const CARE_MOODS = { feed: 'eat', pet: 'love', sleep: 'sleep', wake: 'happy' } as const

export async function act(action: CareAction, more?: { foodId: FoodId }): Promise<PetActionResult | null> {
  // Whoever strokes it sees that at once.
  if (action === 'pet') react('love', 600)
  const result = await petAction('/pets/@me/actions', { action, ...more })
  if (result?.refused) showRefusal(result.refused, action)
  else if (result) {
    react(CARE_MOODS[action], action === 'sleep' ? 0 : 1800)
    if (!result.leveledUp) say(action)
  }
  return result
}
