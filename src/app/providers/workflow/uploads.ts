import { Injectable, inject } from '@angular/core';
import { StoredAccount } from '../../auth/stored-account';
import { Query } from '../../auth/transport';
import { Files } from '../../device/files';
import { InspectAttachment } from '../../models/flow';
import { ServerReply } from '../../models/server-reply';
import { AppState } from '../../state';
import { ServerClient } from '../server-client';
import { ZudeProvider } from '../zude/zude-provider';
import { WorkflowProvider } from './workflow-provider';

const API_USER_IMG_UPDATA = '/api/v1/system/uploadHeadSculpture';
const API_UPLOAD_FLOW_FILE = '/api/v1/workflow/form/uploadFlowFile';
const API_UPLOAD_SERVICE_REPORT = '/api/v1/ticket/uploadServiceReport';

/** Chosen in a browser, or the device address of a picture. */
type Source = File | string;

interface Upload {
  query?: Query;
  /** Sent beside the file. */
  fields?: Record<string, string>;
}

export interface UploadReply extends ServerReply {
  /** The server's name of a new avatar. */
  filename?: string;
  inspectAttachment?: InspectAttachment;
}

/** Sends files to the servers. Replies resolve whatever their `result`. */
@Injectable({ providedIn: 'root' })
export class Uploads {
  private readonly erp = inject(WorkflowProvider);
  private readonly zude = inject(ZudeProvider);
  private readonly files = inject(Files);
  private readonly account = inject(StoredAccount);

  updateUserImg(file: Source) {
    return this.send<UploadReply>(this.erp, API_USER_IMG_UPDATA, file);
  }

  /** The keys name the business record that gets the attachment. */
  uploadFile(file: Source, keys: Query) {
    return this.send<UploadReply>(this.erp, API_UPLOAD_FLOW_FILE, file, { query: keys });
  }

  uploadServiceReport(file: Source, tktid: string, updatename: string, update_from: string) {
    const fields = { tktid, updatename, update_from };
    return this.send<ServerReply>(this.zude, API_UPLOAD_SERVICE_REPORT, file, { fields });
  }

  private async send<Reply>(
    server: ServerClient,
    path: string,
    file: Source,
    { query, fields = {} }: Upload = {},
  ) {
    const { signIn } = this.account;
    if (!server.hosted && !(await this.account.textOf(signIn, AppState.KEY_SESSION_TOKEN))) {
      throw new Error('token 不存在');
    }
    const body = new FormData();
    if (typeof file === 'string') body.append('file', await this.files.read(file), 'image.jpg');
    else body.append('file', await copyOf(file), file.name);
    for (const [name, value] of Object.entries(fields)) body.append(name, value);
    return server.postCommonUrlInfo<Reply>(path, body, query);
  }
}

/** In bytes: a copy of a long video would take more memory than a phone has. */
const LARGEST_COPY = 50_000_000;

/** On Android, a file may count as changed by the time it is sent, which then fails. A copy in memory never does. */
async function copyOf(file: File) {
  if (file.size > LARGEST_COPY) return file;
  try {
    return new Blob([await file.arrayBuffer()], { type: file.type });
  } catch {
    throw new Error('文件无法读取，请先保存到手机后重试');
  }
}
