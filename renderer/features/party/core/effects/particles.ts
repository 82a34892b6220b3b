import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  Color,
  type ColorRepresentation,
  DynamicDrawUsage,
  NormalBlending,
  Points,
  ShaderMaterial,
  Vector3,
  type Vector3Like,
} from 'three'
import { between } from '../motion.ts'

export interface ParticleStyle {
  color: ColorRepresentation
  /** Each particle takes a mix of the two. */
  color2?: ColorRepresentation
  /** Width of the cube in which they start. */
  jitter?: number
  /** Up to so much is added to or taken from the velocity on each axis. */
  spread?: number
  /** Seconds. */
  life: number
  size: number
  /** The size is multiplied by this at the end of life. */
  grow?: number
  /** Gravity. */
  g?: number
  drag?: number
}

export interface Emission extends ParticleStyle {
  /** Position, velocity and number. */
  p: Vector3Like
  v?: Vector3Like
  n?: number
}

export interface ParticleOptions {
  /** The share of the radius that is fully opaque. */
  soft?: number
  additive?: boolean
}

const VERTEX = /* glsl */ `
  attribute vec3 aColor;
  attribute float aSize;
  attribute float aAlpha;
  uniform float uScale;
  varying vec4 vColor;
  void main() {
    vec4 seen = modelViewMatrix * vec4(position, 1.);
    // A few sparks right before the eyes would fill the picture with white, and such flashes can harm people.
    float share = min(aSize / max(.1, -seen.z), .45);
    vColor = vec4(aColor, aAlpha * (1. - smoothstep(.15, .45, share)));
    gl_PointSize = share * uScale;
    gl_Position = projectionMatrix * seen;
  }`

const FRAGMENT = /* glsl */ `
  uniform float uSoft;
  varying vec4 vColor;
  void main() {
    float inside = clamp((1. - 2. * length(gl_PointCoord - .5)) / (1. - uSoft), 0., 1.);
    float alpha = inside * inside * (3. - 2. * inside) * vColor.a;
    if (alpha < .01) discard;
    gl_FragColor = vec4(vColor.rgb, alpha);
    #include <colorspace_fragment>
  }`

const STILL = new Vector3()
const direction = new Vector3()
const first = new Color()
const second = new Color()
const varied = (value: number) => value * between(0.7, 1.3)

/** Sparks, fire, dust or smoke in one draw call. When all slots are in use, the oldest particle gives way. */
export class Particles {
  readonly points: Points<BufferGeometry, ShaderMaterial>
  private readonly max: number
  private readonly position: Float32Array
  private readonly color: Float32Array
  private readonly size: Float32Array
  private readonly alpha: Float32Array
  private readonly velocity: Float32Array
  private readonly life: Float32Array
  private readonly fullLife: Float32Array
  private readonly baseSize: Float32Array
  private readonly growth: Float32Array
  private readonly gravity: Float32Array
  private readonly drag: Float32Array
  private readonly drawn: BufferAttribute[] = []
  private head = 0
  /** Nothing is alive: there is nothing to move or to upload. */
  private resting = true

  constructor(max: number, { soft = 0, additive = false }: ParticleOptions = {}) {
    const geometry = new BufferGeometry()
    const numbers = (each = 1) => new Float32Array(max * each)
    const attribute = (name: string, each: number) => {
      const values = numbers(each)
      const drawn = new BufferAttribute(values, each).setUsage(DynamicDrawUsage)
      geometry.setAttribute(name, drawn)
      this.drawn.push(drawn)
      return values
    }
    this.max = max
    this.position = attribute('position', 3)
    this.color = attribute('aColor', 3)
    this.size = attribute('aSize', 1)
    this.alpha = attribute('aAlpha', 1)
    this.velocity = numbers(3)
    this.life = numbers()
    this.fullLife = numbers()
    this.baseSize = numbers()
    this.growth = numbers()
    this.gravity = numbers()
    this.drag = numbers()
    const material = new ShaderMaterial({
      name: 'particles',
      uniforms: { uScale: { value: 300 }, uSoft: { value: soft } },
      vertexShader: VERTEX,
      fragmentShader: FRAGMENT,
      transparent: true,
      depthWrite: false,
      blending: additive ? AdditiveBlending : NormalBlending,
    })
    this.points = new Points(geometry, material)
    this.points.frustumCulled = false
    this.points.renderOrder = 5
  }

  /** The drawing's height in device pixels. */
  setViewport(pixels: number): void {
    this.points.material.uniforms.uScale.value = 0.9 * pixels
  }

  emit(emission: Emission): void {
    for (let left = emission.n ?? 1; left > 0; left--) this.add(emission.p, emission.v ?? STILL, emission)
  }

  /** Outward, and more up than down. */
  burst(position: Vector3Like, count: number, speed: number, style: ParticleStyle): void {
    for (let left = count; left > 0; left--) {
      direction.set(between(-0.5, 0.5), between(-0.3, 0.7), between(-0.5, 0.5))
      this.add(position, direction.setLength(speed * between(0.4, 1.2)), style)
    }
  }

  private add(at: Vector3Like, velocity: Vector3Like, style: ParticleStyle): void {
    const { jitter = 0, spread = 0 } = style
    const slot = this.head
    const x = slot * 3
    this.head = (slot + 1) % this.max
    this.resting = false
    this.position[x] = at.x + between(-0.5, 0.5) * jitter
    this.position[x + 1] = at.y + between(-0.5, 0.5) * jitter
    this.position[x + 2] = at.z + between(-0.5, 0.5) * jitter
    this.velocity[x] = velocity.x + between(-spread, spread)
    this.velocity[x + 1] = velocity.y + between(-spread, spread)
    this.velocity[x + 2] = velocity.z + between(-spread, spread)
    second.set(style.color2 ?? style.color)
    first.set(style.color).lerp(second, Math.random()).toArray(this.color, x)
    this.life[slot] = this.fullLife[slot] = varied(style.life)
    this.baseSize[slot] = varied(style.size)
    this.growth[slot] = style.grow ?? 1
    this.gravity[slot] = style.g ?? 0
    this.drag[slot] = style.drag ?? 0
  }

  update(dt: number): void {
    if (this.resting) return
    this.resting = true
    const { position, velocity, life } = this
    for (let slot = 0; slot < this.max; slot++) {
      if (life[slot] <= 0) {
        this.alpha[slot] = 0
        continue
      }
      this.resting = false
      life[slot] -= dt
      const left = Math.max(0, life[slot] / this.fullLife[slot])
      const kept = Math.max(0, 1 - this.drag[slot] * dt)
      const x = slot * 3
      velocity[x] *= kept
      velocity[x + 1] = velocity[x + 1] * kept - this.gravity[slot] * dt
      velocity[x + 2] *= kept
      for (let axis = x; axis < x + 3; axis++) position[axis] += velocity[axis] * dt
      this.alpha[slot] = Math.min(1, 1.6 * left)
      this.size[slot] = this.baseSize[slot] * (1 + (this.growth[slot] - 1) * (1 - left))
    }
    for (const attribute of this.drawn) attribute.needsUpdate = true
  }

  dispose(): void {
    this.points.geometry.dispose()
    this.points.material.dispose()
    this.points.removeFromParent()
  }
}
