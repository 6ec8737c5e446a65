import { celdasEn, MAX_COLS, MAX_FILAS, type Mapa, rango, zona } from './mapa';

/** A plan that cannot be carried out says why, for the user. */
export interface Rechazo {
  error: string;
}

export interface PlanFila {
  /** Cells that get one row taller. */
  alarga: number[];
  /** The cells of the new row. */
  nuevas: { c: number; cs: number }[];
}

export interface PlanQuitaFila {
  acorta: number[];
  /** They begin in the row and go on below: they move down. */
  baja: number[];
  quita: number[];
}

export interface PlanColumna {
  ensancha: number[];
  nuevas: { f: number; c: number }[];
}

export interface PlanQuitaColumna {
  estrecha: number[];
  quita: number[];
}

export interface PlanCombina {
  principal: number;
  otras: number[];
  cs: number;
  rs: number;
}

export const MUCHAS_FILAS = `Una celda no puede ocupar más de ${MAX_FILAS} filas: divídela antes.`;
export const MUCHAS_COLUMNAS = `Una celda no puede ocupar más de ${MAX_COLS} columnas: divídela antes.`;

/** A row more at place `p`, laid out like row `fRef`. */
export function planFila(m: Mapa, p: number, fRef: number): PlanFila | Rechazo {
  const plan: PlanFila = { alarga: [], nuevas: [] };
  for (let c = 0; c < m.cols; ) {
    const k = m.ocupa[fRef]?.[c] ?? -1;
    const celda = m.celdas[k];
    if (!celda) {
      plan.nuevas.push({ c, cs: 1 });
      c++;
      continue;
    }
    const cs = celda.c + celda.cs - c;
    if (celda.f < p && p < celda.f + celda.rs) plan.alarga.push(k);
    else plan.nuevas.push({ c, cs });
    c += cs;
  }
  return plan.alarga.some((k) => m.celdas[k]!.rs >= MAX_FILAS) ? { error: MUCHAS_FILAS } : plan;
}

export function planQuitaFila(m: Mapa, f: number): PlanQuitaFila {
  const plan: PlanQuitaFila = { acorta: [], baja: [], quita: [] };
  m.celdas.forEach((celda, k) => {
    if (celda.f > f || f >= celda.f + celda.rs) return;
    if (celda.rs === 1) plan.quita.push(k);
    else if (celda.f === f) plan.baja.push(k);
    else plan.acorta.push(k);
  });
  return plan;
}

/** A column more at place `p`. */
export function planColumna(m: Mapa, p: number): PlanColumna | Rechazo {
  const ensancha = m.celdas.flatMap(({ c, cs }, k) => (c < p && p < c + cs ? [k] : []));
  const cruzan = new Set(ensancha);
  const nuevas = rango(0, m.filas)
    .filter((f) => !cruzan.has(m.ocupa[f]![p] ?? -1))
    .map((f) => ({ f, c: p }));
  return ensancha.some((k) => m.celdas[k]!.cs >= MAX_COLS) ? { error: MUCHAS_COLUMNAS } : { ensancha, nuevas };
}

export function planQuitaColumna(m: Mapa, c: number): PlanQuitaColumna {
  const tocadas = m.celdas.flatMap((celda, k) => (celda.c <= c && c < celda.c + celda.cs ? [k] : []));
  return {
    estrecha: tocadas.filter((k) => m.celdas[k]!.cs > 1),
    quita: tocadas.filter((k) => m.celdas[k]!.cs === 1),
  };
}

/** One cell in the place of several. `seccion` names for each row the part of the table that it lies in. */
export function planCombina(m: Mapa, ks: readonly number[], seccion?: readonly string[]): PlanCombina | Rechazo {
  if (ks.length < 2) return { error: 'Elige antes dos o más celdas (Mayús+clic, o arrastra de una celda a otra).' };
  const z = zona(m, ks);
  const todas = celdasEn(m, z);
  const seSale = todas.some((k) => {
    const { f, c, cs, rs } = m.celdas[k]!;
    return f < z.f0 || c < z.c0 || f + rs - 1 > z.f1 || c + cs - 1 > z.c1;
  });
  if (seSale) {
    return {
      error:
        'Esas celdas no forman un rectángulo: una celda combinada se sale por un lado. Elige el rectángulo completo.',
    };
  }
  const filas = rango(z.f0, z.f1 + 1);
  if (filas.some((f) => rango(z.c0, z.c1 + 1).some((c) => (m.ocupa[f]?.[c] ?? -1) < 0))) {
    return { error: 'A esa zona le faltan celdas.' };
  }
  if (seccion && filas.some((f) => seccion[f] !== seccion[z.f0])) {
    return {
      error:
        'No se puede combinar el encabezado con el cuerpo de la tabla: una celda no puede estar en los dos (la tabla se descuadraría). Combina dentro de uno de ellos.',
    };
  }
  const [cs, rs] = [z.c1 - z.c0 + 1, z.f1 - z.f0 + 1];
  if (cs > MAX_COLS || rs > MAX_FILAS) {
    return { error: `Una celda combinada llega como mucho a ${MAX_COLS} columnas y ${MAX_FILAS} filas: elige menos.` };
  }
  const principal = m.ocupa[z.f0]![z.c0]!;
  return { principal, otras: todas.filter((k) => k !== principal).toSorted((a, b) => a - b), cs, rs };
}

/** The slots that want a cell of their own when a merged one goes back to its first. */
export function planDivide(m: Mapa, k: number): { f: number; c: number }[] {
  const celda = m.celdas[k];
  if (!celda) return [];
  return rango(celda.f, celda.f + celda.rs)
    .flatMap((f) => rango(celda.c, celda.c + celda.cs).map((c) => ({ f, c })))
    .slice(1);
}
