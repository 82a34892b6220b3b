/** What all chunks of the track are built from. */
import {
  BoxGeometry,
  CylinderGeometry,
  DoubleSide,
  ExtrudeGeometry,
  IcosahedronGeometry,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  Path,
  Shape,
  Vector2,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { canvasTexture, type Paint, withStops } from '#core/graphics/textures.ts'
import { RUNNER_POWERS, RUNNER_RULES, type RunnerPower } from '#shared/party/runner-rules.ts'
import { markKept } from '../../../core/dispose.ts'
import { between } from '../../../core/motion.ts'
import { around, flatMaterial, QUARTER, roundedBox, TURN } from '../../../core/models.ts'

const { BOX, GLASS_W, GLASS_Y, GLASS_TOP } = RUNNER_RULES

/** The other racers run in the track's middle; the user's racer and the pickups before them. */
export const RUNNER_TRACK_Z = -0.5
export const RUNNER_PLAYER_Z = 0.45
export const RUNNER_TRACK_DEPTH = 3.6

const paintCrate: Paint = (pen) => {
  pen.fillStyle = '#dba463'
  pen.fillRect(0, 0, 256, 256)
  for (let line = 0; line < 40; line++) {
    pen.fillStyle = `rgba(110,62,20,${between(0.08, 0.2)})`
    pen.fillRect(0, between(0, 256), 256, between(1, 3))
  }
  pen.strokeStyle = '#8a5426'
  pen.lineWidth = 22
  pen.strokeRect(11, 11, 234, 234)
  pen.stroke(new Path2D('M16 16L240 240M240 16L16 240'))
  pen.strokeStyle = '#4a2a10'
  pen.lineWidth = 4
  pen.strokeRect(2, 2, 252, 252)
}

const paintTop: Paint = (pen) => {
  pen.fillStyle = '#d9603c'
  pen.fillRect(0, 0, 128, 128)
  pen.fillStyle = '#c24f30'
  pen.fillRect(0, 0, 64, 128)
  pen.fillStyle = '#ffeedd'
  for (const y of [3, 121]) pen.fillRect(0, y, 128, 4)
  pen.globalAlpha = 0.3
  pen.fillRect(0, 63, 128, 2)
}

const paintSide: Paint = (pen) => {
  pen.fillStyle = withStops(pen.createLinearGradient(0, 0, 0, 128), [
    [0, '#8a3b2a'],
    [1, '#170a0e'],
  ])
  pen.fillRect(0, 0, 256, 128)
  pen.fillStyle = 'rgba(255,220,190,.1)'
  for (let dash = 0; dash < 26; dash++) pen.fillRect(between(0, 226), between(4, 124), between(10, 30), 2)
}

const paintStripe: Paint = (pen) => {
  pen.fillStyle = '#ffd23f'
  pen.fillRect(0, 0, 64, 16)
  pen.fillStyle = '#14101c'
  for (let x = -16; x < 64; x += 16) pen.fill(new Path2D(`M${x} 16l16 -16h8l-16 16z`))
}

function bladeGeometry(): ExtrudeGeometry {
  const outline = new Shape(
    around(36).map((angle, at) =>
      new Vector2(Math.cos(angle), Math.sin(angle)).multiplyScalar(at % 2 ? 0.84 : 1),
    ),
  )
  outline.holes.push(new Path().absarc(0, 0, 0.16, 0, TURN, true))
  const bevel = { bevelSize: 0.015, bevelThickness: 0.015, bevelSegments: 1 }
  return new ExtrudeGeometry(outline, { depth: 0.06, ...bevel }).translate(0, 0, -0.03)
}

const lit = (look: MeshStandardMaterialParameters) => new MeshStandardMaterial(look)

function orbMaterial(power: RunnerPower): MeshStandardMaterial {
  const { color } = RUNNER_POWERS[power]
  // It writes no depth, because the icon lies inside.
  const clear = { transparent: true, opacity: 0.55, depthWrite: false }
  return lit({ color, emissive: color, emissiveIntensity: 0.7, roughness: 0.2, metalness: 0.3, ...clear })
}

/** They are marked as kept, so that a dropped chunk leaves them; `dispose` frees them. */
export function createTrackParts() {
  const mats = {
    crate: lit({ map: canvasTexture(256, 256, paintCrate), roughness: 0.75 }),
    top: lit({ map: canvasTexture(128, 128, paintTop, [1, 1]), roughness: 0.6 }),
    side: lit({ map: canvasTexture(256, 128, paintSide, [1, 1]), roughness: 0.95 }),
    stripe: new MeshBasicMaterial({ map: canvasTexture(64, 16, paintStripe, [1, 1]) }),
    steel: lit({ color: '#dfe4ee', metalness: 0.95, roughness: 0.22 }),
    dark: lit({ color: '#3a3350', metalness: 0.5, roughness: 0.5 }),
    glass: new MeshPhysicalMaterial({
      color: '#7fd4ff',
      transparent: true,
      opacity: 0.32,
      roughness: 0.05,
      clearcoat: 1,
      side: DoubleSide,
      depthWrite: false,
    }),
    glassEdge: flatMaterial('#8fe0ff', { transparent: true, opacity: 0.8 }),
    shine: flatMaterial('#fff', { transparent: true, opacity: 0.55 }),
    red: lit({ color: '#e8322c', emissive: '#5a0808', emissiveIntensity: 0.6, roughness: 0.45 }),
    plat: lit({
      color: '#3f8cff',
      metalness: 0.55,
      roughness: 0.35,
      emissive: '#0c2a70',
      emissiveIntensity: 0.5,
    }),
    duct: lit({ color: '#77709a', metalness: 0.45, roughness: 0.45 }),
    wall: lit({ color: '#9c3f5e', roughness: 0.7 }),
    ring: flatMaterial('#3ff0ff'),
    boost: orbMaterial('boost'),
    inv: orbMaterial('inv'),
    wave: orbMaterial('wave'),
  }
  const geos = {
    box: new RoundedBoxGeometry(BOX, BOX, 1.3, 3, 0.04),
    blade: bladeGeometry(),
    hub: new CylinderGeometry(0.2, 0.2, 0.14, 20).rotateX(QUARTER),
    pole: new CylinderGeometry(0.05, 0.05, 1, 10),
    pane: new BoxGeometry(GLASS_W, GLASS_TOP - GLASS_Y, 3.2),
    edge: new BoxGeometry(GLASS_W + 0.06, 0.08, 3.3),
    beam: roundedBox(0.5, 0.3, 3.6, 0.05),
    orb: new IcosahedronGeometry(0.36, 1),
    flagPole: new CylinderGeometry(0.05, 0.05, 9, 8),
  }
  const all = [...Object.values(mats), ...Object.values(geos)].map(markKept)
  return {
    mats,
    geos,
    dispose(): void {
      for (const { map } of Object.values(mats)) map?.dispose()
      for (const part of all) part.dispose()
    },
  }
}

export type TrackParts = ReturnType<typeof createTrackParts>
