/*
 * Sets up everything that disturbs or moves in the water and joins their controls into one object.
 * Rings and droplets are made first, since the lines, the water life and `splash` all need them.
 */
import type { LakeController } from '../../lake-controller.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { createDroplets } from './droplets.ts'
import { createLines } from './lines.ts'
import { createRings, type Ripple } from './rings.ts'
import { createRods } from './rods.ts'
import { addWaterLife } from './water-life.ts'

export interface Tackle extends Pick<LakeController, 'setRods' | 'setLines' | 'splash' | 'dry' | 'rodTip'> {
  ripple: Ripple
}

/** Rods, lines and bobbers, what they do to the water, and the fish below it. */
export function addTackle(kit: LakeKit): Tackle {
  const ripple = createRings(kit)
  const splash = createDroplets(kit)
  addWaterLife(kit, ripple)
  return {
    ripple,
    ...createRods(kit),
    ...createLines(kit, ripple, splash),
    splash(point, big = true) {
      const [x, z, { y }] = [toWorldX(point.x), toWorldZ(point.y), kit.surfaceAt(point)]
      // This calls the droplets' function from above, not the method itself: a method's name isn't
      // in scope in its own body.
      splash({ x, y, z }, big)
      ripple(x, z, { size: big ? 1.6 : 0.9, height: y })
    },
  }
}
