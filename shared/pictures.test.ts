import { expect, test } from 'vitest'
import { isMoving } from './pictures.ts'

const chunk = (type: string, length: number) =>
  `\0\0\0${String.fromCharCode(length)}${type}${'x'.repeat(length + 4)}`
const PNG = '\x89PNG\r\n\x1a\n'
const webp = (flags: number) => `RIFF....WEBPVP8X\x0a\0\0\0${String.fromCharCode(flags)}`

test.each([
  ['a GIF', 'GIF89a', true],
  [
    'a PNG with frames',
    PNG + chunk('IHDR', 13) + chunk('tEXt', 200) + chunk('acTL', 8) + chunk('IDAT', 5),
    true,
  ],
  [
    'a still PNG that only speaks of them',
    PNG + chunk('IHDR', 13) + chunk('IDAT', 5) + chunk('acTL', 8),
    false,
  ],
  ['a PNG without an end', PNG + chunk('IHDR', 13), false],
  ['a WebP with frames', webp(0x12), true],
  ['a still WebP', webp(0x10), false],
  ['a photo', '\xff\xd8\xff\xe0', false],
])('%s moves: %s', (_what, file, moves) => {
  expect(isMoving(Buffer.from(file, 'latin1'))).toBe(moves)
})
