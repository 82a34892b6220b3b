import { PARTY_RULES } from '#shared/party/rules.ts'
import type { BombaView } from '#shared/party/views/bomb.ts'
import { shuffled } from '#shared/random.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from './rules.ts'

const { BOMB_MIN_MS, BOMB_MAX_MS, BOMB_PREP_MS, BOMB_NEXT_MS, BOMB_WAIT_MS } = PARTY_RULES
const { BOMB_PASS_MS, BOMB_BOOM_MS, BOMB_CAP_MS } = PARTY_RULES
const FUSE_STEP_MS = 250
/** A bomb that nobody stops goes off so long after its time. */
const OVERRUN_MS = 1500
const GUEST_STARTS_AFTER_MS = 1000

interface Bomb extends Omit<BombaView, 'lives' | 'max'> {
  turn: string
  capAt: number
}

const standing = ({ order, out }: Bomb) => order.filter((id) => !out.includes(id))
const clockOf = ({ acc, runAt }: Bomb, match: Match) => acc + match.now - runAt

function nextAfter({ order, out }: Bomb, userId: string): string {
  const at = order.indexOf(userId) + 1
  return [...order.slice(at), ...order.slice(0, at)].find((id) => !out.includes(id)) ?? userId
}

function newBomb(match: Match, before: number) {
  match.lasts(before ? BOMB_NEXT_MS : BOMB_PREP_MS)
  const target = Math.round(match.between(BOMB_MIN_MS, BOMB_MAX_MS) / FUSE_STEP_MS) * FUSE_STEP_MS
  const untouched = { acc: 0, runAt: 0, prev: null, last: null, victim: null }
  return { phase: 'prep' as const, round: before + 1, target, ...untouched }
}

function run(bomb: Bomb, match: Match): void {
  bomb.phase = 'run'
  bomb.runAt = match.now
  match.endsAt = null
}

function pass(bomb: Bomb, match: Match): void {
  bomb.phase = 'pass'
  bomb.prev = bomb.turn
  bomb.turn = nextAfter(bomb, bomb.turn)
  match.lasts(BOMB_PASS_MS)
}

function explode(bomb: Bomb, match: Match, last: number | null): void {
  Object.assign(bomb, { phase: 'boom', victim: bomb.turn, last })
  bomb.out.push(bomb.turn)
  match.lasts(BOMB_BOOM_MS)
}

export const bomba: GameRules<Bomb> = {
  tickMs: 100,

  begin(match, before) {
    const order = shuffled(match.random, match.players)
    const capAt = match.now + BOMB_CAP_MS
    return { ...newBomb(match, before?.round ?? 0), order, turn: order[0], out: [], capAt }
  },

  tick(bomb, match) {
    const { phase, out } = bomb
    if (phase === 'run') {
      if (clockOf(bomb, match) >= bomb.target + OVERRUN_MS) explode(bomb, match, null)
    } else if (!match.isPast()) return
    else if (standing(bomb).length < 2 || match.now >= bomb.capAt)
      match.finish({ groups: groupsBy(match.players, (id) => out.indexOf(id) + 1 || Infinity) })
    else if (phase === 'wait') run(bomb, match)
    else if (phase === 'boom') {
      if (out.includes(bomb.turn)) bomb.turn = nextAfter(bomb, bomb.turn)
      Object.assign(bomb, newBomb(match, bomb.round))
    } else {
      bomb.phase = 'wait'
      match.lasts(BOMB_WAIT_MS)
    }
  },

  moves: {
    bomba(bomb, match, userId, { k }) {
      if (bomb.turn !== userId) refuse('Não é a sua vez')
      if (k === 'go' && bomb.phase === 'wait') return run(bomb, match)
      if (bomb.phase !== 'run') refuse()
      // The turn started by itself while the press was on its way.
      if (k === 'go') return
      const total = Math.round(clockOf(bomb, match))
      if (total > bomb.target) return explode(bomb, match, total)
      bomb.acc = total
      pass(bomb, match)
    },
  },

  view: ({ capAt: _capAt, ...bomb }) => ({
    bomba: { ...bomb, max: 1, lives: byPlayer(bomb.order, (id) => Number(!bomb.out.includes(id))) },
  }),

  drop(bomb, match, userId) {
    if (bomb.turn === userId) {
      if (bomb.phase === 'run' || bomb.phase === 'wait') pass(bomb, match)
      else bomb.turn = nextAfter(bomb, userId)
    }
    bomb.order = bomb.order.filter((id) => id !== userId)
  },

  guest(bomb, match, guest) {
    let runsMs = 0
    return () => {
      if (bomb.turn !== guest.id) return
      if (bomb.phase === 'wait' && match.isPast(GUEST_STARTS_AFTER_MS - BOMB_WAIT_MS)) {
        runsMs = match.hasPeople(standing(bomb)) ? match.between(800, 2500) : bomb.target - bomb.acc + 1
        guest.play('bomba', { k: 'go' })
      } else if (bomb.phase === 'run' && match.now >= bomb.runAt + runsMs) guest.play('bomba', { k: 'stop' })
    }
  },
}
