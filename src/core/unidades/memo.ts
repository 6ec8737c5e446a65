/** A function of a text that remembers its answers. Texts come from users, so the memory has an end. */
export function recuerda<V>(calcula: (clave: string) => V, tope = 4000): (clave: string) => V {
  const memoria = new Map<string, V>();
  return (clave) => {
    const visto = memoria.get(clave);
    if (visto !== undefined || memoria.has(clave)) return visto as V;
    const valor = calcula(clave);
    if (memoria.size >= tope) memoria.clear();
    if (clave.length <= 200) memoria.set(clave, valor);
    return valor;
  };
}
