export interface Receta {
  t: string;
  /** What it teaches. */
  d: string;
  /** As it is typed, key by key, in a formula of the sheet. */
  hoja?: string;
  py: string;
  /** What the Python code writes. */
  res: string;
  area: string;
}

export interface AreaRecetas {
  id: string;
  t: string;
  recetas: readonly Omit<Receta, 'area'>[];
}
