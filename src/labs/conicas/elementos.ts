/*
 * Draws a conic from its measures, its place and its turn. The typed elements become six
 * coefficients, these are analysed afresh, and the result is compared with what was typed before
 * anything is drawn. Equation, chips, steps and drawing thus all speak of the same conic.
 */
import type { P2 } from '../../kits/plano/tipos';
import { type AnalisisConica, Conicas, type Elementos } from '../../math/curvas/conicas';
import type { ResultadoLab } from '../../regions/lab';
import { puntos } from '../comun';
import type { ConicasLab } from '.';
import { dibujaConica } from './dibuja';
import { ficha, general } from './ficha';
import { pasosDesde } from './pasos';
import type { Tinta } from './tinta';
import { vistaConica } from './vista';

/**
 * Reads just the fields that belong to the chosen type: a circle needs no turn, a parabola has p
 * in place of a and b. A blank turn counts as 0.
 */
function lee(lab: ConicasLab): Elementos & { h: number; k: number } {
  const tipo = lab.val('etipo') || 'elipse';
  const donde = { tipo, h: lab.numero('eh'), k: lab.numero('ek') };
  if (tipo === 'circunferencia') return { ...donde, a: lab.numero('ea') };
  const girada = { ...donde, giro: lab.numero('egiro', true) ?? 0, eje: lab.val('eeje') || 'x' } as const;
  if (tipo === 'parabola') return { ...girada, p: lab.numero('ep') };
  const [a, b] = [lab.numero('ea'), lab.numero('eb')];
  // Equal semi-axes pass, and `compruebaFigura` accepts the circle that comes of them. With a = 3
  // and b = 5 the message appears; an a that is not positive does not get this message.
  if (tipo === 'elipse' && b > a && a > 0) {
    throw new Error(
      'En la elipse a es el semieje MAYOR: b no puede pasar de a. Si quieres el eje mayor vertical, elige «eje principal: vertical».',
    );
  }
  return { ...girada, a, b };
}

/**
 * A measure that was not typed agrees with anything, but one that was typed and is missing from
 * the analysis becomes NaN and fails. Signs are ignored: for 5, both 4.9996 and -4.9996 pass.
 */
const casi = (x: number | undefined, y: number | undefined): boolean =>
  y === undefined || Math.abs(Math.abs(x ?? Number.NaN) - Math.abs(y)) <= 1e-4 * Math.abs(y);

/**
 * Six coefficients hold no figure that is a million times longer than wide, nor one so far away: what they say then is
 * another conic, which nobody asked for.
 */
function compruebaFigura(R: AnalisisConica, { tipo, a, b, p, h = 0, k = 0 }: Elementos): void {
  const talla = Math.min(...[a, b, p].flatMap((v) => (v === undefined ? [] : [Math.abs(v)])));
  // A figure with neither vertex nor centre gets NaN here, which makes the comparison below false
  // and leads to the error.
  const [x, y] = R.vertice ?? R.centro ?? [Number.NaN, Number.NaN];
  // The margin grows with the distance from the origin: for a centre at (300, 400) and a smallest
  // measure of 2, it is 1e-4 · 502 = 0.0502.
  const enSuSitio = Math.hypot(x - h, y - k) <= 1e-4 * (Math.hypot(h, k) + talla);
  const redonda = tipo === 'elipse' && R.tipo === 'circunferencia' && casi(a, b);
  if (enSuSitio && (redonda || (R.tipo === tipo && casi(R.a, a) && casi(R.b, b) && casi(R.p, p)))) return;
  throw new Error(
    'Esas medidas son demasiado distintas entre sí para una sola ecuación: al redondear saldría otra figura. Usa medidas y un centro más parecidos en tamaño.',
  );
}

export function elementos(lab: ConicasLab, T: Tinta): ResultadoLab {
  const dados = lee(lab);
  const lugar: P2 = [dados.h, dados.k];
  const c = Conicas.desdeElementos(dados);
  const R = Conicas.analiza(c);
  compruebaFigura(R, dados);
  const vista = vistaConica(R, { margen: 0.45, abierta: 0.5 });
  // The point (h, k) is the vertex of a parabola and the centre of the other types. Its id `mueve`
  // is what `alArrastrar` looks for to write the new place into the fields.
  const nombre = dados.tipo === 'parabola' ? 'vértice (arrástralo)' : 'centro (arrástralo)';
  return {
    resultados: [general('ecuación general', c), ...ficha(R)],
    pasos: pasosDesde(R, c, lugar),
    objetos: [...dibujaConica(R, vista, T), puntos('mueve', [lugar], T.tinta, { radio: 7, nombre, drag: true })],
    vista,
    iguales: true,
  };
}
