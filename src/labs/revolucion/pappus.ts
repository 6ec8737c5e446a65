/*
 * Computes the volume as 2π times the centroid's distance to the axis times the area of the
 * region, and writes it out as chips, steps and a model to draw. The inputs are read and checked
 * first, then the result must pass as finite before anything is formatted. Where the axis is not
 * slanted and the theorem holds, the volume is worked out again by washers or shells and compared.
 * With the default fields A = 4/3 and d̄ = 1, so V = 8π/3 ≈ 8.3776.
 */
import { Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab } from '../../regions/lab';
import { junta } from '../comun';
import type { RevolucionLab } from '.';
import { principal, remata } from './escribe';
import { angulo, type Comun, comun, leeEje } from './lee';
import type { EjeGiro, ResultadoRevolucion } from './tipos';

const { cifTex } = LabRegion;
/**
 * Stands in for a missing second curve in `arandelas`, while `capas` is handed the null itself.
 */
const CERO = (): number => 0;

/** The same volume by the method of the class, which shares nothing with this one. */
function testigo({ a, b, f, g }: Comun, eje: EjeGiro, V: number): { fichas: ChipLab[]; paso: PasoLab } {
  // The curves here are functions of x, so the axis alone decides which method can check the
  // result.
  const porDiscos = Revolucion.metodoQueToca('x', eje) === 'discos';
  const nombre = porDiscos ? 'arandelas' : 'capas';
  const directo = porDiscos
    ? Revolucion.arandelas(f, g ?? CERO, a, b, eje, {}).V
    : Revolucion.capas(f, g, a, b, eje, {}).V;
  // The margin is relative, about 8.4e-6 for a volume of 8.3776. A NaN fails the comparison and
  // shows as a mismatch.
  const bien = Math.abs(directo - V) <= 1e-6 * Math.abs(V);
  return {
    fichas: [
      { ...principal(`V por ${nombre}`, directo), clase: '' },
      { rot: 'coinciden', pide: false, tex: `\\text{${bien ? 'sí' : 'NO'}}`, clase: bien ? 'ok' : 'bad' },
    ],
    paso: {
      tex: `V_{\\text{${nombre}}} = ${cifTex(directo, 9)} \\qquad V_{\\text{Pappus}} = ${cifTex(V, 9)}`,
      txt: bien ? 'Los dos caminos coinciden: el número es bueno.' : 'No coinciden: hay algo que mirar en la región.',
    },
  };
}

/**
 * Tells an area that is itself not finite from a later overflow in the distance or the product,
 * since the message names a different cause for each.
 */
function exigeFinito(A: number, d: number, V: number): void {
  if ([A, d, V].every(Number.isFinite)) return;
  const [que, porque] = Number.isFinite(A)
    ? ['o la distancia del centroide al eje no dan', 'la cuenta se desborda']
    : ['no da', 'la función es tan grande que el área pasa del mayor número que cabe, 1,8×10³⁰⁸'];
  throw new Error(
    `No se puede aplicar Pappus: el área de la región ${que} un número finito (${porque}). Revisa f, g y los límites.`,
  );
}

export function pappus(lab: RevolucionLab): ResultadoRevolucion {
  const datos = comun(lab, 'x', 'g');
  const { a, b, f, g } = datos;
  const eje = leeEje(lab, 'ep');
  const { th, aviso } = angulo(lab);
  const hallado = Revolucion.pappus(f, g, a, b, eje, { variable: 'x' });
  const { area: A, centroide, V, vale, porque } = hallado;
  // A region the theorem does not cover stops here only if there is no finite number to show.
  // Otherwise the number stays, marked in red and with a warning, and gets no cross-check.
  if (!vale && !Number.isFinite(V) && porque) throw new Error(`No se puede aplicar Pappus: ${porque}`);
  // A missing distance becomes NaN and is refused, which is what lets `hallado.d!` be used further
  // down.
  exigeFinito(A, hallado.d ?? Number.NaN, V);
  // beside the region, what integrals leave of a 0
  const talla = Math.max(Math.abs(a), Math.abs(b), A / (b - a));
  const pule = (z: number): number => (Math.abs(z) < 1e-12 * talla ? 0 : z);
  // `x` and `y` are used as the point on the sheet and in the drawing, `u` and `v` as the values
  // of the two centroid integrals.
  const [x, y, u, v] = [centroide!.x, centroide!.y, centroide!.u, centroide!.v].map(pule) as [
    number,
    number,
    number,
    number,
  ];
  // Once this is rounded to 0, `d && V` prints an exact 0 for the volume too, not a leftover of
  // the integration.
  const d = pule(hallado.d!);
  const entre = TexFmt.texto(datos.fTxt) + (datos.gTxt && ` - ${TexFmt.par(TexFmt.texto(datos.gTxt))}`);
  const otro = vale && eje.tipo !== 'o' ? testigo(datos, eje, V) : null;
  return remata(
    'pappus',
    {
      resultados: [
        { rot: 'A (área de la región)', tex: cifTex(A, 8) },
        { rot: 'centroide', tex: `\\left(${cifTex(x)},\\ ${cifTex(y)}\\right)` },
        { rot: 'd̄ (centroide → eje)', tex: cifTex(d, 8) },
        principal('V = 2π·d̄·A', d && V, null, vale ? 'ok' : 'bad'),
        ...(otro?.fichas ?? []),
      ],
      pasos: [
        {
          tex: 'V = 2\\pi\\,\\bar{d}\\,A',
          txt: 'Teorema de Pappus–Guldin: el volumen es el área de la región por el camino que recorre su centroide, 2π·d̄.',
        },
        { tex: `A = \\int${datos.limites}\\bigl|${entre}\\bigr|\\,dx = ${cifTex(A, 8)}` },
        {
          tex: `\\bar{x} = \\frac{1}{A}\\int x\\,|f-g|\\,dx = ${cifTex(u)},\\qquad \\bar{y} = \\frac{1}{A}\\int \\frac{f+g}{2}\\,|f-g|\\,dx = ${cifTex(v)}`,
          txt: 'El centroide de la región. Está dibujado en rojo, y el círculo rojo es el camino que recorre al girar.',
        },
        { tex: `\\bar{d} = \\operatorname{dist}\\bigl((\\bar{x},\\bar{y}),\\ ${eje.tex}\\bigr) = ${cifTex(d, 8)}` },
        { tex: `V = 2\\pi\\cdot${cifTex(d, 8)}\\cdot${cifTex(A, 8)} = ${cifTex(d && V, 9)}` },
        ...(otro ? [otro.paso] : []),
      ],
      aviso: junta(
        datos.aviso,
        !vale && `CUIDADO: ${porque} El número de arriba NO es el volumen del sólido; está en rojo por eso.`,
      ),
      nota:
        eje.tipo === 'o'
          ? 'Con el eje INCLINADO una franja vertical no barre ni un disco ni un tubo: barre un tronco de cono torcido, y las fórmulas de la clase no valen. Pappus sí, y es exacto.'
          : 'Pappus no sustituye a los discos ni a las capas: sirve para COMPROBARLOS por un camino que no comparte ni una cuenta.',
    },
    aviso,
    { ...datos, eje, th, tc: (a + b) / 2, corte: 'ninguno', etiqueta: 'centroide', centroide: [x, y] },
  );
}
