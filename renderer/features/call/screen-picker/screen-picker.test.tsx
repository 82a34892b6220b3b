import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { callEngine } from '../door.ts'
import { ScreenPicker } from './screen-picker.tsx'

const source = (id: string, name: string, type: string) => ({
  id,
  name,
  type,
  thumbnail: 'data:,',
  appIcon: null,
})
const press = (text: string) =>
  act(async () =>
    [...document.querySelectorAll<HTMLElement>('.modal button')]
      .find((button) => button.textContent?.startsWith(text))!
      .click(),
  )
const quality = () => document.querySelector('[role=radio][aria-checked=true]')!.textContent

test('a game is shown fluently, unless the user has chosen otherwise', async () => {
  vi.useFakeTimers()
  const sources = [
    source('s', 'Tela 1', 'screen'),
    source('g', 'Corrida Maluca', 'window'),
    source('w', 'Notícias - Google Chrome', 'window'),
  ]
  const getSources = vi.fn().mockRejectedValueOnce(new Error('sem acesso')).mockResolvedValue(sources)
  vi.stubGlobal('talvio', { screen: { getSources } })
  const share = vi.spyOn(callEngine, 'startScreenShare').mockResolvedValue(undefined)
  await render(<ScreenPicker />)
  expect(document.body.textContent).toContain('Não foi possível listar as fontes: sem acesso')
  await act(async () => vi.advanceTimersByTimeAsync(4000))
  expect(document.body.textContent).not.toContain('sem acesso')

  await press('Janelas')
  await press('Corrida')
  expect(quality()).toContain('1080p · 60 fps')
  await press('Notícias')
  expect(quality()).toContain('1080p · 60 fps')
  await press('Telas')
  await press('Tela 1')
  expect(quality()).toContain('1080p · 30 fps')
  await press('720p · 30')
  await press('Janelas')
  await press('Corrida')
  getSources.mockResolvedValueOnce(sources.slice(0, 1))
  await act(async () => vi.advanceTimersByTimeAsync(4000))
  await press('Compartilhar')
  expect(share).not.toHaveBeenCalled()
  await act(async () => vi.advanceTimersByTimeAsync(4000))
  const other = document.querySelectorAll('.screen-picker-grid button')[1]!
  await act(async () => void other.dispatchEvent(new MouseEvent('dblclick', { bubbles: true })))
  expect(share).not.toHaveBeenCalled()
  await press('Compartilhar')
  expect(share).toHaveBeenCalledWith('g', true, '720p30', false)
})

test.each([
  [null, '1080p60', null],
  ['720p30', '720p30', '720p30'],
])(
  'with %s chosen before, a game goes out at %s, and %s stays the choice',
  async (before, quality, after) => {
    localStorage.clear()
    if (before) localStorage.setItem('kiv.screenQuality', before)
    vi.stubGlobal('talvio', { screen: { getSources: async () => [source('g', 'Corrida Maluca', 'window')] } })
    const share = vi.spyOn(callEngine, 'startScreenShare').mockResolvedValue(undefined)
    await render(<ScreenPicker />)
    await press('Janelas')
    await press('Corrida')
    await press('Compartilhar')
    expect(share).toHaveBeenLastCalledWith('g', true, quality, false)
    expect(localStorage.getItem('kiv.screenQuality')).toBe(after)
  },
)

test('a share that is called off while it begins is never seen', async () => {
  vi.stubGlobal('talvio', { screen: { getSources: async () => [source('s', 'Tela 1', 'screen')] } })
  vi.spyOn(callEngine, 'startScreenShare').mockReturnValue(new Promise(() => {}))
  const stop = vi.spyOn(callEngine, 'stopScreenShare').mockResolvedValue(undefined)
  await render(<ScreenPicker />)
  await press('Tela 1')
  await press('Compartilhar')
  expect(stop).not.toHaveBeenCalled()
  await press('Cancelar')
  expect(stop).toHaveBeenCalledOnce()
})
