import { EvalError } from '../comun/errores';
import { coma } from '../comun/texto';
import { toText } from '../lenguaje/imprime';
import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, NodoBin, NodoId, NodoPow } from '../lenguaje/tipos';
import { lecturaDudosa, PEGADAS } from '../unidades/alias';
import { D, dimEq } from '../unidades/dimension';
import { cifras } from '../unidades/formato';
import { parseUnit } from '../unidades/lee';
import { scalar } from '../unidades/magnitud';
import { isUnit } from '../unidades/registro';
import { bonito } from '../unidades/rotulo';
import { Quantity } from '../unidades/tipos';
import { avisaTemperaturas } from './absolutas';
import { aritmeticaConjuntos } from './conjuntos';
import { type Ambito, avisa, type Contexto } from './contexto';
import { cadenaMultiplicada, esNumeroConUnidad, loDeDentro, marcado, sinGrupo, soloUnidades } from './corrientes';
import { evaluate, textoEnCuenta } from './despacho';
import { esEscalar, moduloMag } from './escalares';
import { cifra } from './frase';
import { aplicar } from './funciones/aplica';
import { conSusFactores, sumada } from './funciones/sin-limites';
import { esVectorM, traspuesta } from './matriz/forma';
import { cross, dot, escritoComoMatriz, letraTraspuesta } from './matriz/vectores';
import { anotaUnidad, type Cadena, nombre } from './nombres';
import { avisaPuntoDeProducto } from './numeros';
import { cociente, DOS_VALORES, power, producto, suma } from './operaciones';
import { escalaDe, unaUnidad } from './unidad';
import { type Fn, isConjunto, isFn, isLetra, isMatrix, isQuantity, isTexto, Matrix, type Valor } from './valores';
import { variableQueTapa } from './variables';

/** A named column times a named row of its length is work, F·d; written out as matrices it is their matrix product. */
const esPuntoDeVectores = (nodo: NodoBin, a: Matrix, b: Matrix): boolean =>
  a.cols === 1 &&
  b.rows === 1 &&
  a.rows === b.cols &&
  a.rows > 1 &&
  !escritoComoMatriz(nodo.left) &&
  !escritoComoMatriz(nodo.right);

/** A function beside a parenthesis is called, also in a line that was read before the function existed. */
const esLlamada = (nodo: NodoBin, a: Valor): a is Fn =>
  isFn(a) && nodo.implicit === true && nodo.right.type === 'group' && a.params.length === 1;

/** `enUnidad`: what the right side is goes on with other units, as the degree of 6.5 °C/km: then it is one of difference. */
function multiplicados(
  nodo: NodoBin,
  a: Valor,
  b: Valor,
  ambito: Ambito | null,
  ctx: Contexto,
  enUnidad: boolean,
): Valor {
  if (esLlamada(nodo, a)) return aplicar(a, [b], ambito, ctx);
  if (isMatrix(a) && isMatrix(b) && esPuntoDeVectores(nodo, a, b)) return dot(a, b);
  if (!enUnidad && nodo.right.type === 'id' && isQuantity(a) && isQuantity(b) && a.unit === null) {
    const escala = escalaDe(b);
    if (escala && a.isDimensionless()) return new Quantity(a.si * escala.factor + escala.offset, escala.dim, escala);
  }
  avisaTemperaturas([a, b], ctx);
  return producto(a, b);
}

/** a ± b: both values at once, as a column. */
function masMenos(a: Valor, b: Valor, signos: readonly ['+' | '-', '+' | '-']): Valor {
  const [x, y] = signos.map((signo) => suma(a, b, signo)) as [Valor, Valor];
  if (!esEscalar(x) || !esEscalar(y)) throw new EvalError(DOS_VALORES);
  return new Matrix([[x], [y]], true);
}

const esPar = (v: Valor): boolean => isMatrix(v) && !!v.par;

const esDeConjunto = (v: Valor): boolean => isConjunto(v) || isLetra(v);

/** What is left of one whole: 1 − 19 % − 6 %. */
const parteDeUno = (n: Nodo): boolean =>
  n.type === 'bin' && '+-'.includes(n.op) ? parteDeUno(n.left) : n.type === 'num' && n.value === 1;

/** 300 + 20 % is not a fifth more, as it is on a pocket calculator. 1 + 20 % is what it says. */
function avisaPorcentaje(a: Valor, b: Valor, { op, left }: NodoBin, ctx: Contexto): void {
  if (!ctx.avisos || !isQuantity(a) || !isQuantity(b) || b.unit?.texto !== 'percent' || a.unit || a.si === 0) return;
  if (a.si === 1 || (a.si < 2 && parteDeUno(left)) || !a.isDimensionless()) return;
  const [base, parte] = [cifras(a.si, 6), cifras(b.value(), 6)];
  avisa(
    ctx,
    'porcentaje',
    `«${coma(parte)} %» es ${cifra(b.si)}, y eso es lo que se ${op === '+' ? 'sumó' : 'restó'}. Si querías el ${coma(parte)} % de ${coma(base)}, escribe ${base}·(1 ${op === '+' ? '+' : '−'} ${parte}%).`,
  );
}

function opera(nodo: NodoBin, a: Valor, b: Valor, ambito: Ambito | null, ctx: Contexto, enUnidad = false): Valor {
  if (esDeConjunto(a) || esDeConjunto(b)) return aritmeticaConjuntos(nodo.op, a, b);
  // two measures with their errors have no dot product
  if (esPar(a) && esPar(b) && /[*/×]/.test(nodo.op)) throw new EvalError(DOS_VALORES);
  switch (nodo.op) {
    case '+':
    case '-':
      avisaPorcentaje(a, b, nodo, ctx);
      return suma(a, b, nodo.op);
    case '*':
      return multiplicados(nodo, a, b, ambito, ctx, enUnidad);
    case '/':
      avisaTemperaturas([a, b], ctx);
      return cociente(a, b, ctx);
    case 'mod':
      return moduloMag(a, b);
    case '×':
      return isMatrix(a) && isMatrix(b) && esVectorM(a) && esVectorM(b)
        ? cross(a, b)
        : multiplicados(nodo, a, b, ambito, ctx, enUnidad);
    case '+-':
      return masMenos(a, b, ['+', '-']);
    case '-+':
      return masMenos(a, b, ['-', '+']);
    case '^':
    case '**':
      return power(a, b, nodo, ctx);
  }
}

/** The scales whose zero is not the absolute one. */
const esGrado = (n: Nodo): boolean => n.type === 'id' && /^deg[CF]$/.test(n.name);

const GRADOS = new Set(['K', 'degC', 'deltaC']);

/** J/kg·K is read from left to right, and whoever writes it means J/(kg·K). */
function avisaDenominador({ op, implicit, left, right }: NodoBin, ctx: Contexto): void {
  if (!ctx.avisos || op !== '*' || implicit || right.type !== 'id' || !GRADOS.has(right.name)) return;
  if (left.type !== 'bin' || left.op !== '/' || soloUnidades(left.right, []) === null) return;
  const [abajo, grado] = [toText(left.right), bonito(right.name)];
  avisa(
    ctx,
    `denominador:${abajo}`,
    `«/${abajo}·${grado}» se leyó de izquierda a derecha: ${grado} multiplica. Si también divide, escribe /(${abajo}·${grado}).`,
  );
}

/** 1/2 m v^2 divides by all of it, and whoever writes it may mean half of m v². */
function avisaFraccion({ op, left, right }: NodoBin, ctx: Contexto): void {
  if (!ctx.avisos || op !== '/' || left.type !== 'num' || right.type !== 'bin' || !right.implicit) return;
  let abajo: Nodo = right;
  while (abajo.type === 'bin' && abajo.implicit) abajo = abajo.left;
  if (abajo.type !== 'num') return;
  const [a, b, todo] = [left, abajo, right].map((n) => toText(n).replaceAll('*', '·')) as [string, string, string];
  const escrito = todo.replaceAll('·', ' ');
  avisa(
    ctx,
    `fraccion:${a}/${b}`,
    `«${a}/${escrito}» se leyó como ${a}/(${todo}): lo que va pegado al ${b} divide con él. Si querías la fracción ${a}/${b}, escríbela entre paréntesis: (${a}/${b}).`,
  );
}

function nombreEn(nodo: NodoId, ambito: Ambito | null, ctx: Contexto, donde: Cadena): Valor {
  const valor = nombre(nodo, ambito, ctx, donde);
  if (isTexto(valor)) throw textoEnCuenta(nodo, valor);
  return valor;
}

/**
 * The value of what follows a factor, where a unit is no surprise. In the chain of a number the names are units before
 * they are constants.
 */
export function trasFactor(nodo: Nodo, ambito: Ambito | null, ctx: Contexto, cadena: Exclude<Cadena, null>): Valor {
  if (nodo.type === 'id') return nombreEn(nodo, ambito, ctx, cadena);
  if (nodo.type === 'pow') return potencia(nodo, ambito, ctx, cadena);
  if (nodo.type === 'group' && soloUnidades(nodo.arg, []) !== null) return trasFactor(nodo.arg, ambito, ctx, cadena);
  if (nodo.type === 'bin' && soloUnidades(nodo, []) !== null) {
    avisaDenominador(nodo, ctx);
    return opera(
      nodo,
      trasFactor(nodo.left, ambito, ctx, cadena),
      trasFactor(nodo.right, ambito, ctx, trasUnidad(nodo, ambito) ? nodo : cadena),
      ambito,
      ctx,
    );
  }
  return evaluate(nodo, ambito, ctx);
}

const multiplica = (op: NodoBin['op']): boolean => op === '*' || op === '/';

/** The last factor of a product or quotient, without its power. */
const ultimoFactor = (n: Nodo): Nodo =>
  n.type === 'group'
    ? ultimoFactor(n.arg)
    : n.type === 'pow'
      ? ultimoFactor(n.base)
      : n.type === 'bin'
        ? ultimoFactor(n.right)
        : n;

/** The hour of 72*km/h, x·km/h and x·kW·h, right behind a unit: Planck's constant divides an energy that has a name. */
function trasUnidad({ op, left, right }: NodoBin, ambito: Ambito | null): boolean {
  const suya = multiplica(op) ? sinGrupo(right) : null;
  const previa = suya?.type === 'id' ? ultimoFactor(left) : null;
  if (suya?.type !== 'id' || previa?.type !== 'id') return false;
  const juntas = isUnit(previa.name) && isUnit(suya.name) && (op === '/' || isUnit(previa.name + suya.name));
  return juntas && (previa.unitHint === true || variableQueTapa(previa.name, ambito) === undefined);
}

/** The fraction of "6.67 N m²/kg²", which arrives behind a product sign: as much a unit as what stands before it. */
const esCocienteDeUnidades = (n: Nodo): boolean =>
  n.type === 'group' && n.arg.type === 'bin' && n.arg.op === '/' && soloUnidades(n.arg, []) !== null;

/** The top of the products and quotients that a spine begins with, from its foot. */
function cimaDeProductos(espina: NodoBin[]): NodoBin {
  let i = espina.length - 1;
  while (i > 0 && multiplica(espina[i - 1]!.op)) i--;
  return espina[i]!;
}

/**
 * The first factor of a chain. A number with its letters goes on under the bar of a fraction: what stands over "s" in
 * "15 m/s" is no product of its own.
 */
function primerFactor(nodo: Nodo, paso: NodoBin, ambito: Ambito | null, ctx: Contexto, cima: NodoBin): Valor {
  const dentro = sinGrupo(nodo);
  const sigue = paso.op === '/' && dentro.type === 'bin' && multiplica(dentro.op) && esNumeroConUnidad(dentro);
  return sigue
    ? binop(dentro, ambito, ctx, cima, sigueUnidad(paso, ambito) || esRitmo(paso))
    : evaluate(nodo, ambito, ctx);
}

/** Whether a step brings nothing but more units; a variable of the sheet is a factor of its own. */
function sigueUnidad(paso: NodoBin | undefined, ambito: Ambito | null): boolean {
  const ids: NodoId[] = [];
  if (!paso || !multiplica(paso.op) || soloUnidades(paso.right, ids) === null) return false;
  return ids.every((id) => id.unitHint || variableQueTapa(id.name, ambito) === undefined);
}

/** The 100 m of «3 °C/(100 m)»: how fast a temperature changes takes its degrees as an increase, as 30 °C/km does. */
function esRitmo({ op, right }: NodoBin): boolean {
  const cada = sinGrupo(right);
  if (op !== '/' || cada.type !== 'bin' || cada.op !== '*' || cada.left.type !== 'num') return false;
  const unidad = cada.right.type === 'id' ? unaUnidad(cada.right.name) : null;
  return unidad ? dimEq(unidad.dim, D.longitud) || dimEq(unidad.dim, D.tiempo) : false;
}

/** What stands alone between brackets inside a calculation: 2·[3 + (4 − 1)] is 12, and only a list is a matrix. */
export const sinCorchetes = (nodo: Nodo, v: Valor): Valor =>
  sinGrupo(nodo).type === 'matrix' && isMatrix(v) && v.rows === 1 && v.cols === 1 ? v.data[0]![0]! : v;

/** How the right side of a step is read: in the chain of the number, behind a factor, or alone. */
export interface Paso {
  nodo: NodoBin;
  como: 'cadena' | 'factor' | 'sola';
  /** In "m*9.8 m/s^2" the units behind the number and those behind the bar are one compound unit. */
  multiplicada: NodoBin | null;
  /** The sign of αº: where α is an angle already, it says no more than that. */
  signo: boolean;
}

/** Long sums and products lean to the left: their left spine, from its foot, as it is read. */
export interface Espina {
  hoja: Nodo;
  cima: NodoBin;
  pasos: Paso[];
  /** It begins with a number. */
  conNumero: boolean;
  /** A sum without limits is one of its factors. */
  conSuma: boolean;
  /** The unit of «2 mm», which is worth the same on every sheet. */
  medida?: NodoId;
  sabida?: Valor;
}

const ESPINAS = new WeakMap<NodoBin, Espina>();

/** The unit in «2 mm», when it is marked as one and nothing is said of it or of the number. */
function unidadDeMedida({ hoja, pasos }: Espina): NodoId | undefined {
  const [
    {
      nodo: { op, right, implicit },
    },
    ...mas
  ] = pasos as [Paso, ...Paso[]];
  const esNumero = hoja.type === 'num' && hoja.text !== undefined && /^[\d.]+$/.test(hoja.text);
  if (mas.length > 0 || !esNumero || op !== '*' || !implicit || right.type !== 'id' || !right.unitHint)
    return undefined;
  const una = unaUnidad(right.name);
  return una && !escalaDe(una) && !PEGADAS.has(right.name) && !lecturaDudosa(right.name) ? right : undefined;
}

const esLetra = (n: Nodo): boolean => n.type === 'id' && n.name.length === 1;

export function espinaDe(nodo: NodoBin, fuera: NodoBin | null = null): Espina {
  if (fuera) return leeEspina(nodo, fuera);
  let espina = ESPINAS.get(nodo);
  if (!espina) {
    espina = leeEspina(nodo, fuera);
    espina.medida = unidadDeMedida(espina);
    ESPINAS.set(nodo, espina);
  }
  return espina;
}

/** An angle, and no number of degrees that arctg x·180/π has left in radians. */
const esAngulo = (v: Valor): v is Quantity =>
  isQuantity(v) && dimEq(v.dim, D.angulo) && (v.unit?.texto === 'deg' || Math.abs(v.si) <= 2 * Math.PI);

/** α, 2α and α+β, but not arctg x·180/π, which counts its degrees. */
function esDeNombres(n: Nodo): boolean {
  if (n.type === 'group') return esDeNombres(n.arg);
  if (n.type === 'bin') return n.op !== '/' && esDeNombres(n.left) && esDeNombres(n.right);
  return n.type === 'num' || (n.type === 'id' && n.name !== 'pi');
}

function leeEspina(nodo: NodoBin, fuera: NodoBin | null): Espina {
  const espina: NodoBin[] = [];
  let hoja: Nodo = nodo;
  for (; hoja.type === 'bin'; hoja = hoja.left) espina.push(hoja);
  const cima = fuera ?? cimaDeProductos(espina);
  const pie = espina.at(-1)!;
  // [30; 40] km/h and (2 + 3) h as much as 5 h: Planck's constant needs its dot
  const conNumero = cadenaNumerica(hoja) || ((pie.implicit || pie.op === '/') && esNumeroConUnidad(hoja));
  let enCadena = conNumero;
  const conUnidad = conNumero && (pie.implicit === true || marcado(pie.right));
  let hayNumero = conNumero;
  const pasos = espina.reverse().map((paso): Paso => {
    const { op, right, implicit } = paso;
    enCadena &&= op === '/' || (op === '*' && (implicit === true || marcado(right)));
    const multiplicada = enCadena ? null : cadenaMultiplicada(paso);
    let como: Paso['como'] = 'sola';
    if (enCadena || (conUnidad && (marcado(right) || esCocienteDeUnidades(right)))) como = 'cadena';
    // m g without a g: behind a variable nobody expects grams
    else if (implicit && !esLetra(right)) como = 'factor';
    else if (multiplica(op) && (hayNumero || (esLetra(right) && esNumeroConUnidad(hoja)))) como = 'factor';
    enCadena ||= multiplicada !== null;
    hayNumero ||= multiplicada !== null;
    const signo = implicit === true && right.type === 'id' && right.name === 'deg' && esDeNombres(paso.left);
    return { nodo: paso, como, multiplicada, signo };
  });
  const conSuma = sumada(hoja) !== null || espina.some(({ right }) => sumada(right) !== null);
  return { hoja, cima, pasos, conNumero: cadenaNumerica(hoja), conSuma };
}

/** The value of an operation. The spine is walked in a loop: three hundred terms are no deeper than two. */
export function binop(
  nodo: NodoBin,
  ambito: Ambito | null,
  ctx: Contexto,
  fuera: NodoBin | null = null,
  enUnidad = false,
): Valor {
  const espina = espinaDe(nodo, fuera);
  const { hoja, cima, pasos, medida, sabida } = espina;
  if (medida && sabida) {
    anotaUnidad(ctx, medida.name);
    return sabida;
  }
  const sumas = espina.conSuma
    ? conSusFactores(
        hoja,
        pasos.map((paso) => paso.nodo),
        ambito,
      )
    : null;
  if (sumas) return evaluate(sumas, ambito, ctx);
  let valor = sinCorchetes(hoja, primerFactor(hoja, pasos[0]!.nodo, ambito, ctx, cima));
  const avisos = ctx.avisos && espina.conNumero;
  // only a degree asks
  const sigue = (i: number): boolean => {
    const otro = pasos[i + 1]?.nodo;
    return otro ? sigueUnidad(otro, ambito) || esRitmo(otro) : enUnidad;
  };
  for (let i = 0; i < pasos.length; i++) {
    const { nodo: paso, como, multiplicada, signo } = pasos[i]!;
    if (signo && esAngulo(valor)) {
      valor = new Quantity(valor.si, valor.dim, parseUnit('deg'));
      continue;
    }
    const { right } = paso;
    let derecha: Valor;
    if (multiplicada) derecha = binop(multiplicada, ambito, ctx, cima, sigue(i));
    else if (como === 'cadena' || trasUnidad(paso, ambito)) derecha = trasFactor(right, ambito, ctx, cima);
    else if (como === 'sola') derecha = evaluate(right, ambito, ctx);
    else derecha = trasFactor(right, ambito, ctx, 'factor');
    if (avisos) {
      avisaDenominador(paso, ctx);
      avisaFraccion(paso, ctx);
    }
    valor = opera(paso, valor, sinCorchetes(right, derecha), ambito, ctx, esGrado(right) && sigue(i));
  }
  if (medida) espina.sabida = valor;
  return valor;
}

/** The letters' values when the node was just read as a product of glued letters. */
const letrasDe = (nodo: Nodo, { _pegada }: Contexto): Valor[] | null =>
  nodo.type === 'id' && _pegada?.name === nodo.name ? _pegada.trozos : null;

/** N·e^(-λt) below the charge e of an electron: of a charge only whole powers mean something, as in e²/r². */
function comoNumeroE(base: Valor, { base: escrita, exp }: NodoPow, ctx: Contexto): Valor {
  const esCarga = escrita.type === 'id' && escrita.name.endsWith('e') && isQuantity(base) && !base.isDimensionless();
  if (!esCarga || sinGrupo(exp).type === 'num') return base;
  avisa(ctx, 'numero-e', '«e» se leyó en la potencia como el número e, no como tu variable.');
  return scalar(Math.E);
}

/** A power. Written on glued letters it belongs to the last one: ½at² is ½·a·t². */
export function potencia(nodo: NodoPow, ambito: Ambito | null, ctx: Contexto, cadena: Cadena = null): Valor {
  if (ctx.avisos) avisaPuntoDeProducto(nodo.base, ctx);
  ctx._pegada = null;
  const leida = cadena ? trasFactor(nodo.base, ambito, ctx, cadena) : evaluate(nodo.base, ambito, ctx);
  const trozos = letrasDe(nodo.base, ctx);
  const base = trozos ? leida : comoNumeroE(sinCorchetes(nodo.base, leida), nodo, ctx);
  const letra = isMatrix(base) ? letraTraspuesta(nodo.exp) : null;
  if (letra !== null && variableQueTapa(letra, ambito) === undefined) return traspuesta(base as Matrix);
  const exponente = evaluate(loDeDentro(nodo.exp), ambito, ctx);
  if (!trozos) return power(base, exponente, nodo, ctx);
  const ultima = power(comoNumeroE(trozos.at(-1)!, nodo, ctx), exponente, nodo, ctx);
  return [...trozos.slice(0, -1), ultima].reduce((a, b) => producto(a, b));
}
