import { modulo, normaliza, por, resta, suma } from '../../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../../math/vectores/3d';
import { R3 } from '../../../../math/vectores/base/aritmetica';
import { grados } from '../../../../math/vectores/base/escribe';
import { DE_ANGULO } from '../../../../math/vectores/base/modelo';
import type { PrimitivaOperacion, ResultadoBueno } from '../../../../math/vectores/resultados/tipos';
import { resultadosDe } from '../../pinta/operaciones';
import type { P3 } from '../tipos';
import { conAlfa, GROSOR_OP, TINTA } from './colores';
import type { Obra } from './objetos';
import { cruz, mixto } from './productos';

/** Before the tip of a solid arrow a dashed copy stops: its cone stays whole. */
const CONO = 12;

type De<T extends PrimitivaOperacion['t']> = Extract<PrimitivaOperacion, { t: T }>;

const finita = (...ps: (readonly number[])[]): boolean => ps.every((p) => p.length > 1 && p.every(Number.isFinite));
const esLlena = (g: De<'flecha'>): boolean => !g.trazo && (g.alfa ?? 1) >= 1;

function flecha(o: Obra, id: string, g: De<'flecha'>, llenas: readonly P3[]): void {
  const [de, a] = [R3(g.de), R3(g.a)];
  const color = g.color ?? TINTA.operacion;
  if (esLlena(g)) {
    const grosor = g.papel === 'resultante' ? GROSOR_OP.resultante : GROSOR_OP.otra;
    o.objs.push({ tipo: 'vector', id, de, a, color, grosor, fino: true });
  } else {
    const d = resta(a, de);
    const largo = modulo(d);
    const tapada = largo > 0 && llenas.some((p) => modulo(resta(p, a)) < 1e-6 * largo);
    const corta = tapada ? Math.min(0.3, CONO / Math.max(1, o.largoPx(de, a))) : 0;
    const fin = suma(de, por(d, 1 - corta));
    const raya = { color: conAlfa(color, g.alfa ?? 0.9), grosor: 1.6, estilo: 'dash' } as const;
    o.objs.push({ tipo: 'linea', id, pts: [de, fin], ...raya });
    o.textos.push({ tipo: 'punta', de, a: fin, color, chica: tapada || g.papel === 'trasladado' });
  }
  if (g.rotulo) o.textos.push({ tipo: 'rotulo', de, a, clave: id, rotulo: g.rotulo, color, papel: g.papel });
}

/** A mark of a right angle, as large as it is asked for on the screen. */
function angRecto(o: Obra, id: string, { vertice, u, w, lpx }: De<'angRecto'>): void {
  const v = R3(vertice);
  const [a, b] = [u, w].map((x) => por(normaliza(R3(x)), lpx / o.escala)) as [P3, P3];
  const pts = [suma(v, a), suma(v, suma(a, b)), suma(v, b)];
  o.objs.push({ tipo: 'linea', id, pts, color: TINTA.recto, grosor: 1.2, encuadrar: false });
}

function primitiva(o: Obra, id: string, g: PrimitivaOperacion, llenas: readonly P3[]): void {
  const color = g.color ?? TINTA.operacion;
  const raya = (alfa: number) => ({
    color: conAlfa(g.color ?? TINTA.auxiliar, g.alfa ?? alfa),
    grosor: g.grosor ?? 1.5,
    estilo: g.trazo ? ('dash' as const) : ('solid' as const),
  });
  if (g.t === 'flecha' && finita(g.de, g.a)) flecha(o, id, g, llenas);
  else if (g.t === 'segmento' && finita(g.de, g.a)) {
    const encuadrar = g.papel !== 'rejilla';
    o.objs.push({ tipo: 'linea', id, pts: [R3(g.de), R3(g.a)], encuadrar, ...raya(0.85) });
  } else if (g.t === 'recta' && finita(g.p, g.d)) {
    o.objs.push({ tipo: 'punto', id: `${id}:p`, p: R3(g.p), visible: false, encuadrar: true });
    o.rectas.push({ p: R3(g.p), d: R3(g.d), linea: { tipo: 'linea', id, encuadrar: false, ...raya(0.85) } });
  } else if (g.t === 'poligono' && finita(...g.pts) && g.pts.length > 2) {
    o.objs.push({ tipo: 'poligono', id, pts: g.pts.map(R3), color, opacidad: g.relleno || 0.16, borde: false });
  } else if (g.t === 'angRecto') angRecto(o, id, g);
  else if (g.t === 'punto' && finita(g.p)) {
    o.objs.push({ tipo: 'punto', id, p: R3(g.p), color, radio: 4 });
    const texto = g.rotulo?.texto ?? g.rotulo?.base;
    if (texto) o.textos.push({ tipo: 'texto', p: R3(g.p), clave: id, texto, color });
  } else if (g.t === 'texto' && finita(g.p)) {
    o.textos.push({ tipo: 'texto', p: R3(g.p), clave: id, texto: g.texto, color: g.color ?? TINTA.nota });
  }
}

/** The angle between two vectors, in their own plane. */
function angulo(o: Obra, { id, vectores }: ResultadoBueno): void {
  const [A, B] = vectores.map((v) => o.geo.find((g) => g.id === v.id));
  if (!A || !B || vectores.length !== 2) return;
  const radio = 0.3 * Math.min(modulo(A.comps), modulo(B.comps));
  const a = Vectores3D.arco(A.cola, A.comps, B.comps, radio);
  if (!a.ok) return;
  const { pts, medio } = a;
  o.objs.push({ tipo: 'linea', id: `o:${id}:arco`, pts, color: TINTA.arco, grosor: 2.2, encuadrar: false });
  const texto = `θ = ${grados(a.angulo)}`;
  const clave = `o:${id}:theta`;
  o.textos.push({ tipo: 'angulo', centro: A.cola, medio, arco: pts, clave, texto, color: TINTA.angulo });
}

/** What the operations of the region show. One that fails says so, and the others go on. */
export function operaciones(o: Obra): void {
  for (const res of resultadosDe(o.r)) {
    if (!res.ok) {
      o.errores.push({ id: res.id, error: res.error });
      continue;
    }
    if (res.tipo === 'cruz') cruz(o, res);
    else if (res.tipo === 'mixto') mixto(o, res);
    else {
      const llenas = res.geometria.flatMap((g) => (g.t === 'flecha' && esLlena(g) ? [R3(g.a)] : []));
      for (const [k, g] of res.geometria.entries()) primitiva(o, `o:${res.id}:${k}`, g, llenas);
      if (DE_ANGULO.has(res.tipo)) angulo(o, res);
    }
  }
}
