/*
 * Shows the settings of the chosen model as rows of chips, sliders and fields. Each row takes its
 * value from the view model's `config` and its range or options mostly from `config.args`, and is
 * left out if the model lacks that option. A change goes to `page.choose`, which merges it into
 * the user's wishes and fits a new `config`, so one choice can alter other rows. The numeric
 * settings are passed on as strings, the form in which the view model keeps its parameters.
 */
import { type ReactNode, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { asciiDigits } from "../../foundation/values/asciiDigits";
import { RatioGlyph } from "../../generation/create/RatioGlyph";
import type { OptionConfig, RangeSliderConfig } from "../../generation/engine/options";
import { snapToRange } from "../../generation/engine/options";
import { durationChoices } from "../../generation/engine/VideoModel";
import { useTexts } from "../../l10n/useTexts";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { Slider } from "../../ui/controls/Slider";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { TextField } from "../../ui/controls/TextField";
import { Icon } from "../../ui/theme/Icon";
import { useWindowSize } from "../../ui/viewport";
import { CameraControlRow } from "./CameraControlRow";
import { creativeRatioText } from "./creativeRatioText";
import type { VideoGenerationViewModel } from "./VideoGenerationViewModel";
import styles from "./VideoOptionPanel.module.css";

/** The slider for the amount of motion is the same for every model. */
const motionSteps: RangeSliderConfig = { min: 0, max: 255, interval: 1, value: 45 };

/** A row for each option of the chosen model. */
export function VideoOptionPanel({ page }: { page: VideoGenerationViewModel }) {
  const text = useTexts();
  const config = useNotifier(page, ({ config }) => config);
  // There is no config until a model is known. The hooks stand above this return because React
  // needs them to run in the same order on each render.
  if (!config) return null;
  // The slider for the creative ratio and the seed field need a number, so an unset value counts
  // as 0. `mode`, `duration` and `motion` may stay undefined.
  const { model, args, mode, duration, creativeRatio = 0, motion, seed = 0, cameraControl } = config;
  const { creativeRatioConfig, motionConfig, seedConfig } = args;
  // The durations depend on the mode and on whether there is a last picture, so changing either
  // can change this row.
  const durations = durationChoices(model, args, mode, config.lastFrameImageAttachment);
  // Keyed by the option's own value, so another mode would need its text here.
  const modeTexts = { std: text("modeHighPerformance"), pro: text("modeHighQuality") };
  // The user's value comes first, then the model's default, then 0. A motion of 0 is kept, since
  // `??` passes over only null and undefined.
  const shownMotion = motion ?? motionConfig?.value ?? 0;
  return (
    <div className={styles.panel}>
      <Choices
        title={text("generateMode")}
        config={args.modeConfig}
        columns={3}
        chosen={mode}
        onChoose={(mode) => page.choose({ mode })}
      >
        {(option) => (
          <>
            <Icon name={option === "pro" ? "v5/line/star" : "v5/line/lightling"} size={24} className={styles.faint} />
            {modeTexts[option]}
          </>
        )}
      </Choices>
      <Choices
        title={text("resolution")}
        config={args.resolutionConfig}
        columns={4}
        chosen={config.resolution}
        onChoose={(quality) => page.choose({ quality })}
      />
      <Choices
        title={text("generateDuration")}
        config={durations}
        columns={4}
        chosen={duration}
        onChoose={(seconds) => page.choose({ duration: String(seconds) })}
      >
        {(seconds) => `${seconds}s`}
      </Choices>
      {creativeRatioConfig && (
        <Amount
          title={text("creativityRatio")}
          shown={creativeRatioText(creativeRatio, creativeRatioConfig)}
          value={creativeRatio}
          range={creativeRatioConfig}
          onChange={(value) => page.choose({ cfgScale: String(value) })}
        />
      )}
      {motionConfig && (
        <Amount
          title={text("motionAmplitude")}
          shown={String(snapToRange(shownMotion, motionSteps))}
          value={shownMotion}
          range={motionSteps}
          onChange={(value) => page.choose({ motionBucketId: String(value) })}
        />
      )}
      {seedConfig && (
        <div className={styles.row}>
          <h3 className={styles.title}>{text("seed")}</h3>
          <SeedField seed={seed} most={seedConfig.max} onChange={(seed) => page.choose({ seed })} />
          <p className={styles.hint}>{text("seedExplanation")}</p>
        </div>
      )}
      <Choices
        title={text("aspectRatio")}
        config={args.aspectRatioConfig}
        columns={3}
        chosen={config.aspectRatio}
        nameOf={({ name }) => name}
        onChoose={({ name }) => page.choose({ aspectRatio: name })}
      >
        {({ name, aspectRatio }) => (
          <span className={styles.ratio}>
            <span className={styles.faint}>
              <RatioGlyph aspectRatio={aspectRatio} />
            </span>
            {name}
          </span>
        )}
      </Choices>
      {args.cameraControlConfig && cameraControl && (
        <div className={styles.row}>
          <h3 className={styles.title}>{text("cameraMotionStyle")}</h3>
          <CameraControlRow
            options={args.cameraControlConfig.options}
            type={cameraControl}
            range={config.cameraControlRange ?? 0}
            onChange={(type, range) => page.choose({ cameraControl: { type, range } })}
          />
        </div>
      )}
      {args.supportNegativePrompt && (
        // biome-ignore lint/a11y/noLabelWithoutControl: the text field stands inside it
        <label className={styles.row}>
          <span className={styles.title}>{text("undesiredContent")}</span>
          <GrowingTextField
            value={config.negativePrompt ?? ""}
            onChange={(negativePrompt) => page.choose({ negativePrompt })}
            placeholder={text("undesiredContentHint")}
            minLines={6}
            maxLines={6}
          />
        </label>
      )}
    </div>
  );
}

/**
 * `T` can be a string, a number or an object. For objects, `nameOf` is needed, as the default
 * `String` would give them all the same text and so the same key.
 */
interface ChoicesProps<T> {
  title: string;
  /** Without a config there is no row. */
  config: OptionConfig<T> | undefined;
  /** How many options stand side by side on a phone. Where there is more room, it's twice as many. */
  columns: number;
  /**
   * If undefined, no chip is checked.
   */
  chosen: T | undefined;
  /** Returns a text that tells the option from the others. */
  nameOf?: (option: T) => string;
  /**
   * Also called when the chosen option is tapped again.
   */
  onChoose: (option: T) => void;
  /**
   * Draws the inside of a chip. By default it is the option as text, which is enough for the
   * resolutions.
   */
  children?: (option: T) => ReactNode;
}

/**
 * Options are compared by `nameOf`, not by identity, so a chosen object that is merely equal in
 * name is still marked.
 */
function Choices<T>({ title, config, columns, chosen, nameOf = String, onChoose, children = String }: ChoicesProps<T>) {
  const { width } = useWindowSize();
  // Comes after `useWindowSize`, so that the hook also runs when the model lacks this option.
  if (!config) return null;
  // Never more columns than options, so that the chips fill the row. With `columns` 4 and six
  // options, a compact window gets 4 columns and a wider one min(6, 8) = 6.
  const count = Math.min(config.options.length, width === "compact" ? columns : 2 * columns);
  return (
    <div className={styles.row}>
      <h3 className={styles.title}>{title}</h3>
      <div
        className={styles.chips}
        style={{ gridTemplateColumns: `repeat(${count}, 1fr)` }}
        role="radiogroup"
        aria-label={title}
      >
        {config.options.map((option) => (
          <TapOpacity
            key={nameOf(option)}
            role="radio"
            aria-checked={chosen !== undefined && nameOf(option) === nameOf(chosen)}
            className={styles.chip}
            onTap={() => onChoose(option)}
          >
            {children(option)}
          </TapOpacity>
        ))}
      </div>
    </div>
  );
}

interface AmountProps {
  title: string;
  /** The value as a text. */
  shown: string;
  value: number;
  range: RangeSliderConfig;
  onChange: (value: number) => void;
}

/**
 * Only `min` and `max` reach the slider, not the interval. The caller rounds to the interval when
 * it makes `shown`, so the text can differ slightly from `value`.
 */
function Amount({ title, shown, value, range: { min, max }, onChange }: AmountProps) {
  return (
    <div className={styles.row}>
      <div className={styles.line}>
        <h3 className={styles.title}>{title}</h3>
        <span className={styles.amount}>{shown}</span>
      </div>
      <Slider value={value} min={min} max={max} ariaLabel={title} onChange={onChange} />
    </div>
  );
}

interface SeedFieldProps {
  seed: number;
  most: number;
  /**
   * Gets ASCII digits only, and "0" in place of an empty text.
   */
  onChange: (seed: string) => void;
}

/** Takes whole numbers up to `most`. An empty field means 0. */
function SeedField({ seed, most, onChange }: SeedFieldProps) {
  const text = useTexts();
  // An empty field and a typed 0 both mean seed 0, so the seed alone can't tell them apart. This
  // flag does, and it counts only while the seed is 0: a seed set elsewhere shows up even if the
  // field was empty.
  const [isEmpty, setEmpty] = useState(seed === 0);
  return (
    <TextField
      value={isEmpty && seed === 0 ? "" : String(seed)}
      inputMode="numeric"
      aria-label={text("seed")}
      onChange={(entered) => {
        // Digits of other scripts have to become ASCII first, because `\d` and `Number` know only
        // those.
        const typed = asciiDigits(entered);
        // Refused input changes nothing, so the field keeps its former text. If `most` is 500,
        // typing 1 after 50 gives 501 and the field stays at 50. An empty text passes, as
        // `Number("")` is 0.
        if (!/^\d*$/.test(typed) || Number(typed) > most) return;
        setEmpty(typed === "");
        // The seed is stored as 0, while the flag set above keeps the field blank.
        onChange(typed || "0");
      }}
    />
  );
}
