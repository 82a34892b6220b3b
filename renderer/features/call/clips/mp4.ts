import {
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacket,
  EncodedVideoPacketSource,
  Mp4OutputFormat,
  Output,
} from 'mediabunny'
import { type Recorded, SECOND } from './timeline.ts'

interface Pictures {
  kind: 'avc' | 'vp9'
  frames: readonly Recorded<EncodedVideoChunk>[]
  decoder: VideoDecoderConfig
}
interface Sound {
  kind: 'aac' | 'opus'
  frames: readonly Recorded<EncodedAudioChunk>[]
  decoder: AudioDecoderConfig
}

/** Packs frames that are encoded already into a file with its index at the front. */
export async function writeMp4(pictures: Pictures, sound: Sound | null): Promise<Blob> {
  const start = pictures.frames[0].at
  const target = new BufferTarget()
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target })
  const video = new EncodedVideoPacketSource(pictures.kind)
  output.addVideoTrack(video)
  const audio = sound && new EncodedAudioPacketSource(sound.kind)
  if (audio) output.addAudioTrack(audio)
  await output.start()

  const packet = ({ chunk, at, key }: Recorded<EncodedVideoChunk | EncodedAudioChunk>) => {
    const data = new Uint8Array(chunk.byteLength)
    chunk.copyTo(data)
    const duration = (chunk.duration ?? 0) / SECOND
    return new EncodedPacket(data, key ? 'key' : 'delta', (at - start) / SECOND, duration)
  }
  let heard = 0
  const addSoundUntil = async (time: number) => {
    for (; audio && heard < sound.frames.length && sound.frames[heard].at <= time; heard++)
      await audio.add(packet(sound.frames[heard]), heard ? undefined : { decoderConfig: sound.decoder })
  }
  for (const [at, frame] of pictures.frames.entries()) {
    await addSoundUntil(frame.at)
    await video.add(packet(frame), at ? undefined : { decoderConfig: pictures.decoder })
  }
  await addSoundUntil(Infinity)
  await output.finalize()
  return new Blob([target.buffer!], { type: 'video/mp4' })
}
