import { grafemas } from '../../../../core/comun/texto';
import {
  combinaciones,
  combRep,
  fact,
  nCR,
  nCr,
  nPr,
  permDistintas,
  variaciones,
  varRep,
} from '../../../estadistica/combinatoria';
import { partirPalabras } from '../../../formulas/lectura-llana';
import { bigTex, bigTxt, comoNumero, potB, TOPE_N } from './enteros';
import { enCuadro } from './escribe';
import { dudaDeElementos, entero, vacio } from './lee';
import { type Ejecuta, paso } from './respuesta';

/** More take the page seconds to typeset. */
const FILAS_MAX = 50;
const ELEMENTOS_MAX = 12;

/** What is taken: with order or without it, with repetition (R) or not. */
const GRUPOS = { V: variaciones, VR: varRep, C: combinaciones, CR: combRep };

/** One letter as people see it: é, and a family emoji, are one. */
const letrasDe = (texto: string): string[] => grafemas(texto.normalize('NFC'));

const alfabetico = new Intl.Collator('es', { numeric: true });

function sueltosDe(texto: string): string[] {
  if (/[,;\n]/.test(texto)) return partirPalabras(texto);
  if (/\s/.test(texto)) return texto.split(/\s+/);
  return /^\d+$/.test(texto) ? [texto] : letrasDe(texto);
}

/** «a, b, c», «abc» or 🍎🍌: the elements in their order, each once, and those that were written more often. */
function elementosDe(escritos: string | undefined): { els: string[]; repes: string[] } {
  const texto = (escritos ?? '').trim().replace(/^\{|\}$/g, '');
  const todos = sueltosDe(texto.normalize('NFC')).filter(Boolean);
  const els = [...new Set(todos)].sort(alfabetico.compare);
  return { els, repes: els.filter((e) => todos.indexOf(e) !== todos.lastIndexOf(e)) };
}

/** Numbered from 1, row by row. */
const numerados = (grupos: readonly string[], columnas: number): string =>
  grupos.length === 0
    ? '\\text{ningún grupo}'
    : enCuadro(
        grupos.map((g, i) => `${i + 1}) ${g}`),
        columnas,
      );

const seEscriben = (lista: readonly unknown[], hay: bigint): string =>
  hay > BigInt(lista.length) ? ` Se escriben los primeros ${lista.length} de ${bigTxt(hay)}.` : '';

interface Modo {
  clase: keyof typeof GRUPOS;
  total(n: number, r: number): bigint;
  formula(n: number, r: number): string;
}

const MODOS: Readonly<Record<string, Modo>> = {
  variaciones: {
    clase: 'V',
    total: nPr,
    formula: (n, r) => `V_{${n},\\,${r}}${r > n ? '' : ` = \\frac{${n}!}{${n - r}!}`}`,
  },
  variaciones_con_repeticion: { clase: 'VR', total: potB, formula: (n, r) => `VR_{${n},\\,${r}} = ${n}^{${r}}` },
  permutaciones: { clase: 'V', total: (n) => fact(n), formula: (n) => `P_{${n}} = ${n}!` },
  combinaciones: { clase: 'C', total: nCr, formula: (n, r) => `\\binom{${n}}{${r}}` },
  combinaciones_con_repeticion: {
    clase: 'CR',
    total: nCR,
    formula: (n, r) => `CR_{${n},\\,${r}} = \\binom{${n + r - 1}}{${r}}`,
  },
};

const grupos: Ejecuta = (d, ctx) => {
  const { els, repes } = elementosDe(d.elementos);
  dudaDeElementos(d.elementos, ctx);
  const n = els.length;
  if (n === 0) throw new Error('Escribe los elementos: «a, b, c, d» (o pegados, «abcd», o 🍎🍌🍇).');
  if (n > ELEMENTOS_MAX) {
    throw new Error(
      `Hasta ${ELEMENTOS_MAX} elementos distintos para escribirlos todos; has puesto ${n}. Para solo contar, usa «Contar: variaciones, permutaciones y combinaciones», que no tiene tope.`,
    );
  }
  const tipo = d.tipo || 'variaciones';
  const r = tipo === 'permutaciones' ? n : entero(d.r, ctx, 'r', 0, ELEMENTOS_MAX);
  const modo = Object.hasOwn(MODOS, tipo) ? MODOS[tipo]! : null;
  if (!modo) throw new Error(`No conozco el tipo «${tipo}».`);
  const { clase } = modo;
  const total = modo.total(n, r);
  const formula = `${modo.formula(n, r)} = ${bigTex(total)}`;
  const sinOrden = clase === 'C' || clase === 'CR';
  const conRepeticion = clase === 'VR' || clase === 'CR';
  const [a, b] = [els[0]!, els[1] ?? els[0]!];
  const columnas = Math.max(1, Math.min(6, Math.floor(26 / Math.max(2, r + 1))));
  const escritos = GRUPOS[clase](els, r, FILAS_MAX * columnas).map((g) =>
    r === 0 ? '( ) el grupo vacío' : g.join(sinOrden || els.some((e) => e.length > 2) ? ' ' : ''),
  );
  const notas = [
    sinOrden
      ? `No importa el orden: «${a}${b}» y «${b}${a}» son EL MISMO grupo y solo se escribe una vez.`
      : `Importa el orden: «${a}${b}» y «${b}${a}» son dos grupos distintos y los dos aparecen.`,
    conRepeticion
      ? `Se puede repetir, así que «${a}${a}» también cuenta.`
      : `No se repite, así que no verás «${a}${a}».`,
    r === 0 && 'Con r = 0 hay exactamente un grupo, el vacío: por eso el total es 1 y no 0.',
    r > n && !conRepeticion && `Con r > n no hay ninguno: no se pueden tomar ${r} elementos distintos de ${n}.`,
    repes.length > 0 &&
      `Los elementos repetidos (${repes.join(', ')}) se cuentan una sola vez; para permutar letras repetidas está «Anagramas».`,
  ];
  return {
    latex: formula,
    texto: String(total),
    numero: comoNumero(total),
    pasos: [paso('Cuántos hay', formula), paso('Los grupos, en orden alfabético', numerados(escritos, columnas))],
    nota: notas.filter(Boolean).join(' ') + seEscriben(escritos, total),
  };
};

const LETRAS_MAX = 100;
const LETRAS_A_ESCRIBIR = 9;

const anagramas: Ejecuta = (d) => {
  const letras = letrasDe((d.palabra ?? '').replace(/\s/g, '').toLocaleUpperCase('es'));
  const n = letras.length;
  if (n === 0) throw new Error('Escribe una palabra.');
  if (n > LETRAS_MAX) throw new Error(`Hasta ${LETRAS_MAX} letras; has puesto ${n}.`);
  const veces = new Map<string, number>();
  for (const l of letras) veces.set(l, (veces.get(l) ?? 0) + 1);
  const repetidas = [...veces].filter(([, k]) => k > 1).sort(([a], [b]) => alfabetico.compare(a, b));
  const abajo = repetidas.reduce((p, [, k]) => p * fact(k), 1n);
  const total = fact(n) / abajo;
  const formula = repetidas.length
    ? `\\frac{${n}!}{${repetidas.map(([, k]) => `${k}!`).join('\\cdot ')}} = \\frac{${bigTex(fact(n))}}{${bigTex(abajo)}}`
    : `${n}!`;
  const caben = n <= LETRAS_A_ESCRIBIR;
  const columnas = n <= 4 ? 6 : 4;
  const lista = caben ? permDistintas(letras, FILAS_MAX * columnas, alfabetico.compare).map((p) => p.join('')) : [];
  const nota = repetidas.length
    ? `Las letras repetidas (${repetidas.map(([l, k]) => `${l} ×${k}`).join(', ')}) no se distinguen: intercambiarlas entre sí no da una palabra nueva, así que se divide por el factorial de cada grupo.`
    : 'No hay ninguna letra repetida, así que son las n! permutaciones de siempre.';
  return {
    latex: `PR_{${n}} = ${bigTex(total)}`,
    texto: String(total),
    numero: comoNumero(total),
    pasos: [
      paso('Fórmula', `PR_{${n}} = ${formula} = ${bigTex(total)}`),
      ...(caben ? [paso('Los anagramas', numerados(lista, columnas))] : []),
    ],
    nota: caben
      ? nota + seEscriben(lista, total)
      : `${nota} Con más de ${LETRAS_A_ESCRIBIR} letras solo se cuenta: escribirlos todos no cabría.`,
  };
};

const LISTADOS_MAX = 4 * FILAS_MAX;

const subconjuntos: Ejecuta = (d, ctx) => {
  const { els } = elementosDe(d.elementos);
  dudaDeElementos(d.elementos, ctx);
  const n = els.length || entero(d.n, ctx, 'n', 0, TOPE_N);
  const total = potB(2, n);
  const menosUno = `2^{${n}} - 1 = ${bigTex(total - 1n)}`;
  const pasos = [paso('Todos los subconjuntos', `2^{${n}} = ${bigTex(total)}`)];
  if (n > 0) {
    pasos.push(paso('Sin el vacío', menosUno), paso('Propios (todos menos el conjunto entero)', menosUno));
  }
  let nota =
    'Cada elemento se decide por separado: entra o no entra. Son n decisiones de dos opciones, o sea 2ⁿ subconjuntos, contando el vacío y el conjunto entero.';
  let respuesta = { latex: `2^{${n}} = ${bigTex(total)}`, valor: total };
  if (!vacio(d.k)) {
    const k = entero(d.k, ctx, 'k', undefined, TOPE_N);
    if (k < 0) throw new Error(`k tiene que ser un entero no negativo: no hay subconjuntos de ${k} elementos.`);
    const valor = nCr(n, k);
    respuesta = { latex: `\\binom{${n}}{${k}} = ${bigTex(valor)}`, valor };
    pasos.push(paso(`De tamaño exactamente ${k}`, respuesta.latex));
    nota +=
      k > n
        ? ` Con k > n la respuesta es 0: no cabe un subconjunto de ${k} elementos en uno de ${n}.`
        : ' Los de tamaño k son C(n, k); si sumas C(n, 0) + C(n, 1) + … + C(n, n) vuelve a salir 2ⁿ, que es la fila n del triángulo de Pascal.';
  }
  if (els.length > 0 && n <= 9) {
    const lista = Array.from({ length: n + 1 }, (_, k) => combinaciones(els, k, LISTADOS_MAX))
      .flat()
      .slice(0, LISTADOS_MAX);
    pasos.push(
      paso(
        'La lista, del vacío al total',
        numerados(
          lista.map((g) => `{${g.join(', ')}}`),
          4,
        ),
      ),
    );
    nota += seEscriben(lista, total);
  }
  return { latex: respuesta.latex, texto: String(respuesta.valor), numero: comoNumero(respuesta.valor), pasos, nota };
};

export const listas: Readonly<Record<string, Ejecuta>> = { grupos_listar: grupos, anagramas, subconjuntos };
