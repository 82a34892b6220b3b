/*
 * Models the head with its eye sockets and bill, and separately the comb and the wattles with
 * earlobes. Places are written for a head of scale 1 and carried over by a head frame; radii have
 * to be scaled apart from that, through the frame's helper or by hand. The bill has a frame of its
 * own, so it can change size without leaving the face. Blend widths are not scaled.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { lerp } from '../../core/scalar.ts'
import type { Vec3 } from '../../core/vec.ts'
import { headFrame } from '../../kit/head-frame.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { chickenEye } from './eyes.ts'
import type { ChickenForm } from './form.ts'

export function head(tools: Sculptor, model: SdfModel, origin: Vec3, form: ChickenForm): void {
  const frame = headFrame({ origin, scale: form.headK })
  const { radii } = frame
  const onHead = tools.within({ frame })
  const { ell } = onHead
  ell('cranium', 'head', { at: [0, 0.003, -0.006], radii: radii(0.0142, 0.0152, 0.02), blend: 0.01 })
  ell('crown', 'head', {
    at: [0, 0.0095, 0.007],
    radii: radii(0.0105, 0.0078, 0.016),
    axis: [0, -0.25, 1],
    blend: 0.008,
  })
  ell('nape', 'head', { at: [0, -0.005, -0.017], radii: radii(0.0135, 0.0165, 0.016), blend: 0.01 })
  ell('chin', 'head', {
    at: [0, -0.0135, 0.008],
    radii: radii(0.0085, 0.0085, 0.017),
    axis: [0, 0.2, 1],
    blend: 0.008,
  })
  bothSides(onHead, (half) => {
    half.ell('face', 'head', {
      at: [0.0074, -0.0058, 0.0075],
      radii: radii(0.006, 0.0092, 0.013),
      blend: 0.007,
    })
    half.ell('brow', 'head', {
      at: [0.0095, 0.0082, 0.003],
      radii: radii(0.0058, 0.0045, 0.011),
      blend: 0.005,
    })
    // Works from the model and the head origin directly, not through the frame, as chickenEye has
    // already applied headK. It must get the same form as eyeSpecs, or the eye would not fit its
    // socket.
    sculptEyeSocket(model, chickenEye(form), origin, half.side)
  })
  // A pass of its own, so both sockets exist before the lores are added. Joining the two loops
  // would change that order.
  bothSides(onHead, (half) =>
    half.ell('lores', 'head', {
      at: [0.0042, -0.0025, 0.017],
      radii: radii(0.0048, 0.0078, 0.009),
      blend: 0.006,
    }),
  )
  bill(tools, origin, form)
}

/** Where the bill leaves the head: a shorter one begins there too. */
const BILL_ROOT = 0.017

function bill(tools: Sculptor, origin: Vec3, { headK = 1, billK = 1 }: ChickenForm): void {
  const size = headK * billK
  // Shifts the origin so that the root stays put whatever billK is. With headK 1 and billK 0.5 the
  // shift is 0.0085, and the root's own 0.017 shrinks to 0.0085, which again adds up to 0.017.
  const { point, direction, radii } = headFrame({
    origin: [origin[0], origin[1], origin[2] + BILL_ROOT * (headK - size)],
    scale: size,
  })
  const upper = tools.within({ frame: { point, direction } })
  upper.ell('bill', 'head', {
    at: [0, -0.0025, 0.027],
    radii: radii(0.0048, 0.0068, 0.0115),
    axis: [0, -0.16, 1],
    blend: 0.005,
  })
  // A cone's two radii do not pass through the radii helper, hence the factor size.
  upper.cone('bill', 'head', {
    from: [0, -0.0004, 0.031],
    to: [0, -0.0072, 0.0452],
    radii: [0.0042 * size, 0.0007 * size],
    blend: 0.004,
  })
  upper.cone('bill', 'head', {
    from: [0, -0.006, 0.03],
    to: [0, -0.0075, 0.043],
    radii: [0.0035 * size, 0.0008 * size],
    blend: 0.003,
  })
  // Carved, so it has to come after the shapes of the upper bill that it cuts into.
  bothSides(upper, ({ ell }) =>
    ell('nostril', 'head', {
      at: [0.0038, 0.0006, 0.0262],
      radii: radii(0.001, 0.0008, 0.0022),
      blend: 0.0006,
      carve: true,
    }),
  )
  // Opened from the upper bill's tools to share their frame, so both halves scale together, but
  // put in the jaw part.
  const lower = upper.within({ part: 'jaw' })
  lower.ell('mandible', 'jaw', {
    at: [0, -0.0082, 0.026],
    radii: radii(0.0052, 0.0028, 0.013),
    axis: [0, 0.05, 1],
    blend: 0.003,
  })
  lower.cone('mandible', 'jaw', {
    from: [0, -0.0082, 0.033],
    to: [0, -0.0078, 0.0418],
    radii: [0.0034 * size, 0.0007 * size],
    blend: 0.003,
  })
}

/** Above it a large comb flops to the left. */
const FLOP_FROM = 0.012

export function comb(tools: Sculptor, origin: Vec3, form: ChickenForm): void {
  const { headK, comb: length = 1, combH: height = 1, combFlop = 0 } = form
  const frame = headFrame({ origin, scale: headK })
  const { radii } = frame
  const { ell } = tools.within({ frame })
  // An angle in radians: 0 up to the fold, then growing with height. With combFlop 1 and y 0.027
  // it is 0.015 / 0.03 = 0.5.
  const lean = (y: number) => (combFlop * Math.max(0, y - FLOP_FROM)) / 0.03
  // Swings what lies above the fold sideways and down. In that same example the 0.015 above the
  // fold becomes x 0.0065 and y 0.0252. Without flop a place is left unchanged.
  const flopped = (y: number, z: number): Vec3 => {
    const above = Math.max(0, y - FLOP_FROM)
    return [Math.sin(lean(y)) * above * 0.9, y - above + above * Math.cos(lean(y)), z]
  }
  // Share 0 is the front of the comb and 1 the back. A longer comb grows backward: at length 1.5
  // the back moves from -0.016 to -0.022 and the front stays.
  const along = (share: number) => lerp(0.024, -0.016 - 0.012 * (length - 1), share)

  ell('comb', 'head', {
    at: flopped(0.0165, along(0.45)),
    radii: radii(0.0021, 0.0075 * Math.sqrt(height), 0.024 * length),
    axis: [0, 0.08, 1],
    blend: 0.004,
    thin: true,
  })
  ell('comb', 'head', {
    at: flopped(0.018 + 0.004 * height, along(0.98)),
    radii: radii(0.0019, 0.0075 * height, 0.009 * length),
    axis: [0, 0.3, -1],
    blend: 0.004,
    thin: true,
  })
  for (let i = 0; i < 5; i++) {
    const q = (i + 0.5) / 5
    // The sine makes the middle point the tallest. There q is 0.5 and the height about 0.0209; the
    // first and last are lower, the last lowest.
    const point = (0.012 + 0.009 * Math.sin(Math.PI * (0.15 + 0.8 * q))) * height
    // The centre is raised by 0.52 of the point's height and the radius is 0.6 of it, so the foot
    // reaches just below 0.021 and joins the comb.
    const y = 0.021 + 0.52 * point
    // Runs from 0.24 at the front to -0.24 at the back, which spreads the points like a fan.
    const tilt = 0.3 - 0.6 * q
    ell('comb', 'head', {
      at: flopped(y, along(0.08 + 0.78 * q)),
      radii: radii(0.0019, 0.6 * point, 0.0036 * length),
      axis: [0, -tilt, 1],
      // Each point leans with its place, or it would come off the comb.
      up: [Math.sin(lean(y)), Math.cos(lean(y)), tilt],
      blend: 0.0016,
      thin: true,
    })
  }
}

export function wattles(tools: Sculptor, origin: Vec3, form: ChickenForm): void {
  const { headK, wattle = 1, earlobe = 1 } = form
  const frame = headFrame({ origin, scale: headK })
  const { radii } = frame
  const onHead = tools.within({ frame })
  // The centre sinks as the wattle grows, so the added size hangs down. From 1 to 2 the lower edge
  // goes from about -0.0295 to -0.0445, while the upper edge moves by just 0.0014.
  bothSides(onHead, ({ ell }) =>
    ell('wattle', 'head', {
      at: [0.0024, -0.0145 - 0.0068 * wattle, 0.0225],
      radii: radii(0.0022, 0.0082 * wattle, 0.0096 * Math.sqrt(wattle)),
      axis: [0, 0.15, 1],
      blend: 0.005,
    }),
  )
  // Grows in height and length but keeps its thickness, so a large lobe stays flat against the
  // head.
  bothSides(onHead, ({ ell }) =>
    ell('earlobe', 'head', {
      at: [0.0118, -0.0105 - 0.002 * (earlobe - 1), -0.009],
      radii: radii(0.0024, 0.0052 * earlobe, 0.0042 * earlobe),
      axis: [0, 0.3, 1],
      blend: 0.0025,
    }),
  )
}
