import { type DirectionalLight, type InstancedMesh, type Scene, Sphere, Vector3 } from 'three'
import type { Surface } from '#core/graphics/surface.ts'

/**
 * Has the sun's shadows drawn anew only when something has moved among them, since they cost half as much as the picture.
 * To be called before each picture.
 */
export function restShadows(surface: Surface, sun: DirectionalLight): (scene: Scene) => void {
  const { shadow } = sun
  shadow.autoUpdate = false
  const { right, top } = shadow.camera
  const reach = Math.hypot(right, top)
  const light = new Vector3()
  const around = new Sphere()
  let drawn: number[] = []

  // After a reset of the graphics card the shadows are lost.
  const restored = () => void (drawn = [])
  surface.canvas.addEventListener('webglcontextrestored', restored)
  surface.keep({ dispose: () => surface.canvas.removeEventListener('webglcontextrestored', restored) })

  return (scene) => {
    const now = [...sun.position, ...sun.target.position]
    light.copy(sun.position).sub(sun.target.position).normalize()
    scene.traverseVisible((object) => {
      if (!object.castShadow || !('geometry' in object)) return
      const mesh = object as InstancedMesh
      const { geometry, matrixWorld } = mesh
      if (!geometry.boundingSphere) geometry.computeBoundingSphere()
      around.copy(mesh.boundingSphere ?? geometry.boundingSphere!).applyMatrix4(matrixWorld)
      const aside = around.center.sub(sun.target.position).projectOnPlane(light).length()
      if (aside > reach + around.radius) return
      now.push(object.id, geometry.id, mesh.count ?? 0, mesh.instanceMatrix?.version ?? 0)
      for (const element of matrixWorld.elements) now.push(element)
    })
    // Only drawing them sets it back: a frame that isn't drawn would forget what had moved.
    shadow.needsUpdate ||= now.length !== drawn.length || now.some((value, at) => value !== drawn[at])
    drawn = now
  }
}
