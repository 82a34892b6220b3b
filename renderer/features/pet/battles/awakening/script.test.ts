/*
 * Checks the script as plain data, without playing it: which forms a pet falls through, what each
 * fall sets off and when the choice opens. The layout is checked by its numbers for one wide and
 * one high window.
 */
import { expect, test } from 'vitest'
import { awakeningLayout } from './layout.ts'
import { awakeningScript } from './script.ts'

test.each([
  [0, ['egg'], [44], 28_420],
  [2, [1, 0, 'egg'], [26, 26, 44], 29_660],
  [5, [2, 1, 0, 'egg'], [26, 26, 26, 44], 30_280],
])('a pet at stage %i falls through %j', (stage, forms, sparks, choiceAt) => {
  const script = awakeningScript('Pipoca', stage)
  // Compared with undefined, since form 0 is a form too.
  const [first, ...fall] = script.filter(({ scene }) => scene?.form !== undefined)
  expect(first!.scene!.form).toBe(Math.min(3, stage))
  expect(fall.map(({ scene }) => scene!.form)).toEqual(forms)
  const bursts: number[] = []
  const ticks: number[] = []
  for (const { run } of fall)
    run!({
      layout: awakeningLayout(1280, 800),
      particles: { ambient: () => {}, clear: () => {}, burst: ({ n }) => bursts.push(n) },
      sound: { tick: (form: number) => ticks.push(form) } as never,
    })
  expect(bursts).toEqual(sparks)
  expect(ticks).toEqual(forms.map((_, at) => at))
  expect(script.find(({ scene }) => scene?.interactive)?.at).toBe(choiceAt)
})

test('a wide window and a high one leave the figures as large as the shorter way allows', () => {
  expect(awakeningLayout(2000, 500)).toMatchObject({ u: 800, pet: { x: 920, feet: 400, size: 216 } })
  expect(awakeningLayout(800, 1000).rift).toMatchObject({ x: 560, y: 410, top: 60, width: 176, height: 700 })
})
