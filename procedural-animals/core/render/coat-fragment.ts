/*
 * Joins GLSL text into one fragment shader. Its `main` finds the material, paints the colour, and
 * then splits by define: layers and cards discard what grows no hair and take their alpha from the
 * hair's cover, while other surfaces are filled in by `coverSurface`. Painted eyes may replace
 * that result before lighting, tone mapping and fog. The pieces must keep their order, since GLSL
 * wants a name declared before its use. Ids from `MATERIAL` are pasted in as text with a dot
 * behind them to make floats, so they must be whole numbers.
 */
import { MATERIAL } from '../coat-kit.ts'
import { COAT_LIGHT } from './coat-light.ts'
import { COAT_NOISE, COAT_SURFACES } from './coat-surfaces.ts'
import { COAT_HEADER, COAT_VARYINGS } from './coat-vertex.ts'

/** With hard borders a fragment takes the material that weighs most, and never one between two ids. */
const MATERIAL_OF_FRAGMENT = /* glsl */ `
float matIdFrag(float tinted) {
  #ifdef PA_MAT_BORDERS
  if (uForceMat >= 0.) return uForceMat;
  float rest = 1. - dot(vMatW, vec4(1.));
  float most = max(max(vMatW.x, vMatW.y), max(vMatW.z, vMatW.w));
  if (most >= rest) {
    return vMatW.x >= most ? 0. : vMatW.y >= most ? 1. : vMatW.z >= most ? 2. : 3.;
  }
  return floor((tinted - dot(vMatW, vec4(0., 1., 2., 3.))) / max(rest, .0001) + .5);
  #else
  float id = matId(tinted);
  // From scales to a fin the number passes through those of feathers.
  if (uHasFins > .5 && uForceMat < 0. && id > ${MATERIAL.SCALES}.5) return tinted < 8.5 ? ${MATERIAL.SCALES}. : ${MATERIAL.FIN}.;
  // From fur to dark skin the number passes through that of the nose, whose leather would show around the eyes.
  bool between = uForceMat < 0. && isMat(id, ${MATERIAL.NOSE}.) && fwidth(tinted) > .001;
  return between ? ${MATERIAL.FUR}. : id;
  #endif
}
`

/**
 * Distances to an edge are negative inside a pattern. `within` gives 0.5 right on the edge and
 * blends over about a pixel to either side. The noise on `cover` vanishes at 0 and 1 and is
 * strongest between: at 0.5 it shifts the cover by up to 0.375, and with `uShellsOn` at 1 not at
 * all. Marks are mixed last and so lie over the pattern. `bumped` caps the slope at 1.2 times the
 * area, which tilts a normal by at most some 50 degrees, and its tiny minimums prevent a division
 * by zero where the surface has no extent on screen.
 */
const PAINT = /* glsl */ `
// How far a point lies within a pattern's edge; hair frays it.
float within(float toEdge, float frayed) {
  float soft = max(fwidth(toEdge), .0004);
  return 1. - smoothstep(-soft, soft, toEdge + frayed);
}

vec3 paintedColour(float material, float frayed) {
  vec3 colour = vTint.rgb;
  // A vane's numbers mean something else.
  if (isMat(material, ${MATERIAL.VANE}.)) return colour;
  bool marked = !isMat(material, ${MATERIAL.NOSE}.) || uNoseMarks > .5;
  if (!marked) return colour;
  float cover = clamp(vPat.w, 0., 1.);
  // Where a coarse mesh holds the pattern as mere opacity, its triangles would show.
  cover += (noise3(vRest * 130.) - .5) * 3. * cover * (1. - cover) * (1. - uShellsOn);
  colour = mix(colour, vPat.rgb, within(vCoat.x, frayed) * clamp(cover, 0., 1.));
  // Lids, lips and noses are lined amid hair too short to fray a line.
  return mix(colour, uMarkColor, within(vCoat.y, frayed * smoothstep(.002, .008, vCoat.z)));
}

// Bends a normal over bumps of this height, seen from the change between neighbouring pixels.
vec3 bumped(vec3 n, vec3 place, float height) {
  vec3 alongX = dFdx(place);
  vec3 alongY = dFdy(place);
  vec3 toX = cross(alongY, n);
  vec3 toY = cross(n, alongX);
  float area = dot(alongX, toX);
  vec3 slope = sign(area) * (dFdx(height) * toX + dFdy(height) * toY);
  slope *= min(1., abs(area) * 1.2 / max(length(slope), 1e-12));
  return normalize(max(abs(area), 1e-12) * n - slope);
}
`

/**
 * Height runs from 0 at the root to 1 at the tip. In long fur `reach` lies between 0.62 and 1.22,
 * so at 0.6 a gap between tufts is nearly at its end while a tuft is half grown. Strands too fine
 * to see give way to an even cover. The wool's exponent is divided by `uShells`, so that more
 * layers don't make thicker wool; it joins the hairs as two veils do, 0.5 and 0.5 giving 0.75. On
 * a card the densest of five hairs counts, not their sum, so crossing hairs don't darken each
 * other.
 */
const HAIR_LAYERS = /* glsl */ `
#ifdef FUR_SHELL
// How much of a layer its hairs cover. Each thins toward its tip, and tufts end higher than what lies between.
float layerCover(float h, float furLength) {
  float perMetre = uStrandDensity * 1.6;
  float tufted = smoothstep(uClumpLen.x, uClumpLen.y, furLength);
  float tuft = noise3(vRest * 150. * uClumpDensity);
  float reach = mix(1., .62 + .6 * tuft, tufted);
  float height = h / reach;
  float bare = mix(.12, .72, height);
  float strands = smoothstep(bare - .06, bare + .1, noise3(vRest * perMetre));
  float even = clamp(1.05 - height, 0., 1.);
  float cover = mix(even, strands, visibleDetail(perMetre) * (1. - uStrandBlend));
  cover *= 1. - smoothstep(.85, 1.05, height);
  float woolly = 1. - exp(-uUnder * (1. + vSurf.w) * pow(1. - h, 2.) * 4. / uShells);
  return 1. - (1. - cover) * (1. - woolly);
}
#endif

#ifdef FUR_FIN
// A few hairs side by side on a card, each with its own length and lean.
float cardCover(vec2 at) {
  float cover = 0.;
  float seed = cellHash(floor(vRest * 2000.));
  // Hairs thinner than a pixel show as a haze; drawn sharp, they would be dark dots.
  float pixel = .5 * fwidth(at.x);
  for (int i = 0; i < 5; i++) {
    float id = fract(seed * 13. + float(i) * .618);
    float root = (float(i) + .5) / 5. + (id - .5) * .14;
    float hairEnd = .6 + .4 * fract(id * 7.3);
    float away = abs(at.x - root - (id - .5) * .25 * at.y);
    float thin = .075 * clamp(1. - at.y / hairEnd, 0., 1.);
    float share = min(1., (thin + .02) / (pixel + .01));
    cover = max(cover, share * (1. - smoothstep(thin * .5 - pixel, thin + .012 + pixel, away)));
  }
  return cover * (1. - smoothstep(.9, 1., at.y));
}
#endif
`

/** The fragment stage of all four coat materials. */
export const COAT_FRAGMENT = /* glsl */ `
#include <common>
#include <lights_pars_begin>
#include <shadowmap_pars_fragment>
#include <fog_pars_fragment>
${COAT_VARYINGS}
${COAT_HEADER}
uniform vec2 uClumpLen;
uniform float uStrandBlend;
uniform float uNoseMarks;
uniform float uShells;
uniform float uShellsOn;
uniform float uUnder;
uniform float uFinFade;
uniform float uFurScale;
uniform vec3 uMarkColor;
uniform vec3 uBaseTone;
uniform float uFlatMat;
uniform float uHasFins;
uniform vec2 uSeam;
uniform float uPaintEyes;
uniform vec4 uEyes[8];
uniform vec3 uEyeAxis[8];
uniform vec3 uEyeTint[8];
uniform float uDebug;
${MATERIAL_OF_FRAGMENT}
${COAT_LIGHT}
${COAT_NOISE}
${COAT_SURFACES}
${PAINT}
${HAIR_LAYERS}

void main() {
  #if !defined(FUR_SHELL) && !defined(FUR_FIN)
  // The surface that takes over hides this one's open border.
  if (vCoat.w < uSeam.y) discard;
  #endif
  pixelSize = length(fwidth(vRest));
  float id = uFlatMat > .5 ? matId(vMatF) : matIdFrag(vTint.w);
  bool grows = hairy(id);
  float furLength = vCoat.z * uFurScale;
  vec3 n = normalize(vN);
  #ifdef PA_DEBUG
  if (!gl_FrontFacing) n = -n;
  #endif
  vec3 toCamera = normalize(cameraPosition - vWorldPos);
  float facing = clamp(dot(n, toCamera), 0., 1.);

  Surface s;
  s.light = CoatMaterial(vec3(0.), 0., vec3(0.), 0., .6, .4, vec3(1.), vec3(0.));
  s.height = 0.;
  s.occlusion = 1.;
  s.alpha = 1.;
  float frayed = grows ? .0022 * (noise3(vRest * 900.) - .5) : 0.;
  s.light.albedo = paintedColour(id, frayed);

  #if defined(FUR_SHELL) || defined(FUR_FIN)
  // Both surfaces of a seam grow hair: each stops halfway.
  if (!grows || vCoat.w < .45 || furLength < .0005) discard;
  float h = vFin.w;
  #ifdef FUR_SHELL
  s.alpha = layerCover(h, furLength) * vFin.z;
  #else
  s.alpha = cardCover(vFin.xy) * vFin.z * uFinFade;
  // Against the sky the hairs of dark spots would stand out alone.
  s.light.albedo = mix(vTint.rgb, s.light.albedo, .45);
  #endif
  if (s.alpha < .04) discard;
  if (isMat(id, ${MATERIAL.FEATHER}.)) {
    float size = steppedSize(max(vSurf.y, .002));
    s.light.albedo = featherColour(s.light.albedo, tileAt(size, .35), size);
  }
  s.occlusion = mix(.42, 1., pow(h, .6));
  // Each hair is banded: dark tips over a pale ring.
  float band = smoothstep(.45, .6, h) * (1. - smoothstep(.72, .86, h));
  if (isMat(id, ${MATERIAL.FUR}.)) s.light.albedo *= mix(1., .7 + .8 * band, clamp(vSurf.z, 0., 1.));
  s.light.albedo *= .88 + .24 * cellHash(floor(vRest * uStrandDensity));
  s.light.hair = 1.;
  s.light.gloss = .5 + .8 * vSurf.x;
  #else
  coverSurface(s, id, furLength, facing);
  // Under its layers one looks down to the roots.
  if (grows) s.occlusion *= mix(1., .5, uShellsOn * smoothstep(.001, .006, furLength));
  s.light.albedo *= uBaseTone;
  #ifndef FIN_MEMBRANE
  s.alpha = 1.;
  #endif
  #endif

  float kind = id;
  if (uPaintEyes > .5) {
    for (int i = 0; i < 8; i++) {
      vec3 at = (vRest - uEyes[i].xyz) / max(uEyes[i].w, 1e-6);
      if (uEyes[i].w <= 0. || length(at) > 1.) continue;
      vec3 colour = uEyeTint[i] * smoothstep(.36, .48, length(cross(at, uEyeAxis[i])));
      s = Surface(CoatMaterial(colour, 0., vec3(0.), 1.6, .22, 0., vec3(0.), vec3(0.)), 0., 1., 1.);
      kind = -1.;
    }
  }

  #ifdef PA_DEBUG
  vec3 shown = uDebug < 1.5 ? s.light.albedo : uDebug < 2.5 ? vDbg
    : uDebug < 3.5 ? .5 + .5 * cos(id * 2.4 + vec3(0., 2.1, 4.2))
    : gl_FrontFacing ? vec3(.25 + .5 * facing) : vec3(1., 0., .6);
  gl_FragColor = vec4(shown, s.alpha);
  #include <colorspace_fragment>
  #else
  #if !defined(FUR_SHELL) && !defined(FUR_FIN)
  // Where two materials or sizes of scales meet, their heights say nothing of each other.
  vec3 bumps = bumped(n, vWorldPos, s.height);
  if (fwidth(kind) + fwidth(tileSize) == 0.) {
    // Small steep bumps would sparkle.
    if (isMat(id, ${MATERIAL.SCALES}.) || isMat(id, ${MATERIAL.FIN}.) || isMat(id, ${MATERIAL.WET_SKIN}.)) {
      s.light.roughness = min(1., s.light.roughness + 2.5 * (1. - dot(n, bumps)));
    }
    n = bumps;
  }
  #endif
  vec3 vViewPosition = -(viewMatrix * vec4(vWorldPos, 1.)).xyz;
  vec3 normal = normalize((viewMatrix * vec4(n, 0.)).xyz);
  s.light.strand = normalize((viewMatrix * vec4(vT, 0.)).xyz);
  CoatMaterial material = s.light;
  ReflectedLight reflectedLight = ReflectedLight(vec3(0.), vec3(0.), vec3(0.), vec3(0.));
  #include <lights_fragment_begin>
  irradiance += fillLight(dot(geometryNormal, geometryViewDir), uFill);
  if (uEnvOn > .5) irradiance += surroundings(n);
  vec3 colour = (reflectedLight.directDiffuse + reflectedLight.directSpecular) * mix(1., s.occlusion, .7) +
    irradiance * BRDF_Lambert(s.light.albedo) * s.occlusion;
  gl_FragColor = vec4(colour, s.alpha);
  #include <tonemapping_fragment>
  #include <colorspace_fragment>
  #include <fog_fragment>
  #endif
}
`
