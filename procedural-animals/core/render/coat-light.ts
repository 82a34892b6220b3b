/** What ambient and hemisphere lights add on surfaces that face the camera. */
export const FILL_LIGHT = /* glsl */ `
vec3 fillLight(float facingCamera, float strength) {
  vec3 sum = 2. * ambientLightColor;
  #if NUM_HEMI_LIGHTS > 0
  #pragma unroll_loop_start
  for (int i = 0; i < NUM_HEMI_LIGHTS; i ++) {
    sum += hemisphereLights[i].skyColor + hemisphereLights[i].groundColor;
  }
  #pragma unroll_loop_end
  #endif
  return sum * strength * clamp(.6 * facingCamera + .4, 0., 1.);
}
`

/**
 * How a coat takes the scene's light: in the library's own light loop, so each light keeps its shadow. Directions here
 * are in view space.
 */
export const COAT_LIGHT = /* glsl */ `
uniform float uFill;
uniform vec3 uEnvSH[9];
uniform float uEnvOn;

struct CoatMaterial {
  vec3 albedo;
  /** From 0 for a hard surface to 1 for hair. */
  float hair;
  /** Along the hair. */
  vec3 strand;
  float gloss;
  float roughness;
  /** How far light reaches around the surface, and the colour that it takes there. */
  float wrap;
  vec3 scatter;
  /** What shines through from behind. */
  vec3 through;
};

// Hair shines in a band across its direction: once white from its surface, once in its own colour from within. A coat
// does so only where it also faces the light as a whole, or bands would close to rings around its shoulders and hips.
vec3 hairShine(CoatMaterial m, vec3 halfway, vec3 n) {
  vec3 outer = normalize(m.strand + .12 * n);
  vec3 inner = normalize(m.strand - .18 * n);
  float a = dot(outer, halfway);
  float b = dot(inner, halfway);
  vec3 band = .05 * pow(max(1. - a * a, 0.), 6.) + m.albedo * .3 * pow(max(1. - b * b, 0.), 4.);
  return band * pow(max(dot(n, halfway), 0.), 3.);
}

vec3 surfaceShine(CoatMaterial m, vec3 halfway, vec3 n, vec3 view) {
  float alpha = m.roughness * m.roughness;
  float sharpness = 2. / max(alpha * alpha, .0005);
  float spread = (sharpness + 2.) / 8. * pow(max(dot(n, halfway), 0.), sharpness);
  return vec3(F_Schlick(.04, 1., max(dot(view, halfway), 0.)) * spread);
}

void coatLight(IncidentLight light, vec3 place, vec3 n, vec3 view, vec3 unused, CoatMaterial m, inout ReflectedLight lit) {
  float facing = dot(n, light.direction);
  float plain = max(facing, 0.);
  float around = max(clamp((facing + m.wrap) / (1. + m.wrap), 0., 1.) - plain, 0.);
  float behind = pow(clamp(dot(-light.direction, view), 0., 1.), 2.5);
  lit.directDiffuse += light.color * (plain + m.scatter * around) * BRDF_Lambert(m.albedo);
  lit.directDiffuse += light.color * .15 * m.hair * behind * BRDF_Lambert(m.albedo + .04);
  lit.directDiffuse += light.color * max(-facing, 0.) * BRDF_Lambert(m.through);
  vec3 halfway = normalize(light.direction + view);
  vec3 shine = mix(surfaceShine(m, halfway, n, view) * plain, hairShine(m, halfway, n) * smoothstep(-.1, .4, facing), m.hair);
  lit.directSpecular += light.color * RECIPROCAL_PI * m.gloss * shine;
}
#define RE_Direct coatLight
// With this the library sums up what comes from all around.
#define RE_IndirectDiffuse coatLight

${FILL_LIGHT}
vec3 surroundings(vec3 n) {
  return max(vec3(0.), .886227 * uEnvSH[0] +
    1.023328 * (uEnvSH[1] * n.y + uEnvSH[2] * n.z + uEnvSH[3] * n.x) +
    .858086 * (uEnvSH[4] * n.x * n.y + uEnvSH[5] * n.y * n.z + uEnvSH[7] * n.x * n.z) +
    uEnvSH[6] * (.743125 * n.z * n.z - .247708) + .429043 * uEnvSH[8] * (n.x * n.x - n.y * n.y));
}
`
