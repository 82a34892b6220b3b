// What the house's furniture tells: radio, calendar, almanac and the family's notebook.
import { Tag } from '#core/ui/play/facts.tsx'
import { Narrator } from '#core/ui/play/voices.tsx'
import { plural } from '#core/text/amounts.ts'
import { weeklyCrop } from '#shared/world/farm/calendar.ts'
import { describeAnimal } from '#shared/world/farm/goods/animals.ts'
import { CROP_IDS, CROP_STAR_STEPS, type CropDef, CROPS, cropStars } from '#shared/world/farm/goods/crops.ts'
import { safraMultiplier } from '#shared/world/farm/levels.ts'
import { CropIcon } from '../../icons/crops.tsx'
import { farmDurationText, formatEspigas } from '../../screen/panels/amounts.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { ItemRow, ItemRows } from '../../screen/panels/item-row.tsx'
import { Facts, Note } from '../../screen/panels/note.tsx'
import { minutesUntilRain, radioLineAt, rainText } from './forecast.ts'
import type { HousePageProps } from './house-panel.tsx'

/**
 * Rain, the crop of the week and the spoken line are worked out from the same now, so they
 * describe one moment. A festival comes in ready-made and is left out when there is none.
 */
export function RadioPage({ now, festival, onClose }: HousePageProps) {
  return (
    <FarmSheet title="Rádio da roça" sub="Sintonizado na Rádio Vila da Colheita" onClose={onClose}>
      <Note icon="drop">{rainText(minutesUntilRain(now))}</Note>
      <Note art={<CropIcon c={weeklyCrop(now)} size={20} />}>
        Em alta nesta semana: {CROPS[weeklyCrop(now)].name}, pagando 15% a mais.
      </Note>
      {festival && (
        <Note icon="star">
          Hoje tem {festival.name}! {festival.text}
        </Note>
      )}
      <Narrator speaker="No ar" icon="music">
        {radioLineAt(now)}
      </Narrator>
    </FarmSheet>
  )
}

/**
 * Text for reading only. Whether a festival is on right now comes from the festival prop, so
 * changing a date here moves no event.
 */
const FIXED_DAYS = [
  ['Festa da Colheita', 'dias 1 a 3 de cada mês'],
  ['Feira da Abóbora', 'dias 10 a 12'],
  ['Noite das Estrelas', 'dias 20 a 22'],
  ['Feira de animais', 'todo sábado e domingo: alpaca e avestruz'],
] as const

/**
 * The day is the farm's own count, not a calendar date. The safra joins the subtitle only once it
 * is above zero.
 */
export function CalendarPage({ s, festival, onClose }: HousePageProps) {
  return (
    <FarmSheet
      title="Calendário"
      sub={`Dia ${s.fDay} da fazenda${s.safra ? ` · Safra ${s.safra}` : ''}`}
      onClose={onClose}
    >
      <Note icon="sun">
        O Dia sobe com um amanhecer vivido aqui, com a fazenda aberta, ou dormindo de noite. Passou de 3, 7,
        14 e 30 Dias, chega carta.
      </Note>
      <Facts rows={FIXED_DAYS} />
      {festival && (
        <Note icon="star">
          Agora: {festival.name}. {festival.text}
        </Note>
      )}
    </FarmSheet>
  )
}

/**
 * The first condition that applies wins: a festival crop names the festival even if it also has a
 * safra, and a safra hides the level.
 */
function whenToGrow({ event, safra, level }: CropDef): string {
  if (event) return 'só em festa'
  return safra ? `safra ${safra}` : `nível ${level}`
}

/**
 * Goes through the whole crop catalogue, not just what was harvested, so crops still unknown
 * appear too, dimmed and with a count of 0.
 */
export function AlmanacPage({ s, onClose }: HousePageProps) {
  // The tally may be missing from the stats, and an empty one then makes each crop count as never
  // harvested.
  const harvested = s.stats.harvested ?? {}
  // A crop is known from its first harvest on, since a missing or zero count is falsy.
  const known = CROP_IDS.filter((id) => harvested[id]).length
  return (
    <FarmSheet
      title="Almanaque da roça"
      sub={`${known} de ${CROP_IDS.length} culturas colhidas. Cada estrela paga 1% a mais.`}
      onClose={onClose}
      size="full"
    >
      <ItemRows>
        {CROP_IDS.map((id) => {
          const crop = CROPS[id]
          const count = harvested[id] ?? 0
          const stars = cropStars(count)
          // The number of stars doubles as the index of the next step. If the steps began with 10
          // and 50, a count of 12 would give one star and so the step of 50. Past the last step
          // this is undefined, and the title then shows the count without a goal.
          const next = CROP_STAR_STEPS[stars]
          return (
            <ItemRow
              key={id}
              icon={<CropIcon c={id} size={26} />}
              name={crop.name}
              detail={crop.tree && 'pomar'}
              dim={count === 0}
              end={
                <Tag
                  tone={stars ? 'var(--gold)' : undefined}
                  icon={stars ? 'star' : undefined}
                  title={next ? `${count} de ${next} colheitas para a próxima estrela` : `${count} colheitas`}
                >
                  {stars ? plural(stars, 'estrela', 'estrelas') : `${count}/${next}`}
                </Tag>
              }
            >
              <p>
                {farmDurationText(crop.growS)}
                {crop.regrowS && ` · rebrota em ${farmDurationText(crop.regrowS)}`} · vende{' '}
                {formatEspigas(crop.sell)} · {whenToGrow(crop)}
              </p>
            </ItemRow>
          )
        })}
      </ItemRows>
    </FarmSheet>
  )
}

/**
 * Brazilian format, with a decimal comma: 1.15 becomes "1,15". Kept outside the component so that
 * it is built once rather than on each render.
 */
const decimal = new Intl.NumberFormat('pt-BR')

/**
 * Gathers the farm's long-term totals from its state. Counters that are missing are shown as 0,
 * and the payment multiplier appears only after the first safra.
 */
export function TablePage({ s, onClose }: HousePageProps) {
  const { safra = 0, stats, barn } = s
  // Without retired animals the join gives an empty string, which is falsy, so the row falls back
  // to its own text.
  const retired = barn.pasture.map(({ name, sp }) => `${name} (${describeAnimal(sp).name})`).join(', ')
  return (
    <FarmSheet title="Mesa da casa" sub="O caderno da família, aberto" onClose={onClose}>
      <Facts
        rows={[
          ['Dia da fazenda', s.fDay],
          [
            'Safras viradas',
            `${safra}${safra ? ` · tudo paga ×${decimal.format(safraMultiplier(safra))}` : ''}`,
          ],
          ['Encomendas entregues', stats.ordersDone ?? 0],
          ['Pratos no fogão', stats.cooked ?? 0],
          ['Pasto da memória', retired || 'nenhum bicho aposentado ainda'],
        ]}
      />
    </FarmSheet>
  )
}
