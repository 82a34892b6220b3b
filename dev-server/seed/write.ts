/*
 * Plays each scene forward from its start: a line's message is stamped with the time passed so
 * far, and its length then moves the clock on for the next line. Ids come from that clock too, and
 * replies look up ids noted earlier, so lines have to be handled in order. Files go into
 * `data.files`, messages to the end of the channel's own list.
 */
import { idAt } from '../core/ids.ts'
import type { Data } from '../core/data.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredFile, StoredMessage } from '../chat/records.ts'
import { iso, moment } from './clock.ts'
import { SKETCH_SIZE, STICKERS } from './pictures.ts'
import type { Extra, Scene } from './talk.ts'
import { whistle } from './whistle.ts'

/**
 * The `g` flag is required: `matchAll` throws without it, and `replace` would change just the
 * first mention.
 */
const MENTION = /@\{([\w.]+)\}/g

/** Turns written scenes into the channel's messages. `people` gives the ids by user name. */
export function write(
  data: Data,
  people: Record<string, string>,
  channel: StoredChannel,
  scenes: Scene[],
): void {
  const idsOf = (names: string) => names.split(' ').map((name) => people[name])
  // Ids of lines labelled with `as`, shared by all scenes of one call. A `to` finds a label set by
  // an earlier line; otherwise the message has no reply target.
  const known = new Map<string, string>()
  // Two channels may talk in the same minute.
  const number = [...data.channels.keys()].indexOf(channel.id)

  for (const [daysAgo, time, lines] of scenes) {
    const start = moment(daysAgo, time)
    // Milliseconds since the scene began: a line of 20 characters adds 12000 + 9000, so the next
    // comes 21 seconds later.
    let passed = 0
    for (const [who, text, extra = {}] of lines) {
      const id = idAt(start.fixed + passed, number)
      const { poll } = extra
      const file = fileOf(extra)
      if (file) {
        // The file can share the message's id because a line carries at most one file.
        const owner = { id, ownerId: people[who], channelId: channel.id, messageId: id }
        data.files.set(id, { ...file, ...owner })
      }
      // Votes are kept by voter: `{ yes: 'a b', no: 'c' }` becomes [0] for a and b, and [1] for c.
      // A sticker is picked by its place in STICKERS, so `data.stickers` must hold them in the
      // same order.
      const message: StoredMessage = {
        id,
        authorId: people[who],
        type: extra.system ? 'system' : 'default',
        content: text.replace(MENTION, (_, name: string) => `<@${people[name]}>`),
        createdAt: iso(start.shown + passed),
        editedAt: extra.edited && iso(start.shown + passed + 90_000),
        pinned: extra.pinned ?? false,
        mentions: [...text.matchAll(MENTION)].map(([, name]) => people[name]),
        mentionEveryone: extra.everyone ?? false,
        replyToId: extra.to && known.get(extra.to),
        fileIds: file ? [id] : [],
        reactions: Object.entries(extra.react ?? {}).map(([emoji, names]) => ({
          emoji,
          userIds: idsOf(names),
        })),
        poll: poll && {
          question: poll.question,
          options: Object.keys(poll.options),
          multiple: poll.multiple ?? false,
          votes: new Map(
            Object.values(poll.options).flatMap((names, option) =>
              idsOf(names).map((voter) => [voter, [option]]),
            ),
          ),
        },
        roll: extra.roll,
        embeds: extra.embeds,
        stickerId: extra.sticker && [...data.stickers.keys()][STICKERS.indexOf(extra.sticker)],
      }
      channel.messages.push(message)
      if (extra.as) known.set(extra.as, id)
      // As long as it takes to think and to type.
      passed += 12_000 + text.length * 450
    }
  }

  // A picture wins over a file, and a file over a voice. The picture's sketch must already be in
  // `data.pictures`, or the spread adds nothing and the file has no content.
  function fileOf({ picture, file, voice }: Extra): Omit<StoredFile, 'id' | 'ownerId'> | undefined {
    const plain = { isImage: false, spoiler: false }
    if (picture) {
      const { name: filename, sketch, spoiler = false } = picture
      return { ...data.pictures.get(sketch)!, ...SKETCH_SIZE, filename, isImage: true, spoiler }
    }
    if (file) return { ...plain, type: 'text/csv', bytes: Buffer.from(file.text), filename: file.name }
    return voice ? { ...plain, ...whistle(voice), filename: 'mensagem-de-voz.wav' } : undefined
  }
}
