import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { expectPet, loadPet } from '#features/pet/index.ts'
import type { Pet } from '#shared/pet/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'

type Answer = Pet | { pet: Pet }

/** Asks for something that changes the pet, and tells what it did or why it failed. Gives the new record. */
export async function changePet(
  path: AddressOf<'POST', Answer>,
  body?: object,
  done?: string,
): Promise<Pet | null> {
  const put = expectPet()
  try {
    const answer = await api.post(path, body)
    const pet = 'pet' in answer ? answer.pet : answer
    if (!put(pet)) return null
    if (done) showToast(done, 'success')
    return pet
  } catch (error) {
    reportError(error)
    // Where only the answer was lost, it has happened all the same.
    void loadPet()
    return null
  }
}
