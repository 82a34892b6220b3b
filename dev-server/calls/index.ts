export { voice as default } from './voice.ts'
