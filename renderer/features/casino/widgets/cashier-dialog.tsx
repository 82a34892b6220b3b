import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'

const CashierModal = lazily(async () => (await import('../cashier/cashier-modal.tsx')).CashierModal)

/** The cashier, over a game or the lobby. */
export const CashierDialog = ({ onClose }: { onClose: () => void }) => (
  <FailsAlone label="caixa" onClose={onClose}>
    <CashierModal onClose={onClose} />
  </FailsAlone>
)
