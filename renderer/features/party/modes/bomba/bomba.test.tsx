import { expect, test } from 'vitest'
import type { BombaView } from '#shared/party/views/bomb.ts'
import { ANA, BRUNO, testMode } from '../../../../../test/party.tsx'
import bomb from './index.ts'

const BOMBA: BombaView = {
  ...{ phase: 'wait', round: 1, runAt: 0, acc: 0, target: 8250, max: 1 },
  ...{ order: [ANA, BRUNO], turn: ANA, prev: null, last: null, victim: null, out: [] },
  lives: { [ANA]: 1, [BRUNO]: 1 },
}

async function open(first: Partial<BombaView> = {}) {
  const game = await testMode('bomba', bomb, (now) => ({ endsAt: now + 7000, bomba: { ...BOMBA, ...first } }))
  return {
    ...game,
    presses: () => game.sentTo('/bomba').map(({ k }) => k),
    clock: () => game.mode.table.face.text,
    next: (changes: Partial<BombaView>) =>
      game.view((now) => ({ bomba: { ...BOMBA, runAt: now, ...changes } })),
  }
}

test('the clock runs from the press, waits in a pause, and shows only the first 1.5 s of a bomb', async () => {
  const game = await open()
  game.key('Space')
  await game.play(480)
  expect(game.clock()).toBe('00.48')
  await game.next({ phase: 'run' })
  await game.pause(4000)
  await game.play(480)
  expect(game.clock()).toBe('00.96')
  await game.play(640)
  expect(game.clock()).toBe('--.--')

  await game.next({ phase: 'pass', turn: BRUNO, acc: 200 })
  await game.next({ phase: 'run', turn: BRUNO, acc: 200 })
  game.mouse('down')
  await game.play(16)
  expect([game.clock(), game.presses()]).toEqual(['--.--', ['go']])
})

test('a quick second press waits for the first, and is forgotten when that is refused', async () => {
  const game = await open()
  game.answers['/bomba'] = () => Promise.reject(new Error('Agora não dá'))
  game.mouse('down')
  game.mouse('down')
  await game.view()
  expect(game.presses()).toEqual(['go'])

  delete game.answers['/bomba']
  for (const code of ['Space', 'Enter', 'Space']) game.key(code)
  await game.view()
  expect(game.presses()).toEqual(['go', 'go', 'stop'])
})

test('under the menu, the keys are not the game’s', async () => {
  const game = await open()
  game.core.input.covered = true
  expect([game.key('Space').defaultPrevented, game.presses()]).toEqual([false, []])
})

test('the victim is charred, lies down at the back, and is whole again in the next round', async () => {
  const game = await open()
  const lost = { lives: { [ANA]: 0, [BRUNO]: 1 }, out: [ANA] }
  const { bot } = game.mode.cast.botOf(ANA)
  await game.next({ phase: 'boom', victim: ANA, last: 8400, ...lost })
  await game.play(160)
  expect([game.clock(), bot.charred]).toEqual(['08.40', false])
  await game.next({ phase: 'boom', victim: ANA, turn: BRUNO, last: 8400, ...lost })
  await game.play(1700)
  expect([game.banners, bot.charred]).toEqual([['Você está fora!'], true])
  await game.next({ phase: 'prep', round: 2, turn: BRUNO, ...lost })
  await game.play(6000)
  expect(bot.root.rotation.x).toBeCloseTo(-Math.PI / 2, 1)
  await game.next({ phase: 'prep', round: 3 })
  await game.play(2000)
  expect([bot.charred, bot.dmg]).toEqual([false, 0])
  expect(bot.root.rotation.x).toBeCloseTo(0, 1)
})
