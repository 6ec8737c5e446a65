import type { Circulo, NodoGrafo } from './nodo';

/** Names that the message of a circle tells. */
const MAX_NOMBRES = 20;

interface Marca {
  indice: number;
  bajo: number;
  enPila: boolean;
}

/** A node being searched, with the readers still to be followed. */
interface Paso {
  nodo: NodoGrafo;
  siguen: NodoGrafo[];
}

/**
 * The circles among the readers of some nodes: strongly connected groups of more than one, each from the node
 * reached last to the first. A circle always holds a node that reads a definition further down, so those are the
 * nodes to start from.
 */
export function circulos(desde: readonly NodoGrafo[], lectores: (n: NodoGrafo) => NodoGrafo[]): NodoGrafo[][] {
  const marcas = new Map<NodoGrafo, Marca>();
  const pila: NodoGrafo[] = [];
  const grupos: NodoGrafo[][] = [];
  const camino: Paso[] = [];

  const entra = (nodo: NodoGrafo): void => {
    marcas.set(nodo, { indice: marcas.size, bajo: marcas.size, enPila: true });
    pila.push(nodo);
    camino.push({ nodo, siguen: lectores(nodo).reverse() });
  };
  const cierra = (nodo: NodoGrafo): void => {
    const marca = marcas.get(nodo)!;
    const previo = camino.at(-1);
    if (previo) baja(marcas.get(previo.nodo)!, marca.bajo);
    if (marca.bajo !== marca.indice) return;
    const grupo = pila.splice(pila.lastIndexOf(nodo)).reverse();
    for (const n of grupo) marcas.get(n)!.enPila = false;
    if (grupo.length > 1) grupos.push(grupo);
  };

  for (const raiz of desde) {
    if (!marcas.has(raiz)) entra(raiz);
    while (camino.length > 0) {
      const paso = camino.at(-1)!;
      const siguiente = paso.siguen.pop();
      const marca = siguiente && marcas.get(siguiente);
      if (!siguiente) cierra(camino.pop()!.nodo);
      else if (!marca) entra(siguiente);
      else if (marca.enPila) baja(marcas.get(paso.nodo)!, marca.indice);
    }
  }
  return grupos;
}

const baja = (marca: Marca, hasta: number): void => {
  marca.bajo = Math.min(marca.bajo, hasta);
};

/** What the members of a circle show. */
export function describeCirculo(grupo: readonly NodoGrafo[]): Circulo {
  const nombres = grupo.map((n) => n.escritos[0] ?? n.id);
  const dichos = nombres.length > MAX_NOMBRES ? [...nombres.slice(0, MAX_NOMBRES), '…'] : nombres;
  const vuelta = [...dichos, nombres[0]].join(' → ');
  return {
    ids: grupo.map((n) => n.id),
    error:
      `Dependencia circular: ${vuelta}. Cada una necesita el valor de la otra, así que ninguna puede empezar. ` +
      'Cambiar de sitio las regiones no lo arregla: hay que romper el círculo dándole a una de ellas un valor propio.',
  };
}
