import { signedIn, type Route } from '../api.ts';
import { LanguageId } from '../data/members.ts';
import { refuseWithStatus } from '../reply.ts';

const isLanguage = (id: number): boolean => Object.values<number>(LanguageId).includes(id);

export const routes: Route[] = [
  signedIn('PUT', 'users/{idUser}/measurement-system', (call) => {
    const system = call.number('weight');
    if (system !== 0 && system !== 1) refuseWithStatus(400);
    call.sender.measurementSystem = system;
  }),

  signedIn('POST', 'users/setLanguage.php', (call) => {
    const language = call.number('id_language');
    if (!isLanguage(language)) refuseWithStatus(400);
    call.sender.language = language;
  }),

  signedIn('POST', 'users/saveUserPrivacySettings.php', (call) => {
    const { privacy } = call.sender;
    for (const name of Object.keys(privacy)) privacy[name] = call.flag(name);
    call.sender.allowsFaceAccess = call.flag('allow_dasgate_access');
  }),

  signedIn('POST', 'users/editCommunicationSettings.php', (call) => {
    // Two of them have other names here than in the member's record.
    const settings = new Map(call.entries('settings'));
    const isOn = (name: string): boolean => settings.get(name) === 'true' || settings.get(name) === '1';
    call.sender.communication = {
      receive_emails: isOn('receive_emails'),
      receive_event_emails: isOn('receive_mail_events'),
      receive_conversation_emails: isOn('receive_conversation_email'),
      receive_newsletters: isOn('receive_newsletters'),
      receive_marketing_promotions: isOn('receive_marketing_promotions'),
    };
  }),
];
