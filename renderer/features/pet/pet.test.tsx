import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import * as cues from '#core/sound/play-cue.ts'
import { toasts } from '../../../test/dom.tsx'
import { testPet } from '../../../test/pets.ts'
import { challenge, useBattle } from './battles/challenge.ts'
import { onPetMail, watchMailUnread } from './mail/store.ts'
import { polaroidWidth } from './polaroid/polaroid-viewer.tsx'
import { usePet } from './state/store.ts'

test('a challenge waits for a minute', async () => {
  vi.useFakeTimers()
  const post = vi.spyOn(api, 'post').mockResolvedValue({ id: '7' })
  await challenge('2', 'Bruno')
  expect(post).toHaveBeenCalledWith('/battle/invite', { targetId: '2' })
  expect(toasts()).toEqual(['Desafio de batalha enviado para Bruno. Ele tem 1 minuto para aceitar.'])
  vi.advanceTimersByTime(59_999)
  expect(useBattle.getState().waiting).toEqual({ inviteId: '7', name: 'Bruno' })
  vi.advanceTimersByTime(1)
  expect(useBattle.getState().waiting).toBeNull()
})

test('only letters that come while the program runs are heard', () => {
  const sound = vi.spyOn(cues, 'playMailSound').mockImplementation(() => {})
  watchMailUnread()
  onPetMail({ unread: 4 })
  usePet.setState({ pet: testPet({ mailUnread: 2 }) })
  expect(sound).not.toHaveBeenCalled()
  onPetMail({ unread: 3, subject: 'Saudades', sender: 'Vó' })
  onPetMail({ unread: 1 })
  expect(sound).toHaveBeenCalledTimes(1)
  expect(toasts().at(-1)).toBe('Chegou carta nos Correios: Saudades (Vó)')
})

test.each([
  [1920, 1080, 1017],
  [3840, 2160, 1100],
  [940, 900, 808],
])('in a window of %i × %i the photo is %i wide', (width, height, size) => {
  expect(polaroidWidth(width, height)).toBe(size)
})
