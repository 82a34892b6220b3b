import { DataTexture, LinearFilter } from 'three'
import { spotDepth } from '#shared/world/lake/ground.ts'
import { LAKE_H, LAKE_W } from '#shared/world/lake/map.ts'
import { FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { signedDistance } from '../../terrain/measures.ts'

/** In map units. */
const TEXEL = 4
/** From here on, the shore counts as far away. */
const SHORE = 40

const COLUMNS = LAKE_W / TEXEL
const ROWS = LAKE_H / TEXEL

let measured: Uint8Array<ArrayBuffer> | undefined

async function measure(pause: () => Promise<void>): Promise<Uint8Array<ArrayBuffer>> {
  const texels = new Uint8Array(COLUMNS * ROWS * 4)
  for (const spot of FISHING_SPOTS) {
    const { x0, y0, x1, y1 } = spot.box
    for (let row = Math.floor(y0 / TEXEL); row <= Math.ceil(y1 / TEXEL); row++) {
      for (let column = Math.floor(x0 / TEXEL); column <= Math.ceil(x1 / TEXEL); column++) {
        const point = { x: column * TEXEL, y: row * TEXEL }
        const toShore = -Math.min(...spot.polys.map((poly) => signedDistance(point, poly)))
        if (toShore <= 0) continue
        const at = (row * COLUMNS + column) * 4
        const [depth, shore, lake] = texels.subarray(at)
        const near = Math.round(255 * Math.min(1, toShore / SHORE))
        // Where a river joins a lake neither has a shore.
        texels.set(
          [
            Math.max(depth, 255 * spotDepth(spot, point)),
            Math.max(shore, near),
            spot.line ? lake : Math.max(lake, near),
            255,
          ],
          at,
        )
      }
      await pause()
    }
  }
  return texels
}

/** Of the whole map: how deep the water is, how far its shore, and how far the edge of its lake. Land is 0. */
export async function shoreMap(pause: () => Promise<void>): Promise<DataTexture> {
  const texture = new DataTexture((measured ??= await measure(pause)), COLUMNS, ROWS)
  texture.magFilter = texture.minFilter = LinearFilter
  texture.needsUpdate = true
  return texture
}
