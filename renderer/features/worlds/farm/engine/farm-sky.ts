import { dayAndNight } from '../../stage/view/palette.ts'

/** What pond and window show of the sky, by the night's amount. */
export const farmSky = dayAndNight('#9fd8ff', '#2c3f78')
