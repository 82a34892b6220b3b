import type { Answer, Order } from './recording-thread.ts'
import { Recording } from './recording.ts'

const answer = (message: Answer) => postMessage(message)
const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

let recording: Recording | null = null

async function start(): Promise<void> {
  try {
    const draw = () => answer({ draw: true })
    recording = await Recording.open({ draw, look: (look) => answer({ look }) })
    const { width, height } = recording.size
    answer({ started: { width, height } })
  } catch (error) {
    answer({ failed: textOf(error) })
  }
}

async function makeClip(): Promise<void> {
  try {
    if (!recording) throw new Error('O gravador de clipes não está ativo')
    answer({ clip: await recording.makeClip() })
  } catch (error) {
    answer({ noClip: textOf(error) })
  }
}

onmessage = ({ data }: MessageEvent<Order>) => {
  if ('start' in data) void start()
  else if ('pace' in data) recording?.setPace(data.pace)
  else if ('app' in data) void recording?.setApp(data.app)
  else if ('picture' in data) recording?.setPicture(data.picture)
  else if ('sound' in data) void recording?.setSound(data.sound)
  else void makeClip()
}
