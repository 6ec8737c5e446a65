/*
 * Solves a group of resistors joined in series, in parallel or as a written network, and shows the
 * equivalent, the share of each one and the diagram. `leeRed` turns the fields into a tree or
 * throws with a message for the user, so nothing is solved or drawn from unusable input.
 * `Resistencias.resuelveRed` then gives one solution from which chips, table, steps and diagram
 * are all filled. The chips also check that solution by adding up voltages or currents, and
 * powers.
 */
import { type Red, Resistencias, type SolucionRed } from '../../../math/circuito/resistencias';
import type { ChipLab, PasoLab, ResultadoLab, TablaLab } from '../../../regions/lab';
import {
  type ColoresCircuito,
  coloresCircuito,
  conLetrasQueCaben,
  SIN_EJES,
  si,
  siTex,
  vistaQueCabe,
} from '../../comun';
import type { CircuitosLab } from '..';
import { type DibujoRed, esquemaParaleloR, esquemaRed, esquemaSerieLazo, subR } from '../dibujo/red';
import { avisoNombre } from '../lee-r';

/** As many as can be drawn: in one row or between two rails, and in a network. */
const [TOPE_LISTA, TOPE_RED] = [8, 16];
/** From so many on a series goes round in two rows. */
const LARGA = 5;
/**
 * Relative tolerance for the sums, which carry rounding error and would seldom match exactly.
 */
const IGUAL = 1e-9;

/**
 * Checks in order: an empty list, then too many for a plain series or parallel, then too many once
 * the network is built. The list limit does not apply to 'mixta', whose limit is counted on the
 * leaves of the parsed tree and not on the list. Any unknown kind of connection is read as a
 * series.
 */
function leeRed(lab: CircuitosLab): { lista: number[]; red: Red } {
  const lista = Resistencias.leeLista(lab.val('lista7'));
  const con = lab.val('con7');
  if (!lista.length) throw new Error('Escribe al menos una resistencia.');
  if (con !== 'mixta' && lista.length > TOPE_LISTA) {
    throw new Error(
      `Son ${lista.length}: en serie o en paralelo el esquema se dibuja con hasta ${TOPE_LISTA}. Para más, agrúpalas en una red mixta: por ejemplo (R1 + R2 + R3) ∥ (R4 + R5 + R6) …`,
    );
  }
  const red =
    con === 'mixta'
      ? Resistencias.analizaRed(lab.val('expr7'), lista)
      : Resistencias.redDeLista(lista, con === 'paralelo' ? 'paralelo' : 'serie');
  const n = Resistencias.hojasDe(red).length;
  if (n > TOPE_RED) throw new Error(`La red tiene ${n} resistencias: se dibuja con hasta ${TOPE_RED}.`);
  return { lista, red };
}

/**
 * Two or more in parallel get the drawing with rails, and five or more in series the loop of two
 * rows. The rest, a single resistor included, go through the general drawing, which needs the tree
 * and not the list.
 */
function esquema(
  con: string,
  lista: number[],
  red: Red,
  s: SolucionRed & { V: number },
  T: ColoresCircuito,
): DibujoRed {
  const hojas = Resistencias.hojasDe(red);
  if (con === 'paralelo' && lista.length > 1) return esquemaParaleloR(lista, s, T);
  if (con === 'serie' && lista.length >= LARGA) return esquemaSerieLazo(hojas, s, T);
  return esquemaRed(red, s, T);
}

/**
 * Checks the outermost connection alone: voltages for a series, currents for a parallel. A lone
 * resistor has nothing to add up and gives no chip.
 */
function kirchhoff({ kirchhoff: k, arbol }: SolucionRed): ChipLab[] {
  if (!k || arbol.tipo === 'R') return [];
  // With a total of 8 V the sum may differ by 8 nV. The tiny floor keeps the limit from being 0
  // when the total is 0.
  const bien = Math.abs(k.suma - k.total) <= IGUAL * Math.max(Math.abs(k.total), 1e-300);
  const deV = k.tipo === 'tensiones';
  const partes = arbol.hijos.map((h) => (deV ? si(h.V, 'V') : si(h.I, 'A'))).join(' + ');
  const letra = deV ? 'V' : 'I';
  return [
    {
      rot: `Kirchhoff (${k.tipo})`,
      txt: `${partes} = ${si(k.suma, deV ? 'V' : 'A')}${bien ? ` = ${letra} ✓` : ` ≠ ${letra}`}`,
      title: deV
        ? 'en una serie, las caídas suman la tensión de la fuente'
        : 'en un nudo, la corriente que entra es la que sale',
    },
  ];
}

function fichas(con: string, red: Red, s: SolucionRed): ChipLab[] {
  // Compares the heat of the resistors with the power of the source; for a power of 0 the
  // tolerance becomes absolute.
  const cuadra = Math.abs(s.sumaP - s.P) <= IGUAL * (Math.abs(s.P) || 1);
  return [
    ...(con === 'mixta'
      ? [
          {
            rot: 'la red, leída',
            dado: true,
            txt: Resistencias.escribeRed(red),
            title: '∥ va antes que +: R1 + R2 ∥ R3 es R1 + (R2 ∥ R3)',
          },
        ]
      : []),
    { rot: 'resistencia equivalente', tex: `R_{\\text{eq}} = ${siTex(s.Req, 'Ω', 5)}`, clase: 'ok' },
    { rot: 'corriente de la fuente', tex: `I = ${siTex(s.I, 'A')}` },
    { rot: 'potencia que entrega', tex: `P = ${siTex(s.P, 'W')}` },
    ...kirchhoff(s),
    {
      rot: 'la energía',
      txt: `Σ P = ${si(s.sumaP, 'W')}${cuadra ? ' = V·I ✓' : ' ≠ V·I'}`,
      title: 'lo que entrega la fuente se lo reparten las resistencias en calor',
    },
  ];
}

/**
 * One row for each resistor and a last one for the whole. A resistor without a name is called by
 * its place in the writing, counted from 1 while `k` counts from 0.
 */
const tabla = (s: SolucionRed, V: number): TablaLab => ({
  dadas: [0, 1],
  cab: ['', 'R', 'V = I·R', 'I', 'P = V·I'],
  filas: [
    ...s.filas.map((f) => [
      f.nombre ? subR(f.nombre) : `la ${f.k + 1}.ª escrita`,
      si(f.valor, 'Ω'),
      si(f.V, 'V'),
      si(f.I, 'A'),
      si(f.P, 'W'),
    ]),
    ['total (R_eq)', { txt: si(s.Req, 'Ω'), hallada: true }, si(V, 'V'), si(s.I, 'A'), si(s.P, 'W')],
  ],
});

/**
 * Explains how voltage and current are shared, by the value of `con7`; a new kind of connection
 * needs its text here.
 */
const REPARTO: Readonly<Record<string, string>> = {
  paralelo:
    'Cada resistencia tiene la tensión de la fuente: su corriente es V/R (la menor lleva más) y su potencia V²/R.',
  serie: 'Por todas pasa la misma corriente: cada una «se queda» con V = I·R (la mayor, con más) y disipa P = I²R.',
  mixta:
    'Para repartir se deshace la reducción: en una serie la corriente es la misma y la tensión se reparte (V = I·R); en un paralelo la tensión es la misma y la corriente se reparte (I = V/R).',
};

/**
 * The reduction comes from the solver; with one resistor there is none, and a sentence takes its
 * place. Ohm's law for the source and the rule of sharing follow in any case.
 */
const pasos = (con: string, s: SolucionRed, V: number): PasoLab[] => [
  ...(s.pasos.length
    ? s.pasos.map(({ tex, nota }) => ({ tex, nota }))
    : [{ txt: 'Una sola resistencia: ella es la equivalente.' }]),
  {
    tex: `I = \\frac{V}{R_{\\text{eq}}} = \\frac{${siTex(V, 'V')}}{${siTex(s.Req, 'Ω')}} = ${siTex(s.I, 'A')}`,
    nota: 'La ley de Ohm con la equivalente da la corriente de la fuente.',
  },
  { txt: REPARTO[con] },
];

/** Resistors in series, in parallel, or in any network of both. */
export function serpar(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  const con = lab.val('con7');
  // Goes before solving, since it throws on input that cannot be drawn.
  const { lista, red } = leeRed(lab);
  const V = lab.numeroEn('V7', 'V');
  const s = Resistencias.resuelveRed(red, V);
  const { objs, vista, W } = esquema(con, lista, red, { ...s, V }, T);
  const avisos = [
    Resistencias.avisoLista(lab.val('lista7')),
    ...avisoNombre(lab, Resistencias.partesLista(lab.val('lista7')), () => true),
  ].filter((t) => t !== null);
  // The same view must serve to fit the letters and to show the drawing, or the letters would be
  // fitted to another scale.
  const entera = vistaQueCabe(objs, vista);
  // Built from the kind, the number of resistors and the rounded size, so a new resistance value
  // that leaves these as they are keeps the key.
  const clave = ['serpar', con, Resistencias.hojasDe(red).length, Math.round(W), Math.round(vista.y1 - vista.y0)];
  return {
    ...(avisos.length && { aviso: avisos.join(' ') }),
    resultados: fichas(con, red, s),
    tabla: tabla(s, V),
    pasos: pasos(con, s, V),
    objetos: conLetrasQueCaben(objs, entera),
    vista: entera,
    claveVista: clave.join('|'),
    opcionesPlano: SIN_EJES,
  };
}
