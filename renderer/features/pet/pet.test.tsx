import { expect, test, vi } from 'vitest'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import * as cues from '#core/sound/play-cue.ts'
import { toasts } from '../../../test/dom.tsx'
import { testPet } from '../../../test/pets.ts'
import { useBattle } from './battles/store.ts'
import { onPetMail, watchMailUnread } from './mail/store.ts'
import { polaroidWidth } from './polaroid/polaroid-viewer.tsx'
import { usePet } from './state/store.ts'
import { usePetSocial } from './visits/store.ts'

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

test('a pet, a balance or a battle that can’t be read is left out: every screen shows one of them', async () => {
  vi.stubGlobal('talvio', { onBackground: () => {} })
  await import('./register.ts')
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const pet = testPet()
  usePet.setState({ pet })
  for (const name of ['PET_SYNC', 'PET_COINS', 'PET_CHIPS', 'PET_SOCIAL']) dispatchGatewayEvent(name, {})
  dispatchGatewayEvent('PET_BATTLE', { kind: 'update', view: {}, events: [] })
  const shown = [usePet.getState().pet, usePetSocial.getState().lastSocial, useBattle.getState().view]
  expect(shown).toEqual([pet, null, null])
})

test.each([
  [1920, 1080, 1017],
  [3840, 2160, 1100],
  [940, 900, 808],
])('in a window of %i × %i the photo is %i wide', (width, height, size) => {
  expect(polaroidWidth(width, height)).toBe(size)
})
