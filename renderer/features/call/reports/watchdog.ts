/** Watches over the screens that the user watches, since nobody reports a frozen or black picture. */
import { Track } from 'livekit-client'
import { EchoProbe } from '../audio/echo-probe.ts'
import { useBackground } from '../background.ts'
import { getLive, type Connection } from '../engine/live.ts'
import { micTrack } from '../engine/microphone.ts'
import { screenPublication } from '../engine/tiles.ts'
import { watched } from '../engine/watched.ts'
import { screenOwnerId } from '../identity.ts'
import { diagLog } from './diag-log.ts'
import { mediaStats, round, type RemoteVideoStats } from './media-stats.ts'
import { reportStreamDiag } from './stream-diag.ts'

const EVERY_MS = 3_000
const ECHO = 0.6
const ECHO_REPORT_MS = 60_000

interface Watch {
  decoded: number
  freezes: number
  keys: number
  stalled: number
  black: number
}
const watches = new Map<string, Watch>()
let echoProbe: EchoProbe | null = null
const echoHits = new Map<string, number>()
let echoReportedAt = -Infinity

const WIDTH = 32
const HEIGHT = 18
let canvas: CanvasRenderingContext2D | null = null

/** Brightness of a watched screen as it is shown: mean and spread. Null when nothing shows it. */
export function screenLuma(userId: string): [number, number] | null {
  const elements = screenPublication(userId)?.track?.attachedElements ?? []
  const video = elements.find(
    (element): element is HTMLVideoElement => element instanceof HTMLVideoElement && element.videoWidth > 0,
  )
  if (!video) return null
  try {
    if (!canvas) {
      const element = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT })
      canvas = element.getContext('2d', { willReadFrequently: true })!
    }
    canvas.drawImage(video, 0, 0, WIDTH, HEIGHT)
    const { data } = canvas.getImageData(0, 0, WIDTH, HEIGHT)
    let sum = 0
    let squares = 0
    for (let at = 0; at < data.length; at += 4) {
      const luma = 0.2126 * data[at]! + 0.7152 * data[at + 1]! + 0.0722 * data[at + 2]!
      sum += luma
      squares += luma * luma
    }
    const mean = sum / (WIDTH * HEIGHT)
    const deviation = Math.sqrt(Math.max(0, squares / (WIDTH * HEIGHT) - mean * mean))
    return [round(mean, 1), round(deviation, 1)]
  } catch {
    return null
  }
}

function checkScreen(key: string, { stats }: RemoteVideoStats): void {
  const now = stats.find(({ type }) => type === 'inbound-rtp')
  if (!now) return
  const de = key.split(':')[0]!
  const {
    decoded = 0,
    freezes = 0,
    keyframesDecoded: keys = 0,
    received,
    pli,
    nack,
    lost,
    decoder,
    codec,
  } = now
  const before = watches.get(key) ?? { decoded, freezes, keys, stalled: 0, black: 0 }
  const moved = decoded > before.decoded
  const luma = screenLuma(de)
  const dark = luma !== null && luma[0] < 6 && luma[1] < 3
  const watch: Watch = {
    decoded,
    freezes,
    keys,
    stalled: moved ? 0 : before.stalled + 1,
    black: dark && moved ? before.black + 1 : 0,
  }
  watches.set(key, watch)

  const common = { de, luma, pli, nack, perdidos: lost, decoder, codec, res: `${now.w}x${now.h}` }
  diagLog({
    t: 'watch',
    ...common,
    fps: round(Math.max(0, decoded - before.decoded) / (EVERY_MS / 1000), 1),
    recebidos: received,
    decodificados: decoded,
    congelamentos: freezes - before.freezes,
    chaves: keys - before.keys,
    pausado: useBackground.getState().paused,
  })
  const totals = { recebidos: received, decodificados: decoded, chaves: keys, congelamentos: freezes }
  const detail = JSON.stringify({ ...common, ...totals })
  if (watch.stalled === 3) reportStreamDiag('tela_congelada', detail)
  if (watch.black === 3) reportStreamDiag('tela_preta_assistindo', detail)
}

function heardTracks({ room }: Connection): Map<string, MediaStreamTrack> {
  const tracks = new Map<string, MediaStreamTrack>()
  for (const { identity, trackPublications } of room.remoteParticipants.values()) {
    const owner = screenOwnerId(identity)
    for (const { source, track } of trackPublications.values()) {
      if (!track) continue
      if (source === Track.Source.ScreenShareAudio)
        tracks.set(`tela:${owner ?? identity}`, track.mediaStreamTrack)
      if (source === Track.Source.Microphone && !owner) tracks.set(`voz:${identity}`, track.mediaStreamTrack)
    }
  }
  const mine = micTrack()
  if (mine) tracks.set(`voz:${room.localParticipant.identity}`, mine.mediaStreamTrack)
  return tracks
}

/** Looks for voices of the call that come back through a shared screen or another's loudspeakers. */
function checkEcho(connection: Connection): void {
  const me = connection.room.localParticipant.identity
  echoProbe ??= new EchoProbe()
  echoProbe.sync(heardTracks(connection))
  const pairs = echoProbe.check(me)
  if (pairs.length) diagLog({ t: 'watch_echo', pares: pairs })
  for (const { via, from, voice, corr, lagMs } of pairs) {
    const key = `${via}|${from}|${voice}`
    const hits = corr >= ECHO ? (echoHits.get(key) ?? 0) + 1 : 0
    echoHits.set(key, hits)
    if (hits < 2 || performance.now() - echoReportedAt <= ECHO_REPORT_MS) continue
    echoReportedAt = performance.now()
    reportStreamDiag(
      via === 'tela' ? 'eco_na_transmissao' : 'eco_no_microfone',
      JSON.stringify({ de: from, voz: voice === me ? 'minha' : voice, corr, atrasoMs: lagMs }),
    )
  }
}

function rest(): void {
  watches.clear()
  echoProbe?.close()
  echoProbe = null
}

export async function checkWatching(): Promise<void> {
  const connection = getLive()
  if (!connection || !watched.size || useBackground.getState().paused) return rest()
  const stats = await mediaStats().catch(() => null)
  if (connection.signal.aborted) return rest()
  for (const [key, entry] of Object.entries(stats?.remote ?? {}))
    if (key.endsWith(`:${Track.Source.ScreenShare}`)) checkScreen(key, entry)
  checkEcho(connection)
}

/** Runs while a call lasts. */
export function startWatchdog({ signal }: Connection): void {
  const timer = setInterval(() => void checkWatching(), EVERY_MS)
  signal.addEventListener('abort', () => {
    clearInterval(timer)
    rest()
  })
}
