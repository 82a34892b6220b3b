/*
 * Builds what the hot potato looks like: the potato itself, the glowing ring that marks its
 * holder, and the texture of the aiming reticle. Nothing here moves; each function returns a new
 * object for its caller to place. The potato's lumps and spots come from sine waves instead of
 * random numbers, so it has the same shape each time.
 */
import { Color, Group, Mesh, MeshStandardMaterial, TorusGeometry, type Vector3 } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { glowTexture } from '../../core/textures.ts'
import {
  addUnshadowed,
  around,
  flatMaterial,
  makeSprite,
  paintVertices,
  QUARTER,
  TURN,
} from '../../core/models.ts'
import { lumpyBall } from './playroom/decoration.ts'

const SKIN = new Color(0xc98a4b)
const SPOT = new Color(0x7a4a22)
const { sin } = Math

/**
 * A product of three sines, so it stays between -1 and 1.
 */
const bumpAt = ({ x, y, z }: Vector3) => sin(21 * x) * sin(17 * y + 1.3) * sin(19 * z + 0.7)

export function buildPotato() {
  const colors: Color[] = []
  // Collects one colour per point in the order of the calls; `paintVertices` later looks them up
  // by index, so both must go through the points in the same order.
  const shape = lumpyBall(0.2, 5, (point) => {
    const { x, y, z } = point
    const bump = bumpAt(point)
    const isSpot = sin(40 * x) * sin(37 * y) * sin(43 * z) > 0.55
    // A spot that is also on a bump is mixed 0.95 of the way to the dark colour.
    colors.push(SKIN.clone().lerp(SPOT, (isSpot ? 0.8 : 0) + (bump > 0.3 ? 0.15 : 0)))
    // Runs after the colours are chosen from the unmoved point. The factor stays between 0.88 and
    // 1.12, and then x alone is stretched to make the ball oblong.
    point.multiplyScalar(1 + 0.08 * bump + 0.04 * sin(7 * x + 5 * z)).x *= 1.3
  })
  const potato = new Mesh(
    paintVertices(shape, (_, at) => colors[at]),
    new MeshStandardMaterial({
      vertexColors: true,
      roughness: 0.75,
      emissive: 0xff2a00,
      emissiveIntensity: 0.2,
    }),
  )
  potato.castShadow = true
  return potato
}

/** Floats over whoever holds the potato. */
export function buildCurseMarker(): Group {
  const marker = new Group().add(makeSprite(glowTexture(), 0xff6a1a, 1.6, true, 0.7))
  addUnshadowed(marker, new TorusGeometry(0.42, 0.06, 10, 32), flatMaterial(0xff5a1a), 0, 0, 0, QUARTER)
  return marker
}

export const reticleTexture = () =>
  canvasTexture(128, 128, (pen) => {
    pen.translate(64, 64)
    Object.assign(pen, { strokeStyle: '#ff3d2e', shadowColor: '#ff3d2e', shadowBlur: 8, lineWidth: 9 })
    pen.beginPath()
    pen.arc(0, 0, 44, 0, TURN)
    pen.stroke()
    pen.lineWidth = 7
    pen.beginPath()
    // Each stroke runs from 30 to 58 and so crosses the ring at 44; its end still fits in the half
    // width of 64.
    for (const angle of around(4)) {
      pen.moveTo(30 * Math.cos(angle), 30 * sin(angle))
      pen.lineTo(58 * Math.cos(angle), 58 * sin(angle))
    }
    pen.stroke()
  })
