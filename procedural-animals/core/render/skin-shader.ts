/*
 * Skins vertices on the GPU by blending dual quaternions, and patches that step into built-in
 * three.js materials. One GLSL text does the blending from indices and weights passed to it, and a
 * second wraps it for meshes that carry these as attributes. The patch is applied when a material
 * is compiled, while the pose arrives through a shared uniform.
 */
import { type IUniform, type Material, MeshDepthMaterial, MeshDistanceMaterial, type Texture } from 'three'

/** The posed bones, for every material of an animal. */
export interface SkinUniforms {
  /**
   * Five texels per bone, all in row 0: real part, dual part, then three scaling rows, so bone 3
   * starts at texel 15.
   */
  uDQ: IUniform<Texture | null>
}

/** Moves rest positions, normals and tangents as `DualQuatSkin` says. */
export const SKIN_CHUNK = /* glsl */ `
uniform highp sampler2D uDQ;

vec4 dqT(int bone, int k) { return texelFetch(uDQ, ivec2(5 * bone + k, 0), 0); }

vec3 dqsRotate(vec4 q, vec3 v) { return v + 2. * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

void dqsAccum(vec4 atRest, int bone, float weight, vec4 first, inout vec3 scaled, inout vec4 real, inout vec4 dual) {
  if (weight <= 0.) return;
  scaled += weight * vec3(dot(dqT(bone, 2), atRest), dot(dqT(bone, 3), atRest), dot(dqT(bone, 4), atRest));
  vec4 turn = dqT(bone, 0);
  // A rotation has two opposite quaternions: those of one blend must lie on the same side.
  float signed = dot(turn, first) < 0. ? -weight : weight;
  real += signed * turn;
  dual += signed * dqT(bone, 1);
}

void dqsSkinW(inout vec3 position, inout vec3 normal, inout vec3 tangent, vec4 indices, vec4 weights) {
  ivec4 bones = ivec4(indices + .5);
  vec4 first = dqT(bones.x, 0);
  vec4 atRest = vec4(position, 1.);
  vec3 scaled = vec3(0.);
  vec4 real = vec4(0.);
  vec4 dual = vec4(0.);
  dqsAccum(atRest, bones.x, weights.x, first, scaled, real, dual);
  dqsAccum(atRest, bones.y, weights.y, first, scaled, real, dual);
  dqsAccum(atRest, bones.z, weights.z, first, scaled, real, dual);
  dqsAccum(atRest, bones.w, weights.w, first, scaled, real, dual);
  scaled /= max(weights.x + weights.y + weights.z + weights.w, .00001);
  float size = max(length(real), .000001);
  real /= size;
  dual /= size;
  vec3 shift = 2. * (real.w * dual.xyz - dual.w * real.xyz + cross(real.xyz, dual.xyz));
  position = dqsRotate(real, scaled) + shift;
  normal = dqsRotate(real, normal);
  tangent = dqsRotate(real, tangent);
}
`

/** The same with a mesh's own attributes. */
export const SKIN_VERTEX_CHUNK = /* glsl */ `
${SKIN_CHUNK}
attribute vec4 skinIndex;
attribute vec4 skinWeight;

void dqsSkin(inout vec3 position, inout vec3 normal, inout vec3 tangent) {
  dqsSkinW(position, normal, tangent, skinIndex, skinWeight);
}
`

/** Adds code to a built-in shader behind one of its chunks. */
export function afterChunk(shader: string, chunk: string, code: string): string {
  const line = `#include <${chunk}>`
  // Without this check a missing chunk would leave the shader unchanged and the mesh unskinned,
  // with no error.
  if (!shader.includes(line)) throw new Error(`procedural-animals: the shader lacks the chunk ${chunk}`)
  // The include stays in front, so the added code can use what the chunk declares. A function
  // gives the replacement because `$` has a special meaning in a replacement string.
  return shader.replace(line, () => `${line}\n${code}`)
}

/** Lets a built-in material follow the pose. All animals share the program of a key. */
export function addDqsSkinning<M extends Material>(material: M, uniforms: SkinUniforms, key: string): M {
  material.onBeforeCompile = (shader) => {
    // Hands over the uniform object itself, so a texture later put into its `value` reaches each
    // material built with it.
    shader.uniforms.uDQ = uniforms.uDQ
    // `common` is included outside `main`, where functions and attributes may be declared.
    const declared = afterChunk(shader.vertexShader, 'common', SKIN_VERTEX_CHUNK)
    // `begin_vertex` declares `transformed`, so the call must follow it. The normal and tangent
    // only fill the `inout` parameters; their results are not used.
    shader.vertexShader = afterChunk(
      declared,
      'begin_vertex',
      'vec3 skinnedNormal = vec3(0., 1., 0.);\nvec3 skinnedTangent = vec3(1., 0., 0.);\ndqsSkin(transformed, skinnedNormal, skinnedTangent);',
    )
  }
  material.name = key
  // Materials with one key may share a compiled program, so a key must stand for one shader patch.
  // The pose is no part of it, being a uniform.
  material.customProgramCacheKey = () => key
  return material
}

/** With these an animal's shadow moves as it does. */
export const createSkinnedDepthMaterials = (uniforms: SkinUniforms) => ({
  depth: addDqsSkinning(new MeshDepthMaterial(), uniforms, 'pa-dqs-depth'),
  distance: addDqsSkinning(new MeshDistanceMaterial(), uniforms, 'pa-dqs-distance'),
})
