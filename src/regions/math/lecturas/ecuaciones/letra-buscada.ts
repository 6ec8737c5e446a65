import { muestra } from '../../../../core/evaluador/muestra';
import { conArticulo } from '../../../../core/evaluador/unidad';
import { type Contada, preguntaDe } from '../../../../math/algebra/sympy/formula/numero-escrito';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { letraPorHallar } from '../../definiciones/pregunta';
import { ambitoAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** What is said of a quantity that entered an equation with its number alone. */
export function comoConto({ nombre, valor }: Contada): string {
  const [numero, entero] = [`${valor.value()}`, muestra(valor, { sig: 6 }).texto].map(comaEnTexto);
  return `«${nombre}» contó como ${numero}, el número de ${entero}.`;
}

/** h = 5t² below h := 20 m, and «P = 4W»: what an equation in one letter was taken for, where somebody could doubt it. */
export function letraBuscadaAqui(e: EstadoFormula): Duda[] | null {
  const { lastResult, _st, latex } = e;
  if (!lastResult?.needsSymbolic) return null;
  const hallada = letraPorHallar(e);
  const esPedida = _st?.type === 'equation' && _st.tail;
  const contada = (hallada || esPedida) && preguntaDe(_st, ambitoAqui(e))?.contada;
  const dudas: Duda[] = [];
  if (contada) dudas.push({ aviso: comoConto(contada), aLaVista: true });
  if (hallada?.oMedida) {
    const { letra } = hallada;
    const otra = {
      boton: 'Es su valor',
      latex: comoDefinicion(latex, e, true),
      ayuda: 'Cambia «=» por «:=» en esta fórmula',
    };
    const aviso =
      letra === 'E'
        ? '«E» se buscó como letra: no es una potencia de diez.'
        : `«${letra}» se buscó como letra: no es ${conArticulo(letra)}.`;
    dudas.push({ aviso, aLaVista: true, otra });
  }
  return dudas.length > 0 ? dudas : null;
}
