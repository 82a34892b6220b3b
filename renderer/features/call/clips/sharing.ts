import type { Room } from 'livekit-client'
import { watchForStall } from '#core/net/stall.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { lane } from '#shared/lane.ts'
import { screenOwnerId, userIdOf } from '../identity.ts'
import { addClipOffer } from './offers.ts'

type ByteStreamHandler = Parameters<Room['registerByteStreamHandler']>[1]
type ByteStreamReader = Parameters<ByteStreamHandler>[0]

const TOPIC = 'kiv.c'
const TYPE = 'video/mp4'
const MAX_BYTES = 80 * 1024 * 1024
const PIECE_BYTES = 300_000
const STALL_MS = 30_000

const timeForCue = atMostEvery(2_000)

async function hashOf(blob: Blob): Promise<string> {
  const hash = await crypto.subtle.digest('SHA-256', await blob.arrayBuffer())
  return Array.from(new Uint8Array(hash), (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** Reads a stream whole; null when it is no clip. Leaving the loop early ends the transfer. */
async function readClip(reader: ByteStreamReader): Promise<Blob | null> {
  const { size = 0, mimeType, attributes } = reader.info
  // What was sent stays in memory until its end comes.
  const { signal, moves, end } = watchForStall(STALL_MS)
  const parts: Uint8Array<ArrayBuffer>[] = []
  let bytes = 0
  try {
    // Ends streams that are not wanted, too: the library would go on collecting them.
    for await (const part of reader.withAbortSignal(signal)) {
      moves()
      bytes += part.byteLength
      if (Math.max(size, bytes) > MAX_BYTES || !mimeType.startsWith(TYPE)) return null
      parts.push(part as Uint8Array<ArrayBuffer>)
    }
  } finally {
    end()
  }
  const clip = new Blob(parts, { type: TYPE })
  // Anybody in the call can put pieces into somebody else's stream.
  const isWhole = !attributes?.sha256 || attributes.sha256 === (await hashOf(clip))
  return bytes && isWhole ? clip : null
}

async function receive(reader: ByteStreamReader, identity: string): Promise<void> {
  const blob = await readClip(reader)
  if (!blob) return
  const { id, mimeType } = reader.info
  const seconds = Number(/;s=(\d{1,4})/.exec(mimeType)?.[1] ?? 0)
  addClipOffer({ clipId: id, userId: userIdOf(identity), blob, size: blob.size, seconds })
  if (timeForCue('clip')) playCue('mention')
}

const listening = new WeakSet<Room>()

/** Turns the clips that others send into offers. */
export function listenClips(room: Room): void {
  if (listening.has(room)) return
  listening.add(room)
  // A broken transfer leaves nothing behind, and its sender is told.
  room.registerByteStreamHandler(
    TOPIC,
    (reader, { identity }) => void receive(reader, identity).catch(() => {}),
  )
}

/** The others take one at a time from each person. */
const inTurn = lane()

/** Sends a clip to everybody in the call; fails with a text for the user. */
export const sendClip = (...clip: Parameters<typeof send>) => inTurn(() => send(...clip))

async function send(room: Room | null, blob: Blob, name: string, seconds: number): Promise<void> {
  if (room?.state !== 'connected') throw new Error('Entre numa call para mandar o clipe.')
  // A second connection that only shares the user's own screen is nobody.
  const others = [...room.remoteParticipants.keys()].filter((identity) => !screenOwnerId(identity))
  if (!others.length) throw new Error('Não tem mais ninguém na call agora.')
  if (blob.size > MAX_BYTES) throw new Error('O clipe passa de 80 MB, o limite para mandar na call.')
  const mimeType = `${TYPE};s=${Math.round(seconds)}`
  // The library's own `sendFile` copies the rest of the file for each packet, and freezes the page meanwhile.
  const options = {
    topic: TOPIC,
    name,
    mimeType,
    totalSize: blob.size,
    attributes: { sha256: await hashOf(blob) },
  }
  const writer = await room.localParticipant.streamBytes(options)
  for (let at = 0; at < blob.size; at += PIECE_BYTES)
    await writer.write(new Uint8Array(await blob.slice(at, at + PIECE_BYTES).arrayBuffer()))
  await writer.close()
}
