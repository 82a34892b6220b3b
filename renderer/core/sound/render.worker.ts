/*
 * Turns each posted job into a rendered cue outside the page's thread and answers under the job's
 * id, with either the sound or the error's text.
 */
import { compileCue } from './compile.ts'
import { renderCue, type RenderedCue } from './render.ts'

export interface RenderJob {
  id: number
  pack: string
  cue: string
  sampleRate: number
}
export interface RenderAnswer {
  id: number
  rendered?: RenderedCue
  error?: string
}

self.addEventListener('message', ({ data }: MessageEvent<RenderJob>) => {
  const { id, pack, cue, sampleRate } = data
  try {
    const rendered = renderCue(compileCue(pack, cue), sampleRate)
    const answer: RenderAnswer = { id, rendered }
    // Moves both channels' buffers instead of copying them; they are detached here afterwards.
    self.postMessage(answer, { transfer: [rendered.left.buffer, rendered.right.buffer] })
  } catch (error) {
    const answer: RenderAnswer = { id, error: String(error) }
    self.postMessage(answer)
  }
})
