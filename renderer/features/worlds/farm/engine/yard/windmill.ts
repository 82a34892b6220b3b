/*
 * Builds the farm's windmill as two shapes: a still tower, and a separate mesh of four sails that
 * hangs on it. The tower is placed on the map first and turned to the clearing, and the sails then
 * follow its position and turn as its child. A frame callback spins them about their own hub.
 */
import { ConeGeometry, Mesh } from 'three'
import { FARM_CLEARING, FARM_WINDMILL } from '#shared/world/farm/land/map.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'

const AXLE = '#6a4426'

const buildTower = () =>
  new ShapeBuilder()
    .cyl(1.35, 2.3, 10, 0, 5, 0, '#f6eedf', { seg: 12 })
    .cyl(1.4, 1.4, 0.3, 0, 7.2, 0, '#c8402f', { seg: 12 })
    .add(new ConeGeometry(1.95, 2.6, 12).translate(0, 11.3, 0), '#d0402f')
    .box(1, 1.8, 0.2, 0, 0.9, 2.2, '#8b4a26')
    .box(0.7, 0.8, 0.12, 0, 6.2, 1.62, '#7fb4d6')
    .cyl(0.3, 0.3, 1.2, 0, 10.2, 1.4, AXLE, { rx: Math.PI / 2 })

function buildSails(): ShapeBuilder {
  const sails = new ShapeBuilder()
  for (let quarter = 0; quarter < 4; quarter++) {
    const arm = new ShapeBuilder()
      .box(1, 6.4, 0.08, 0.35, 3.7, 0, '#f4e9d4')
      .box(0.12, 6.6, 0.12, -0.12, 3.6, 0.05, '#9a6436')
    for (let batten = 1; batten < 6; batten++)
      arm.box(1, 0.06, 0.1, 0.35, 0.8 + 1.05 * batten, 0.05, '#b98a5a')
    // An arm is built pointing up from the origin, with battens from 1.85 to 6.05, then turned by
    // 0, 90, 180 or 270 degrees. The turn is about the origin, so the hub must stay there.
    sails.parts.push(...arm.parts.map((part) => part.rotateZ((quarter * Math.PI) / 2)))
  }
  return sails.ball(0.4, 0, 0, 0, AXLE)
}

/** On its hill, with its sails toward the clearing. */
export function addWindmill({ place, keep, shadowy, structMat, onFrame }: StageKit): void {
  const { x, y } = FARM_WINDMILL
  const mill = place(buildTower(), x, y, Math.atan2(FARM_CLEARING.x - x, FARM_CLEARING.y - y))
  mill.position.y -= 0.3
  const sails = shadowy(new Mesh(keep(buildSails().geometry()), structMat))
  // The axle is 1.2 long around z 1.4 and ends at 2.0, so the hub sits just beyond its tip, at the
  // same height of 10.2.
  sails.position.set(0, 10.2, 2.05)
  mill.add(sails)
  // The angle comes from the time itself, not from a sum over frames, so a slow frame rate doesn't
  // slow the sails.
  onFrame(({ t }) => void (sails.rotation.z = 0.6 * t))
}
