/*
 * Builds the result for a solid whose slices are washers, from two curves and an axis. The fields
 * are read first, and the volume comes from `Revolucion.arandelas`; the radii shown are worked out
 * separately at the one slice `tc`, so they illustrate the integral and do not feed it. `remata`
 * then joins warnings and drawing data, and `conPrimitiva` receives that result with a function
 * that writes the integrand as text. A missing second curve ends the calculation with an error.
 */
import { type Funcion, Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import { junta } from '../comun';
import type { RevolucionLab } from '.';
import { errorEstimado, pasoIntegral, principal, remata } from './escribe';
import { comun, leeEje, vista } from './lee';
import { conPrimitiva, enMotor, numeroEnMotor, signo } from './primitiva';
import type { ResultadoRevolucion } from './tipos';
import { variableDe } from './variable';

const { cif, cifTex } = LabRegion;
const MACIZO =
  'En todo el intervalo una de las dos curvas toca el eje o lo cruza: el sólido sale MACIZO, sin agujero. No es un fallo, pero entonces las arandelas son discos.';

export function arandelas(lab: RevolucionLab): ResultadoRevolucion {
  const u = variableDe(lab);
  const datos = comun(lab, u, 'g');
  const { a, b, f, g } = datos;
  if (!g) {
    throw new Error(
      'Faltan las DOS curvas: en arandelas la región está entre f y g. Si solo hay una, usa la pestaña «Discos».',
    );
  }
  const eje = leeEje(lab, 'ea');
  const { th, tc, aviso } = vista(lab, a, b);
  const { V, error, integral: informe, exacta, hueco } = Revolucion.arandelas(f, g, a, b, eje, {});
  // From here the axis counts only as the number `k`; the distances below are differences from it.
  const k = Revolucion.ejeK(eje);
  // The signs are kept because they tell on which side of the axis each curve lies at `tc`.
  const [dF, dG] = [f(tc) - k, g(tc) - k];
  const R = Math.max(Math.abs(dF), Math.abs(dG));
  // Opposite signs mean the strip spans the axis, so there is no hole. With values 3 and 1, `k` =
  // 0 gives R = 3 and r = 1; with `k` = 2 the differences are 1 and -1, so R = 1 and r = 0, where
  // a plain minimum would give 1.
  const r = dF * dG < 0 ? 0 : Math.min(Math.abs(dF), Math.abs(dG));
  const en = `en ${u}* = ${cif(tc, 5)}`;
  const K = TexFmt.par(k);
  const integral = pasoIntegral(V, error, informe, exacta, 'V');
  const res = remata(
    'arandelas',
    {
      resultados: [
        principal('V', V, exacta),
        { rot: `R ${en}`, tex: cifTex(R) },
        { rot: `r ${en}`, tex: r === 0 ? '0\\ \\text{(sin agujero)}' : cifTex(r) },
        ...(exacta ? [] : [errorEstimado(error)]),
      ],
      pasos: [
        {
          tex: `V = \\pi\\int${datos.limites}\\bigl[R(${u})^2 - r(${u})^2\\bigr]\\,d${u}`,
          txt: 'La rebanada es una arandela: al disco grande se le quita el agujero. R es la distancia MAYOR al eje y r la menor.',
        },
        {
          tex: `R = \\max\\bigl(|f-${K}|,\\;|g-${K}|\\bigr),\\qquad r = \\min\\bigl(|f-${K}|,\\;|g-${K}|\\bigr)`,
          txt: 'Con el eje movido, «la de arriba» no es siempre la de fuera: lo que manda es la distancia al eje.',
          nota: 'Y si la franja cruza el eje —una curva a cada lado— la rebanada TAPA el eje: es un disco macizo y el agujero vale 0.',
        },
        integral,
      ],
      aviso: junta(datos.aviso, !hueco && MACIZO),
      nota: 'Mueve θ por debajo del dibujo: con 200° o 300° se ve el agujero por dentro, que es lo que no se ve en una hoja.',
    },
    aviso,
    { ...datos, eje, th, tc, corte: 'seccion', etiqueta: 'arandela' },
  );
  const distancia = (h: Funcion) => (v: number) => h(v) - k;
  return conPrimitiva(lab, res, {
    datos,
    // Null means that no single formula without max and min covers the interval. Comparing squares
    // finds the outer curve whatever the signs of the distances, and the product of the distances
    // must be positive throughout. When `g` is the outer curve `s` is negative and the terms swap,
    // which keeps the integrand positive.
    integrando: () => {
      // one formula holds only while the same curve is the outer one, on the same side of the axis
      const s = signo((v) => distancia(f)(v) ** 2 - distancia(g)(v) ** 2, a, b);
      if (!s || signo((v) => distancia(f)(v) * distancia(g)(v), a, b) !== 1) return null;
      const [F, G] = [datos.fTxt, datos.gTxt].map((t) => `(${enMotor(lab, t, u)} - ${numeroEnMotor(k)})**2`);
      return s > 0 ? `pi*(${F} - ${G})` : `pi*(${G} - ${F})`;
    },
    valor: V,
    simbolo: 'V',
    rot: 'V',
    paso: integral,
  });
}
