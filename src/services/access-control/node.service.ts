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

  /** What a reader says takes the place of the modal that shows it the code. */
  async connectToSocketAndAddListeners(codeModal: HTMLIonModalElement): Promise<Socket> {
    const socket = await this.connectToAccessControlSocket();
    socket.on('open_reader_success', () => void this.openReaderSuccessModal(codeModal));
    socket.on('open_reader_rejected', (code: number) => void this.openReaderErrorModal(codeModal, code));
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

  async openReaderSuccessModal(codeModal: HTMLIonModalElement): Promise<void> {
    const { ReaderSuccessModal } = await import('@app/pages/bookings/access-control/reader-success.modal');
    const modal = await this.replace(codeModal, ReaderSuccessModal, 'you_can_enter');
    if (modal) setTimeout(() => void modal.dismiss(), SUCCESS_DURATION);
  }

  async openReaderErrorModal(codeModal: HTMLIonModalElement, error: number): Promise<void> {
    const { ReaderErrorModal } = await import('@app/pages/bookings/access-control/reader-error.modal');
    await this.replace(codeModal, ReaderErrorModal, 'oops', { error });
  }

  /** A code that is no longer on the screen has had its verdict, or its member has gone on. */
  private async replace(
    codeModal: HTMLIonModalElement,
    component: Type<unknown>,
    titleKey: string,
    componentProps = {},
  ): Promise<HTMLIonModalElement | null> {
    if (!(await codeModal.dismiss())) return null;
    const modal = await this.modalController.create({ component, componentProps, backdropDismiss: false, titleKey });
    await modal.present();
    return modal;
  }
}
