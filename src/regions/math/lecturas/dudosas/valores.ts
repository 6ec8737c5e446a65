import { muestra } from '../../../../core/evaluador/muestra';
import { esperaSusDatos, porSuLey } from '../../definiciones/por-su-ley';
import { nombrePedido, resultadoAqui, valorAqui } from '../../definiciones/sitio';
import { conFuncionDeAntes } from '../datos/funcion-de-antes';
import { conFormulaDeAntes, conLeySinContar } from '../datos/ley-sin-contar';
import { conValorMasViejo } from '../datos/mas-viejo';
import { deOtraColumna } from '../datos/otra-columna';
import { pasosDistintos } from '../ecuaciones/cadena';
import { buscadaDeNuevo, calculadaConValor, comprobada, resueltaConValor } from '../ecuaciones/comprobada';
import { ecuacionesJuntas, juntadasAntes } from '../ecuaciones/juntas';
import type { Dudosa, Otra } from '../lecturas';
import { enSuLey } from '../letras/constante-en-ley';
import { deSuCuadrado } from '../letras/de-su-cuadrado';
import { conHalladoEnDuda, contadaConHallados, deSistema, elegidaAntes, oConSusLetras } from '../letras/hallados';

const r = String.raw;

/** Which values a formula was calculated with, and which it lacks. */
export const valores = {
  masViejo: {
    // what has failed stands above, and the sheet keeps it in mind
    lee: (e) => conLeySinContar(e) ?? conValorMasViejo(e) ?? conFormulaDeAntes(e),
    ejemplos: [],
  },
  funcionDeAntes: {
    // the function stands above, and what it counts with
    lee: conFuncionDeAntes,
    ejemplos: [],
  },
  deOtraColumna: {
    // the other one stands beside it
    lee: deOtraColumna,
    ejemplos: [],
  },
  elegida: {
    // its equation stands above, with its answers
    lee: elegidaAntes,
    ejemplos: [],
  },
  juntas: {
    // before the letters that each of them took from above; the sheet's own lines are written into it
    lee: (e) => ecuacionesJuntas(e),
    ejemplos: [],
  },
  juntadas: {
    // a press wrote it from the sheet's own lines
    lee: juntadasAntes,
    ejemplos: [],
  },
  halladaEnDuda: {
    // the line that found the value stands above, with its answer
    lee: conHalladoEnDuda,
    ejemplos: [],
  },
  halladas: {
    // who found them stands above, with its answer
    lee: contadaConHallados,
    ejemplos: [],
  },
  oConLetras: {
    // who found them stands above, with its answer
    lee: oConSusLetras,
    ejemplos: [],
  },
  deNuevo: {
    // what it says hangs on the engine's answer
    lee: buscadaDeNuevo,
    ejemplos: [],
  },
  resuelta: {
    // what it says hangs on the engine's answer
    lee: resueltaConValor,
    ejemplos: [],
  },
  calculada: {
    lee: calculadaConValor,
    ejemplos: [],
  },
  comprobada: {
    lee: comprobada,
    ejemplos: [
      [r`x\coloneq5`, '2x-1>7', 'Se comprobó con x = 5'],
      [r`x\coloneq5`, 'x>2,x<10', 'Se comprobó con x = 5'],
    ],
  },
  sinValor: {
    // «F =» below F = m·a, where F alone is the farad
    lee(e) {
      const { _st, lastResult } = e;
      const nombre = nombrePedido(_st);
      if (nombre === null || !lastResult?.display || valorAqui(nombre, e) !== undefined) return null;
      // «m =» below m + n = 5 and m − n = 1
      const sistema = deSistema(nombre, e);
      if (sistema) {
        const aviso = `Falta resolver el sistema de «${nombre}».`;
        return { aviso, aLaVista: true, enSuLugar: true, otra: sistema.otra };
      }
      const enLey = enSuLey(nombre, e);
      const esLetra = enLey !== 'constante';
      const dice = { aviso: `«${nombre}» no tiene valor más arriba.`, aLaVista: esLetra, enSuLugar: esLetra };
      const ayuda = 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
      const dada = porSuLey(nombre, e);
      if (dada) return { ...dice, otra: { ayuda, ...dada } };
      const otra: Otra = { boton: 'Dar valor a los datos', ayuda, latex: e.latex, todas: true };
      if (esperaSusDatos(nombre, e)) return { ...dice, otra };
      return enLey === 'letra' ? dice : null;
    },
    ejemplos: [['m=5', 'F=m', 'F=', '«F» no tiene valor más arriba']],
  },
  deCuadrado: {
    // c = √c² below c² = 3² + 4², where c alone is the speed of light
    lee(e, lee) {
      const dado = e.lastResult?.display ? deSuCuadrado(e, lee) : null;
      return dado && [{ aviso: `«${dado.nombre}» no tiene valor más arriba.`, aLaVista: true, otra: dado.otra }];
    },
    ejemplos: [],
  },
  pasos: {
    lee(e, lee) {
      const otros = pasosDistintos(e.latex, (paso) => {
        const leido = lee(paso);
        return leido ? resultadoAqui(leido, e).value : undefined;
      });
      const [antes, ahora] = (otros ?? []).map((v) => muestra(v, { sig: 6 }).texto);
      return otros && [{ aviso: `Los dos últimos pasos no valen lo mismo: ${antes} y ${ahora}.` }];
    },
    ejemplos: [
      [r`3\left(2+5\right)-4=3\cdot7+4=`, 'no valen lo mismo: 17 y 25'],
      [r`x=\frac{8}{2}+1=5+1=`, 'no valen lo mismo: 5 y 6'],
    ],
  },
} satisfies Record<string, Dudosa>;
