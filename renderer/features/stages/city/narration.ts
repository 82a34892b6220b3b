import type { CityView, NightKind } from '#shared/call-games/city-view.ts'
import { CITY_ROLES } from '#shared/call-games/city.ts'
import { DAWN, VERDICT } from './timeline.ts'

type Narration = [title: string, subtitle: string]
type NameOf = (userId: string) => string

const NIGHT_LINES = [
  'A noite cai sobre a cidade. Todos fecham os olhos...',
  'Mais uma noite fria. A cidade dorme... ou finge que dorme.',
  'As luzes se apagam. Alguém aqui não vai dormir hoje.',
  'Silêncio na cidade. Só se ouve o vento e uns passos suspeitos.',
]

const WAKE_CALLS: Record<NightKind, string> = {
  kill: 'Assassino, acorde. Escolha sua vítima.',
  save: 'Médico, acorde. Quem você vai proteger esta noite?',
  check: 'Detetive, acorde. De quem você desconfia?',
}

export function cityNarration(view: CityView, me: string, elapsed: number, nameOf: NameOf): Narration {
  switch (view.phase) {
    case 'lobby':
      return ['', '']
    case 'roles':
      return ['Cada um recebeu um papel em segredo', 'Guarde o seu. Ninguém mais pode ver.']
    case 'night':
      return [NIGHT_LINES[(view.day - 1) % NIGHT_LINES.length], nightCall(view, me)]
    case 'dawn':
      return atDawn(view, elapsed, nameOf)
    case 'day':
      return ['Hora de conversar!', 'Quem é o assassino? Acusem, defendam-se, inventem histórias.']
    case 'vote':
      return ['Votação!', 'Em silêncio, cada um aponta quem deve sair da cidade.']
    case 'verdict':
      return atVerdict(view, elapsed, nameOf)
    case 'end':
      return view.winner === 'town'
        ? ['A cidade venceu!', 'O assassino foi pego. Todo mundo pode dormir em paz.']
        : ['Os assassinos tomaram a cidade!', 'Não sobrou ninguém para impedir.']
  }
}

function nightCall({ players, night }: CityView, me: string): string {
  if (!players.some(({ id, alive }) => id === me && alive)) return 'Fantasmas só assistem.'
  return night?.kind
    ? WAKE_CALLS[night.kind]
    : 'Você dorme profundamente. Microfone desligado, olhos fechados.'
}

/** Empty when the view doesn't hold the role. */
function unmasking({ players }: CityView, userId: string): string {
  const role = players.find(({ id }) => id === userId)?.role
  return role ? `Era ${CITY_ROLES[role].name}.` : ''
}

function atDawn(view: CityView, elapsed: number, nameOf: NameOf): Narration {
  const { died, saved, healed } = view.dawn ?? {}
  const care = healed ? `O médico passou a noite cuidando de ${nameOf(healed)}.` : ''
  if (elapsed < DAWN.shot) return ['A cidade acorda...', 'O sol nasce e todos saem de casa.']
  if (died && elapsed < DAWN.told) return ['BANG!', 'Um tiro ecoa pela praça.']
  if (died) return [`${nameOf(died)} foi encontrado sem vida.`, `${unmasking(view, died)} ${care}`.trim()]
  if (saved && elapsed < DAWN.revival) return ['BANG!', `${nameOf(saved)} foi atacado...`]
  if (saved)
    return [`${nameOf(saved)} foi atacado, mas o médico chegou a tempo!`, 'Ninguém morreu esta noite.']
  return ['Noite tranquila.', `Ninguém foi atacado. ${care || 'Suspeito...'}`]
}

function atVerdict(view: CityView, elapsed: number, nameOf: NameOf): Narration {
  const { out, tie } = view.verdict ?? {}
  if (out && elapsed < VERDICT.told)
    return ['A cidade decidiu...', `${nameOf(out)}, alguma última palavra? Não? Ótimo.`]
  if (out) return [`${nameOf(out)} foi expulso da cidade.`, unmasking(view, out)]
  if (tie) return ['Empate!', 'Ninguém sai hoje. A noite vem aí...']
  return ['Ninguém foi expulso.', 'A cidade preferiu esperar. Será que foi uma boa?']
}
