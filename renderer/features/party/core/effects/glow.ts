import { AdditiveBlending, type ColorRepresentation, type Object3D, Sprite, SpriteMaterial } from 'three'
import { glowTexture } from '../textures.ts'

/** A soft halo that no fog dims. */
export function addGlow(parent: Object3D, color: ColorRepresentation, size: number, opacity = 1): Sprite {
  const additive = { blending: AdditiveBlending, depthWrite: false, fog: false }
  const glow = new Sprite(new SpriteMaterial({ map: glowTexture(), color, opacity, ...additive }))
  glow.scale.setScalar(size)
  parent.add(glow)
  return glow
}
