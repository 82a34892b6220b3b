import { Box3, type Object3D, Vector3 } from 'three'
import { beforeEach, expect, test } from 'vitest'
import type { TowerItemId } from '#shared/party/tower-rules.ts'
import { drawBlind } from '../../../../../../test/graphics/blind.ts'
import { TowerPunchArm } from './glove.ts'
import { buildTowerItem } from './items.ts'
import { kickItem, runTicks, showUsesLeft } from '../../../core/models.ts'

beforeEach(() => void drawBlind())

test.each(['banana', 'pistola'] as const)('%s shows its uses', (id) => {
  const model = buildTowerItem(id)
  const shownWith = (left: number) => {
    const shown: Object3D[] = []
    showUsesLeft(model, left)
    model.traverseVisible((part) => 'slot' in part.userData && shown.push(part))
    return shown.length
  }
  expect([3, 1, 0].map(shownWith)).toEqual([3, 1, 0])
})

test('an unknown item is an empty hand', () => {
  expect(buildTowerItem('constructor' as TowerItemId).children).toEqual([])
})

test('the glove finishes its punch, whatever comes meanwhile', () => {
  const glove = buildTowerItem('luva')
  const reachAfter = (dt: number) => {
    runTicks(glove, 0, dt)
    return new Box3().setFromObject(glove).max.z
  }
  const rest = reachAfter(0)
  kickItem(glove)
  expect(reachAfter(0.105)).toBeCloseTo(rest + 0.2)
  kickItem(glove)
  expect([reachAfter(0.32), reachAfter(0.1)]).toEqual([rest, rest])
})

test.each([
  [0, 1.02],
  [1, 8.25],
  [2, 8.35],
])('the arm at %i spans %f', (share, span) => {
  const arm = new TowerPunchArm(8)
  arm.set(share)
  expect(arm.tipWorld(new Vector3()).z - 0.32).toBeCloseTo(span)
})
