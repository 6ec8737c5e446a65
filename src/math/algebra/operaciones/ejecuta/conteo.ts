/*
 * Answers counting questions: arrangements and selections, the pigeonhole principle and Pascal's
 * triangle. For the first group, cuentaDe validates n and r, picks an entry of CLASES by type and
 * wraps the Recuento it returns as the final answer; the entries can therefore assume non-negative
 * integers. Totals are bigint, so factorials keep all their digits, and a plain number is derived
 * only for the numero field. The other two runners read their own fields and build their answers
 * directly.
 */
import type { ContextoOperacion, DatosOperacion, Paso } from '../../../../core/ajenos';
import { fact, nCR, nCr, nPr, producto } from '../../../estadistica/combinatoria';
import { bigTex, comoNumero, esLargo, potB, TOPE_N } from './enteros';
import { entero, vacio } from './lee';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

/** A way of counting, with its formula and what it is for. */
interface Recuento {
  total: bigint;
  simbolo: string;
  pasos: Paso[];
  nota: string;
}

/**
 * A type of count. conR marks those that need r; for the others the field is not read and cuenta
 * receives 0.
 */
interface Clase {
  conR?: true;
  cuenta(n: number, r: number, d: DatosOperacion, ctx: ContextoOperacion): Recuento;
}

/** The product written out, as long as it fits on a line. */
const factores = (n: number, r: number, hasta: number): string => (r > 0 && r <= hasta ? ` = ${producto(n, r)}` : '');

/**
 * The answer for r greater than n when elements cannot repeat: a true zero with its explanation,
 * not an error. It also avoids writing (n − r)! with a negative number.
 */
const ninguno = (simbolo: string, nota: string): Recuento => ({
  total: 0n,
  simbolo,
  pasos: [paso('r es mayor que n', `${simbolo} = 0`)],
  nota,
});

const conFormula = (simbolo: string, formula: string, total: bigint, nota: string): Recuento => ({
  total,
  simbolo,
  pasos: [paso('Fórmula', `${simbolo} = ${formula} = ${bigTex(total)}`)],
  nota,
});

/**
 * Reads how often each distinct element appears, for example «3, 2, 1», split at spaces, commas or
 * semicolons. Each count must be at least 1.
 */
function repeticionesDe(escritas: string | undefined, n: number, ctx: ContextoOperacion): number[] {
  const piezas = (escritas ?? '').split(/[\s,;]+/).filter(Boolean);
  if (piezas.length === 0) {
    throw new Error(
      'Escribe en «Repeticiones» cuántas veces se repite cada elemento, separado por comas. Para BANANA (n = 6) son 3, 2, 1: tres aes, dos enes y una be.',
    );
  }
  const ks = piezas.map((p, i) => entero(p, ctx, `la repetición nº ${i + 1}`, 1, TOPE_N));
  const suma = ks.reduce((a, b) => a + b, 0);
  // The counts must add up to n: this also makes the later bigint division exact, since n! is
  // divisible by the product of those factorials, while bigint division would silently drop any
  // remainder.
  if (suma !== n) {
    throw new Error(
      `Las repeticiones suman ${suma} y n vale ${n}: tienen que coincidir, porque cada elemento cuenta una vez.`,
    );
  }
  return ks;
}

const CLASES: Readonly<Record<string, Clase>> = {
  variaciones: {
    conR: true,
    cuenta(n, r) {
      const simbolo = `V_{${n},\\,${r}}`;
      if (r > n) {
        return ninguno(
          simbolo,
          `Con r > n la respuesta es 0: no se pueden tomar ${r} elementos DISTINTOS de un grupo de ${n}. Ojo, la fórmula con factoriales no vale aquí porque (n − r)! sería el factorial de un negativo.`,
        );
      }
      // With n = 5 and r = 2 the total is 5 · 4 = 20, the same as 5!/3!. The written-out product
      // is added to the formula only for 1 to 10 factors, to keep it on one line.
      const total = nPr(n, r);
      const formula = `\\frac{n!}{(n-r)!} = \\frac{${n}!}{${n - r}!}${factores(n, r, 10)}`;
      return conFormula(
        simbolo,
        formula,
        total,
        `Importa el orden y NO se repite: hay n opciones para el primer puesto, n − 1 para el segundo… en total r factores. Ejemplo: repartir ${r} cargos distintos entre ${n} personas.`,
      );
    },
  },
  variaciones_con_repeticion: {
    conR: true,
    // No check on r against n is needed here: with repetition 2 symbols can fill 3 places, in 2^3
    // = 8 ways.
    cuenta: (n, r) =>
      conFormula(
        `VR_{${n},\\,${r}}`,
        `n^{r} = ${n}^{${r}}`,
        potB(n, r),
        `Importa el orden y SÍ se repite: hay n opciones en cada uno de los r puestos. Ejemplo: claves de ${r} cifras con ${n} símbolos distintos.`,
      ),
  },
  permutaciones: {
    cuenta: (n) =>
      conFormula(
        `P_{${n}}`,
        `n! = ${n}!${factores(n, n, 10)}`,
        fact(n),
        n === 0
          ? 'P(0) = 0! = 1: hay exactamente UNA forma de ordenar el conjunto vacío, no ninguna. Es el mismo convenio que hace que C(n, 0) = 1.'
          : `Se ordenan TODOS los elementos: es V(n, n). Ejemplo: formar una fila con ${n} personas.`,
      ),
  },
  permutaciones_circulares: {
    cuenta(n) {
      // Zero elements must be stopped here, because the count is (n − 1)! and would ask for the
      // factorial of −1. Four people at a round table give 3! = 6.
      if (n < 1) {
        throw new Error(
          'Las permutaciones circulares necesitan al menos un elemento: con 0 no hay a quién sentar a la mesa.',
        );
      }
      return conFormula(
        `PC_{${n}}`,
        `(n-1)! = ${n - 1}!`,
        fact(n - 1),
        'En círculo (una mesa redonda) girar a todo el mundo NO da una disposición nueva: se fija a uno y se ordenan los demás, y por eso es (n − 1)! y no n!.',
      );
    },
  },
  permutaciones_con_repeticion: {
    cuenta(n, _r, d, ctx) {
      const ks = repeticionesDe(d.repeticiones, n, ctx);
      // Multiplies the factorials of the repeated groups, starting at 1n so that the product stays
      // a bigint. For BANANA, 3! · 2! · 1! = 12 and 720 / 12 = 60.
      const abajo = ks.reduce((p, k) => p * fact(k), 1n);
      return conFormula(
        `PR_{${n}}`,
        `\\frac{${n}!}{${ks.map((k) => `${k}!`).join('\\cdot ')}} = \\frac{${bigTex(fact(n))}}{${bigTex(abajo)}}`,
        fact(n) / abajo,
        'Los elementos iguales no se distinguen: cada permutación aparece repetida tantas veces como maneras hay de barajar los repetidos entre sí, y por eso se divide por el factorial de cada grupo.',
      );
    },
  },
  combinaciones: {
    conR: true,
    // Gives the factorial formula and then a second step that reaches the same total from the
    // variations: with n = 5 and r = 2, 20 ordered choices divided by 2! leave 10 groups. The r >
    // n case must leave first, as both steps use n − r or V(n, r).
    cuenta(n, r) {
      const simbolo = `\\binom{${n}}{${r}}`;
      if (r > n) {
        return ninguno(
          simbolo,
          `Con r > n la respuesta es 0: no hay ningún grupo de ${r} elementos dentro de un conjunto de ${n}.`,
        );
      }
      const total = nCr(n, r);
      const recuento = conFormula(
        simbolo,
        `\\frac{n!}{r!\\,(n-r)!} = \\frac{${n}!}{${r}!\\,${n - r}!}`,
        total,
        `NO importa el orden: cada grupo aparece r! veces entre las variaciones, así que se divide por r!. Ejemplo: elegir un comité de ${r} personas entre ${n}, sin cargos.`,
      );
      const deVariaciones = `\\frac{V_{${n},\\,${r}}}{${r}!} = \\frac{${bigTex(nPr(n, r))}}{${bigTex(fact(r))}}`;
      recuento.pasos.push(
        paso('De las variaciones a las combinaciones', `${simbolo} = ${deVariaciones} = ${bigTex(total)}`),
      );
      return recuento;
    },
  },
  combinaciones_con_repeticion: {
    conR: true,
    // Choosing 2 scoops from 3 flavours gives C(3 + 2 − 1, 2) = C(4, 2) = 6. When n and r are both
    // 0 the version with numbers is left out, since its upper entry would be −1.
    cuenta: (n, r) =>
      conFormula(
        `CR_{${n},\\,${r}}`,
        `\\binom{n+r-1}{r}${n + r > 0 ? ` = \\binom{${n + r - 1}}{${r}}` : ''}`,
        nCR(n, r),
        `Sin orden y con repetición. Es el reparto de r bolas en n cajas («barras y estrellas»): ejemplo, pedir ${r} bolas de helado entre ${n} sabores.`,
      ),
  },
  factorial: {
    cuenta(n) {
      const total = fact(n);
      return {
        total,
        simbolo: `${n}!`,
        pasos: [paso('Fórmula', `${n}!${factores(n, n, 12)} = ${bigTex(total)}`)],
        nota:
          n === 0
            ? '0! = 1 por convenio: es el producto vacío, y sin él no cuadrarían ni C(n, 0) ni la fórmula del binomio.'
            : `El producto de todos los enteros de 1 a ${n}.`,
      };
    },
  },
};

const cuentaDe: Ejecuta = (d, ctx) => {
  const tipo = d.tipo || 'combinaciones';
  // No lower limit is passed to entero, so a negative n reaches the check below and gets a message
  // suited to the type: a missing factorial or an impossible set.
  const n = entero(d.n, ctx, 'n', undefined, TOPE_N);
  if (n < 0) {
    throw new Error(
      tipo === 'factorial'
        ? `El factorial solo está definido para enteros no negativos: (${n})! no existe. La función Gamma, que extiende el factorial, tiene un polo justo en cada entero negativo.`
        : `n tiene que ser un entero no negativo: no existe un conjunto de ${n} elementos.`,
    );
  }
  const clase = Object.hasOwn(CLASES, tipo) ? CLASES[tipo]! : null;
  // An unknown type leaves clase null and r at 0, so it passes the check on r and is reported by
  // name just after.
  const r = clase?.conR ? entero(d.r, ctx, 'r', undefined, TOPE_N) : 0;
  if (r < 0) throw new Error(`r tiene que ser un entero no negativo: no se pueden tomar ${r} elementos.`);
  if (!clase) throw new Error(`No conozco el tipo de recuento «${tipo}».`);
  // Every entry gets the same four arguments, though only permutations with repetition use the
  // last two, to read the group sizes.
  const { total, simbolo, pasos, nota } = clase.cuenta(n, r, d, ctx);
  const cifras = String(total).length;
  return {
    latex: `${simbolo} = ${bigTex(total)}`,
    texto: String(total),
    numero: comoNumero(total),
    pasos,
    nota: esLargo(total)
      ? `${nota} El número tiene ${cifras} cifras: arriba se ve recortado, pero el valor exacto está completo en el texto.`
      : nota,
  };
};

/**
 * Upper limit for objects, boxes and k. Below it n and m are exact as ordinary numbers, but m · (k
 * − 1) can approach 10^18, past the integers a number holds exactly.
 */
const MUCHAS = 1e9;

const palomar: Ejecuta = (d, ctx) => {
  const n = entero(d.objetos, ctx, 'Los objetos', 0, MUCHAS);
  const m = entero(d.cajas, ctx, 'Las cajas', 1, MUCHAS);
  // The fullest box holds at least the quotient rounded up: 10 objects in 3 boxes give ⌈10/3⌉ = 4.
  // The cajas field has a minimum of 1, so there is no division by zero.
  const t = Math.ceil(n / m);
  const cuenta = `\\left\\lceil \\frac{${n}}{${m}} \\right\\rceil = ${t}`;
  const remate =
    n > m
      ? `Como hay más objetos (${n}) que cajas (${m}), en alguna caen al menos dos: ese es el principio del palomar en su forma sencilla.`
      : n === m
        ? 'Con tantos objetos como cajas puede tocar a uno por caja: el principio no garantiza nada más.'
        : 'Hay menos objetos que cajas, así que pueden quedar cajas vacías y el principio no dice nada.';
  // Proof by contradiction with the real numbers: with at most 3 in each of 3 boxes only 9 of the
  // 10 objects fit. With no objects t is 0 and the sentence is dropped, as it would speak of −1
  // per box.
  const conMenos =
    t > 0
      ? ` Si alguien intentara dejar todas con menos, no llegaría a ${n} objetos: ${m} · ${t - 1} = ${m * (t - 1)} < ${n}.`
      : '';
  const r: Respuesta & { pasos: Paso[] } = {
    latex: cuenta,
    texto: String(t),
    numero: t,
    pasos: [paso('El reparto más justo posible', cuenta)],
    nota: `Repartiendo lo más equitativamente posible, la caja más llena se queda con ⌈n/m⌉.${conMenos} ${remate}`,
  };
  // The inverse question is optional; without k the answer ends here, and with it the result below
  // extends r.
  if (vacio(d.garantizar)) return r;
  const k = entero(d.garantizar, ctx, 'k', 1, MUCHAS);
  // Smallest number of objects that forces k into one box: fill all m boxes with k − 1 and add
  // one. For 3 boxes and k = 4 that is 3 · 3 + 1 = 10. It is computed in bigint because of the
  // size the limits allow.
  const hacenFalta = BigInt(m) * BigInt(k - 1) + 1n;
  const formula = `${m}\\cdot(${k}-1) + 1 = ${bigTex(hacenFalta)}`;
  return {
    ...r,
    latex: `${r.latex}\\qquad ${formula}`,
    pasos: [...r.pasos, paso(`Para garantizar ${k} en la misma caja`, `${formula}\\ \\text{objetos}`)],
    nota: `${r.nota} Con ${m}·(k − 1) = ${hacenFalta - 1n} objetos aún podrían quedar todas las cajas con k − 1; uno más ya no cabe en ninguna sin llegar a ${k}.`,
  };
};

/**
 * Power 0 disappears and power 1 loses its exponent, so terms read as ab and not a^{1}b^{1}.
 */
const potencia = (letra: string, n: number): string => (n === 0 ? '' : n === 1 ? letra : `${letra}^{${n}}`);

const pascal: Ejecuta = (d, ctx) => {
  // The limit of 20 bounds the size of the triangle, whose width and height both grow with n.
  const n = entero(d.n, ctx, 'n', 0, 20);
  const k = vacio(d.k) ? null : entero(d.k, ctx, 'k', 0, 20);
  const filas = Array.from({ length: n + 1 }, (_, i) => {
    const numeros = Array.from({ length: i + 1 }, (_, j) => {
      const v = String(nCr(i, j));
      return i === n && j === k ? `\\boxed{${v}}` : v;
    });
    // Numbers occupy every other column, and each row starts one column further left than the row
    // above, which centres the triangle. For n = 2 the rows start after 2, 1 and 0 empty cells,
    // and the last one spans 5 columns of the 6 declared.
    return '& '.repeat(n - i) + numeros.join(' & & ');
  });
  const triangulo = `\\begin{array}{${'c'.repeat(2 * n + 2)}} ${filas.join(' \\\\[3pt] ')} \\end{array}`;
  const terminos = Array.from({ length: n + 1 }, (_, j) => {
    const c = nCr(n, j);
    // A coefficient of 1 is not written. For n = 0 the coefficient and both powers are all empty,
    // so the fallback supplies the 1 that (a+b)^0 is worth.
    return `${c === 1n ? '' : c}${potencia('a', n - j)}${potencia('b', j)}` || '1';
  });
  const pasos = [
    paso(`El triángulo hasta la fila ${n}`, triangulo),
    paso('Desarrollo de la potencia del binomio', `(a+b)^{${n}} = ${terminos.join(' + ')}`),
  ];
  const nota =
    'Cada número es la suma de los dos de arriba: C(n, k) = C(n−1, k−1) + C(n−1, k), que es la regla de Pascal. La fila n son los coeficientes de (a + b)ⁿ, y su suma vale 2ⁿ, que es el número de subconjuntos de un conjunto de n elementos.';
  // Without k the whole triangle is the main result; with k the binomial number takes its place
  // and the triangle moves to the steps.
  if (k === null) return { latex: triangulo, texto: `fila ${n}`, pasos, nota };
  const v = nCr(n, k);
  const resaltado = `\\binom{${n}}{${k}} = ${v}`;
  return {
    latex: resaltado,
    texto: String(v),
    numero: comoNumero(v),
    pasos: [...pasos, paso('El número resaltado', resaltado)],
    nota,
  };
};

export const conteo: Readonly<Record<string, Ejecuta>> = {
  conteo: cuentaDe,
  palomar,
  triangulo_pascal: pascal,
};
