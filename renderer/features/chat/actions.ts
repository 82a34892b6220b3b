import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { wishes } from '#core/ui/controls/wishes.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import type { CreatePollRequest, VotePollRequest } from '#shared/protocol/requests/messages.ts'
import type { RollRequest } from '#shared/protocol/requests/rolls.ts'
import { makeInTurn, makeNonce } from './delivery.ts'
import { newestId, post } from './posting.ts'
import { isMineSince, storedMessage, useMessages } from './store.ts'
import { deleting, removeMessages } from './targets.ts'

const pathOf = ({ channelId, id }: Pick<Message, 'channelId' | 'id'>) =>
  `/channels/${channelId}/messages/${id}` as const

/** True when it worked; a failure has been reported. */
async function attempt(work: () => Promise<unknown>): Promise<boolean> {
  try {
    await work()
    return true
  } catch (error) {
    reportError(error)
    return false
  }
}

/** Changes what the store holds by now: the message that was clicked may be older. */
function change(message: Message, changes: Partial<Message>): void {
  const stored = storedMessage(message)
  if (stored) useMessages.getState().update({ ...stored, ...changes })
}

/** False when the edit failed: the editor then keeps its text. */
export async function editMessage(message: Message, text: string): Promise<boolean> {
  const { content } = storedMessage(message) ?? message
  if (text.trim() === content.trim()) return true
  return attempt(async () =>
    useMessages.getState().update(await api.patch(pathOf(message), { content: text })),
  )
}

export function confirmDeleteMessage(message: Message): void {
  openModal({
    kind: 'confirm',
    title: 'Excluir mensagem',
    body: 'Tem certeza de que deseja excluir esta mensagem? Esta ação não pode ser desfeita.',
    confirmLabel: 'Excluir',
    danger: true,
    async onConfirm() {
      deleting.add(message.id)
      try {
        await api.delete(pathOf(message)).catch((error: unknown) => {
          // Gone already, perhaps by a first try whose answer was lost.
          if (!(error instanceof ApiError && error.status === 404)) throw error
        })
        removeMessages(message.channelId, [message.id])
      } finally {
        deleting.delete(message.id)
      }
    },
  })
}

const reactions = wishes<boolean>()

/** Shows at once; the event that follows changes nothing more. */
export function toggleReaction(message: Message, emoji: string): Promise<void> {
  const key = `${message.id}:${emoji}`
  const shown = (storedMessage(message) ?? message).reactions.some(
    (entry) => entry.emoji === emoji && entry.me,
  )
  const path = `${pathOf(message)}/reactions/${encodeURIComponent(emoji)}` as const
  const show = (on: boolean) =>
    useMessages.getState().reaction(message.channelId, message.id, emoji, on ? 1 : -1, true)
  const wish = !(reactions.newest(key) ?? shown)
  show(wish)
  return reactions.send(key, wish, async (add) => {
    try {
      await (add ? api.put(path) : api.delete(path))
    } catch (error) {
      show(!add)
      throw error
    }
  })
}

/** What the user has just chosen, until the server shows it. */
export const useWantedReaction = ({ id }: Message, emoji: string) => reactions.useNewest(`${id}:${emoji}`)
export const useWantedVote = ({ id }: Message) => votes.useNewest(id)

const votes = wishes<number[]>()

/** Replaces my whole vote; no options withdraw it. */
export function votePoll(message: Message, optionIds: number[]): Promise<void> {
  return votes.send(message.id, optionIds, (wish) => {
    const body: VotePollRequest = { optionIds: wish }
    return api.put(`${pathOf(message)}/poll`, body)
  })
}

/** A click on an option, also while the one before it is still on its way. */
export function toggleVote(message: Message, optionId: number): Promise<void> {
  const { poll } = storedMessage(message) ?? message
  const mine = votes.newest(message.id) ?? poll?.myVotes ?? []
  const others = mine.filter((id) => id !== optionId)
  if (mine.includes(optionId)) return votePoll(message, others)
  return votePoll(message, poll?.multiple ? [...others, optionId] : [optionId])
}

/** By what they say, polls that got no answer, with the channel's newest message before them. */
const unanswered = new Map<string, string>()

/** Fails by throwing. */
export async function createPoll(
  channelId: string,
  question: string,
  options: string[],
  multiple: boolean,
  nonce = makeNonce(),
): Promise<void> {
  const body = { question, options, multiple, nonce } satisfies CreatePollRequest
  const key = JSON.stringify([channelId, question, options])
  const after = unanswered.get(key)
  const isIt = (message: Message) =>
    isMineSince(message, after!) &&
    JSON.stringify([channelId, message.poll?.question, message.poll?.options.map(({ text }) => text)]) === key
  await makeInTurn({ channelId, nonce, content: question }, () => {
    unanswered.set(key, after ?? newestId(channelId))
    return post(channelId, 'polls', body, after !== undefined && isIt)
  })
  unanswered.delete(key)
}

export async function setPinned(message: Message, pinned: boolean): Promise<boolean> {
  const path = `/channels/${message.channelId}/pins/${message.id}` as const
  change(message, { pinned })
  const isDone = await attempt(() => (pinned ? api.put(path) : api.delete(path)))
  // An edit that came in meanwhile doesn't know of it.
  change(message, { pinned: isDone ? pinned : !pinned })
  if (isDone) showToast(pinned ? 'Mensagem fixada no canal' : 'Mensagem desafixada', 'success')
  return isDone
}

export function removeEmbeds(message: Message): Promise<boolean> {
  return attempt(async () => {
    await api.delete(`${pathOf(message)}/embeds`)
    change(message, { embeds: undefined })
  })
}

let rolls = 0

/** Asks the server to draw; everybody sees the result as a message. */
export function sendRoll(
  { channelId, args }: { channelId: string; args: string },
  roll: RollRequest,
): Promise<boolean> {
  const nonce = `r${Date.now()}-${rolls++}`
  const content = `/${roll.k} ${args}`.trim()
  return attempt(() =>
    makeInTurn({ channelId, nonce, content }, () => post(channelId, 'roll', { ...roll, nonce })),
  )
}
