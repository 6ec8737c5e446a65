import { PASIVAS } from '../../../datos/piezas-circuito';
import { motivoDe } from '../../../kits/comun';
import { el } from '../../../kits/dom';
import { mayuscula } from '../../../math/circuito/comun/palabras';
import type { BloqueResuelto, ClaveParte } from '../../../math/circuito/resultados';
import { pide, TORV } from '../../../torv';
import { ponCopia } from '../../base/copias';
import { avisa } from '../avisa';
import { nombrePieza } from '../pinta/nombres';
import type { CircuitoRegion } from '../region';
import { prepara, senala } from './prepara';

export type Partes = Partial<Record<ClaveParte, boolean>> | null;

/** In the place of the parts of a solution: all of them. */
export const TODO = 'todo';

/** Where none was chosen, so many are proposed: a diagram of a whole large circuit cannot be read. */
const PROPUESTAS = 4;

/** Parts that were chosen together; a single one was only pressed last, and says nothing of a diagram. */
export function piezasElegidas(r: CircuitoRegion): string[] {
  const piezas = r.sels.flatMap((s) => (s.k === 'pieza' ? [s.id] : []));
  return piezas.length > 1 ? piezas : [];
}

/** Writes the solved circuit below itself, or the parts of the solution that are asked for. */
export async function escribeResultados(
  r: CircuitoRegion,
  partes: Partes,
  elegidas = piezasElegidas(r),
  enLugarDe?: readonly string[],
): Promise<{ ids: string[]; bloque: BloqueResuelto } | null> {
  const resultados = await pide('CircuitoResultados');
  const listo = prepara(r, enLugarDe);
  if (!listo) return null;
  const { modelo, evaluado } = r;
  const { modo, convenio } = modelo.analisis;
  let bloque: BloqueResuelto;
  try {
    bloque = resultados.bloque(modelo, { ...listo, partes, elegidas, modo, convenio, valores: evaluado.valores });
  } catch (error) {
    avisa(`No se pudo resolver en la hoja: ${motivoDe(error)}`);
    return null;
  }
  if (!bloque.ok) {
    avisa(`Resolver en la hoja: ${bloque.error || 'el circuito no se pudo resolver.'}`);
    senala(r, bloque.donde);
    return null;
  }
  const pedidas = partes ? resultados.PARTES.filter((p) => partes[p]) : [TODO];
  const etiqueta = partes ? 'Resolver en la hoja' : 'El circuito resuelto';
  const ids = ponCopia(r, [...pedidas, ...elegidas], bloque.filas, etiqueta, enLugarDe);
  const que = partes ? '' : ': el circuito resuelto, como en el libro';
  const letra = bloque.sufijo ? ` (con la letra «${bloque.sufijo}» en los nombres: la hoja ya usaba algunos)` : '';
  if (!enLugarDe) avisa(`Escrito debajo del circuito${que}${letra}. Ctrl+Z lo quita.`, 'ok');
  for (const aviso of bloque.avisos.slice(0, 2)) avisa(aviso);
  return { ids, bloque };
}

interface Casilla {
  clave: string;
  campo: HTMLInputElement;
}

function casilla(clave: string, texto: string, checked: boolean): Casilla & { el: HTMLElement } {
  const campo = el('input', { type: 'checkbox', checked });
  return { clave, campo, el: el('label', { class: 'torv-opcion' }, campo, el('span', null, texto)) };
}

/** Asks what is to be written, and of which parts. */
export async function eligeResultados(r: CircuitoRegion): Promise<void> {
  const { PARTES, TITULO_PARTE } = await pide('CircuitoResultados');
  const app = TORV.App;
  if (!app) return;
  const partes = PARTES.map((p) => casilla(p, mayuscula(TITULO_PARTE[p]), true));
  const ya = new Set(piezasElegidas(r));
  const piezas = r.modelo.piezas
    .filter((p) => PASIVAS.has(p.tipo))
    .map((p, i) => casilla(p.id, nombrePieza(p), ya.size > 0 ? ya.has(p.id) : i < PROPUESTAS));
  const si = await app.modal({
    title: 'Resolver en la hoja',
    body: el(
      'div',
      { class: 'torv-cir-elige' },
      el('p', null, 'Qué se escribe debajo del circuito:'),
      partes.map((c) => c.el),
      piezas.length > 0 &&
        el('p', null, 'Las piezas del diagrama fasorial y de las gráficas (las fuentes van siempre):'),
      el(
        'div',
        { class: 'torv-cir-elige-piezas' },
        piezas.map((c) => c.el),
      ),
    ),
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Escribir en la hoja', value: true, primary: true },
    ],
  });
  if (!si) return;
  const marcadas = (lista: readonly Casilla[]): string[] => lista.flatMap((c) => (c.campo.checked ? [c.clave] : []));
  const elegidas = marcadas(partes);
  const pedidas = Object.fromEntries(PARTES.map((p) => [p, elegidas.includes(p)]));
  await escribeResultados(r, pedidas, marcadas(piezas));
}
