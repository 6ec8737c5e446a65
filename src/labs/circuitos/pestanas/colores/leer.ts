/*
 * Reads the colours chosen for the bands as a resistance and draws the resistor with a labelled
 * column under each band. `leer` only reads the fields, and returns the pressable areas beside the
 * result for its caller to keep. The other two exported functions write the fields: one moves a
 * band to its next colour, the other recodes the value when the number of bands changes. The
 * position in `BANDAS` ties together field, role, drawn band and area.
 */
import { type Decodificada, Resistencias } from '../../../../math/circuito/resistencias';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../../regions/lab';
import {
  type ColoresCircuito,
  conLetrasQueCaben,
  letrero,
  linea,
  PLANO_BAJO,
  SIN_EJES,
  si,
  siTex,
  vistaQueCabe,
} from '../../../comun';
import type { CircuitosLab } from '../..';
import { bandasDe } from '../../campos/colores';
import { type CajaBanda, resistenciaReal } from '../../dibujo/resistencia';
import { dicho, tablaSeries, textoSeries } from './series';

const { cif, cifTex } = LabRegion;
const R = Resistencias;

/**
 * The fields in reading order; a resistor with fewer bands uses the first ones.
 */
const BANDAS = ['b61', 'b62', 'b63', 'b64', 'b65', 'b66'] as const;

const ordinal = (n: number): string => `${n}.ª`;
const nombreDe = (id: string): string => R.colorDe(id)?.nombre ?? id;

/** What a resistor is worth, as one says it. */
const comoSeDice = (d: Decodificada): string =>
  `${si(d.R, 'Ω', 6)} ± ${cif(d.tol, 3)} %${d.tc === undefined ? '' : ` · ${cif(d.tc, 3)} ppm/K`}`;

/** Below the resistor, a column for each band. */
function columnas(
  ids: readonly string[],
  papeles: readonly string[],
  cajas: readonly CajaBanda[],
  T: ColoresCircuito,
): { objs: ObjetoPlano[]; huecos: CajaBanda[] } {
  const n = ids.length;
  // The width of 20.4 is split evenly and each column is centred in its share: with 4 bands, at
  // −7.65, −2.55, 2.55 and 7.65.
  const centros = ids.map((_, i) => -10.2 + (20.4 * (i + 0.5)) / n);
  const objs = ids.flatMap((id, i) => {
    const x = centros[i]!;
    // Relies on `cajas` having one box for each band, in the order of `ids`; the guide line starts
    // from the middle of that box.
    const { x0, x1, y0 } = cajas[i]!;
    const banda = (x0 + x1) / 2;
    const papel = papeles[i]!;
    // Roles outside this small table are digits, and are named by their position.
    const para = { mult: 'multiplicador', tol: 'tolerancia', tc: 'temperatura' }[papel] ?? `${ordinal(i + 1)} cifra`;
    return [
      linea(
        `guia${i}`,
        [
          [banda, y0 + 0.22],
          [banda, -2.15],
          [x, -2.65],
        ],
        T.suave,
        { grosor: 1.1, seleccionable: false, leyenda: false },
      ),
      letrero(`pap${i}`, [x, -3.05], para, T.suave, { size: 10.5 }),
      letrero(`dice${i}`, [x, -3.75], dicho(id, papel), T.tinta, { size: 14 }),
      letrero(`col${i}`, [x, -4.4], R.colorDe(id)?.css ? nombreDe(id) : '—', T.suave, { size: 10.5 }),
    ];
  });
  // Half a column to each side, so neighbouring areas touch and leave no dead gap. `i` is the
  // index of the band, which makes a label act like the band above it.
  const huecos = centros.map((x, i) => ({ i, x0: x - 10.2 / n, x1: x + 10.2 / n, y0: -4.8, y1: -2.5 }));
  return { objs, huecos };
}

/**
 * A value of 0 gets neither the standard series nor the drift, as both need R > 0. The drift for
 * 10 K: 100 ppm/K is 1000 ppm, or 0.1 %, which on 4700 Ω is 4.7 Ω.
 */
function fichas(d: Decodificada): ChipLab[] {
  return [
    { rot: 'valor', txt: comoSeDice(d), clase: 'ok' },
    {
      rot: 'puede valer',
      txt: `de ${si(d.min, 'Ω', 6)} a ${si(d.max, 'Ω', 6)}`,
      title: `el fabricante garantiza que está dentro de ±${cif(d.tol, 3)} %`,
    },
    ...(d.R > 0 ? [{ rot: 'normalizado', txt: textoSeries(d.R), clase: 'ancho' }] : []),
    ...(d.tc !== undefined && d.R > 0
      ? [
          {
            rot: 'con la temperatura',
            txt: `si se calienta 10 K cambia ${cif((d.tc * 10) / 1e4, 3)} % (${si(d.R * d.tc * 10 * 1e-6, 'Ω', 3)})`,
          },
        ]
      : []),
  ];
}

/**
 * Looks for the first series whose tolerance is the one read. There is no note if none has it, if
 * the value is 0 or if the value belongs to that series.
 */
function nota(d: Decodificada): string | undefined {
  const serie = R.NOMBRES_SERIE.find((s) => R.TOL_SERIE[s] === d.tol);
  if (!serie || !(d.R > 0) || R.normalizado(d.R, serie)?.exacto) return undefined;
  return `Las de ±${cif(d.tol, 3)} % se fabrican en la serie ${serie}, y ${si(d.R, 'Ω', 6)} no está en ella: una resistencia así sería rara (¿se leyó bien?).`;
}

function queHaceElMultiplicador(mult: number): string {
  if (mult < 1) return ' corre la coma a la izquierda (el oro ×0,1, la plata ×0,01, el rosa ×0,001)';
  // A multiplier of 1000 gives 3 zeros, 10 gives 1 and 1 gives 0. Those below 1 have returned
  // already.
  const z = Math.round(Math.log10(mult));
  return ` es poner ${z} cero${z === 1 ? '' : 's'} detrás`;
}

function pasos(d: Decodificada, ids: readonly string[]): PasoLab[] {
  // Fixes the positions that follow: digits up to `nd`, multiplier at `nd`, tolerance at `nd + 1`.
  // With 4 bands these last two are 2 and 3; with 5 or 6 they are 3 and 4.
  const nd = d.n === 4 ? 2 : 3;
  const cifras = ids.slice(0, nd).map((id, i) => `\\underset{\\text{${nombreDe(id)}}}{${d.cifras[i]}}`);
  // `ninguna` stands in the tolerance place when that band is absent, and the step then explains
  // ±20 % without naming a colour.
  const sinBanda = ids[nd + 1] === 'ninguna';
  return [
    {
      tex: `${cifras.join('\\;')} \\;\\to\\; ${Number(d.cifras)}`,
      nota: `Las ${nd === 2 ? 'dos' : 'tres'} primeras bandas son CIFRAS: se escriben una detrás de otra.`,
    },
    {
      tex: `${Number(d.cifras)} \\times ${cifTex(d.mult, 3)} = ${cifTex(d.R, 12)}\\ \\Omega${d.R >= 1 && d.R < 1000 ? '' : ` = ${siTex(d.R, 'Ω', 6)}`}`,
      nota: `La ${ordinal(nd + 1)} banda (${nombreDe(ids[nd]!)}) es el MULTIPLICADOR: ×${cif(d.mult, 3)}${queHaceElMultiplicador(d.mult)}.`,
    },
    {
      tex: `\\pm ${cifTex(d.tol, 3)}\\,\\% \\;\\Rightarrow\\; ${siTex(d.min, 'Ω', 6)} \\le R \\le ${siTex(d.max, 'Ω', 6)}`,
      nota: sinBanda
        ? 'No hay 4.ª banda: sin banda de tolerancia es ±20 %.'
        : `La ${ordinal(nd + 2)} banda (${nombreDe(ids[nd + 1]!)}) es la TOLERANCIA: va algo separada de las demás, y por ella se sabe por dónde empezar a leer.`,
    },
    ...(d.tc === undefined
      ? []
      : [
          {
            txt: `La 6.ª banda (${nombreDe(ids[5]!)}) es el COEFICIENTE DE TEMPERATURA: ${cif(d.tc)} ppm/K quiere decir que por cada kelvin que se calienta la resistencia cambia ${cif(d.tc)} millonésimas de su valor.`,
          },
        ]),
  ];
}

/** From the colours to the value. Answers also where each band can be pressed. */
export function leer(lab: CircuitosLab, T: ColoresCircuito): { res: ResultadoLab; cajas: CajaBanda[] } {
  const n = bandasDe(lab.val('nb6'));
  // Fields past `n` keep their colours but do not count.
  const ids = BANDAS.slice(0, n).map((k) => lab.val(k));
  const d = R.decodifica(ids);
  const real = resistenciaReal('r', ids, n, [0, 0], 1);
  const { objs: rotulos, huecos } = columnas(ids, R.papeles(n), real.cajas, T);
  const objs = [
    ...real.objs,
    ...rotulos,
    letrero('valor', [0, 3.55], comoSeDice(d), T.tinta, { size: 18 }),
    {
      ...letrero('pista', [0, 2.5], 'toca una banda (o su rótulo) para cambiar su color', T.suave, { size: 11 }),
      mando: true,
    },
  ];
  // Depends on the finished objects, and must use the same `PLANO_BAJO` as the lettering fitted to
  // it below.
  const vista = vistaQueCabe(objs, { x0: -11.2, x1: 11.2, y0: -5.2, y1: 4.5 }, PLANO_BAJO);
  const res: ResultadoLab = {
    ...(d.avisos.length && { aviso: d.avisos.join(' ') }),
    resultados: fichas(d),
    ...(d.R > 0 && { tabla: tablaSeries(d.R) }),
    pasos: pasos(d, ids),
    nota: nota(d),
    objetos: conLetrasQueCaben(objs, vista, PLANO_BAJO),
    vista,
    claveVista: 'colores|leer',
    opcionesPlano: SIN_EJES,
  };
  // Each band can be pressed in two places, on the resistor and on its column.
  return { res, cajas: [...real.cajas, ...huecos] };
}

/** The same value with another number of bands, as near as its digits allow. */
export function cambiaBandas(lab: CircuitosLab, antes: string): void {
  // Runs when `nb6` already holds the new count, so the old one has to arrive as `antes`: the
  // colours on the fields still have to be decoded with it.
  const [habia, hay] = [bandasDe(antes), bandasDe(lab.val('nb6'))];
  try {
    const { R: valor, tol, tc } = R.decodifica(BANDAS.slice(0, habia).map((k) => lab.val(k)));
    if (!(valor > 0)) return;
    // A tolerance of 20 % is kept only for 4 bands and becomes 5 % otherwise; a missing
    // temperature coefficient becomes 100 ppm/K. The encoding ends before the first field is
    // written, so if it throws, no band has changed.
    const { bandas } = R.codifica(valor, hay, tol === 20 && hay !== 4 ? 5 : tol, tc ?? 100);
    for (const [i, id] of bandas.entries()) lab.pon(BANDAS[i]!, id);
  } catch {
    // what has no code keeps its colours
  }
}

/** The next colour that can stand in a band; answers the name of the undo step. */
export function siguienteColor(lab: CircuitosLab, i: number): string {
  const n = bandasDe(lab.val('nb6'));
  // The choice depends on the role of the band and on the count: the same field can be a
  // multiplier with 4 bands and a digit with 5.
  const colores = R.opcionesPara(R.papeles(n)[i]!, n);
  // The remainder leads from the last colour back to the first. A colour not allowed here has
  // index −1, so it also moves to the first.
  const id = colores[(colores.indexOf(lab.val(BANDAS[i]!)) + 1) % colores.length]!;
  lab.pon(BANDAS[i]!, id);
  return `Banda ${i + 1}: ${nombreDe(id)}`;
}
