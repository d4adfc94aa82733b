import {BACKEND_URL} from './backendUrl';
import {ownPicture} from './ownPicture';

const PATH = '/storage/v1/object/public/avatars/1/avatar.jpg?v=2';

test.each([
  ['https://watching.example/a.jpg', null],
  ['//watching.example/a.jpg', null],
  [`https://watching.example${PATH}`, BACKEND_URL + PATH],
  ['data:image/jpeg;base64,AAAA', 'data:image/jpeg;base64,AAAA'],
  [null, null],
])('%s is loaded from %s', (address, from) => expect(ownPicture(address)).toBe(from));
