import { BACK_SAMPLES } from '#art/gallery/samples.tsx'
import { sheetOf } from '../graphics/figures.tsx'

export default sheetOf(BACK_SAMPLES)
