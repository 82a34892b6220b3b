import { smoothstep } from '../../../scalar.ts'
import { easeField, easeLegs } from '../../ease-pose.ts'
import type { QuadPosture, QuadPostureDefinition } from '../hooks.ts'
import type { QuadActionTunings } from '../table.ts'

/** All that the sit reads, for actions that sit down on a record of their own. */
export interface SitRecord extends Pick<QuadPosture, 'side'> {
  tune: NonNullable<QuadActionTunings['sit']>
}

/** The hindquarters go down first. */
export const sit: QuadPostureDefinition<SitRecord> = {
  fadeIn: 1,
  fadeOut: 0.8,
  apply(pose, weight, { side, tune }, { engine }) {
    const hind = smoothstep(0, 0.7, weight)
    const front = smoothstep(0.25, 1, weight)
    const { M, Lmc, a0, Lh, Lr } = engine.cfg.legs[0]
    const upright = M.y + Lmc * Math.cos(0.6 * a0) + 0.955 * (Lh + Lr)
    easeField(pose, 'gaitW', 0, weight)
    easeField(pose, 'legGait', 0, weight)
    easeField(pose, 'dropH', tune.dropH ?? 1, hind)
    easeField(pose, 'dropF', tune.dropF ?? -0.04, front)
    easeField(pose, 'frontH', tune.frontH ?? upright, front)
    easeField(pose, 'frontHW', 1, front)
    easeLegs(pose, 'sit', 1, 1, weight)
    easeField(pose, 'tailGround', 1, hind)
    easeField(pose, 'tailSide', 1.3 * side, hind)
    easeField(pose, 'headRaise', 0.02, weight)
    easeField(pose, 'groundW', 1, weight)
  },
}
