/*
 * Turns the blocks of a program tree into orders ready to run, without running them. compilaLista
 * picks the compiler of each block from COMPILA, and blocks with bodies call it again, so the
 * orders nest as the blocks do. All share the same f, which reads the formulas and collects
 * problems: failures through f.falla, and warnings in f.avisos, under the id of the block, branch
 * or case. Compiling goes on after a reported failure, so later blocks are still looked at.
 */
import { nombreUnico } from '../../../../core/grafo/nombres';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { leeCaso, leeEn, type Prueba } from '../lee/caso';
import { parteArriba } from '../lee/comillas';
import { firmaSegura, firmaTexto } from '../lee/firma';
import { legible } from '../lee/limpia';
import { asignados, leeRenglon } from '../lee/renglon';
import { esNombre, NOMBRE } from '../nombre';
import { TIPOS } from '../tarjetas';
import type { Bloque, Ciclo, NodoPrograma, RamaPrograma, TipoBloque } from '../tipos';
import type { Cuenta, FuenteCada, FuncionLocal, Igualada, Orden, PruebaCaso } from './codigo';
import { conDetalle, cuentaDe, type Formulas } from './formulas';
import { conFlecha } from './pistas';

/**
 * T gives each compiler the fields of its own kind; compilaLista needs a cast because TypeScript
 * cannot tie COMPILA[n.t] to n.
 */
type Compila<T extends TipoBloque> = (n: Bloque<T>, f: Formulas) => Orden;

/**
 * Matches a plain number such as -2.5, but not n or n + 1, so avisaAtras judges just the bounds
 * that are already known.
 */
const NUMERO = /^\s*-?\d+(?:\.\d+)?\s*$/;

/** The blocks of a body, ready to run. */
export const compilaLista = (lista: NodoPrograma[], f: Formulas): Orden[] =>
  lista.map((n) => (COMPILA[n.t] as Compila<TipoBloque>)(n, f));

/**
 * Keeps null, where there is no such part, apart from an empty list, which is a part that does
 * nothing.
 */
const opcional = (lista: NodoPrograma[] | null, f: Formulas): Orden[] | null => lista && compilaLista(lista, f);

/** The block's own columns in its loop's table, and its body. */
const vueltas = (n: Ciclo, f: Formulas): { columnas: string[]; cuerpo: Orden[] } => ({
  columnas: asignados(n.cuerpo).filter((nombre) => !('var' in n) || nombre !== nombreUnico(n.var)),
  cuerpo: compilaLista(n.cuerpo, f),
});

/** g(x) := … is a function with one line. */
function auxiliar(n: Bloque<'linea'>, nombre: string, params: string[], expr: Cuenta): FuncionLocal {
  // The order borrows the line's id, so its result belongs to the line that defines the function.
  const cuerpo: Orden[] = [{ id: n.id, o: 'devolver', valor: expr }];
  const firma = firmaSegura(params);
  const texto = firmaTexto({ nombre, params });
  // A lone expression assigns no variables and holds no function cards, hence the empty
  // collections.
  return { nombre, doc: '', firma, texto, cuerpo, asignadas: new Set(), funciones: [], defectos: new Map() };
}

/**
 * Spaces may stand inside the arrow, so x < -5 matches just as x <- 5 does. That is harmless to
 * the result, because igualada merely describes what may have been meant and the line is still
 * computed as written.
 */
const FLECHA = new RegExp(`^\\s*(${NOMBRE})\\s*<\\s*[-−]\\s*(.*\\S)\\s*$`, 's');

/** S = S + 1 only compares, and whoever writes it wants to count: the name, and the line with «:=». */
function igualada(txt: string, st: Sentencia): Igualada | null {
  const [, x, valor] = FLECHA.exec(txt) ?? [];
  if (x && valor) return { nombre: nombreUnico(x), signo: '<-', escrito: `${x} := ${legible(valor)}`, mide: false };
  // A line read as a value to compute may carry its reading as an equation in alt; mide records
  // which of the two came.
  const igualdad = st.type === 'eval' ? st.alt : st;
  if (igualdad?.type !== 'equation' || igualdad.left.type !== 'id') return null;
  // Without the g flag just the first = changes: S = S + 1 becomes S := S + 1.
  const escrito = legible(txt.trim()).replace(/\s*=\s*/, ' := ');
  return { nombre: igualdad.left.name, signo: '=', escrito, mide: st.type === 'eval' };
}

/**
 * Tries the special forms first, then reads the line as a sentence. A definition with parameters
 * becomes a local function, one without them an assignment, and the rest is computed. Lines that
 * give nothing still return an order, so a body has one order per block.
 */
function renglon(n: Bloque<'linea'>, f: Formulas): Orden {
  const { id } = n;
  if (!n.txt.trim()) return { id, o: 'nada' };
  const leido = leeRenglon(n.txt);
  if (leido.tipo === 'texto') {
    return { id, o: 'asigna', nombre: leido.nombre, valor: f.valor(n, 'texto', leido.txt) };
  }
  if (leido.tipo === 'elemento') {
    const indices = parteArriba(leido.indices, ',').map((i) => f.formula(n, 'índices', i));
    return { id, o: 'elemento', nombre: leido.nombre, indices, valor: f.valor(n, 'valor', leido.expr) };
  }
  const st = f.sentencia(n, '', leido.txt);
  if (!st) return { id, o: 'nada' };
  // Reporting the arrow does not end the work: the line goes on and becomes a calcula order.
  if (st.type === 'symbolic') {
    const bien = conFlecha(leido.txt);
    if (bien) f.falla(id, '', new Error(bien));
  }
  if (st.type !== 'define') {
    return { id, o: 'calcula', valor: cuentaDe(st, ''), igualada: igualada(n.txt, st) };
  }
  const { name: nombre, params, expr } = st;
  if (!expr) {
    f.falla(id, '', new Error(`falta el valor después de «:=»: ${nombre} := 0, por ejemplo.`));
    return { id, o: 'nada' };
  }
  // With a unit the whole sentence is kept, because the expression alone would lose it; otherwise
  // the expression is wrapped as a value to compute.
  const valor: Cuenta = st.unit ? { c: 'sentencia', st } : cuentaDe({ type: 'eval', expr, unit: null, bare: true }, '');
  return params
    ? { id, o: 'auxiliar', funcion: auxiliar(n, nombre, params, valor) }
    : { id, o: 'asigna', nombre, valor };
}

const RESTA = /^(\d+)\s*[-–−]\s*(\d+)$/;

/** «caso 5-9» is −4, and whoever writes it means from 5 to 9. */
function avisaResta({ id }: RamaPrograma, f: Formulas, txt: string): void {
  const [, a, b] = RESTA.exec(txt) ?? [];
  // Just a rising pair looks like a range: 5-9 warns, while 9-5 and 5-5 do not. The case itself is
  // still compared with the difference.
  if (!a || !b || Number(a) >= Number(b)) return;
  const msg = `«${txt}» es una resta. Para un rango escribe ${a}..${b}.`;
  f.avisos.push({ id, tipo: 'compara', msg });
}

/**
 * A plain value is tested with =, while a comparison such as >= 7 keeps its operator. cual names
 * the value in messages, counted from 1, and is false when the case has a single one.
 */
function pruebaCaso(caso: RamaPrograma, f: Formulas, prueba: Prueba, cual: string | false): PruebaCaso {
  const que = conDetalle('caso', cual);
  if (prueba.tipo === 'otro') return { p: 'otro' };
  if (prueba.tipo !== 'rango') {
    avisaResta(caso, f, prueba.txt);
    return { p: 'cmp', op: prueba.tipo === 'cmp' ? prueba.op : '=', valor: f.valor(caso, que, prueba.txt) };
  }
  return {
    p: 'rango',
    a: f.formula(caso, conDetalle('caso', cual, 'principio del rango'), prueba.a),
    b: f.formula(caso, conDetalle('caso', cual, 'final del rango'), prueba.b),
    txt: `${prueba.a}..${prueba.b}`,
  };
}

function pruebas(caso: RamaPrograma, f: Formulas): PruebaCaso[] {
  try {
    const leidas = leeCaso(caso.txt);
    return leidas.map((p, k) => pruebaCaso(caso, f, p, leidas.length > 1 && `valor ${k + 1}`));
  } catch (error) {
    // A case that cannot be read is reported under its own id and left with no tests, so the other
    // cases still compile.
    f.falla(caso.id, 'caso', error);
    return [];
  }
}

/** Warns of a count that goes down and so makes no round. */
function avisaAtras({ id }: Ciclo, f: Formulas, desde: string, hasta: string, como: string): void {
  // From 10 to 1 warns; from 1 to 10, from 5 to 5, or with a bound like n, it stays silent.
  if (!NUMERO.test(desde) || !NUMERO.test(hasta) || Number(desde) <= Number(hasta)) return;
  const msg = `Desde ${desde.trim()} hasta ${hasta.trim()} sin paso no da ninguna vuelta: sin paso se cuenta hacia ARRIBA. Para contar hacia atrás ${como}.`;
  f.avisos.push({ id, tipo: 'atras', msg });
}

/**
 * A range gives two bounds, a written list one value per part, and anything else a single value to
 * walk through. The warning points to «para» because «para cada» has no step to count down with.
 */
function fuente(n: Bloque<'paracada'>, f: Formulas): FuenteCada {
  const leida = leeEn(n.en.txt);
  if (leida.tipo === 'rango') {
    avisaAtras(n, f, leida.a, leida.b, 'usa un «para» con paso −1');
    return { f: 'rango', a: f.formula(n, 'en (desde)', leida.a), b: f.formula(n, 'en (hasta)', leida.b) };
  }
  if (leida.tipo === 'lista') {
    return { f: 'lista', valores: leida.partes.map((p, k) => f.valor(n, `en (elemento ${k + 1})`, p)) };
  }
  return { f: 'valor', valor: f.valor(n, 'en', leida.txt) };
}

/**
 * Reports a bad name without stopping, so the callers still compile the bounds and the body.
 */
function compruebaVariable(n: Bloque<'para' | 'paracada'>, f: Formulas, detras: string): void {
  if (!esNombre(n.var)) f.falla(n.id, '', new Error(`«${n.var}» no sirve como nombre de la variable${detras}.`));
}

/**
 * Keeps the id but does nothing. A function card does nothing where it stands, and its body is not
 * compiled from here.
 */
const nada: Compila<TipoBloque> = ({ id }) => ({ id, o: 'nada' });

/**
 * Mapped over TipoBloque, so a new kind of block does not typecheck until it has an entry here.
 */
const COMPILA: { readonly [T in TipoBloque]: Compila<T> } = {
  linea: renglon,
  nota: nada,
  funcion: nada,
  romper: ({ id }) => ({ id, o: 'romper' }),
  continuar: ({ id }) => ({ id, o: 'continuar' }),
  devolver: (n, f) => ({ id: n.id, o: 'devolver', valor: f.valor(n, TIPOS.devolver.nombre, n.txt) }),
  mostrar: (n, f) => {
    // Filled when the text is a lone name such as x; for x + 1 it is empty.
    const nombre = esNombre(n.txt.trim()) ? n.txt.trim() : '';
    return { id: n.id, o: 'mostrar', nombre, valor: f.valor(n, TIPOS.mostrar.nombre, n.txt) };
  },
  // Each condition is read under the id of its branch, not of the block, so a failure points at
  // the right one; from the second branch on it is called «si no, si».
  si: (n, f) => ({
    id: n.id,
    o: 'si',
    ramas: n.ramas.map((r, i) => ({
      id: r.id,
      txt: legible(r.txt.trim()),
      cond: f.decision(r, i ? 'si no, si' : 'si', r.txt),
      cuerpo: compilaLista(r.cuerpo, f),
    })),
    sino: opcional(n.sino, f),
  }),
  // The subject is compiled once for the block, and the cases hold just the tests to be made on
  // it.
  segun: (n, f) => ({
    id: n.id,
    o: 'segun',
    sujeto: f.valor(n, 'según', n.txt),
    txt: legible(n.txt.trim()),
    casos: n.casos.map((c) => ({
      id: c.id,
      txt: legible(c.txt.trim()),
      pruebas: pruebas(c, f),
      cuerpo: compilaLista(c.cuerpo, f),
    })),
    otro: opcional(n.otro, f),
  }),
  para(n, f) {
    compruebaVariable(n, f, ' del ciclo');
    // A blank step counts as none and leaves paso null below. With a step, going from 10 to 1 can
    // be right, so there is no warning.
    if (!n.paso?.txt.trim()) avisaAtras(n, f, n.desde.txt, n.hasta.txt, 'pon paso −1 (botón «↓ hacia atrás»)');
    return {
      id: n.id,
      o: 'para',
      var: nombreUnico(n.var),
      desde: f.formula(n, 'desde', n.desde.txt),
      hasta: f.formula(n, 'hasta', n.hasta.txt),
      paso: n.paso?.txt.trim() ? f.formula(n, 'paso', n.paso.txt) : null,
      ...vueltas(n, f),
    };
  },
  paracada(n, f) {
    compruebaVariable(n, f, '');
    return { id: n.id, o: 'paracada', var: nombreUnico(n.var), en: fuente(n, f), ...vueltas(n, f) };
  },
  mientras: (n, f) => ({ id: n.id, o: 'mientras', cond: f.decision(n, 'mientras', n.txt), ...vueltas(n, f) }),
  // Its condition is labelled «hasta» and says when to stop, whereas that of mientras says when to
  // go on; both are stored in cond, so o has to tell them apart.
  repetir: (n, f) => ({ id: n.id, o: 'repetir', cond: f.decision(n, 'hasta', n.txt), ...vueltas(n, f) }),
  veces: (n, f) => ({ id: n.id, o: 'veces', cuantas: f.formula(n, 'veces', n.txt), ...vueltas(n, f) }),
};
