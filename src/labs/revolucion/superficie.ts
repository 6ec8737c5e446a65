/*
 * Works out the area that a curve y = f(x) sweeps when it turns about an axis, and words it as a
 * result with steps, warnings and a model for the drawing. The inputs are read first;
 * Revolucion.areaSuperficie then gives the number, its error and its integral, and the texts are
 * built from that outcome. The finished result goes last to conPrimitiva, along with a function
 * that writes the integrand for the algebra engine when the curve allows it.
 */
import { Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import { junta } from '../comun';
import type { RevolucionLab } from '.';
import { menosK } from './discos';
import { errorEstimado, pasoIntegral, principal, remata } from './escribe';
import { type Comun, comun, leeEje, vista } from './lee';
import { conPrimitiva, enMotor, numeroEnMotor, signo } from './primitiva';
import type { EjeGiro, ResultadoRevolucion } from './tipos';

/** Arcs of such curves seldom have an antiderivative, and the algebra engine looks for one for a long time. */
const TRASCENDENTE = /sin|cos|tan|exp|log|E\s*\*\*/;

/**
 * Looks at the text alone: sqrt, cbrt, or a power whose exponent opens a parenthesis or has a
 * decimal point. So x**(1/2) and x**0.5 match, and x**2 does not.
 */
const CON_RAIZ = /sqrt|cbrt|\*\*\s*(?:\(|\d*\.)/;

/** What the integral counts twice is told, with the surface that there is. */
function repetida({ a, b, f }: Comun, eje: EjeGiro): string {
  // Without a finite figure to quote there is no warning at all, hence the empty string.
  const una = Revolucion.areaUnaVez(f, a, b, eje);
  if (una === null || !Number.isFinite(una)) return '';
  return `La curva pasa al otro lado del eje, y allí vuelve a barrer la misma superficie: la integral la cuenta dos veces. Contada una sola vez mide ${LabRegion.cif(una, 8)}.`;
}

/**
 * The integral runs over x whatever the axis: a vertical axis changes only the radius, which is
 * then measured from x and not from f(x). The step kept in integral is used twice, in the list of
 * steps and as paso for conPrimitiva. The model has g null and soloPiel true because one curve
 * bounds no region.
 */
export function superficie(lab: RevolucionLab): ResultadoRevolucion {
  const datos = comun(lab, 'x');
  const { a, b, f } = datos;
  const eje = leeEje(lab, 'es');
  const { th, tc, aviso } = vista(lab, a, b);
  const r = Revolucion.areaSuperficie(f, a, b, eje, { variable: 'x' });
  const F = TexFmt.texto(datos.fTxt);
  const rho = (eje.tipo === 'v' ? 'x' : F) + menosK(Revolucion.ejeK(eje));
  const integral = pasoIntegral(r.S, r.error, r.integral, r.exacta, 'S');
  const res = remata(
    'superficie',
    {
      resultados: [principal('S', r.S, r.exacta), errorEstimado(r.error)],
      pasos: [
        {
          tex: "dS = 2\\pi\\,\\rho\\,ds = 2\\pi\\,\\rho\\,\\sqrt{1 + [f'(x)]^2}\\;dx",
          txt: 'Cada trocito de arco ds, al girar, barre una tira de anchura 2π·ρ, donde ρ es su distancia al eje. Es Pappus, pero de una curva.',
        },
        {
          tex: `S = 2\\pi\\int${datos.limites}\\bigl|${rho}\\bigr|\\sqrt{1 + \\left[\\tfrac{d}{dx}${TexFmt.par(F)}\\right]^2}\\,dx`,
        },
        integral,
        ...(r.singular
          ? [
              {
                tex: 'x = a + u^2 \\;\\Longrightarrow\\; dx = 2u\\,du',
                txt: 'La curva llega al extremo con TANGENTE VERTICAL, y ahí √(1+f′²) se dispara: la integral es impropia.',
                nota: 'Con la sustitución el 1/√(x−a) se cancela con la u y el integrando vuelve a ser manso. Sin ella el número salía con cuatro cifras buenas anunciando un error minúsculo, que es peor que salir mal.',
              },
            ]
          : []),
      ],
      aviso: junta(datos.aviso, r.aviso, repetida(datos, eje)),
      nota: 'Ojo: √(1 + f′²) no es 1 + f′. Ese es el error clásico, y donde la curva sube da un número mayor que el bueno. La derivada aquí es numérica (cinco puntos), y por eso el error estimado es mayor que en un volumen.',
    },
    aviso,
    { ...datos, g: null, eje, th, tc, corte: 'banda', etiqueta: 'tira', soloPiel: true },
  );
  return conPrimitiva(lab, res, {
    datos,
    // Null, for an axis of type 'o' or a transcendental curve, means that there is no integrand to
    // offer. If the distance to the axis keeps one sign, the radius stays outside the root, with a
    // minus when it is negative: x**2 about y = 4 on [0, 1] gives -(x**2 - 4), which is positive.
    // With mixed signs or a root in the curve the radius goes in squared: for sqrt(1 - x**2) about
    // y = 0, (1 - x²)·(1 + x²/(1 - x²)) is 1, and 2π is left to integrate.
    integrando: () => {
      if (eje.tipo === 'o') return null;
      const k = Revolucion.ejeK(eje);
      const curva = enMotor(lab, datos.fTxt, 'x');
      if (TRASCENDENTE.test(curva)) return null;
      const radio = `(${eje.tipo === 'v' ? 'x' : curva} - ${numeroEnMotor(k)})`;
      const arco = `(1 + Derivative(${curva}, x)**2)`;
      const lado = signo((x) => Revolucion.distancia(x, datos.f(x), eje), a, b);
      // under one root the engine sees what cancels, as on a sphere, but also takes x² for |x|
      if (lado === 0 || CON_RAIZ.test(curva)) return `2*pi*sqrt(${radio}**2*${arco})`;
      return `${lado > 0 ? '' : '-'}2*pi*${radio}*sqrt(${arco})`;
    },
    valor: r.S,
    simbolo: 'S',
    rot: 'S',
    paso: integral,
    conError: true,
  });
}
