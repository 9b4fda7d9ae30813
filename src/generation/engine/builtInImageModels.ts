import { type PlainMessageKey, text } from "../../l10n/texts";
import { builtInPicture } from "./builtInPictures";
import { ratioConfig } from "./ImageAspectRadio";
import type { ImageModel, ImageModelArgs, ImageStyle } from "./ImageModel";

const styles: readonly (readonly [type: string, picture: string, name: PlainMessageKey])[] = [
  ["", "auto", "styleAuto"],
  ["japanese_anime", "anime", "styleJapaneseAnime"],
  ["realistic", "realistic", "styleRealistic"],
  ["cyberpunk", "cyberpunk", "styleCyberpunk"],
  ["fantasy_art", "imaginary", "styleFantasyArt"],
  ["3d_anime", "3d_animate", "style3dAnime"],
  ["3d_modeling", "3d", "style3dModeling"],
  ["pixel_art", "pixel_art", "stylePixelArt"],
  ["comic", "cartoon", "styleComic"],
  ["oil_painting", "oil_paint", "styleOilPainting"],
  ["watercolor_painting", "water_paint", "styleWatercolor"],
  ["colored_pencil_drawing", "colored_pencil", "styleColoredPencil"],
  ["movie_style", "cinematic", "styleCinematic"],
];

type Row = readonly [
  model: string,
  name: string,
  icon: string,
  description: PlainMessageKey,
  isStar?: boolean,
  isNew?: boolean,
];

const models: readonly Row[] = [
  ["sdxl", "Stable Diffusion XL 1.0", "SDXL", "imageModelNatural"],
  ["sd3", "Stable Diffusion 3.0", "SD3", "imageModelLanguage", true],
  ["sd3_5", "Stable Diffusion 3.5", "SD3", "imageModelDiverse", true, true],
  ["flux_schnell", "Flux Schnell 1.0", "Flux", "imageModelFast", true],
  ["flux_dev", "Flux Dev 1.0", "Flux", "imageModelCharacters", true],
  ["flux_pro", "Flux Pro 1.0", "Flux", "imageModelArtistic", true],
  ["dalle3", "DALL-E 3", "DALLE3", "imageModelDetails", true],
  ["playground2_5", "Playground V2.5", "Playground", "imageModelAbstract", true, true],
  ["ideogram2", "Ideogram V2", "Ideogram", "imageModelTypography", true, true],
];

/** What the pages offer until the service has told what it has, in the app's language. */
export function builtInImageModels(): readonly ImageModel[] {
  const options = styles.map(
    ([styleType, picture, name]): ImageStyle => ({
      styleType,
      styleName: text(name),
      styleThumb: builtInPicture(`imageStyles/${picture}.jpg`),
    }),
  );
  const args: ImageModelArgs = {
    aspectRatioConfig: ratioConfig({ options: ["16:9", "1:1", "9:16"], value: "16:9" }),
    styleConfig: { options, value: options[0]! },
    countConfig: { options: [1, 2, 3, 4], value: 1 },
    supportReferenceImage: false,
  };
  return models.map(([model, name, icon, description, isStar = false, isNew = false]) => ({
    model,
    name,
    description: text(description),
    iconUrl: builtInPicture(`models/${icon}.svg`),
    isNew,
    isStar,
    argsOption: { options: [args], value: args },
  }));
}
