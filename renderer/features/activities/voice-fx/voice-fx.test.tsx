import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { callEngine, voiceFxActions } from '#features/call/index.ts'
import { buttons, click, press, render, settle, type } from '../../../../test/dom.tsx'
import './register.ts'
import { VoiceFxButton } from './voice-fx-button.tsx'

test('button and dialog tell the effect that is on, and closing ends the test of the own voice', async () => {
  const hearFx = vi.spyOn(callEngine, 'hearFx').mockResolvedValue(true)
  useCall.setState({ channelId: '5', status: 'connected' })
  await render(
    <>
      <VoiceFxButton />
      <ModalHost />
    </>,
  )
  const told = () => [buttons()[0], document.querySelector('.voice-fx-row b')?.textContent]
  await click('Efeitos de voz (desligado)')
  await settle()
  await click('Gigante')
  await act(async () => voiceFxActions.setBlock(true))
  expect(told()).toEqual(['Efeitos de voz (desligado)', 'Bloqueado: sua voz normal'])
  await act(async () => voiceFxActions.setBlock(false))
  expect(told()).toEqual(['Efeito de voz ligado: Gigante', 'Ligado: Gigante'])
  await type('.slider', '3')
  expect(told()[1]).toBe('Ligado: Personalizado')
  await type('.voice-fx-save input', 'Meu')
  await click('Salvar (0/3)')
  expect(told()[1]).toBe('Ligado: Meu')
  await click('Meu')
  expect(told()[1]).toBe('Desligado: sua voz normal')

  await click('Me ouvir')
  await press('Escape')
  expect(hearFx.mock.calls).toEqual([[true], [false]])
})
