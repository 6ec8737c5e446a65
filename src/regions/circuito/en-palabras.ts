import { bonito } from '../../math/circuito/comun/palabras';
import { EsquemaCircuito } from '../../math/circuito/solucion';
import { lineas } from './pie';
import { type Nombres, nombrePieza } from './pinta/nombres';
import type { CircuitoRegion } from './region';

/** More parts than this are counted, not told. */
const MUCHAS = 40;

/** A circuit for who cannot see it: each part with the nodes that it joins, and what comes out. */
export function enPalabras(r: CircuitoRegion, puestos: Nombres | null): string {
  const { piezas } = r.modelo;
  if (piezas.length === 0) return 'Circuito vacío';
  const topologia = EsquemaCircuito.topologia(r.modelo);
  const nombres = new Map(puestos?.nodos.map(({ n, nombre }) => [n, nombre]));
  const nodo = (n: number | undefined): string => {
    if (n === undefined) return 'nada';
    const suyo = topologia.nodos.find((x) => x.n === n);
    if (suyo?.tierra) return 'tierra';
    return nombres.get(n) ?? (suyo?.rotulo ? bonito(suyo.rotulo) : `nodo ${n}`);
  };
  const dichas = piezas.slice(0, MUCHAS).map((p) => {
    const entre = topologia.piezas[p.id];
    const valor = p.valor ? ` = ${bonito(p.valor)}` : '';
    return `${nombrePieza(p)}${valor}, de ${nodo(entre?.na)} a ${nodo(entre?.nb)}`;
  });
  if (piezas.length > MUCHAS) dichas.push(`y ${piezas.length - MUCHAS} piezas más`);
  const resultados = lineas(r, puestos).flatMap((l) => (l.tono === 'ok' ? l.texto : []));
  return ['Circuito', ...dichas, ...resultados].join('. ');
}
