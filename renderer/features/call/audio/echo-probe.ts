import { LevelMeters, TICK_MS } from './level-meters.ts'

/** Five seconds. */
const ENVELOPE = 100
const MAX_LAG = 25
const ACTIVE = 0.003
const ACTIVE_TICKS = 15

interface EchoPair {
  via: 'tela' | 'microfone'
  from: string
  voice: string
  corr: number
  lagMs: number
}

interface Listened {
  trackId: string
  source: AudioNode
  /** The loudness of each tick, newest last. */
  envelope: number[]
}

/** How alike two lists run, −1 to 1; 0 for short or flat ones. */
export function pearsonCorrelation(a: readonly number[], b: readonly number[]): number {
  const length = Math.min(a.length, b.length)
  if (length < 20) return 0
  let sumA = 0
  let sumB = 0
  for (let at = 0; at < length; at++) {
    sumA += a[at]
    sumB += b[at]
  }
  let both = 0
  let squaresA = 0
  let squaresB = 0
  for (let at = 0; at < length; at++) {
    const fromA = a[at] - sumA / length
    const fromB = b[at] - sumB / length
    both += fromA * fromB
    squaresA += fromA ** 2
    squaresB += fromB ** 2
  }
  return squaresA && squaresB ? both / Math.sqrt(squaresA * squaresB) : 0
}

/** The delay, in ticks, at which the source follows the voice best. */
export function bestLag(
  voice: readonly number[],
  source: readonly number[],
  from: number,
): { corr: number; lag: number } {
  const best = { corr: 0, lag: 0 }
  for (let lag = from; lag <= MAX_LAG; lag++) {
    const corr = pearsonCorrelation(voice.slice(0, ENVELOPE - lag), source.slice(lag))
    if (corr > best.corr) Object.assign(best, { corr, lag })
  }
  return best
}

const isFull = ({ envelope }: Listened) => envelope.length === ENVELOPE
const isActive = (voice: Listened) =>
  isFull(voice) && voice.envelope.filter((value) => value > ACTIVE).length >= ACTIVE_TICKS
const isHeard = (source: Listened) => isFull(source) && Math.max(...source.envelope) >= ACTIVE

/** Looks for a voice of the call that comes back through a watched screen or another microphone. */
export class EchoProbe {
  private readonly listened = new Map<string, Listened>()
  private readonly meters = new LevelMeters(2048, (key, db) => this.hear(key, db))
  private context: AudioContext | null = null

  /** Keys are `tela:<user id>` and `voz:<participant identity>`. */
  sync(tracks: Map<string, MediaStreamTrack>): void {
    for (const [key, { trackId }] of this.listened) if (tracks.get(key)?.id !== trackId) this.drop(key)
    if (![...tracks.keys()].some((key) => key.startsWith('tela:'))) return this.close()
    for (const [key, track] of tracks)
      if (!this.listened.has(key) && track.readyState === 'live') this.listen(key, track)
  }

  private listen(key: string, track: MediaStreamTrack): void {
    // It only measures, and needs no loudspeaker for that.
    this.context ??= new AudioContext({ sinkId: { type: 'none' } } as AudioContextOptions)
    const source = this.context.createMediaStreamSource(new MediaStream([track]))
    const analyser = new AnalyserNode(this.context, { fftSize: 2048 })
    source.connect(analyser)
    this.listened.set(key, { trackId: track.id, source, envelope: [] })
    this.meters.add(key, analyser)
  }

  private drop(key: string): void {
    this.listened.get(key)?.source.disconnect()
    this.listened.delete(key)
    this.meters.remove(key)
  }

  private hear(key: string, db: number): void {
    const { envelope } = this.listened.get(key)!
    envelope.push(10 ** (db / 20))
    if (envelope.length > ENVELOPE) envelope.shift()
  }

  check(me: string): EchoPair[] {
    const named = (prefix: string) =>
      [...this.listened]
        .filter(([key]) => key.startsWith(prefix))
        .map(([key, listened]) => ({ name: key.slice(prefix.length), listened }))
    const voices = named('voz:')
    const mine = voices.filter(({ name }) => name === me)
    const pairs = [
      ...named('tela:').flatMap((source) =>
        voices.map((voice) => ({ via: 'tela' as const, source, voice, from: 0 })),
      ),
      ...mine.flatMap((voice) =>
        voices
          .filter((source) => source !== voice)
          .map((source) => ({ via: 'microfone' as const, source, voice, from: 1 })),
      ),
    ]
    return pairs
      .filter(({ source, voice }) => isHeard(source.listened) && isActive(voice.listened))
      .map(({ via, source, voice, from }) => {
        const { corr, lag } = bestLag(voice.listened.envelope, source.listened.envelope, from)
        return {
          via,
          from: source.name,
          voice: voice.name,
          corr: Math.round(corr * 100) / 100,
          lagMs: lag * TICK_MS,
        }
      })
  }

  close(): void {
    this.listened.clear()
    this.meters.close()
    this.context?.close().catch(() => {})
    this.context = null
  }
}
