import { FARM_EXIT, FARM_TRAIL, HOUSE_PATH, OWL_SPOT } from '#shared/world/farm/land/map.ts'
import { between, distance } from '#shared/world/geometry.ts'
import { createOwlModel } from '../../../stage/shapes/owl.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import type { FarmController } from '../farm-controller.ts'

const SIZE = 1.35
const TURN = -0.25
const MAP_UNITS_PER_S = 42
const SHRINKS_IN_S = 0.6

/** From its spot down the path, through the gate and away. */
const WAY_OUT = [OWL_SPOT, ...HOUSE_PATH.slice(0, -1).reverse(), FARM_TRAIL[1], FARM_TRAIL[2], FARM_EXIT]

/** Sr. Coruja waits in the yard until he has said good-bye. */
export function addOwl({
  place,
  propMat,
  at3,
  onFrame,
}: StageKit): Pick<FarmController, 'setOwl' | 'owlLeave'> {
  const owl = place(createOwlModel(), OWL_SPOT.x, OWL_SPOT.y, TURN, propMat)
  const home = owl.position.clone()
  owl.scale.setScalar(SIZE)
  owl.visible = false
  let walk: { segment: number; gone: number; shrink: number } | null = null

  function walkOn(t: number, dt: number): void {
    if (!walk) return
    walk.gone += MAP_UNITS_PER_S * dt
    for (; walk.segment + 1 < WAY_OUT.length; walk.segment++) {
      const [from, to] = [WAY_OUT[walk.segment], WAY_OUT[walk.segment + 1]]
      const length = distance(from, to)
      if (walk.gone < length) {
        const { x, y } = between(from, to, walk.gone / length)
        owl.position.copy(at3(x, y, 0.12 * Math.abs(Math.sin(8 * t))))
        owl.rotation.set(0, Math.atan2(to.x - from.x, to.y - from.y), 0.1 * Math.sin(8 * t))
        return
      }
      walk.gone -= length
    }
    walk.shrink += dt / SHRINKS_IN_S
    owl.scale.setScalar(SIZE * Math.max(0, 1 - walk.shrink))
    if (walk.shrink < 1) return
    owl.visible = false
    walk = null
  }
  owl.rotation.order = 'YXZ'
  onFrame(({ t, dt }) => {
    if (walk) return walkOn(t, dt)
    if (!owl.visible) return
    owl.position.y = home.y + 0.04 * Math.abs(Math.sin(1.6 * t))
    owl.rotation.y = TURN + 0.18 * Math.sin(0.5 * t)
  })
  return {
    setOwl(show) {
      // Nobody calls it back from its way out.
      if (walk) return
      owl.visible = show
      owl.position.copy(home)
      owl.rotation.set(0, TURN, 0)
      owl.scale.setScalar(SIZE)
    },
    owlLeave() {
      if (owl.visible) walk ??= { segment: 0, gone: 0, shrink: 0 }
    },
  }
}
