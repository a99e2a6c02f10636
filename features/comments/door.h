// What the other rooms may ask of the players' comments.
#pragma once

namespace Comments {

// Each shows the board over the present screen.
void OpenForStage(int stage_id);
void OpenForCharacter(int char_no);
// The raid's own board for its boss. No screen has it: the party editor shows the one that he has as a character.
void OpenForRaid(int boss_id);

}  // namespace Comments
