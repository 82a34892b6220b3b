/*
 * Turns a plain ball into an eye by inserting GLSL into three's physical material. The vertex
 * stage hands over each point in the eye's own space and in the world. The colour step then looks
 * through the cornea to the iris, lays the lids over it in the socket's frame, and leaves masks
 * and shades in global variables. The steps for normal, material and light read those, so they
 * work only because their chunks come later in the shader than the colour's. Kinds of pupil and
 * lid are chosen by defines, all else by uniforms.
 */
import type { IUniform, MeshPhysicalMaterial } from 'three'
import { FILL_LIGHT } from './coat-light.ts'
import { afterChunk } from './skin-shader.ts'

/**
 * Both stages include this same text, so the declarations can't drift apart, which would keep the
 * program from linking.
 */
const VERTEX_OUTPUTS = /* glsl */ `
// Places in the eye's own space, in metres before its scale.
varying vec3 vEyeObj;
varying vec3 vCamObj;
varying vec3 vEyeWorld;
varying vec3 vIrisN;
`

/**
 * The camera is brought into the eye's space, where the ray through the cornea is refracted, so
 * the eye's turn and scale need no further care. The lids need the place in the world instead:
 * they mustn't follow the gaze. `vIrisN` is in view space, like the `normal` that it is later
 * mixed with.
 */
const VERTEX = /* glsl */ `
vEyeObj = position;
vCamObj = (inverse(modelMatrix) * vec4(cameraPosition, 1.)).xyz;
vEyeWorld = (modelMatrix * vec4(position, 1.)).xyz;
vIrisN = normalize(normalMatrix * vec3(0., 0., 1.));
`

/**
 * `eh3` gives each corner of a lattice a value from 0 to 1, and `evn3` blends the eight around a
 * point. `irisN` walks a circle through that noise rather than using the angle itself, which would
 * leave a seam where `atan` jumps from π to −π. An `around` of 24 crosses about 2π · 24 ≈ 151
 * cells on the way round, while an `outward` of 2.5 crosses only 2.5 from centre to rim: hence
 * long, thin fibres.
 */
const NOISE = /* glsl */ `
float eh3(vec3 p) {
  vec3 q = fract(p * .1031);
  q += dot(q, q.zyx + 31.32);
  return fract((q.x + q.y) * q.z);
}

float evn3(vec3 p) {
  vec3 cell = floor(p);
  vec3 f = p - cell;
  f *= f * (3. - 2. * f);
  vec2 unit = vec2(0., 1.);
  vec4 low = vec4(eh3(cell), eh3(cell + unit.yxx), eh3(cell + unit.xyx), eh3(cell + unit.yyx));
  vec4 high = vec4(eh3(cell + unit.xxy), eh3(cell + unit.yxy), eh3(cell + unit.xyy), eh3(cell + unit.yyy));
  vec4 corners = mix(low, high, f.z);
  vec2 across = mix(corners.xz, corners.yw, f.x);
  return mix(across.x, across.y, f.y);
}

// Noise that closes around the iris.
float irisN(float angle, float r, float around, float outward, float start) {
  return evn3(vec3(cos(angle) * around + start, sin(angle) * around - start, r * outward));
}
`

/** Points of the iris are in its radii here. */
const IRIS = /* glsl */ `
// Distance to the pupil's edge, negative inside.
float pupilSD(vec2 q) {
  vec2 p = abs(q);
  #if PUPIL_TYPE == 1
  // Where two discs overlap.
  const float TIP = .93;
  float radius = (TIP * TIP + uPupil * uPupil) / (2. * uPupil);
  return length(vec2(p.x + radius - uPupil, p.y)) - radius;
  #elif PUPIL_TYPE == 2
  float corner = .9 * uPupil;
  vec2 e = p - vec2(.58, uPupil) + corner;
  return length(max(e, 0.)) + min(max(e.x, e.y), 0.) - corner;
  #else
  return length(q) - uPupil;
  #endif
}

vec3 irisColor(vec2 q) {
  float r = length(q);
  float angle = atan(q.y, q.x);
  float toPupil = pupilSD(q);
  float fibres = .5 * irisN(angle, r, 24., 2.5, 0.) + .3 * irisN(angle, r, 9., 1.2, 7.3) +
    .2 * irisN(angle, r, 55., 5., 3.1);
  float collarette = .53 + .06 * (irisN(angle, 0., 3., 0., 1.7) - .5);
  float onCollarette = 1. - smoothstep(0., .045, abs(r - collarette));
  float crypts = smoothstep(.64, .8, irisN(angle, r, 14., 7., 9.1)) * smoothstep(.5, .62, r) *
    (1. - smoothstep(.84, .93, r));

  vec3 colour = mix(uIrisIn, uIrisMid, smoothstep(.36, .62, r));
  float bright = smoothstep(.42, .66, r) * (1. - smoothstep(.8, .94, r));
  colour = mix(colour, uIrisHi, .65 * fibres * bright);
  colour = mix(colour, uIrisOut, smoothstep(.78, .96, r));
  colour *= mix(1., .72 + .56 * fibres, uIrisTex);
  colour = mix(colour, 1.3 * colour + .015, .55 * onCollarette);
  colour *= 1. - .5 * crypts * uIrisTex;
  colour *= mix(1., uLimbus, smoothstep(.9, 1., r));
  colour = mix(colour, .3 * uIrisIn + .004, 1. - smoothstep(.01, .08, toPupil));
  float soft = fwidth(toPupil) + .004;
  return mix(colour, vec3(.0025), 1. - smoothstep(-soft, soft, toPupil));
}

// What is seen through the cornea, and the white around it.
vec3 eyeball() {
  onCornea = smoothstep(uIrisZ - .00035, uIrisZ + .00035, vEyeObj.z);
  vec3 ray = refract(normalize(vEyeObj - vCamObj), normalize(vEyeObj), 1. / 1.376);
  float depth = max((uIrisZ - vEyeObj.z) / min(ray.z, -.05), 0.);
  vec3 iris = irisColor((vEyeObj.xy + depth * ray.xy) / uIrisR);
  vec3 white = uSclera * (.55 + .45 * smoothstep(-.002, .006, vEyeObj.z));
  return mix(white, iris, onCornea);
}
`

/** Places are in the frame of the socket, which doesn't turn with the gaze. Metres. */
const LIDS = /* glsl */ `
// Half the distance between the eye's corners.
float fissure() { return sqrt(max(uLensR * uLensR - uLensD * uLensD, 1e-10)); }

// Distances to the edge of the opening, negative inside it, and to the upper lid's edge.
vec2 lidEdges(vec2 at) {
  #if LID_ARC == 1 && LID_TYPE == 0
  float corner = fissure();
  float x = min(abs(at.x), .9999 * corner);
  float rise = sqrt(max(uLensR * uLensR - x * x, 1e-10));
  float edge = rise - uLensD;
  float slope = x / rise;
  float upper = 1. - (1. + uLidMeet) * uBlink;
  float lower = 1. - (1. - uLidMeet) * uBlink;
  float above = (at.y - edge * upper) / sqrt(1. + upper * upper * slope * slope);
  float below = (-edge * lower - at.y) / sqrt(1. + lower * lower * slope * slope);
  return vec2(max(max(above, below), abs(at.x) - corner), above);
  #else
  // A mammal's upper lid does most of the way, a bird's lower one.
  #if LID_TYPE == 1
  vec2 share = vec2(.12, .88);
  #else
  vec2 share = vec2(.85, .15);
  #endif
  vec2 apart = uLensD + share * uBlink * uLidTravel;
  float above = length(at + vec2(0., apart.x)) - uLensR;
  float below = length(at - vec2(0., apart.y)) - uLensR;
  return vec2(max(above, below), above);
  #endif
}

float lidTexture(vec2 at) {
  float hairs = .8 + .4 * evn3(vec3(2600. * at.x, 650. * at.y, 3.7)) * evn3(vec3(900. * at.x, 260. * at.y, 9.1));
  if (uLidHair <= 0. && uLidClump <= 0.) return hairs;
  // Along the lid. Where a pattern is finer than the pixels it would glitter.
  vec2 hair = vec2(at.x * uFront, at.y + .2 * at.x * uFront);
  float pixel = length(fwidth(hair));
  if (uLidHair > 0.) {
    float strand = (.62 + .76 * evn3(vec3(900. * hair.x, 6000. * hair.y, 1.3))) *
      (.84 + .32 * evn3(vec3(450. * hair.x, 2600. * hair.y, 7.9)));
    hairs = mix(hairs, mix(1., strand, 1. - smoothstep(.35, .9, 5200. * pixel)), uLidHair);
  }
  if (uLidClump > 0.) {
    float tuft = (.55 + .9 * evn3(vec3(380. * hair.x, 900. * hair.y, 5.3))) *
      (.8 + .4 * evn3(vec3(170. * hair.x, 420. * hair.y, 2.1)));
    hairs *= mix(1., tuft, uLidClump * (1. - smoothstep(.35, .9, 1300. * pixel)));
  }
  return hairs;
}

vec3 underLids(vec3 colour) {
  vec3 at = (uSocketInv * vec4(vEyeWorld, 1.)).xyz;
  at.y -= uLensOff;
  vec2 edges = lidEdges(at.xy);
  lidCover = smoothstep(-.00015, .00015, edges.x);
  vec2 band = vec2(.0003, .0014);
  if (uLidSeam > 0.) band = mix(band, uLidSeam * vec2(.3, 1.), uBlink);
  float margin = 1. - smoothstep(band.x, band.y, edges.x);

  float inside = 1. - smoothstep(-.003, 0., edges.x);
  float underUpper = smoothstep(-.0075, -.0004, edges.y);
  shadeAround = mix(1. - .7 * uRimShade, 1., inside) * (1. - .6 * uLidShade * underUpper);
  shadeDirect = mix(1. - .45 * uRimShade, 1., inside) * (1. - .7 * uLidShade * underUpper);

  #if LID_TYPE == 1
  // The third lid comes from the front corner.
  float reach = 1.1 * fissure() * (1. - 2. * uNict);
  if (uNict >= .001) thirdLid = smoothstep(reach - .0004, reach + .0004, at.x * uFront);
  colour = mix(colour, vec3(.5, .55, .6), .6 * thirdLid);
  #endif

  float fold = 1. - .25 * smoothstep(0., .004, at.y);
  vec3 lid = uLidColor * lidTexture(at.xy) * fold * mix(1., .06, margin);
  lidWrap = uLidFill * uLidFur * lidCover;
  shadeAround = mix(shadeAround, 1., lidCover);
  shadeDirect = mix(shadeDirect, 1., lidCover);
  return mix(colour, lid, lidCover);
}
`

/**
 * The parts stand in the order in which they use each other, since GLSL needs a name declared
 * before its use. The starting values of the globals mean a bare, unshaded eye: simple eyes skip
 * both `eyeball` and `underLids`, and eyes without lids skip the latter, yet the later steps read
 * all of them. In arched lids `uLidMeet` is where the edges meet. At 0.7 a full blink takes the
 * upper edge from 1 to 1 − 1.7 = −0.7 of its height and the lower one from −1 to −0.7.
 */
const DECLARATIONS = /* glsl */ `
${VERTEX_OUTPUTS}
uniform float uPupil, uBlink, uNict, uLimbus, uRimShade, uLidShade, uLidSpec, uGlaze, uIrisTex, uEnvSpec;
uniform float uLidFur, uAmbient, uLidHair, uIrisLight, uEyeFill, uLidFlat, uLidSeam, uLidClump, uLidFill, uLidMeet;
uniform vec3 uLidColor, uIrisIn, uIrisMid, uIrisHi, uIrisOut, uSclera;
uniform mat4 uSocketInv;
uniform float uIrisZ, uIrisR, uLensR, uLensD, uLensOff, uLidTravel, uFront;

// Found with the colour, and used by the light.
float onCornea = 0.;
float lidCover = 0.;
float thirdLid = 0.;
float lidWrap = 0.;
float shadeAround = 1.;
float shadeDirect = 1.;
${NOISE}
${IRIS}
${LIDS}
vec3 eyeAlbedo() {
  #if LID_TYPE == 3
  return .06 * uIrisOut + .003;
  #elif LID_TYPE == 2
  return eyeball();
  #else
  return underLids(eyeball());
  #endif
}
`

/**
 * Mixing toward the iris's axis lights it like a flat disc instead of a bulge, but not where a lid
 * covers it. `outward` is the third row of the inverse socket matrix, which is the socket's
 * forward axis in the world. Its length depends on the scale, so it is normalised after going to
 * view space. The clear coat keeps the ball's own normal, which three has set aside before this.
 */
const NORMAL = /* glsl */ `
#if LID_TYPE != 3
float towardAxis = uIrisLight * onCornea * (1. - lidCover);
if (towardAxis > 0.) normal = normalize(mix(normal, vIrisN, towardAxis));
if (uLidFlat * lidCover > 0.) {
  vec3 outward = vec3(uSocketInv[0].z, uSocketInv[1].z, uSocketInv[2].z);
  normal = normalize(mix(normal, normalize((viewMatrix * vec4(outward, 0.)).xyz), uLidFlat * lidCover));
}
#endif
`

/**
 * The light loop calls `RE_Direct` for each light, so redefining the macro after three's own
 * definition puts this function in its place. `around` is only what wrapping adds to the usual
 * cosine: 0.4 / 1.4 ≈ 0.29 where light grazes the surface, and nothing where it falls straight on
 * or comes from further behind than a cosine of −0.4. Off the lids `lidWrap` is 0 and the light
 * stays physical.
 */
const DIRECT_LIGHT = /* glsl */ `
${FILL_LIGHT}
void eyeDirect(IncidentLight light, vec3 place, vec3 n, vec3 view, vec3 coatNormal, PhysicalMaterial m, inout ReflectedLight lit) {
  RE_Direct_Physical(light, place, n, view, coatNormal, m, lit);
  if (lidWrap <= 0.) return;
  // Light reaches around fur.
  float facing = dot(n, light.direction);
  float around = max(clamp((facing + .4) / 1.4, 0., 1.) - max(facing, 0.), 0.);
  lit.directDiffuse += lidWrap * around * light.color * BRDF_Lambert(m.diffuseContribution);
}
#undef RE_Direct
#define RE_Direct eyeDirect
`

/**
 * Has to come after three has filled in `material` and before the lights use it. Lids become rough
 * and lose the cornea's clear coat, while `uLidSpec` scales their remaining shine. The third lid
 * keeps the coat but blurs it. Its edge starts 1.1 half-widths toward the front corner, just out
 * of sight, and has crossed to −1.1 when `uNict` is 1.
 */
const MATERIAL = /* glsl */ `
float lidShine = mix(1., uLidSpec, lidCover);
material.roughness = mix(material.roughness, .78, lidCover);
material.specularColor *= lidShine;
material.specularColorBlended *= lidShine;
material.specularF90 *= lidShine;
#ifdef USE_CLEARCOAT
material.clearcoat *= 1. - lidCover;
material.clearcoatRoughness = mix(material.clearcoatRoughness, .12, thirdLid);
#endif
`

/**
 * By this point all light has been summed, so it can be weighed as a whole. `lit` compares the
 * direct light that arrived with what the directional lights would give if each fell straight on.
 * The fill gets the rest: under one such light at a cosine of 0.25, without wrapping, it counts
 * 0.75. The 1e-9 avoids a division by zero on black surfaces or without lights. Shades are
 * multiplied in last, so that they darken the fill too. On lids they are already 1.
 */
const LIGHT = /* glsl */ `
float furry = lidCover * uLidFur;
vec3 surface = BRDF_Lambert(material.diffuseContribution);
vec3 surroundings = vec3(0.);
#if defined(USE_ENVMAP) && defined(ENVMAP_TYPE_PMREM)
surroundings = getIBLIrradiance(geometryNormal);
#endif
reflectedLight.indirectDiffuse =
  mix(reflectedLight.indirectDiffuse, (irradiance - surroundings) * surface, max(furry, uAmbient));

if (uEyeFill > 0.) {
  vec3 sent = vec3(0.);
  #if NUM_DIR_LIGHTS > 0
  for (int i = 0; i < NUM_DIR_LIGHTS; i ++) sent += directionalLights[i].color;
  #endif
  #if NUM_SUN_LIGHTS > 0
  for (int i = 0; i < NUM_SUN_LIGHTS; i ++) sent += sunLights[i].color;
  #endif
  float lit = clamp(dot(reflectedLight.directDiffuse, vec3(1.)) / max(dot(sent * surface, vec3(1.)), 1e-9), 0., 1.);
  vec3 fill = fillLight(dot(geometryNormal, geometryViewDir), .45);
  #if defined(USE_ENVMAP) && defined(ENVMAP_TYPE_PMREM)
  fill = mix(surroundings, fill, uLidFill * furry);
  #endif
  reflectedLight.indirectDiffuse += fill * mix(uEyeFill, 1., uLidFill * furry) * (1. - lit) * surface;
}

#if NUM_DIR_LIGHTS > 0
if (uLidFill * furry > 0.) {
  for (int i = 0; i < NUM_DIR_LIGHTS; i ++) {
    float behind = pow(clamp(dot(-directionalLights[i].direction, geometryViewDir), 0., 1.), 2.5);
    reflectedLight.directDiffuse += .15 * uLidFill * furry * behind * directionalLights[i].color *
      BRDF_Lambert(material.diffuseColor + .04);
  }
}
#endif

float glaze = mix(uGlaze, 1., lidCover);
reflectedLight.directDiffuse *= shadeDirect;
reflectedLight.directSpecular *= glaze * shadeDirect;
reflectedLight.indirectDiffuse *= shadeAround;
reflectedLight.indirectSpecular *= (1. - furry) * glaze * shadeAround * uEnvSpec;
#ifdef USE_CLEARCOAT
clearcoatSpecularDirect *= shadeDirect;
clearcoatSpecularIndirect *= shadeAround;
#endif
`

/** The scene's own surroundings take no notice of a material's `envMapIntensity`. */
const DIM_SURROUNDINGS = '#define envMapIntensity (.28 * envMapIntensity)'

/**
 * Each text goes behind the named chunk, so its place in the shader follows from the chunk and not
 * from this list. `envMapIntensity` may be redefined only after the chunk that declares it, or the
 * declaration itself would be rewritten. A macro doesn't expand within itself, so an intensity of
 * 1 simply counts as 0.28 from there on.
 */
const FRAGMENT_STEPS: [chunk: string, code: string][] = [
  ['common', DECLARATIONS],
  ['envmap_common_pars_fragment', DIM_SURROUNDINGS],
  ['lights_physical_pars_fragment', DIRECT_LIGHT],
  ['map_fragment', 'diffuseColor.rgb = eyeAlbedo();'],
  ['normal_fragment_maps', NORMAL],
  ['lights_physical_fragment', MATERIAL],
  ['aomap_fragment', LIGHT],
]

/** Draws iris, pupil and lids on a plain ball. Eyes of one kind share a program. */
export function addEyeShading(material: MeshPhysicalMaterial, uniforms: Record<string, IUniform>): void {
  // Three calls this while the chunks are still `#include` lines, which is what makes them
  // findable.
  material.onBeforeCompile = (shader) => {
    // Copies references to the uniform objects, not their values. Whoever later sets a `value`, as
    // the rig does for a blink, reaches the shader without a new compilation.
    Object.assign(shader.uniforms, uniforms)
    // Varyings must be declared outside `main`, and `common` is included there. The assignments
    // need the inside, hence the second chunk.
    const declared = afterChunk(shader.vertexShader, 'common', VERTEX_OUTPUTS)
    shader.vertexShader = afterChunk(declared, 'begin_vertex', VERTEX)
    shader.fragmentShader = FRAGMENT_STEPS.reduce(
      (code, [chunk, step]) => afterChunk(code, chunk, step),
      shader.fragmentShader,
    )
  }
  // Without a key of its own, three would tell such materials apart by the text of
  // `onBeforeCompile`, which is the same for all eyes. Colours and sizes are left out because they
  // are uniforms.
  material.customProgramCacheKey = () => {
    // Read at each call, so the defines must be set before the material is first drawn. A slit
    // pupil with arched mammal lids gives `pa-eye-1-0-arc`; without `LID_ARC` the ending is
    // dropped.
    const { PUPIL_TYPE, LID_TYPE, LID_ARC } = material.defines as Record<string, number>
    return `pa-eye-${PUPIL_TYPE}-${LID_TYPE}${LID_ARC ? '-arc' : ''}`
  }
}
