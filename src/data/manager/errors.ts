export class CustomError<Data = unknown> extends Error {
  readonly data: Data;

  constructor(message: string, data: Data) {
    super(message);
    this.data = data;
  }
}

export interface RefusalData {
  /** Absent when no answer came: no connection, or the request was aborted. */
  status?: number;
  displayUserMessage?: boolean;
}

/** Every way in which a request can fail. */
export class RequestError extends CustomError<RefusalData> {
  hasBeenHandled = false;

  constructor(message: string, data: RefusalData = {}) {
    super(message, data);
  }

  handled() {
    this.hasBeenHandled = true;
  }
}
