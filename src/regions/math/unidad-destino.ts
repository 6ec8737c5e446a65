import type { OpcionMenu } from '../../core/documento/tipos';
import { unidadEnFormula } from '../../core/escritura';
import { cientificaVolada } from '../../core/evaluador/frase';
import { Units } from '../../core/unidades';
import type { Quantity } from '../../core/unidades/tipos';
import { el, sinFoco } from '../../kits/dom';
import { TORV } from '../../torv';
import type { RegionFormula } from './tipos';

type Sugerencia = ReturnType<typeof Units.sugerencias>[number];

const intenta = <T>(fn: () => T): T | null => {
  try {
    return fn();
  } catch {
    return null;
  }
};

/** Writes, changes or (with an empty text) takes away the unit after the formula's last "=". */
export function ponUnidadDestino(r: RegionFormula, sym: string): void {
  const i = r.latex.lastIndexOf('=');
  const base = i < 0 ? `${r.latex.trimEnd()}=` : r.latex.slice(0, i + 1);
  r.ponLatex(base + (sym ? unidadEnFormula(sym) : ''));
  r.commit({ latex: r.latex }, sym ? `Resultado en ${sym}` : 'Unidad automática');
  r.doc.recompute();
}

async function otraUnidad(r: RegionFormula, v: Quantity): Promise<void> {
  const respuesta = await TORV.App?.prompt({
    title: 'Unidad del resultado',
    label: 'Unidad compatible con el resultado (por ejemplo cm, in, km/h):',
    value: '',
    mono: true,
  });
  const texto = respuesta?.trim();
  if (!texto) return;
  const unidad = intenta(() => Units.parseUnit(texto));
  if (unidad && Units.dimEq(unidad.dim, v.dim)) ponUnidadDestino(r, texto);
  else TORV.App?.toast(`«${texto}» no es una unidad compatible con el resultado.`, { tipo: 'warn' });
}

function menuUnidades(r: RegionFormula, boton: HTMLElement, v: Quantity, lista: Sugerencia[]): void {
  const sig = r.formato?.sig ?? 6;
  const escrito = (q: Quantity): string => cientificaVolada(Units.format(q, { sig }).texto);
  const vistas = new Set<string>();
  const entradas = lista.flatMap((s): OpcionMenu[] => {
    const clave = s.escribir || s.sym;
    const hint = intenta(() => escrito(Units.convert(v, clave)));
    if (vistas.has(clave) || hint === null) return [];
    vistas.add(clave);
    return [{ label: `${Units.bonito(s.sym)}  —  ${s.nombre}`, hint, run: () => ponUnidadDestino(r, clave) }];
  });
  const caja = boton.getBoundingClientRect();
  TORV.App?.menu(
    [
      {
        label: 'Automática (la más natural)',
        icon: 'fa-solid fa-wand-magic-sparkles',
        hint: intenta(() => escrito(Units.natural(v))) ?? '',
        run: () => ponUnidadDestino(r, ''),
      },
      { sep: true },
      ...entradas,
      { sep: true },
      {
        label: 'Otra unidad…',
        icon: 'fa-solid fa-keyboard',
        hint: 'escríbela: mm, ft, km/h, kg*m/s^2',
        run: () => void otraUnidad(r, v),
      },
    ],
    caja.left,
    caja.bottom + 4,
  );
}

/** The button that shows the result in another unit; only where there is a choice. */
export function pintaBotonUnidad(r: RegionFormula, v: Quantity): void {
  if (v.dim.every((e) => e === 0)) return;
  const lista = intenta(() => Units.sugerencias(v)) ?? [];
  if (lista.length < 2) return;
  const actual = intenta(() => Units.format(v, { sig: 3 }).unidad) || 'unidad';
  const boton = sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: 'torv-result-uni',
        title: `Ver el resultado en otra unidad compatible (${lista.length} disponibles)`,
        'aria-label': 'Cambiar la unidad del resultado',
        'aria-haspopup': 'menu',
      },
      el('i', { class: 'fa-solid fa-right-left', 'aria-hidden': 'true' }),
      el('span', null, actual),
      el('i', { class: 'fa-solid fa-caret-down', 'aria-hidden': 'true' }),
    ),
  );
  boton.addEventListener('click', (ev) => {
    ev.stopPropagation();
    menuUnidades(r, boton, v, lista);
  });
  r.pill.after(boton);
}
