import { ARRAY_KEYS, type AnimalData } from './animal-data.ts'

/** "PANM". */
const MAGIC = [80, 65, 78, 77]
const VERSION = 1
/** Magic bytes, version and the header's length. */
const PREAMBLE = 12

const TYPED_ARRAYS = {
  Float32Array,
  Uint32Array,
  Uint16Array,
  Int16Array,
  Uint8Array,
  Int8Array,
  Int32Array,
}

interface StoredArray {
  key: string
  type: keyof typeof TYPED_ARRAYS
  length: number
  /** Bytes from the start of the arrays. */
  offset: number
}

/** Arrays can be used where they lie only if they begin at a multiple of their elements' size. */
const aligned = (bytes: number) => Math.ceil(bytes / 8) * 8

/** Turns an animal into the bytes of a `.animal` file, from which it comes back without being built. */
export function writeBake(data: AnimalData): ArrayBuffer {
  let size = 0
  const arrays = ARRAY_KEYS.map((key): StoredArray => {
    const array = data[key]
    if (!array) throw new Error(`procedural-animals: the record lacks its array ${key}`)
    const offset = size
    size += aligned(array.byteLength)
    return { key, type: array.constructor.name as StoredArray['type'], length: array.length, offset }
  })
  const plain = Object.entries(data).filter(([key]) => !(ARRAY_KEYS as readonly string[]).includes(key))
  const text = new TextEncoder().encode(JSON.stringify({ ...Object.fromEntries(plain), arrays }))
  const headerSize = aligned(text.length)
  const start = aligned(PREAMBLE + headerSize)

  const file = new ArrayBuffer(start + size)
  const bytes = new Uint8Array(file)
  const view = new DataView(file)
  bytes.set(MAGIC)
  view.setUint32(4, VERSION, true)
  view.setUint32(8, headerSize, true)
  bytes.fill(32, PREAMBLE, PREAMBLE + headerSize)
  bytes.set(text, PREAMBLE)
  for (const [at, key] of ARRAY_KEYS.entries()) {
    const { buffer, byteOffset, byteLength } = data[key]
    bytes.set(new Uint8Array(buffer, byteOffset, byteLength), start + arrays[at].offset)
  }
  return file
}

/** The animal's arrays stay where they lie in the file. */
export function readBake(file: ArrayBuffer): AnimalData {
  const magic = new Uint8Array(file).subarray(0, MAGIC.length)
  if (String(magic) !== String(MAGIC)) throw new Error('not a .animal file')
  if (file.byteLength < PREAMBLE) throw new Error(DAMAGED)
  const view = new DataView(file)
  const version = view.getUint32(4, true)
  if (version !== VERSION) {
    throw new Error(`.animal version ${version} is not supported (expected ${VERSION})`)
  }
  try {
    return readRecord(file, view.getUint32(8, true))
  } catch (cause) {
    throw new Error(DAMAGED, { cause })
  }
}

const DAMAGED = 'the .animal file is damaged or cut off'

function readRecord(file: ArrayBuffer, headerSize: number): AnimalData {
  const text = new TextDecoder().decode(new Uint8Array(file, PREAMBLE, headerSize))
  const { arrays, ...plain } = JSON.parse(text) as AnimalData & { arrays: StoredArray[] }
  const start = aligned(PREAMBLE + headerSize)
  const views = arrays.map(({ key, type, length, offset }) => {
    if (!Object.hasOwn(TYPED_ARRAYS, type)) throw new Error(`unknown array type ${type}`)
    return [key, new TYPED_ARRAYS[type](file, start + offset, length)]
  })
  return { ...plain, ...Object.fromEntries(views) }
}
