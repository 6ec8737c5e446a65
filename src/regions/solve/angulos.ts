import type { CampoOperacion } from '../../core/ajenos';
import type { GrafoHoja } from '../../core/documento/tipos';
import { conHijos } from '../../core/lenguaje/arbol';
import { nombresLibres } from '../../core/lenguaje/libres';
import { nodosDe } from '../../core/lenguaje/nombres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { ENTRE_DATOS } from '../../math/algebra/operaciones/datos';
import { lee, nombresDeFormula } from '../../math/formulas/lectura-llana';
import { avisoDeRadianes } from '../math/lecturas/grados/sin-pulsar';

function nodosDeTexto(texto: string): Nodo[] {
  try {
    return nodosDe(lee(texto));
  } catch {
    // the operation itself says what is wrong with it
    return [];
  }
}

/** «u = 2, a = 30» as what each letter stands for. */
const datosDe = (escritos = ''): Map<string, Nodo> =>
  new Map(
    escritos.split(ENTRE_DATOS).flatMap((dato) => {
      const [nombre = '', cuanto = ''] = dato.split('=');
      return nodosDeTexto(cuanto)
        .slice(0, 1)
        .map((n) => [nombresDeFormula(nombre.trim()), n] as const);
    }),
  );

/** «sen 30», and «cos a» with the datum a = 30, were counted in radians: said as plots and tables do. */
export function avisoDeAngulos(
  { graph, id }: { graph: GrafoHoja; id: string },
  campos: readonly CampoOperacion[],
  escritos: Readonly<Record<string, string>>,
): string | undefined {
  const datos = datosDe(escritos.valores);
  const conDatos = (n: Nodo): Nodo => (n.type === 'id' && datos.get(n.name)) || conHijos(n, conDatos);
  return (
    campos
      // phasors have their angles in degrees
      .filter((c) => c.tipo === 'expresion' || c.nombre === 'ecuaciones')
      .flatMap((c) => (escritos[c.nombre] ?? '').split('\n').flatMap(nodosDeTexto))
      .map(conDatos)
      .map((n) => avisoDeRadianes(n, [...nombresLibres(n).letras], id, graph))
      .find(Boolean)
  );
}
