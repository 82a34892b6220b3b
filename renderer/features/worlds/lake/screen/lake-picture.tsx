import { useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Box, Dot, each, Line, Linear, Shape, url } from '#art/kit/index.ts'

const PINES = [12, 26, 37, 52, 66, 171, 186, 197, 211, 226]
/** Along both sides of the pier, larger towards the front. */
const POSTS = [
  [109, 128, 96, 5],
  [102, 134, 111, 8],
  [93, 142, 131, 12],
] as const
const GLINTS = [
  [20, 96, 26],
  [62, 104, 14],
  [160, 93, 22],
  [188, 108, 30],
  [34, 122, 20],
  [176, 130, 34],
] as const

/** The valley in the morning: sky, ridges, water and the pier. */
export function LakePicture() {
  const p = `lv${useId()}`
  return (
    <ArtSvg viewBox="0 0 240 150" preserveAspectRatio="xMidYMid slice">
      <defs>
        <Linear id={`${p}sky`} stops={['#8fd3ee', '#e8f6ef']} />
        <Linear id={`${p}water`} stops={['#7fd6d2', '#1f6f96']} />
      </defs>
      <Box w={240} h={90} fill={url(`${p}sky`)} />
      <Dot x={182} y={30} r={12} fill="#fff6cf" />
      <Shape d="M0 76L34 34L58 60L96 18L136 64L164 40L204 70L240 44V90H0Z" fill="#8fb4cc" />
      <Shape d="M83 32L96 18L110 34L101 31L96 37L90 30Z" fill="#f7fbff" />
      <Shape d="M25 45L34 34L43 44L35 43Z" fill="#f7fbff" />
      <Shape d="M0 82Q50 58 104 74T240 66V92H0Z" fill="#5c9c7c" />
      {each(PINES, (x, at) => (
        <Shape d={`M${x} ${62 + 4 * (at % 3)}l7 20h-14z`} fill={at % 2 ? '#2f6e57' : '#3b7f5f'} />
      ))}
      <Box y={82} w={240} h={68} fill={url(`${p}water`)} />
      {each(GLINTS, ([x, y, length]) => (
        <Line d={`M${x} ${y}h${length}`} stroke="#e9fbff" sw={1} o={0.5} />
      ))}
      <Shape d="M112 90H126L150 150H84Z" fill="#c08d55" />
      <Line d="M110 96H128M107 104H132M103 114H136M98 126H141M92 139H146" stroke="#8f6234" sw={1} />
      {each(POSTS, ([left, right, y, height]) => (
        <Line
          d={`M${left} ${y + 2}v${-height}M${right} ${y + 2}v${-height}`}
          stroke="#6b4526"
          sw={1 + height / 4}
        />
      ))}
      <Shape d="M0 132Q26 122 44 150H0Z" fill="#7fbb4c" />
      <Shape d="M240 124Q208 122 196 150H240Z" fill="#7fbb4c" />
      <Line
        d="M14 136q1-12 5-18M22 140q0-13 3-22M30 144q1-10 5-15M222 134q-1-12-5-18M212 140q0-12-4-18"
        stroke="#3f7d3a"
        sw={1.6}
      />
    </ArtSvg>
  )
}
