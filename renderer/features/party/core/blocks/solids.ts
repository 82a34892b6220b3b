import { type Object3D, Ray, type Triangle, Vector3, type Vector3Like } from 'three'
import type { Capsule } from 'three/addons/math/Capsule.js'
import { Octree } from 'three/addons/math/Octree.js'
import type { Clip } from '../spectator-camera.ts'

export interface Hit {
  distance: number
  point: Vector3
  normal: Vector3
}

/** Deeper trees take twice as long to build and six times the memory, and answer no faster. */
const DEEPEST = 5

const ray = new Ray()
const point = new Vector3()

/** What a level's bodies and rays meet: the front faces of a group's meshes, as they stand now. Instances don't count. */
export class Solids {
  private readonly tree = new Octree()
  private nearest = 0
  private struck: Triangle | null = null

  constructor(group: Object3D) {
    this.tree.maxLevel = DEEPEST
    // A floor that lies exactly on the tree's lid would be left out, by rounding.
    this.tree.bounds.setFromObject(group).expandByScalar(0.5)
    this.tree.fromGraphNode(group)
  }

  /** How the capsule must be pushed to get free. */
  touch(capsule: Capsule): { normal: Vector3; depth: number } | null {
    return this.tree.capsuleIntersect(capsule) || null
  }

  /** The nearest surface within `most` along a unit direction. */
  hit(origin: Vector3Like, direction: Vector3Like, most: number): Hit | null {
    const triangle = this.cast(origin, direction, most)
    if (!triangle) return null
    const distance = this.nearest
    return { distance, point: ray.at(distance, new Vector3()), normal: triangle.getNormal(new Vector3()) }
  }

  /** Only the distance, and Infinity when nothing lies within `most`. */
  readonly clip: Clip = (origin, direction, most) =>
    this.cast(origin, direction, most) ? this.nearest : Infinity

  private cast(origin: Vector3Like, direction: Vector3Like, most: number): Triangle | null {
    ray.origin.copy(origin)
    ray.direction.copy(direction)
    this.nearest = most
    this.struck = null
    this.search(this.tree)
    return this.struck
  }

  // The tree's own search gathers every triangle along an endless ray; cameras ask at every frame.
  private search({ subTrees, triangles }: Octree): void {
    for (const triangle of triangles) {
      if (!ray.intersectTriangle(triangle.a, triangle.b, triangle.c, true, point)) continue
      const distance = point.distanceTo(ray.origin)
      if (distance > this.nearest) continue
      this.nearest = distance
      this.struck = triangle
    }
    for (const branch of subTrees)
      if (branch.box!.distanceToPoint(ray.origin) <= this.nearest && ray.intersectsBox(branch.box!))
        this.search(branch)
  }
}
