import { coma } from '../../../../core/comun/texto';
import { nameToLatex } from '../../../../core/escritura';
import { CONSTANTES } from '../../../../core/evaluador/constantes';
import { cientificaVolada } from '../../../../core/evaluador/frase';
import { cientifica, cifras } from '../../../../core/unidades/numero';
import { bonito } from '../../../../core/unidades/rotulo';
import type { CintaPropia, Ficha } from '../../tipos';

/** Enough to show a short value whole; a longer one is cut to `CORTAS`. */
const ENTERAS = 6;
const CORTAS = 4;
const MUCHAS = 9;

/** The digits that a value is written with. */
export function cifrasDe(valor: number): number {
  const [mantisa] = Math.abs(valor).toExponential().split('e') as [string];
  return Math.max(1, mantisa.replace('.', '').replace(/0+$/, '').length);
}

/** From here on, as a power of ten. */
const GRANDE = 1e6;

/** Value and unit, written as the sheet writes its results. */
export function valorDe(nombre: string, sig: number): string {
  const { valor, unidad } = CONSTANTES[nombre]!;
  const numero = Math.abs(valor) < GRANDE ? cifras(valor, sig) : cientifica(valor, sig);
  return `${coma(cientificaVolada(numero))} ${bonito(unidad.replaceAll('*', '·'))}`.trim();
}

/** The card that inserts a constant by its name; null when the sheet has none of that name. */
export function fichaConst(cinta: CintaPropia, nombre: string): Ficha | null {
  const c = CONSTANTES[nombre];
  if (!c) return null;
  const tiene = cifrasDe(c.valor);
  const latex = nameToLatex(nombre);
  return {
    tex: latex,
    label: c.desc,
    sub: valorDe(nombre, tiene <= ENTERAS ? tiene : CORTAS),
    title: `${c.desc} · ${nombre} = ${valorDe(nombre, MUCHAS)}`,
    aria: c.desc,
    q: nombre,
    run: () => void cinta.app.insertLatex(latex, { source: 'constantes' }),
  };
}
