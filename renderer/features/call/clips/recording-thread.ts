import type { Clip, Needs } from './recording.ts'

export type Order =
  | { start: true }
  | { pace: number }
  | { app: ReadableStream<VideoFrame> }
  | { picture: VideoFrame }
  | { sound: ReadableStream<AudioData> }
  | { makeClip: true }
export type Answer =
  | { started: { width: number; height: number } }
  | { failed: string }
  | { draw: true }
  | { look: Parameters<Needs['look']>[0] }
  | { clip: Clip }
  | { noClip: string }

interface Waiting {
  resolve: (clip: Clip) => void
  reject: (error: Error) => void
}

/** The recording in its own thread. */
export class RecordingThread {
  private readonly worker = new Worker(new URL('./recording.worker.ts', import.meta.url), { type: 'module' })
  private readonly clips: Waiting[] = []

  /** Answers the size of the pictures to draw. Rejects where the computer can't record. */
  start(needs: Needs): Promise<{ width: number; height: number }> {
    return new Promise((resolve, reject) => {
      this.worker.onerror = ({ message }) => reject(new Error(message || 'O gravador não abriu'))
      this.worker.onmessage = ({ data }: MessageEvent<Answer>) => {
        if ('draw' in data) needs.draw()
        else if ('look' in data) needs.look(data.look)
        else if ('started' in data) resolve(data.started)
        else if ('failed' in data) reject(new Error(data.failed))
        else if ('clip' in data) this.clips.shift()?.resolve(data.clip)
        else this.clips.shift()?.reject(new Error(data.noClip))
      }
      this.tell({ start: true })
    })
  }

  private tell(order: Order, transferred?: Transferable): void {
    this.worker.postMessage(order, transferred ? [transferred] : [])
  }

  /** Looks for something new only every so many milliseconds. */
  setPace = (pace: number) => this.tell({ pace })
  setApp = (app: ReadableStream<VideoFrame>) => this.tell({ app }, app)
  setPicture = (picture: VideoFrame) => this.tell({ picture }, picture)
  setSound = (sound: ReadableStream<AudioData>) => this.tell({ sound }, sound)

  makeClip = (): Promise<Clip> =>
    new Promise((resolve, reject) => {
      this.clips.push({ resolve, reject })
      this.tell({ makeClip: true })
    })

  close(): void {
    this.worker.terminate()
    for (const { reject } of this.clips) reject(new Error('O gravador de clipes não está ativo'))
  }
}
