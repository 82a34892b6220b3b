/*
 * Runs a PitchShifter on the audio thread; messages set its semitones, and `end: true` makes
 * process return false, which lets the browser drop the node.
 */
import { PitchShifter } from './pitch.ts'

class KivPitch extends AudioWorkletProcessor {
  private readonly shifter = new PitchShifter()
  private ended = false

  constructor() {
    super()
    this.port.onmessage = ({ data }) => {
      this.shifter.setSemitones(data?.semitones)
      this.ended = data?.end === true
    }
  }

  process([input]: Float32Array[][], [output]: Float32Array[][]): boolean {
    if (output?.[0]) this.shifter.process(input?.[0], output[0])
    return !this.ended
  }
}
registerProcessor('kiv-pitch', KivPitch)
