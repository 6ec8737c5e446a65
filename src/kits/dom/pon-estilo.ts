/** The layers of `css/index.css`, which decide what wins wherever a sheet stands. */
type Capa = 'piezas' | 'pantallas' | 'regiones' | 'laboratorios';

const puestas = new Set<string>();

/**
 * Rules that come with the code that needs them: `import estilo from './estilo.css?inline'`. Who opens no laboratory and
 * no film never fetches theirs. Two that need the same both put them; they stand once. Without a layer they win over all
 * that have one.
 */
export function ponEstilo(reglas: string, capa?: Capa): void {
  if (typeof document === 'undefined' || puestas.has(reglas)) return;
  puestas.add(reglas);
  const hoja = document.createElement('style');
  hoja.textContent = capa ? `@layer ${capa} {${reglas}}` : reglas;
  document.head.append(hoja);
}
