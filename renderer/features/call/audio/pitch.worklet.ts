import { PitchShifter } from './pitch.ts'

class KivPitch extends AudioWorkletProcessor {
  private readonly shifter = new PitchShifter()

  constructor() {
    super()
    this.port.onmessage = ({ data }) => this.shifter.setSemitones(data?.semitones)
  }

  process([input]: Float32Array[][], [output]: Float32Array[][]): boolean {
    if (output?.[0]) this.shifter.process(input?.[0], output[0])
    return true
  }
}
registerProcessor('kiv-pitch', KivPitch)
