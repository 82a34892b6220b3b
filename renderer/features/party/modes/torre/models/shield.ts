import {
  type BufferGeometry,
  Color,
  CylinderGeometry,
  Group,
  Mesh,
  OctahedronGeometry,
  ShaderMaterial,
  SphereGeometry,
  TorusGeometry,
} from 'three'
import { glowTexture } from '../../../core/textures.ts'
import {
  addMesh,
  addTick,
  flatMaterial,
  glossyMaterial,
  GLOWING,
  makeSprite,
  QUARTER,
} from '../../../core/models.ts'
import { towerHexTexture } from './textures.ts'

const CYAN = '#4fe8ff'
const FLASH_DECAY = 2.5

export function buildShield(): Group {
  const glow = makeSprite(glowTexture(), CYAN, 0.35, true, 0.6)
  glow.position.set(0, 0.02, 0.02)
  const model = new Group().add(glow)
  const back = glossyMaterial('#1e3a5f')
  const faces = [back, flatMaterial('#ffffff', { map: towerHexTexture() }), back]
  addMesh(model, new CylinderGeometry(0.13, 0.13, 0.025, 48), faces, 0, 0.02, 0, QUARTER)
  const chrome = glossyMaterial('#dfe6f2', { metalness: 0.95, roughness: 0.2 })
  addMesh(model, new TorusGeometry(0.13, 0.018, 12, 48), chrome, 0, 0.02)
  const crystal = glossyMaterial('#7cf7ff', { emissive: '#2fd8ff', emissiveIntensity: 1.2, roughness: 0.05 })
  const gem = addMesh(model, new OctahedronGeometry(0.035), crystal, 0, 0.02, 0.03)
  addTick(model, (t) => {
    gem.rotation.z = 2 * t
    glow.material.opacity = 0.4 + 0.2 * Math.sin(4 * t)
  })
  return model
}

const VERTEX = /* glsl */ `
  varying vec2 vUv;
  varying vec3 vNormal, vToEye;
  void main() {
    vec4 seen = modelViewMatrix * vec4(position, 1.);
    vUv = uv;
    vNormal = normalMatrix * normal;
    vToEye = -seen.xyz;
    gl_Position = projectionMatrix * seen;
  }`

const FRAGMENT = /* glsl */ `
  uniform float uTime, uHit;
  uniform vec3 uColor;
  varying vec2 vUv;
  varying vec3 vNormal, vToEye;
  const vec2 CELL = vec2(1., 1.732);
  void main() {
    float rim = pow(max(0., 1. - abs(dot(normalize(vNormal), normalize(vToEye)))), 2.2);
    vec2 grid = vUv * vec2(22., 11.);
    vec2 even = mod(grid, CELL) - CELL / 2.;
    vec2 odd = mod(grid - CELL / 2., CELL) - CELL / 2.;
    vec2 offCentre = abs(dot(even, even) < dot(odd, odd) ? even : odd);
    float line = smoothstep(.4, .48, max(dot(offCentre, normalize(CELL)), offCentre.x));
    float scan = 1. - smoothstep(0., .06, abs(fract(1.5 * vUv.y - .45 * uTime) - .5));
    float alpha = clamp(.95 * rim + line * (.18 + .6 * rim) + .25 * scan + .05 + .6 * uHit, 0., 1.);
    gl_FragColor = vec4(uColor * (.6 + 1.4 * rim) + .25 * line + .3 * scan + uHit, alpha);
  }`

export type ShieldBubble = Mesh<BufferGeometry, ShaderMaterial>

export function buildShieldBubble(): ShieldBubble {
  const uniforms = { uTime: { value: 0 }, uColor: { value: new Color(CYAN) }, uHit: { value: 0 } }
  const skin = new ShaderMaterial({
    ...GLOWING,
    name: 'bubble',
    uniforms,
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
  })
  const bubble = new Mesh(new SphereGeometry(1.05, 40, 28), skin)
  addTick(bubble, (t, dt) => {
    uniforms.uTime.value = t
    uniforms.uHit.value = Math.max(0, uniforms.uHit.value - FLASH_DECAY * dt)
  })
  return bubble
}

/** It has blocked a hit. */
export function flashShield({ material }: ShieldBubble): void {
  material.uniforms.uHit.value = 1
}
