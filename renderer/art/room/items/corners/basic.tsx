/*
 * Draws simple items for the room's corner: potted plants, a floor lamp, a small tree and an
 * arcade cabinet. Each component stands alone, takes its three colours by position from `c`, and
 * paints from back to front, starting with a ground shadow at y = 141. The shapes use fixed room
 * coordinates, so the parts of an item must be moved together.
 */
import { Box, Dot, each, GroundShadow, Line, Oval, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Works as a switch, not as a paint: a plant whose pot has exactly this colour is drawn as a fern.
 * The comparison is on the text, so '#E5E7EB' would give broad leaves instead.
 */
const FERN_POT = '#e5e7eb'

export function VasoPlantaArt({ c: [leaf, youngLeaf, pot] }: RoomArtProps) {
  // The fern is one frond repeated at five angles, from -50 to 50 degrees, about its root at (212,
  // 122). The broad leaves also meet in one point, (212, 120), at the top of the pot's rim.
  return (
    <g>
      <GroundShadow cx={212} cy={141} rx={15} o={0.2} />
      <Shape d="M200 122H224L221 140H203Z" fill={pot} />
      <Box x={198} y={120} w={28} h={5} r={2} fill={pot} />
      {pot === FERN_POT ? (
        <g fill="none" stroke={leaf} strokeWidth={5} strokeLinecap="round">
          {each([-50, -25, 0, 25, 50], (turn) => (
            <Shape d="M212 122Q209 102 212 82" turn={[turn, 212, 122]} />
          ))}
        </g>
      ) : (
        <g>
          <Shape d="M212 120C196 114 190.5 102 198 90C208 95 212 106 212 120Z" fill={leaf} />
          <Shape d="M212 120C228 113 233 100 226 88C216 94 212 105 212 120Z" fill={leaf} />
          <Shape d="M212 120C210 104 213 92 222 84C226 96 221 110 212 120Z" fill={youngLeaf} />
        </g>
      )}
    </g>
  )
}

export function CactoArt({ c: [green, flower, pot] }: RoomArtProps) {
  // The arms are thick strokes with a rounded elbow. They start at x 207 and 217, exactly the
  // sides of the trunk, so a change of its width must move them too.
  return (
    <g>
      <GroundShadow cx={212} cy={141} rx={14} o={0.2} />
      <Shape d="M200 124H224L221 140H203Z" fill={pot} />
      <Box x={207} y={94} w={10} h={32} r={5} fill={green} />
      <Line d="M207 112H201a3 3 0 0 1-3-3V101M217 106H222a3 3 0 0 0 3-3V97" stroke={green} sw={6} />
      <Dot x={212} y={93} r={3.5} fill={flower} />
      <Shape d="M210 100v2M214 108v2M210 116v2" stroke="#052e16" />
    </g>
  )
}

export function LuminariaChaoArt({ c: [shade, light, metal] }: RoomArtProps) {
  // The pole stops at y = 82, where the shade's lower edge runs. The bright ellipse there has a
  // radius of 14, matching the shade's width from 198 to 226.
  return (
    <g>
      <GroundShadow cx={212} cy={141} rx={12} ry={2.6} o={0.2} />
      <Oval x={212} y={74} rx={34} ry={30} fill={light} o={0.13} />
      <Shape d="M212 82V138" stroke={metal} sw={2.5} />
      <Oval x={212} y={139} rx={9} ry={2.2} fill={metal} />
      <Shape d="M198 82H226L220 62H204Z" fill={shade} stroke={metal} />
      <Oval x={212} y={82} rx={14} ry={2.5} fill={light} o={0.85} />
    </g>
  )
}

export function PlantaMurchaArt({ c: [leaf, stem, pot] }: RoomArtProps) {
  // The stems leave the soil at (212, 124) and droop to (204, 106), (224, 114) and (200, 118). A
  // leaf path starts at each of those ends, so a stem and its leaf must change together. The
  // fourth leaf has no stem and lies on the floor.
  return (
    <g>
      <GroundShadow cx={212} cy={141} rx={13} o={0.2} />
      <Shape d="M201 124H223L220 140H204Z" fill={pot} />
      <g fill="none" stroke={stem} strokeWidth={2}>
        <Shape d="M212 124Q213 101 204 106" />
        <Shape d="M212 124Q216 106 224 114" />
        <Shape d="M212 124Q207 111 200 118" />
      </g>
      <g fill={leaf}>
        <Shape d="M204 106C198 108 198.6 114 201 115C204 114 204.8 110 204 106Z" />
        <Shape d="M224 114C229 116 228.6 121 226.4 122C223.6 121 223.2 117 224 114Z" />
        <Shape d="M200 118C194 119 194 124 196 125C199 124.6 200 121 200 118Z" />
        <Shape d="M228 141Q230.5 138.2 233 141Q230.5 143 228 141Z" />
      </g>
    </g>
  )
}

/**
 * Order matters twice: later circles cover earlier ones, and even positions get the main colour
 * while odd ones get the paler.
 */
const BLOSSOM_CROWN = [
  { x: 200, y: 88, r: 14 },
  { x: 218, y: 90, r: 13 },
  { x: 210, y: 76, r: 15 },
  { x: 192, y: 100, r: 9 },
  { x: 226, y: 102, r: 9 },
]
const FALLEN_PETALS = [
  [190, 120],
  [228, 126],
  [204, 136],
]

export function CerejeiraArt({ c: [blossom, paleBlossom, bark] }: RoomArtProps) {
  // The branches are painted first, so the crown hides their tips. The petals share one group,
  // which lets styles for `room-petals` reach them together.
  return (
    <g>
      <GroundShadow cx={210} cy={141} rx={18} ry={3.4} o={0.2} />
      <Shape d="M198 128H222L219 140H201Z" fill="#57534e" />
      <Line d="M210 128Q212 110 202 96M210 112Q216 102 226 100M206 104Q199 99 192 104" stroke={bark} sw={3} />
      {each(BLOSSOM_CROWN, ({ x, y, r }, index) => (
        <Dot x={x} y={y} r={r} fill={index % 2 ? paleBlossom : blossom} />
      ))}
      <g className="room-petals" fill={blossom}>
        {each(FALLEN_PETALS, ([x, y]) => (
          <Oval x={x} y={y} rx={2} ry={1.2} />
        ))}
      </g>
    </g>
  )
}

export function FliperamaArt({ c: [cabinet, screen, marquee] }: RoomArtProps) {
  // The lit screen sits 2 units inside its dark frame on all sides. It has a group of its own with
  // the class `room-screen`, so styles can reach it without touching the cabinet.
  return (
    <g>
      <GroundShadow cx={212} cy={141} rx={16} o={0.25} />
      <Box x={196} y={70} w={32} h={70} fill={cabinet} />
      <Shape d="M196 70H228L224 62H200Z" fill={marquee} />
      <Box x={200} y={76} w={24} h={20} r={2} fill="#0f172a" />
      <g className="room-screen">
        <Box x={202} y={78} w={20} h={16} fill={screen} o={0.85} />
      </g>
      <Shape d="M196 102H228L224 112H200Z" fill="#1f2937" />
      <Dot x={206} y={106} r={2} fill={marquee} />
      <Dot x={214} y={107} r={2} fill="#facc15" />
      <Dot x={220} y={105} r={2} fill={screen} />
    </g>
  )
}
