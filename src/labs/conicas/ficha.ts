/*
 * Turns the analysis of a conic into the chips that list its elements. Small builders make one
 * chip each, and `ficha` puts them in order and drops those that do not apply to the kind of
 * conic. Where a chip has a `copia`, that is the text for the clipboard, with decimal points,
 * while `tex` is what is shown, with the comma of the classroom.
 */
import { comaTex } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { type AnalisisConica, type Coeficientes, Conicas } from '../../math/curvas/conicas';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion } from '../../regions/lab';
import { num, par, parTex, rectasTex } from './escribe';

const { cifTex } = LabRegion;

const punto = (rot: string, p: P2): ChipLab => ({ rot, tex: parTex(p), copia: par(p) });
const lista = (rot: string, pts: readonly P2[]): ChipLab => ({
  rot,
  tex: pts.map(parTex).join('\\quad '),
  copia: pts.map(par).join('   '),
});
/**
 * Takes the square of the measure, not the measure, so that a root can be written as one: callers
 * pass a2 or b2, never a or b.
 */
const raiz = (rot: string, cuadrado: number): ChipLab => ({ rot, tex: comaTex(Conicas.valTex(cuadrado, true)) });
const segun = (cuantos: number, uno: string, varios: string): string => (cuantos > 1 ? varios : uno);

/**
 * The equation is kept as the engine writes it for copying, and `comaTex` changes just the text
 * that is shown.
 */
export const general = (rot: string, c: Coeficientes): ChipLab => {
  const copia = Conicas.ecuacionTex(c);
  return { rot, tex: comaTex(copia), copia, clase: 'ancho' };
};

/**
 * For a circle the radius is the one measure of interest, and it comes from a2. The other kinds
 * show what is defined; a2 and b2 must come along whenever a and b do. The p of a parabola may be
 * negative, so its length is taken.
 */
function medidas({ tipo, a, b, a2, b2, c, p }: AnalisisConica): ChipLab[] {
  if (tipo === 'circunferencia') return [raiz('radio', a2!)];
  const hiperbola = tipo === 'hiperbola';
  return [
    ...(a === undefined ? [] : [raiz(hiperbola ? 'a (semieje transversal)' : 'a (semieje mayor)', a2!)]),
    ...(b === undefined ? [] : [raiz(hiperbola ? 'b (semieje conjugado)' : 'b (semieje menor)', b2!)]),
    ...(c === undefined ? [] : [{ rot: 'c (centro → foco)', tex: num(c) }]),
    ...(p === undefined ? [] : [{ rot: 'p (vértice → foco)', tex: num(Math.abs(p)) }]),
  ];
}

/** What an analysis found, in the order in which it is asked for in class. */
export function ficha(R: AnalisisConica): ChipLab[] {
  const { tipo, degenerada, centro, vertice, e, focos, vertices, covertices, directrices, asintotas, rectas } = R;
  const circulo = tipo === 'circunferencia';
  const grados = R.giro.grados;
  // A condition that fails leaves false or undefined in its place, which keeps the order readable
  // in one list. A single vertex has its own chip, so the list of vertices needs at least two; a
  // circle shows no foci, and a turn under 1e-9 degrees counts as none.
  const chips: (ChipLab | false | undefined)[] = [
    { rot: 'es', txt: R.nombre, clase: degenerada || tipo === 'noConica' ? 'warn' : 'ok' },
    !!R.canonicaTex && { rot: 'forma canónica (ejes propios)', tex: comaTex(R.canonicaTex), clase: 'ancho' },
    !!centro && tipo !== 'vacia' && punto('centro', centro),
    vertice && punto('vértice', vertice),
    ...medidas(R),
    e !== undefined && { rot: 'excentricidad e', tex: cifTex(e, 6), ...(e > 1 && { clase: 'warn' }) },
    focos.length > 0 && !circulo && lista(segun(focos.length, 'foco', 'focos'), focos),
    vertices.length > 1 && lista('vértices', vertices),
    tipo === 'elipse' && covertices.length > 0 && lista('covértices', covertices),
    directrices.length > 0 && {
      rot: segun(directrices.length, 'directriz', 'directrices'),
      tex: rectasTex(directrices),
    },
    asintotas.length > 0 && { rot: 'asíntotas', tex: rectasTex(asintotas) },
    R.ladoRecto !== undefined && { rot: 'lado recto', tex: cifTex(R.ladoRecto, 6) },
    !!rectas?.length && { rot: segun(rectas.length, 'la recta', 'las rectas'), tex: rectasTex(rectas) },
    Math.abs(grados) > 1e-9 && { rot: 'giro de los ejes θ', tex: TexFmt.grados(grados, 5) },
  ];
  // Takes out the places left by failed conditions, so callers get real chips alone.
  return chips.filter((c) => !!c);
}
