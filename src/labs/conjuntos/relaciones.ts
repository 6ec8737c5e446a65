/*
 * Studies a relation typed as pairs or as a rule, and returns its properties, table and drawing.
 * The sets are read first, because a rule is tried on their product, and the pairs found then feed
 * everything else. If B is left blank the relation is on A, and the result covers reflexivity,
 * symmetry, antisymmetry and transitivity; otherwise it is judged as a function from A to B. Large
 * sets lose the table first and then the drawing, but keep the properties.
 */
import { Conjuntos, type Par } from '../../math/algebra/conjuntos';
import type { ChipLab, PasoLab, ResultadoLab, TablaLab } from '../../regions/lab';
import { type Colores, claveDe, PAPEL } from '../comun';
import type { ConjuntosLab } from '.';
import { digrafo, sagital } from './dibuja';
import { conAire, conj, elTxt, fichaConj, fichaRelacion } from './escribe';
import { leeConjuntos } from './lee';
import { esRegla, leeRegla, paresDe } from './regla';

/** Elements that a drawing shows, and a table of pairs. */
const [DIBUJABLES, EN_TABLA] = [30, 12];
/** A rule is tried on every pair. */
const MAX_ELEMENTOS = 100;

/**
 * The lookahead asks for an opening bracket after the equals sign, so «R = {(1,2)}» loses its name
 * while «b = 2a» stays a rule.
 */
const CON_NOMBRE = /^[\p{L}_][\p{L}\d_]*\s*=\s*(?=[{[(])/u;

function leeRelacion(lab: ConjuntosLab, A: readonly string[], B: readonly string[]): Par[] {
  const texto = lab.val('R').trim();
  const rot = lab.rotDe('R');
  if (!texto) throw new Error('Escribe la relación por pares, (1,2); (2,4), o por una regla, b = 2a.');
  // R = {(1,2)} names the relation and compares nothing
  if (esRegla(texto.replace(CON_NOMBRE, ''))) return paresDe(leeRegla(lab, texto, rot), A, B);
  const { pares, malos } = Conjuntos.leePares(texto);
  if (malos.length) throw new Error(`«${malos[0]}» no es un par: escribe (1,2); (2,4), o una regla con a y b.`);
  // Arrays are equal only by identity, so the JSON text serves as the key: (1,2); (2,4); (1,2)
  // leaves two pairs.
  return [...new Map(pares.map((p) => [JSON.stringify(p), p])).values()];
}

interface Propiedad {
  rot: string;
  si: boolean;
  tex: string;
  /** What it means, and the first pairs that break it. */
  dice: string;
  /**
   * It is composed even when the property holds, and then has no real pair to show, so it may be
   * read only when `si` is false.
   */
  falla: string;
}

function propiedadesDe(R: readonly Par[], A: readonly string[]): Propiedad[] {
  const p = Conjuntos.propiedades(R, A);
  // Three missing loops are enough for the message; `falla` adds dots when there are more.
  const bucles = p.faltaRefl.slice(0, 3).map((x) => `(${x}, ${x})`);
  const [falta = ''] = p.faltaSim;
  // Swaps the two elements: (1, 2) becomes (2, 1), the arrow that is missing.
  const inversa = falta.replace(/^\((.*), (.*)\)$/, '($2, $1)');
  return [
    {
      rot: 'reflexiva',
      si: p.reflexiva,
      tex: '\\forall a \\in A:\\ a\\,R\\,a',
      dice: 'cada elemento se relaciona consigo mismo (todos tienen bucle)',
      falla: `${p.faltaRefl.length > 1 ? 'faltan' : 'falta'} ${bucles.join(', ')}${p.faltaRefl.length > 3 ? '…' : ''}`,
    },
    {
      rot: 'simétrica',
      si: p.simetrica,
      tex: 'a\\,R\\,b \\;\\Rightarrow\\; b\\,R\\,a',
      dice: 'cada flecha tiene su vuelta',
      falla: `está ${falta} y falta ${inversa}`,
    },
    {
      rot: 'antisimétrica',
      si: p.antisimetrica,
      tex: 'a\\,R\\,b \\ \\text{y}\\ b\\,R\\,a \\;\\Rightarrow\\; a = b',
      dice: 'ninguna flecha entre elementos distintos tiene vuelta',
      falla: `están ${p.rompeAnti[0]}`,
    },
    {
      rot: 'transitiva',
      si: p.transitiva,
      tex: 'a\\,R\\,b \\ \\text{y}\\ b\\,R\\,c \\;\\Rightarrow\\; a\\,R\\,c',
      dice: 'donde se llega en dos flechas, se llega en una',
      falla: `${p.faltaTrans[0]}`,
    },
  ];
}

const mayuscula = (t: string): string => t[0]!.toUpperCase() + t.slice(1);

function sobreA(R: readonly Par[], A: readonly string[]): { fichas: ChipLab[]; pasos: PasoLab[] } {
  const todas = propiedadesDe(R, A);
  // Both can be true at once: equality on A is symmetric and antisymmetric, and then the second
  // chip says «y también».
  const { equivalencia, ordenParcial } = Conjuntos.propiedades(R, A);
  // Classes divide A only under an equivalence, so they are not asked for otherwise.
  const clases = equivalencia ? Conjuntos.clases(R, A) : [];
  return {
    fichas: [
      ...todas.map(({ rot, si, falla }) => ({
        rot,
        txt: si ? 'sí' : `no: ${conAire(falla)}`,
        clase: si ? 'ok' : 'bad',
      })),
      ...(equivalencia
        ? [
            { rot: 'tipo', txt: 'relación de equivalencia', clase: 'ok' },
            {
              rot: `${clases.length} clase${clases.length === 1 ? '' : 's'}`,
              pide: 'clases',
              tex: clases.map(conj).join(',\\ '),
            },
          ]
        : []),
      ...(ordenParcial
        ? [{ rot: equivalencia ? 'y también' : 'tipo', txt: 'relación de orden parcial', clase: 'ok' }]
        : []),
    ],
    pasos: [
      ...todas.map(({ rot, si, tex, dice, falla }) => ({
        tex,
        nota: `${si ? '✓' : '✗'} ${mayuscula(rot)}: ${dice}${si ? '.' : `. Aquí no: ${conAire(falla).replace(/…$/, ' y otros')}.`}`,
      })),
      {
        txt: 'Reflexiva, simétrica y transitiva: equivalencia, que reparte A en clases. Reflexiva, antisimétrica y transitiva: orden parcial.',
      },
    ],
  };
}

function deAaB(R: readonly Par[], A: readonly string[], B: readonly string[]): { fichas: ChipLab[]; pasos: PasoLab[] } {
  const f = Conjuntos.clasificaFuncion(R, A, B);
  // A null answer means that there is nothing to judge, and the empty list makes the chip vanish
  // when it is spread.
  const ficha = (rot: string, si: boolean | null, motivo: string | null): ChipLab[] =>
    si === null ? [] : [{ rot, txt: si ? 'sí' : `no: ${motivo ?? ''}`, clase: si ? 'ok' : 'bad' }];
  // The reason for not being bijective is chosen from injectivity: if that holds, what fails must
  // be surjectivity.
  return {
    fichas: [
      ...ficha('función de A en B', f.esFuncion, f.motivo),
      ...ficha('inyectiva', f.inyectiva, f.motivoIny),
      ...ficha('sobreyectiva', f.sobreyectiva, f.motivoSob),
      ...ficha('biyectiva', f.biyectiva, f.inyectiva ? 'no es sobreyectiva' : 'no es inyectiva'),
    ],
    pasos: [
      { txt: 'Función: de cada elemento de A sale exactamente una flecha.' },
      {
        txt: 'Inyectiva: a ningún elemento de B llegan dos flechas. Sobreyectiva: a todos llega alguna. Biyectiva: las dos cosas, y entonces tiene inversa.',
      },
    ],
  };
}

/** The pairs as a table with A down its side. */
function tabla(R: readonly Par[], A: readonly string[], B: readonly string[]): TablaLab | undefined {
  if (A.length > EN_TABLA || B.length > EN_TABLA) return undefined;
  // Keys of JSON text let each cell look up its pair by content, without going through R again.
  const pares = new Set(R.map((p) => JSON.stringify(p)));
  return {
    cab: ['a ↓ b →', ...B.map(elTxt)],
    filas: A.map((x) => [
      elTxt(x),
      ...B.map((y) => (pares.has(JSON.stringify([x, y])) ? { txt: '✓', clase: 'v' } : { txt: '–' })),
    ]),
  };
}

/** A relation on a set, or from one to another. */
export function relaciones(lab: ConjuntosLab, T: Colores): ResultadoLab {
  const escrito = lab.val('RB').trim();
  // The sets are read together so that one number has one spelling: 1/2 in A and 0.5 in B both
  // become 1/2. B falls back to A only when its field is blank; a typed {} stays empty.
  const [A = [], B = A] = leeConjuntos([lab.val('RA'), ...(escrito ? [escrito] : [])]);
  if (!A.length) throw new Error('Escribe el conjunto A, por ejemplo {1, 2, 3, 4}.');
  // This has to come before the relation is read, since a rule runs on every pair: 100 elements on
  // each side already make 10,000.
  if (Math.max(A.length, B.length) > MAX_ELEMENTOS)
    throw new Error(`Con ${MAX_ELEMENTOS} elementos por conjunto basta.`);
  const R = leeRelacion(lab, A, B);
  // The range is B filtered by this set, so it follows the order of B and leaves out elements that
  // are not in B.
  const llegan = new Set(Conjuntos.rango(R));
  // A rule draws its pairs from A × B, so only pairs typed by hand can land here.
  const fuera = escrito ? R.filter(([x, y]) => !A.includes(x) || !B.includes(y)) : [];
  const { fichas, pasos } = escrito ? deAaB(R, A, B) : sobreA(R, A);
  const cabe = Math.max(A.length, B.length) <= DIBUJABLES;
  // Two sets get an arrow diagram and a single one a digraph. Without a drawing `vista` is
  // undefined, and the result then carries no claveVista.
  const dibujo = cabe ? (escrito ? sagital(R, A, B, T) : digrafo(R, A, T)) : { objetos: [], vista: undefined };
  // A condition that fails leaves `false` in the list, and the filter removes it before the
  // notices are joined.
  const avisos = [
    fuera.length > 0 && `No están en A × B: ${fuera.map(([x, y]) => `(${elTxt(x)}, ${elTxt(y)})`).join(', ')}.`,
    !cabe && `Con más de ${DIBUJABLES} elementos el dibujo no se entendería: quedan las propiedades.`,
  ].filter(Boolean);
  return {
    resultados: [
      { rot: `R: ${R.length} par${R.length === 1 ? '' : 'es'}`, pide: 'R', ...fichaRelacion(R), clase: 'ancho' },
      { rot: 'dominio', ...fichaConj(Conjuntos.dominio(R)) },
      { rot: 'rango', ...fichaConj(B.filter((y) => llegan.has(y))) },
      ...fichas,
    ],
    pasos,
    tabla: tabla(R, A, B),
    ...dibujo,
    ...(dibujo.vista && { claveVista: claveDe(dibujo.vista) }),
    iguales: !escrito,
    opcionesPlano: PAPEL,
    ...(avisos.length && { aviso: avisos.join(' ') }),
  };
}
