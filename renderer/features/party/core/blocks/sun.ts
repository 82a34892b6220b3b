import { type ColorRepresentation, DirectionalLight, type Vector3Tuple } from 'three'

/** It shines at the origin, and its shadows cover `reach` metres to each side of it. */
export function makeSun(
  color: ColorRepresentation,
  intensity: number,
  position: Vector3Tuple,
  reach: number,
): DirectionalLight {
  const sun = new DirectionalLight(color, intensity)
  sun.position.set(...position)
  sun.castShadow = true
  sun.shadow.mapSize.set(2048, 2048)
  Object.assign(sun.shadow, { bias: -0.0004, normalBias: 0.03 })
  const far = sun.position.length() + 2 * reach
  Object.assign(sun.shadow.camera, { left: -reach, right: reach, top: reach, bottom: -reach, near: 1, far })
  return sun
}
