import { radianesEnGrados } from '../escrituras/cuenta-de-clase';
import { sinGrados } from '../grados';
import { ceroPorGrado } from '../grados/cero-por-grado';
import { gradosPedidos } from '../grados/grados-pedidos';
import { vueltasComoGiro } from '../grados/vueltas';
import type { Dudosa } from '../lecturas';

const r = String.raw;

/** Angles: degrees, radians and turns. */
export const angulos = {
  ceroPorGrado: {
    lee: ceroPorGrado,
    ejemplos: [
      ['60^0+30^0=', '«60⁰» se leyó como una potencia'],
      [r`A\coloneq30^0`, '«30⁰» se leyó como una potencia'],
    ],
  },
  enGrados: {
    lee: gradosPedidos,
    ejemplos: [[r`\alpha\coloneq30`, r`\alpha=\degree`, 'vale 30 sin unidad']],
  },
  sinGrados: {
    lee: sinGrados,
    ejemplos: [
      [r`\alpha\coloneq72\degree`, r`\frac{360}{\alpha}=`, '«360» se contó como 360 radianes'],
      [r`\alpha\coloneq\arctan\left(0{,}75\right)`, r`90-\alpha=`, '«90» se contó como 90 radianes'],
      [r`\cos60=`, 'se calculó con 60 radianes'],
      [r`\alpha\coloneq30`, r`\sin\alpha=`, 'se calculó con 30 radianes'],
      [r`\alpha\coloneq30\degree`, r`\beta\coloneq180-\alpha`, '«180» se contó como 180 radianes'],
    ],
  },
  enRadianes: {
    lee: radianesEnGrados,
    ejemplos: [
      [r`\theta\coloneq\arcsin\left(0{,}5\right)`, 'El ángulo sale en radianes'],
      [r`\theta\coloneq\arcsin\left(0{,}5\right)`, r`\theta=`, 'El ángulo sale en radianes'],
    ],
  },
  vueltas: {
    lee: vueltasComoGiro,
    ejemplos: [
      [r`f\coloneq33rpm`, 'se leyó como velocidad angular'],
      [r`\omega\coloneq33rpm`, r`T\coloneq\frac{1}{\omega}`, 'el periodo es 2π entre «ω»'],
      [r`n\coloneq33rpm`, r`\frac{2\,m}{s}=\pi\cdot d\cdot n`, 'aquí se cuenta dos veces'],
      [r`n\coloneq33rpm`, r`0{,}2\,mm\cdot n=`, 'se contó en vueltas por segundo'],
      [r`n\coloneq30rpm`, r`N\coloneq n\cdot10\,s`, '«N» sale como un ángulo'],
    ],
  },
} satisfies Record<string, Dudosa>;
