/*
 * Copies the characters that the open draft offers, sorts the copy and shows it as rows that can
 * be pressed or dragged out. Open has to come first, since sorting and drawing both read the draft
 * that it stores, and Close empties the rows before it lets that draft go. A row reports presses
 * and pulls with its character, and the list passes them on to its own listeners; a pull also
 * opens a gap, which stays until CloseGap. Drawing asks the draft afresh who is fallen, barred or
 * placed, so a change in the parties needs Redraw and no new sort.
 */
#include "features/party/party_edit/party_edit_char_list.h"

#include "battle/view/battle_mode.h"
#include "features/common/char_orders.h"
#include "features/party/party_edit/party_draft.h"
#include "platform/controls/event_trigger.h"
#include "platform/controls/scroll_view.h"
#include "platform/controls/slider.h"
#include "platform/input/input.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiCharWdgt);
REGISTER_COMPONENT(PartyEditCharList);

namespace {

constexpr float SLIDE_SECONDS = 0.3f;

// The option is an index into this table, so the entries must stand in the order of the
// drop-down's options: option 4, for example, puts tankers first. The direction matters for the
// first three alone. An option above 10 makes at() throw.
CharOrder OrderOf(SortChoice choice) {
    using enum GameData::CharBattleType;
    using GameData::ClassType;
    using namespace CharOrders;
    const std::array by_option{ByPower(choice.ascending),
                               ByRarity(choice.ascending),
                               ByStar(choice.ascending),
                               ClassFirst(ClassType::DEALER),
                               ClassFirst(ClassType::TANKER),
                               ClassFirst(ClassType::SUPPORTER),
                               BattleTypeFirst(NONE),
                               BattleTypeFirst(JUMP_ATTACK),
                               BattleTypeFirst(BACK_ATTACK),
                               BattleTypeFirst(JUMP_ATTACK_DEFENCE),
                               BattleTypeFirst(BACK_ATTACK_DEFENCE)};
    return by_option.at(choice.option);
}

void Slide(Widget& content, float x, Ease ease) {
    // Two slides on one node would both write its x, so one that still opens the gap has to end
    // before the one that closes it begins.
    Tweens::KillOn(&content.GetNode());
    Tweens::MoveLocal(&content.GetNode(), Axis::X, x, SLIDE_SECONDS).SetEase(ease);
}

}  // namespace

void SiCharWdgt::Init() {
    EventTrigger& finger = *m_touch_area->Get<EventTrigger>();
    // The character is read when the press comes, so a row that is filled anew needs no new
    // handler.
    finger.on_press.Add(this, [this] { on_press.Run(m_character); });
    finger.on_drag_start.Add(this, &SiCharWdgt::OnDragStart);
}

void SiCharWdgt::UpdateView(const PartyDraft& draft, CharRef character) {
    m_character = std::move(character);
    const bool is_fallen = draft.IsFallen(*m_character), is_barred = draft.IsBarred(*m_character);
    const bool is_member = draft.IsMember(m_character);
    // Kept for OnDragStart, which has no draft to ask.
    m_can_be_pulled = !is_fallen && !is_barred && !is_member;

    m_thumb->UpdateViewForChar(*m_character);
    SetShown(m_health_group, draft.mode.carries_wounds);
    m_health->SetValue(m_character->m_f_crusade_hp_perc);
    SetShown(m_fallen, is_fallen);
    SetShown(m_barred, is_barred);
    SetShown(m_in_party, is_member || draft.IsEnemy(m_character));
    // A character in neither party gets the enemy's color too, which doesn't show because the mark
    // around it is hidden.
    for (Sprite* mark : {m_edge, m_check}) mark->SetColor(is_member ? m_own_color : m_enemy_color);
}

void SiCharWdgt::RePlaySelectTween() const {
    PlayTween(m_pulse, true);
}

// A drag that goes more sideways scrolls the list, if there is more of it to see.
void SiCharWdgt::OnDragStart() {
    const Vec2 movement = Input::CurrentTouch().total_movement;
    // A movement of (30, -12) scrolls a list that is longer than its view. (12, 30) pulls the
    // character out, and so does (30, -12) when there is nothing to scroll. Equal parts count as a
    // pull.
    const bool scrolls =
        std::abs(movement.x) > std::abs(movement.y) && GetNode().GetAbove<ScrollView>()->ShouldMoveHorizontally();
    if (m_can_be_pulled && !scrolls) on_pull.Run(m_character);
}

void PartyEditCharList::Init() {
    m_list->Initialize<SiCharWdgt>(
        [this](SiCharWdgt& row, int index) { row.UpdateView(*m_draft, m_l_filtered_char_info.at(index)); },
        [this](SiCharWdgt& row) {
            row.on_press.Add(this, [this](const CharRef& character) { on_pressed.Run(character); });
            row.on_pull.Add(this, [this, &row](const CharRef& character) { Pull(row, character); });
        });
    // A choice by hand also presses the first row, so that the card follows the new order. Open
    // sorts without a press and leaves that to its caller.
    m_sorting->on_chosen.Add(this, [this](SortChoice choice) {
        Sort(choice);
        PressFirst();
    });
}

void PartyEditCharList::Open(std::shared_ptr<const PartyDraft> draft) {
    m_draft = std::move(draft);
    m_l_filtered_char_info = m_draft->Offered();
    // The drop-down and the sort get the same default choice, so what it shows agrees with the
    // order of the rows.
    m_sorting->Show({});
    Sort({});
    CloseGap();
}

void PartyEditCharList::Close() {
    m_l_filtered_char_info.clear();
    m_list->Refresh(0);
    m_sorting->FlipDirections();
    m_draft.reset();
}

// The fallen come last, whatever the order.
void PartyEditCharList::Sort(SortChoice choice) {
    const auto is_fallen = [this](const CharRef& one) { return m_draft->IsFallen(*one); };
    // The fallen are taken out before the sort and then appended from the draft's own list, in the
    // draft's order. As they are removed first, sorting again doesn't double them.
    std::erase_if(m_l_filtered_char_info, is_fallen);
    SortChars(m_l_filtered_char_info, OrderOf(choice));
    std::ranges::copy_if(m_draft->Offered(), std::back_inserter(m_l_filtered_char_info), is_fallen);
    m_list->Refresh(m_l_filtered_char_info.size(), true);
}

void PartyEditCharList::PressFirst() const {
    if (!m_l_filtered_char_info.empty()) on_pressed.Run(m_l_filtered_char_info.front());
}

void PartyEditCharList::Redraw() {
    m_list->Redraw();
    for (const SiCharWdgt* row : m_list->ShownRows<SiCharWdgt>()) row->RePlaySelectTween();
}

void PartyEditCharList::Pull(SiCharWdgt& row, const CharRef& character) {
    // The content turns transparent while the row stays active and in place. If rows stand at 0,
    // 100 and 200 with an item size of 100, pulling the one at 100 slides the content of the one
    // at 200 to -100, over the empty place.
    row.Content().SetAlpha(0);
    for (const SiCharWdgt* other : m_list->ShownRows<SiCharWdgt>()) {
        if (other->GetNode().LocalPosition().x <= row.GetNode().LocalPosition().x) continue;
        Slide(other->Content(), -m_list->item_size, Ease::BackIn);
    }
    on_pulled.Run(character, row.GetNode());
}

void PartyEditCharList::CloseGap() const {
    // Takes the rows below the list's node rather than the shown ones, so that one out of view
    // isn't left faded or shifted. Without a gap it changes nothing to be seen.
    for (const SiCharWdgt* row : m_list->GetNode().GetAllBelow<SiCharWdgt>()) {
        row->Content().SetAlpha(1);
        Slide(row->Content(), 0, Ease::SineOut);
    }
}
