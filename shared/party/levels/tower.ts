/*
 * Builds a tower course from a seed: an island with a central pillar, two routes from the ground
 * to balconies, two more from there to the pillar's top, then the extras around them. One builder
 * carries the random source, the blocks, the item spots and the nodes that later placements are
 * tested against. Fixed parts therefore go in first and the routes next, since islets, nest and
 * pads look for room beside finished platforms. A route that does not close discards the whole
 * attempt, and the cached entry point at the end tries again with another derived seed.
 */
import { round2 } from '#shared/numbers.ts'
import { scatter } from './random.ts'
import { TowerCourseBuilder, isWide, maxJumpGap, type CourseNode } from './tower-builder.ts'
import { TOWER_HEAD_ROOM, TOWER_ISLAND, TOWER_PAD_TOP, type TowerCourse } from './tower-island.ts'

const { ISLAND_R, PILLAR_R, TOP_Y, SPAWN_R, TUNNEL_Y, TUNNEL_H } = TOWER_ISLAND

const cyl = { kind: 'cyl', w: 0, d: 0, rot: 0 } as const
const box = { kind: 'box', r: 0, rot: 0 } as const

/** One attempt; null when a way up does not close. */
export function buildTowerCourse(seed: number): TowerCourse | null {
  const builder = new TowerCourseBuilder(seed)
  // The ground is only a block, not a node, so no placement test sees it. Its centre at -1 and
  // height of 2 put the surface at y = 0.
  builder.blocks.push({ ...cyl, x: 0, y: -1, z: 0, h: 2, r: ISLAND_R, mat: 'grass' })
  const [east, west] = [1, -1].map((side) => addBalcony(builder, side)) as [CourseNode, CourseNode]
  for (const side of [1, -1]) keepTunnelMouthFree(builder, side)

  // Only a target for the routes: it is never added to the builder. The flag makes the gap count
  // to the pillar's edge instead of between two circles.
  const summit: CourseNode = {
    x: 0,
    z: 0,
    top: TOP_Y,
    bot: 0,
    head: TOP_Y,
    rin: PILLAR_R,
    rout: PILLAR_R,
    summit: true,
  }
  // The ground flag lets the first jump skip the gap and corridor tests, so only its rise counts.
  // The first platform takes just the angle from here and draws its own distance from the axis.
  const groundStart = (angle: number): CourseNode => ({
    x: 9 * Math.cos(angle),
    z: 9 * Math.sin(angle),
    top: 0,
    bot: -1,
    head: 0,
    rin: 50,
    rout: 0,
    ground: true,
  })
  const angle = builder.range(0, Math.PI * 2)
  // Least number of platforms, then the greatest height of one: 6 and 7.7 up to a balcony, 8 and
  // 13.4 from there to the summit.
  const lower = [Math.round(TUNNEL_Y), TUNNEL_Y + 1.4] as const
  const upper = [Math.round(TOP_Y - TUNNEL_Y), TOP_Y - 0.6] as const
  const routes: CourseNode[][] = []
  for (const [start, target, [minSteps, maxTop]] of [
    [groundStart(angle), east, lower],
    [groundStart(angle + Math.PI), west, lower],
    [west, summit, upper],
    [east, summit, upper],
  ] as const) {
    const side = builder.rnd() < 0.5 ? 1 : -1
    const route = builder.route(start, target, side, minSteps, maxTop)
    if (!route) return null
    routes.push(route)
  }

  builder.spots.push({ x: 0, y: TUNNEL_Y, z: 0 })
  for (const route of routes) {
    // Picks the 4th, 9th, 14th platform and so on; the radius test leaves out narrow planks, whose
    // standing radius is 0.4.
    for (const [i, step] of route.entries()) if (i % 5 === 3 && step.rin >= 0.6) addSpot(builder, step)
  }
  // `flat` makes a new array, so sorting leaves each route in climbing order for the indices
  // returned below.
  const platforms = routes.flat().sort((a, b) => a.top - b.top)
  addIslets(builder, platforms)
  addNest(builder, platforms)
  const pads = addPads(builder, platforms)
  addGroundSpots(builder, pads)

  return {
    seed,
    blocks: builder.blocks,
    pads,
    itemSpots: builder.spots,
    spawns: Array.from({ length: 8 }, (_, k) => {
      const at = ((45 * k + 8) * Math.PI) / 180
      const x = Math.cos(at) * SPAWN_R
      const z = Math.sin(at) * SPAWN_R
      return { x, z, yaw: Math.atan2(-x, -z) }
    }),
    routes: routes.map((route) => route.map((step) => builder.blocks.indexOf(step.b!))),
  }
}

function addSpot(builder: TowerCourseBuilder, { x, top, z }: CourseNode): void {
  builder.spots.push({ x, y: top, z })
}

/**
 * Added without a `fits` test, which would refuse it: the footprint reaches to 3.3 m from the
 * axis, and only wall ledges may come that close to the pillar.
 */
function addBalcony(builder: TowerCourseBuilder, side: number): CourseNode {
  const x = side * (PILLAR_R + 0.9)
  const node: CourseNode = {
    b: {
      ...box,
      x,
      y: TUNNEL_Y - 0.25,
      z: 0,
      w: 3,
      h: 0.5,
      d: 2.2,
      rot: (side * Math.PI) / 2,
      mat: 'stone',
      deco: 'balcony',
    },
    x,
    z: 0,
    top: TUNNEL_Y,
    bot: TUNNEL_Y - 1.1,
    head: TUNNEL_Y + TOWER_HEAD_ROOM,
    rin: 1.1,
    rout: 1.6,
  }
  builder.add(node)
  return node
}

/**
 * Without a block this is no solid, only a space that later platforms may not enter. Their
 * headroom still may, and jump corridors ignore it.
 */
function keepTunnelMouthFree(builder: TowerCourseBuilder, side: number): void {
  const top = TUNNEL_Y + TUNNEL_H + 0.6
  const x = side * (PILLAR_R + 1.6)
  builder.add({ x, z: 0, top, bot: TUNNEL_Y + 0.02, head: top, rin: 2, rout: 2, air: true })
}

/** Islets beside the ways up, each with an item. */
function addIslets(builder: TowerCourseBuilder, platforms: CourseNode[]): void {
  // With 28 platforms, the fewest that four routes give, the anchors are places 5, 12, 18 and 23
  // by height. An anchor without room after 50 tries gets no islet.
  for (const part of [0.2, 0.45, 0.7, 0.88]) {
    const anchor = platforms[Math.floor(part * (platforms.length - 1))]!
    for (let attempt = 0; attempt < 50; attempt++) {
      const rise = builder.range(-0.4, 0.5)
      const r = builder.range(1, 1.25)
      const angle = Math.atan2(anchor.z, anchor.x) + builder.range(-1.1, 1.1)
      const gap = builder.range(2.6, Math.max(2.7, maxJumpGap(rise, isWide(anchor)) * 0.95))
      const top = anchor.top + rise
      const distance = anchor.rin + gap + r
      const x = anchor.x + Math.cos(angle) * distance
      const z = anchor.z + Math.sin(angle) * distance
      const islet: CourseNode = {
        b: { kind: 'cyl', x, y: top - 0.35, z, w: 0, h: 0.7, d: 0, r, rot: 0, mat: 'grass', deco: 'islet' },
        x,
        z,
        top,
        bot: top - 1.8,
        head: top + TOWER_HEAD_ROOM,
        rin: r,
        rout: r,
      }
      if (!builder.reach(anchor, islet) || !builder.fits(islet) || !builder.corridor(anchor, islet)) continue
      builder.add(islet)
      addSpot(builder, islet)
      break
    }
  }
}

/** A golden nest at the end of a narrow beam, where one of the upper platforms leaves room for it. */
function addNest(builder: TowerCourseBuilder, platforms: CourseNode[]): void {
  for (const e of platforms) {
    if (e.top < TOP_Y * 0.6 || e.top > TOP_Y * 0.875 || e.wall) continue
    const angle = Math.atan2(e.z, e.x) + builder.range(-0.5, 0.5)
    const length = builder.range(4.5, 6)
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    const rot = Math.atan2(cos, sin)
    const start = e.rin - 0.2
    const at = (distance: number) => ({ x: e.x + cos * distance, z: e.z + sin * distance })
    const room = { top: e.top, head: e.top + TOWER_HEAD_ROOM }

    const beam: CourseNode[] = []
    // Small circles stand in for the long beam in the clash test, as one circle would block far
    // too much. A length of 5 gives four, at 1, 2.2, 3.4 and 4.6.
    for (let t = 1; t < length; t += 1.2) {
      beam.push({ ...at(start + t), ...room, bot: e.top - 0.3, rin: 0.3, rout: 0.4 })
    }
    const end = at(start + length + 1.2)
    const nest: CourseNode = {
      b: { ...box, ...end, y: e.top - 0.25, w: 2.4, h: 0.5, d: 2.4, rot, mat: 'gold', deco: 'nest' },
      ...end,
      ...room,
      bot: e.top - 0.5,
      rin: 1.2,
      rout: 1.7,
    }
    // The carrying platform is ignored because the beam starts 0.2 m inside its edge, and the
    // limit of 18 lets the nest stick out beyond the course. Nothing is added until all parts fit.
    if (![...beam, nest].every((node) => builder.fits(node, e, 18))) continue
    builder.nodes.push(...beam)
    builder.blocks.push({
      ...box,
      ...at(start + length / 2),
      y: e.top - 0.15,
      w: 0.45,
      h: 0.3,
      d: length,
      rot,
      mat: 'wood',
      deco: 'beam',
    })
    builder.add(nest)
    addSpot(builder, nest)
    return
  }
}

/** Jump pads on the ground, under free sky and near a platform that they help to reach. */
function addPads(builder: TowerCourseBuilder, platforms: CourseNode[]): { x: number; z: number }[] {
  // Never empty: a route climbs from 0 to 6.3 in rises of at most 1.2, so it cannot skip a band
  // 2.4 high.
  const low = platforms.filter(({ top }) => top >= 2.6 && top <= 5)
  const pads: { x: number; z: number }[] = []
  for (let attempt = 0; attempt < 120 && pads.length < 4; attempt++) {
    const e = low[Math.floor(builder.rnd() * low.length)]!
    const angle = builder.range(0, Math.PI * 2)
    const distance = e.rout + 1.1 + builder.range(0.6, 2)
    const x = e.x + Math.cos(angle) * distance
    const z = e.z + Math.sin(angle) * distance
    const fromAxis = Math.hypot(x, z)
    if (fromAxis < PILLAR_R + 2 || fromAxis > 15) continue
    if (pads.some((pad) => Math.hypot(pad.x - x, pad.z - z) < 6)) continue
    const top = TOWER_PAD_TOP
    const space: CourseNode = { x, z, top, bot: 0, head: top, rin: 1.3, rout: 1.3, air: true }
    if (!builder.fits(space)) continue
    // Reserving the column keeps later pads out of it; the ground spots check the returned pads
    // instead.
    builder.add(space)
    pads.push({ x: round2(x), z: round2(z) })
  }
  return pads
}

function addGroundSpots(builder: TowerCourseBuilder, pads: { x: number; z: number }[]): void {
  for (let k = 0; k < 8; k++) {
    const angle = ((22.5 + 45 * k) * Math.PI) / 180
    // The outer radius is the fallback and is always free, as low platforms end by 13.5 and pads
    // by 12.2. Each direction thus gets exactly one spot.
    for (const radius of [14, 16.5]) {
      const x = Math.cos(angle) * radius
      const z = Math.sin(angle) * radius
      const taken =
        builder.nodes.some(
          (n) => !n.air && !n.wall && n.bot < 2.6 && Math.hypot(n.x - x, n.z - z) <= n.rout + 1.2,
        ) || pads.some((pad) => Math.hypot(pad.x - x, pad.z - z) < 2.4)
      if (taken) continue
      builder.spots.push({ x, y: 0, z })
      break
    }
  }
}

const courses = new Map<number, TowerCourse>()

/** The course of a seed, kept while a match lasts; nobody may change it. */
export function towerCourse(seed = 1): TowerCourse {
  const known = courses.get(seed)
  if (known) return known
  for (let attempt = 0; attempt < 400; attempt++) {
    // All sides must walk the same attempts in the same order to end at the same course. `>>> 0`
    // keeps the sum an unsigned 32-bit number.
    const built = buildTowerCourse((scatter(seed) + 97 * attempt) >>> 0)
    if (!built) continue
    // Carries the seed asked for, not the derived one that closed, so passing it to
    // `buildTowerCourse` need not give this course.
    const course = { ...built, seed }
    // A Map keeps insertion order, so the first key is the course built earliest, even if it was
    // asked for recently.
    if (courses.size >= 8) courses.delete(courses.keys().next().value!)
    courses.set(seed, course)
    return course
  }
  throw new Error('Torre: mapa não fechou')
}
