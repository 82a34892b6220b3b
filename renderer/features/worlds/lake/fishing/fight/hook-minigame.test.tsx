/*
 * Plays one whole fight in the mounted component on a fake clock, from the bite to the catch. It
 * reads the bar's position straight from the page and counts React's commits through the
 * `Profiler`, so a bar that moved by rendering would fail the test. Pinning `Math.random` makes
 * each run take the same course.
 */
import { act, Profiler } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from '../../../../../../test/dom.tsx'
import type { FightOutcome } from './fight.ts'
import { HookMinigame } from './hook-minigame.tsx'

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms).then(() => {}))
const part = (name: string) => document.querySelector<HTMLElement>(name)

test('the bar follows the hand without a commit, and the end is told once', async () => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0.999)
  const onCommit = vi.fn()
  const decide = vi.fn()
  const done: FightOutcome[] = []
  await render(
    <Profiler id="fight" onRender={onCommit}>
      <HookMinigame
        difficulty={0}
        behavior="suave"
        barSize={72}
        legendary={false}
        onDecided={decide}
        onDone={(outcome) => done.push(outcome)}
      />
    </Profiler>,
  )
  // Pressed and let go before the fight begins: the bar mustn't rise by itself then.
  part('.fight')!.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true }))
  dispatchEvent(new MouseEvent('pointerup'))
  // 1,000 ms outlasts the 900 ms of the `hook` stage, so the board is mounted by now, and the
  // commit that brought it is cleared from the count below.
  await pass(1000)
  const lowest = part('.fight-bar')!.style.translate
  onCommit.mockClear()
  await pass(1000)
  expect(part('.fight-bar')!.style.translate).toBe(lowest)

  const space = (type: string) => dispatchEvent(new KeyboardEvent(type, { code: 'Space' }))
  space('keydown')
  await pass(500)
  expect(part('.fight-bar')!.style.translate).not.toBe(lowest)
  space('keyup')
  expect(onCommit).not.toHaveBeenCalled()

  await pass(15_000)
  expect(part('[role=alert]')!.textContent).toBe('Pegou!')
  expect(done).toEqual([{ result: 'caught', quality: expect.any(Number) }])
  expect(decide).toHaveBeenCalledExactlyOnceWith(done[0])
})
