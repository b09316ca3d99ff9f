export class FsaRequestFsaDetails {
  static readonly type = '[FSA] Request FSA Details';
}
