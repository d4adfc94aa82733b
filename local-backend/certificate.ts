import {existsSync, readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {generate} from 'selfsigned';

/** The certificate of the backend in this folder, made at its first start. Whoever calls the backend has to trust it. */
export async function certificateIn(folder: string): Promise<{key: string; cert: string}> {
  const [keyFile, certFile] = [join(folder, 'certificate.key'), join(folder, 'certificate.pem')];
  if (!existsSync(keyFile) || !existsSync(certFile)) {
    const {private: key, cert} = await generate([{name: 'commonName', value: 'localhost'}], {
      keyType: 'ec',
      notAfterDate: new Date(Date.now() + 3650 * 86_400_000),
      extensions: [
        {name: 'basicConstraints', cA: true},
        {
          name: 'subjectAltName',
          altNames: [
            {type: 2, value: 'localhost'},
            {type: 7, ip: '127.0.0.1'},
          ],
        },
      ],
    });
    writeFileSync(keyFile, key, {mode: 0o600});
    writeFileSync(certFile, cert);
  }
  return {key: readFileSync(keyFile, 'utf8'), cert: readFileSync(certFile, 'utf8')};
}
