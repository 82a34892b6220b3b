import {
  BackSide,
  BufferGeometry,
  CircleGeometry,
  type Color,
  Float32BufferAttribute,
  IcosahedronGeometry,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  Points,
  PointsMaterial,
  ShaderMaterial,
  SphereGeometry,
  type Vector3,
} from 'three'
import type { Surface } from '#core/graphics/surface.ts'
import { mergeShapes, prepGeometry } from '../shapes/shape-builder.ts'

type Keep = Surface['keep']

export interface SkyLook {
  radius: number
  /** Below 1 the zenith's colour reaches far down. */
  rise: number
  /** Up to this height the sky still blends into the fog; 0 for a sky without. */
  haze: number
  glow: readonly [red: number, green: number, blue: number]
  /** How narrow and how strong: the sun's halo, and its disc. */
  halo: readonly [power: number, strength: number]
  disc: readonly [power: number, strength: number]
}

/** They are read at each frame: change them in place. */
export interface SkyColors {
  top: Color
  horizon: Color
  fog: Color
  /** Where the light comes from. */
  sun: Vector3
}

const SKY_VERTEX = `
varying vec3 vDirection;
void main() {
  vDirection = position;
  gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
}`

const SKY_FRAGMENT = `
uniform vec3 uTop;
uniform vec3 uHorizon;
uniform vec3 uFog;
uniform vec3 uSun;
uniform float uNight;
uniform float uRise;
uniform float uHaze;
uniform vec3 uGlow;
uniform vec4 uShine;
varying vec3 vDirection;
void main() {
  vec3 direction = normalize(vDirection);
  vec3 color = mix(uHorizon, uTop, pow(clamp(direction.y, 0.0, 1.0), uRise));
  if (uHaze > 0.0) color = mix(uFog, color, smoothstep(0.0, uHaze, direction.y));
  float toSun = max(dot(direction, uSun), 0.0);
  color += uGlow * (pow(toSun, uShine.x) * uShine.y + pow(toSun, uShine.z) * uShine.w) * (1.0 - uNight);
  gl_FragColor = vec4(color, 1.0);
  #include <tonemapping_fragment>
  #include <colorspace_fragment>
}`

/** It has to be kept around the camera. */
export function makeSky(keep: Keep, look: SkyLook, colors: SkyColors, night: { value: number }): Mesh {
  const material = new ShaderMaterial({
    name: 'sky',
    vertexShader: SKY_VERTEX,
    fragmentShader: SKY_FRAGMENT,
    uniforms: {
      uTop: { value: colors.top },
      uHorizon: { value: colors.horizon },
      uFog: { value: colors.fog },
      uSun: { value: colors.sun },
      uNight: night,
      uRise: { value: look.rise },
      uHaze: { value: look.haze },
      uGlow: { value: look.glow },
      uShine: { value: [...look.halo, ...look.disc] },
    },
    side: BackSide,
    depthWrite: false,
  })
  const sky = new Mesh(keep(new SphereGeometry(look.radius, 32, 16)), keep(material))
  sky.renderOrder = -2
  sky.frustumCulled = false
  return sky
}

export interface StarsLook {
  count: number
  radius: number
  /** The lowest and the highest, as sines of their height. */
  from: number
  to: number
  /** In pixels. */
  size: number
}

/** They and the moon begin invisible: the night gives them their opacity. */
export function makeStars(
  keep: Keep,
  random: () => number,
  look: StarsLook,
): Points<BufferGeometry, PointsMaterial> {
  const places: number[] = []
  for (let star = 0; star < look.count; star++) {
    const angle = random() * 2 * Math.PI
    const height = look.from + random() * (look.to - look.from)
    const across = Math.sqrt(1 - height * height)
    places.push(Math.cos(angle) * across, height, Math.sin(angle) * across)
  }
  const geometry = keep(new BufferGeometry())
  geometry
    .setAttribute('position', new Float32BufferAttribute(places, 3))
    .scale(look.radius, look.radius, look.radius)
  const material = new PointsMaterial({
    size: look.size,
    sizeAttenuation: false,
    transparent: true,
    opacity: 0,
    depthWrite: false,
    fog: false,
  })
  const stars = new Points(geometry, keep(material))
  stars.renderOrder = -1
  stars.frustumCulled = false
  return stars
}

export function makeMoon(keep: Keep, radius: number, color: string): Mesh<CircleGeometry, MeshBasicMaterial> {
  const material = new MeshBasicMaterial({
    color,
    transparent: true,
    opacity: 0,
    depthWrite: false,
    fog: false,
  })
  const moon = new Mesh(keep(new CircleGeometry(radius, 32)), keep(material))
  moon.renderOrder = -1
  return moon
}

type Spread = readonly [from: number, width: number]

export interface CloudsLook {
  count: number
  opacity: number
  puff: Spread
  /** Between two puffs. */
  step: number
  /** Their height, as a share of their width. */
  flat: number
  /** How far the puffs stray upward. */
  heap: number
  x: Spread
  y: Spread
  z: Spread
}

export function makeClouds(keep: Keep, random: () => number, look: CloudsLook): Mesh[] {
  const material = keep(
    new MeshLambertMaterial({
      name: 'clouds',
      emissive: '#ffffff',
      emissiveIntensity: 0.18,
      transparent: true,
      opacity: look.opacity,
    }),
  )
  const within = ([from, width]: Spread) => from + random() * width
  return Array.from({ length: look.count }, () => {
    const count = 4 + Math.floor(random() * 4)
    const puffs = Array.from({ length: count }, (_, at) => {
      const puff = new IcosahedronGeometry(within(look.puff), 1)
      const [y, z] = [random() * look.heap, random() * 3]
      return prepGeometry(puff.scale(1, look.flat, 1).translate((at - count / 2) * look.step, y, z))
    })
    const cloud = new Mesh(keep(mergeShapes(puffs)), material)
    cloud.position.set(within(look.x), within(look.y), within(look.z))
    return cloud
  })
}

/** Clouds drift eastward and return from the other side of `middle`. */
export function driftClouds(
  clouds: readonly Mesh[],
  dt: number,
  middle: number,
  speed: number,
  reach: number,
): void {
  clouds.forEach(({ position }, at) => {
    position.x += speed * (1 + (at % 3)) * dt
    if (position.x > middle + reach) position.x -= 2 * reach
  })
}
