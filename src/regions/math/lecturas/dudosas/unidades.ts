import { conArticulo } from '../../../../core/evaluador/unidad';
import { isQuantity } from '../../../../core/evaluador/valores';
import { parseUnit } from '../../../../core/unidades/lee';
import { textoLlano } from '../../a-texto';
import { ASIGNA } from '../../definiciones/forma';
import { valorAqui } from '../../definiciones/sitio';
import { nombreDe, soloMedidas } from '../con-sentido';
import { cambiadaDosVeces } from '../escrituras/a-mano';
import { enOtraUnidad } from '../escrituras/cuenta-de-clase';
import { interesPorPlazo } from '../escrituras/interes';
import { leeRotulo } from '../escrituras/rotulo';
import { sinValor } from '../fallidas/sin-valor';
import { otroAlcance } from '../fronteras/juez';
import { conComaAlta, minutosSinUnidad } from '../grados/minutos';
import type { Dudosa } from '../lecturas';
import { loMide } from '../letras/letras-de-libro';
import { ceroSinEscala } from '../unidades/cero';
import { avisoDeFalta, faltaUnidad } from '../unidades/falta-unidad';
import { incrementos } from '../unidades/incremento';
import { comoFuerza, conSignoDeGrado, conSusLetras } from '../unidades/otra-unidad';

const r = String.raw;

/** The units of a measure: in which it is asked for, and where one is missing or counts otherwise. */
export const unidades = {
  unidadPedida: {
    // «a» is the year too
    lee(e, lee) {
      const latex = enOtraUnidad(e, lee);
      if (latex === null) return null;
      return {
        aviso: '«a» se leyó como una letra más, no como «en». Para cambiar de unidad se escribe «=».',
        pide: 'para cambiar de unidad se escribe «=»',
        otra: { boton: 'Cambiar de unidad', latex, ayuda: 'Pone «=» delante de la unidad que se pide' },
      };
    },
    ejemplos: [
      [r`90\,km\,a\,m=`, 'Para cambiar de unidad'],
      [r`\frac{90km}{h}\frac{enm}{s}=`, 'para cambiar de unidad'],
      [r`\frac{90km}{h}a\,\frac{m}{s}=`, 'para cambiar de unidad'],
      ['2{,}5henmin=', 'para cambiar de unidad'],
    ],
  },
  comaAlta: {
    // «5'30 min» is 5,3 min for some, and 5 min 30 s for others
    lee: (e) => (e.conComaAlta ? conComaAlta(e.latex) : null),
    ejemplos: [],
  },
  minutos: {
    lee: (e) => (e.lastResult?.error ? null : minutosSinUnidad(e.latex, (u) => valorAqui(u, e) !== undefined)),
    ejemplos: [
      [r`1h\,30=`, '«1 h 30» se leyó como un producto'],
      [r`72\degree30=`, '«72° 30» se leyó como un producto, no como 72° 30′'],
      [r`5km\,300=`, 'no como 5 km 300 m'],
      [r`t\coloneq1:30h`, '«1:30 h» se leyó como una división'],
    ],
  },
  incremento: {
    // T := 60 °C counts as 333 K in m·c·T
    lee: (e) => incrementos(e),
    ejemplos: [
      [r`m\coloneq2kg`, r`T\coloneq60\degree C`, r`m\cdot T=`, 'se tomó como temperatura absoluta'],
      [r`2\,kg\cdot\frac{4180J}{\left(kg\cdot K\right)}\cdot30\degree C=`, 'se tomó como temperatura absoluta'],
    ],
  },
  comoFuerza: {
    // tyres, boilers and torque wrenches: «P := 2,3 kg/cm²»
    lee({ latex, lastResult }) {
      // M = 20 kg·m measures nothing that an M may be worth
      const dato = ASIGNA.exec(latex)?.[1];
      const sinDar = dato !== undefined && sinValor(lastResult?.motivo) === textoLlano(dato);
      const otra =
        !lastResult?.error || sinDar || lastResult.errorName === 'ErrorDimensional' ? comoFuerza(latex) : null;
      if (!otra) return null;
      const { escrita, leida, boton } = otra;
      const conFuerza = sinDar ? otra.latex.replace(ASIGNA, '$1\\coloneq ') : otra.latex;
      return {
        aviso: `«${escrita}» se leyó como ${leida}.`,
        pide: `«${escrita}» es ${leida}`,
        aLaVista: true,
        otra: { boton, latex: conFuerza, ayuda: 'Escribe la unidad de fuerza' },
      };
    },
    ejemplos: [
      [r`P\coloneq\frac{2{,}3\,kg}{cm^2}`, '«kg/cm²» se leyó como masa por superficie'],
      [r`2\,\frac{\mathrm{kg}}{\mathrm{cm}^{2}}=`, '«kg/cm²» se leyó como masa por superficie'],
      [r`p\coloneq\frac{30\,lb}{in^2}`, '«lb/in²» se leyó como masa por superficie'],
      [r`M\coloneq20\,lb\cdot ft`, '«lb·ft» se leyó como masa por distancia'],
      [r`k\coloneq\frac{20\,kg}{cm}`, '«kg/cm» se leyó como densidad lineal'],
      [r`F\coloneq50\,kg`, '«kg» se leyó como masa'],
      [r`P\coloneq2\,bar`, r`P=\frac{kg}{cm^2}`, '«kg/cm²» es masa por superficie'],
      [r`M\coloneq20\,lb-ft`, '«lb·ft» es masa por distancia'],
      [r`M=20\,kg\cdot m`, '«kg·m» es masa por distancia'],
    ],
  },
  enMayusculas: {
    // «V := 5 ML» and «l = 20 MM», in the capitals of a label or a drawing
    lee(e) {
      const { latex, lastResult } = e;
      const otra = conSusLetras(latex);
      if (!otra || valorAqui(otra.escrita, e) !== undefined) return null;
      const esLetra = otra.escrita !== 'ML';
      // m = 2 MM has the molar mass
      const nombre = textoLlano(ASIGNA.exec(latex)?.[1] ?? '');
      const esSuya = !nombre || loMide(nombre, parseUnit(otra.unidad).dim) === false;
      if (esLetra && !lastResult?.error && esSuya) return null;
      const boton = { boton: `Son ${otra.unidad}`, latex: otra.latex, ayuda: 'Escribe la unidad con su signo' };
      const leida = esLetra ? 'una letra' : 'megalitros, millones de litros';
      const pide = `«${otra.escrita}» no tiene valor`;
      return { aviso: `«${otra.escrita}» se leyó como ${leida}.`, pide, aLaVista: true, otra: boton };
    },
    ejemplos: [
      [r`V\coloneq5\,ML`, 'se leyó como megalitros'],
      [r`l=20\,MM`, 'se leyó como una letra'],
      [r`P\coloneq-2{,}5D`, '«D» no tiene valor'],
      [r`2\,dp=`, '«dp» no tiene valor'],
      [r`l\coloneq20\,MM`, '«MM» no tiene valor'],
      [r`5\,LT+3\,L=`, '«LT» no tiene valor'],
    ],
  },
  sinSignoDeGrado: {
    lee(e) {
      const { errorName, value, unidades: leidas = [] } = e.lastResult ?? {};
      const enOtra = errorName === 'ErrorDimensional';
      const nombre = enOtra ? 'T' : nombreDe(e);
      // 25 times a cost C is no temperature, and 3 times a force F is a tension T
      const esDato = soloMedidas(e).some((m) => m.aparte || leidas.includes(m.simbolos[0]!.nombre));
      const noMide = enOtra || (esDato && isQuantity(value) && loMide(nombre, value) !== true);
      const otra = noMide ? conSignoDeGrado(e.latex, nombre) : null;
      if (!otra) return null;
      const boton = { boton: `Son °${otra.unidad}`, latex: otra.latex, ayuda: 'Pone el signo de los grados' };
      const suya = valorAqui(otra.unidad, e) !== undefined && !leidas.includes(otra.unidad);
      const aviso = `«${otra.unidad}» se leyó como ${suya ? 'tu variable' : conArticulo(otra.unidad)}.`;
      return { aviso, pide: true, aLaVista: true, calla: ['variable'], otra: boton };
    },
    ejemplos: [
      [r`T\coloneq80\,F`, '«F» se leyó como el faradio'],
      [r`T_1\coloneq20C`, '«C» se leyó como el culombio'],
      [r`C\coloneq20`, r`T=25\,C=`, '«C» se leyó como tu variable'],
      [r`25\,C=K`, '«C» se leyó como el culombio'],
    ],
  },
  aMano: {
    lee: cambiadaDosVeces,
    ejemplos: [
      [r`v\coloneq72\frac{km}{h}`, r`\frac{v}{3{,}6}=\frac{m}{s}`, 'con ese número se cambió dos veces'],
      [r`T_1\coloneq20\,ºC`, r`T=T_1+273{,}15\,K=K`, 'con ese número se cambió dos veces'],
      [r`P\coloneq40W`, r`t\coloneq60s`, r`Q=0{,}24\cdot P\cdot t=cal`, '«0,24» cambia la unidad'],
      [r`\frac{72\,km/h}{3{,}6}=\frac ms`, '«3,6» cambia la unidad'],
      [r`v\coloneq72\frac{km}{h}`, r`m\coloneq2kg`, r`E\coloneq m\cdot\left(\frac{v}{3{,}6}\right)^2`, '«3,6» cambia'],
      [r`v\coloneq72\frac{km}{h}`, 'v:3{,}6=', '«3,6» cambia la unidad'],
      [r`v\coloneq72\frac{km}{h}`, r`v\cdot1000:3600=`, '«1000:3600» cambia la unidad'],
      [r`P\coloneq40W`, r`t\coloneq90min`, r`E=P\cdot\frac{t}{3600}=kWh`, '«3600» cambia la unidad'],
      [r`P\coloneq40W`, r`t\coloneq60s`, r`E=P\cdot\frac{t}{3600}=`, '«3600» cambia la unidad'],
      [r`v\coloneq72\frac{km}{h}`, r`v\cdot\frac{1000}{3600}=`, '«1000/3600» cambia la unidad'],
      [r`v\coloneq72\frac{km}{h}`, r`w\coloneq\frac{\left(v\cdot1000\right)}{3600}`, '«1000/3600» cambia la unidad'],
      [r`c\coloneq\frac{2mol}{L}`, r`V\coloneq250mL`, r`n=c\cdot\frac{V}{1000}=`, '«1000» cambia la unidad'],
      [r`t\coloneq25\,ºC`, 'T=t+273=K', '«t» lleva su unidad y la cambia sola'],
      [r`T_C\coloneq25\,ºC`, r`1{,}8\cdot T_C+32=`, '«T_C» lleva su unidad y la cambia sola'],
      [r`25\degree C+273=K`, '«25 °C» lleva su unidad y la cambia sola'],
    ],
  },
  cero: {
    lee: ceroSinEscala,
    ejemplos: [[r`T\coloneq300K`, r`T_0\coloneq0`, 'T-T_0=', 'se leyó como 0 K']],
  },
  entreParentesis: {
    // «T (K) =»
    lee({ latex, _st }) {
      const rotulo = leeRotulo(latex);
      // det(A), f(A)
      const esFuncion = _st?.type === 'eval' && _st.expr.type === 'call';
      if (!rotulo || rotulo.numero || esFuncion) return null;
      const [nombre, unidad] = [rotulo.nombre, rotulo.unidad].map(textoLlano);
      const otra = { latex: `${rotulo.nombre}=${rotulo.unidad}`, ayuda: 'Muestra el valor en esa unidad' };
      return [
        {
          aviso: `«(${unidad})» se leyó como un factor, no como la unidad en que se pide «${nombre}».`,
          otra: { boton: `${nombre} en ${unidad}`, ...otra },
        },
      ];
    },
    ejemplos: [[r`T\coloneq300K`, r`T\left(K\right)=`, 'no como la unidad en que se pide «T»']],
  },
  interes: {
    lee(e) {
      const otra = interesPorPlazo(e);
      const aviso = 'El interés sale con la unidad del plazo.';
      return otra && { aviso, pide: 'el plazo cuenta los años', aLaVista: true, otra };
    },
    ejemplos: [
      [
        'C\\coloneq1000',
        r`i\coloneq4\%`,
        r`t\coloneq5\,años`,
        r`C\cdot\left(1+i\right)^t=`,
        'el plazo cuenta los años',
      ],
      ['C\\coloneq1000', r`i\coloneq4\%`, r`t\coloneq5\,años`, r`I=C\cdot i\cdot t=`, 'sale con la unidad del plazo'],
    ],
  },
  sinUnidad: {
    lee(e, lee) {
      const { error, motivo } = e.lastResult ?? {};
      const falta = sinValor(motivo) ? null : faltaUnidad(e);
      // the 2 of √(2·a) that was √2·a lacks none
      return falta && (error || falta.segura || !otroAlcance(e, lee)) ? avisoDeFalta(falta) : null;
    },
    ejemplos: [
      [r`t\coloneq3s`, r`d\coloneq340\cdot t`, 'A «340» le falta su unidad'],
      [r`n\coloneq2\,mol`, r`N\coloneq n\cdot6{,}022\cdot10^{23}=`, 'A «6,022×10²³» le falta su unidad'],
      [r`n\coloneq2\,mol`, r`N_A\coloneq6{,}022\cdot10^{23}`, r`N\coloneq n\cdot N_A=`, 'A «N_A» le falta su unidad'],
      [r`t\coloneq6s`, r`x\coloneq30t`, 'A «30» le falta su unidad'],
      [r`t\coloneq6s`, r`h\coloneq5t^2=`, 'A «5» le falta su unidad'],
      [r`m\coloneq2kg`, r`F\coloneq m\cdot3=`, 'A «3» le falta su unidad'],
      [r`I\coloneq2A`, r`V\coloneq I\cdot8=`, 'A «8» le falta su unidad'],
      [r`P\coloneq4\,kW`, r`\omega\coloneq151`, r`M=\frac{P}{\omega}=`, 'A «ω» le falta su unidad'],
      [r`q\coloneq3\,\mu C`, r`F\coloneq0{,}6`, r`E\coloneq\frac{F}{q}=`, 'A «F» le falta su unidad'],
      [r`v\coloneq\frac{20m}{s}`, r`h\coloneq\frac{v^2}{2g}=`, '«g» no tiene valor más arriba'],
      [r`W\coloneq70kg\cdot g=`, '«g» no tiene valor más arriba'],
      [r`r\coloneq5cm`, r`V\coloneq\frac{4}{3\pi r^3}=`, 'Puede que quisieras V := (4/3)π r³'],
      [r`m\coloneq5kg`, r`g\coloneq9{,}8`, r`P\coloneq m\cdot g`, '«g» no lleva unidad'],
      [
        r`m\coloneq4kg`,
        r`g\coloneq9{,}8`,
        'a\\coloneq2',
        r`T\coloneq m\cdot\left(g+a\right)`,
        '«g» y «a» no llevan unidad',
      ],
      [r`m\coloneq5kg`, r`h\coloneq2cm`, r`W\coloneq m\cdot9{,}8\cdot h`, 'A la gravedad le falta su unidad'],
      [r`M\coloneq2kg`, r`r\coloneq3m`, r`G\coloneq2`, r`T\coloneq\sqrt{\frac{r^3}{G\cdot M}}`, '«G» no lleva unidad'],
      [r`P=5\,Kg\cdot9{,}8=`, 'A la gravedad le falta su unidad'],
      [r`m\coloneq5\,kg`, r`P=m\cdot9{,}8=N`, 'a la gravedad le falta su unidad'],
      [r`h\coloneq20\,m`, r`t=\sqrt{\frac{2h}{9{,}8}}=s`, 'a la gravedad le falta su unidad'],
      [r`t\coloneq6\,s`, r`x\coloneq500-30t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`h=12t-4{,}9t^2=`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`x\coloneq t^2+3t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`500-30t=`, 'a «500» le falta su unidad'],
      [r`m\coloneq5\,kg`, r`t\coloneq3\,s`, r`340\cdot t=m`, 'a «340» le falta su unidad'],
      [r`h\coloneq3\,m`, r`1000\cdot9{,}8\cdot h=Pa`, 'a «1000» le falta su unidad'],
      [r`I\coloneq2\,A`, r`V=I\cdot5=V`, 'a «5» le falta su unidad'],
      [r`V\coloneq5L`, r`n\coloneq2mol`, r`T\coloneq300`, r`P=\frac{n\cdot R\cdot T}{V}=atm`, '«T» le falta su unidad'],
      [r`v_0\coloneq2`, r`t\coloneq5s`, r`v_0\cdot t+3m=`, '«v_0» le falta su unidad'],
      [
        r`T\coloneq80\degree C`,
        r`T_0\coloneq20`,
        r`2\left(T-T_0\right)=`,
        '«T_0» le falta su unidad: aquí tendría que valer 20 °C',
      ],
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v\cdot t-4{,}9\cdot t^2=`, 'a «4,9» le falta su unidad'],
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v-9{,}8t=`, 'a «9,8» le falta su unidad'],
      [
        r`E^0\coloneq1{,}1\,V`,
        r`E=E^0-\frac{0{,}0592}{2}\cdot\log\left(0{,}1\right)=`,
        'a «0,0592» le falta su unidad',
      ],
    ],
  },
} satisfies Record<string, Dudosa>;
