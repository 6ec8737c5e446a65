import { coma } from '../../core/comun/texto';
import { prefs } from '../../kits/dom';
import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import type { FormatoRaya } from '../tabla-word';

/** Widths that can be saved, in px. */
export const GROSORES = [0.5, 1, 1.5, 2, 2.5, 3, 4, 5] as const;

export const TIPOS = [
  { id: 'solid', nombre: 'continua' },
  { id: 'dashed', nombre: 'discontinua' },
  { id: 'dotted', nombre: 'de puntos' },
  { id: 'double', nombre: 'doble' },
] as const;

/** Colours that follow the theme, with their names. */
export const TINTAS: readonly (readonly [valor: string, nombre: string])[] = [
  ['var(--ink)', 'Tinta'],
  ['var(--ink-3)', 'Gris'],
  ['var(--line-strong)', 'Gris claro'],
  ['var(--accent)', 'Azul'],
  ['var(--copper)', 'Cobre'],
  ['var(--ok)', 'Verde'],
  ['var(--bad)', 'Rojo'],
];

export const RELLENOS: readonly (readonly [valor: string, nombre: string])[] = [
  ['var(--accent-soft)', 'Azul suave'],
  ['var(--ok-soft)', 'Verde suave'],
  ['var(--warn-soft)', 'Ámbar suave'],
  ['var(--bad-soft)', 'Rojo suave'],
  ['var(--sunk)', 'Gris suave'],
  ['var(--marca-amarilla)', 'Amarillo de rotulador'],
];

export type Modo = 'pintar' | 'borrar' | 'copiar' | 'elegir' | 'dibujar';

export const CERRADA = 'torv-ttbar-cerrada';
const SOMBRA = 'torv-ttbar-sombra';

/** What the toolbar remembers: one for the page. */
export const estado = {
  /** How the next line looks. */
  estilo: { grosor: 1, tipo: 'solid', color: 'var(--ink)' } as FormatoRaya,
  pincel: null as Modo | null,
  ultimaSombra: prefs.lee(SOMBRA) ?? '',
  cerrada: prefs.lee(CERRADA) === '1',
  plegada: innerWidth < 600,
};

export function recuerdaSombra(color: string): void {
  estado.ultimaSombra = color;
  prefs.guarda(SOMBRA, color);
}

export const raya = (): string =>
  TablaRejilla.estiloRaya(estado.estilo.grosor, estado.estilo.tipo, estado.estilo.color);

export const enEspanol = (n: number): string => coma(String(n));

/** The name of a colour, or its code. */
const nombreDeColor = (color: string): string => TINTAS.find(([valor]) => valor === color)?.[1].toLowerCase() ?? color;

export function describeDe({ grosor, tipo, color }: FormatoRaya): string {
  const clase = TIPOS.find(({ id }) => id === tipo)?.nombre ?? 'continua';
  return `${enEspanol(grosor)} px, ${clase}, ${nombreDeColor(color)}`;
}

export const describe = (): string => describeDe(estado.estilo);

/** The nearest width that can be saved; one pixel wins a tie. */
export function grosorGuardable(px: number): number {
  return GROSORES.reduce<number>((a, b) => (Math.abs(b - px) < Math.abs(a - px) ? b : a), 1);
}
