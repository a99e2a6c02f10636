// Gains that no box of the sample world gives at once.
#include "features/summons/door.h"
#include "protocol/deltas.h"
#include "tests/drive/driver.h"

// Wren and Maren, between a common character and fodder.
SET_UP(mixed_characters) {
    Summoning::RevealCharacters({.char_added = {{.char_no = 39}, {.char_no = 1}, {.char_no = 19}, {.char_no = 901}}});
}

SET_UP(rare_artifact) {
    Summoning::RevealArtifacts({.item_added = {{.item_id = "ARTI_WPN:3"}}});
}
