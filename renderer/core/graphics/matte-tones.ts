import { CustomToneMapping, ShaderChunk, type ToneMapping } from 'three'

ShaderChunk.tonemapping_pars_fragment += `
vec3 matteToneMapping(vec3 color) {
  color *= toneMappingExposure;
  float peak = max(color.r, max(color.g, color.b));
  if (peak < 0.76) return color;
  float lowered = 1.0 - 0.0576 / (peak - 0.52);
  return mix(vec3(lowered), color * lowered / peak, 1.0 / (0.15 * (peak - lowered) + 1.0));
}
#define CustomToneMapping matteToneMapping`

/**
 * The neutral tone curve for scenes in which nothing is glossy. The library's own takes off what every glossy surface
 * mirrors: here soil, bark and whole nights would turn black.
 */
export const MatteToneMapping: ToneMapping = CustomToneMapping
