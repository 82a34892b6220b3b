/*
 * Builds a whole WAV file in memory: a header of 44 bytes, then each sample as a signed 16-bit
 * integer.
 */
import { clamp } from './numbers.ts'

const HEADER_BYTES = 44

/** A WAV file of one channel and 16 bits, from samples between -1 and 1. */
export function encodeWav(samples: Float32Array, sampleRate: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(HEADER_BYTES + 2 * samples.length)
  const file = new DataView(bytes.buffer)
  const write = (at: number, text: string) =>
    bytes.set(
      Array.from(text, (letter) => letter.charCodeAt(0)),
      at,
    )
  write(0, 'RIFF')
  // The size counts what follows this field, so the first 8 bytes stay out.
  file.setUint32(4, bytes.length - 8, true)
  write(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  // Plain samples, one channel.
  file.setUint16(20, 1, true)
  file.setUint16(22, 1, true)
  file.setUint32(24, sampleRate, true)
  file.setUint32(28, 2 * sampleRate, true)
  file.setUint16(32, 2, true)
  file.setUint16(34, 16, true)
  write(36, 'data')
  file.setUint32(40, 2 * samples.length, true)
  for (let at = 0; at < samples.length; at++) {
    const sample = clamp(samples[at], -1, 1)
    // The two halves scale apart: -1 becomes -32768, but 1 becomes 32767, since 32768 would wrap
    // around to a negative number.
    file.setInt16(HEADER_BYTES + 2 * at, sample * (sample < 0 ? 32768 : 32767), true)
  }
  return bytes
}
