import { formatAmount } from '#shared/amounts.ts'
import { accessoryName } from '#shared/pet/collection.ts'
import { MISSION_GAME_NAMES, type MissionGame, type MissionGoal } from '#shared/pet/letters/goals.ts'
import type { MailOutcome, MissionDeal } from '#shared/pet/mail.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { Failure } from '../../core/failure.ts'
import { iso } from '../../seed/clock.ts'
import { pay } from '../../wallet/wallet.ts'
import { HOUR, MINUTE } from '../numbers.ts'
import { grantXp } from '../pet.ts'
import { findAnAccessory } from '../pieces.ts'
import { type StoredPet, storedPets } from '../records.ts'
import { areNeighbours } from '../social/neighbours.ts'
import { announce, MAIL, mailboxOf, mailboxView, type Offer, type StoredLetter } from './mailbox.ts'

export const mission = (goal: MissionGoal, n: number, coins: number): MissionDeal => ({
  k: 'mission',
  goal,
  n,
  hours: 24,
  reward: { coins, xp: coins, accChance: 20 },
})

/** A mission that names one of the people near. */
export function toNeighbour(app: App, { userId }: StoredPet, deal: MissionDeal) {
  const others = [...storedPets(app).values()].filter(
    (other) => other.phase === 'active' && areNeighbours(app, userId, other.userId),
  )
  if (!others.length) return
  const { id, displayName, username } = app.data.accounts.get(pickOne(app.random, others).userId)!
  return { ...deal, targetName: displayName ?? username, match: id }
}

export const MISSIONS: Record<string, Offer<MissionDeal>> = {
  'missao-minijogos': { make: () => mission('minigame_wins', 3, 40) },
  'missao-call': { make: () => mission('call_minutes', 30, 50) },
  'missao-cassino': {
    make({ random }) {
      const game = pickOne(random, Object.keys(MISSION_GAME_NAMES) as MissionGame[])
      return { ...mission('casino_wins', 2, 45), game, match: game }
    },
  },
  'missao-leilao': { make: () => mission('auction_sell', 1, 35) },
  'missao-visita': { make: (app, pet) => toNeighbour(app, pet, mission('visit_target', 1, 25)) },
}

export function beginMission(app: App, userId: string, letter: StoredLetter, deal: MissionDeal): void {
  if (mailboxView(app, userId).missions.active >= MAIL.missions)
    throw new Failure(409, `Você já tem ${MAIL.missions} missões em andamento. Termine uma ou desista dela.`)
  letter.state = 'active'
  letter.acceptedAt = app.clock.now()
  Object.assign(deal, { progress: 0, deadline: iso(letter.acceptedAt + deal.hours * HOUR) })
}

const running = (app: App, userId: string) =>
  mailboxOf(app, userId).letters.filter(
    (letter): letter is StoredLetter & { deal: MissionDeal } => letter.state === 'active',
  )

function setProgress(
  app: App,
  userId: string,
  letter: StoredLetter & { deal: MissionDeal },
  to: number,
): void {
  letter.deal.progress = to
  if (to < letter.deal.n) return
  letter.state = 'done'
  delete letter.readAt
  announce(app, userId, letter, true)
}

function minutesInCalls(app: App, userId: string, since: number, until: number): number {
  const calls = app.data.callLog.filter((call) => call.userId === userId)
  const present = app.data.voice.get(userId)
  const spans = present ? [...calls, { from: present.joinedAt, to: until }] : calls
  const ms = spans.reduce(
    (sum, { from, to }) => sum + Math.max(0, Math.min(to, until) - Math.max(from, since)),
    0,
  )
  return Math.floor(ms / MINUTE)
}

/** Counts what only time brings, and ends the missions whose time is up. */
export function advanceMissions(app: App, userId: string): void {
  const now = app.clock.now()
  for (const letter of running(app, userId)) {
    const deadline = Date.parse(letter.deal.deadline!)
    if (letter.deal.goal === 'call_minutes')
      setProgress(
        app,
        userId,
        letter,
        minutesInCalls(app, userId, letter.acceptedAt!, Math.min(now, deadline)),
      )
    if (letter.state === 'active' && deadline <= now) letter.state = 'failed'
  }
}

export function countMissions(
  app: App,
  userId: string,
  goal: MissionGoal,
  amount: number,
  match?: string,
): void {
  advanceMissions(app, userId)
  for (const letter of running(app, userId)) {
    if (letter.deal.goal === goal && (!letter.match || letter.match === match))
      setProgress(app, userId, letter, (letter.deal.progress ?? 0) + amount)
  }
}

export function reward(
  app: App,
  pet: StoredPet,
  { reward: { coins, xp, accChance } }: MissionDeal,
): MailOutcome {
  pay(app, pet.userId, coins)
  grantXp(pet, xp)
  const found = app.random() * 100 < accChance ? findAnAccessory(app, pet) : undefined
  const extra = found ? ` De brinde: ${accessoryName(found)}!` : ''
  return { text: `Recompensa recebida: ${formatAmount(coins)} moedas e ${xp} XP.${extra}` }
}
