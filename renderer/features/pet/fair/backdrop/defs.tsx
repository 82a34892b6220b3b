/*
 * Defines the gradients that the fair's backdrop paints with, together with the shared scenery
 * definitions, and fixes the height where the ground begins. Each id here starts with the prefix
 * p, and the drawing parts build the same string to refer to it. A gradient renamed here must
 * therefore be renamed wherever its fill is used.
 */
import { Linear, Radial } from '#art/kit/index.ts'
import { type Painted, SceneryDefs } from '../../world/scenery/index.ts'

/** Where the wall meets the square. */
export const FAIR_GROUND_Y = 104

/**
 * A stop is a colour alone, or an offset with a colour and sometimes an opacity: the sun fades
 * from 0.9 at 0.2 to 0 at its rim.
 */
export function FairDefs({ p }: Painted) {
  return (
    <>
      <SceneryDefs p={p} />
      <defs>
        <Linear
          id={`${p}sky`}
          stops={[
            [0, '#6eb2e2'],
            [0.7, '#c4e2f1'],
            [1, '#f2e8cf'],
          ]}
        />
        <Radial
          id={`${p}sun`}
          stops={[
            [0, '#fffdf0'],
            [0.2, '#fff3c4', 0.9],
            [1, '#ffe08a', 0],
          ]}
        />
        <Linear id={`${p}hill`} stops={['#9fc27a', '#7ea956']} />
        <Linear id={`${p}hillFar`} stops={['#b2c9b6', '#a3bfa2']} />
        <Linear id={`${p}stoneA`} stops={['#d9cbb1', '#b9a684']} />
        <Linear id={`${p}stoneB`} stops={['#cdbd9f', '#a8936f']} />
        <Linear id={`${p}stoneC`} stops={['#c6b59a', '#9a8566']} />
        <Linear id={`${p}wall`} stops={['#b8ab95', '#8d806b']} />
        <Linear id={`${p}beam`} stops={['#a5743f', '#6e4824']} />
        <Linear id={`${p}beamV`} dir="right" stops={['#b07c45', '#8a5c30', '#5e3d1e']} />
        <Linear id={`${p}roof`} stops={['#c45a3c', '#8f3a24']} />
        <Linear id={`${p}plaster`} dir="right" stops={['#f6eedd', '#d9cdb4']} />
        <Linear
          id={`${p}light`}
          dir="right"
          stops={[
            [0, '#fff2cf', 0.16],
            [0.5, '#fff2cf', 0],
            [1, '#2b1d0e', 0.1],
          ]}
        />
      </defs>
    </>
  )
}
