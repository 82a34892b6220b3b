/**
 * Sharing through the host's stream engine, a program of its own that captures, encodes and sends the screen. This
 * side starts and stops it, watches whether it lives, and climbs down to gentler settings when it doesn't.
 */
import { api } from '#core/net/api.ts'
import { showToast } from '#core/ui/store.ts'
import type { NativeStreamEvent, NativeStreamOptions } from '#shared/host/bridge.ts'
import { reportStreamDiag } from '../reports/stream-diag.ts'
import {
  nativeConvertSetting,
  nativeEncoderSetting,
  holdOff,
  nativeSoundAvailable,
  preferShader,
  preferSoftware,
  rememberStall,
} from './native-settings.ts'
import { NativeSummary, type NativeStats } from './native-summary.ts'
import { SCREEN_QUALITY } from './presets.ts'
import type { Share } from './share.ts'

type Ready = Extract<NativeStreamEvent, { t: 'ready' }>
type Warning = Extract<NativeStreamEvent, { t: 'warn' }>

/** What the share does next, once the engine has ended or is no use. */
interface Outcome {
  over: () => void
  again: () => void
}

interface Run extends Partial<Outcome> {
  /** None when the engine carries the sound alone. */
  share: Share | null
  signal: AbortSignal
  info: (Omit<Ready, 't'> & { stats: NativeStats | null }) | null
  summary: NativeSummary
  beat: number
  /** What the engine was doing when it last complained of hanging. */
  stage: string
  warnedNoImage: boolean
}

const READY_MS = 15_000
const ALIVE_MS = 6_000
const CHECK_MS = 1_000
const NORMAL_ENDS = ['parado', 'app fechado']
const ENCODER_STAGE = /^(codificador|mft:|amf|recriar|trocar de codificador)/i

let run: Run | null = null
/** The host gives the engine some seconds to let go of everything. */
let stopping: Promise<unknown> = Promise.resolve()

export const nativeActive = (): boolean => Boolean(run?.share)
export const nativeInfo = (): Run['info'] => run?.info ?? null

function stop(): void {
  stopping = talvio.nativeStream.stop().catch(() => {})
}

/** Starts the engine for as long as the signal allows; one that comes up too late is stopped again. */
async function launch(
  options: Omit<NativeStreamOptions, 'url' | 'token' | 'iceServers'>,
  next: Pick<Run, 'share' | 'signal'> & Partial<Outcome>,
): Promise<void> {
  const { signal } = next
  const access = await api.post('/voice/stream-token')
  await stopping
  signal.throwIfAborted()
  const mine: Run = {
    ...next,
    info: null,
    summary: new NativeSummary(),
    beat: Date.now(),
    stage: '',
    warnedNoImage: false,
  }
  run = mine
  signal.addEventListener('abort', () => {
    mine.summary.report(mine.info, 'parado')
    if (run === mine) run = null
    stop()
  })
  await talvio.nativeStream.start({ ...access, ...options })
  if (signal.aborted) stop()
  signal.throwIfAborted()
}

export async function startNative(share: Share, outcome: Outcome): Promise<void> {
  const { sourceId, withAudio, quality, signal } = share
  const { width, height, fps, bitrate } = SCREEN_QUALITY[quality]
  const source = { sourceId, width, height, fps, bitrate, audio: withAudio }
  watch(signal)
  await launch(
    { ...source, encoder: nativeEncoderSetting(), convert: nativeConvertSetting() },
    { share, signal, ...outcome },
  )
}

/** The sound of a share whose picture the page sends; without it the share goes on silently. */
export async function startNativeSound(sourceId: string, signal: AbortSignal): Promise<void> {
  if (!nativeSoundAvailable()) return
  const size = { width: 1280, height: 720, fps: 30, bitrate: 1_000_000 }
  try {
    await launch({ ...size, sourceId, audio: true, video: false }, { share: null, signal })
  } catch (error) {
    if (signal.aborted) return
    run = null
    console.warn('Som da transmissão (modo compatível) não iniciou:', error)
  }
}

/** An engine that says nothing for too long twice in a row has stalled. */
function watch(signal: AbortSignal): void {
  let [heard, silent] = [0, 0]
  const timer = setInterval(() => {
    if (!run?.share || run.signal !== signal) return
    // Counted, not read from the clock: after a sleep the engine needs its time, too.
    silent = run.beat === heard ? silent + CHECK_MS : 0
    heard = run.beat
    if (silent <= (run.info ? ALIVE_MS : READY_MS)) return
    clearInterval(timer)
    stalled(run, `sem sinal do motor há ${Math.round(silent / 1000)}s`)
  }, CHECK_MS)
  signal.addEventListener('abort', () => clearInterval(timer))
}

function stalled({ info, stage, again }: Run, reason: string): void {
  const { backend = 'sem codificador', gpu = '' } = info ?? {}
  reportStreamDiag('nativo_travado', `${backend} · ${gpu} · ${reason}${stage && ` · etapa: ${stage}`}`)
  if (stage.includes('conversão') && nativeConvertSetting() !== 'shader') {
    preferShader()
    showToast('A transmissão pela placa de vídeo travou. Tentando de novo com outra conversão de imagem.')
  } else if (ENCODER_STAGE.test(stage) && nativeEncoderSetting() !== 'software') {
    preferSoftware(gpu)
    const next = 'seguindo com o codificador de software do motor'
    reportStreamDiag('nativo_recuo', `${info?.backend ?? ''} · ${gpu} · etapa: ${stage} · ${next}`)
    showToast('O codificador da placa de vídeo travou. A transmissão continua pelo processador.')
  } else {
    rememberStall()
    holdOff()
    showToast('A transmissão pela placa de vídeo travou neste computador. Passando para o modo compatível.')
  }
  again?.()
}

function warned(on: Run, { code, msg, stage = '', ms = 0, minimized }: Warning): void {
  console.warn('Transmissão nativa:', msg)
  if (code === 'loop_stalled') {
    on.stage = stage
    reportStreamDiag('nativo_laco_parado', `${on.info?.backend ?? ''} · etapa: ${stage || '?'} · ${ms} ms`)
  }
  if (code === 'system') reportStreamDiag('sistema', msg)
  if (code === 'audio_mode') reportStreamDiag(on.share ? 'som_modo' : 'som_modo_basico', msg)
  if (code === 'keyframe_fallback' || code === 'encoder_skipped' || msg.startsWith('codificador trocado'))
    reportStreamDiag('nativo_codificador', msg)
  if (code !== 'no_image' || on.warnedNoImage) return
  on.warnedNoImage = true
  reportStreamDiag('sem_imagem', minimized ? 'janela minimizada' : 'fonte sem imagem')
  showToast(
    minimized
      ? 'A janela que você compartilhou está minimizada: quem assiste vê tela preta até ela voltar.'
      : 'Essa janela não está mandando imagem (jogos em tela cheia exclusiva fazem isso). Coloque o jogo em "janela sem bordas" ou compartilhe a tela inteira.',
  )
}

function ended(on: Run, reason: string): void {
  run = null
  on.summary.report(on.info, reason)
  const normal = NORMAL_ENDS.includes(reason)
  const { share } = on
  if (!share) return normal ? undefined : reportStreamDiag('som_parou', reason)
  if (!on.info && !normal) {
    console.warn('Transmissão nativa não iniciou:', reason)
    reportStreamDiag('nativo_falhou', `${reason} · ${share.sourceId.split(':')[0]}`)
    holdOff()
    showToast('A transmissão pela placa de vídeo não iniciou neste computador. Usando o modo compatível.')
    return on.again?.()
  }
  if (!normal)
    showToast(
      reason.includes('fechada')
        ? 'A transmissão parou: a janela ou tela foi fechada.'
        : `A transmissão parou: ${reason}`,
      'error',
    )
  on.over?.()
}

export function onNativeEvent(event: NativeStreamEvent): void {
  if (!run) return
  switch (event.t) {
    case 'ready': {
      run.beat = Date.now()
      run.info = { ...event, stats: null }
      console.info('Transmissão nativa:', event)
      const { backend, gpu, width, height, fps, convert = 'vp' } = event
      if (width > 0)
        reportStreamDiag(
          'nativo_pronto',
          `${backend} · ${gpu} · ${width}x${height}@${fps} · conversão ${convert}`,
        )
      return
    }
    case 'stats':
      run.beat = Date.now()
      if (run.info) run.info.stats = event
      return run.summary.add(event, run.info?.gpu ?? '')
    case 'warn':
      return warned(run, event)
    case 'stopped':
      return ended(run, event.reason)
    case 'exit':
      return ended(run, `o motor fechou (código ${event.code})`)
  }
}
