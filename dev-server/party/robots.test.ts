import { afterEach, beforeEach, expect, test } from 'vitest'
import { defaultRobotLook, emptyRobotFace } from '#shared/party/robots.ts'
import { openCall } from '../activities/test-call.ts'
import { charge, purseOf } from '../wallet/wallet.ts'

let demo: Awaited<ReturnType<typeof openCall>>
beforeEach(async () => void (demo = await openCall('Sala', 'caio')))
afterEach(() => demo.close())

test('the drawn face is paid for once, and not with too few coins', async () => {
  const { app, bruno, caio } = demo
  const before = purseOf(app, bruno.id)!.coins
  for (let times = 0; times < 2; times++) await bruno.call('POST', '/robots/@me/draw', {})
  expect(purseOf(app, bruno.id)!.coins).toBe(before - 500)
  charge(app, caio.id, purseOf(app, caio.id)!.coins - 499)
  expect((await caio.call('POST', '/robots/@me/draw', {})).status).toBe(409)
  expect((await caio.call('GET', '/robots/@me')).body).toEqual({ look: null, paid: false, price: 500 })
})

test('others see a drawing only when it is paid and on, and each new one under a new version', async () => {
  const { ana, caio, channelId } = demo
  await caio.call('POST', `/party/${channelId}/open`)
  async function save(draw: string, drawOn = true) {
    await caio.call('PUT', '/robots/@me', { ...defaultRobotLook(caio.id, 0), draw, drawOn })
    const { view } = (await caio.call('GET', `/party/${channelId}`)).body
    return [view.looks[caio.id].d, (await ana.call('GET', `/robots/${caio.id}/draw`)).body.draw]
  }
  const [blank, full] = [emptyRobotFace(), emptyRobotFace().replaceAll('0', 'c')]
  expect(await save(blank)).toEqual([undefined, null])
  await caio.call('POST', '/robots/@me/draw', {})
  expect(await save(blank)).toEqual([1, blank])
  expect(await save(full)).toEqual([2, full])
  expect(await save(full, false)).toEqual([undefined, null])
})
