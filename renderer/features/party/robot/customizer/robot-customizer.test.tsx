import { act, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { useUi } from '#core/ui/store.ts'
import { defaultRobotLook, emptyRobotFace, type RobotLook } from '#shared/party/robots.ts'
import { click, press, render, settle, toasts } from '../../../../../test/dom.tsx'
import { answer } from '../../../../../test/signed-in.ts'
import { RobotCustomizer } from './robot-customizer.tsx'

async function open(answers: Parameters<typeof answer>[0]) {
  const saved: RobotLook[] = []
  const asked = answer({ ...answers, 'PUT /robots/@me': (look) => void saved.push(look) })
  const onClose = vi.fn<() => void>()
  await render(<RobotCustomizer me="1" partyColor={2} onClose={onClose} />)
  await settle()
  return { saved, asked, onClose }
}

async function confirm(name: string): Promise<void> {
  await click(name)
  await settle()
}

test('after a failed load, saving keeps the stored drawing or saves nothing', async () => {
  const stored = { ...defaultRobotLook('1', 0), draw: emptyRobotFace().replace('0', '5'), drawOn: true }
  let isDown = true
  const { saved, onClose } = await open({
    'GET /robots/@me': () =>
      isDown ? Promise.reject(new Error('Fora do ar')) : { look: stored, paid: true, price: 500 },
  })
  await click('Uva')
  await confirm('Salvar robô')
  expect(saved).toEqual([])
  expect(toasts()).toContain('Fora do ar')
  expect(onClose).not.toHaveBeenCalled()

  isDown = false
  await confirm('Salvar robô')
  expect(saved).toMatchObject([{ body: 4, draw: stored.draw, drawOn: true }])
  expect(onClose).toHaveBeenCalled()
})

test('a robot is continued after the party that began over it, unless its user gave it up', async () => {
  const look = defaultRobotLook('1', 0)
  const saved: RobotLook[] = []
  answer({
    'GET /robots/@me': () => ({ look, paid: true, price: 500 }),
    'PUT /robots/@me': (sent) => void saved.push(sent),
  })
  function Party() {
    const [isLobby, setLobby] = useState(false)
    return (
      <>
        <button onClick={() => setLobby(!isLobby)}>Lobby</button>
        {isLobby && <RobotCustomizer me="1" partyColor={0} onClose={() => setLobby(false)} />}
      </>
    )
  }
  await render(<Party />)
  await confirm('Lobby')
  await click('Uva')
  await click('Lobby')
  await confirm('Lobby')
  await confirm('Salvar robô')
  await confirm('Lobby')
  await click('Uva')
  await click('Cancelar')
  await confirm('Lobby')
  await confirm('Salvar robô')
  expect(saved).toEqual([{ ...look, body: 4 }, look])
})

test('only an edited robot is asked about', async () => {
  const { onClose } = await open({ 'GET /robots/@me': () => ({ look: null, paid: false, price: 300 }) })
  const asked = () => useUi.getState().modals.map(({ kind }) => kind)
  await press('Escape')
  expect([onClose.mock.calls.length, asked()]).toEqual([1, []])
  await click('Uva')
  await press('Escape')
  expect([onClose.mock.calls.length, asked()]).toEqual([1, ['confirm']])
})

test('the face is paid at the second click, but not by a double click, and the bucket stops at a line', async () => {
  const { saved, asked } = await open({
    'GET /robots/@me': () => ({ look: null, paid: false, price: 300 }),
    'POST /robots/@me/draw': () => undefined,
  })
  await click('Rosto')
  await confirm('300 moedas')
  await click('Confirmar: pagar 300', 0, 2)
  expect(asked).not.toContain('POST /robots/@me/draw')
  await confirm('Confirmar: pagar 300')

  const pad = document.querySelector<HTMLCanvasElement>('.face-pad > canvas')!
  Object.assign(pad, { getBoundingClientRect: () => new DOMRect(0, 0, 48, 32), setPointerCapture() {} })
  const point = (what: string, clientX: number, clientY: number) =>
    act(() => void pad.dispatchEvent(new PointerEvent(`pointer${what}`, { clientX, clientY, bubbles: true })))
  // A quick stroke: the mouse tells little of its way.
  point('down', 1.5, 0.5)
  point('move', 1.5, 20.5)
  point('move', 1.5, 31.5)
  point('up', 1.5, 31.5)
  await click('Balde')
  await click('Amarelo')
  point('down', 20, 20)
  await click('Sortear')
  await confirm('Salvar robô')
  expect(saved).toMatchObject([{ drawOn: true, draw: '01'.padEnd(48, '2').repeat(32) }])
})

test('a face whose payment was answered too late is unlocked, not paid again', async () => {
  let paid = false
  await open({
    'GET /robots/@me': () => ({ look: null, paid, price: 500 }),
    'POST /robots/@me/draw': () => {
      paid = true
      throw networkError()
    },
  })
  await click('Rosto')
  await click('500 moedas')
  await confirm('Confirmar: pagar 500')
  expect(toasts().at(-1)).toBe('Rosto desenhado liberado! Desenhe e salve.')
  expect(document.querySelector('.face-pad')).not.toBeNull()
})
