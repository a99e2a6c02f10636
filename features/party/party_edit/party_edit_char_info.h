// The party editor's card of one character.
#pragma once

#include <optional>
#include <vector>

#include "features/common/skill_text.h"
#include "state/characters/char_info.h"
#include "ui/widgets/folding_widget.h"

class AreaGrid;
class BattleTypes;
class PartyDraft;
class SkillBlock;
class ThumbBasicWdgt;
class Toggle;

// Name, battle types, speed and power, the active skill with its area, and on request the main stats. The enemies of a
// stage and a raid's boss keep their power to themselves.
class PartyEditCharInfo : public FoldingWidget {
public:
    COMPONENT(PartyEditCharInfo, FoldingWidget);

    // False, and logged, for an enemy that the stage doesn't know.
    bool UpdateView(const PartyDraft& draft, const CharRef& character);
    // Forgets the character and closes the stats.
    void Reset();

    bool IsUnfolded() const override;
    void Fold() const override;

private:
    void ShowProfile(const GameData::JoCharAllyMasterRow& row, bool is_enemy);
    SkillLevel ShowOwned();
    std::optional<SkillLevel> ShowStageEnemy(const GameData::JoCharAllyMasterRow& row, int stage_id);
    void ShowStats();

    HANDLER(OnToggle_tgb_left_add)(bool on) { SetShown(m_stats, on); }
    HANDLER(OnClick_btn_right_add)();

    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_char");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<BattleTypes> NODE(m_battle_types, "grp_battle_types");
    Ref<Label> NODE(m_speed, "lbl_combat_speed");
    Ref<Label> NODE(m_power, "lbl_combat_power");
    Ref<Label> NODE(m_area_name, "lbl_attack_area");
    Ref<AreaGrid> NODE(m_area, "grp_attack_area");
    Ref<SkillBlock> NODE(m_skill_block, "grp_skill");
    Ref<Toggle> NODE(m_stats_toggle, "tgb_left_add");
    Ref<Node> NODE(m_stats, "grp_left_add");
    // AP, HP, DP, critical rate and critical damage.
    std::vector<Ref<Label>> NODE(m_stat_names, "grp_stat_*/lbl_name");
    std::vector<Ref<Label>> NODE(m_stat_values, "grp_stat_*/lbl_value");

    CharRef m_character;
    bool m_is_raid_boss = false;
    // Its skills are those of a stage or a season, not its own.
    bool m_is_scripted = false;
};
