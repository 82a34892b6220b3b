import { bomberSpeed, spiralOrder, suddenClosedCount } from '#shared/party/bomber-rules.ts'
import { BOMBER_CELL, curseOn } from '#shared/party/views/bomber.ts'
import type { Guest, Match } from '../rules.ts'
import { type Arena, beside, cellOf, DIRECTIONS, isFree, living, placeOf } from './arena.ts'
import { flameOn, hasBombLeft, reachOf } from './bombs.ts'

/** A person should be able to outrun a guest. */
const PACE = 0.85
const WALL_WARNING_MS = 2500
const LONGEST_FLIGHT_STEPS = 4

type Test = (cell: number) => boolean

/** The shortest way to a goal, without its first cell; null when there is none. */
function wayTo(arena: Arena, from: number, isGoal: Test, mayEnter: Test): number[] | null {
  const ways = new Map<number, number[]>([[from, []]])
  for (const [cell, way] of ways) {
    if (isGoal(cell)) return way
    for (const [dx, dy] of DIRECTIONS) {
      const next = beside(arena, cell, dx, dy)
      if (!ways.has(next) && isFree(arena, next) && mayEnter(next)) ways.set(next, [...way, next])
    }
  }
  return null
}

export function bomberGuest(arena: Arena, match: Match, guest: Guest): () => void {
  const me = arena.players[guest.id]
  const spiral = spiralOrder(arena.w, arena.h)
  let cell = arena.spawns[guest.id]
  const at = placeOf(arena, cell)
  let yaw = 0
  let restsUntil = match.endsAt! + match.between(200, 1200)

  const lay = () => guest.play('bomber/bomb', placeOf(arena, cell))
  const detonate = () => me.remote && guest.play('bomber/act', { dx: 0, dy: 0 })

  /** Among guests alone, all but the strongest sit on their own bomb. */
  function givesUp(): boolean {
    const left = living(arena)
    const strength = (id: string) => arena.players[id].b + arena.players[id].f
    return !match.hasPeople(left) && left.toSorted((a, b) => strength(b) - strength(a))[0] !== guest.id
  }

  /** The next cell to walk to, if any. */
  function think(): number | undefined {
    const { now } = match
    const threatened = new Set([
      ...arena.bombs.flatMap((bomb) => reachOf(arena, cellOf(arena, bomb), bomb.reach)),
      ...spiral.slice(0, suddenClosedCount(now + WALL_WARNING_MS - arena.sdAt)),
    ])
    const isCool: Test = (there) => !flameOn(arena, there, now)
    const isSafe: Test = (there) => isCool(there) && !threatened.has(there)
    if (!isSafe(cell)) return wayTo(arena, cell, isSafe, isCool)?.[0]
    detonate()

    const rivals = living(arena).flatMap((id) => (id === guest.id ? [] : arena.cells[id]))
    const isWorthABomb: Test = (there) => {
      const hits = (near: number) => arena.grid[near] === BOMBER_CELL.brick || rivals.includes(near)
      if (!hasBombLeft(arena, guest.id) || !reachOf(arena, there, 1).some(hits)) return false
      const flames = reachOf(arena, there, me.f)
      const flight = wayTo(arena, there, (refuge) => !flames.includes(refuge), isSafe)
      return flight !== null && flight.length <= LONGEST_FLIGHT_STEPS
    }
    const way = wayTo(arena, cell, (there) => arena.items.has(there) || isWorthABomb(there), isSafe)
    if (way?.length === 0 && isWorthABomb(cell)) lay()
    else if (!way) restsUntil = now + match.between(200, 600)
    return way?.[0]
  }

  /** Whether it moved. */
  function walk(): boolean {
    let left = PACE * bomberSpeed(me.sp, curseOn(me, match.now)) * match.dt
    for (let moved = false; ; moved = true) {
      const to = placeOf(arena, cell)
      const [dx, dy] = [to.x - at.x, to.y - at.y]
      const distance = Math.hypot(dx, dy)
      if (distance) yaw = Math.atan2(dx, dy)
      if (distance > left) {
        at.x += (dx / distance) * left
        at.y += (dy / distance) * left
        return true
      }
      left -= distance
      Object.assign(at, to)
      if (match.now < restsUntil) return moved
      if (givesUp()) {
        if (!lay()) detonate()
        return false
      }
      const next = think()
      if (next === undefined) return moved
      cell = next
    }
  }

  return () => {
    if (arena.phase !== 'play' || !me.alive) return
    const moved = walk()
    guest.play('bomber/me', at)
    guest.pose({ x: at.x, y: 0, z: at.y, r: yaw, p: 0, m: Number(moved), a: false })
  }
}
