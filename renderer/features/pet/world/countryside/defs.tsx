import { Linear, Radial } from '#art/kit/index.ts'
import { type Painted, SceneryDefs } from '../scenery/index.ts'

/** Where the light comes from. */
export const CAMPO_SUN = { x: 64, y: 34 }

export function CampoDefs({ p }: Painted) {
  return (
    <>
      <SceneryDefs p={p} />
      <defs>
        <Linear
          id={`${p}sky`}
          stops={[
            [0, '#6fb0e0'],
            [0.6, '#bfe0f0'],
            [1, '#f3ead2'],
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
        <Linear id={`${p}hill1`} stops={['#a7c2b4', '#bcd0c0']} />
        <Linear id={`${p}hill2`} stops={['#8fb26d', '#a9c27a']} />
        <Linear id={`${p}hill3`} stops={['#79a64a', '#6b9a40']} />
        <Linear id={`${p}meadow`} stops={['#86b34c', '#6fa03c', '#53852c']} />
        <Linear id={`${p}dirt`} stops={['#d3b483', '#b8925f']} />
        <Linear
          id={`${p}lake`}
          stops={[
            [0, '#cfe2e6'],
            [0.25, '#4f8fb0'],
            [1, '#2f7aa0'],
          ]}
        />
        <Linear id={`${p}barnF`} dir="right" stops={['#c8432f', '#a6301f']} />
        <Linear id={`${p}barnS`} dir="right" stops={['#7f2216', '#5f1810']} />
        <Linear id={`${p}roofS`} dir="diagonal" stops={['#6e5b54', '#463834']} />
        <Linear
          id={`${p}silo`}
          dir="right"
          stops={[
            [0, '#e9edf0'],
            [0.35, '#c3cbd2'],
            [1, '#7d8892'],
          ]}
        />
        <Linear id={`${p}soil`} stops={['#7a5232', '#5e3d22']} />
        <Linear id={`${p}hay`} dir="diagonal" stops={['#f3d27a', '#c99a3a']} />
        <Linear id={`${p}fence`} stops={['#b48a58', '#7d5a34']} />
        <Linear
          id={`${p}ray`}
          dir="diagonal"
          stops={[
            [0, '#fff4cc', 0.55],
            [1, '#fff4cc', 0],
          ]}
        />
      </defs>
    </>
  )
}
