import { Box, Dot, each, fivePointStarPath, heartPath, Line, Shape, starPath, url } from '#art/kit/index.ts'
import { Ball, type ProductDrawing, Shine, Tall } from './paint.tsx'

const Cork = ({ x = 26, y = 5, w = 12 }: { x?: number; y?: number; w?: number }) => (
  <>
    <Box x={x} y={y} w={w} h={8} r={2} fill="#b7793f" />
    <Line d={`M${x + 3} ${y + 2}v4M${x + w - 3} ${y + 2}v4`} stroke="#7a4a1f" sw={1.1} />
  </>
)

export const MAGIC = {
  cura: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#ffc1de', '#ec4899', '#9d174d']} />
      <Cork />
      <Box x={25.5} y={11} w={13} h={12} fill="#fbe3ef" stroke="#831843" sw={1.3} />
      <Dot x={32} y={39} r={19.5} fill="#fdeaf4" />
      <Shape d="M14.6 34Q24 30 32 34T49.4 34A18 18 0 1 1 14.6 34Z" fill={url(`${p}a`)} />
      <Shape d={heartPath(32, 40, 8)} fill="#fff" o={0.92} />
      <Dot x={22} y={46} r={1.6} fill="#fff" o={0.6} />
      <Dot x={44} y={48} r={2} fill="#fff" o={0.5} />
      <Dot x={32} y={39} r={19.5} stroke="#831843" sw={1.4} />
      <Box x={24} y={11} w={16} h={3.6} r={1.8} fill="#9d174d" />
      <Shine d="M17 37Q17 28 25 24" />
    </>
  ),
  mana: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#7dd3fc', '#0284c7']} />
      <Cork />
      <Shape d="M25 12H39V21Q48 26 48 34V53Q48 59 42 59H22Q16 59 16 53V34Q16 26 25 21Z" fill="#e6f6ff" />
      <Shape
        d="M18.4 34Q25 31 32 34T45.6 34V52.6Q45.6 56.6 41.6 56.6H22.4Q18.4 56.6 18.4 52.6Z"
        fill={url(`${p}a`)}
      />
      <Shape d={fivePointStarPath(32, 45, 8)} fill="#fef9c3" />
      <Shape
        d="M25 12H39V21Q48 26 48 34V53Q48 59 42 59H22Q16 59 16 53V34Q16 26 25 21Z"
        stroke="#075985"
        sw={1.4}
      />
      <Box x={23.6} y={16} w={16.8} h={3.6} r={1.8} fill="#facc15" />
      <Shine d="M20.6 50V33Q21 28 26 25" />
    </>
  ),
  misterioso: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#d9f99d', '#84cc16', '#3f6212']} />
      <Cork />
      <Shape d="M25 12H39V25L55 53Q57 59 50 59H14Q7 59 9 53L25 25Z" fill="#f3fce0" />
      <Shape
        d="M18.6 40Q26 36 32 40T45.4 40L52.6 53Q54 56.6 50 56.6H14Q10 56.6 11.4 53Z"
        fill={url(`${p}a`)}
      />
      <Shape d="M25 12H39V25L55 53Q57 59 50 59H14Q7 59 9 53L25 25Z" stroke="#365314" sw={1.4} />
      <Line d="M28.4 44.6Q29 41 32.4 41Q36.4 41.4 36 44.8Q35.4 47 32.4 48.4V50" stroke="#1a2e05" sw={2.8} />
      <Dot x={32.4} y={53.6} r={1.7} fill="#1a2e05" />
      {each(
        [
          [30, 33, 2.2],
          [35, 28, 1.6],
          [21, 50, 2],
          [45, 51, 2.4],
        ] as const,
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill="#ecfccb" stroke="#65a30d" sw={0.9} />
        ),
      )}
      <Shine d="M17 47L26 31" />
    </>
  ),
  essencia: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#f0d9ff', '#a855f7', '#581c87']} />
      <Shape d="M32 3L37 10L32 16L27 10Z" fill="#facc15" stroke="#a16207" sw={1.2} />
      <Box x={26.6} y={14.6} w={10.8} h={5} r={1.6} fill="#eab308" />
      <Shape
        d="M28 19H36Q38 28 47 37Q52 45 46 53Q40 59 32 59T18 53Q12 45 17 37Q26 28 28 19Z"
        fill={url(`${p}a`)}
      />
      <Line d="M22 50Q32 42 30 34Q36 40 40 36Q44 46 34 52" stroke="#f3e8ff" sw={2.2} o={0.75} />
      <Shape d={starPath(43, 27, 6)} fill="#fde68a" />
      <Shape d={starPath(20, 26, 4)} fill="#fde68a" />
      <Shape
        d="M28 19H36Q38 28 47 37Q52 45 46 53Q40 59 32 59T18 53Q12 45 17 37Q26 28 28 19Z"
        stroke="#4c1d95"
        sw={1.3}
      />
      <Shine d="M18.6 44Q19 39 24 34" />
    </>
  ),
  cristal: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#bae6fd', '#38bdf8', '#0369a1']} />
      <Shape d="M12 32L18 26L24 32L26 57H13Z" fill="#0ea5e9" />
      <Shape d="M12 32L18 26L19 57H13Z" fill="#7dd3fc" />
      <Shape d="M40 30L48 22L54 31L51 57H40Z" fill="#0284c7" />
      <Shape d="M40 30L48 22L46 57H40Z" fill="#7dd3fc" />
      <Shape d="M21 18L32 4L43 18L41 58H23Z" fill={url(`${p}a`)} />
      <Shape d="M21 18L32 4L31 22L31 58H23Z" fill="#e0f2fe" o={0.65} />
      <Line d="M21 18L31 22L43 18M31 22V58" stroke="#f0f9ff" sw={1.2} o={0.8} />
      <Shape d="M6 59Q8 52 15 53Q22 49 29 54Q38 49 44 54Q54 50 58 59Z" fill="#64748b" />
      <Line d="M14 56H20M37 56H46" stroke="#94a3b8" sw={1.6} />
      <Shape d={starPath(50, 13, 6)} fill="#fff" />
      <Shine d="M26 48V21" o={0.7} />
    </>
  ),
  rubi: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fca5a5', '#ef4444', '#991b1b']} />
      <Shape d="M16 11H48L60 26L32 58L4 26Z" fill={url(`${p}a`)} stroke="#7f1d1d" sw={1.6} />
      <Shape d="M16 11L22 26H4Z" fill="#fecaca" o={0.75} />
      <Shape d="M48 11L42 26H60Z" fill="#b91c1c" o={0.75} />
      <Shape d="M16 11H48L42 26H22Z" fill="#f87171" />
      <Shape d="M22 26H42L32 58Z" fill="#dc2626" />
      <Shape d="M4 26H22L32 58Z" fill="#f87171" o={0.6} />
      <Line d="M4 26H60M16 11L22 26L32 58L42 26L48 11M22 26L32 11L42 26" stroke="#fee2e2" sw={1.1} o={0.65} />
      <Shape d={starPath(49, 12, 7)} fill="#fff" />
      <Shine d="M12 25L19 16" o={0.8} />
    </>
  ),
  ouro: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#fff7bf', '#facc15', '#a16207']} />
      <Shape
        d="M8 40L12 24L23 13L38 10L52 20L58 36L52 51L37 58L19 56Z"
        fill={url(`${p}a`)}
        stroke="#854d0e"
        sw={1.6}
      />
      <Shape d="M12 24L23 13L30 25L20 34Z" fill="#fef9c3" o={0.85} />
      <Shape d="M38 10L52 20L44 30L30 25Z" fill="#fde047" />
      <Shape d="M44 30L58 36L52 51L40 44Z" fill="#ca8a04" o={0.8} />
      <Shape d="M20 34L30 25L44 30L40 44L26 47Z" fill="#fbbf24" />
      <Line d="M20 34L26 47L19 56M40 44L37 58M8 40L20 34" stroke="#a16207" sw={1.2} o={0.7} />
      <Shape d={starPath(22, 22, 6)} fill="#fff" />
      <Shape d={starPath(50, 26, 4.5)} fill="#fff" />
    </>
  ),
  ametista: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#f0d9ff', '#a855f7', '#6b21a8']} />
      <Shape d="M5 41Q5 22 22 14Q44 8 55 24Q63 42 52 54Q40 61 22 58Q7 55 5 41Z" fill="#6b7280" />
      <Shape d="M9 41Q10 25 24 18Q43 13 52 27Q58 42 49 51Q38 57 23 54Q10 51 9 41Z" fill="#d6d3d1" />
      <Shape d="M13 41Q14 28 26 22Q41 18 48 30Q53 41 46 48Q37 53 24 50Q14 48 13 41Z" fill="#4c1d95" />
      {each(
        [
          [22, 48, 24, -18],
          [32, 50, 31, 2],
          [42, 47, 23, 20],
          [27, 51, 17, -8],
          [37, 51, 18, 12],
        ] as const,
        ([x, y, h, turn]) => (
          <Shape
            d={`M${x - 4} ${y}V${y - h + 6}L${x} ${y - h}L${x + 4} ${y - h + 6}V${y}Z`}
            turn={[turn, x, y]}
            fill={url(`${p}a`)}
            stroke="#5b21b6"
            sw={0.9}
          />
        ),
      )}
      <Shape d={starPath(47, 21, 5)} fill="#fff" />
      <Shine d="M9 33Q12 24 19 19" />
    </>
  ),
  grimorio: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#9f67ff', '#7c3aed', '#4c1d95']} />
      <Shape d="M14 10Q14 5 19 5H50V52H19Q14 52 14 57Z" fill={url(`${p}a`)} />
      <Shape d="M14 57Q14 52 19 52H50V59H19Q14 59 14 57Z" fill="#fef3c7" />
      <Line d="M18 54.6H49M18 57H49" stroke="#d6b370" sw={0.9} />
      <Shape d="M14 10Q14 5 19 5V52Q14 52 14 57Z" fill="#3b0f7a" />
      <Shape d="M41 5H50V14ZM50 43V52H41Z" fill="#fbbf24" />
      <Dot x={34} y={28} r={11} stroke="#fbbf24" sw={1.8} />
      <Shape d={fivePointStarPath(34, 28, 9)} fill="#fde68a" />
      <Box x={45} y={24} w={9} h={8} r={2} fill="#fbbf24" stroke="#92400e" sw={1.1} />
      <Dot x={49.6} y={28} r={1.4} fill="#78350f" />
      <Shine d="M23 10V22" o={0.45} />
    </>
  ),
  pergaminho: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fff8dc', '#fde68a', '#e5bf63']} />
      <Shape d="M15 11H49V50H15Z" fill={url(`${p}a`)} />
      <Line d="M21 22H43M21 28H41M21 34H43M21 40H33" stroke="#92631c" sw={2} o={0.8} />
      <Box x={8} y={6} w={48} h={10} r={5} fill="#f6d77c" stroke="#a4701d" sw={1.3} />
      <Box x={8} y={48} w={48} h={10} r={5} fill="#f6d77c" stroke="#a4701d" sw={1.3} />
      <Line d="M13 11H16M48 11H51M13 53H16M48 53H51" stroke="#a4701d" sw={2.2} />
      <Shape d="M36 43L34 54L39.6 51L45 54L43 43Z" fill="#b91c1c" />
      <Dot x={39.6} y={42} r={5.6} fill="#ef4444" stroke="#991b1b" sw={1.2} />
      <Shape d={fivePointStarPath(39.6, 42, 3)} fill="#fecaca" />
      <Shine d="M15 9H30" />
    </>
  ),
  tomo: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#7db0ff', '#2563eb', '#1e3a8a']} />
      <Shape d="M3 18Q18 12 32 19Q46 12 61 18V54Q46 49 32 56Q18 49 3 54Z" fill={url(`${p}a`)} />
      <Shape d="M7 14Q21 9 32 17V51Q20 44 7 49Z" fill="#fffbeb" />
      <Shape d="M57 14Q43 9 32 17V51Q44 44 57 49Z" fill="#fdf0cf" />
      <Line d="M32 17V51" stroke="#b08948" sw={1.6} />
      <Line
        d="M12 20Q20 18 27 22M12 26Q20 24 27 28M12 32Q20 30 27 34M12 38Q19 36 25 39"
        stroke="#7c6234"
        sw={1.4}
      />
      <Dot x={45} y={29} r={8.6} stroke="#2563eb" sw={1.6} />
      <Shape d="M45 21.6L51 33H39Z" stroke="#2563eb" sw={1.5} />
      <Dot x={45} y={29.4} r={2} fill="#2563eb" />
      <Shape d="M35 50V60L38 57L41 60V48Z" fill="#f43f5e" />
      <Shape d={starPath(50, 9, 5)} fill="#93c5fd" />
    </>
  ),
  tinteiro: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#64748b', '#1e293b', '#020617']} />
      <Shape d="M33 27Q36 8 58 3Q59 22 39 32Z" fill="#f8fafc" stroke="#94a3b8" sw={1.1} />
      <Line d="M30 36Q40 18 55 6" stroke="#94a3b8" sw={1.5} />
      <Line d="M41 20L45 21M45 14L50 15M38 25L42 27" stroke="#cbd5e1" sw={1.2} />
      <Box x={21} y={27} w={19} h={7} r={2} fill="#fbbf24" stroke="#92400e" sw={1.1} />
      <Shape d="M22 34H39Q53 39 51 51Q50 59 42 59H19Q11 59 10 51Q8 39 22 34Z" fill={url(`${p}a`)} />
      <Box x={19} y={43} w={23} h={10} r={2.4} fill="#fef3c7" />
      <Line d="M23 46.6Q26 44.6 29 47.6T38 47M23 50H33" stroke="#1e293b" sw={1.3} />
      <Shine d="M13 49Q13 42 19 39" />
    </>
  ),
} satisfies Record<string, ProductDrawing>
