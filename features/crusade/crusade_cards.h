// The three cards of a crusade's step.
#pragma once

#include <functional>
#include <vector>

#include "protocol/crusade.h"
#include "ui/assistant_widget.h"

class Button;
class Label;
class PositionTween;
class ScaleTween;
class Sprite;

using CrusadeCardKind = protos::CrusadeState::Card;

// A card that the step lacks is Hidden.
CrusadeCardKind KindAt(const protos::CrusadeState::Step& step, int index);

// One card, with a back and a face for each kind.
class CrusadeCard : public AssistantWidget {
public:
    COMPONENT(CrusadeCard, AssistantWidget);

    // How it stands to the step's choice.
    enum class Mark { NONE, CHOSEN, PASSED_OVER };

    // One that was passed over can't be tapped.
    void LayFaceDown(Mark mark) const;
    void TurnUp(CrusadeCardKind kind, Mark mark) const;
    float TurnSeconds() const;

private:
    Ref<Node> GetCardGroup(CrusadeCardKind kind) const;

    Ref<ScaleTween> NODE(m_back, "grp_back");
    Ref<ScaleTween> NODE(m_front, "grp_front");
    Ref<Node> NODE(m_back_chosen, "grp_back/spr_selected");
    Ref<Node> NODE(m_back_cover, "grp_back/spr_cover");
    Ref<Node> NODE(m_front_chosen, "grp_front/spr_selected");
    Ref<Node> NODE(m_front_cover, "grp_front/spr_cover");
    Ref<Node> NODE(m_fiend, "grp_fiend");
    Ref<Node> NODE(m_user, "grp_fiend_user");
    Ref<Node> NODE(m_box, "grp_box");
    Ref<Node> NODE(m_heal, "grp_heal");
    Ref<Node> NODE(m_eye, "grp_eye");
    Ref<Node> NODE(m_mana, "grp_mana");
    Ref<Node> NODE(m_clear, "grp_clear");
    Ref<Sprite> NODE(m_box_picture, "grp_box/spr_box");
    Ref<Label> NODE(m_box_name, "grp_box/lbl_box");
};

// The row of cards, which rises from below the screen and sinks again.
class CrusadeCards : public AssistantWidget {
public:
    COMPONENT(CrusadeCards, AssistantWidget);

    // Brings them up face down. Of a step with a turned card, only that one can be tapped.
    void Deal(const protos::CrusadeState::Step& step) const;
    // Brings them up, turns the chosen one and then the others, and takes them away.
    Routine CoTurn(protos::CrusadeState::Step step) const;
    void Slide(bool in) const;
    float SlideSeconds() const;

    std::function<void(int index)> on_chosen;

private:
    HANDLER(OnClick_btn_card_)(int index) { on_chosen(index); }

    Ref<PositionTween> NODE(m_row, "grp_row");
    std::vector<Ref<CrusadeCard>> NODE(m_cards, "grp_card_*");
    std::vector<Ref<Node>> NODE(m_buttons, "btn_card_*");
};
