import {
  AdditiveBlending,
  BoxGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  DirectionalLight,
  DoubleSide,
  Fog,
  Group,
  HemisphereLight,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  type Scene,
  TorusGeometry,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { FLOOR_HALF } from '#shared/party/floor-rules.ts'
import { addGlow } from '../../core/effects/glow.ts'
import { gradientTexture } from '../../core/textures.ts'
import { addShaded } from '../../core/scenery.ts'

const NIGHT = 0x07060d
const LASER_COLORS = [0xff2a4d, 0x2f7bff, 0x22d65c, 0xffd60a, 0xa855ff, 0xff8a00]

/** All that stands around the tiles. Gives the light cones. */
export function buildStage(scene: Scene, shadows: boolean): Mesh[] {
  scene.background = new Color(NIGHT)
  scene.fog = new Fog(NIGHT, 26, 60)
  scene.environmentIntensity = 0.3
  const key = new DirectionalLight(0xffffff, 1.1)
  key.position.set(-6, 14, 8)
  key.castShadow = shadows
  key.shadow.mapSize.setScalar(1024)
  key.shadow.normalBias = 0.03
  Object.assign(key.shadow.camera, { left: -10, right: 10, top: 10, bottom: -10 })
  scene.add(key, new HemisphereLight(0xb9a2ff, 0x1a1030, 0.55))

  addFrame(scene)
  const abyss = new PlaneGeometry(80, 80).rotateX(-Math.PI / 2)
  addShaded(scene, abyss, new MeshBasicMaterial({ color: NIGHT }), 0, -18, 0)
  addGlow(scene, 0x8a3dff, 40, 0.5).position.y = -10
  addSpeakers(scene)
  return addLasers(scene)
}

function addFrame(scene: Scene): void {
  const length = 2 * FLOOR_HALF + 0.5
  const bar = new BoxGeometry(length, 0.4, 0.25)
  const strip = new BoxGeometry(length - 0.16, 0.04, 0.09)
  const metal = new MeshStandardMaterial({ color: 0x4a4660, metalness: 0.85, roughness: 0.35 })
  const neon = new MeshBasicMaterial({ color: 0xff3df0, toneMapped: false })
  for (let side = 0; side < 4; side++) {
    const edge = new Group().rotateY((side * Math.PI) / 2)
    addShaded(edge, bar, metal, 0, -0.25, FLOOR_HALF + 0.125)
    addShaded(edge, strip, neon, 0, -0.03, FLOOR_HALF + 0.125)
    scene.add(edge)
  }
}

function addSpeakers(scene: Scene): void {
  const box = new RoundedBoxGeometry(1.6, 3, 1.4, 3, 0.12)
  const cone = new CylinderGeometry(0.14, 0.48, 0.12, 24).rotateX(Math.PI / 2)
  const rim = new TorusGeometry(0.5, 0.045, 8, 28)
  const casing = new MeshStandardMaterial({ color: 0x35304a, roughness: 0.6 })
  const paper = new MeshStandardMaterial({ color: 0x0d0b14, roughness: 0.4 })
  const chrome = new MeshStandardMaterial({ color: 0xb9a2ff, emissive: 0x4a22b0, roughness: 0.3 })
  for (const side of [-1, 1]) {
    const stack = new Group().rotateY(-0.45 * side)
    stack.position.set(side * (FLOOR_HALF + 2.2), 0, -FLOOR_HALF)
    addShaded(stack, box, casing, 0, 1, 0)
    for (const height of [1.6, 0.4]) {
      addShaded(stack, cone, paper, 0, height, 0.74)
      addShaded(stack, rim, chrome, 0, height, 0.72)
    }
    scene.add(stack)
  }
}

function addLasers(scene: Scene): Mesh[] {
  // They swing about their tips.
  const cone = new ConeGeometry(1.4, 22, 20, 1, true).translate(0, -11, 0)
  const map = gradientTexture([
    [0.6, '#fff'],
    [1, '#000'],
  ])
  return LASER_COLORS.map((color, index) => {
    const light = new MeshBasicMaterial({
      ...{ color, map, opacity: 0.07, transparent: true, blending: AdditiveBlending, depthWrite: false },
      ...{ side: DoubleSide, forceSinglePass: true, fog: false, toneMapped: false },
    })
    return addShaded(scene, cone, light, -10 + 4 * index, 12, -FLOOR_HALF - 6)
  })
}

export function swayLasers(lasers: Mesh[], angle: number): void {
  for (let index = 0; index < lasers.length; index++) {
    const phase = 1.3 * index
    lasers[index].rotation.set(
      0.35 + 0.2 * Math.cos(0.6 * angle + phase),
      0,
      0.5 * Math.sin(0.8 * angle + phase),
    )
  }
}
