/** What the service can make pictures and videos of, and with. */

/** What a model can do. The service's history also has "workflow" among them. */
export const ImageModelCapabilityEnum = {
  imageToVideo: "image_to_video",
  textToImage: "text_to_image",
  textToVideo: "text_to_video",
} as const;

export const ImageGenAspectRatioEnum = {
  k169: "16:9",
  k11: "1:1",
  k34: "3:4",
  k43: "4:3",
  k45: "4:5",
  k52: "5:2",
  k916: "9:16",
} as const;

export const ImageGenSceneTypeEnum = {
  cardsAndInvites: "cards_and_invites",
  logo: "logo",
  mobileWallpaper: "mobile_wallpaper",
  poster: "poster",
  sticker: "sticker",
} as const;

export const PixverseQualityEnum = {
  k360P: "360p",
  k480P: "480p",
  k540P: "540p",
  k580P: "580p",
  k720P: "720p",
} as const;

/** What happens to the thing in a video. */
export const VideoStyleEnum = {
  cakeIfy: "Cake-ify",
  crush: "Crush",
  explode: "Explode",
  inflate: "Inflate",
  melt: "Melt",
  squish: "Squish",
} as const;

/** The recipes that make a picture out of another one. */
export const WorkflowTemplateEnum = {
  fastFaceSwap: "fast_face_swap",
  lineart: "lineart",
  minions: "minions",
  onediff2D3d: "onediff_2d3d",
  onediffOldPhotoRestore: "onediff_old_photo_restore",
  onediffPixel: "onediff_pixel",
  outPaintingImage: "out_painting_image",
  profilePhoto: "profile_photo",
  pvcToy: "pvc_toy",
  realToAnime: "real_to_anime",
  realToManga: "real_to_manga",
  removeWaterMark: "remove_water_mark",
  rickMorty: "rick_morty",
  sdUpscale: "sd_upscale",
  sdUpscaleForCanvas: "sd_upscale_for_canvas",
  sticker: "sticker",
  styleTransfer: "style_transfer",
  upscaleFaceSwap: "upscale_face_swap",
  userFaceRef: "user_face_ref",
  wallpaper: "wallpaper",
} as const;
