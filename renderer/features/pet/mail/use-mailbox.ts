import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { showToast } from '#core/ui/store.ts'
import type { MailAnswer, Mailbox, MailLetter, MailReply } from '#shared/pet/mail.ts'
import { loadProfile } from '../battles/store.ts'
import { usePolaroidViewer } from '../polaroid/store.ts'
import { petRequest, showGrowth } from '../state/requests.ts'
import { expectBalance, usePet } from '../state/store.ts'
import { lettersOfTab, type MailTab, tabOf } from './letters.ts'

const MAIL = '/pets/@me/mail'

/** Shows the count on the pet's mailbox too. A letter may come while an answer that doesn't know it is on its way. */
async function withUnread(asked: Promise<Mailbox>): Promise<Mailbox> {
  const put = expectBalance()
  const mailbox = await asked
  put({ mailUnread: mailbox.unread })
  return mailbox
}

/** The letter that is asked for while it lies in that tab, else the tab's first. */
function shownIn(mailbox: Mailbox, wanted: { tab?: MailTab; id?: string }) {
  const asked = mailbox.letters.find(({ id }) => id === wanted.id)
  const tab = wanted.tab ?? (asked ? tabOf(asked) : lettersOfTab(mailbox, 'new').length ? 'new' : 'old')
  const letters = lettersOfTab(mailbox, tab)
  return { tab, letters, letter: asked && tabOf(asked) === tab ? asked : letters.at(0) }
}

/** The post office's pile, what is chosen in it, and what can be done to that. */
export function useMailbox(initialId?: string) {
  const load = useLoad((signal) => withUnread(api.get(MAIL, signal)), [])
  const mailbox = load.value
  /** Without a tab, the tab follows the letter. */
  const [wanted, choose] = useState<{ tab?: MailTab; id?: string }>({ id: initialId })
  const [busy, setBusy] = useState(false)
  const isHere = useIsHere()
  const shown = mailbox && shownIn(mailbox, wanted)

  async function markRead(letter?: MailLetter): Promise<void> {
    choose({ tab: shown?.tab, id: shown?.letter?.id })
    const path = letter ? (`${MAIL}/${letter.id}/read` as const) : (`${MAIL}/read-all` as const)
    try {
      const next = await withUnread(api.post(path))
      load.set(() => next)
    } catch (error) {
      reportError(error)
      load.reload()
    }
  }
  async function send({ id }: MailLetter, word: MailAnswer | 'gift'): Promise<MailReply | null> {
    choose({ id })
    setBusy(true)
    const reply = await petRequest<MailReply>('post', `${MAIL}/${id}/${word}`, {})
    setBusy(false)
    // After a refusal or a lost answer the letter may not be what the pile shows.
    if (reply) {
      expectBalance()({ mailUnread: reply.mail.unread })
      load.set(() => reply.mail)
    } else load.reload()
    return reply
  }
  async function answer(letter: MailLetter, word: MailAnswer): Promise<void> {
    const before = usePet.getState().pet
    const reply = await send(letter, word)
    if (before && reply) showGrowth(before, reply.pet)
    const { skill, items, backpack } = reply?.outcome ?? {}
    // Where only the answer was lost, the skill was learned and the things lie in the bag all the same.
    if (!reply || skill || items || backpack) void loadProfile({ quiet: true })
    const isGone = reply?.mail.letters.some(({ id, state }) => id === letter.id && state === 'gone')
    if (reply?.outcome) showToast(reply.outcome.text, isGone ? 'info' : 'success')
    else if (reply && word === 'accept' && letter.deal?.k === 'mission')
      showToast('Missão aceita. Boa sorte!', 'success')
  }
  async function openGift(letter: MailLetter): Promise<void> {
    if (!(await send(letter, 'gift'))) return
    showToast('Presente aberto! A polaroide foi para o seu inventário.', 'success')
    if (isHere()) usePolaroidViewer.getState().show()
  }
  return { load, shown, choose, busy, markRead, answer, openGift }
}
