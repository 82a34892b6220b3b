import { ACCESSORY_SAMPLES } from '#art/pet/samples.tsx'
import { sheetOf } from '../graphics/figures.tsx'

export default sheetOf(ACCESSORY_SAMPLES)
