import type { TipoOperacion, Vector } from '../../../math/vectores/base/modelo';
import { COLORES } from '../../../math/vectores/resultados/colores';
import { idNuevo } from '../modelo/sanea';
import { empieza } from '../ordenes/anade';
import type { VistaEspacio } from './espacio';

interface Figura {
  id: string;
  nombre: string;
  titulo: string;
  vectores: { base: string; valor: string; color?: string; ver?: Partial<Vector['ver']> }[];
  ops?: { tipo: TipoOperacion; args: number[]; nombre?: string }[];
  /** From where it is understood. */
  vista?: { azimut: number; elevacion: number };
}

const [AZUL, VERDE, ROJO, VIOLETA] = ['#4361ee', '#2a9d8f', '#b8322a', '#7209b7'];

/** What lessons on space begin with. */
export const PLANTILLAS: readonly Figura[] = [
  {
    id: 'directores',
    nombre: 'Un vector y sus ángulos directores',
    titulo: '⟨1, 2, 3⟩ con la caja de componentes y α, β, γ',
    vectores: [{ base: 'v', valor: '[1, 2, 3]', ver: { componentes: true, angulo: true } }],
  },
  {
    id: 'cruz',
    nombre: 'Producto cruz A × B',
    titulo: 'A = 6 sobre +x y B = 4 en el plano xy a 30°: A×B = 12 k̂, con el paralelogramo',
    vectores: [
      { base: 'A', valor: '[6, 0, 0]', color: AZUL },
      { base: 'B', valor: '4∠30°', color: VERDE },
    ],
    ops: [{ tipo: 'cruz', args: [0, 1] }],
    vista: { azimut: -75, elevacion: 30 },
  },
  {
    id: 'momento',
    nombre: 'Momento de una fuerza r × F',
    titulo: 'r = (1, 2, −1) m y F = (2, −3, 4) N: M = r×F = (5; −6; −7) N·m',
    vectores: [
      { base: 'r', valor: '[1, 2, -1] m', color: AZUL },
      { base: 'F', valor: '[2, -3, 4] N', color: ROJO },
    ],
    ops: [{ tipo: 'cruz', args: [0, 1], nombre: 'M' }],
  },
  {
    id: 'mixto',
    nombre: 'Producto mixto (paralelepípedo)',
    titulo: 'Tres vectores y el volumen con signo de su paralelepípedo',
    vectores: [
      { base: 'a', valor: '[1, 0, 0]', color: AZUL },
      { base: 'b', valor: '[0, 2, 0]', color: VERDE },
      { base: 'c', valor: '[0,5; 0,5; 3]', color: VIOLETA },
    ],
    ops: [{ tipo: 'mixto', args: [0, 1, 2] }],
  },
  {
    id: 'coplanares',
    nombre: 'Tres vectores coplanares',
    titulo: '⟨1, 4, −7⟩, ⟨2, −1, 4⟩ y ⟨0, −9, 18⟩: el producto mixto da 0',
    vectores: [
      { base: 'a', valor: '[1, 4, -7]', color: AZUL },
      { base: 'b', valor: '[2, -1, 4]', color: VERDE },
      { base: 'c', valor: '[0, -9, 18]', color: VIOLETA },
    ],
    ops: [{ tipo: 'mixto', args: [0, 1, 2] }],
  },
  {
    id: 'base',
    nombre: 'La base î, ĵ, k̂',
    titulo: 'Los tres vectores unitarios de los ejes',
    vectores: [
      { base: 'e', valor: '[1, 0, 0]', color: '#e63946' },
      { base: 'e', valor: '[0, 1, 0]', color: VERDE },
      { base: 'e', valor: '[0, 0, 1]', color: AZUL },
    ],
  },
];

/** Begins the region again with a figure, as one step; false when there is none of that name. */
export function aplicaPlantilla(e: VistaEspacio, id: string): boolean {
  const p = PLANTILLAS.find((x) => x.id === id);
  if (!p) return false;
  const vectores = p.vectores.map((v) => ({ ...v, desde: [0, 0, 0] }));
  empieza(e.r, { nombre: p.nombre, vectores }, (ids) => {
    const usados = new Set<string>();
    const operaciones = (p.ops ?? []).map(({ tipo, args, nombre = '' }) => {
      const deOp = idNuevo('o', usados);
      usados.add(deOp);
      return { id: deOp, tipo, args: args.map((k) => ids[k]!), color: COLORES.resultante, nombre };
    });
    return { operaciones };
  });
  e.olvida();
  if (p.vista) e.esc?.setVista(p.vista, true);
  e.pinta();
  e.encuadra();
  return true;
}
