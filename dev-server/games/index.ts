import { together } from '../core/app.ts'
import { karaoke } from './karaoke/index.ts'
import { art } from './art/index.ts'
import { city } from './city/index.ts'
import { word } from './word/index.ts'

export default together(art, city, word, karaoke)
