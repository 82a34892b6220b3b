import {
  type Material,
  MeshDepthMaterial,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
} from 'three'
import { afterChunk } from '#core/graphics/shader-patch.ts'
import { canvasTexture } from '#core/graphics/textures.ts'
import { BRIDGE_RULES } from '#shared/party/levels/bridge.ts'
import { between } from '../../core/motion.ts'
import { keptTexture } from '../../core/textures.ts'
import { fillDisc } from '../../core/scenery.ts'

export const TORCH_SLOTS = 48
export const NO_TORCH = -999

/** By torch, its place along the bridge and its light; how many there are; how far each one shows the bridge. */
export const bridgeRevealUniforms = () => ({
  uT: { value: new Float32Array(TORCH_SLOTS).fill(NO_TORCH) },
  uI: { value: new Float32Array(TORCH_SLOTS) },
  uN: { value: 0 },
  uR: { value: BRIDGE_RULES.TORCH_R },
})
export type RevealUniforms = ReturnType<typeof bridgeRevealUniforms>

const DECLARATIONS = /* glsl */ `
  uniform float uT[${TORCH_SLOTS}];
  uniform float uI[${TORCH_SLOTS}];
  uniform int uN;
  uniform float uR;
  varying float vS;`

// All of a piece has one place along the bridge, so whatever shows is firm to its end.
const REVEAL = /* glsl */ `
  float reveal = 0.;
  for (int i = 0; i < ${TORCH_SLOTS}; i++) {
    if (i >= uN) break;
    if (abs(vS - uT[i]) <= uR) reveal = max(reveal, uI[i]);
  }
  if (reveal < .02) discard;`

const GLOW = /* glsl */ `
  totalEmissiveRadiance += vec3(1., .55, .2) * .2 * reveal;
  diffuseColor.a *= reveal;`

function revealed<Kind extends Material>(material: Kind, uniforms: RevealUniforms): Kind {
  material.onBeforeCompile = (shader) => {
    Object.assign(shader.uniforms, uniforms)
    const vertex = afterChunk(shader.vertexShader, 'common', 'attribute float aS; varying float vS;')
    shader.vertexShader = afterChunk(vertex, 'begin_vertex', 'vS = aS;')
    const declared = afterChunk(shader.fragmentShader, 'common', DECLARATIONS)
    const fragment = afterChunk(declared, 'clipping_planes_fragment', REVEAL)
    const isLit = material instanceof MeshStandardMaterial
    shader.fragmentShader = isLit ? afterChunk(fragment, 'emissivemap_fragment', GLOW) : fragment
  }
  return material
}

const bridgeRevealMaterial = (options: MeshStandardMaterialParameters, uniforms: RevealUniforms) =>
  revealed(new MeshStandardMaterial({ ...options, vertexColors: true, transparent: true }), uniforms)

const bridgeWoodTexture = keptTexture(() =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = '#b07a46'
    pen.fillRect(0, 0, 128, 128)
    for (let stroke = 0; stroke < 46; stroke++) {
      const y = between(0, 128)
      pen.strokeStyle = `rgba(${Math.random() < 0.5 ? '70,38,14' : '214,160,104'},${between(0.18, 0.43)})`
      pen.lineWidth = between(1, 3)
      pen.beginPath()
      pen.moveTo(0, y)
      pen.bezierCurveTo(42, y + between(-4, 4), 86, y + between(-4, 4), 128, y)
      pen.stroke()
    }
    pen.fillStyle = 'rgba(60,30,10,.45)'
    for (let knot = 0; knot < 3; knot++) {
      pen.beginPath()
      pen.ellipse(between(0, 128), between(0, 128), 5, 3, 0, 0, 2 * Math.PI)
      pen.fill()
    }
  }),
)

const bridgeStoneTexture = keptTexture(() =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = '#8a8496'
    pen.fillRect(0, 0, 128, 128)
    for (let speckle = 0; speckle < 340; speckle++) {
      const size = between(1, 6)
      pen.fillStyle = `rgba(${Math.random() < 0.5 ? '255,255,255' : '14,10,22'},${between(0.04, 0.13)})`
      pen.fillRect(between(0, 128), between(0, 128), size, size)
    }
    for (let moss = 0; moss < 14; moss++)
      fillDisc(pen, `rgba(86,140,70,${between(0.12, 0.3)})`, between(0, 128), between(0, 128), between(4, 13))
  }),
)

export const bridgeMaterials = (uniforms: RevealUniforms) => ({
  wood: bridgeRevealMaterial({ map: bridgeWoodTexture(), roughness: 0.85 }, uniforms),
  stone: bridgeRevealMaterial({ map: bridgeStoneTexture(), roughness: 0.95, flatShading: true }, uniforms),
  rope: bridgeRevealMaterial({ color: 0xc8a46a, roughness: 1 }, uniforms),
  /** With the usual one, the hidden posts would show on the pads by their shadows. */
  shadow: revealed(new MeshDepthMaterial(), uniforms),
})
export type BridgeMaterials = ReturnType<typeof bridgeMaterials>
