/** The island itself, what grows on its rim, and what floats around it. */
import {
  Color,
  ConeGeometry,
  CylinderGeometry,
  DodecahedronGeometry,
  Group,
  IcosahedronGeometry,
} from 'three'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import { addMesh, addUnshadowed, around, paintVertices, TURN } from '../../../core/models.ts'
import { partyValueNoise as noise, swell, wobbleBlob } from './noise.ts'
import { lit, onCircle, type Site } from './site.ts'

const { ISLAND_R } = TOWER_ISLAND
const ROCK = ['#c0652a', '#9c4a1f', '#d98a3c', '#7d3a1a', '#b35a26'].map((color) => new Color(color))
const FOLIAGE = ['#24a636', '#3cc243', '#1b8f2c', '#54d046']
/** The cliff leans in. */
const TAPER = 0.985

export function addIsland(site: Site): void {
  const { draw } = site
  const { cliff, islandTop, under } = site.materials
  const { r: radius, h: height, y: middle } = site.course.blocks[0]
  site.addGround(
    new CylinderGeometry(radius, TAPER * radius, height, 128),
    [cliff, islandTop, cliff],
    0,
    middle,
  )

  const underside = new ConeGeometry(TAPER * ISLAND_R, 17, 48, 10, true).rotateX(Math.PI)
  paintVertices(underside, ({ x, y, z }) => {
    const band = Math.floor(((y + 9) / 2.1 + 1.4 * noise(0.2 * x, 0, 0.2 * z)) % 5)
    return ROCK[band].clone().multiplyScalar(0.75 + 0.35 * noise(x, y, z))
  })
  swell(underside, (x, y, z) => (y > 8.4 ? 1 : 1 + (noise(0.35 * x, 0.5 * y, 0.35 * z) - 0.5) * 0.45), true)
  site.addDecor(underside, under, 0, -10.5)

  for (let left = 9; left > 0; left--) {
    const [x, z] = onCircle(TURN * draw(), 6 + 30 * draw())
    const rock = paintVertices(new DodecahedronGeometry(0.8 + 2.2 * draw()), (_, at) => ROCK[at % 5])
    site.addDecor(rock, under, x, -6 - 16 * draw(), z, ...site.anyTurn())
  }
}

export function addRimRocks(site: Site): void {
  const { draw } = site
  const nearRim = () => ISLAND_R - 0.4 - 0.6 * draw()
  for (let tried = 0; tried < 26; tried++) {
    const angle = TURN * draw()
    const [x, z] = [Math.cos(angle) * nearRim(), Math.sin(angle) * nearRim()]
    if (site.isNearSpawn(x, z, 2.5)) continue
    const size = 0.4 + 0.9 * draw()
    const rock = wobbleBlob(new DodecahedronGeometry(size, 1), 0.4, tried)
    site.addShadyDecor(rock, site.materials.slab, x, 0.3 * size, z, 0, 3 * draw()).scale.y = 0.7
  }
}

export function addTrees(site: Site): void {
  const { draw, within, hi } = site
  const bark = lit(0.9, { color: '#7a4420' })
  const leaves = FOLIAGE.map((color) => lit(0.8, { color, flatShading: true }))
  const puff = (radius: number, seed: number) => wobbleBlob(new IcosahedronGeometry(radius, 1), 0.3, seed)

  function growBush(plant: Group, number: number): void {
    for (let at = 0; at < 3; at++) {
      const radius = 0.45 + 0.4 * draw()
      addUnshadowed(
        plant,
        puff(radius, 5 * number + at),
        leaves[(number + at + 1) % 4],
        (at - 1) * 0.5,
        0.7 * radius,
        within(0.4),
      )
    }
  }
  function growTree(plant: Group, number: number): void {
    const height = 1.6 + 1.4 * draw()
    addMesh(plant, new CylinderGeometry(0.16, 0.3, height, 7), bark, 0, height / 2).castShadow = hi
    for (let at = 0; at < 4; at++) {
      const crown = puff(0.8 + 0.7 * draw(), 7 * number + at)
      const y = height + 0.2 + 0.45 * at
      addMesh(plant, crown, leaves[(number + at) % 4], within(1.1), y, within(1.1)).castShadow = hi
    }
  }

  for (const [number, angle] of around(22).entries()) {
    const [x, z] = onCircle(angle + 0.15 * draw(), 21.6 + 1.6 * draw())
    if (site.isNearSpawn(x, z, 3)) continue
    const plant = new Group()
    if (draw() < 0.35) growBush(plant, number)
    else growTree(plant, number)
    plant.position.set(x, 0, z)
    site.decor.add(plant.rotateY(6 * draw()))
  }
}

export function addDistantIslets(site: Site): void {
  const { draw } = site
  const { dirt, grass, under } = site.materials
  for (const [number, angle] of around(6).entries()) {
    const [x, z] = onCircle(angle + 0.6 * draw(), 55 + 30 * draw())
    const [size, y] = [3 + 5 * draw(), -8 + 26 * draw()]
    site.addDecor(new CylinderGeometry(size, 0.95 * size, 0.25 * size, 20), [dirt, grass, dirt], x, y, z)
    const root = wobbleBlob(
      new ConeGeometry(0.95 * size, 1.6 * size, 12, 3).rotateX(Math.PI),
      0.3,
      number + 40,
    )
    site.addDecor(
      paintVertices(root, (_, at) => ROCK[at % 3]),
      under,
      x,
      y - 0.92 * size,
      z,
    )
  }
}
