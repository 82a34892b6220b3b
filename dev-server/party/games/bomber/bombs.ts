import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import { BOMBER_CELL, curseOn } from '#shared/party/views/bomber.ts'
import {
  type Arena,
  beside,
  type Bomb,
  bombOn,
  cellOf,
  DIRECTIONS,
  isFree,
  living,
  placeOf,
} from './arena.ts'

const { FUSE_MS, DUD_FUSE_MS, REMOTE_MS, CHAIN_MS, FLAME_MS, KICK_SPEED, THROW_CELLS, THROW_MS } =
  BOMBER_RULES
const SLIDE_MS = Math.round(1000 / KICK_SPEED)
const BLAST_LISTED_MS = 1000

export const flameOn = ({ blasts }: Arena, cell: number, now: number) =>
  blasts.find(({ c, at }) => now < at + FLAME_MS && c.includes(cell))

export const hasBombLeft = ({ bombs, players }: Arena, id: string): boolean =>
  bombs.filter(({ owner }) => owner === id).length < players[id].b

/** False when there is no room, or no bomb left. */
export function layBomb(arena: Arena, owner: string, cell: number, now: number): boolean {
  if (!isFree(arena, cell) || !hasBombLeft(arena, owner)) return false
  const player = arena.players[owner]
  const curse = curseOn(player, now)
  const fuse = curse === 'dud' ? DUD_FUSE_MS : player.remote ? null : FUSE_MS
  arena.bombs.push({
    id: String(++arena.serial),
    ...placeOf(arena, cell),
    at: now,
    fuse,
    owner,
    reach: curse === 'weak' ? 1 : player.f,
    goesOffAt: now + (fuse ?? REMOTE_MS),
  })
  return true
}

function canSlide(arena: Arena, bomb: Bomb, dx: number, dy: number): boolean {
  const next = beside(arena, cellOf(arena, bomb), dx, dy)
  return isFree(arena, next) && !living(arena).some((id) => arena.cells[id] === next)
}

export function slideOn(arena: Arena, bomb: Bomb, dx: number, dy: number, at: number): void {
  bomb.slide = canSlide(arena, bomb, dx, dy) ? { x: bomb.x, y: bomb.y, dx, dy, at } : undefined
}

/** It flies on to the next free cell, round the edge. Without one it stays. */
function throwBomb(arena: Arena, bomb: Bomb, dx: number, dy: number, now: number): void {
  const { w, h } = arena
  for (let far = THROW_CELLS; far <= (dx ? w : h); far++) {
    const landing = { x: (bomb.x + dx * far + w) % w, y: (bomb.y + dy * far + h) % h }
    if (!isFree(arena, cellOf(arena, landing))) continue
    Object.assign(bomb, landing, { slide: undefined, fly: { x: bomb.x, y: bomb.y, at: now, ms: THROW_MS } })
    return
  }
}

/** The cells that a bomb there would set alight, its own first. */
export function reachOf(arena: Arena, from: number, reach: number): number[] {
  const cells = [from]
  for (const [dx, dy] of DIRECTIONS)
    for (let far = 1; far <= reach; far++) {
      const cell = beside(arena, from, dx * far, dy * far)
      // A brick that is still burning shields what it hid from the rest of a chain.
      if (arena.blasts.some(({ rubble }) => rubble.includes(cell))) break
      const ground = arena.grid[cell]
      if (ground === BOMBER_CELL.floor || ground === BOMBER_CELL.brick) cells.push(cell)
      if (ground !== BOMBER_CELL.floor) break
    }
  return cells
}

function explode(arena: Arena, bomb: Bomb, now: number): void {
  const c = reachOf(arena, cellOf(arena, bomb), bomb.reach)
  const rubble = c.filter((cell) => arena.grid[cell] === BOMBER_CELL.brick)
  for (const cell of c) {
    if (rubble.includes(cell)) arena.grid[cell] = BOMBER_CELL.floor
    else arena.items.delete(cell)
  }
  arena.bombs = arena.bombs.filter((other) => other !== bomb)
  arena.blasts.push({ id: bomb.id, c, at: now, by: bomb.owner, rubble })
}

function travel(arena: Arena, bomb: Bomb, now: number): void {
  const { fly, slide } = bomb
  if (fly && now >= fly.at + fly.ms) bomb.fly = undefined
  if (!slide || now < slide.at + SLIDE_MS) return
  // Somebody may have stepped into its way since it set off.
  if (canSlide(arena, bomb, slide.dx, slide.dy))
    Object.assign(bomb, { x: bomb.x + slide.dx, y: bomb.y + slide.dy })
  slideOn(arena, bomb, slide.dx, slide.dy, slide.at + SLIDE_MS)
}

export function tickBombs(arena: Arena, now: number): void {
  arena.blasts = arena.blasts.filter(({ at }) => now < at + BLAST_LISTED_MS)
  for (const bomb of arena.bombs) {
    travel(arena, bomb, now)
    if (!bomb.fly && now >= bomb.goesOffAt) explode(arena, bomb, now)
  }
  for (const bomb of arena.bombs)
    if (!bomb.fly && flameOn(arena, cellOf(arena, bomb), now))
      bomb.goesOffAt = Math.min(bomb.goesOffAt, now + CHAIN_MS)
}

/** The glove throws the bomb in front or underfoot. Otherwise the oldest remote bomb goes off. */
export function act(arena: Arena, id: string, dx: number, dy: number, now: number): void {
  const cell = arena.cells[id]
  const inReach = [beside(arena, cell, dx, dy), cell].map((near) => bombOn(arena, near))
  const held = inReach.find((bomb) => bomb && !bomb.fly)
  if (held && arena.players[id].glove && isStraight(dx, dy)) return throwBomb(arena, held, dx, dy, now)
  const remote = arena.bombs.find(
    ({ owner, fuse, goesOffAt }) => owner === id && fuse === null && goesOffAt > now,
  )
  if (remote) remote.goesOffAt = now
}

export const isStraight = (dx: number, dy: number): boolean => Math.abs(dx) + Math.abs(dy) === 1
