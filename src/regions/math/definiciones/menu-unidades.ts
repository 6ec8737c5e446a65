import type { OpcionMenu } from '../../../core/documento/tipos';
import { unidadEnFormula } from '../../../core/escritura';
import { enFrase } from '../../../core/evaluador/frase';
import { Units } from '../../../core/unidades';
import type { Quantity } from '../../../core/unidades/tipos';
import { TORV } from '../../../torv';
import type { MathRegion } from '../region';
import { intenta } from './unidad-destino';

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

/** The units in which a result can be shown. */
export function menuDeUnidades(r: MathRegion, v: Quantity): OpcionMenu[] {
  const sig = r.formato?.sig ?? 6;
  const escrito = (q: Quantity): string => enFrase(Units.format(q, { sig }).texto);
  const actual = intenta(() => Units.format(v, { sig }).unidad);
  const vistas = new Set<string>();
  const unidades = Units.sugerencias(v).flatMap((s): OpcionMenu[] => {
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
