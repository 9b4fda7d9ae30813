export { ValueStream } from "../platform/ValueStream";
