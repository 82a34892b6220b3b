/**
 * Turns note names into pitches, writes a decaying sine for each at one byte per sample, and puts
 * a 44-byte WAV header before them.
 */
const RATE = 8000
const NOTE_MS = 420
const SCALE = 'C D EF G A B'

/** A whistled tune as a WAV file, from notes such as `G4`, with its loudness for the waveform. */
export function whistle(notes: string) {
  const tune = notes.split(' ').map((note) => {
    // The place in SCALE counts semitones above C, with spaces for the black keys: `G4` gives 7,
    // so 523.25 * 2 ** (7 / 12), about 784 Hz.
    const half = SCALE.indexOf(note[0]) + 12 * (Number(note[1]) - 4)
    return 523.25 * 2 ** (half / 12)
  })
  const length = Math.floor((RATE * NOTE_MS) / 1000)
  const samples = Buffer.alloc(tune.length * length)
  let turn = 0
  const loudness = (at: number) => Math.min(1, at / 400) * Math.exp((-2.2 * at) / length)
  tune.forEach((pitch, index) => {
    for (let at = 0; at < length; at++) {
      // The phase is summed step by step because the pitch wavers by up to 0.4 percent;
      // multiplying that pitch by the elapsed time would bend the tone more and more.
      turn += (2 * Math.PI * pitch * (1 + 0.004 * Math.sin(at / 210))) / RATE
      samples[index * length + at] = 128 + 90 * loudness(at) * Math.sin(turn)
    }
  })
  const header = Buffer.alloc(44)
  header.write('RIFF')
  header.writeUInt32LE(36 + samples.length, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(16, 16)
  header.writeUInt16LE(1, 20)
  header.writeUInt16LE(1, 22)
  header.writeUInt32LE(RATE, 24)
  header.writeUInt32LE(RATE, 28)
  header.writeUInt16LE(1, 32)
  header.writeUInt16LE(8, 34)
  header.write('data', 36)
  header.writeUInt32LE(samples.length, 40)

  // The 200 samples added keep a bar at a note's start off zero: loudness there is about 0.44,
  // stored as 112.
  const bars = Array.from({ length: 48 }, (_, bar) =>
    loudness((((bar * tune.length * length) / 48) % length) + 200),
  )
  return {
    type: 'audio/wav',
    bytes: Buffer.concat([header, samples]),
    voice: {
      ms: tune.length * NOTE_MS,
      wave: Buffer.from(bars.map((bar) => Math.round(255 * bar))).toString('base64url'),
    },
  }
}
