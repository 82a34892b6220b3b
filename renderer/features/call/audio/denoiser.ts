import worklet from '@sapphi-red/web-noise-suppressor/rnnoiseWorklet.js?url'
import plainModel from '@sapphi-red/web-noise-suppressor/rnnoise.wasm?url'
import simdModel from '@sapphi-red/web-noise-suppressor/rnnoise_simd.wasm?url'

export interface Denoiser {
  node: AudioNode
  close: () => void
}

/** How long the denoiser holds the voice back, measured. */
export const DENOISER_DELAY_S = 992 / 48_000

let model: Promise<ArrayBuffer> | null = null

async function fetchModel(): Promise<ArrayBuffer> {
  const { loadRnnoise } = await import('@sapphi-red/web-noise-suppressor')
  const binary = await loadRnnoise({ url: plainModel, simdUrl: simdModel })
  // The worklet doesn't tell when its model fails, it just stays silent.
  await WebAssembly.compile(binary)
  return binary
}

/** Rejects where the denoiser can't run; the next attempt then loads its model again. */
export async function createDenoiser(context: AudioContext): Promise<Denoiser> {
  model ??= fetchModel().catch((error) => {
    model = null
    throw error
  })
  const [{ RnnoiseWorkletNode }, wasmBinary] = await Promise.all([
    import('@sapphi-red/web-noise-suppressor'),
    model,
    context.audioWorklet.addModule(worklet),
  ])
  const node = new RnnoiseWorkletNode(context, { maxChannels: 1, wasmBinary })
  return { node, close: () => node.destroy() }
}
