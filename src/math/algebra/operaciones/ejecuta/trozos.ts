/*
 * Turns a piecewise function into a sum of Heaviside steps and back, as two operations. Both parse
 * the written fields into trees with nodoDe, build the other form, and have discrepa compare the
 * two before anything is returned, so a mismatch throws instead of giving an answer. The
 * comparison needs numeric cuts, and going to steps it is skipped when some cut has letters in it.
 * Throughout, piece i lies between cortes[i - 1] and cortes[i], so there is one cut fewer than
 * pieces and a missing neighbour means that the stretch has no end on that side.
 */
import type { ContextoOperacion } from '../../../../core/ajenos';
import { nombreTex, toLatex } from '../../../../core/evaluador/muestra';
import { texEscapa } from '../../../../core/evaluador/muestra/escrito';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { motivoDe } from '../../../../kits/comun';
import { hojaDe, lee as leeLlana } from '../../../formulas/lectura-llana';
import { discrepa, enLimpio, numeral, saltos, sinEscalones, type Vale, valorDe } from './arbol-escalones';
import { exacto, tex } from './escribe';
import { conSaltos, llano, renglonesDe } from './lee';
import { type Ejecuta, paso } from './respuesta';

/** More do not fit in a brace. */
const CORTES_MAX = 40;

/**
 * Of an equation only the left side is kept: «x^2 = 0» counts as x^2. An empty text, a reading
 * error and a text without an expression each throw their own message; quien names the field in
 * the first of them.
 */
function nodoDe(escrito: string, quien: string, { scope }: ContextoOperacion): Nodo {
  const texto = llano(escrito);
  if (!texto) throw new Error(`Falta ${quien}.`);
  let nodo: Nodo | null;
  try {
    const s = leeLlana(texto, hojaDe(scope));
    nodo = s.type === 'empty' ? null : s.type === 'equation' ? s.left : s.expr;
  } catch (error) {
    throw new Error(`No entiendo «${texto}»: ${motivoDe(error)}`);
  }
  if (!nodo) throw new Error(`«${texto}» no es una expresión que se pueda calcular.`);
  return nodo;
}

/** Without the parentheses around a lone number or name. */
const desnudo = (n: Nodo): Nodo =>
  n.type === 'group' && (n.arg.type === 'num' || n.arg.type === 'id') ? n.arg : conHijos(n, desnudo);

/**
 * Drops needless parentheses first, so a grouped (3) prints as 3. Sums keep theirs, because there
 * they change the value.
 */
const escribe = (n: Nodo): string => toLatex(desnudo(n));

/**
 * A leading minus counts as a sum, because −b after another minus needs parentheses just as b + c
 * does.
 */
const esSuma = (n: Nodo): boolean => n.type === 'neg' || (n.type === 'bin' && (n.op === '+' || n.op === '-'));
const grupo = (arg: Nodo): Nodo => (esSuma(arg) ? { type: 'group', arg } : arg);
/**
 * Only the right side is wrapped: a − (b − c) printed without parentheses would read as (a − b) −
 * c, while the left side already associates that way.
 */
const resta = (left: Nodo, right: Nodo): Nodo => ({ type: 'bin', op: '-', left, right: grupo(right) });

/** A piece with the part of the line where it holds. */
function llave(variable: string, piezas: readonly string[], cortes: readonly string[]): string {
  const v = nombreTex(variable);
  // Each cut belongs to the piece on its right. With cuts 0 and 3 the three pieces get x < 0, 0 ≤
  // x < 3 and x ≥ 3.
  const donde = piezas.map((_, i) => {
    const [desde, hasta] = [cortes[i - 1], cortes[i]];
    if (desde === undefined) return hasta === undefined ? '\\text{siempre}' : `${v} < ${hasta}`;
    return hasta === undefined ? `${v} \\ge ${desde}` : `${desde} \\le ${v} < ${hasta}`;
  });
  const filas = piezas.map((p, i) => `${p} & \\text{si } ${donde[i]}`);
  return `f(${v}) = \\begin{cases} ${filas.join(' \\\\ ')} \\end{cases}`;
}

/** The same function for the sheet: trozos(x < 0, x^2, …). */
function paraLaHoja(variable: string, piezas: readonly string[], cortes: readonly string[]): string {
  // Only the upper limit of each piece is written, and the last piece has no condition at all:
  // pieces p, q, r with cuts 0 and 3 give trozos(x < 0, p, x < 3, q, r). That is right only if the
  // conditions are tried in order, so the cuts must ascend.
  const partes = piezas.flatMap((p, i) => (i < cortes.length ? [`${variable} < ${cortes[i]}`, p] : [p]));
  return `trozos(${partes.join(', ')})`;
}

/** A long sum on several lines, each new one after its sign. */
function enRenglones(terminos: readonly string[], cabeza = '', porRenglon = 2): string {
  // A later term that brings its own minus has it cut off and written again with spaces, so «+ -f»
  // cannot appear. The first term stays as it is.
  const conSigno = (t: string, i: number): string => (i === 0 ? t : t.startsWith('-') ? ` - ${t.slice(1)}` : ` + ${t}`);
  const escritos = terminos.map(conSigno);
  if (terminos.length <= porRenglon) return cabeza + escritos.join('');
  // Five terms at three to a line make two lines, one of three and one of two. The signs were put
  // in before slicing, so each new line starts with its own sign.
  const renglones = Array.from({ length: Math.ceil(terminos.length / porRenglon) }, (_, i) =>
    escritos.slice(i * porRenglon, (i + 1) * porRenglon).join(''),
  );
  return `\\begin{aligned} ${cabeza}&${renglones.join(' \\\\ &\\quad ')} \\end{aligned}`;
}

/** x − a, with the signs inside worked out: x + 2 for a cut at −2. */
function argumento(variable: string, corte: Nodo, valor: number | null): Nodo {
  const x: Nodo = { type: 'id', name: variable };
  // A cut with letters, or one written as an operation such as 1/2, stays as a subtraction from x
  // even when its value is known, so it is shown as it was typed.
  if (valor === null || (corte.type !== 'num' && corte.type !== 'neg')) return resta(x, corte);
  // x − 0 is just x. For a cut at −2 the line below gives x + 2, taking the size from Math.abs and
  // the sign from the operator.
  if (valor === 0) return x;
  return { type: 'bin', op: valor < 0 ? '+' : '-', left: x, right: numeral(Math.abs(valor)) };
}

/** f₂ − f₁ as it stands in the bracket; null when both are the same function. */
function corchete(arriba: Nodo, abajo: Nodo): Nodo | null {
  // Sameness is judged by the printed text, so two equal functions that print differently still
  // get a bracket.
  if (toText(arriba) === toText(abajo)) return null;
  if (abajo.type === 'num' && abajo.value === 0) return arriba;
  // Two constants are subtracted on the spot: 4 above and 7 below give −3. The zero cases around
  // this line avoid writing f − 0 or 0 − f.
  if (arriba.type === 'num' && abajo.type === 'num') return numeral(arriba.value - abajo.value);
  return arriba.type === 'num' && arriba.value === 0 ? { type: 'neg', arg: grupo(abajo) } : resta(arriba, abajo);
}

const heaviside = (arg: Nodo): Nodo => ({ type: 'call', name: 'heaviside', rawName: 'heaviside', args: [arg] });
/**
 * Used for the displayed steps only. The tree that is checked and printed as text holds real
 * heaviside calls.
 */
const H = (dentro: string): string => `H\\!\\left(${dentro}\\right)`;

const trozosAEscalones: Ejecuta = (d, ctx) => {
  const variable = d.variable?.trim() || 'x';
  const piezasTxt = renglonesDe(d.piezas);
  // Turns a comma into a semicolon unless it stands between two digits, where it is a decimal
  // comma: «0, 3» becomes two cuts, while «2,5» stays one number.
  const cortesTxt = renglonesDe((d.cortes ?? '').replace(/,(?!\d)|(?<!\d),/g, ';'));
  const n = piezasTxt.length;
  if (n < 2) {
    throw new Error('Hacen falta al menos DOS piezas: una función a trozos con una sola pieza no necesita escalones.');
  }
  if (cortesTxt.length !== n - 1) {
    const llegaron = cortesTxt.length === 1 ? 'llegó 1' : `llegaron ${cortesTxt.length}`;
    throw new Error(
      `Con ${n} piezas ${n === 2 ? 'hace falta 1 corte' : `hacen falta ${n - 1} cortes`}, y ${llegaron}. Cada corte es el punto donde una pieza deja el sitio a la siguiente. Sepáralos con punto y coma.`,
    );
  }
  if (n > CORTES_MAX) throw new Error(`Hasta ${CORTES_MAX} piezas; hay ${n}.`);
  const piezas = piezasTxt.map((p, i) => nodoDe(p, `la pieza f${i + 1}`, ctx));
  const cortes = cortesTxt.map((c, i) => nodoDe(c, `el corte ${i + 1}`, ctx));
  const vale: Vale = valorDe(variable, ctx.scope);
  // A null marks a cut without a numeric value. A single one makes numericos null, which turns off
  // both the order check and the comparison with the pieces.
  const valores = cortes.map((c) => vale(c, Number.NaN));
  const numericos = valores.every((v) => v !== null) ? (valores as number[]) : null;
  // The order is strict: a repeated cut is refused too, since it would leave a piece with no room.
  if (numericos?.some((v, i) => i > 0 && v <= numericos[i - 1]!)) {
    throw new Error(
      `Los cortes tienen que ir de menor a mayor, y llegaron ${cortesTxt.join('; ')}. Ordena las piezas de izquierda a derecha en la recta real.`,
    );
  }
  const argumentos = cortes.map((c, i) => argumento(variable, c, valores[i]!));
  const corchetes = cortes.map((_, i) => corchete(piezas[i + 1]!, piezas[i]!));
  // Starts from the first piece and adds (next − previous)·H(x − cut) at each cut. Pieces 5, 2, 4
  // have brackets −3 and 2: left of both cuts the sum is 5, between them 5 − 3 = 2, and past them
  // 5 − 3 + 2 = 4. A null bracket adds nothing.
  const total = corchetes.reduce<Nodo>(
    (suma, b, i) =>
      b
        ? {
            type: 'bin',
            op: '+',
            left: suma,
            right: { type: 'bin', op: '*', left: { type: 'group', arg: b }, right: heaviside(argumentos[i]!) },
          }
        : suma,
    piezas[0]!,
  );
  const mal = numericos && discrepa(total, piezas, numericos, vale);
  if (mal) {
    throw new Error(
      `La forma con escalones no coincide con las piezas en ${variable} = ${exacto(mal.x)}: la pieza f${mal.i + 1} vale ${exacto(mal.esperado)} y la expresión con escalones da ${exacto(mal.dio)}. Revisa el orden de las piezas y de los cortes.`,
    );
  }
  const v = nombreTex(variable);
  const f = (i: number): string => `f_{${i + 1}}(${v})`;
  const cabeza = `f(${v}) = {}`;
  // A negative cut is kept raw here, as x − (−2), because the later step on inner signs shows how
  // it becomes x + 2.
  const crudos = cortes.map((c) => `${v} - ${c.type === 'neg' ? `(${escribe(c)})` : escribe(c)}`);
  const resueltos = argumentos.map(escribe);
  // Opens each bracket into its two terms, −f₁H + f₂H, which the factoring step then gathers
  // again. Cuts that make no jump still appear here.
  const pares = (dentro: readonly string[]): string[] =>
    dentro.flatMap((h, i) => [`-${f(i)}\\,${H(h)}`, `${f(i + 1)}\\,${H(h)}`]);
  // Cuts with a null bracket drop out from here on, and the note says how many did.
  const final = corchetes.flatMap((b, i) => (b ? [`\\left[${escribe(b)}\\right]\\,${H(resueltos[i]!)}`] : []));
  // on one line, as a formula takes it when it is pasted there
  const latex = enRenglones([escribe(piezas[0]!), ...final], '', Number.POSITIVE_INFINITY);
  const vacios = corchetes.filter((b) => !b).length;
  const cortesTex = cortes.map(escribe);
  const notas = [
    `En cada corte el escalón vale ½, así que ahí la función toma el promedio de las dos piezas. La expresión ya está lista para «f(${variable}) := …», para evaluar y para graficar.`,
    vacios > 0 &&
      `${vacios === 1 ? 'Un corte no aparece' : `${vacios} cortes no aparecen`} porque las dos piezas que separa son la misma: ahí la función no salta.`,
    !numericos && 'Algún corte lleva letras: no se ha podido comprobar el orden ni el valor por tramos.',
  ];
  // The text is printed from the same tree that was compared with the pieces, while the LaTeX is
  // put together from strings alongside it.
  return {
    latex,
    texto: toText(total),
    pasos: [
      paso('Las piezas y los cortes', llave(variable, piezas.map(escribe), cortesTex)),
      paso('La función completa', enRenglones([f(0), ...pares(crudos)], cabeza, 3)),
      paso('Resolviendo los signos internos', enRenglones([f(0), ...pares(resueltos)], cabeza, 3)),
      paso(
        'Factorizando',
        enRenglones([f(0), ...resueltos.map((h, i) => `\\left[${f(i + 1)} - ${f(i)}\\right]\\,${H(h)}`)], cabeza),
      ),
      paso('Reemplazando las funciones', enRenglones([escribe(piezas[0]!), ...final], cabeza)),
      paso(
        'Para escribirla a trozos en la hoja',
        `\\texttt{${texEscapa(paraLaHoja(variable, piezasTxt.map(llano), cortesTxt.map(llano)))}}`,
      ),
    ],
    nota: notas.filter(Boolean).join(' '),
  };
};

const escalonesATrozos: Ejecuta = (d, ctx) => {
  const variable = d.variable?.trim() || 'x';
  const nodo = nodoDe(conSaltos(d.expresion), 'la expresión con escalones', ctx);
  const vale = valorDe(variable, ctx.scope);
  const cortes = saltos(nodo, variable, vale);
  if (cortes.length === 0) {
    throw new Error(
      `No encuentro ningún escalón en «${d.expresion?.trim()}». Escríbelo con heaviside(${variable} − a), H(${variable} − a) o pulso(${variable}, a, b).`,
    );
  }
  if (cortes.length > CORTES_MAX) {
    throw new Error(`Hay ${cortes.length} puntos de corte: demasiados para escribir la llave.`);
  }
  // The NaN added at the end stands for the missing right end of the last stretch, so n cuts give
  // n + 1 pieces.
  const piezas = [...cortes, Number.NaN].map((hasta, i) => {
    const desde = cortes[i - 1];
    // How far to step from the only cut of an open stretch: at least 1, and a thousandth of the
    // cut when that is more, so 5000 gives 5. Beside a huge cut, adding just 1 could be lost in
    // rounding.
    const lejos = Math.max(1, Math.abs(desde ?? hasta) * 1e-3);
    // A point strictly inside the stretch, which decides whether each step is on or off there.
    // Between cuts 3 and 6 it is 4.5.
    const dentro = desde === undefined ? hasta - lejos : Number.isNaN(hasta) ? desde + lejos : (desde + hasta) / 2;
    return enLimpio(sinEscalones(nodo, dentro, vale), variable);
  });
  // The tidied pieces are text and are read again, so what gets compared with the original is the
  // very text that the sheet receives.
  const nodos = piezas.map((p, i) => nodoDe(p, `la pieza del tramo ${i + 1}`, ctx));
  const mal = discrepa(nodo, nodos, cortes, vale);
  if (mal) {
    throw new Error(
      `La función a trozos que salió no coincide con la expresión original en ${variable} = ${exacto(mal.x)} (${exacto(mal.dio)} frente a ${exacto(mal.esperado)}). No te la enseño: sería un resultado creíble y falso.`,
    );
  }
  const brace = llave(
    variable,
    nodos.map(escribe),
    cortes.map((c) => tex(c, 12)),
  );
  return {
    latex: brace,
    texto: paraLaHoja(variable, piezas, cortes.map(exacto)),
    pasos: [
      paso('La expresión de partida', escribe(nodo)),
      paso(
        'Los puntos donde salta',
        cortes.map((c, i) => `${nombreTex(variable)}_{${i + 1}} = ${tex(c, 12)}`).join(',\\quad '),
      ),
      paso('En cada tramo el escalón vale 0 o 1', brace),
    ],
    nota: 'En cada corte el escalón vale ½, así que la función original toma ahí el promedio de las dos piezas; la llave, en cambio, se queda con la de la derecha.',
  };
};

export const trozos: Readonly<Record<string, Ejecuta>> = {
  trozos_a_escalones: trozosAEscalones,
  escalones_a_trozos: escalonesATrozos,
};
