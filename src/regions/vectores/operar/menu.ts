import type { OpcionMenu } from '../../../core/documento/tipos';
import type { TipoOperacion } from '../../../math/vectores/base/modelo';
import { VectoresResultados as Resultados } from '../../../math/vectores/resultados';
import { despliega } from '../ordenes/menu';
import type { VectoresRegion } from '../region';
import { anade, operandos, type Pedido, pideEscalar } from './anade';
import { DATOS, enOrden } from './datos';
import { escribe } from './escribe';

interface Entrada {
  tipo: TipoOperacion;
  icono: string;
  /** What of its name comes behind: the first vector, the first two, or all that are summed. */
  texto(A: string, B: string, suman: string): string;
  titulo: string;
  /** What it asks for, with the vectors in order and those that are summed; none for the one that asks back. */
  pide?(ids: string[], suman: string[], tres: boolean): Omit<Pedido, 'tipo'>;
}

const dos = (ids: string[]): string[] => ids.slice(0, 2);

const ENTRADAS: readonly Entrada[] = [
  {
    tipo: 'suma',
    icono: 'plus',
    texto: (_A, _B, suman) => `Suma punta con cola (${suman})`,
    titulo:
      'Cada vector con su cola en la punta del anterior; en cada punta, la raya horizontal y el ángulo del siguiente; la resultante en cian',
    pide: (_ids, args) => ({ args, metodo: 'puntaCola' }),
  },
  {
    tipo: 'suma',
    icono: 'clone',
    texto: (A, B) => `Suma por el paralelogramo (${A}, ${B})`,
    titulo: 'Las paralelas del color de su vector y la resultante como diagonal',
    pide: (ids) => ({ args: dos(ids), metodo: 'paralelogramo' }),
  },
  {
    tipo: 'suma',
    icono: 'stairs',
    texto: () => 'Suma por componentes',
    titulo: 'Las componentes de cada vector encadenadas sobre los ejes, y la suma',
    pide: (_ids, args) => ({ args, metodo: 'componentes' }),
  },
  {
    tipo: 'resta',
    icono: 'minus',
    texto: (A, B) => `Resta ${A} − ${B}`,
    titulo: 'A + (−B): −B a trazos desde la punta de A; y A − B de la punta de B a la punta de A',
    pide: (ids) => ({ args: dos(ids) }),
  },
  {
    tipo: 'escalar',
    icono: 'up-right-and-down-left-from-center',
    texto: () => 'Producto por un escalar…',
    titulo: 'k·A: si k < 0, cambia de sentido',
  },
  {
    tipo: 'equilibrante',
    icono: 'scale-balanced',
    texto: () => 'Equilibrante (−R)',
    titulo: 'La fuerza que deja el cuerpo en equilibrio: el polígono se cierra',
    pide: (_ids, args) => ({ args }),
  },
  {
    tipo: 'componentes',
    icono: 'ruler-combined',
    texto: (A) => `Componentes de ${A}`,
    titulo: 'Las componentes x e y con el ángulo recto, el ángulo θ desde +x y el cuadrante dicho',
    pide: ([a]) => ({ args: [a!], estilo: 'triangulo', nombre: '' }),
  },
  {
    tipo: 'punto',
    icono: 'circle',
    texto: (A, B) => `Producto punto y proyección (${A}, ${B})`,
    titulo: 'El ángulo entre los dos, la proyección escalar y la vectorial (en naranja) y u⊥',
    pide: (ids) => ({ args: dos(ids) }),
  },
  {
    tipo: 'cruz',
    icono: 'xmark',
    texto: (A, B) => `Producto cruz y área (${A}, ${B})`,
    titulo: 'El paralelogramo sombreado (área = |A×B|) y el sentido (⊙ sale, ⊗ entra)',
    pide: (ids) => ({ args: dos(ids) }),
  },
  {
    tipo: 'mixto',
    icono: 'cube',
    texto: () => 'Producto mixto y volumen',
    titulo: 'A·(B×C): el paralelepípedo; si da 0, son coplanares',
    pide: (ids) => ({ args: ids.slice(0, 3) }),
  },
  {
    tipo: 'unitario',
    icono: 'arrow-right',
    texto: (A) => `Vector unitario de ${A}`,
    titulo: 'û = A/|A|, sin unidad',
    pide: ([a]) => ({ args: [a!] }),
  },
  {
    tipo: 'ecuacion',
    icono: 'sliders',
    texto: () => 'Ecuación vectorial 2a − 3b = c',
    titulo: 'Los coeficientes se vuelven deslizadores de la hoja al escribirla',
    pide: (ids) => ({ args: dos(ids), coef: [2, -3] }),
  },
  {
    tipo: 'independencia',
    icono: 'link-slash',
    texto: () => 'Independencia lineal',
    titulo: 'El rango (y el determinante); si son dependientes, la relación',
    pide: (ids) => ({ args: ids.slice(0, 3) }),
  },
  {
    tipo: 'cambioBase',
    icono: 'table-cells',
    texto: () => 'Cambio de base (el 1.º en la base de los otros)',
    titulo: 'Las coordenadas del primer vector en la base de los siguientes, con la rejilla oblicua',
    pide: (ids, _suman, tres) => ({ args: ids.slice(0, tres ? 4 : 3) }),
  },
  {
    tipo: 'recta',
    icono: 'slash',
    texto: (A) => `Recta con director ${A}`,
    titulo: 'r(t) = P₀ + t·d, por el punto de aplicación del vector (o el origen)',
    pide: ([a]) => ({ args: [a!] }),
  },
];

/** Names in the text of an entry. */
const CABEN = 4;

const cabecera = (label: string): OpcionMenu => ({ label, cabecera: true });

function paraAnadir(r: VectoresRegion): OpcionMenu[] {
  const ids = enOrden(r);
  const hay = Resultados.disponibles(r.modelo, r.opcionesVectores());
  // Who has chosen two sums these, and not what else is drawn.
  const elegidos = r.vectoresElegidos().length;
  const suman = elegidos > 1 ? ids.slice(0, elegidos) : ids;
  const nombres = ids.map((id) => Resultados.bonito(r._vector(id)!.nombre));
  const [A = '', B = ''] = nombres;
  const sumados = nombres.slice(0, Math.min(suman.length, CABEN)).join(', ') + (suman.length > CABEN ? '…' : '');
  return ENTRADAS.filter((e) => hay[e.tipo]).map(({ tipo, icono, texto, titulo, pide }) => ({
    label: texto(A, B, sumados),
    icon: `fa-solid fa-${icono}`,
    title: titulo,
    run: () => void (pide ? anade(r, { tipo, ...pide(ids, suman, hay.tres) }) : pideEscalar(r, ids[0]!)),
  }));
}

function paraLaHoja(r: VectoresRegion): OpcionMenu[] {
  const { operaciones } = r.modelo;
  if (!operaciones.length) return [];
  const sueltas = operaciones.map(
    (o): OpcionMenu => ({
      label: `Solo: ${Resultados.TITULO[o.tipo].toLowerCase()} (${operandos(r, { ...o, tipo: 'mixto' })})`,
      icon: 'fa-solid fa-pen',
      title: 'Escribe solo esta operación',
      run: () => void escribe(r, [o.id]),
    }),
  );
  return [
    cabecera('Resolver en la hoja'),
    {
      label: 'Todas las operaciones, paso a paso',
      icon: 'fa-solid fa-list-ol',
      title:
        'Paso 0, los pasos, la comprobación por otro camino y el control de sensatez, como fórmulas que calculan, debajo de la región, en un solo Ctrl+Z',
      run: () => void escribe(r),
    },
    ...(sueltas.length > 1 ? sueltas : []),
    { sep: true },
    {
      label: 'Quitar las operaciones del dibujo',
      icon: 'fa-solid fa-trash-can',
      title: 'Los vectores se quedan; Ctrl+Z las devuelve',
      run: () => r.ponOperaciones([], 'Quitar las operaciones'),
    },
  ];
}

/** What can be done with the vectors of a region. */
export function abreMenu(r: VectoresRegion, boton: HTMLElement): void {
  const datos = DATOS.map(
    ({ nombre, titulo, haz }): OpcionMenu => ({
      label: nombre,
      icon: 'fa-solid fa-angle-right',
      title: titulo,
      run: () => haz(r),
    }),
  );
  const anadir = paraAnadir(r);
  despliega(boton, [
    ...(anadir.length ? [cabecera('Añadir al dibujo'), ...anadir, { sep: true } as const] : []),
    { label: 'Datos rápidos', icon: 'fa-solid fa-dice', sub: datos },
    ...paraLaHoja(r),
  ]);
}
