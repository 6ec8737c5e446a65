import type { Region } from '../../../core/documento/tipos';
import { nameToLatex } from '../../../core/escritura';
import { motivoDe } from '../../../kits/comun';
import { TORV } from '../../../torv';
import { estropeaDebajo } from '../lecturas/debajo';
import { tieneDosLecturas } from '../lecturas/escrituras/escrituras';
import { conTerminos, terminoDeFuncion } from '../lecturas/escrituras/sucesion';
import { lecturaEn } from '../lecturas/lectura';
import type { Otra, Sucesion } from '../lecturas/lecturas';
import { comoLetras, conMarca } from '../lecturas/letras/prima';
import type { Tomada } from '../lecturas/probable';
import type { MathRegion } from '../region';
import type { Vista } from '../vista';
import { nombreAsignado, nombreCalculable, nombreConTodoDado } from './asigna';
import { comoDefinicion, valorMostrado } from './como-definicion';
import { DOS_IGUALES } from './forma';
import { porSuLey } from './por-su-ley';
import { datoDe, letraConValor } from './pregunta';
import { ecuacion, valorAqui } from './sitio';

/** Height of a row of formulas, and how near two of them share a place. */
const FILA = 34;
const CERCA_Y = 30;
const CERCA_X = 220;
const INTENTOS = 12;

const ocupada = (r: Region, y: number): boolean =>
  [...r.doc.regions.values()].some((o) => o !== r && Math.abs(o.y - y) < CERCA_Y && Math.abs(o.x - r.x) < CERCA_X);

/** A free row above the formula, or null when there is none from which it would see the definition. */
function filaLibre(r: Region, intentos: number): number | null {
  let y = r.y - FILA;
  for (let i = 0; i < intentos && y >= 0; i++, y -= FILA) if (!ocupada(r, y)) return y;
  return null;
}

const nombreAsignable = (r: MathRegion): string | null =>
  nombreCalculable(r._symbolic) ?? nombreConTodoDado(r)?.nombre ?? nombreAsignado(r.latex, r);

/** «m = 5 kg» as the definition that it was meant to be; null for any other formula. */
function definida(r: MathRegion): string | null {
  const calculable = nombreCalculable(r._symbolic) ?? nombreConTodoDado(r)?.nombre;
  // y = 2x + 1 is a line, also below a value of x
  const esRecta = calculable === 'y' && /(?<![a-zA-Z\\])x/.test(r.latex);
  return (calculable && !esRecta) || nombreAsignado(r.latex, r) ? comoDefinicion(r.latex, r, !!calculable) : null;
}

/** The same where nothing further down loses by it. */
function definible(r: MathRegion): string | null {
  const latex = definida(r);
  return latex !== null && estropeaDebajo({ latex }, r) ? null : latex;
}

/** What a result offers without the presses by which a formula further down would lose; another one takes the first place. */
export function sinEstropear(vista: Vista, r: MathRegion): Vista {
  if (!vista.enSuSitio || r.editing) return vista;
  const { cambia, alterna, letras, ...sinBotones } = vista;
  const sana = ({ cambia: c }: NonNullable<Vista['cambia']>): boolean =>
    typeof c === 'string' || !('latex' in c) || !estropeaDebajo(c, r);
  const otras = [letras ?? alterna ?? []].flat().filter(sana);
  const latex = cambia ? null : definida(r);
  const valeLaSuya = cambia ? sana(cambia) : latex === null || !estropeaDebajo({ latex }, r);
  const primera = valeLaSuya ? cambia : otras.shift();
  if (!valeLaSuya && !primera) return { ...sinBotones, define: undefined, enSuSitio: undefined };
  return { ...sinBotones, ...(primera && { cambia: primera }), ...(otras.length > 0 && { letras: otras }) };
}

/** Of a long sheet some are still to come. */
const seCambia = (o: Region): o is MathRegion => o.type === 'math' && !o.locked && !o.pendiente;

const formulas = (r: MathRegion): MathRegion[] => [...r.doc.regions.values()].filter(seCambia);

/**
 * «M = n/V =» below M := 58,5 g/mol and «K = 4s³» below K := 8 answer by themselves, and the letter keeps its value, unless it
 * is the one that the press is about.
 */
function tieneRespuesta(f: MathRegion, pedidas: readonly string[] = []): boolean {
  const { left } = ecuacion(f._st) ?? {};
  const nombre = left?.type === 'id' ? left.name : nombreAsignado(f.latex, f);
  if (nombre === null || valorAqui(nombre, f) === undefined || pedidas.includes(nombre)) return false;
  const s = f._symbolic;
  return DOS_IGUALES.test(f.latex) || !!(s && !s.pending && s.ok);
}

/** Whether other formulas of the sheet were written with «=» for «:=» too, and this is the first of them. */
export function otrasSinDefinir(r: MathRegion): Pick<Vista, 'hayOtras' | 'esPrimera'> {
  // the first that is found answers: each painted formula asks, and a sheet may have thousands
  const hay = (vale: (o: MathRegion) => boolean): boolean => {
    for (const o of r.doc.regions.values())
      if (o !== r && seCambia(o) && vale(o) && !tieneRespuesta(o) && definible(o) !== null) return true;
    return false;
  };
  const hayDelante = hay((o) => o.y < r.y || (o.y === r.y && o.x <= r.x));
  return { hayOtras: hayDelante || hay(() => true), esPrimera: !hayDelante };
}

/** Writes a definition in the likelier reading of its value, and keeps the words that say which it is. */
function define(r: MathRegion, latex: string, etiqueta: string): void {
  const seMostro = valorMostrado(r.latex, r) !== undefined;
  const tomada: Tomada = (!seMostro && TORV.Remedios?.comoSeQuiso(latex, r)) || { latex };
  r.tomada = tomada.aviso ? tomada : null;
  r.commit({ latex: tomada.latex }, etiqueta);
}

/** «F =» below F = m·a, whose data have their values now, is answered by that law. Says whether one was. */
function contesta(r: MathRegion, hechas: Set<MathRegion>): boolean {
  for (const f of formulas(r)) {
    if (hechas.has(f)) continue;
    const nombre = f._st?.type === 'eval' && !f._st.bare && f._st.expr.type === 'id' ? f._st.expr.name : null;
    if (nombre === null || valorAqui(nombre, f) !== undefined) continue;
    const dada = porSuLey(nombre, f);
    if (!dada) continue;
    hechas.add(f);
    escribeOtra(f, dada);
    r.doc.recompute();
    return true;
  }
  return false;
}

/** a₁₀ below «aₙ = 3n − 2», which is a function now. */
function escribeTerminos(r: MathRegion): void {
  for (const f of formulas(r)) {
    const motivo = f.lastResult?.motivo;
    const latex = motivo?.clase === 'sin-valor' ? terminoDeFuncion(f.latex, motivo.nombre, f)?.latex : null;
    if (latex) f.commit({ latex }, 'Escribir como sucesión');
  }
  r.doc.recompute();
}

/** V = L below «V = 24 m³» asks for litres, whatever length the sheet calls L. */
function pideEnOtraUnidad(f: MathRegion): boolean {
  const s = f._st;
  if (s?.type !== 'eval' || !s.unit || s.expr.type !== 'id' || DOS_IGUALES.test(f.latex)) return false;
  return !!TORV.Remedios?.datosSinContar(f)?.nombres.includes(s.expr.name);
}

/** Makes definitions of all formulas like «m = 5 kg», and then of those that have their data now, as one step. */
export function defineTodas(r: MathRegion): void {
  const pedidas = TORV.Remedios?.datosSinContar(r)?.nombres ?? [];
  const resueltas = new Set(formulas(r).filter((f) => tieneRespuesta(f, pedidas)));
  /** Those to which this press gives a value: the V of V = πr²h stays 100 below V = 100. */
  const dadas = new Set<string>();
  const quedaComoLey = (f: MathRegion): boolean => {
    const nombre = nombreConTodoDado(f)?.nombre;
    // d = v·t above «d = 12» is the first to give the d its value
    if (nombre === undefined || !dadas.has(nombre) || valorAqui(nombre, f) === undefined) return false;
    return (letraConValor(f) ?? nombre) !== nombre;
  };
  const una = (): boolean => {
    // read before the first changes: a function that is known makes an equation of the next
    const todas = formulas(r).flatMap((f) => {
      const sigueIgual =
        resueltas.has(f) || pideEnOtraUnidad(f) || quedaComoLey(f) || (f.parseError && tieneDosLecturas(f.latex, f));
      const dado = datoDe(f._st);
      // P·V = n·R·T asks for the value of its n, though it looked for that letter until now
      const latex = sigueIgual ? null : dado !== null && pedidas.includes(dado) ? definida(f) : definible(f);
      return latex === null || latex === f.latex ? [] : [{ f, latex, dado }];
    });
    // P = F·v below «P = 75 kW» may be the law: it waits for that value
    const esperaSuDato = ({ f, dado }: (typeof todas)[number]): boolean =>
      dado === null && todas.some((o) => o.dado !== null && o.dado === nombreAsignable(f) && o.f.y < f.y);
    const nuevas = todas.filter((una) => !esperaSuDato(una));
    for (const { f, latex, dado } of nuevas) {
      if (dado !== null) dadas.add(dado);
      define(f, latex, 'Definir');
    }
    r.doc.recompute();
    return nuevas.length > 0;
  };
  const contestadas = new Set<MathRegion>();
  const { history } = r.doc;
  const antes = history.pila.at(-1);
  history.batch('Dar valor a los datos', () => {
    do while (una());
    while (contesta(r, contestadas));
    escribeTerminos(r);
  });
  if (history.pila.at(-1) === antes)
    TORV.App?.toast('Una fórmula de más arriba pregunta todavía cómo se lee.', { tipo: 'warn' });
  repintaFallidas(r);
}

/** «v =» has still no value, and what it offers may be another thing now. */
function repintaFallidas(r: MathRegion): void {
  for (const f of formulas(r)) if (f.lastResult?.error) f._paint();
}

/** Writes a sequence as a function, here and wherever its terms stand, as one step. */
function escribeSucesion(r: MathRegion, cual: Sucesion): void {
  const { doc } = r;
  doc.history.batch('Escribir como sucesión', () => {
    for (const una of formulas(r)) {
      // its own first term is a number of the sheet
      const [cabeza, ...valor] = una === r ? una.latex.split(/(?=\\coloneq)/) : [una.latex];
      const latex = conTerminos(cabeza!, cual, (n) => doc.graph.esVariable(n)) + valor.join('');
      if (latex !== una.latex) una.commit({ latex }, 'Escribir como sucesión');
    }
  });
}

/** Puts the sign of the degrees where the angles of a formula have their values, as one step. */
function ponGrados(r: MathRegion, etiqueta: string): void {
  const cambios = TORV.Remedios?.comoGrados(r) ?? [];
  if (cambios.length === 0) TORV.App?.toast('Escribe el signo ° detrás de cada ángulo.', { tipo: 'warn' });
  else
    r.doc.history.batch(etiqueta, () => {
      for (const { id, parche } of cambios) r.doc.regions.get(id)?.commit(parche, etiqueta);
    });
}

const sinMarcas = (f: MathRegion): string | null => comoLetras(f, lecturaEn(f.doc));

/** Whoever says that s′ is a letter says so of the whole sheet: one press for the data, the law and what follows. */
function escribeLetras(r: MathRegion, latex: string, etiqueta: string): void {
  const marcadas = new Set(conMarca(r.latex));
  const una = (): boolean => {
    r.doc.recompute();
    for (const f of formulas(r)) {
      const suyas = conMarca(f.latex);
      const otra = suyas.some((l) => marcadas.has(l)) ? sinMarcas(f) : null;
      if (otra === null || otra === f.latex) continue;
      f.commit({ latex: otra }, etiqueta);
      for (const l of suyas) marcadas.add(l);
      return true;
    }
    return false;
  };
  r.doc.history.batch(etiqueta, () => {
    r.commit({ latex }, etiqueta);
    while (una());
  });
}

/** Puts formulas above a region, or above another one that reads them for it. */
export function escribeEncima(r: Region, { encima = [], sobre = r.id }: Pick<Otra, 'encima' | 'sobre'>): void {
  encima.reduceRight((debajo, latex) => ponEncima(debajo, latex, false), r.doc.regions.get(sobre) ?? r);
}

/** The other reading of a formula, here or where its value comes from. */
export function escribeOtra(
  r: MathRegion,
  {
    latex,
    en,
    todas,
    ley,
    grados,
    encima,
    sobre,
    dice,
  }: Pick<Otra, 'latex' | 'en' | 'todas' | 'ley' | 'grados' | 'encima' | 'sobre' | 'dice'>,
  etiqueta = 'Otra lectura',
): void {
  if (grados) {
    ponGrados(r, 'Son grados');
    return;
  }
  if (todas) {
    defineTodas(r);
    return;
  }
  const donde = en === undefined ? r : r.doc.regions.get(en);
  if (!donde) return;
  if (dice) TORV.App?.toast(dice);
  if (encima?.length) {
    r.doc.history.batch(etiqueta, () => {
      escribeEncima(r, { encima, sobre });
      donde.commit({ latex }, etiqueta);
    });
  } else if (donde === r && conMarca(r.latex).length > 0 && sinMarcas(r) === latex) escribeLetras(r, latex, etiqueta);
  else if (ley === undefined) donde.commit({ latex }, etiqueta);
  else define(donde as unknown as MathRegion, latex, etiqueta);
}

/** Writes what a message proposes in place of the formula. */
export function cambia(r: MathRegion, { cambia: como }: NonNullable<Vista['cambia']>): void {
  if (como === 'todas') defineTodas(r);
  else if ('sucesion' in como) escribeSucesion(r, como);
  else escribeOtra(r, como, 'Cambiar la fórmula');
}

/** Gives a name a value: where it stands in «m = 5 kg», else on a new line above. */
export function defineNombre(r: MathRegion, nombre: string): void {
  const calculable = (nombreCalculable(r._symbolic) ?? nombreConTodoDado(r)?.nombre) === nombre;
  if (!calculable && nombreAsignado(r.latex, r) !== nombre) {
    defineEncima(r, nombre);
    return;
  }
  const etiqueta = `Definir «${nombre}»`;
  r.doc.history.batch(etiqueta, () => {
    define(r, comoDefinicion(r.latex, r, calculable), etiqueta);
    r.doc.recompute();
    escribeTerminos(r);
  });
  repintaFallidas(r);
}

/** Adds a formula above another; when all is taken, the rows from there on make room. */
function ponEncima(r: Region, latex: string, focus: boolean): Region {
  const { doc } = r;
  // what is written for this formula counts before whatever stands between them
  const y = filaLibre(r, focus ? INTENTOS : 1) ?? r.y;
  const debajo = y === r.y ? [...doc.regions.values()].filter((o) => o.y >= y) : [];
  for (const o of debajo) doc.move(o.id, o.x, o.y + FILA);
  return doc.add({ type: 'math', x: r.x, y, latex }, { focus });
}

/** Adds "name :=" above the formula, ready to be filled. */
function defineEncima(r: MathRegion, nombre: string): void {
  try {
    r.doc.history.batch(`Definir «${nombre}»`, () => {
      ponEncima(r, `${nameToLatex(nombre)}\\coloneq `, true);
    });
  } catch (error) {
    const motivo = motivoDe(error);
    TORV.App?.toast(`No se pudo crear la definición: ${motivo}`, { tipo: 'bad' });
  }
}
