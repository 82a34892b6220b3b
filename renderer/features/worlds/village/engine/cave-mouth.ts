import { CircleGeometry, Vector3 } from 'three'
import { VILLAGE_CAVE } from '#shared/world/village.ts'
import { facetedSolid, paintGradient, ShapeBuilder, tintTopFaces } from '../../stage/shapes/shape-builder.ts'
import { addSignBoard } from '../../stage/shapes/sign-board.ts'
import type { StageKit } from '../../stage/stage-kit.ts'
import type { VillageController } from './village-controller.ts'

/** The opening looks down the cave's road. */
const YAW = Math.atan2(-0.88, 0.48)

/** Rocks with moss on them, piled around and over the opening. */
function buildRocks(r: () => number): ShapeBuilder {
  const pile = new ShapeBuilder()
  function rock(radius: number, stretch: number, x: number, y: number, z: number, color: string): void {
    const solid = facetedSolid(radius, 1)
      .scale(stretch, 1, 1)
      .rotateY(2 * Math.PI * r())
      .translate(x, y, z)
    pile.parts.push(tintTopFaces(paintGradient(solid, color, 0.3), '#6fbf4a'))
  }
  for (let at = 0; at < 26; at++) {
    const angle = Math.PI * (-0.04 + (1.08 * at) / 25)
    const out = 4 + 1.2 * r()
    rock(1 + 0.9 * r(), 1.2, out * Math.cos(angle), out * Math.sin(angle), -1.5 - 1.4 * r(), '#8f8a86')
  }
  for (let at = 0; at < 9; at++) {
    const x = 1.5 * at - 6
    // The outer ones lie on the ground.
    rock(2 + 1.5 * r(), 1, x, 5.4 + 1.5 * r() - 0.1 * x ** 2, -3.4 - 1.4 * r(), '#8a8580')
  }
  return pile
}

const RAIL = '#5a5550'
const TIMBER = '#6a4426'
const RAILS_LENGTH = 7.5
const ORES = ['#e0773a', '#ffd23f', '#7ad7ff', '#9a9590']

/** It ends where the hill begins to rise, or one would see grass in it. */
function buildTunnel(): ShapeBuilder {
  const tunnel = new ShapeBuilder()
    .add(new CircleGeometry(2.9, 20, 0, Math.PI).translate(0, 0, -2.1), '#0b0806', 0)
    .box(5.4, 0.1, 2.2, 0, 0.05, -1.1, '#2a1f18')
  const slabs = 9
  for (let slab = 0; slab < slabs; slab++) {
    const angle = (Math.PI * (slab + 0.5)) / slabs
    const [x, y] = [2.75 * Math.cos(angle), 2.75 * Math.sin(angle)]
    tunnel.box(0.3, 1.05, 2, x, y, -1.2, '#2a1f18', { rz: angle, dark: 0 })
  }
  return tunnel
}

function buildMine(): ShapeBuilder {
  const mine = buildTunnel().box(5.4, 0.42, 0.5, 0, 3.1, 0, '#7a4f2c')
  for (const side of [-1, 1]) {
    mine
      .box(0.45, 3, 0.45, 2.25 * side, 1.5, 0, TIMBER)
      .box(0.26, 0.34, 0.26, 2.25 * side, 2.6, 0.3, '#2d2d2d')
      .box(0.1, 0.1, RAILS_LENGTH, 0.6 * side, 0.16, RAILS_LENGTH / 2 - 3, RAIL)
  }
  for (let sleeper = 0; sleeper < 9; sleeper++)
    mine.box(1.8, 0.1, 0.26, 0, 0.07, (sleeper * RAILS_LENGTH) / 9 - 2.6, TIMBER)
  return mine
}

/** Stands on the rails' end, beside the way in. */
function addCart(mine: ShapeBuilder): void {
  const z = 3.3
  mine
    .box(1.3, 0.7, 1.7, 0, 0.82, z, '#6e6a68')
    .box(1.46, 0.12, 1.86, 0, 1.2, z, '#5a5550')
    .box(1.14, 0.1, 1.54, 0, 1.24, z, '#3a3634')
  for (const x of [-0.6, 0.6])
    for (const dz of [-0.5, 0.5])
      mine.cyl(0.24, 0.24, 0.12, x, 0.4, z + dz, '#3a3d42', { rz: Math.PI / 2, seg: 12 })
  ORES.forEach((color, at) =>
    mine.ball(0.32, at % 2 ? 0.28 : -0.28, 1.36, z + (at < 2 ? -0.36 : 0.36), color),
  )
}

function addNotice(mine: ShapeBuilder): void {
  mine.box(0.14, 1.6, 0.14, 3.6, 0.8, 1.6, TIMBER).box(1.2, 0.85, 0.1, 3.6, 1.6, 1.7, '#e3b04b')
  for (const y of [1.78, 1.6, 1.42])
    mine.box(y === 1.42 ? 0.5 : 0.85, 0.05, 0.02, 3.6, y, 1.76, '#6a4426', { dark: 0 })
}

const buildBarricade = () =>
  new ShapeBuilder()
    .box(5, 0.42, 0.14, 0, 1.5, 0.34, '#b07a46', { rz: 0.42 })
    .box(5, 0.42, 0.14, 0, 1.5, 0.5, '#a06a3a', { rz: -0.38 })
    .box(4.8, 0.4, 0.14, 0, 0.75, 0.62, '#c08a56')

/** A mine in the hill, boarded up until somebody may go down. */
export function addCaveMouth(kit: StageKit): Pick<VillageController, 'setCaveOpen'> {
  const { place, propMat, r, lanterns } = kit
  const { x, y } = VILLAGE_CAVE
  place(buildRocks(r), x, y, YAW)
  const model = buildMine()
  addCart(model)
  addNotice(model)
  const mine = place(model, x, y, YAW)
  mine.updateMatrixWorld()
  addSignBoard(kit, mine, 'Caverna', { width: 2.4, height: 0.6, place: [0, 3.1, 0], thickness: 0.54 })
  for (const side of [-1, 1]) lanterns.push(mine.localToWorld(new Vector3(2.25 * side, 2.6, 0.5)))
  const planks = place(buildBarricade(), x, y, YAW, propMat)
  return { setCaveOpen: (open) => void (planks.visible = !open) }
}
