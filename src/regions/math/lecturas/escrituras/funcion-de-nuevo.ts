import { comoDefinicion } from '../../definiciones/como-definicion';
import { enCorto } from '../../definiciones/forma';
import { funcionDeNuevo, reglaDe } from '../../definiciones/reglas';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** «f(x) = 3x − 2» below f(x) := x²: solved as an equation, and every second exercise has an f of its own. */
export function funcionConOtraRegla(e: EstadoFormula): Duda | null {
  const f = funcionDeNuevo(e.latex, e);
  if (f === null) return null;
  const otra = {
    boton: 'Cambiar',
    latex: comoDefinicion(e.latex, e, true),
    ayuda: 'Cambia «=» por «:=» en esta fórmula',
  };
  const regla = reglaDe(f, e);
  // B(x) = I(x) − C(x) below another I is written as it was
  const suya = !regla || enCorto(e.latex).endsWith(` = ${regla}`) ? 'la de antes' : regla;
  return { aviso: `«${f}» sigue siendo ${suya}: para cambiarla se escribe «:=».`, aLaVista: true, otra };
}
