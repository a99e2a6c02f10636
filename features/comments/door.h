// What the other rooms may ask of the players' comments.
#pragma once

namespace Comments {

// Each shows the board over the present screen.
void OpenForStage(int stage_id);
void OpenForCharacter(int char_no);

}  // namespace Comments
