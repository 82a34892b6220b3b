import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { callEngine } from '#features/call/index.ts'
import { click, render } from '../../../test/dom.tsx'
import { onCallActs } from './call-acts/store.ts'
import { MusicGuest } from './music/music-guest.tsx'
import { setMusicPresence } from './music/store.ts'
import { PersonMarks } from './person-marks.tsx'

test('marks tell what somebody does in the call and on the games site', async () => {
  onCallActs({ channelId: '12', board: ['2'], karaoke: ['2'] })
  const page = await render(<PersonMarks userId="2" channelId="12" />)
  const labels = () => [...page.querySelectorAll('[role=img]')].map((mark) => mark.getAttribute('aria-label'))
  const plays = (game: string) =>
    act(async () =>
      useEntities
        .getState()
        .setPresence({ userId: '2', status: 'online', activity: { type: 'vortil', game, channelId: null } }),
    )
  await plays('xadrez')
  expect(labels()).toEqual(['Em atividade: no Quadro, no Bramblo Karaoke', 'Jogando Xadrez no Vortil'])
  await plays('a game of tomorrow')
  expect(labels()[1]).toBe('No Vortil (escolhendo o jogo)')
})

test('the music stands among the people of its call and leads there', async () => {
  const tell = (playing: boolean, away: boolean, active = true) =>
    act(async () => setMusicPresence({ channelId: '12', active, playing, away }))
  const page = await render(<MusicGuest channelId="12" serverId="9" />)
  expect(page.textContent).toBe('')
  await tell(false, true)
  expect(page.textContent).toContain('Ausente')
  await tell(true, true)
  expect(page.textContent).toContain('Ativo')
  const join = vi.spyOn(callEngine, 'join').mockImplementation(async (channelId) => {
    useCall.setState({ channelId, status: 'connected', pipHidden: true })
  })
  vi.spyOn(api, 'post').mockResolvedValue({ channelId: '12', active: true, queue: [] })
  await click('Bramblo Music, abrir atividade na chamada')
  expect(join).toHaveBeenCalledWith('12', '9')
  expect(useCall.getState().pipHidden).toBe(false)
  await tell(false, false, false)
  expect(page.textContent).toBe('')
})
