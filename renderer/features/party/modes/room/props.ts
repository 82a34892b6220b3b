/*
 * Models the room's objects from simple solids, with code in place of loaded meshes.
 * `buildRoomProp` looks up the kind in `MODELS`, hands its builder a `partAdder` bound to a new
 * group, and returns that group. The builders place parts upward from y = 0 and take the main
 * colour by variant. Geometries, materials and textures are made anew for each model, so disposing
 * of one leaves the others intact.
 */
import {
  BoxGeometry,
  Color,
  ConeGeometry,
  CylinderGeometry,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  LatheGeometry,
  Mesh,
  MeshPhysicalMaterial,
  OctahedronGeometry,
  SphereGeometry,
  TorusGeometry,
  Vector2,
} from 'three'
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js'
import { canvasTexture } from '#core/graphics/textures.ts'
import type { RoomPropKind } from '#shared/party/views/room-props.ts'
import { type AddPart, GLOSSY, MATTE, METAL, partAdder } from './prop-parts.ts'

/** By variant. The cube has none of its own. */
export const ROOM_PROP_COLORS: Record<RoomPropKind, number[]> = {
  abajur: [0xff7aa8, 0x2fd2c0, 0xffcf3a],
  relogio: [0xff4f5e, 0x3d8bff, 0x35c46a],
  vaso: [0xd9733f, 0xf4f1ea, 0x3f7ee8],
  ursinho: [0xa86b3c, 0xff9ec4, 0xe9e4da],
  livros: [0xe8453c, 0x3c6fe8, 0x9b59d0],
  globo: [0xe0b23a, 0xc9ced8, 0x9a6a3c],
  trofeu: [0xffc83a, 0xd5dbe6, 0xd08a4a],
  patinho: [0xffd93d, 0xff8fc0, 0x6fc3ff],
  caneca: [0xf6f3ee, 0xe5484d, 0x3fbf74],
  cubo: [0, 1, 2],
  porquinho: [0xff9ec4, 0xffc83a, 0x7fb8ff],
  foguete: [0xff4f5e, 0x3d8bff, 0x35c46a],
  radio: [0xff8a3d, 0x2fb5b0, 0xf2e6c9],
  ampulheta: [0xffd23f, 0xff7ac0, 0x6fd0ff],
}

/** The second and third book, by variant. */
const OTHER_BOOKS = [
  [0xffcf3a, 0x3c6fe8],
  [0x35c46a, 0xff8a3d],
  [0xff7ac0, 0x2fd2c0],
]
/**
 * One colour for each cube face, in the order of the box's material groups: +x, -x, +y, -y, +z,
 * -z. The length also sets how many face materials are made.
 */
const STICKERS = ['#ffffff', '#ffd23f', '#ff4f5e', '#ff8a3d', '#3d8bff', '#35c46a']
/**
 * Pairs of radius and height, from the bottom up. The first lies on the axis and closes the
 * bottom; the last leaves the rim open.
 */
const CUP_PROFILE = [
  [0, 0],
  [0.06, 0.02],
  [0.1, 0.08],
  [0.16, 0.2],
  [0.19, 0.32],
  [0.2, 0.36],
]

const LIGHT = 0xf7f4f0
const DARK = 0x23202a
const GOLD = 0xffc83a
const RIBBON = 0xff4f6d
const { PI, sin, cos } = Math
const QUARTER = PI / 2
const SIDES = [-1, 1]
const THIRDS = [0, (2 * PI) / 3, (4 * PI) / 3]

/**
 * Detail follows the radius before any scaling: 0.06 gets 12 by 8 segments, 0.062 gets 24 by 16.
 */
const ball = (radius: number) => new SphereGeometry(radius, radius > 0.06 ? 24 : 12, radius > 0.06 ? 16 : 8)
const rod = (radius: number, height: number) =>
  new CylinderGeometry(radius, radius, height, radius > 0.05 ? 32 : 12)
/**
 * Lies in the XY plane, so `rx: QUARTER` lays it flat. An arc of PI is the upper half, an arch.
 */
const ring = (radius: number, tube: number, arc = 2 * PI) => new TorusGeometry(radius, tube, 10, 32, arc)
const block = (width: number, height: number, depth: number, corner: number) =>
  new RoundedBoxGeometry(width, height, depth, 3, corner)

/** Variant 0 is solved. */
export const cubeFaceTexture = (variant: number, face: number) =>
  canvasTexture(96, 96, (pen) => {
    pen.fillStyle = '#111'
    pen.fillRect(0, 0, 96, 96)
    for (let sticker = 0; sticker < 9; sticker++) {
      // Variant 0 gives every sticker the face's own colour. Otherwise the sum scatters them
      // without chance, so a variant looks the same each time: variant 1, face 2, sticker 4 gives
      // 7 + 6 + 12 + 1 = 26, and 26 % 6 picks colour 2.
      const color = variant ? 7 * variant + 3 * face + sticker * (variant + 2) + (sticker ** 2 % 5) : face
      pen.fillStyle = STICKERS[color % STICKERS.length]
      pen.beginPath()
      // Steps of 30 with stickers of 28 leave gaps of 2 and a border of 4. Sticker 5 is in column
      // 2, row 1, at (64, 34).
      pen.roundRect(4 + 30 * (sticker % 3), 4 + 30 * Math.floor(sticker / 3), 28, 28, 6)
      pen.fill()
    }
  })

/**
 * Colours the vertices, not a texture, so the material needs `vertexColors` and a white base
 * colour, which multiplies them.
 */
function earth(): SphereGeometry {
  const sphere = new SphereGeometry(0.23, 48, 32)
  const { position } = sphere.attributes
  const [land, ocean] = [new Color(0x4bc46a), new Color(0x2f86e8)]
  const colors: number[] = []
  for (let at = 0; at < position.count; at++) {
    // Crossed sine waves over the position make irregular patches. They depend on nothing else, so
    // each globe gets the same map.
    const relief =
      sin(18 * position.getX(at) + 1) * sin(14 * position.getY(at)) + 0.6 * sin(16 * position.getZ(at) + 2)
    // Spreading a `Color` yields r, g and b, which matches the item size of 3 below.
    colors.push(...(relief > 0.35 ? land : ocean))
  }
  return sphere.setAttribute('color', new Float32BufferAttribute(colors, 3))
}

/**
 * `group` is for what `add` cannot do: a mesh with several materials, or a turn of the whole
 * model.
 */
const MODELS: Record<RoomPropKind, (add: AddPart, color: number, variant: number, group: Group) => void> = {
  abajur(add, color) {
    add(new CylinderGeometry(0.17, 0.2, 0.06, 32), DARK, { y: 0.03 })
    add(rod(0.02, 0.42), GOLD, { y: 0.25, ...METAL })
    add(ball(0.07), 0xfff6d8, { y: 0.47, emissive: 0xffe9a0, emissiveIntensity: 1.6 })
    const cloth = {
      ...MATTE,
      side: DoubleSide,
      emissive: color,
      emissiveIntensity: 0.18,
      sheen: 0.5,
      sheenColor: color,
    }
    // Open at both ends, hence the double-sided cloth. It reaches from 0.41 to 0.71, and the ring
    // below trims its lower edge.
    add(new CylinderGeometry(0.15, 0.27, 0.3, 32, 1, true), color, { y: 0.56, ...cloth })
    add(ring(0.27, 0.014), LIGHT, { y: 0.41, rx: QUARTER })
  },
  relogio(add, color) {
    add(rod(0.24, 0.14), color, { y: 0.3, rx: QUARTER })
    add(rod(0.195, 0.02), LIGHT, { y: 0.3, z: 0.066, rx: QUARTER })
    // The shift in the geometry moves the pivot near the lower end, so `rz` turns the hand about
    // the dial's centre. The two hands differ by 0.002 in z to keep their front faces from
    // flickering.
    add(new BoxGeometry(0.02, 0.17, 0.01).translate(0, 0.07, 0), DARK, { y: 0.3, z: 0.084, rz: -0.9 })
    add(new BoxGeometry(0.026, 0.12, 0.01).translate(0, 0.05, 0), DARK, { y: 0.3, z: 0.082, rz: 0.95 })
    for (const side of SIDES) {
      // The upper half of a sphere, open below, so its inside has to be drawn too. The signs of
      // `rz` tilt the bells outward and splay the legs.
      const bell = new SphereGeometry(0.09, 20, 10, 0, 2 * PI, 0, QUARTER)
      add(bell, GOLD, { x: 0.14 * side, y: 0.5, rz: -0.6 * side, side: DoubleSide, ...METAL })
      add(rod(0.024, 0.12), DARK, { x: 0.15 * side, y: 0.062, rz: 0.45 * side })
    }
    add(ring(0.11, 0.013, PI), DARK, { y: 0.56 })
  },
  vaso(add, color) {
    add(new CylinderGeometry(0.2, 0.14, 0.3, 32), color, { y: 0.15 })
    add(ring(0.2, 0.028), color, { y: 0.3, rx: QUARTER })
    add(rod(0.185, 0.02), 0x4a2f1c, { y: 0.3, ...MATTE })
    for (let leaf = 0; leaf < 7; leaf++) {
      const angle = (leaf / 7) * 2 * PI
      // Turning by the same angle that places the leaf points its thin axis outward. The heights
      // cycle through 0.42, 0.49 and 0.56.
      const place = { x: sin(angle) * 0.1, y: 0.42 + 0.07 * (leaf % 3), z: cos(angle) * 0.1, ry: angle }
      // Flattened first, then tilted: the other order would skew the leaf.
      add(ball(0.16).scale(0.45, 1, 0.16).rotateX(0.6), leaf % 2 ? 0x2a9a48 : 0x3fbf5a, place)
    }
    add(rod(0.012, 0.34), 0x2a9a48, { y: 0.47 })
    add(ball(0.055), 0xff6f91, { y: 0.66 })
  },
  ursinho(add, color) {
    const plush = { ...MATTE, sheen: 0.6, sheenColor: color }
    add(ball(0.18), color, { y: 0.2, sy: 1.1, sz: 0.9, ...plush })
    add(ball(0.155), color, { y: 0.49, sx: 1.08, ...plush })
    for (const side of SIDES) {
      add(ball(0.062), color, { x: 0.125 * side, y: 0.62, sz: 0.6, ...plush })
      add(ball(0.062), color, { x: 0.19 * side, y: 0.26, z: 0.05, sy: 1.7, rz: 0.6 * side, ...plush })
      // The height equals the radius, so it just touches the ground.
      add(ball(0.078), color, { x: 0.12 * side, y: 0.078, z: 0.14, sz: 1.3, ...plush })
      add(ball(0.02), DARK, { x: 0.06 * side, y: 0.53, z: 0.138 })
    }
    add(ball(0.065), LIGHT, { y: 0.46, z: 0.125, sy: 0.8, ...MATTE })
    add(ball(0.024), DARK, { y: 0.478, z: 0.185 })
    add(ring(0.11, 0.024), RIBBON, { y: 0.365, rx: QUARTER })
  },
  livros(add, color, variant) {
    // An unknown variant gives all three the main colour.
    const covers = [color, ...(OTHER_BOOKS[variant] ?? [color, color])]
    const sizes = [
      [0.52, 0.1, 0.36],
      [0.46, 0.12, 0.33],
      [0.4, 0.09, 0.3],
    ]
    // Height of the pile so far: 0, 0.1, 0.22 and at last 0.31. Each book is centred half its
    // thickness above it.
    let top = 0
    for (const [index, [width, thickness, depth]] of sizes.entries()) {
      const place = { y: top + thickness / 2, ry: 0.18 * (index - 1) }
      add(block(width, thickness, depth, 0.018), covers[index], place)
      // The pages stand out 0.004 beyond the cover's front. Their offset is in the geometry, so
      // they turn with the book about its centre.
      add(
        new BoxGeometry(width - 0.06, thickness - 0.045, 0.02).translate(0.01, 0, depth / 2 - 0.006),
        LIGHT,
        { ...place, ...MATTE },
      )
      top += thickness
    }
    add(block(0.08, 0.38, 0.28, 0.018), color, { x: 0.05, y: top + 0.19, ry: 0.4, rz: -0.2 })
  },
  globo(add, color) {
    add(new CylinderGeometry(0.13, 0.17, 0.05, 32), color, { y: 0.025, ...METAL })
    add(rod(0.024, 0.15), color, { y: 0.115, ...METAL })
    // The arc covers 216 degrees. Its turn of 0.4 matches the sphere's tilt and 0.4 * PI centres
    // the gap, so both ends reach 18 degrees past the poles.
    add(ring(0.26, 0.015, 1.2 * PI), color, { y: 0.44, rz: 0.4 + 0.4 * PI, ...METAL })
    add(earth(), 0xffffff, { y: 0.44, rz: 0.4, vertexColors: true })
  },
  trofeu(add, color) {
    const polished = { metalness: 0.9, roughness: 0.18 }
    const cup = new LatheGeometry(
      CUP_PROFILE.map(([radius, height]) => new Vector2(radius, height)),
      40,
    )
    add(new BoxGeometry(0.3, 0.1, 0.3), 0x3a2a22, { y: 0.05 })
    add(new CylinderGeometry(0.035, 0.08, 0.15, 20), color, { y: 0.175, ...polished })
    // The lathe makes a surface without thickness, so the inside of the open cup needs
    // `DoubleSide`.
    add(cup, color, { y: 0.24, side: DoubleSide, ...polished })
    // A little over a quarter turn makes each arch bulge away from the cup, its ends toward the
    // wall.
    for (const side of SIDES)
      add(ring(0.085, 0.016, PI), color, {
        x: 0.16 * side,
        y: 0.47,
        rz: -side * (QUARTER + 0.3),
        ...polished,
      })
    add(new OctahedronGeometry(0.036), 0xff3b4e, {
      y: 0.46,
      z: 0.168,
      emissive: 0xff1030,
      emissiveIntensity: 0.6,
    })
  },
  patinho(add, color) {
    const rubber = { roughness: 0.2, clearcoat: 1 }
    add(ball(0.2), color, { y: 0.16, sx: 1.25, sy: 0.8, ...rubber })
    add(ball(0.08), color, { x: -0.24, y: 0.25, sx: 1.5, sy: 0.7, rz: -0.8, ...rubber })
    add(ball(0.135), color, { x: 0.11, y: 0.38, z: 0.02, ...rubber })
    // Scaled before it is turned: local x becomes the vertical, so 0.6 flattens it. The tip then
    // points 0.65 radians from +x toward +z.
    add(new ConeGeometry(0.06, 0.14, 20).scale(0.6, 1, 1.1), 0xff8a2a, {
      x: 0.245,
      y: 0.36,
      z: 0.125,
      ry: -0.65,
      rz: -QUARTER,
    })
    // About half a radian to either side of the cone's heading of 0.65.
    for (const heading of [0.15, 1.2])
      add(ball(0.021), DARK, { x: 0.11 + cos(heading) * 0.12, y: 0.425, z: 0.02 + sin(heading) * 0.12 })
  },
  caneca(add, color, variant) {
    add(new CylinderGeometry(0.17, 0.15, 0.36, 32, 1, true), color, { y: 0.18, side: DoubleSide })
    add(rod(0.15, 0.02), color, { y: 0.01 })
    // Must stay narrower than the wall, whose radius is about 0.167 at this height.
    add(rod(0.164, 0.01), 0x5a3418, { y: 0.31 })
    add(ring(0.095, 0.026, 1.1 * PI), color, { x: 0.175, y: 0.185, rz: -0.57 * PI })
    // Laid flat, its local z is vertical, so `sz` doubles the band's height. Variant 0 is nearly
    // white itself, and a light band would hardly show.
    add(ring(0.166, 0.013), variant ? LIGHT : RIBBON, { y: 0.29, rx: QUARTER, sz: 2 })
    add(ball(0.045), 0xffffff, { x: -0.04, y: 0.345, z: 0.03, transparent: true, opacity: 0.55 })
  },
  cubo(_add, _color, variant, group) {
    const faces = STICKERS.map(
      (_, face) => new MeshPhysicalMaterial({ map: cubeFaceTexture(variant, face), ...GLOSSY }),
    )
    // Added by hand because `add` makes a single material; the shadow flags must therefore be set
    // here as well.
    const cube = new Mesh(block(0.36, 0.36, 0.36, 0.04), faces)
    cube.position.y = 0.2
    cube.rotation.set(0.2, 0.6 + 0.4 * variant, 0.1)
    cube.castShadow = cube.receiveShadow = true
    group.add(cube)
  },
  porquinho(add, color, variant, group) {
    const skin = { metalness: variant === 1 ? 0.6 : 0 }
    // A unit sphere, so the scales are the radii themselves.
    add(ball(1), color, { y: 0.28, sx: 0.28, sy: 0.22, sz: 0.22, ...skin })
    add(rod(0.075, 0.08), color, { x: 0.29, y: 0.27, rz: QUARTER, ...skin })
    for (const side of SIDES) {
      add(ball(0.016), DARK, { x: 0.327, y: 0.27, z: 0.03 * side })
      add(new ConeGeometry(0.06, 0.11, 16), color, {
        x: 0.13,
        y: 0.48,
        z: 0.1 * side,
        rx: 0.45 * side,
        rz: -0.35,
        ...skin,
      })
      add(ball(0.022), DARK, { x: 0.228, y: 0.36, z: 0.092 * side })
      // Both loops together give four legs, which reach from 0 to 0.14.
      for (const end of SIDES)
        add(rod(0.046, 0.14), color, { x: 0.13 * end, y: 0.07, z: 0.1 * side, ...skin })
    }
    add(new BoxGeometry(0.13, 0.02, 0.028), DARK, { x: -0.02, y: 0.494 })
    add(ring(0.035, 0.012), color, { x: -0.3, y: 0.33, ...skin })
    // The model is built facing +x and turned here toward +z. This sets the returned group's own
    // rotation, so turn a parent, as `PropStand` does, or this is lost.
    group.rotation.y = -0.5
  },
  foguete(add, color) {
    add(rod(0.12, 0.42), LIGHT, { y: 0.31 })
    add(new ConeGeometry(0.12, 0.22, 32), color, { y: 0.63 })
    // Each fin is tilted, pushed out from the axis, then turned about it. The extra PI sends the
    // first to the back, away from the round window in front.
    for (const angle of THIRDS)
      add(block(0.026, 0.24, 0.12, 0.012).rotateX(-0.35).translate(0, 0, 0.15), color, {
        y: 0.135,
        ry: angle + PI,
      })
    add(ring(0.058, 0.016), color, { y: 0.39, z: 0.116 })
    add(ball(0.055), 0x7fe0ff, { y: 0.39, z: 0.108, sz: 0.45, emissive: 0x3fc0ff, emissiveIntensity: 0.7 })
    add(new CylinderGeometry(0.06, 0.09, 0.08, 24), DARK, { y: 0.06 })
    add(rod(0.125, 0.05), color, { y: 0.125 })
  },
  radio(add, color) {
    add(block(0.56, 0.32, 0.18, 0.05), color, { y: 0.16 })
    add(rod(0.1, 0.02), DARK, { x: -0.12, y: 0.16, z: 0.087, rx: QUARTER, ...MATTE })
    add(ring(0.102, 0.012), LIGHT, { x: -0.12, y: 0.16, z: 0.094 })
    add(new BoxGeometry(0.18, 0.07, 0.012), 0xfff3c0, {
      x: 0.13,
      y: 0.215,
      z: 0.09,
      emissive: 0xffd760,
      emissiveIntensity: 0.6,
    })
    for (const x of [0.08, 0.18]) add(rod(0.03, 0.04), DARK, { x, y: 0.105, z: 0.1, rx: QUARTER })
    // Its lower end, at about 0.30, is sunk in the case, whose top is at 0.32.
    add(rod(0.008, 0.36), 0xc9ced8, { x: 0.26, y: 0.47, z: -0.04, rz: -0.35, ...METAL })
    add(ring(0.13, 0.016, PI), DARK, { y: 0.31, sy: 0.75 })
  },
  ampulheta(add, color) {
    const wood = 0x8a5a32
    // Without depth writes, the near side of the glass cannot hide the far side or the other cone.
    const glass = { transparent: true, opacity: 0.35, side: DoubleSide, depthWrite: false, roughness: 0.05 }
    for (const y of [0.02, 0.6]) add(rod(0.2, 0.04), wood, { y })
    // The minus before `cos` puts the first post at the back, so none stands right in front.
    for (const angle of THIRDS)
      add(rod(0.013, 0.56), wood, { x: sin(angle) * 0.175, y: 0.31, z: -cos(angle) * 0.175 })
    // The upper cone is flipped, and the tips overlap by 0.02 around y = 0.31.
    for (const side of SIDES)
      add(new ConeGeometry(0.15, 0.28, 28, 1, true), 0xddeeff, {
        y: 0.31 + 0.13 * side,
        rx: side > 0 ? PI : 0,
        ...glass,
      })
    add(new ConeGeometry(0.135, 0.15, 24), color, { y: 0.115, ...MATTE })
    // Flipped like the glass around it and slightly narrower: 0.065 at its top, where the glass
    // measures about 0.074.
    add(new ConeGeometry(0.065, 0.125, 24), color, { y: 0.375, rx: PI, ...MATTE })
  },
}

/** It stands on its origin and shares nothing: free it with `disposeScene`. An unknown kind has no parts. */
export function buildRoomProp(kind: string, variant: number): Group {
  const model = new Group()
  // `hasOwn` keeps out inherited names such as `toString`, which a plain lookup would find.
  if (Object.hasOwn(MODELS, kind)) {
    const known = kind as RoomPropKind
    // A variant without a colour falls back to white.
    MODELS[known](partAdder(model), ROOM_PROP_COLORS[known][variant] ?? 0xffffff, variant, model)
  }
  return model
}
