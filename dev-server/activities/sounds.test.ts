import { afterAll, beforeAll, expect, test } from 'vitest'
import { encodeWav } from '#shared/wav.ts'
import { channelNamed } from '../test-client.ts'
import { openCall } from './test-call.ts'

let call: Awaited<ReturnType<typeof openCall>>
let path: string
beforeAll(async () => {
  call = await openCall('Sala', 'ana', 'bruno')
  path = `/servers/${channelNamed(call.server, 'Sala').serverId}/sounds`
})
afterAll(() => call.close())

const silence = (seconds: number) => encodeWav(new Float32Array(seconds * 8000), 8000)

/** Its header claims twice as many bytes a second. */
function lying(): Uint8Array<ArrayBuffer> {
  const bytes = silence(8)
  new DataView(bytes.buffer).setUint32(28, 32_000, true)
  return bytes
}

function upload(bytes: Uint8Array<ArrayBuffer> | string) {
  const form = new FormData()
  form.append('file', new Blob([bytes]), 'efeito.wav')
  return call.bruno.call('POST', `${path}?name=Ai&emoji=🎺&volume=50`, form)
}

test.each([
  ['no sound', 'RIFF is how this text begins, and it holds the word data'],
  ['empty', silence(0)],
  ['too long', silence(5.125)],
  ['longer than it says', lying()],
])('a file that is %s is refused', async (_what, bytes) => {
  expect((await upload(bytes)).status).toBe(400)
})

test('a sound is dropped by the call into the call, and deleted only by its creator or a manager', async () => {
  const { ana, bruno, caio, channelId } = call
  const { id } = (await upload(silence(5))).body
  await caio.next('SOUNDS_CHANGED')
  expect((await caio.call('POST', `${path}/${id}/play`)).status).toBe(409)
  await ana.call('POST', `${path}/${id}/play`)
  expect(await bruno.next('SOUND_PLAY')).toMatchObject({
    channelId,
    soundId: id,
    userId: ana.id,
    emoji: '🎺',
    volume: 50,
  })
  call.server.data.voice.get(ana.id)!.serverMute = true
  expect((await ana.call('POST', `${path}/${id}/play`)).status).toBe(403)
  expect((await caio.call('DELETE', `${path}/${id}`)).status).toBe(403)
  await ana.call('DELETE', `${path}/${id}`)
  expect((await bruno.call('GET', `${path}/${id}/file`)).status).toBe(404)
})
