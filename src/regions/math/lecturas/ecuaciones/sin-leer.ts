import { nameToLatex } from '../../../../core/escritura';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { ecuacion, formulaDe, ultimoAntes, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** |A| = 0 below «A := (1, m; m, 4)», which is not read yet: the answer looks for a number A. */
export function datoSinLeer(e: EstadoFormula): Duda[] | null {
  const { _st: s, lastResult } = e;
  const lados = s?.type === 'equation' ? s : ecuacion(s);
  if (!lados || !lastResult?.needsSymbolic) return null;
  const letras = [lados.left, lados.right].flatMap((n) => [...freeNames(n).vars]);
  const sinLeer = letras.find((n) => {
    if (valorAqui(n, e) !== undefined) return false;
    const suya = (latex: string | null): boolean =>
      latex?.replace(/\s/g, '').startsWith(`${nameToLatex(n)}\\coloneq`) === true;
    const linea = ultimoAntes(e, ({ id }) => suya(formulaDe(id, e)));
    return linea !== undefined && !linea.writes;
  });
  return sinLeer === undefined
    ? null
    : [
        {
          aviso: `«${sinLeer}» tiene más arriba una fórmula que todavía no se puede leer: aquí cuenta como una letra.`,
          aLaVista: true,
        },
      ];
}
