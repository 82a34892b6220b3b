import {
  BRIDGE_FINISH_Z,
  BRIDGE_FOOT_REACH,
  BRIDGE_RULES,
  bridgePath,
  bridgeStartSpot,
  nearestOnBridge,
} from '#shared/party/levels/bridge.ts'
import type { PonteView } from '#shared/party/views/bridge.ts'
import { byPlayer, type GameRules, groupsBy } from './rules.ts'
import { fallenTo, walkAlong } from './walking.ts'

const { READY_MS, ROUND_MS, AFTER_FIRST_MS, OVER_MS, FALL_BACK_MS } = BRIDGE_RULES
const GUEST_SPEED = 2
const GUEST_FALLS_PER_SECOND = 0.02
/** More than any bridge is long. */
const ARRIVAL_MERIT = 1000

interface Bridge extends Omit<PonteView, 'round' | 'rounds'> {
  /** How far along the bridge each has been. */
  far: Record<string, number>
}

export const ponte: GameRules<Bridge> = {
  begin(match, before) {
    const zeros = () => byPlayer(match.players, () => 0)
    match.lasts(READY_MS)
    return {
      phase: 'ready',
      seed: match.seed(),
      startAt: match.now + READY_MS,
      spawns: byPlayer(match.players, (_, index) => index),
      done: [],
      got: {},
      pts: before?.pts ?? zeros(),
      falls: zeros(),
      far: zeros(),
    }
  },

  tick(bridge, match) {
    const { phase, done, far } = bridge
    if (!match.isPast() && !(phase === 'play' && match.players.every((id) => done.includes(id)))) return
    if (phase === 'over') {
      const merit = (id: string) => (done.includes(id) ? ARRIVAL_MERIT - done.indexOf(id) : far[id])
      return match.finish({ groups: groupsBy(match.players, merit) })
    }
    bridge.phase = phase === 'ready' ? 'play' : 'over'
    match.lasts(phase === 'ready' ? ROUND_MS : OVER_MS)
  },

  moves: {
    ponte({ phase, seed, done, got, pts, falls, far }, match, userId, { x, z, fell }) {
      if (phase !== 'play' || done.includes(userId)) return
      if (fell) {
        falls[userId]++
        return
      }
      const { d, s } = nearestOnBridge(x, z, bridgePath(seed))
      if (d <= BRIDGE_FOOT_REACH) far[userId] = Math.max(far[userId], s)
      if (z < BRIDGE_FINISH_Z) return
      got[userId] = Math.max(1, match.players.length - done.length)
      pts[userId] += got[userId]
      done.push(userId)
      match.endsAt = Math.min(match.endsAt!, match.now + AFTER_FIRST_MS)
    },
  },

  view: ({ far: _far, ...bridge }, { round, rounds }) => ({ ponte: { ...bridge, round, rounds } }),

  drop(bridge, _match, userId) {
    delete bridge.spawns[userId]
  },

  guest(bridge, match, guest) {
    const { pts } = bridgePath(bridge.seed)
    const start = bridgeStartSpot(bridge.spawns[guest.id], match.players.length)
    const goal = { x: pts.at(-1)!.x + match.between(-1.5, 1.5), z: BRIDGE_FINISH_Z + match.between(1, 3) }
    // At one pace they would walk inside each other.
    const speed = GUEST_SPEED * match.between(0.9, 1.1)
    const me = { ...start, yaw: 0 }
    let way = [...pts, goal]
    let fellAt: number | null = null

    function walk(): boolean {
      if (fellAt !== null) {
        // A step off the side of the deck.
        me.x += Math.cos(me.yaw) * 4 * match.dt
        me.z -= Math.sin(me.yaw) * 4 * match.dt
        if (match.now < fellAt + FALL_BACK_MS) return false
        Object.assign(me, start)
        way = [...pts, goal]
        fellAt = null
      }
      const walks = walkAlong(me, way, speed * match.dt)
      const fell = me.z > 1 && way.length > 12 && match.random() < GUEST_FALLS_PER_SECOND * match.dt
      if (fell) fellAt = match.now
      guest.play('ponte', { x: me.x, z: me.z, fell })
      return walks
    }

    return () => {
      const walks = (bridge.phase === 'play' || fellAt !== null) && walk()
      const y = fellAt === null ? 0 : fallenTo(match.now - fellAt)
      guest.pose({ x: me.x, y, z: me.z, r: me.yaw, p: 0, m: walks ? 0.5 : 0, a: y < 0 })
    }
  },
}
