import { api } from '#core/net/api.ts'
import { errorText, isAnswerLost, isCancelled, isRefusal } from '#core/net/errors.ts'
import { newest } from '#core/state/newest.ts'
import { showToast } from '#core/ui/store.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import type { FarmRefusal } from '#shared/world/farm/answers.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { farmPuts, put, putOwnFarmState, showOwn, useFarm } from './farm.ts'

async function fetchFarm(): Promise<void> {
  const { vis } = useFarm.getState()
  const putsBefore = farmPuts()
  const state = await api
    .get(vis ? '/farm/visit/state' : '/farm/@me')
    .catch((error: unknown): FarmRefusal => {
      if (isRefusal(error)) return { err: errorText(error) }
      throw error
    })
  if (vis !== useFarm.getState().vis) return
  if (isRefused(state)) {
    if (!vis) return
    // The server has taken the guest off the farm, say while their connection was down.
    showToast(state.err)
    showOwn()
    return fetchFarm()
  }
  // What was done since then isn't in it.
  if (putsBefore === farmPuts()) put(state)
}

/** Fetches the farm on screen. Never fails: the store then keeps what it had. */
export const load = newest(() => fetchFarm().catch(() => {}))

/** The farm comes alone, beside other news, or as `mine` where the request changed the guest's own. */
type Answer = FarmState | { state: FarmState } | { mine: FarmState }

export const isRefused = <T extends object>(answer: T | FarmRefusal): answer is FarmRefusal => 'err' in answer

/** Requests are numbered, so that an answer which a later one has overtaken is known. */
let sent = 0
let shown = 0

interface Asked {
  number: number
  /** `farmPuts` at that moment. */
  puts: number
}

/** `owner` is the visited one whose farm the answer tells of; null for the user's own. */
function take(answer: Answer, owner: string | null, { number, puts }: Asked): void {
  const state = 'mine' in answer ? answer.mine : 'state' in answer ? answer.state : answer
  if (owner !== useFarm.getState().vis) {
    if (!owner) putOwnFarmState(state)
  } else {
    // Requests pass each other on their way, too: nobody knows which was done last.
    const isOvertaken = puts !== farmPuts()
    if (number >= shown) {
      shown = number
      put(state)
    }
    if (isOvertaken) void load()
  }
}

/**
 * Posts something that changes a farm, and shows the new one. A refusal is an answer too, for the caller to tell; its
 * text is empty where the request was called off.
 */
export async function farmRequest<T extends Answer>(
  path: AddressOf<'POST', T | FarmRefusal>,
  body?: object,
): Promise<T | FarmRefusal> {
  const asked = { number: ++sent, puts: farmPuts() }
  const { vis } = useFarm.getState()
  try {
    const answer = await api.post(path, body)
    if (!isRefused(answer))
      take(answer, path.startsWith('/farm/visit/') && !('mine' in answer) ? vis : null, asked)
    return answer
  } catch (error) {
    if (isCancelled(error)) return { err: '' }
    if (isAnswerLost(error)) void load()
    return { err: errorText(error) }
  }
}

/**
 * The same, for panels: a refusal is a toast and gives null. They offer only what the farm on screen allows, so that
 * farm is an old one.
 */
export async function farmRequestOrToast<T extends Answer = FarmState>(
  path: AddressOf<'POST', T | FarmRefusal>,
  body?: object,
): Promise<T | null> {
  const answer = await farmRequest<T>(path, body)
  if (!isRefused(answer)) return answer
  if (answer.err) {
    showToast(answer.err, 'error')
    void load()
  }
  return null
}
