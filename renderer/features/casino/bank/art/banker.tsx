/*
 * Draws the banker as layered shapes in a box of 120 by 140, with a mood that follows from the
 * reserves and the crisis flag. The level first goes through vaultShown, then moodOf turns it into
 * a key of FACES, and that entry sets the brows, pupils, moustache and sway. Body and head turn
 * together about the ground point, while counter, coins and bell stay outside that turn and are
 * painted over them. The raised wing and the coin stacks depend on the level alone, so they can
 * appear in a crisis too.
 */
import { memo } from 'react'
import { Fade, Sliding, Turning } from '#art/kit/motion.tsx'
import { path } from '#art/kit/paths.ts'
import { BothSides, each } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval, Shape } from '#art/kit/shapes.tsx'
import { BankFigure, BlinkingLid } from './figure.tsx'
import { useBankPaint, vaultShown } from './paints.tsx'
import { BankCoin, BankCoinStack, BankCounter, BankSparkle, sparklePath } from './treasures.tsx'

/**
 * One mood of the face. Coordinates are those of the figure, whose middle line is x = 60, and only
 * the viewer's right side is given where a part is mirrored.
 */
interface Face {
  /** Over the eye to the viewer's right, from the beak outwards. */
  brow: string
  pupil: number
  /** Where the pupils look. */
  look: readonly [x: number, y: number]
  /** How far the ends of the moustache hang down. */
  droop: number
  /**
   * Degrees to either side, and the seconds for a whole swing there and back.
   */
  sway: { by: number; d: number }
}

const CALM_SWAY = { by: 1.2, d: 5 }

/**
 * An entry is also an identity: Eye and Head compare the face they get with FACES.rich by
 * reference, so a copied entry would lose the sparkle in the eyes and the blush. The satisfies
 * check keeps the exact keys, from which moodOf takes its return type.
 */
const FACES = {
  crisis: {
    brow: 'M64 21L81 32',
    pupil: 2.4,
    look: [0, 2.4],
    droop: 10.5,
    sway: { by: 2.4, d: 0.35 },
  },
  worried: { brow: 'M65 26L82 32', pupil: 3.6, look: [0, 2], droop: 6, sway: { by: 1.6, d: 1.6 } },
  rich: { brow: 'M63 28C67 17 79 17 84 27', pupil: 6.4, look: [1, 0], droop: -7.5, sway: CALM_SWAY },
  happy: { brow: 'M64 30C68 22 79 22 84 30', pupil: 5, look: [1, 0], droop: 0, sway: CALM_SWAY },
  content: { brow: 'M64 31C70 27 78 27 84 32', pupil: 5, look: [1, 0], droop: 0, sway: CALM_SWAY },
} satisfies Record<string, Face>

/**
 * The crisis wins over any level. Otherwise 0 and 1 are worried, 2 and 3 content, 4 happy and 5
 * rich. The tests for 4 and 5 are exact, so a fraction such as 4.5 would end up as content.
 */
function moodOf(level: number, crisis: boolean): keyof typeof FACES {
  if (crisis) return 'crisis'
  if (level <= 1) return 'worried'
  if (level === 5) return 'rich'
  return level === 4 ? 'happy' : 'content'
}

const [BROWN, DARK, CREAM] = ['#9a6236', '#6b3f1f', '#f7e3bd']
/**
 * Both lie 14 from the middle line at 60. The right one also centres the eyeglass, so moving it
 * moves the rings, but not the chain, whose path is fixed.
 */
const EYES = { left: 46, right: 74, y: 44 }
/**
 * A cycle of 4.6 seconds: the lid starts down at 4.14, is shut at 4.32 and is open again at 4.51.
 */
const BLINK = [4.6, 0.9, 0.98] as const

/** A drop of sweat that slides down and fades. */
function Drop({
  x,
  y,
  by,
  d,
  delay,
  color = '#6cc4f5',
}: {
  x: number
  y: number
  by: number
  d: number
  delay?: number
  color?: string
}) {
  return (
    <Sliding
      v={[
        [x, y],
        [x, y + by],
      ]}
      d={d}
      begin={delay}
    >
      <Shape d="M0 -5C3 -1 3.2 3 0 3S-3 -1 0 -5Z" fill={color} stroke="#2f86bd" sw={0.5}>
        <Fade v={[1, 0]} d={d} begin={delay} />
      </Shape>
    </Sliding>
  )
}

/**
 * The pale drop runs its 10 units in the first 80% of 2.2 seconds, 1.76, and then rests while the
 * fade, begun at 1.54, finishes. A crisis adds two quicker drops whose unlike periods, 0.9 and
 * 1.1, keep them out of step.
 */
function Worries({ crisis }: { crisis: boolean }) {
  return (
    <>
      <Sliding
        v={[
          [88, 30],
          [88, 40],
          [88, 40],
        ]}
        k={[0, 0.8, 1]}
        d={2.2}
      >
        <Shape d="M0 -5C3 -1 3.2 3 0 3S-3 -1 0 -5Z" fill="#a9e0fb" stroke="#5aa9d4" sw={0.5}>
          <Fade v={[1, 1, 0]} k={[0, 0.7, 1]} d={2.2} />
        </Shape>
      </Sliding>
      {crisis && (
        <>
          <Drop x={21} y={34} by={16} d={0.9} />
          <Drop x={99} y={32} by={16} d={1.1} delay={0.3} />
        </>
      )}
    </>
  )
}

/**
 * The lid is painted last so that it can cover pupil and glint; its radius of 10.2 equals the
 * eye's 9.6 plus half of the 1.2 outline. In a crisis the left pupil sits at (46, 46.4) and its
 * glint at (46.84, 45.44) with radius 0.72.
 */
function Eye({ x, face, delay }: { x: number; face: Face; delay: number }) {
  const [lookX, lookY] = face.look
  const { y } = EYES
  const isRich = face === FACES.rich
  return (
    <>
      <Dot x={x} y={y} r={9.6} fill="#ffcf45" stroke={DARK} sw={1.2} />
      <Dot x={x + lookX} y={y + lookY} r={face.pupil} fill="#1c100a" />
      {isRich ? (
        <Shape d={sparklePath(x + 2.4, y - 2, 3.6)} fill="#fff" />
      ) : (
        <Dot
          x={x + lookX + face.pupil * 0.35}
          y={y + lookY - face.pupil * 0.4}
          r={face.pupil * 0.3}
          fill="#fff"
        />
      )}
      <BlinkingLid x={x} y={y} r={10.2} color="#b47a48" cycle={BLINK} delay={delay} />
    </>
  )
}

function Head({ face }: { face: Face }) {
  const paint = useBankPaint()
  // Height of the moustache tips: 63 when level, 73.5 in a crisis, and 55.5 for the rich face,
  // whose negative droop turns them up.
  const end = 63 + face.droop
  return (
    <>
      <BothSides x={60}>
        <Shape d="M80 26L97 11L94 36Z" fill={BROWN} stroke={DARK} sw={1.2} />
        <Shape d="M85 25L93 17L91 31Z" fill="#d49a62" />
      </BothSides>
      <Shape
        d="M60 14C84 14 95 27 94 44C93 62 78 71 60 71S27 62 26 44C25 27 36 14 60 14Z"
        fill={BROWN}
        stroke={DARK}
        sw={1.4}
      />
      <BothSides x={60}>
        <Oval x={74} y={45} rx={16} ry={17} fill={CREAM} />
        <Line d="M84 33C89 38 90 50 86 56" stroke="#e0bd86" sw={1.4} />
      </BothSides>
      <Eye x={EYES.left} face={face} delay={0} />
      <Eye x={EYES.right} face={face} delay={0.02} />
      {face === FACES.rich && (
        <BothSides x={60}>
          <Oval x={85} y={57} rx={5} ry={3.2} fill="#ff8d7d" o={0.75} />
        </BothSides>
      )}
      <BothSides x={60}>
        <Line d={face.brow} stroke="#40210e" sw={4} />
      </BothSides>
      <Dot x={EYES.right} y={EYES.y} r={12} fill="#dff3ff" o={0.16} />
      <Dot x={EYES.right} y={EYES.y} r={12} stroke="#7d4d0a" sw={2.8} />
      <Dot x={EYES.right} y={EYES.y} r={12} stroke="#f5c04a" sw={1.7} />
      <Line d="M85 50C94 60 92 74 80 84" stroke="#f5c04a" sw={1.5} strokeDasharray="0.1 2.6" />
      <BothSides x={60}>
        <Shape
          d={path`M60 61C66 58 76 59 ${88} ${end}C${78} ${end + 3} 66 70 60 65Z`}
          fill="#fff3da"
          stroke="#c9a772"
          sw={0.9}
        />
      </BothSides>
      <Shape d="M60 49C66 51 66 57 60 64C54 57 54 51 60 49Z" fill="#f59a2c" stroke="#a3590e" sw={1} />
      <At x={60} y={16} turn={-7}>
        <Oval rx={27} ry={5} fill="#17131c" />
        <Shape d="M-18 -1L-19 -29C-12 -33 12 -33 19 -29L18 -1C10 3 -10 3 -18 -1Z" fill="#241e2c" />
        <Oval y={-29} rx={19} ry={3.8} fill="#3a3244" />
        <Shape
          d="M-18.2 -9C-10 -5 10 -5 18.2 -9L18 -1.6C10 2.4 -10 2.4 -18 -1.6Z"
          fill={paint('gold-down')}
        />
        <Box x={-4.5} y={-6.8} w={9} h={7} r={1} fill="#241e2c" stroke="#fff0b0" sw={1.2} />
        <Line d="M-13 -25L-12.4 -13" stroke="#fff" sw={2} o={0.25} />
      </At>
    </>
  )
}

function Body({ isHolding }: { isHolding: boolean }) {
  const paint = useBankPaint()
  return (
    <>
      <Shape d="M60 62C84 62 96 80 97 112H23C24 80 36 62 60 62Z" fill="#1d4a37" stroke="#0f2c20" sw={1.4} />
      <Shape d="M60 66C72 68 77 82 77 112H43C43 82 48 68 60 66Z" fill="#fff5e0" />
      <Shape d="M46 84H74C76 92 76 104 75 112H45C44 104 44 92 46 84Z" fill={CREAM} />
      <Line
        d="M47 84Q50 88 54 84.6Q58 89 62 84.6Q66 89 73 84M45 90Q49 94 53 90Q57 94 61 90Q65 94 69 90Q72 93 75 90"
        stroke="#cf9f64"
        sw={1.3}
      />
      <BothSides x={60}>
        <Shape d="M64 66L80 72L76 92L69 84Z" fill="#256048" />
        <Line d="M65 68L70 84L76 92L80 73" stroke="#f0bb45" sw={1.2} />
      </BothSides>
      <Dot x={80} y={97} r={1.9} fill={paint('gold')} />
      <Dot x={80} y={105} r={1.9} fill={paint('gold')} />
      <Line d="M33 93H42" stroke="#f0bb45" sw={1.6} />
      <Shape d="M60 75L49 69V82ZM60 75L71 69V82Z" fill="#c4203a" stroke="#7c0f22" sw={0.9} />
      <Dot x={60} y={75.4} r={3} fill="#e23a52" />
      <Shape d="M30 76C17 84 15 102 22 114C31 108 36 94 36 82Z" fill={BROWN} stroke={DARK} sw={1.2} />
      <Line d="M22 98Q27 102 31 97M21 106Q25 109 29 104" stroke={DARK} sw={1.1} />
      {isHolding ? (
        <>
          <Shape
            d="M86 84C95 88 106 78 108 62C110 57 104 55 102 59C98 68 91 72 84 74Z"
            fill={BROWN}
            stroke={DARK}
            sw={1.2}
          />
          <Line d="M95 79Q97 75 94 73M101 72Q102 68 99 67" stroke={DARK} sw={1.1} />
          <BankCoin x={106} y={51} r={5.4} />
          <BankSparkle x={111} y={46} period={2.2} />
        </>
      ) : (
        <>
          <Shape d="M90 76C103 84 105 102 98 114C89 108 84 94 84 82Z" fill={BROWN} stroke={DARK} sw={1.2} />
          <Line d="M98 98Q93 102 89 97M99 106Q95 109 91 104" stroke={DARK} sw={1.1} />
        </>
      )}
    </>
  )
}

/**
 * The point given is the middle of the foot, and the bell rises from there.
 */
function Bell({ x, y }: { x: number; y: number }) {
  const paint = useBankPaint()
  return (
    <At x={x} y={y}>
      <Box x={-8} y={-2.4} w={16} h={2.4} r={1} fill="#5e3a08" />
      <Shape d="M-7 -2.4C-7 -11 7 -11 7 -2.4Z" fill={paint('gold')} stroke="#8a5a10" sw={0.7} />
      <Dot y={-10} r={1.7} fill="#f5c04a" stroke="#8a5a10" sw={0.6} />
      <Line d="M-4 -5C-3.4 -7 -2.4 -7.8 -1 -8" stroke="#fff" sw={1} o={0.8} />
    </At>
  )
}

/**
 * Centred on the figure: -22.5 plus half of 165 is 60, so it juts out by 22.5 at either side of
 * the box.
 */
const COUNTER = { x: -22.5, y: 92, w: 165 }

/** Sir Ambrósio, whose face tells how his bank is doing. */
export const BankerNpc = memo(function BankerNpc({ level, crisis }: { level: number; crisis: boolean }) {
  // Every use of the level below takes this value, so face, wing and coins agree. At 2 the first
  // stack gets n = 3; at 5 it gets 6 and the second one 4.
  const shown = vaultShown(level)
  const mood = moodOf(shown, crisis)
  const face: Face = FACES[mood]
  const { by, d } = face.sway
  return (
    <BankFigure pace={mood === 'crisis' ? 30 : 15}>
      <Turning v={[-by, by, -by]} d={d} ease about={[60, 138]}>
        <Body isHolding={shown >= 4} />
        <Head face={face} />
        {(mood === 'worried' || mood === 'crisis') && <Worries crisis={crisis} />}
      </Turning>
      <BankCounter {...COUNTER} />
      {shown >= 2 && <BankCoinStack x={14} y={93.5} n={Math.min(shown + 1, 6)} />}
      {shown >= 4 && <BankCoinStack x={-1} y={94.5} n={shown - 1} />}
      <Bell x={112} y={95} />
      {mood === 'rich' &&
        each(
          [
            [14, 22, 1.8, 0],
            [104, 14, 2, 0.7],
            [22, 62, 1.9, 1.2],
          ],
          ([x, y, period, delay]) => <BankSparkle x={x} y={y} r={6} period={period} delay={delay} />,
        )}
    </BankFigure>
  )
})
