import { isMatrix } from '../../../core/evaluador/valores';
import { recorre } from '../../../core/lenguaje/arbol';
import { nodosDe } from '../../../core/lenguaje/nombres';
import { valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import type { Duda } from './lecturas';

const esPunto = (v: unknown): boolean => isMatrix(v) && Math.min(v.rows, v.cols) === 1;

/** «AB» of two points was multiplied, as letters side by side are; in geometry it is the vector that goes from A to B. */
export function vectorEntrePuntos(e: EstadoFormula): Duda[] | null {
  if (!e._st || !/[A-Z]{2}/.test(e.latex) || e.lastResult?.error) return null;
  const pares = new Set<string>();
  for (const nodo of nodosDe(e._st))
    recorre(nodo, (n) => {
      const puntos = n.type === 'id' && /^[A-Z]{2}$/.test(n.name) && valorAqui(n.name, e) === undefined;
      if (puntos && [...n.name].every((letra) => esPunto(valorAqui(letra, e)))) pares.add(n.name);
    });
  const [primero] = pares;
  if (!primero) return null;
  const [a, b] = primero;
  const solo = new RegExp(`^(?:.*\\\\coloneq)?\\s*${primero}=?$`).test(e.latex);
  const latex = [...pares].reduce(
    (l, [p, q]) =>
      l
        .replace(new RegExp(`\\\\(?:vec|overrightarrow)\\s*\\{${p}${q}\\}`, 'g'), `${p}${q}`)
        .replace(new RegExp(`(\\\\left\\|)${p}${q}(?=\\\\right\\|)`, 'g'), `$1${q}-${p}`)
        .replace(
          new RegExp(`(?<![A-Za-z\\\\])${p}${q}(?![A-Za-z])`, 'g'),
          solo ? `${q}-${p}` : `\\left(${q}-${p}\\right)`,
        ),
    e.latex,
  );
  return [
    {
      aviso: `«${primero}» se leyó como el producto ${a}·${b}.`,
      aLaVista: true,
      otra: {
        boton: pares.size > 1 ? 'Son vectores entre puntos' : `Es el vector de ${a} a ${b}`,
        latex,
        ayuda: `Escribe ${b} − ${a} donde dice ${primero}`,
      },
    },
  ];
}
