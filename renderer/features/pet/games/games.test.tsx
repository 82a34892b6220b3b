import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { networkError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import type { BattleView } from '#shared/battle/records.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { newBoard, playMove } from '#shared/pet/table-games/boards.ts'
import type { DuelMatch } from '#shared/pet/table-games/records.ts'
import { click, render } from '../../../../test/dom.tsx'
import { testPet, testResult } from '../../../../test/pets.ts'
import { ana, bruno } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { useBattle } from '../battles/store.ts'
import { putPet } from '../state/store.ts'
import { MachineGame } from './boards/machine-games.tsx'
import { DuelOverlay } from './duels/duel-overlay.tsx'
import { onPetDuel, playDuelMove, usePetDuel } from './duels/store.ts'
import { PetGamesPanel } from './games-panel.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))
const text = (selector: string) => document.querySelector(selector)?.textContent
const pressFirst = (selector: string) =>
  act(async () => document.querySelector<HTMLElement>(selector)!.click())

beforeEach(() => {
  vi.useFakeTimers()
  // The easy machine then always takes the last free place.
  vi.spyOn(Math, 'random').mockReturnValue(0.99)
  enter()
  putPet(testPet())
  usePetDuel.setState({ invites: [], match: null, waiting: null })
})

async function winAtTicTacToe(): Promise<void> {
  for (const cell of [1, 2, 3]) {
    await click(`Casa ${cell}`)
    await pass(420)
  }
}

test('a game is reported once, and its late result stays off the next game', async () => {
  let games = 0
  let answerLate: ((reward: unknown) => void) | undefined
  const asked = answer({
    'POST /pets/@me/games': (choice) => ({ id: ++games, ...choice }),
    'POST /pets/@me/games/1/finish': () => new Promise((resolve) => (answerLate = resolve)),
    'POST /pets/@me/games/2/finish': () => ({ ...testResult(), xpCapped: true }),
  })
  await render(<PetGamesPanel pet={testPet() as ActivePet} openTab={() => {}} />)
  await pressFirst('.pet-tile')
  await winAtTicTacToe()
  await click('Jogos')
  await pressFirst('.pet-tile')
  answerLate!(testResult({ xpGained: 10 }))
  await pass()
  expect(text('.table-result')).toBeUndefined()
  await winAtTicTacToe()
  await pass(5000)
  expect(text('.table-result > div')).toBe('Você venceu!XP de jogos esgotada: volta em até 3 horas')
  expect(asked.filter((request) => request.endsWith('finish'))).toHaveLength(2)
})

test('who goes back before the next game has come isn’t drawn into it', async () => {
  let begin = () => {}
  answer({
    'POST /pets/@me/games': (choice) => new Promise((done) => (begin = () => done({ id: 1, ...choice }))),
    'POST /pets/@me/games/1/finish': () => testResult(),
  })
  await render(<PetGamesPanel pet={testPet() as ActivePet} openTab={() => {}} />)
  await pressFirst('.pet-tile')
  await act(async () => begin())
  await winAtTicTacToe()
  await click('Jogar de novo')
  await click('Jogos')
  await act(async () => begin())
  expect(text('.table-play')).toBeUndefined()
  await pressFirst('.pet-tile')
  await act(async () => begin())
  expect(text('.table-play')).toBeDefined()
})

test('whoever can’t see the board hears where the machine has played, and what lies in a column', async () => {
  await render(<MachineGame game="quatro" difficulty={1} onEnd={() => {}} />)
  await click('Coluna 7')
  await pass(420)
  expect(text('.quatro > [role=status]')).toBe('Rival: Coluna 4')
  const columns = [...document.querySelectorAll('.quatro > button')]
  expect(columns.map((column) => column.getAttribute('aria-description'))).toEqual([
    'vazia',
    'vazia',
    'vazia',
    'do rival',
    'vazia',
    'vazia',
    'sua',
  ])
})

test('in the memory game a miss passes the turn, a pair keeps it, and the last pair ends it', async () => {
  const onEnd = vi.fn()
  await render(<MachineGame game="memoria" difficulty={1} onEnd={onEnd} />)
  const turnOver = async (cards: number[], ms: number) => {
    for (const card of cards) await click(`Carta ${card} virada`)
    await pass(ms)
  }
  await turnOver([1, 2, 7], 900)
  expect(text('.table-score')).toBe('Você 0Vez da máquina…Máquina 0')
  for (const ms of [420, 550, 900]) await pass(ms)
  for (let card = 1; card <= 6; card++) await turnOver([card, card + 6], 500)
  await pass()
  expect(onEnd.mock.calls).toEqual([['win']])
})

test.each([
  ['the other’s move', { state: playMove('velha', playMove('velha', newBoard('velha'), 0)!, 4)! }],
  ['the end', { status: 'done' as const }],
])('the answer to a duel move doesn’t undo %s that came first', async (_, news) => {
  const state = playMove('velha', newBoard('velha'), 0)!
  const mine: DuelMatch = {
    id: '5',
    game: 'velha',
    players: [ana.id, bruno.id],
    names: [],
    status: 'playing',
    state,
  }
  answer({ 'POST /pets/pvp/5/move': () => mine })
  const moving = playDuelMove('5', 0)
  onPetDuel({ kind: 'match', match: { ...mine, ...news } })
  await moving
  expect(usePetDuel.getState().match).toMatchObject(news)
})

test('a challenge is seen while a game or a screen fills the window', async () => {
  const full = document.body.appendChild(document.createElement('section'))
  const fill = (element: Element | null) => {
    Object.defineProperty(document, 'fullscreenElement', { value: element, configurable: true })
    document.dispatchEvent(new Event('fullscreenchange'))
  }
  const expiresAt = new Date(wallTime() + 60_000).toISOString()
  onPetDuel({ kind: 'invite', invite: { id: '1', fromName: 'Bruno', game: 'velha', expiresAt } })
  await render(<DuelOverlay />)
  fill(full)
  const isSeen = full.querySelector('.pet-nudge') !== null
  fill(null)
  expect(isSeen).toBe(true)
})

test('a duel that was asked for waits until another game is over, and a battle that waited, too', async () => {
  const endGame = showsGame('dialog')
  useBattle.setState({ view: {} as BattleView, isHeld: true })
  usePetDuel.setState({ match: null, waiting: { inviteId: '1', name: 'Bruno' } })
  const players = [ana.id, bruno.id]
  const match = { id: '6', game: 'velha', players, names: ['Ana', 'Bruno'], state: newBoard('velha') }
  onPetDuel({ kind: 'match', match: { ...match, status: 'playing' } as DuelMatch })
  await render(<DuelOverlay />)
  await act(() => vi.dynamicImportSettled())
  expect([text('.pet-nudge p'), document.querySelector('.duel-panel')]).toEqual([
    'Aceitaram o seu desafio!',
    null,
  ])
  await act(async () => endGame())
  expect(text('.pet-nudge p')).toBe('Aceitaram o seu desafio!')
  await act(async () => useBattle.setState({ view: null }))
  await act(() => vi.dynamicImportSettled())
  expect([document.querySelector('.pet-nudge'), text('.duel-panel .play-logo')]).toEqual([
    null,
    'Você × Bruno',
  ])
  // Over a battle, whose turns run out, it could only be given up.
  await act(async () => useBattle.setState({ view: {} as BattleView }))
  expect(document.querySelector('.duel-panel')).toBeNull()
  await act(async () => useBattle.setState({ view: null }))
  expect(text('.duel-panel .play-logo')).toBe('Você × Bruno')
})

test('a duel that was not heard of since the line was down says so', async () => {
  const players = [bruno.id, ana.id]
  const state = newBoard('velha')
  const match = { id: '7', game: 'velha', players, names: ['Bruno', 'Ana'], state, status: 'playing' }
  const tell = () => act(async () => onPetDuel({ kind: 'match', match: { ...match } as DuelMatch }))
  await tell()
  await render(<DuelOverlay />)
  await act(() => vi.dynamicImportSettled())
  runReadySteps({} as never, { before: ana })
  await pass(3000)
  expect(text('.duel-panel')).toContain('uma jogada pode ter se perdido')
  await tell()
  expect(text('.duel-panel')).toContain('só pela glória')
})

test('a challenge counts down, waits for the end of a battle or a duel, and goes without a request', async () => {
  const asked = answer({ 'POST /pets/pvp/invite/1/accept': () => Promise.reject(networkError()) })
  const expiresAt = new Date(wallTime() + 60_000).toISOString()
  onPetDuel({ kind: 'invite', invite: { id: '1', fromName: 'Bruno', game: 'velha', expiresAt } })
  await render(<DuelOverlay />)
  await pass(2000)
  expect(text('.pet-nudge p')).toBe('Bruno te desafiou no Jogo da velha · 58s')
  await act(async () => useBattle.setState({ view: {} as BattleView }))
  await click('Depois da batalha')
  await act(async () => useBattle.setState({ view: null }))
  const players = [ana.id, bruno.id]
  const match = { id: '8', game: 'velha', players, names: ['Ana', 'Caio'], state: newBoard('velha') }
  await act(async () => usePetDuel.setState({ match: { ...match, status: 'playing' } as DuelMatch }))
  await click('Depois da partida')
  await act(async () => usePetDuel.setState({ match: null }))
  expect(asked).toEqual([])
  // The line fails: there is time for another try.
  await click('Aceitar')
  expect(text('.pet-nudge button')).toBe('Aceitar')
  await pass(58_000)
  expect([usePetDuel.getState().invites, asked.length]).toEqual([[], 1])
})
