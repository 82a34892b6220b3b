import {
  CircleGeometry,
  type Group,
  type Mesh,
  type MeshStandardMaterial,
  OctahedronGeometry,
  TorusGeometry,
} from 'three'
import { TOWER_ISLAND, type TowerCourse } from '#shared/party/levels/tower-island.ts'
import { glowTexture } from '../../../core/textures.ts'
import {
  addTick,
  flatMaterial,
  glossyMaterial,
  makeSprite,
  mergeAlike,
  QUARTER,
  runTicks,
} from '../../../core/models.ts'
import { addCourseBlocks } from './blocks.ts'
import { addDistantIslets, addIsland, addRimRocks, addTrees } from './island.ts'
import { buildPillarCap, buildPillarRings, TowerDimples } from './pillar.ts'
import { addFlowers, addGrass, addPebbles } from './scatter.ts'
import { lit, openSite, type Site } from './site.ts'
import { ARCH_Y, TUNNEL_HALF_W } from './tunnel-outline.ts'
import { buildTunnel, buildTunnelDecal } from './tunnel.ts'

const { TUNNEL_Y } = TOWER_ISLAND
const CRYSTAL_GLOW = 0.55

export interface TowerLevel {
  /** All that robots stand on or run into. */
  solid: Group
  decor: Group
  /** Each with its glowing disc. */
  pads: { x: number; z: number; mesh: Mesh }[]
  /** With the game's seconds: wind, crystals and pads. */
  tick: (t: number) => void
}

/** What is solid is the same on every screen; `hi` changes only the shadows and what is strewn about. */
export function buildTowerLevel(course: TowerCourse, hi: boolean): TowerLevel {
  const site = openSite(course, hi)
  const { solid, decor } = site
  const wind = { value: 0 }
  addIsland(site)
  addPillar(site)
  addCrystals(site)
  addCourseBlocks(site)
  addGrass(site, wind)
  addFlowers(site, wind)
  addPebbles(site)
  addRimRocks(site)
  addTrees(site)
  addDistantIslets(site)
  const padRing = new TorusGeometry(1.05, 0.16, 12, 36)
  const padRed = glossyMaterial('#ff2f5a')
  for (const { x, z } of course.pads) site.addDecor(padRing, padRed, x, 0.16, z, QUARTER)
  mergeAlike(solid)
  mergeAlike(decor)

  const padLight = flatMaterial('#3ff2ff', { transparent: true, opacity: 0.85 })
  const padDisc = new CircleGeometry(1, 36)
  const pads = course.pads.map(({ x, z }) => ({
    x,
    z,
    mesh: site.addDecor(padDisc, padLight, x, 0.12, z, -QUARTER),
  }))
  addTick(decor, (t) => {
    wind.value = t
    padLight.color.setHSL(0.5 + 0.05 * Math.sin(3 * t), 1, 0.6 + 0.1 * Math.sin(6 * t))
  })
  return { solid, decor, pads, tick: (t) => runTicks(decor, t, 0) }
}

function addPillar(site: Site): void {
  const { rock, cap } = site.materials
  const ledges = site.course.blocks.filter(({ deco }) => deco === 'wall')
  const shape = new TowerDimples(site.draw, ledges)
  site.addSolid(buildPillarRings(shape), rock)
  site.addGround(buildPillarCap(shape), cap)
  site.addGround(buildTunnel(shape), rock)
  for (const side of [1, -1]) site.decor.add(buildTunnelDecal(shape, side, site.draw))
}

function addCrystals(site: Site): void {
  const { draw, within } = site
  const [cyan, pink, violet] = ['#3ee8ff', '#ff4fd8', '#8b5bff'].map((color) =>
    lit(0.2, { color, emissive: color, emissiveIntensity: 1.4, metalness: 0.1, flatShading: true }),
  )
  const crystal = new OctahedronGeometry(0.16).scale(1, 2.6, 1)

  function addCrystalCluster(
    [x, y, z]: number[],
    count: number,
    tilt: number,
    material: MeshStandardMaterial,
  ): void {
    for (let left = count; left > 0; left--) {
      const place = [x + within(0.4), y, z + within(0.2), within(0.7) + tilt, 3 * draw(), within(0.7)]
      site.addDecor(crystal, material, ...place).scale.setScalar(0.6 + 0.8 * draw())
    }
    const glow = makeSprite(glowTexture(), material.color, 1.8, true, CRYSTAL_GLOW)
    glow.position.set(x, y + 0.15, z)
    site.decor.add(glow)
    const phase = 6 * draw()
    addTick(glow, (t) => (glow.material.opacity = CRYSTAL_GLOW * (0.75 + 0.25 * Math.sin(2.2 * t + phase))))
  }

  for (const side of [1, -1]) {
    const [y, z] = [TUNNEL_Y + 0.1, side * (TUNNEL_HALF_W - 0.25)]
    addCrystalCluster([-1.8 + 0.6 * draw(), y, z], 4, -0.3 * side, cyan)
    addCrystalCluster([1.2 + 0.6 * draw(), y, z], 3, -0.3 * side, pink)
  }
  addCrystalCluster([0.4, ARCH_Y + TUNNEL_HALF_W - 0.2, 0], 3, Math.PI, violet)
}
