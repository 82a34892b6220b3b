/*
 * Lays one flat, slightly transparent sheet over the frozen lake, with the fishing holes cut out
 * of its outline. Its cracks are painted once on a square tile that repeats across the sheet, so a
 * crack that leaves one side has to enter on the other.
 */
import { DoubleSide, Mesh, MeshPhongMaterial } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { mulberry32 } from '#shared/random.ts'
import { LAKE_ICE } from '#shared/world/lake/map.ts'
import { FISHING_SPOT_BY_ID } from '#shared/world/lake/spots.ts'
import { ICE_TOP } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { sheet } from './sheet.ts'

const SIDE = 512
const CRACKS = 9
/** In world units, before the cracks repeat. */
const PATTERN = 17

function paintCracks(pen: CanvasRenderingContext2D): void {
  // The fixed seed gives the same cracks each time. One more draw anywhere in the loop would
  // change all that follow it.
  const random = mulberry32(3)
  pen.fillStyle = '#e3edf5'
  pen.fillRect(0, 0, SIDE, SIDE)
  pen.lineJoin = 'round'
  for (let crack = 0; crack < CRACKS; crack++) {
    let [x, y, angle] = [random() * SIDE, random() * SIDE, random() * 2 * Math.PI]
    // A crack has 5 to 9 steps of 34 pixels, so it strays at most 306 from its start. That is less
    // than a tile, which is why copies one tile away are enough.
    const way = Array.from({ length: 5 + Math.floor(5 * random()) }, () => {
      angle += (random() - 0.5) * 1.1
      x += Math.cos(angle) * 34
      y += Math.sin(angle) * 34
      return [x, y] as const
    })
    // From wide to narrow, or the wide strokes would cover the others.
    for (const [color, width] of [
      ['rgba(255,255,255,0.5)', 9],
      ['#c3d8e8', 3.5],
      ['#ffffff', 1.5],
    ] as const) {
      pen.strokeStyle = color
      pen.lineWidth = width
      // What leaves the tile comes in on its other side.
      for (const right of [-SIDE, 0, SIDE]) {
        for (const down of [-SIDE, 0, SIDE]) {
          pen.beginPath()
          for (const [wayX, wayY] of way) pen.lineTo(wayX + right, wayY + down)
          pen.stroke()
        }
      }
    }
  }
}

/** The frozen lake, with its holes. */
export function addIce({ scene, keep, shadowy }: LakeKit): void {
  // The sheet's texture coordinates are its world coordinates, so a repeat of 1 / 17 stretches one
  // tile over 17 units.
  const material = new MeshPhongMaterial({
    name: 'ice',
    color: '#d8ecfb',
    map: keep(canvasTexture(SIDE, SIDE, paintCracks, [1 / PATTERN, 1 / PATTERN])),
    specular: '#ffffff',
    shininess: 70,
    transparent: true,
    opacity: 0.93,
    side: DoubleSide,
  })
  const ice = shadowy(new Mesh(keep(sheet(LAKE_ICE, FISHING_SPOT_BY_ID.buracos.polys)), keep(material)))
  ice.castShadow = false
  ice.position.y = ICE_TOP
  ice.renderOrder = 1
  scene.add(ice)
}
