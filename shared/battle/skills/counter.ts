import type { StatusId } from '../rules.ts'
import type { BattleStat, SkillDef, SkillEffect, SkillEffectOf } from './types.ts'

const AGAINST_STATUS: Record<StatusId, string> = {
  burn: 'Uma Erva Cura-Tudo apaga a Queimadura; alguns golpes de Água também.',
  poison: 'O Veneno piora a cada turno: limpe logo no primeiro.',
  sleep: 'Um golpe forte acorda quem dorme, e o cochilo ainda devolve MP.',
  freeze: 'O gelo derrete em um turno: guarde HP para a vez perdida.',
  paralysis: 'Paralisado, o mascote fica lento e pode travar: limpe antes de gastar MP.',
  fear: 'O Medo enfraquece o ataque: use esses turnos para curar ou se proteger.',
  silence: 'Quem está em Silêncio ainda pode usar itens e o Esforço.',
  confusion: 'Confuso, o mascote pode acertar a si mesmo: uma Erva Cura-Tudo resolve.',
}

const AGAINST_RAISED: Record<BattleStat, string> = {
  atk: 'Erga um escudo e deixe o embalo passar.',
  def: 'Veneno, Queimadura e golpes que ignoram defesa não ligam para isso.',
  vel: 'Agir primeiro não é bater mais forte: aguente e responda.',
  eva: 'Golpes que nunca erram acertam do mesmo jeito.',
  acc: 'Não conte com a esquiva: prefira um escudo.',
  crit: 'O crítico vem com aviso: proteja-se antes dele.',
}

const AGAINST_LOWERED: Record<BattleStat, string> = {
  atk: 'Com o ataque em baixa, aposte em status e em dano por turno.',
  def: 'Um escudo cobre a brecha enquanto a defesa estiver baixa.',
  vel: 'Quem já era lento quase não sente a diferença.',
  eva: 'Sem esquiva, o jeito é escudo.',
  acc: 'Use golpes que nunca erram, ou aproveite para se curar.',
  crit: 'Só atrapalha quem depende de crítico.',
}

const AGAINST_BONUS: Record<SkillEffectOf<'bonusIf'>['cond'], string> = {
  night: 'De dia, é só um golpe comum.',
  foeFlying: 'Quem tem os pés no chão escapa do pior.',
  foeHpBelow50: 'Cure-se antes de cair abaixo da metade do HP.',
}

const AGAINST_KIND: Record<Exclude<SkillEffect['k'], 'buff' | 'status' | 'bonusIf'>, string> = {
  heal: 'Quem se cura não ataca: é a hora do seu golpe mais forte.',
  crit: 'Depende de sorte, e um escudo segura até o crítico.',
  pierce: 'Defesa alta ajuda pouco: confie na esquiva e no HP.',
  drain: 'Quanto menos dano passar, menos ele se cura: reforce a defesa.',
  shield: 'Espere o escudo cair ou use um golpe que o atravesse.',
  mpGain: 'Recarregar gasta a vez: pressione enquanto ele toma fôlego.',
  mpBurn: 'Gaste o seu MP antes, ou leve um Elixir de Mana.',
  cleanse: 'Guarde os seus status para depois da limpeza.',
  ignoreShield: 'Escudo não adianta: invista em defesa ou em cura.',
  flinch: 'Perder a vez é raro: só não deixe a cura para o último instante.',
  cureBurn: 'Queimar não compensa: tente Veneno ou dano direto.',
  regen: 'A cura vem aos poucos: concentre o dano antes que ela se complete.',
  dot: 'O estrago vem aos poucos: cure-se cedo ou encurte a luta.',
  dispel: 'Deixe para se fortalecer depois desse golpe.',
  mpFromDamage: 'Com defesa alta, sobra pouco dano para virar MP.',
  thorns: 'Bater machuca: use status até os espinhos caírem.',
  mpSteal: 'Leve um Elixir de Mana e golpes baratos.',
  freeMp: 'Só economiza MP, e nem sempre: ataque enquanto ele torce.',
  immunity: 'Esqueça os status por enquanto: dano direto entra normalmente.',
  neverMiss: 'Esquivar não adianta: defesa e escudo, sim.',
  selfDamage: 'Ele paga com o próprio HP: resista e dê o troco.',
  guard: 'Veneno e Queimadura passam direto pela guarda.',
  seal: 'Não dependa de uma habilidade só; usar um item no turno evita o selo.',
  hits: 'São golpes pequenos: defesa alta amortece todos.',
  dodge: 'Gaste a esquiva dele com um golpe barato, ou ataque com Luz.',
  survive: 'Espere o efeito acabar, ou tenha um segundo golpe pronto.',
  decoy: 'Estoure o sósia com um golpe barato.',
}

/** Answers the first effect, which is what a skill is about. */
export function counterHint({ effects }: Pick<SkillDef, 'effects'>): string {
  const effect = effects.at(0)
  if (!effect) return 'É só força: escudo e defesa alta dão conta.'
  if (effect.k === 'buff') return (effect.pct > 0 ? AGAINST_RAISED : AGAINST_LOWERED)[effect.stat]
  if (effect.k === 'status') return AGAINST_STATUS[effect.status]
  return effect.k === 'bonusIf' ? AGAINST_BONUS[effect.cond] : AGAINST_KIND[effect.k]
}
