import type { Region } from '../../../core/documento/tipos';
import { nameToLatex } from '../../../core/escritura';
import { isQuantity } from '../../../core/evaluador/valores';
import type { Resultado } from '../../../core/grafo/tipos';
import { motivoDe } from '../../../kits/comun';
import { sinComaDeMiles } from '../../../math/formulas/lectura-llana';
import { TORV } from '../../../torv';
import { pintaLuego, pintaYa } from '../../base/turno';
import { mismaMedida } from '../lecturas/a-la-vista';
import { conLeySinContar } from '../lecturas/datos/ley-sin-contar';
import { listasJuntas } from '../lecturas/datos/listas-juntas';
import { estropeaDebajo } from '../lecturas/debajo';
import { leyConValor } from '../lecturas/ecuaciones/pasos';
import { esDeSistema } from '../lecturas/ecuaciones/sistema';
import { sinSignoDeMoneda, tieneDosLecturas } from '../lecturas/escrituras/escrituras';
import { sinComasDeMiles } from '../lecturas/escrituras/millones';
import { esMedidaConComa } from '../lecturas/escrituras/signo-decimal';
import { terminoDeFuncion } from '../lecturas/escrituras/sucesion';
import { sinValor } from '../lecturas/fallidas/sin-valor';
import { comoGrados } from '../lecturas/grados';
import { lecturaEn } from '../lecturas/lectura';
import type { Cambio, Otra } from '../lecturas/lecturas';
import { enSuLey } from '../lecturas/letras/constante-en-ley';
import { comoLetras, conMarca, tambienLetras } from '../lecturas/letras/prima';
import { comoSeQuiso, type Tomada } from '../lecturas/probable';
import { dosLecturas } from '../lecturas/unidades/medida';
import type { MathRegion } from '../region';
import { type EstadoFormula, enCorto, notasDe, type Vista } from '../vista';
import { nombreAsignado, nombreCalculable, nombreConTodoDado } from './asigna';
import { comoDefinicion, valorMostrado } from './como-definicion';
import { DOS_IGUALES, FUNCION } from './forma';
import { dadoEnDato, loDado, quienesDan } from './lo-dado';
import { esMedidaDada } from './medida-dada';
import { porSuLey, respondeDebajo } from './por-su-ley';
import { buscaConFisica, datoDe, esperaDatosDebajo, letrasMasViejas, pideValor } from './pregunta';
import { datosSinContar } from './sin-contar';
import { antes, nombrePedido, resultadoAqui, unaVez, valorAqui } from './sitio';

/** Height of a row of formulas, and how near two of them share a place. */
const FILA = 34;
/** As lines that are typed one below the other. */
const ENTRE_LINEAS = 12;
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

/** What a formula gives a value, with «:=» or not; null for any other. */
const queDefine = (r: MathRegion): string | null =>
  nombreAsignado(r.latex, r) ?? nombreCalculable(r._symbolic) ?? nombreConTodoDado(r)?.nombre ?? null;

const esDefinicion = (latex: string): boolean => latex.includes('\\coloneq');

/** What a press leaves there: a definition takes the likelier reading of its value, and keeps the words that say which it is. */
const comoQueda = (latex: string, r: MathRegion): Tomada =>
  esDefinicion(latex) && !esDefinicion(r.latex) && valorMostrado(r.latex, r) === undefined
    ? comoSeQuiso(latex, r)
    : { latex };

/** «299.792 km/s», though not 4.186 nor 18.015: behind three figures a point mostly parts thousands. */
const PARECEN_MILES = /(?<![\d.])\d{3}\.\d{3}(?!\d)/;

const EN_CALMA = { editing: false, parseError: null, formato: null, _symbolic: null } as const;

/** What a definition would go on asking with its value in sight. «x = 3+» is none yet, on whatever line one asks for it. */
function duda(latex: string, { id, doc }: MathRegion): Pick<Vista, 'texto' | 'cambia'> | 'estropea' | null {
  const _st = lecturaEn({ id, doc })(latex);
  if (!_st) return 'estropea';
  const lastResult = resultadoAqui(_st, { id, doc });
  const { avisos, aLaVista, otra } = notasDe({ id, doc, latex, _st, lastResult, ...EN_CALMA }, () => null);
  if (!aLaVista || !otra || otra.alMirar || (otra.miles && !PARECEN_MILES.test(latex))) return null;
  const { boton, ayuda, ...cambia } = otra;
  return { texto: enCorto(avisos[0]!), cambia: { boton, ayuda, cambia } };
}

/** What speaks against storing «m = 5 kg» as a definition: a doubt, or a formula further down that would lose by it. */
const enContraDe = unaVez((r: MathRegion): ReturnType<typeof duda> => {
  const { latex } = comoQueda(comoDefinicion(r.latex, r, true), r);
  // T = 8 d would be a length, and that is why a formula further down loses
  return duda(latex, r) ?? (estropeaDebajo({ latex }, r) ? 'estropea' : null);
});

/** What a result offers without the presses that store what is still in doubt, or by which a formula further down would lose. */
export function sinEstropear(vista: Vista, r: MathRegion): Vista {
  // what is asked of the whole sheet is asked also while the formula has the focus, though not with every key
  if (!vista.enSuSitio || (vista.cambia?.cambia === 'todas' ? r.escribiendo : r.editing)) return vista;
  const { cambia, letras = [], ...sinBotones } = vista;
  const sana = ({ cambia: c }: NonNullable<Vista['cambia']>): boolean =>
    c === 'todas' ? cambianTodas(r) : !estropeaDebajo(c, r);
  const otras = letras.filter(sana);
  const enContra = cambia ? (sana(cambia) ? null : 'estropea') : queDefine(r) === null ? null : enContraDe(r);
  const resto = (): Partial<Vista> => (otras.length > 0 ? { letras: otras } : {});
  if (enContra === null) return { ...sinBotones, ...(cambia && { cambia }), ...resto() };
  // beside a value that is shown the doubt has its own words, and so beside the answer of an equation that says it
  const pregunta = enContra === 'estropea' || r.lastResult?.display ? null : enContra;
  const yaSeDice = pregunta && vista.latex !== undefined && notasDe(r).otra?.boton === pregunta.cambia?.boton;
  if (pregunta && !yaSeDice) return { ...sinBotones, ...pregunta, ...resto() };
  const primera = otras.shift();
  return primera
    ? { ...sinBotones, cambia: primera, ...resto() }
    : { ...sinBotones, define: undefined, enSuSitio: undefined };
}

/** Of a long sheet some are still to come. */
const seCambia = (o: Region): o is MathRegion => o.type === 'math' && !o.locked && !o.pendiente;

/** From the top down. */
const formulas = (r: Region): MathRegion[] =>
  [...r.doc.regions.values()].filter(seCambia).sort((a, b) => (antes(a.order(), b.order()) ? -1 : 1));

/**
 * A formula as a press for all of them changes it. A name keeps its value above «M = n/V =», which answers by itself, and
 * above a law that may ask for an older letter: V = πr²h below V = 100. (1,2; 3,4) goes on asking what it is.
 */
function alDefinirTodas(f: MathRegion, pedidas: readonly string[] = []): string | null {
  const nombre = queDefine(f);
  // y = 2x + 1 is a line, also below a value of x
  const esRecta = nombre === 'y' && /(?<![a-zA-Z\\])x/.test(f.latex) && nombreAsignado(f.latex, f) === null;
  if (nombre === null || f.frase || esRecta || (f.parseError && tieneDosLecturas(f.latex, f))) return null;
  // the hour of v = 120 km/h is no height
  const esNumero = datoDe(f._st) !== null;
  const seQueda = DOS_IGUALES.test(f.latex) || (!esNumero && letrasMasViejas(nombre, f).length > 0);
  if (seQueda && (valorAqui(nombre, f) !== undefined || buscaConFisica(nombre, f))) return null;
  if (!esNumero && (esperaDatosDebajo(f) || respondeDebajo(f))) return null;
  const latex = comoDefinicion(f.latex, f, true);
  // P·V = n·R·T asks for the value of its n, though it looked for that letter until now
  const esDato = esNumero || FUNCION.test(f.latex);
  // q = a − 2p has no value while the p is looked for, nor below an older one where the next line is q = 20 + 3p
  if (!esDato && (resultadoAqui(lecturaEn(f)(latex), f).motivo?.clase === 'sin-valor' || esDeSistema(f))) return null;
  // last: no other question takes as long, and each line of a sheet is asked while somebody writes
  const enContra = enContraDe(f);
  const sePide = enContra === 'estropea' && esDato && pedidas.includes(nombre.split('(')[0]!);
  return enContra === null || sePide ? latex : null;
}

/** Whether a press for all of them helps a formula: its data may still ask themselves how they are read. */
export function cambianTodas(e: EstadoFormula): boolean {
  const dado = loDado(e);
  const pedidas = datosSinContar(e)?.nombres;
  const dan = dado ? quienesDan(dado, pedidas ?? [...dado.nombres.keys()]) : [];
  // «ω =» below the law and its data is answered by that law
  const pide = pideValor(e._st);
  return [...dan].some((id) => {
    const f = e.doc.regions?.get(id);
    return !!f && seCambia(f) && (alDefinirTodas(f, pedidas) !== null || (pide && esperaDatosDebajo(f)));
  });
}

/** «M = n/V =» has its answer: what else its name could do is told to who looks at it. */
const seResponde = (f: MathRegion): boolean => !!f.lastResult?.display && DOS_IGUALES.test(f.latex);

/** Whether other formulas of the sheet were written with «=» for «:=» too, and this is the first that lacks its answer. */
export function otrasSinDefinir(r: MathRegion): Pick<Vista, 'hayOtras' | 'esPrimera'> {
  // the first that is found answers: each painted formula asks, and a sheet may have thousands. One that is being written
  // is asked once it is left: to judge half a formula takes longer than all else that its keys have calculated
  const hay = (vale: (o: MathRegion) => boolean): boolean => {
    for (const o of r.doc.regions.values())
      if (o !== r && seCambia(o) && !o.editing && vale(o) && alDefinirTodas(o) !== null) return true;
    return false;
  };
  const hayDelante = hay((o) => !antes(r.order(), o.order()) && !seResponde(o));
  return { hayOtras: hayDelante || hay(() => true), esPrimera: !hayDelante && !seResponde(r) };
}

function escribe(r: MathRegion, latex: string, etiqueta: string): void {
  const tomada = comoQueda(latex, r);
  r.tomada = tomada.aviso ? tomada : null;
  r.commit({ latex: tomada.latex }, etiqueta);
}

/** So often the sheet is read again. What goes on changing then is left as it is: no press may hold the page. */
const MAX_VUELTAS = 8;

/** Each formula as it is read once those above it have changed, until none changes any more. */
function sigue(r: MathRegion, etiqueta: string, otra: (f: MathRegion) => string | null | undefined): void {
  for (let cambian = true, vuelta = 0; cambian && vuelta < MAX_VUELTAS; vuelta++) {
    cambian = false;
    for (const f of formulas(r)) {
      const latex = otra(f) ?? f.latex;
      if (latex === f.latex) continue;
      escribe(f, latex, etiqueta);
      r.doc.recompute();
      cambian = true;
    }
  }
}

/** a₁₀ below «aₙ = 3n − 2», which is a function now. */
function comoTermino(f: MathRegion): string | null | undefined {
  const motivo = f.lastResult?.motivo;
  return motivo?.clase === 'sin-valor' ? terminoDeFuncion(f.latex, motivo.nombre, f)?.latex : null;
}

/** «F =» below F = m·a, whose data have their values now, is answered by that law. So is «p = F/A =», with F := m·a above it. */
function porLey(f: MathRegion): string | null {
  const { _st: s, lastResult } = f;
  const calcula = s?.type === 'define' || (s?.type === 'eval' && !s.bare);
  const nombre = calcula ? (nombrePedido(s) ?? sinValor(lastResult?.motivo)) : null;
  // v = d/t above its data is read as a question until then
  if (nombre === null || valorAqui(nombre, f) !== undefined || esperaDatosDebajo(f)) return null;
  const dada = porSuLey(nombre, f);
  if (!dada || dada.en !== undefined) return null;
  // «c =» below n = c/v = 1,5 has its value
  if (dada.conValor && enSuLey(nombre!, f) === 'constante') return null;
  if (dada.encima) {
    escribeEncima(f, dada);
    f.doc.recompute();
  }
  return dada.latex;
}

/** How data are written that would be no measures any more: «largo := 3m» is a length, also once m is a mass. */
function comoMedidas(r: MathRegion): (f: MathRegion) => string | null {
  const eran = new Map(
    formulas(r).flatMap((f) => {
      const valor = f.lastResult?.value;
      const dado = loDado(f);
      const da = dado ? dadoEnDato(f._st, dado) : () => undefined;
      return isQuantity(valor) && esMedidaDada(f._st, valor, f, da) ? [[f, { valor, latex: f.latex }] as const] : [];
    }),
  );
  return (f) => {
    const [era, ahora] = [eran.get(f), f.lastResult?.value];
    if (era?.latex !== f.latex || !isQuantity(ahora) || mismaMedida(era.valor, ahora)) return null;
    const lee = lecturaEn(f);
    const otras = (dosLecturas(f, lee) ?? []).flatMap(({ otra }) => otra?.latex ?? []);
    const queda = ({ value }: Resultado): boolean => isQuantity(value) && mismaMedida(era.valor, value);
    return otras.find((latex) => queda(resultadoAqui(lee(latex), f))) ?? null;
  };
}

/** Makes definitions of all formulas like «m = 5 kg», and then of those that have their data now, as one step. */
export function defineTodas(r: MathRegion): void {
  const etiqueta = 'Dar valor a los datos';
  const pedidas = datosSinContar(r)?.nombres;
  const { history } = r.doc;
  const antesDe = history.pila.at(-1);
  // a function that is known would make an equation of the next rule with its name
  const reglas = new Set(formulas(r).filter((f) => FUNCION.test(f.latex) && alDefinirTodas(f, pedidas) !== null));
  const comoMedida = comoMedidas(r);
  // «R =» below the law V = I·R and its data, where an older R answers: with them it is solved for this one;
  // so where nothing is said yet, and p = m·v comes to count with an older m
  const piden = formulas(r).filter((f) => {
    const { otra } = conLeySinContar(f)?.[0] ?? {};
    return otra ? otra.todas : nombrePedido(f._st) !== null;
  });
  const regla = (f: MathRegion): string | null => (reglas.has(f) ? comoDefinicion(f.latex, f, true) : null);
  const cambiaTodas = (): void => {
    sigue(r, etiqueta, (f) => comoMedida(f) ?? regla(f) ?? alDefinirTodas(f, pedidas) ?? porLey(f) ?? comoTermino(f));
    for (const f of piden) {
      const { otra } = conLeySinContar(f)?.[0] ?? {};
      if (!otra || otra.todas) continue;
      escribeEncima(f, otra);
      escribe(formulas(r).find(({ id }) => id === otra.en) ?? f, otra.latex, etiqueta);
      r.doc.recompute();
    }
  };
  pintaLuego(() => history.batch(etiqueta, cambiaTodas));
  // pressed twice, its button is gone
  pintaYa(r);
  if (history.pila.at(-1) === antesDe)
    TORV.App?.toast('Una fórmula de más arriba pregunta todavía cómo se lee.', { tipo: 'warn' });
  repintaFallidas(r);
}

/** «v =» has still no value, and what it offers may be another thing now. */
function repintaFallidas(r: MathRegion): void {
  for (const f of formulas(r)) if (f.lastResult?.error) f._paint();
}

/** Puts the sign of the degrees where the angles of a formula have their values. */
function ponGrados(r: MathRegion, etiqueta: string): void {
  const cambios = comoGrados(r);
  if (cambios.length === 0) TORV.App?.toast('Escribe el signo ° detrás de cada ángulo.', { tipo: 'warn' });
  for (const { id, parche } of cambios) r.doc.regions.get(id)?.commit(parche, etiqueta);
}

const sinMarcas = (f: MathRegion): string | null => comoLetras(f, lecturaEn(f));

/** Puts formulas above a region, or above another one that reads them for it. E := 196 J goes where E = m·g·h = 196 J stands. */
export function escribeEncima(
  r: Region,
  { encima = [], sobre = r.id, elegida }: Pick<Otra, 'encima' | 'sobre' | 'elegida'>,
): void {
  encima.reduceRight<Region>((debajo, latex) => {
    const cadena = formulas(r).findLast((f) => antes(f.order(), r.order()) && leyConValor(f.latex)?.dato === latex);
    if (cadena) {
      escribe(cadena, latex, 'Dar valor');
      return debajo;
    }
    const nueva = ponEncima(debajo, latex, false, elegida);
    // a tall root does not cover what it was written for
    nueva.haceSitio(ENTRE_LINEAS);
    return nueva;
  }, r.doc.regions.get(sobre) ?? r);
}

/** The other reading of a formula, here or where its value comes from, and what follows from it further down. */
export function escribeOtra(r: MathRegion, otra: Cambio, etiqueta = 'Otra lectura'): void {
  const { latex, en, dice } = otra;
  const donde = en === undefined ? r : (r.doc.regions.get(en) as unknown as MathRegion | undefined);
  if (otra.todas) defineTodas(r);
  if (otra.todas || !donde) return;
  if (dice) TORV.App?.toast(dice);
  // whoever says that s′ is a letter says so of the whole sheet: of the data, the law and what follows
  const marcadas = new Set(donde === r && sinMarcas(r) === latex ? conMarca(r.latex) : []);
  // once the law has its letter, it no longer tells that the others mean it too
  const sabidas = new Map(marcadas.size > 0 ? [...formulas(r)].map((f) => [f, sinMarcas(f)]) : []);
  const comoLetra = (f: MathRegion): string | null => {
    const suyas = marcadas.size > 0 ? conMarca(f.latex) : [];
    if (!suyas.some((l) => marcadas.has(l))) return null;
    for (const l of suyas) marcadas.add(l);
    return sinMarcas(f) ?? sabidas.get(f) ?? (f.lastResult?.display ? tambienLetras(f) : null);
  };
  // the prices of an exercise lose their sign together
  const esMoneda = sinSignoDeMoneda(donde.latex, donde) === latex;
  const comoPrecio = (f: MathRegion): string | null => (esMoneda && f.parseError ? sinSignoDeMoneda(f.latex, f) : null);
  // and the comma of their thousands: beside C = 10000 the 2,350 of an expense is 2350, but not that of 2,350 kg
  const esMedida = esMedidaConComa(donde.latex);
  const comoMiles = (f: MathRegion): string | null =>
    otra.miles === ',' && (esMedida || !esMedidaConComa(f.latex))
      ? // the commas of a list that can be read, max(5,100/3), part its values
        (f.parseError && sinComasDeMiles(f.latex)) || sinComaDeMiles(f.latex)
      : null;
  const juntas = listasJuntas(latex, donde.id, r.doc);
  const comoMedida = comoMedidas(r);
  r.doc.history.batch(etiqueta, () => {
    escribeEncima(r, otra);
    if (otra.grados) ponGrados(r, etiqueta);
    else if (otra.elegida && !otra.encima) donde.commit({ latex, elegida: latex }, etiqueta);
    else escribe(donde, latex, etiqueta);
    r.doc.recompute();
    sigue(
      r,
      etiqueta,
      (f) => comoMedida(f) ?? comoLetra(f) ?? comoPrecio(f) ?? juntas.get(f.id) ?? comoTermino(f) ?? comoMiles(f),
    );
  });
  repintaFallidas(r);
}

/** Writes what a message proposes in place of the formula. */
export function cambia(r: MathRegion, { cambia: como }: NonNullable<Vista['cambia']>): void {
  if (como === 'todas') defineTodas(r);
  else escribeOtra(r, como, 'Cambiar la fórmula');
}

/** Gives a name a value: where it stands in «m = 5 kg», else on a new line above. */
export function defineNombre(r: MathRegion, nombre: string): void {
  if (queDefine(r) === nombre) escribeOtra(r, { latex: comoDefinicion(r.latex, r, true) }, `Definir «${nombre}»`);
  else defineEncima(r, nombre);
}

/** Adds a formula above another; when all is taken, the rows from there on make room. */
function ponEncima(r: Region, latex: string, focus: boolean, elegida = false): MathRegion {
  const { doc } = r;
  // what is written for this formula counts before whatever stands between them
  const y = filaLibre(r, focus ? INTENTOS : 1) ?? r.y;
  const debajo = y === r.y ? [...doc.regions.values()].filter((o) => o.y >= y) : [];
  for (const o of debajo) doc.move(o.id, o.x, o.y + FILA);
  // nobody has chosen what is not about to be filled: Backspace would delete it
  return doc.add(
    { type: 'math', x: r.x, y, latex, ...(elegida && { elegida: latex }) },
    { focus, select: focus },
  ) as MathRegion;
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
