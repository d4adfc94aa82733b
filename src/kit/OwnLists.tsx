/** Around what a `Modal` shows. Here the system does by itself what browsers need it for. */
export {Fragment as OwnLists} from 'react';
