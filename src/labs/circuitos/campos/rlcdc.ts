/*
 * Declares the tab of a series RLC that is connected to a battery or discharged. All its fields
 * are on view whatever the others hold. The row reg2 carries ids without a handler of its own, and
 * the tests expect a press on one to write into R2.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

/**
 * With the defaults, R_c = 2√(0,5 H / 100 µF) ≈ 141,4 Ω. R = 20 is below it, so the first drawing
 * oscillates; the three buttons give 21,2, 141,4 and 565,7 Ω.
 */
export const rlcdc = {
  id: 'rlcdc',
  nombre: 'RLC en continua',
  ayuda:
    'Resistencia, bobina y condensador en serie: la carga va y viene entre la bobina y el condensador hasta que la resistencia la frena. Los botones ponen la R de cada régimen.',
  busca: 'subamortiguado crítico sobreamortiguado oscilación amortiguada transitorio descarga oscilante',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  campos: [
    {
      k: 'acc2',
      rot: 'en t = 0',
      tipo: 'sel',
      def: 'cargar',
      opciones: [
        ['cargar', 'se conecta la pila'],
        ['descargar', 'el condensador cargado se descarga'],
      ],
    },
    { k: 'V2', rot: 'tensión V (V)', def: 12 },
    { k: 'R2', rot: 'R (Ω)', def: 20 },
    { k: 'L2', rot: 'L (H)', def: 0.5 },
    { k: 'C2', rot: 'C (µF)', def: 100 },
    {
      k: 'g2',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'tension',
      opciones: [
        ['tension', 'tensión del condensador'],
        ['todas', 'las tres tensiones'],
        ['corriente', 'corriente'],
        ['energia', 'energías'],
      ],
    },
    {
      k: 'reg2',
      rot: 'llevar R al régimen',
      tipo: 'botones',
      ancho: 'largo',
      opciones: [
        ['sub', 'subamortiguado', 'R = 0,15·R_c: oscila y se apaga'],
        ['critico', 'crítico', 'R = R_c = 2√(L/C): llega lo antes posible sin oscilar'],
        ['sobre', 'sobreamortiguado', 'R = 4·R_c: llega despacio, sin oscilar'],
      ],
    },
  ],
} as const satisfies PestanaLab;
