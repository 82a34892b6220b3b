import { DirectionalLight, type Object3D, Vector3 } from 'three'

const SEARCH_S = 1

/** The node that has no parent. */
export function sceneRoot(node: Object3D): Object3D {
  let root = node
  while (root.parent) root = root.parent
  return root
}

/** Finds the sun of a scene, and looks for another one once a second at most. */
export class MainLight {
  private light: DirectionalLight | null = null
  private root: Object3D | null = null
  private sinceSearch = Infinity

  find(root: Object3D | null, dt: number): DirectionalLight | null {
    this.sinceSearch += dt
    if (!root) return this.light
    const gone = this.light !== null && sceneRoot(this.light) !== root
    if (this.sinceSearch < SEARCH_S && root === this.root && !gone) return this.light
    this.sinceSearch = 0
    this.root = root
    this.light = null
    let strongest = -Infinity
    root.traverseVisible((node) => {
      if (!(node instanceof DirectionalLight)) return
      const strength = node.intensity * (node.castShadow ? 10 : 1)
      if (strength <= strongest) return
      strongest = strength
      this.light = node
    })
    return this.light
  }
}

/** How high a light stands: 1 overhead, 0 at the horizon. */
export function lightHeight(light: DirectionalLight): number {
  light.updateWorldMatrix(true, false)
  light.target.updateWorldMatrix(true, false)
  from.setFromMatrixPosition(light.matrixWorld)
  return from.sub(to.setFromMatrixPosition(light.target.matrixWorld)).normalize().y
}

const from = new Vector3()
const to = new Vector3()
