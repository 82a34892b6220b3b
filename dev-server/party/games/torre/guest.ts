import { clamp, lerp } from '#shared/numbers.ts'
import { TOWER_ISLAND, TOWER_PHYSICS } from '#shared/party/levels/tower-island.ts'
import { onTowerTop, TOWER_RULES } from '#shared/party/tower-rules.ts'
import type { TowerPoint } from '#shared/party/views/tower.ts'
import type { Guest, Match } from '../rules.ts'
import { distance, type Round } from './round.ts'

const HOP = { air: 0.65, rest: 0.65, height: 1.4 }
const FALL = { seconds: 1.1, metresPerPush: 12, nearest: 7, furthest: 20 }
/** Somebody must have been near for so long: a person gets the first punch. */
const PUNCH_AFTER_S = 1.2

/** Each step of one is a tick. */
type Doing = Generator<void, void>

/** It climbs block by block, punches who comes near, and starts again from the ground when it is hit. */
export function towerGuest(round: Round, match: Match, guest: Guest): () => void {
  const { blocks, routes } = round.course
  const balcony = blocks.findIndex(({ deco, x }) => deco === 'balcony' && x > 0)
  const way = [...routes[0], balcony, ...routes[3]]
    .map((index) => blocks[index])
    .map(({ x, y, z, h }) => ({ x, y: y + h / 2, z }))
  const { x, z, yaw } = round.course.spawns[round.spawns[guest.id]]
  const pose = { x, y: 0, z, r: yaw, p: 0, m: 0, a: false }
  const at = (angle: number, radius: number, y = 0) => ({
    x: Math.cos(angle) * radius,
    y,
    z: Math.sin(angle) * radius,
  })
  const polar = (point: TowerPoint) => [Math.atan2(point.z, point.x), Math.hypot(point.x, point.z)]

  function* during(seconds: number, pointAt?: (share: number) => TowerPoint, isInAir = false): Doing {
    for (let passed = 0; passed < seconds; yield) {
      passed += match.dt
      const next = pointAt?.(Math.min(1, passed / seconds)) ?? pose
      const [dx, dz] = [next.x - pose.x, next.z - pose.z]
      Object.assign(pose, next, {
        r: dx || dz ? Math.atan2(dx, dz) : pose.r,
        m: pointAt ? 0.7 : 0,
        a: isInAir,
      })
    }
  }

  /** Round the pillar, never through it. */
  function walk(angle: number, radius: number): Doing {
    const [[fromAngle, fromRadius], { y }] = [polar(pose), pose]
    const turn = Math.atan2(Math.sin(angle - fromAngle), Math.cos(angle - fromAngle))
    const length = Math.hypot(radius - fromRadius, (turn * (radius + fromRadius)) / 2)
    return during(length / TOWER_PHYSICS.WALK, (share) =>
      at(fromAngle + turn * share, lerp(fromRadius, radius, share), y),
    )
  }

  function fly(to: TowerPoint, seconds: number, height: number): Doing {
    const from = { ...pose }
    const pointAt = (share: number) => ({
      x: lerp(from.x, to.x, share),
      y: lerp(from.y, to.y, share) + 4 * height * share * (1 - share),
      z: lerp(from.z, to.z, share),
    })
    return during(seconds, pointAt, true)
  }

  function* climb(): Doing {
    yield* during(match.between(0.3, 2.5))
    const [angle, radius] = polar(way[0])
    yield* walk(angle, radius + 2.5)
    const summit = at(polar(way.at(-1)!)[0], TOWER_ISLAND.PILLAR_R - 1, TOWER_ISLAND.TOP_Y)
    for (const step of [...way, summit]) {
      yield* fly(step, HOP.air, HOP.height)
      yield* during(HOP.rest)
    }
    while (true) {
      yield* walk(match.between(-Math.PI, Math.PI), match.between(1, 3))
      yield* during(match.between(1, 3))
    }
  }

  function* fallAndClimb({ dx, dz }: { dx: number; dz: number }): Doing {
    const [angle, radius] = polar({
      x: pose.x + dx * FALL.metresPerPush,
      y: 0,
      z: pose.z + dz * FALL.metresPerPush,
    })
    yield* fly(at(angle, clamp(radius, FALL.nearest, FALL.furthest)), FALL.seconds, 1 + pose.y / 3)
    yield* climb()
  }

  function meetItems(): void {
    const peel = round.marks.find((mark) => mark.k === 'banana' && distance(mark, pose) < 0.8)
    if (peel) guest.play('tower/step', { id: peel.id })
    const anvil = round.anvils.find(
      (drop) =>
        drop.at <= match.now &&
        drop.at > match.now - 1000 * match.dt &&
        Math.hypot(drop.x - pose.x, drop.z - pose.z) < TOWER_RULES.ANVIL_R,
    )
    if (anvil) round.knocked[guest.id] = { dx: pose.x - anvil.x, dz: pose.z - anvil.z }
  }

  let nearFor = 0
  function punch(): void {
    // Guests share one way up: if they fought on it, none would arrive.
    const isRival = (id: string) =>
      id !== guest.id && (!match.isGuest(id) || (guest.id in round.on && id in round.on))
    const to = match.players.find(
      (id) => isRival(id) && distance(round.seen[id], pose) < TOWER_RULES.PUNCH_RANGE,
    )
    nearFor = to ? nearFor + match.dt : 0
    if (!to || nearFor < PUNCH_AFTER_S || match.random() > 3 * match.dt) return
    nearFor = 0
    pose.r = Math.atan2(round.seen[to].x - pose.x, round.seen[to].z - pose.z)
    guest.play('tower/punch', { to, dx: Math.sin(pose.r), dz: Math.cos(pose.r) })
  }

  let doing = climb()
  return () => {
    if (round.phase === 'play') {
      meetItems()
      const knock = round.knocked[guest.id]
      if (knock) doing = fallAndClimb(knock)
      delete round.knocked[guest.id]
      const isAtALoss = round.conf[guest.id] > match.now && !pose.a && !knock
      if (isAtALoss) Object.assign(pose, { m: 0, r: pose.r + 3 * match.dt })
      else doing.next()
      if (!isAtALoss) punch()
    }
    guest.pose(pose)
    guest.play('tower/me', { ...pose, top: onTowerTop(pose.x, pose.y, pose.z) })
  }
}
