/** Colours ranges under a name that the style sheet knows, without touching the text; no ranges takes the colour away. */
export function marca(nombre: string, rangos: readonly Range[], prioridad = 0): Highlight | null {
  if (typeof Highlight === 'undefined') return null;
  if (rangos.length === 0) {
    CSS.highlights.delete(nombre);
    return null;
  }
  const hecha = new Highlight(...rangos);
  hecha.priority = prioridad;
  CSS.highlights.set(nombre, hecha);
  return hecha;
}
