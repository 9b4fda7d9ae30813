/** What the local service announces as new, when it isn't started by a test. */
export const announcementFor = (appOrigin: string) => ({
  version: 1,
  title: "Notifications are here",
  subtitle: 'Write "notify me in 20 s", close the app, and wait.',
  image: `${appOrigin}/assets/img/banner/250.svg`,
  button_title: "How we handle data",
  button_url: `${appOrigin}/privacy`,
});
