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

/** The build reads the settings too, where there is no page. */
const page = (globalThis as { location?: Location }).location;

/** The development server that served this page. The installed app, itself at "localhost", looks for it on port 8080. */
const here = page && page.host !== 'localhost' ? page.origin : 'http://localhost:8080';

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
  companyName: '紫云瓦科技（上海）有限公司',

  /** Of the labels on the sign-in pages: "zh" or "en". */
  language: 'zh',

  /** The ERP's tenant. */
  clientId: 1000000,

  /** Whom 1.5-line engineers ask when nobody in the company knows on: a user of the ticket server. */
  externalSupport: { name: '原厂技术支持', userId: 1035 },

  /** The group's companies that own spare parts, by the numbers 1 and 2. */
  partCompanies: ['紫云瓦科技（上海）有限公司', '紫云瓦技术服务有限公司'],

  /** Business partners of the ERP: the numbers of one carrier's parcels may begin with "SF", another one gives none. */
  carriers: { express: 20001702, withoutNumber: 20006469, other: '其他物流' },

  /** Every browser signs in as this one device. */
  browserDeviceId: '4805430466',

  /** Release date and build number of the screen content. */
  version: '20220906_77',

  /**
   * An installed app takes new screen content only when this key signed it
   * (base64 of an SPKI public key, P-256). Without a key it takes none.
   */
  contentPublicKey: '',
};

/**
 * The mini-apps of the host app Divoriv. Their ids are the last folder of their addresses. The host signs the requests
 * to one of the servers, in place of a sign-in.
 */
export const MINI_APPS = {
  rodeze: { environment: 'Divoriv', firstPage: 'WorkflowListPage', signs: 'erp' },
  direrid: { environment: 'Divoriv_ZUDE', firstPage: 'ZudeTicketPage', signs: 'zude' },
} as const;

/** What the installed app is made from. Screen content reads `weChat` alone. */
export const PHONE_APP = {
  name: 'ZivarOVU',
  version: '1.0.0',
  identifiers: { android: 'com.zivarovu.phone', ios: 'com.zivarovu.phone' },

  /** Level of what the app itself offers its screen content, and its build number: rises with every published app. */
  nativeInterface: 10011,
  /** The lowest level that can run this screen content. */
  minNativeInterface: 1,

  /** For another icon, replace src/assets/imgs/logo/icon.svg, a square. These are the colours around it. */
  iconColour: '#2f62c8',
  splashColour: '#ffffff',

  /** As registered with WeChat's open platform. The link leads from WeChat back into the iPhone app. */
  weChat: { appId: 'wx0000000000000000', universalLink: 'https://erp.zivarovu.example/app/' },

  /** What an iPhone says when it asks for the permission. */
  permissions: {
    NSCameraUsageDescription: '用于拍摄头像和上传的附件',
    NSPhotoLibraryUsageDescription: '用于从相册选择头像和上传的附件',
    NSPhotoLibraryAddUsageDescription: '用于把拍摄的照片存入相册',
    NSMicrophoneUsageDescription: '用于录制上传的视频',
    // Nobody asks for it, but Apple wants a text: the push service's library could.
    NSLocationWhenInUseUsageDescription: '用于按位置推送消息',
  },
};
