import { nombreUnico } from '../../../../core/grafo/nombres';
import { defineFuncion, type Registro } from '../arbol';
import { asignaA, elementoDe } from '../lee/renglon';
import type { Bloque, NodoPrograma, RamaPrograma } from '../tipos';

/** The names that every path so far has assigned; null where no path arrives. */
type Estado = ReadonlySet<string> | null;

const junta = (a: Estado, b: Estado): Estado => (a && b ? new Set([...a].filter((n) => b.has(n))) : (a ?? b));
const mas = (estado: Estado, nombre: string): Estado => estado && new Set([...estado, nombre]);

interface Salida {
  fin: Estado;
  romper: Estado;
  continuar: Estado;
}

class Flujo {
  readonly fuera = new Set<string>();
  constructor(private readonly lecturas: ReadonlyMap<Registro, ReadonlySet<string>>) {}

  private lee(r: Registro, estado: Estado): void {
    if (estado) for (const n of this.lecturas.get(r) ?? []) if (!estado.has(n)) this.fuera.add(n);
  }

  private linea(n: Bloque<'linea'>, estado: Estado): Estado {
    // Its body runs when it is called, with what has a value by then.
    if (defineFuncion(n.txt)) return estado;
    this.lee(n, estado);
    const nombre = asignaA(n.txt);
    if (!nombre) return estado;
    // A vector that is not the program's own starts from the sheet's.
    if (estado && elementoDe(n.txt) && !estado.has(nombre)) this.fuera.add(nombre);
    return mas(estado, nombre);
  }

  private eleccion(ramas: RamaPrograma[], resto: NodoPrograma[] | null, estado: Estado): Salida {
    for (const r of ramas) this.lee(r, estado);
    const cuerpos = [...ramas.map((r) => r.cuerpo), resto ?? []];
    return cuerpos
      .map((c) => this.lista(c, estado))
      .reduce((a, b) => ({
        fin: junta(a.fin, b.fin),
        romper: junta(a.romper, b.romper),
        continuar: junta(a.continuar, b.continuar),
      }));
  }

  private repetir(n: Bloque<'repetir'>, estado: Estado): Estado {
    const { fin, romper, continuar } = this.lista(n.cuerpo, estado);
    const final = junta(fin, continuar);
    this.lee(n, final);
    return junta(final, romper);
  }

  private bloque(n: NodoPrograma, estado: Estado): Salida {
    const sigue = (fin: Estado): Salida => ({ fin, romper: null, continuar: null });
    switch (n.t) {
      case 'linea':
        return sigue(this.linea(n, estado));
      case 'nota':
      case 'funcion':
        return sigue(estado);
      case 'romper':
        return { fin: null, romper: estado, continuar: null };
      case 'continuar':
        return { fin: null, romper: null, continuar: estado };
      case 'repetir':
        return sigue(this.repetir(n, estado));
    }
    this.lee(n, estado);
    switch (n.t) {
      case 'mostrar':
        return sigue(estado);
      case 'devolver':
        return sigue(null);
      case 'si':
        return this.eleccion(n.ramas, n.sino, estado);
      case 'segun':
        return this.eleccion(n.casos, n.otro, estado);
      default:
        // The body may not run at all.
        this.lista(n.cuerpo, 'var' in n ? mas(estado, nombreUnico(n.var)) : estado);
        return sigue(estado);
    }
  }

  lista(lista: NodoPrograma[], inicio: Estado): Salida {
    const salida: Salida = { fin: inicio, romper: null, continuar: null };
    for (const n of lista) {
      if (!salida.fin) break;
      const { fin, romper, continuar } = this.bloque(n, salida.fin);
      salida.fin = fin;
      salida.romper = junta(salida.romper, romper);
      salida.continuar = junta(salida.continuar, continuar);
    }
    return salida;
  }
}

/** The names that some path reads before it surely gave them a value. */
export function flujoSeguro(
  cuerpo: NodoPrograma[],
  lecturas: ReadonlyMap<Registro, ReadonlySet<string>>,
): ReadonlySet<string> {
  const flujo = new Flujo(lecturas);
  flujo.lista(cuerpo, new Set());
  return flujo.fuera;
}
