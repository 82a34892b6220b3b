import type { PerspectiveCamera, Scene } from 'three'
import { TOWER_ISLAND } from '#shared/party/levels/tower-island.ts'
import type { PartyView } from '#shared/party/views.ts'
import type { TowerView } from '#shared/party/views/tower.ts'
import { disposeScene } from '../../core/dispose.ts'
import type { GameMode, ModeContext } from '../../core/mode.ts'
import { savePartySettings } from '../../core/settings.ts'
import { SpectatorCamera } from '../../core/spectator-camera.ts'
import { setPartyHud, showBanner } from '../../hud/store.ts'
import { towerGive } from '../../moves.ts'
import { partySynth } from '../../sound/synth.ts'
import { addSky } from './level/sky.ts'
import { addSummit } from './level/summit.ts'
import { AimAids } from './play/aim-aids.ts'
import { Aim } from './play/aim.ts'
import { type Arena, createArena } from './play/arena.ts'
import { Boxes } from './play/boxes.ts'
import { Climber } from './play/climber.ts'
import { Contacts } from './play/contacts.ts'
import { FirstPerson } from './play/first-person.ts'
import { Hands } from './play/hands.ts'
import { Hits } from './play/hits.ts'
import { Marks } from './play/marks.ts'
import { Robots } from './play/robots.ts'
import { warmUp } from './play/warm-up.ts'

const { TOP_Y, TUNNEL_Y } = TOWER_ISLAND
const OVERVIEW = { pos: { x: 0, y: TOP_Y + 4, z: 34 }, target: { x: 0, y: TUNNEL_Y, z: 0 } }
/** The HUD hears of the pistol's recharge in so many steps. */
const RECHARGE_STEPS = 25

function createParts(arena: Arena) {
  const climber = new Climber(arena)
  const robots = new Robots(arena)
  const marks = new Marks(arena)
  const contacts = new Contacts(arena, marks)
  const firstPerson = new FirstPerson(arena)
  const aim = new Aim(arena, robots)
  return {
    climber,
    robots,
    marks,
    contacts,
    firstPerson,
    boxes: new Boxes(arena),
    aids: new AimAids(arena, aim),
    hands: new Hands(arena, { aim, robots, contacts, firstPerson }),
    hits: new Hits(arena, { climber, robots, marks, firstPerson }),
    setSmoke: addSky(arena.scene, arena.ctx.scope),
    moveSummit: addSummit(arena.scene, arena.fx),
  }
}

/** "Topo da Torre": climb the pillar and stay on it. Only the user's own robot is simulated here. */
export class TowerMode implements GameMode {
  readonly scene: Scene
  readonly camera: PerspectiveCamera
  readonly arena: Arena
  private readonly parts: ReturnType<typeof createParts>
  private last: Pick<TowerView, 'round' | 'phase'> | undefined
  private spectator: SpectatorCamera | undefined

  constructor(ctx: ModeContext) {
    this.arena = createArena(ctx)
    this.scene = this.arena.scene
    this.camera = this.arena.camera
    this.parts = createParts(this.arena)
    warmUp(this.arena)
    this.exposeHooks()
  }

  wantsLock(): boolean {
    return Boolean(this.arena.tower())
  }

  view({ tower, pause }: PartyView): void {
    if (!tower) return
    const { robots, boxes, marks, firstPerson, hands } = this.parts
    const { last } = this
    this.last = { round: tower.round, phase: tower.phase }
    robots.view(tower)
    if (tower.round !== last?.round) this.beginRound(tower, !last)
    if (last && last.phase !== 'play' && tower.phase === 'play') {
      partySynth.fxs.go()
      showBanner('JÁ!', 'good', 900)
    }
    boxes.view(tower)
    marks.view(tower)
    firstPerson.view()
    // A pause lets go of the button, which would count as the throw.
    if (pause) hands.stopAiming()
  }

  update(dt: number): void {
    const { arena } = this
    const { robots, boxes, marks, firstPerson, hands, aids, hits, setSmoke, moveSummit } = this.parts
    const tower = arena.tower()
    arena.level.tick((arena.t += dt))
    if (!tower) return arena.fx.update(dt)

    if (arena.isPlayer()) this.play(dt)
    robots.update(dt)
    this.placeCamera(dt)
    firstPerson.update(dt)
    aids.updateGhost()
    aids.updateArc(hands.showsArc)
    boxes.update(dt)
    moveSummit(arena.t, dt, Object.keys(tower.on).length > 0)
    const smoke = marks.update(dt)
    setSmoke(smoke, arena.isShielded())
    hits.update(dt)
    const cd = Math.floor(hands.recharge * RECHARGE_STEPS) / RECHARGE_STEPS
    setPartyHud({ dizzy: arena.isConfused(), smoke: smoke === 'other', cd })
    arena.fx.shake.scale = arena.isInside() ? 0.3 : 1
    arena.fx.update(dt, this.camera)
  }

  dispose(): void {
    this.spectator?.dispose()
    setPartyHud({ dizzy: false, smoke: false, cd: 1 })
    disposeScene(this.scene)
  }

  private beginRound({ round, rounds }: TowerView, isFirst: boolean): void {
    const { ctx, isPlayer } = this.arena
    const { robots, climber, hits } = this.parts
    robots.toSpawns()
    climber.toSpawn()
    hits.clear()
    if (isFirst) {
      if (isPlayer()) ctx.core.input.lockIfOn()
      const title = rounds > 1 ? `Topo da Torre · rodada ${round} de ${rounds}` : 'Topo da Torre'
      return showBanner(title, 'info', 2200, 'Suba e fique lá em cima!')
    }
    partySynth.fxs.whistle()
    showBanner(`Rodada ${round} de ${rounds}`, 'info', 2400, 'Todo mundo de volta lá embaixo!')
  }

  private play(dt: number): void {
    const { climber, boxes, contacts, hands } = this.parts
    climber.move(dt)
    if (this.arena.isPlaying()) {
      boxes.touch()
      contacts.touch()
    }
    climber.report(dt)
    hands.update()
  }

  private placeCamera(dt: number): void {
    const { ctx, walker, solids, isPlayer } = this.arena
    if (isPlayer()) {
      this.spectator?.dispose()
      this.spectator = undefined
      return walker.placeCamera(this.camera, this.parts.climber.roll)
    }
    const candidates = this.parts.robots.others().map(({ id, bot }) => ({ id, obj: bot.root }))
    this.spectator ??= new SpectatorCamera(OVERVIEW, solids.clip)
    this.spectator.update(dt, ctx.core.input, this.camera, candidates)
  }

  private exposeHooks(): void {
    const { ctx, walker, tower, heldBy } = this.arena
    const { hands, aids } = this.parts
    ctx.scope.expose('__ptCam', () => walker.yaw)
    ctx.scope.expose('__ptTower', {
      top: () => walker.teleport(0, TOP_Y + 0.1, 0),
      to: (x: number, y: number, z: number) => walker.teleport(x, y, z),
      use: () => hands.useItem(),
      boxes: () => tower()?.boxes,
      marks: () => tower()?.marks,
      held: () => heldBy()?.k,
      look: (yaw: number, pitch: number) => void Object.assign(walker, { yaw, pitch }),
      give: towerGive,
      fp: (on: boolean) => savePartySettings({ cam: on ? 'fp' : 'tp' }),
      pos: () => walker.feet.clone(),
      punch: () => hands.punch(),
      press: (down: boolean) => (ctx.core.input.down = down),
      arc: () => aids.arc.visible,
    })
  }
}
