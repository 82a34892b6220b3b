import { Color, IcosahedronGeometry, InstancedMesh, MeshBasicMaterial, Vector3 } from 'three'
import { PLAZA_CENTRE } from '#shared/world/village.ts'
import { ShapeBuilder } from '../../stage/shapes/shape-builder.ts'
import { STAGE_SCALE } from '../../stage/space.ts'
import type { StageKit } from '../../stage/stage-kit.ts'
import { mirroredSky } from '../../stage/view/palette.ts'
import { makeWater } from '../../stage/view/water.ts'

const R = PLAZA_CENTRE.r * STAGE_SCALE
const STONE = '#e2d3bc'
const LIP = '#cbbba3'

function buildFountain(): ShapeBuilder {
  return new ShapeBuilder()
    .cyl(R + 0.25, R + 0.4, 0.35, 0, 0.175, 0, '#b9ada0', { seg: 36 })
    .cyl(R, R + 0.1, 0.75, 0, 0.375, 0, STONE, { seg: 36 })
    .cyl(R + 0.12, R + 0.12, 0.14, 0, 0.78, 0, LIP, { seg: 36 })
    .cyl(0.42, 0.55, 1.7, 0, 0.85, 0, STONE, { seg: 14 })
    .cyl(1.25, 0.6, 0.42, 0, 1.86, 0, STONE, { seg: 20 })
    .cyl(1.3, 1.3, 0.08, 0, 2.09, 0, LIP, { seg: 20 })
    .cyl(0.16, 0.22, 0.6, 0, 2.4, 0, STONE)
    .ball(0.22, 0, 2.85, 0, '#f2c14e', 2)
}

const WATER = [
  { radius: R - 0.08, y: 0.86 },
  { radius: 1.15, y: 2.14 },
]
const DROPS = 36
const SPOUT_Y = 2.45

/** Drops spring from the spout into the upper bowl, and over its lip into the basin. */
function addDrops({ keep, scene, onFrame, tmpO, r }: StageKit, middle: Vector3): void {
  const drops = Array.from({ length: DROPS }, (_, at) => ({
    angle: (at * Math.PI) / 6,
    phase: r(),
    isTop: at % 3 === 0,
  }))
  const water = keep(new MeshBasicMaterial({ color: '#d8f4ff', transparent: true, opacity: 0.85 }))
  const mesh = new InstancedMesh(keep(new IcosahedronGeometry(0.06)), water, DROPS)
  // Where they fly changes all the time, but not far.
  mesh.frustumCulled = false
  mesh.renderOrder = 3
  scene.add(mesh)
  onFrame(({ t }) => {
    drops.forEach(({ angle, phase, isTop }, at) => {
      const flown = (0.9 * t + phase) % 1
      const out = isTop ? 0.25 + 0.95 * flown : 1.2 + 0.9 * flown
      const rise = isTop ? 0.65 - 0.6 * flown ** 2 : -0.3 - 1.6 * flown ** 2
      tmpO.position.set(
        middle.x + out * Math.cos(angle),
        middle.y + SPOUT_Y + rise,
        middle.z + out * Math.sin(angle),
      )
      tmpO.rotation.set(0, 0, 0)
      tmpO.scale.setScalar(1 - 0.4 * flown)
      tmpO.updateMatrix()
      mesh.setMatrixAt(at, tmpO.matrix)
    })
    mesh.instanceMatrix.needsUpdate = true
  })
}

const BENCHES = { from: 70, wood: '#b07a46', iron: '#3a3a3a' }

function buildBench(): ShapeBuilder {
  const { wood, iron } = BENCHES
  const bench = new ShapeBuilder()
    .box(2, 0.1, 0.5, 0, 0.48, 0, wood)
    .box(2, 0.42, 0.08, 0, 0.78, -0.26, wood, { rx: -0.12 })
  for (const x of [-0.85, 0.85])
    bench.box(0.08, 0.46, 0.44, x, 0.23, 0, iron).box(0.07, 0.5, 0.06, x, 0.72, -0.3, iron, { rx: -0.12 })
  return bench
}

export function addFountain(kit: StageKit): void {
  const { place, keep, shared, scene, onFrame, propMat } = kit
  const { x, y } = PLAZA_CENTRE
  const middle = place(buildFountain(), x, y).position
  const sky = new Color()
  for (const { radius, y: height } of WATER) {
    const water = makeWater({ keep }, shared, sky, radius)
    water.position.copy(middle).setY(middle.y + height)
    scene.add(water)
  }
  onFrame(({ night }) => mirroredSky(sky, night))
  addDrops(kit, middle)
  for (let corner = 0; corner < 4; corner++) {
    const angle = Math.PI / 4 + (corner * Math.PI) / 2
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)]
    // With its back to the water.
    place(buildBench(), x + BENCHES.from * dx, y + BENCHES.from * dy, Math.atan2(dx, dy), propMat)
  }
}
