export type Source = 'microphone' | 'camera' | 'screen_share'

/** The media server beside this one, through which a call's sound and pictures go. Rooms are named by channel. */
export interface Media {
  /** WebSocket address that the clients connect to. */
  url: string
  token: (participant: string, room: string, sources: Source[]) => string
  /** Changes what a participant may send, in the running room; no sources: nothing. */
  permit: (participant: string, room: string, sources: Source[]) => void
  /** Puts a participant out of a room. */
  remove: (participant: string, room: string) => void
  /** Tells the room's clients of a participant who has no connection, or that this one has gone. */
  announce: (participant: string, room: string, isThere: boolean) => void
  /** Sends data in such a participant's name, to everybody or to those whom `to` takes. It may get lost. */
  sendAs: (
    participant: string,
    room: string,
    topic: string,
    text: string,
    to?: (identity: string) => boolean,
  ) => void
  onGone: (listener: (participant: string, room: string) => void) => void
  room: (name: string) => { participants: ReadonlyMap<string, unknown> }
  close: () => void | Promise<void>
}
