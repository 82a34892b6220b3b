import { Dot, Fade, AnimAttr, Line, path, seriesPath, Shape, url } from '#art/kit/index.ts'

const BONE = '#f8fafc'

/** Nothing of its look shows any more. */
export const SkeletonFish = ({ uid, still }: { uid: string; still: boolean }) => (
  <g filter={url(`${uid}drop`)}>
    <filter id={`${uid}drop`}>
      <feDropShadow dx={0} dy={1.5} stdDeviation={1} floodOpacity={0.4} />
    </filter>
    <Line d="M26 40L11 25M26 40L11 55M11 25L17 34L26 40L17 46L11 55" stroke={BONE} sw={3} />
    <Line d="M24 40L78 40" stroke={BONE} sw={3.8} />
    <Line
      d={seriesPath(6, (k) => path`M${25 + 8 * k} 23L${32 + 8 * k} 40L${25 + 8 * k} 57`)}
      stroke={BONE}
      sw={2.8}
    />
    <Shape d="M76 27L99 37Q104 40 99 43L76 53Z" fill={BONE} stroke="#cbd5e1" sw={1.2} />
    <Line d="M93 43L95 46L97 43L99 45L101 42" stroke="#475569" sw={1.2} />
    <Dot x={89} y={37} r={4.2} fill="#09090b" />
    <Dot x={89.5} y={37} r={2.4} fill="#22c55e">
      {!still && (
        <>
          <Fade v={[0.08, 1, 0.08]} d={1.8} />
          <AnimAttr a="r" v={[1.8, 2.7, 1.8]} d={1.8} />
        </>
      )}
    </Dot>
    <Dot x={89.5} y={37} r={1.1} fill="#f0fdf4">
      {!still && <Fade v={[0.1, 1, 0.1]} d={1.8} />}
    </Dot>
  </g>
)
