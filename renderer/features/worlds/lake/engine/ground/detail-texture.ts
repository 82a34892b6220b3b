/*
 * Paints four greyscale patterns into the channels of one texture, so that the ground's shader
 * gets them all with a single read. Each pattern maker prepares its noise once and returns a
 * function of u and v from 0 to 1, which paint samples for every texel. The bytes are kept for the
 * module's lifetime; the texture around them is new on each call.
 */
import {
  DataTexture,
  LinearFilter,
  LinearMipmapLinearFilter,
  RepeatWrapping,
  type WebGLRenderer,
} from 'three'
import { tileFbm, tileNoise } from './lattice.ts'

const SIDE = 256
const PEBBLES = 24

type Pattern = (u: number, v: number) => number

/** Streaks. */
function grass(): Pattern {
  // v is scaled a quarter as much as u, which draws the noise out into streaks.
  const [coarse, fine] = [tileNoise(64, 3), tileNoise(128, 4)]
  const patches = tileFbm(8, 5)
  return (u, v) => 0.7 * (0.6 * coarse(u * 64, v * 16) + 0.4 * fine(u * 128, v * 32)) + 0.3 * patches(u, v)
}

function pebbles(): Pattern {
  const soil = tileFbm(6, 13)
  const [aside, down] = [tileNoise(PEBBLES, 9), tileNoise(PEBBLES, 11)]
  // One stone for each cell, shifted within it by noise.
  const stones = Array.from({ length: PEBBLES ** 2 }, (_, at) => {
    const [column, row] = [at % PEBBLES, Math.floor(at / PEBBLES)]
    return { x: aside(7.1 * column, 3.3 * row), y: down(2.7 * column, 5.9 * row) }
  })
  const around = [-1, 0, 1]
  return (u, v) => {
    const [x, y] = [u * PEBBLES, v * PEBBLES]
    let nearest = Infinity
    for (const dy of around) {
      for (const dx of around) {
        const [column, row] = [Math.floor(x) + dx, Math.floor(y) + dy]
        // The index wraps round, as % keeps the sign: row -1 becomes 23. The distance below uses
        // the unwrapped cell, so stones continue across the texture's edge.
        const stone = stones[((row + PEBBLES) % PEBBLES) * PEBBLES + ((column + PEBBLES) % PEBBLES)]
        nearest = Math.min(nearest, Math.hypot(column + stone.x - x, row + stone.y - y))
      }
    }
    // A stone reaches 0.38 of a cell, so the neighbouring cells suffice. Its middle adds about
    // 0.61, which can take the sum past 1.
    return 0.35 + 0.4 * soil(u, v) + 1.6 * Math.max(0, 0.38 - nearest)
  }
}

function snow(): Pattern {
  const drifts = tileFbm(4, 19)
  const glints = tileNoise(200, 17)
  return (u, v) => 0.62 + 0.3 * drifts(u, v) + (glints(u * 200, v * 200) > 0.93 ? 0.25 : 0)
}

function rock(): Pattern {
  const [cracks, grains] = [tileFbm(6, 23), tileFbm(16, 29)]
  // Brightest where the noise crosses 0.5; the cube keeps those lines thin.
  return (u, v) => 0.25 + 0.2 * (1 - Math.abs(2 * cracks(u, v) - 1)) ** 3 + 0.55 * grains(u, v)
}

let painted: Uint8Array<ArrayBuffer> | undefined

async function paint(pause: () => Promise<void>): Promise<Uint8Array<ArrayBuffer>> {
  const patterns = [grass(), pebbles(), snow(), rock()]
  const texels = new Uint8Array(SIDE * SIDE * patterns.length)
  for (let row = 0, at = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      // The order of the patterns is the order of the channels. Without the cap 1.2 would give
      // 306, which a byte stores as 50.
      for (const pattern of patterns)
        texels[at++] = Math.round(255 * Math.min(1, pattern(column / SIDE, row / SIDE)))
    }
    await pause()
  }
  return texels
}

/** A pattern a channel: grass, dirt, snow and rock, as the ground's weights have them. */
export async function detailTexture(
  renderer: WebGLRenderer,
  pause: () => Promise<void>,
): Promise<DataTexture> {
  const texture = new DataTexture((painted ??= await paint(pause)), SIDE, SIDE)
  texture.wrapS = texture.wrapT = RepeatWrapping
  texture.magFilter = LinearFilter
  texture.minFilter = LinearMipmapLinearFilter
  texture.generateMipmaps = true
  texture.anisotropy = Math.min(8, renderer.capabilities.getMaxAnisotropy())
  // Without it three.js wouldn't upload the texels.
  texture.needsUpdate = true
  return texture
}
