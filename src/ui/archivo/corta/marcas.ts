import { seCruzan } from '../../../core/documento/ocupado';
import type { Caja, Region } from '../../../core/documento/tipos';
import type { DibujoRegion } from '../../../regions/dibujo';
import type { Papel } from './papel';
import { type Pagina, paginaDe } from './reparte';

/** What something drawn may belong to, and where it stands on the screen. */
export interface Linea extends Caja {
  r: Region;
}

/** What lies on a piece, and goes with it. */
export interface Marca {
  suelo: Region;
  dibujada: boolean;
  y: number;
  /** Where it ends, as long as its piece stays: on paper perhaps further up or down than on the screen. */
  fin(): number;
  baja(cuanto: number, p: Papel): void;
}

/** Strokes with more room than this between them, one below the other, are marks of their own. */
const APARTE = 24;
/** … and so far apart where they lie on no line: nearer ones are parts of one picture, which stays whole. */
const APARTE_SOLOS = 96;

const comun = (a: Caja, b: Caja): number => Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y);
const alLado = (m: Caja, lineas: readonly Linea[]): Linea | undefined =>
  lineas.find((l) => 2 * comun(m, l) >= Math.min(m.h, l.h));

/** What a mark belongs to: the line that it covers; a long one beside many lines, and a note, to the first that they stand beside. */
function marcada(m: Caja, lineas: readonly Linea[]): Region | undefined {
  const suyas = lineas.filter((l) => seCruzan(l, m));
  const [cerca] = (suyas.length > 0 ? suyas : lineas).toSorted((a, b) => comun(m, b) - comun(m, a));
  if (cerca && 2 * comun(m, cerca) >= m.h) return cerca.r;
  return (alLado(m, lineas) ?? cerca)?.r;
}

const une = (a: Caja, b: Caja): Caja => {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  return { x, y, w: Math.max(a.x + a.w, b.x + b.w) - x, h: Math.max(a.y + a.h, b.y + b.h) - y };
};

/**
 * What a region that lies on another one is on paper. All that the pencil has marked on a sheet is one drawing, but its lines
 * may go on another page, or come nearer: each ring and each note goes with its own. None for what stands by itself.
 */
export function marcasDe(r: Region, suelo: Region | null, lineas: readonly Linea[], pagina: Pagina): Marca[] {
  const trazos = r.type === 'dibujo' ? (r as DibujoRegion).enHoja() : [];
  const franjas: { caja: Caja; nodos: SVGElement[] }[] = [];
  for (const { caja, el } of trazos.sort((a, b) => a.caja.y - b.caja.y)) {
    const ultima = franjas.at(-1);
    if (ultima && caja.y <= ultima.caja.y + ultima.caja.h + (suelo ? APARTE : APARTE_SOLOS)) {
      ultima.caja = une(ultima.caja, caja);
      ultima.nodos.push(el);
    } else franjas.push({ caja, nodos: [el] });
  }
  const base = suelo ?? lineas[0]?.r;
  // notes beside lines of two pages lie on none of them
  const enDos = (): boolean => paginaDe(r.y, pagina) !== paginaDe(r.y + r.bounds().h, pagina);
  const sonNotas = (): boolean => franjas.length > 1 && enDos() && franjas.every((f) => alLado(f.caja, lineas));
  if (!base || !(suelo || sonNotas())) return [];
  if (franjas.length > 1) {
    return franjas.map(({ caja, nodos }) => ({
      suelo: marcada(caja, lineas) ?? base,
      dibujada: true,
      y: caja.y,
      fin: () => caja.y + caja.h,
      baja(cuanto, p) {
        for (const nodo of nodos) p.estilo(nodo, 'translate', `0 ${cuanto}px`);
      },
    }));
  }
  return [
    {
      suelo: (franjas[0] && marcada(franjas[0].caja, lineas)) ?? base,
      dibujada: franjas.length > 0,
      y: franjas[0]?.caja.y ?? r.y,
      fin: () => r.y + (r.el?.offsetHeight ?? 0),
      baja: (cuanto, p) => p.estilo(r.el!, 'margin-top', `${cuanto}px`),
    },
  ];
}
