/*
 * Builds the result for a solid made of cylindrical shells, with strips parallel to the axis. An
 * axis inside the interval is refused before anything is integrated; after that the volume, the
 * chips for the sample shell at `tc` and the written steps are assembled and passed through
 * `remata` and `conPrimitiva`. The second curve is optional and counts as zero when absent. The
 * text of the integrand comes from `porCapas`, which the comparison of methods uses too.
 */
import { Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import type { RevolucionLab } from '.';
import { errorEstimado, pasoIntegral, principal, remata } from './escribe';
import { type Comun, comun, leeEje, vista } from './lee';
import { conPrimitiva, enMotor, numeroEnMotor, signo } from './primitiva';
import type { ResultadoRevolucion } from './tipos';
import { variableDe } from './variable';

const { cif, cifTex } = LabRegion;

/** The integrand of the shells without its bars, where it keeps its sign. */
export function porCapas(lab: RevolucionLab, { a, b, f, g, fTxt, gTxt, variable }: Comun, k: number): string | null {
  // The sign of radius times height, taken together. If it holds over the interval, the bars can
  // be replaced by one leading sign; if not, the result is null.
  const s = signo((v) => (v - k) * (f(v) - (g?.(v) ?? 0)), a, b);
  const [F, G] = [fTxt, gTxt].map((t) => enMotor(lab, t, variable));
  // For f = x² + 1 on [0, 2] with `k` = 3 the factor x - 3 is negative, so `s` is -1 and the
  // leading minus turns the product into the positive 2π(3 - x)(x² + 1).
  return s === 0 ? null : `${s > 0 ? '' : '-'}2*pi*(${variable} - ${numeroEnMotor(k)})*(${F} - ${G})`;
}

export function capas(lab: RevolucionLab): ResultadoRevolucion {
  const u = variableDe(lab);
  const datos = comun(lab, u, 'gc');
  const { a, b, f, g } = datos;
  const eje = leeEje(lab, 'ec');
  const { th, tc, aviso } = vista(lab, a, b);
  const k = Revolucion.ejeK(eje);
  // Null means that the axis leaves the interval whole; a number is the place where the message
  // proposes to split it. The check must come before the integral, which would count the
  // overlapping strips of both sides.
  const corta = Revolucion.ejeCortaElIntervalo(a, b, eje, u);
  if (corta !== null) {
    const [A, B, C] = [cif(a), cif(b), cif(corta)];
    throw new Error(
      `El eje ${u} = ${cif(k)} pasa POR DENTRO del intervalo [${A}, ${B}]: las franjas de un lado y las del otro barren el mismo sólido y el volumen se contaría dos veces. Parte el intervalo y calcula [${A}, ${C}] y [${C}, ${B}] por separado.`,
    );
  }
  const { V, error, integral: informe, exacta } = Revolucion.capas(f, g, a, b, eje, {});
  // The second curve is written only when it has text, and in parentheses, so that subtracting a
  // sum such as x + 1 keeps its meaning.
  const entre = TexFmt.texto(datos.fTxt) + (datos.gTxt && ` - ${TexFmt.par(TexFmt.texto(datos.gTxt))}`);
  const radio = `|${u} - ${TexFmt.par(k)}|`;
  const integral = pasoIntegral(V, error, informe, exacta, 'V');
  const res = remata(
    'capas',
    {
      resultados: [
        principal('V', V, exacta),
        { rot: `radio de la capa en ${u}* = ${cif(tc, 5)}`, tex: cifTex(Math.abs(tc - k)) },
        { rot: 'altura de la capa', tex: cifTex(Math.abs(f(tc) - (g?.(tc) ?? 0))) },
        ...(exacta ? [] : [errorEstimado(error)]),
      ],
      pasos: [
        {
          tex: `dV = \\underbrace{2\\pi\\,${radio}}_{\\text{perímetro}}\\cdot\\underbrace{|f-g|}_{\\text{altura}}\\cdot\\underbrace{d${u}}_{\\text{grosor}}`,
          txt: 'Una capa es un tubo: si se abre y se estira, es una lámina rectangular de perímetro 2πr, altura |f − g| y grosor du.',
        },
        {
          tex: `V = 2\\pi\\int${datos.limites}${radio}\\,\\bigl|${entre}\\bigr|\\,d${u}`,
          txt: 'Con los datos puestos.',
        },
        integral,
      ],
      aviso: datos.aviso,
      nota: 'Fíjate en el corte verde: aquí NO es un disco, es un tubo. Y es el mismo segmento de la región que en «Discos» daba un disco; lo que cambió es que ahora va PARALELO al eje.',
    },
    aviso,
    { ...datos, eje, th, tc, corte: 'seccion', etiqueta: 'capa' },
  );
  return conPrimitiva(lab, res, {
    datos,
    // Passed as a function, so the text is built only if `conPrimitiva` calls it.
    integrando: () => porCapas(lab, datos, k),
    valor: V,
    simbolo: 'V',
    rot: 'V',
    paso: integral,
  });
}
