import { Document, type RegionRecord, type Tarjeta } from '../core/documento';

type Registro = Record<string, unknown>;

const lista = (valor: unknown): Registro[] => (Array.isArray(valor) ? (valor as Registro[]) : []);
const texto = (valor: unknown): string => (typeof valor === 'string' ? valor : '');

function dePrograma(datos: RegionRecord): [string, string] {
  const prog = (datos.prog ?? {}) as Registro;
  const params = lista(prog.params).map((p) => (typeof p === 'string' ? p : texto(p.nombre)));
  const nombre = texto(prog.nombre) || 'programa';
  return [`${nombre}(${params.join(', ')})`, `${nombre} ${texto(prog.doc)}`];
}

/**
 * The cards of types that this version cannot show: sheets from elsewhere hold them, and lists and grey boxes call them
 * by their names. A type that gets its code takes its card along into its own folder.
 */
const AUSENTES: Record<string, Tarjeta> = {
  programa: {
    nombre: 'programa',
    cinta: [
      {
        grupo: 'Insertar',
        orden: 90,
        svg: 'programa',
        label: 'Programa',
        title: 'Condiciones, bucles y funciones armados con bloques',
        alias: 'algoritmo diagrama',
        pequeno: true,
      },
    ],
    dice: dePrograma,
  },
  circuito: {
    nombre: 'circuito',
    cinta: [
      {
        grupo: 'Dibujo y medios',
        orden: 20,
        svg: 'circuito',
        label: 'Circuito',
        title: 'Un circuito eléctrico que se calcula solo',
        alias: 'resistencias pila eléctrico',
      },
    ],
  },
};

for (const [tipo, tarjeta] of Object.entries(AUSENTES)) {
  if (!Document.tarjetaDe(tipo)) Document.anuncia(tipo, tarjeta);
}
