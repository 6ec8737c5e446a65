import type { CampoEjemplo, Clase3D, Trazo3D } from './tipos';

export const CAMPOS: readonly CampoEjemplo[] = ['expr', 'expr2', 'expr3', 'datos'];

export interface Plantilla {
  nombre: string;
  /** What its formulas stand for, in their order. */
  campos: readonly { campo: CampoEjemplo; nombre: string; ejemplo: string }[];
  rango: Pick<Trazo3D, 'u' | 'v' | 'u0' | 'u1' | 'v0' | 'v1' | 'nu' | 'nv'>;
}

const PI = Math.PI;
const rango = (u: string, v: string, a: number, b: number, c: number, d: number, nu: number, nv: number) => ({
  u,
  v,
  u0: a,
  u1: b,
  v0: c,
  v1: d,
  nu,
  nv,
});

export const PLANTILLAS: Readonly<Record<Clase3D, Plantilla>> = {
  sup: {
    nombre: 'superficie z = f(x, y)',
    campos: [{ campo: 'expr', nombre: 'z =', ejemplo: 'sin(x)*cos(y)' }],
    rango: rango('x', 'y', -4, 4, -4, 4, 50, 50),
  },
  param: {
    nombre: 'superficie paramétrica',
    campos: [
      { campo: 'expr', nombre: 'x =', ejemplo: '(3 + cos(v))*cos(u)' },
      { campo: 'expr2', nombre: 'y =', ejemplo: '(3 + cos(v))*sin(u)' },
      { campo: 'expr3', nombre: 'z =', ejemplo: 'sin(v)' },
    ],
    rango: rango('u', 'v', 0, 2 * PI, 0, 2 * PI, 50, 30),
  },
  curva: {
    nombre: 'curva (x(t), y(t), z(t))',
    campos: [
      { campo: 'expr', nombre: 'x =', ejemplo: 'cos(t)' },
      { campo: 'expr2', nombre: 'y =', ejemplo: 'sin(t)' },
      { campo: 'expr3', nombre: 'z =', ejemplo: 't/4' },
    ],
    rango: rango('t', 'v', 0, 8 * PI, 0, 1, 400, 1),
  },
  campo: {
    nombre: 'campo vectorial',
    campos: [
      { campo: 'expr', nombre: 'en x:', ejemplo: '-y' },
      { campo: 'expr2', nombre: 'en y:', ejemplo: 'x' },
      { campo: 'expr3', nombre: 'en z:', ejemplo: '0.5' },
    ],
    rango: rango('x', 'y', -2, 2, -2, 2, 6, 6),
  },
  puntos: {
    nombre: 'nube de puntos',
    campos: [{ campo: 'datos', nombre: 'Puntos', ejemplo: '0,0,0; 1,1,1; 2,1,3; 3,2,2; 1,3,4' }],
    rango: rango('x', 'y', -4, 4, -4, 4, 50, 50),
  },
  revolucion: {
    nombre: 'sólido de revolución',
    campos: [{ campo: 'expr', nombre: 'perfil', ejemplo: 'sqrt(x)' }],
    rango: rango('x', 'v', 0, 4, 0, 2 * PI, 50, 48),
  },
  corte: {
    nombre: 'corte por un plano',
    campos: [{ campo: 'expr', nombre: 'en', ejemplo: '1' }],
    rango: rango('x', 'y', -4, 4, -4, 4, 50, 50),
  },
};

export const TIPOS = Object.entries(PLANTILLAS).map(([id, { nombre }]) => [id, nombre] as const);

export const plantillaDe = (tipo: string): Plantilla =>
  Object.hasOwn(PLANTILLAS, tipo) ? PLANTILLAS[tipo as Clase3D] : PLANTILLAS.sup;

const EJEMPLOS = new Set(Object.values(PLANTILLAS).flatMap((p) => p.campos.map((c) => c.ejemplo)));

export const esEjemplo = (texto: string): boolean => EJEMPLOS.has(texto.trim());

/** Colour scales of the drawing package, by their names. */
export const ESCALAS = [
  'Viridis',
  'Cividis',
  'Blues',
  'Greens',
  'Greys',
  'YlGnBu',
  'YlOrRd',
  'RdBu',
  'Portland',
  'Earth',
  'Electric',
  'Hot',
  'Jet',
  'Rainbow',
] as const;

const AUTOMATICA = 'Viridis';

export const escalaDe = ({ escala }: Pick<Trazo3D, 'escala'>): string => escala || AUTOMATICA;
