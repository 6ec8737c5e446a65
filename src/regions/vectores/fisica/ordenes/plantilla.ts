import { nombreUnico } from '../../../../core/grafo/nombres';
import { isUnit } from '../../../../core/unidades/registro';
import type { P2 } from '../../../../kits/plano/tipos';
import { ensancha } from '../../../../kits/plano/vista';
import { equilibrio } from '../../../../math/fisica/fuerzas/equilibrio';
import { esMontaje, tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import type { Modelo, Vector, Vista } from '../../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import { avisa } from '../../avisa';
import { nuevoVector } from '../../modelo/nuevo';
import { creceA } from '../../ordenes/crece';
import { deVentana, ventanaDe } from '../../plano/vista';
import { EXACTO } from '../../puntero/arrastra';
import type { VectoresRegion } from '../../region';
import { type FuerzaPlantilla, PLANTILLAS, type PlantillaDeFisica } from '../plantillas';
import { asegura, encuadra, enfoca } from './enfoca';

/** The name that is asked for, or the next one with its letter: neither the sheet's nor a unit. */
function nombreLibre(pedido: string, tomados: Set<string>): string {
  const vale = (n: string): boolean => !tomados.has(nombreUnico(n)) && !isUnit(n);
  const base = pedido.split('_')[0]!;
  let nombre = pedido;
  for (let k = 1; !vale(nombre); k++) nombre = `${base}_${k}`;
  tomados.add(nombreUnico(nombre));
  return nombre;
}

/** When its unknowns have no single answer. */
const POR_DEFECTO = 50;

/** The text of each force; those that are looked for start solved. */
function valores(fuerzas: readonly FuerzaPlantilla[]): string[] {
  const comps = ({ valor = '' }: FuerzaPlantilla): P2 => {
    const l = T.interpreta(valor, { dim: 2 });
    return l.ok ? [l.comps[0]!, l.comps[1]!] : [0, 0];
  };
  const r = fuerzas.some((f) => f.incognita)
    ? equilibrio(
        fuerzas.map((f) =>
          f.incognita ? { nombre: f.nombre, incognita: 'modulo', dir: f.dir } : { nombre: f.nombre, comps: comps(f) },
        ),
      )
    : null;
  const hallados = r?.ok && r.estado === 'unica' ? r.incognitas : [];
  return fuerzas.map((f, i) => {
    const modulo = hallados.find((x) => x.fuerza === i)?.valor ?? POR_DEFECTO;
    return f.incognita ? T.textoPolar(modulo, f.dir ?? 0, 'N', EXACTO) : (f.valor ?? '');
  });
}

function vectoresDe(r: VectoresRegion, fuerzas: readonly FuerzaPlantilla[]): Vector[] {
  const tomados = new Set(Object.keys(r.nombresOcupados()).map(nombreUnico));
  const textos = valores(fuerzas);
  const m: Pick<Modelo, 'vectores'> = { vectores: [] };
  for (const [i, { nombre, desde = [0, 0], color }] of fuerzas.entries()) {
    m.vectores.push(nuevoVector(m, { nombre: nombreLibre(nombre, tomados), valor: textos[i], desde, color }));
  }
  return m.vectores;
}

const mayor = (a: number, b: number | undefined): number => Math.max(a, b ?? a);
const menor = (a: number, b: number | undefined): number => Math.min(a, b ?? a);

/** A view that shows the scene and, drawn as long as the axes say, the forces. */
function vistaDe(r: VectoresRegion, p: PlantillaDeFisica, vectores: readonly Vector[]): Vista {
  const vista: Vista = { ...r.modelo.vista, unidadEje: '', ...p.vista, iguales: true };
  if (tipoDe(p) !== 'equilibrio' && tipoDe(p) !== 'relativa') return vista;
  const caja = T.encuadre(
    vectores.flatMap((v) => {
      const l = T.interpreta(v.valor, { dim: 2 });
      return l.ok ? [{ desde: v.desde, comps: l.comps }] : [];
    }),
  );
  return {
    ...vista,
    xmin: menor(vista.xmin, caja.xmin),
    xmax: mayor(vista.xmax, caja.xmax),
    ymin: menor(vista.ymin, caja.ymin),
    ymax: mayor(vista.ymax, caja.ymax),
  };
}

const ALTO_MONTAJE = 400;

/** Two blocks, their planes and their forces need a taller drawing than vectors. */
function haceSitio(r: VectoresRegion & { h?: number | null }): void {
  const falta = ALTO_MONTAJE - (r._lienzo?.clientHeight ?? ALTO_MONTAJE);
  if (falta > 0) creceA(r, r.bounds().h + falta);
}

const PISTAS = {
  rozamiento: 'La normal y el rozamiento se CALCULAN (no son datos).',
  cadena: 'Las normales, los rozamientos y la tensión se CALCULAN; el veredicto dice si se mueve.',
  momento: 'Arrastre el pivote.',
  relativa: '',
  equilibrio: 'Las incógnitas llevan «?»; «Física › Equilibrar» las vuelve a resolver.',
};

/** Begins the region again as a problem of mechanics, in one step. */
export function aplicaPlantilla(r: VectoresRegion, id: string): boolean {
  const p = PLANTILLAS.find((x) => x.plantilla === id);
  if (!p) return false;
  const vectores = vectoresDe(r, p.fuerzas);
  const incognitas = vectores.flatMap((v, i) => (p.fuerzas[i]!.incognita ? [v.id] : []));
  const etiqueta = `Plantilla de física «${p.nombre}»`;
  const vista = vistaDe(r, p, vectores);
  const M = r._mapa();
  r.elige(null);
  r.doc.history.batch(etiqueta, () => {
    const cambio: Partial<Modelo> = {
      ...{ modo: '2d', vectores, operaciones: [] },
      vista: { ...vista, ...(M && deVentana(ensancha(ventanaDe(vista), M.caja))) },
      fisica: {
        ...{ plantilla: p.plantilla, vista: 'escena', iman: true },
        ...structuredClone(p.fisica),
        ...(incognitas.length && { incognitas }),
      },
    };
    if (esMontaje(p)) haceSitio(r);
    r.cambiaModelo(cambio, etiqueta);
    enfoca(r);
  });
  // once the table below has made room for them
  void r.pintada().then(() => {
    if (r.plano && !encuadra(r)) asegura(r);
  });
  const pista = PISTAS[tipoDe(p)];
  const nombres = vectores.map((v) => v.nombre).join(', ');
  avisa(
    `«${p.nombre}»: ${nombres} ${vectores.length > 1 ? 'quedan definidas' : 'queda definido'} en la hoja. ${pista && `${pista} `}(Ctrl+Z la quita.)`,
    'ok',
    6500,
  );
  return true;
}
