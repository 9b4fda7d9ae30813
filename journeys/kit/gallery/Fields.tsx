/*
 * Shows the text fields in their one-line, growing, search, card and disabled forms. Each editable
 * field is controlled: what is typed goes through a setter and comes back as the value on the next
 * render.
 */
import { useState } from "react";
import { GrowingTextField } from "../../../src/ui/controls/GrowingTextField";
import { SearchField } from "../../../src/ui/controls/SearchField";
import { SettingFieldCard } from "../../../src/ui/controls/SettingFieldCard";
import { TextField } from "../../../src/ui/controls/TextField";
import { Group, Piece } from "./Piece";

export function Fields() {
  // Shared by the first field and the card, so typing in either one changes both.
  const [name, setName] = useState("");
  const [prompt, setPrompt] = useState("");
  const [query, setQuery] = useState("Sketches of a lighthouse");
  // A copy of the name taken on submit. After submitting "Ada", typing on to "Adam" leaves "Ada"
  // in the output until the next submit.
  const [sent, setSent] = useState("");
  return (
    <Group title="Fields">
      <Piece title="One line">
        <TextField placeholder="Name" value={name} onChange={setName} onSubmit={() => setSent(name)} />
        <output>{sent}</output>
      </Piece>
      <Piece title="Many lines">
        <GrowingTextField
          placeholder="Describe your bot"
          minLines={2}
          maxLines={5}
          value={prompt}
          onChange={setPrompt}
        />
      </Piece>
      <Piece title="Search">
        <SearchField value={query} onChange={setQuery} />
      </Piece>
      <Piece title="In a card">
        <SettingFieldCard
          title="What should Tessor call you?"
          hint="It is used in every new chat."
          placeholder="Name"
          value={name}
          onChange={setName}
        />
      </Piece>
      <Piece title="Off">
        <TextField placeholder="Not now" value="" onChange={setName} disabled />
      </Piece>
    </Group>
  );
}
