import type { ProgramaGuardado } from './tipos';

export const FISICA: ProgramaGuardado[] = [
  {
    titulo: 'Caída libre, medio segundo a medio segundo',
    d: 'A qué altura va una piedra que se suelta desde 20 m.',
    nivel: 1,
    nombre: 'caida',
    codigo: `para t desde 0 s hasta 2 s paso 0.5 s
  h := 20 m - 9.8 m/s^2*t^2/2
  mostrar "A los {t} está a {h}"
devolver h`,
  },
  {
    titulo: 'La misma pila, tres resistencias',
    d: 'Qué corriente da una pila de 12 V con cada resistencia (ley de Ohm).',
    nivel: 1,
    nombre: 'corriente',
    codigo: `para cada R en 100 ohm, 220 ohm, 470 ohm
  I := 12 V/R
  mostrar "Con {R} pasan {I}"
devolver I`,
  },
  {
    titulo: '¿Vas demasiado deprisa?',
    d: 'Compara una velocidad con los límites, en la unidad que quieras.',
    nivel: 1,
    nombre: 'limite',
    params: ['v'],
    codigo: `según v
  caso > 120 km/h
    devolver "Multa"
  caso 90 km/h..120 km/h
    devolver "Solo por autopista"
  en otro caso
    devolver "Vas bien"`,
    prueba: { v: '30 m/s' },
  },
  {
    titulo: 'El péndulo: periodo y longitud',
    d: 'Alarga el hilo hasta que el péndulo tarde 2 segundos.',
    nivel: 1,
    nombre: 'pendulo',
    codigo: `L := 0.5 m
T := 0 s
mientras T < 2 s
  L := L + 1 cm
  T := 2*pi*sqrt(L/(9.81 m/s^2))
mostrar "Con {L} tarda {T}"
devolver L`,
  },
  {
    titulo: 'El ángulo que llega más lejos',
    d: 'Prueba ángulos de tiro y se queda con el mejor.',
    nivel: 2,
    nombre: 'mejorAngulo',
    codigo: `v := 20
mejor := 0
para a desde 5 hasta 85 paso 5
  R := v^2*sin(2*a*pi/180)/9.81
  si R > mejor
    mejor := R
    angulo := a
mostrar "Con {angulo}° llega a {mejor} m"
devolver angulo`,
  },
  {
    titulo: '¿Para a tiempo?',
    d: 'Distancia de frenado de un coche con lo que tarda en reaccionar quien conduce.',
    nivel: 2,
    nombre: 'frenada',
    params: ['v', 'obstaculo'],
    codigo: `reaccion := v*0.8 s
frenado := v^2/(2*7 m/s^2)
total := reaccion + frenado
mostrar "Necesita {total}"
si total < obstaculo
  devolver "Para a tiempo"
si no
  devolver "Choca"`,
    prueba: { v: '25 m/s', obstaculo: '50 m' },
  },
  {
    titulo: 'El café que se enfría',
    d: 'Cuántos minutos tarda un café a 80 grados en bajar a 40 en una sala a 20.',
    nivel: 2,
    nombre: 'cafe',
    codigo: `T := 80
minutos := 0
mientras T > 40
  T := T - 0.05*(T - 20)
  minutos := minutos + 1
mostrar "A los {minutos} minutos está a {T} grados"
devolver minutos`,
  },
  {
    titulo: 'Tiro con rozamiento del aire',
    d: 'Sigue una pelota a pasos cortos: la velocidad cambia con el aire, y nadie sabe la fórmula de su alcance.',
    nivel: 3,
    nombre: 'tiroConAire',
    params: ['k = 0.01'],
    codigo: `dt := 0.01
x := 0
y := 0
vx := 20
vy := 20
repetir
  v := sqrt(vx^2 + vy^2)
  vx := vx - k*v*vx*dt
  vy := vy - (9.81 + k*v*vy)*dt
  x := x + vx*dt
  y := y + vy*dt
hasta que y < 0
devolver x`,
  },
];
