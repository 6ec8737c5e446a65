import { modulo, por, resta, suma } from '../../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../../math/vectores/3d';
import { R3 } from '../../../../math/vectores/base/aritmetica';
import { rotulo } from '../../../../math/vectores/resultados/geometria';
import type { ResultadoBueno } from '../../../../math/vectores/resultados/tipos';
import { fmt } from '../../../../math/vectores/tabla/escribe';
import { conUnidad } from '../../../../math/vectores/tarjeta/polar';
import type { P3 } from '../tipos';
import { conAlfa, GROSOR_OP, TINTA } from './colores';
import type { Obra } from './objetos';

const llano = (nombre: string): string => nombre.replace(/[_{}]/g, '');

/** The fingers that go from one vector to the other. */
function mano(o: Obra, id: string, O: P3, { A, B, nA, nB }: NonNullable<Obra['pareja']>): void {
  const f = o.mano.get(id);
  if (f === undefined) return;
  const h = Vectores3D.manoDerecha(O, A, B, 0.45 * Math.min(modulo(A), modulo(B)), f);
  if (!h.ok) {
    o.avisos.push(h.motivo);
    return;
  }
  const { pts } = h;
  const color = TINTA.mano;
  o.objs.push({ tipo: 'linea', id: `o:${id}:mano`, pts, color, grosor: 2.6, encuadrar: false });
  o.textos.push({ tipo: 'punta', de: pts.at(-2)!, a: pts.at(-1)!, color, chica: true });
  o.textos.push({ tipo: 'giro', p: pts[Math.floor(pts.length / 2)]!, clave: `o:${id}:giro`, nA, nB, color });
}

/** The parallelogram of two vectors, and their product rising from its corner. */
export function cruz(o: Obra, res: ResultadoBueno<'cruz'>): void {
  const { id, datos, unidad, geometria, vectores } = res;
  const area = geometria.find((g) => g.t === 'poligono');
  const op = o.r._vigente().operaciones.find((x) => x.id === id);
  if (area?.t !== 'poligono' || area.pts.length < 4 || !op) return;
  const [O, P, , Q] = area.pts.map(R3) as [P3, P3, P3, P3];
  const [A, B] = [resta(P, O), resta(Q, O)];
  const [nA = '', nB = ''] = vectores.map((v) => v.nombre);
  const color = op.color || TINTA.operacion;
  const centro = suma(O, por(suma(A, B), 0.5));
  const malla = Vectores3D.paralelogramoMalla(O, A, B, 5);
  o.objs.push({ tipo: 'superficie', id: `o:${id}:area`, malla, color, opacidad: 0.2, alambre: false });
  for (const [k, g] of geometria.entries()) {
    if (g.t !== 'segmento') continue;
    const pts = [R3(g.de), R3(g.a)];
    const raya = { color: conAlfa(g.color ?? TINTA.auxiliar, 0.5), grosor: 1, estilo: 'dash' } as const;
    o.objs.push({ tipo: 'linea', id: `o:${id}:l${k}`, pts, ...raya });
  }
  o.pareja = { A, B, nA, nB };
  const c = R3(datos.comps);
  if (['perpendiculares', 'oblicuos'].includes(Vectores3D.relacion(A, B).tipo)) {
    flechaCruz(o, res, { O, A, B, c, nA, nB, color, nombre: op.nombre ?? '' });
  } else {
    const texto = 'A×B = 0: son paralelos (no hay área)';
    o.textos.push({ tipo: 'texto', p: centro, clave: `o:${id}:cruz`, texto, color: TINTA.operacion });
  }
  const [uA, uB] = vectores.map((v) => v.unidad);
  const esMomento = !!uA && !!uB && uA !== uB;
  const que = esMomento ? `|${llano(op.nombre || 'M')}|` : 'área';
  const texto = `${que} = ${conUnidad(fmt(datos.area), unidad)}`;
  o.textos.push({ tipo: 'texto', p: centro, clave: `o:${id}:area`, texto, color: TINTA.area });
  mano(o, id, O, o.pareja);
}

interface Producto {
  O: P3;
  A: P3;
  B: P3;
  c: P3;
  nA: string;
  nB: string;
  color: string;
  nombre: string;
}

function flechaCruz(o: Obra, { id, unidad, vectores }: ResultadoBueno<'cruz'>, p: Producto): void {
  const { O, nA, nB, color, nombre } = p;
  const unidadesVectores = vectores.map((v) => v.unidad);
  const e = Vectores3D.escalaCruz(p.A, p.B, p.c, { unidad, unidadesVectores });
  const a = suma(O, por(p.c, e.factor));
  const clave = `o:${id}:cruz`;
  o.objs.push({ tipo: 'vector', id: clave, de: O, a, color, grosor: GROSOR_OP.resultante, fino: true });
  if (nombre) o.textos.push({ tipo: 'rotulo', de: O, a, clave, rotulo: rotulo(nombre), color });
  else o.textos.push({ tipo: 'producto', de: O, a, clave, nA, nB, color, extra: e.etiqueta });
  if (nombre && e.etiqueta) o.textos.push({ tipo: 'texto', p: a, clave: `o:${id}:escala`, texto: e.etiqueta, color });
  if (e.aviso) o.avisos.push(e.aviso);
}

/** The solid of three vectors; of coplanar ones, their plane. */
export function mixto(o: Obra, { id, vectores, datos, unidad }: ResultadoBueno<'mixto'>): void {
  const tres = vectores.flatMap((v) => o.geo.find((g) => g.id === v.id) ?? []);
  if (tres.length !== 3) return;
  const [a, b, c] = tres.map((g) => g.comps) as [P3, P3, P3];
  const O = tres[0]!.cola;
  const { caras, aristas, coplanares, signo } = Vectores3D.paralelepipedo(O, a, b, c);
  const centro = suma(O, por(suma(a, suma(b, c)), 0.5));
  const nota = { tipo: 'texto', p: centro, clave: `o:${id}:vol`, fuerte: true } as const;
  if (coplanares) {
    const pts = [O, suma(O, a), suma(O, suma(a, b)), suma(O, b)];
    o.objs.push({ tipo: 'poligono', id: `o:${id}:plano`, pts, color: TINTA.auxiliar, opacidad: 0.12, borde: false });
    const [A, B, C] = tres.map((g) => llano(g.v.nombre));
    o.textos.push({ ...nota, texto: `coplanares: ${A}·(${B}×${C}) = 0`, color: TINTA.nota });
    return;
  }
  const color = signo > 0 ? TINTA.operacion : TINTA.negativo;
  for (const [k, [p, q, , s]] of caras.entries()) {
    // In pieces, or a vector inside would always stand before the front face.
    const malla = Vectores3D.paralelogramoMalla(p!, resta(q!, p!), resta(s!, p!), 3);
    o.objs.push({ tipo: 'superficie', id: `o:${id}:cara${k}`, malla, color, opacidad: 0.13, alambre: false });
  }
  for (const [k, pts] of aristas.entries()) {
    o.objs.push({ tipo: 'linea', id: `o:${id}:arista${k}`, pts, color: conAlfa(color, 0.7), grosor: 1 });
  }
  const cuanto = conUnidad(fmt(datos.volumen), unidad);
  const terna = signo > 0 ? '(dextrógira)' : '(levógira)';
  o.textos.push({ ...nota, texto: `V = ${signo > 0 ? '+' : '−'}${cuanto} ${terna}`, color });
}
