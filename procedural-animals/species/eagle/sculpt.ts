import type { RigRecord } from '../../core/rig/rig.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { sculptWing } from '../../kit/bird-sculpt.ts'
import { bothSides, sculptor } from '../../kit/sculptor.ts'
import { flankAndShoulder, neck, tail, trunk } from './sculpt-body.ts'
import { bill, head } from './sculpt-head.ts'
import { leg, toes } from './sculpt-legs.ts'
import type { EagleParams } from './variation.ts'

export function sculpt(model: SdfModel, { J }: RigRecord, { variant }: EagleParams): void {
  const tools = sculptor(model)
  trunk(tools)
  tail(tools, J)
  bothSides(tools, flankAndShoulder)
  neck(tools, J)
  head(tools, model)
  bill(tools)
  bothSides(tools.within({ group: 'legL' }), (side) => {
    leg(side, J, variant === 'golden')
    toes(side, J)
  })
  bothSides(tools.within({ group: 'wingL' }), (side) =>
    sculptWing(side, J, {
      humerus: { thickness: 0.019, width: 0.05, behind: 0.018, blend: 0.024 },
      ulna: { thickness: 0.015, width: 0.052, behind: 0.022, blend: 0.016 },
      hand: { thickness: 0.012, width: 0.026, behind: 0.008, blend: 0.012 },
      patagium: { thickness: 0.011, width: 0.016, behind: -0.02, blend: 0.014 },
      wrist: { radius: 0.0135, blend: 0.012 },
    }),
  )
}
