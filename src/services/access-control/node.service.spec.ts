import { TestBed } from '@angular/core/testing';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { provideCore, settle, signIn, until } from '@app/testing/core';
import { ModalController } from '@app/core/overlays/modal-controller';
import { io } from 'socket.io-client';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { NodeService } from './node.service';

vi.mock('socket.io-client', () => ({ io: vi.fn() }));

describe('the connection to the readers', () => {
  const listeners = new Map<string, (code?: number) => void>();
  const socket = {
    connected: true,
    connect: vi.fn(),
    disconnect: vi.fn(),
    emit: vi.fn(),
    on: (event: string, listener: () => void) => listeners.set(event, listener),
  };
  const dismissed: string[] = [];
  const modal = (name: string) => ({ present: async () => undefined, dismiss: async () => dismissed.push(name) }) as never;

  beforeEach(() => {
    vi.clearAllMocks();
    dismissed.length = 0;
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
    TestBed.inject(LocalStorageService).setStringifyStorageData(StorageKey.SOCKET_TOKEN, 'reader-token');
    vi.mocked(io).mockReturnValue(socket as never);
  });

  it('names the member and shows what a reader says in place of the code', async () => {
    const connecting = TestBed.inject(NodeService).connectToSocketAndAddListeners(modal('code'));
    await settle();
    const [address, options] = vi.mocked(io).mock.calls[0];
    expect(address).toBe('http://localhost:37214/usersMobile');
    expect(options).toMatchObject({ reconnection: false, query: { token: 'reader-token' } });
    listeners.get('connect')!();
    await connecting;
    expect(socket.emit.mock.calls).toEqual([['register_user', { id_user: 3 }]]);

    const modalController = TestBed.inject(ModalController);
    const create = vi.spyOn(modalController, 'create').mockResolvedValue(modal('verdict'));
    listeners.get('open_reader_rejected')!(-23);
    await until(() => expect(create).toHaveBeenCalledTimes(1));
    expect(create.mock.calls[0][0]).toMatchObject({ backdropDismiss: false, componentProps: { error: -23 } });
    expect(dismissed).toEqual(['code']);
  });

  it('answers also when it fails', async () => {
    const connecting = TestBed.inject(NodeService).connectToSocketAndAddListeners(modal('code'));
    await settle();
    listeners.get('connect_error')!();
    expect(await connecting).toBe(socket);
    expect(socket.emit).not.toHaveBeenCalled();
  });
});
