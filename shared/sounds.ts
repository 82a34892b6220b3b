/** A sound effect of a server. */
export interface Sound {
  id: string
  serverId: string
  name: string
  emoji: string
  /** 0 to 100, set by its creator. */
  volume: number
  createdBy: string
}

/** Somebody dropped a sound into a call. */
export interface SoundPlay extends Pick<Sound, 'serverId' | 'emoji' | 'volume'> {
  channelId: string
  soundId: string
  userId: string
}
