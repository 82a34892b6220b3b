import {
  BoxGeometry,
  type BufferGeometry,
  Group,
  MeshBasicMaterial,
  type Object3D,
  PlaneGeometry,
} from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import type { RunnerObstacle } from '#shared/party/levels/runner.ts'
import { addMesh, addUnshadowed, flatMaterial, QUARTER } from '../../../core/models.ts'
import { RUNNER_TRACK_DEPTH, RUNNER_TRACK_Z, type TrackParts } from './parts.ts'

const MARKER_EVERY = 50
const STRIPE_REPEAT = 0.64
/** Nearer to the racers, its front post would hide them; any higher, the stage's bar would hide its sign. */
const GATE = { x: 1.1, height: 4.3 }

/** So that a texture repeats along a long block. */
function scaleUvU(geometry: BufferGeometry, factor: number): BufferGeometry {
  const { uv } = geometry.attributes
  for (let at = 0; at < uv.count; at++) uv.setX(at, uv.getX(at) * factor)
  return geometry
}

export function addStripe(parent: Object3D, { mats }: TrackParts, width: number, ...centre: number[]): void {
  addUnshadowed(
    parent,
    scaleUvU(new PlaneGeometry(width, 0.16), width / STRIPE_REPEAT),
    mats.stripe,
    ...centre,
  )
}

function addSpan(parent: Object3D, { mats }: TrackParts, from: number, to: number): void {
  const length = to - from
  if (length <= 0.01) return
  const body = scaleUvU(new BoxGeometry(length, 6, RUNNER_TRACK_DEPTH), length / 6)
  const slab = scaleUvU(new BoxGeometry(length, 0.16, RUNNER_TRACK_DEPTH + 0.1), length / 2)
  const middle = from + length / 2
  addUnshadowed(parent, body, mats.side, middle, -3.08, RUNNER_TRACK_Z).receiveShadow = true
  addUnshadowed(parent, slab, mats.top, middle, -0.08, RUNNER_TRACK_Z).receiveShadow = true
}

function writeCentred(pen: CanvasRenderingContext2D, text: string, size: number, color: string): void {
  const { width, height } = pen.canvas
  pen.font = `900 ${size}px "Segoe UI", system-ui, sans-serif`
  pen.textAlign = 'center'
  pen.textBaseline = 'middle'
  pen.fillStyle = color
  pen.fillText(text, width / 2, height * 0.54, width - 32)
}

function addMarker(parent: Object3D, { mats, geos }: TrackParts, metres: number): void {
  const map = canvasTexture(192, 76, (pen) => {
    pen.fillStyle = '#fff4dc'
    pen.fillRect(0, 0, 192, 76)
    pen.strokeStyle = '#ff8a1f'
    pen.lineWidth = 8
    pen.strokeRect(4, 4, 184, 68)
    writeCentred(pen, `${metres} m`, 44, '#2a1840')
  })
  // Down through the track: where the marker stands in a gap, it would float.
  addUnshadowed(parent, geos.flagPole, mats.dark, metres, -1.5, -2.2)
  addUnshadowed(parent, new PlaneGeometry(1.5, 0.6), new MeshBasicMaterial({ map }), metres, 2.9, -2.14)
}

/** The track from one x to another, with its gaps left out and its distance markers. */
export function addGround(
  parent: Object3D,
  parts: TrackParts,
  from: number,
  to: number,
  obstacles: readonly RunnerObstacle[],
): void {
  let edge = from
  for (const { x, w } of obstacles.filter((obstacle) => obstacle.k === 'gap').sort((a, b) => a.x - b.x)) {
    addSpan(parent, parts, edge, x)
    edge = x + w
    for (const centre of [x - 0.25, edge + 0.25]) addStripe(parent, parts, 0.5, centre, -0.08, 1.36)
  }
  addSpan(parent, parts, edge, to)
  const first = Math.max(1, Math.ceil(from / MARKER_EVERY)) * MARKER_EVERY
  for (let metres = first; metres < to; metres += MARKER_EVERY) addMarker(parent, parts, metres)
}

export function buildStart(parts: TrackParts): Group {
  const start = new Group()
  addSpan(start, parts, -30, 0)
  // Buried under the start, each material has its shader compiled during the countdown, not in the middle of a jump.
  for (const material of Object.values(parts.mats))
    addUnshadowed(start, parts.geos.hub, material, -0.5, -1, 0)
  const chequers = canvasTexture(64, 256, (pen) => {
    for (let row = 0; row < 32; row++)
      for (let column = 0; column < 8; column++) {
        pen.fillStyle = (row + column) % 2 ? '#16121e' : '#f6f2ea'
        pen.fillRect(column * 8, row * 8, 8, 8)
      }
  })
  const line = new PlaneGeometry(0.6, RUNNER_TRACK_DEPTH)
  addUnshadowed(start, line, new MeshBasicMaterial({ map: chequers }), GATE.x, 0.01, RUNNER_TRACK_Z, -QUARTER)

  const post = new BoxGeometry(0.3, GATE.height, 0.3)
  for (const z of [-2.15, 1.15]) addMesh(start, post, parts.mats.red, GATE.x, GATE.height / 2, z)
  addMesh(
    start,
    new BoxGeometry(0.5, 0.8, RUNNER_TRACK_DEPTH),
    parts.mats.red,
    GATE.x,
    GATE.height,
    RUNNER_TRACK_Z,
  )
  const map = canvasTexture(512, 104, (pen) => {
    pen.fillStyle = '#2a1450'
    pen.fillRect(0, 0, 512, 104)
    writeCentred(pen, 'LARGADA', 70, '#ffd23f')
  })
  addUnshadowed(start, new PlaneGeometry(3.4, 0.7), flatMaterial('#fff', { map }), GATE.x, GATE.height, 1.31)
  return start
}
