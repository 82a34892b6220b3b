import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { useUi } from '#core/ui/store.ts'
import { sendMessage } from '#features/chat/index.ts'
import type { BoardEvent } from '#shared/call-games/activities.ts'
import type { Stroke } from '#shared/call-games/drawing.ts'
import { buttons, click, press, render, settle, toasts } from '../../../../test/dom.tsx'
import { ana, bruno, channel } from '../../../../test/records.ts'
import { drawBlind } from '../../../../test/graphics/blind.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { BoardCanvas } from '../drawing/board-canvas.tsx'
import { compositeBoard, createRenderCache } from '../drawing/composite.ts'
import { exportBoard } from '../drawing/export.ts'
import { useBoardTool } from '../drawing/tools.ts'
import { BoardView } from './board-view.tsx'
import { boardDoc, onBoard, rememberMyStroke, sendBoardStroke, undoBoard } from './client.ts'
import { sendBoardToChat } from './send-to-chat.ts'

vi.mock('../drawing/export.ts', () => ({ exportBoard: vi.fn(async () => new Blob()) }))
vi.mock('#features/chat/index.ts', () => ({ sendMessage: vi.fn(() => true) }))

const stroke = (u: string, id: string) => ({ u, id, c: '#ffffff', w: 7, p: [1, 1] })
const tell = (event: BoardEvent) => onBoard({ channelId: '5', ...event })
const full = (strokes = [stroke(ana.id, 'a'), stroke(bruno.id, 'b')], blocked: string[] = []) =>
  tell({ t: 'full', board: { channelId: '5', serverTime: 1, ownerId: bruno.id, blocked, strokes } })

function onTheBoard() {
  enter({ ownerId: ana.id })
  useCall.setState({ channelId: '5', serverId: '9' })
  full()
}

test('undo skips strokes that are gone, and waits for the drawing before it, also past the end of the call', async () => {
  onTheBoard()
  let drawn = () => {}
  const undone: unknown[] = []
  const asked = answer({
    'POST /board/5/draw': () => new Promise((_, fail) => (drawn = fail)),
    'POST /board/5/undo': (body) => undone.push(body),
  })
  rememberMyStroke('a')
  rememberMyStroke('gone')
  full()
  tell({ t: 'clear', u: bruno.id })
  sendBoardStroke(stroke(ana.id, 'a'))
  undoBoard()
  undoBoard()
  expect(boardDoc.size).toBe(0)
  useCall.setState({ channelId: null })
  await settle()
  expect(asked).toEqual(['POST /board/5/draw'])
  drawn()
  await settle()
  expect(undone).toEqual([{ id: 'a' }])
})

test('over a slow line the pieces of a stroke that wait go out as one, but never past an undo', async () => {
  onTheBoard()
  let arrive = () => {}
  const drawn: unknown[] = []
  answer({
    'POST /board/5/draw': (body) => {
      drawn.push([(body as Stroke).id, (body as Stroke).p])
      return new Promise<void>((done) => (arrive = done))
    },
    'POST /board/5/undo': (body) => void drawn.push(body),
  })
  const draw = (id: string, ...p: number[]) => sendBoardStroke({ ...stroke(ana.id, id), p })
  draw('c', 1, 1)
  await settle()
  draw('c', 2, 2)
  draw('c', 3, 3)
  draw('d', 4, 4)
  rememberMyStroke('c')
  undoBoard()
  draw('d', 5, 5)
  for (let at = 0; at < 4; at++) {
    arrive()
    await settle()
  }
  expect(drawn).toEqual([['c', [1, 1]], ['c', [2, 2, 3, 3]], ['d', [4, 4]], { id: 'c' }, ['d', [5, 5]]])
})

test('the tools follow keys and colours, and go while the user is blocked', async () => {
  onTheBoard()
  const view = await render(<BoardView />)
  await press('e')
  expect(useBoardTool.getState().t).toBe('eraser')
  await click('Vermelho')
  expect(useBoardTool.getState()).toMatchObject({ t: 'pen', c: '#ef4444' })
  await act(async () => full([], [ana.id]))
  expect(buttons()).toEqual(['Pessoas · 1 bloqueado', 'Limpar os meus', 'Fechar', 'Enviar quadro no chat'])
  expect(view.textContent).toContain('bloqueou seus rabiscos')
})

test('the picture goes without blocked ink to a channel that takes it', async () => {
  onTheBoard()
  full(undefined, [ana.id])
  const { upsertChannel } = useEntities.getState()
  upsertChannel(channel('31', { name: 'baladinha', kind: 'baladinha', position: 0 }))
  useUi.setState({ lastChannelByServer: { 9: '31' } })
  await sendBoardToChat()
  upsertChannel(channel('32', { name: 'fotos', position: 1 }))
  await sendBoardToChat()
  expect(toasts()).toEqual([
    'Este servidor não tem um canal de texto para mandar o quadro.',
    'Quadro enviado em #fotos',
  ])
  expect(exportBoard).toHaveBeenCalledWith([stroke(bruno.id, 'b')], 'board')
  expect(sendMessage).toHaveBeenCalledExactlyOnceWith('32', '', [expect.any(File)])
})

test('who pours colour without end does not fill the memory of everybody on the board', () => {
  drawBlind()
  const fills = Array.from({ length: 150 }, (_, at) => ({ ...stroke(bruno.id, `${at}`), k: 'fill' as const }))
  const cache = createRenderCache()
  compositeBoard(document.createElement('canvas'), fills, cache)
  expect(cache.painted.filter(({ fill }) => fill).length).toBeLessThan(20)
})

test('colour that lies there already is not poured again, which would eat into the outlines', async () => {
  const red = { drawImage() {}, getImageData: () => ({ data: Uint8ClampedArray.of(239, 68, 68, 255) }) }
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(red as never)
  const poured: unknown[] = []
  const view = await render(
    <BoardCanvas doc={boardDoc} me={ana.id} canDraw onChunk={({ c }) => poured.push(c)} />,
  )
  const surface = view.querySelector('.board-canvas')!
  for (const c of ['#ef4444', '#0ea5e9']) {
    await act(async () => useBoardTool.setState({ t: 'fill', c }))
    act(() => void surface.dispatchEvent(new PointerEvent('pointerdown', { isPrimary: true, bubbles: true })))
  }
  expect(poured).toEqual(['#0ea5e9'])
})

test('the hand that rests on the glass beside the pen draws nothing', async () => {
  const ended = vi.fn()
  const view = await render(<BoardCanvas doc={boardDoc} me={ana.id} canDraw onDone={ended} />)
  const surface = view.querySelector('.board-canvas')!
  await act(async () => useBoardTool.setState({ t: 'pen' }))
  function send(type: string, pointerType: string, pointerId: number): void {
    const event = new PointerEvent(type, { pointerType, pointerId, isPrimary: true, bubbles: true })
    act(() => void surface.dispatchEvent(event))
  }
  send('pointerdown', 'pen', 1)
  send('pointerdown', 'touch', 2)
  send('pointerup', 'touch', 2)
  expect(ended).not.toHaveBeenCalled()
  send('pointerup', 'pen', 1)
  expect(ended).toHaveBeenCalledOnce()
})
