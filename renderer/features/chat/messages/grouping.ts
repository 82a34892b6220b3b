import type { Message } from '#shared/protocol/records.ts'

/** Longer pauses begin anew, with the author's picture and name. */
const GROUP_WINDOW_MS = 7 * 60_000

interface Moment {
  at: number
  day: string
}
// A list looks at the times of all its messages whenever one is added.
const moments = new WeakMap<object, Moment>()

function momentOf(message: Pick<Message, 'createdAt'>): Moment {
  let moment = moments.get(message)
  if (!moment) {
    const date = new Date(message.createdAt)
    moments.set(message, (moment = { at: date.getTime(), day: date.toDateString() }))
  }
  return moment
}

type Grouped = Pick<Message, 'createdAt' | 'type' | 'author'>

export const beginsDay = (message: Grouped, before: Grouped | undefined): boolean =>
  !before || momentOf(message).day !== momentOf(before).day

/** Whether a message goes on with what its author said just before. */
export const continues = (message: Grouped, before: Grouped | undefined): boolean =>
  before !== undefined &&
  !beginsDay(message, before) &&
  message.author.id === before.author.id &&
  message.type === 'default' &&
  before.type === 'default' &&
  momentOf(message).at - momentOf(before).at < GROUP_WINDOW_MS
