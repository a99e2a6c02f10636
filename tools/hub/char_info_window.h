// A look into one character of the running battle.
#pragma once

#include <optional>

#include "tools/common/stat_text.h"

// A strip with a button for each character, and for the chosen one a window of its stats and statuses. In a stage's
// battle its skills are described too. The window closes when its character leaves.
class CharInfoWindow {
public:
    void Show(int inst_id) { m_n_selected_char_inst_id = inst_id; }
    void Hide() { m_n_selected_char_inst_id.reset(); }

    void DrawCharacterButtons();
    // Raises a Refusal, and closes, for an enemy that its stage doesn't have.
    void Draw(int skill_font_size);

    StatList stats = StatList::TOTALS;

private:
    void DrawStats(const BattleEngine::BeChar& bchar, float top);
    void DrawSkills(const BattleEngine::BeChar& bchar, int stage_id, int font_size);

    std::optional<int> m_n_selected_char_inst_id;
    bool m_b_show_char_stat = false;
    bool m_b_show_char_alteredstatus = false;
};
