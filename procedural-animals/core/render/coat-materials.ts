import {
  Color,
  DoubleSide,
  FrontSide,
  type IUniform,
  ShaderMaterial,
  type Texture,
  UniformsLib,
  UniformsUtils,
  Vector2,
  Vector3,
  Vector4,
} from 'three'
import { RENDER_DEFAULTS, type RenderParameters } from '../render-parameters.ts'
import { COAT_FRAGMENT } from './coat-fragment.ts'
import { COAT_VERTEX, FIN_VERTEX } from './coat-vertex.ts'

/** So many eyes can be painted into a coat. */
export const PAINTED_EYES = 8

export type CoatUniforms = ReturnType<typeof createCoatUniforms>
export type CoatMaterials = ReturnType<typeof createCoatMaterials>

/** All coat materials of an animal share them. Lengths in metres, colours in linear RGB. */
export function createCoatUniforms(params: RenderParameters = {}) {
  const look = { ...RENDER_DEFAULTS, ...params }
  return {
    /** Layers of fur, also a broken number. */
    uShells: { value: 28 },
    uShellsOn: { value: 1 },
    uUnder: { value: look.undercoat },
    uFinFade: { value: 1 },
    uFurScale: { value: look.shellScale },
    /** Bends the hair. */
    uFurForce: { value: new Vector3(0, -0.15, 0) },
    uFurRaise: { value: 0 },
    uRaiseLen: { value: new Vector2(...look.raiseLen) },
    uClumpLen: { value: new Vector2(...look.clumpLen) },
    uTime: { value: 0 },
    uStrandDensity: { value: look.strandDensity },
    uClumpDensity: { value: look.clumpDensity },
    uFinWidth: { value: look.finWidth },
    uFinMask: { value: Number(Boolean(look.finMask)) },
    uFinMinLen: { value: look.finMinLen },
    uStrandBlend: { value: look.strandBlend || 0 },
    uMarkColor: { value: new Color(...look.markColor) },
    uNoseRough: { value: look.noseRoughness },
    uNoseMarks: { value: Number(Boolean(look.noseMarks)) },
    uNoseTint: { value: Number(Boolean(look.noseTint)) },
    uFill: { value: 0.45 },
    uScaleEdge: { value: look.scaleEdge },
    uFeatherEdge: { value: look.featherEdge },
    uLeatherTint: { value: Number(look.leatherTint) || 0 },
    uLeatherRelief: { value: look.leatherRelief },
    uSkinScatter: { value: new Vector4(...look.skinScatter) },
    uSkinTrans: { value: new Vector2(...look.skinTrans) },
    uDenticle: { value: look.denticles },
    /** The surroundings' diffuse light as spherical harmonics, in world space. */
    uEnvSH: { value: Array.from({ length: 9 }, () => new Vector3()) },
    uEnvOn: { value: 0 },
    uWind: { value: 0.1 },
    uDebug: { value: 0 },
    /** Draws everything as this material; −1 for none. */
    uForceMat: { value: -1 },
    uFlatMat: { value: Number(look.flatMaterial) },
    /** 1 for an animal with fins of thin skin. */
    uHasFins: { value: 0 },
    /** 1 while there are no eye meshes. */
    uPaintEyes: { value: 0 },
    uBaseTone: { value: new Vector3(1, 1, 1) },
    uShellShadowRoot: { value: look.shellShadowRoot },
    uShellBias: { value: new Vector2(...look.shellDepthBias) },
    /** How deep a fading surface sinks, and the fade at which it ends. */
    uSeam: { value: new Vector2(0, 0.5) },
    uMatBorders: { value: Number(Boolean(look.matBorders)) },
    /** Centres at rest, and radii. */
    uEyes: { value: Array.from({ length: PAINTED_EYES }, () => new Vector4()) },
    /** Out of the eye, through its pupil. */
    uEyeAxis: { value: Array.from({ length: PAINTED_EYES }, () => new Vector3(0, 0, 1)) },
    uEyeTint: { value: Array.from({ length: PAINTED_EYES }, () => new Color(0.1, 0.05, 0.01)) },
    uDQ: { value: null } as IUniform<Texture | null>,
  }
}

export function createCoatMaterials(uniforms: CoatUniforms) {
  const borders = uniforms.uMatBorders.value > 0 ? { PA_MAT_BORDERS: '' } : {}
  const make = (name: string, vertexShader: string, defines: Record<string, string>) => {
    const material = new ShaderMaterial({
      name,
      vertexShader,
      fragmentShader: COAT_FRAGMENT,
      defines: { ...defines, ...borders },
      uniforms: { ...UniformsUtils.merge([UniformsLib.lights, UniformsLib.fog]), ...uniforms },
      lights: true,
      fog: true,
    })
    return material
  }
  const base = make('coat', COAT_VERTEX, {})
  const shells = make('coat shells', COAT_VERTEX, { FUR_SHELL: '' })
  const fins = make('coat fins', FIN_VERTEX, { FUR_FIN: '' })
  const membrane = make('coat membrane', COAT_VERTEX, { FIN_MEMBRANE: '' })
  shells.transparent = fins.transparent = membrane.transparent = true
  fins.depthWrite = membrane.depthWrite = false
  fins.side = DoubleSide
  return { base, shells, fins, membrane }
}

/** Switches the debug views of all coat materials on or off. They cost a varying, and are compiled in only then. */
export function setDebugDefine({ base, shells, fins, membrane }: CoatMaterials, on: boolean): void {
  for (const material of [base, shells, fins, membrane]) {
    if ('PA_DEBUG' in material.defines === on) continue
    if (on) material.defines.PA_DEBUG = ''
    else delete material.defines.PA_DEBUG
    material.needsUpdate = true
  }
}

/** Shows the mesh's holes: through them one sees its inside. */
export function setBothSides(material: ShaderMaterial, on: boolean): void {
  const side = on ? DoubleSide : FrontSide
  if (material.side === side) return
  material.side = side
  material.needsUpdate = true
}
