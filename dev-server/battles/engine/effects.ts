/*
 * Maps each kind of skill effect to what it does around a blow. A before hook writes to the shared
 * Use, which lands and strike then read. An after hook reads the same Use, in some cases the
 * damage dealt, and changes the fighters or the scene. So before hooks have to run ahead of the
 * first hit, and hooks such as drain once dealt has been added up.
 */
import { skillHealPct } from '#shared/battle/mastery.ts'
import type { SkillEffect, SkillEffectOf } from '#shared/battle/skills/types.ts'
import { FLYING_SPECIES } from '#shared/battle/skills/types.ts'
import type { Use } from './blow.ts'
import type { LastingEffect } from './fighter.ts'
import { changeMp, cleanse, cure, happens, heal, inflict, last, other, tell, wear } from './scene.ts'

/**
 * aimed is a function because a buff can go either way, depending on its self flag.
 */
interface Rule<Effect> {
  /** It is done to the target, which may evade it, and not once that has fallen. */
  aimed?: (effect: Effect) => boolean
  /** Changes the blow before it falls. */
  before?: (use: Use, effect: Effect) => void
  /** Happens after the blow. */
  after?: (use: Use, effect: Effect) => void
  /** After each hit of the blow. */
  everyHit?: true
}

const yes = () => true
const percentOf = (whole: number, percent: number) => (whole * percent) / 100

/**
 * Asked from a before hook, so the target's HP is as it was ahead of the blow. Exactly half is not
 * below: 50 of 100 gives no bonus.
 */
const BONUS_HOLDS: Record<SkillEffectOf<'bonusIf'>['cond'], (use: Use) => boolean> = {
  night: ({ scene }) => scene.battle.night,
  foeFlying: ({ target }) => (FLYING_SPECIES as readonly string[]).includes(target.species),
  foeHpBelow50: ({ target }) => target.hp < target.maxHp / 2,
}

const STAT_WORDS: Record<SkillEffectOf<'buff'>['stat'], string> = {
  atk: 'O ataque',
  def: 'A defesa',
  vel: 'A velocidade',
  eva: 'A esquiva',
  acc: 'A precisão',
  crit: 'A chance de crítico',
}

/** Puts a lasting effect on the user, and says so. */
const onUser =
  <Effect extends LastingEffect>(line: (name: string) => string) =>
  ({ scene, side, user }: Use, effect: Effect) => {
    last(user, effect, true)
    tell(scene, { k: 'buff', side, text: line(user.name) })
  }

function giveMp({ scene, side, user }: Use, points: number): void {
  const amount = changeMp(user, points)
  if (amount) tell(scene, { k: 'buff', side, amount, text: `${user.name} recuperou ${amount} de MP.` })
}

/**
 * Gives back the points taken as a positive number, for mpSteal: a change of -12 is told as 12 and
 * returned as 12.
 */
function takeMp({ scene, side, target }: Use, points: number): number {
  const amount = changeMp(target, -points)
  if (amount)
    tell(scene, { k: 'buff', side: other(side), amount, text: `${target.name} perdeu ${-amount} de MP.` })
  return -amount
}

/**
 * The mapped type demands an entry for each kind in SkillEffect and gives its hooks that kind's
 * own fields.
 */
export const EFFECTS: { [Kind in SkillEffect['k']]: Rule<SkillEffectOf<Kind>> } = {
  crit: {
    // Several crit effects add up in crit, while the last mult given replaces the one before it.
    before(use, { add, mult }) {
      use.crit += add
      use.critMult = mult ?? use.critMult
    },
  },
  pierce: { before: (use, { pct }) => void (use.pierce = pct) },
  ignoreShield: { before: (use) => void (use.ignoresShield = true) },
  neverMiss: { before: (use) => void (use.neverMisses = true) },
  hits: { before: (use, { n }) => void (use.hits = n) },
  bonusIf: {
    before(use, { cond, mult }) {
      if (BONUS_HOLDS[cond](use)) use.factor *= mult
    },
  },

  buff: {
    // A buff on the user is not aimed, so the target's evasion or fall has no say in it.
    aimed: ({ self }) => !self,
    after({ scene, side, user, target }, effect) {
      if (!happens(scene, effect.chance)) return
      const { stat, pct: amount } = effect
      const fighter = effect.self ? user : target
      last(fighter, effect, effect.self)
      const verb = amount > 0 ? 'subiu' : 'caiu'
      const text = `${STAT_WORDS[stat]} de ${fighter.name} ${verb}!`
      tell(scene, { k: 'buff', side: effect.self ? side : other(side), stat, amount, text })
    },
  },
  status: {
    aimed: yes,
    everyHit: true,
    // Marked everyHit, so a skill of two hits has two chances to inflict it.
    after({ scene, side }, { status, chance, turns }) {
      if (happens(scene, chance)) inflict(scene, other(side), status, turns)
    },
  },
  flinch: {
    aimed: yes,
    after({ scene, target }, { chance }) {
      if (happens(scene, chance)) target.hesitates = true
    },
  },
  dot: {
    aimed: yes,
    // The amount of -1 only marks a loss and is no number of HP; dispel and seal send the same.
    after({ scene, side, target }, effect) {
      last(target, effect)
      tell(scene, {
        k: 'buff',
        side: other(side),
        amount: -1,
        text: `${target.name} vai perder HP aos poucos.`,
      })
    },
  },
  dispel: {
    aimed: yes,
    after({ scene, side, target }) {
      // An attack buff of 25 goes, while a defence buff of -20 and other kinds such as regen stay.
      const kept = target.lasting.filter(({ effect }) => effect.k !== 'buff' || effect.pct < 0)
      if (kept.length === target.lasting.length) return
      target.lasting = kept
      tell(scene, {
        k: 'buff',
        side: other(side),
        amount: -1,
        text: `Os reforços de ${target.name} sumiram!`,
      })
    },
  },
  seal: {
    aimed: yes,
    after({ scene, side, target }, { turns }) {
      // Nobody is ever left without a move.
      if (!target.lastSkill || target.lastSkill === 'effort') return
      target.sealed = { id: target.lastSkill, turns }
      tell(scene, {
        k: 'buff',
        side: other(side),
        amount: -1,
        text: `Um golpe de ${target.name} foi selado!`,
      })
    },
  },
  mpBurn: {
    aimed: yes,
    after(use, { pct, minPct = 0 }) {
      const { mp, maxMp } = use.target
      // The limit is a share of maxMp and must be exceeded: with maxMp 50 and minPct 40, a target
      // at 20 MP is spared and one at 21 is not.
      if (mp > percentOf(maxMp, minPct)) takeMp(use, percentOf(maxMp, pct))
    },
  },
  mpSteal: {
    aimed: yes,
    // takeMp runs first, and the user is given the amount it reports, not the share asked for.
    after: (use, { pct }) => giveMp(use, takeMp(use, percentOf(use.target.maxMp, pct))),
  },

  heal: {
    after: ({ scene, side, user }, { pct }) => heal(scene, side, percentOf(user.maxHp, skillHealPct(pct))),
  },
  drain: { after: ({ scene, side, dealt }, { pct }) => heal(scene, side, percentOf(dealt, pct)) },
  mpFromDamage: { after: (use, { pct }) => giveMp(use, percentOf(use.dealt, pct)) },
  mpGain: { after: (use, { pct }) => giveMp(use, percentOf(use.user.maxMp, pct)) },
  cleanse: { after: ({ scene, side }) => cleanse(scene, side) },
  cureBurn: { after: ({ scene, side }) => cure(scene, side, 'burn') },
  selfDamage: {
    // With 100 maxHp, a pct of 20 and 15 HP left, the price is 14 instead of 20. At 1 HP it is 0
    // and nothing happens.
    after({ scene, side, user }, { pct }) {
      // A price, not a way to lose.
      const points = Math.min(percentOf(user.maxHp, pct), user.hp - 1)
      if (points >= 1) wear(scene, side, points, { text: `O esforço custou HP a ${user.name}.` })
    },
  },
  shield: {
    after({ scene, side, user }, { pct, turns, reflect = 0 }) {
      // Replaces a shield that is still up instead of adding to it. With the turn added here, a
      // shield for two turns meets two blows of the foe, as the engine test checks.
      user.shield = { points: Math.round(percentOf(user.maxHp, pct)), turns: turns + 1, reflect }
      tell(scene, { k: 'shield', side, text: `${user.name} ergueu um escudo!` })
    },
  },
  regen: { after: onUser((name) => `${name} vai se recuperar aos poucos.`) },
  thorns: { after: onUser((name) => `${name} se cobriu de espinhos!`) },
  freeMp: { after: onUser((name) => `A sorte está com ${name}!`) },
  immunity: { after: onUser((name) => `Nenhuma condição nova pega ${name}!`) },
  guard: { after: onUser((name) => `${name} levantou a guarda!`) },
  survive: { after: onUser((name) => `${name} não vai cair tão fácil!`) },
  dodge: {
    after({ scene, side, user }) {
      user.dodges = true
      tell(scene, { k: 'buff', side, stat: 'eva', text: `${user.name} está pronto para se esquivar!` })
    },
  },
  decoy: {
    // strike clears this flag at the next hit on the user, which then does no damage.
    after({ scene, side, user }) {
      user.decoy = true
      tell(scene, { k: 'buff', side, text: `Um sósia apareceu na frente de ${user.name}!` })
    },
  },
}

/** The table's entry for an effect of any kind. */
export const ruleOf = (effect: SkillEffect): Rule<SkillEffect> => EFFECTS[effect.k] as Rule<SkillEffect>
