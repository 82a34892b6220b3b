import type { Facing, Walk, WalkerState } from '#shared/world/walking.ts'

/** Less than this to either side doesn't turn a pet round. */
const LEAST_ACROSS = 0.15

/** How a walker is seen by a camera that has turned by `yaw`. `wasLeft` holds where it neither goes left nor right. */
export function seenFacing(
  { tx, ty }: Pick<Walk, 'tx' | 'ty'>,
  { x, y, moving, left, up }: WalkerState,
  yaw: number,
  wasLeft: boolean,
): Facing {
  const dx = moving ? tx - x : left ? -1 : 1
  const dy = moving ? ty - y : up ? -1 : 0
  const across = dx * Math.cos(yaw) - dy * Math.sin(yaw)
  const down = dx * Math.sin(yaw) + dy * Math.cos(yaw)
  return { left: Math.abs(across) > LEAST_ACROSS ? across < 0 : wasLeft, up: down < -0.5 * Math.abs(across) }
}
