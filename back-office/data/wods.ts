/** A workout of the day, as a trainer plans it. */
export interface Wod {
  id: number;
  name: string;
  instructions: string;
  warmUp: string;
  strength: string;
  benchmarks: { id: number; name: string; format: 'time' | 'reps'; description: string }[];
  coolDown: string;
}

export const createWods = (): Wod[] => [
  {
    id: 701,
    name: 'Fuerza y remo',
    instructions: 'Elige un peso con el que llegues bien a la última serie.',
    warmUp: '<p>Cinco minutos de remo suave y movilidad de cadera.</p>',
    strength: '<p>5 × 5 sentadillas traseras, con dos minutos de descanso.</p>',
    benchmarks: [
      { id: 711, name: 'Remo 500 m', format: 'time', description: '<p>Una sola serie, a tope.</p>' },
      { id: 712, name: 'Balanceos con pesa', format: 'reps', description: '<p>Tantos como puedas en cuatro minutos.</p>' },
    ],
    coolDown: '<p>Estiramientos de espalda y piernas.</p>',
  },
];
