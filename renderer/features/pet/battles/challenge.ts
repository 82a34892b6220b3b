/*
 * Sends a challenge, keeps it as waiting for at most a minute and clears it when a refusal comes
 * in. A failed request is reported and leaves waiting as it was.
 */
import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'

const ANSWER_MS = 60_000

/** The challenge that the user has sent and that nobody has answered. */
export const useBattle = createStore<{ waiting: { inviteId: string; name: string } | null }>(() => ({
  waiting: null,
}))

export async function challenge(userId: string, name: string): Promise<void> {
  try {
    const { id } = await api.post<{ id: string }>('/battle/invite', { targetId: userId })
    useBattle.setState({ waiting: { inviteId: id, name } })
    // The timer clears just its own invite: if another was sent 30 s later, it finds a different
    // id and leaves that one its full minute.
    setTimeout(
      () => useBattle.setState(({ waiting }) => ({ waiting: waiting?.inviteId === id ? null : waiting })),
      ANSWER_MS,
    )
    showToast(`Desafio de batalha enviado para ${name}. Ele tem 1 minuto para aceitar.`, 'success')
  } catch (error) {
    reportError(error)
  }
}

export function onPetBattle({ kind, byName }: { kind?: string; byName?: string }): void {
  if (kind !== 'declined') return
  useBattle.setState({ waiting: null })
  showToast(`${byName} recusou o desafio de batalha`)
}
