import {
  BufferGeometry,
  Color,
  Float32BufferAttribute,
  type IUniform,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
} from 'three'
import { afterChunk } from '#core/graphics/shader-patch.ts'
import { around } from '../../../core/models.ts'

/** Of a blade: how far aside and how far leant over, as shares, how high, and the colour. */
const corner = (aside: number, leant: number, high: number, color: string) => ({
  aside,
  leant,
  high,
  color: new Color(color),
})
const [BASE_LEFT, BASE_RIGHT] = [-1, 1].map((side) => corner(side, 0, 0, '#1b6b12'))
const [MIDDLE_LEFT, MIDDLE_RIGHT] = [-0.6, 0.6].map((side) => corner(side, 0.4, 0.55, '#3fb52a'))
const TIP = corner(0, 1, 1, '#a6ec5a')
const BLADE = [
  BASE_LEFT,
  BASE_RIGHT,
  MIDDLE_RIGHT,
  BASE_LEFT,
  MIDDLE_RIGHT,
  MIDDLE_LEFT,
  MIDDLE_LEFT,
  MIDDLE_RIGHT,
  TIP,
]

/** Six blades. Their normals point up, so that they are lit like the ground. */
export function buildGrassTuft(): BufferGeometry {
  const [points, colors, normals]: number[][] = [[], [], []]
  for (const [blade, turn] of around(6).entries()) {
    const [cos, sin] = [Math.cos(turn + 0.7 * blade), Math.sin(turn + 0.7 * blade)]
    const height = 0.26 + 0.025 * ((37 * blade) % 10)
    const lean = 0.08 + 0.03 * ((13 * blade) % 5)
    for (const { aside, leant, high, color } of BLADE) {
      const [out, across] = [0.05 + lean * leant, 0.03 * aside]
      points.push(out * cos - across * sin, height * high, out * sin + across * cos)
      colors.push(...color)
      normals.push(0, 1, 0)
    }
  }
  return new BufferGeometry()
    .setAttribute('position', new Float32BufferAttribute(points, 3))
    .setAttribute('color', new Float32BufferAttribute(colors, 3))
    .setAttribute('normal', new Float32BufferAttribute(normals, 3))
}

/** Its instances bend in the wind, whose value is the time in seconds. */
export function windGrassMaterial(
  parameters: MeshStandardMaterialParameters,
  wind: IUniform<number>,
  strength: number,
): MeshStandardMaterial {
  const material = new MeshStandardMaterial(parameters)
  const bend = /* glsl */ `
    #ifdef USE_INSTANCING
      vec2 root = instanceMatrix[3].xz;
      float wave = sin(2.1 * uWind + dot(root, vec2(.35, .27))) + .5 * sin(3.7 * uWind + dot(root, vec2(.9, -.4)));
      transformed.xz += wave * ${strength.toFixed(3)} * position.y * vec2(1., .6);
    #endif`
  // The back of a blade would get its normal turned down, and be dark.
  const unturn = /* glsl */ `
    #if defined(DOUBLE_SIDED) && !defined(FLAT_SHADED)
      normal *= faceDirection;
    #endif`
  material.onBeforeCompile = (shader) => {
    shader.uniforms.uWind = wind
    shader.vertexShader = `uniform float uWind;\n${afterChunk(shader.vertexShader, 'begin_vertex', bend)}`
    shader.fragmentShader = afterChunk(shader.fragmentShader, 'normal_fragment_begin', unturn)
  }
  material.customProgramCacheKey = () => `wind ${strength}`
  return material
}
