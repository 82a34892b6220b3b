import { playMailSound } from '#core/sound/play-cue.ts'
import { showToast } from '#core/ui/store.ts'
import { patchPet, usePet } from './state/store.ts'

export interface MailEvent {
  unread: number
  /** Of the letter that has come. */
  subject?: string
  sender?: string
  /** It brings the reward of a mission. */
  done?: boolean
}

export function onPetMail({ unread, subject, sender, done }: MailEvent): void {
  patchPet({ mailUnread: unread })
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
