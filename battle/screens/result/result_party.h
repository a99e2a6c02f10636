// The party after a battle.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "battle/view/on_show.h"
#include "protocol/deltas.h"
#include "ui/assistant_widget.h"

class Label;
class MemberExp;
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

private:
    void ShowFace(const BCharOpenParam& record) const;
    void ShowExp(const BeChar& member, std::span<const protos::CharacterExpUpVerbose> gains);

    Ref<Sprite> NODE(m_face, "spr_thumb");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<Sprite> NODE(m_stars, "spr_star");
    Ref<Node> NODE(m_level_up, "spr_levelup");
    Ref<ProgressBar> NODE(m_damage, "prg_contribute");
    Ref<Label> NODE(m_damage_share, "lbl_contribute_figure");
    Ref<MemberExp> NODE(m_exp, "grp_exp");
};

// The members, the one who has dealt the most first.
class ResultParty : public AssistantWidget {
public:
    COMPONENT(ResultParty, AssistantWidget);

    void UpdateView(ExpList gains) const;
    void PlayExpMotion() const;

private:
    Ref<Label> NODE(m_exp, "lbl_exp");
    std::vector<Ref<ResultMember>> NODE(m_members, "grp_char_*");
};
