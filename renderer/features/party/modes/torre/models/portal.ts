import {
  BoxGeometry,
  CircleGeometry,
  Color,
  CylinderGeometry,
  DoubleSide,
  Group,
  type Mesh,
  type MeshBasicMaterial,
  type Object3D,
  ShaderMaterial,
  type Sprite,
  TorusGeometry,
} from 'three'
import { between, damp } from '../../../core/motion.ts'
import { glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addTick,
  addUnshadowed,
  around,
  flatMaterial,
  glossyMaterial,
  GLOWING,
  makeSprite,
  mergeAlike,
  QUARTER,
  roundedBox,
} from '../../../core/models.ts'
import { portalRingTexture } from './textures.ts'

const WAITING = { light: '#ff9a3d', dark: '#7c2d12', runes: '#ffc27a' }
const OPEN = { light: '#3dd6ff', dark: '#1e1b6b', runes: '#9ef0ff' }
/** A gate is so much taller than wide. */
const OVAL = 1.12

const VERTEX = /* glsl */ `
  varying vec2 vUv;
  void main() {
    vUv = uv;
    gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.);
  }`

const FRAGMENT = /* glsl */ `
  uniform float uTime, uOpen;
  uniform vec3 uA, uB;
  varying vec2 vUv;
  void main() {
    vec2 p = 2. * vUv - 1.;
    float r = length(p);
    if (r > 1.) discard;
    float angle = atan(p.y, p.x);
    float bands = .5 + .5 * sin(3. * angle + 5. / (r + .22) - 3.2 * uTime);
    float fine = .5 + .5 * sin(7. * angle + 14. / (r + .3) - 5. * uTime);
    float core = 1. - smoothstep(0., .42, r);
    float rim = smoothstep(.7, .97, r) * (1. - smoothstep(.97, 1., r));
    vec3 color = mix(mix(.35 * uB, uA, .75 * bands + .25 * fine), vec3(1.), .85 * core) + 1.6 * rim * uA;
    float alpha = max((.7 + .3 * bands) * (1. - smoothstep(.92, 1., r)), rim);
    gl_FragColor = vec4(color, alpha * (1. - smoothstep(uOpen - .08, uOpen + .02, r)));
  }`

/** `uOpen` is the opened radius, from 0 to 1. */
export const vortexMaterial = (light: string, dark: string): ShaderMaterial =>
  new ShaderMaterial({
    name: 'vortex',
    uniforms: {
      uTime: { value: between(0, 10) },
      uOpen: { value: 0 },
      uA: { value: new Color(light) },
      uB: { value: new Color(dark) },
    },
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
    transparent: true,
    depthWrite: false,
    side: DoubleSide,
  })

function buildRunes(
  count: number,
  shape: BoxGeometry,
  material: MeshBasicMaterial,
  [wide, tall, z]: number[],
): Group {
  const runes = new Group()
  for (const angle of around(count))
    addUnshadowed(runes, shape, material, wide * Math.cos(angle), tall * Math.sin(angle), z, 0, 0, angle)
  mergeAlike(runes)
  return runes
}

export function buildPortalWand(): Group {
  const frame = glossyMaterial('#2a2240', { metalness: 0.6, roughness: 0.3 })
  const runes = buildRunes(
    8,
    new BoxGeometry(0.014, 0.03, 0.012),
    flatMaterial('#c084fc'),
    [0.11, 0.11, 0.022],
  )
  const head = new Group().translateY(0.06).add(runes)
  addMesh(head, new TorusGeometry(0.11, 0.022, 14, 48), frame)
  const vortex = vortexMaterial(WAITING.light, WAITING.dark)
  vortex.uniforms.uOpen.value = 1
  addUnshadowed(head, new CircleGeometry(0.095, 48), vortex)
  const model = new Group().add(head)
  addMesh(model, roundedBox(0.05, 0.1, 0.05, 0.015), frame, 0, -0.08)
  addTick(model, (t) => {
    vortex.uniforms.uTime.value = t
    runes.rotation.z = 1.5 * t
    head.rotation.y = 0.25 * Math.sin(1.2 * t)
  })
  return model
}

interface GateData {
  /** It has its other end. */
  open: boolean
  vortex: ShaderMaterial
  parts: { runeM: MeshBasicMaterial; halo: Sprite; ground: Mesh & { material: MeshBasicMaterial } }
}

export function buildPortalGate(open: boolean): Group {
  const frame = glossyMaterial('#3a3150', { roughness: 0.55, clearcoat: 0.3, metalness: 0.2 })
  const runeM = flatMaterial('#ffffff')
  const runes = buildRunes(12, new BoxGeometry(0.08, 0.18, 0.04), runeM, [1, 1, 0.1])
  const halo = makeSprite(glowTexture(), WAITING.light, 3.6, true, 0.55)
  // Stretched as a whole, so that the turning runes stay on the oval ring.
  const oval = new Group().add(runes)
  oval.scale.y = OVAL
  addMesh(oval, new TorusGeometry(1, 0.12, 16, 64), frame)
  const vortex = vortexMaterial(WAITING.light, WAITING.dark)
  addUnshadowed(oval, new CircleGeometry(0.94, 64), vortex)

  const gate = new Group().add(new Group().translateY(1.15).add(oval, halo))
  addMesh(gate, new CylinderGeometry(0.55, 0.7, 0.14, 24), frame, 0, 0.07)
  const circles = flatMaterial(WAITING.light, { ...GLOWING, map: portalRingTexture() })
  const ground = addUnshadowed(gate, new CircleGeometry(1.25, 48), circles, 0, 0.03, 0, -QUARTER)
  const data = Object.assign(gate.userData, {
    open: false,
    vortex,
    parts: { runeM, halo, ground },
  }) as GateData
  setPortalOpen(gate, open)

  const { uOpen, uTime } = vortex.uniforms
  let growth = 0
  addTick(gate, (t, dt) => {
    growth = Math.min(1, growth + 1.8 * dt)
    uOpen.value = damp(uOpen.value, growth * (data.open ? 1 : 0.55 + 0.05 * Math.sin(9 * t)), 10, dt)
    uTime.value = t
    runes.rotation.z = (data.open ? 0.9 : 0.4) * t
    halo.material.opacity = (data.open ? 0.55 : 0.3) + 0.1 * Math.sin(5 * t)
    ground.rotation.z = -0.8 * t
    circles.opacity = 0.6 + 0.25 * Math.sin(4 * t)
  })
  return gate
}

export function setPortalOpen(gate: Object3D, open: boolean): void {
  const data = gate.userData as GateData
  if (data.open === open) return
  data.open = open
  const { light, dark, runes } = open ? OPEN : WAITING
  const { vortex, parts } = data
  vortex.uniforms.uA.value.set(light)
  vortex.uniforms.uB.value.set(dark)
  parts.runeM.color.set(runes)
  parts.halo.material.color.set(light)
  parts.ground.material.color.set(light)
}
