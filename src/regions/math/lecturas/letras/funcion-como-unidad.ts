import { conArticulo } from '../../../../core/evaluador/unidad';
import { funcionDeLaHoja } from '../../../../core/evaluador/variables';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import { ambitoAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** «2·N» below N(t): behind a dot few mean two newtons, which are written 2 N. */
export function funcionComoUnidad(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st } = e;
  const leidas = lastResult?.error ? [] : (lastResult?.unidades ?? []);
  if (leidas.length === 0) return null;
  const ambito = ambitoAqui(e);
  const dudas = new Map<string, Duda>();
  for (const lado of nodosDe(_st))
    recorre(lado, (n) => {
      const factor = n.type === 'bin' && n.op === '*' && !n.implicit ? n.right : null;
      if (factor?.type !== 'id' || factor.unitHint || !leidas.includes(factor.name)) return;
      const { name } = factor;
      const f = funcionDeLaHoja(name, ambito);
      if (!f) return;
      const escrita = `${name}(${f.params.join('; ')})`;
      dudas.set(name, {
        aviso: `«${name}» se leyó como ${conArticulo(name)}, no como tu función ${escrita}.`,
        aLaVista: true,
        // x := 2·N(t) has no t to count with
        ...(_st?.type === 'eval' && {
          otra: {
            boton: `Es ${escrita}`,
            latex: latex.replace(
              new RegExp(`(?<=\\\\cdot ?)${name}(?![a-zA-Z_])`, 'g'),
              `${name}\\left(${f.params.join(';')}\\right)`,
            ),
            ayuda: 'Lee la letra como tu función',
          },
        }),
      });
    });
  return dudas.size > 0 ? [...dudas.values()] : null;
}
