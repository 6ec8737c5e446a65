import type { Cuadro, FormaCuadro } from '../../../core/ajenos';
import { contraste, hsl, legible, luminancia, mezcla, rgba, TINTA, tono } from './color';
import { sanea } from './sanea';
import { type ColorCuadro, FORMAS, type Forma, MINIMO, type ModoTitulo, PALETA, SOMBRAS, type Tipo } from './tablas';
import { tipoDe } from './titulo';

interface Bases {
  marco: string;
  fondo: string;
  banda: string;
  fondo2?: string;
  tinta?: string;
  letraTitulo: string;
  deco: string;
  glow?: string;
}

const BLANCO = '#ffffff';
const CLARA = '#f3f6fa';
/** Grounds darker than this carry light letters. */
export const OSCURO = 0.18;

/** From here on a ground is light, and from there on it has no hue to speak of. */
const CLARO = 0.4;
const CASI_BLANCO = 1.04;

function neon(h: number): Partial<Bases> {
  const luz = hsl(h, 100, 62);
  return { marco: luz, banda: luz, letraTitulo: luz, glow: luz, deco: luz, fondo: '#0b1020', tinta: '#e6edf7' };
}

/** What each shape makes of the colours of its palette entry. */
const PROPIAS: Readonly<Record<string, (p: ColorCuadro, h: number) => Partial<Bases>>> = {
  sombra: ({ fondo }) => ({ fondo: mezcla(fondo, BLANCO, 0.55) }),
  esquinas: ({ fondo }) => ({ fondo: mezcla(fondo, BLANCO, 0.6) }),
  degradado: (_, h) => ({ fondo2: hsl(h + 38, 78, 90) }),
  tarjeta: () => ({ fondo: BLANCO }),
  minimal: () => ({ fondo: BLANCO }),
  pizarra: () => ({
    marco: '#7a5230',
    fondo: '#22433a',
    tinta: '#f2f4ec',
    letraTitulo: '#f6e58d',
    deco: '#f2f4ec',
  }),
  cuaderno: () => ({ marco: '#c3cfdd', fondo: '#fffefa', deco: '#c9d9ef' }),
  postit: (_, h) => ({ fondo: hsl(h, 92, 84), deco: BLANCO }),
  neon: (_, h) => neon(h),
};

function basesDe(forma: Forma, p: ColorCuadro): Bases {
  const { marco, fondo } = p;
  const propias = Object.hasOwn(PROPIAS, forma.id) ? PROPIAS[forma.id]!(p, tono(marco)) : {};
  return { marco, fondo, banda: marco, letraTitulo: marco, deco: marco, ...propias };
}

/** The first band, ever darker, on which white can be read. */
function oscurece(banda: string): string {
  for (let t = 0; t < 20; t++) {
    const prueba = mezcla('#000000', banda, t * 0.05);
    if (contraste(BLANCO, prueba) >= MINIMO) return prueba;
  }
  return '#000000';
}

const CON_LADO: Readonly<Record<string, string>> = {
  todo: 'trbl',
  izq: 'l',
  arriba: 't',
  abajo: 'b',
  'izq-arriba': 'tl',
  'arriba-abajo': 'tb',
};

export interface Resuelto {
  c: Cuadro;
  tipo: Tipo;
  forma: Forma;
  paleta: ColorCuadro;
  modo: ModoTitulo;
  verTitulo: boolean;
  marco: string;
  fondo: string;
  fondo2: string | null;
  banda: string;
  tinta: string;
  /** Letters of a title in the band, and of one on the ground. */
  letraBanda: string;
  letraTitulo: string;
  deco: string;
  glow: string | null;
  contrastes: { cuerpo: number; banda: number; titulo: number };
  /** What had to be changed so that it can be read. */
  ajustes: { banda: boolean; tinta: boolean; letraBanda: boolean; letraTitulo: boolean; degradado: boolean };
  radio: number;
  grosor: number;
  linea: NonNullable<FormaCuadro['linea']>;
  lado: string;
  bordes: { t: number; r: number; b: number; l: number };
  sombra: string;
  nivelSombra: number;
  pestana: NonNullable<FormaCuadro['pestana']>;
  fin: string;
}

function resplandor(c: string): string {
  return `0 0 0 1px ${rgba(c, 0.9)}, 0 0 12px ${rgba(c, 0.6)}, 0 0 28px ${rgba(c, 0.32)}`;
}

function marcoDe(forma: Forma, c: Cuadro) {
  const f = { pestana: 'izq' as const, ...forma.forma, ...c.forma };
  // two lines and the gap between them
  const grosor = f.linea === 'double' && f.grosor < 3 ? 3 : f.grosor;
  const borde = (lado: string): number => (CON_LADO[f.lado]?.includes(lado) ? grosor : 0);
  return { ...f, grosor, bordes: { t: borde('t'), r: borde('r'), b: borde('b'), l: borde('l') } };
}

/** Body letters, and the second ground, which goes when nothing can be read on both. */
function cuerpoDe(bases: Bases, fondo: string, segundo: string | null) {
  const pref = bases.tinta ?? (luminancia(fondo) > OSCURO ? TINTA : CLARA);
  const tinta = legible(pref, [fondo, segundo]);
  if (!segundo || tinta.contraste >= MINIMO) return { tinta, fondo2: segundo, perdido: false };
  return { tinta: legible(pref, [fondo]), fondo2: null, perdido: true };
}

/** A light ground as it is on dark paper: of the same hue, a little above it. */
function deNoche(fondo: string): string {
  if (luminancia(fondo) < CLARO) return fondo;
  return contraste(fondo, BLANCO) < CASI_BLANCO ? '#1f2a36' : hsl(tono(fondo), 32, 19);
}

/** Every colour and measure of a box, settled so that all of it can be read; `noche` on the dark theme's paper. */
export function resuelve(v: unknown, noche = false): Resuelto {
  const c = sanea(v) ?? sanea({})!;
  const forma = FORMAS.find((f) => f.id === c.aspecto) ?? FORMAS[0]!;
  const paleta = PALETA.find((p) => p.id === c.color) ?? PALETA[0]!;
  const bases = basesDe(forma, paleta);
  if (noche) {
    bases.fondo = deNoche(bases.fondo);
    if (bases.fondo2) bases.fondo2 = deNoche(bases.fondo2);
  }
  const suyos = c.colores ?? {};
  const fondo = suyos.fondo ?? bases.fondo;
  const clara = suyos.titulo ?? suyos.marco ?? bases.banda;
  const banda = suyos.letraTitulo ? clara : oscurece(clara);
  const deMarco = suyos.marco ?? bases.marco;
  const juntos = deMarco === clara && (forma.tit === 'banda' || forma.tit === 'pestana');
  const marco = juntos ? banda : deMarco;
  const { tinta, fondo2, perdido } = cuerpoDe(
    bases,
    fondo,
    forma.id === 'degradado' ? (suyos.fondo2 ?? bases.fondo2 ?? fondo) : null,
  );
  const letraBanda = legible(suyos.letraTitulo ?? BLANCO, [banda]);
  const letraTitulo = legible(suyos.letraTitulo ?? suyos.marco ?? bases.letraTitulo, [fondo, fondo2]);
  const { radio, linea, lado, sombra, pestana, grosor, bordes } = marcoDe(forma, c);
  const tipo = tipoDe(c.tipo);
  return {
    c,
    tipo,
    forma,
    paleta,
    modo: forma.tit,
    verTitulo: c.verTitulo !== false,
    marco,
    fondo,
    fondo2,
    banda,
    tinta: tinta.color,
    letraBanda: letraBanda.color,
    letraTitulo: letraTitulo.color,
    deco: suyos.marco ?? bases.deco,
    glow: bases.glow ?? null,
    contrastes: { cuerpo: tinta.contraste, banda: letraBanda.contraste, titulo: letraTitulo.contraste },
    ajustes: {
      banda: banda !== clara,
      tinta: tinta.ajustado,
      letraBanda: letraBanda.ajustado,
      letraTitulo: letraTitulo.ajustado,
      degradado: perdido,
    },
    radio,
    grosor,
    linea,
    lado,
    bordes,
    sombra: forma.id === 'neon' ? resplandor(bases.glow ?? marco) : SOMBRAS[sombra]!,
    nivelSombra: sombra,
    pestana,
    fin: tipo.fin ?? '',
  };
}
