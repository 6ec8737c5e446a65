import { pelado } from '../../../core/comun/texto';
import { esTipoPieza, PIEZAS_CIRCUITO, type TipoPieza } from '../../../datos/piezas-circuito';

/** What stands on a drawing without being a part. */
export type TipoHerramienta = 'cable' | 'tierra' | 'rotulo' | 'corriente' | 'lazo' | 'tension' | 'texto';

export interface ItemBiblioteca {
  tipo: TipoPieza | TipoHerramienta;
  nombre: string;
  palabras: string[];
  tecla: string;
  /** False for tools. */
  pieza: boolean;
  familia: string;
  valor?: 'abierto';
}

export interface FamiliaBiblioteca {
  familia: string;
  piezas: ItemBiblioteca['tipo'][];
  items: ItemBiblioteca[];
}

type Fila = readonly [tipo: ItemBiblioteca['tipo'], nombre: string, palabras: string];

const FAMILIAS: readonly (readonly [familia: string, filas: readonly Fila[]])[] = [
  [
    'Pasivas',
    [
      ['R', 'Resistencia', 'resistor ohm ohmio carga bombilla pasiva'],
      ['L', 'Bobina', 'inductor inductancia henrio solenoide autoinduccion pasiva'],
      ['C', 'Condensador', 'capacitor capacidad capacitancia faradio pasiva'],
      ['Z', 'Impedancia', 'compleja carga reactancia generica ohmio pasiva'],
    ],
  ],
  [
    'Fuentes',
    [
      ['V', 'Fuente de tensión continua', 'pila bateria voltaje dc cc fem voltio'],
      ['sV', 'Fuente de tensión alterna', 'sinusoidal senoidal generador voltaje ac ca fasor voltio'],
      ['I', 'Fuente de corriente', 'intensidad amperio generador'],
    ],
  ],
  [
    'Fuentes dependientes',
    [
      ['VCVS', 'Tensión controlada por tensión', 'dependiente controlada ganancia amplificador rombo'],
      ['VCCS', 'Corriente controlada por tensión', 'dependiente controlada transconductancia transistor rombo'],
      ['CCVS', 'Tensión controlada por corriente', 'dependiente controlada transresistencia rombo'],
      ['CCCS', 'Corriente controlada por corriente', 'dependiente controlada ganancia beta transistor rombo'],
    ],
  ],
  [
    'Medida y mando',
    [
      ['A', 'Amperímetro', 'medidor corriente intensidad'],
      ['Vm', 'Voltímetro', 'medidor tension voltaje'],
      ['SW', 'Interruptor', 'llave suiche conmutador switch abierto cerrado'],
    ],
  ],
  [
    'Conexión',
    [
      ['cable', 'Cable', 'hilo conexion linea unir'],
      ['tierra', 'Tierra', 'masa gnd referencia cero'],
      ['rotulo', 'Nombre de un nodo', 'etiqueta rotulo punto'],
    ],
  ],
  [
    'Anotaciones',
    [
      ['corriente', 'Flecha de corriente', 'intensidad sentido'],
      ['lazo', 'Corriente de malla', 'lazo malla arco'],
      ['tension', 'Marca de tensión', 'polaridad mas menos voltaje'],
      ['texto', 'Texto', 'nota letrero'],
    ],
  ],
];

const TECLAS: ReadonlyMap<string, string> = new Map(PIEZAS_CIRCUITO.map((f) => [f.tipo, f.tecla]));

/** What the palette offers, by families. */
export const BIBLIOTECA: readonly FamiliaBiblioteca[] = FAMILIAS.map(([familia, filas]) => {
  const items = filas.map(
    ([tipo, nombre, palabras]): ItemBiblioteca => ({
      tipo,
      nombre,
      palabras: palabras.split(' '),
      tecla: TECLAS.get(tipo) ?? '',
      pieza: esTipoPieza(tipo),
      familia,
      ...(tipo === 'SW' && { valor: 'abierto' }),
    }),
  );
  return { familia, piezas: items.map((i) => i.tipo), items };
});

const enPalabras = (texto: string): string[] =>
  pelado(texto)
    .split(/[^a-z0-9]+/)
    .filter(Boolean);

/** How well a word names an item; 0 when not at all. */
function puntos(palabra: string, { tipo, nombre, palabras }: ItemBiblioteca): number {
  const suyas = enPalabras(nombre);
  if (palabra === pelado(tipo)) return 6;
  if (suyas.includes(palabra)) return 5;
  if (suyas.some((s) => s.startsWith(palabra))) return 4;
  if (palabras.includes(palabra)) return 3;
  return palabras.some((s) => s.startsWith(palabra)) ? 2 : 0;
}

/** The items that every word of the question names, the best first. */
export function busca(q: string): ItemBiblioteca[] {
  const todos = BIBLIOTECA.flatMap((f) => f.items);
  const palabras = enPalabras(q);
  return todos
    .map((item) => ({ item, notas: palabras.map((p) => puntos(p, item)) }))
    .filter(({ notas }) => notas.every(Boolean))
    .map(({ item, notas }) => ({ item, total: notas.reduce((s, n) => s + n, 0) }))
    .sort((a, b) => b.total - a.total)
    .map(({ item }) => item);
}
