/** Which bones move each vertex, and how they were found. */
export interface SkinWeights {
  /** Four bones for each vertex, the strongest first. */
  skinIndex: Uint16Array
  /** Their shares, summing to 1; an unused slot holds bone 0 with 0. */
  skinWeight: Float32Array
  /** The strongest bone of each vertex. */
  dominant: Uint16Array
  /** How far along the axial chain each vertex lies, in metres from its head end. */
  axialS: Float32Array
  /** For each vertex the nearest segment of that chain, and the place on it from 0 to 1. */
  segT: Float32Array
  /** The vertices that share a triangle with each vertex. */
  neighbors: number[][]
  /** How fully each vertex belongs to a limb, from 0 to 1 … */
  limbMember: Float32Array
  /** … and the limb's number, −1 for none. */
  limbWhich: Int8Array
  /** How far along the chain each of its joints lies. */
  axialLengths: number[]
}
