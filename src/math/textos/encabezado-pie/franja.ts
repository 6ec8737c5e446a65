import type { Hf, Lugar } from '../../../core/ajenos';
import { razon } from '../../../kits/color';
import { acota } from '../../../kits/comun';
import { TORV } from '../../../torv';
import { adorno, disenoQueSePinta } from './galeria';
import { RE_HEX, TAM } from './limites';
import { letraCss, sanea } from './limpia';

/** The text of a band before anything in it has a format of its own. A null leaves it to the style sheet. */
export interface EstiloFranja {
  adorno: boolean;
  f: string | null;
  z: number | null;
  c: string | null;
  b: 0 | 1 | null;
  i: 0 | 1 | null;
  peso: number | null;
  versalitas: boolean;
  /** In em. */
  espaciado: number;
  /** The middle of the row of texts, as a share of the band's height. */
  fila: number | null;
  /** How far the row keeps from the margins. */
  izq: number;
  der: number;
}

export interface Fondo {
  /** The colour in which the design is drawn, when it follows the theme. */
  tema?: string;
  /** The paper is dark. */
  oscuro?: boolean;
}

const COLOR = '#3a6096';
const TINTA_OSCURA = '#22262c';
const PESOS = [300, 400, 500, 600, 700, 800];
const RE_FUENTE = /^var\(--[a-z0-9-]{1,40}\)$/;
/** White is what the style sheet writes on these bars. */
const DE_BLANCO = ['banda', 'cinta'];
const UMBRAL = 4.6;

type Adorno = NonNullable<ReturnType<typeof adorno>>;

const dentro = (v: number | null | undefined, min: number, max: number): number | null =>
  typeof v === 'number' && v >= min && v <= max ? v : null;

function tintaSobre({ id, sobre }: Adorno, color: string, oscuro: boolean): string | null {
  // Over bare paper the text is written in the ink of the theme.
  if (sobre === 'papel' && oscuro) return 'var(--ink)';
  try {
    const tinta = TORV.EncabezadoAdornos?.tinta(id, color) ?? '';
    return RE_HEX.test(tinta) ? tinta : null;
  } catch {
    return null;
  }
}

/** The style of a band: what the teacher chose, then what its design brings. */
export function estiloFranja(dado: unknown, lugar: Lugar, { tema = COLOR, oscuro = false }: Fondo = {}): EstiloFranja {
  const completo = typeof dado === 'object' && dado !== null && 'estilo' in dado && 'num' in dado;
  const hf = completo ? (dado as Hf) : sanea(dado);
  const sitio = lugar === 'pie' ? 'pie' : 'enc';
  const suyo = hf.estilo[sitio] ?? {};
  const pintado = disenoQueSePinta(hf.diseno);
  const dibujo = adorno(pintado);
  const texto = dibujo?.texto;
  const color = hf.color ?? tema;
  const elegida = suyo.f ?? (hf.letra === 'sans' ? null : letraCss(hf.letra));
  const enClaro = DE_BLANCO.includes(pintado) && razon('#ffffff', color) < UMBRAL ? TINTA_OSCURA : null;
  return {
    adorno: dibujo !== null,
    f: elegida ?? (texto?.letra && RE_FUENTE.test(texto.letra) ? texto.letra : null),
    z: suyo.z ?? dentro(texto?.tam, TAM.min, TAM.max),
    c: suyo.c ?? (dibujo ? tintaSobre(dibujo, color, oscuro) : enClaro),
    b: suyo.b ?? null,
    i: suyo.i ?? null,
    peso: suyo.b === undefined ? (PESOS.find((p) => p === texto?.peso) ?? null) : suyo.b ? 700 : 400,
    versalitas: texto?.versalitas ?? false,
    espaciado: dentro(texto?.espaciado, -0.5, 0.5) ?? 0,
    fila: dentro(texto?.fila[sitio], 0, 1),
    izq: acota(texto?.izq ?? 0, -200, 400),
    der: acota(texto?.der ?? 0, -200, 400),
  };
}
