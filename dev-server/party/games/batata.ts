import { lerp } from '#shared/numbers.ts'
import { PARTY_RULES as RULES } from '#shared/party/rules.ts'
import { backMs, burningOn, burntMs, inHandMs, type PotView } from '#shared/party/views/potato.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import { byPlayer, type GameRules, type Match, refuse } from './rules.ts'

/** A client's clock and its idea of the distance may be off by so much. */
const SLACK = { ms: 100, metres: 2 }
/** With only guests left, everybody is waiting for the next round. */
const HURRIED_FUSE = 0.3
const GUEST = { soonestMs: 2000, latestMs: 4000, distance: 8 }

interface Round {
  pot: PotView
  fuse: number
  /** Who has burned, the latest first. */
  out: string[]
}

const stillIn = ({ spawns }: PotView): string[] => Object.keys(spawns)

function lightPotato(round: Round, match: Match): void {
  const { pot } = round
  const pace = match.hasPeople(stillIn(pot)) ? 1 : HURRIED_FUSE
  const drawMs = (low: number, high: number) => Math.round(pace * match.between(low, high))
  round.fuse = drawMs(RULES.POT_FUSE_MIN, RULES.POT_FUSE_MAX)
  const rushAt = round.fuse - drawMs(RULES.POT_RUSH_LEAD_MIN, RULES.POT_RUSH_LEAD_MAX)
  pot.bt = [rushAt, rushAt + drawMs(RULES.POT_RUSH_MIN, RULES.POT_RUSH_MAX)]
  const holder = pickOne(match.random, stillIn(pot))
  Object.assign(pot, {
    phase: 'play',
    holder,
    from: null,
    since: match.now,
    held: 0,
    peek: round.fuse,
    fly: null,
  })
  match.endsAt = null
}

function carryOn(round: Round, match: Match): void {
  const left = stillIn(round.pot)
  if (left.length > 1) return lightPotato(round, match)
  match.finish({ groups: [...left, ...round.out].map((id) => [id]) })
}

function burn({ pot, fuse }: Round, match: Match): void {
  const { fly, holder } = pot
  if (fly) {
    if (match.now < fly.at + fly.ms) return
    return void Object.assign(pot, { holder: fly.to, from: fly.from, since: match.now, fly: null })
  }
  const burnt = burntMs(pot, match.now)
  if (burnt >= RULES.POT_PEEK_MS) pot.peek = null
  if (burnt < fuse) return
  Object.assign(pot, { phase: 'boom', held: fuse, burned: holder })
  pot.burns[holder!]++
  match.lasts(RULES.POT_BOOM_MS)
}

export const batata: GameRules<Round> = {
  tickMs: 100,

  begin(match, before) {
    match.lasts(RULES.POT_READY_MS)
    const places = shuffled(match.random, [...Array(RULES.POT_SPAWNS).keys()])
    const pot: PotView = {
      phase: 'ready',
      round: match.round,
      spawns: byPlayer(match.players, (_, at) => places[at]),
      holder: null,
      from: null,
      since: null,
      held: 0,
      peek: null,
      fly: null,
      burns: before?.pot.burns ?? byPlayer(match.players, () => 0),
    }
    return { pot, fuse: 0, out: [] }
  },

  tick(round, match) {
    const { pot } = round
    if (pot.phase === 'play') return burn(round, match)
    if (!match.isPast()) return
    if (pot.burned && pot.burned in pot.spawns) {
      delete pot.spawns[pot.burned]
      round.out.unshift(pot.burned)
    }
    carryOn(round, match)
  },

  moves: {
    pot({ pot, fuse }, { now }, userId, { to, d }) {
      if (burningOn(pot) !== userId) refuse('A batata não está com você')
      if (to === userId || !(to in pot.spawns)) refuse('Essa pessoa não está na rodada')
      if (d > RULES.POT_RANGE + SLACK.metres) refuse('Longe demais! Chegue mais perto')
      const inHand = inHandMs(pot, now) + SLACK.ms
      if (inHand < RULES.POT_HOLD_MS) refuse('Segura mais um pouquinho!')
      if (inHand < backMs(pot, to)) refuse('Espere o anel encher para devolver!')
      if (burntMs(pot, now) >= fuse) refuse('Tarde demais!')
      const ms = Math.round(lerp(RULES.POT_FLY_MIN, RULES.POT_FLY_MAX, Math.min(1, d / RULES.POT_RANGE)))
      pot.held = burntMs(pot, now)
      pot.fly = { from: userId, to, at: now, ms }
    },
  },

  view: ({ pot }) => ({ pot }),

  drop(round, match, userId) {
    const { pot } = round
    delete pot.spawns[userId]
    round.out = round.out.filter((id) => id !== userId)
    const tookIt = (pot.fly?.to ?? pot.holder) === userId
    if (pot.phase === 'play' && (tookIt || stillIn(pot).length < 2)) carryOn(round, match)
  },

  guest({ pot }, match, guest) {
    let waitMs: number | undefined
    return () => {
      if (burningOn(pot) !== guest.id) return void (waitMs = undefined)
      waitMs ??= match.between(GUEST.soonestMs, GUEST.latestMs)
      if (inHandMs(pot, match.now) < waitMs) return
      const others = stillIn(pot).filter((id) => id !== guest.id)
      guest.play('pot', { to: pickOne(match.random, others), d: GUEST.distance })
    }
  },
}
