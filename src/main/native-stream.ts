/**
 * The engine that captures, encodes and sends the screen: a program of its own, which speaks one JSON object a line.
 * At most one is in use; every start takes a number, and whoever finds a newer one after a wait gives up.
 */
import type { NativeStreamOptions } from '#shared/host/bridge.ts'
import { lane } from '#shared/lane.ts'
import { app, screen } from 'electron'
import { spawn, type ChildProcessWithoutNullStreams } from 'node:child_process'
import { existsSync } from 'node:fs'
import { cpus, release, totalmem } from 'node:os'
import { join } from 'node:path'
import { logLine } from './diag-logs.ts'
import { run } from './run-program.ts'
import { displayOfSource, noteSharedSource } from './screen-share.ts'
import { systemInfo } from './system-info.ts'

type Engine = ChildProcessWithoutNullStreams
type Send = (event: Record<string, unknown>) => void

const { env } = process
const STOP_MS = 4000

/** Every engine that hasn't ended, in use or not. */
const living = new Set<Engine>()
let current: Engine | null = null
let turn = 0
const inTurn = lane()

function engineProgram(): string {
  // Development may use another engine, on any system.
  if (!app.isPackaged && env.TALVIO_NATIVE_STREAM_PROGRAM) return env.TALVIO_NATIVE_STREAM_PROGRAM
  const folder = app.isPackaged ? process.resourcesPath : join(app.getAppPath(), 'resources')
  return join(folder, 'native', 'kivcall-stream.exe')
}

const systemFitsEngine = () => process.platform === 'win32' && Number(release().split('.')[2]) >= 19_041

/** The engine doesn't come with the program. */
export const nativeStreamMissing = (): boolean => systemFitsEngine() && !existsSync(engineProgram())

export function nativeStreamAvailable(): boolean {
  if (env.TALVIO_NATIVE_STREAM === '0' || !existsSync(engineProgram())) return false
  if (!app.isPackaged && env.TALVIO_NATIVE_STREAM_PROGRAM) return true
  return systemFitsEngine()
}

/** Settles once the engine has been started, or a later call has taken its place. */
export function startNativeStream(options: NativeStreamOptions, send: Send): Promise<void> {
  const mine = ++turn
  noteSharedSource(options.sourceId)
  return inTurn(async () => {
    await endCurrent()
    if (mine !== turn) return
    const config = await engineConfig(options)
    if (mine === turn) launch(options, config, send)
  })
}

/** Settles once the engine has ended. */
export function stopNativeStream(): Promise<void> {
  turn++
  return inTurn(endCurrent)
}

export function nativeStreamKeyframe(): void {
  if (current?.stdin.writable) current.stdin.write('{"cmd":"keyframe"}\n')
}

export function killNativeStream(): void {
  turn++
  current = null
  for (const engine of living) engine.kill('SIGKILL')
}

async function endCurrent(): Promise<void> {
  const engine = current
  // Forgotten first: what it says from now on concerns nobody.
  current = null
  if (!engine || !living.has(engine)) return
  const ended = new Promise<void>((ok) => void engine.once('close', () => ok()))
  engine.stdin.end('{"cmd":"stop"}\n')
  killLater(engine)
  await ended
}
function killLater(engine: Engine): void {
  const timer = setTimeout(() => engine.kill('SIGKILL'), STOP_MS)
  engine.once('close', () => clearTimeout(timer))
}

async function resolveSource(id: string) {
  if (env.TALVIO_NATIVE_STREAM_SYNTHETIC === '1') return { kind: 'synthetic', width: 1280, height: 720 }
  if (id.startsWith('window:')) return { kind: 'window', hwnd: Number(id.split(':')[1]) }
  const { bounds } = await displayOfSource(id)
  const { x, y } = screen.dipToScreenPoint({
    x: bounds.x + Math.floor(bounds.width / 2),
    y: bounds.y + Math.floor(bounds.height / 2),
  })
  return { kind: 'monitor', x: Math.round(x), y: Math.round(y) }
}

async function engineConfig(options: NativeStreamOptions) {
  const { url, token, iceServers, sourceId, width, height, fps, bitrate } = options
  const { encoder = 'auto', convert = 'auto', video = true } = options
  // A window is heard alone; with a screen everything but the call itself.
  const audio = { mode: sourceId.startsWith('window:') ? 'window' : 'exclude', pid: process.pid }
  return {
    url,
    token,
    iceServers,
    source: await resolveSource(sourceId),
    width,
    height,
    fps,
    bitrate,
    audio: options.audio ? audio : null,
    encoder: env.TALVIO_NATIVE_STREAM_MF === '1' && encoder !== 'software' ? 'mf' : encoder,
    convert,
    video,
    ...(env.TALVIO_NATIVE_STREAM_IGNORE_KEYFRAMES === '1' && { debugIgnoreKeyframes: true }),
    ...(env.TALVIO_NATIVE_STREAM_STALL && { debugStallAt: env.TALVIO_NATIVE_STREAM_STALL }),
  }
}

function launch(
  options: NativeStreamOptions,
  config: Awaited<ReturnType<typeof engineConfig>>,
  send: Send,
): void {
  const { width, height, fps, bitrate, encoder, convert, video } = config
  const start = { t: 'start', video, source: config.source.kind, width, height, fps, bitrate }
  logLine({ ...start, audio: options.audio, encoder, convert, version: app.getVersion() })
  void systemInfo().then((info) => logLine({ t: 'system', ...info }))

  const engine = spawn(engineProgram(), [], { windowsHide: true })
  const tell: Send = (event) => {
    if (current === engine) send(event)
  }
  living.add(engine)
  current = engine
  engine.stdin.on('error', ({ message }) => logLine({ t: 'stdin_error', msg: message }))
  engine.stderr.on('data', (text) => {
    if (env.TALVIO_NATIVE_STREAM_LOG) process.stderr.write(`[kivcall-stream] ${text}`)
  })
  readLines(engine, (event) => {
    logLine(event)
    tell(event)
    // One that says it has stopped and goes on living would hold the capture.
    if (event.t === 'stopped') killLater(engine)
  })
  engine.on('error', ({ message }) => {
    tell({ t: 'stopped', reason: `não foi possível iniciar o motor: ${message}` })
    forget(engine)
  })
  // At 'exit' its last lines, with the reason for its end, may still be on their way.
  engine.on('close', (code) => {
    logLine({ t: 'exit', code })
    tell({ t: 'exit', code })
    forget(engine)
  })
  const broken = env.TALVIO_NATIVE_STREAM_FAIL === '1' && video
  engine.stdin.write(`${broken ? '{"quebrado":' : JSON.stringify(config)}\n`)
  void systemSummary().then((msg) => tell({ t: 'warn', code: 'system', msg }))
}
function forget(engine: Engine): void {
  living.delete(engine)
  if (current === engine) current = null
}

function readLines(engine: Engine, take: (event: Record<string, unknown>) => void): void {
  let rest = ''
  engine.stdout.setEncoding('utf8').on('data', (text: string) => {
    const lines = (rest + text).split('\n')
    rest = lines.pop()!
    for (const line of lines) {
      let event: unknown
      try {
        event = JSON.parse(line)
      } catch {
        continue
      }
      if (event && typeof event === 'object') take(event as Record<string, unknown>)
    }
  })
}

// Programs that send the system's sound through themselves: the call could come back into the share.
const AUDIO_ROUTERS =
  /voicemeeter|sonar|nahimic|sonicstudio|vb-?audio|equalizerapo|peace|realtek|waves ?maxx|dolby|sound ?blaster|razer ?(synapse|audio)|icue|hyperx|logi.*g ?hub|lghub|steelseries|asus ?armoury|armoury ?crate|obs\d*\.exe/i

export function audioRouters(taskList: string): string {
  const names = taskList.split('\n').map((line) => /^"([^"]*)"/.exec(line)?.[1] ?? '')
  const found = [...new Set(names.filter((name) => AUDIO_ROUTERS.test(name)))].slice(0, 8)
  return found.join(', ') || 'nenhum programa de áudio conhecido'
}

async function systemSummary(): Promise<string> {
  const processors = cpus()
  const model = processors[0]?.model.trim() || '?'
  const memory = Math.round(totalmem() / 2 ** 30)
  const base = `windows ${release()} · ${model} (${processors.length}) · ${memory} GB`
  const tasks = await run('tasklist', ['/fo', 'csv', '/nh'], { timeout: 5000, maxBuffer: 4_194_304 })
  return tasks === null ? `${base} · programas: indisponível` : `${base} · áudio: ${audioRouters(tasks)}`
}
