import { app } from 'electron'
import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import type { NativeStreamOptions } from '#shared/host/bridge.ts'
import '../../test/engine/start-scripts.cjs'
import {
  audioRouters,
  killNativeStream,
  nativeStreamKeyframe,
  startNativeStream,
  stopNativeStream,
} from './native-stream.ts'

const folder = mkdtempSync(join(tmpdir(), 'stream-'))
app.setPath('userData', folder)
const IDS = join(folder, 'engines')
const ENGINE = resolve(import.meta.dirname, '../../test/engine/stream-engine.mjs')
const OPTIONS: NativeStreamOptions = {
  url: 'wss://media.exemplo.test',
  token: 'x'.repeat(20),
  iceServers: [],
  sourceId: 'screen:1:0',
  width: 1280,
  height: 720,
  fps: 30,
  bitrate: 1_000_000,
  audio: true,
}

/** What the page hears of an engine that behaves like this. */
function page(env: Record<string, string> = {}) {
  vi.stubEnv('TALVIO_NATIVE_STREAM_PROGRAM', ENGINE)
  vi.stubEnv('STREAM_ENGINE_IDS', IDS)
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value)
  const heard: Record<string, unknown>[] = []
  const send = (event: Record<string, unknown>) => void heard.push(event)
  const hears = (event: Record<string, unknown>) =>
    expect.poll(() => heard).toContainEqual(expect.objectContaining(event))
  return { heard, send, hears }
}
/** Engines that still run. */
const engines = () =>
  readFileSync(IDS, 'utf8')
    .trim()
    .split('\n')
    .filter((id) => {
      try {
        return process.kill(Number(id), 0)
      } catch {
        return false
      }
    }).length

afterEach(() => {
  killNativeStream()
  vi.unstubAllEnvs()
})

test('starts, counts, asks for a key frame and stops', async () => {
  const { heard, send, hears } = page()
  await startNativeStream(OPTIONS, send)
  await hears({ t: 'ready', width: 1280, fps: 30 })
  await hears({ t: 'warn', code: 'audio_mode' })
  const { msg } = heard.find(({ code }) => code === 'audio_mode') as { msg: string }
  expect(JSON.parse(msg)).toEqual({
    source: { kind: 'monitor', x: 960, y: 540 },
    audio: { mode: 'exclude', pid: process.pid },
    video: true,
  })
  nativeStreamKeyframe()
  await hears({ t: 'stats', keyframesTotal: 2 })
  const count = heard.length
  await stopNativeStream()
  expect(engines()).toBe(0)
  expect(heard).toHaveLength(count) // its farewell concerns nobody
})

test('tells of an early end and of an engine that can not be started', async () => {
  const ending = page({ STREAM_ENGINE: 'ends' })
  await startNativeStream(OPTIONS, ending.send)
  await ending.hears({ t: 'stopped', reason: 'a janela foi fechada' })
  await ending.hears({ t: 'exit', code: 0 })

  const missing = page({ TALVIO_NATIVE_STREAM_PROGRAM: '/nada' })
  await startNativeStream(OPTIONS, missing.send)
  await missing.hears({ t: 'stopped', reason: expect.stringContaining('não foi possível iniciar o motor') })
  // With the clock held, a stop that waited for the engine's end would never come back.
  vi.useFakeTimers()
  await stopNativeStream()
})

test('passes on a stall and a configuration that the engine refuses', async () => {
  const stalled = page({ TALVIO_NATIVE_STREAM_STALL: 'captura' })
  await startNativeStream(OPTIONS, stalled.send)
  await stalled.hears({ t: 'warn', code: 'loop_stalled', stage: 'captura' })
  const broken = page({ TALVIO_NATIVE_STREAM_FAIL: '1' })
  await startNativeStream(OPTIONS, broken.send)
  await broken.hears({ t: 'stopped', reason: 'configuração ilegível' })
})

test('overlapping calls leave one engine, or none after a stop', async () => {
  const { send, hears } = page()
  await Promise.all([startNativeStream(OPTIONS, send), startNativeStream(OPTIONS, send)])
  await hears({ t: 'ready' })
  expect(engines()).toBe(1)
  await Promise.all([startNativeStream(OPTIONS, send), stopNativeStream()])
  expect(engines()).toBe(0)
})

test('kills an engine that does not stop, also when the program ends meanwhile', async () => {
  const { send, hears } = page({ STREAM_ENGINE: 'stubborn' })
  await startNativeStream(OPTIONS, send)
  await hears({ t: 'ready' })
  const stopping = stopNativeStream()
  killNativeStream()
  await stopping
  await expect.poll(engines).toBe(0)
})

test('names the programs that reroute sound', () => {
  const tasks = '"explorer.exe","1"\n"Voicemeeter.exe","2"\n"voicemeeter.exe","3"\n"obs64.exe","4"\nlixo'
  expect(audioRouters(tasks)).toBe('Voicemeeter.exe, voicemeeter.exe, obs64.exe')
  expect(audioRouters('')).toBe('nenhum programa de áudio conhecido')
})
