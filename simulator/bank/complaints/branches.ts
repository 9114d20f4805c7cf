import type { ComplaintBranch } from '../../../src/viewModels/serviceRequests/complaintReplies'
import { Refusal } from '../adapter'
import { locations, type Location } from '../locator/locations'

/** The district and the state of a town, where those are not Palakkad and Kerala. */
const ELSEWHERE: Record<string, [district: string, state: string]> = {
  Thrissur: ['Thrissur', 'Kerala'],
  Pollachi: ['Coimbatore', 'Tamil Nadu'],
}

function branchAt({ branch_code, city, area, postal_address, zip_code }: Location) {
  const [district, state] = ELSEWHERE[city] ?? ['Palakkad', 'Kerala']
  return {
    branchId: `10${branch_code}`,
    branchName: `${city} ${area}`,
    branchAddress: postal_address,
    district,
    state,
    zipCode: zip_code,
  } satisfies ComplaintBranch & { zipCode: string }
}

/** As customers name them to the bank: by an ID of six digits. */
export const branches = locations.filter(({ type }) => type === 'BRANCH').map(branchAt)

export const states = [...new Set(branches.map(({ state }) => state))]

export function branchWith(id: string | undefined) {
  const branch = branches.find(({ branchId }) => branchId === id)
  if (!branch) throw new Refusal('The bank has no branch with this ID. Please choose one from the list.')
  return branch
}
