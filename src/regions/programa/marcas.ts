import { comoSeTecleo } from '../../core/escritura';
import { el } from '../../kits/dom';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import type { Corrida } from '../../math/programa/bloques';
import { Programa } from '../../math/programa/bloques';
import { icono } from '../base/piezas';
import type { ProgramaRegion } from './region';
import { pintaConjuntos } from './vistas/conjuntos';
import { pintaTablas } from './vistas/tablas';

const SALIDA_MAX = 200;

const vueltas = (n: number): string => `×${n} ${n === 1 ? 'vuelta' : 'vueltas'}`;
const tomada = (n: number): string => (n === 0 ? 'no se tomó' : n === 1 ? '✓ se tomó' : `✓ ${n} veces`);

/** The block that has a branch or a case with this id. */
function duenoDeRama(r: ProgramaRegion, id: string): string | null {
  let dueno: string | null = null;
  Programa.recorre(r.prog.cuerpo, (n, padre) => {
    if (n.id === id && !('t' in n)) dueno = padre?.id ?? null;
  });
  return dueno;
}

/** The card of a block, or of the one that holds a branch or a case. */
export const tarjetaDe = (r: ProgramaRegion, id: string): HTMLElement | null =>
  r.bloques.get(id) ?? r.bloques.get(duenoDeRama(r, id) ?? '') ?? null;

const hijo = (tarjeta: HTMLElement | null, selector: string): HTMLElement | null =>
  tarjeta?.querySelector<HTMLElement>(`:scope > ${selector}`) ?? null;

function cadaUno(r: ProgramaRegion, clave: string, fn: (nodo: HTMLElement, id: string) => void): void {
  for (const nodo of r.cuerpo.querySelectorAll<HTMLElement>(`[data-${clave}]`)) fn(nodo, nodo.dataset[clave] ?? '');
}

const propio = <T>(tabla: Readonly<Record<string, T>> | undefined, clave: string): T | undefined =>
  tabla && Object.hasOwn(tabla, clave) ? tabla[clave] : undefined;

function marcaRamas(r: ProgramaRegion, res: Corrida | null): void {
  cadaUno(r, 'rama', (nodo, clave) => {
    const [id = '', rama = ''] = clave.split(':');
    // one that was come to and took no way is not in the list
    const ramas = propio(res?.ramas, id) ?? (propio(res?.visitas, id) ? {} : undefined);
    const n = propio(ramas, rama) ?? 0;
    nodo.textContent = ramas ? tomada(n) : '';
    nodo.classList.toggle('is-tomada', Boolean(ramas) && n > 0);
    nodo.classList.toggle('is-no', Boolean(ramas) && n === 0);
  });
}

function marcaMuestras(r: ProgramaRegion, res: Corrida | null): void {
  const textos = new Map<string, string[]>();
  for (const { id, texto } of res?.salida ?? []) {
    const suyos = textos.get(id);
    if (suyos) suyos.push(texto);
    else textos.set(id, [texto]);
  }
  cadaUno(r, 'muestra', (nodo, id) => {
    const suyos = textos.get(id) ?? [];
    const mas = suyos.length > 1 ? `   (${suyos.length} veces: todas en la Salida)` : '';
    nodo.textContent = suyos.length > 0 ? `→ ${comaEnTexto(suyos.at(-1)!)}${mas}` : '';
  });
}

function marcaMensajes(r: ProgramaRegion, res: Corrida | null): void {
  for (const tarjeta of r.bloques.values()) {
    tarjeta.classList.remove('is-fallo');
    for (const clave of ['[data-error]', '[data-aviso]']) hijo(tarjeta, clave)?.replaceChildren();
  }
  for (const { id, msg } of res?.avisos ?? [])
    hijo(tarjetaDe(r, id), '[data-aviso]')?.replaceChildren(comoSeTecleo(msg));
  const bloque = res?.error?.bloque;
  const fallo = bloque ? tarjetaDe(r, bloque) : null;
  fallo?.classList.add('is-fallo');
  hijo(fallo, '[data-error]')?.replaceChildren(comoSeTecleo(res?.error?.msg ?? ''));
}

/** What the «mostrar» blocks wrote, one under the other. */
export function pintaSalida(caja: HTMLElement, res: Corrida | null): void {
  const textos = res?.salida ?? [];
  const n = textos.length + (res?.salidaOmitida ?? 0);
  caja.hidden = n === 0;
  if (n === 0) {
    caja.replaceChildren();
    return;
  }
  const renglones = textos.slice(0, SALIDA_MAX).map((s) => comaEnTexto(s.texto));
  if (n > SALIDA_MAX) renglones.push(`… (${n - SALIDA_MAX} más)`);
  caja.replaceChildren(
    el('div', { class: 'torv-pr-titulo' }, icono('fa-solid fa-eye'), ` Salida (${n})`),
    el('pre', { class: 'torv-interactive', tabindex: 0 }, renglones.join('\n')),
  );
}

/** Shows on the cards what a run did. */
export function marca(r: ProgramaRegion, res: Corrida | null): void {
  marcaMensajes(r, res);
  cadaUno(r, 'vueltas', (nodo, id) => {
    nodo.textContent = propio(res?.visitas, id) ? vueltas(propio(res?.vueltas, id) ?? 0) : '';
  });
  cadaUno(r, 'btabla', (nodo, id) => {
    nodo.hidden = !propio(res?.ciclos, id);
    nodo.ariaPressed = String(r.ahora.tablas.includes(id));
  });
  marcaRamas(r, res);
  marcaMuestras(r, res);
  cadaUno(r, 'pert', (nodo, id) => pintaConjuntos(nodo, propio(res?.conjuntos, id) ?? []));
  pintaTablas(r);
}

const LUCES = '.is-actual';

/** Lights the card on which a step of the trace stands, and the way that it took. */
export function enciende(r: ProgramaRegion, id: string | null, rama?: string): void {
  for (const nodo of r.cuerpo.querySelectorAll(LUCES)) nodo.classList.remove('is-actual');
  const tarjeta = id && tarjetaDe(r, id);
  if (!tarjeta) return;
  tarjeta.classList.add('is-actual');
  if (!rama) return;
  const sub = rama === 'sino' || rama === 'otro' ? `${id}:${rama}` : rama;
  r.cuerpo.querySelector(`[data-sub="${CSS.escape(sub)}"]`)?.classList.add('is-actual');
}

/** Brings into view what was asked for and lies below a long program. */
export const asoma = (parte: HTMLElement): void => parte.scrollIntoView({ block: 'nearest', behavior: 'smooth' });

/** The figure of the flowchart for a step: of a decision the question that ended it, which is the last when none was met. */
export function figuraDe(prog: ProgramaRegion['prog'], id: string, rama?: string): string {
  const lugar = Programa.ubica(prog, id);
  const nodo = lugar?.lista[lugar.i];
  const preguntas = nodo?.t === 'si' ? nodo.ramas : nodo?.t === 'segun' ? nodo.casos : [];
  return (preguntas.find((p) => p.id === rama) ?? preguntas.at(-1))?.id ?? id;
}

const SEÑAL = 1200;
let apaga = (): void => {};

export function señala(r: ProgramaRegion, id: string): void {
  const tarjeta = tarjetaDe(r, id);
  if (!tarjeta) return;
  asoma(tarjeta);
  apaga();
  tarjeta.classList.add('is-señalada');
  const reloj = setTimeout(() => apaga(), SEÑAL);
  apaga = () => {
    clearTimeout(reloj);
    tarjeta.classList.remove('is-señalada');
  };
}
