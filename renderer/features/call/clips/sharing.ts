import type { EngineEvent, Room } from 'livekit-client'
import { watchForStall } from '#core/net/stall.ts'
import { isBlocked } from '#core/people/person.ts'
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

const PACKET: `${EngineEvent.DataPacketReceived}` = 'dataPacketReceived'
interface Packet {
  participantIdentity: string
  value: { case?: string; value?: { streamId?: string; topic?: string; compression?: number } }
}
/**
 * By stream: its sender, or null for one that is refused: from somebody blocked, packed, since a few bytes may swell to
 * fill the memory, or with pieces of somebody else, which the library takes.
 */
const senders = new Map<string, string | null>()

function noteSender({ participantIdentity: sender, value: { case: kind, value } }: Packet): void {
  const { streamId = '', topic, compression } = value ?? {}
  if (kind === 'streamHeader' && topic === TOPIC && !senders.has(streamId))
    senders.set(streamId, compression || isBlocked(userIdOf(sender)) ? null : sender)
  else if (senders.has(streamId) && senders.get(streamId) !== sender) senders.set(streamId, null)
}

/** Reads a stream whole; null when it is no clip. Leaving the loop early ends the transfer. */
async function readClip(reader: ByteStreamReader): Promise<Blob | null> {
  const { id, size = 0, mimeType } = reader.info
  // The library hears of a stream first.
  await Promise.resolve()
  const isRefused = senders.get(id) === null
  // What was sent stays in memory until its end comes.
  const { signal, moves, end } = watchForStall(STALL_MS)
  const parts: Uint8Array<ArrayBuffer>[] = []
  let bytes = 0
  try {
    // Ends streams that are not wanted, too: the library would go on collecting them.
    for await (const part of reader.withAbortSignal(isRefused ? AbortSignal.abort() : signal)) {
      moves()
      bytes += part.byteLength
      if (Math.max(size, bytes) > MAX_BYTES || !mimeType.startsWith(TYPE)) return null
      parts.push(part as Uint8Array<ArrayBuffer>)
    }
  } finally {
    end()
  }
  return bytes ? new Blob(parts, { type: TYPE }) : null
}

async function receive(reader: ByteStreamReader, identity: string): Promise<void> {
  const { id, mimeType } = reader.info
  const blob = await readClip(reader)
  if (!blob || senders.get(id) === null) return
  const seconds = Number(/;s=(\d{1,4})/.exec(mimeType)?.[1] ?? 0)
  addClipOffer({ clipId: id, userId: userIdOf(identity), blob, size: blob.size, seconds })
  if (timeForCue('clip')) playCue('mention')
}

const listening = new WeakSet<Room>()

/** Turns the clips that others send into offers. */
export function listenClips(room: Room): void {
  if (listening.has(room)) return
  listening.add(room)
  const { engine } = room as unknown as {
    engine: { on(event: string, hear: (packet: Packet) => void): void }
  }
  engine.on(PACKET, noteSender)
  // A broken transfer leaves nothing behind, and its sender is told.
  room.registerByteStreamHandler(TOPIC, (reader, { identity }) => {
    const forget = () => senders.delete(reader.info.id)
    void receive(reader, identity).then(forget, forget)
  })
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
  const options = { topic: TOPIC, name, mimeType, totalSize: blob.size }
  const writer = await room.localParticipant.streamBytes(options)
  for (let at = 0; at < blob.size; at += PIECE_BYTES)
    await writer.write(new Uint8Array(await blob.slice(at, at + PIECE_BYTES).arrayBuffer()))
  await writer.close()
}
