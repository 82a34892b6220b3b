/*
 * Tests the replay with simulated spins, mainly that the ball lies on the server's number at the
 * right time. numberUnderBall reads the number back from the angles just as the drawing places it,
 * so a wrong sign or offset in the state shows up as a wrong number.
 */
import { expect, test } from 'vitest'
import { POCKET_ANGLE, WHEEL_ORDER } from '#shared/casino/roulette-wheel.ts'
import { rouletteRound } from '../../../../../test/casino.ts'
import { createReplayer, spinReplay, type WheelState, wheelStateAt } from './replay.ts'

/** The number printed under the ball, as the drawing turns it. */
function numberUnderBall({ thw, labels, ball }: WheelState): number {
  const pockets = (ball!.th - (thw - labels * POCKET_ANGLE)) / POCKET_ANGLE
  expect(Math.abs(pockets - Math.round(pockets))).toBeLessThan(0.01)
  // Adding 37 before the second remainder keeps the index in 0 to 36: -1 becomes 36.
  return WHEEL_ORDER[((Math.round(pockets) % 37) + 37) % 37]
}

const running = (seed: number, number: number, runMs = 12_000) =>
  rouletteRound({ phase: 'running', result: { seed, number }, runStartedAt: 50_000, runMs })

test('the ball rests in the winning pocket before the result, and stays there', () => {
  for (let spin = 0; spin < 300; spin++) {
    // In 300 spins each number comes up at least eight times, each time with another seed.
    const number = spin % 37
    const record = spinReplay(running(spin * 14_316_557, number))
    // Just before the result, as it comes, and a while later.
    for (const ms of [10_600, 12_000, 16_000, 90_000]) {
      // A run of 12 s less 1.5 s of rest means a still ball from 10.5 s on, just before the first
      // moment tried.
      const state = wheelStateAt(record, 50_000 + ms, null, 0)
      expect(numberUnderBall(state), `spin ${spin} after ${ms} ms`).toBe(number)
      expect(state.moving).toBe(false)
    }
    // Before the start the frame is held at 0, so the ball counts as moving.
    expect(wheelStateAt(record, 49_000, null, 0)).toMatchObject({ moving: true, restPocket: null })
  }
})

test('a spin is never slower than in life, and ends in time', () => {
  const { rec, rate } = spinReplay(running(5, 17))!
  // 10.5 is the room in seconds; a run of 30 s leaves 28.5 s, enough for real speed.
  expect(rate).toBeCloseTo(Math.max(1, rec.settleFrame / 60 / 10.5))
  expect(spinReplay(running(5, 17, 30_000))!.rate).toBe(1)
})

test('before the first spin the ball lies in the last number', () => {
  expect(numberUnderBall(wheelStateAt(null, 0, 26, 7))).toBe(26)
  expect(wheelStateAt(null, 0, null, 7).ball).toBeNull()
})

test('the last spin is shown until the next one begins', () => {
  const replay = createReplayer()
  const first = replay(running(1, 8))
  expect(replay(rouletteRound())).toBe(first)
  // Seed 2 is new, but a result without a start time gives no replay, so the first one is kept.
  expect(replay(rouletteRound({ result: { seed: 2, number: 3 } }))).toBe(first)
  expect(replay(running(2, 3))?.seed).toBe(2)
})
