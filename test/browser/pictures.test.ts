import { afterAll, expect, test } from 'vitest'
import type * as Pick from '../../renderer/core/ui/controls/pick-image.ts'
import { openModules } from './modules.ts'

const { run, close } = await openModules()
afterAll(close)

test('a chosen portrait becomes small, unless it moves', async () => {
  const seen = await run(['core/ui/controls/pick-image.ts'], async ({ shrinkPicture }: typeof Pick) => {
    const canvas = new OffscreenCanvas(2048, 1024)
    canvas.getContext('2d')!.fillRect(0, 0, 9, 9)
    const photo = new File([await canvas.convertToBlob()], 'eu.png')
    const gif = await (
      await fetch('data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7')
    ).blob()
    const small = await shrinkPicture(photo)
    const { width, height } = await createImageBitmap(small)
    const moving = await shrinkPicture(new File([gif], 'danca.gif'))
    return [small.name, small.type, width, height, moving.name]
  })
  expect(seen).toEqual(['eu.webp', 'image/webp', 512, 256, 'danca.gif'])
})

test('a photo that no window would show goes out as large as can be shown', async () => {
  const seen = await run(['core/ui/controls/pick-image.ts'], async ({ makeBearable }: typeof Pick) => {
    const canvas = new OffscreenCanvas(8000, 4000)
    canvas.getContext('2d')!.fillRect(0, 0, 9, 9)
    const options = { type: 'image/jpeg' }
    const photo = new File([await canvas.convertToBlob(options)], 'praia.jpg', options)
    const { width, height } = await createImageBitmap(await makeBearable(photo))
    return [width, height]
  })
  expect(seen).toEqual([7071, 3535])
})
