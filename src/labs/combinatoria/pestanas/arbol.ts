/*
 * Shows the multiplication principle as a tree and a table, from stages typed one per line. The
 * text is parsed and checked first, and the product of the option counts then decides whether the
 * tree is opened whole or pruned. Ramas walks the stages recursively: each end of a branch takes
 * the next free row, each parent the middle of its children, and the drawn objects pile up on the
 * way. The table is worked out apart from the tree, so pruning does not shorten it.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { big, bigTex, TOPE } from '../../../math/estadistica/combinatoria';
import type { ObjetoPlano, PasoLab, ResultadoLab } from '../../../regions/lab';
import { type Colores, PAPEL, puntos } from '../../comun';
import { conPlural } from '../../comun/plural';
import type { LabCombinatoria } from '..';
import { CALLADO, letrero, rama, SUELTO } from './piezas';

interface Etapa {
  nombre: string;
  ops: string[];
}

const [MAX_ETAPAS, MAX_OPCIONES, MAX_ABIERTO] = [6, 12, 40];
/** From one stage to the next. */
const COLUMNA = 2.4;

function leeEtapas(texto: string): Etapa[] {
  const lineas = texto
    .split('\n')
    .map((t) => t.trim())
    .filter(Boolean);
  const etapas = lineas.map((linea, i) => {
    // Only the first colon separates the name, and only with something before it. Otherwise the
    // whole line is read as options.
    const dos = linea.indexOf(':');
    const nombre = dos > 0 ? linea.slice(0, dos).trim() : '';
    const ops = (nombre ? linea.slice(dos + 1) : linea)
      .split(/[,;]/)
      .map((t) => t.trim())
      .filter(Boolean);
    return { nombre: nombre || `Etapa ${i + 1}`, ops };
  });
  // Stages without options go after the default names are given, so the number in «Etapa 2»
  // follows the typed line even when the first line is dropped.
  return etapas.filter(({ ops }) => ops.length);
}

/**
 * Past these checks there is at least one stage, each has 1 to 12 options, and the product is at
 * most 12^6 = 2 985 984. Ramas relies on this: it reads the first and last child of each stage
 * without a test, and has colours for six stages.
 */
function leidas(lab: LabCombinatoria): Etapa[] {
  const etapas = leeEtapas(lab.val('etapas'));
  if (!etapas.length) throw new Error('Escribe al menos una etapa: «Camisa: blanca, azul».');
  if (etapas.length > MAX_ETAPAS) throw new Error(`Hasta ${MAX_ETAPAS} etapas.`);
  if (etapas.some(({ ops }) => ops.length > MAX_OPCIONES)) {
    throw new Error(`Hasta ${MAX_OPCIONES} opciones por etapa.`);
  }
  return etapas;
}

/** The tree lies on its side and grows to the right. Rows are handed out from the top. */
class Ramas {
  readonly objetos: ObjetoPlano[] = [];
  /**
   * Rows used so far, final only once etapa(0, '') has returned.
   */
  filas = 0;
  private readonly color: readonly string[];

  constructor(
    private readonly etapas: readonly Etapa[],
    private readonly podado: boolean,
    private readonly T: Colores,
  ) {
    this.color = [T.a, T.b, T.c, T.d, T.a, T.b];
  }

  /** The options of a stage, and what follows each. Answers the height of their middle. */
  etapa(l: number, camino: string): number {
    // The children come before their parent, in order, because their rows are handed out during
    // this walk and the parent's height depends on them.
    const alturas = this.etapas[l]!.ops.map((op, i) => this.opcion(l, op, i, `${camino}-${i}`));
    // Halfway between the first and the last child, not the mean of all: heights 0, -1 and -4 give
    // -2.
    const medio = (alturas[0]! + alturas.at(-1)!) / 2;
    const padre: P2 = [l * COLUMNA, medio];
    for (const [i, y] of alturas.entries()) {
      // Branches go to the front of the list and nodes to the end, so every branch precedes every
      // node whatever the recursion order.
      this.objetos.unshift(rama(`r${camino}-${i}`, padre, [(l + 1) * COLUMNA, y], this.T.s, 1.1));
    }
    return medio;
  }

  private opcion(l: number, op: string, i: number, id: string): number {
    const ultima = l === this.etapas.length - 1;
    // In a pruned tree only the first option of a stage is opened. The others take one row, as the
    // last stage's do: 3 × 4 × 5 needs 5 + 3 + 2 = 10 rows instead of 60.
    const cerrada = this.podado && i > 0 && !ultima;
    const y = ultima || cerrada ? -this.filas++ : this.etapa(l + 1, id);
    // Ways hidden behind a closed branch: in 3 × 4 × 5, a closed option of the first stage stands
    // for 4 · 5 = 20.
    const debajo = this.etapas.slice(l + 1).reduce((p, e) => p * BigInt(e.ops.length), 1n);
    const aqui: P2 = [(l + 1) * COLUMNA, y];
    const { nombre } = this.etapas[l]!;
    this.objetos.push(
      puntos(`n${id}`, [aqui], this.color[l]!, { radio: 5, nombre, grupo: `etapa${l}`, ...CALLADO }),
      letrero(`t${id}`, aqui, op + (cerrada ? `  … (${big(debajo)} más)` : ''), this.T.tinta, 11, {
        ...{ align: 'left', dx: 8, dy: 0 },
      }),
    );
    return y;
  }

  cabeceras(): ObjetoPlano[] {
    return this.etapas.map(({ nombre, ops }, i) =>
      letrero(`h${i}`, [(i + 1) * COLUMNA + 0.6, 1.2], `${nombre} (${ops.length})`, this.color[i]!, 12, { ancho: 2.3 }),
    );
  }
}

/** The product, and what the sum would count instead: with this sheet's own stages, as far as there are any. */
function pasos(etapas: readonly Etapa[], total: bigint): PasoLab[] {
  const cuentas = etapas.map(({ ops }) => ops.length);
  const producto = `${cuentas.join(' \\cdot ')}${cuentas.length > 1 ? ` = ${bigTex(total)}` : ''}`;
  // With one stage the product and the sum are the same number, and the texts below speak of a
  // second stage.
  if (cuentas.length < 2) {
    return [
      { tex: producto, nota: 'Con una sola etapa no hay nada que multiplicar: hay tantas maneras como opciones.' },
    ];
  }
  const tercera = cuentas.length > 2 ? ', y por cada pareja, todas las de la tercera' : '';
  const ramas = cuentas.map((k) => conPlural(k, 'rama')).join(', luego ');
  const suma = cuentas.reduce((s, k) => s + k, 0);
  return [
    {
      tex: producto,
      nota: `Principio multiplicativo: por CADA opción de la primera etapa hay todas las de la segunda${tercera}. Por eso el árbol se abre: ${ramas}.`,
    },
    {
      txt: `Si en vez de «y» fuera «o» (una opción de UNA sola etapa, no de todas) se SUMARÍA: ${cuentas.join(' + ')} = ${suma}. Es el principio aditivo.`,
    },
  ];
}

/** One option of each stage; the last stage changes fastest. */
function maneras(etapas: readonly Etapa[], total: bigint): string[][] {
  const cuantas = Math.min(TOPE, Number(total));
  // The row number is read as digits whose bases are the option counts, the last stage being the
  // lowest digit. With 2 and 3 options, k = 4 gives 4 % 3 = 1 and then 1 % 2 = 1: the second
  // option of both. The digits come out last stage first, hence the final reverse. toReversed
  // copies, so the stages themselves keep their order.
  return Array.from({ length: cuantas }, (_, k) => {
    let resto = k;
    const fila = etapas.toReversed().map(({ ops }) => {
      const op = ops[resto % ops.length]!;
      resto = Math.floor(resto / ops.length);
      return op;
    });
    return fila.reverse();
  });
}

export function arbol(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const etapas = leidas(lab);
  const cuentas = etapas.map(({ ops }) => ops.length);
  const total = cuentas.reduce((p, k) => p * BigInt(k), 1n);
  // The limit counts complete ways: 5 × 8 = 40 still opens in full, 6 × 7 = 42 is pruned.
  const podado = total > MAX_ABIERTO;
  const ramas = new Ramas(etapas, podado, T);
  // Has to run before the result is built, since it fills the objects and the row count that the
  // view and its key read. What it returns is the height of the root.
  const y = ramas.etapa(0, '');
  const todas = total > TOPE ? `las primeras ${TOPE}` : 'todas';
  return {
    ...(podado && {
      aviso: `Con ${big(total)} maneras el árbol entero no cabe: se abre completa solo la primera rama de cada etapa (las demás son iguales). La tabla sí trae ${todas}.`,
    }),
    resultados: [
      { rot: 'maneras', txt: big(total), clase: 'ok' },
      { rot: 'etapas', txt: String(etapas.length) },
      { rot: 'cuenta', txt: `${cuentas.join(' × ')} = ${big(total)}` },
    ],
    pasos: pasos(etapas, total),
    tabla: {
      dadas: [],
      cab: ['#', ...etapas.map(({ nombre }) => nombre)],
      filas: maneras(etapas, total).map((fila, k) => [k + 1, ...fila]),
    },
    objetos: [
      ...ramas.objetos,
      puntos('raiz', [[0, y]], T.tinta, { radio: 6.5, ...SUELTO }),
      letrero('traiz', [0, y + 0.55], 'inicio', T.tinta),
      ...ramas.cabeceras(),
    ],
    vista: { x0: -0.8, x1: etapas.length * COLUMNA + 3.2, y0: -ramas.filas - 0.2, y1: 1.8 },
    claveVista: `${etapas.length}|${ramas.filas}`,
    opcionesPlano: PAPEL,
    iguales: false,
  };
}
