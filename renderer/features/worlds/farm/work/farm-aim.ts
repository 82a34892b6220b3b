import { useWorld } from '#features/pet/world/index.ts'
import { DEBRIS_KINDS, type DebrisPiece, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { HIT_TOOL_IDS, type HitToolId } from '#shared/world/farm/tools.ts'
import type { Point } from '#shared/world/geometry.ts'
import { aimAtPiece } from '../../screen/hand/aim-at-piece.ts'
import { heldItem } from '../../screen/hand/held-item.tsx'
import { isShiftHeld } from '../../screen/hand/use-hand.ts'
import type { WorldView } from '../../screen/view/world-view.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { aimAtField, aimToHelp, type FarmAim } from './aim.ts'

/** Without a mouse, one works on what lies so far ahead. */
const AHEAD = 11

/** What the user points at. */
export function groundPoint({ mouse, pointed, me, heading }: WorldView): Point | null {
  if (!me || useFarmScene.getState().place) return null
  if (mouse) return pointed()
  return { x: me.x + AHEAD * heading.x, y: me.y + AHEAD * heading.y }
}

export const isHitTool = (id: string | undefined): id is HitToolId => HIT_TOOL_IDS.some((tool) => tool === id)

export interface DebrisTarget {
  piece: DebrisPiece
  tool: HitToolId
  /** The tool can break it. */
  ok: boolean
}

function aimAtDebris({ me, heading }: WorldView, farm: FarmState, tool: HitToolId): DebrisTarget | null {
  const piece = me && aimAtPiece(FARM_DEBRIS, useFarm.getState().c, me, heading)
  if (!piece) return null
  const kind = DEBRIS_KINDS[piece.kind]
  return { piece, tool, ok: kind.tool === tool && farm.tools[tool] >= kind.tier }
}

export interface Aimed {
  field: FarmAim | null
  debris: DebrisTarget | null
}

/** What the next use of the hand would do, right now. */
export function aimOnFarm(view: WorldView): Aimed {
  const { s: farm, l: layout, ui, vis, sel } = useFarm.getState()
  const { me } = view
  if (!farm || !me || ui) return { field: null, debris: null }
  const ground = groundPoint(view)
  if (vis) {
    const mayHelp = useWorld.getState().room?.host?.perm === 'help'
    return { field: ground && mayHelp ? aimToHelp({ farm, layout, me, ground }) : null, debris: null }
  }
  const item = heldItem(farm, sel)?.id
  const isOutside = !useFarmScene.getState().place
  const debris = isOutside && isHitTool(item) ? aimAtDebris(view, farm, item) : null
  const hand = { farm, layout, me, item, isSingle: isShiftHeld(), atDebris: debris !== null }
  return { field: ground && aimAtField({ ...hand, ground }), debris }
}
