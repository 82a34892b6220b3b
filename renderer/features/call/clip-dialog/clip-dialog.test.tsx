import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { hasUnsavedForm } from '#core/ui/controls/use-draft.ts'
import { render } from '../../../../test/dom.tsx'
import { callEngine } from '../door.ts'
import { callClipFileName } from './clip-file-name.ts'
import { ClipModal } from './clip-modal.tsx'

test.each([
  ['Sala de Música 2!', 'clipe-Sala-de-Musica-2-2027-03-07_09-05-03.mp4'],
  ['🎉', 'clipe-call-2027-03-07_09-05-03.mp4'],
])('a clip of the channel %s is named %s', (name, file) => {
  useEntities.setState({ channels: { c: { id: 'c', name } as never } })
  useCall.setState({ channelId: 'c' })
  expect(callClipFileName(new Date(2027, 2, 7, 9, 5, 3))).toBe(file)
})

let tellDownload: (url: string, outcome: string) => void
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('talvio', { onDownload: (tell: typeof tellDownload) => void (tellDownload = tell) })
  vi.spyOn(callEngine, 'makeClip').mockResolvedValue({
    blob: new Blob(['x']),
    seconds: 60,
    mime: 'video/mp4',
  })
})

test('a clip counts as saved once its file is written', async () => {
  await render(<ClipModal />)
  await act(async () => vi.advanceTimersByTimeAsync(700))
  const link = document.querySelector<HTMLAnchorElement>('.modal a')!
  link.addEventListener('click', (event) => event.preventDefault())
  const after = async (outcome: string) => {
    await act(async () => link.click())
    await act(async () => tellDownload(link.href, outcome))
    return link.textContent
  }
  expect([await after('cancelled'), await after('interrupted')]).toEqual(['Salvar no PC', 'Salvar no PC'])
  expect(await after('completed')).toBe('Salvar de novo')
})

test('a clip that could not be sent can be sent again', async () => {
  const send = vi.spyOn(callEngine, 'shareClip').mockRejectedValueOnce(new Error('Sem conexão'))
  send.mockResolvedValue(undefined)
  useCall.setState({ status: 'connected' })
  await render(<ClipModal />)
  const text = () => document.querySelector('.modal')!.textContent
  expect(text()).toContain('Montando seu clipe…')
  await act(async () => vi.advanceTimersByTimeAsync(700))
  expect(text()).toContain('60 s · 1 byte · MP4 · fica só no seu computador')
  const press = () => act(async () => document.querySelector<HTMLElement>('.modal .btn.secondary')!.click())
  await press()
  expect(text()).toContain('Mandar para a call')
  expect(hasUnsavedForm(undefined)).toBe(true)
  await press()
  expect(text()).toContain('Enviado para a call')
  expect(hasUnsavedForm(undefined)).toBe(false)
})
