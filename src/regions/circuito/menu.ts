import type { OpcionMenu } from '../../core/documento/tipos';
import { copiaTex } from './ordenes/tex';
import type { CircuitoRegion } from './region';

/** What the sheet's menu offers for a circuit. */
export function acciones(r: CircuitoRegion & { paletaAbierta: boolean; abrePaleta(on: boolean): void }): OpcionMenu[] {
  const { analisis, vista } = r.modelo;
  const ca = analisis.modo === 'ca';
  return [
    { icon: 'fa-regular fa-copy', label: 'Copiar en CircuiTikZ (LaTeX)', run: () => void copiaTex(r, false) },
    {
      icon: 'fa-regular fa-clipboard',
      label: 'Copiar solo el circuitikz (para pegar en una guía)',
      run: () => void copiaTex(r, true),
    },
    {
      icon: 'fa-solid fa-shapes',
      label: r.paletaAbierta ? 'Ocultar la paleta de piezas' : 'Enseñar la paleta de piezas',
      run: () => r.abrePaleta(!r.paletaAbierta),
    },
    {
      icon: 'fa-solid fa-eye',
      label: vista.resultados ? 'Ocultar tensiones y corrientes' : 'Ver tensiones y corrientes',
      run: () => r.cambiaVista({ resultados: !vista.resultados }),
    },
    {
      icon: 'fa-solid fa-wave-square',
      label: ca ? 'Pasar a continua (CC)' : 'Pasar a alterna (CA, fasores)',
      run: () => r.cambiaAnalisis({ modo: ca ? 'cc' : 'ca' }),
    },
  ];
}
