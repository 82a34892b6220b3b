import {
  ClampToEdgeWrapping,
  DirectionalLight,
  Fog,
  HemisphereLight,
  MeshBasicMaterial,
  PlaneGeometry,
  type Scene,
} from 'three'
import { canvasTexture, type Paint } from '#core/graphics/textures.ts'
import { between } from '../../../core/motion.ts'
import { cloudTexture, glowTexture, gradientTexture } from '../../../core/textures.ts'
import { addUnshadowed, flatMaterial, makeSprite } from '../../../core/models.ts'

const CLOUD_RANGE = 110

const paintHills: Paint = (pen) => {
  pen.fillStyle = '#e08a62'
  pen.beginPath()
  pen.moveTo(0, 256)
  const top = (u: number) => 120 + 40 * Math.sin(0.012 * u) + 18 * Math.sin(0.031 * u)
  for (let u = 0; u <= 1024; u += 8) pen.lineTo(u, top(u % 1024))
  pen.lineTo(1024, 256)
  pen.fill()
}

const paintTown: Paint = (pen) => {
  for (let left = 0; left < 1024 - 30;) {
    const width = Math.min(1024 - left, Math.floor(between(30, 90)))
    const top = 256 - Math.floor(between(70, 220))
    pen.fillStyle = Math.random() < 0.5 ? '#b8644e' : '#a4564a'
    pen.fillRect(left, top, width, 256 - top)
    pen.fillStyle = '#ffd98f'
    for (let y = top + 8; y < 248; y += 16)
      for (let x = left + 5; x < left + width - 8; x += 12) if (Math.random() < 0.35) pen.fillRect(x, y, 5, 7)
    left += width + Math.floor(between(0, 10))
  }
}

function addSun(scene: Scene, shadows: boolean): DirectionalLight {
  const light = new DirectionalLight('#fff1dc', 1.6)
  light.castShadow = shadows
  light.shadow.mapSize.set(1024, 1024)
  light.shadow.normalBias = 0.04
  Object.assign(light.shadow.camera, { left: -16, right: 16, top: 12, bottom: -6, near: 1, far: 50 })
  scene.add(light, light.target, new HemisphereLight('#fff0dd', '#6b4430', 1))
  return light
}

/** The sunset behind the track, with its lights. Gives the function that takes it along with the camera. */
export function addBackdrop(scene: Scene, shadows: boolean): (cameraX: number, dt: number) => void {
  scene.background = gradientTexture([
    [0, '#ff8a3d'],
    [0.45, '#ffb36b'],
    [0.8, '#ffe1b8'],
    [1, '#fff3e2'],
  ])
  scene.fog = new Fog('#ffc995', 55, 150)
  scene.environmentIntensity = 0.3
  const light = addSun(scene, shadows)
  const sun = makeSprite(glowTexture(), '#fff3b8', 40, false, 0.9)
  Object.assign(sun.material, { fog: false, toneMapped: false })
  scene.add(sun)

  const layers = [
    { paint: paintHills, repeats: 3, size: [420, 70], y: 8, z: -110, drift: 0.00035, fog: false },
    { paint: paintTown, repeats: 2, size: [220, 40], y: 4, z: -55, drift: 0.0016, fog: true },
  ].map(({ paint, repeats, size, y, z, drift, fog }) => {
    const map = canvasTexture(1024, 256, paint, [repeats, 1])
    // Repeated upwards too, its foot would bleed into the sky as a line.
    map.wrapT = ClampToEdgeWrapping
    const material = new MeshBasicMaterial({ map, fog, transparent: true, depthWrite: false })
    return { mesh: addUnshadowed(scene, new PlaneGeometry(...size), material, 0, y, z), map, drift }
  })

  // A tall stage looks below the track's foot, at the sky.
  const deep = new PlaneGeometry(300, 60)
  const foot = addUnshadowed(scene, deep, flatMaterial('#1b1313', { fog: false }), 0, -36.08, 1.3)

  const clouds = Array.from({ length: 9 }, (_, at) => {
    const size = between(0.6, 1.4)
    const sprite = makeSprite(cloudTexture(), '#fff', 1, false, 0.75)
    sprite.material.toneMapped = false
    sprite.scale.set(16 * size, 8 * size, 1)
    sprite.position.set(-80 + 22 * at + between(0, 10), between(14, 24), between(-70, -90))
    scene.add(sprite)
    return { place: sprite.position, speed: between(0.4, 1) }
  })

  return (cameraX, dt) => {
    light.position.set(cameraX - 6, 14, 10)
    light.target.position.x = cameraX + 2
    sun.position.set(cameraX + 30, 26, -120)
    foot.position.x = cameraX
    for (const { mesh, map, drift } of layers) {
      mesh.position.x = cameraX
      map.offset.x = cameraX * drift
    }
    for (const { place, speed } of clouds) {
      place.x -= speed * dt
      place.x -= 2 * CLOUD_RANGE * Math.round((place.x - cameraX) / (2 * CLOUD_RANGE))
    }
  }
}
