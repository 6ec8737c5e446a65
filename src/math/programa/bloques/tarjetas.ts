import type { TipoBloque } from './tipos';

/** What a card says of its block. */
export interface TarjetaBloque {
  nombre: string;
  /** A colour family, which cards and flowchart share. */
  color: 'ink' | 'violeta' | 'cobre' | 'cobalto' | 'verde' | 'rojo' | 'gris' | 'funcion';
  icono: string;
  /** Read aloud after its name and field, it explains the block. */
  frase: string;
}

export const TIPOS: Readonly<Record<TipoBloque, TarjetaBloque>> = {
  linea: { nombre: 'renglón', color: 'ink', icono: 'fa-solid fa-equals', frase: 'calcula o guarda un valor' },
  si: { nombre: 'si', color: 'violeta', icono: 'fa-solid fa-code-branch', frase: 'se cumple, haz esto:' },
  segun: {
    nombre: 'según',
    color: 'cobre',
    icono: 'fa-solid fa-list-check',
    frase: 'lo que valga, elige un caso:',
  },
  para: { nombre: 'para', color: 'cobalto', icono: 'fa-solid fa-rotate-right', frase: 'repite contando' },
  paracada: { nombre: 'para cada', color: 'cobalto', icono: 'fa-solid fa-list-ol', frase: 'toma uno a uno' },
  mientras: { nombre: 'mientras', color: 'verde', icono: 'fa-solid fa-arrows-rotate', frase: 'se cumpla, repite:' },
  repetir: { nombre: 'repetir', color: 'verde', icono: 'fa-solid fa-repeat', frase: 'estos pasos…' },
  veces: { nombre: 'repetir', color: 'verde', icono: 'fa-solid fa-layer-group', frase: 'veces' },
  devolver: { nombre: 'devolver', color: 'rojo', icono: 'fa-solid fa-right-from-bracket', frase: 'y terminar' },
  mostrar: { nombre: 'mostrar', color: 'gris', icono: 'fa-solid fa-eye', frase: 'en la salida' },
  romper: { nombre: 'romper', color: 'rojo', icono: 'fa-solid fa-hand', frase: 'sale del ciclo' },
  continuar: {
    nombre: 'continuar',
    color: 'verde',
    icono: 'fa-solid fa-forward-step',
    frase: 'salta a la vuelta siguiente',
  },
  nota: { nombre: 'nota', color: 'gris', icono: 'fa-regular fa-comment', frase: '' },
  funcion: {
    nombre: 'función',
    color: 'funcion',
    icono: 'fa-solid fa-cube',
    frase: 'auxiliar: úsala dentro de este programa',
  },
};

export const esTipo = (t: unknown): t is TipoBloque => typeof t === 'string' && Object.hasOwn(TIPOS, t);
