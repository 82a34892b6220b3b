import {
  BufferGeometry,
  Float32BufferAttribute,
  type LineBasicMaterial,
  LineSegments,
  Points,
  type PointsMaterial,
} from 'three'
import { afterChunk } from '#core/graphics/shader-patch.ts'
import type { LakeFrame, LakeKit } from '../lake-kit.ts'

export interface Falling {
  count: number
  /** The box that holds them, and how far its middle lies above what the camera follows. */
  box: readonly [width: number, height: number, depth: number]
  above: number
  /** Downward, or upward below 0. */
  fallsPerS: number
  /** How far it swings to the sides, and how quickly. */
  swing?: readonly [far: number, speed: number]
  /** For streaks. */
  length?: number
}

const float = (value: number) => value.toFixed(3)

// What leaves the box on one side comes in on the other, so nothing has to be moved from here.
const wrapCode = ({ box, above, swing: [far, speed] = [0, 0], length = 0 }: Falling) => `
  vec3 box = vec3(${box.map(float).join()});
  vec3 middle = uTarget + vec3(0.0, ${float(above)}, 0.0);
  vec3 place = position * box - vec3(0.0, uFallen, 0.0);
  place.x += sin(uTime * ${float(speed)} + position.z * 40.0) * ${float(far)};
  transformed = middle + mod(place - middle, box) - box * 0.5;
  transformed += vec3(0.05, ${float(length)}, 0.0) * tail;`

const ROUND = 'if (length(gl_PointCoord - 0.5) > 0.5) discard;'

/** Drops, flakes or sparks around the pet. Their material's opacity says how many there seem to be: 0 hides them. */
export function addFalling<Look extends LineBasicMaterial | PointsMaterial>(
  { scene, keep, shared, onFrame }: LakeKit,
  look: Falling,
  material: Look,
  opacity: (frame: LakeFrame) => number,
): void {
  const ends = look.length ? 2 : 1
  const places: number[] = []
  const tails: number[] = []
  for (let at = 0; at < look.count; at++) {
    const place = [Math.random(), Math.random(), Math.random()]
    for (let end = 0; end < ends; end++) {
      places.push(...place)
      tails.push(end)
    }
  }
  const geometry = keep(new BufferGeometry())
    .setAttribute('position', new Float32BufferAttribute(places, 3))
    .setAttribute('tail', new Float32BufferAttribute(tails, 1))
  const fallen = { value: 0 }
  material.onBeforeCompile = (shader) => {
    Object.assign(shader.uniforms, { uTarget: shared.target, uTime: shared.time, uFallen: fallen })
    const code = afterChunk(shader.vertexShader, 'begin_vertex', wrapCode(look))
    shader.vertexShader = `uniform vec3 uTarget;\nuniform float uTime;\nuniform float uFallen;\nattribute float tail;\n${code}`
    if (!look.length)
      shader.fragmentShader = afterChunk(shader.fragmentShader, 'map_particle_fragment', ROUND)
  }
  material.customProgramCacheKey = () => JSON.stringify(look)
  Object.assign(material, { transparent: true, depthWrite: false })
  keep(material)
  const all = look.length ? new LineSegments(geometry, material) : new Points(geometry, material)
  all.frustumCulled = false
  scene.add(all)
  onFrame((frame) => {
    material.opacity = opacity(frame)
    all.visible = material.opacity > 0.01
    fallen.value = (fallen.value + look.fallsPerS * frame.dt) % look.box[1]
  })
}
