/*
 * Builds the result for a solid cut into full discs, from one curve and an axis. The radius is the
 * distance from the curve to the axis, and since it is squared in the integral, a curve that
 * crosses the axis needs no split and only adds a warning. The values flow from the fields through
 * `Revolucion.discos` into chips and steps, then through `remata` and `conPrimitiva`. The helper
 * that writes the shift of the axis is shared with the comparison of methods.
 */
import { Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import { junta } from '../comun';
import type { RevolucionLab } from '.';
import { errorEstimado, pasoIntegral, principal, remata } from './escribe';
import { comun, leeEje, vista } from './lee';
import { conPrimitiva, enMotor, numeroEnMotor } from './primitiva';
import type { ResultadoRevolucion } from './tipos';
import { variableDe } from './variable';

const { cif, cifTex } = LabRegion;

/** « - k», « + 2» or nothing: how far the axis moves the radius. */
export const menosK = (k: number): string => {
  // A shift this small would only print a stray zero. Turning the sign around avoids a double
  // minus: `k` = -2 gives « + 2», not « - -2».
  if (Math.abs(k) < 1e-12) return '';
  return k > 0 ? ` - ${cifTex(k)}` : ` + ${cifTex(-k)}`;
};

/** «al eje X», «a la recta y = 2». */
const aEje = (nombre: string): string => `a ${nombre}`.replace(/^a el /, 'al ').replace(/ {2}/, ' ');

export function discos(lab: RevolucionLab): ResultadoRevolucion {
  const u = variableDe(lab);
  const datos = comun(lab, u);
  const { a, b, f } = datos;
  const eje = leeEje(lab, 'ed');
  const { th, tc, aviso } = vista(lab, a, b);
  const { V, error, integral: informe, exacta, cruza, cortes } = Revolucion.discos(f, a, b, eje, {});
  // The same `k` enters the sample radius, the written formulas and the integrand, so the three
  // agree on where the axis is.
  const k = Revolucion.ejeK(eje);
  const F = TexFmt.texto(datos.fTxt);
  const { limites } = datos;
  // The text is always built, but it is used only when there are crossings to list; with none it
  // would name an empty set of places.
  const cruce = `La curva CRUZA el eje de giro dentro del intervalo (en ${u} = ${cortes.map((c) => cif(c, 5)).join(', ')}). El volumen sigue siendo correcto —cada rebanada es un disco de radio |f − k|—, pero el sólido son dos trozos pegados por un pico y ahí Pappus ya no vale.`;
  const integral = pasoIntegral(V, error, informe, exacta, 'V');
  const res = remata(
    'discos',
    {
      resultados: [
        principal('V', V, exacta),
        { rot: `radio en ${u}* = ${cif(tc, 5)}`, tex: cifTex(Math.abs(f(tc) - k)) },
        { rot: 'método', pide: false, txt: 'discos · rebanadas perpendiculares al eje' },
        ...(exacta ? [] : [errorEstimado(error)]),
      ],
      pasos: [
        {
          tex: `V = \\pi\\int${limites}\\bigl[f(${u})${menosK(k)}\\bigr]^2\\,d${u}`,
          txt: `Cada rebanada perpendicular ${aEje(eje.nombre)} es un disco macizo de radio |f − k| y grosor d${u}: su volumen es π·radio²·d${u}.`,
        },
        {
          tex: `V = \\pi\\int${limites}\\bigl[${F}${menosK(k)}\\bigr]^2\\,d${u}`,
          txt: 'Con la función y los límites puestos.',
        },
        integral,
      ],
      aviso: junta(datos.aviso, cruza && cortes.length > 0 && cruce),
      nota: junta(
        k !== 0 && `Con el eje en ${eje.nombre} el radio es f(${u}) − (${cif(k)}), no f(${u}).`,
        'Cambiar de eje no cambia el método: cambia el radio.',
      ),
    },
    aviso,
    { ...datos, g: null, eje, th, tc, corte: 'seccion', etiqueta: 'disco' },
  );
  return conPrimitiva(lab, res, {
    datos,
    // No sign has to be found first, as it must for shells and washers: the square is the same on
    // both sides of the axis, so one formula covers the interval and null is never returned.
    integrando: () => `pi*(${enMotor(lab, datos.fTxt, u)} - ${numeroEnMotor(k)})**2`,
    valor: V,
    simbolo: 'V',
    rot: 'V',
    paso: integral,
  });
}
