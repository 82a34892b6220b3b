/*
 * Builds one material per fishing spot and one mesh per polygon of that spot, then adds the ice
 * and the falls. Each polygon starts as a flat sheet whose corners are afterwards raised to the
 * water level at their place. The materials share the kit's uniform objects for time and night, so
 * one change reaches them all. Transparent parts are drawn in a set order: ice at 1, water at 2,
 * falls at 3.
 */
import {
  Color,
  DoubleSide,
  Mesh,
  type DataTexture,
  PlaneGeometry,
  ShaderMaterial,
  ShapeUtils,
  UniformsLib,
  UniformsUtils,
} from 'three'
import type { Point, Polygon } from '#shared/world/geometry.ts'
import { FISHING_SPOTS, type FishingSpot, type SpotId } from '#shared/world/lake/spots.ts'
import {
  fromWorldX,
  fromWorldZ,
  LAKE_SCALE,
  toWorldX,
  toWorldZ,
  WATER_PALETTES,
  waterLevel,
} from '../../terrain/index.ts'
import { isNarrow } from '../ground/banks.ts'
import type { LakeKit } from '../lake-kit.ts'
import type { Mirrored } from '../sky/heavens.ts'
import { addIce } from './ice.ts'
import { FALLS_FRAGMENT, FALLS_VERTEX, LAVA_FRAGMENT, SURFACE_VERTEX, WATER_FRAGMENT } from './shaders.ts'
import { sheet } from './sheet.ts'

/** How brightly the depths shine. */
const GLOWS: Partial<Record<SpotId, number>> = { termas: 0.05, obsidiana: 0.12, almas: 0.12 }

/** Under the banks, so that the ground draws the shore. */
const BELOW_BANKS = 5

/**
 * Moves each corner outwards by 5 map units, at right angles to the line between its neighbours.
 * The winding decides which side is outside. In the square (0, 0), (10, 0), (10, 10), (0, 10), the
 * first corner goes to about (-3.5, -3.5), so the sides move by less than 5.
 */
function widened(polygon: Polygon): Polygon {
  const isClockwise = ShapeUtils.area(polygon as Point[]) > 0
  return polygon.map((corner, at) => {
    const before = polygon.at(at - 1)!
    const after = polygon[(at + 1) % polygon.length]
    const [dx, dy] = [after.x - before.x, after.y - before.y]
    // Where both neighbours coincide the length is 0; dividing by 1 instead leaves the corner in
    // place rather than making it NaN.
    const out = ((isClockwise ? 1 : -1) * BELOW_BANKS) / (Math.hypot(dx, dy) || 1)
    return { x: corner.x + dy * out, y: corner.y - dx * out }
  })
}

function waterMaterial(
  spot: FishingSpot,
  { shared, prof }: LakeKit,
  shores: DataTexture,
  { light, sky }: Mirrored,
): ShaderMaterial {
  // The fifth colour may be absent; black then takes its place.
  const [shallow, mid, deep, abyss, glow] = WATER_PALETTES[spot.id].map((color) => new Color(color))
  const isLava = spot.kind === 'lava'
  // Fog uniforms are cloned because three writes to them per material. Those for time and night
  // must stay the kit's own objects: a clone would stand still.
  return new ShaderMaterial({
    name: spot.kind,
    vertexShader: SURFACE_VERTEX,
    fragmentShader: isLava ? LAVA_FRAGMENT : WATER_FRAGMENT,
    defines: prof.detail && !isLava ? { DETAILED: '' } : {},
    uniforms: {
      ...UniformsUtils.clone(UniformsLib.fog),
      uTime: shared.time,
      uNight: shared.night,
      uShores: { value: shores },
      uLight: { value: light },
      uSky: { value: sky },
      uShallow: { value: shallow },
      uMid: { value: mid },
      uDeep: { value: deep },
      uAbyss: { value: abyss },
      uGlow: { value: glow ?? new Color(0) },
      uGlowing: { value: GLOWS[spot.id] ?? 0 },
      uRiver: { value: !!spot.line },
    },
    fog: true,
    side: DoubleSide,
    transparent: !isLava,
    depthWrite: isLava,
  })
}

/** From the stream over the rim of the cliff into the pool: on the map, and its height. */
const FALLS: readonly (readonly [y: number, height: number])[] = [
  [660, 2.73],
  [676, 2.72],
  [688, 2.7],
  [696, 2.58],
  [702, 2.3],
  [707, 1.9],
  [711, 1.45],
  [714, 0.97],
  [728, 0.97],
]
/**
 * A place on the map, whereas the width below is already in world units.
 */
const FALLS_X = 1020
const FALLS_WIDTH = 3

function addFalls({ scene, keep, shared }: LakeKit): void {
  const veil = new PlaneGeometry(FALLS_WIDTH, 1, 1, FALLS.length - 1)
  const { position } = veil.attributes
  // The plane has two vertices per row and one row per entry of `FALLS`: vertices 0 and 1 take the
  // first entry, 16 and 17 the last. A new entry adds its own row.
  for (let at = 0; at < position.count; at++) {
    const [y, height] = FALLS[Math.floor(at / 2)]
    position.setXYZ(at, toWorldX(FALLS_X) + position.getX(at), height, toWorldZ(y))
  }
  const material = new ShaderMaterial({
    name: 'falls',
    vertexShader: FALLS_VERTEX,
    fragmentShader: FALLS_FRAGMENT,
    uniforms: { ...UniformsUtils.clone(UniformsLib.fog), uTime: shared.time, uNight: shared.night },
    fog: true,
    transparent: true,
    depthWrite: false,
    side: DoubleSide,
  })
  const falls = new Mesh(keep(veil), keep(material))
  falls.renderOrder = 3
  scene.add(falls)
}

/** Lakes, rivers, lava, ice and the waterfall. */
export function addWaters(kit: LakeKit, shores: DataTexture, mirrored: Mirrored): void {
  for (const spot of FISHING_SPOTS) {
    const material = kit.keep(waterMaterial(spot, kit, shores, mirrored))
    const isOnGround = isNarrow(spot, kit.prof.grid / LAKE_SCALE)
    for (const polygon of spot.polys) {
      const surface = kit.keep(sheet(isOnGround ? polygon : widened(polygon)))
      const { position } = surface.attributes
      // The level is asked for at each corner, since it may differ along one water.
      for (let at = 0; at < position.count; at++) {
        const corner = { x: fromWorldX(position.getX(at)), y: fromWorldZ(position.getZ(at)) }
        position.setY(at, waterLevel(spot, corner))
      }
      // Only after the heights are set, as culling relies on this sphere.
      surface.computeBoundingSphere()
      const water = new Mesh(surface, material)
      water.renderOrder = 2
      kit.scene.add(water)
    }
  }
  addIce(kit)
  addFalls(kit)
}
