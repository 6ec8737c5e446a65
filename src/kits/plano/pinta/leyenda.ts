import { esPapel } from '../../dom';
import { claveDe } from '../../paleta/entradas';
import { anchoDeTexto } from '../pintor/letra';
import type { Estilo, ObjetoPlano, OpcionesPlano } from '../tipos';
import { cajaDe, RENGLON } from '../vista';
import { estiloEn, type Vivo } from '../vivo';
import type { Cuadro } from './cuadro';
import { abrevia } from './letras';
import { conAlfa, pintaMuestra } from './objetos';

const TAM = 11.5;
const AIRE = 8;
const MUESTRA = 18;
const MARGEN = 8;
/** Between two names of a line. */
const HUECO = 16;
/** A legend takes so many lines at most, and this share of a low picture. */
const LINEAS = 3;
const PARTE = 0.3;

interface Fila {
  t: string;
  o: ObjetoPlano | null;
  e: Estilo | null;
}

type Vistos = readonly { o: ObjetoPlano; e: Estilo }[];
type Mide = (t: string) => number;

/** "el punto (arrástralo)": nobody does so on paper, nor in a picture. */
const PARA_LA_MANO = /\s*\(arr[aá]str[^()]*\)/;

/** What has a name, one row for each group. */
function conNombre(objs: Vistos, enPapel: boolean): Fila[] {
  const vistas = new Set<string>();
  const filas: Fila[] = [];
  for (const { o, e } of objs) {
    if (!o.nombre || o.leyenda === false || ('pts' in o && o.pts.length === 0)) continue;
    const clave = claveDe(o);
    if (clave !== null && vistas.has(clave)) continue;
    if (clave !== null) vistas.add(clave);
    filas.push({ t: enPapel ? o.nombre.replace(PARA_LA_MANO, '') : o.nombre, o, e });
  }
  return filas;
}

const yMas = (n: number): Fila => ({ t: `y ${n} más`, o: null, e: null });

/** A point needs less room than a line. */
const muestraDe = (o: ObjetoPlano): number => (o.tipo === 'puntos' ? 9 : MUESTRA);

const anchoDe = ({ t, o }: Fila, mide: Mide): number => mide(t) + (o ? muestraDe(o) + 6 : 0);

/** The names side by side, in as many lines as fit; the others are counted at the end. `primera`: the room in the first line. */
function enRenglones(filas: readonly Fila[], ancho: number, primera: number, lineas: number, mide: Mide): Fila[][] {
  const renglones: Fila[][] = [[]];
  let queda = primera;
  for (const [i, fila] of filas.entries()) {
    const resto = filas.length - i;
    // in the last line there must be room to say how many are missing
    const reserva = (): number => (renglones.length === lineas && resto > 1 ? HUECO + mide(yMas(resto - 1).t) : 0);
    if (renglones.at(-1)!.length > 0 && anchoDe(fila, mide) > queda - reserva()) {
      if (renglones.length === lineas) {
        renglones.at(-1)!.push(yMas(resto));
        return renglones;
      }
      renglones.push([]);
      queda = ancho;
    }
    const entera = { ...fila, t: abrevia(fila.t, queda - reserva() - anchoDe({ ...fila, t: '' }, mide), mide) };
    renglones.at(-1)!.push(entera);
    queda -= anchoDe(entera, mide) + HUECO;
  }
  return renglones;
}

interface Hoja {
  W: number;
  H: number;
  op: OpcionesPlano;
  /** What the host's buttons take of the first line. */
  botonera?: number;
  /** False: a picture, or paper. */
  enPantalla: boolean;
}

/** The lines that the legend takes above the drawing; none where a corner was asked for it. */
function renglones(objs: Vistos, { W, H, op, botonera = 0, enPantalla }: Hoja, mide: Mide): Fila[][] {
  if (!op.leyenda || op.leyendaEn) return [];
  const filas = conNombre(objs, !enPantalla || esPapel());
  const { x0, x1 } = cajaDe(W, H, op.reglas);
  const caben = Math.min(LINEAS, Math.max(1, Math.floor((PARTE * H) / RENGLON)));
  return filas.length ? enRenglones(filas, x1 - x0, x1 - x0 - botonera, caben, mide) : [];
}

/** How many lines stand above the drawing in a picture of this size. */
export function lineasDeLeyenda(p: Vivo, hoja: Hoja): number {
  if (!hoja.op.leyenda || hoja.op.leyendaEn) return 0;
  const vistos = p.objs.map((o) => ({ o, e: estiloEn(p, o) })).filter(({ e }) => e.visible);
  return renglones(vistos, hoja, (t) => anchoDeTexto(p.ctx, t, TAM, false, true)).length;
}

function pintaArriba(c: Cuadro, mide: Mide): void {
  renglones(c.objs, c, mide).forEach((filas, i) => {
    const medio = 5 + RENGLON * (i + 0.5);
    let x = c.caja.x0 + 1;
    for (const fila of filas) {
      const { t, o, e } = fila;
      if (o && e) pintaMuestra(c, o, e, x, medio, muestraDe(o));
      c.p.text(o ? x + muestraDe(o) + 6 : x, medio, t, { size: TAM, color: c.tema.texto, sub: true });
      x += anchoDe(fila, mide) + HUECO;
    }
  });
}

function pintaEnEsquina(c: Cuadro, en: string, mide: Mide): void {
  const { caja, op, tema, p } = c;
  const baja = op.leyendaBaja || 0;
  const alto = caja.y1 - caja.y0 - 2 * MARGEN - baja;
  const caben = Math.max(1, Math.floor((alto - AIRE) / RENGLON));
  const todas = conNombre(c.objs, !c.enPantalla || esPapel());
  const filas = todas.length <= caben ? todas : [...todas.slice(0, caben - 1), yMas(todas.length - caben + 1)];
  if (!filas.length) return;
  const maximo = Math.max(60, (caja.x1 - caja.x0) * 0.6 - MUESTRA - 3 * AIRE);
  const textos = filas.map(({ t }) => abrevia(t, maximo, mide));
  const w = Math.max(...textos.map(mide)) + MUESTRA + 3 * AIRE;
  const h = filas.length * RENGLON + AIRE;
  const x = en.endsWith('izquierda') ? caja.x0 + MARGEN : caja.x1 - MARGEN - w;
  const y = en.startsWith('abajo') ? caja.y1 - MARGEN - h : caja.y0 + MARGEN + baja;
  p.rect(x, y, w, h, { fill: conAlfa(tema.papel, 0.9), stroke: tema.mayor });
  filas.forEach(({ o, e }, i) => {
    const medio = y + AIRE / 2 + RENGLON * (i + 0.5);
    if (o && e) pintaMuestra(c, o, e, x + AIRE, medio, MUESTRA);
    p.text(x + 2 * AIRE + MUESTRA, medio, textos[i]!, { size: TAM, color: tema.texto, sub: true });
  });
  c.ocupado.push({ x0: x, y0: y, x1: x + w, y1: y + h });
}

/** The names of what is drawn: above the drawing, where they cover nothing, or in the corner that was asked for. */
export function pintaLeyenda(c: Cuadro): void {
  if (!c.op.leyenda) return;
  const mide: Mide = (t) => c.mide(t, TAM, false, true);
  if (c.op.leyendaEn) pintaEnEsquina(c, c.op.leyendaEn, mide);
  else pintaArriba(c, mide);
}
