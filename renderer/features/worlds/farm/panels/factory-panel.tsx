/*
 * Lets the player start factory jobs and collect the finished ones. The jobs in the machines come
 * from the farm store and the possible ones from the fixed catalogue, and the two are joined by
 * job id. Starting and collecting share one busy flag, so neither can be clicked while the other
 * runs.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { FACTORY_JOBS, FACTORY_MACHINES, type FactoryJob } from '#shared/world/farm/goods/factory.ts'
import { bagCount, farmItemName } from '#shared/world/farm/goods/items.ts'
import { ItemIcon } from '../../icons/item-icon.tsx'
import { farmDurationText } from '../../screen/panels/amounts.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { useFarmAct } from '../../screen/panels/use-farm-act.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

export function FactoryPanel({ onClose }: { onClose: () => void }) {
  const s = useFarm(({ s }) => s)
  const { busy, act } = useFarmAct()
  if (!s) return null
  const { factory, clock } = s
  // Finish times are compared with the farm's own clock, not with the time of day. At clock 500 a
  // job due at 500 is ready and one due at 501 still lacks 1 second, which is the same line that
  // the rows below draw.
  const ready = factory.filter((job) => job.ready <= clock).length
  // Checks nothing itself. The button that calls it is disabled when no machine is free or the bag
  // holds less than the job needs.
  const start = ({ id, out }: FactoryJob) =>
    act(() => farm.factoryStart(id), { text: `${farmItemName(out)} na máquina` })
  return (
    <FarmSheet
      title="Fábrica"
      sub={`${factory.length} de ${FACTORY_MACHINES} máquinas em uso. O tempo conta conectado.`}
      onClose={onClose}
      size="lg"
    >
      <BusyButton
        className="btn wide"
        disabled={busy || ready === 0}
        onClick={() => act(farm.factoryClaim, { text: 'Foi para a bolsa' })}
      >
        {ready ? `Recolher (${ready})` : 'Nada pronto ainda'}
      </BusyButton>
      {factory.length > 0 && (
        <>
          <h3>Nas máquinas</h3>
          <ItemRows>
            {factory.map(({ r, ready }, at) => {
              // A machine stores only the job's id, so name and icon are looked up. An id that the
              // catalogue lacks draws no row, yet still counts as a machine in use. Two machines
              // may run the same job, so the row's key is the position.
              const job = FACTORY_JOBS.find(({ id }) => id === r)
              return (
                job && (
                  <ItemRow key={at} icon={<ItemIcon id={job.out} size={26} />} name={farmItemName(job.out)}>
                    <p>{ready > clock ? `falta ${farmDurationText(ready - clock)}` : 'pronto!'}</p>
                  </ItemRow>
                )
              )
            })}
          </ItemRows>
        </>
      )}
      <h3>Para fazer</h3>
      <ItemRows>
        {FACTORY_JOBS.map((job) => {
          // Shown on the button and compared with job.n, the amount that one run takes.
          const held = bagCount(s, job.in)
          return (
            <ItemRow
              key={job.id}
              icon={<ItemIcon id={job.out} size={26} />}
              name={farmItemName(job.out)}
              lock={s.level < job.level && `Nível ${job.level}`}
              end={
                <BusyButton
                  quick
                  className="btn sm"
                  disabled={busy || factory.length >= FACTORY_MACHINES || held < job.n}
                  onClick={() => start(job)}
                >
                  Fazer ({held})
                </BusyButton>
              }
            >
              <p>
                {job.n} {farmItemName(job.in)} · {farmDurationText(job.s)}
              </p>
            </ItemRow>
          )
        })}
      </ItemRows>
    </FarmSheet>
  )
}
