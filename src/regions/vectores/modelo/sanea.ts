import { corta } from '../../../core/hoja/copia';
import type { Modelo, OperacionVector, Vector } from '../../../math/vectores/base/modelo';
import { saneaCorrimiento, saneaMapa } from '../../../math/vectores/rotulos/sanea';
import { CICLO, colorDe } from './colores';
import { saneaFisica } from './fisica';
import { saneaOperacion } from './operacion';
import { conValor, esObjeto, idOk, medida, punto } from './piezas';
import { saneaCamara, saneaVista } from './vista';

/** Far more than a class draws; thousands would stop the page. */
const MAXIMO = 100;
/** Longer texts are no vectors, and reading them would take its time. */
const LARGO_VALOR = 400;

/** The first free id with a letter: v1, v2… */
export function idNuevo(letra: 'v' | 'o', usados: { has(id: string): boolean }): string {
  let k = 1;
  while (usados.has(`${letra}${k}`)) k++;
  return `${letra}${k}`;
}

const texto = (v: unknown, tope: number): string => (typeof v === 'string' ? corta(v, tope) : '');

function saneaVector(v: Readonly<Record<string, unknown>>, id: string, i: number): Vector {
  const ver = esObjeto(v.ver) ? v.ver : {};
  const desde = punto(v.desde) ?? null;
  const pos = desde ? undefined : punto(v.pos);
  return conValor<Vector>({
    id,
    nombre: texto(v.nombre, 40).trim(),
    valor: texto(v.valor, LARGO_VALOR),
    desde,
    color: colorDe(v.color, CICLO[i % CICLO.length]!),
    ver: conValor({
      rotulo: ver.rotulo !== false,
      valor: ver.valor === true,
      componentes: ver.componentes === true,
      angulo: ver.angulo === true || undefined,
    }),
    deHoja: v.deHoja === true,
    pos: pos?.some(Boolean) ? pos : undefined,
    oculto: v.oculto === true || undefined,
    grosor: medida(v.grosor, 0.5, 12),
    trazo: texto(v.trazo, 20) || undefined,
    etq: saneaCorrimiento(v.etq) ?? undefined,
    rotulos: saneaMapa(v.rotulos) ?? undefined,
  });
}

/** Gives each record of a list an id of its own; one that is free stays. */
function conId(
  lista: unknown,
  letra: 'v' | 'o',
  que: string,
  avisa: (t: string) => void,
): [id: string, o: Readonly<Record<string, unknown>>][] {
  const todos = (Array.isArray(lista) ? lista : []).filter(esObjeto);
  if (todos.length > MAXIMO) avisa(`una región de vectores tenía ${todos.length} ${que} y se admiten ${MAXIMO}`);
  const usados = new Set<string>();
  return todos.slice(0, MAXIMO).map((o) => {
    const id = idOk(o.id) && !usados.has(o.id) ? o.id : idNuevo(letra, usados);
    usados.add(id);
    return [id, o];
  });
}

/** What a region keeps, complete and clean, from any record; always new records, with their keys in one order. */
export function sanea(r: Readonly<Record<string, unknown>>, avisa: (texto: string) => void = () => {}): Modelo {
  const vectores = conId(r.vectores, 'v', 'vectores', avisa).map(([id, v], i) => saneaVector(v, id, i));
  const hay = new Set(vectores.map((v) => v.id));
  const operaciones: OperacionVector[] = [];
  const pedidas = conId(r.operaciones, 'o', 'operaciones', avisa);
  for (const [id, o] of pedidas) {
    const limpia = saneaOperacion(o, id, hay);
    if (limpia) operaciones.push(limpia);
  }
  if (operaciones.length < pedidas.length) {
    avisa('una región de vectores tenía operaciones con vectores que faltan, y se quitaron');
  }
  return {
    modo: r.modo === '3d' ? '3d' : '2d',
    vectores,
    operaciones,
    vista: saneaVista(r.vista),
    ...conValor({ vista3d: saneaCamara(r.vista3d) }),
    fisica: saneaFisica(r.fisica, hay),
    tabla: esObjeto(r.tabla) || typeof r.tabla === 'boolean' ? structuredClone(r.tabla) : null,
  };
}
