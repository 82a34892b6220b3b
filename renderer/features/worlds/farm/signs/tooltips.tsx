import { useRef } from 'react'
import { chestNameOf } from '#shared/world/farm/chest-name.ts'
import { chestSpots, nearestChest } from '#shared/world/farm/land/footprints.ts'
import { tileCenter } from '#shared/world/farm/land/grid.ts'
import { useFeedback } from '../../screen/view/feedback.ts'
import {
  moveThere,
  type Spot,
  useAnchor,
  useWorldView,
  type WorldView,
} from '../../screen/view/world-view.ts'
import { useFarm } from '../../stores/farm.ts'
import { fieldTileAt, setOf } from '../work/aim.ts'
import { groundPoint } from '../work/farm-aim.ts'
import { areSeedsInPack, HOW_TO_PLANT } from '../work/seeds-at-hand.ts'
import { cropTipLines } from './crop-tip.ts'

/** Under the mouse, or right ahead of the pet. */
interface Tip extends Spot {
  lines: readonly string[]
  state: 'ripe' | 'grow' | 'dry' | 'chest'
}

function plantTip(view: WorldView): Tip | false {
  const { s: farm, l: layout } = useFarm.getState()
  const ground = farm && groundPoint(view)
  const tile = ground ? fieldTileAt(layout, ground) : -1
  if (!farm || tile < 0) return false
  const crop = farm.crops[tile]
  if (!crop) {
    const needsSeed = setOf(farm.tilled).has(tile) && areSeedsInPack(farm)
    return needsSeed && { at: tileCenter(tile), lift: 1.1, lines: [HOW_TO_PLANT], state: 'grow' }
  }
  const isWet = setOf(farm.wet).has(tile)
  const state = crop.ripe ? 'ripe' : isWet ? 'grow' : 'dry'
  return { at: tileCenter(tile), lift: 1.1, lines: cropTipLines(crop, isWet), state }
}

const CHEST_TIP_REACH = 12

function chestTip(view: WorldView): Tip | false {
  const { s: farm, l: layout } = useFarm.getState()
  const ground = farm && view.mouse && groundPoint(view)
  const chest = ground ? nearestChest(ground, layout.builds, CHEST_TIP_REACH) : -1
  const name = farm && chest >= 0 && chestNameOf(farm, chest)
  return name
    ? {
        at: chestSpots(layout.builds).find(({ c }) => c === chest)!,
        lift: 2.3,
        lines: [name],
        state: 'chest',
      }
    : false
}

function write(box: HTMLElement, { lines, state }: Tip): void {
  const text = lines.join('\n')
  if (box.textContent !== text) box.textContent = text
  if (box.dataset.state !== state) box.dataset.state = state
}

/** It follows the mouse, so what it says is written without React. */
function Tooltip({ tip }: { tip: (view: WorldView) => Tip | false }) {
  const view = useWorldView()
  const shown = useRef<Tip | false>(false)
  const ref = useAnchor<HTMLDivElement>(
    // It would cover what the user is told.
    () => (shown.current = !useFeedback.getState().hint && tip(view)),
    (element, point) => {
      if (shown.current) write(element.firstElementChild as HTMLElement, shown.current)
      moveThere(element, point)
    },
  )
  return (
    <div ref={ref} className="world-anchor">
      <p className="farm-tip" />
    </div>
  )
}

export const FarmTooltips = () => (
  <>
    <Tooltip tip={plantTip} />
    <Tooltip tip={chestTip} />
  </>
)
