/*
 * Paints ready sums with slots, then the operations of the Resolver region and, when there is no
 * search, the mathematics areas of the formula bank. Each part answers whether it has something to
 * show, and the message for no results needs all three to say no. Operations and bank may come
 * later; either arrival paints the whole panel again, since the host is emptied first.
 */
import type { ApiPanel } from '../../core/paneles';
import { CUENTAS, type Cuenta } from '../../datos/cuentas';
import { el, pela, vacio } from '../../kits/dom';
import { TORV } from '../../torv';
import { pistaHuecos } from '../huecos';
import { type AreaBanco, cartaFormula, pintaBanco } from './catalogo';
import { alLlegar } from './llegada';
import { familiaPerezosa } from './secciones';

const AREAS: AreaBanco[] = ['algebra', 'calculo', 'lineal', 'transformadas', 'estadistica'];

/**
 * The third part of the row, what the sum is for, appears in the tooltip and is searched, but is
 * not written on the card.
 */
const cuenta = (api: ApiPanel, [nombre, latex, paraQue]: Cuenta): HTMLElement =>
  cartaFormula(nombre, latex, {
    tip: `${nombre}\n${paraQue}${pistaHuecos(latex)}`,
    aria: `Insertar ${nombre}`,
    run: () => void api.insertar(latex, { source: 'matematicas' }),
  });

/** Sums with slots. Answers whether any was shown. */
function pintaCuentas(host: HTMLElement, api: ApiPanel, q: string): boolean {
  let hay = false;
  for (const { t, filas } of CUENTAS) {
    // The group's title is part of the searched text, so a query that matches the title keeps all
    // its rows.
    const halladas = filas.filter(([nombre, , paraQue]) => pela(`${nombre} ${t} ${paraQue}`).includes(q));
    if (halladas.length === 0) continue;
    familiaPerezosa(host, t, null, halladas.length, Boolean(q) || !hay, (body) =>
      body.append(...halladas.map((fila) => cuenta(api, fila))),
    );
    hay = true;
  }
  return hay;
}

/** The operations of the Resolver region, by areas. Answers whether any was shown. */
function pintaOperaciones(host: HTMLElement, api: ApiPanel, q: string): boolean {
  const { Operaciones } = TORV;
  // There is no return here: the loop below runs over an empty list and the answer is false, while
  // the sums already painted stay until the module comes.
  if (!Operaciones) alLlegar('Operaciones', host, () => pintaMatematicas(host, api));
  let hay = false;
  for (const area of Operaciones?.AREAS ?? []) {
    // Joining turns an undefined or null field into an empty piece, so an operation without an
    // alias can still be found by the rest.
    const halladas = Operaciones!
      .lista(area.id)
      .filter((o) => pela([o.nombre, o.descripcion, area.nombre, o.id, o.alias].join(' ')).includes(q));
    if (halladas.length === 0) continue;
    hay = true;
    familiaPerezosa(host, `Resolver · ${area.nombre}`, null, halladas.length, Boolean(q), (body) =>
      body.append(
        ...halladas.map((o) =>
          el(
            'button',
            {
              type: 'button',
              class: 'torv-formula es-operacion',
              'aria-label': `Abrir la operación ${o.nombre}`,
              dataset: {
                tip: `${o.nombre}\n${o.descripcion}\nSe abre como región Resolver, con sus casillas y su ejemplo.`,
              },
              // Opens the operation by its id; nothing is written at the cursor, unlike with the
              // sums.
              onclick: () => void api.pal.abreOperacion(o.id),
            },
            el('b', null, o.nombre),
            el('small', null, o.descripcion),
          ),
        ),
      ),
    );
  }
  return hay;
}

/** The panel «Matemáticas»: ready sums, operations and formulas. */
export function pintaMatematicas(host: HTMLElement, api: ApiPanel): void {
  const q = pela(api.consulta());
  const cuentas = pintaCuentas(host, api, q);
  const operaciones = pintaOperaciones(host, api, q);
  // A search leaves the bank out altogether, so during one the message depends on sums and
  // operations alone.
  const banco = !q && pintaBanco(host, api, pintaMatematicas, AREAS);
  if (!cuentas && !operaciones && !banco) vacio(host, `Nada coincide con «${api.consulta()}».`);
}
