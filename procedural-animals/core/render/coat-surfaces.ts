/*
 * Turns a material id and its four interpolated numbers into what the fragment stage needs for
 * light: colour, bumps, shine, scatter, occlusion and opacity. coverSurface takes one branch by
 * id, samples either grain or tiles for it, and passes the result to that material's routine; an
 * id that no branch names ends as plain skin. Routines multiply the albedo they find and leave
 * many fields alone, so the caller has to fill the whole Surface first. The text also leans on
 * names from elsewhere: CoatMaterial, isMat, the varyings and the noise functions must stand
 * before it in the shader. tileSize stays 0 except on scales and feathers.
 */
import { MATERIAL } from '../coat-kit.ts'

/**
 * noise3 blends the hashes of a cell's eight corners: the bits of i pick the corner, and the three
 * shares multiply to weights that sum to 1, so the result can't leave 0 to 1. At a cell's middle
 * each corner weighs 1/8. The curve on f is flat at both ends, which hides creases between cells.
 * pixelSize has no starting value and must be set before visibleDetail is called. With 700 waves a
 * metre and pixels of .0005 m, a pixel spans .35 waves and about .97 of the detail stays; at .001
 * m it spans .7 and about .1 is left.
 */
export const COAT_NOISE = /* glsl */ `
// Metres that a pixel covers on the animal.
float pixelSize;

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
  float sum = 0.;
  for (int i = 0; i < 8; i++) {
    vec3 corner = vec3(i & 1, (i >> 1) & 1, i >> 2);
    vec3 share = mix(1. - f, f, corner);
    sum += share.x * share.y * share.z * cellHash(cell + corner);
  }
  return sum;
}

// 1 where so many waves a metre can be seen, 0 where they would only flicker.
float visibleDetail(float perMetre) { return 1. - smoothstep(.3, .8, perMetre * pixelSize); }
`

/**
 * A drawn-out grain averages four samples set .8 of a noise cell apart along the comb, for each of
 * its two frequencies: eight calls of noise3 instead of two. Detail too fine to see fades to .5,
 * the noise's middle, so brightness holds with distance. In tileAt one unit is 1.4 sizes: a size
 * of .01 m gives .014 m, and .72 of that puts the free end about .01 m from the centre. Cells lie
 * on halves, so doubling them gives the hash whole numbers. The largest at.y wins; where no tile
 * covers the point, the first Tile remains, whose .5 keeps it clear of edges.
 */
const DETAIL = /* glsl */ `
/** What a material's skin is grained with. Software drawing compiles each call anew: every noise has one place. */
struct Detail {
  float coarse;
  float fine;
};

// Noise in so many waves a metre; that of hair and horn is drawn out along them.
Detail grain(vec2 perMetre, bool drawnOut) {
  vec2 sums = vec2(0.);
  int samples = drawnOut ? 4 : 1;
  for (int i = 0; i < 2 * samples; i++) {
    float waves = i < samples ? perMetre.x : perMetre.y;
    float value = noise3(vRest * waves + vRestC * .8 * float(i % samples));
    sums += i < samples ? vec2(value, 0.) : vec2(0., value);
  }
  sums /= float(samples);
  return Detail(mix(.5, sums.x, visibleDetail(perMetre.x)), mix(.5, sums.y, visibleDetail(perMetre.y)));
}

/** A scale or feather. */
struct Tile {
  /** Across from −1 to 1, and along from its root to 1 at its free end. */
  vec2 at;
  /** 0 at its edge. */
  float inside;
  float id;
};

// Tiles overlap toward the tail: of those that cover a point, the one that lies farthest ahead is on top.
Tile tileAt(float size, float jitter) {
  vec3 p = vRest / (1.4 * size);
  vec3 across = cross(vRestN, vRestC);
  Tile top = Tile(vec2(0., -1.), .5, 0.);
  // Two lattices, each in the middle of the other's cells: so the rows are staggered.
  for (int i = 0; i < 16; i++) {
    float shift = i < 8 ? 0. : .5;
    vec3 cell = floor(p - shift) + vec3(i & 1, (i >> 1) & 1, (i >> 2) & 1) + shift;
    float id = cellHash(cell * 2.);
    vec3 from = p - cell - jitter * (vec3(id, fract(id * 57.), fract(id * 391.)) - .5);
    vec2 at = vec2(dot(from, across) / .56, dot(from, vRestC) / .72);
    float inside = 1. - length(vec2(at.x, at.y > 0. ? at.y : .5 * at.y));
    // Tiles off the skin belong to its next layer.
    if (abs(dot(from, vRestN)) > .5 || inside < 0. || at.y < top.at.y) continue;
    top = Tile(at, inside, id);
  }
  return top;
}
`

/** What each material makes of its four numbers. */
export const COAT_SURFACES = /* glsl */ `
uniform float uStrandDensity;
uniform float uClumpDensity;
uniform float uNoseRough;
uniform float uNoseTint;
uniform float uLeatherTint;
uniform float uLeatherRelief;
uniform vec4 uSkinScatter;
uniform vec2 uSkinTrans;
uniform float uScaleEdge;
uniform float uDenticle;
uniform float uFeatherEdge;
${DETAIL}

struct Surface {
  CoatMaterial light;
  /** Metres, for the bumps. */
  float height;
  float occlusion;
  float alpha;
};

// Fur where it is drawn without layers, or lies under them.
void furSurface(inout Surface s, Detail d, float furLength) {
  float grown = smoothstep(.002, .012, furLength);
  s.light.albedo *= mix(1., .5 + .55 * d.fine + .45 * d.coarse, .4 + .6 * grown);
  s.height = (.3 + .7 * grown) * (.003 * d.coarse + .0006 * d.fine);
  s.light.hair = 1.;
  s.light.gloss = .45 + .7 * vSurf.x;
}

// Fine pebbles, and darkness inside the nostrils.
void noseSurface(inout Surface s, Detail d) {
  float nostril = smoothstep(.78, .97, -vSurf.y);
  float furrow = 1. - smoothstep(.2, .55, d.fine);
  s.light.albedo *= (1. - mix(.45, .15, uLeatherTint) * furrow) * (1. - .75 * nostril);
  s.light.scatter = mix(vec3(.3), s.light.albedo, uNoseTint);
  s.height = .00025 * uLeatherRelief * d.fine;
  s.light.roughness = uNoseRough;
  s.light.gloss = .9 * (1. - .8 * nostril);
  s.occlusion = 1. - .6 * nostril;
}

void skinSurface(inout Surface s, Detail d, bool thin) {
  float wrinkles = .6 * d.coarse + .4 * d.fine;
  s.light.albedo *= .88 + .24 * wrinkles;
  // Where it says how much light passes, it is no depth.
  float relief = uSkinTrans.y == 0. ? abs(vSurf.y) : 0.;
  s.height = max(relief, .00012) * wrinkles;
  s.light.wrap = uSkinScatter.w;
  s.light.scatter = uSkinScatter.rgb;
  s.light.roughness = mix(.68, .38, vSurf.x);
  s.light.gloss = .35 + .5 * vSurf.x;
  float through = clamp(uSkinTrans.x + uSkinTrans.y * vSurf.y, 0., 1.);
  if (thin) s.light.through = through * .45 * s.light.albedo * uSkinScatter.rgb;
}

void wetSurface(inout Surface s, Detail d) {
  float bumps = .4 * d.coarse + .6 * d.fine;
  s.light.albedo *= .9 + .2 * bumps;
  s.height = .5 * vSurf.y * smoothstep(.35, .75, bumps);
  s.light.wrap = .2;
  s.light.roughness = mix(.5, .2, vSurf.x);
  s.light.gloss = .6 + .8 * vSurf.x;
}

void keratinSurface(inout Surface s, Detail d) {
  s.light.albedo *= .85 + .3 * d.fine;
  s.height = .00008 * d.fine;
  s.light.wrap = .15;
  s.light.roughness = mix(.6, .28, vSurf.x);
  s.light.gloss = .4 + .6 * vSurf.x;
}

void chitinSurface(inout Surface s, Detail d) {
  s.light.albedo *= .85 + .3 * d.fine;
  s.height = vSurf.y * d.fine;
  s.light.roughness = mix(.62, .35, vSurf.x);
  s.light.gloss = .4 + .9 * vSurf.z + vSurf.x;
}

// A sheen whose colour turns with the angle at which one looks.
void iridescence(inout Surface s, float amount, float facing) {
  float shown = clamp(amount, 0., 1.);
  vec3 sheen = .5 + .5 * cos(6.2831 * (.9 * facing + .15 + vec3(0., .33, .67)));
  s.light.albedo = mix(s.light.albedo, .5 * s.light.albedo + sheen * (.05 + .4 * s.light.albedo), shown * (.85 - .5 * facing));
  s.light.gloss += .6 * shown;
}

void scaleSurface(inout Surface s, Tile scale, float size, float facing) {
  float seen = visibleDetail(.8 / size);
  float edge = 1. - smoothstep(0., .22, scale.inside);
  float keel = clamp(vSurf.z, 0., 1.) * (1. - smoothstep(.05, .25, abs(scale.at.x)));
  s.light.albedo *= mix(1., (1. - .55 * uScaleEdge * edge) * (.92 + .16 * scale.id), seen);
  // Of a few pixels each, their slopes would only sparkle.
  float relief = visibleDetail(2.4 / size);
  // A shark's teeth of skin are rough, and too small to be seen one by one.
  s.height = relief * size * mix(.16 * (scale.at.y + keel) * (1. - edge), .05 * scale.id, uDenticle);
  s.light.roughness = mix(mix(.55, .3, vSurf.x), .6, uDenticle);
  s.light.gloss = .35 + .9 * vSurf.x;
  // Below zero it dulls the scales.
  if (vSurf.w > 0.) iridescence(s, vSurf.w, facing);
  else s.light.gloss *= 1. + .6 * max(vSurf.w, -1.);
}

// Metres. In steps: tiles that grow from one point to the next would be drawn out into streaks.
float steppedSize(float size) { return exp2(floor(3. * log2(size) + .5) / 3.); }

// Where a mark lies on each feather: lace, bars, shaft or spangle.
float featherMark(Tile feather, float mode, float amount) {
  if (mode < .5) return 1. - smoothstep(.1, .16 + .3 * amount, feather.inside);
  if (mode < 1.5) return smoothstep(-.2, .2, sin(9. * feather.at.y));
  if (mode < 2.5) return 1. - smoothstep(.06, .1 + .3 * amount, abs(feather.at.x));
  return smoothstep(.6, .7, feather.at.y);
}

vec3 featherColour(vec3 colour, Tile feather, float size) {
  float seen = visibleDetail(.7 / size);
  float edge = 1. - smoothstep(.04, .3, feather.inside);
  float barbs = .5 + .5 * sin(34. * (abs(feather.at.x) - feather.at.y)) * visibleDetail(8. / size);
  if (vSurf.z < 0.) {
    float amount = fract(-vSurf.z);
    float mark = featherMark(feather, floor(-vSurf.z), amount);
    colour = mix(colour, vPat.rgb, mix(.3, mark, seen) * amount);
  }
  return colour * mix(1., (1. - .5 * uFeatherEdge * edge) * (.88 + .12 * barbs + .1 * feather.id), seen);
}

void featherSurface(inout Surface s, Tile feather, float size, float facing) {
  s.light.albedo = featherColour(s.light.albedo, feather, size);
  s.height = visibleDetail(.7 / size) * size * .12 * feather.at.y * smoothstep(.04, .3, feather.inside);
  s.light.wrap = .35;
  s.light.roughness = .55;
  s.light.gloss = .5 * vSurf.x;
  iridescence(s, vSurf.w, facing);
}

// A flight feather, one card for each.
void vaneSurface(inout Surface s, float facing) {
  float along = vSurf.w;
  float across = abs(vSurf.z);
  float barbs = .5 + .5 * sin(500. * along - 70. * across) * visibleDetail(900.);
  float shaft = 1. - smoothstep(.04, .1, across);
  // Below zero this is the number of bars.
  if (vPat.w < 0.) {
    float bar = sin(6.2831 * (-vPat.w * along + .12 * across));
    s.light.albedo = mix(s.light.albedo, vPat.rgb, smoothstep(-.25, .25, bar));
  }
  s.light.albedo = mix(s.light.albedo * (.9 + .2 * barbs), 1.35 * s.light.albedo + .02, shaft);
  s.height = .0001 * barbs + .0006 * shaft;
  s.light.wrap = .3;
  s.light.through = .25 * s.light.albedo;
  s.light.roughness = .5;
  s.light.gloss = .6 * vSurf.x;
  iridescence(s, vSurf.y, facing);
}

// Rays, and the thin skin between them.
void finSurface(inout Surface s) {
  float ray = 1. - smoothstep(.08, .22, abs(fract(vSurf.y + .5) - .5));
  float joints = .9 + .1 * step(.2, fract(vSurf.z * 14.));
  s.light.albedo *= mix(.85, 1.1 * joints, ray);
  s.height = .0004 * ray * (1. - smoothstep(.06, .2, fwidth(vSurf.y)));
  s.alpha = clamp(mix(vSurf.w, 1., .55 * ray) - .35 * smoothstep(.8, 1.2, vSurf.z), .15, 1.);
  s.light.wrap = .3;
  s.light.through = .6 * s.light.albedo;
  s.light.roughness = .3;
  s.light.gloss = .8 * vSurf.x;
}

// Of the scales or feathers here.
float tileSize = 0.;

void coverSurface(inout Surface s, float material, float furLength, float facing) {
  bool fur = isMat(material, ${MATERIAL.FUR}.);
  bool nose = isMat(material, ${MATERIAL.NOSE}.);
  bool wet = isMat(material, ${MATERIAL.MOUTH}.) || isMat(material, ${MATERIAL.WET_SKIN}.);
  bool whisker = isMat(material, ${MATERIAL.WHISKER}.);
  bool horn = whisker || isMat(material, ${MATERIAL.KERATIN}.);
  bool scales = isMat(material, ${MATERIAL.SCALES}.);
  bool feathers = isMat(material, ${MATERIAL.FEATHER}.);
  if (isMat(material, ${MATERIAL.VANE}.)) {
    vaneSurface(s, facing);
  } else if (isMat(material, ${MATERIAL.FIN}.)) {
    finSurface(s);
  } else if (scales || feathers) {
    float size = scales ? max(vSurf.y, .0004) * (vSurf.z < -.5 ? 1.4 : 1.) : max(vSurf.y, .002);
    size = tileSize = steppedSize(size);
    Tile tile = tileAt(size, scales ? .08 : .35);
    if (scales) scaleSurface(s, tile, size, facing);
    else featherSurface(s, tile, size, facing);
  } else {
    vec2 hair = vec2(110. * uClumpDensity, .45 * uStrandDensity);
    Detail d = grain(fur ? hair : wet ? vec2(260., 700.) : vec2(420., 1200.), fur || horn);
    if (fur) furSurface(s, d, furLength);
    else if (nose) noseSurface(s, d);
    else if (wet) wetSurface(s, d);
    else if (horn) keratinSurface(s, d);
    else if (isMat(material, ${MATERIAL.CHITIN}.)) chitinSurface(s, d);
    else skinSurface(s, d, isMat(material, ${MATERIAL.SKIN}.));
    // Thinner than a pixel it would break up into dots.
    if (whisker) s.alpha = smoothstep(.4, 1.2, 2. * vSurf.y / pixelSize);
  }
}
`
