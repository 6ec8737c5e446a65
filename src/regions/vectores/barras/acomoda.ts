import { type PlanBarra, planBarra } from '../../../math/vectores/pulido/barra';

const visible = (n: HTMLElement): boolean => !n.hidden && !n.classList.contains('es-de-otro-modo');

/** How wide each is as an icon alone. */
function aIconos(botones: HTMLElement[], ancho: (n: HTMLElement) => number): number[] {
  for (const n of botones) n.classList.add('es-corto');
  const cortos = botones.map(ancho);
  for (const n of botones) n.classList.remove('es-corto');
  return cortos;
}

/** Fits a bar into its width: what has no room keeps its icon alone, or goes into the menu behind «⋯». */
export function acomodaBarra(barra: HTMLElement, mas: HTMLElement): PlanBarra<number> | null {
  if (!barra.isConnected || !barra.clientWidth) return null;
  const hijos = [...barra.children] as HTMLElement[];
  const items = hijos.filter((n) => n !== mas && n.dataset.prio !== undefined);
  for (const n of items) {
    if (n.dataset.fuera) n.hidden = false;
    delete n.dataset.fuera;
    n.classList.remove('es-corto');
  }
  const siempre = mas.dataset.siempre !== undefined;
  mas.hidden = false;
  const estilo = getComputedStyle(barra);
  const px = (v: string, def: number): number => Number.parseFloat(v) || def;
  const gap = px(estilo.columnGap, 4);
  const ancho = (n: HTMLElement): number => n.offsetWidth + gap;
  const vivos = items.filter(visible);
  const largos = vivos.map(ancho);
  const fijo = hijos
    .filter((n) => n !== mas && !items.includes(n) && visible(n))
    .reduce((s, n) => s + (n.classList.contains('torv-vec-hueco') ? 8 + gap : ancho(n)), 0);
  const deMas = ancho(mas);
  const relleno = px(estilo.paddingLeft, 6) + px(estilo.paddingRight, 6);
  const disponible = barra.clientWidth - relleno - fijo - (siempre ? deMas : 0) - 1;
  const cabe = largos.reduce((s, w) => s + w, 0) <= disponible;
  const cortos = cabe ? largos : aIconos(vivos, ancho);
  const plan = planBarra(
    vivos.map((n, id) => ({ id, ancho: largos[id]!, corto: cortos[id]!, prio: Number(n.dataset.prio) })),
    disponible,
    siempre ? 0 : deMas,
  );
  for (const i of plan.cortos) vivos[i]!.classList.add('es-corto');
  for (const i of plan.ocultos) {
    vivos[i]!.dataset.fuera = '1';
    vivos[i]!.hidden = true;
  }
  mas.hidden = !siempre && !plan.ocultos.length;
  return plan;
}
