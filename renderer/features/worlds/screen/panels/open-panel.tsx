import { type ComponentType, createElement } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { type FarmPanelId, useFarm } from '../../stores/farm.ts'

export type WorldPanels = Partial<Record<FarmPanelId, ComponentType<{ onClose: () => void }>>>

const onClose = () => farm.open(null)

/** The one of a world's panels that `farm.open` has opened. Until it is closed no pet walks, so its failure closes, too. */
export function OpenPanel({ among }: { among: WorldPanels }) {
  const panel = useFarm(({ ui }) => ui)
  const Panel = panel && among[panel]
  return (
    Panel && (
      <FailsAlone label="painel" onClose={onClose}>
        {createElement(Panel, { onClose })}
      </FailsAlone>
    )
  )
}
