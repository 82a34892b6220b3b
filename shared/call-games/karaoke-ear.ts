// The messages between the page and the server's frame that recognises speech. Times are seconds of the song.

/** They travel with `source: 'kiv-app'`. */
export type EarCommand =
  | { cmd: 'load' }
  /** `sr` is the sample rate. */
  | { cmd: 'start'; sr: number; vocab: string[] }
  /** `at` is the time of the first sample. */
  | { cmd: 'audio'; pcm: Float32Array; at: number }
  | { cmd: 'flush' }
  /** Listens to a stretch again, expecting only these words. */
  | { cmd: 'check'; id: number; from: number; to: number; vocab: string[] }
  | { cmd: 'stop' }

export interface HeardWords {
  text: string
  /** Each word `w` with its time `t`. */
  ws: { w: string; t: number }[]
  from: number
  to: number
}

/** They travel with `source: 'kiv-ear'`. */
export type EarEvent =
  | { type: 'loaded' | 'ready' | 'started' }
  | ({ type: 'words' } & Partial<HeardWords>)
  | { type: 'partial'; text?: string }
  /** Each word `w` with its confidence `c`. */
  | { type: 'checked'; id: number; words?: { w: string; c: number }[] }
  | { type: 'error'; msg?: string }
