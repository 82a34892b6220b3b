type NumberKey<Pose> = { [Key in keyof Pose]: Pose[Key] extends number ? Key : never }[keyof Pose]

/**
 * Moves a field toward `value` by the share `weight`. Later calls start from what earlier ones left, so an action
 * that fades in blends with what lies beneath.
 */
export function easeField<Pose extends object>(
  pose: Pose,
  key: NumberKey<Pose>,
  value: number,
  weight: number,
): void {
  const fields = pose as Record<typeof key, number>
  fields[key] += (value - fields[key]) * weight
}

interface LeggedPose<Leg> {
  legs: readonly Leg[]
}

export function easeLegField<Leg extends object>(
  pose: LeggedPose<Leg>,
  leg: number,
  key: NumberKey<Leg>,
  value: number,
  weight: number,
): void {
  easeField(pose.legs[leg], key, value, weight)
}

/** Both front legs to one value, both hind legs to another. */
export function easeLegs<Leg extends object>(
  pose: LeggedPose<Leg>,
  key: NumberKey<Leg>,
  front: number,
  hind: number,
  weight: number,
): void {
  for (let leg = 0; leg < 4; leg++) easeLegField(pose, leg, key, leg < 2 ? front : hind, weight)
}
