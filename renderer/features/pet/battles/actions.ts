import { api, type Ask } from '#core/net/api.ts'
import { isAnswerLost, isRefusal } from '#core/net/errors.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import type { BattleItemId } from '#shared/battle/items.ts'
import type { BattleAction, BattleProfile, BattleView } from '#shared/battle/records.ts'
import { SKILL_SLOTS } from '#shared/battle/rules.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { putInvite, takeInvite } from '../state/invites.ts'
import { loadPet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import { closeBattle, expectProfile, expectView, loadProfile, openBattle, useBattle } from './store.ts'

const ANSWER_MS = 60_000

/** A failure is a toast and gives null. `onLost` hears of one where the server may not even have been asked. */
export async function battleCall<T>(request: Promise<T>, onLost?: () => void): Promise<T | null> {
  try {
    return await request
  } catch (error) {
    reportError(error)
    if (isAnswerLost(error)) onLost?.()
    return null
  }
}

async function viewCall(
  path: AddressOf<'POST', BattleView | void>,
  body?: object,
  onLost?: () => void,
): Promise<BattleView | null> {
  const show = expectView()
  const view = await battleCall(api.post(path, body), onLost)
  // Declining a challenge opens nothing.
  if (!view?.id) return view ?? null
  // The user has begun this one, and waits for no other.
  useBattle.setState({ isHeld: false, waiting: null })
  show(view)
  return view
}

async function profileCall(
  path: AddressOf<'POST' | 'PUT', BattleProfile>,
  body?: object,
  method: 'post' | 'put' = 'post',
): Promise<BattleProfile | null> {
  const show = expectProfile()
  const profile = await battleCall((api[method] as Ask<'POST' | 'PUT'>)<BattleProfile>(path, body))
  if (profile) show(profile)
  // Perhaps only the answer was lost, and nobody shall pay or use up the same thing twice.
  else await loadProfile({ quiet: true })
  return profile
}

/** For what also changes the pet's own record: its coins or its strength. */
async function petCall(path: AddressOf<'POST', BattleProfile>, body?: object): Promise<BattleProfile | null> {
  const profile = await profileCall(path, body)
  void loadPet()
  return profile
}

/** An update may have been lost. */
export const POLL_MS = 5000

/** Asks how the battle on screen stands. */
export async function pollBattle(): Promise<void> {
  const polled = useBattle.getState().view
  if (!polled) return
  const show = expectView()
  try {
    const view = await api.get(`/battle/${polled.id}`)
    const { view: held, queue } = useBattle.getState()
    // What is queued is newer than this answer.
    if (held?.id !== view.id || queue.length) return
    const isNews = view.phase !== held.phase || view.turn !== held.turn || view.deadline !== held.deadline
    if (isNews) show(view)
  } catch (error) {
    // While the server can't be reached the fight goes on, with whatever is staked on it.
    if (isRefusal(error) && useBattle.getState().view?.id === polled.id) closeBattle()
  }
}

export const battleActions = {
  async challenge(targetId: string, name: string): Promise<void> {
    const invite = await battleCall(api.post('/battle/invite', { targetId }))
    if (!invite) return
    useBattle.setState({ waiting: { inviteId: invite.id, name } })
    showToast(`Desafio de batalha enviado para ${name}. Ele tem 1 minuto para aceitar.`, 'success')
    later(ANSWER_MS, () => {
      if (useBattle.getState().waiting?.inviteId === invite.id) useBattle.setState({ waiting: null })
    })
  },

  async answer(inviteId: string, answer: 'accept' | 'decline'): Promise<void> {
    const invite = takeInvite(useBattle, inviteId)
    // The other still waits, and the rest of the minute is left for another try.
    const offerAgain = () => invite && putInvite(useBattle, invite)
    await viewCall(`/battle/invite/${inviteId}/${answer}`, undefined, offerAgain)
  },

  async bet(battleId: string, amount: number): Promise<void> {
    await viewCall(`/battle/${battleId}/bet`, { amount })
  },

  async act(battleId: string, action: BattleAction): Promise<void> {
    const view = await viewCall(`/battle/${battleId}/action`, action)
    if (!view) await pollBattle()
  },

  training: () => viewCall('/battle/training'),

  wildFight: () => viewCall('/battle/wild/fight'),

  /** With a smoke bomb it is certain to work. A failed flight starts the fight. */
  async wildFlee(smoke = false): Promise<{ view?: BattleView } | null> {
    const show = expectView()
    const answer = await battleCall(api.post('/battle/wild/flee', { smoke }))
    if (answer?.view) show(answer.view)
    // Until then the wild one is offered, and a second click would be refused.
    await loadProfile({ quiet: true })
    return answer
  },

  async spectate(battleId: string, name: string): Promise<void> {
    useBattle.setState({ spectateLoading: name })
    const view = await battleCall(api.post(`/battle/${battleId}/spectate`))
    useBattle.setState({ spectateLoading: null })
    if (view) openBattle(view)
  },

  async stopWatching(battleId: string): Promise<void> {
    await api.post(`/battle/${battleId}/unspectate`).catch(() => {})
    closeBattle()
  },

  /** In the order of the slots; null for an empty one. */
  equip(skills: readonly string[]): Promise<BattleProfile | null> {
    const slots = Array.from({ length: SKILL_SLOTS }, (_, slot) => skills[slot] ?? null)
    return profileCall('/battle/@me/skills', { slots }, 'put')
  },

  /** `replace` is the skill to forget; null refuses the new one. */
  learn: (skillId: string, replace: string | null) =>
    profileCall(`/battle/@me/skills/${skillId}/learn`, { replace }),

  useItem: (item: BattleItemId) => petCall('/battle/@me/use', { item }),

  stone: (stoneId: string, action: 'use' | 'sell') =>
    (action === 'sell' ? petCall : profileCall)(`/battle/@me/stones/${stoneId}/${action}`),

  /** `swap` names the scroll that it replaces in a full bag. */
  makeScroll: (skillId: string, swap: string | null = null) =>
    profileCall(`/battle/@me/skills/${skillId}/scroll`, { swap }),

  /** `replace` is null when a slot is free. */
  useScroll: (skillId: string, replace: string | null) =>
    profileCall(`/battle/@me/scrolls/${skillId}/use`, { replace }),

  discardScroll: (skillId: string) => profileCall(`/battle/@me/scrolls/${skillId}/discard`),

  scrollIntroSeen: () => profileCall('/battle/@me/scroll-intro'),

  buy: (item: BattleItemId, qty: number) => petCall('/battle/shop/buy', { item, qty }),
}
