/** Whether a deposit is chosen or made at this address, or told of. */
export function isDepositPage(address: string): boolean {
  return /^\/myaccount\/(deposit|transaction-)/.test(address);
}
