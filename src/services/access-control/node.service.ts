import { inject, Service, type Type } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { environment } from '@app/environments/environment';
import { ModalController } from '@app/core/overlays/modal-controller';
import type { Socket } from 'socket.io-client';

const PORT = '37214';
const CHANNEL = '/usersMobile';
const SUCCESS_DURATION = 3000;

/** Listens, while the member holds a code up to one of the centre's readers, for what the reader says. */
@Service()
export class NodeService {
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalController = inject(ModalController);

  async connectToSocketAndAddListeners(): Promise<Socket> {
    const socket = await this.connectToAccessControlSocket();
    socket.on('open_reader_success', () => void this.openReaderSuccessModal());
    socket.on('open_reader_rejected', (code: number) => void this.openReaderErrorModal(code));
    return socket;
  }

  /** Answers when the connection stands or has failed; a failed one leaves the code on the screen without a word. */
  async connectToAccessControlSocket(): Promise<Socket> {
    const { io } = await import('socket.io-client');
    const address = new URL(CHANNEL, environment.baseUrl);
    address.port = PORT;
    const token = this.localStorageService.getParsedStorageData<string>(StorageKey.SOCKET_TOKEN) ?? '';
    const socket = io(address.href, { autoConnect: false, reconnection: false, query: { token } });
    return new Promise((resolve) => {
      socket.on('connect', () => {
        socket.emit('register_user', { id_user: this.loggedSessionService.getMyIds().idUser });
        resolve(socket);
      });
      socket.on('connect_error', () => resolve(socket));
      socket.on('disconnect', () => resolve(socket));
      socket.connect();
    });
  }

  disconnectFromSocket(socket: Socket | null): void {
    if (socket?.connected) socket.disconnect();
  }

  async openReaderSuccessModal(): Promise<void> {
    const { ReaderSuccessModal } = await import('@app/pages/bookings/access-control/reader-success.modal');
    const modal = await this.replaceTopModal(ReaderSuccessModal, 'you_can_enter');
    setTimeout(() => void modal.dismiss(), SUCCESS_DURATION);
  }

  async openReaderErrorModal(error: number): Promise<void> {
    const { ReaderErrorModal } = await import('@app/pages/bookings/access-control/reader-error.modal');
    await this.replaceTopModal(ReaderErrorModal, 'oops', { error });
  }

  /** The modal on top shows the code that the reader has just judged. */
  private async replaceTopModal(component: Type<unknown>, titleKey: string, componentProps = {}): Promise<HTMLIonModalElement> {
    await (await this.modalController.getTop())?.dismiss();
    const modal = await this.modalController.create({ component, componentProps, backdropDismiss: false, titleKey });
    await modal.present();
    return modal;
  }
}
