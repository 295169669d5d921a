/** Whether the access code in use lets the user do something. Salons have no access codes yet: everybody may. */
export async function isAllowed(_route?: string): Promise<boolean> {
  return true;
}
