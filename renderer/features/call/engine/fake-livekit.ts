/**
 * The call's library for tests, without a server and as unpleasant as the real one: a failed connection tells that it
 * has ended before it rejects, leaving takes tracks down one by one, and a device that was asked for may come late.
 */
type Handler = (...args: any[]) => void

/**
 * Handlers can be added but not taken off. The list is replaced on each registration and not
 * changed in place, so a handler that registers another during an emit does not lengthen the round
 * that is running.
 */
class Emitter {
  private readonly handlers = new Map<string, Handler[]>()
  on(name: string, handler: Handler): this {
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), handler])
    return this
  }
  emit(name: string, ...args: unknown[]): void {
    // Handlers run at once, in the order of their registration. When emit returns, their
    // synchronous part is done, so a test may check its effect without waiting. One that throws
    // keeps the later ones from running and throws into the caller.
    for (const handler of this.handlers.get(name) ?? []) handler(...args)
  }
}

export const Track = {
  Source: {
    Camera: 'camera',
    Microphone: 'microphone',
    ScreenShare: 'screen_share',
    ScreenShareAudio: 'screen_share_audio',
  },
  Kind: { Audio: 'audio', Video: 'video' },
}
export const TrackEvent = { UpstreamPaused: 'upstreamPaused' }
export const VideoQuality = { LOW: 0, MEDIUM: 1, HIGH: 2 }
export const DisconnectReason = {
  CLIENT_INITIATED: 1,
  DUPLICATE_IDENTITY: 2,
  PARTICIPANT_REMOVED: 4,
  ROOM_DELETED: 5,
  SIGNAL_CLOSE: 9,
}
export class VideoPreset {}
export const setLogLevel = (): void => {}

let lastId = 0

/** A device's picture or sound. `FakeMedia.open` holds what is still running. */
export class FakeMedia extends EventTarget {
  /**
   * Stopping a media does not remove it from here. It only changes its readyState, which is why
   * `open` filters.
   */
  static all: FakeMedia[] = []
  static get open(): string[] {
    return FakeMedia.all.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind)
  }
  readonly id = `media${++lastId}`
  readonly kind: string
  readyState = 'live'
  enabled = true
  contentHint = ''
  private readonly deviceId: string
  constructor(kind: string, deviceId = 'first') {
    super()
    this.kind = kind
    this.deviceId = deviceId
    FakeMedia.all.push(this)
  }
  stop(): void {
    this.readyState = 'ended'
  }
  /**
   * The clone is live at once, even when its origin has ended, and counts in `open` by itself.
   * Whoever makes one has to stop it, too.
   */
  clone = () => new FakeMedia(this.kind, this.deviceId)
  getSettings = () => ({ deviceId: this.deviceId, groupId: this.deviceId, width: 1920 })
  getConstraints = () => ({})
}

class LocalTrack extends Emitter {
  source = ''
  isMuted = false
  processor?: { processedTrack?: FakeMedia; destroy: () => Promise<void> }
  onMute: () => void = () => {}
  sender?: object
  media: FakeMedia
  private deviceId?: string
  readonly kind: string
  constructor(media: FakeMedia) {
    super()
    this.media = media
    this.kind = media.kind
  }
  get mediaStream() {
    return { getAudioTracks: () => [this.media] }
  }
  /**
   * What a processor gives out takes the place of the device's own sound, while `media` still
   * names the device that has to be stopped.
   */
  get mediaStreamTrack(): FakeMedia {
    return this.processor?.processedTrack ?? this.media
  }
  async mute(): Promise<void> {
    // The state is judged after this wait. Two calls of mute in a row therefore send one event,
    // and isMuted is still false right after the call.
    await Promise.resolve()
    if (this.isMuted) return
    this.isMuted = true
    // A muted camera lets go of its device, a muted microphone keeps it open. The flag is set
    // before onMute, which reads it to choose the event's name.
    if (this.source === 'camera') this.media.stop()
    this.onMute()
  }
  async unmute(): Promise<void> {
    await Promise.resolve()
    if (!this.isMuted) return
    // A camera that was muted has ended and is opened anew. If that throws, as for the device
    // 'gone', the flag below is not reached and the track stays muted.
    if (this.media.readyState === 'ended') this.open()
    this.isMuted = false
    this.onMute()
  }
  stop(): void {
    this.media.stop()
    void this.processor?.destroy()
  }
  getSourceTrackSettings = () => this.media.getSettings()
  getProcessor = () => this.processor
  async setProcessor(processor: any): Promise<void> {
    // The processor gets the device's own media and is kept once init has succeeded. If init
    // rejects, the processor of before stays in place.
    await processor.init({ track: this.media })
    this.processor = processor
  }
  /** Of a muted track the device changes only when it comes on again. */
  async setDeviceId({ exact }: { exact: string }): Promise<boolean> {
    this.deviceId = exact
    // A muted track just notes the device. For a camera, unmute then finds the media ended and
    // opens the noted one.
    if (!this.isMuted) this.open()
    return true
  }
  async restartTrack(): Promise<void> {
    this.open()
  }
  private open(): void {
    // The old device is closed before the new one is tried. A change to 'gone' thus rejects with
    // the old media ended, and later openings fail as well until another id is set.
    this.media.stop()
    if (this.deviceId === 'gone') throw new DOMException('', 'OverconstrainedError')
    // Without a chosen device the one in use is opened again: a restart of 'first' gives a new
    // media of 'first'.
    this.media = new FakeMedia(this.kind, this.deviceId ?? this.media.getSettings().deviceId)
  }
  getRTCStatsReport = async () => new Map()
}
export class LocalAudioTrack extends LocalTrack {}
export class LocalVideoTrack extends LocalTrack {}

interface FakePublication {
  source: string
  trackName: string
  kind: string
  track?: any
  readonly isMuted: boolean
  isDesired?: boolean
  [field: string]: unknown
}

class Participant extends Emitter {
  readonly identity: string
  readonly trackPublications = new Map<string, FakePublication>()
  permissions?: { canPublish: boolean; canPublishSources: number[] }
  constructor(identity: string) {
    super()
    this.identity = identity
  }
  private of(kind: string) {
    return new Map([...this.trackPublications].filter(([, publication]) => publication.kind === kind))
  }
  get audioTrackPublications() {
    return this.of('audio')
  }
  get videoTrackPublications() {
    return this.of('video')
  }
  /**
   * Gives the earliest publication of that source. Where a second, named one shares the source
   * microphone, look it up by its name.
   */
  getTrackPublication = (source: string) =>
    [...this.trackPublications.values()].find((publication) => publication.source === source)
  getTrackPublicationByName = (name: string) =>
    [...this.trackPublications.values()].find((publication) => publication.trackName === name)
}

class LocalParticipant extends Participant {
  room: Room
  constructor(room: Room) {
    // The user's own identity is '1', the key under which the tests find them among the speaking.
    super('1')
    this.room = room
  }
  async createTracks(): Promise<LocalAudioTrack[]> {
    // A test can hold or reject this. When it rejects, no media has been made yet, so nothing
    // stays open.
    await Room.device()
    return [Object.assign(new LocalAudioTrack(new FakeMedia('audio')), { source: 'microphone' })]
  }
  async publishTrack(
    given: LocalTrack | FakeMedia,
    { source, name = '' }: { source: string; name?: string },
  ) {
    const track = given instanceof FakeMedia ? new LocalTrack(given) : given
    track.source = source
    // The room and the rights are judged after this wait, so a change made right after the call
    // still counts. When publishing fails below, the given track is left running, and the caller
    // has to stop it.
    await Promise.resolve()
    if (this.room.state !== 'connected') {
      // The real one waits for a connection that never comes.
      await new Promise((done) => setTimeout(done, 15_000))
      throw new Error('publishing rejected as engine not connected within timeout')
    }
    // The number 2 stands for the microphone, as in permit. Before the first permit there are no
    // permissions and everything may be published; after permit(1) this waits and fails, after
    // permit(1, 2) it goes through.
    if (source === 'microphone' && this.permissions?.canPublishSources.includes(2) === false) {
      // The server leaves such a request without an answer.
      await new Promise((done) => setTimeout(done, 10_000))
      throw new Error('publication of local track timed out, no response from server')
    }
    const publication: FakePublication = {
      source,
      trackName: name,
      kind: track.kind,
      track,
      // A getter, so the publication follows the track's mute instead of keeping its state from
      // the moment of publishing.
      get isMuted() {
        return track.isMuted
      },
    }
    track.onMute = () => this.room.emit(track.isMuted ? 'trackMuted' : 'trackUnmuted', publication, this)
    // Source and name form the key. A named second voice stands beside the plain one, while the
    // same pair published again replaces the first.
    this.trackPublications.set(`${source}${name}`, publication)
    this.room.emit('localTrackPublished', publication, this)
    return publication
  }
  async unpublishTrack(track: LocalTrack): Promise<void> {
    // Nothing is awaited in this method, so the track is stopped and gone when the call returns.
    // `end` and `permit` rely on that when they go on without waiting.
    track.stop()
    for (const [key, publication] of this.trackPublications) {
      if (publication.track !== track) continue
      // Removed before the event, so a handler no longer finds the publication in the map.
      this.trackPublications.delete(key)
      this.room.emit('localTrackUnpublished', publication, this)
    }
  }
}

export class Room extends Emitter {
  static all: Room[] = []
  /** What happens when one connects: nothing, a wait, or an error. */
  static connecting: () => Promise<void> = async () => {}
  /** Settles when the device that was asked for is open. */
  static device: () => Promise<void> = async () => {}
  /** Everybody who is connected although nobody may know. */
  static get connected(): Room[] {
    return Room.all.filter(({ state }) => state === 'connected')
  }

  state = 'disconnected'
  url = ''
  readonly remoteParticipants = new Map<string, Participant>()
  readonly localParticipant = new LocalParticipant(this)
  readonly engine = {}
  constructor() {
    super()
    // A room counts from its making, before it connects, so a connection that was left behind
    // still shows in `connected`.
    Room.all.push(this)
  }
  async connect(url: string): Promise<void> {
    this.url = url
    this.state = 'connecting'
    try {
      await Room.connecting()
      // Whoever disconnects during the wait has set the state to 'disconnected', and that must not
      // turn into 'connected' below.
      if ((this.state as string) !== 'connecting') throw new Error('Client initiated disconnect')
    } catch (error) {
      // Sends 'disconnected' without a reason before the promise rejects. After a disconnect
      // during the wait, `end` finds the room ended and sends no second event.
      this.end(undefined)
      throw error
    }
    this.state = 'connected'
  }
  disconnect = async (): Promise<void> => {
    await Promise.resolve()
    this.end(DisconnectReason.CLIENT_INITIATED)
  }
  /** The connection ends, whoever wanted it. */
  end(reason: number | undefined): void {
    if (this.state === 'disconnected') return
    // Walks a copy, since unpublishing deletes from the map. The state still says 'connected'
    // while these events go out, and 'disconnected' follows after the last.
    for (const { track } of [...this.localParticipant.trackPublications.values()])
      void this.localParticipant.unpublishTrack(track)
    this.remoteParticipants.clear()
    this.state = 'disconnected'
    this.emit('disconnected', reason)
  }
  /** The server changes what the user may send, by its numbers of the sources. */
  permit(...canPublishSources: number[]): void {
    const me = this.localParticipant
    // Set before the track is taken down, so handlers of that event already see the new rights.
    me.permissions = { canPublish: canPublishSources.length > 0, canPublishSources }
    const microphone = me.getTrackPublication('microphone')
    if (microphone && !canPublishSources.includes(2)) void me.unpublishTrack(microphone.track)
    this.emit('participantPermissionsChanged', undefined, me)
  }
  getActiveDevice = () => 'default'
  switchActiveDevice: (...wanted: unknown[]) => Promise<boolean> = async () => true
}

/** Somebody else, with their publications as `source` or `source:name`, of which `-` in front marks a muted one. */
export function join(room: Room, identity: string, ...sources: string[]): Participant {
  const participant = new Participant(identity)
  for (const entry of sources) {
    // The entry '-microphone:fx' gives the source 'microphone' and the name 'fx', and is muted.
    // 'camera' gives an empty name and the kind 'video'.
    const [source, trackName = ''] = entry.replace('-', '').split(':') as [string, string?]
    const publication: FakePublication = {
      source,
      trackName,
      kind: ['camera', 'screen_share'].includes(source) ? 'video' : 'audio',
      isMuted: entry.startsWith('-'),
      isDesired: false,
      setSubscribed(on: boolean) {
        // No event is sent here, nor when somebody joins: a test that wants the engine to hear of
        // it emits it on the room.
        publication.isDesired = on
        publication.track = on ? { kind: publication.kind } : undefined
      },
      setEnabled: (on: boolean) => void (publication.enabled = on),
      setVideoQuality: (quality: number) => void (publication.quality = quality),
    }
    participant.trackPublications.set(entry, publication)
  }
  room.remoteParticipants.set(identity, participant)
  return participant
}
