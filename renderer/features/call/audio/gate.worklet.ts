/*
 * Runs a Gate on the audio thread: port messages change its settings, the first input channel
 * passes through it, and the result is copied to whatever further output channels there are.
 */
import { Gate } from './gate.ts'

declare const sampleRate: number
declare const currentFrame: number

class KivGate extends AudioWorkletProcessor {
  private readonly gate = new Gate(sampleRate)

  constructor() {
    super()
    this.port.onmessage = ({ data }) => this.gate.receive(data)
  }

  process([input]: Float32Array[][], [output]: Float32Array[][]): boolean {
    const report = this.gate.process(input?.[0], output[0], currentFrame)
    for (let channel = 1; channel < output.length; channel++) output[channel].set(output[0])
    if (report) this.port.postMessage(report)
    return true
  }
}
registerProcessor('kiv-gate', KivGate)
