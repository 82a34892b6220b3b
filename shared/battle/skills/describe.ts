import { skillHealPct } from '../mastery.ts'
import { STATUS_NAMES } from '../rules.ts'
import {
  MAX_LASTING_STACKS,
  WHOLE_BATTLE,
  type BattleStat,
  type SkillDef,
  type SkillEffect,
  type SkillEffectOf,
} from './types.ts'

// The cards' texts are made from the numbers, so that none can contradict them.

const STAT_WORDS: Record<BattleStat, string> = {
  atk: 'o ataque',
  def: 'a defesa',
  vel: 'a velocidade',
  eva: 'a esquiva',
  acc: 'a precisão',
  crit: 'a chance de crítico',
}

const BONUS_CONDITIONS: Record<SkillEffectOf<'bonusIf'>['cond'], string> = {
  night: 'à noite',
  foeFlying: 'em quem voa',
  foeHpBelow50: 'se o alvo tiver menos da metade do HP',
}

function lasting(turns: number): string {
  if (turns === WHOLE_BATTLE) return `pelo resto da luta (acumula até ${MAX_LASTING_STACKS} vezes)`
  return turns === 1 ? 'por 1 turno' : `por ${turns} turnos`
}

const maybe = (chance: number | undefined, does: string, toDo: string) =>
  chance && chance < 100 ? `Tem ${chance}% de chance de ${toDo}` : does

function describeBuff({ stat, pct, turns, self, chance }: SkillEffectOf<'buff'>): string {
  if (stat === 'crit' && pct === 100) return `O próximo golpe, em até ${turns} turnos, é crítico`
  const verb = pct > 0 ? maybe(chance, 'Aumenta', 'aumentar') : maybe(chance, 'Reduz', 'reduzir')
  const whose = self ? (pct > 0 ? '' : ' de quem usa') : ' do alvo'
  return `${verb} ${STAT_WORDS[stat]}${whose} em ${Math.abs(pct)}% ${lasting(turns)}`
}

function describeEffect(effect: SkillEffect, severalHits: boolean): string {
  switch (effect.k) {
    case 'buff':
      return describeBuff(effect)
    case 'status': {
      const verb = maybe(effect.chance, 'Causa', 'causar')
      const time = effect.turns ? ` ${lasting(effect.turns)}` : ''
      return `${verb} ${STATUS_NAMES[effect.status]}${time}${severalHits ? ' a cada golpe' : ''}`
    }
    case 'heal':
      return `Recupera ${skillHealPct(effect.pct)}% do HP`
    case 'crit': {
      const damage = effect.mult ? `, e o crítico vale ×${String(effect.mult).replace('.', ',')}` : ''
      return `Tem +${effect.add} pontos de chance de crítico${damage}`
    }
    case 'pierce':
      return effect.pct === 100 ? 'Ignora toda a defesa do alvo' : `Ignora ${effect.pct}% da defesa do alvo`
    case 'drain':
      return `Converte ${effect.pct}% do dano em HP`
    case 'shield': {
      const reflection = effect.reflect ? ` e devolve ${effect.reflect}% do dano` : ''
      return `Ergue um escudo de ${effect.pct}% do HP ${lasting(effect.turns)}${reflection}`
    }
    case 'mpGain':
      return `Recupera ${effect.pct}% do MP`
    case 'bonusIf':
      return `Causa ${Math.round((effect.mult - 1) * 100)}% a mais de dano ${BONUS_CONDITIONS[effect.cond]}`
    case 'mpBurn':
      return `Tira ${effect.pct}% do MP do alvo${effect.minPct ? `, se ele tiver mais de ${effect.minPct}%` : ''}`
    case 'cleanse':
      return 'Remove as condições negativas de quem usa'
    case 'ignoreShield':
      return 'Atravessa escudos'
    case 'flinch':
      return `Tem ${effect.chance}% de chance de fazer o alvo perder a vez`
    case 'cureBurn':
      return 'Cura a Queimadura de quem usa'
    case 'regen':
      return `Recupera ${skillHealPct(effect.pct)}% do HP a cada turno, ${lasting(effect.turns)}`
    case 'dot':
      return `${effect.heal ? 'Rouba' : 'Tira'} ${effect.pct}% do HP do alvo a cada turno, ${lasting(effect.turns)}`
    case 'dispel':
      return 'Desfaz os bônus do alvo'
    case 'mpFromDamage':
      return `Converte ${effect.pct}% do dano em MP`
    case 'thorns':
      return `Devolve ${effect.pct}% do dano físico recebido ${lasting(effect.turns)}`
    case 'mpSteal':
      return `Rouba ${effect.pct}% do MP do alvo`
    case 'freeMp':
      return `Cada habilidade tem ${effect.chance}% de chance de sair de graça ${lasting(effect.turns)}`
    case 'immunity':
      return `Protege de novos status ${lasting(effect.turns)}`
    case 'neverMiss':
      return 'Nunca erra'
    case 'selfDamage':
      return `Custa ${effect.pct}% do próprio HP`
    case 'guard':
      return `Reduz o dano físico recebido em ${effect.pct}% ${lasting(effect.turns)}`
    case 'seal':
      return `Sela a última habilidade do alvo ${lasting(effect.turns)}`
    case 'hits':
      return `O dano vem em ${effect.n} golpes`
    case 'dodge':
      return 'O próximo ataque do oponente erra, a não ser que seja de Luz'
    case 'survive': {
      const healing = effect.healPct ? `, mais ${skillHealPct(effect.healPct)}% de cura` : ''
      return `Uma vez por luta, ${lasting(effect.turns)}, resiste ao golpe final com 1 HP${healing} e +${effect.velPct}% de velocidade`
    }
    case 'decoy':
      return `Cria um sósia de força ${effect.pct} que absorve um golpe`
  }
}

/** Its power and each of its effects, a sentence each. */
export function describeSkill({ power, effects }: Pick<SkillDef, 'power' | 'effects'>): string {
  const severalHits = effects.some(({ k }) => k === 'hits')
  const sentences = effects.map((effect) => `${describeEffect(effect, severalHits)}.`)
  return [...(power ? [`Poder ${power}.`] : []), ...sentences].join(' ')
}
