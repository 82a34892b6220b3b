/*
 * Shows sprinklers and seeders as instanced layers, two for each device, so that a sprinkler's
 * base can rest while its head turns. The setters fill the layers, and the frame callback then
 * rewrites the matrices of the heads alone. Both sides share the list of sprinklers, whose order
 * has to match the slots.
 */
import { Matrix4 } from 'three'
import { gridCornerPoint, tileCenter } from '#shared/world/farm/land/grid.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import type { FarmController, ShownSprinkler } from '../farm-controller.ts'
import { pinHead, pinStem, sprinklerBase, sprinklerHead } from './fittings.ts'
import { createLayer } from './layer.ts'

const MOST_SPRINKLERS = 64
const MOST_PINS = 160

/** What works on the field by itself: sprinklers and automatic seeders. */
export function addDevices(kit: StageKit): Pick<FarmController, 'setSprinklers' | 'setPins'> {
  const layer = (shape: typeof pinStem, most: number) =>
    createLayer(kit, shape().geometry(), kit.propMat, most)
  const bases = layer(sprinklerBase, MOST_SPRINKLERS)
  const heads = layer(sprinklerHead, MOST_SPRINKLERS)
  const stems = layer(pinStem, MOST_PINS)
  const caps = layer(pinHead, MOST_PINS)
  let spinning: readonly ShownSprinkler[] = []
  const matrix = new Matrix4()

  kit.onFrame(({ t }) => {
    if (!heads.mesh.visible) return
    for (let slot = 0; slot < heads.mesh.count; slot++) {
      heads.mesh.getMatrixAt(slot, matrix)
      // Elements 12 to 14 hold the position. They are read first because `makeRotationY`
      // overwrites the whole matrix.
      const [x, y, z] = matrix.elements.slice(12)
      // The slot is added as an angle so that neighbours do not turn in step: at t = 1, a good one
      // in slot 2 stands at 3 + 2 = 5 radians.
      matrix.makeRotationY(t * (spinning[slot].good ? 3 : 2) + slot).setPosition(x, y, z)
      heads.mesh.setMatrixAt(slot, matrix)
    }
    const { instanceMatrix } = heads.mesh
    // While another scene is drawn, they would pile up.
    instanceMatrix.clearUpdateRanges()
    // A matrix has 16 numbers, so this uploads just the slots in use.
    instanceMatrix.addUpdateRange(0, 16 * heads.mesh.count)
    instanceMatrix.needsUpdate = true
  })

  return {
    setSprinklers(sprinklers) {
      spinning = sprinklers
      const places = sprinklers.map(({ tile }) => ({ at: tileCenter(tile) }))
      bases.show(places)
      heads.show(places.map((place, i) => ({ ...place, tint: sprinklers[i].good ? '#ffd23f' : '#c9d6e3' })))
    },
    setPins(pins) {
      const places = pins.map(({ v }) => ({ at: gridCornerPoint(v) }))
      stems.show(places)
      caps.show(places.map((place, i) => ({ ...place, tint: pins[i].full ? '#d9a23a' : '#8a8f94' })))
    },
  }
}
