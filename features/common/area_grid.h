// The small picture of a skill's area. The style :area_grid brings it.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "platform/math/color.h"
#include "ui/assistant_widget.h"

struct CharInfo;
namespace GameData {
struct JoCharAllyMasterRow;
}

// An area, and how it is seen.
struct AreaPicture {
    int aoe_id = 0;
    // It lies on the caster's own side.
    bool is_for_allies = false;
    GameData::TargetOrder order = GameData::TargetOrder::FIRST;
    // The caster stands on the right, so the picture is mirrored.
    bool is_enemy = false;
};

// The area of a character's active skill that screens show: by its table row at an awakening, and by its record, whose
// areas a stage may have replaced.
AreaPicture AreaOf(const GameData::JoCharAllyMasterRow& row, int awaken);
AreaPicture AreaOf(const CharInfo& character);
// An area of a raid's boss.
inline AreaPicture BossArea(int aoe_id) {
    return {.aoe_id = aoe_id, .is_enemy = true};
}
// Its caption: an area of attack or of support, whatever the character's class.
std::string GetCharSkillAreaType(const AreaPicture& area);

// Three by three cells or five by five, with an arrow on the main target that tells from where it is reached.
class AreaGrid : public AssistantWidget {
public:
    COMPONENT(AreaGrid, AssistantWidget);

    // An unknown area shows nothing.
    void UpdateView(const AreaPicture& picture);

private:
    Color FIELD(m_ally_color);
    Color FIELD(m_enemy_color);
    Color FIELD(m_idle_color);

    Ref<Node> NODE(m_small, "grp_area_33");
    Ref<Node> NODE(m_large, "grp_area_55");
    // Column by column, from the bottom left.
    std::vector<Ref<Sprite>> NODE(m_small_cells, "grp_area_33/spr_*");
    std::vector<Ref<Sprite>> NODE(m_large_cells, "grp_area_55/spr_*");
    Ref<Sprite> NODE(m_small_arrow, "grp_area_33/spr_target");
    Ref<Sprite> NODE(m_large_arrow, "grp_area_55/spr_target");
};
