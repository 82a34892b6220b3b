/*
 * Draws water as a flat disc whose colour, waves and soft edge are worked out in the shader. The
 * time, night and sky objects are handed over by reference, so changing them in place animates
 * every sheet without touching its material.
 */
import { CircleGeometry, Color, Mesh, ShaderMaterial, UniformsLib, UniformsUtils } from 'three'
import type { Surface } from '#core/graphics/surface.ts'
import type { SharedValues } from './materials.ts'

export const WATER_VERTEX_SHADER = `
varying vec2 vUv;
varying vec2 vPlace;
#include <fog_pars_vertex>
void main() {
  vUv = uv;
  vec4 place = modelMatrix * vec4(position, 1.0);
  vPlace = place.xz;
  vec4 mvPosition = viewMatrix * place;
  gl_Position = projectionMatrix * mvPosition;
  #include <fog_vertex>
}`

/**
 * `rim` runs from 0 in the middle to 1 at the edge, where the alpha fades out from 0.93 on.
 * `waves` peaks below 1.5 and only what exceeds 1.05 brightens, so just the crests show.
 */
export const WATER_FRAGMENT_SHADER = `
uniform float uT;
uniform float uNight;
uniform vec3 uSky;
varying vec2 vUv;
varying vec2 vPlace;
#include <fog_pars_fragment>
void main() {
  float rim = 2.0 * length(vUv - 0.5);
  vec3 color = mix(vec3(0.02, 0.24, 0.45), vec3(0.12, 0.62, 0.68), smoothstep(0.35, 1.0, rim));
  color = mix(color, uSky, 0.18);
  float waves = sin(3.1 * vPlace.x + 1.3 * uT) * sin(2.7 * vPlace.y - 1.1 * uT)
    + 0.5 * sin(1.3 * vPlace.x - 1.9 * vPlace.y + 0.8 * uT);
  color += vec3(0.95, 0.98, 1.0) * smoothstep(1.05, 1.4, waves) * 0.5 * (1.0 - 0.6 * uNight);
  color *= mix(1.0, 0.32, uNight);
  gl_FragColor = vec4(color, (1.0 - smoothstep(0.93, 1.0, rim)) * 0.9);
  #include <tonemapping_fragment>
  #include <colorspace_fragment>
  #include <fog_fragment>
}`

/** A round or oval sheet of water, flat on the ground. `sky` tints it, also when it changes later. */
export function makeWater(
  { keep }: Pick<Surface, 'keep'>,
  { time, night }: SharedValues,
  sky: Color,
  radiusX: number,
  radiusZ = radiusX,
): Mesh {
  // The circle is built upright and has to be laid down before it is scaled along x and z. Its UVs
  // stay those of a circle, so the rim follows an oval too.
  const disc = new CircleGeometry(1, 64).rotateX(-Math.PI / 2).scale(radiusX, 1, radiusZ)
  const material = new ShaderMaterial({
    name: 'water',
    vertexShader: WATER_VERTEX_SHADER,
    fragmentShader: WATER_FRAGMENT_SHADER,
    uniforms: { ...UniformsUtils.clone(UniformsLib.fog), uT: time, uNight: night, uSky: { value: sky } },
    fog: true,
    transparent: true,
    depthWrite: false,
  })
  const water = new Mesh(keep(disc), keep(material))
  // After the ground that shows through.
  water.renderOrder = 2
  return water
}
