import { Raycaster, Vector3 } from 'three'
import { expect, test } from 'vitest'
import { towerCourse } from '#shared/party/levels/tower.ts'
import { drawBlind } from '../../../../../../test/graphics/blind.ts'
import { Solids } from '../../../core/blocks/solids.ts'
import { around } from '../../../core/models.ts'
import { buildTowerLevel } from './level.ts'

test('both graphics levels climb the same rock', () => {
  drawBlind()
  const [high, low] = [true, false].map((hi) => {
    const { solid } = buildTowerLevel(towerCourse(5), hi)
    return around(12).map((angle) => {
      const out = new Vector3(Math.cos(angle), 0, Math.sin(angle))
      return new Raycaster(
        out
          .clone()
          .multiplyScalar(5)
          .setY(3 + angle),
        out.negate(),
      )
        .intersectObject(solid)[0]
        ?.distance.toFixed(4)
    })
  })
  expect(high).toEqual(low)
})

test('every platform carries at its height, and the pillar has no gap but its tunnel', () => {
  drawBlind()
  const course = towerCourse(5)
  const solids = new Solids(buildTowerLevel(course, false).solid)
  for (const { x, y, z, h } of course.blocks.slice(1))
    expect(solids.hit({ x, y: y + h / 2 + 0.5, z }, { x: 0, y: -1, z: 0 }, 1)?.distance).toBeCloseTo(0.5, 1)

  const gaps = around(90).flatMap((angle) => {
    const out = new Vector3(Math.cos(angle), 0, Math.sin(angle))
    const heights = Array.from({ length: 69 }, (_, step) => 0.13 + step / 5)
    return heights
      .filter((y) => !solids.hit(out.clone().multiplyScalar(5).setY(y), out.clone().negate(), 8))
      .map((y) => ({ y, z: 4 * out.z }))
  })
  expect(gaps.length).toBeGreaterThan(0)
  expect(gaps.filter(({ y, z }) => y < 6.3 || y > 9.7 || Math.abs(z) > 2.2)).toEqual([])
})
