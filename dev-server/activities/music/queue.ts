// The rules of a queue, without clock or network.
import type { MusicTrack } from '#shared/music.ts'
import type { Song } from '../../songs/songs.ts'

export interface Track extends Pick<MusicTrack, 'id' | 'status' | 'error' | 'addedBy' | 'backBy'> {
  song: Song
  played?: boolean
}

export interface Queue {
  tracks: Track[]
  /** Past the end after the last track. */
  index: number
  playing: boolean
  /** Seconds. */
  position: number
  /** Counts the starts of tracks. */
  play: number
  shuffle: boolean
  repeat: boolean
}

export const emptyQueue = (): Queue => ({
  tracks: [],
  index: 0,
  playing: false,
  position: 0,
  play: 0,
  shuffle: false,
  repeat: false,
})

export const currentOf = ({ tracks, index }: Queue): Track | undefined => tracks[index]
export const waitingIn = ({ tracks, index }: Queue): Track[] => tracks.slice(index + 1)
export const isSounding = (queue: Queue): boolean => queue.playing && currentOf(queue)?.status === 'ready'

const canPlay = ({ status }: Track) => status !== 'error'

/** Without a track the queue has ended. */
export function begin(queue: Queue, track: Track | undefined): void {
  queue.index = track ? queue.tracks.indexOf(track) : queue.tracks.length
  queue.playing = Boolean(track)
  queue.position = 0
  queue.play++
  if (!track) return
  track.played = true
  delete track.backBy
}

export function advance(queue: Queue, random: () => number): void {
  const { tracks, shuffle, repeat } = queue
  let choices = (shuffle ? tracks.filter(({ played }) => !played) : waitingIn(queue)).filter(canPlay)
  if (!choices.length && repeat) {
    for (const track of tracks) track.played = false
    choices = tracks.filter(canPlay)
  }
  begin(queue, choices[shuffle ? Math.floor(random() * choices.length) : 0])
}

/** From the first track, to its start. */
export function goBack(queue: Queue, userId: string): void {
  const earlier = queue.tracks.slice(0, queue.index).findLast(canPlay)
  begin(queue, earlier ?? currentOf(queue))
  if (earlier) earlier.backBy = userId
}

/** After its end the queue plays from the top. */
export function resume(queue: Queue): void {
  if (currentOf(queue)) return void (queue.playing = true)
  for (const track of queue.tracks) track.played = false
  begin(queue, queue.tracks.find(canPlay))
}

/** They play at once when nothing else does. */
export function insert(queue: Queue, tracks: Track[], asNext = false): void {
  const current = currentOf(queue)
  queue.tracks.splice(current && asNext ? queue.index + 1 : queue.tracks.length, 0, ...tracks)
  if (!current) begin(queue, tracks[0])
}

export function remove(queue: Queue, track: Track, random: () => number): void {
  if (track === currentOf(queue)) {
    // Or a repeating queue could come back to it.
    track.status = 'error'
    advance(queue, random)
  }
  const at = queue.tracks.indexOf(track)
  queue.tracks.splice(at, 1)
  if (at < queue.index) queue.index--
}

/** Gives how many of the waiting tracks changed places. */
export function mixWaiting(queue: Queue, random: () => number): number {
  const before = waitingIn(queue)
  const left = [...before]
  const mixed = before.map(() => left.splice(Math.floor(random() * left.length), 1)[0])
  queue.tracks.splice(queue.index + 1, mixed.length, ...mixed)
  return mixed.filter((track, at) => track !== before[at]).length
}
