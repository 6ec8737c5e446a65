/*
 * Turns an analysed conic and a window into the objects of the drawing. The curve goes first,
 * then, if the elements are wanted, its axes, asymptotes and directrices cut to the window, and
 * last the centre, vertices and foci. The id prefixes used here appear again in the `RESPUESTAS`
 * of the lab class.
 */
import { type AnalisisConica, Conicas, type Recta } from '../../math/curvas/conicas';
import type { ObjetoPlano, Ventana } from '../../regions/lab';
import { linea, puntos, texto } from '../comun';
import { ANDAMIO, type Tinta } from './tinta';
import { marco } from './vista';

const NOMBRE = 'la cónica';
/** Lines that go on for ever do not count when the drawing is framed. */
const SIN_FIN = { encuadrar: false };

function curva(R: AnalisisConica, vista: Ventana, T: Tinta): ObjetoPlano[] {
  // An ellipse or a circle has a size of its own to frame. The other kinds are sampled as far as
  // the window reaches, so framing by them would be circular.
  const cerrada = R.tipo === 'elipse' || R.tipo === 'circunferencia';
  // A piece of one sample is drawn as a dot, because a line needs two points to be seen.
  return Conicas.muestras(R, vista, 360).map((trozo, i) =>
    trozo.length === 1
      ? puntos(`cur${i}`, trozo, T.curva, { radio: 7, nombre: NOMBRE })
      : linea(`cur${i}`, trozo, T.curva, {
          grosor: 2.6,
          estilo: 'solid',
          nombre: NOMBRE,
          grupo: 'curva',
          leyenda: false,
          encuadrar: cerrada,
        }),
  );
}

/** An analysed conic as it fills a window; without its elements, the curve alone. */
export function dibujaConica(
  R: AnalisisConica,
  vista: Ventana,
  T: Tinta,
  { elementos = true }: { elementos?: boolean } = {},
): ObjetoPlano[] {
  const objetos = curva(R, vista, T);
  if (R.tipo === 'hiperbola' || R.tipo === 'parabola') objetos.push(marco(vista));
  if (!elementos) return objetos;
  const rectas = (id: string, lista: readonly Recta[], color: string, o: Parameters<typeof linea>[3]) =>
    lista.map((r, i) => linea(`${id}${i}`, Conicas.segmentoRecta(r, vista), color, { ...SIN_FIN, ...o }));
  // Two asymptotes share one name and group, and the first alone asks for a place in the legend.
  const enGrupo = (nombre: string, grupo: string, i: number) => ({ nombre, grupo, leyenda: i === 0 });
  objetos.push(
    ...rectas('eje', R.ejes ?? [], T.eje, { grosor: 1.1, estilo: 'dot', ...ANDAMIO }),
    ...rectas('asi', R.asintotas, T.asi, { grosor: 1.4, estilo: 'dash' }).map((o, i) => ({
      ...o,
      ...enGrupo('asíntotas', 'asintotas', i),
    })),
    ...rectas('dir', R.directrices, T.dir, { grosor: 1.6, estilo: 'dashdot' }).map((o, i) => ({
      ...o,
      ...enGrupo('directrices', 'directrices', i),
    })),
  );
  // An equation without real points may still have a centre, which is not marked since there is no
  // figure round it.
  if (R.centro && R.tipo !== 'vacia') {
    objetos.push(
      puntos('cen', [R.centro], T.tinta, { radio: 4, nombre: 'centro', leyenda: false }),
      texto('tcen', R.centro, 'C', T.tinta, { leyenda: false }),
    );
  }
  if (R.vertices.length) objetos.push(puntos('ver', R.vertices, T.vert, { radio: 4.5, nombre: 'vértices' }));
  // The foci of a circle fall on its centre, which is marked already. Two foci are labelled F₁ and
  // F₂, a single one F.
  if (R.focos.length && R.tipo !== 'circunferencia') {
    objetos.push(
      puntos('foc', R.focos, T.foco, { nombre: 'focos' }),
      ...R.focos.map((f, i) =>
        texto(`tf${i}`, f, R.focos.length > 1 ? `F${'₁₂'[i]}` : 'F', T.foco, { leyenda: false }),
      ),
    );
  }
  return objetos;
}
