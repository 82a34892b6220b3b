/*
 * Draws three activity banners as static SVG scenes. Each scene takes a label, which BannerFrame
 * turns into the accessible name, while the visible words are fixed in the drawing. Coordinates
 * are units of a 320 by 180 canvas, and there is no z-index: whatever comes later in the markup
 * covers what came before. Shapes inherit stroke, fill and round line ends from the groups around
 * them, so moving one out of its group changes its look.
 */
import { BannerFrame, BannerSubtitle, BannerTitle, Ground, starPoints, times, useNames } from './frame.tsx'

const INK = '#2a1424'

export function BoardScene({ label }: { label: string }) {
  // One prefix serves both the filter's id and the reference to it; the two must use the same
  // name, or the chalk group loses its filter.
  const { id, url } = useNames()
  // The noise shifts each chalk pixel by at most half of the scale, 0.85 units either way, and its
  // fixed seed gives the same wobble on each render. The subtitle stays outside the filtered
  // group, so its small letters keep clean edges. The 18 wide border is centred on the canvas
  // edge, so 9 units of it show, and the thin line at 9 follows its inner rim. Chalks and eraser
  // end at y 165, where the tray begins.
  return (
    <BannerFrame label={label}>
      <Ground colors={['#2f5a45', '#163326']} />
      <filter id={id('chalk')}>
        <feTurbulence type="fractalNoise" baseFrequency="0.9" seed="3" result="grain" />
        <feDisplacementMap
          in="SourceGraphic"
          in2="grain"
          scale="1.7"
          xChannelSelector="R"
          yChannelSelector="G"
        />
      </filter>
      <path
        d="M30 48q50-22 110-6M170 122q60-26 120-4M60 138l70-10"
        fill="none"
        stroke="#fff"
        strokeWidth="24"
        opacity="0.035"
      />
      <g filter={url('chalk')} fill="none" strokeWidth="2.6">
        <g stroke="#fde047" transform="translate(276 44)">
          <circle r="12" />
          {times(8, (at) => (
            <path key={at} d="M0-18v-6" transform={`rotate(${at * 45})`} />
          ))}
        </g>
        <path d="M204 100l32-30 32 30M211 95v43h50V95M229 138v-22h14v22M252 84V72h8v19" stroke="#fca5a5" />
        <polygon points={starPoints(196, 40, 5, 15, 6.5)} stroke="#f0abfc" />
        <path d="M28 140q9-13 18 0t18 0 18 0 18 0 18 0" stroke="#7dd3fc" />
        <path d="M136 142c14 6 30-4 24-13s-18 6-4 13 28-4 38-14M184 127l11-1-2 11" stroke="#86efac" />
        <BannerTitle x={26} y={86} text="Quadro" size={44} fill="#f8fafc" stroke="none" />
      </g>
      <BannerSubtitle x={28} y={108} text="todo mundo rabisca junto" fill="#d7eadf" stroke="none" />
      <rect width="320" height="180" fill="none" stroke="#7a4a1c" strokeWidth="18" />
      <rect x="9" y="9" width="302" height="162" fill="none" stroke="#4d2c0e" strokeWidth="1.5" />
      <path d="M0 165h320v15H0z" fill="#a06a30" />
      <path d="M0 166h320" stroke="#c58d4c" strokeWidth="2" />
      {['#f8fafc', '#fde047', '#f9a8d4'].map((color, at) => (
        <rect key={color} x={166 + at * 27} y="159" width="21" height="6" rx="2" fill={color} />
      ))}
      <rect x="256" y="151" width="40" height="10" rx="3" fill="#d6a77a" />
      <rect x="256" y="159" width="40" height="6" rx="1.5" fill="#334155" />
    </BannerFrame>
  )
}

/**
 * The card's shadow is the same rectangle moved by 3 and 6 units and painted first. The pencil is
 * drawn with its tip at the origin, so the translate sets where it touches and the rotate swings
 * the body around that point, down and to the left. The bubble spans x 118 to 198, which is why
 * its text is anchored in the middle at 158.
 */
export function ArtScene({ label }: { label: string }) {
  return (
    <BannerFrame label={label}>
      <Ground colors={['#fb923c', '#e11d48']} />
      <g transform="translate(246 98) rotate(7)">
        <rect x="-55" y="-54" width="116" height="118" rx="9" fill="#000" opacity="0.2" />
        <rect x="-58" y="-60" width="116" height="118" rx="9" fill="#fffdf8" />
        <g fill="none" stroke={INK} strokeWidth="3">
          <path d="M-31-10l-3-32 22 15q12-4 24 0l22-15-3 32c12 30-8 44-31 44s-43-14-31-44z" />
          <path d="M-13-5v6M13-5v6M0 11v5M-9 17q5 6 9-1 4 7 9 1M-24 10l-22-4M-24 17l-21 5M24 10l22-4M24 17l21 5" />
          <path d="M-3 9h6l-3 3z" fill="#fb7185" stroke="#fb7185" />
        </g>
      </g>
      <g transform="translate(214 142) rotate(158)" stroke={INK} strokeWidth="1.5">
        <path d="M0 0l17-7v14z" fill="#fde6c4" />
        <path d="M0 0l6-2.5v5z" fill={INK} />
        <path d="M17-7h52V7H17z" fill="#fde047" />
        <path d="M19 2h48" stroke="#eab308" strokeWidth="3" />
        <path d="M69-7h6V7h-6z" fill="#cbd5e1" />
        <path d="M75-7h5a5 5 0 0 1 5 5v4a5 5 0 0 1-5 5h-5z" fill="#f9a8d4" />
      </g>
      <path
        d="M130 16h56a12 12 0 0 1 12 12v8a12 12 0 0 1-8 11l6 13-20-12h-46a12 12 0 0 1-12-12v-8a12 12 0 0 1 12-12z"
        fill="#fff"
        stroke={INK}
        strokeWidth="2"
      />
      <BannerTitle
        x={158}
        y={38}
        text="_ _ _ ?"
        size={20}
        fill={INK}
        stroke="none"
        anchor="middle"
        spacing={0.5}
      />
      <BannerTitle x={14} y={98} text="Bramblo Art" />
      <BannerSubtitle x={15} y={118} text="desenhe e adivinhe" />
    </BannerFrame>
  )
}

/**
 * Drawn around its own origin, so the caller can place or mirror it with one transform. The dial
 * holes turn about the dial's centre, 6 below the origin, in steps of 38 degrees from 170 to 436,
 * which is 76 after a full turn. That leaves a gap of 94 degrees at the lower right.
 */
function Telephone({ transform, color }: { transform: string; color: string }) {
  return (
    <g transform={transform} stroke={INK} strokeWidth="2" fill={color}>
      <path d="M-13-20v8M13-20v8" strokeWidth="5" />
      <path d="M-17-13h34q9 12 13 32 0 5-5 5h-50q-5 0-5-5 4-20 13-32z" />
      <path d="M-35-15c-2-22 72-22 70 0q-8 4-17 0v-7q-18-4-36 0v7q-9 4-17 0z" transform="rotate(-6)" />
      <circle cy="6" r="13" fill="#fffdf8" />
      {times(8, (at) => (
        <circle
          key={at}
          cy="-8.5"
          r="1.9"
          fill={INK}
          stroke="none"
          transform={`translate(0 6) rotate(${at * 38 + 170})`}
        />
      ))}
      <circle cy="6" r="3" stroke="none" />
    </g>
  )
}

/**
 * Everything mirrors about x 160: phones at 50 and 270, bubbles from 94 to 154 and from 166 to
 * 226. The cord runs from 80 to 240, where the phone bodies end. Its dashes are just 0.1 long; the
 * round caps inherited from BannerFrame swell them into dots.
 */
export function PhoneScene({ label }: { label: string }) {
  return (
    <BannerFrame label={label}>
      <Ground colors={['#db2777', '#6d28d9']} />
      <path
        d="M80 130q10-14 20 0t20 0 20 0 20 0 20 0 20 0 20 0 20 0"
        fill="none"
        stroke="#fff"
        strokeWidth="3.5"
        strokeDasharray="0.1 6.5"
      />
      <Telephone transform="translate(50 118)" color="#fde047" />
      <Telephone transform="translate(270 118) scale(-1 1)" color="#5eead4" />
      <g stroke={INK} strokeWidth="2" fill="#fff">
        <path d="M104 60h40a10 10 0 0 1 10 10v22a10 10 0 0 1-10 10h-38l-17 9 5-16V70a10 10 0 0 1 10-10z" />
        <path d="M105 72h38M105 81h30M105 90h35" stroke="#a78bfa" strokeWidth="4" />
        <path d="M216 60h-40a10 10 0 0 0-10 10v22a10 10 0 0 0 10 10h38l17 9-5-16V70a10 10 0 0 0-10-10z" />
        <circle cx="196" cy="81" r="15" fill="#fde047" />
        <path d="M191 75v3M201 75v3M188 85q8 9 16 0" fill="none" />
      </g>
      <BannerTitle x={160} y={42} text="Bramblo Art Fone" anchor="middle" />
      <BannerSubtitle x={160} y={165} text="escreve, desenha, descreve, ri" anchor="middle" />
    </BannerFrame>
  )
}
