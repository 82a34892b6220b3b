import type { Vector3 } from 'three'
import { isLocalServer } from '#core/net/local-server.ts'
import type { PartyMoveBody } from '#shared/party/requests.ts'
import { TOWER_ITEM_IDS, TOWER_RULES, type TowerItemId } from '#shared/party/tower-rules.ts'
import { clamp01 } from '../../../core/motion.ts'
import { showBanner } from '../../../hud/store.ts'
import { towerDrop, towerGive, towerPunch, towerUseItem } from '../../../moves.ts'
import type { EffectName } from '../../../sound/effects.ts'
import { partySynth } from '../../../sound/synth.ts'
import type { Aim } from './aim.ts'
import { type Arena, facing, rounded } from './arena.ts'
import type { Contacts } from './contacts.ts'
import type { FirstPerson } from './first-person.ts'
import type { Robots } from './robots.ts'

const { GLOVE_RANGE, PISTOL_RANGE, PUNCH_COOLDOWN_MS, PISTOL_COOLDOWN_MS } = TOWER_RULES
const TOWER_SMOKE_AIM_S = 0.15
/** A little longer than the server's, which must never have to refuse. */
const REST_MS = { punch: PUNCH_COOLDOWN_MS + 30, pistol: PISTOL_COOLDOWN_MS + 50 }
/** When the server has taken a use. The other items sound with their effect. */
const USE_SOUNDS: Partial<Record<TowerItemId, EffectName>> = {
  banana: 'drop',
  trampolim: 'drop',
  fumaca: 'whoosh',
  escudo: 'shield',
}
const GIVE_KEYS = TOWER_ITEM_IDS.map((id, at) => [`Digit${at + 1}`, id] as const)

const heading = ({ x, z }: Vector3) => ({ dx: Math.round(x * 1000) / 1000, dz: Math.round(z * 1000) / 1000 })

interface Helpers {
  aim: Aim
  robots: Robots
  contacts: Contacts
  firstPerson: FirstPerson
}

/** The mouse button and the item keys. */
export class Hands {
  private readonly arena: Arena
  private readonly helpers: Helpers
  private wasDown = false
  /** A tap on a touchpad is over before the next frame. */
  private wasTapped = false
  /** Since when the smoke bomb is aimed, in the game's seconds. */
  private aimAt: number | null = null
  private punchAt = 0
  private shotAt = 0

  constructor(arena: Arena, helpers: Helpers) {
    this.arena = arena
    this.helpers = helpers
    const { scope, core } = arena.ctx
    scope.listen(
      core.canvas,
      'mousedown',
      ({ button }) => (this.wasTapped = button === 0 && this.isInControl),
    )
  }

  get showsArc(): boolean {
    return this.aimAt !== null && this.arena.t - this.aimAt > TOWER_SMOKE_AIM_S
  }

  /** The pistol's, from 0 to 1. */
  get recharge(): number {
    const { ctx, heldBy } = this.arena
    return heldBy()?.k === 'pistola' ? clamp01((ctx.serverNow() - this.shotAt) / PISTOL_COOLDOWN_MS) : 1
  }

  private get isInControl(): boolean {
    const { input } = this.arena.ctx.core
    return input.locked && input.on
  }

  stopAiming(): void {
    this.aimAt = null
  }

  update(): void {
    const { t, ctx, heldBy, isPlaying } = this.arena
    const { input } = ctx.core
    const item = heldBy()?.k
    const isDown = input.down && this.isInControl
    if (isPlaying() && (this.wasTapped || (isDown && !this.wasDown))) {
      if (item === 'fumaca') this.aimAt = t
      else if (item) void this.useItem()
      else this.punch()
    }
    this.wasDown = isDown
    this.wasTapped = false
    if (this.aimAt !== null && (!isDown || item !== 'fumaca' || !isPlaying())) {
      this.stopAiming()
      if (item === 'fumaca' && this.isInControl) void this.useItem()
    }

    for (const [code, id] of GIVE_KEYS)
      if (input.hit(code) && isPlaying() && isLocalServer()) void towerGive(id)
    if (input.hit('KeyQ') && item) {
      partySynth.fxs.drop()
      void towerDrop()
    }
  }

  punch(): void {
    const { ctx, walker } = this.arena
    const { aim, robots, firstPerson } = this.helpers
    if (ctx.serverNow() - this.punchAt < REST_MS.punch) return
    this.punchAt = ctx.serverNow()
    robots.get(ctx.me)?.bot.punch()
    firstPerson.jab()
    partySynth.fxs.whoosh()
    void towerPunch({ to: aim.punchTarget(), ...heading(facing(walker.yaw)) })
  }

  async useItem(): Promise<void> {
    const k = this.arena.heldBy()?.k
    const details = k && this.arena.isPlaying() && this.prepare(k)
    if (!details) return
    const refusal = await towerUseItem({ k, ...details })
    const sound = USE_SOUNDS[k]
    if (refusal) showBanner(refusal, 'bad', 1200)
    else if (sound) partySynth.fxs[sound]()
  }

  /** What the server must know beside the item; null when it can't be used now. */
  private prepare(k: TowerItemId): Omit<PartyMoveBody<'tower/use'>, 'k'> | null {
    const { ctx, walker } = this.arena
    const { aim, contacts } = this.helpers
    switch (k) {
      case 'luva':
        return { to: aim.aimTarget(14, GLOVE_RANGE), ...heading(aim.flatDirection()) }
      case 'pistola':
        if (ctx.serverNow() - this.shotAt < REST_MS.pistol) return null
        this.shotAt = ctx.serverNow()
        return { to: aim.aimTarget(4, PISTOL_RANGE), ...heading(aim.flatDirection()) }
      case 'banana':
      case 'trampolim': {
        const spot = aim.placeSpot()
        if (spot?.ok) return rounded(spot.p)
        showBanner(spot ? 'Tem alguém (ou alguma coisa) aí' : 'Mire no chão mais perto', 'bad', 1100)
        partySynth.fxs.wrong()
        return null
      }
      case 'fumaca':
        return rounded(aim.throwSpot())
      case 'portal':
        contacts.restPortals()
        return rounded(walker.feet)
      default:
        return {}
    }
  }
}
