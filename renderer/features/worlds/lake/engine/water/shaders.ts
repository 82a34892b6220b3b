// Fog comes last: before the tone curve, far water would be lighter than its shore.
const FINISH = `
  #include <tonemapping_fragment>
  #include <colorspace_fragment>
  #include <fog_fragment>
}`

/**
 * Each corner of a unit grid gets a fixed value from `hash`, and `noise` blends the four around a
 * point along a curve that is flat at the cell borders, so that no creases show there. The weights
 * in `fbm` add up to 1 (0.55 + 0.3 + 0.15), which keeps it between 0 and 1, the range that the
 * lava's thresholds count on.
 */
const NOISE = `
float hash(vec2 cell) {
  return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453);
}
float noise(vec2 p) {
  vec2 cell = floor(p);
  vec2 f = p - cell;
  f = f * f * (3.0 - 2.0 * f);
  return mix(
    mix(hash(cell), hash(cell + vec2(1.0, 0.0)), f.x),
    mix(hash(cell + vec2(0.0, 1.0)), hash(cell + vec2(1.0, 1.0)), f.x),
    f.y
  );
}
float fbm(vec2 p) {
  return 0.55 * noise(p) + 0.3 * noise(2.03 * p + 3.1) + 0.15 * noise(4.1 * p + 7.7);
}`

/**
 * The common head of the water and lava shaders. `shores` turns a place in the world into one on
 * the map, at 10 map units to a world unit, and then into a share of the map: world (0, 0) becomes
 * (1200, 900) and reads the texture at (0.5, 0.5). These numbers are written out here, so a change
 * of the map's size or scale must be repeated. Red is the depth, green the distance to the shore,
 * blue that to the lake's edge. Distances are full at 40 map units, so foam that ends at 0.16 is
 * 6.4 of them wide.
 */
const SURFACE = `
uniform sampler2D uShores;
uniform float uTime;
uniform float uNight;
varying vec3 vPlace;
#include <fog_pars_fragment>
${NOISE}
vec3 shores() {
  return texture2D(uShores, (vPlace.xz * 10.0 + vec2(1200.0, 900.0)) / vec2(2400.0, 1800.0)).rgb;
}`

/**
 * Passes on the world position, from which the fragment shaders take shore, pattern and view
 * direction; neighbouring meshes therefore continue each other's pattern. `mvPosition` has to keep
 * its name, because three's fog chunk reads it.
 */
export const SURFACE_VERTEX = `
varying vec3 vPlace;
#include <fog_pars_vertex>
void main() {
  vec4 place = modelMatrix * vec4(position, 1.0);
  vPlace = place.xyz;
  vec4 mvPosition = viewMatrix * place;
  gl_Position = projectionMatrix * mvPosition;
  #include <fog_vertex>
}`

/** With DETAILED it has waves, sparkles and foam that runs ashore. */
export const WATER_FRAGMENT = `
uniform vec3 uShallow;
uniform vec3 uMid;
uniform vec3 uDeep;
uniform vec3 uAbyss;
uniform vec3 uGlow;
uniform float uGlowing;
uniform bool uRiver;
uniform vec3 uLight;
uniform vec3 uSky;
${SURFACE}
void main() {
  vec2 p = vPlace.xz;
  vec3 here = shores();
  float depth = here.x;
  float shore = here.y;
  vec3 color = mix(uShallow, uMid, smoothstep(0.02, 0.3, depth));
  color = mix(color, uDeep, smoothstep(0.3, 0.6, depth));
  color = mix(color, uAbyss, smoothstep(0.6, 0.95, depth));
  vec3 view = normalize(cameraPosition - vPlace);
  #ifdef DETAILED
    float swell = noise(0.35 * p + vec2(0.05, 0.03) * uTime);
    float ripple = noise(1.6 * p - vec2(0.12 * uTime, 0.0));
    float fine = noise(vec2(3.2, 6.0) * p + vec2(0.4, -0.25) * uTime);
    vec3 surface = normalize(vec3((fine - 0.5) * 0.22 + (swell - 0.5) * 0.2, 1.0, (ripple - 0.5) * 0.18));
    color *= 0.95 + 0.08 * swell;
  #else
    vec3 surface = vec3(0.0, 1.0, 0.0);
  #endif
  float slant = 1.0 - max(dot(surface, view), 0.0);
  color = mix(color, uSky, 0.35 * slant * slant * slant);
  float glint = pow(max(dot(reflect(-uLight, surface), view), 0.0), 120.0);
  color += vec3(1.0, 0.96, 0.85) * 0.7 * glint * (1.0 - 0.75 * uNight);
  #ifdef DETAILED
    color += 1.2 * glint * step(0.86, noise(3.0 * p + 0.6 * uTime)) * (1.0 - uNight);
    float foam = (1.0 - smoothstep(0.0, 0.16, shore)) * (0.55 + 0.45 * sin(90.0 * shore - 2.2 * uTime + 6.0 * swell));
  #else
    float foam = 0.6 * (1.0 - smoothstep(0.0, 0.1, shore));
  #endif
  color = mix(color, vec3(0.95, 0.98, 1.0), 0.65 * clamp(foam, 0.0, 1.0));
  color *= mix(vec3(1.0), vec3(0.14, 0.19, 0.34), uNight);
  color += uGlow * uGlowing * (0.5 + 0.5 * sin(1.7 * uTime + 0.3 * p.x)) * smoothstep(0.1, 0.8, depth);
  float clear = 0.6 + 0.36 * smoothstep(0.0, 0.25, depth);
  // Where they meet, the river turns into the lake.
  float inLake = smoothstep(0.0, 0.5, here.z);
  float share = uRiver ? 1.0 - inLake : mix(1.0, inLake, smoothstep(0.0, 0.12, shore - here.z));
  gl_FragColor = vec4(color, clear * share);
${FINISH}`

/** As bright by night as by day. */
export const LAVA_FRAGMENT = `
${SURFACE}
void main() {
  vec2 q = 0.18 * vPlace.xz;
  float shore = shores().y;
  float plates = fbm(q + vec2(0.03, 0.02) * uTime);
  float veins = 1.0 - abs(2.0 * fbm(1.7 * q - vec2(0.05, -0.04) * uTime) - 1.0);
  float crust = smoothstep(0.42, 0.6, plates) * (1.0 - smoothstep(0.82, 0.97, veins));
  vec3 hot = mix(vec3(0.95, 0.14, 0.01), vec3(1.2, 0.46, 0.05), smoothstep(0.55, 0.97, veins));
  vec3 color = mix(hot, mix(vec3(0.03, 0.012, 0.01), vec3(0.09, 0.025, 0.015), plates), crust);
  color += vec3(1.0, 0.42, 0.06) * 0.55 * (1.0 - smoothstep(0.0, 0.1, shore));
  color *= 0.9 + 0.12 * sin(1.3 * uTime + 9.0 * plates);
  gl_FragColor = vec4(color, 1.0);
${FINISH}`

/**
 * Unlike the surfaces, the falls are patterned by their own coordinates: x runs across, and y from
 * 1 at the stream down to 0 at the pool.
 */
export const FALLS_VERTEX = `
varying vec2 vFall;
#include <fog_pars_vertex>
void main() {
  vFall = uv;
  vec4 mvPosition = modelViewMatrix * vec4(position, 1.0);
  gl_Position = projectionMatrix * mvPosition;
  #include <fog_vertex>
}`

/**
 * Time is added to y, so a given streak moves towards smaller y, which is downstream. The noise is
 * much denser across than along, which draws it out into streaks. Opacity is 0.85 in the middle
 * and fades to 0 at all four edges, hiding where the strip begins and ends: at y = 0.85, halfway
 * through the upper fade, it is 0.425.
 */
export const FALLS_FRAGMENT = `
uniform float uTime;
uniform float uNight;
varying vec2 vFall;
#include <fog_pars_fragment>
${NOISE}
void main() {
  float broad = noise(vec2(18.0 * vFall.x, 3.0 * vFall.y + 3.2 * uTime));
  float fine = noise(vec2(40.0 * vFall.x, 6.0 * vFall.y + 5.0 * uTime));
  vec3 color = mix(vec3(0.62, 0.82, 0.92), vec3(1.0), smoothstep(0.45, 0.8, 0.6 * broad + 0.4 * fine));
  color *= mix(vec3(1.0), vec3(0.25, 0.32, 0.5), uNight);
  float sides = smoothstep(0.0, 0.12, vFall.x) * (1.0 - smoothstep(0.88, 1.0, vFall.x));
  float ends = smoothstep(0.0, 0.12, vFall.y) * (1.0 - smoothstep(0.7, 1.0, vFall.y));
  gl_FragColor = vec4(color, 0.85 * sides * ends);
${FINISH}`
