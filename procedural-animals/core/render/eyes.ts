import {
  type BufferGeometry,
  Color,
  type IUniform,
  Matrix4,
  Mesh,
  MeshPhysicalMaterial,
  Quaternion,
  SphereGeometry,
  Vector3,
} from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import type { AnimalEye } from '../animal-data.ts'
import { fullEyeSpec } from '../rig/eye-frame.ts'
import type { EyeLook } from '../species.ts'
import type { Rgb } from '../vec.ts'
import { type FullEyeLook, LID_TYPES, PUPIL_TYPES, resolveEyeLook } from './eye-look.ts'
import { addEyeShading } from './eye-shading.ts'

export type EyeMesh = Mesh<BufferGeometry, MeshPhysicalMaterial> & { userData: EyePlacement }

/** Where an eye sits while the animal rests, and what its material alone must know. */
export interface EyePlacement {
  side: number
  bone: string
  c: Vector3
  /** The opening between the lids … */
  socketQ: Quaternion
  /** … and the ball, which doesn't roll with it: pupils stay upright. */
  ballQ: Quaternion
  own: EyeOwnUniforms
  scale: number
  r: number
}

export type EyeUniforms = ReturnType<typeof createEyeUniforms>
type EyeOwnUniforms = ReturnType<typeof ownUniforms>

/** All eyes of an animal share them. What is missing here is in the look. */
const createEyeUniforms = () => ({
  uPupil: { value: 0.36 },
  /** Closure of the lids, and of a bird's third lid: 0 to 1. */
  uBlink: { value: 0 },
  uNict: { value: 0 },
  uLidColor: { value: new Color() },
  uIrisIn: { value: new Color() },
  uIrisMid: { value: new Color() },
  uIrisHi: { value: new Color() },
  uIrisOut: { value: new Color() },
  uSclera: { value: new Color() },
  uRimShade: { value: 1 },
  uLidShade: { value: 1 },
  uLimbus: { value: 0.2 },
  uLidSpec: { value: 1 },
  uLidFur: { value: 0 },
  uGlaze: { value: 1 },
  uAmbient: { value: 0 },
  uLidHair: { value: 0 },
  uIrisLight: { value: 0 },
  uEyeFill: { value: 0 },
  uLidFlat: { value: 0 },
  uLidSeam: { value: 0 },
  uLidClump: { value: 0 },
  uIrisTex: { value: 1 },
  uLidFill: { value: 0 },
  uLidMeet: { value: 0.7 },
  uEnvSpec: { value: 1 },
})

function ownUniforms({ spec, x }: Pick<AnimalEye, 'spec' | 'x'>) {
  const { irisZ, irisR, R, d, off } = fullEyeSpec(spec)
  return {
    /** From the world into the socket's frame. */
    uSocketInv: { value: new Matrix4() },
    uIrisZ: { value: irisZ },
    uIrisR: { value: irisR },
    uLensR: { value: R },
    uLensD: { value: d },
    uLensOff: { value: off },
    uLidTravel: { value: 2 * (R - d) },
    /** Whether the socket's x points to the animal's front. */
    uFront: { value: x[2] >= 0 ? 1 : -1 },
  }
}

/** Writes a look into the uniforms and materials of an animal's eyes. */
export function applyEyeLook(
  eyes: readonly EyeMesh[],
  uniforms: EyeUniforms,
  partial?: EyeLook,
): FullEyeLook {
  const look = resolveEyeLook(partial)
  const { iris, sclera, shade } = look
  const colours: [IUniform<Color>, Rgb, scale?: number][] = [
    [uniforms.uIrisIn, iris.inner],
    [uniforms.uIrisMid, iris.mid],
    [uniforms.uIrisHi, iris.hi],
    [uniforms.uIrisOut, iris.outer],
    [uniforms.uLidColor, look.lidColor],
    [uniforms.uSclera, sclera.color, sclera.visible ? 1 : 0.6],
  ]
  for (const [uniform, colour, scale = 1] of colours) uniform.value.setRGB(...colour).multiplyScalar(scale)
  uniforms.uRimShade.value = shade.rim
  uniforms.uLidShade.value = shade.lid
  uniforms.uLimbus.value = look.limbus
  uniforms.uLidSpec.value = look.lidSpec
  uniforms.uLidFur.value = look.lidFur
  uniforms.uGlaze.value = look.glaze
  uniforms.uAmbient.value = look.ambient
  uniforms.uLidHair.value = look.lidHair
  uniforms.uIrisLight.value = look.irisLight
  uniforms.uEyeFill.value = look.fill
  uniforms.uLidFlat.value = look.lidFlat
  uniforms.uLidSeam.value = look.lidSeam
  uniforms.uLidClump.value = look.lidClump
  uniforms.uIrisTex.value = look.irisTexture
  uniforms.uLidFill.value = look.lidFill
  uniforms.uLidMeet.value = look.lidMeet
  uniforms.uEnvSpec.value = look.envSpecular

  const glassy = look.lids === 'none' || look.lids === 'simple'
  for (const { material } of eyes) {
    Object.assign(material.defines!, {
      PUPIL_TYPE: PUPIL_TYPES[look.pupil],
      LID_TYPE: LID_TYPES[look.lids],
      LID_ARC: Number(look.lidArc),
    })
    material.roughness = look.lids === 'simple' ? 0.25 : 0.6
    material.clearcoatRoughness = glassy ? 0.02 : 0.03
    material.clearcoat = look.cornea
    material.needsUpdate = true
  }
  return look
}

export function createEyes(records: readonly AnimalEye[] = []) {
  const uniforms = createEyeUniforms()
  const balls = new Map<number, BufferGeometry>()
  const cluster = isCluster(records) ? joinDomes(records) : null
  const eyes = (cluster ? [wholeOf(records[0])] : records).map((record, at) => {
    const { r } = record.spec
    const geometry = cluster ?? balls.get(r) ?? ball(r, 64, 40)
    if (!cluster) balls.set(r, geometry)
    return createEye(record, geometry, uniforms, `eye${at}`)
  })
  return {
    eyes,
    uniforms,
    look: applyEyeLook(eyes, uniforms, records[0]?.look),
    geometries: cluster ? [cluster] : [...balls.values()],
  }
}

function createEye(
  record: AnimalEye,
  geometry: BufferGeometry,
  uniforms: EyeUniforms,
  name: string,
): EyeMesh {
  const { side, bone, c, spec, scale } = record
  const own = ownUniforms(record)
  const material = new MeshPhysicalMaterial({ roughness: 0.6, clearcoat: 1, specularIntensity: 0.2 })
  material.name = 'eye'
  addEyeShading(material, { ...uniforms, ...own })
  const socketQ = new Quaternion().setFromRotationMatrix(socketMatrix(record))
  const unroll = new Quaternion().setFromAxisAngle(new Vector3(0, 0, 1), -spec.tilt * side)
  const mesh = new Mesh(geometry, material)
  Object.assign(mesh, {
    name,
    matrixAutoUpdate: false,
    frustumCulled: false,
    receiveShadow: true,
    visible: false,
  })
  return Object.assign(mesh, {
    userData: {
      side,
      bone,
      c: new Vector3(...c),
      socketQ,
      ballQ: socketQ.clone().multiply(unroll),
      own,
      scale,
      r: spec.r,
    },
  })
}

const socketMatrix = ({ x, y, z }: AnimalEye) =>
  new Matrix4().makeBasis(new Vector3(...x), new Vector3(...y), new Vector3(...z))

/** Its poles lie in front and behind. */
const ball = (r: number, around: number, fromPoleToPole: number) =>
  new SphereGeometry(r, around, fromPoleToPole).rotateX(Math.PI / 2)

/** A spider's many small eyes are drawn at once. */
const isCluster = (records: readonly AnimalEye[]) =>
  records.length > 1 &&
  resolveEyeLook(records[0].look).lids === 'simple' &&
  records.every(({ bone }) => bone === records[0].bone)

const joinDomes = (records: readonly AnimalEye[]) =>
  mergeGeometries(
    records.map((record) => {
      const place = socketMatrix(record).scale(new Vector3().setScalar(record.scale))
      return ball(record.spec.r, 28, 18).applyMatrix4(place.setPosition(...record.c))
    }),
  )

/** The one eye that stands for a cluster. */
const wholeOf = (first: AnimalEye): AnimalEye => ({
  ...first,
  side: 1,
  c: [0, 0, 0],
  x: [1, 0, 0],
  y: [0, 1, 0],
  z: [0, 0, 1],
  scale: 1,
  spec: { ...first.spec, tilt: 0 },
})
