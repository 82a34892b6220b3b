import { type Camera, Ray, type Scene, type Vector3 } from 'three'
import { round1 } from '#shared/numbers.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { backMs, burningOn, inHandMs, type PotView } from '#shared/party/views/potato.ts'
import type { ModeContext } from '../../core/mode.ts'
import { clamp01 } from '../../core/motion.ts'
import { type BannerTone, setPartyHud, showBanner } from '../../hud/store.ts'
import { throwPotato } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { makeSprite } from '../../core/models.ts'
import { reticleTexture } from './models.ts'
import type { PlayroomMap } from './playroom/playroom.ts'
import type { PotatoBot, Robots } from './robots.ts'
import { findTarget } from './sight.ts'

const { POT_HOLD_MS } = PARTY_RULES
/** The HUD hears of a ring's filling in so many steps. */
const RING_STEPS = 40

const filled = (ms: number, of: number) => (of ? Math.floor(clamp01(ms / of) * RING_STEPS) / RING_STEPS : 1)

function turnDown(text: string, tone: BannerTone, ms: number): void {
  showBanner(text, tone, ms)
  partySynth.fxs.wrong()
}

interface Parts {
  ctx: ModeContext
  map: PlayroomMap
  robots: Robots
  camera: Camera
  /** The user's. */
  feet: Vector3
}

/** Holding the button aims, letting go throws. */
export class Thrower {
  /** A throw is on its way to the server. */
  throwing = false
  private target: PotatoBot | null = null
  private readonly parts: Parts
  private readonly reticle = makeSprite(reticleTexture(), 0xffffff, 1.3, false)
  private readonly gaze = new Ray()

  constructor(scene: Scene, parts: Parts) {
    this.parts = parts
    Object.assign(this.reticle.material, { depthTest: false, toneMapped: false })
    scene.add(Object.assign(this.reticle, { renderOrder: 20, visible: false }))
    parts.ctx.scope.onEnd(() => setPartyHud({ target: null, hold: 0, back: 1, aiming: false }))
  }

  /** For when something else lets go of the button. */
  stopAiming(): void {
    this.target = null
  }

  update(pot: PotView, t: number): void {
    const { ctx, map, robots, camera } = this.parts
    const { input } = ctx.core
    const { reticle, gaze } = this
    const canAim = burningOn(pot) === ctx.me && !this.throwing
    const isSteering = canAim && input.locked && input.on
    const aiming = isSteering && input.down
    const inHand = inHandMs(pot, ctx.serverNow())
    if (isSteering && !aiming && this.target) this.release(pot, this.target, inHand)

    gaze.origin.copy(camera.position)
    camera.getWorldDirection(gaze.direction)
    const target = (this.target = aiming ? findTarget(map, gaze, robots.others(pot)) : null)
    const id = target?.id ?? null
    const hold = canAim ? filled(inHand, POT_HOLD_MS) : 0
    const back = filled(inHand, backMs(pot, id))
    setPartyHud({ target: id, aiming, hold, back })

    reticle.visible = Boolean(target)
    if (!target) return
    reticle.position.copy(target.feet).y += 1.05
    reticle.material.rotation = 3 * t
    reticle.material.color.set(hold === 1 && back === 1 ? 0xffffff : 0x999999)
  }

  async throwAt({ id, feet }: PotatoBot): Promise<void> {
    const { ctx } = this.parts
    this.throwing = true
    const refusal = await throwPotato(id, round1(feet.distanceTo(this.parts.feet)))
    if (!refusal) return
    this.throwing = false
    // When it blew up in the meantime, that is the news.
    if (ctx.view()?.pot?.phase === 'play') turnDown(refusal, 'bad', 1500)
  }

  private release(pot: PotView, target: PotatoBot, inHand: number): void {
    if (inHand < POT_HOLD_MS) turnDown('Segura mais um pouquinho!', 'info', 900)
    else if (inHand < backMs(pot, target.id)) turnDown('Espere o anel encher para devolver!', 'info', 900)
    else void this.throwAt(target)
  }
}
