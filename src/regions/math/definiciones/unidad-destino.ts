import type { OpcionMenu } from '../../../core/documento/tipos';
import { unidadEnFormula } from '../../../core/escritura';
import { enFrase } from '../../../core/evaluador/frase';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { Units } from '../../../core/unidades';
import type { Quantity } from '../../../core/unidades/tipos';
import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { botonDeFormula, icono, siCambia } from '../piezas';
import type { MathRegion } from '../region';

type Sugerencia = ReturnType<typeof Units.sugerencias>[number];

const intenta = <T>(fn: () => T): T | null => {
  try {
    return fn();
  } catch {
    return null;
  }
};

/** Writes, changes or (with an empty text) takes away the unit after the formula's last "=". */
function ponUnidadDestino(r: MathRegion, sym: string): void {
  const i = r.latex.lastIndexOf('=');
  const base = i < 0 ? `${r.latex.trimEnd()}=` : r.latex.slice(0, i + 1);
  const latex = base + (sym ? unidadEnFormula(sym) : '');
  r.commit({ latex }, sym ? `Resultado en ${sym}` : 'Unidad automática');
  r.doc.recompute();
}

async function otraUnidad(r: MathRegion, v: Quantity): Promise<void> {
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

function entradas(r: MathRegion, v: Quantity, lista: Sugerencia[]): OpcionMenu[] {
  const sig = r.formato?.sig ?? 6;
  const escrito = (q: Quantity): string => enFrase(Units.format(q, { sig }).texto);
  const actual = intenta(() => Units.format(v, { sig }).unidad);
  const vistas = new Set<string>();
  const unidades = lista.flatMap((s): OpcionMenu[] => {
    const clave = s.escribir || s.sym;
    const hint = intenta(() => escrito(Units.convert(v, clave)));
    if (vistas.has(clave) || hint === null) return [];
    vistas.add(clave);
    const bonito = Units.bonito(s.sym);
    const icon = bonito === actual ? 'fa-solid fa-check' : '';
    // a compound has no name but itself
    const conNombre = s.nombre && Units.bonito(s.nombre) !== bonito;
    const label = conNombre ? `${bonito}  —  ${s.nombre}` : bonito;
    return [{ label, icon, hint, run: () => ponUnidadDestino(r, clave) }];
  });
  return [
    {
      label: 'Automática (la más natural)',
      icon: 'fa-solid fa-wand-magic-sparkles',
      hint: intenta(() => escrito(Units.natural(v))) ?? '',
      run: () => ponUnidadDestino(r, ''),
    },
    { sep: true },
    ...unidades,
    { sep: true },
    {
      label: 'Otra unidad…',
      icon: 'fa-solid fa-keyboard',
      hint: 'escríbela: mm, ft, km/h, kg*m/s^2',
      run: () => void otraUnidad(r, v),
    },
  ];
}

/** What the button says: the current unit and how many there are to choose from. Null where there is no choice. */
function eleccion(v: Valor | undefined): { actual: string; cuantas: number } | null {
  if (!v || !isQuantity(v) || Units.dimIsZero(v.dim)) return null;
  const cuantas = intenta(() => Units.sugerencias(v))?.length ?? 0;
  if (cuantas < 2) return null;
  return { cuantas, actual: intenta(() => Units.format(v, { sig: 3 }).unidad) || 'unidad' };
}

/** The button beside the result that shows it in another unit; only where there is a choice. */
export function creaBotonUnidad(r: MathRegion): (v: Valor | undefined) => void {
  let caja: HTMLElement | null = null;
  const abre = (desde: HTMLElement): void => {
    const v = r.lastResult?.value;
    if (!v || !isQuantity(v)) return;
    const { left, bottom } = desde.getBoundingClientRect();
    TORV.App?.menu(entradas(r, v, Units.sugerencias(v)), left, bottom + 4);
  };
  const pinta = siCambia((de: ReturnType<typeof eleccion>) => {
    caja?.remove();
    caja = null;
    if (!de) return;
    const titulo = `Ver el resultado en otra unidad compatible (${de.cuantas} disponibles)`;
    const contenido = [icono('fa-right-left'), el('span', null, de.actual), icono('fa-caret-down')];
    const boton = botonDeFormula('torv-result-uni', titulo, contenido, abre);
    boton.setAttribute('aria-label', 'Cambiar la unidad del resultado');
    boton.setAttribute('aria-haspopup', 'menu');
    caja = el('span', { class: 'torv-result-mas' }, boton);
    r.body?.append(caja);
  });
  return (v) => pinta(eleccion(v));
}
