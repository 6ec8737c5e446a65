import { isQuantity } from '../../../../core/evaluador/valores';
import { resultadoAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor, nombreDe } from '../con-sentido';
import { conSubindiceEntero, porRecurrencia } from '../escrituras/recurrencia';
import { sinValor } from '../fallidas/sin-valor';
import { derivadaCorta } from '../fronteras/derivada-corta';
import { otroAlcance } from '../fronteras/juez';
import type { Duda, Dudosa, Lee } from '../lecturas';
import { loMide } from '../letras/letras-de-libro';
import { faltaUnidad } from '../unidades/falta-unidad';
import { comoDivisor, unidadFuera } from '../unidades/unidad-fuera';

const r = String.raw;

const ANTES_DE_MOD = /^(.*(?:=|\\coloneq\s*))?(.+?)(?:\\,|\s)*(?=\\bmod)/;

/** How far a stroke, a root, a function or an exponent reaches. */
export const alcance = {
  divisor: {
    lee(e) {
      const { value, error } = e.lastResult ?? {};
      const params = (e._st?.type === 'define' && e._st.params) || [];
      const otra = error ? null : comoDivisor(e.latex, params);
      // M = 0,25/0,5 L is no volume
      const noMide = isQuantity(value) && loMide(nombreDe(e), value) === false;
      return otra && { ...otra, ...(noMide && { aLaVista: true }) };
    },
    ejemplos: [[r`\frac{1}{20}\,cm-\frac{1}{30}\,cm=`, '«1/20 cm» se leyó como (1/20) cm']],
  },
  unidadFuera: {
    lee: ({ latex, lastResult }) => (lastResult?.needsSymbolic ? unidadFuera(latex) : null),
    ejemplos: [
      [r`\frac{x}{3}h=\frac{80km}{h}\to`, 'En «x/3 h» la unidad quedó fuera'],
      [r`\frac{h}{2}m=\frac{15\,m}{3\,m}\to`, 'En «h/2 m» la unidad quedó fuera'],
    ],
  },
  resto: {
    // whoever writes x + 3 mod 26 wants the remainder of the sum
    lee(e, lee) {
      const expr = e._st && 'expr' in e._st ? e._st.expr : null;
      if (expr?.type !== 'bin' || !'+-'.includes(expr.op) || expr.right.type !== 'bin' || expr.right.op !== 'mod')
        return null;
      const latex = e.latex.replace(ANTES_DE_MOD, r`$1\left($2\right)`);
      const [suyo, otro] = [e.latex, latex].map((l) => resultadoAqui(lee(l.replace(/\\to\s*$/, '=')), e).value);
      if (!isQuantity(suyo) || !isQuantity(otro) || suyo.si === otro.si) return null;
      return {
        aviso: '«mod» es solo del último sumando.',
        aLaVista: true,
        otra: { boton: botonDeValor(otro), latex, ayuda: 'Toma el resto de la suma entera' },
      };
    },
    ejemplos: [
      [r`x\coloneq25`, r`x+3\,\bmod26=`, '«mod» es solo del último sumando'],
      [r`x\coloneq25`, r`c\coloneq x+3\bmod26`, '«mod» es solo del último sumando'],
    ],
  },
  derivada: {
    lee: derivadaCorta,
    ejemplos: [
      [r`\frac{d}{dx}x^2+5x=`, '«d/dx» es solo de x²'],
      [r`x\coloneq3`, r`\frac{d}{dx}x^2+5x=`, '«d/dx» es solo de x²'],
    ],
  },
  subindiceCorto: {
    lee(e) {
      const entera = e.lastResult?.needsSymbolic ? conSubindiceEntero(e.latex) : null;
      const funcion = entera === null ? null : porRecurrencia(entera, e);
      if (funcion === null) return null;
      const aviso = 'El subíndice acabó en la n: el término anterior se escribe a_(n-1), y el siguiente a_(n+1).';
      const ayuda = 'Escribe la sucesión con su primer término y el general. Cada término se pide con a(20) =';
      // without a first term above there is still something to fill in
      const sabida = !funcion.includes('placeholder');
      return {
        aviso,
        aLaVista: true,
        ...(sabida && { otra: { boton: 'Definir la sucesión', latex: funcion, ayuda } }),
      };
    },
    ejemplos: [
      ['a_1=3', 'a_n=a_n-1+4', 'El subíndice acabó en la n'],
      ['a_{n}+1=2a_n+1', 'El subíndice acabó en la n'],
    ],
  },
} satisfies Record<string, Dudosa>;

/** P·V/R·T asks for an R, but in P·V/(R·T) it is the constant: a missing letter is explained by what does without it. */
function conValor(duda: Duda | null, e: EstadoFormula, lee: Lee): Duda | null {
  return duda?.otra && isQuantity(resultadoAqui(lee(duda.otra.latex), e).value) ? duda : null;
}

/** Any other end that makes sense where the drawn one does not, as long as no row above speaks of it. */
export const general = {
  alcance: {
    lee(e, lee) {
      const { error, errorName, motivo } = e.lastResult ?? {};
      // «m_2·g/m_1+m_2», «F−µ·m·g/m», and «arccos a²+b²−c²/2ab», which is of a 9
      if (error && !motivo) return errorName ? otroAlcance(e, lee) : null;
      if (error) return sinValor(motivo) === null ? null : conValor(otroAlcance(e, lee), e, lee);
      const sabida =
        Object.values(alcance).some((fila: Dudosa) => [fila.lee(e, lee) ?? []].flat().length > 0) ||
        // a letter that laws never leave without its unit
        faltaUnidad(e)?.segura;
      const duda = sabida ? null : otroAlcance(e, lee);
      return duda && [duda];
    },
    ejemplos: [
      [
        r`v_1\coloneq\frac{10\,m}{s}`,
        r`v_2\coloneq\frac{20\,m}{s}`,
        r`t\coloneq4\,s`,
        r`a=v_2-\frac{v_1}{t}=`,
        'El numerador es solo v_1. Puede que quisieras a = (v_2-v_1)/t',
      ],
      [r`\ln\frac25=`, 'Puede que quisieras ln(2)/5'],
      [r`\operatorname{sen}\frac A3=\frac{\operatorname{sen}B}{5}`, 'Puede que quisieras sen(A)/3'],
      [
        r`a\coloneq7`,
        r`b\coloneq9`,
        r`C\coloneq50\degree`,
        r`a\cdot b\cdot\operatorname{sen}\frac{C}{2}=`,
        'Puede que quisieras a·b·sen(C)/2',
      ],
      ['2^{x}+1=16', 'El exponente es solo x. Puede que quisieras 2^(x+1) = 16.'],
      [r`12:2\left(1+2\right)=`, 'Puede que quisieras 12:2·(1+2)'],
      [r`b\coloneq5`, r`h\coloneq3`, r`A\coloneq\frac{1}{2bh}=`, 'Puede que quisieras A := (1/2)bh'],
      [r`F\coloneq100`, r`\frac{5}{9\left(F-32\right)}=`, 'Puede que quisieras (5/9)(F-32)'],
      [r`\int_1^4\frac{1}{2x}dx=`, 'Puede que quisieras ∫ (1/2)x dx de 1 a 4'],
      [r`f\left(x\right)\coloneq\frac{2}{3x}+1`, 'Puede que quisieras f(x) := (2/3)x+1'],
      [
        r`v\coloneq\frac{20m}{s}`,
        r`g\coloneq\frac{9{,}8m}{s^2}`,
        r`h\coloneq\frac{v^2}{2}g=`,
        'Puede que quisieras h := v²/(2 g)',
      ],
      [r`b\coloneq6\,cm`, r`h\coloneq3\,cm`, r`A=\frac{1}{2bh}=`, 'Puede que quisieras A = (1/2)bh'],
      [
        r`B\coloneq5cm`,
        r`b\coloneq3cm`,
        r`h\coloneq2cm`,
        r`A\coloneq\frac{1}{2\left(B+b\right)h}`,
        'Puede que quisieras A := (1/2)(B+b)h',
      ],
      [r`m\coloneq70kg`, r`v\coloneq\frac{10m}{s}`, r`E\coloneq\frac{1}{2mv^2}=`, 'Puede que quisieras E := (1/2)mv²'],
      [
        r`P\coloneq1atm`,
        r`V\coloneq5L`,
        r`T\coloneq273K`,
        r`R\coloneq\frac{8{,}3J}{mol\,K}`,
        r`n\coloneq P\,\frac{V}{R}T=`,
        'El denominador es solo R',
      ],
      [r`P\coloneq1atm`, r`V\coloneq5L`, r`T\coloneq273K`, r`n=P\cdot\frac{V}{R}\cdot T=`, 'El denominador es solo R'],
    ],
  },
} satisfies Record<string, Dudosa>;
