import {
  type BufferGeometry,
  Group,
  type InstancedBufferGeometry,
  Mesh,
  type Object3D,
  type Vector3,
} from 'three'
import type { AnimalData } from '../animal-data.ts'
import { isHairy } from '../coat-kit.ts'
import type { MotionEngine } from '../motion/engine.ts'
import { QUALITY, type Quality, type QualityTier } from '../quality.ts'
import { renderParams, type RenderParameters } from '../render-parameters.ts'
import type { AnimalSpecies, EyeLook } from '../species.ts'
import type { Rgb } from '../vec.ts'
import { bodyGeometry, finGeometry, shellGeometry } from './body-geometry.ts'
import {
  type CoatMaterials,
  type CoatUniforms,
  createCoatMaterials,
  createCoatUniforms,
  PAINTED_EYES,
  setBothSides,
  setDebugDefine,
} from './coat-materials.ts'
import { DualQuatSkin } from './dual-quat.ts'
import type { FullEyeLook } from './eye-look.ts'
import { EyeRig } from './eye-rig.ts'
import { applyEyeLook, createEyes, type EyeMesh, type EyeUniforms } from './eyes.ts'
import { FurDetail } from './fur-detail.ts'
import { furMotion } from './fur-motion.ts'
import { sceneRoot } from './main-light.ts'
import { createMembraneMesh, type Membranes } from './membranes.ts'
import { createSkinnedDepthMaterials } from './skin-shader.ts'
import { type AnimalSkeleton, buildSkeleton } from './skeleton.ts'

export const DEBUG_MODES: Readonly<Record<string, number>> = { albedo: 1, weights: 2, material: 3, holes: 4 }

/** Without fur over it the body looks lighter. */
const BARE_TONE: Rgb = [0.9, 0.915, 0.935]

export interface AnimalRenderOptions {
  /** The built one's when absent or unknown. */
  quality?: string
  castShadow?: boolean
  receiveShadow?: boolean
}

export interface RenderFrame {
  /** Seconds since the last frame, and in all. */
  dt?: number
  time?: number
  /** It has already moved the bones in this frame. */
  motion?: Pick<MotionEngine, 'frame' | 'rigidCarry' | 'state' | 'input'> | null
}

export const createAnimalRender = (
  data: AnimalData,
  species: Pick<AnimalSpecies, 'render'> = {},
  options: AnimalRenderOptions = {},
): AnimalRender => new AnimalRender(data, species, options)

/** All that shows one animal. It follows the bones and never moves one. */
export class AnimalRender {
  readonly group = new Group()
  readonly base: Mesh
  readonly shells: Mesh
  readonly fins: Mesh
  readonly membranes: Membranes | null
  readonly eyes: readonly EyeMesh[]
  readonly eyeRig: EyeRig
  readonly eyeUniforms: EyeUniforms
  readonly skeleton: AnimalSkeleton
  readonly dqs: DualQuatSkin
  readonly uniforms: CoatUniforms
  readonly materials: CoatMaterials &
    ReturnType<typeof createSkinnedDepthMaterials> & { eyes: readonly EyeMesh['material'][] }
  readonly geometry: BufferGeometry
  readonly shellGeometry: InstancedBufferGeometry
  readonly finGeometry: InstancedBufferGeometry
  tier: QualityTier
  quality: Quality
  private readonly data: AnimalData
  private readonly params: RenderParameters
  private readonly hairy: boolean
  private readonly eyeGeometries: readonly BufferGeometry[]
  private readonly detail = new FurDetail()
  private readonly moveFur: ReturnType<typeof furMotion>
  private coverings = true
  private debugMode = ''
  private disposed = false
  /** As of the last update. */
  private motion: RenderFrame['motion']

  constructor(data: AnimalData, species: Pick<AnimalSpecies, 'render'>, options: AnimalRenderOptions) {
    const { castShadow = true, receiveShadow = true } = options
    this.data = data
    this.params = renderParams(species, data.params)
    this.skeleton = buildSkeleton(data)
    this.dqs = new DualQuatSkin(this.skeleton)
    this.uniforms = createCoatUniforms(this.params)
    this.uniforms.uDQ.value = this.dqs.tex
    if (Number.isFinite(data.seamSink)) this.uniforms.uSeam.value.set(data.seamSink, 0.1)
    const { eyes, uniforms: eyeUniforms, look, geometries } = createEyes(data.eyes)
    this.eyes = eyes
    this.eyeUniforms = eyeUniforms
    this.eyeRig = new EyeRig(eyes, eyeUniforms, this.skeleton, look)
    this.eyeGeometries = geometries
    this.materials = {
      ...createCoatMaterials(this.uniforms),
      ...createSkinnedDepthMaterials(this.uniforms),
      eyes: eyes.map(({ material }) => material),
    }
    const { depth, distance } = this.materials

    this.geometry = bodyGeometry(data)
    this.shellGeometry = shellGeometry(this.geometry)
    this.finGeometry = finGeometry(data)
    this.base = new Mesh(this.geometry, this.materials.base)
    this.shells = new Mesh(this.shellGeometry, this.materials.shells)
    this.fins = new Mesh(this.finGeometry, this.materials.fins)
    const always = { frustumCulled: false, receiveShadow }
    Object.assign(this.base, always, {
      name: 'base',
      castShadow,
      customDepthMaterial: depth,
      customDistanceMaterial: distance,
    })
    Object.assign(this.shells, always, { name: 'shells', renderOrder: 10 })
    Object.assign(this.fins, always, { name: 'fins', renderOrder: 11 })
    this.membranes = createMembraneMesh(data, this.geometry, this.materials.membrane, this.materials, {
      castShadow,
      receiveShadow,
    })
    this.uniforms.uHasFins.value = Number(this.membranes?.hasFins ?? false)

    this.hairy = hasHair(data)
    this.moveFur = furMotion(this.uniforms)
    this.paintEyes(look)
    this.group.name = data.species
    this.group.add(this.base)
    this.tier = [options.quality, data.quality].find(isTier) ?? 'high'
    this.quality = QUALITY[this.tier]
    this.detail.set(this.quality)
    this.applyTier()
  }

  /** Changes what is drawn; the mesh stays as fine as it was built. `transition` in seconds. */
  setQuality(tier: string, { transition = 0 }: { transition?: number } = {}): this {
    if (!isTier(tier)) return this
    this.tier = tier
    this.quality = QUALITY[tier]
    this.detail.set(this.quality, transition)
    return this.applyTier()
  }

  /** Whether fur may be drawn at all. */
  setCoverings(on: boolean): this {
    this.coverings = Boolean(on)
    return this.applyTier()
  }

  /** Shows one of `DEBUG_MODES`, or the body without its fur (`bare`). */
  setDebug(mode: string, on = true): this {
    if (mode === 'bare' || mode === 'coverings') return this.setCoverings(!on)
    this.debugMode = on ? mode : ''
    return this.applyTier()
  }

  /** The surroundings' diffuse light: nine coefficients of spherical harmonics, in world space. */
  setEnvironmentLight(
    light: { coefficients: readonly Vector3[] } | readonly Vector3[] | null | undefined,
    scale = 1,
  ): this {
    const { uEnvSH, uEnvOn } = this.uniforms
    const list = light && 'coefficients' in light ? light.coefficients : light
    const usable = list && list.length >= 9 && scale > 0
    uEnvOn.value = Number(Boolean(usable))
    if (usable) uEnvSH.value.forEach((value, at) => value.copy(list[at]).multiplyScalar(scale))
    return this
  }

  /** Draws everything as this material. */
  setForceMaterial(id?: number | null): this {
    this.uniforms.uForceMat.value = id ?? -1
    return this
  }

  /** Changes parts of the eyes' look. */
  setEyeLook(look: EyeLook): this {
    const { eyes, eyeUniforms, eyeRig, data } = this
    const whole = applyEyeLook(eyes, eyeUniforms, { ...data.eyes?.[0]?.look, ...look })
    eyeRig.setLook(whole)
    this.paintEyes(whole)
    return this
  }

  /** Follows the bones after the motion engine has moved them. */
  update({ dt = 0, time = 0, motion }: RenderFrame = {}): this {
    if (this.disposed) return this
    if (this.detail.step(dt)) this.applyTier()
    this.followBones(motion)
    this.motion = motion
    if (!this.crowd) this.moveEyes(dt)
    this.moveFur(motion?.state, dt, time)
    this.uniforms.uTime.value = time
    return this
  }

  private followBones(motion: RenderFrame['motion']): void {
    const { dqs } = this
    // A rigid move is one step from the frame before, and from no other.
    if (motion?.rigidCarry && dqs.frame === motion.frame - 1) dqs.carry(motion.rigidCarry)
    else dqs.update()
    dqs.frame = motion?.frame
  }

  private moveEyes(dt: number): void {
    const { motion } = this
    this.eyeRig.update(dt, { root: sceneRoot(this.group), state: motion?.state, look: motion?.input.look })
  }

  /** The coat's own eyes, for a crowd. */
  private paintEyes({ lids, iris }: FullEyeLook): void {
    const { uEyes, uEyeAxis, uEyeTint } = this.uniforms
    const [r, g, b] = lids === 'simple' ? [0.01, 0.01, 0.01] : iris.mid
    for (let at = 0; at < PAINTED_EYES; at++) {
      const eye = this.data.eyes?.[at]
      uEyes.value[at].set(0, 0, 0, 0)
      if (!eye) continue
      uEyes.value[at].set(...eye.c, eye.spec.r * (eye.scale || 1))
      uEyeAxis.value[at].set(...eye.z)
      uEyeTint.value[at].setRGB(0.6 * r, 0.6 * g, 0.6 * b)
    }
  }

  /** One among many: without fur and eyes of its own. */
  private get crowd(): boolean {
    return this.quality.shells <= 0
  }

  private applyTier(): this {
    const { uniforms, materials, detail, crowd } = this
    const layers = Math.max(detail.shells, Number(!crowd))
    this.show(this.shells, this.coverings && layers > 0 && this.hairy)
    this.shellGeometry.instanceCount = Math.max(0, Math.ceil(layers - 0.001))
    uniforms.uShells.value = Math.max(1, layers)
    uniforms.uShellsOn.value = Number(this.shells.visible)
    uniforms.uFinFade.value = detail.fins
    this.show(this.fins, this.coverings && detail.fins > 0.002 && this.hairy && this.params.fins !== false)
    this.membranes?.setCrowd(crowd)
    if (this.membranes) this.show(this.membranes.mesh, !crowd)
    // Hidden eyes stay where they were.
    if (!crowd && !this.eyes[0]?.visible) this.moveEyes(0)
    for (const eye of this.eyes) this.show(eye, !crowd)
    uniforms.uPaintEyes.value = Number(crowd)
    uniforms.uBaseTone.value.set(...(this.shells.visible ? NO_TONE : (this.params.baseTone ?? BARE_TONE)))

    const debug = Object.hasOwn(DEBUG_MODES, this.debugMode) ? DEBUG_MODES[this.debugMode] : 0
    uniforms.uDebug.value = debug
    setDebugDefine(materials, debug > 0)
    setBothSides(materials.base, debug === DEBUG_MODES.holes)
    return this
  }

  /** What was never shown isn't in the scene: the library would compile its shaders. */
  private show(part: Object3D, on: boolean): void {
    part.visible = on
    if (on && !part.parent) this.group.add(part)
  }

  dispose(): void {
    if (this.disposed) return
    this.disposed = true
    const { geometry, shellGeometry: layers, finGeometry: cards, eyeGeometries, dqs, membranes } = this
    const materials = Object.values(this.materials).flat()
    for (const held of [geometry, layers, cards, ...eyeGeometries, dqs, membranes, ...materials])
      held?.dispose()
    this.group.removeFromParent()
  }
}

const NO_TONE: Rgb = [1, 1, 1]

const isTier = (name: string | undefined): name is QualityTier => Object.hasOwn(QUALITY, name ?? '')

/** Shorter hair isn't drawn. Metres, as the record's arrays hold them. */
const SHORTEST_HAIR = Math.fround(0.0005)

function hasHair({ nV, tint, coat }: AnimalData): boolean {
  for (let vertex = 0; vertex < nV; vertex++) {
    if (coat[4 * vertex + 2] > SHORTEST_HAIR && isHairy(tint[4 * vertex + 3])) return true
  }
  return false
}
