/*
 * Puts a flame or a lit lantern, each with a glow around it, at every place given, and poles under
 * the flames. Flames come first in the joint list of lamps, and a lamp's index there also sets the
 * phase of its flicker. Each frame changes only scales and one shared opacity; the places also go
 * to lightNearest, which handles the real lights.
 */
import {
  BoxGeometry,
  ConeGeometry,
  CylinderGeometry,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  Sprite,
  SpriteMaterial,
  type Vector3,
} from 'three'
import { GLOWING, lightNearest, paintGlow } from '../../../stage/view/lamps.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addPieces } from './pieces.ts'
import { shiningPaint } from './sign.ts'

export interface LampPlaces {
  /** Where torches stand. */
  torches: readonly Vector3[]
  /** Where lanterns hang. */
  lanterns: readonly Vector3[]
}

/** All flicker and glow; the few real lights go to those around the pet. */
export function addLamps(kit: LakeKit, { torches, lanterns }: LampPlaces): void {
  const { scene, keep, onFrame } = kit
  const pole = new CylinderGeometry(0.05, 0.07, 1.8, 6).translate(0, 0.9, 0)
  const wood = keep(new MeshLambertMaterial({ name: 'torch', color: '#6b4a2a' }))
  addPieces(
    kit,
    pole,
    wood,
    torches.map(({ x, y, z }) => ({ at: [x, y, z] })),
  )

  const flame = keep(new ConeGeometry(0.11, 0.34, 6).translate(0, -0.02, 0))
  const fire = keep(new MeshBasicMaterial({ name: 'flame', color: '#ffb347' }))
  const box = keep(new BoxGeometry(0.26, 0.34, 0.26))
  const glass = shiningPaint(kit, { name: 'lantern', emissive: '#ffd98a' })
  const map = keep(
    paintGlow([
      [0, 'rgba(255,220,150,1)'],
      [0.3, 'rgba(255,150,60,0.5)'],
      [1, 'rgba(255,120,40,0)'],
    ]),
  )
  const shine = keep(new SpriteMaterial({ name: 'glow', ...GLOWING, map, color: '#ffb36b' }))

  // The pole ends at 1.8 and the flame reaches 0.19 below its own middle, so at 2 it starts right
  // over the pole.
  const flames = torches.map((foot) => foot.clone().setY(foot.y + 2))
  const lamps = [...flames, ...lanterns].map((at, index) => {
    const light = index < flames.length ? new Mesh(flame, fire) : new Mesh(box, glass)
    const glow = new Sprite(shine)
    light.position.copy(at)
    glow.position.copy(at)
    // After the water, which would cover it.
    glow.renderOrder = 3
    scene.add(light, glow)
    return { at, light, glow }
  })
  onFrame(({ t, night }) => {
    // One material serves all glows, so this is set once and not per lamp.
    shine.opacity = 0.55 + 0.35 * night
    lamps.forEach(({ light, glow }, k) => {
      // Between 0.69 and 1.01. The two waves run at different speeds, and k shifts them so that
      // neighbours do not flicker in step.
      const flicker = 0.85 + 0.1 * Math.sin(11 * t + 1.7 * k) + 0.06 * Math.sin(23 * t + k)
      light.scale.y = flicker
      glow.scale.setScalar((1.4 + 1.4 * night) * flicker)
    })
  })
  lightNearest(
    kit,
    lamps.map(({ at }) => at),
    { color: '#ffb46b', range: 12, decay: 1.7, intensity: [0.5, 3.1], flicker: 0.1 },
  )
}
