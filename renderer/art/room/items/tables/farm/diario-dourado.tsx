/*
 * Draws an open book on a stand, with a gold gradient cover and a page that keeps turning. One
 * path function shapes both resting pages and the moving one, so the turn starts and lands exactly
 * on them. The gradient id carries `uid` so that several copies can share a document.
 */
import {
  AnimAttr,
  At,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Linear,
  seriesPath,
  Shape,
  SIDES,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/** A page hinged at the spine: `side` is 1 when it lies on the right, 0 upright, -1 on the left. */
function pagePath(side: number): string {
  // Side 1 gives 133 and 147, side -1 gives 107 and 93, and side 0 folds the page into a vertical
  // line at 120.
  const [bend, edge] = [120 + 13 * side, 120 + 27 * side]
  // Just the upright page is raised: its outer edge runs from 96 to 115 instead of 108 to 127.
  const lift = side ? 0 : 12
  // The commands are the same for each side, which SVG needs in order to blend one `d` value into
  // the next.
  return `M120 113Q${bend} ${106 - lift / 2} ${edge} ${108 - lift}L${edge} ${127 - lift}Q${bend} ${122 - lift / 2} 120 124Z`
}

export function DiarioDouradoArt({ c: [gold, paper, ink], uid }: RoomArtProps) {
  // The moving page crosses in 0.12 of 8 s, about 1 s, and has faded out by 0.13. Its path slides
  // back to the right between 4 and 8 s, unseen because opacity is then 0.
  return (
    <g>
      <Linear id={`${uid}-cap`} dir="diagonal" stops={['#fde047', gold, '#a16207']} />
      <GroundShadow cx={120} cy={143} rx={29} />
      {/* It reaches up behind the cover, whose edge is higher at the spine. */}
      <Shape d="M112 142L116 129V124H124V129L128 142Z" fill="#78350f" />
      <Line d="M108 142H132" stroke="#451a03" sw={1.6} />
      <Shape
        d="M90 130L120 125L150 130V110L120 113L90 110Z"
        fill={url(`${uid}-cap`)}
        stroke="#713f12"
        sw={0.8}
      />
      {each(SIDES, (side) => (
        <Shape d={pagePath(side)} fill={paper} stroke="#b08968" sw={0.4} />
      ))}
      <Shape d="M120 113V124" stroke="#b08968" sw={0.7} />
      <Shape
        d={seriesPath(4, (line) => `M96 ${111 + 3 * line}q11-1.4 21 ${2.2 - 0.75 * line}`)}
        stroke={ink}
        sw={0.45}
        o={0.6}
      />
      <At x={106} y={122} turn={-12}>
        <Dot r={3.6} stroke="#b91c1c" sw={0.6} />
        <Lettering
          y={1}
          size={2.9}
          weight={900}
          fill="#b91c1c"
          textLength={6}
          lengthAdjust="spacingAndGlyphs"
        >
          100%
        </Lettering>
      </At>
      <Line d="M134 119V114.6" stroke="#4d7c0f" sw={0.7} />
      <Shape d="M134 116q-4.4.2-4.8-3.6q4-.2 4.8 3.6ZM134 114.8q4.6 0 5-3.8q-4.2-.2-5 3.8Z" fill="#4d7c0f" />
      <Shape d="M125 120.6H143" stroke={ink} sw={0.45} o={0.6} />
      <Shape d="M118.6 124H121.4V135L120 133L118.6 135Z" fill="#b91c1c" />
      <Shape d={pagePath(1)} fill="#fff7d6" stroke="#b08968" sw={0.3} o={0}>
        <AnimAttr a="d" v={[1, 0, -1, -1, 1].map(pagePath)} k={[0, 0.06, 0.12, 0.5, 1]} d={8} />
        <Fade v={[0, 1, 1, 0, 0]} k={[0, 0.01, 0.11, 0.13, 1]} d={8} />
      </Shape>
      <TwinkleStar x={100} y={103} fill="#fde047" />
      <TwinkleStar x={120} y={100} r={1.3} fill="#fff7d6" begin={-0.8} />
      <TwinkleStar x={141} y={104} fill="#fde047" begin={-1.6} />
    </g>
  )
}
