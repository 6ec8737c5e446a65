import { nameToLatex } from '../../../../core/escritura';
import { isFn } from '../../../../core/evaluador/valores';
import { enCorto } from '../../definiciones/forma';
import { ecuacion, formulaDe, ultimoAntes } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { conVersores } from '../datos/versores';
import { comoRegla } from '../escrituras/como-regla';
import { funcionConOtraRegla } from '../escrituras/funcion-de-nuevo';
import { porPiezas } from '../escrituras/por-piezas';
import { reglaEscrita, reglaTrasValor } from '../escrituras/regla-escrita';
import { sinValor } from '../fallidas/sin-valor';
import type { Duda, Dudosa } from '../lecturas';
import { letraQueCambia } from '../letras/de-otra-letra';
import { funcionComoUnidad } from '../letras/funcion-como-unidad';
import { otraConPrima } from '../letras/prima';
import { derivadaSinLetra } from '../letras/sin-letra';

const r = String.raw;

/** «v(t) = s′(t) =» above has shown what v is, and gives it no rule: a press does. */
function reglaPedida(f: string, x: string, e: EstadoFormula): Pick<Duda, 'otra' | 'aLaVista'> {
  const cabeza = `${f}\\left(${x}\\right)`;
  const reglaDe = (id: string): string | null => {
    const [suya, regla, detras, otro] = formulaDe(id, e)?.split('=') ?? [];
    return suya === cabeza && regla?.includes(x) && detras?.trim() === '' && otro === undefined ? regla : null;
  };
  const en = ultimoAntes(e, ({ id }) => reglaDe(id) !== null)?.id;
  if (en === undefined) return {};
  const latex = `${cabeza}\\coloneq ${reglaDe(en)}`;
  return {
    aLaVista: true,
    otra: { boton: enCorto(latex), latex, en, ayuda: 'Define la función donde está escrita' },
  };
}

/** What was taken for a function or its derivative, or might have been one, and what for a vector. */
export const funciones = {
  otraRegla: {
    lee: funcionConOtraRegla,
    ejemplos: [[r`f\left(x\right)\coloneq x^2`, r`f\left(x\right)=3x-2`, '«f» sigue siendo']],
  },
  sinParentesis: {
    // «y(40)» below y := 0,75x + 12
    lee(e) {
      const { f, x, otra } = comoRegla(e) ?? {};
      return otra ? { aviso: `«${f}» no es todavía una función de ${x}.`, pide: true, aLaVista: true, otra } : null;
    },
    ejemplos: [],
  },
  sinArgumento: {
    // «f′ =» is that function, and who writes it wants its rule
    lee({ latex, _st: s, lastResult }) {
      const f = lastResult?.value;
      const [x, ...mas] = f && isFn(f) && s?.type === 'eval' && s.expr.type === 'prime' ? f.params : [];
      const otro = x && mas.length === 0 ? latex.replace(/\s*=\s*$/, `\\left(${nameToLatex(x)}\\right)=`) : latex;
      const boton = enCorto(otro).trim();
      return otro === latex
        ? null
        : {
            aviso: `La regla de una derivada se pide con «${boton}».`,
            aLaVista: true,
            otra: { boton, latex: otro, ayuda: 'Escribe la letra entre paréntesis' },
          };
    },
    ejemplos: [[r`f\left(x\right)\coloneq x^3`, r`f^{\prime}=`, 'se pide con «f′(x) =»']],
  },
  porPiezas: {
    // «f(x) := 3 − x si x < 1» is a product with s and i
    lee({ latex }) {
      const otra = porPiezas(latex);
      return otra === null
        ? null
        : {
            aviso: 'Una función a trozos se escribe con una llave.',
            aLaVista: true,
            otra: { boton: 'Ponerla', latex: otra, ayuda: 'Escribe cada trozo con su condición' },
          };
    },
    ejemplos: [
      [r`f\left(x\right)\coloneq3-xsix<1`, 'se escribe con una llave'],
      [r`f\left(x\right)\coloneq0{,}5xsix<1;x^2six\ge1`, 'se escribe con una llave'],
      [r`f\left(x\right)\coloneq\left\lbrace x^2six<0;2xsix\ge0\right\rbrace`, 'se escribe con una llave'],
    ],
  },
  noUnidad: {
    lee: funcionComoUnidad,
    ejemplos: [[r`N\left(t\right)\coloneq3t`, r`2\cdot N=`, 'no como tu función N(t)']],
  },
  letraQueCambia: {
    lee: letraQueCambia,
    ejemplos: [
      [r`y=120-2x`, r`A\left(x\right)\coloneq x\cdot y`, '«y» cuenta aquí como un número fijo'],
      [r`y\coloneq10-x`, r`P\left(x\right)\coloneq x^2y`, '«y» cuenta aquí como un número fijo'],
    ],
  },
  // «y′ =» and «y(2) =» below y = x³ − 3x, which stands in its region
  escrita: {
    lee(e) {
      const falta = sinValor(e.lastResult?.motivo);
      // m/(m + 88 g) calls no m
      const llamada = falta && e.latex.includes(`${nameToLatex(falta)}\\left(`) ? falta : null;
      const [, f = llamada] =
        /^\s*([a-zA-Z])\^\{?(?:\\(?:double)?prime\s*)+\}?(?:\\left\(\w+\\right\))?\s*(?:=|\\to)\s*$/.exec(e.latex) ??
        [];
      return f === null ? reglaTrasValor(e) : reglaEscrita(f, e);
    },
    ejemplos: [],
  },
  derivadaSinLetra: {
    lee: derivadaSinLetra,
    ejemplos: [
      [r`\left(x^2y\right)^{\prime}=`, 'Se derivó respecto de x'],
      [r`integral\left(p\cdot q\right)=`, 'Se integró respecto de p'],
    ],
  },
  productoOFuncion: {
    // «x(t) = x₀ + v·t» is an equation in the product x·t; who writes it wants the function, but not with «= 0» behind
    lee(e) {
      const { latex, lastResult, _st } = e;
      const [, f, x] = /^([a-zA-Z](?:_\w|_\{\w+\})?)\\left\(([a-zA-Z])\\right\)=[^=]+$/.exec(latex) ?? [];
      const izquierda = _st?.type === 'equation' ? _st.left : ecuacion(_st)?.left;
      const conFuncion = izquierda?.type === 'call';
      return f && lastResult?.needsSymbolic && !conFuncion
        ? {
            aviso: `«${f}(${x})» se leyó como ${f} por ${x}, no como una función. Para definirla escribe «:=» en vez de «=».`,
            ...reglaPedida(f, x!, e),
          }
        : null;
    },
    ejemplos: [[r`x\left(t\right)=3`, '«x(t)» se leyó como x por t']],
  },
  versores: {
    // «v = 3i + 4j», «r(t) := 3t i + 4j»
    lee(e) {
      const { latex, lastResult, _st: s } = e;
      const { error, needsSymbolic, motivo } = lastResult ?? {};
      const espera = error
        ? /^[jk]$/.test(sinValor(motivo) ?? '')
        : needsSymbolic
          ? s?.type === 'equation'
          : s?.type === 'define' && s.params !== null;
      const otro = espera ? conVersores(latex, e) : null;
      return (
        otro && {
          aviso: '«i» y «j» se leyeron como letras, no como las componentes de un vector.',
          pide: 'un vector se escribe con sus componentes',
          aLaVista: true,
          otra: { boton: `Es ${otro.vector}`, latex: otro.latex, ayuda: 'Escribe las componentes entre corchetes' },
        }
      );
    },
    ejemplos: [
      ['v=3i+4j', 'no como las componentes de un vector'],
      [r`r\left(t\right)\coloneq3ti+4j`, 'no como las componentes de un vector'],
      [r`v\coloneq3i+4j`, 'un vector se escribe con sus componentes'],
      [r`\left(3i-2j\right)\cdot\left(i+j\right)=`, 'un vector se escribe con sus componentes'],
    ],
  },
  prima: {
    lee: otraConPrima,
    ejemplos: [
      [r`f^{\prime}=20\,cm`, 'se leyó como la derivada de «f»'],
      [r`s\coloneq30cm`, r`s^{\prime}=\frac{1}{\frac{1}{f}-\frac{1}{s}}`, 'se leyó como la derivada de «s»'],
      [r`\frac{1}{s^{\prime}}=\frac{1}{f}-\frac{1}{s}`, 'se leyó como la derivada de «s»'],
      [r`v_1\coloneq\frac{4\,m}{s}`, r`3v_1=3v_1^{\prime}+2v_2^{\prime}`, 'se leyó como la derivada de «v_1»'],
      [r`m\coloneq2\,kg`, r`v_1\coloneq\frac{4\,m}{s}`, r`m\cdot v_1=5v^{\prime}`, 'se leyó como la derivada de «v»'],
      [r`s\coloneq30cm`, 's_2\\coloneq15cm', r`A\coloneq\frac{s^{\prime}}{s}`, 'se leyó como la derivada de «s»'],
      [r`s\coloneq30cm`, r`s^{\prime}=\frac{s\cdot f^{\prime}}{s+f^{\prime}}=`, 'se leyó como la derivada de'],
    ],
  },
} satisfies Record<string, Dudosa>;
