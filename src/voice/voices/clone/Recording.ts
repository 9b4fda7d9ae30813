/** PCM16, with the samples of several channels in turn. */
export interface Recording {
  readonly samples: Int16Array;
  readonly sampleRate: number;
  readonly channels: number;
}
