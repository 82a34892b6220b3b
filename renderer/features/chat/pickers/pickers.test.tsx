import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import type { Gif } from '#shared/protocol/answers.ts'
import { render, type } from '../../../../test/dom.tsx'
import { GifPicker } from './gif-picker.tsx'
import { forgetGifQueries, rememberGifQuery, suggestedGifQueries } from './gif-queries.ts'
import { gifColumns } from './gif-search.ts'
import { forgetStickers, saveSticker, useStickers } from './stickers.ts'

const gif = (id: string, height = 100): Gif => ({ id, url: id, preview: id, title: id, width: 100, height })
const shown = () =>
  [...document.querySelectorAll('.gif-columns button')].map((button) => button.getAttribute('title'))
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  vi.useFakeTimers()
  forgetStickers()
})

test('GIFs: one search for what was typed, and no late answer of an earlier one', async () => {
  const answers: ((items: Gif[]) => void)[] = []
  const get = vi
    .spyOn(api, 'get')
    .mockImplementation(
      () => new Promise((resolve) => answers.push((items) => resolve({ items, page: 2 }))) as never,
    )
  const picked = vi.fn()
  await render(<GifPicker anchor={document.body} initial="gato" onPick={picked} onClose={() => {}} />)
  await pass(0)
  for (const text of ['g', 'ga', 'gato preto ']) await type('.gif-picker input', text)
  await pass(349)
  expect(get).toHaveBeenCalledTimes(1)
  await pass(1)
  expect(get.mock.calls.map(([path]) => path)).toEqual([
    '/gifs?offset=0&q=gato',
    '/gifs?offset=0&q=gato+preto',
  ])
  await act(async () => {
    answers[1]!([gif('a'), gif('b')])
    answers[0]!([gif('velho')])
  })
  expect(shown()).toEqual(['a', 'b'])

  // The next page brings one of them again.
  await act(async () => document.querySelector('.gif-scroll')!.dispatchEvent(new Event('scroll')))
  await act(async () => answers[2]!([gif('b'), gif('c')]))
  expect(new Set(shown())).toEqual(new Set(['a', 'b', 'c']))
  expect(shown()).toHaveLength(3)
  await act(async () => document.querySelector<HTMLElement>('[title=c]')!.click())
  expect([picked.mock.calls, suggestedGifQueries()[0]]).toEqual([[['c']], 'gato preto'])
  // What still shows answers the former text: a click now would send a cat.
  await type('.gif-picker input', 'cão')
  expect(document.querySelector('.gif-columns[inert]')).not.toBeNull()
})

test.each([
  [new ApiError(503, 'OFF', 'A busca está desligada'), 'A busca está desligada'],
  [new ApiError(500, 'X', 'Erro 500'), 'Não deu para buscar GIFs: Erro 500'],
])('a failed search says why', async (error, text) => {
  vi.spyOn(api, 'get').mockRejectedValue(error)
  await render(<GifPicker anchor={document.body} initial="" onPick={() => {}} onClose={() => {}} />)
  await pass(0)
  expect(document.querySelector('.gif-scroll [role=alert]')!.textContent).toContain(text)
})

test('GIFs fill the shorter column', () => {
  const [left, right] = gifColumns([gif('a', 200), gif('b', 50), gif('c', 100), gif('d', 60)])
  expect([left.map(({ id }) => id), right.map(({ id }) => id)]).toEqual([['a'], ['b', 'c', 'd']])
})

test('six recent searches are filled up with others, each once', () => {
  for (const query of ['1', '2', '3', '4', '5', ' OK ', ' ']) rememberGifQuery(query)
  expect(suggestedGifQueries()).toEqual(['ok', '5', '4', '3', '2', '1', 'risada', 'tchau'])
  forgetGifQueries()
  expect(suggestedGifQueries()).toContain('facepalm')
})

test('a saved sticker comes first, once, also when the list was on its way', async () => {
  const sticker = (id: string) => ({ id, width: 9, height: 9 })
  let answer = (_list: unknown) => {}
  const get = vi.spyOn(api, 'get').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  get.mockResolvedValueOnce([sticker('2'), sticker('1')])
  vi.spyOn(api, 'post').mockImplementation(async (path: string) => sticker(path.split('/')[2]!) as never)
  const loading = useStickers.getState().load()
  await saveSticker({ id: '2' })
  answer([sticker('1')])
  await loading
  await saveSticker({ id: '1' })
  expect(useStickers.getState().list.map(({ id }) => id)).toEqual(['1', '2'])
})
