#!/usr/bin/env node
/**
 * Speaks the native stream engine's line protocol without capturing anything. TALVIO_NATIVE_STREAM_PROGRAM names it.
 * STREAM_ENGINE chooses how it misbehaves: "ends" by itself, or is "stubborn" and never stops. It leaves its process
 * id in the file that STREAM_ENGINE_IDS names.
 */
import { appendFileSync } from 'node:fs'
import { createInterface } from 'node:readline'

const { STREAM_ENGINE, STREAM_ENGINE_IDS } = process.env
if (STREAM_ENGINE_IDS) appendFileSync(STREAM_ENGINE_IDS, `${process.pid}\n`)
const say = (event) => process.stdout.write(`${JSON.stringify(event)}\n`)
const end = (reason) => {
  say({ t: 'stopped', reason })
  if (STREAM_ENGINE !== 'stubborn') process.exit(0)
}

let config
let keyframesTotal = 1
const lines = createInterface({ input: process.stdin })
lines.on('line', (line) => {
  let message
  try {
    message = JSON.parse(line)
  } catch {
    return end('configuração ilegível')
  }
  if (!config) start((config = message))
  else if (message.cmd === 'keyframe') keyframesTotal++
  else if (message.cmd === 'stop') end('parado')
})
lines.on('close', () => {
  if (STREAM_ENGINE !== 'stubborn') process.exit(0)
})
if (STREAM_ENGINE === 'stubborn') setInterval(() => {}, 1000)

function start({ width, height, fps, convert, source, audio, video, debugStallAt }) {
  const backend = 'teste'
  say({
    t: 'ready',
    backend,
    gpu: 'nenhuma',
    width,
    height,
    fps,
    convert: convert === 'auto' ? 'vp' : convert,
  })
  say({ t: 'warn', code: 'audio_mode', msg: JSON.stringify({ source, audio, video }) })
  if (debugStallAt) return say({ t: 'warn', code: 'loop_stalled', msg: 'parado', stage: debugStallAt, ms: 0 })
  if (STREAM_ENGINE === 'ends') setTimeout(end, 100, 'a janela foi fechada')
  const stats = () =>
    say({
      t: 'stats',
      encodedFps: fps,
      capturedFps: fps,
      submittedFps: fps,
      dropped: 0,
      rejected: 0,
      keyframesTotal,
      keyReopens: 0,
      backend,
      srcLuma: [90, 20],
      outLuma: [90, 20],
    })
  stats()
  setInterval(stats, 1000)
}
