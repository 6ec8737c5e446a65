import { interesPorPlazo } from '../escrituras/interes';
import type { Fallo } from '../lecturas';
import { unidadQueFalta } from '../unidades/falta-unidad';
import { numerosConUnidad } from '../unidades/numeros-con-unidad';
import { reglaSinUnidades } from '../unidades/regla-sin-unidades';
import { sinValor } from './sin-valor';

const r = String.raw;

/** Numbers that lack their unit beside a measure. */
export const sinUnidad = {
  numeros: {
    lee: ({ e }) => numerosConUnidad(e),
    ejemplos: [
      ['F=5\\cdot9{,}8=N', 'a los números les falta su unidad'],
      ['m\\coloneq5', 'a\\coloneq2', 'F\\coloneq m\\cdot a=N', 'a los números les falta su unidad'],
      [r`v=\frac{100}{9{,}58}=\frac{10{,}44\,m}{s}`, 'a los números les falta su unidad'],
    ],
  },
  plazo: {
    // M = C·(1 + i)^t below t := 5 years
    lee({ e }) {
      const otra = e.lastResult?.errorName ? interesPorPlazo(e) : null;
      return otra && { pide: 'el plazo cuenta los años', ...otra };
    },
    ejemplos: [
      [
        'C\\coloneq1000',
        r`i\coloneq4\%`,
        r`t\coloneq5\,años`,
        r`C\cdot\left(1+i\right)^t=`,
        'el plazo cuenta los años',
      ],
    ],
  },
  regla: {
    // h(t) below h(t) := 20t − 5t² and t := 2 s
    lee: ({ e }, lee) => reglaSinUnidades(e, lee),
    ejemplos: [
      [
        r`t\coloneq2\,s`,
        r`h\left(t\right)\coloneq20t-5t^2`,
        r`h\left(t\right)=`,
        'la fórmula de «h» no lleva unidades',
      ],
      [
        r`s\left(t\right)\coloneq5t^2+2t`,
        r`v\coloneq s^{\prime}\left(3\,s\right)`,
        'la fórmula de «s» no lleva unidades',
      ],
    ],
  },
  falta: {
    // 340·t = m, v·t − 4,9·t²
    lee: ({ e, motivo }) => (sinValor(motivo) ? null : unidadQueFalta(e)),
    ejemplos: [
      [r`m\coloneq5\,kg`, r`P=m\cdot9{,}8=N`, 'a la gravedad le falta su unidad'],
      [r`h\coloneq20\,m`, r`t=\sqrt{\frac{2h}{9{,}8}}=s`, 'a la gravedad le falta su unidad'],
      [r`t\coloneq6\,s`, r`x\coloneq500-30t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`h=12t-4{,}9t^2=`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`x\coloneq t^2+3t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`500-30t=`, 'a «500» le falta su unidad'],
      [r`m\coloneq5\,kg`, r`t\coloneq3\,s`, r`340\cdot t=m`, 'a «340» le falta su unidad'],
      [r`h\coloneq3\,m`, r`1000\cdot9{,}8\cdot h=Pa`, 'a «1000» le falta su unidad'],
      [r`I\coloneq2\,A`, r`V=I\cdot5=V`, 'a «5» le falta su unidad'],
      [r`V\coloneq5L`, r`n\coloneq2mol`, r`T\coloneq300`, r`P=\frac{n\cdot R\cdot T}{V}=atm`, '«T» le falta su unidad'],
      [r`v_0\coloneq2`, r`t\coloneq5s`, r`v_0\cdot t+3m=`, '«v_0» le falta su unidad'],
      [
        r`T\coloneq80\degree C`,
        r`T_0\coloneq20`,
        r`2\left(T-T_0\right)=`,
        '«T_0» le falta su unidad: aquí tendría que valer 20 °C',
      ],
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v\cdot t-4{,}9\cdot t^2=`, 'a «4,9» le falta su unidad'],
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v-9{,}8t=`, 'a «9,8» le falta su unidad'],
      [
        r`E^0\coloneq1{,}1\,V`,
        r`E=E^0-\frac{0{,}0592}{2}\cdot\log\left(0{,}1\right)=`,
        'a «0,0592» le falta su unidad',
      ],
    ],
  },
} satisfies Record<string, Fallo>;
