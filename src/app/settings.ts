/** The server set that the build chose: "local", "dev" or "proc" (angular.json, `define`). */
declare const SERVER_SET: string;

export interface ServerBases {
  /** ERP REST server. */
  erp: string;
  /** Legacy ERP web. */
  rizo3: string;
  /** Ticket server. */
  zude: string;
  /** Single-sign-on server. */
  passport: string;
}

/** The development server that served this page. The installed app, itself at "localhost", looks for it on port 8080. */
const here = location.host === 'localhost' ? 'http://localhost:8080' : location.origin;

/** All that a company sets. Addresses never end in "/". */
export const SETTINGS = {
  serverSet: typeof SERVER_SET === 'string' ? SERVER_SET : 'local',

  servers: {
    local: { erp: `${here}/dive4`, rizo3: `${here}/rizo3`, zude: here, passport: here },
    dev: {
      erp: 'http://erp-dev.zivarovu.example:8080/dive4',
      rizo3: 'https://erp-test.zivarovu.example/rizo3',
      zude: 'http://erp-dev.zivarovu.example:9000',
      passport: 'https://passport-test.zivarovu.example',
    },
    proc: {
      erp: 'https://erp.zivarovu.example/dive4',
      rizo3: 'https://erp.zivarovu.example/rizo3',
      zude: 'https://erp.zivarovu.example/zude2',
      passport: 'https://passport.zivarovu.example',
    },
  } as Record<string, ServerBases>,

  /** Ends the privacy policy and the user agreement. */
  companyName: '智域欧信息技术有限公司',

  /** Of the labels on the sign-in pages: "zh" or "en". */
  language: 'zh',

  /** The ERP's tenant. */
  clientId: 1000000,

  /** Every browser signs in as this one device. */
  browserDeviceId: '4805430466',

  /** Release date and build number of the screen content. */
  version: '20220906_77',

  /**
   * Screen content from the update service is installed only when this key signed it
   * (base64 of an SPKI public key, P-256). Without a key none is installed.
   */
  contentPublicKey: '',
};
