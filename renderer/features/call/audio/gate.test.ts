import { expect, test } from 'vitest'
import type { GateLevel } from '#core/call/mic-level.ts'
import { Gate, type GateMessage } from './gate.ts'

const RATE = 48_000
const BLOCK = 128
const ms = (time: number) => Math.round((time / 1000) * RATE)

/** Plays pieces of a tone, given as [ms, dBFS], through a gate. */
function play(message: GateMessage, pieces: [number, number][], gate = new Gate(RATE)) {
  gate.receive(message)
  const input = new Float32Array(pieces.reduce((length, [time]) => length + ms(time), 0))
  let start = 0
  for (const [time, db] of pieces) {
    const peak = 10 ** (db / 20) * Math.SQRT2
    for (let at = start; at < start + ms(time); at++)
      input[at] = peak * Math.sin((at / RATE) * 2 * Math.PI * 1000)
    start += ms(time)
  }
  const output = new Float32Array(Math.ceil(input.length / BLOCK) * BLOCK)
  const reports: GateLevel[] = []
  for (let frame = 0; frame < output.length; frame += BLOCK) {
    const piece = input.slice(frame, frame + BLOCK)
    const report = gate.process(piece, output.subarray(frame, frame + BLOCK), frame)
    if (report) reports.push(report)
  }
  /** Between two times of the input; the output comes 50 ms later. */
  const level = (from: number, to: number) => {
    const heard = output.subarray(ms(from + 50), ms(to + 50))
    return Math.round(10 * Math.log10(heard.reduce((sum, x) => sum + x * x, 0) / heard.length + 1e-12))
  }
  return { level, reports, output }
}

test('a manual gate opens on sustained sound, before its first syllable, and closes after a pause', () => {
  const manual = { mode: 'manual', thresholdDb: -40 } as const
  const short = play(manual, [
    [100, -90],
    [30, -30],
    [400, -90],
  ])
  expect(short.level(100, 130)).toBe(-120)

  const speech = play(manual, [
    [100, -90],
    [200, -30],
    [260, -60],
    [400, -60],
    [100, -60],
  ])
  expect(speech.level(100, 300)).toBe(-30)
  expect(speech.level(310, 490)).toBe(-60)
  expect(speech.level(900, 1000)).toBeLessThan(-100)
})

test('the threshold follows the background within its limits', () => {
  const threshold = (noise: number) => play({ mode: 'auto' }, [[20_000, noise]]).reports.at(-1)!
  expect(threshold(-80).threshold).toBe(-50)
  expect(threshold(-60).threshold).toBeCloseTo(-38, 0)
  expect(threshold(-40).threshold).toBe(-30)
})

test('push-to-talk follows the key with a hard step', () => {
  const gate = new Gate(RATE)
  const tone: [number, number][] = [[200, -20]]
  expect(play({ mode: 'ptt' }, tone, gate).level(0, 150)).toBe(-120)
  const { output } = play({ ptt: true }, tone, gate)
  expect(Math.max(...output.subarray(0, BLOCK))).toBeCloseTo(0.141, 2)
  expect(Math.max(...play({ ptt: false }, tone, gate).output)).toBe(0)
})

test('an open gate delays by 50 ms, changes nothing else and reports about every 50 ms', () => {
  const { output, reports } = play({ mode: 'open' }, [[1000, -20]])
  expect(output.subarray(0, 2400).every((sample) => sample === 0)).toBe(true)
  const peak = Math.SQRT2 / 10
  // The gain is still opening during the silence of the delay.
  for (const at of [3001, 20_013])
    expect(output[at + 2400]).toBeCloseTo(peak * Math.sin((at / RATE) * 2000 * Math.PI), 5)
  expect(reports).toHaveLength(19)
  expect(reports.at(-1)).toMatchObject({ open: true, level: expect.closeTo(-20, 0) })
})

test('the automatic gain brings a quiet voice slowly up, and loud sound never exceeds full scale', () => {
  const quiet = play({ mode: 'open', agc: true }, [[3000, -30]])
  expect(quiet.level(0, 100)).toBeLessThan(-27)
  expect(quiet.level(2500, 2900)).toBe(-20)
  const loud = play({ mode: 'open', agc: true }, [[500, 3]])
  expect(Math.max(...loud.output)).toBeGreaterThan(0.95)
  expect(Math.max(...loud.output)).toBeLessThanOrEqual(1)
})

test.each([
  [{ mode: 'manual', thresholdDb: 20 }, 0],
  [{ mode: 'manual', thresholdDb: 'x' }, -50],
  [{ mode: 'manual', thresholdDb: -35, ptt: 1 }, -35],
])('%j leaves a threshold of %d', (message, threshold) => {
  const gate = new Gate(RATE)
  gate.receive(message)
  for (const nonsense of [null, 'x', { mode: 'loud' }]) gate.receive(nonsense)
  let report: GateLevel | null = null
  for (let frame = 0; !report; frame += BLOCK)
    report = gate.process(undefined, new Float32Array(BLOCK), frame)
  expect(report).toMatchObject({ threshold, open: false })
})
