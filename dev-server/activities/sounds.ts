import { SOUNDBOARD_LIMITS as LIMITS } from '#shared/protocol/limits.ts'
import { addSoundSchema } from '#shared/protocol/requests/sounds.ts'
import type { Sound, SoundPlay } from '#shared/sounds.ts'
import { callers } from '../calls/voice-states.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { Download, type Call } from '../core/routes.ts'
import { demoChannel, demoUser } from '../seed/demo.ts'
import { whistle } from '../seed/whistle.ts'
import { serverFor } from '../servers/rights.ts'

const DEMO_SOUNDS = [
  { name: 'Chegou!', emoji: '🎉', by: 'ana', notes: 'C4 E4 G4 C5' },
  { name: 'Que pena', emoji: '😢', by: 'bruno', notes: 'F4 E4 D4 B3' },
  { name: 'Campainha', emoji: '🔔', by: 'duda', notes: 'E4 C4' },
]

/** 0 for anything but a WAV file with sound in it. */
function lengthInMs(bytes: Uint8Array): number {
  const file = Buffer.from(bytes)
  const data = file.indexOf('data', 36)
  if (data < 0 || !/^RIFF.{4}WAVEfmt /s.test(file.toString('latin1', 0, 16))) return 0
  // From what a player goes by: the header's own sum may lie.
  const bytesPerSecond = (file.readUInt32LE(24) * file.readUInt16LE(22) * file.readUInt16LE(34)) / 8
  return bytesPerSecond && Math.max(0, (1000 * (file.length - data - 8)) / bytesPerSecond)
}

/** Each server's short sounds, which its people drop into their calls. */
export function sounds(app: App): void {
  const { routes, gateway, data } = app
  const kept = new Map<string, { sound: Sound; bytes: Uint8Array }>()
  const soundsOf = (serverId: string) =>
    [...kept.values()].map(({ sound }) => sound).filter((sound) => sound.serverId === serverId)

  function keep(fields: Omit<Sound, 'id'>, bytes: Uint8Array): Sound {
    const sound = { id: newId(), ...fields }
    kept.set(sound.id, { sound, bytes })
    return sound
  }
  function named({ me, params }: Call) {
    const { id } = serverFor(app, params.server, me.id)
    const one = kept.get(params.sound)
    return found(one?.sound.serverId === id ? one : null, 'Esse efeito não existe mais')
  }
  const changed = (serverId: string) =>
    gateway.send(data.servers.get(serverId)!.members.keys(), 'SOUNDS_CHANGED', { serverId })

  for (const { by, notes, ...look } of DEMO_SOUNDS) {
    const serverId = demoChannel(app, 'Varanda').serverId!
    keep({ ...look, serverId, volume: 60, createdBy: demoUser(app, by) }, whistle(notes).bytes)
  }

  routes.get('/servers/:server/sounds', ({ me, params }) => soundsOf(serverFor(app, params.server, me.id).id))

  routes.post('/servers/:server/sounds', ({ me, params, query, files }) => {
    const { id: serverId } = serverFor(app, params.server, me.id)
    const fields = check(addSoundSchema, query)
    const bytes = files[0]?.bytes ?? new Uint8Array()
    if (soundsOf(serverId).length >= LIMITS.PER_SERVER)
      throw new Failure(409, `Limite de ${LIMITS.PER_SERVER} efeitos por servidor`)
    if (bytes.length > LIMITS.MAX_BYTES) throw new Failure(413, 'O efeito pode ter no máximo 1 MB')
    const ms = lengthInMs(bytes)
    if (!ms) throw new Failure(400, 'Esse arquivo não tem um áudio WAV')
    if (ms > LIMITS.MAX_MS + LIMITS.MAX_MS_SLACK)
      throw new Failure(400, `O efeito pode ter no máximo ${LIMITS.MAX_MS / 1000} segundos`)
    const sound = keep({ ...fields, serverId, createdBy: me.id }, bytes)
    changed(serverId)
    return sound
  })

  routes.get(
    '/servers/:server/sounds/:sound/file',
    (call) => new Download({ type: 'audio/wav', bytes: named(call).bytes }),
  )

  routes.post('/servers/:server/sounds/:sound/play', (call) => {
    const { id: soundId, serverId, emoji, volume } = named(call).sound
    const voice = data.voice.get(call.me.id)
    if (voice?.serverId !== serverId) throw new Failure(409, 'Entre numa call deste servidor para soltar')
    if (voice.serverMute) throw new Failure(403, 'Um moderador silenciou você nesta call')
    const { channelId, userId } = voice
    gateway.send(callers(app, channelId), 'SOUND_PLAY', {
      channelId,
      serverId,
      soundId,
      userId,
      emoji,
      volume,
    } satisfies SoundPlay)
  })

  routes.delete('/servers/:server/sounds/:sound', (call) => {
    const { id, serverId, createdBy } = named(call).sound
    if (createdBy !== call.me.id) serverFor(app, serverId, call.me.id, 'MANAGE_SERVER')
    kept.delete(id)
    changed(serverId)
  })
}
