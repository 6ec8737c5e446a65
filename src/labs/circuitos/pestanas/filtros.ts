/*
 * Analyses a chosen filter network and shows its response to a signal. lee turns the fields into a
 * Caso with the transfer function, the textbook frequency and the measurements, and the rest works
 * from that. The warning is settled before the texts and curves, because a circuit with no bounded
 * output must not show an output curve or a gain at the signal. The field g5 selects the time view
 * or a Bode plot of gain or phase, while the schematic goes into the secondary drawing. Bode
 * positions are base-10 logarithms of the frequency in Hz.
 */
import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';
import {
  Filtros,
  type FormulasFiltro,
  type MedidasFiltro,
  type RedFiltro,
  type SenalFiltro,
  type Transferencia,
  type ValoresFiltro,
} from '../../../math/circuito/filtros';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import {
  type ColoresCircuito,
  claveDe,
  coloresCircuito,
  linea,
  puntos,
  rangoDe,
  SIN_EJES,
  si,
  siTex,
  texto,
} from '../../comun';
import type { CircuitosLab } from '..';
import { esquemaFiltro } from '../dibujo/filtro';
import { curvasTiempo } from '../dibujo/tiempo';

const { cif, cifTex } = LabRegion;

/**
 * Everything worked out from the fields for one drawing. h includes the source and load that were
 * read, while ideal holds the textbook values, so the two can differ.
 */
interface Caso {
  id: string;
  red: RedFiltro;
  v: ValoresFiltro;
  h: Transferencia;
  ideal: FormulasFiltro;
  m: MedidasFiltro;
  /** Of the signal, in Hz. */
  f: number;
}

function lee(lab: CircuitosLab): Caso {
  const id = lab.val('red5');
  // The own-property test keeps inherited names such as "toString" from passing as a network.
  const red = Object.hasOwn(Filtros.REDES, id) ? Filtros.REDES[id] : undefined;
  if (!red) throw new Error('Elige una red.');
  const v: ValoresFiltro = {};
  // Only the parts that this network uses are read, so an unused field cannot stop the
  // calculation. Capacitance is converted from µF to farads: 10 becomes 1e-5.
  for (const k of red.usa) {
    if (k === 'K') v.K = lab.numero('K5');
    else v[k] = k === 'C' ? lab.numeroEn('C5', 'µF') * 1e-6 : lab.numeroEn(`${k}5`, k === 'R' ? 'ohm' : 'H');
  }
  // An absent source resistance counts as 0 and an absent load as infinite, which is the ideal
  // case. The sallen network takes neither, so both stay undefined and later code must supply
  // those defaults.
  if (id !== 'sallen') {
    v.Rs = lab.numeroEn('Rs5', 'ohm', true) ?? 0;
    v.RL = lab.numeroEn('RL5', 'ohm', true) ?? Number.POSITIVE_INFINITY;
  }
  const f = lab.numeroEn('fs5', 'Hz');
  // Written as a negation so that NaN is rejected too. Zero or less would break the logarithm of
  // the Bode plot and the period of the time view.
  if (!(f > 0)) throw new Error('La frecuencia de la señal tiene que ser mayor que 0.');
  const h = Filtros.transferencia(id, v);
  const ideal = Filtros.formulas(id, v);
  // The measurements start from the cut-off frequency, or from the central one where there is no
  // cut-off; the formulas must supply one of the two.
  return { id, red, v, h, ideal, m: Filtros.medidas(id, h, ideal.fc ?? ideal.f0!, v), f };
}

/** What passes at one frequency: the gain in dB, and the phase in degrees. */
function enLaSenal({ h, f }: Caso): { db: number; fase: number; veces: number } {
  const { db, fase } = Filtros.bode(h, [f]);
  // Undoes 20·log₁₀: −20 dB gives 0.1 times the input, and −∞ dB gives exactly 0, which stays
  // finite and can still be told.
  return { db: db[0]!, fase: fase[0]!, veces: 10 ** (db[0]! / 20) };
}

/**
 * In order: decades shown on each side of the centre, curve samples per decade, and depth of the
 * gain window in dB.
 */
const [DECADAS, POR_DECADA, FONDO] = [2.5, 150, 70];
/**
 * How many dB above the passband gain a resonance peak may stretch the window.
 */
const PICO = 60;
const SUELO = -1000;

/** The window of a gain: down to where nothing worth telling passes, and not up the whole peak of a circuit without loss. */
function alturas(db: readonly number[], paso: number): [number, number] {
  // Infinite gains would ruin the minimum and maximum. The −140 dB seed also keeps the window
  // finite when no sample is left.
  const finitas = db.filter(Number.isFinite);
  const cima = Math.max(-2 * FONDO, ...finitas);
  const arriba = Math.min(cima, Number.isFinite(paso) ? paso + PICO : cima) + 6;
  // With a top and passband at 0 dB and a lowest sample of −50, the window runs from −54 to 6. If
  // the lowest were −100, the depth limit would win and it would run from −70 to 6.
  return [Math.max(Math.min(cima, ...finitas) - 4, arriba - FONDO - 6), arriba];
}

/**
 * Guides stay out of the legend, cannot be selected and do not affect the framing, so adding one
 * leaves the view alone.
 */
const GUIA = { seleccionable: false, leyenda: false, encuadrar: false } as const;

/** The cut-off frequencies in sight, each with its value: of two, the lower one's stands on its left. */
function cortes(frecuencias: readonly number[], { x0, x1, y0, y1 }: Ventana, T: ColoresCircuito): ObjetoPlano[] {
  return frecuencias.flatMap((fc, k) => {
    // The window is already logarithmic, so the frequency must be converted before it is compared
    // with the edges.
    const x = Math.log10(fc);
    if (x < x0 || x > x1) return [];
    // These settings are spread last over the label's own, so they override its left alignment. A
    // single cut-off keeps its label on the right.
    const lado = k % 2 === 0 && frecuencias.length > 1 ? ({ align: 'right', dx: -5 } as const) : { dx: 5 };
    const raya: P2[] = [
      [x, y0],
      [x, y1],
    ];
    return [
      linea(`fc${k}`, raya, T.suave, { ...GUIA, grosor: 1.1, trazo: [3, 3] }),
      texto(`fc${k}t`, [x, y0 + 0.07 * (y1 - y0)], si(fc, 'Hz', 3), T.suave, {
        ...GUIA,
        align: 'left',
        size: 11,
        dy: 0,
        ...lado,
      }),
    ];
  });
}

/** Gain or phase over the logarithm of the frequency. */
function bode(c: Caso, cual: 'ganancia' | 'fase', T: ColoresCircuito): Partial<ResultadoLab> {
  const { m, ideal, f } = c;
  const centro = Math.log10(ideal.fc ?? ideal.f0!);
  const fx = Math.log10(f);
  // The window normally covers five decades around the centre, and grows to keep the signal 0.3
  // decades inside. With the centre at 1 kHz it spans 0.5 to 5.5; a 1 Hz signal moves the left
  // edge to −0.3.
  const [x0, x1] = [Math.min(centro - DECADAS, fx - 0.3), Math.max(centro + DECADAS, fx + 0.3)];
  // Five decades need 750 intervals. The cap of 3000, reached at 20 decades, limits the work when
  // the signal is very far from the centre.
  const n = Math.min(3000, Math.ceil(POR_DECADA * (x1 - x0)));
  // The exact peak, minimum and cut-offs join the even grid, since a narrow resonance or notch
  // could fall between two samples.
  const especiales = [m.fPico, m.fMin, ...m.cortes].filter((x) => x !== null).map(Math.log10);
  const xs = [...Array.from({ length: n + 1 }, (_, k) => x0 + ((x1 - x0) * k) / n), ...especiales]
    .filter((x) => x >= x0 && x <= x1)
    .sort((a, b) => a - b);
  // The positions are sorted by now, and saltos refers to indices in this same list, so xs must
  // not be reordered or filtered afterwards.
  const { db, fase, saltos } = Filtros.bode(
    c.h,
    xs.map((x) => 10 ** x),
  );
  const ys = cual === 'fase' ? fase : db;
  const pts: Pts = xs.flatMap((x, k) => {
    // no drawing reaches −∞
    const y = cual === 'fase' ? ys[k]! : Math.max(ys[k]!, SUELO);
    // A null breaks the line. A non-finite value becomes a gap, and a phase jump gets an extra
    // null before its point, so no false vertical stroke joins both sides.
    const punto: Pts = [Number.isFinite(y) ? [x, y] : null];
    return cual === 'fase' && saltos.includes(k) ? [null, ...punto] : punto;
  });
  const [abajo, arriba] = cual === 'fase' ? rangoDe(ys) : alturas(ys, m.paso);
  const aqui = enLaSenal(c);
  // The draggable marker needs a finite height, and is raised to the bottom edge when the signal
  // lies below the window. At a perfect null of the gain it is left out.
  const y = cual === 'fase' ? aqui.fase : aqui.db;
  return {
    objetos: [
      ...cortes(m.cortes, { x0, x1, y0: abajo, y1: arriba }, T),
      ...(cual === 'ganancia'
        ? [
            linea(
              'nivel',
              [
                [x0, m.nivel],
                [x1, m.nivel],
              ],
              T.V,
              { nombre: '3 dB por debajo', grosor: 1.2, trazo: [6, 4], encuadrar: false },
            ),
          ]
        : []),
      linea('bode', pts, T.C, { nombre: cual === 'fase' ? 'fase' : 'ganancia', grosor: 2.6, encuadrar: false }),
      ...(Number.isFinite(y)
        ? [
            puntos('pfs', [[fx, Math.max(y, abajo)]], T.I, {
              ...{ radio: 7, drag: true, sobreCurva: true, nombre: 'la señal', leyenda: false },
            }),
          ]
        : []),
    ],
    vista: { x0, x1, y0: abajo, y1: arriba },
    opcionesPlano: {
      ejes: true,
      rejilla: true,
      // at 0 dB its numbers would lie on the curve
      reglas: true,
      logX: true,
      ejeY: 'borde',
      xlab: 'f (Hz)',
      ylab: cual === 'fase' ? 'fase (°)' : 'ganancia (dB)',
    },
  };
}

const PERIODOS = 3;

/** What goes in and what comes out, over time. */
function enTiempo({ f }: Caso, s: SenalFiltro, vive: boolean, T: ColoresCircuito): Partial<ResultadoLab> {
  // The time axis follows the signal: at 50 Hz three periods last 60 ms.
  const tFin = PERIODOS / f;
  const { objs, vista, xlab, ylab } = curvasTiempo(
    [
      { id: 'ent', nombre: 'entra', color: T.V, f: s.entrada, grosor: 1.8 },
      ...(vive ? [{ id: 'sal', nombre: 'sale', color: T.C, f: s.salida, grosor: 2.6 }] : []),
    ],
    tFin,
    'tensión (V)',
    600,
  );
  return {
    objetos: objs,
    vista,
    opcionesPlano: { ejes: true, rejilla: true, reglas: false, logX: false, ejeY: '', xlab, ylab },
  };
}

interface Formula {
  H: string;
  /** Which parts decide the cut, or the middle. */
  f: 'RC' | 'RL' | 'LC';
}

/**
 * The keys are network ids, and the lookups have no fallback, so each selectable network needs an
 * entry. These expressions assume an ideal source and no load.
 */
const FORMULAS: Readonly<Record<string, Formula>> = {
  rcLP: { H: '\\frac{1}{1 + sRC}', f: 'RC' },
  rcHP: { H: '\\frac{sRC}{1 + sRC}', f: 'RC' },
  rlLP: { H: '\\frac{R}{R + sL}', f: 'RL' },
  rlHP: { H: '\\frac{sL}{R + sL}', f: 'RL' },
  lcLP: { H: '\\frac{1}{1 + s^2LC}', f: 'LC' },
  lcHP: { H: '\\frac{s^2LC}{1 + s^2LC}', f: 'LC' },
  piLP: { H: '\\frac{1}{1 + s^2LC}', f: 'LC' },
  rlcBP: { H: '\\frac{sRC}{1 + sRC + s^2LC}', f: 'LC' },
  rlcBR: { H: '\\frac{1 + s^2LC}{1 + sRC + s^2LC}', f: 'LC' },
  twinT: { H: '\\frac{1 + (sRC)^2}{1 + 4sRC + (sRC)^2}', f: 'RC' },
  sallen: { H: '\\frac{K}{1 + (3 - K)\\,sRC + (sRC)^2}', f: 'RC' },
};

/** The frequency of the textbook, with letters and with numbers. */
function frecuencia({ id, v: { R = 0, L = 0, C = 0 }, ideal }: Caso): string {
  // Parts that the network lacks default to 0 so that all three variants can be built; only the
  // one named by the formula's f is used.
  const [r, l, c] = [siTex(R, 'Ω'), siTex(L, 'H'), siTex(C, 'F')];
  const como = {
    RC: ['\\frac{1}{2\\pi RC}', `\\frac{1}{2\\pi \\cdot ${r} \\cdot ${c}}`],
    RL: ['\\frac{R}{2\\pi L}', `\\frac{${r}}{2\\pi \\cdot ${l}}`],
    LC: ['\\frac{1}{2\\pi\\sqrt{LC}}', `\\frac{1}{2\\pi\\sqrt{${l} \\cdot ${c}}}`],
  }[FORMULAS[id]!.f];
  return `${ideal.fc ? 'f_c' : 'f_0'} = ${como.join(' = ')} = ${siTex(ideal.fc ?? ideal.f0!, 'Hz')}`;
}

const COMO: Readonly<Record<string, string>> = {
  piLP: 'Un divisor de tensión con impedancias. Con una fuente ideal el primer condensador no cuenta: solo carga a la fuente.',
  twinT: 'Dos caminos, uno que adelanta la señal y otro que la retrasa: en f₀ llegan iguales y opuestos, y se anulan.',
  sallen:
    'El amplificador devuelve parte de la salida al primer nudo: así hace, sin bobina, lo que una bobina y un condensador.',
};
const EN_F0: Readonly<Record<string, string>> = {
  twinT: 'Ahí las dos T se anulan, y no pasa nada.',
  sallen: 'K decide la forma de la curva: con Q mayor que 0,707 tiene un pico antes de caer.',
};

/** To the thousandth: the gain beside it has four digits. */
const redondo = (db: number): number => Number(db.toFixed(3)) + 0;
/**
 * Rounding −0.0002 gives −0, and the added 0 in redondo turns it into a plain 0, so no "−0 dB"
 * appears. A gain that is not finite reads "nada".
 */
const dB = (x: number): string => (Number.isFinite(x) ? `${cif(redondo(x), 4)} dB` : 'nada');

function fichas(c: Caso, A: number, vive: boolean): ChipLab[] {
  const { m, red, f } = c;
  const aqui = enLaSenal(c);
  const cortes = m.cortes.map((x) => si(x, 'Hz'));
  // A bandwidth is given only with exactly two cut-offs, and the subtraction counts on the lower
  // one coming first.
  const banda = m.cortes.length === 2 ? m.cortes[1]! - m.cortes[0]! : null;
  return [
    { rot: 'tipo', txt: red.tipo },
    {
      rot: cortes.length > 1 ? 'frecuencias de corte (−3 dB)' : 'frecuencia de corte (−3 dB)',
      txt: cortes.length ? cortes.join(' y ') : 'no tiene',
      clase: cortes.length ? 'ok' : 'warn',
    },
    ...(banda === null ? [] : [{ rot: 'ancho de banda', txt: si(banda, 'Hz') }]),
    { rot: 'ganancia de lo que pasa', txt: dB(m.paso) },
    ...(m.fPico === null
      ? []
      : [{ rot: red.tipo === 'pasa banda' ? 'centro de la banda' : 'pico de resonancia', txt: si(m.fPico, 'Hz') }]),
    ...(m.fMin === null
      ? []
      : [
          {
            rot: 'lo que más rechaza',
            txt: `${si(m.fMin, 'Hz')}${m.profundidad === Number.NEGATIVE_INFINITY ? ' (nada pasa)' : ` (${dB(m.profundidad!)})`}`,
          },
        ]),
    ...(vive && Number.isFinite(aqui.veces)
      ? [
          {
            rot: `a ${si(f, 'Hz')}`,
            txt: `sale ${si(aqui.veces * A, 'V')} de ${si(A, 'V')} (${aqui.veces === 0 ? 'nada' : dB(aqui.db)}), ${desfaseDe(aqui.fase)}`,
            clase: 'ancho',
          },
        ]
      : []),
  ];
}

function desfaseDe(fase: number): string {
  // Brings the phase into −180° up to, but not including, 180°. The second remainder is needed
  // because % keeps the sign: 270 becomes −90, which lags, and −190 becomes 170, which leads.
  // Exactly 180 ends as −180.
  const g = ((((fase + 180) % 360) + 360) % 360) - 180;
  if (Math.abs(g) < 1e-6) return 'a la par';
  return `${cif(Math.abs(g), 4)}° ${g < 0 ? 'por detrás' : 'por delante'}`;
}

/** For each 20 dB. */
const VECES = ['', 'diez', 'cien', 'mil'];

/** `vive`: there is a signal at its output whose size can be told. */
function pasos(c: Caso, vive: boolean): PasoLab[] {
  const { id, ideal, v, m, h, f } = c;
  // True as soon as the source has resistance or the load is finite; then the notes must say that
  // the book formula no longer describes the circuit exactly.
  const real = (v.Rs ?? 0) > 0 || Number.isFinite(v.RL ?? Number.POSITIVE_INFINITY);
  // The steeper of the two far slopes. Coefficients count from the constant term up: missing top
  // powers in the numerator give the fall at high frequency, leading zeros the fall at low
  // frequency. A constant over a quadratic gives 3 − 1 = 2, so 40 dB per decade.
  const caida =
    20 *
    Math.max(
      h.den.length - h.num.length,
      h.num.findIndex((x) => x !== 0),
    );
  const { db, veces } = enLaSenal(c);
  return [
    {
      tex: `H(s) = \\frac{V_{\\text{sal}}}{V_{\\text{ent}}} = ${FORMULAS[id]!.H},\\quad s = j\\,2\\pi f`,
      nota: COMO[id] ?? 'Un divisor de tensión con impedancias: sL la bobina, 1/(sC) el condensador.',
    },
    {
      tex: `${frecuencia(c)}${ideal.Q ? `,\\quad Q = ${cifTex(ideal.Q, 4)}` : ''}`,
      nota: real
        ? `Es la fórmula del libro, con fuente ideal y sin carga. Con las que has puesto el corte está en ${m.cortes.map((x) => si(x, 'Hz')).join(' y ') || 'ninguna parte'}.`
        : ideal.fc
          ? 'En el corte sale el 70,7 % de la tensión (−3 dB): la mitad de la potencia.'
          : (EN_F0[id] ?? 'La frecuencia en la que la bobina y el condensador se anulan.'),
    },
    ...(vive && Number.isFinite(db)
      ? [
          {
            tex: `|H(${siTex(f, 'Hz')})| = ${cifTex(veces, 4)} \\;\\Rightarrow\\; 20\\log_{10} ${cifTex(veces, 4)} = ${cifTex(redondo(db), 4)}\\ \\mathrm{dB}`,
            nota:
              [
                real && 'Con la fuente y la carga que has puesto; la H(s) de arriba es sin ellas.',
                caida > 0 &&
                  `Lejos de lo que pasa la curva es una recta que cae ${caida} dB por década: con la frecuencia diez veces más lejos, ${VECES[caida / 20]} veces menos señal.`,
              ]
                .filter(Boolean)
                .join(' ') || undefined,
          },
        ]
      : []),
  ];
}

/** Times the input: more than a resonance with any resistance gives. A frequency typed with twelve digits misses its pole. */
const SIN_LIMITE = 1e6;

function avisoDe({ id, v, f }: Caso, s: SenalFiltro): string | undefined {
  // The damping term is (3 − K)·sRC: at K = 3 it vanishes and beyond that it is negative, so
  // oscillations no longer die away.
  if (id === 'sallen' && v.K! >= 3) {
    return 'Con K ≥ 3 este circuito oscila solo: no es un filtro, y a su salida no hay una señal estable. Baja K.';
  }
  // The negated comparison also catches NaN and infinity, which a plain "greater or equal" would
  // miss for NaN.
  if (s.armonicos.some((a) => !(a.m < SIN_LIMITE))) {
    return `Sin resistencia y a ${si(f, 'Hz')}, justo en la resonancia, la salida crece sin límite. Pon una R de fuente o de carga.`;
  }
  return undefined;
}

/** A filter: what it lets through. */
export function filtros(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  const caso = lee(lab);
  const A = lab.numeroEn('A5', 'V');
  const s = Filtros.senal(caso.h, lab.val('forma5'), A, caso.f);
  // This must come before the chips, steps and curves: having no warning is what tells them that
  // the output can be shown.
  const aviso = avisoDe(caso, s);
  const cual = lab.val('g5');
  const { objs, vista } = esquemaFiltro(caso.id, caso.v, T);
  const dibujo = cual === 'senal' ? enTiempo(caso, s, !aviso, T) : bode(caso, cual, T);
  // The response fills the main plane, and the schematic goes into grafica with equal scales on
  // both axes so that its symbols keep their shape.
  return {
    ...(aviso && { aviso }),
    resultados: fichas(caso, A, !aviso),
    pasos: pasos(caso, !aviso),
    ...dibujo,
    claveVista: claveDe(dibujo.vista!, cual, caso.id),
    grafica: {
      ...{ vista, objetos: objs, alineada: false, xlab: '', ylab: '', clave: claveDe(vista, caso.id) },
      opciones: { ...SIN_EJES, iguales: true },
    },
  };
}
