import { el, hazTabla } from '../../../kits/dom';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import type { TablaCiclo } from '../../../math/programa/bloques';
import type { ProgramaRegion } from '../region';
import { grafica } from './grafica';

/** By loop: the column that its chart draws. It is not saved. */
const elegidas = new WeakMap<ProgramaRegion, Map<string, string>>();

function columnaDe(r: ProgramaRegion, id: string, numericas: readonly string[]): string | undefined {
  const elegida = elegidas.get(r)?.get(id);
  return [elegida, 'y'].find((c) => c !== undefined && numericas.includes(c)) ?? numericas.at(-1);
}

function selector(r: ProgramaRegion, id: string, numericas: readonly string[], columna: string): HTMLElement {
  const lista = el(
    'select',
    {
      'aria-label': 'Columna que se dibuja',
      value: columna,
      onchange: () => {
        const suyas = elegidas.get(r) ?? new Map<string, string>();
        elegidas.set(r, suyas.set(id, lista.value));
        pintaTablas(r);
        // the keys go on in the list that took this one's place
        r.cuerpo.querySelector<HTMLElement>(`[data-tabla="${CSS.escape(id)}"] select`)?.focus();
      },
    },
    numericas.map((c) => el('option', { value: c }, c)),
  );
  return el('label', { class: 'torv-pr-elige' }, 'gráfica de ', lista, ' frente a la vuelta');
}

function rejilla({ columnas, filas }: TablaCiclo, dibujada: string | undefined): HTMLElement {
  const clase = (c: string): string => (c === dibujada ? 'is-col' : '');
  return el(
    'div',
    { class: 'torv-pr-rejilla torv-interactive torv-corredizo', tabindex: 0 },
    hazTabla(
      { class: 'torv-tabla' },
      [el('th', null, 'vuelta'), ...columnas.map((c) => el('th', { class: clase(c) }, c))],
      filas.map(({ vuelta, valores }) => [
        el('td', null, vuelta),
        ...columnas.map((c) => el('td', { class: clase(c) }, comaEnTexto(valores[c] ?? '—'))),
      ]),
    ),
  );
}

function pintaTabla(r: ProgramaRegion, caja: HTMLElement, id: string, tabla: TablaCiclo): void {
  const numericas = tabla.columnas.filter((c) => tabla.filas.some((f) => typeof f.nums[c] === 'number'));
  const columna = columnaDe(r, id, numericas);
  caja.replaceChildren(
    ...(columna ? [selector(r, id, numericas, columna)] : []),
    el('div', { class: 'torv-pr-lado' }, rejilla(tabla, columna), columna && grafica(tabla, columna)),
    ...(tabla.cortada
      ? [
          el(
            'p',
            { class: 'torv-pr-pista' },
            `La tabla enseña las primeras ${tabla.filas.length} vueltas (el programa siguió hasta el final).`,
          ),
        ]
      : []),
  );
}

/** Shows the tables of the loops that ask for it. */
export function pintaTablas(r: ProgramaRegion): void {
  for (const caja of r.cuerpo.querySelectorAll<HTMLElement>('[data-tabla]')) {
    const id = caja.dataset.tabla!;
    const ciclos = r._res?.ciclos;
    const tabla = ciclos && Object.hasOwn(ciclos, id) && r.ahora.tablas.includes(id) ? ciclos[id] : undefined;
    caja.hidden = !tabla;
    if (tabla) pintaTabla(r, caja, id, tabla);
    else caja.replaceChildren();
  }
}
