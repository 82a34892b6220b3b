/*
 * Draws a horn gramophone on a record cabinet, with a spinning disc, a pulsing horn and notes that
 * drift upwards. Painting runs from the cabinet to the player, the disc, the horn and finally the
 * notes, each partly covering what came before. Motion is declared in the markup, with no state or
 * timers in the components.
 */
import {
  AnimMotion,
  At,
  BothSides,
  Box,
  cyclePick,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  path,
  polar,
  Radial,
  Scaling,
  seriesPath,
  Shape,
  times,
  Turning,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * The position decides how a sleeve stands. Odd ones start 0.6 lower and are 0.6 shorter, so the
 * upright ones end at y = -10.4, the compartment's floor. Index 6 is the one that leans, so a
 * longer or shorter list needs that test changed too.
 */
const SLEEVES = ['#c2410c', '#eadbc3', '#1e3a8a', '#5f7a3a', '#d4a24c', '#9f1239', '#eadbc3']
/**
 * Stems only: a single note and a beamed pair. The note heads are drawn separately and chosen by
 * odd or even index, so the order here has to agree with that choice.
 */
const NOTES = ['M0 0V-5.4q.6 1.8 2.4 2.4', 'M0 0V-5l4-1V-1']

function RisingNotes({ color }: { color: string }) {
  return times(3, (note) => {
    // One timing object drives both path and fade, so a note is transparent at both ends of its
    // path. The offsets 0.4, 1.8 and 3.2 are a third of the 4.2 loop apart, which spaces the notes
    // evenly.
    const timing = { d: 4.2, b: 1.4 * note + 0.4 }
    // Zero base opacity hides a note until its fade begins; without it the note would show at the
    // group's origin during the offset.
    return (
      <g opacity={0}>
        <AnimMotion path={`M-10 -66Q${-26 + 3 * note} -66 ${-25 + 7 * note} -82`} {...timing} />
        <Fade v={[0, 1, 1, 0]} {...timing} />
        <Line d={cyclePick(NOTES, note)} stroke={color} sw={0.8} />
        <Line d={note % 2 ? 'M-1.2.2l.4-.2M2.8-.8l.4-.2' : 'M-1.2.2l.4-.2'} stroke={color} sw={2.2} />
      </g>
    )
  })
}

export function VitrolaNogueiraArt({ c: [wood, brass, vinyl], uid }: RoomArtProps) {
  // The disc is drawn as true circles and squashed to 0.3 of its height by the parent. The turning
  // group sits inside that squash, so the highlights spin in the plane of the record instead of
  // tilting the ellipse. The horn's rim is ten arcs at 36-degree steps, and the ribs use the same
  // step to end where two arcs meet.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[wood, brass]} />
      <Radial
        id={`${uid}-bell`}
        fx={0.62}
        fy={0.6}
        stops={[
          [0.08, darker(brass, 0.75)],
          [0.45, darker(brass, 0.15)],
          [1, lighter(brass, 0.45)],
        ]}
      />
      <GroundShadow cx={0} cy={-0.5} rx={23} />
      {/* The cabinet, with records on one side and a cane door on the other */}
      <BothSides>
        <Shape d="M12-9h4l3 9h-1.8Z" {...inked(darker(wood))} />
        <Shape d="M16-2.2h2.3L19 0h-1.8Z" fill={brass} />
      </BothSides>
      <Box x={-21} y={-28} w={42} h={20} r={2} {...lit(uid, wood)} stroke={darker(wood, 0.7)} sw={0.9} />
      <Box x={-18.6} y={-25.4} w={18} h={15} r={0.8} fill={darker(wood, 0.6)} />
      {each(SLEEVES, (sleeve, at) => (
        <Box
          x={-18 + 2.1 * at + (at === 6 ? 1.2 : 0)}
          y={-23 + (at % 2) * 0.6}
          w={1.8}
          h={12.6 - (at % 2) * 0.6}
          turn={at === 6 ? -10 : 0}
          fill={sleeve}
        />
      ))}
      <Box x={1.4} y={-25.4} w={17} h={15} r={0.8} {...inked('#d9bd8a')} />
      <Shape
        d={seriesPath(7, (cane) => path`M${3.3 + 2.2 * cane} -25v14.2M1.8 ${-23.9 + 2 * cane}h16.2`)}
        stroke={wood}
        sw={0.35}
        o={0.6}
      />
      <Dot x={4} y={-18} r={1.1} {...lit(uid, brass)} />
      {/* The player, its crank and the record */}
      <Rod d="M16-32h4.6v3h3" color={brass} sw={0.9} />
      <Box x={-17} y={-36} w={33} h={8} r={0.8} {...lit(uid, wood)} />
      <Shape d="M-17.6-36l3-6H13.6l3 6Z" {...inked(lighter(wood, 0.2))} />
      <Box x={-5} y={-33.6} w={9} h={3.2} r={1.6} {...lit(uid, brass)} />
      <At x={-2} y={-39.6} scale={[1, 0.3]}>
        <Dot y={3} r={13} fill={brass} />
        <Dot r={13} fill={vinyl} />
        {each([7, 9.4, 11.6], (r) => (
          <Dot r={r} stroke="#fff" sw={0.4} o={0.2} />
        ))}
        <Turning v={[0, 360]} d={1.8}>
          <Shape d="M0 0L12.4-3.6V3.6ZM0 0L-12.4-3.6V3.6Z" fill="#fff" o={0.25} />
          <Dot r={4.4} fill="#dc2626" />
          <Dot x={2.4} r={1.3} fill="#fef3c7" />
        </Turning>
      </At>
      <Rod d="M13-40V-45L5-43.4L4-40.6" color={brass} sw={1.1} />
      {/* The horn swells with the beat */}
      <Scaling about={[13, -44]} v={[1, 1.025, 1]} d={0.9} ease>
        <Shape
          d="M12-44C19-50 16-56 6-54L-4-50L5-80C9-68 14-66 18-61C24-54 20-46 14.6-43Z"
          {...lit(uid, brass)}
        />
        <Glint d="M10-67q3 4 6.4 7" o={0.6} />
        <At x={-3} y={-65} turn={22} scale={[0.8, 1]}>
          <Shape
            d={`M16 0${seriesPath(10, (petal) => path`A8 8 0 0 1 ${polar(16, 36 * petal + 36)[0]} ${polar(16, 36 * petal + 36)[1]}`)}Z`}
            {...inked(brass, 0.7)}
            fill={url(`${uid}-bell`)}
          />
          {times(10, (rib) => (
            <Line d={[[3.6, 3], polar(16, 36 * rib)]} stroke={darker(brass, 0.5)} sw={0.35} o={0.7} />
          ))}
          <Dot x={3.6} y={3} r={2.6} fill={darker(brass, 0.8)} />
        </At>
      </Scaling>
      <TwinkleDot x={7} y={-76} />
      <RisingNotes color="#fef3c7" />
    </At>
  )
}
