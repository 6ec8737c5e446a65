/** Shares of a table's width are written with two decimals. */
export const enCiento = (parte: number): string => `${parte.toFixed(2)}%`;

const parteDe = (col: HTMLElement): number | null =>
  col.style.width.endsWith('%') ? Number.parseFloat(col.style.width) : null;

/** The columns' own elements; none in a table that was never measured. */
function colsDe(tabla: HTMLTableElement): HTMLElement[] {
  return Array.from(tabla.querySelectorAll<HTMLElement>(':scope > colgroup > col'));
}

/** Gives a table the widths of its columns, as shares in percent. */
export function ponAnchos(tabla: HTMLTableElement, partes: readonly number[]): HTMLElement {
  let grupo = tabla.querySelector<HTMLElement>(':scope > colgroup');
  if (!grupo) {
    grupo = document.createElement('colgroup');
    if (tabla.caption) tabla.caption.after(grupo);
    else tabla.prepend(grupo);
  }
  while (grupo.childElementCount < partes.length) grupo.append(document.createElement('col'));
  while (grupo.childElementCount > partes.length) grupo.lastElementChild!.remove();
  partes.forEach((parte, i) => {
    (grupo.children[i] as HTMLElement).style.width = enCiento(parte);
  });
  return grupo;
}

/** Columns without a width share what the others leave; where that is too little, all get the same. */
function repartaAnchos(tabla: HTMLTableElement): void {
  const cols = colsDe(tabla);
  const partes = cols.map(parteDe);
  const faltan = partes.filter((parte) => parte === null).length;
  if (faltan === 0) return;
  const queda = 100 - partes.reduce<number>((suma, parte) => suma + (parte ?? 0), 0);
  if (queda < 4 * faltan) for (const col of cols) col.style.width = enCiento(100 / cols.length);
  else for (const col of cols) if (!col.style.width) col.style.width = enCiento(queda / faltan);
}

/** A new column beside column `c` takes half of its width. */
export function anchoDeNueva(tabla: HTMLTableElement, c: number, p: number, habia: number): void {
  const grupo = tabla.querySelector(':scope > colgroup');
  if (!grupo) return;
  while (grupo.childElementCount < habia) grupo.append(document.createElement('col'));
  const cols = colsDe(tabla);
  const vecina = cols[c] ?? cols.at(-1);
  const nueva = document.createElement('col');
  const parte = vecina && parteDe(vecina);
  if (vecina && parte !== null && parte !== undefined) {
    vecina.style.width = enCiento(parte / 2);
    nueva.style.width = enCiento(parte / 2);
  }
  grupo.insertBefore(nueva, cols[p] ?? null);
  repartaAnchos(tabla);
}

/** The neighbour of a column that goes takes its width. */
export function anchoDeQuitada(tabla: HTMLTableElement, c: number): void {
  const cols = colsDe(tabla);
  const col = cols[c];
  if (!col) return;
  const vecina = cols[c + 1] ?? cols[c - 1];
  const [suya, otra] = [parteDe(col), vecina ? parteDe(vecina) : null];
  col.remove();
  if (vecina && suya !== null && otra !== null) vecina.style.width = enCiento(suya + otra);
  repartaAnchos(tabla);
}
