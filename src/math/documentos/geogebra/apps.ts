export type IdApp = 'classic' | 'graphing' | 'geometry' | '3d' | 'cas' | 'probability';

export const APPS: readonly { id: IdApp; nombre: string; desc: string; icono: string }[] = [
  {
    id: 'classic',
    nombre: 'Clásico',
    desc: 'Álgebra, geometría y hoja de cálculo: el GeoGebra de siempre',
    icono: 'fa-solid fa-shapes',
  },
  {
    id: 'graphing',
    nombre: 'Calculadora gráfica',
    desc: 'Funciones, deslizadores y puntos',
    icono: 'fa-solid fa-chart-line',
  },
  {
    id: 'geometry',
    nombre: 'Geometría',
    desc: 'Construcciones con regla y compás',
    icono: 'fa-solid fa-compass-drafting',
  },
  {
    id: '3d',
    nombre: 'Calculadora 3D',
    desc: 'Superficies, sólidos y vectores en el espacio',
    icono: 'fa-solid fa-cube',
  },
  {
    id: 'cas',
    nombre: 'CAS',
    desc: 'Cálculo simbólico: derivar, integrar, resolver',
    icono: 'fa-solid fa-square-root-variable',
  },
  { id: 'probability', nombre: 'Probabilidad', desc: 'Distribuciones y estadística', icono: 'fa-solid fa-dice' },
];

export const esApp = (v: unknown): v is IdApp => APPS.some((a) => a.id === v);
