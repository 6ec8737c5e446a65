import { lista } from '../../../../core/comun/texto';
import type { P2 } from '../../../../kits/plano/tipos';
import { equilibrio, type ResultadoEquilibrio } from '../../../../math/fisica/fuerzas/equilibrio';
import { momento, momentos } from '../../../../math/fisica/fuerzas/momento';
import { angulo, coma, dirDe, visible } from '../../../../math/fisica/fuerzas/numeros';
import { tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import { anguloEscrito } from '../../../../math/vectores/tarjeta/forma';
import { avisa } from '../../avisa';
import { textoDe } from '../../lecturas';
import { EXACTO } from '../../puntero/arrastra';
import type { VectoresRegion } from '../../region';
import { type Cuadro, cuadroDe } from '../cuadro';
import { conU, type Fuerza, largoDe } from '../fuerzas';
import { aplicadas } from '../veredictos';
import { asegura } from './enfoca';

const YA_CALCULADO = {
  rozamiento: 'En el plano la normal y el rozamiento ya se calculan solos (el veredicto dice si se queda o resbala).',
  relativa: 'En el bote no hay equilibrio que buscar: la resultante es la suma.',
  cadena:
    'En la cadena de bloques las normales, los rozamientos y la tensión ya se calculan solos; el veredicto dice si se queda o se mueve.',
};

/** Why the value of a force is not the region's to change. */
function atada({ leidos }: Cuadro, { v }: Fuerza): string {
  const leido = leidos.find((l) => l.v.id === v.id)?.r;
  if (v.deHoja) return `${v.nombre} lo define la hoja («${textoDe(v)}»): cambie allí su valor.`;
  return leido?.ok && leido.deHoja
    ? `${v.nombre} depende de la hoja («${v.valor}»): «Equilibrar» borraría esa fórmula. Mueva las variables que usa, o escriba sus componentes en la tarjeta.`
    : '';
}

/** What is smaller than this part of the other forces is the rounding of a 0. */
const RUIDO = 1e-12;

const unidadDe = ({ leidos }: Cuadro, id: string): string => {
  const r = leidos.find((l) => l.v.id === id)?.r;
  return r?.ok ? r.unidad : '';
};

/** Where a force points, in degrees. One of length 0 still tells it when it is written with its angle. */
const haciaDe = ({ v, comps }: Fuerza): number | undefined => angulo(comps) ?? anguloEscrito(v.valor);

/** Rewrites forces with new components, each in its own form and unit, as one step. */
function pon(r: VectoresRegion, q: Cuadro, nuevas: ReadonlyMap<string, P2>, etiqueta: string): void {
  const vectores = r.modelo.vectores.map((v) => {
    const [comps, antes] = [nuevas.get(v.id), q.lista.find((x) => x.v.id === v.id)];
    if (!comps || !antes) return v;
    const unidad = unidadDe(q, v.id);
    const hacia = haciaDe(antes);
    // components of nothing would say no more where the force was looked for
    const valor =
      largoDe(comps) === 0 && hacia !== undefined
        ? T.textoPolar(0, hacia, unidad)
        : T.reescribe(
            v.valor,
            comps.map((c) => c / antes.f),
            unidad,
            EXACTO,
          );
    return { ...v, valor };
  });
  r.cambiaModelo({ vectores }, etiqueta);
  asegura(r);
}

/** Balances a bar with the chosen force: its modulus changes until Σ M = 0. */
function giro(r: VectoresRegion, q: Cuadro): { k: number } | null {
  const elegida = q.lista.find((x) => x.v.id === r.selId && x.v.desde);
  if (!elegida) {
    avisa(
      'Elija la fuerza que quiere ajustar (un clic sobre ella) y vuelva a pulsar «Equilibrar»: se cambia su módulo hasta que ΣM = 0.',
      'info',
    );
    return null;
  }
  const { v, comps } = elegida;
  const porque = atada(q, elegida);
  if (porque) {
    avisa(porque);
    return null;
  }
  const pivote = q.fisica.pivote ?? [0, 0];
  const otras = momentos(aplicadas({ ...q, lista: q.lista.filter((x) => x !== elegida) }), pivote);
  const suya = momento(v.desde!.slice(0, 2), comps, pivote);
  if (!suya.ok || suya.dim === 3 || suya.alineado) {
    avisa(`${v.nombre} pasa por el pivote: no hace girar, así que cambiar su módulo no equilibra nada.`);
    return null;
  }
  const k = 0 - (otras.ok ? otras.total : 0) / suya.M;
  if (!(k > 0)) {
    avisa(`Para equilibrar, ${v.nombre} tendría que apuntar al revés (k = ${coma(k)}): gírela y vuelva a intentarlo.`);
    return null;
  }
  pon(r, q, new Map([[v.id, [comps[0] * k, comps[1] * k]]]), `Equilibrar el giro con ${v.nombre}`);
  return { k };
}

function fuerzas(r: VectoresRegion, q: Cuadro): ResultadoEquilibrio | null {
  const marcadas = new Set(q.fisica.incognitas);
  const incognitas = q.lista.filter((x) => marcadas.has(x.v.id));
  if (!incognitas.length) {
    avisa(
      'Marque como incógnita las fuerzas cuyo módulo no conoce (elíjala y «Física › Marcar incógnita»): su dirección la da el dibujo.',
      'info',
      7000,
    );
    return null;
  }
  const ilegible = q.leidos.find((l) => !l.comps && !l.v.oculto);
  const porque = ilegible
    ? `${ilegible.v.nombre || 'Un vector'} no tiene un valor que se entienda.`
    : incognitas.map((x) => atada(q, x)).find(Boolean);
  if (porque) {
    avisa(porque);
    return null;
  }
  const res = equilibrio(
    q.lista.map((x) => {
      const { nombre, id } = x.v;
      return marcadas.has(id) ? { nombre, incognita: 'modulo', dir: haciaDe(x) } : { nombre, comps: x.comps };
    }),
  );
  if (!res.ok) {
    avisa(res.error);
    return res;
  }
  if (res.estado !== 'unica') {
    avisa(`${res.estado === 'incompatible' ? 'Sin solución' : 'Hiperestático'}: ${res.porque}`, 'warn', 9000);
    return res;
  }
  const mayor = Math.max(...q.lista.map(({ comps }) => largoDe(comps)));
  const nuevas = new Map(
    res.incognitas.map(({ fuerza, valor }): [string, P2] => {
      const x = q.lista[fuerza]!;
      const [ux, uy] = dirDe(haciaDe(x)!);
      const largo = Math.abs(valor) > RUIDO * mayor ? valor : 0;
      return [x.v.id, [ux * largo, uy * largo]];
    }),
  );
  const nombres = res.incognitas.map((x) => x.nombre);
  pon(r, q, nuevas, `Equilibrar: ${nombres.join(', ')}`);
  for (const aviso of res.avisos.slice(0, 2)) avisa(aviso);
  if (!res.avisos.length) {
    const hallado = res.incognitas.map(({ fuerza, nombre, valor }) => {
      const { v, f } = q.lista[fuerza]!;
      return `${nombre} = ${conU(visible(valor / f), unidadDe(q, v.id))}`;
    });
    avisa(`Equilibrio: ${lista(hallado)}. (Ctrl+Z lo deshace.)`, 'ok');
  }
  return res;
}

/** Finds the unknown moduli that hold the body at rest, and writes them into the drawing. */
export function equilibra(r: VectoresRegion): ResultadoEquilibrio | { k: number } | null {
  const q = cuadroDe(r);
  if (!q) return null;
  const tipo = tipoDe(q.fisica);
  if (tipo === 'momento') return giro(r, q);
  if (tipo === 'equilibrio') return fuerzas(r, q);
  avisa(YA_CALCULADO[tipo], 'info');
  return null;
}
