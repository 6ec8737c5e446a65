import { queToma } from '../../../../core/evaluador/funciones/toma';
import { isMatrix, type Matrix } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import { tomaDatos } from '../../../../kits/coma-decimal';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const esPunto = (v: unknown): boolean => isMatrix(v) && Math.min(v.rows, v.cols) === 1;

/** The names of two letters without a value, each of them a vector: AB, uv. */
function paresDe(e: EstadoFormula, nombre: RegExp): string[] {
  const pares = new Set<string>();
  for (const nodo of nodosDe(e._st))
    recorre(nodo, (n) => {
      // media(xy) is that of each product
      if (n.type === 'call' && n.args.length === 1 && tomaDatos(queToma(n.name))) return [];
      const dos = n.type === 'id' && nombre.test(n.name) && valorAqui(n.name, e) === undefined;
      if (dos && [...n.name].every((letra) => esPunto(valorAqui(letra, e)))) pares.add(n.name);
      return undefined;
    });
  return [...pares];
}

/** «uv» of two vectors is one of their two products. */
export function escalarSinPunto(e: EstadoFormula): Duda | null {
  const [uv] = e.lastResult?.value && !e.lastResult.error ? paresDe(e, /^[a-z]{2}$/) : [];
  if (!uv) return null;
  const [u, v] = uv as unknown as [string, string];
  const cuantas = (valorAqui(u, e) as Matrix).data.flat().length;
  const latex = e.latex.replace(new RegExp(`(?<![A-Za-z\\\\])${uv}(?![A-Za-z])`, 'g'), `${u}\\times ${v}`);
  return {
    aviso: `«${uv}» se leyó como el producto escalar ${u}·${v}.`,
    aLaVista: true,
    // columns of data have none
    ...(cuantas < 4 && { otra: { boton: `Es ${u}×${v}`, latex, ayuda: 'Calcula el producto vectorial' } }),
  };
}

/** «AB» of two points was multiplied, as letters side by side are; in geometry it is the vector that goes from A to B. */
export function vectorEntrePuntos(e: EstadoFormula): Duda | null {
  if (!e._st || !/[A-Z]{2}/.test(e.latex) || e.lastResult?.error) return null;
  const pares = paresDe(e, /^[A-Z]{2}$/);
  const [primero] = pares;
  if (!primero) return null;
  const [a, b] = primero;
  const aviso = `«${primero}» se leyó como el producto ${a}·${b}.`;
  // AB = B − A says what it is
  const [cabeza] = new RegExp(`^${primero}\\s*=(?=[^=]*[^=\\s][^=]*$)`).exec(e.latex) ?? [];
  if (cabeza) {
    const latex = `${primero}\\coloneq ${e.latex.slice(cabeza.length)}`;
    return {
      aviso,
      aLaVista: true,
      otra: { boton: `Definir ${primero}`, latex, ayuda: 'Cambia «=» por «:=» en esta fórmula' },
    };
  }
  const solo = new RegExp(`^(?:.*\\\\coloneq)?\\s*${primero}=?$`).test(e.latex);
  const latex = pares.reduce(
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
  return {
    aviso,
    aLaVista: true,
    otra: {
      boton: pares.length > 1 ? 'Son vectores entre puntos' : `Es el vector de ${a} a ${b}`,
      latex,
      ayuda: `Escribe ${b} − ${a} donde dice ${primero}`,
    },
  };
}
