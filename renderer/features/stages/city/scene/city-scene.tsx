import { memo } from 'react'
import { cssVars } from '#core/ui/play/style.ts'
import { type Building, buildSkyline, scatterStars } from './skyline.ts'
import './city-scene.css'

const [FAR_BASE, NEAR_BASE] = [640, 700]
const SKIES = ['night', 'dawn', 'day', 'dusk', 'blood']
const LAMPS = [230, 560, 1040, 1370]
const CLOUDS = [
  { x: 200, y: 120, size: 1 },
  { x: 700, y: 80, size: 0.8 },
  { x: 1150, y: 140, size: 1.2 },
]
/** Windows and stars blink in so many groups, with one animation each. */
const GROUPS = [0, 1, 2, 3, 4, 5, 6]
const WINDOW_DELAY_S = 0.4
const STAR_DELAY_S = 0.5

/**
 * The square, on 1600 × 900 units. It is drawn once: `data-sky` on its container does the rest. What moves is a drawing
 * of its own, so that the town is not painted again for it.
 */
export const CityScene = memo(function CityScene() {
  return (
    <div className="city-set" aria-hidden="true">
      {SKIES.map((sky) => (
        <div key={sky} className="city-sky" data-of={sky} />
      ))}
      <Stars />
      <svg className="city-moon" viewBox="1170 20 260 260">
        <Glow id="city-moon-glow" color="#fff6d6" opacity={0.3} />
        <mask id="city-crescent">
          <circle cx={1300} cy={150} r={52} fill="#fff" />
          <circle cx={1322} cy={136} r={46} />
        </mask>
        <circle cx={1300} cy={150} r={130} fill="url(#city-moon-glow)" />
        <circle cx={1300} cy={150} r={52} fill="#fff3cf" mask="url(#city-crescent)" />
      </svg>
      <svg className="city-sun" viewBox="160 30 280 280">
        <Glow id="city-sun-glow" color="#ffe08a" opacity={0.95} />
        <circle cx={300} cy={170} r={140} fill="url(#city-sun-glow)" />
        <circle cx={300} cy={170} r={56} fill="#ffe066" />
      </svg>
      <div className="city-clouds">
        {CLOUDS.map((cloud, index) => (
          <svg key={index} viewBox="-90 -30 180 60" style={cssVars({ ...cloud, index })}>
            <g fill="#fff" opacity={0.85}>
              <ellipse rx={70} ry={24} />
              <ellipse cx={-38} cy={6} rx={40} ry={18} />
              <ellipse cx={40} cy={4} rx={44} ry={20} />
            </g>
          </svg>
        ))}
      </div>
      <Town />
      <div className="city-tint" />
    </div>
  )
})

function Glow({ id, color, opacity }: { id: string; color: string; opacity: number }) {
  return (
    <radialGradient id={id}>
      <stop offset={0.2} stopColor={color} stopOpacity={opacity} />
      <stop offset={1} stopColor={color} stopOpacity={0} />
    </radialGradient>
  )
}

function Stars() {
  const stars = scatterStars()
  return (
    <svg className="city-stars" viewBox="0 0 1600 420" fill="#fff">
      {GROUPS.map((group) => (
        <g key={group} style={{ animationDelay: `${group * STAR_DELAY_S}s` }}>
          {stars
            .filter(({ delay }) => Math.round(delay / STAR_DELAY_S) % GROUPS.length === group)
            .map(({ x, y, radius }) => (
              <circle key={x} cx={x} cy={y} r={radius} />
            ))}
        </g>
      ))}
    </svg>
  )
}

function Town() {
  const near = buildSkyline(11, NEAR_BASE, 110, 300, 0.45)
  return (
    <svg className="city-town" viewBox="0 0 1600 900">
      <Skyline className="city-far" base={FAR_BASE} buildings={buildSkyline(3, FAR_BASE, 120, 260, 0)} />
      {/* The far side of the square, or the sky would show under the far houses. */}
      <rect className="city-backstreet" y={FAR_BASE + 8} width={1600} height={NEAR_BASE - FAR_BASE} />
      <Tower />
      <Skyline className="city-near" base={NEAR_BASE} buildings={near} />
      <Windows buildings={near} />
      <Ground />
      <Glow id="city-lamp-glow" color="#ffd866" opacity={1} />
      {LAMPS.map((x) => (
        <g key={x} transform={`translate(${x})`}>
          <ellipse className="city-lamp-pool" cy={786} rx={70} ry={14} />
          <circle className="city-lamp-glow" cy={657} r={34} fill="url(#city-lamp-glow)" />
          <rect x={-3} y={660} width={6} height={130} fill="#191c2e" />
          <rect className="city-lamp-head" x={-11} y={648} width={22} height={18} rx={4} />
        </g>
      ))}
    </svg>
  )
}

function Skyline({ className, base, buildings }: { className: string; base: number; buildings: Building[] }) {
  return (
    <g className={className}>
      {buildings.map(({ x, w, h, tone, roof }) => {
        const top = base - h
        return (
          <g key={x} style={cssVars({ light: 0.85 + 0.3 * tone })}>
            {roof === 'peak' && (
              <path className="city-roof" d={`M${x - 4} ${top}l${w / 2 + 4} -34l${w / 2 + 4} 34z`} />
            )}
            {roof === 'step' && (
              <rect className="city-roof" x={x + w / 4} y={top - 18} width={w / 2} height={20} />
            )}
            <rect className="city-wall" x={x} y={top} width={w} height={h + 10} />
          </g>
        )
      })}
    </g>
  )
}

function Windows({ buildings }: { buildings: Building[] }) {
  const all = buildings.flatMap(({ windows }) =>
    windows.map((pane, at) => ({ ...pane, group: at % GROUPS.length })),
  )
  // 10 × 14 with round corners.
  const outline = (panes: typeof all) =>
    panes
      .map(
        ({ x, y }) => `M${x + 1.5} ${y}h7q1.5 0 1.5 1.5v11q0 1.5-1.5 1.5h-7q-1.5 0-1.5-1.5v-11q0-1.5 1.5-1.5`,
      )
      .join('')
  return (
    <>
      <path className="city-windows" d={outline(all)} />
      {GROUPS.map((group) => (
        <path
          key={group}
          className="city-lit city-flicker"
          style={{ animationDelay: `${group * WINDOW_DELAY_S}s` }}
          d={outline(all.filter((pane) => pane.on && pane.group === group))}
        />
      ))}
    </>
  )
}

function Tower() {
  return (
    <g transform="translate(800)">
      <path d="M0 250V226" stroke="#3a3550" strokeWidth={3} />
      <path d="M1 226l26 7-26 7z" fill="#e5484d" />
      <path className="city-tower" d="M-70 720V390h14v-60h112v60h14v330z" />
      <path className="city-roof" d="M-66 332L0 250l66 82z" />
      <circle cy={366} r={30} fill="#fff3cf" stroke="#3a3550" strokeWidth={4} />
      <path d="M0 345v21l13 8" fill="none" stroke="#2a2540" strokeWidth={4} strokeLinecap="round" />
      <path d="M-22 720v-58a22 22 0 0 1 44 0v58z" fill="#3b2a2c" />
      {[-40, 40].map((x) => (
        <path key={x} className="city-lit" d={`M${x - 9} 494v-25a9 9 0 0 1 18 0v25z`} />
      ))}
    </g>
  )
}

function Ground() {
  return (
    <>
      <linearGradient id="city-ground" x2={0} y2={1}>
        <stop className="city-ground-top" />
        <stop className="city-ground-bottom" offset={1} />
      </linearGradient>
      <pattern id="city-paving" width={46} height={44} patternUnits="userSpaceOnUse">
        <path
          d="M0 1h46M0 23h46M1 1v22M24 23v22"
          fill="none"
          stroke="#000"
          strokeOpacity={0.14}
          strokeWidth={2}
        />
      </pattern>
      <rect y={700} width={1600} height={200} fill="url(#city-ground)" />
      <rect y={700} width={1600} height={200} fill="url(#city-paving)" />
      <rect y={700} width={1600} height={8} opacity={0.35} />
      <ellipse cx={800} cy={830} rx={600} ry={70} fill="#fff" opacity={0.08} />
    </>
  )
}
