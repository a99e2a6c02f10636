// The party after a battle.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "battle/screens/fight/engine_names.h"
#include "protocol/deltas.h"
#include "ui/assistant_widget.h"

class Label;
class ProgressBar;

// What each member has gained. A mode without experience has no list.
using ExpList = std::optional<std::span<const protos::CharacterExpUpVerbose>>;

// One member: its share of the damage and, where there is any, its experience.
class ResultMember : public AssistantWidget {
public:
    COMPONENT(ResultMember, AssistantWidget);

    void UpdateView(const BeChar& member, int64_t party_damage, ExpList gains);
    // Moves the bar on to what has been gained.
    void PlayExpMotion();
    bool GainsLevel() const { return m_level_after != m_level; }

private:
    void ShowFace(const BCharOpenParam& record) const;
    void ShowExp(const BeChar& member, std::span<const protos::CharacterExpUpVerbose> gains);
    void ShowLevel(int level) const;

    Ref<Sprite> NODE(m_face, "spr_thumb");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<Sprite> NODE(m_stars, "spr_star");
    Ref<Node> NODE(m_level_up, "spr_levelup");
    Ref<ProgressBar> NODE(m_damage, "prg_contribute");
    Ref<Label> NODE(m_damage_share, "lbl_contribute_figure");
    Ref<Node> NODE(m_exp_group, "grp_exp");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<Label> NODE(m_level_word, "lbl_lv_text");
    Ref<Label> NODE(m_level_bar, "lbl_lv");
    Ref<Label> NODE(m_own_level, "lbl_own");
    Ref<Label> NODE(m_level_limit, "lbl_max");

    int m_level = 0;
    int m_level_after = 0;
    int m_max_level = 0;
    // Where the bar ends.
    float m_share_after = 0;
};

// The members, the one who has dealt the most first.
class ResultParty : public AssistantWidget {
public:
    COMPONENT(ResultParty, AssistantWidget);

    void UpdateView(ExpList gains) const;
    void PlayExpMotion() const;
    bool HasLevelUp() const;

private:
    Ref<Label> NODE(m_exp, "lbl_exp");
    std::vector<Ref<ResultMember>> NODE(m_members, "grp_char_*");
};
