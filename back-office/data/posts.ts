/*
 * Supplies the news posts of two centres, with dates counted from the current day at each call.
 */
import { at } from '../dates.ts';
import { ANCLA, TALVO } from './centers.ts';

export interface Post {
  id: number;
  /**
   * Posts of both centres share one list, so whoever shows them has to pick by this id: 905
   * belongs to ANCLA, the other four to TALVO.
   */
  centerId: number;
  title: string;
  /** The name of a drawing; empty when the post has no picture. */
  image: string;
  date: Date;
  /**
   * Markup, not plain text. The line breaks and indents inside the longer template strings are
   * part of the value.
   */
  html: string;
}

/**
 * The order is not strictly by date: 905, a day old, comes after 904, ten days old. A notice in
 * notifications.ts points to 902 by number and repeats its title, drawing and time, so the two
 * need to change together.
 */
export function createPosts(): Post[] {
  return [
    {
      id: 901,
      centerId: TALVO,
      title: 'Abrimos la piscina a las siete',
      image: 'swimming',
      date: at(0),
      html: `<p>Desde este lunes puedes nadar antes del trabajo: la piscina de <strong>Talvo Mar</strong> abre a las 7:00.</p>
        <p>De lunes a viernes hay dos calles reservadas para nado libre. Las taquillas grandes están junto a la entrada.</p>`,
    },
    {
      id: 902,
      centerId: TALVO,
      title: 'Torneo de pádel por parejas',
      image: 'padel',
      date: at(-2, '12:30'),
      html: `<p>Dieciséis parejas, un sábado y muchas ganas. Los partidos empiezan a las 9:30 y la final se juega a las 18:00.</p>
        <ul><li>Inscripción en recepción hasta el jueves.</li><li>20 € por pareja, con camiseta.</li></ul>`,
    },
    {
      id: 903,
      centerId: TALVO,
      title: 'Tres estiramientos para quien pasa el día sentado',
      image: 'yoga',
      date: at(-6, '10:00'),
      html: `<p>Laura, nuestra profesora de yoga, propone cinco minutos al día:</p>
        <ol><li>Cuello: mira despacio a un lado y al otro.</li><li>Caderas: una rodilla al pecho, treinta segundos.</li>
        <li>Espalda: brazos arriba y estira como al despertar.</li></ol>`,
    },
    {
      id: 904,
      centerId: TALVO,
      title: 'Cambios en el horario del festivo',
      image: '',
      date: at(-10, '09:00'),
      html: '<p>El próximo festivo abrimos de 9:00 a 14:00. Las clases de la tarde se recuperan durante la semana.</p>',
    },
    {
      id: 905,
      centerId: ANCLA,
      title: 'Nuevo remo en la sala grande',
      image: 'rower',
      date: at(-1, '11:00'),
      html: '<p>Ya son seis. Pide a tu coach que te ajuste la técnica en el calentamiento.</p>',
    },
  ];
}
