/*
 * Tests the shared board with two people, through its routes and the events they receive. The
 * limits on strokes are tested on addChunk directly, where a full board is quick to build.
 */
import { expect, onTestFinished, test } from 'vitest'
import { STROKE_LIMITS } from '#shared/call-games/drawing.ts'
import type { TestClient } from '../test-client.ts'
import { addChunk } from './board.ts'
import { openCall } from './test-call.ts'

const chunk = { id: 'a', c: '#ffffff', w: 7, p: [1, 2] }

/** Ana owns a board that Bruno is on too. */
async function openBoard() {
  const { ana, bruno, channelId, close } = await openCall('Sala', 'ana', 'bruno')
  onTestFinished(close)
  const ask = (who: TestClient, suffix: string, body?: object, method = 'POST') =>
    who.call(method, `/board/${channelId}${suffix}`, body)
  // The order matters: Ana opens first and so becomes the owner, and Bruno is next in line when
  // she leaves.
  for (const who of [ana, bruno]) {
    await ask(who, '/open')
    await who.next('BOARD')
  }
  const strokesOf = async (who: TestClient) => (await ask(who, '', undefined, 'GET')).body.board.strokes
  return { ana, bruno, ask, strokesOf }
}

test("pieces reach the others and join up; the owner's eraser takes everybody's ink", async () => {
  const { ana, bruno, ask, strokesOf } = await openBoard()
  // Bruno sends an a of his own, yet his stored stroke lacks it: that mark is for the owner's
  // eraser.
  await ask(bruno, '/draw', { ...chunk, e: true, a: true })
  await ask(bruno, '/draw', { ...chunk, p: [3, 4] })
  // The id is the same as Bruno's, but strokes are told apart by author too, so this begins a new
  // one.
  await ask(ana, '/draw', { ...chunk, e: true })
  const hers = { ...chunk, u: ana.id, e: true, a: true }
  expect((await bruno.next('BOARD')).s).toEqual(hers)
  expect(await strokesOf(ana)).toEqual([{ ...chunk, u: bruno.id, e: true, p: [1, 2, 3, 4] }, hers])

  expect((await ask(bruno, '/clear', { userId: ana.id })).status).toBe(403)
  // Without a userId, somebody who is not the owner clears just their own strokes.
  await ask(bruno, '/clear')
  expect(await strokesOf(ana)).toEqual([hers])
})

test('who is blocked sees their strokes alone and draws no more, until the board is theirs', async () => {
  const { ana, bruno, ask, strokesOf } = await openBoard()
  await ask(bruno, '/draw', chunk)
  expect((await ask(bruno, '/block', { userId: ana.id, blocked: true }, 'PUT')).status).toBe(403)
  await ask(ana, '/block', { userId: bruno.id, blocked: true }, 'PUT')
  expect((await bruno.next('BOARD')).board).toMatchObject({ blocked: [bruno.id], strokes: [chunk] })
  expect(await strokesOf(ana)).toEqual([])
  expect((await ask(bruno, '/draw', chunk)).status).toBe(403)
  // Ana's leaving makes Bruno the owner, which must also lift his block.
  await ask(ana, '', undefined, 'DELETE')
  expect((await bruno.next('BOARD')).board).toMatchObject({ ownerId: bruno.id, blocked: [] })
})

test('a full board still continues its strokes, up to their length', () => {
  const strokes = Array.from({ length: STROKE_LIMITS.STROKES_MAX }, (_, at) => ({
    ...chunk,
    p: [1, 2],
    u: `${at}`,
  }))
  expect(addChunk(strokes, { ...chunk, u: 'new' })).toBe(false)
  // The stroke holds two numbers already, so this piece fills it exactly to the limit, and the
  // next one no longer fits.
  expect(addChunk(strokes, { ...chunk, u: '0', p: Array(STROKE_LIMITS.NUMS_PER_STROKE - 2).fill(0) })).toBe(
    true,
  )
  expect(addChunk(strokes, { ...chunk, u: '0' })).toBe(false)
})
