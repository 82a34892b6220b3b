import { Group, type Scene, Vector3 } from 'three'
import { lerp } from '#shared/numbers.ts'
import { type Arrangement, ROOM_PROP_KINDS, type RoomProp } from '#shared/party/views/room-props.ts'
import { disposeScene } from '../../core/dispose.ts'
import { between, damp, easeOutBack, smoothstep01 } from '../../core/motion.ts'
import { buildRoomProp } from './props.ts'

export interface StandOptions {
  /** By place. */
  spots: readonly Vector3[]
  sizeAt: (place: number) => number
  /** Each piece stands turned by up to so much. */
  yaw: number
  /** New pieces grow from nothing. */
  popIn?: boolean
  /** The arc from one place to another. */
  hop: { seconds: number; lift: number; forward: number }
  /** The piece in the hand. */
  held: { lift: number; rock: number; size: number }
}

interface Piece {
  node: Group
  yaw: number
  /** Below 0 while it has none. */
  place: number
  from: Vector3
  fromSize: number
  size: number
  /** Each from 0 to 1. */
  hopped: number
  grown: number
  raised: number
}

/** The objects of a memory game, each on its place or on the way there. */
export class PropStand {
  private readonly group = new Group()
  private readonly options: StandOptions
  private pieces: Piece[] = []

  constructor(scene: Scene, options: StandOptions) {
    this.options = options
    // Out of sight, one of each kind keeps the shaders. Else they would be compiled in the seconds in which everybody looks.
    const samples = ROOM_PROP_KINDS.map((kind) => buildRoomProp(kind, 0))
    scene.add(this.group, Object.assign(new Group(), { visible: false }).add(...samples))
  }

  /** In place of those before. They show once they have a place. */
  build(props: readonly RoomProp[]): void {
    const { yaw, popIn } = this.options
    disposeScene(this.group)
    this.group.clear()
    this.pieces = props.map(({ k, c }) => {
      const node = new Group().add(buildRoomProp(k, c))
      node.name = k
      node.visible = false
      node.rotation.y = between(-yaw, yaw)
      this.group.add(node)
      return {
        node,
        yaw: node.rotation.y,
        place: -1,
        from: new Vector3(),
        fromSize: 1,
        size: 1,
        hopped: 1,
        grown: popIn ? 0 : 1,
        raised: 0,
      }
    })
  }

  arrange(arrangement: Arrangement, animated: boolean): void {
    arrangement.forEach((number, place) => {
      const piece = this.pieces[number]
      if (!piece) return
      piece.node.visible = true
      if (piece.place === place) return
      piece.hopped = animated && piece.place >= 0 ? 0 : 1
      piece.place = place
      // The hop starts where it floats, so the lift must not be added again.
      piece.from.copy(piece.node.position)
      piece.raised = 0
      piece.fromSize = piece.size
    })
  }

  hide(): void {
    for (const { node } of this.pieces) node.visible = false
  }

  update(dt: number, time: number, selected: number | null): void {
    const { spots, sizeAt, hop, held } = this.options
    for (const piece of this.pieces) {
      const { node, place } = piece
      if (!node.visible) continue
      const isHeld = place === selected
      piece.hopped = Math.min(1, piece.hopped + dt / hop.seconds)
      piece.grown = Math.min(1, piece.grown + 3 * dt)
      piece.raised = damp(piece.raised, isHeld ? 1 : 0, 24, dt)
      const along = smoothstep01(piece.hopped)
      const arc = Math.sin(Math.PI * along)
      node.position.lerpVectors(piece.from, spots[place], along)
      node.position.y += arc * hop.lift + piece.raised * (held.lift + 0.03 * Math.sin(8 * time))
      node.position.z += arc * hop.forward + piece.raised * 0.2
      node.rotation.y = isHeld
        ? piece.yaw + Math.sin(6 * time) * held.rock
        : damp(node.rotation.y, piece.yaw, 10, dt)
      piece.size = lerp(piece.fromSize, sizeAt(place), along)
      node.scale.setScalar(
        piece.size * Math.max(0.001, easeOutBack(piece.grown)) * lerp(1, held.size, piece.raised),
      )
    }
  }
}
