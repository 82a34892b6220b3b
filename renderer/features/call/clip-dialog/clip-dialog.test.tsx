import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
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

test('a clip that could not be sent can be sent again', async () => {
  vi.useFakeTimers()
  vi.spyOn(callEngine, 'makeClip').mockResolvedValue({
    blob: new Blob(['x']),
    seconds: 60,
    mime: 'video/mp4',
  })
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
  await press()
  expect(text()).toContain('Enviado para a call')
})
