import { together } from '../core/app.ts'
import { word } from './word/index.ts'

export default together(word)
