// The blocks in which a character is told at a glance. The styles of char_summary.style bring them.
#pragma once

#include <array>
#include <vector>

#include "data/enums.h"
#include "ui/assistant_widget.h"

class AreaGrid;
class Label;
class SkillBlock;
class Sprite;
struct CharInfo;

// Its battle types with their names, which a hold explains.
class BattleTypes : public AssistantWidget {
public:
    COMPONENT(BattleTypes, AssistantWidget);

    void UpdateView(int char_no);

private:
    HANDLER(OnHoldPress_hdb_types)();
    HANDLER(OnHoldRelease_hdb_types)();

    std::vector<Ref<Sprite>> NODE(m_signs, "spr_battle_type_*");
    std::vector<Ref<Label>> NODE(m_names, "spr_battle_type_*/lbl_name");
    Ref<Node> NODE(m_touch_area, "hdb_types");
    Ref<Node> NODE(m_no_type, "lbl_type_noti");

    std::array<GameData::CharBattleType, 2> m_types{};
};

// Its power and speed, the awakenings of itself and its artifacts, and its battle types.
class CharFacts : public AssistantWidget {
public:
    COMPONENT(CharFacts, AssistantWidget);

    void UpdateView(const CharInfo& character);

private:
    Ref<Label> NODE(m_power, "spr_combat_power/lbl_amount");
    Ref<Label> NODE(m_speed, "spr_combat_speed/lbl_amount");
    Ref<Label> NODE(m_awaken, "spr_awaken_char/lbl_amount");
    Ref<Label> NODE(m_weapon_awaken, "spr_awaken_wpn/lbl_amount");
    Ref<Label> NODE(m_armor_awaken, "spr_awaken_arm/lbl_amount");
    Ref<BattleTypes> NODE(m_battle_types, "grp_battle_types");
};

// Its skills, and the area of the active one.
class UpdateMainSkillPreview : public AssistantWidget {
public:
    COMPONENT(UpdateMainSkillPreview, AssistantWidget);

    void UpdateView(const CharInfo& character);

private:
    std::vector<Ref<SkillBlock>> NODE(m_blocks, "grp_skill_*");
    Ref<AreaGrid> NODE(m_area, "grp_area");
};

// One artifact: its picture, its name, and a light for each piece in it.
class ArtifactBox : public AssistantWidget {
public:
    COMPONENT(ArtifactBox, AssistantWidget);

    void UpdateView(const CharInfo& character, GameData::ArtifactType type);

private:
    Color FIELD(m_match_color);
    Color FIELD(m_mismatch_color);

    Ref<Sprite> NODE(m_picture, "spr_arti");
    Ref<Label> NODE(m_name, "lbl_arti_name");
    Ref<Node> NODE(m_none, "lbl_special");
    std::vector<Ref<Sprite>> NODE(m_pieces, "grp_awaken_*/spr_light");
};
