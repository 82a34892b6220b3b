/*
 * Moves a fixed set of fish shadows and starts rings by chance. One callback picks the water
 * nearest to the followed point at intervals; another runs each frame, reads that choice, places
 * the shadows and may start one ring. Both share only `water`, which is undefined while no large
 * water is in sight. The lava's rings don't depend on it.
 */
import { InstancedMesh, MeshBasicMaterial, Object3D, PlaneGeometry } from 'three'
import { distance, pointInPolygon, type Point } from '#shared/world/geometry.ts'
import { FISHING_SPOT_BY_ID, FISHING_SPOTS, type FishingSpot } from '#shared/world/lake/spots.ts'
import { lerp } from '#shared/numbers.ts'
import { easeShare } from '../../../stage/ease.ts'
import { paintGlow } from '../../../stage/view/lamps.ts'
import { toWorldX, toWorldZ, waterLevel } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'
import { EMBER, type Ripple } from './rings.ts'

const FISH = 10

const middleOf = ({ box }: FishingSpot): Point => ({ x: (box.x0 + box.x1) / 2, y: (box.y0 + box.y1) / 2 })
const widthOf = ({ box }: FishingSpot) => box.x1 - box.x0
const heightOf = ({ box }: FishingSpot) => box.y1 - box.y0

/** Puddles and streams hold no fish that one could see. */
const LARGE = FISHING_SPOTS.filter((spot) => spot.kind === 'agua' && widthOf(spot) > 120)

/** From where on the fish of a water are too far away to be seen. */
const IN_SIGHT = 300

/**
 * Measures from a rough edge, the distance to the middle less half the box's longer side. A lake
 * of 400 by 200 whose middle is 450 away counts as 250 and is in sight; at 500 it counts as 300
 * and no longer is.
 */
function nearestWater(point: Point): FishingSpot | undefined {
  const away = (spot: FishingSpot) =>
    distance(middleOf(spot), point) - Math.max(widthOf(spot), heightOf(spot)) / 2
  return LARGE.filter((spot) => away(spot) < IN_SIGHT).sort((a, b) => away(a) - away(b))[0]
}

/** Dark fish glide below the nearest large water, which they ripple at times; lava bubbles. */
export function addWaterLife(kit: LakeKit, ripple: Ripple): void {
  const { scene, keep, onFrame, every } = kit
  const map = keep(
    paintGlow([
      [0, 'rgba(8,24,40,0.85)'],
      [1, 'rgba(8,24,40,0)'],
    ]),
  )
  const paint = keep(
    new MeshBasicMaterial({ name: 'fish', map, transparent: true, opacity: 0.45, depthWrite: false }),
  )
  const shape = keep(new PlaneGeometry(1.4, 0.55).rotateX(-Math.PI / 2))
  const shadows = new InstancedMesh(shape, paint, FISH)
  // After the water, which would hide them, and before the rings on it.
  shadows.renderOrder = 2.5
  // The shadows move each frame while the mesh stays put, so a bounding sphere measured once would
  // go stale and hide fish that are in view.
  shadows.frustumCulled = false
  scene.add(shadows)
  // Never added to the scene: it only composes the matrix of one fish after another.
  const fish = new Object3D()
  let water: FishingSpot | undefined

  // A fish's place follows from `k` and `t` alone, so nothing is stored per fish. Number 5 reaches
  // 0.3 of the box's width and 0.24 of its height from the middle, at a pace of 0.11.
  function swim(spot: FishingSpot, k: number, t: number): void {
    const { x, y } = middleOf(spot)
    const reachX = 0.3 * widthOf(spot) * (0.4 + 0.3 * (k % 3))
    const reachY = 0.3 * heightOf(spot) * (0.4 + 0.4 * (k % 2))
    const u = t * (0.08 + 0.03 * (k % 4)) + 1.7 * k
    const at = { x: x + reachX * Math.cos(u), y: y + reachY * Math.sin(1.3 * u) }
    fish.position.set(toWorldX(at.x), waterLevel(spot, at) - 0.15, toWorldZ(at.y))
    // The heading is the derivative of the path above, so the two must change together.
    fish.rotation.y = -Math.atan2(1.3 * reachY * Math.cos(1.3 * u), -reachX * Math.sin(u))
    fish.updateMatrix()
    shadows.setMatrixAt(k, fish.matrix)
  }

  /** Somewhere on the water, if chance finds it within its box. */
  function rippleOn(spot: FishingSpot, ring: Parameters<Ripple>[2]): void {
    const { x0, x1, y0, y1 } = spot.box
    const at = { x: lerp(x0, x1, Math.random()), y: lerp(y0, y1, Math.random()) }
    // A point of the box that lies on land is dropped without a second try, so rings are rarer
    // than the chance below suggests.
    if (spot.polys.some((poly) => pointInPolygon(at, poly))) ripple(toWorldX(at.x), toWorldZ(at.y), ring)
  }

  every(1, ({ followed }) => void (water = nearestWater(followed)))
  onFrame(({ t, dt, weights }) => {
    shadows.visible = !!water
    if (water) {
      for (let k = 0; k < FISH; k++) swim(water, k, t)
      shadows.instanceMatrix.needsUpdate = true
    }
    // If the lava's draw fails, the water still gets its own, so a frame starts one ring at most.
    if (weights.lava > 0.4 && Math.random() < easeShare(0.05, dt))
      rippleOn(FISHING_SPOT_BY_ID.caldeirao, { size: 0.4 + 0.5 * Math.random(), life: 1.2, color: EMBER })
    else if (water && Math.random() < easeShare(0.01, dt))
      rippleOn(water, { size: 0.6 + 0.6 * Math.random() })
  })
}
