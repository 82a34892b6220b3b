import { PerspectiveCamera, Vector3, type Vector3Like } from 'three'
import type { PonteView } from '#shared/party/views/bridge.ts'
import type { Actor, Cast } from '../../core/blocks/cast.ts'
import type { ModeContext } from '../../core/mode.ts'
import { dampPoint } from '../../core/motion.ts'
import { setPartyHud } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'

const ORIGIN = new Vector3()
const wanted = new Vector3()

const farthest = (actors: Actor[]): Actor | undefined =>
  actors.toSorted((a, b) => b.bot.root.position.z - a.bot.root.position.z)[0]

/** High behind the user; once they have arrived, behind somebody who is still walking. */
export class BridgeCamera {
  readonly camera = new PerspectiveCamera(52, 1, 0.1, 300)
  private readonly ctx: ModeContext
  private readonly cast: Cast
  private readonly camLook = new Vector3(0, 0, 4)
  private specWho: Actor | undefined
  private clicked = false

  constructor(ctx: ModeContext, cast: Cast) {
    const { core, scope } = ctx
    this.ctx = ctx
    this.cast = cast
    this.camera.position.set(0, 12, -14)
    scope.listen(core.canvas, 'pointerdown', ({ button }) => (this.clicked ||= button === 0 && core.input.on))
  }

  jumpTo({ x, z }: { x: number; z: number }): void {
    this.camera.position.set(0.5 * x, 12, z - 10)
    this.camLook.set(0.7 * x, 0, z + 6)
  }

  update(ponte: PonteView, dt: number): void {
    const { x, y, z } = this.followed(ponte)
    this.clicked = false
    setPartyHud({ spec: this.specWho?.id ?? null, specFree: false })
    dampPoint(this.camera.position, wanted.set(0.55 * x, 11.5 + Math.max(-2, y), z - 10.5), 3, dt)
    dampPoint(this.camLook, wanted.set(0.7 * x, 0, z + 6), 4, dt)
    this.camera.lookAt(this.camLook)
  }

  private followed({ spawns, done }: PonteView): Vector3Like {
    const { me } = this.ctx
    const own = me in spawns ? this.cast.botOf(me) : undefined
    if (own && !done.includes(me)) {
      this.specWho = undefined
      return own.bot.root.position
    }
    const players = [...this.cast.actors.values()].filter(({ id }) => id in spawns)
    const walking = players.filter(({ id }) => !done.includes(id))
    const at = this.specWho ? walking.indexOf(this.specWho) : -1
    if (at < 0) this.specWho = farthest(walking)
    else if (this.clicked && walking.length > 1) {
      this.specWho = walking[(at + 1) % walking.length]
      partySynth.fxs.pop()
    }
    return (this.specWho ?? own ?? farthest(players))?.bot.root.position ?? ORIGIN
  }
}
