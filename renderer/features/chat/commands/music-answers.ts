import type { MusicCommand } from '#shared/music.ts'

type AnswerListener = (state: unknown, command: MusicCommand, channelId: string) => void

const listeners: AnswerListener[] = []

/** For the music queue: its new state comes with the answer to a typed command. */
export const onMusicAnswer = (listener: AnswerListener): void => void listeners.push(listener)

export const tellMusicAnswer: AnswerListener = (...answer) => {
  for (const listener of listeners) listener(...answer)
}
