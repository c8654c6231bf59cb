import { createServer } from 'node:http';
import { Server } from 'socket.io';
import { isAppOrigin } from './pages/page.ts';
import { hasRunOut, readToken } from './tokens.ts';

const CHANNEL = '/usersMobile';

/** What a reader at the door says of a member's code: it opens, or why it doesn't. */
export type ReaderAnswer = 'open' | number;

export interface Readers {
  /** Tells every phone on which this member shows the code. Gives how many there are. */
  say: (memberId: number, answer: ReaderAnswer) => number;
  close: () => Promise<void>;
}

/** The centre's readers, as a phone hears them while its member holds a code up to one. */
export function startReaders(port: number, host: string): Readers {
  const server = new Server(createServer().listen(port, host), {
    cors: { origin: (origin, accept) => accept(null, !origin || isAppOrigin(origin)) },
  });
  const phones = server.of(CHANNEL);
  phones.use((socket, next) => {
    const claims = readToken(String(socket.handshake.query['token'] ?? ''), 'socket');
    if (!claims || hasRunOut(claims)) return next(new Error('refused'));
    socket.data = { memberId: claims.sub };
    next();
  });
  phones.on('connection', (socket) => {
    // A phone hears only what concerns the member whose token it has, whoever it asks for.
    socket.on('register_user', () => void socket.join(String(socket.data.memberId)));
  });
  return {
    say: (memberId, answer) => {
      const room = phones.to(String(memberId));
      if (answer === 'open') room.emit('open_reader_success');
      else room.emit('open_reader_rejected', answer);
      return phones.adapter.rooms.get(String(memberId))?.size ?? 0;
    },
    close: () => server.close(),
  };
}
