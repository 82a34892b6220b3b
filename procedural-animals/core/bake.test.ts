/*
 * One cheetah is built and baked once, and the tests share both record and file. They check that
 * reading gives back the same animal in views on the same buffer, that arrays are padded to usable
 * places, and that unreadable files are turned down with a fitting message. Broken variants are
 * made from copies, so the shared file stays whole.
 */
import { expect, test } from 'vitest'
import { comparable } from '../../test/animals.ts'
import { createAnimal, readBake, writeBake } from '../index.ts'
import { ARRAY_KEYS } from './animal-data.ts'

const { data } = await createAnimal('cheetah', { quality: 'crowd' })
const file = writeBake(data)

test('a baked animal comes back as it was, without being copied or built', async () => {
  const { data: read } = await createAnimal('cheetah', {
    baked: Promise.resolve(file),
    // Building would report progress, so a call here means that the baked file wasn't used.
    onProgress: () => expect.unreachable(),
  })
  expect(comparable(read)).toEqual(comparable(data))
  for (const key of ARRAY_KEYS) expect(read[key].buffer).toBe(file)
})

test('every array begins where its elements may lie', () => {
  const few = Object.fromEntries(ARRAY_KEYS.map((key) => [key, data[key].slice(0, 3)]))
  // Headers of all lengths, and arrays that are parts of larger ones.
  for (const species of ['a', 'ab', 'abc', 'é', 'abcdefgh']) {
    // This view starts 4 bytes into its buffer. Were the whole buffer written, the nines would
    // come back too.
    const pos = new Float32Array([9, 1, 2, 3, 9]).subarray(1, 4)
    const small = writeBake({ ...data, ...few, prims: [], species, pos })
    expect(small.byteLength % 8).toBe(0)
    expect(readBake(small)).toMatchObject({ species, pos: Float32Array.of(1, 2, 3), nrm: few.nrm })
  }
})

const changed = (change: (bytes: Uint8Array) => void) => {
  const copy = file.slice()
  change(new Uint8Array(copy))
  return copy
}

// Byte 4 is the low byte of the little-endian version, and byte 12 the first of the JSON header.
// Ten bytes pass the magic check but are fewer than the 12 of the preamble.
test.each([
  ['nothing', new ArrayBuffer(0), 'not a .animal file'],
  ['a picture', Uint8Array.of(137, 80, 78, 71, 13, 10, 26, 10).buffer, 'not a .animal file'],
  ['a newer file', changed((bytes) => (bytes[4] = 2)), '.animal version 2 is not supported (expected 1)'],
  ['its first bytes', file.slice(0, 10), 'damaged'],
  ['half a header', file.slice(0, 200), 'damaged'],
  ['half the arrays', file.slice(0, file.byteLength / 2), 'damaged'],
  ['a broken header', changed((bytes) => (bytes[12] = 0)), 'damaged'],
])('%s is no animal', async (_, baked, message) => {
  await expect(createAnimal('cheetah', { baked })).rejects.toThrow(message)
})
