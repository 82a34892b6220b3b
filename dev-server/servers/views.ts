/*
 * Turns stored records into what a client receives, leaving out internal fields and resolving ids
 * to people, pictures, files and stickers. Most views take the reader's id, since own votes, own
 * roles and visible channels differ from person to person. The full server view is composed of the
 * smaller ones, and its voice states follow from the channels the reader may see. The views build
 * new objects and leave the stored records unchanged.
 */
import type {
  Attachment,
  Channel,
  FullServer,
  Member,
  Message,
  Poll,
  Server,
  VoiceState,
} from '#shared/protocol/records.ts'
import type { RollResult } from '#shared/rolls.ts'
import type { App } from '../core/app.ts'
import type { StoredChannel, StoredMember, StoredServer } from './records.ts'
import type { StoredFile, StoredMessage, StoredPoll } from '../chat/records.ts'
import { pictureUrl, publicUser } from '../people/people.ts'
import { channelsOf, may, rightsInChannel } from './rights.ts'

// The stored records as a reader gets them: who reads decides about own votes, roles and the other side of a chat.

export function channelView(app: App, channel: StoredChannel, reader: string): Channel {
  // Whatever is not named here is sent to the client through rest, so a new internal field of
  // StoredChannel must be taken out at this line.
  const { messages, people, openFor: _, ...rest } = channel
  const lastMessageId = messages.at(-1)?.id ?? null
  // For a chat between people this lists everyone but the reader. Server channels without people
  // get no recipients key at all.
  const recipients = people?.filter((id) => id !== reader).map((id) => publicUser(app, id))
  return { ...rest, lastMessageId, ...(recipients && { recipients }) }
}

/**
 * Roles go out highest first, in a sorted copy: the stored array runs the other way, and closeGaps
 * and musicChannel rely on its order.
 */
export function serverView(app: App, server: StoredServer, reader: string): Server {
  const { id, name, description, icon, ownerId, members } = server
  return {
    id,
    name,
    description,
    iconUrl: pictureUrl(app, icon),
    ownerId,
    roles: server.roles.toSorted((a, b) => b.position - a.position),
    myRoleIds: members.get(reader)?.roleIds ?? [],
    memberCount: members.size,
  }
}

export function visibleChannels(app: App, serverId: string, reader: string): StoredChannel[] {
  return channelsOf(app, serverId).filter((channel) =>
    may(rightsInChannel(app, channel, reader), 'VIEW_CHANNEL'),
  )
}

export function fullServerView(app: App, server: StoredServer, reader: string): FullServer {
  const channels = visibleChannels(app, server.id, reader)
  // Filters by the channels already found visible, so nobody learns who is talking in a channel
  // hidden from them.
  const voiceStates = [...app.data.voice.values()].filter((state) =>
    channels.some(({ id }) => id === state.channelId),
  )
  return {
    ...serverView(app, server, reader),
    channels: channels.map((channel) => channelView(app, channel, reader)),
    voiceStates: voiceStates.map((state) => voiceView(app, state)),
  }
}

export function memberView(app: App, server: StoredServer, member: StoredMember): Member {
  const { userId, nickname, roleIds, joinedAt } = member
  return { serverId: server.id, user: publicUser(app, userId), nickname, roleIds, joinedAt }
}

export function voiceView(app: App, state: VoiceState): VoiceState {
  return { ...state, user: publicUser(app, state.userId) }
}

export function fileView(file: StoredFile, reader: string): Attachment {
  const { id, filename, bytes, isImage, width, height, spoiler, voice, viewOnce } = file
  // A file without viewOnce counts as not opened; the value is used only when viewOnce is set.
  const opened = viewOnce?.openedBy.has(reader) ?? false
  return {
    id,
    filename,
    size: bytes.length,
    isImage,
    width,
    height,
    spoiler,
    voice,
    viewOnce: viewOnce && {
      opened,
      // How often it was opened is told to its sender only.
      views: reader === file.ownerId ? viewOnce.openedBy.size : 0,
      expired: viewOnce.expired,
    },
  }
}

/**
 * An option's id is its index in the list. The voters are people, not votes: if one picks 0 and 1
 * and another picks 1, the options count 1 and 2 while voters is 2.
 */
export function pollView({ question, options, multiple, votes }: StoredPoll, reader: string): Poll {
  return {
    question,
    options: options.map((text, id) => ({ id, text, votes: votesFor(votes, id) })),
    multiple,
    voters: votes.size,
    myVotes: votes.get(reader) ?? [],
  }
}

const votesFor = (votes: StoredPoll['votes'], option: number) =>
  [...votes.values()].filter((chosen) => chosen.includes(option)).length

/**
 * The nonce goes back to the author alone. Reactions are sent as a count and whether the reader
 * took part, without the list of people.
 */
export function messageView(
  app: App,
  channel: StoredChannel,
  message: StoredMessage,
  reader: string,
): Message {
  const { id, authorId, type, content, createdAt, editedAt, pinned, mentions, mentionEveryone } = message
  const { embeds, music, nonce, poll, replyToId, roll, stickerId } = message
  const sticker = stickerId ? app.data.stickers.get(stickerId) : undefined
  return {
    id,
    channelId: channel.id,
    serverId: channel.serverId,
    author: publicUser(app, authorId),
    type,
    content,
    nonce: reader === authorId ? nonce : undefined,
    createdAt,
    editedAt,
    pinned,
    mentions,
    mentionEveryone,
    replyTo: replyToId ? replyView(app, channel, replyToId) : undefined,
    attachments: message.fileIds.flatMap((fileId) => {
      // A file no longer stored is dropped from the attachments, so the list can be shorter than
      // fileIds.
      const file = app.data.files.get(fileId)
      return file ? [fileView(file, reader)] : []
    }),
    reactions: message.reactions.map(({ emoji, userIds }) => ({
      emoji,
      count: userIds.length,
      me: userIds.includes(reader),
    })),
    poll: poll && pollView(poll, reader),
    embeds,
    sticker: sticker && { id: sticker.id, width: sticker.width, height: sticker.height },
    roll: roll && rollView(roll),
    music,
  }
}

/**
 * Gives only the content and author of the original, so a chain of replies is not followed
 * further. An original missing from this channel is reported as deleted, with its id kept.
 */
function replyView(app: App, channel: StoredChannel, id: string): Message['replyTo'] {
  const original = channel.messages.find((message) => message.id === id)
  if (!original) return { id, deleted: true, content: null, author: null }
  return { id, deleted: false, content: original.content, author: publicUser(app, original.authorId) }
}

/** A pick of rock, paper, scissors stays secret until both have played. */
function rollView(roll: RollResult): RollResult {
  // Other kinds of roll and finished games pass unchanged. In an open game each player is cut down
  // to the id, which still shows who takes part.
  if (roll.k !== 'jokenpo' || roll.done) return roll
  return { ...roll, players: roll.players.map(({ id }) => ({ id })) }
}
