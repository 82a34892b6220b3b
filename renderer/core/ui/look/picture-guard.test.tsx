import { expect, test, vi } from 'vitest'
import { settle } from '../../../../test/dom.tsx'
import './picture-guard.ts'

test.each([
  ['a small animation', 1000, 'GIF8', true],
  ['a large photo', 4000, '\xff\xd8', true],
  ['a large animation', 4000, 'GIF8', false],
  ['a picture of a gigabyte', 15_000, '\x89PNG', false],
])('%s', async (name, side, file, isShown) => {
  vi.stubGlobal('fetch', async () => new Response(Buffer.from(file, 'latin1')))
  const broken = vi.fn()
  const image = document.createElement('img')
  Object.defineProperties(image, { naturalWidth: { value: side }, naturalHeight: { value: side } })
  image.addEventListener('error', broken)
  image.src = `https://api.test/${name}`
  document.body.append(image)
  image.dispatchEvent(new Event('load'))
  await settle()
  expect([image.hasAttribute('src'), image.style.visibility, broken.mock.calls.length]).toEqual(
    isShown ? [true, '', 0] : [false, 'hidden', 1],
  )
})
