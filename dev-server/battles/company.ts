// House players take up challenges and return one, and fight among themselves when somebody looks at their houses.
import type { App } from '../core/app.ts'
import { playAs } from '../house/players.ts'
import { petHooks } from '../pets/hooks.ts'
import { companyEars, isPlayed } from '../pets/social/neighbours.ts'
import { demoUser } from '../seed/demo.ts'
import { startDuel } from './duels.ts'
import { fightOf } from './fights.ts'
import { readyFighter } from './fit.ts'
import { HOUSE } from './numbers.ts'

const isReady = (app: App, userId: string): boolean => {
  try {
    return Boolean(readyFighter(app, userId))
  } catch {
    return false
  }
}

export function company(app: App): void {
  const { clock } = app
  const duda = demoUser(app, 'duda')
  const rivals = [demoUser(app, 'teodoro'), demoUser(app, 'rafa_r')] as const
  const returned = new Set<string>()
  let nextDuelAt = 0

  /** Waits for the end of the battle that the challenge led to. */
  function challengeBack(other: string): void {
    if (fightOf(app, other)) return void clock.after(HOUSE.returnMs, () => challengeBack(other))
    if (isPlayed(app, duda) && app.gateway.online(other))
      playAs(app, duda, 'POST', '/battle/invite', { targetId: other })
  }

  companyEars(app).PET_BATTLE = (event, me, other) => {
    if (event.kind !== 'invite') return
    clock.after(HOUSE.answerMs, () => {
      if (!isPlayed(app, me)) return
      playAs(app, me, 'POST', `/battle/invite/${event.invite.id}/accept`)
      if (me !== duda || returned.has(other)) return
      returned.add(other)
      clock.after(HOUSE.returnMs, () => challengeBack(other))
    })
  }

  petHooks(app).onHousesListed.push(() => {
    const isFree = rivals.every((userId) => isPlayed(app, userId) && isReady(app, userId))
    if (clock.now() < nextDuelAt || !isFree) return
    nextDuelAt = clock.now() + HOUSE.duelEveryMs
    startDuel(app, rivals)
  })
}
