import { type Certificate, env } from '../../core/environment';

/** The register's certificate, where the deployment has one. */
export function registerCertificate(): Certificate | undefined {
  const certificate = env.certificate?.web;
  return certificate?.number ? certificate : undefined;
}
