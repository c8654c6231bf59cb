import { signedIn, type MemberCall, type Route } from '../api.ts';
import { refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';

function wodReply(call: MemberCall) {
  const wod = find(call.world.wods, call.number('id_wod')) ?? refuseWithStatus(404);
  return {
    id_wod: wod.id,
    name: wod.name,
    instructions: wod.instructions,
    warm_up: wod.warmUp,
    skill_strength_type: 'strength',
    skill_strength: wod.strength,
    benchmarks: wod.benchmarks.map(({ id, name, format, description }) => ({
      id_benchmark: id,
      name,
      result: null,
      result_format: format,
      description_html: description,
    })),
    cash_out: wod.coolDown,
  };
}

export const routes: Route[] = [signedIn('POST', 'wods/getUserWod.php', (call) => ({ wod: wodReply(call) }))];
