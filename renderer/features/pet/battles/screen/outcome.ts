/*
 * Turns the summary of a battle into title, tone and subtitle as `you` reads them; the first check
 * that matches wins, so the special endings are tested before the plain win or loss.
 */
import type { BattleSummary, SideIndex } from '#shared/battle/records.ts'

export interface OutcomeText {
  title: string
  tone: 'win' | 'lose' | 'draw'
  sub: string
}

export const TRAINING_IS_FREE = 'Treino: não vale nada'

export function battleOutcomeText({ outcome, won, home }: BattleSummary, you: SideIndex): OutcomeText {
  if (outcome === 'fled') return { title: 'Você fugiu!', tone: 'draw', sub: 'Escapou em segurança.' }
  if (outcome === 'draw') return { title: 'Empate!', tone: 'draw', sub: 'Nenhum dos dois caiu.' }
  // The outcome carries the side that gave up: for reader 1, 'forfeit1' is their own surrender,
  // while 'forfeit0' goes on to the checks of `won`.
  if (outcome === `forfeit${you}`) {
    const sub = home ? 'Conta como derrota: você vai acordar em casa.' : 'Conta como derrota.'
    return { title: 'Você desistiu', tone: 'lose', sub }
  }
  if (won) {
    const sub = outcome.startsWith('forfeit') ? 'O oponente desistiu.' : 'Bela batalha!'
    return { title: 'Vitória!', tone: 'win', sub }
  }
  // Compared with false itself, so a null or missing `won` gets the neutral ending below.
  if (won === false) {
    const sub = home
      ? 'Tudo escurece... você vai acordar em casa, do lado da cama.'
      : 'Seu mascote desmaiou e já está dormindo para recuperar vida.'
    return { title: 'Derrota', tone: 'lose', sub }
  }
  return { title: 'Fim da batalha', tone: 'draw', sub: '' }
}
