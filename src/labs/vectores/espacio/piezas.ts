import type { De, ObjetoEscena, P3, Pts3 } from '../../../kits/escena3d/tipos';
import { modulo, normaliza, por, resta, suma } from '../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../math/vectores/3d';

type Resto<O> = Omit<Partial<O>, 'tipo' | 'id' | 'color'>;

const GRUPO_CUERPO = 'paralelepípedo';

export const vec3 = (
  id: string,
  de: P3,
  a: P3,
  color: string,
  nombre = '',
  o: Resto<ObjetoEscena & De<'vector'>> = {},
): ObjetoEscena => ({ id, tipo: 'vector', de, a, color, grosor: 2.8, ...(nombre && { nombre }), ...o });

export const lin3 = (
  id: string,
  pts: Pts3,
  color: string,
  o: Resto<ObjetoEscena & De<'linea'>> = {},
): ObjetoEscena => ({ id, tipo: 'linea', pts, color, grosor: 1.3, estilo: 'dot', ...o });

export const cara3 = (
  id: string,
  pts: P3[],
  color: string,
  o: Resto<ObjetoEscena & De<'poligono'>> = {},
): ObjetoEscena => ({ id, tipo: 'poligono', pts, color, opacidad: 0.2, ...o });

/** The angle at `centro` between two points. `rotulo` stands on it, `etiqueta` in the palette. */
const arc3 = (
  id: string,
  centro: P3,
  de: P3,
  a: P3,
  color: string,
  o: { nombre?: string; radio?: number; etiqueta?: string } = {},
): ObjetoEscena => ({ id, tipo: 'arco', centro, de, a, color, encuadrar: false, ...o });

const txt3 = (id: string, p: P3, txt: string, color: string, o: Resto<De<'texto'>> = {}): ObjetoEscena => ({
  ...{ id, tipo: 'texto', p, txt, color, size: 11.5, encuadrar: false, seleccionable: false },
  ...o,
});

/** How much nearer to the shorter arm its label stands: the diagonal of a sum leans to the longer one. */
const CERCA = 0.72;

/** An angle whose label gives way to what lies half way between its arms. Without an arm there is none. */
export function arcoRotulado(
  id: string,
  c: P3,
  pa: P3,
  pb: P3,
  color: string,
  txt: string,
  { radio, etiqueta = '' }: { radio?: number; etiqueta?: string } = {},
): ObjetoEscena[] {
  const [va, vb] = [resta(pa, c), resta(pb, c)];
  const [la, lb] = [modulo(va), modulo(vb)];
  if (!(la > 0 && lb > 0)) return [];
  // tiny vectors have a direction too
  const [a, b] = [por(va, 1 / la), por(vb, 1 / lb)];
  const r = radio ?? 0.5 * Math.min(la, lb);
  const arco = arc3(id, c, pa, pb, color, { nombre: '', radio: r, ...(etiqueta && { etiqueta }) });
  const ka = la <= lb ? CERCA : 1 - CERCA;
  const hacia = normaliza(suma(por(a, ka), por(b, 1 - ka)));
  if (!txt || modulo(hacia) < 0.5) return [arco];
  return [arco, txt3(`${id}rot`, suma(c, por(hacia, 1.5 * r)), txt, color, { dy: 13 })];
}

const aristas = (lista: readonly (readonly [P3, P3])[]): Pts3 => lista.flatMap(([p, q]) => [p, q, null]);

const ORIGEN: P3 = [0, 0, 0];

/** The edges of the box whose diagonal is v, in one line with breaks. */
export const aristasCaja = (v: P3): Pts3 =>
  aristas(Vectores3D.caja(ORIGEN, v).aristas.map(({ de, a }): [P3, P3] => [de, a]));

/** The solid of three vectors. Its name is written at the far corner, which no other label needs. */
export function paralelepipedo(A: P3, B: P3, C: P3, colorCaras: string, colorAristas: string): ObjetoEscena[] {
  const cuerpo = Vectores3D.paralelepipedo(ORIGEN, A, B, C);
  const suyo = { encuadrar: false, grupo: GRUPO_CUERPO } as const;
  return [
    // they are framed: the far corner lies well beyond the three vectors
    lin3('aristas', aristas(cuerpo.aristas), colorAristas, {
      grupo: GRUPO_CUERPO,
      estilo: 'solid',
      grosor: 1.1,
      nombre: GRUPO_CUERPO,
    }),
    ...cuerpo.caras.map((cara, i) => cara3(`cara${i}`, cara, colorCaras, { ...suyo, opacidad: 0.11, borde: false })),
  ];
}
