import { clamp } from '#shared/numbers.ts'
import {
  BOMBER_CURSES,
  BOMBER_RULES,
  type BomberCurse,
  type BomberPowerup,
  spiralOrder,
  suddenClosedCount,
} from '#shared/party/bomber-rules.ts'
import { BOMBER_CELL, type BomberPlayer, WALL_FALL_MS } from '#shared/party/views/bomber.ts'
import { pickOne } from '#shared/random.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from '../rules.ts'
import { type Arena, buildArena, cellOf, living } from './arena.ts'
import { act, flameOn, isStraight, layBomb, slideOn, tickBombs } from './bombs.ts'
import { bomberGuest } from './guest.ts'

const { READY_MS, ROUND_MS, OVER_MS, INVULN_MS, WPASS_MS, CURSE_MS, AUTO_MS } = BOMBER_RULES
const { BOMBS_MAX, FIRE_MAX, SPEED_UPS, HEART_MAX } = BOMBER_RULES
const CURSES = Object.keys(BOMBER_CURSES) as BomberCurse[]

const GAINS: Record<BomberPowerup, (player: BomberPlayer, match: Match) => Partial<BomberPlayer>> = {
  bomb: ({ b }) => ({ b: Math.min(BOMBS_MAX, b + 1) }),
  fire: ({ f }) => ({ f: Math.min(FIRE_MAX, f + 1) }),
  speed: ({ sp }) => ({ sp: Math.min(SPEED_UPS, sp + 1) }),
  heart: ({ heart }) => ({ heart: Math.min(HEART_MAX, heart + 1) }),
  kick: () => ({ kick: true }),
  glove: () => ({ glove: true }),
  remote: () => ({ remote: true }),
  bpass: () => ({ bpass: true }),
  wpass: (_, { now }) => ({ wpass: true, wu: now + WPASS_MS }),
  skull: (_, { now, random }) => ({ curse: pickOne(random, CURSES), cu: now + CURSE_MS }),
}

function knockOut(arena: Arena, id: string, now: number): void {
  arena.players[id].alive = false
  arena.outAt[id] ??= now
}

function closeIn(arena: Arena, now: number): void {
  const landed = suddenClosedCount(now - arena.sdAt - WALL_FALL_MS)
  if (!landed) return
  for (const cell of spiralOrder(arena.w, arena.h).slice(0, landed)) {
    if (arena.grid[cell] !== BOMBER_CELL.pillar) arena.grid[cell] = BOMBER_CELL.wall
    arena.items.delete(cell)
  }
  arena.bombs = arena.bombs.filter((bomb) => arena.grid[cellOf(arena, bomb)] !== BOMBER_CELL.wall)
}

function tickPlayer(arena: Arena, match: Match, id: string): void {
  const { now } = match
  const player = arena.players[id]
  const cell = arena.cells[id]
  if (arena.grid[cell] === BOMBER_CELL.wall) return knockOut(arena, id, now)

  const flame = now >= player.inv && flameOn(arena, cell, now)
  if (flame && player.heart) Object.assign(player, { heart: player.heart - 1, inv: now + INVULN_MS })
  else if (flame) {
    if (flame.by !== id) arena.pts[flame.by]++
    return knockOut(arena, id, now)
  }

  if (now >= player.cu) player.curse = null
  if (now >= player.wu) player.wpass = false
  const item = arena.grid[cell] === BOMBER_CELL.floor && arena.items.get(cell)
  if (item) {
    arena.items.delete(cell)
    Object.assign(player, GAINS[item](player, match))
  }
  if (player.curse === 'auto' && now >= (arena.autoAt[id] ?? 0)) {
    arena.autoAt[id] = now + AUTO_MS
    layBomb(arena, id, cell, now)
  }
}

function play(arena: Arena, match: Match): void {
  closeIn(arena, match.now)
  tickBombs(arena, match.now)
  for (const id of living(arena)) tickPlayer(arena, match, id)
  const left = living(arena)
  if (left.length > 1 && !match.isPast()) return
  Object.assign(arena, { phase: 'over', winner: left.length === 1 ? left[0] : null, bombs: [] })
  match.lasts(OVER_MS)
}

function standing(arena: Arena, id: string): BomberPlayer {
  if (arena.phase !== 'play' || !arena.players[id].alive) refuse()
  return arena.players[id]
}

export const bomber: GameRules<Arena> = {
  begin(match, before) {
    match.lasts(READY_MS)
    return buildArena(match, before)
  },

  tick(arena, match) {
    if (arena.phase === 'play') return play(arena, match)
    if (!match.isPast()) return
    if (arena.phase === 'ready') {
      arena.phase = 'play'
      return match.lasts(ROUND_MS)
    }
    const groups = groupsBy(match.players, (id) => arena.outAt[id] ?? match.now)
    match.finish({ groups, winners: match.players.filter((id) => id === arena.winner) })
  },

  moves: {
    'bomber/me'(arena, _match, id, { x, y }) {
      standing(arena, id)
      const onBoard = { x: clamp(Math.round(x), 0, arena.w - 1), y: clamp(Math.round(y), 0, arena.h - 1) }
      arena.cells[id] = cellOf(arena, onBoard)
    },
    'bomber/bomb'(arena, { now }, id, place) {
      standing(arena, id)
      if (place.x >= arena.w || !layBomb(arena, id, cellOf(arena, place), now)) refuse()
    },
    'bomber/kick'(arena, { now }, userId, { id, dx, dy }) {
      const bomb = arena.bombs.find((lying) => lying.id === id && !lying.fly && !lying.slide)
      if (!standing(arena, userId).kick || !bomb || !isStraight(dx, dy)) refuse()
      slideOn(arena, bomb, dx, dy, now)
    },
    'bomber/act'(arena, { now }, id, { dx, dy }) {
      standing(arena, id)
      act(arena, id, dx, dy, now)
    },
  },

  view({ phase, w, h, spawns, players, winner, sdAt, pts, grid, items, bombs, blasts }, match) {
    return {
      bomber: {
        round: match.round,
        rounds: match.rounds,
        phase,
        w,
        h,
        spawns,
        players,
        winner,
        sdAt,
        pts,
        wins: byPlayer(match.players, (id) => match.wins[id] + Number(id === winner)),
        grid: grid.join(''),
        items: [...items].filter(([cell]) => grid[cell] === BOMBER_CELL.floor),
        bombs: bombs.map(({ id, x, y, at, fuse, fly, slide }) => ({ id, x, y, at, fuse, fly, slide })),
        blasts: blasts.map(({ id, c }) => ({ id, c })),
      },
    }
  },

  drop: (arena, { now }, id) => knockOut(arena, id, now),

  guest: bomberGuest,
}
