/*
 * Lays a step's cards face down, turns them up, and moves their row in and out. CrusadeCards
 * decides order, timing and marks, while a CrusadeCard shows what it is told: Deal prepares the
 * cards for a choice and CoTurn reveals them after it. The waits are worked out from the tweens'
 * durations, so a changed animation keeps its timing.
 */
#include "features/crusade/crusade_cards.h"

#include "base/log.h"
#include "platform/tween/node_tween.h"
#include "state/modes/crusade.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(CrusadeCard);
REGISTER_COMPONENT(CrusadeCards);

using enum CrusadeCard::Mark;

namespace {

constexpr UiText BOX{2089};
constexpr UiText SPECIAL_BOX{3123};

constexpr float AFTER_RISE = 0.3f;
constexpr float AFTER_TURN = 0.2f;

}  // namespace

CrusadeCardKind KindAt(const protos::CrusadeState::Step& step, int index) {
    // Negative indexes and those past the end give Hidden: with three cards, 0 to 2 are real,
    // while -1 and 3 are Hidden.
    return index >= 0 && index < std::ssize(step.cards) ? step.cards[index] : CrusadeCardKind::Hidden;
}

void CrusadeCard::LayFaceDown(Mark mark) const {
    // Both tweens go back to their start, so that a card turned up in an earlier step lies on its
    // face again.
    m_back->StopAtStart();
    m_front->StopAtStart();
    SetShown(m_front, false);
    SetShown(m_back_chosen, mark == CHOSEN);
    SetShown(m_back_cover, mark == PASSED_OVER);
}

void CrusadeCard::TurnUp(CrusadeCardKind kind, Mark mark) const {
    const Ref<Node> shown = GetCardGroup(kind);
    // One pass shows the wanted face and hides the others. A kind without a face gives null, which
    // hides them all.
    for (const Ref<Node> face : {m_fiend, m_user, m_box, m_heal, m_eye, m_mana, m_clear}) SetShown(face, face == shown);
    const bool is_special = kind == CrusadeCardKind::LootSpecialBox;
    // Set for every kind, so that a card that once showed a special box goes back to the plain
    // colour and name.
    m_box_picture->SetColor(is_special ? ColorPreset::special_box_color : ColorPreset::white);
    SetText(m_box_name, is_special ? SPECIAL_BOX : BOX);
    SetShown(m_front_chosen, mark == CHOSEN);
    SetShown(m_front_cover, mark == PASSED_OVER);
    SetShown(m_front, true);
    m_back->Replay();
    m_front->Replay();
}

float CrusadeCard::TurnSeconds() const {
    // With a front tween of 0.2 seconds this is 0.4, and CoTurn waits 0.6 with its own pause.
    return 2 * m_front->duration;
}

Ref<Node> CrusadeCard::GetCardGroup(CrusadeCardKind kind) const {
    using enum CrusadeCardKind;
    switch (kind) {
        case EncounterFiend: return m_fiend;
        case EncounterUser: return m_user;
        // Three kinds share the box. TurnUp sets the special one apart by name and colour; the
        // watch box looks like the normal one.
        case LootNormalBox:
        case LootSpecialBox:
        case LootWatchNormalBox: return m_box;
        case Heal: return m_heal;
        case LootWatchPoint: return m_eye;
        case Mana: return m_mana;
        case Clear: return m_clear;
        default: Log::Error("[{0}]의 그룹이 없습니다.", kind); return nullptr;
    }
}

void CrusadeCards::Deal(const protos::CrusadeState::Step& step) const {
    for (int i = 0; i < std::ssize(m_cards); ++i) {
        // With card 1 selected, it is CHOSEN while 0 and 2 are PASSED_OVER and lose their buttons.
        // With none selected all are NONE and keep them.
        const auto mark = step.selected_card == Crusade::NONE_CHOSEN ? NONE
                          : i == step.selected_card                  ? CHOSEN
                                                                     : PASSED_OVER;
        m_cards[i]->LayFaceDown(mark);
        SetShown(m_buttons[i], mark != PASSED_OVER);
    }
    Slide(true);
}

// At the journey's end all three are alike, and none counts as chosen.
Routine CrusadeCards::CoTurn(protos::CrusadeState::Step step) const {
    // The routine owns its copy of the step, so a change to the crusade during the waits can't
    // alter the cards halfway.
    const CrusadeCardKind kind = KindAt(step, step.selected_card);
    const bool has_choice = kind != CrusadeCardKind::Clear && kind != CrusadeCardKind::Hidden;
    const float turn_seconds = m_cards.front()->TurnSeconds() + AFTER_TURN;
    Slide(true);
    co_await Wait::Seconds(SlideSeconds() + AFTER_RISE);
    // A choice implies an index within the step's cards, but the row on the screen may be shorter,
    // hence the second check.
    if (has_choice && step.selected_card < std::ssize(m_cards)) {
        m_cards[step.selected_card]->TurnUp(kind, CHOSEN);
        co_await Wait::Seconds(turn_seconds);
    }
    for (int i = 0; i < std::ssize(m_cards); ++i) {
        // With card 2 chosen, 0 and 1 are turned here as passed over. Without a choice all are
        // turned together and unmarked.
        if (!has_choice || i != step.selected_card)
            m_cards[i]->TurnUp(KindAt(step, i), has_choice ? PASSED_OVER : NONE);
    }
    co_await Wait::Seconds(turn_seconds);
    Slide(false);
    co_await Wait::Seconds(SlideSeconds());
    // Slide shows the widget on the way in but doesn't hide it on the way out, so that is done
    // here once the row has sunk.
    SetShown(this, false);
}

void CrusadeCards::Slide(bool in) const {
    if (in) SetShown(this, true);
    m_row->Replay(in);
}

float CrusadeCards::SlideSeconds() const {
    return m_row->duration;
}
