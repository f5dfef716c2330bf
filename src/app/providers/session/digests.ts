import { md5 as md5Bytes } from '@noble/hashes/legacy.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

export function md5(text: string) {
  return bytesToHex(md5Bytes(utf8ToBytes(text)));
}

/** One byte a character, as the server hashes its seeds. */
export function sha256_digest(text: string) {
  return bytesToHex(sha256(Uint8Array.from(text, (character) => character.charCodeAt(0))));
}
