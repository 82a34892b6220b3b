import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { useUi } from '#core/ui/store.ts'
import type { User } from '#shared/protocol/records.ts'
import { click, press, render } from '../../../../test/dom.tsx'
import { callEngine } from '../door.ts'
import { IncomingCallDialog } from './incoming-call.tsx'

test('a ringing call can be refused without a connection, and answered as one likes', async () => {
  const decline = vi.spyOn(api, 'post').mockRejectedValue(new Error('offline'))
  const join = vi.spyOn(callEngine, 'join').mockResolvedValue(undefined)
  const ring = () =>
    act(async () =>
      useCall.setState({
        incomingCall: { channelId: 'd', caller: { id: '2', username: 'rui' } as User, video: true },
      }),
    )
  await render(<IncomingCallDialog />)
  await ring()
  expect(document.querySelector('[role=alertdialog]')!.textContent).toContain('Chamada de vídeo recebida…')
  await click('Recusar')
  expect(document.querySelector('[role=alertdialog]')).toBe(null)
  expect(decline).toHaveBeenCalledWith('/voice/ring/decline', { channelId: 'd' })
  await ring()
  await click('Atender com voz')
  expect(join).toHaveBeenCalledWith('d', null, { video: false })
  expect(useUi.getState().view).toEqual({ kind: 'dm', channelId: 'd' })
})

test('the keyboard reaches a ringing call at once, and comes back from it', async () => {
  await render(
    <>
      <input />
      <IncomingCallDialog />
    </>,
  )
  const field = document.querySelector('input')!
  field.focus()
  await act(async () =>
    useCall.setState({
      incomingCall: { channelId: 'd', caller: { id: '2', username: 'rui' } as User, video: false },
    }),
  )
  expect(document.activeElement).toBe(field)
  const visited = []
  for (let times = 0; times < 4; times++) {
    await press('Tab')
    visited.push(document.activeElement!.getAttribute('aria-label'))
  }
  expect(visited).toEqual(['Recusar', 'Atender com voz', 'Atender com vídeo', null])
  expect(document.activeElement).toBe(field)
})
