interface ImageFacts {
  type: string
  width: number
  height: number
}

/** Type and size of a PNG, JPEG, GIF or WebP file, read from its bytes: names and declared types may lie. */
export function readImage(bytes: Uint8Array): ImageFacts | undefined {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length)
  const starts = (text: string, at = 0) => file.toString('latin1', at, at + text.length) === text
  try {
    if (starts('\x89PNG'))
      return { type: 'image/png', width: file.readUInt32BE(16), height: file.readUInt32BE(20) }
    if (starts('GIF8'))
      return { type: 'image/gif', width: file.readUInt16LE(6), height: file.readUInt16LE(8) }
    if (starts('\xff\xd8')) return readJpeg(file)
    if (starts('RIFF') && starts('WEBP', 8)) return readWebp(file)
  } catch {
    // Cut off in the middle: no picture.
  }
  return undefined
}

/** A photo's tag that tells how to turn it, in both byte orders. From 5 on it is shown standing on its side. */
const TURN = /(?:1201030001000000|011200030000000100)0(\d)/

function readJpeg(file: Buffer): ImageFacts | undefined {
  let at = 2
  let isOnSide = false
  while (at < file.length) {
    const marker = file[at + 1]
    const end = at + 2 + file.readUInt16BE(at + 2)
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)
    if (isFrame) {
      const sides = [file.readUInt16BE(at + 7), file.readUInt16BE(at + 5)]
      const [width, height] = isOnSide ? sides.reverse() : sides
      return { type: 'image/jpeg', width, height }
    }
    if (marker === 0xe1) isOnSide ||= Number(TURN.exec(file.toString('hex', at, end))?.[1]) >= 5
    at = end
  }
  return undefined
}

function readWebp(file: Buffer): ImageFacts | undefined {
  const type = 'image/webp'
  const kind = file.toString('latin1', 12, 16)
  if (kind === 'VP8X') return { type, width: file.readUIntLE(24, 3) + 1, height: file.readUIntLE(27, 3) + 1 }
  if (kind === 'VP8 ') {
    return { type, width: file.readUInt16LE(26) & 0x3fff, height: file.readUInt16LE(28) & 0x3fff }
  }
  if (kind !== 'VP8L') return undefined
  const bits = file.readUInt32LE(21)
  return { type, width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 }
}
