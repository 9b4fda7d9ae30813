/** PCM16, with the channels interleaved. */
export interface Recording {
  readonly samples: Int16Array;
  readonly sampleRate: number;
  readonly channels: number;
}
