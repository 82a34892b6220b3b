import {
  BoxGeometry,
  BufferGeometry,
  CylinderGeometry,
  DirectionalLight,
  Fog,
  HemisphereLight,
  MeshBasicMaterial,
  MeshStandardMaterial,
  PlaneGeometry,
  Points,
  PointsMaterial,
  type Scene,
  SphereGeometry,
  Vector3,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { BRIDGE_FINISH_Z, BRIDGE_HALF_W, BRIDGE_LEN, BRIDGE_RULES } from '#shared/party/levels/bridge.ts'
import { addGlow } from '../../core/effects/glow.ts'
import { between } from '../../core/motion.ts'
import { gradientTexture } from '../../core/textures.ts'
import { addShaded, signTexture } from '../../core/scenery.ts'

const { START_D, END_D } = BRIDGE_RULES
const PAD_WIDTH = 2 * BRIDGE_HALF_W + 1.2
const MIDDLE_Z = BRIDGE_LEN / 2
const SIDES = [-1, 1]

/** All but the bridge: the night, the two pads and the finish. */
export function buildWorld(scene: Scene, shadows: boolean): void {
  scene.background = gradientTexture([
    [0, '#05031a'],
    [0.55, '#1c1050'],
    [1, '#3d1a6e'],
  ])
  scene.fog = new Fog(0x140a33, 30, 95)
  scene.environmentIntensity = 0.25
  const key = new DirectionalLight(0xffe2c0, 1.7)
  key.position.set(-8, 18, -6)
  key.target.position.z = MIDDLE_Z
  key.castShadow = shadows
  key.shadow.mapSize.setScalar(1024)
  key.shadow.normalBias = 0.06
  Object.assign(key.shadow.camera, { left: -20, right: 20, top: 30, bottom: -30 })
  scene.add(key, key.target, new HemisphereLight(0xb9a2ff, 0x2a1850, 0.9))

  addStars(scene)
  addGlow(scene, 0x8a3dff, 70, 0.4).position.set(0, -22, MIDDLE_Z + 16)
  addPad(scene, 0, -START_D, 0x7cf7ff)
  addPad(scene, BRIDGE_LEN, END_D, 0xffe066)
  addFinish(scene)
}

function addStars(scene: Scene): void {
  const places = Array.from({ length: 700 }, () =>
    new Vector3().setFromCylindricalCoords(between(60, 120), between(0, 2 * Math.PI), between(-30, 60)),
  )
  const light = new PointsMaterial({ size: 0.45, fog: false, toneMapped: false })
  scene.add(new Points(new BufferGeometry().setFromPoints(places), light).translateZ(MIDDLE_Z))
}

const flagstones = (depth: number) =>
  canvasTexture(
    128,
    128,
    (pen) => {
      pen.fillStyle = '#6c6488'
      pen.fillRect(0, 0, 128, 128)
      for (let speck = 0; speck < 160; speck++) {
        pen.fillStyle = speck % 2 ? 'rgba(255,255,255,.05)' : 'rgba(20,10,40,.08)'
        pen.fillRect(between(0, 128), between(0, 128), between(2, 9), between(2, 9))
      }
      pen.strokeStyle = '#4a4266'
      pen.lineWidth = 4
      pen.strokeRect(0, 0, 128, 128)
    },
    [12, Math.round(depth / 1.5)],
  )

/** It reaches from its edge at the abyss so far along z. */
function addPad(scene: Scene, edgeZ: number, reach: number, lightColor: number): void {
  const depth = Math.abs(reach)
  const inward = Math.sign(reach)
  const stone = new MeshStandardMaterial({ map: flagstones(depth), roughness: 0.9 })
  const gold = new MeshStandardMaterial({
    color: 0xffc23d,
    emissive: 0x3a2400,
    metalness: 0.6,
    roughness: 0.35,
  })
  const light = new MeshBasicMaterial({ color: lightColor, toneMapped: false })
  addShaded(scene, new BoxGeometry(PAD_WIDTH, 2.4, depth), stone, 0, -1.2, edgeZ + reach / 2)
  addShaded(scene, new BoxGeometry(PAD_WIDTH + 0.04, 0.14, 0.24), gold, 0, -0.03, edgeZ + 0.1 * inward)
  const [post, ball] = [new CylinderGeometry(0.09, 0.13, 1.3, 10), new SphereGeometry(0.22, 14, 10)]
  for (const side of SIDES)
    for (const z of [edgeZ + 0.3 * inward, edgeZ + reach - 0.3 * inward]) {
      const x = side * (PAD_WIDTH / 2 - 0.3)
      addShaded(scene, post, gold, x, 0.65, z).castShadow = true
      addGlow(addShaded(scene, ball, light, x, 1.45, z), lightColor, 1.8, 0.6)
    }
}

function addFinish(scene: Scene): void {
  const checks = canvasTexture(
    64,
    64,
    (pen) => {
      pen.fillStyle = '#fff'
      pen.fillRect(0, 0, 64, 64)
      pen.fillStyle = '#17122b'
      for (const corner of [0, 32]) pen.fillRect(corner, corner, 32, 32)
    },
    [17, 1],
  )
  const line = new PlaneGeometry(2 * BRIDGE_HALF_W, 1).rotateX(-Math.PI / 2)
  addShaded(scene, line, new MeshStandardMaterial({ map: checks }), 0, 0.02, BRIDGE_FINISH_Z)

  const pink = new MeshStandardMaterial({ color: 0xff4fa8, emissive: 0x5a0f38, roughness: 0.4 })
  const pillar = new CylinderGeometry(0.26, 0.32, 4.6, 14)
  const span = BRIDGE_HALF_W + 0.2
  for (const side of SIDES)
    addShaded(scene, pillar, pink, side * span, 2.3, BRIDGE_FINISH_Z).castShadow = true
  addShaded(scene, new BoxGeometry(2 * span + 0.9, 0.5, 0.5), pink, 0, 4.7, BRIDGE_FINISH_Z).castShadow = true
  const map = signTexture('CHEGADA', 128, '#24104a', '#ffe14d')
  const sign = new MeshBasicMaterial({ map, toneMapped: false, fog: false })
  addShaded(scene, new PlaneGeometry(6.4, 1.6), sign, 0, 4.7, BRIDGE_FINISH_Z - 0.27).rotateY(Math.PI)
}
