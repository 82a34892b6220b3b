/*
 * Wall art that renders the shared PolaroidCard unchanged, passing it no props.
 */
import { PolaroidCard } from '../../../polaroid.tsx'

export const PolaroidArt = () => <PolaroidCard />
