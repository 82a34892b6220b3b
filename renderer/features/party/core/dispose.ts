import {
  type BufferGeometry,
  type Material,
  type Object3D,
  Scene,
  ShaderMaterial,
  Sprite,
  Texture,
} from 'three'

interface Resource {
  userData: Record<string, unknown>
  dispose: () => void
}

/** For a geometry, material or texture that several scenes share: `disposeScene` spares it. */
export function markKept<T extends { userData: Record<string, unknown> }>(resource: T): T {
  resource.userData.keep = true
  return resource
}

export const isKept = (resource: { userData: Record<string, unknown> }): boolean =>
  resource.userData.keep === true

type Drawable = Object3D & { geometry?: BufferGeometry; material?: Material | Material[] }

export const materialsOf = (object: Drawable): Material[] => [object.material ?? []].flat()

const spared = new Set<Resource>()

/** Frees what is kept, which otherwise holds on to every renderer that ever drew it. It can be drawn again. */
export function disposeKept(): void {
  for (const resource of spared) resource.dispose()
  spared.clear()
}

/** Frees what a scene, or any part of one, holds on the graphics card. */
export function disposeScene(root: Object3D): void {
  const freed = new Set<Resource>()
  function free(resource: Resource): boolean {
    if (isKept(resource)) spared.add(resource)
    if (isKept(resource) || freed.has(resource)) return false
    freed.add(resource)
    resource.dispose()
    return true
  }

  root.traverse((object: Drawable) => {
    // All sprites of the page share one geometry.
    if (object instanceof Sprite) markKept(object.geometry)
    if (object.geometry) free(object.geometry)
    for (const material of materialsOf(object)) {
      if (!free(material)) continue
      const uniforms = material instanceof ShaderMaterial ? Object.values(material.uniforms) : []
      for (const value of [...Object.values(material), ...uniforms.map((uniform) => uniform.value)])
        if (value instanceof Texture) free(value)
    }
    // Lights hold their shadow maps, instanced meshes their buffers.
    object.dispose()
  })
  if (root instanceof Scene && root.background instanceof Texture) free(root.background)
}
