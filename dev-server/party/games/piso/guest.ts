import { floorTileAt, floorTileCenter, nearestFreeTile } from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { pickOne } from '#shared/random.ts'
import type { Guest, Match } from '../rules.ts'
import { fallenTo, walkAlong } from '../walking.ts'
import { TILES, wayThrough } from './board.ts'
import { canMove, carries, type Floor, wordsOf } from './floor.ts'

const { FALL_BACK_MS, PISO_PUNCH_RANGE } = PARTY_RULES
const SPEED = 8
const MISTAKES = 0.2
const SHOVE_METRES = 2
const JUMP_HEIGHT = 0.9

export function floorGuest(floor: Floor, match: Match, { id, play, pose }: Guest): () => void {
  const me = { ...floor.at[id], yaw: 0 }
  me.yaw = Math.atan2(-me.x, -me.z)
  let way: { x: number; z: number }[] = []
  /** Where a punch is taking it. */
  let slide: typeof way = []
  let trail: number[] = []
  let step = ''
  let actsAt = 0
  let punchesAt = 0
  let fellAt: number | null = null

  const distanceTo = ({ x, z }: { x: number; z: number }) => Math.hypot(x - me.x, z - me.z)

  function chooseWay(): number[] {
    const { alive, turn, tiles = [], word, ink } = floor
    // Left to themselves, all but one go wrong at once.
    const errs = match.hasPeople(alive) ? match.random() < MISTAKES : alive[turn % alive.length] !== id
    if (floor.ev === 'seq')
      return (wayThrough(tiles, wordsOf(floor), floorTileAt(me.x, me.z) ?? 0) ?? []).slice(
        0,
        errs ? -1 : undefined,
      )
    return TILES.filter((tile) => tiles[tile] === (errs ? ink : word))
      .sort((a, b) => distanceTo(floorTileCenter(a)) - distanceTo(floorTileCenter(b)))
      .slice(0, 1)
  }

  function plan(): void {
    way = (floor.phase === 'pick' ? chooseWay() : [])
      .map(floorTileCenter)
      .map(({ x, z }) => ({ x: x + match.between(-0.6, 0.6), z: z + match.between(-0.6, 0.6) }))
  }

  function punch(): void {
    const to = floor.alive.find((other) => other !== id && distanceTo(floor.at[other]) < PISO_PUNCH_RANGE)
    if (!to || match.now < punchesAt) return
    punchesAt = match.now + match.between(1500, 3500)
    me.yaw = Math.atan2(floor.at[to].x - me.x, floor.at[to].z - me.z)
    play('piso/punch', { to, dx: Math.sin(me.yaw), dz: Math.cos(me.yaw) })
  }

  function move(): boolean {
    if (fellAt !== null) {
      if (match.now < fellAt + FALL_BACK_MS) return false
      Object.assign(me, floorTileCenter(nearestFreeTile(floor.spawns[id], floor.holes)))
      fellAt = null
      plan()
    }
    const shove = floor.shoves[id]
    delete floor.shoves[id]
    if (shove) slide = [{ x: me.x + shove.dx * SHOVE_METRES, z: me.z + shove.dz * SHOVE_METRES }]
    const slides = walkAlong(me, slide, SPEED * match.dt)
    const walks = !slides && match.now >= actsAt && walkAlong(me, way, SPEED * match.dt)
    if (!walks && !carries(floor, me)) {
      fellAt = match.now
      slide = []
    } else if (slides && !slide.length) plan()
    else if (!walks && floor.ev === 'briga' && floor.phase !== 'show' && match.now >= actsAt) punch()

    const tile = floorTileAt(me.x, me.z)
    if (floor.seq && tile !== null && tile !== trail.at(-1)) trail.push(tile)
    const steps = trail.length ? { n: trail.length, t: trail.slice(-12) } : {}
    play('piso', { x: me.x, z: me.z, fell: fellAt !== null, ...steps })
    return walks
  }

  return () => {
    if (!floor.alive.includes(id)) return
    if (step !== `${floor.turn}:${floor.phase}`) {
      step = `${floor.turn}:${floor.phase}`
      actsAt = match.now + (floor.phase === 'mark' ? match.between(1000, 3000) : match.between(400, 900))
      trail = []
      plan()
    }
    if (floor.phase === 'mark' && match.now >= actsAt && !(id in floor.marks))
      play('piso/mark', { i: pickOne(match.random, TILES) })
    const walks = canMove(floor) && move()
    // A hole on the way is jumped over.
    const y = fellAt !== null ? fallenTo(match.now - fellAt) : walks && !carries(floor, me) ? JUMP_HEIGHT : 0
    pose({ x: me.x, y, z: me.z, r: me.yaw, p: 0, m: Number(walks), a: y !== 0 })
  }
}
