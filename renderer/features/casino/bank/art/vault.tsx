import { Fade, Sliding } from '#art/kit/motion.tsx'
import { path, polar } from '#art/kit/paths.ts'
import { each, times } from '#art/kit/series.tsx'
import { At, Box, Dot, Line, Oval } from '#art/kit/shapes.tsx'
import { BankCobweb, BankSpider } from './hall.tsx'
import { bankRandom, Lively, Still, useBankPaint, VAULT } from './paints.tsx'
import {
  BankCoin,
  BankCoinPile,
  BankGoldBar,
  BankMoneyBag,
  BankSparkle,
  BankStack,
  sparklePath,
} from './treasures.tsx'

/** How bright the gold makes it, by level. */
const GLOW = [0, 0.16, 0.3, 0.44, 0.62, 0.85]

/** Below it the valuables stand. */
const BASE = 142

const BULB = { v: [0.15, 1, 0.1, 0.9, 0.2, 0.2, 1, 0.1], k: [0, 0.1, 0.18, 0.3, 0.38, 0.6, 0.66, 1], d: 3.6 }

function Empty() {
  return (
    <>
      <BankCobweb x={196} y={58} scale={[1.5, 1.5]} />
      <BankCobweb x={284} y={58} scale={[-1.5, 1.5]} />
      <BankCobweb x={194} y={138} scale={[1.2, -1.2]} />
      <BankSpider x={268} y={64} />
      <Still>
        <BankCoin x={262} y={143} r={4.2} />
        <Line d="M240 38V54" stroke="#0b0d10" sw={1} />
        <Box x={238} y={53} w={4} h={4} fill="#8a94a0" />
        <At x={240} y={104} turn={4}>
          <Box x={-27} y={-10} w={54} h={20} r={1} fill="#fff4d8" stroke="#c9b68c" sw={0.6} />
          <Box x={-31} y={-13} w={12} h={5} turn={-34} fill="#f3d65c" o={0.85} />
          <Box x={19} y={-13} w={12} h={5} turn={34} fill="#f3d65c" o={0.85} />
          <text y={4.2} textAnchor="middle" fontSize={11.5} fontWeight={900} fill="#c41f33">
            FECHADO
          </text>
        </At>
      </Still>
      <Lively>
        <g>
          <Fade {...BULB} />
          <Dot x={240} y={61} r={17} fill="#ffe9a0" o={0.3} />
          <Dot x={240} y={61} r={4.4} fill="#fff3bd" />
        </g>
      </Lively>
      <BankSparkle x={264} y={139} r={5} period={3} />
    </>
  )
}

function Leftovers() {
  return (
    <>
      <BankCobweb x={203} y={66} scale={[0.9, 0.9]} />
      <Still>
        {each(
          [
            [214, 141],
            [229, 145],
            [243, 141],
            [256, 146],
            [266, 141],
          ],
          ([x, y]) => (
            <BankCoin x={x} y={y} />
          ),
        )}
      </Still>
      <BankSparkle x={244} y={138} period={3.2} />
    </>
  )
}

const Little = () => (
  <>
    <BankStack of="bundles" rows={[2]} x={222} y={BASE} />
    <Still>
      <BankMoneyBag x={262} y={BASE} scale={0.85} />
    </Still>
    <BankCoinPile x={240} y={147} w={28} h={8} seed={3} r={3.2} />
  </>
)

const Some = () => (
  <>
    <Still>
      <BankMoneyBag x={269} y={BASE - 1} />
    </Still>
    <BankStack of="bars" rows={[2, 1]} x={220} y={BASE} />
    <BankStack of="bundles" rows={[2, 1]} x={250} y={BASE} />
    <BankCoinPile x={240} y={149} w={46} h={13} seed={5} />
    <BankSparkle x={221} y={126} period={2.8} />
    <BankSparkle x={258} y={134} period={3} delay={1.2} />
  </>
)

type Spark = readonly [x: number, y: number, period: number, delay: number]
const SPARKS: readonly Spark[] = [
  [218, 116, 2.2, 0],
  [264, 124, 2.6, 0.7],
  [240, 130, 2.4, 1.3],
  [208, 134, 2.8, 0.4],
  [252, 110, 2.3, 1.8],
]
const sparkles = (all: readonly Spark[], r?: number) =>
  each(all, ([x, y, period, delay]) => <BankSparkle {...{ x, y, r, period, delay }} />)

const Plenty = () => (
  <>
    <BankStack of="bundles" rows={[3, 2, 1]} x={246} y={BASE - 8} />
    <Still>
      <BankMoneyBag x={207} y={BASE - 2} />
      <BankMoneyBag x={277} y={BASE - 6} />
    </Still>
    <BankStack of="bars" rows={[3, 2, 1]} x={224} y={BASE} />
    <BankStack of="bars" rows={[2, 1]} x={262} y={BASE} />
    <BankCoinPile x={241} y={151} w={64} h={19} seed={9} />
    {sparkles(SPARKS)}
  </>
)

const LARGE_SPARKS: readonly Spark[] = [
  [212, 92, 2, 0],
  [240, 78, 2.3, 0.6],
  [268, 94, 2.1, 1.1],
  [240, 118, 2.5, 1.6],
]

const GLINTS = Array.from({ length: 9 }, (_, at) => {
  const random = bankRandom(40 + at)
  const x = 200 + 10 * at + 6 * random()
  const period = 2.2 + 1.6 * random()
  const r = 2.2 + 1.6 * random()
  return { x, period, r, fall: 2 * random(), fade: 2 * random(), color: at % 3 ? '#ffe9a0' : '#fff' }
})

const Overflowing = () => (
  <>
    <BankCoinPile x={240} y={150} w={104} h={50} seed={11} r={4} />
    <BankStack of="bundles" rows={[3, 2, 1]} x={206} y={140} />
    <BankStack of="bundles" rows={[3, 2, 1]} x={274} y={140} />
    <BankStack of="bars" rows={[4, 3, 2, 1]} x={240} y={138} />
    <Still>
      <BankMoneyBag x={200} y={148} scale={0.95} />
      <BankMoneyBag x={282} y={147} scale={0.95} />
      <BankMoneyBag x={262} y={149} scale={1.05} />
    </Still>
    <BankCoinPile x={240} y={155} w={92} h={26} seed={21} r={4.2} />
    {sparkles(SPARKS)}
    {sparkles(LARGE_SPARKS, 8)}
    <Lively>
      {each(GLINTS, ({ x, period, r, fall, fade, color }) => (
        <Sliding
          v={[
            [x, 44],
            [x, 148],
          ]}
          d={period}
          begin={fall}
        >
          <path d={sparklePath(0, 0, r)} fill={color} opacity={0}>
            <Fade v={[0, 1, 1, 0]} k={[0, 0.15, 0.7, 1]} d={period} begin={fade} />
          </path>
        </Sliding>
      ))}
    </Lively>
  </>
)

const CONTENTS = [Empty, Leftovers, Little, Some, Plenty, Overflowing]

/** Enlarged about the floor of the vault, where there is little in it. */
const ENLARGED = path`translate(240 ${BASE - 8}) scale(1.18) translate(-240 ${-BASE})`

const BOLTS = 16

function Door() {
  const paint = useBankPaint()
  return (
    <At x={340} y={VAULT.y}>
      <Oval x={5} y={2} rx={22} ry={68} fill="#1a1f26" />
      <Oval rx={22} ry={68} fill={paint('steel')} stroke="#3c4652" sw={1} />
      <Oval rx={19} ry={62} stroke={paint('gold')} sw={2.6} />
      <Oval rx={15} ry={53} fill={paint('steel-across')} stroke="#4a5562" sw={0.8} />
      {times(12, (at) => {
        const [x, y] = polar(1, 30 * at)
        return <Dot x={17 * x} y={57.6 * y} r={1.5} fill="#f2bd48" stroke="#7d4d0a" sw={0.4} />
      })}
      <At scale={[0.5, 1]}>
        <Dot r={17} stroke="#7d4d0a" sw={5} />
        <Dot r={17} stroke="#f2bd48" sw={3.2} />
        <Line d="M0 0V-17M0 0L14.7 8.5M0 0L-14.7 8.5" stroke="#7d4d0a" sw={4.6} />
        <Line d="M0 0V-17M0 0L14.7 8.5M0 0L-14.7 8.5" stroke="#f2bd48" sw={2.8} />
        <Dot r={5} fill={paint('gold')} stroke="#7d4d0a" sw={0.8} />
      </At>
      <Line d="M-11 -42C-14 -24 -15 6 -12 34" stroke="#fff" sw={2} o={0.5} />
      {each([54, 134], (y) => (
        <Box
          x={-28}
          y={y - VAULT.y - 6}
          w={12}
          h={12}
          r={2}
          fill={paint('gold-down')}
          stroke="#7d4d0a"
          sw={0.7}
        />
      ))}
    </At>
  )
}

/** The great vault in the back wall, with what is left in it. `level` is a whole number from 0 to 5. */
export function BankVaultRing({ level }: { level: number }) {
  const paint = useBankPaint()
  const Contents = CONTENTS[level]
  const { x, y } = VAULT
  return (
    <>
      <Still>
        <Dot x={x} y={y + 4} r={80} fill="#000" o={0.35} />
        <Dot x={x} y={y} r={78} fill={paint('gold')} />
        <Dot x={x} y={y} r={76} fill={paint('marble')} />
        <Dot x={x} y={y} r={72.6} stroke="#a8741c" sw={1.2} strokeDasharray="0.1 5" strokeLinecap="round" />
        <Dot x={x} y={y} r={69} fill={paint('steel')} stroke="#4a5562" sw={0.8} />
        {times(BOLTS, (at) => {
          const [bx, by] = polar(65, (360 / BOLTS) * at, x, y)
          return <Dot x={bx} y={by} r={1.9} fill={paint('gold')} stroke="#7d4d0a" sw={0.5} />
        })}
        <Dot x={x} y={y} r={62} fill={paint('gold')} />
        <Dot x={x} y={y} r={58.5} fill="#0b0e12" />
      </Still>
      <g clipPath={paint('vault')}>
        <Still>
          <Dot {...VAULT} fill={paint('inside')} />
          <g opacity={0.55}>
            {times(45, (at) => {
              const [bx, by] = [190 + 12 * (at % 9), 50 + 11 * Math.floor(at / 9)]
              return (
                <>
                  <Box x={bx} y={by} w={10.5} h={9} r={0.6} fill="#566375" stroke="#2a3340" sw={0.6} />
                  <Dot x={bx + 8} y={by + 4.5} r={0.9} fill="#f2bd48" />
                </>
              )
            })}
          </g>
          <Oval x={x} y={BASE} rx={58} ry={14} fill="#141a22" />
          {level > 0 && <Dot x={x} y={128} r={58} fill={paint('glow')} o={GLOW[level]} />}
        </Still>
        <g transform={level > 0 && level < 5 ? ENLARGED : undefined}>
          <Contents />
        </g>
        <Still>
          <Dot {...VAULT} fill={paint('rim')} />
        </Still>
      </g>
      <Still>
        <Door />
      </Still>
    </>
  )
}

/** In front of the counter, once the vault can't hold it all. */
export function BankTreasure() {
  return (
    // Before the banker's own counter, too.
    <At y={41}>
      <BankCoinPile x={240} y={178} w={84} h={20} seed={31} r={3.8} />
      <Still>
        <BankGoldBar x={214} y={181} w={15} h={6.5} />
        <BankGoldBar x={264} y={182} w={15} h={6.5} />
        {each(
          [
            [196, 183],
            [231, 184],
            [248, 183],
            [284, 184],
          ],
          ([x, y]) => (
            <BankCoin x={x} y={y} />
          ),
        )}
      </Still>
      <BankSparkle x={240} y={162} r={6} period={2.1} />
      <BankSparkle x={218} y={172} r={4.6} period={2.4} delay={0.8} />
      <BankSparkle x={266} y={173} r={4} period={2.2} delay={1.5} />
    </At>
  )
}
