import { MATERIAL } from '../coat-kit.ts'

const NOISE = /* glsl */ `
float cellHash(vec3 p) {
  vec3 q = fract(p * .1031);
  q += dot(q, q.yzx + 33.33);
  return fract((q.x + q.y) * q.z);
}

// From 0 to 1, smooth over a unit.
float noise3(vec3 p) {
  vec3 cell = floor(p);
  vec3 f = p - cell;
  f = f * f * (3. - 2. * f);
  vec2 o = vec2(0., 1.);
  return mix(
    mix(mix(cellHash(cell), cellHash(cell + o.yxx), f.x), mix(cellHash(cell + o.xyx), cellHash(cell + o.yyx), f.x), f.y),
    mix(mix(cellHash(cell + o.xxy), cellHash(cell + o.yxy), f.x), mix(cellHash(cell + o.xyy), cellHash(cell + o.yyy), f.x), f.y),
    f.z);
}

// 1 where a pattern of so many waves a metre can be seen, 0 where it would only flicker.
float visibleDetail(float perMetre) { return 1. - smoothstep(.3, .8, perMetre * pixelSize); }

// Noise drawn out along the hair.
float streaks(vec3 rest, vec3 comb, float perMetre) {
  vec3 p = rest * perMetre;
  return (noise3(p) + noise3(p + comb * .8) + noise3(p - comb * .8) + noise3(p + comb * 1.6)) * .25;
}
`

/** Scales and feathers: tiles that overlap toward the tail. */
const TILES = /* glsl */ `
struct Tile {
  /** Across from −1 to 1, and along from its root to 1 at its free end. */
  vec2 at;
  /** 0 at its edge. */
  float inside;
  float id;
};

// The tile on top at a point: of those that cover it, the one that lies farthest ahead.
Tile tileAt(vec3 rest, vec3 n, vec3 comb, float size, float jitter) {
  vec3 p = rest / size;
  vec3 across = cross(n, comb);
  vec3 corner = floor(p - .5);
  Tile top = Tile(vec2(0., -1.), 0., 0.);
  for (int i = 0; i < 8; i++) {
    vec3 cell = corner + vec3(i & 1, (i >> 1) & 1, i >> 2);
    float id = cellHash(cell);
    vec3 from = p - cell - .5 - jitter * (vec3(id, fract(id * 57.), fract(id * 391.)) - .5);
    vec2 at = vec2(dot(from, across) / .62, dot(from, comb) / .72);
    float inside = 1. - length(vec2(at.x, at.y > 0. ? at.y : .5 * at.y));
    // Tiles off the skin belong to its next layer.
    if (abs(dot(from, n)) > .56 || inside < 0. || at.y < top.at.y) continue;
    top = Tile(at, inside, id);
  }
  return top;
}
`

/** What each material makes of its four numbers. */
export const COAT_SURFACES = /* glsl */ `
uniform float uStrandDensity;
uniform float uClumpDensity;
uniform vec2 uClumpLen;
uniform float uStrandBlend;
uniform float uNoseRough;
uniform float uNoseMarks;
uniform float uNoseTint;
uniform float uLeatherTint;
uniform float uLeatherRelief;
uniform vec4 uSkinScatter;
uniform vec2 uSkinTrans;
uniform float uScaleEdge;
uniform float uDenticle;
uniform float uFeatherEdge;

// Metres that a pixel covers on the animal.
float pixelSize;
${NOISE}
${TILES}

struct Surface {
  CoatMaterial light;
  /** Metres, for the bumps. */
  float height;
  float occlusion;
  float alpha;
};

// Fur seen as a surface: where it is drawn without layers, or lies under them.
void furSurface(inout Surface s, float furLength) {
  float strands = mix(.5, streaks(vRest, vRestC, .45 * uStrandDensity), visibleDetail(.45 * uStrandDensity));
  float tufts = streaks(vRest, vRestC, 95. * uClumpDensity);
  float grown = smoothstep(.002, .012, furLength);
  s.light.albedo *= mix(1., .62 + .5 * strands + .26 * tufts, .35 + .65 * grown);
  s.height = grown * (.0009 * tufts + .0003 * strands);
}

void noseSurface(inout Surface s) {
  // Fine pebbles, and darkness inside the nostrils.
  float pebbles = mix(.5, noise3(vRest * 1500.), visibleDetail(1500.));
  float nostril = smoothstep(.78, .97, -vSurf.y);
  float furrow = 1. - smoothstep(.2, .55, pebbles);
  s.light.albedo *= mix(1. - .45 * furrow, 1. - .15 * furrow, uLeatherTint) * (1. - .75 * nostril);
  s.light.scatter = mix(vec3(.3), s.light.albedo, uNoseTint);
  s.height = .00025 * uLeatherRelief * pebbles;
  s.light.roughness = uNoseRough;
  s.light.gloss = .9 * (1. - .8 * nostril);
  s.occlusion = 1. - .6 * nostril;
}

void skinSurface(inout Surface s, float material) {
  float relief = abs(vSurf.y);
  float wrinkles = noise3(vRest * 420.) * .6 + mix(.2, .4 * noise3(vRest * 1300.), visibleDetail(1300.));
  s.light.albedo *= .88 + .24 * wrinkles;
  s.height = max(relief, .00012) * wrinkles;
  s.light.wrap = uSkinScatter.w;
  s.light.scatter = uSkinScatter.rgb;
  s.light.roughness = mix(.68, .38, vSurf.x);
  s.light.gloss = .35 + .5 * vSurf.x;
  if (isMat(material, ${MATERIAL.SKIN}.)) {
    float thin = clamp(uSkinTrans.x + uSkinTrans.y * vSurf.y, 0., 1.);
    s.light.through = thin * .45 * s.light.albedo * uSkinScatter.rgb;
  }
}

void wetSurface(inout Surface s) {
  float bumps = noise3(vRest * 700.) * .6 + .4 * noise3(vRest * 260.);
  s.light.albedo *= .9 + .2 * bumps;
  s.height = .5 * vSurf.y * smoothstep(.35, .75, bumps);
  s.light.wrap = .2;
  s.light.roughness = mix(.5, .2, vSurf.x);
  s.light.gloss = .6 + .8 * vSurf.x;
}

void keratinSurface(inout Surface s) {
  float grain = mix(.5, streaks(vRest, vRestC, 900.), visibleDetail(900.));
  s.light.albedo *= .85 + .3 * grain;
  s.height = .00008 * grain;
  s.light.wrap = .15;
  s.light.roughness = mix(.6, .28, vSurf.x);
  s.light.gloss = .4 + .6 * vSurf.x;
}

vec3 rainbow(float phase) { return .5 + .5 * cos(6.2831 * (phase + vec3(0., .33, .67))); }

// Colour that turns with the angle at which one looks.
void iridescence(inout Surface s, float amount, float facing) {
  vec3 sheen = rainbow(.9 * facing + .15);
  s.light.albedo = mix(s.light.albedo, s.light.albedo * .5 + .22 * sheen, clamp(amount, 0., 1.) * (.35 + .5 * (1. - facing)));
  s.light.gloss += .6 * clamp(amount, 0., 1.);
}

void scaleSurface(inout Surface s, float facing) {
  float size = max(vSurf.y, .0004);
  float plates = step(vSurf.z, -.5);
  float seen = visibleDetail(.8 / size);
  Tile scale = tileAt(vRest, vRestN, vRestC, size * mix(1., 1.4, plates), .12);
  float edge = 1. - smoothstep(0., .22, scale.inside);
  float keel = clamp(vSurf.z, 0., 1.) * (1. - smoothstep(.05, .25, abs(scale.at.x)));
  s.light.albedo *= mix(1., (1. - .55 * uScaleEdge * edge) * (.92 + .16 * scale.id), seen);
  // A shark's teeth of skin are rough one way, and too small to be seen one by one.
  s.height = seen * size * mix(.16 * (scale.at.y + keel) * (1. - edge), .05 * scale.id, uDenticle);
  s.light.roughness = mix(mix(.55, .3, vSurf.x), .6, uDenticle);
  s.light.gloss = .35 + .9 * vSurf.x;
  // Below zero it dulls the scales.
  if (vSurf.w > 0.) iridescence(s, vSurf.w, facing);
  else s.light.gloss *= 1. + .6 * max(vSurf.w, -1.);
}

void chitinSurface(inout Surface s) {
  float pits = noise3(vRest * 1100.);
  s.light.albedo *= .85 + .3 * pits;
  s.height = vSurf.y * pits;
  s.light.roughness = mix(.62, .35, vSurf.x);
  s.light.gloss = .4 + .9 * vSurf.z + vSurf.x;
}

void featherSurface(inout Surface s, float facing) {
  float size = max(vSurf.y, .002);
  float seen = visibleDetail(.7 / size);
  Tile feather = tileAt(vRest, vRestN, vRestC, size, .45);
  float edge = 1. - smoothstep(.04, .3, feather.inside);
  float barbs = mix(.5, noise3(vec3(abs(feather.at.x) * 3. - feather.at.y * 9., feather.at.x, 40. * feather.id) * 4.), seen);
  if (vSurf.z < 0.) {
    // A mark on each feather: lace, bars, shaft or spangle, and how much of it.
    float mode = floor(-vSurf.z);
    float amount = fract(-vSurf.z);
    float mark = mode < .5 ? 1. - smoothstep(.1, .16 + .3 * amount, feather.inside)
      : mode < 1.5 ? smoothstep(-.2, .2, sin(9. * feather.at.y))
      : mode < 2.5 ? 1. - smoothstep(.06, .1 + .3 * amount, abs(feather.at.x))
      : smoothstep(.6, .7, feather.at.y);
    s.light.albedo = mix(s.light.albedo, vPat.rgb, mix(.3, mark, seen) * amount);
  }
  s.light.albedo *= mix(1., (1. - .5 * uFeatherEdge * edge) * (.86 + .2 * barbs + .08 * feather.id), seen);
  s.height = seen * size * .12 * feather.at.y * (1. - edge);
  s.light.wrap = .35;
  s.light.roughness = .55;
  s.light.gloss = .5 * vSurf.x;
  iridescence(s, vSurf.w, facing);
}

void vaneSurface(inout Surface s, float facing) {
  float along = vSurf.w;
  float across = vSurf.z;
  // Barbs slant from the shaft toward the tip.
  float barbs = noise3(vec3(along * 160. - abs(across) * 22., across * 2., 0.));
  float shaft = 1. - smoothstep(.04, .1, abs(across));
  if (vPat.w < 0.) {
    float bar = sin(6.2831 * (-vPat.w * along + .12 * abs(across)));
    s.light.albedo = mix(s.light.albedo, vPat.rgb, smoothstep(-.25, .25, bar));
  }
  s.light.albedo *= .86 + .28 * barbs;
  s.light.albedo = mix(s.light.albedo, s.light.albedo * 1.35 + .02, shaft);
  s.height = .0002 * barbs + .0006 * shaft;
  s.light.wrap = .3;
  s.light.through = .25 * s.light.albedo;
  s.light.roughness = .5;
  s.light.gloss = .6 * vSurf.x;
  iridescence(s, vSurf.y, facing);
}

void finSurface(inout Surface s) {
  float ray = 1. - smoothstep(.08, .22, abs(fract(vSurf.y + .5) - .5));
  float joints = .9 + .1 * step(.2, fract(vSurf.z * 14.));
  s.light.albedo *= mix(.85, 1.1 * joints, ray);
  s.height = .0004 * ray;
  s.alpha = clamp(mix(vSurf.w, 1., .55 * ray) - .35 * smoothstep(.8, 1.2, vSurf.z), .15, 1.);
  s.light.wrap = .3;
  s.light.through = .6 * s.light.albedo;
  s.light.roughness = .3;
  s.light.gloss = .8 * vSurf.x;
}

void coverSurface(inout Surface s, float material, float furLength, float facing) {
  if (isMat(material, ${MATERIAL.FUR}.)) furSurface(s, furLength);
  else if (isMat(material, ${MATERIAL.NOSE}.)) noseSurface(s);
  else if (isMat(material, ${MATERIAL.DARK_SKIN}.) || isMat(material, ${MATERIAL.SKIN}.)) skinSurface(s, material);
  else if (isMat(material, ${MATERIAL.MOUTH}.) || isMat(material, ${MATERIAL.WET_SKIN}.)) wetSurface(s);
  else if (isMat(material, ${MATERIAL.KERATIN}.)) keratinSurface(s);
  else if (isMat(material, ${MATERIAL.SCALES}.)) scaleSurface(s, facing);
  else if (isMat(material, ${MATERIAL.CHITIN}.)) chitinSurface(s);
  else if (isMat(material, ${MATERIAL.FEATHER}.)) featherSurface(s, facing);
  else if (isMat(material, ${MATERIAL.VANE}.)) vaneSurface(s, facing);
  else finSurface(s);
}
`
