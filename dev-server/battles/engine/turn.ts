// A battle's course: the faster side begins, then they take turns. Time and people are outside.
import { findBattleItem } from '#shared/battle/items.ts'
import { skillHealPct, skillMpCost } from '#shared/battle/mastery.ts'
import type { BattleAction, BattleEvent, SideIndex } from '#shared/battle/records.ts'
import { BATTLE_RULES, type StatusId } from '#shared/battle/rules.ts'
import { effort, findSkill, type SkillId } from '#shared/battle/skills/catalog.ts'
import { type SkillDef, WHOLE_BATTLE } from '#shared/battle/skills/types.ts'
import { lands, strike, type Use } from './blow.ts'
import { ruleOf } from './effects.ts'
import { enterBattle, type Fighter, type FighterSpec, has, lastingOf, skillOf, speedOf } from './fighter.ts'
import { perkOf } from './perks.ts'
import {
  type BattleState,
  changeMp,
  cleanse,
  cure,
  end,
  happens,
  heal,
  inflict,
  other,
  type Scene,
  tell,
  wear,
} from './scene.ts'

const TURNS_MAX = 60
const MP_PER_TURN_PCT = 4
const FLEE_CHANCE = 60

const R = BATTLE_RULES

/**
 * The turn of side 0 is a mere start value: begin chooses the real first side by speed.
 */
export const newBattle = (specs: readonly [FighterSpec, FighterSpec], night: boolean): BattleState => ({
  sides: [enterBattle(specs[0]), enterBattle(specs[1])],
  turn: 0,
  turns: 0,
  night,
  end: null,
})

export function begin(battle: BattleState, random: () => number): BattleEvent[] {
  const scene: Scene = { battle, random, events: [] }
  const [a, b] = battle.sides
  // On equal speed side 0 begins.
  battle.turn = speedOf(b) > speedOf(a) ? 1 : 0
  const text = `A batalha começou! ${battle.sides[battle.turn].name} tem mais velocidade e começa.`
  tell(scene, { k: 'turn', side: battle.turn, text })
  // The opening turn gets its MP and upkeep like the later ones, so these events follow the
  // opening line in the same list.
  beginTurn(scene)
  return scene.events
}

/** Why the fighter can't use a skill now. */
export function skillBlock(fighter: Fighter, id: SkillId): string | undefined {
  // Effort is let through before the other checks, so a fighter that is silenced or out of MP
  // still has a move.
  if (id === effort.id) return
  if (has(fighter, 'silence')) return 'Em silêncio: só o Esforço e os itens funcionam'
  if (fighter.sealed?.id === id) return 'Habilidade selada'
  if (costOf(fighter, id) > fighter.mp) return 'MP insuficiente'
}

/**
 * A skill that is not among the carried ones counts as rank 1.
 */
export const rankOf = ({ skills }: Fighter, id: SkillId): number =>
  skills.find((skill) => skill.id === id)?.rank ?? 1

export const costOf = (fighter: Fighter, id: SkillId): number =>
  skillMpCost(skillOf(id), rankOf(fighter, id), fighter.palette, fighter.maxMp)

/** What wears down or heals the fighter whose turn begins. */
function tick(scene: Scene, side: SideIndex): void {
  const fighter = scene.battle.sides[side]
  const { name, maxHp } = fighter
  // Once the fighter has fallen, the later causes cost nothing and tell nothing, so it faints
  // once.
  const lose = (pct: number, text: string, status?: StatusId) =>
    fighter.hp ? wear(scene, side, (maxHp * pct) / 100, { text, status }) : 0
  if (has(fighter, 'burn')) lose(R.burnPct, `As chamas queimam ${name}.`, 'burn')
  const { poison } = fighter.status
  // The table is read from its end by the turns left, so poison moves along it as it runs out.
  // With three entries, 3 turns left read the first and 1 turn left the last; more turns than
  // entries also read the first.
  if (poison)
    lose(R.poisonPct[Math.max(0, R.poisonPct.length - poison)], `O veneno age em ${name}.`, 'poison')
  // One allowance for all the dots of this turn, apart from burn and poison. With a cap of 10,
  // dots of 6 and 7 percent take 6 and 4, and a third takes nothing.
  let left: number = R.dotCapPct
  for (const { effect } of lastingOf(fighter, 'dot')) {
    const pct = Math.min(effect.pct, left)
    left -= pct
    // A share of 0 must not reach wear, which takes at least one point.
    const lost = pct && lose(pct, `${name} perde um pouco de HP.`)
    // The foe gains the points really lost, after rounding and the limit of the HP left, not the
    // percent asked for.
    if (effect.heal && lost) heal(scene, other(side), lost)
  }
  for (const { effect } of lastingOf(fighter, 'regen'))
    heal(scene, side, (maxHp * skillHealPct(effect.pct)) / 100)
}

/** What makes the fighter lose its turn before it can choose. */
function skips(scene: Scene, side: SideIndex): boolean {
  const fighter = scene.battle.sides[side]
  const { name } = fighter
  const skip = (text: string, status?: StatusId) => {
    tell(scene, { k: 'skip', side, status, text })
    return true
  }
  // One reason is told per turn. A hesitation waits behind sleep and freeze, because its flag is
  // cleared just when it is itself the reason.
  if (has(fighter, 'sleep')) {
    changeMp(fighter, (fighter.maxMp * R.sleepMp) / 100)
    return skip(`${name} dorme e sonha com MP…`, 'sleep')
  }
  if (has(fighter, 'freeze')) return skip(`${name} não consegue mexer nem a ponta do nariz.`, 'freeze')
  if (!fighter.hesitates) return false
  fighter.hesitates = false
  return skip(`${name} hesitou e perdeu a vez.`)
}

/** Goes on to the next turn in which somebody may choose, or to the end. */
function beginTurn(scene: Scene): void {
  const { battle } = scene
  // Each pass is one turn: count it, give MP, wear down or heal, then see whether the fighter may
  // choose. On return either the battle has ended or battle.turn names the side that has to act.
  while (!battle.end) {
    const side = battle.turn
    const fighter = battle.sides[side]
    // Turns of both sides count, lost ones too. The 60th is still played, and the start of the
    // 61st makes a draw.
    if (++battle.turns > TURNS_MAX) return end(scene, 'draw', null)
    changeMp(fighter, (fighter.maxMp * MP_PER_TURN_PCT) / 100)
    tick(scene, side)
    // The end is checked first, so a fighter that fell to its burn is not told to be asleep as
    // well.
    if (battle.end || !skips(scene, side)) return
    // A lost turn ends like any other. Without this the statuses would not count down, and a
    // frozen fighter would stay frozen.
    endTurn(scene)
  }
}

function endTurn(scene: Scene): void {
  const { battle } = scene
  const side = battle.turn
  const fighter = battle.sides[side]
  // Just the side whose turn ends counts down; what lies on the foe waits for the foe's own turn.
  for (const status of Object.keys(fighter.status) as StatusId[])
    if (--fighter.status[status]! <= 0) cure(scene, side, status)
  // The effect's own length decides whether it lasts for the whole battle, since the stored count
  // may be one higher. Such effects keep their count, and the others go at zero.
  fighter.lasting = fighter.lasting
    .map((one) => ({ ...one, turns: one.effect.turns >= WHOLE_BATTLE ? one.turns : one.turns - 1 }))
    .filter(({ turns }) => turns > 0)
  if (fighter.shield && --fighter.shield.turns <= 0) fighter.shield = null
  if (fighter.sealed && --fighter.sealed.turns <= 0) fighter.sealed = null
  // This comes last, as all the counting above belongs to the side that is leaving.
  battle.turn = other(side)
}

/** A status may spoil what the fighter had chosen. */
function fails(scene: Scene, side: SideIndex): boolean {
  const fighter = scene.battle.sides[side]
  const { name } = fighter
  const spoils = (status: StatusId, chance: number, text: string) => {
    // The status is looked for before the chance, so a healthy fighter draws no random number
    // here.
    if (!has(fighter, status) || !happens(scene, chance)) return false
    tell(scene, { k: 'skip', side, status, text })
    return true
  }
  if (spoils('paralysis', R.paralysisFail, `${name} travou e perdeu a vez.`)) return true
  if (spoils('fear', R.fearFail, `${name} tremeu tanto que não fez nada.`)) return true
  if (!spoils('confusion', R.confusionFail, `${name} se atrapalhou todo…`)) return false
  // Hurting itself goes through wear, so it can make the fighter fall and end the battle. The
  // chosen skill is not played, and neither MP nor lastSkill changes.
  wear(scene, side, (fighter.maxHp * R.confusionSelfPct) / 100, { text: `…e acertou a própria cara!` })
  return true
}

function pay(scene: Scene, fighter: Fighter, id: SkillId): void {
  const luck = lastingOf(fighter, 'freeMp')
  // Each freeMp effect gets its own try, and the first that succeeds makes the skill free. Without
  // such effects the full cost is taken.
  if (!luck.some(({ effect }) => happens(scene, effect.chance))) changeMp(fighter, -costOf(fighter, id))
}

function playSkill(scene: Scene, side: SideIndex, skill: SkillDef<SkillId>): void {
  // The order matters: pay and announce, let effects prepare the use, see whether it lands, strike
  // hit by hit, then run what follows the blows and the perks of the palette. A miss leaves in the
  // middle, with the MP spent.
  const [user, target] = [scene.battle.sides[side], scene.battle.sides[other(side)]]
  const { id, type, power, effects } = skill
  const use: Use = {
    scene,
    side,
    user,
    target,
    skill,
    rank: rankOf(user, id),
    hits: 1,
    neverMisses: false,
    ignoresShield: false,
    pierce: 0,
    crit: 0,
    critMult: R.critMult,
    factor: 1,
    dealt: 0,
  }
  pay(scene, user, id)
  user.lastSkill = id
  user.used.add(id)
  tell(scene, { k: 'use', side, type, text: `${user.name} usou ${skill.name}!` })
  const perk = perkOf(user)
  // This stands before the check for a miss, so the perk heals even when the skill hits nobody.
  if (perk.heal && perk.heal.type === type) heal(scene, side, (user.maxHp * perk.heal.pct) / 100)

  // Effects get the use before lands and strike read it, so what they write there counts for this
  // very skill.
  for (const effect of effects) ruleOf(effect).before?.(use, effect)
  // A skill without power or an aimed effect makes no try to hit and so cannot miss.
  const isAimed = power > 0 || effects.some((effect) => ruleOf(effect).aimed?.(effect))
  const isDodged = power > 0 && target.dodges && type !== 'luz'
  // Any skill with power uses up the dodge, even one of the type luz, which the dodge does not
  // stop. Skills without power leave it in place.
  if (power > 0) target.dodges = false
  if (isAimed && (isDodged || !lands(use)))
    return tell(scene, { k: 'miss', side, text: `${target.name} escapou do golpe!` })

  // Runs the effects of one kind: those for every hit inside the loop, the others once at the end.
  // None run after the user has fallen, and aimed ones are left out when the target has.
  const run = (everyHit: boolean) => {
    for (const effect of effects) {
      const rule = ruleOf(effect)
      if (Boolean(rule.everyHit) !== everyHit || !user.hp) continue
      if (target.hp || !rule.aimed?.(effect)) rule.after?.(use, effect)
    }
  }
  // Ends early when either side falls. A skill without power still passes through once at one hit,
  // so its effects for every hit get their run.
  for (let hit = 0; hit < use.hits && user.hp && target.hp; hit++) {
    if (power > 0) strike(use)
    run(true)
  }
  run(false)
  // The perks below need damage dealt and a target that still stands.
  if (!use.dealt || !target.hp) return
  const { inflict: brings, flinch } = perk
  if (brings && brings.type === type && happens(scene, brings.chance))
    inflict(scene, other(side), brings.status)
  // The flag is read by skips when the target's next turn begins.
  if (flinch && happens(scene, flinch)) target.hesitates = true
}

function playItem(scene: Scene, side: SideIndex, id: string): void {
  const fighter = scene.battle.sides[side]
  const item = findBattleItem(id)!
  // An item breaks off what the last skill was, so nothing can refer back to a skill from before
  // it.
  fighter.lastSkill = null
  tell(scene, { k: 'use', side, text: `${fighter.name} usou ${item.name}!` })
  if (item.heal) heal(scene, side, (fighter.maxHp * item.heal) / 100)
  if (item.mp) {
    const amount = changeMp(fighter, (fighter.maxMp * item.mp) / 100)
    tell(scene, { k: 'buff', side, amount, text: `${fighter.name} recuperou ${amount} de MP.` })
  }
  if (item.cleanse) cleanse(scene, side)
  if (!item.shield) return
  const { pct, turns } = item.shield
  // One turn more than the item says, because the end of this turn already takes one: 2 are stored
  // as 3. A shield that was still up is replaced, not added to.
  fighter.shield = { points: Math.round((fighter.maxHp * pct) / 100), turns: turns + 1, reflect: 0 }
  tell(scene, { k: 'shield', side, text: `${fighter.name} ergueu um escudo!` })
}

function flee(scene: Scene, side: SideIndex, smoke: boolean): void {
  const { name } = scene.battle.sides[side]
  // Smoke works without a draw. A failed try costs the turn, since play then moves on to the other
  // side.
  if (smoke || happens(scene, FLEE_CHANCE)) return end(scene, 'fled', null)
  tell(scene, { k: 'skip', side, text: `${name} tentou fugir, mas não conseguiu!` })
}

/** A choice that is allowed, by the side whose turn it is; giving up is always possible. Tells what came of it. */
export function play(
  battle: BattleState,
  side: SideIndex,
  action: BattleAction,
  random: () => number,
): BattleEvent[] {
  const scene: Scene = { battle, random, events: [] }
  // The outcome names the side that gave up: forfeit0 is a win for side 1. The side need not be
  // the one whose turn it is.
  if (action.k === 'forfeit') end(scene, `forfeit${side}`, other(side))
  else if (action.k === 'flee') flee(scene, side, action.smoke === true)
  else if (action.k === 'item') playItem(scene, side, action.item)
  else if (!fails(scene, side)) playSkill(scene, side, findSkill(action.skill)!)
  if (!battle.end) {
    // endTurn hands the turn over and beginTurn works on whoever has it, so they can't change
    // places. The events returned run on through lost turns up to the next choice or the end.
    endTurn(scene)
    beginTurn(scene)
  }
  return scene.events
}
