import { act, Profiler, StrictMode, useState } from 'react'
import { PerspectiveCamera, Scene } from 'three'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import type { PartyPause, PartyView } from '#shared/party/views.ts'
import { buttons, click, press, render, type } from '../../../../test/dom.tsx'
import { ANA, BRUNO, CAIO, testParty } from '../../../../test/party.tsx'
import { applyPartyView } from '../client.ts'
import type { GameMode, ModeContext } from '../core/mode.ts'
import { setPartyHud } from '../hud/store.ts'
import { GAME_MODULES } from '../modes/games.ts'
import { PartyStage } from './party-stage.tsx'

let built: Climb[]

class Climb implements GameMode {
  scene = new Scene()
  camera = new PerspectiveCamera()
  ctx: ModeContext
  view = vi.fn()
  dispose = vi.fn()
  constructor(ctx: ModeContext) {
    this.ctx = ctx
    built.push(this)
  }
  wantsLock = () => this.view.mock.calls.length > 0
  update() {}
}

beforeEach(
  () => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] }),
)
afterEach(() => void vi.useRealTimers())

async function openStage(first: Partial<PartyView> = {}) {
  const real = GAME_MODULES.torre
  GAME_MODULES.torre = async () => ({ default: { Mode: Climb, Hud: () => 'subindo' } })
  onTestFinished(() => void (GAME_MODULES.torre = real))
  built = []
  const party = await testParty({ config: { count: 3, games: ['torre'] }, ...first })
  const page = await render(
    <StrictMode>
      <PartyStage />
    </StrictMode>,
  )
  async function pass(ms: number): Promise<void> {
    await party.play(ms)
    await act(() => vi.advanceTimersByTimeAsync(ms))
  }
  return { ...party, page, pass, dialog: () => page.querySelector('.party-dialog')?.textContent }
}

const paused = (more: Partial<PartyPause> = {}) => ({
  pause: { at: 1, ask: null, go: null, picks: {}, ...more },
})
const scored = (...scores: [score: number, firsts: number][]) =>
  scores.map(([score, firsts], color) => ({ id: [ANA, BRUNO, CAIO][color], color, score, firsts }))

test('a game is built once, keeps the lock of the click on ready, and leaves nothing behind', async () => {
  const { view, pass, page, hands } = await openStage({ phase: 'intro', game: 'torre' })
  await click('Estou pronto')
  await pass(100)
  await view({ ready: [ANA] })
  await view({ phase: 'play', ready: [] })
  await view({ ready: [] })
  await pass(100)
  expect([built.length, built[0].view.mock.calls.length]).toEqual([1, 2])
  expect(document.pointerLockElement).toBe(page.querySelector('canvas'))
  expect(page.textContent).toContain('subindo')

  await view({ phase: 'result' })
  await pass(100)
  expect([built[0].dispose.mock.calls.length, document.pointerLockElement]).toEqual([1, null])
  await act(async () => applyPartyView(null))
  expect([page.textContent, hands.open()]).toEqual([
    'O Bramblo Party foi fechado.',
    { surfaces: 0, loops: 0 },
  ])
})

test('the hub holds as much after the second game as after the first', async () => {
  const { view, pass, hands } = await openStage({ game: 'torre' })
  async function playGame() {
    await view({ phase: 'play' })
    await view({ phase: 'result' })
    await pass(500)
    const [{ geometries, textures }] = hands.draw()
    return { geometries, textures }
  }
  await playGame()
  expect(await playGame()).toEqual(await playGame())
})

test('a picture that the graphics card took away can be built anew, by mouse or keyboard', async () => {
  const { pass, page, hands, dialog, key } = await openStage({ phase: 'play', game: 'torre' })
  await pass(200)
  await click('Clique para jogarEsc abre o menu')
  const lost = page.querySelector('canvas')!
  await act(async () => lost.dispatchEvent(new Event('webglcontextlost')))
  built[0].ctx.core.input.lock()
  expect([document.pointerLockElement, dialog()]).toEqual([null, undefined])
  expect(key('Enter').defaultPrevented).toBe(false)
  await click('Tentar de novoA placa de vídeo interrompeu o desenho em 3D.')
  await pass(200)
  expect([lost.isConnected, page.querySelectorAll('canvas').length, built.length]).toEqual([false, 1, 2])
  expect([page.textContent!.includes('Clique para jogar'), hands.open().surfaces]).toEqual([true, 1])
})

test('losing the lock opens the menu, and the keys work again after a pause from there', async () => {
  const { view, pass, page, dialog, key, sentTo } = await openStage({ phase: 'play', game: 'torre' })
  await pass(200)
  await act(async () => setPartyHud({ spec: BRUNO }))
  expect(page.textContent).not.toContain('Assistindo')
  await click('Clique para jogarEsc abre o menu')
  expect(page.textContent).toContain('Assistindo bruno')
  await act(async () => document.exitPointerLock())
  await press('Escape')
  expect(dialog()).toContain('Só para você')
  expect(key('Enter').defaultPrevented).toBe(false)
  await click('Pausar para todos')
  expect(sentTo('/pause')).toEqual([{ k: 'pause' }])
  await view(paused({ by: ANA }))
  expect(dialog()).toContain('ana pausou a festa')
  await view({ pause: undefined })
  key('KeyW')
  expect([dialog(), built[0].ctx.core.input.axis().f]).toEqual([undefined, 1])

  await pass(400)
  await press('Escape')
  expect(dialog()).toContain('Só para você')
  expect((await press('Escape')).defaultPrevented).toBe(true)
  expect(dialog()).toBeUndefined()
})

test('a dialog over the game gets the mouse and keeps the keyboard', async () => {
  const { view, pass, page, dialog } = await openStage({ phase: 'play', game: 'torre' })
  await pass(200)
  act(() => (document.activeElement as HTMLElement).blur())
  await click('Clique para jogarEsc abre o menu')
  function Clip() {
    const [isOpen, setOpen] = useState(true)
    return (
      isOpen && (
        <Modal label="Clipe" onClose={() => setOpen(false)}>
          <input />
        </Modal>
      )
    )
  }
  await render(<Clip />)
  await pass(200)
  expect([document.pointerLockElement, dialog()]).toEqual([null, undefined])
  expect(document.activeElement?.tagName).toBe('INPUT')
  expect(page.textContent).toContain('Clique para jogar')
  // The pause lies under the dialog, which Escape still closes.
  await view(paused({ by: BRUNO }))
  await press('Escape')
  expect(document.activeElement?.tagName).toBe('CANVAS')
})

test('Escape opens the menu, but not out of a text beside the party', async () => {
  const { dialog } = await openStage()
  const composer = document.body.appendChild(document.createElement('textarea'))
  onTestFinished(() => composer.remove())
  composer.focus()
  expect((await press('Escape')).defaultPrevented).toBe(false)
  expect(dialog()).toBeUndefined()
  composer.blur()
  await press('Escape')
  expect(dialog()).toContain('Só para você')
})

test('poses move the robots and redraw no component', async () => {
  const pot = {
    phase: 'play' as const,
    round: 1,
    spawns: { [ANA]: 0, [BRUNO]: 1 },
    holder: BRUNO,
    from: null,
    since: null,
    held: 0,
    peek: null,
    fly: null,
    burns: {},
  }
  const { pose, play } = await testParty({ phase: 'play', game: 'batata', pot })
  const { default: batata } = await GAME_MODULES.batata()
  GAME_MODULES.batata = async () => ({ default: batata })
  const redraws = vi.fn()
  const page = await render(
    <Profiler id="party" onRender={redraws}>
      <PartyStage />
    </Profiler>,
  )
  expect(page.querySelector('[data-mode=batata]')).toBeTruthy()
  await play(500)
  redraws.mockClear()
  for (let x = 1; x <= 6; x++) {
    pose(BRUNO, { x, z: 10 })
    await play(100)
  }
  await play(500)
  const [[x, z]] = (window as unknown as { __ptPeers: () => [number, number][] }).__ptPeers()
  expect([x, z]).toEqual([expect.closeTo(6), expect.closeTo(10)])
  expect(redraws).not.toHaveBeenCalled()
})

test('without WebGL the lobby works: the last game stays, and a count is kept within its limits', async () => {
  const party = await testParty({ config: { count: 3, games: ['torre'] } })
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const real = GAME_MODULES.torre
  GAME_MODULES.torre = () => new Promise(() => {})
  onTestFinished(() => void (GAME_MODULES.torre = real))
  const page = await render(<PartyStage />)
  expect(page.textContent).toContain('não conseguiu abrir o 3D')
  const card = page.querySelector<HTMLElement>('[aria-label="Topo da Torre"]')!
  card.click()
  card.parentElement!.querySelector<HTMLElement>('[title="Mais rodadas"]')!.click()
  const field = page.querySelector('input')!
  for (const text of ['', '45']) {
    field.focus()
    await type(field, text)
    await press('Enter')
  }
  expect(party.sentTo('/config')).toEqual([
    { count: 3, games: ['torre'], rounds: { torre: 2 } },
    { count: 30, games: ['torre'] },
  ])
})

test('the rules wait for the roulette, and a tie-break names its players', async () => {
  const { pass, page } = await openStage({
    phase: 'intro',
    game: 'torre',
    roster: [BRUNO, CAIO],
    config: { count: 1, games: ['mira', 'torre'] },
  })
  await pass(2500)
  expect(page.textContent).not.toContain('DESEMPATE')
  await pass(150)
  expect(page.querySelector('[data-lit]')!.textContent).toBe('Topo da Torre')
  expect(page.textContent).toMatch(/DESEMPATE: bruno x caio.*0\/2 prontos.*você assiste este/)
})

test.each<[Partial<PartyPause>, string, string[]]>([
  [{ gone: BRUNO, ask: 9500 }, 'bruno saiu da atividade.Ele vai voltar?9', ['Sim, vai voltar', 'Não volta']],
  [{ gone: BRUNO }, 'Aguardando...', ['Menti, ele não volta']],
  [
    { gone: ANA, back: true, picks: { [CAIO]: 'go' } },
    '1/3 prontos',
    ['Continuar de onde parou', 'Reiniciar o jogo'],
  ],
  [{ gone: BRUNO, go: 3000 }, '2Voltando...', []],
])('a second into the pause %j it reads "%s"', async (pause, text, choices) => {
  const { pass, dialog } = await openStage({ phase: 'play', game: 'torre', ...paused(pause) })
  await pass(1000)
  expect(dialog()).toContain(text)
  expect(buttons('.party-dialog button')).toEqual(choices)
})

test('a double click does nothing in what its first half has brought', async () => {
  const { view, sentTo } = await openStage({
    phase: 'intro',
    game: 'torre',
    players: scored([0, 0]).slice(1),
  })
  await click('Entrar no próximo jogo', 0, 1)
  await view({ wait: [ANA] })
  await click('Desistir', 0, 2)
  expect([sentTo('/join'), sentTo('/leave')]).toEqual([[{}], []])

  await view({ players: scored([0, 0], [0, 0]), ...paused({ gone: BRUNO, ask: 9500 }) })
  await click('Sim, vai voltar', 0, 1)
  await view(paused({ gone: BRUNO }))
  await click('Menti, ele não volta', 0, 2)
  expect(sentTo('/pause')).toEqual([{ k: 'yes' }])
})

test('the result shows shared places at once, and the points after a moment', async () => {
  const last = {
    game: 'torre' as const,
    tiebreak: false,
    groups: [[ANA, BRUNO], [CAIO]],
    gained: { [ANA]: 1, [BRUNO]: 1 },
    stat: {},
    zero: [CAIO],
  }
  const { pass, page } = await openStage({ phase: 'result', last, players: scored([1, 1], [3, 1], [0, 0]) })
  const rows = () => [...page.querySelectorAll('.score-row')].map((row) => row.textContent).join()
  expect(rows()).toBe('1ºana+0,1ºbruno+0,3ºcaio · não pontuou+0,1ºbruno2,2ºana0,3ºcaio0')
  await pass(1300)
  expect(rows()).toBe('1ºana+1,1ºbruno+1,3ºcaio · não pontuou+0,1ºbruno3,2ºana1,3ºcaio0')
})

test.each([
  [scored([2, 1], [2, 1]), 'Empate no topo!'],
  [scored([2, 0], [2, 1]), 'bruno venceu a festa! (mais vezes em 1º)'],
  [scored([3, 0], [2, 1]), 'ana venceu a festa!'],
])('the podium of %j says "%s"', async (players, line) => {
  const { page } = await openStage({ phase: 'end', players })
  expect(page.querySelector('.party-end > p')!.textContent).toBe(line)
})

test('a player whose game went on without them reads that they are watching, and Enter presses buttons', async () => {
  const { view, page, key } = await openStage({ phase: 'play', game: 'torre', cast: [BRUNO, CAIO] })
  expect(page.textContent).toContain('Você está assistindo.')
  expect(key('Enter').defaultPrevented).toBe(false)
  await view({ cast: [ANA, BRUNO, CAIO] })
  expect(page.textContent).not.toContain('Você está assistindo.')
  expect(key('Enter').defaultPrevented).toBe(true)
})

test('news of a round and of a leaver come and go', async () => {
  const rnd = { n: 1, of: 3, wins: { [ANA]: 1 }, extra: 0 }
  const { view, pass, page } = await openStage({ phase: 'play', game: 'torre', rnd })
  const news = () => [...page.querySelectorAll('[role=status]')].map((note) => note.textContent)
  expect(news()).toEqual([])
  await view({ rnd: { ...rnd, wins: { [ANA]: 2, [BRUNO]: 1 } }, away: [CAIO] })
  expect(news()).toEqual(['Rodada dividida!', 'caio saiu da festa.Pausar'])
  await pass(9000)
  expect(news()).toEqual([])
})
