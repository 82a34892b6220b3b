/*
 * Places the coat's vertices: the body and its fur layers in one shader, and the hair cards along
 * the outline in another. Both pose point, normal and comb with the skeleton, take them to world
 * space as skin, n and c, bend hair with the same functions, and hand rest-pose data on for the
 * surface patterns. The chunks are pasted text that share local names, so their order counts:
 * TO_WORLD reads the posed values, and LIGHT_STEPS needs n, drawn and shadowed. pullForward must
 * follow the writing of gl_Position, whose w it uses. A dropped card has all its corners sent to
 * one point outside the clip volume, so nothing of it is drawn.
 */
import { MATERIAL } from '../coat-kit.ts'
import { SKIN_CHUNK, SKIN_VERTEX_CHUNK } from './skin-shader.ts'

/** What the coat's vertex stages hand to its fragment stage. */
export const COAT_VARYINGS = /* glsl */ `
// Place, normal and lie of the hair at rest.
varying vec3 vRest;
varying vec3 vRestN;
varying vec3 vRestC;
varying vec3 vWorldPos;
// The skin's normal and the hair's direction, in the world.
varying vec3 vN;
varying vec3 vT;
varying vec4 vTint;
flat varying float vMatF;
varying vec4 vCoat;
varying vec4 vPat;
varying vec4 vSurf;
// A hair card's place across and along, how much it shows, and the height along the hair.
varying vec4 vFin;
#ifdef PA_MAT_BORDERS
varying vec4 vMatW;
#endif
#ifdef PA_DEBUG
varying vec3 vDbg;
#endif
`

/**
 * Ids travel as floats, so they are compared with a tolerance of .5, and matId first rounds to the
 * nearest whole: 2.4 becomes 2. A value left at 2.5 would match neither 2 nor 3. uForceMat wins
 * from 0 upward, which is why none has to be negative. The ids are written into the text with a
 * dot behind them to make float literals, so they must be whole numbers; 1.5 would turn into 1.5.
 * with a second dot and not compile. The list in hairy decides which materials may grow hair
 * cards, as FIN_VERTEX drops the cards of others.
 */
export const COAT_HEADER = /* glsl */ `
uniform float uForceMat;

bool isMat(float material, float id) { return abs(material - id) < .5; }
bool hairy(float material) {
  return ${[MATERIAL.FUR, MATERIAL.SKIN, MATERIAL.CHITIN, MATERIAL.FEATHER].map((id) => `isMat(material, ${id}.)`).join(' || ')};
}
float matId(float tinted) { return uForceMat >= 0. ? uForceMat : floor(tinted + .5); }
`

/**
 * Stands first in both vertex shaders, because the fur functions after it read the uniforms
 * declared here. matOneHot exists for blending: an id itself can't be interpolated, as halfway
 * between 0 and 2 would read as 1, but shares can. At the middle of a triangle with the ids 0, 0
 * and 2 they come out as about .67, 0, .33 and 0. Ids from 4 up give four zeros, so whoever reads
 * vMatW must allow for a sum below 1. debugColour mixes one colour per bone index by its weight,
 * and stays within range as long as the weights sum to 1.
 */
const VERTEX_HEADER = /* glsl */ `
#include <common>
#include <shadowmap_pars_vertex>
#include <fog_pars_vertex>
${COAT_VARYINGS}
${COAT_HEADER}
uniform float uShells;
uniform float uFurScale;
uniform vec3 uFurForce;
uniform float uFurRaise;
uniform vec2 uRaiseLen;
uniform float uTime;
uniform float uWind;

#ifdef PA_MAT_BORDERS
vec4 matOneHot(float tinted) {
  float id = matId(tinted);
  return vec4(isMat(id, 0.), isMat(id, 1.), isMat(id, 2.), isMat(id, 3.));
}
#endif

#ifdef PA_DEBUG
vec3 boneColour(float bone) { return fract(vec3(.13, .37, .71) * 7.31 * bone + vec3(.1, .5, .3)); }
vec3 debugColour(vec4 bones, vec4 weights) {
  return boneColour(bones.x) * weights.x + boneColour(bones.y) * weights.y + boneColour(bones.z) * weights.z +
    boneColour(bones.w) * weights.w;
}
#endif
`

/** The shape of a hair of length L at the height h along it, on skin with the normal n and the comb c. */
export const FUR_FUNCTIONS = /* glsl */ `
#define LIFT .5
#define SLIDE .85

// Only long hair stands up.
float hairRaise(float L) {
  return uFurRaise * smoothstep(uRaiseLen.x, uRaiseLen.y, L / max(uFurScale, .001));
}

vec3 hairOffset(vec3 n, vec3 c, vec3 force, float L, float h) {
  float r = hairRaise(L);
  return n * L * (LIFT + .45 * r) * h + c * L * SLIDE * (1. - .55 * r) * (.6 * h * h + .4 * h) +
    force * L * h * h * (1. - .6 * r);
}

vec3 hairDir(vec3 n, vec3 c, vec3 force, float L, float h) {
  float r = hairRaise(L);
  return normalize(n * (LIFT + .45 * r) + c * SLIDE * (1. - .55 * r) * (.4 + 1.2 * h) + force * 2. * h * (1. - .6 * r));
}

float hash31(vec3 p) {
  vec3 q = fract(p * .1031);
  q += dot(q, q.yzx + 33.33);
  return fract((q.x + q.y) * q.z);
}

vec3 furForce(vec3 rest, vec3 n) {
  float phase = hash31(floor(rest * 60.)) * 6.2831;
  vec3 flutter = vec3(sin(7. * uTime + phase), 0., cos(5.3 * uTime + 1.3 * phase));
  vec3 force = uFurForce + flutter * uWind * .25;
  if (any(isnan(force)) || any(isinf(force))) force = vec3(0., -.2, 0.);
  // Hair doesn't bend into the skin.
  return force - n * min(0., dot(force, n)) * .9;
}
`

/** From skinned to world space: point, normal, and the comb as a tangent of the skin. */
const TO_WORLD = /* glsl */ `
  vec3 skin = (modelMatrix * vec4(posed, 1.)).xyz;
  vec3 n = normalize(mat3(modelMatrix) * posedNormal);
  vec3 c = mat3(modelMatrix) * posedComb + .000001;
  c = normalize(c - n * dot(c, n));
`

/** The library's own steps for shadows and fog read these names. */
const LIGHT_STEPS = /* glsl */ `
  vec4 mvPosition = viewMatrix * vec4(drawn, 1.);
  vec4 worldPosition = vec4(shadowed, 1.);
  vec3 transformedNormal = normalize((viewMatrix * vec4(n, 0.)).xyz);
  #include <shadowmap_vertex>
  #include <fog_vertex>
`

/** Moves a vertex toward the camera in depth alone. */
const PULL = /* glsl */ `
void pullForward(vec3 drawn, float metres) {
  vec4 nearer = projectionMatrix * viewMatrix * vec4(drawn + metres * normalize(cameraPosition - drawn), 1.);
  gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
`

/**
 * With FUR_SHELL each instance is one layer, and a broken count fades the last one in: at 28.5
 * shells the 29th has h = 1.018, gets a layerFade of .5 and is held at h = 1, so hair never
 * outgrows its length. Without it the surface sinks as aCoat.w falls from .5 to uSeam.y: with .1
 * there, a vertex at .3 is halfway and sinks a quarter of uSeam.x. The negative pull pushes depth
 * away from the camera. As uShellShadowRoot nears 1, layers look up their shadow 4 mm above the
 * skin instead of at their own height.
 */
export const COAT_VERTEX = /* glsl */ `
${VERTEX_HEADER}
${SKIN_VERTEX_CHUNK}
${FUR_FUNCTIONS}
${PULL}
attribute vec3 aComb;
attribute vec4 aTint;
attribute vec4 aCoat;
attribute vec4 aPat;
attribute vec4 aSurf;
uniform vec2 uSeam;
uniform vec2 uShellBias;
uniform float uShellShadowRoot;

void main() {
  vec3 posed = position;
  vec3 posedNormal = normal;
  vec3 posedComb = aComb;
  dqsSkin(posed, posedNormal, posedComb);
  ${TO_WORLD}
  #ifndef FUR_SHELL
  // Where another surface takes over, this one sinks under it.
  float sunk = clamp((.5 - aCoat.w) / max(.5 - uSeam.y, .001), 0., 1.);
  skin -= n * uSeam.x * sunk * sunk;
  #endif

  float h = 0.;
  float layerFade = 0.;
  vec3 drawn = skin;
  vec3 strand = c;
  #ifdef FUR_SHELL
  float L = aCoat.z * uFurScale;
  vec3 force = furForce(position, n);
  h = float(gl_InstanceID + 1) / uShells;
  layerFade = clamp(1. - (h - 1.) * uShells, 0., 1.);
  h = min(h, 1.);
  drawn = skin + hairOffset(n, c, force, L, h);
  strand = hairDir(n, c, force, L, h);
  #endif

  vRest = position;
  vRestN = normal;
  vRestC = aComb;
  vWorldPos = drawn;
  vN = n;
  vT = strand;
  vTint = aTint;
  vMatF = aTint.w;
  vCoat = aCoat;
  vPat = aPat;
  vSurf = aSurf;
  vFin = vec4(0., 0., layerFade, h);
  #ifdef PA_MAT_BORDERS
  vMatW = matOneHot(aTint.w);
  #endif
  #ifdef PA_DEBUG
  vDbg = debugColour(skinIndex, skinWeight);
  #endif

  gl_Position = projectionMatrix * viewMatrix * vec4(drawn, 1.);
  vec3 shadowed = drawn;
  #ifndef FUR_SHELL
  // Coarse meshes cross each other where they overlap: the one that fades more is drawn as if it lay deeper.
  if (aCoat.w < 1.) pullForward(drawn, -8. * uSeam.x * (1. - aCoat.w));
  #else
  float nearer = uShellBias.x * max(0., L - uShellBias.y);
  if (nearer > 0.) pullForward(drawn, nearer);
  shadowed = mix(drawn, skin + .004 * n, uShellShadowRoot);
  #endif
  ${LIGHT_STEPS}
}
`

/** Hair cards: one for each vertex of the body, drawn only along the outline. */
export const FIN_VERTEX = /* glsl */ `
${VERTEX_HEADER}
${SKIN_CHUNK}
${FUR_FUNCTIONS}
${PULL}
attribute vec3 iPos;
attribute vec3 iNrm;
attribute vec3 iComb;
attribute vec4 iTint;
attribute vec4 iCoat;
attribute vec4 iPat;
attribute vec4 iSurf;
attribute vec4 iSkinIndex;
attribute vec4 iSkinWeight;
uniform float uFinWidth;
uniform float uFinMask;
uniform float uFinMinLen;

void main() {
  vec3 posed = iPos;
  vec3 posedNormal = iNrm;
  vec3 posedComb = iComb;
  dqsSkinW(posed, posedNormal, posedComb, iSkinIndex, iSkinWeight);
  ${TO_WORLD}
  float L = iCoat.z * uFurScale;
  vec3 toCamera = normalize(cameraPosition - skin);
  float shown = 1. - smoothstep(.16, .42, abs(dot(n, toCamera)));
  float material = matId(iTint.w);
  if (uFinMask > .5 && isMat(material, ${MATERIAL.FUR}.)) shown *= clamp(1. - iSurf.y, 0., 1.);
  bool dropped = shown < .01 || L < uFinMinLen || !hairy(material) || iCoat.w < .05;

  vec3 force = furForce(iPos, n);
  vec3 side = cross(hairDir(n, c, force, L, 1.), toCamera);
  side = normalize(dot(side, side) > 1e-8 ? side : cross(n, toCamera) + .0001);
  float width = clamp(L * uFinWidth, .0028, .012) * (isMat(material, ${MATERIAL.SKIN}.) ? .45 : 1.);
  vec3 drawn = skin + hairOffset(n, c, force, 1.08 * L, position.y) + n * .08 * L * position.y +
    side * position.x * width;

  vRest = iPos;
  vRestN = iNrm;
  vRestC = iComb;
  vWorldPos = drawn;
  vN = n;
  vT = hairDir(n, c, force, L, position.y);
  vTint = iTint;
  vMatF = iTint.w;
  vCoat = iCoat;
  vPat = iPat;
  vSurf = iSurf;
  vFin = vec4(position.x + .5, position.y, shown, position.y);
  #ifdef PA_MAT_BORDERS
  vMatW = matOneHot(iTint.w);
  #endif
  #ifdef PA_DEBUG
  vDbg = debugColour(iSkinIndex, iSkinWeight);
  #endif

  gl_Position = projectionMatrix * viewMatrix * vec4(drawn, 1.);
  pullForward(drawn, .6 * L);
  vec3 shadowed = drawn;
  ${LIGHT_STEPS}
  if (dropped) {
    vFin = vec4(0.);
    gl_Position = vec4(0., 0., -2., 1.);
  }
}
`
