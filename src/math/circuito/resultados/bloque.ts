import type { FilasDeBloques } from '../../../core/ajenos';
import { PASIVAS } from '../../../datos/piezas-circuito';
import type { ModeloCircuito, Pieza } from '../comun/tipos';
import { despeja } from '../ecuaciones/despeja';
import { zDe } from '../ecuaciones/evalua';
import { mallas } from '../ecuaciones/mallas';
import { nodos } from '../ecuaciones/nodos';
import { prepara } from '../ecuaciones/prepara';
import type { FallaCircuito, Sistema } from '../ecuaciones/tipos';
import { Nombres, sufijo } from '../hoja/nombres';
import { contextoDe, escribeSistema } from '../hoja/sistema';
import { resuelve } from '../solucion/resuelve';
import { defineLasPiezas } from './definiciones';
import { diagramas, enElTiempo } from './graficas';
import { Potencias } from './potencias';
import { escribeResultado, faltan } from './tensiones';
import type { BloqueResuelto, ClaveParte, Obra, OpcionesBloque } from './tipos';
import { verifica } from './verifica';
import { encargoDe, porLaFuente, porSerieYParalelo } from './zeq';

const FUENTES: ReadonlySet<string> = new Set(['V', 'sV', 'I', 'VCVS', 'VCCS', 'CCVS', 'CCCS']);

type Base = Omit<Obra, 'N' | 'cx' | 'escritas' | 'avisos'>;

/** By nodes, and by meshes where nodes cannot; only the method that was asked for, when one was. */
function ecuaciones(modelo: ModeloCircuito, { metodo, modo, valores }: OpcionesBloque): Sistema | FallaCircuito {
  const o = { modo, valores, serie: modelo.analisis.serie === true };
  if (metodo === 'mallas') return mallas(modelo, o);
  const porNodos = nodos(modelo, o);
  if (porNodos.ok || metodo) return porNodos;
  const porMallas = mallas(modelo, o);
  return porMallas.ok ? porMallas : porNodos;
}

/** The parts whose phasors and curves are drawn. */
function dibujadas({ modelo, opc }: Base): Pieza[] {
  const elegidas = new Set(opc.elegidas);
  return modelo.piezas.filter((p) => FUENTES.has(p.tipo) || (elegidas.size ? elegidas.has(p.id) : PASIVAS.has(p.tipo)));
}

/** Everything that is asked for, its names ended by a letter or by none. */
function arma(base: Base, letra: string): { filas: FilasDeBloques; N: Nombres; avisos: string[] } {
  const { modelo, P, eq, opc, ca } = base;
  const { partes, valores, modo, ocupados } = opc;
  const pide = (clave: ClaveParte): boolean => partes === null || partes[clave] === true;
  const N = new Nombres(modelo, eq, { valores, modo, ocupados, sufijo: letra, todas: true, siempreOmega: true });
  const cx = contextoDe(eq, N);
  const obra: Obra = { ...base, N, cx, escritas: new Map(), avisos: [] };
  const filas: FilasDeBloques = [];
  if (partes === null) {
    const analisis = ca ? 'en corriente alterna, con fasores' : 'en corriente continua';
    const html = `<p>Las impedancias, las ecuaciones y lo que pasa en cada pieza, ${analisis}. Los valores de las piezas se copiaron del circuito: cámbielos en las definiciones que siguen y todo se calcula otra vez.</p>`;
    filas.push([{ tipo: 'text', html, cuadro: { tipo: 'resumen', titulo: 'El circuito resuelto' } }]);
  }
  filas.push(...defineLasPiezas(obra));

  const encargo = pide('zeq') ? encargoDe(obra) : null;
  if (encargo) filas.push(...porSerieYParalelo(encargo, obra));
  const sinReducir = encargo && 'r' in encargo && !encargo.r.ok && !encargo.r.sinCorriente ? encargo.fuente : null;

  const todas = pide('resultados') || pide('verificacion');
  const conGraficas = (pide('fasores') && ca) || pide('tiempo');
  const dibujo = dibujadas(base);
  const suyas = P.piezas.filter((p) => todas || (conGraficas && dibujo.includes(p)) || p === sinReducir);
  if (suyas.length || pide('ecuaciones')) filas.push(...escribeSistema(eq, N, cx, base.ent.x ?? []));

  const potencias = new Potencias(obra);
  const ausentes = suyas.filter((p) => {
    const fila = escribeResultado(p, obra);
    if (fila) filas.push(fila);
    if (pide('resultados')) {
      const potencia = potencias.escribe(p);
      if (potencia.length) filas.push(potencia);
    }
    return !fila;
  });
  filas.push(...faltan(ausentes, obra));
  if (encargo) filas.push(...porLaFuente(encargo, obra));
  if (pide('resultados')) filas.push(...potencias.balance(ausentes.length === 0));
  if (pide('fasores') && ca) filas.push(...diagramas(dibujo, obra));
  if (pide('tiempo')) filas.push(...enElTiempo(dibujo, obra));
  if (pide('verificacion')) filas.push(...verifica(obra));
  return { filas, N, avisos: obra.avisos };
}

const SIN_FASORES =
  'En corriente continua no hay fasores, así que el diagrama fasorial no tiene nada que dibujar: elija otra parte o pase el circuito a corriente alterna.';

/** A circuit solved as a textbook solves it, in rows for the sheet that calculate there. */
export function bloque(modelo: ModeloCircuito, opc: OpcionesBloque): BloqueResuelto {
  const { valores, modo, w, convenio, ocupados = [] } = opc;
  const pedidas = opc.partes && Object.entries(opc.partes).flatMap(([clave, si]) => (si ? [clave] : []));
  if (modo === 'cc' && pedidas?.join() === 'fasores') return { ok: false, error: SIN_FASORES, donde: [] };
  const P = prepara(modelo, { modo, valores });
  if (!P.ok) return P;
  const res = resuelve(modelo, valores, { modo, w, convenio });
  if (!res.ok) return { ok: false, error: res.error, donde: res.donde };
  const eq = ecuaciones(modelo, opc);
  if (!eq.ok) return eq;
  const ent = { valores, w };
  const base: Base = {
    modelo,
    P,
    eq,
    res,
    ent: { ...ent, x: despeja(eq, ent) },
    opc,
    ca: modo === 'ca',
    z: (p) => zDe(p, ent),
  };
  let hecho = arma(base, '');
  const letra = sufijo(hecho.N.definidos, ocupados);
  if (letra) hecho = arma(base, letra);
  return { ok: true, filas: hecho.filas, nombres: hecho.N.definidos, sufijo: letra, avisos: hecho.avisos };
}
