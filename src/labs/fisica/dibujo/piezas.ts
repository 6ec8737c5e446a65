import { unitLatex } from '../../../core/unidades/rotulo';
import type { P2 } from '../../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { area, claveDe, colores, linea, ptsCaja, puntos, rgba, texto, flecha as vector } from '../../comun';
import type { Piezas, Tinta } from '../tipos';

const { cif, cifTex, tok } = LabRegion;

export const tinta = (): Tinta => {
  const { a, b, c, d, s, tinta } = colores();
  return { a, s, v: b, ac: c, f: d, w: tok('--opt-rayo-3', '#5b2fc9'), tinta, suelo: tok('--ink-3', '#516276') };
};

/** A number with its unit, as it stands in results. */
export const uds = (x: number, unidad: string, n?: number): string => `${cif(x, n)} ${unidad}`;

/** The same in a formula. */
export const udsTex = (x: number, unidad: string, n?: number): string => `${cifTex(x, n)}${unitLatex(unidad)}`;

export const maxAbs = (lista: readonly number[]): number => lista.reduce((m, x) => Math.max(m, Math.abs(x)), 0);

/** How long a unit is drawn so that the largest of some values measures `largo`. */
export const escalaDe = (largo: number, ...valores: number[]): number => {
  const mayor = maxAbs(valores.filter(Number.isFinite));
  return mayor > 0 ? largo / mayor : 0;
};

type Extra = Partial<Parameters<typeof vector>[4]>;

/** An arrow; none where it has no length. */
function flecha(id: string, de: P2, a: P2, color: string, extra: Extra = {}): ObjetoPlano | null {
  const largo = Math.hypot(a[0] - de[0], a[1] - de[1]);
  if (!(largo >= 1e-12 && largo < Infinity)) return null;
  return vector(id, de, a, color, { grosor: 2.4, leyenda: false, ...extra });
}

/** An arrow with its letter at the tip, which finds free room beside it. */
export function magnitud(
  id: string,
  de: P2,
  a: P2,
  color: string,
  nombre: string,
  letra?: string,
  extra: Extra = {},
): (ObjetoPlano | null)[] {
  const suya = flecha(id, de, a, color, { nombre, ...extra });
  const rotulo =
    suya && letra ? texto(`${id}T`, a, letra, color, { colocar: 'punta', de, sub: true, seleccionable: false }) : null;
  return [suya, rotulo];
}

/** What moves counts neither for the window, which is that of the whole run, nor for the legend. */
export const sueltos = (...lista: (ObjetoPlano | null | false)[]): (ObjetoPlano | null)[] =>
  lista.map((o) => (o ? { leyenda: false, encuadrar: false, ...o } : null));

/** A spring as a zigzag from its fixed end to the other, with `n` coils that reach `amp` to each side. */
export function resorte(a: P2, b: P2, n: number, amp: number): P2[] {
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (!(L > 1e-12)) return [a, b];
  const [ux, uy] = [(b[0] - a[0]) / L, (b[1] - a[1]) / L];
  const en = (s: number, lado: number): P2 => [a[0] + ux * s - uy * lado, a[1] + uy * s + ux * lado];
  const recto = 0.1 * L;
  const paso = (L - 2 * recto) / (2 * n);
  const vueltas = Array.from({ length: 2 * n - 1 }, (_, i) => en(recto + (i + 1) * paso, i % 2 ? -amp : amp));
  return [a, en(recto, 0), ...vueltas, en(L - recto, 0), b];
}

/** The result of a tab. */
export function empaqueta({ mod, estaticos, moviles, lectura, vista, graf, aviso, ...escrito }: Piezas): ResultadoLab {
  const avisos = [...mod.avisos, aviso].filter(Boolean).join(' ');
  return {
    ...escrito,
    ...(avisos ? { aviso: avisos } : {}),
    vista,
    claveVista: claveDe(vista),
    grafica: graf,
    anim: { tf: mod.tf, estaticos, moviles, lectura },
  };
}

/** The ground under y = 0, from one side of the drawing to the other and beyond. */
export const suelo = (T: Tinta, x0: number, x1: number, S: number): ObjetoPlano[] => [
  area('tierra', ptsCaja(x0 - S, -0.035 * S, x1 + S, 0), T.suelo, {
    nombre: 'suelo',
    borde: false,
    seleccionable: false,
    leyenda: false,
    encuadrar: false,
  }),
  linea(
    'suelo',
    [
      [x0 - S, 0],
      [x1 + S, 0],
    ],
    T.suelo,
    { grosor: 2, seleccionable: false, leyenda: false, encuadrar: false },
  ),
];

/** A place that the motion passes, with what is to be said of it. */
export const hito = (id: string, p: P2, txt: string, color: string, o: Partial<Parameters<typeof texto>[4]> = {}) => [
  puntos(id, [p], color, { simbolo: 'diamond', radio: 5, nombre: txt, leyenda: false }),
  texto(`${id}T`, p, txt, color, { seleccionable: false, ...o }),
];

/** For a scene whose places are no coordinates: axes would run through what it shows. */
export const SIN_EJES = { ejes: false } as const;

/** What holds the others: a ceiling, a wall. */
export const solido = (id: string, pts: P2[], T: Tinta): ObjetoPlano =>
  area(id, pts, T.suelo, { borde: true, seleccionable: false, leyenda: false });

/** A solid body. */
export const cuerpo = (id: string, pts: P2[], color: string, nombre: string): ObjetoPlano =>
  area(id, pts, color, { fill: rgba(color, 0.35, '#0284c7', 2), borde: true, nombre });
