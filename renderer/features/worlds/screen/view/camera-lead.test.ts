import { beforeEach, expect, test, vi } from 'vitest'
import { shopCounter, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { villageOutlook } from '../../village/screen/outlook.ts'
import { createCameraLead, yawToward } from './camera-lead.ts'
import { WorldView } from './world-view.ts'

beforeEach(() => void vi.useFakeTimers())

/** A pet that walks from one point to the other, seen to the north at first. */
function walk() {
  const view = new WorldView()
  let yaw = 0
  view.world = { ...fakeWorld(), yaw: () => yaw, turn: (by) => void (yaw += by) }
  let end = { x: 0, y: 0 }
  const lead = createCameraLead(({ me, heading }) => (me ? villageOutlook(me, end, heading) : null))
  return {
    view,
    lead,
    go: (from: typeof end, to: typeof end, seconds = 4): number => {
      end = to
      view.headFor(from, to)
      view.me = { ...from, moving: true, left: false, up: false }
      for (let frame = 0; frame < seconds * 50; frame++) {
        vi.advanceTimersByTime(20)
        lead.step(view)
      }
      return yaw
    },
  }
}

const PLAZA = { x: 600, y: 560 }

test('the camera turns to the counter that one comes up to, and down the road that one takes', () => {
  const { go } = walk()
  const [smith] = VILLAGE_SHOPS
  const counter = shopCounter(smith)
  const before = { x: counter.x - 40, y: counter.y }
  expect(go(PLAZA, counter)).toBe(0)
  const yaw = go(before, counter)
  const outward = yawToward({ x: Math.cos(smith.angle), y: Math.sin(smith.angle) })
  expect(Math.abs(yaw - outward)).toBeLessThan(0.5)
  expect(go(before, PLAZA)).toBeCloseTo(yaw)
  expect(Math.cos(go({ x: 600, y: 700 }, { x: 600, y: 870 }))).toBeCloseTo(-1, 2)
})

test('it leaves the user what they turn, and their held key its way', () => {
  const { go, lead, view } = walk()
  const [from, to] = [
    { x: 600, y: 700 },
    { x: 600, y: 870 },
  ]
  const turning = go(from, to, 0.5)
  expect(Math.abs(turning)).toBeGreaterThan(0.3)
  expect(lead.steeringYaw(view)).toBeCloseTo(0)
  view.world!.turn(0.2)
  expect(go(from, to)).toBeCloseTo(turning + 0.2)
})
