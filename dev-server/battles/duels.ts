import type { BattleView } from '#shared/battle/records.ts'
import { PET_DUEL_RULES } from '#shared/battle/rules.ts'
import { battleActionSchema, battleBetSchema, battleInviteSchema } from '#shared/protocol/requests/battle.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { countsToday, findActivePet, levelOf } from '../pets/pet.ts'
import { areNeighbours, isPlayed, neighbourPet, tell } from '../pets/social/neighbours.ts'
import { iso } from '../seed/clock.ts'
import { purseOf } from '../wallet/wallet.ts'
import { type Fight, sideOf } from './fight.ts'
import { act, fightById, offer, startFight, stopWatching } from './fights.ts'
import { personName, readyFighter, specOf } from './fit.ts'
import { TIMES } from './numbers.ts'
import { stranger } from './strangers.ts'
import { fightView } from './views.ts'

export function startDuel(app: App, people: readonly [string, string], onEnd?: Fight['onEnd']): Fight {
  const [one, two] = people.map((userId) => specOf(app, readyFighter(app, userId)))
  return startFight(app, {
    mode: 'duel',
    people,
    specs: [one, two],
    countdownMs: TIMES.countdown.duel,
    onEnd,
  })
}

export function duels(app: App): void {
  const { routes, gateway, clock } = app
  const invites = new Map<string, { fromId: string; toId: string }>()

  function mustBeAble(userId: string, otherId: string): void {
    readyFighter(app, userId)
    neighbourPet(app, userId, otherId)
    if (!gateway.online(otherId) && !isPlayed(app, otherId))
      throw new Failure(409, `${personName(app, otherId)} não está online agora`)
    readyFighter(app, otherId)
  }

  function takeInvite(id: string, userId: string): string {
    const invite = invites.get(id)
    if (invite?.toId !== userId) throw new Failure(409, 'Esse desafio já expirou')
    invites.delete(id)
    return invite.fromId
  }

  /** For one of its two players. */
  function own(id: string, userId: string) {
    const fight = fightById(app, id)
    const side = fight && sideOf(fight, userId)
    if (!fight || side === undefined) throw new Failure(404, 'Essa batalha já terminou')
    return { fight, side }
  }

  routes.post('/battle/invite', ({ me, body }) => {
    const { targetId } = check(battleInviteSchema, body)
    mustBeAble(me.id, targetId)
    const id = newId()
    invites.set(id, { fromId: me.id, toId: targetId })
    clock.after(TIMES.inviteMs, () => invites.delete(id))
    const invite = {
      id,
      fromName: personName(app, me.id),
      fromLevel: levelOf(findActivePet(app, me.id)!),
      expiresAt: iso(clock.now() + TIMES.inviteMs),
    }
    tell(app, targetId, me.id, 'PET_BATTLE', { kind: 'invite', invite })
    return invite
  })

  routes.post('/battle/invite/:invite/accept', ({ me, params }) => {
    const fromId = takeInvite(params.invite, me.id)
    mustBeAble(me.id, fromId)
    return fightView(app, startDuel(app, [fromId, me.id]), me.id)
  })

  routes.post('/battle/invite/:invite/decline', ({ me, params }) => {
    const byName = personName(app, me.id)
    tell(app, takeInvite(params.invite, me.id), me.id, 'PET_BATTLE', { kind: 'declined', byName })
  })

  routes.post('/battle/training', ({ me }) => {
    const { hpPct: _hp, mpPct: _mp, ...spec } = specOf(app, readyFighter(app, me.id))
    const foe = stranger(app.random, spec.level, (species) => `${species} de treino`)
    const fight = startFight(app, {
      mode: 'training',
      people: [me.id, undefined],
      specs: [spec, foe],
      countdownMs: TIMES.countdown.training,
    })
    return fightView(app, fight, me.id)
  })

  routes.get('/battle/:battle', ({ me, params }): BattleView => {
    const fight = fightById(app, params.battle)
    const isSeen = fight && (sideOf(fight, me.id) !== undefined || fight.watchers.has(me.id))
    return fightView(app, found(isSeen ? fight : undefined, 'Essa batalha já terminou'), me.id)
  })

  routes.post('/battle/:battle/bet', ({ me, params, body }) => {
    const { amount } = check(battleBetSchema, body)
    const { fight, side } = own(params.battle, me.id)
    if (amount > purseOf(app, me.id)!.coins) throw new Failure(409, 'Você não tem moedas suficientes')
    const { betsPerDay } = PET_DUEL_RULES
    if (amount && (countsToday(app, findActivePet(app, me.id)!).battleBets ?? 0) >= betsPerDay)
      throw new Failure(409, `Você já apostou em ${betsPerDay} duelos hoje`)
    offer(app, fight, side, amount)
    return fightView(app, fight, me.id)
  })

  routes.post('/battle/:battle/action', ({ me, params, body }) => {
    const action = check(battleActionSchema, body)
    const { fight, side } = own(params.battle, me.id)
    act(app, fight, side, action)
    return fightView(app, fight, me.id)
  })

  routes.post('/battle/:battle/spectate', ({ me, params }) => {
    const fight = fightById(app, params.battle)
    const isNear = fight?.people.some((userId) => userId && areNeighbours(app, me.id, userId))
    if (!fight || !isNear || fight.phase === 'over') throw new Failure(404, 'Essa batalha já terminou')
    if (sideOf(fight, me.id) === undefined) {
      stopWatching(app, me.id)
      fight.watchers.add(me.id)
    }
    return fightView(app, fight, me.id)
  })

  routes.post('/battle/:battle/unspectate', ({ me }) => stopWatching(app, me.id))
  app.onOffline.push((userId) => stopWatching(app, userId))
}
