/*
 * Puts the figure into words and formulas: chips with the results, the worked steps and a closing
 * note. All three start from the parameters and the relation of the two frequencies worked out
 * beforehand, and choose what to say by its case. In that relation p counts the horizontal
 * oscillations of one period and q the vertical ones. The ellipse and its phase are treated only
 * when both frequencies are equal.
 */
import { Lissajous, type ParLissajous, type RelacionLissajous } from '../../../math/fisica/lissajous';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab } from '../../../regions/lab';

const { cif, cifTex } = LabRegion;

const FIGURAS = {
  punto: 'un punto',
  segmento: 'un segmento',
  recta: 'una recta',
  circunferencia: 'una circunferencia',
  elipse: 'una elipse',
} as const;

const grados = (rad: number): number => (rad * 180) / Math.PI;

function deElipse({ Ax, Ay, delta }: ParLissajous): ChipLab[] {
  const e = Lissajous.elipse(Ax, Ay, delta);
  if (!e) return [];
  const { tipo, a, b, angulo, sentido, cortes } = e;
  // The semiaxes and the tilt are listed for a true ellipse only. That test is also what allows
  // the angle to be used without a null check, since it can be null for other shapes.
  return [
    { rot: 'la figura es', txt: `${FIGURAS[tipo]}${sentido ? `, en sentido ${sentido}` : ''}`, clase: 'ok' },
    ...(tipo === 'elipse'
      ? [
          { rot: 'semiejes', txt: `${cif(a, 4)} cm · ${cif(b, 4)} cm` },
          { rot: 'inclinación del eje mayor', txt: `${cif(grados(angulo!), 4)}°` },
        ]
      : []),
    { rot: 'corte con el eje vertical y₀', txt: `${cif(cortes.y0, 4)} cm` },
  ];
}

export function fichas(par: ParLissajous, R: RelacionLissajous): ChipLab[] {
  const { caso, p, q, T, sencilla, cerca } = R;
  // These two cases leave early: with a signal at rest there is no ratio to show and no closing
  // time.
  if (caso === 'quieta') return [{ rot: 'la figura es', txt: 'un punto: nada oscila' }];
  if (caso === 'una') return [{ rot: 'la figura es', txt: 'un segmento: solo oscila una de las dos', clase: 'ok' }];
  const t = Lissajous.tangencias(par);
  // With equal frequencies the highlighted chip is the one that names the shape, so the plain
  // ratio gives up its highlight; with different ones the ratio takes it. A ratio that is not
  // simple is printed as a decimal instead of q : p.
  return [
    ...(par.fx === par.fy ? deElipse(par) : []),
    sencilla
      ? { rot: 'relación fᵧ : fₓ', txt: `${q} : ${p}`, ...(par.fx === par.fy ? {} : { clase: 'ok' }) }
      : { rot: 'relación fᵧ / fₓ', txt: cif(par.fy / par.fx, 6), clase: 'ok' },
    caso === 'racional'
      ? { rot: 'se cierra en', txt: `${cif(T!, 5)} s` }
      : { rot: 'se cierra', txt: 'nunca: la relación no es una fracción' },
    ...(t
      ? [
          {
            rot: 'toques: nₓ horizontal · nᵧ vertical',
            txt: `${cif(t.nHorizontal)} · ${cif(t.nVertical)}`,
            title: 'Con un lado horizontal y con uno vertical; una esquina cuenta medio en cada uno',
          },
        ]
      : []),
    ...(cerca
      ? [
          {
            rot: `parece ${cerca.q} : ${cerca.p} y gira`,
            pide: false,
            txt: cerca.Tforma ? `vuelve a ser igual cada ${cif(cerca.Tforma, 4)} s` : 'muy despacio',
          },
        ]
      : []),
  ];
}

const seno = (f: number, delta = 0): string => {
  // The sign is written apart from the size of the angle, so −30° reads as a subtraction of 30°; a
  // zero phase leaves no term at all.
  const fase = delta ? ` ${delta < 0 ? '-' : '+'} ${TexFmt.grados(Math.abs(grados(delta)), 4)}` : '';
  return `\\operatorname{sen}(2\\pi \\cdot ${cifTex(f)}\\,t${fase})`;
};

export function pasos(par: ParLissajous, R: RelacionLissajous): PasoLab[] {
  const { Ax, Ay, fx, fy, delta } = par;
  const { caso, p, q, T, sencilla } = R;
  const t = Lissajous.tangencias(par);
  const corte = caso === 'racional' && fx === fy ? Lissajous.elipse(Ax, Ay, delta)?.cortes.y0 : undefined;
  // The test is against undefined because a cut of 0 is a valid reading: it belongs to δ = 0° or
  // 180°, and the step must still appear.
  const leido = corte === undefined ? null : Lissajous.desfaseDeCorte(corte, Ay);
  // For 4 and 6 Hz, p = 2 and q = 3: the second step reduces 6/4 to 3/2 and gets T = 2/4 = 0.5 s.
  // For 2 and 3 Hz fx already equals p, so the unreduced fraction is skipped. In the last step a
  // cut of 2 with Ay = 4 has sine 0.5, hence 30° or 150°; at 90° both angles are written alike and
  // the Set leaves one.
  return [
    {
      tex: `\\begin{aligned} x(t) &= ${cifTex(Ax)}\\,${seno(fx)} \\\\ y(t) &= ${cifTex(Ay)}\\,${seno(fy, delta)} \\end{aligned}`,
      nota: 'Cada coordenada es un movimiento armónico simple; juntas dibujan la figura.',
    },
    ...(caso === 'racional' && sencilla
      ? [
          {
            tex: `\\frac{f_y}{f_x} = ${fx === p ? '' : `\\frac{${cifTex(fy)}}{${cifTex(fx)}} = `}\\frac{${q}}{${p}} \\;\\Rightarrow\\; T = \\frac{${p}}{f_x} = \\frac{${q}}{f_y} = ${cifTex(T!, 5)}\\,\\mathrm{s}`,
            nota: `En ese tiempo caben justo ${p === 1 ? 'una oscilación' : `${p} oscilaciones`} en horizontal y ${q === 1 ? 'una' : q} en vertical, y la figura se cierra.`,
          },
        ]
      : []),
    ...(t
      ? [
          {
            tex: `\\frac{n_x}{n_y} = \\frac{${cifTex(t.nHorizontal)}}{${cifTex(t.nVertical)}} = \\frac{f_y}{f_x}`,
            nota: t.abierta
              ? 'Esta figura va y vuelve por el mismo camino: en una esquina toca dos lados a la vez, y cuenta medio en cada uno.'
              : 'Cuenta los toques con el lado de arriba y con el de la derecha: así se lee la relación en la pantalla de un osciloscopio.',
          },
        ]
      : []),
    ...(leido
      ? [
          {
            tex: `\\operatorname{sen}\\delta = \\frac{y_0}{A_y} = \\frac{${cifTex(corte, 4)}}{${cifTex(Ay)}} = ${cifTex(leido.seno, 4)} \\;\\Rightarrow\\; \\delta = ${[...new Set([leido.grados, leido.otro].map((g) => TexFmt.grados(g, 4)))].join('\\ \\text{o}\\ ')}`,
            nota: 'El método del osciloscopio. Los dos ángulos tienen el mismo seno: si la elipse se inclina hacia la derecha es el menor, y si no, el otro. El sentido de giro distingue δ de −δ.',
          },
        ]
      : []),
  ];
}

export function nota({ fx, fy }: ParLissajous, { caso, sencilla, cerca }: RelacionLissajous): string {
  // The near miss is asked first, because such a ratio can also fit the next test, whose note
  // would hide that a simple figure is seen turning.
  if (cerca) {
    return 'Las frecuencias casi encajan: en cada instante se ve una figura sencilla, pero su desfase va cambiando y parece girar. Así se ajusta un oscilador con otro: hasta que la figura se queda quieta.';
  }
  if (caso === 'nocierra' || (caso === 'racional' && !sencilla)) {
    return 'El punto tarda tanto en repetir su camino que acaba pasando cerca de todos los puntos del rectángulo.';
  }
  if (caso === 'quieta' || caso === 'una') {
    return 'Una figura sale de dos oscilaciones: pon una amplitud y una frecuencia a cada señal.';
  }
  // By now both signals oscillate and the ratio is simple, so only equal or different frequencies
  // remain to be told apart.
  return fx === fy
    ? 'Gira la perilla: con 0° es una recta, con 90° y amplitudes iguales una circunferencia, y con 180° la recta del otro lado.'
    : 'El desfase cambia la forma, pero no el número de toques con cada lado: ese solo depende de las frecuencias.';
}
