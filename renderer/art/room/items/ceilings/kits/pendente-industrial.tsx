/*
 * Draws a pipe lamp with an enamel shade in the middle and a caged bulb at either end. The three
 * lamps share FilamentBulb, which draws about its own hanging point. The side bulbs sway from the
 * pipe's ends at y = 11, while the middle one keeps still under its shade.
 */
import { At, BothSides, Box, each, Line, Oval, Shape } from '../../../../kit/index.ts'
import { Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

interface BulbProps {
  /**
   * Names the halo, so it must differ for every bulb on the page: the callers join uid with
   * "-side-0", "-side-1" or "-middle".
   */
  id: string
  light: string
  /**
   * Also outlines the glass.
   */
  filament: string
  /**
   * Passed on to the halo. The callers give 3, 4 and 5, so the three glows don't keep time with
   * one another.
   */
  pulse: number
}

/** Hangs from the origin. */
function FilamentBulb({ id, light, filament, pulse }: BulbProps) {
  // The halo lies behind the glass and the filament over it; the brass cap comes last and hides
  // the open neck.
  return (
    <>
      <Halo id={id} y={8} r={13} color={light} o={0.6} pulse={pulse} />
      <Shape
        d="M-1.8 1C-1.8 4-4.2 5.6-4.2 8.6a4.2 4.2 0 0 0 8.4 0C4.2 5.6 1.8 4 1.8 1Z"
        fill={light}
        stroke={filament}
        sw={0.3}
      />
      <Line d="M-.6 2L-1.8 9.6L-.6 6.6L0 10L.6 6.6L1.8 9.6L.6 2" stroke={filament} sw={0.55} />
      <Glint d="M-2.4 6.4q-1 2-.3 3.6" sw={0.6} o={0.8} />
      <Box x={-2.2} y={-2.6} w={4.4} h={4.2} r={0.7} {...inked('#b8893b', 0.35)} />
    </>
  )
}

/** An enamel shade between two caged bulbs, all on a length of pipe. */
export function PendenteIndustrialArt({ c: [iron, light, filament], uid }: RoomArtProps) {
  // Cages are painted after their bulbs so the wires cross in front. The middle bulb goes between
  // the shade's pale underside and the shade itself, which covers its cap, while the glass reaches
  // down to 26.6 + 12.8 = 39.4, well below the rim at 31. On the underside, fill follows the inked
  // spread so that the light colour wins over the iron.
  return (
    <At {...SLOT_ANCHOR.teto}>
      <Lighting uid={uid} colors={[iron]} />
      <Rod d="M-12 1V7M12 1V7M-25 11V10Q-25 7-22 7H22Q25 7 25 10V11" color={iron} sw={2} />
      <BothSides>
        <Box x={8} w={8} h={1.8} r={0.6} {...inked(iron)} />
        <Box x={9.8} y={5.2} w={4.4} h={3.6} r={0.6} {...inked('#b8893b', 0.35)} />
      </BothSides>
      {each(
        [
          [-25, 19],
          [25, 15],
        ],
        ([x, y], lamp) => (
          <SwayGroup x={x} y={11} deg={2} dur={5 + lamp}>
            <Rod d={`M${x} 11V${y}`} color={iron} sw={0.4} />
            <At x={x} y={y}>
              <FilamentBulb id={`${uid}-side-${lamp}`} light={light} filament={filament} pulse={3 + lamp} />
              <Shape
                d="M-2 1L-6.6 9L-3.4 16H3.4L6.6 9L2 1M-6.6 9H6.6M-1 1L-3.4 9L-1.4 16M1 1L3.4 9L1.4 16"
                stroke={lighter(iron, 0.15)}
                sw={0.55}
              />
            </At>
          </SwayGroup>
        ),
      )}
      <Rod d="M0 8V19" color={iron} sw={0.6} />
      <Oval y={31} rx={15} ry={2.4} {...inked(iron)} fill={lighter(light, 0.4)} />
      <At y={26.6}>
        <FilamentBulb id={`${uid}-middle`} light={light} filament={filament} pulse={5} />
      </At>
      <Shape d="M-3.4 18H3.4V22Q13 23.6 15 31Q0 27.6-15 31Q-13 23.6-3.4 22Z" {...lit(uid, iron)} />
      <Shape d="M-3.6 21.4H3.6" stroke="#b8893b" sw={1.2} />
      <Glint d="M-11.4 27.4q2.4-3 6.4-3.6" />
    </At>
  )
}
