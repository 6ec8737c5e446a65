import type { EstiloParrafo } from '../../core/ajenos';
import { LETRAS } from '../../datos/letras';
import type { OpcionLetra } from '../../kits/selector-letra';
import { LETRA_MATEMATICA, LETRA_SYMBOL } from './letra-symbol';

/** Values are written as browsers give them back. */
export const FAMILIAS: readonly OpcionLetra[] = [
  ['var(--serif)', 'Plex Serif', 'Del papel', 'IBM Plex Serif', 'la del texto'],
  ['var(--sans)', 'Plex Sans', 'Del papel', 'IBM Plex Sans', 'sin remates'],
  ['var(--mono)', 'Plex Mono', 'Del papel', 'IBM Plex Mono', 'para código'],
  ...LETRAS,
  [LETRA_MATEMATICA, 'Matemática', 'Símbolos', 'Noto Sans Math', '∀ ∃ ∈ ∫'],
  [
    LETRA_SYMBOL,
    'Symbol',
    'Símbolos',
    'Symbol',
    'a → α',
    LETRA_MATEMATICA,
    true,
    'Pasa lo elegido a los caracteres que dibuja la letra Symbol',
  ],
];

export const TAMANOS: readonly string[] = [10, 11, 12, 13, 14, 15, 16, 17, 18, 20, 22, 24, 28, 32, 36, 48, 64].map(
  (px) => `${px}px`,
);

/** The ordinary paragraph. */
const ESTILO_CUERPO = 'torv-st-cuerpo';

export const ESTILOS: readonly EstiloParrafo[] = [
  { id: 'torv-st-titulo', nombre: 'Título', tag: 'h1' },
  { id: 'torv-st-apartado', nombre: 'Apartado', tag: 'h2' },
  { id: 'torv-st-subapartado', nombre: 'Subapartado', tag: 'h3' },
  { id: ESTILO_CUERPO, nombre: 'Párrafo', tag: 'p' },
  { id: 'torv-st-entradilla', nombre: 'Entradilla', tag: 'p' },
  { id: 'torv-st-nota', nombre: 'Nota al margen', tag: 'p' },
  { id: 'torv-st-cita', nombre: 'Cita', tag: 'blockquote' },
  { id: 'torv-st-concepto', nombre: 'Caja · Concepto', tag: 'p' },
  { id: 'torv-st-aviso', nombre: 'Caja · Aviso', tag: 'p' },
  { id: 'torv-st-ejemplo', nombre: 'Caja · Ejemplo', tag: 'p' },
  { id: 'torv-st-clave', nombre: 'Caja · Idea clave', tag: 'p' },
  { id: 'torv-st-recuerda', nombre: 'Caja · Recuerda', tag: 'p' },
];

/** A table without a colour design of its own carries one of these classes. */
export const ESTILOS_TABLA = [
  { id: 'torv-tt-cientifica', nombre: 'Científica' },
  { id: 'torv-tt-cuadricula', nombre: 'Cuadrícula' },
  { id: 'torv-tt-cebra', nombre: 'Filas alternas' },
  { id: 'torv-tt-sinbordes', nombre: 'Sin bordes' },
] as const;

export interface Vineta {
  id: string;
  nombre: string;
  tipo: 'ul' | 'ol';
  /** What the picker shows. */
  muestra: string;
  clase?: string;
  /** Value of `list-style-type`. */
  lst?: string;
  /** The user chooses the mark. */
  personal?: true;
}

export const LISTA_TAREAS = 'torv-li-tarea';

export const VINETAS: readonly Vineta[] = [
  { id: 'disco', nombre: 'Disco', tipo: 'ul', muestra: '•', lst: 'disc' },
  { id: 'circulo', nombre: 'Círculo', tipo: 'ul', muestra: '◦', lst: 'circle' },
  { id: 'cuadro', nombre: 'Cuadro', tipo: 'ul', muestra: '▪', lst: 'square' },
  { id: 'guion', nombre: 'Guion', tipo: 'ul', muestra: '–', lst: '"– "' },
  { id: 'flecha', nombre: 'Flecha', tipo: 'ul', muestra: '→', lst: '"→ "' },
  { id: 'marca', nombre: 'Marca de verificación', tipo: 'ul', muestra: '✓', lst: '"✓ "' },
  { id: 'tarea', nombre: 'Lista de tareas', tipo: 'ul', muestra: '☑', clase: LISTA_TAREAS },
  { id: 'personal', nombre: 'Viñeta personalizada', tipo: 'ul', muestra: '★', personal: true },
  { id: 'n1', nombre: 'Numerada 1.', tipo: 'ol', muestra: '1.', lst: 'decimal' },
  { id: 'n2', nombre: 'Numerada 1)', tipo: 'ol', muestra: '1)', clase: 'torv-li-paren' },
  { id: 'na', nombre: 'Letras a.', tipo: 'ol', muestra: 'a.', lst: 'lower-alpha' },
  { id: 'nA', nombre: 'Letras A.', tipo: 'ol', muestra: 'A.', lst: 'upper-alpha' },
  { id: 'ni', nombre: 'Romanos i.', tipo: 'ol', muestra: 'i.', lst: 'lower-roman' },
  { id: 'nI', nombre: 'Romanos I.', tipo: 'ol', muestra: 'I.', lst: 'upper-roman' },
  { id: 'multi', nombre: 'Multinivel 1.1.1', tipo: 'ol', muestra: '1.1', clase: 'torv-li-multi' },
];

/** Theme colours, which follow light and dark by themselves: the value and its name. */
export const COLORES: readonly (readonly [valor: string, nombre: string])[] = [
  ['var(--ink)', 'Tinta'],
  ['var(--ink-3)', 'Gris'],
  ['var(--accent)', 'Azul'],
  ['var(--copper)', 'Cobre'],
  ['var(--ok)', 'Verde'],
  ['var(--warn)', 'Ámbar'],
  ['var(--bad)', 'Rojo'],
];

/** The first one takes the highlight away. */
export const RESALTES: readonly (readonly [valor: string, nombre: string])[] = [
  ['', 'Sin relleno'],
  ['var(--marca-amarilla)', 'Amarillo de rotulador'],
  ['var(--accent-soft)', 'Azul suave'],
  ['var(--ok-soft)', 'Verde suave'],
  ['var(--warn-soft)', 'Ámbar suave'],
  ['var(--bad-soft)', 'Rojo suave'],
  ['var(--sunk)', 'Gris suave'],
];
