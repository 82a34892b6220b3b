/*
 * Draws the two music banners, one around a microphone under stage lights and one around a record.
 * Both are plain functions of their label, without state or animation. Ground and Glow name their
 * own gradients, so a scene calls useNames just for the gradients and filters it declares itself.
 */
import { BannerFrame, BannerTitle, Glow, Gradient, Ground, Neon, times, useNames } from './frame.tsx'

/**
 * Keep PINK and CYAN as six hex digits: the karaoke beams append two more for opacity, and Glow
 * does the same to any colour it gets.
 */
const PINK = '#ff4fa3'
const CYAN = '#22d3ee'
const YELLOW = '#fde047'

/**
 * The beams start at the lamps and cross on their way down, fading to nothing at the lower edge
 * through the 00 ending of their second colour. Ten lamps sit 32 apart from x 16 to 304, pink on
 * even and cyan on odd places, each with a Glow of its own.
 */
export function KaraokeScene({ label }: { label: string }) {
  const { id, url } = useNames()
  // The stand comes before the microphone, so the handle covers its top. The microphone's origin
  // is the centre of its head, and the tilt of 16 degrees turns around that point. Both title
  // lines share one neon filter.
  return (
    <BannerFrame label={label}>
      <Ground colors={['#2e0b5a', '#190b42', '#060b2e']} />
      <Neon id={id('neon')} />
      <Gradient id={id('pink')} colors={[`${PINK}aa`, `${PINK}00`]} to={[0, 1]} />
      <Gradient id={id('cyan')} colors={[`${CYAN}99`, `${CYAN}00`]} to={[0, 1]} />
      <Gradient id={id('silver')} colors={['#fff', '#cbd5e1', '#64748b']} />
      <path d="M140 0h22l140 180H176z" fill={url('pink')} />
      <path d="M288 0h22l-24 180H150z" fill={url('cyan')} />
      <ellipse cx="240" cy="180" rx="86" ry="14" fill="#4c1d95" opacity="0.7" />
      {times(10, (at) => (
        <g key={at}>
          <Glow cx={16 + at * 32} cy={12} r={13} color={at % 2 ? CYAN : PINK} opacity={0.9} />
          <circle cx={16 + at * 32} cy="12" r="3.6" fill={at % 2 ? '#cffafe' : '#ffd1e8'} />
        </g>
      ))}

      <path d="M232 128v46M212 176h40" stroke="#94a3b8" strokeWidth="5" />
      <g transform="translate(244 76) rotate(16)">
        <path d="M-12 20h24l-5 52a7 7 0 0 1-14 0z" fill="#1e293b" stroke="#94a3b8" strokeWidth="1.5" />
        <rect x="-2.5" y="36" width="5" height="11" rx="2.5" fill={PINK} />
        <circle r="24" fill={url('silver')} />
        <path
          d="M-19-13h38M-23-4h46M-23 5h46M-13-19v36M-4-23v42M5-23v42M14-18v35"
          stroke="#475569"
          opacity="0.45"
        />
        <rect x="-19" y="14" width="38" height="9" rx="4" fill="#e2e8f0" />
        <path d="M-15-8a17 17 0 0 1 10-9" fill="none" stroke="#fff" strokeWidth="3" />
        <g fill="none" strokeWidth="3.5">
          <path d="M-33-14q-7 14 0 28M-44-22q-11 22 0 44" stroke={PINK} />
          <path d="M33-14q7 14 0 28M44-22q11 22 0 44" stroke={CYAN} />
        </g>
      </g>

      <BannerTitle x={21} y={60} text="Bramblo" size={19} fill="#ff8cc6" filter={url('neon')} />
      <BannerTitle x={19} y={94} text="Karaoke" size={39} filter={url('neon')} />
      <path d="M24 112h84M24 140h66" stroke="#fff" strokeWidth="6" opacity="0.28" />
      <path d="M24 126h104" stroke={YELLOW} strokeWidth="7" />
      <Glow cx={141} cy={126} r={15} color={YELLOW} opacity={1} />
      <circle cx="141" cy="126" r="4.5" fill="#fffbe0" />
    </BannerFrame>
  )
}

/**
 * Bar heights. Each bar's y is 164 minus its height, so all stand on one line: the first, 14 high,
 * starts at 150. Bars are 8 wide and 13 apart, so seven of them end at x 107.
 */
const EQUALISER = [14, 26, 36, 20, 31, 16, 24]

/**
 * The record's centre is (232, 98). Its grooves have radii from 29 to 29 + 5 * 5.8 = 58, between
 * the pink label at 22 and the rim at 63. The arm ends at (272, 90), about 41 from the centre and
 * so on the grooves; move the record and the arm, which has its own coordinates, must follow. Each
 * note has its origin at its first head.
 */
export function MusicScene({ label }: { label: string }) {
  return (
    <BannerFrame label={label}>
      <Ground colors={['#7c3aed', '#4c4fb5', '#0f766e']} />
      <Glow cx={220} cy={80} r={135} color={PINK} />
      <g transform="translate(232 98)" fill="none">
        <circle r="72" stroke={YELLOW} strokeWidth="2.5" strokeDasharray="5 8" />
        <circle r="63" fill="#15111f" />
        {times(6, (at) => (
          <circle key={at} r={29 + at * 5.8} stroke="#fff" opacity="0.13" />
        ))}
        <path
          d="M-48-20a52 52 0 0 1 28-28M48 20a52 52 0 0 1-28 28"
          stroke="#fff"
          strokeWidth="4"
          opacity="0.25"
        />
        <circle r="22" fill={PINK} />
        <circle r="14" stroke="#ffd1e8" />
        <circle r="3.5" fill="#15111f" />
      </g>
      <path d="M302 16l-6 52-24 22" fill="none" stroke="#e2e8f0" strokeWidth="5" />
      <rect x="260" y="86" width="18" height="11" rx="3" fill="#f8fafc" transform="rotate(-42 269 91)" />
      <circle cx="302" cy="16" r="11" fill="#cbd5e1" />
      <circle cx="302" cy="16" r="4.5" fill="#475569" />

      <g transform="translate(150 42) rotate(-10)" fill={YELLOW}>
        <path d="M3 0v-24l22-5v24h-3v-16L6-17V0z" />
        <ellipse rx="6" ry="4.6" />
        <ellipse cx="19" cy="-5" rx="6" ry="4.6" />
      </g>
      <g transform="translate(136 154) rotate(10)" fill="#6ee7b7">
        <path d="M3 0v-26q15 4 12 17-3-8-9-8V0z" />
        <ellipse rx="6" ry="4.6" />
      </g>
      {EQUALISER.map((height, at) => (
        <rect
          key={at}
          x={21 + at * 13}
          y={164 - height}
          width="8"
          height={height}
          rx="4"
          fill="#fff"
          opacity="0.9"
        />
      ))}
      <BannerTitle x={20} y={72} text="Bramblo" />
      <BannerTitle x={19} y={108} text="Music" size={42} fill={YELLOW} />
    </BannerFrame>
  )
}
