/*
 * Builds the valley's Lambert material and, given a pattern texture, patches its shaders to shade
 * the vertex colours with it. The vertex part hands on the weights and the place, and the fragment
 * part mixes two scales of the pattern and makes burning ground glow.
 */
import { MeshLambertMaterial, type Texture } from 'three'
import { afterChunk } from '#core/graphics/shader-patch.ts'

/**
 * Has to follow begin_vertex, which declares `transformed`. World coordinates let the pattern run
 * on across neighbouring meshes.
 */
const VERTEX = `
  vSplat = splat;
  vDetailPlace = (modelMatrix * vec4(transformed, 1.0)).xz * 0.32;`

// A second, wider look at the pattern hides that it repeats.
const FRAGMENT = `
  vec4 near = texture2D(uDetail, vDetailPlace);
  vec4 wide = texture2D(uDetail, vDetailPlace * 0.27 + vec2(0.37, 0.71));
  diffuseColor.rgb *= 0.7 + 0.6 * dot(mix(near, wide, 0.42), vSplat);
  // Only burning ground is that red. It burns between its stones, and these are dark.
  float burning = smoothstep(0.0, 0.1, vColor.r - 3.0 * vColor.g);
  diffuseColor.rgb = mix(diffuseColor.rgb, vec3(0.03, 0.022, 0.02), burning);
  totalEmissiveRadiance += vec3(0.8, 0.13, 0.012) * burning * (1.0 - smoothstep(0.48, 0.6, wide.g));`

/** With a pattern, which each vertex weighs in its own way (`splat`), or with smooth colours. */
export function groundMaterial(detail?: Texture): MeshLambertMaterial {
  const material = new MeshLambertMaterial({ name: 'valley', vertexColors: true })
  if (!detail) return material
  // Runs when three.js compiles the material, so geometry drawn with it needs the `splat`
  // attribute.
  material.onBeforeCompile = (shader) => {
    shader.uniforms.uDetail = { value: detail }
    const varyings = 'varying vec4 vSplat;\nvarying vec2 vDetailPlace;\n'
    shader.vertexShader = `attribute vec4 splat;\n${varyings}${afterChunk(shader.vertexShader, 'begin_vertex', VERTEX)}`
    shader.fragmentShader = `uniform sampler2D uDetail;\n${varyings}${afterChunk(shader.fragmentShader, 'color_fragment', FRAGMENT)}`
  }
  return material
}
