/** Rules of laboratories that come with their code: who opens none never fetches them. */
export function ponEstilo(reglas: string): void {
  if (typeof document === 'undefined') return;
  const hoja = document.createElement('style');
  hoja.textContent = `@layer laboratorios {${reglas}}`;
  document.head.append(hoja);
}
