/*
 * Turns a typed resistance into colour bands, for resistors of 4, 5 and 6 bands at once.
 * `escribir` reads the value, encodes it once for each row, and hands the rows to the functions
 * that make the drawing, the chips and the steps. A row holds either a code or the reason why
 * there is none, so one that fails does not take the others with it. Tolerance and temperature
 * coefficient are shared by the three rows.
 */
import { motivoDe } from '../../../../kits/comun';
import { type Codificada, Resistencias } from '../../../../math/circuito/resistencias';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../../regions/lab';
import { type ColoresCircuito, conLetrasQueCaben, letrero, SIN_EJES, si, siTex, vistaQueCabe } from '../../../comun';
import type { CircuitosLab } from '../..';
import { resistenciaReal } from '../../dibujo/resistencia';
import { avisoNombre, leeR } from '../../lee-r';
import { tablaSeries, textoSeries } from './series';

const { cif, cifTex } = LabRegion;
const R = Resistencias;

/** The number of bands and the height of each row. */
const FILAS = [
  [4, 4.3],
  [5, 0],
  [6, -4.3],
] as const;
/**
 * The most characters that the first line of a message may have.
 */
const RENGLON = 52;

/**
 * `codigo` and `porque` exclude each other: the text is empty when there is a code, and is what
 * gets shown when `codigo` is null.
 */
interface Fila {
  n: number;
  codigo: Codificada | null;
  /** Why there is none. */
  porque: string;
}

/**
 * Turns the exception of the encoder into data. Thrown further, it would lose the whole answer
 * because of one band count.
 */
function codifica(valor: number, n: number, tol: number, tc: number): Fila {
  try {
    return { n, codigo: R.codifica(valor, n, tol, tc), porque: '' };
  } catch (error) {
    return { n, codigo: null, porque: motivoDe(error) };
  }
}

const nombres = (ids: readonly string[]): string => R.nombresDe(ids).replace('sin banda', '(sin banda)');

/** A message in one line or two. */
function enRenglones(txt: string): [string, number][] {
  if (txt.length <= RENGLON) return [[txt, 0.3]];
  // Searches backwards from index 52, so the first line breaks at a space and keeps at most 52
  // characters. The rest passes whole up to 59; beyond that, 58 characters and an ellipsis remain.
  const corte = txt.lastIndexOf(' ', RENGLON);
  const resto = txt.slice(corte + 1);
  return [
    [txt.slice(0, corte), 0.3],
    [resto.length > 59 ? `${resto.slice(0, 58).trimEnd()}…` : resto, -0.35],
  ];
}

/**
 * `y` is the middle of the row and everything is placed relative to it. The ids start with the
 * band count, which keeps those of the three rows apart.
 */
function dibujaFila(
  { n, codigo, porque }: Fila,
  y: number,
  tol: number,
  tc: number,
  T: ColoresCircuito,
): ObjetoPlano[] {
  const id = `v${n}`;
  const titulo = letrero(`${id}n`, [-8.4, y + 0.45], `${n} bandas`, codigo ? T.tinta : T.suave, {
    size: 13,
    align: 'right',
  });
  if (!codigo) {
    return [
      titulo,
      ...enRenglones(porque).map(([txt, dy], k) => letrero(`${id}e${k}`, [0, y + dy], txt, T.suave, { size: 11 })),
    ];
  }
  // The drawn bands may differ from the coded ones. The names under the resistor come from this
  // same list, so text and picture agree.
  const pintadas = codigo.bandasDibujadas ?? codigo.bandas;
  const colores = pintadas.map((c) => R.colorDe(c)?.nombre ?? c).join(' · ');
  return [
    titulo,
    letrero(`${id}v`, [-8.4, y - 0.25], `${si(codigo.R, 'Ω', 6)} ± ${cif(tol, 3)} %`, T.tinta, { align: 'right' }),
    ...(n === 6
      ? [letrero(`${id}c`, [-8.4, y - 0.9], `${cif(tc, 3)} ppm/K`, T.suave, { size: 11, align: 'right' })]
      : []),
    ...resistenciaReal(id, pintadas, pintadas.length, [0, y], 0.72).objs,
    letrero(`${id}p`, [0, y - 1.75], colores, T.suave, { size: 11 }),
  ];
}

function fichasDe({ n, codigo, porque }: Fila): ChipLab[] {
  if (!codigo) return [{ rot: `${n} bandas`, txt: porque }];
  return [
    {
      rot: `${n} bandas`,
      txt: `${nombres(codigo.bandas)} → ${si(codigo.R, 'Ω', 6)}${codigo.exacto ? '' : ' (redondeado)'}`,
      ...(!codigo.exacto && { clase: 'warn' }),
    },
    ...(codigo.alternativa ? [{ rot: `${n} bandas, con un 0 delante`, txt: nombres(codigo.alternativa) }] : []),
  ];
}

/**
 * Gives an empty list when there is no code, which `flatMap` then drops. The tolerance does not
 * appear in the step, so `escribir` can pass a 5-band code made with 5 % when 20 % is chosen.
 */
function paso(valor: number, { n, codigo }: Fila): PasoLab[] {
  if (!codigo) return [];
  const { bandas, cifras, exacto, R: escrito } = codigo;
  // Uses the value as coded, not as typed, so the quotient is a power of ten: 4700 with digits 47
  // gives 2, with digits 470 gives 1. Rounding removes the error of the logarithm.
  const e = Math.round(Math.log10(escrito / Number(cifras)));
  // The digits take the first bands and the multiplier the next one, so the length of `cifras`, 2
  // or 3, locates both.
  const colores = bandas.slice(0, cifras.length).map((id) => R.colorDe(id)!.nombre);
  const mult = R.colorDe(bandas[cifras.length]!)!.nombre;
  return [
    {
      tex: `${siTex(valor, 'Ω', 8)} ${exacto ? '=' : '\\approx'} ${cifTex(Number(cifras), 4)} \\times 10^{${e}}\\ \\Omega`,
      nota: `${n} bandas: las cifras ${[...cifras].join(', ')} (${colores.join(', ')}) y el multiplicador ×10^${e} (${mult}).`,
    },
  ];
}

/** From the value to the colours, with 4, 5 and 6 bands. */
export function escribir(lab: CircuitosLab, T: ColoresCircuito): ResultadoLab {
  const valor = leeR(lab, 'valor6', 'el valor');
  const [tol, tc] = [lab.numero('tol6'), lab.numero('tc6')];
  const filas = FILAS.map(([n, y]) => ({ y, ...codifica(valor, n, tol, tc) }));
  const objs = filas.flatMap((f) => dibujaFila(f, f.y, tol, tc, T));
  // Has to follow the drawing, since it depends on the objects; the lettering is later fitted to
  // this same view.
  const vista = vistaQueCabe(objs, { x0: -12.4, x1: 8.4, y0: -7.4, y1: 6 });
  const avisos = [
    ...avisoNombre(lab, [lab.val('valor6')], (t) => lab.doc.graph.esVariable(t)),
    ...filas.flatMap(({ n, codigo }) => codigo?.avisos.map((a) => `${n} bandas: ${a}`) ?? []),
  ];
  return {
    ...(avisos.length && { aviso: avisos.join(' ') }),
    resultados: [
      { rot: 'valor', txt: si(valor, 'Ω', 8), clase: 'ok' },
      ...filas.flatMap(fichasDe),
      { rot: 'normalizado', txt: textoSeries(valor), clase: 'ancho' },
    ],
    tabla: tablaSeries(valor),
    pasos: [
      {
        txt: 'Se escribe el valor con las cifras que caben —2 en la de 4 bandas, 3 en las de 5 y 6— por una potencia de 10: las cifras son las primeras bandas y la potencia, el multiplicador. Si el valor tiene más cifras, se redondea, y se dice cuánto se aparta.',
      },
      ...[4, 5].flatMap((n) => paso(valor, codifica(valor, n, tol === 20 && n === 5 ? 5 : tol, tc))),
    ],
    objetos: conLetrasQueCaben(objs, vista),
    vista,
    claveVista: 'colores|valor',
    opcionesPlano: SIN_EJES,
  };
}
