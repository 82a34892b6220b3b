/*
 * Draws a round moon window with a plant in silhouette before it. The variant chooses between a
 * cherry branch and a bamboo grove, both tinted with the third colour and cut to the same circle,
 * so their stems may overshoot it.
 */
import { Box, Clip, Dot, each, Line, Radial, Shape, sinHash, times, url } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Position and size come from hashes of the blossom's index, with the seed shifted by 30 for y and
 * by 5 for the radius so that the three values of one blossom differ.
 */
function CherryBranch({ color }: { color: string }) {
  return (
    <>
      <Line
        d="M156 24Q170 29 180 38Q190 43.6 202 44M174 33Q176 26 182 23M190 42Q191.6 48 188 54"
        stroke="#5c4033"
        sw={1.6}
      />
      {times(16, (blossom) => (
        <Dot
          x={158 + 44 * sinHash(blossom)}
          y={20 + 30 * sinHash(blossom + 30)}
          r={1.2 + 0.9 * sinHash(blossom + 5)}
          fill={color}
          o={0.9}
        />
      ))}
    </>
  )
}

function BambooGrove({ color }: { color: string }) {
  // Stalks thin out from 2.2 to 1.6 units and their leaves start 6 units lower each time: 26, 32,
  // 38, 44.
  return each([164, 171, 188, 196], (x, stalk) => {
    // Flips the sign of the leaf's horizontal offsets: even stalks point left, odd ones right.
    const side = stalk % 2 ? 1 : -1
    return (
      <>
        <Shape d={`M${x} 64V12`} stroke={color} sw={(22 - 2 * stalk) / 10} />
        <Shape d={`M${x - 1} 22h2m-2 12h2m-2 12h2`} stroke="#365314" sw={0.8} />
        <Shape
          d={`M${x} ${26 + 6 * stalk}q${6 * side} -3 ${10 * side} 2q${-5 * side} 0 ${-10 * side} -2Z`}
          fill={color}
        />
      </>
    )
  })
}

export function JanelaLuaZenArt({ c: [frame, glow, plant], uid, variant }: RoomArtProps) {
  // The frame is a full disc of radius 29; the moon of radius 24 covers its middle and leaves a
  // ring 5 wide.
  return (
    <g>
      <Radial id={`${uid}-moon`} stops={['#fff', glow]} />
      <Dot x={179} y={39} r={29} fill={frame} />
      <Dot x={179} y={39} r={29} stroke="#3f2a1d" sw={0.6} />
      <Clip id={`${uid}-mw`} shape={<Dot x={179} y={39} r={24} />}>
        <Box x={155} y={15} w={48} h={48} fill={url(`${uid}-moon`)} />
        {variant === 'sakura' ? <CherryBranch color={plant} /> : <BambooGrove color={plant} />}
      </Clip>
      <Shape d="M155 52H203" stroke={frame} sw={1.4} o={0.8} />
    </g>
  )
}
