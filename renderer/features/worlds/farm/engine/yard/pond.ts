import { Color, CapsuleGeometry, ConeGeometry, CylinderGeometry, Mesh } from 'three'
import { FARM_POND } from '#shared/world/farm/land/map.ts'
import { facetedSolid, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { STAGE_SCALE } from '../../../stage/space.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { mirroredSky } from '../../../stage/view/palette.ts'
import { makeWater } from '../../../stage/view/water.ts'

const POND_WATER_Y = -0.18
const RX = FARM_POND.rx * STAGE_SCALE
const RZ = FARM_POND.ry * STAGE_SCALE

/** Wider than the pond: its soft rim lies on the shore. */
const OVERLAP = 1.06

export function addPondWater({ keep, shared, scene, at3, onFrame }: StageKit): void {
  const sky = new Color()
  const water = makeWater({ keep }, shared, sky, RX * OVERLAP, RZ * OVERLAP)
  water.position.copy(at3(FARM_POND.x, FARM_POND.y)).setY(POND_WATER_Y)
  scene.add(water)
  onFrame(({ night }) => mirroredSky(sky, night))
}

/** A round leaf with a notch. */
const lilyPad = () => new CylinderGeometry(0.42, 0.42, 0.03, 12, 1, false, 0.3, 1.8 * Math.PI)

function lilyPads(r: () => number): ShapeBuilder {
  const pads = new ShapeBuilder()
  for (let pad = 0; pad < 16; pad++) {
    const angle = 2 * Math.PI * r()
    const out = 0.2 + 0.62 * r()
    const [x, z] = [RX * out * Math.cos(angle), RZ * out * Math.sin(angle)]
    pads.add(lilyPad().translate(x, 0, z), '#3fae46')
    if (pad % 3 === 0) pads.ball(0.1, x + 0.1, 0.08, z, '#ff8fc4')
  }
  return pads
}

function shore(r: () => number): ShapeBuilder {
  const rim = new ShapeBuilder()
  for (let item = 0; item < 40; item++) {
    const angle = (2 * Math.PI * item) / 40 + 0.2 * r()
    const x = RX * (1.02 + 0.12 * r()) * Math.cos(angle)
    const z = RZ * (1.02 + 0.12 * r()) * Math.sin(angle)
    if (item % 3 === 0) {
      rim.add(
        facetedSolid(0.28 + 0.2 * r(), 1)
          .scale(1.3, 0.7, 1)
          .translate(x, 0.05, z),
        '#a9aab0',
        0.3,
      )
      continue
    }
    for (let reed = 0; reed < 3; reed++) {
      const height = 0.9 + 0.6 * r()
      const [dx, dz] = [0.3 * (r() - 0.5), 0.3 * (r() - 0.5)]
      const blade = new ConeGeometry(0.04, height, 4).translate(x + dx, height / 2 - 0.15, z + dz)
      rim.add(blade, '#5a9a3a', 0.4)
    }
    rim.add(new CapsuleGeometry(0.05, 0.22, 3, 6).translate(x, 1, z), '#7a4a26')
  }
  return rim
}

/** Lily pads on the water, stones and reeds around it. */
export function addPondPlants({ keep, scene, at3, propMat, r }: StageKit): void {
  const middle = at3(FARM_POND.x, FARM_POND.y)
  const pads = new Mesh(keep(lilyPads(r).geometry()), propMat)
  pads.position.copy(middle).setY(POND_WATER_Y + 0.02)
  // After the water, which writes no depth.
  pads.renderOrder = 3
  const rim = new Mesh(keep(shore(r).geometry()), propMat)
  rim.position.copy(middle).setY(POND_WATER_Y + 0.1)
  scene.add(pads, rim)
}
