import {
  CustomBlending,
  MeshLambertMaterial,
  OneFactor,
  type Vector3,
  type WebGLProgramParametersWithUniforms,
  ZeroFactor,
} from 'three'
import { afterChunk } from '#core/graphics/shader-patch.ts'

/** What the frame loop tells all shaders of a world. */
export interface SharedValues {
  /** In seconds. */
  time: { value: number }
  night: { value: number }
  /** Where the camera is, and what it follows. */
  eye: { value: Vector3 }
  target: { value: Vector3 }
}

type Range = readonly [from: number, to: number]

/** How a world keeps its tall things from hiding the pet. */
export interface SeeThrough {
  /** How far beside the line from the camera to the pet things return. */
  beside: Range
  /** From where on along that line they stay, 1 being the pet. */
  along: Range
  /** From how far above the pet's feet on they vanish. Without it, at any height. */
  above?: Range
  /** The picture has several samples for each pixel, of which a thinned thing keeps some. Without, it gets a hole. */
  smooth: boolean
  /** All of it goes at once, by where its middle is: a name without its end, or a beam with a hole, looks broken. */
  whole?: boolean
}

export interface Sway {
  /** 0.2 for a tree's crown, above 1 for grass. */
  strength: number
  /** Of the slow and of the quick part of the wind. */
  speeds: readonly [slow: number, quick: number]
}

export interface Patches {
  seeThrough?: SeeThrough
  sway?: Sway
  /** Breaks up the ground's smooth colours. */
  grain?: boolean
  /** Instances tint only what is painted white: bark, stems and snow keep their own colours. */
  tintsWhite?: boolean
}

const float = (value: number) => value.toFixed(3)
const range = ([from, to]: Range, value: string) => `smoothstep(${float(from)}, ${float(to)}, ${value})`

/** The same pixels always go first, evenly spread: a thinned thing neither flickers nor looks like noise. */
const DITHER = 'fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))))'

// Between one sample more and one less the pixels take turns.
const KEEP_SAMPLES = `float kept = 1.0 - gone;
  diffuseColor.a *= kept + (${DITHER} - 0.5) * min(0.25, 2.0 * min(kept, gone));
  if (diffuseColor.a < 0.01) discard;`

// What the built-in shaders call worldPosition is missing when nothing casts shadows.
const WORLD_PLACE = `
  vec4 placeInWorld = vec4(transformed, 1.0);
  #ifdef USE_INSTANCING
    placeInWorld = instanceMatrix * placeInWorld;
  #endif
  vPlace = (modelMatrix * placeInWorld).xyz;`

// The tops bend most, and the feet stay.
const swayCode = ({ speeds: [slow, quick] }: Sway) => `
  #ifdef USE_INSTANCING
    float gustPhase = instanceMatrix[3].x * 0.37 + instanceMatrix[3].z * 0.23;
    float gust = sin(uTime * ${float(slow)} + gustPhase) * 0.6
      + sin(uTime * ${float(quick)} + gustPhase * 1.7) * 0.3;
    float rise = max(transformed.y, 0.0);
    transformed.x += gust * uSway * rise * rise * 0.04;
    transformed.z += gust * uSway * rise * 0.02;
  #endif`

const seeThroughCode = ({ beside, along, above, smooth }: SeeThrough) => `
  vec2 toPet = uTarget.xz - uEye.xz;
  vec2 toHere = vPlace.xz - uEye.xz;
  float way = clamp(dot(toHere, toPet) / max(dot(toPet, toPet), 0.001), 0.0, 1.0);
  float gone = (1.0 - ${range(beside, 'length(toHere - toPet * way)')}) * (1.0 - ${range(along, 'way')})
    ${above ? `* ${range(above, 'vPlace.y - uTarget.y')}` : ''};
  gone = max(gone, 1.0 - smoothstep(4.0, 8.0, length(toHere)));
  ${smooth ? KEEP_SAMPLES : 'if (gone > 0.5) discard;'}`

const GRAIN = `
  float fine = fract(sin(dot(floor(vPlace.xz * 4.0), vec2(12.9898, 78.233))) * 43758.5453);
  float coarse = fract(sin(dot(floor(vPlace.xz * 1.3), vec2(39.346, 11.135))) * 24634.6345);
  diffuseColor.rgb *= 0.9 + fine * 0.12 + coarse * 0.06;`

// What is painted white is grey once it has its shading.
const TINT_WHITE = `
  #ifdef USE_INSTANCING_COLOR
    vec3 hue = abs(color.rgb - color.gbr);
    if (max(hue.r, max(hue.g, hue.b)) > 0.005) vColor.rgb = color.rgb;
  #endif`

function patchShader(
  shader: WebGLProgramParametersWithUniforms,
  shared: SharedValues,
  { seeThrough, sway, grain, tintsWhite }: Patches,
): void {
  Object.assign(shader.uniforms, {
    uTime: shared.time,
    uEye: shared.eye,
    uTarget: shared.target,
    uSway: { value: sway?.strength },
  })
  if (sway) {
    const code = afterChunk(shader.vertexShader, 'begin_vertex', swayCode(sway))
    shader.vertexShader = `uniform float uTime;\nuniform float uSway;\n${code}`
  }
  if (tintsWhite) shader.vertexShader = afterChunk(shader.vertexShader, 'color_vertex', TINT_WHITE)
  if (!seeThrough && !grain) return
  const place = seeThrough?.whole ? '\n  vPlace = modelMatrix[3].xyz;' : WORLD_PLACE
  shader.vertexShader = `varying vec3 vPlace;\n${afterChunk(shader.vertexShader, 'project_vertex', place)}`
  const code = (seeThrough ? seeThroughCode(seeThrough) : '') + (grain ? GRAIN : '')
  shader.fragmentShader = `uniform vec3 uEye;\nuniform vec3 uTarget;\nvarying vec3 vPlace;\n${afterChunk(
    shader.fragmentShader,
    'alphatest_fragment',
    code,
  )}`
}

/** A matte material that takes its colours from the vertices, and from the instances where they have some. */
export function matteMaterial(
  name: string,
  shared: SharedValues,
  patches: Patches = {},
  flatShading = false,
): MeshLambertMaterial {
  const material = new MeshLambertMaterial({ name, vertexColors: true, flatShading })
  if (!Object.values(patches).some(Boolean)) return material
  if (patches.seeThrough?.smooth) {
    Object.assign(material, {
      alphaToCoverage: true,
      // What is kept of a pixel is as solid as before, or the page behind the picture would shine through.
      blending: CustomBlending,
      blendSrc: OneFactor,
      blendDst: ZeroFactor,
      blendSrcAlpha: ZeroFactor,
      blendDstAlpha: OneFactor,
    })
  }
  material.onBeforeCompile = (shader) => patchShader(shader, shared, patches)
  // The strength of the wind is a value, so that all that sways shares one program.
  const key = JSON.stringify([patches.seeThrough, patches.sway?.speeds, patches.grain, patches.tintsWhite])
  material.customProgramCacheKey = () => key
  return material
}
