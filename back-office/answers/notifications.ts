import { open, signedIn, type Route } from '../api.ts';
import { WholeReply } from '../reply.ts';

export const routes: Route[] = [
  // The one reply that carries its number beside the data.
  signedIn(
    'POST',
    'notifications/getNumberOfUserUnreadNotification.php',
    (call) => new WholeReply({ number_of_notifications: call.sender.unreadNotifications }),
  ),

  // No push service stands behind this one: devices are taken note of and never written to.
  signedIn('POST', 'push/registerDevice.php', (call) => {
    call.world.devices.set(call.text('id_device'), call.sender.id);
  }),
  open('POST', 'push/unregisterDevice.php', (call) => {
    call.world.devices.delete(call.text('id_device'));
  }),
];
