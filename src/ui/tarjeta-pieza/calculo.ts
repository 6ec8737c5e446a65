import { modulo } from '../../core/numerico/complejo';
import { fichaDe, PASIVAS } from '../../datos/piezas-circuito';
import { el, type Hijo } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { enUnaLinea, formatea } from '../../math/circuito/comun/escribe';
import { bonito, nombreDe } from '../../math/circuito/comun/palabras';
import type { Convenio } from '../../math/circuito/comun/tipos';
import { dependiente } from '../../math/circuito/tarjeta-pieza/dependiente';
import { impedancia } from '../../math/circuito/tarjeta-pieza/impedancia';
import { coma, dosFormas, legibleSI } from '../../math/circuito/tarjeta-pieza/numeros';
import { aviso, conSubs, nota, opciones, seccion } from './piezas';
import type { Estado, Ficha, Seccion } from './tipos';

/** A section that is there while it has something to say. */
function viva(titulo: string, lineas: (e: Estado) => Hijo[]): Seccion {
  const dentro = el('div', null);
  const caja = seccion(titulo, dentro);
  return {
    el: caja,
    alDia(e) {
      const hijos = lineas(e).flat().filter(Boolean);
      caja.hidden = hijos.length === 0;
      dentro.replaceChildren(...el('div', null, hijos).childNodes);
    },
  };
}

function formula(latex: string): HTMLElement {
  const caja = el('div', { class: 'torv-pz-formula' });
  tex(caja, latex);
  return caja;
}

function dePasiva(f: Ficha, { p, leido }: Estado): Hijo[] {
  if (!leido?.ok || !leido.valor) return [nota('Con un valor que se entienda, aquí sale su impedancia.')];
  const ca = f.r.modelo.analisis.modo === 'ca';
  const w = f.omega();
  const { re, im } = leido.valor;
  const { Z, que, latex, nota: dice } = impedancia(p.tipo, { re, im, papel: leido.papel }, w, ca);
  const formas = dosFormas(Z);
  const conZ = que !== 'abierto' && (ca || que !== 'R');
  return [
    latex && formula(latex),
    conZ && el('p', null, 'Z = ', el('b', null, Z ? `${formas.rect} = ${formas.polar}` : '—')),
    dice && (dice.startsWith('Falta') ? aviso(dice) : nota(dice)),
    ca && w && !dice && (p.tipo === 'L' || p.tipo === 'C')
      ? nota(`Con la ω del análisis: ${coma(w)} rad/s (casilla «ω =» de la barra).`)
      : null,
  ];
}

const CONVENIOS = [
  {
    valor: 'pico',
    clave: 'conv-pico',
    texto: 'Pico (amplitud)',
    titulo:
      'Las fuentes del circuito se escriben con su valor PICO: v(t) = |V|·cos(ωt + θ). Potencia media P = ½·Re(V·I*)',
  },
  {
    valor: 'eficaz',
    clave: 'conv-eficaz',
    texto: 'Eficaz (rms)',
    titulo: 'Las fuentes se escriben con su valor EFICAZ (rms), como un voltímetro: P = Re(V·I*)',
  },
] as const;

function deFuente(f: Ficha, { p, leido }: Estado): Hijo[] {
  const { modo, convenio } = f.r.modelo.analisis;
  if (modo === 'cc') {
    return [
      nota(
        p.tipo === 'I'
          ? 'En continua: la corriente es la del valor siempre, haya la tensión que haya.'
          : 'En continua: V(+) − V(−) = E siempre, pase la corriente que pase.',
      ),
    ];
  }
  const elige = opciones<Convenio>('Los valores de las fuentes son', CONVENIOS, (c) => {
    if (c !== convenio) f.r.cambiaAnalisis({ convenio: c });
  });
  elige.alDia(convenio);
  const vale = (x: number): string => legibleSI(x, p.tipo === 'I' ? 'A' : 'V');
  const m = leido?.ok && leido.valor ? modulo(leido.valor) : null;
  const dice =
    convenio === 'eficaz'
      ? (x: number) => `Eficaz ${vale(x)} → pico = √2·eficaz = ${vale(x * Math.SQRT2)}. La potencia es P = Re(V·I*).`
      : (x: number) =>
          `Pico ${vale(x)} → eficaz = pico/√2 = ${vale(x / Math.SQRT2)}. Cambia la potencia: P = ½·Re(V·I*).`;
  return [
    el('h5', null, 'Los valores de las fuentes del circuito son'),
    elige.el,
    m !== null && nota(dice(m)),
    nota('Vale para todas las fuentes del circuito (una sola elección por circuito).'),
  ];
}

/** What follows from the value: an impedance, or what a source's number means. */
export const calculo = (f: Ficha): Seccion =>
  viva('Lo que se calcula', (e) => {
    const generales = f.r.evaluado.avisos.filter((a) => !a.id).map((a) => aviso(conSubs(a.texto)));
    const { tipo } = e.p;
    if (PASIVAS.has(tipo)) return [...dePasiva(f, e), ...generales];
    return [...(['V', 'sV', 'I'].includes(tipo) ? deFuente(f, e) : []), ...generales];
  });

/** The current, voltage and power of the part in the last solution. */
export const resultado = (f: Ficha): Seccion =>
  viva('Resultado de la pieza', ({ p, vivo }) => {
    if (vivo) return [nota('Al guardar el valor se resuelve otra vez.')];
    const { res } = f.r.evaluado;
    if (!res?.ok) return [];
    const ca = f.r.modelo.analisis.modo === 'ca';
    const linea = (letra: string, valor: string, dice: string): HTMLElement =>
      el('p', null, `${letra} = `, el('b', null, enUnaLinea(valor)), el('small', null, ` (${dice})`));
    const [I, V, P] = [res.I[p.id], res.Vp[p.id], res.S[p.id]?.re];
    const lineas = [
      I && linea('I', formatea(I, 'A', ca), 'del borne a al b'),
      V && linea('V', formatea(V, 'V', ca), 'V(a) − V(b)'),
      P !== undefined && Number.isFinite(P) && linea('P', legibleSI(P, 'W'), P < 0 ? 'entrega' : 'absorbe'),
    ];
    return lineas.some(Boolean) ? lineas : [nota('Esta pieza no lleva corriente propia en el resultado.')];
  });

/** What drives a dependent source. */
export function control(f: Ficha): Seccion {
  const lista = el('select', {
    'aria-label': 'La pieza que controla esta fuente',
    dataset: { clave: 'control' },
    onchange: () => f.cambia({ control: lista.value }, 'Cambiar el control'),
  });
  const ecuacion = el('div', null);
  return {
    el: seccion('Lo que la controla', el('label', { class: 'torv-pz-fila' }, 'controla', lista), ecuacion),
    alDia({ p, leido }) {
      const otras = f.r.modelo.piezas.filter((q) => q.id !== p.id);
      const dicha = (q: (typeof otras)[number]): string => bonito(q.rotulo) || q.id;
      if (document.activeElement !== lista) {
        lista.replaceChildren(
          el('option', { value: '' }, '(elija una pieza)'),
          ...otras.map((q) => el('option', { value: q.id }, `${dicha(q)} · ${fichaDe(q.tipo).nombre.toLowerCase()}`)),
        );
        lista.value = p.control ?? '';
      }
      const manda = otras.find((q) => q.id === p.control);
      const d = dependiente(p.tipo, leido?.ok ? leido.legible : '', manda ? dicha(manda) : '')!;
      const unidad = d.unidad === 'S' ? ', en siemens (S)' : d.unidad ? ', en ohmios (Ω)' : ', sin unidad';
      ecuacion.replaceChildren(
        el('p', { class: 'torv-pz-formula' }, conSubs(d.ecuacion)),
        nota(conSubs(`${d.letra} = ${d.nombre}${unidad}. ${d.control}`)),
        ...(manda
          ? [
              nota(
                conSubs(
                  `En el dibujo: ${d.mide === 'V' ? '+ y − sobre' : 'la flecha sobre'} ${nombreDe(manda)}, mientras la tarjeta está abierta.`,
                ),
              ),
            ]
          : []),
      );
    },
  };
}

/** Opens and closes a switch. */
export function interruptor(f: Ficha): Seccion {
  const palanca = el('button', {
    type: 'button',
    role: 'switch',
    class: 'torv-pz-switch',
    title: 'Abrir o cerrar el interruptor',
    dataset: { clave: 'switch' },
    onclick: () => {
      const cerrado = palanca.getAttribute('aria-checked') === 'true';
      f.cambia({ valor: cerrado ? 'abierto' : 'cerrado' }, cerrado ? 'Abrir el interruptor' : 'Cerrar el interruptor');
    },
  });
  return {
    el: seccion('Estado', palanca),
    alDia({ p }) {
      const cerrado = p.valor.trim().toLowerCase() !== 'abierto';
      palanca.setAttribute('aria-checked', String(cerrado));
      palanca.textContent = cerrado ? 'Cerrado: deja pasar la corriente' : 'Abierto: no pasa corriente';
    },
  };
}
