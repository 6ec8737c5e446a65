import { type NodoPrograma, Programa } from '../../math/programa/bloques';

const CUERPOS = new Set(['cuerpo', 'sino', 'otro']);

/** What a block says by itself, whatever stands inside it. */
const suyo = (nodo: NodoPrograma): string =>
  JSON.stringify(nodo, (clave, valor) => (CUERPOS.has(clave) && valor ? 0 : valor));

/** The list `nueva`, made of the blocks of `viva` wherever they say the same: their cards stay as they are. */
export function conserva(viva: NodoPrograma[], nueva: NodoPrograma[]): NodoPrograma[] {
  const vivos = new Map<string, NodoPrograma>();
  Programa.recorre(viva, (n) => void ('t' in n && vivos.set(n.id, n)));
  const toma = (lista: NodoPrograma[], otra: NodoPrograma[]): void => {
    const nodos = otra.map((n) => {
      const vivo = vivos.get(n.id);
      const queda = vivo && suyo(vivo) === suyo(n) ? vivo : n;
      const cuerpos = Programa.cuerposDe(queda);
      for (const [i, cuerpo] of Programa.cuerposDe(n).entries()) toma(cuerpos[i]!, cuerpo);
      return queda;
    });
    lista.splice(0, lista.length, ...nodos);
  };
  toma(viva, nueva);
  return viva;
}

/** What a card is built on: as long as these are the same objects, it shows its block. */
export function hechura(nodo: NodoPrograma): unknown[] {
  const partes = Object.values(nodo).filter((v) => typeof v === 'object');
  const ramas = nodo.t === 'si' ? nodo.ramas : nodo.t === 'segun' ? nodo.casos : [];
  return [nodo, ...partes, ...ramas.flatMap((r) => [r, r.cuerpo])];
}
