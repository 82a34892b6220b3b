import { ConeGeometry, CylinderGeometry, SphereGeometry, TorusGeometry } from 'three'
import { ShapeBuilder } from './shape-builder.ts'

const FEATHERS = {
  body: '#8a5a32',
  belly: '#f1dcb4',
  head: '#9a6a3c',
  face: '#f6e7c8',
  eye: '#ffffff',
  pupil: '#1e1410',
  beak: '#f2a03a',
  wing: '#7a4a26',
  cap: '#2f5fb3',
  satchel: '#8b4a26',
}

const WOOD: typeof FEATHERS = {
  body: '#a8743a',
  belly: '#c08a4a',
  head: '#b07a40',
  face: '#c99a5a',
  eye: '#8a5a2a',
  pupil: '#5a3a1a',
  beak: '#8a5a2a',
  wing: '#9a6436',
  cap: '#9a6a30',
  satchel: '#9a6436',
}

const RIM = '#3a2a1e'
const BUTTON = '#f2c14e'

const egg = (radius: number, across: number, up: number, stretch: [number, number, number]) =>
  new SphereGeometry(radius, across, up).scale(...stretch)

/** Sr. Coruja with his cap and satchel, about 1.5 tall; or his statue. */
export function createOwlModel(statue = false): ShapeBuilder {
  const look = statue ? WOOD : FEATHERS
  const owl = new ShapeBuilder()
  for (const side of [-1, 1]) owl.box(0.12, 0.06, 0.2, 0.14 * side, 0.03, 0.05, look.beak, { dark: 0 })
  owl
    .add(egg(0.42, 16, 12, [1, 1.25, 0.9]).translate(0, 0.55, 0), look.body, 0.15)
    .add(egg(0.3, 14, 10, [1, 1.2, 0.6]).translate(0, 0.5, 0.24), look.belly, 0.05)
    .add(egg(0.36, 16, 12, [1.1, 0.95, 0.95]).translate(0, 1.12, 0), look.head, 0.12)
  for (const side of [-1, 1]) {
    const disc = new CylinderGeometry(0.15, 0.15, 0.05, 14).rotateX(Math.PI / 2)
    const tuft = new ConeGeometry(0.08, 0.22, 6).rotateZ(-0.4 * side)
    owl
      .add(disc.translate(0.14 * side, 1.14, 0.3), look.face, 0)
      .ball(0.085, 0.14 * side, 1.15, 0.34, look.eye)
      .ball(0.045, 0.14 * side, 1.15, 0.41, look.pupil)
      .add(new TorusGeometry(0.11, 0.016, 6, 16).translate(0.14 * side, 1.15, 0.37), RIM)
      .add(tuft.translate(0.24 * side, 1.42, 0), look.wing, 0.1)
      .add(egg(0.2, 10, 8, [0.45, 1.1, 0.8]).translate(0.4 * side, 0.62, -0.02), look.wing, 0.15)
  }
  return owl
    .box(0.06, 0.03, 0.03, 0, 1.15, 0.38, RIM)
    .add(new ConeGeometry(0.06, 0.16, 6).rotateX(Math.PI / 2 + 0.5).translate(0, 1.02, 0.36), look.beak, 0)
    .cyl(0.24, 0.27, 0.16, 0, 1.4, -0.02, look.cap, { seg: 14 })
    .box(0.3, 0.03, 0.18, 0, 1.33, 0.24, look.cap, { dark: 0.2 })
    .ball(0.04, 0, 1.43, 0.25, BUTTON, 0)
    .box(0.36, 0.28, 0.12, 0.3, 0.45, 0.22, look.satchel, { ry: -0.5 })
    .box(0.05, 0.6, 0.03, 0.05, 0.85, 0.3, look.satchel, { rz: 0.7, dark: 0 })
}
