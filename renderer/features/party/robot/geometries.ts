import {
  BoxGeometry,
  CapsuleGeometry,
  CatmullRomCurve3,
  CircleGeometry,
  ConeGeometry,
  CylinderGeometry,
  OctahedronGeometry,
  Path,
  PlaneGeometry,
  Shape,
  ShapeGeometry,
  SphereGeometry,
  TorusGeometry,
  TubeGeometry,
  Vector2,
  Vector3,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { markKept } from '../core/dispose.ts'

const TURN = Math.PI * 2

const flat = (shape: Shape) => new ShapeGeometry(shape, 16)
const polygon = (corners: number[][]) => new Shape(corners.map(([x, y]) => new Vector2(x, y)))

function helix(): TubeGeometry {
  const points = Array.from({ length: 65 }, (_, index) => {
    const along = index / 64
    const angle = along * 4 * TURN
    return new Vector3(Math.cos(angle) * 0.1, -0.24 + 0.26 * along, Math.sin(angle) * 0.1)
  })
  return new TubeGeometry(new CatmullRomCurve3(points), 96, 0.016, 6)
}

const heart = () =>
  new Shape()
    .moveTo(0, -0.1)
    .bezierCurveTo(-0.13, -0.02, -0.11, 0.09, -0.05, 0.09)
    .bezierCurveTo(-0.02, 0.09, 0, 0.06, 0, 0.04)
    .bezierCurveTo(0, 0.06, 0.02, 0.09, 0.05, 0.09)
    .bezierCurveTo(0.11, 0.09, 0.13, -0.02, 0, -0.1)

const star = () =>
  polygon(
    Array.from({ length: 10 }, (_, corner) => {
      const angle = (corner / 10) * TURN + Math.PI / 2
      const radius = corner % 2 ? 0.045 : 0.11
      return [Math.cos(angle) * radius, Math.sin(angle) * radius]
    }),
  )

const bolt = () =>
  polygon([
    [0.02, 0.11],
    [-0.07, -0.01],
    [-0.005, -0.01],
    [-0.03, -0.11],
    [0.07, 0.02],
    [0.005, 0.02],
  ])

function smile(): Shape {
  const disc = new Shape().absarc(0, 0, 0.1, 0, TURN)
  disc.holes.push(
    new Path()
      .absarc(0, 0, 0.065, 1.15 * Math.PI, 1.85 * Math.PI)
      .absarc(0, 0, 0.045, 1.85 * Math.PI, 1.15 * Math.PI, true),
    new Path().absarc(-0.035, 0.03, 0.016, 0, TURN),
    new Path().absarc(0.035, 0.03, 0.016, 0, TURN),
  )
  return disc
}

const wing = () =>
  new Shape()
    .moveTo(0, 0)
    .bezierCurveTo(0.12, 0.2, 0.32, 0.26, 0.38, 0.14)
    .bezierCurveTo(0.3, 0.12, 0.3, 0.06, 0.34, 0.02)
    .bezierCurveTo(0.24, 0.02, 0.22, -0.06, 0.24, -0.1)
    .bezierCurveTo(0.12, -0.06, 0.04, -0.06, 0, 0)

const buildGeometries = () => ({
  torso: new SphereGeometry(0.3, 40, 28),
  belly: new CircleGeometry(0.1, 32),
  ring: new TorusGeometry(0.115, 0.018, 12, 40),
  head: new RoundedBoxGeometry(0.68, 0.54, 0.56, 6, 0.17),
  visor: new RoundedBoxGeometry(0.56, 0.37, 0.08, 5, 0.1),
  face: new PlaneGeometry(0.52, 0.34),
  ear: new CylinderGeometry(0.1, 0.1, 0.08, 28),
  earCap: new TorusGeometry(0.07, 0.016, 10, 28),
  neck: new CylinderGeometry(0.1, 0.12, 0.1, 20),
  arm: new CapsuleGeometry(0.068, 0.2, 8, 16),
  hand: new SphereGeometry(0.095, 24, 18),
  leg: new CapsuleGeometry(0.08, 0.14, 8, 16),
  foot: new RoundedBoxGeometry(0.18, 0.11, 0.26, 4, 0.05),
  sole: new RoundedBoxGeometry(0.2, 0.04, 0.29, 2, 0.015),
  wheel: new CylinderGeometry(0.075, 0.075, 0.08, 24),
  hub: new CylinderGeometry(0.035, 0.035, 0.09, 14),
  helix: helix(),
  stalk: new CylinderGeometry(0.014, 0.018, 0.2, 10),
  bulb: new SphereGeometry(0.055, 20, 14),
  cap: new SphereGeometry(0.2, 32, 16, 0, TURN, 0, Math.PI / 2),
  blade: new RoundedBoxGeometry(0.34, 0.015, 0.07, 2, 0.007),
  bunny: new CapsuleGeometry(0.05, 0.2, 6, 12),
  cone: new ConeGeometry(0.15, 0.36, 28),
  horn: new ConeGeometry(0.05, 0.16, 16),
  band: new TorusGeometry(0.36, 0.035, 12, 40, Math.PI),
  pom: new SphereGeometry(0.06, 16, 12),
  bow: new ConeGeometry(0.09, 0.16, 4),
  crown: new CylinderGeometry(0.18, 0.16, 0.14, 8, 1, true),
  gem: new OctahedronGeometry(0.035),
  tube: new CylinderGeometry(0.19, 0.2, 0.32, 28),
  brim: new CylinderGeometry(0.3, 0.3, 0.025, 32),
  wideBrim: new CylinderGeometry(0.44, 0.44, 0.022, 36),
  halo: new TorusGeometry(0.2, 0.024, 10, 40),
  spike: new ConeGeometry(0.055, 0.2, 12),
  puff: new SphereGeometry(0.22, 24, 16),
  bigHorn: new ConeGeometry(0.06, 0.3, 14),
  petal: new SphereGeometry(0.05, 12, 10),
  catEar: new ConeGeometry(0.11, 0.2, 3),
  uniHorn: new ConeGeometry(0.05, 0.34, 18, 6),
  tricorne: new ConeGeometry(0.4, 0.2, 3),
  flowerRing: new TorusGeometry(0.3, 0.02, 8, 40),
  heart: flat(heart()),
  star: flat(star()),
  bolt: flat(bolt()),
  smile: flat(smile()),
  eqBar: new BoxGeometry(0.03, 0.12, 0.01),
  cape: new PlaneGeometry(0.62, 0.85, 1, 8).translate(0, -0.425, 0),
  tank: new CapsuleGeometry(0.075, 0.24, 6, 16),
  nozzle: new ConeGeometry(0.06, 0.1, 14, 1, true),
  flame: new ConeGeometry(0.055, 0.28, 12),
  wing: flat(wing()),
  pack: new RoundedBoxGeometry(0.4, 0.42, 0.18, 4, 0.06),
  pocket: new RoundedBoxGeometry(0.26, 0.14, 0.06, 3, 0.025),
  tail: new SphereGeometry(0.07, 16, 12),
  claw: new RoundedBoxGeometry(0.05, 0.16, 0.06, 2, 0.02),
  glove: new SphereGeometry(0.13, 24, 18),
  cuff: new TorusGeometry(0.085, 0.03, 10, 24),
})

type Geometries = ReturnType<typeof buildGeometries>
export type PartName = keyof Geometries

let geometries: Geometries | undefined

/** Shared by all robots, and built with the first one. */
export function partGeometry(name: PartName) {
  if (!geometries) {
    geometries = buildGeometries()
    for (const geometry of Object.values(geometries)) markKept(geometry)
  }
  return geometries[name]
}
