import type { P2, TextoPlano } from '../../kits/plano/tipos';
import type { Simbolo } from '../../math/circuito/simbolos';
import { LabRegion, type ObjetoPlano, type OpcionesPlano } from '../../regions/lab';
import { linea, puntos, texto } from './objetos';

/** The colours of schematics: each part, and its voltage and current, has the same one in every drawing. */
export const coloresCircuito = () => {
  const { tok } = LabRegion;
  return {
    /** Wires and what joins them. */
    cable: tok('--ink-3', '#516276'),
    /** Sources and voltages; currents. */
    V: tok('--ok', '#0a7b5c'),
    I: tok('--bad', '#a1201f'),
    R: tok('--copper', '#b45309'),
    L: tok('--torv-serie-5', '#8659d9'),
    C: tok('--accent', '#1f4fb5'),
    tinta: tok('--ink', '#16202b'),
    suave: tok('--ink-4', '#5a6b7e'),
  };
};
export type ColoresCircuito = ReturnType<typeof coloresCircuito>;

/** What a schematic has no use for. */
export const SIN_EJES: OpcionesPlano = { ejes: false, rejilla: false, menor: false, reglas: false };

const FIJO = { seleccionable: false, leyenda: false } as const;

export const cable = (id: string, pts: P2[], { cable }: ColoresCircuito): ObjetoPlano =>
  linea(id, pts, cable, { ...FIJO, grosor: 2 });

export const nudo = (id: string, p: P2, color: string, radio = 3.2): ObjetoPlano =>
  puntos(id, [p], color, { ...FIJO, radio, encuadrar: false });

/** A symbol with its leads. Its strokes are one thing for the style palette. */
export const pieza = (
  id: string,
  { cables, cuerpo }: Simbolo,
  T: ColoresCircuito,
  color: string,
  nombre: string,
  grosor = 2.6,
): ObjetoPlano[] => [
  ...cables.map((pts, k) => cable(`${id}w${k}`, pts, T)),
  ...cuerpo.map((pts, k) => linea(`${id}b${k}`, pts, color, { grosor, nombre, grupo: id, leyenda: false })),
];

/** What is written in a schematic, centred on its place unless it is aligned. */
export const letrero = (
  id: string,
  en: P2,
  txt: string,
  color: string,
  o: Pick<TextoPlano, 'size' | 'align' | 'ancho'> = {},
): ObjetoPlano => texto(id, en, txt, color, { ...FIJO, size: 12, align: 'center', sub: true, dx: 0, dy: 0, ...o });
