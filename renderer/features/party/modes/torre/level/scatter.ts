/** Grass, flowers and pebbles by the thousand, as instances. */
import {
  type BufferGeometry,
  Color,
  CylinderGeometry,
  DodecahedronGeometry,
  DoubleSide,
  Euler,
  IcosahedronGeometry,
  InstancedMesh,
  type IUniform,
  type Material,
  Matrix4,
  Vector3,
} from 'three'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { pickOne } from '#shared/random.ts'
import { TURN } from '../../../core/models.ts'
import { buildGrassTuft, windGrassMaterial } from './grass.ts'
import { partyValueNoise } from './noise.ts'
import { isNear, lit, onCircle, type Site } from './site.ts'
import { TUNNEL_HALF_W } from './tunnel-outline.ts'

const { ISLAND_R, PILLAR_R, TUNNEL_Y } = TOWER_ISLAND
const AMOUNTS = {
  high: { tufts: 6500, footTufts: 260, flowers: 520, pebbles: 1100 },
  low: { tufts: 2000, footTufts: 90, flowers: 180, pebbles: 380 },
}
const PETALS = ['#ffffff', '#ffe02e', '#ff3d7f', '#b05cff', '#ff7a1a', '#4fc3ff']
const PEBBLES = ['#8f8b86', '#a79b8a', '#6c7a8c', '#b5895f', '#7a6655', '#c9b9a3', '#5d6b7c']
/** Nothing grows so near a spawn. */
const SPAWN_CLEARING = 4

const amountsOf = ({ hi }: Site) => AMOUNTS[hi ? 'high' : 'low']

function isFreeGround({ course, footprints }: Site, x: number, z: number, margin = 0.3): boolean {
  const fromAxis = Math.hypot(x, z)
  if (fromAxis > ISLAND_R - 0.4 || fromAxis < PILLAR_R + 0.4) return false
  if (course.pads.some((pad) => isNear(pad, x, z, 1.4))) return false
  return !footprints.some((block) => isNear(block, x, z, block.radius + margin))
}

function addInstances(
  site: Site,
  geometry: BufferGeometry,
  material: Material,
  places: Matrix4[],
  colors: Color[] = [],
): InstancedMesh {
  const mesh = new InstancedMesh(geometry, material, places.length)
  for (const [at, place] of places.entries()) mesh.setMatrixAt(at, place)
  for (const [at, color] of colors.entries()) mesh.setColorAt(at, color)
  site.decor.add(mesh)
  return mesh
}

/** With the tufts that the blocks have asked for. */
export function addGrass(site: Site, wind: IUniform<number>): void {
  const { draw, tufts } = site
  const { tufts: wanted, footTufts } = amountsOf(site)
  const full = tufts.length + wanted
  for (let tries = 0; tries < 3 * wanted && tufts.length < full; tries++) {
    const [angle, radius] = [TURN * draw(), Math.sqrt(draw()) * (ISLAND_R - 0.5)]
    const [x, z] = onCircle(angle, radius)
    if (!isFreeGround(site, x, z) || site.isNearSpawn(x, z, SPAWN_CLEARING)) continue
    const isBare = radius > 8 && radius < 19 && partyValueNoise(0.25 * x, 0, 0.25 * z) < 0.42 && draw() < 0.6
    if (!isBare) site.addTuft(x, 0, z, 0.8 + 0.8 * draw())
  }
  for (let left = footTufts; left > 0; left--) {
    const [x, z] = onCircle(TURN * draw(), PILLAR_R + 0.35 + 0.9 * draw())
    site.addTuft(x, 0, z, 1.4 + 0.8 * draw())
  }
  const colors = tufts.map(() => {
    const light = 0.85 + 0.3 * draw()
    return new Color(0.9 + 0.25 * draw(), 0.95 + 0.12 * draw(), 0.75 + 0.25 * draw()).multiplyScalar(light)
  })
  const blades = windGrassMaterial({ vertexColors: true, roughness: 1, side: DoubleSide }, wind, 0.32)
  addInstances(site, buildGrassTuft(), blades, tufts, colors).receiveShadow = true
}

export function addFlowers(site: Site, wind: IUniform<number>): void {
  const { draw, within } = site
  const limit = amountsOf(site).flowers
  const places: Matrix4[] = []
  const colors: Color[] = []
  for (let cluster = 0; cluster < 4 * limit && places.length < limit; cluster++) {
    const [centreX, centreZ, color] = [within(44), within(44), new Color(pickOne(draw, PETALS))]
    for (let tried = 0; tried < 4 + Math.floor(4 * draw()) && places.length < limit; tried++) {
      const [x, z] = [centreX + within(1.6), centreZ + within(1.6)]
      if (!isFreeGround(site, x, z, 0.5) || site.isNearSpawn(x, z, SPAWN_CLEARING)) continue
      const turned = new Matrix4().makeRotationY(6 * draw())
      places.push(turned.scale(new Vector3(1, 0.8 + 0.6 * draw(), 1)).setPosition(x, 0, z))
      colors.push(color)
    }
  }
  const head = new IcosahedronGeometry(0.075).translate(0, 0.24, 0)
  addInstances(
    site,
    head,
    windGrassMaterial({ roughness: 0.6, flatShading: true }, wind, 0.25),
    places,
    colors,
  )
  const stem = new CylinderGeometry(0.012, 0.012, 0.24, 4).translate(0, 0.12, 0)
  addInstances(site, stem, windGrassMaterial({ color: '#2a8f1f', roughness: 1 }, wind, 0.25), places)
}

export function addPebbles(site: Site): void {
  const { draw, within } = site
  const limit = amountsOf(site).pebbles
  const places: Matrix4[] = []
  const colors: Color[] = []
  function add(x: number, y: number, z: number, size: number): void {
    if (places.length >= limit) return
    const turned = new Matrix4().makeRotationFromEuler(new Euler(...site.anyTurn()))
    const shape = new Vector3(1, 0.45 + 0.3 * draw(), 0.7 + 0.4 * draw()).multiplyScalar(size)
    places.push(turned.scale(shape).setPosition(x, y + 0.18 * size, z))
    colors.push(new Color(pickOne(draw, PEBBLES)).multiplyScalar(0.85 + 0.3 * draw()))
  }

  for (let tries = 0; tries < 3 * limit && places.length < 0.62 * limit; tries++) {
    const angle = TURN * draw()
    const radius = draw() < 0.35 ? PILLAR_R + 0.3 + 3.2 * draw() : Math.sqrt(draw()) * (ISLAND_R - 0.6)
    const [x, z] = onCircle(angle, radius)
    if (isFreeGround(site, x, z, 0.15)) add(x, 0, z, 0.06 + 0.22 * draw() ** 2)
  }
  for (const side of [1, -1])
    for (let tries = 0; tries < 70; tries++) {
      const [x, z] = [side * (PILLAR_R + 0.6 + 3.4 * draw()), within(4.5)]
      if (isFreeGround(site, x, z, 0.1)) add(x, 0, z, 0.08 + 0.35 * draw() ** 2)
    }
  for (let left = 90; left > 0; left--) {
    const x = within(2 * (PILLAR_R + 0.4))
    const z = (draw() < 0.5 ? -1 : 1) * (TUNNEL_HALF_W - 0.1 - 0.9 * draw() ** 2)
    add(x, TUNNEL_Y, z, 0.05 + 0.16 * draw() ** 2)
  }
  for (const { mat, x, y, z, h: height } of site.course.blocks) {
    if (mat !== 'stone' || draw() < 0.4) continue
    for (let left = 3; left > 0; left--)
      add(x + within(0.9), y + height / 2, z + within(0.9), 0.05 + 0.06 * draw())
  }
  addInstances(site, new DodecahedronGeometry(1), lit(0.85, { flatShading: true }), places, colors)
}
