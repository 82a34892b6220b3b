import { playMailSound } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import { showToast } from '#core/ui/store.ts'
import { afterGame, patchPet, usePet } from '../state/store.ts'
import { emptyOnSignOut } from '../state/timers.ts'

/** The post office is shown, beginning with the letter `id` if there is one. */
export const useMailOpen = createStore<{ open: boolean; id?: string }>(() => ({ open: false, id: undefined }))
emptyOnSignOut(useMailOpen)

export const openPostOffice = (): void => useMailOpen.setState({ open: true })
export const closeMail = (): void => useMailOpen.setState({ open: false, id: undefined })

export interface MailEvent {
  unread: number
  /** A letter to show at once. */
  open?: string
  /** Of the letter that has come. */
  subject?: string
  sender?: string
  /** It brings the reward of a mission. */
  done?: boolean
}

export function onPetMail({ unread, open, subject, sender, done }: MailEvent): void {
  patchPet({ mailUnread: unread })
  if (open)
    afterGame(() => {
      useMailOpen.setState({ open: true, id: open })
      playMailSound()
    })
  if (!subject) return
  const from = sender ? ` (${sender})` : ''
  showToast(
    done
      ? `Missão cumprida: ${subject}. A recompensa espera na caixa de correio.`
      : `Chegou carta nos Correios: ${subject}${from}`,
  )
}

/** Sounds when there are more letters than before; those that were there at the start are no news. */
export function watchMailUnread(): void {
  usePet.subscribe(({ pet }, before) => {
    const known = before.pet?.mailUnread
    if (known !== undefined && (pet?.mailUnread ?? 0) > known) playMailSound()
  })
}
