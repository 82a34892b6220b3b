import { type AreaId, onAreaFloor } from '#shared/world/area-map.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { petAreas } from '../../state/later-rooms.ts'
import { stopWalking, walkTo } from '../walking/actions.ts'
import { mapOf, myWalker, walkTime } from '../walking/store.ts'
import { useMoveKeys } from './use-move-keys.ts'

/** Steers the user's pet through an area; `turn` is the camera's yaw. Gives the stick's end of it. */
export const useAreaMovement = (area: AreaId, enabled: boolean, turn?: () => number) =>
  useMoveKeys({
    enabled,
    turn,
    me() {
      const mine = myWalker(area)
      return mine && walkerPosition(mine, walkTime())
    },
    isFloor(point) {
      const map = mapOf(area)
      return map !== undefined && onAreaFloor(map, point)
    },
    move: walkTo,
    stop: stopWalking,
    canRun: () => petAreas.get(area)?.loaded?.canRun?.() ?? false,
  }).setStick
