import { Color, DirectionalLight, Fog, HemisphereLight, type Scene } from 'three'
import { TOWER_RULES } from '#shared/party/tower-rules.ts'
import { between } from '../../../core/motion.ts'
import type { Scope } from '../../../core/scope.ts'
import { cloudTexture, glowTexture, gradientTexture } from '../../../core/textures.ts'
import { makeSprite, TURN } from '../../../core/models.ts'
import { onCircle } from './site.ts'

/** Whose smoke the camera is in. */
export type Smoke = 'none' | 'own' | 'other'

const SMOKE = { color: 0x9aa0a8, sight: 1.4, shieldedSight: 2.1 }

/** Sky, sun and clouds. Gives the function that lets smoke cover them. */
export function addSky(scene: Scene, scope: Scope): (smoke: Smoke, isShielded: boolean) => void {
  const sky = scope.keep(
    gradientTexture([
      [0, '#0a4fe0'],
      [0.35, '#2f8cff'],
      [0.7, '#7cc8ff'],
      [0.88, '#c4ecff'],
      [1, '#ffe2b8'],
    ]),
  )
  const grey = new Color(SMOKE.color)
  const fogs: Record<Smoke, Fog> = {
    none: new Fog(0x9fd8ff, 70, 210),
    own: new Fog(SMOKE.color, SMOKE.sight, SMOKE.sight / TOWER_RULES.SMOKE_OWN),
    other: new Fog(SMOKE.color, 0.1, SMOKE.sight),
  }

  const sun = new DirectionalLight(0xffe0a8, 2.7)
  sun.position.set(-18, 34, 14)
  sun.castShadow = true
  sun.shadow.mapSize.set(2048, 2048)
  Object.assign(sun.shadow, { bias: -0.0004, normalBias: 0.02 })
  Object.assign(sun.shadow.camera, { left: -28, right: 28, top: 28, bottom: -28, near: 1, far: 90 })
  scene.add(new HemisphereLight(0xcfe8ff, 0x4f7a2a, 0.95), sun)
  // At full strength the room light bleaches the grass, and the shadows that tell where a jump lands.
  scene.environmentIntensity = 0.3

  const disc = makeSprite(glowTexture(), 0xfff0a0, 44, false)
  disc.position.set(-60, 70, -90)
  const far = [disc]
  for (let left = 26; left > 0; left--) {
    const cloud = makeSprite(cloudTexture(), 0xffffff, between(16, 34), false)
    const [x, z] = onCircle(between(0, TURN), between(60, 120))
    cloud.position.set(x, between(-14, 38), z)
    cloud.scale.y /= 2
    far.push(cloud)
  }
  // Tone mapping would turn white clouds grey.
  for (const { material } of far) Object.assign(material, { fog: false, toneMapped: false })
  scene.add(...far)

  function setSmoke(smoke: Smoke, isShielded: boolean): void {
    fogs.other.far = isShielded ? SMOKE.shieldedSight : SMOKE.sight
    scene.fog = fogs[smoke]
    scene.background = smoke === 'other' ? grey : sky
    // Fog doesn't reach them, so they would show through the smoke.
    for (const sprite of far) sprite.visible = smoke !== 'other'
  }
  setSmoke('none', false)
  return setSmoke
}
