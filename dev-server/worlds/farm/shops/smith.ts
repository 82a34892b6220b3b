/*
 * Improves one tool at a time. Ordering takes the tool and the price and notes the wait in
 * farm.forge, passTime counts it down in seconds, and claiming hands the tool back.
 */
import { forgeSchema } from '#shared/protocol/requests/farm.ts'
import { toolName } from '#shared/world/farm/tools.ts'
import { TOOL_UPGRADES } from '#shared/world/farm/upgrades.ts'
import { storeAll, take } from '../bag.ts'
import { type Actions, refuse, takes } from '../turn.ts'
import { payFor } from './buying.ts'

/** The smith keeps a tool until its owner, having played long enough, fetches it. */
export const smithActions: Actions = {
  'shop/forge': takes(forgeSchema, ({ farm }, { tool }) => {
    const tier = farm.tools[tool] + 1
    const upgrade = TOOL_UPGRADES[tier]
    if (farm.forge) throw refuse(`${toolName(farm.forge.tool, farm.forge.tier)} ainda está com o Seu Bento`)
    if (!upgrade) throw refuse('Essa ferramenta já está no máximo')
    take(farm.bag, tool)
    payFor(farm, upgrade)
    farm.forge = { tool, tier, left: upgrade.waitS }
  }),

  'shop/forge/claim': ({ farm }) => {
    const { forge } = farm
    if (!forge) throw refuse('Não há ferramenta sua na forja')
    if (forge.left > 0) throw refuse('Ainda não está pronta: volte daqui a pouco')
    storeAll(farm.bag, forge.tool, 1)
    // The new tier counts from here on; while the tool is away, farm.tools keeps the old one, from
    // which shop/forge works out the next.
    farm.tools[forge.tool] = forge.tier
    farm.forge = null
  },
}
