/** Lengths are in grid units of half a centimetre on paper, so that the screen shows what LaTeX prints. */

export const CM = 0.5;
/** The length of a symbol on a part that has room for it. */
export const RLEN = 2.8;
/** One TeX point. */
export const PT = 2.54 / 72.27 / CM;

/** From a point or the edge of a symbol to its text. */
export const SEP = 3.333 * PT;
/** Half of a + or −: inside a source, and beside a part. */
export const SIGNO = 0.22;
export const SIGNO_FUERA = 0.22;

export const G_CABLE = 0.8 * PT;
export const G_CUERPO = 1.1 * PT;
export const G_TIERRA = G_CUERPO;
export const G_CORR = PT;
export const G_LAZO = 1.1 * PT;

export const LETRA = 10 * PT;
export const LETRA_LAZO = 14.4 * PT;
export const LETRA_FAMILIA = "KaTeX_Main, 'Latin Modern Roman', 'Noto Serif', 'Times New Roman', serif";

/** The page may choose another with its property. */
export const ACENTO = 'var(--torv-circuito-acento, #0E7490)';
export const TINTA = 'currentColor';

/** Shares of a symbol's length, where nothing else is said. */
export const MEDIDAS = {
  resistencia: { ancho: 0.8, alto: 0.3 },
  bobina: { ancho: 0.8, alto: 0.3, vueltas: 4 },
  condensador: { ancho: 0.2, alto: 0.6 },
  impedancia: { ancho: 0.8, alto: 0.3 },
  fuente: { radio: 0.3, signo: 0.163 },
  dependiente: { radio: 0.35, signo: 0.163 },
  medidor: { radio: 0.3 },
  interruptor: {
    ancho: 0.35,
    punta: 0.16,
    alto: 0.15,
    altoCerrado: 0.175,
    contacto: 0.03,
    abajo: 0.07,
  },
  tierra: { ancho: 0.25 },
  union: { radio: 0.04 },
  /** The radius in grid units; where the arc begins and ends, in degrees as on paper. */
  lazo: { radio: 1.6, horario: [250, -35], antihorario: [-70, 215] },
  tension: { largo: 0.514, fuera: 0.3 },
} as const;
