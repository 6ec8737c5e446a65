import { type Fn, isFn, isQuantity } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCall } from '../../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../../core/unidades/dimension';
import { INDEPENDIENTES } from '../../../../math/algebra/sympy/letras';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { conLetras, esFase, seCuenta } from './cuenta';
import { hallado, type Llanos, MAXIMO, type SinGrado } from './hallado';
import { conAtadas, definicion, type Lugar, nombreEn, valorEn } from './lugar';
import { DE_ANGULO, esAngulo, factores } from './partes';

/** The first letter behind the body runs through values of its own. */
const CON_LETRA = /^(?:Sum|Product|Integral|Derivative|Limit|deriv|derivada|integ|integral|root|lim|limite)$/;

/** (sen 2x)′ is derived by x, whatever x is worth above. */
function derivadaPor(cuerpo: Nodo): string[] {
  const { vars } = freeNames(cuerpo);
  const letra = INDEPENDIENTES.find((l) => vars.has(l));
  return letra ? [letra] : [...vars];
}

const VUELTA = 2 * Math.PI;

/** The φ of e^(i·φ), which turns by an angle as a sine does; null for i·ω·t and any other exponent. */
function anguloDeGiro(n: Nodo): Nodo | null {
  const esDeE = n.type === 'pow' && n.base.type === 'id' && n.base.name === 'e';
  const exponente = esDeE ? n.exp : n.type === 'call' && n.name === 'exp' ? n.args[0] : null;
  if (!exponente) return null;
  const suyos = factores(exponente);
  const resto = suyos.filter((f) => f.type !== 'id' || !/^iu?$/.test(f.name));
  const letras = resto.filter((f) => f.type !== 'num');
  return resto.length === suyos.length - 1 && letras.length < 2 ? (letras[0] ?? resto[0] ?? null) : null;
}

/** The parts of an angle that were taken for radians and are none. */
function llanosDe(arg: Nodo, lugar: Lugar): Llanos {
  const terminos = sumandos(arg);
  // the 20x of sen(40t − 20x) is counted as its 40t is; a 30 beside them may be degrees
  const enOnda = terminos.some(esFase);
  const partes = terminos.map((termino) => {
    const cuenta = seCuenta(termino, lugar);
    const cabe = cuenta !== 'radianes' && cuenta !== 'corre' && !esFase(termino) && !(enOnda && conLetras(termino));
    const v = cabe ? valorEn(termino, lugar) : undefined;
    const llano = isQuantity(v) && v.si !== 0 && (dimIsZero(v.dim) || cuenta === 'cambiados') ? v.si : null;
    return { termino, cuenta, llano };
  });
  const cambiados = partes.some((p) => p.cuenta === 'cambiados');
  const conGrados = cambiados || partes.some((p) => p.cuenta === 'grados');
  const suyos = partes.flatMap(({ termino, llano }) => (llano === null ? [] : [{ termino, valor: llano }]));
  const suma = Math.abs(suyos.reduce((s, { valor }) => s + valor, 0));
  const mayor = Math.max(suma, ...suyos.map((s) => Math.abs(s.valor)));
  const conLetra = partes.some((p) => p.cuenta === 'corre');
  return { conGrados, conLetra, suyos: mayor <= MAXIMO && (conGrados || mayor > VUELTA) ? suyos : [] };
}

/** x·sen x is a function of numbers: what also stands outside of its sine is no angle in degrees. */
function tambienFuera(arg: Nodo, raiz: Nodo): boolean {
  const a = factores(arg).find((f) => f.type === 'id');
  if (a?.type !== 'id' || esAngulo(a.name)) return false;
  let fuera = false;
  recorre(raiz, (n) => {
    if (n.type === 'id' && n.name === a.name) fuera = true;
    return n.type === 'call' && DE_ANGULO.test(n.name) ? [] : undefined;
  });
  return fuera;
}

/** The angles without sign of an expression, in the functions of the sheet that it calls too. */
export function* enExpresion(raiz: Nodo, lugar: Lugar): Generator<SinGrado> {
  const pendientes: [Nodo, Lugar][] = [[raiz, lugar]];
  for (let [n, l] = pendientes.shift() ?? []; n && l; [n, l] = pendientes.shift() ?? []) {
    const [aqui, mas]: [Lugar, [Nodo, Lugar][]] = [l, []];
    const llamadas: NodoCall[] = [];
    const giros: Nodo[] = [];
    recorre(n, (x) => {
      const giro = anguloDeGiro(x);
      if (giro) giros.push(giro);
      const deriva = (que: Nodo): void =>
        void mas.push([que, conAtadas(aqui, new Map(derivadaPor(que).map((l) => [l, null])))]);
      if (x.type === 'prime' && x.arg.type !== 'id') {
        deriva(x.arg);
        return [];
      }
      if (x.type !== 'call') return undefined;
      llamadas.push(x);
      const [cuerpo, letra, ...resto] = x.args;
      if (!CON_LETRA.test(x.name) || !cuerpo) return undefined;
      if (!letra) {
        deriva(cuerpo);
        return [];
      }
      if (letra.type !== 'id') return undefined;
      mas.push([cuerpo, conAtadas(aqui, new Map([[letra.name, null]]))]);
      return resto;
    });
    for (const giro of giros) {
      const llanos = llanosDe(giro, aqui);
      if (llanos.suyos.length > 0) yield hallado(`e^(i·${toText(giro)})`, llanos, aqui);
    }
    for (const c of llamadas) {
      if (DE_ANGULO.test(c.name) && c.args.length === 1) {
        const llanos = tambienFuera(c.args[0]!, n) ? null : llanosDe(c.args[0]!, aqui);
        if (llanos?.suyos.length) yield hallado(c.rawName ?? c.name, llanos, aqui);
      } else {
        const f = nombreEn(c.rawName ?? c.name, aqui);
        if (f && isFn(f)) yield* enFuncion(f, c, aqui);
      }
    }
    pendientes.push(...mas);
  }
}

/** h(45) below h(α) := 10·tg α */
function* enFuncion({ body, params, scope }: Fn, { name, args }: NodoCall, lugar: Lugar): Generator<SinGrado> {
  const id = definicion(name, lugar)?.id;
  if (id === undefined || !scope || lugar.hondura > 3 || !body) return;
  const dadas = new Map(params.flatMap((p, i) => (args[i] ? [[p, { nodo: args[i], lugar }] as const] : [])));
  const dentro = conAtadas({ ...lugar, id, ambito: scope, atadas: new Map(), hondura: lugar.hondura + 1 }, dadas);
  // what comes from elsewhere is told, and marked, where the function stands
  for (const s of enExpresion(body, dentro))
    yield { ...s, partes: s.fuentes.some((f) => f.id === lugar.id) ? args : [] };
}
