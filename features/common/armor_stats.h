// What the pieces in an armour give. The style :armor_stats brings it.
#pragma once

#include <vector>

#include "ui/assistant_widget.h"

struct CharInfo;
namespace GameData {
struct Delta;
}

// Up to three stats with their values. While the armour has no piece, they are grey and tell
// what each matching one gives.
class ArmorStats : public AssistantWidget {
public:
    COMPONENT(ArmorStats, AssistantWidget);

    void UpdateView(const CharInfo& character);
    // Any such stats. What isn't gained yet is grey, and counts for a piece.
    void ShowStats(const std::vector<GameData::Delta>& stats, bool is_gained = true);

private:
    std::vector<Ref<Node>> NODE(m_rows, "grp_stat_*");
    std::vector<Ref<Label>> NODE(m_names, "grp_stat_*/lbl_name");
    std::vector<Ref<Label>> NODE(m_values, "grp_stat_*/lbl_value");
};
