import type { Participant, Room } from 'livekit-client'
import { frameTime } from '#core/graphics/frames.ts'
import { callEngine } from '#features/call/index.ts'
import { clamp, lerp } from '#shared/numbers.ts'
import { decodePose, encodePose, type Pose, POSE_TOPIC } from '#shared/party/poses.ts'
import { lerpAngle } from './motion.ts'

/** Poses are shown this late, so that there is nearly always a newer one to move toward. */
export const POSE_DELAY_MS = 110
const POSE_BUFFER = 24

export interface PoseSample extends Required<Pose> {
  /** When it arrived. */
  t: number
}

const encoder = new TextEncoder()
const decoder = new TextDecoder()

/** The robots' poses, which go from player to player through the call and never reach the server. */
export class PoseChannel {
  private room: Room | null = null
  private readonly buf = new Map<string, PoseSample[]>()

  /** Follows the call into the new room of each reconnection. Null while nothing can be sent. */
  attach(): Room | null {
    this.listenTo(callEngine.room)
    return String(this.room?.state) === 'connected' ? this.room : null
  }

  /** To everybody, or to those whom `filter` takes. */
  send(pose: Pose, filter?: (identity: string) => boolean): void {
    const room = this.attach()
    if (!room) return
    const destinationIdentities = filter && [...room.remoteParticipants.keys()].filter(filter)
    // An empty list would mean everybody.
    if (destinationIdentities?.length === 0) return
    room.localParticipant
      .publishData(encoder.encode(encodePose(pose)), {
        reliable: false,
        topic: POSE_TOPIC,
        destinationIdentities,
      })
      .catch(() => {})
  }

  /** What to draw now; null before the first one has come. */
  pose(identity: string): PoseSample | null {
    this.attach()
    const samples = this.buf.get(identity)
    if (!samples) return null
    const time = frameTime() - POSE_DELAY_MS
    let at = samples.length - 1
    while (at > 0 && samples[at - 1].t > time) at--
    const next = samples[at]
    if (at === 0 || next.t <= time) return next
    const prev = samples[at - 1]
    const share = clamp((time - prev.t) / Math.max(1, next.t - prev.t), 0, 1)
    return {
      x: lerp(prev.x, next.x, share),
      y: lerp(prev.y, next.y, share),
      z: lerp(prev.z, next.z, share),
      r: lerpAngle(prev.r, next.r, share),
      p: lerp(prev.p, next.p, share),
      m: lerp(prev.m, next.m, share),
      a: share < 0.5 ? prev.a : next.a,
      c: lerp(prev.c, next.c, share),
      t: time,
    }
  }

  reset(): void {
    this.buf.clear()
  }

  dispose(): void {
    this.listenTo(null)
    this.reset()
  }

  private listenTo(room: Room | null): void {
    if (room === this.room) return
    this.room?.off('dataReceived', this.onData)
    this.room = room
    room?.on('dataReceived', this.onData)
  }

  private readonly onData = (payload: Uint8Array, from?: Participant, _kind?: unknown, topic?: string) => {
    const pose = topic === POSE_TOPIC && from && decodePose(decoder.decode(payload))
    if (!pose) return
    const samples = this.buf.get(from.identity) ?? []
    this.buf.set(from.identity, samples)
    if (samples.push({ ...pose, t: frameTime() }) > POSE_BUFFER) samples.shift()
  }
}
