export type Source = 'microphone' | 'camera' | 'screen_share'

/** The media server beside this one, through which a call's sound and pictures go. Rooms are named by channel. */
export interface Media {
  /** WebSocket address that the clients connect to. */
  url: string
  /** Admits one participant to a room. No sources: may only listen. */
  token: (participant: string, room: string, sources: Source[]) => string
  /** Changes what a participant may send, in the running room. */
  permit: (participant: string, room: string, sources: Source[]) => void
  /** Puts a participant out of a room. */
  remove: (participant: string, room: string) => void
  close: () => void | Promise<void>
}
