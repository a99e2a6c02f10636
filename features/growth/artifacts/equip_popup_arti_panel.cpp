/*
 * Lets the player compare the piece in a chosen slot with one from a list, and then put it in,
 * replace it or take it out. UpdateView and every successful Mount go through Refill, which reads
 * the pieces again and leads by ChooseSlot to the drawing of slots, list and picked piece. All of
 * these share m_slot, m_pieces and m_picked, where m_picked is an index into m_pieces and must be
 * set anew whenever that list changes. Both buttons end in Mount, which asks for the gold and
 * sends the request.
 */
#include "features/growth/artifacts/equip_popup_arti_panel.h"

#include "features/common/armor_stats.h"
#include "features/common/artifact_views.h"
#include "features/common/char_limits.h"
#include "features/common/shortage.h"
#include "features/common/skill_block.h"
#include "features/growth/artifacts/piece_details.h"
#include "features/growth/si_thumb_list_wdgt.h"
#include "net/characters/character_requests.h"
#include "story/door.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(EquipPopupArtiPanel);

using namespace GameData;

namespace {

constexpr UiText FUSE{3497};
constexpr UiText TAKE_OFF{3080};
constexpr UiText REALLY_TAKE_OFF{3081};
constexpr UiText REPLACE{3082};
constexpr UiText REALLY_REPLACE{3083};
constexpr UiText SAME_PIECE{3498};
constexpr UiText NO_PIECES{3429};
constexpr UiText NO_MATCHING_PIECES{3481};

}  // namespace

void EquipPopupArtiPanel::Init() {
    // Cells read m_pieces and m_picked at the time they are drawn, so a change to either shows up
    // after a redraw and not before.
    m_list->Initialize<SiThumbListWdgt>([this](SiThumbListWdgt& row, int index) {
        row.UpdateView(index, ListedCount(), [this](ThumbListCell& cell, int entry) {
            cell.ShowPiece(m_pieces[entry], entry == m_picked);
            cell.on_tap = [this, entry] {
                m_picked = entry;
                m_list->Redraw();
                DrawPicked();
            };
        });
    });
}

// It opens on the first empty slot, or on the last of six full ones.
void EquipPopupArtiPanel::UpdateView(CharRef character, ArtifactType type) {
    m_character = std::move(character);
    m_type = type;
    // The toggle's handler would draw the list while m_pieces still holds what was there before,
    // hence the silent reset.
    m_only_matching->SetSilently(false);
    m_slot_order = m_character->ArtifactSlotOrder(m_type);
    const auto empty = std::ranges::find_if(m_slot_order, [this](int slot) { return PieceIn(slot) == 0; });
    // The order must hold at least one slot, or back() has nothing to return.
    m_slot = empty != m_slot_order.end() ? *empty : m_slot_order.back();
    Refill();
}

void EquipPopupArtiPanel::OnEnableProcess() {
    Stories::Teach(TutorialType::ARTI_EQUIP, HardCodingGuideQuest::GQ_ARTI_EQUIP);
}

// The inventory may have changed while something lay on top. The index of the picked piece may
// then have shifted, so the piece itself is looked up in the new list, and the first one is picked
// if it is gone.
void EquipPopupArtiPanel::OnUncovered() {
    // Copied before m_pieces is replaced, since the index means nothing in the new list.
    const Piece picked = m_pieces.empty() ? Piece() : m_pieces.at(m_picked);
    m_pieces = PiecesFor(*m_character, m_type);
    const auto kept = std::ranges::find_if(m_pieces, [&](const Piece& piece) { return piece.Is(picked); });
    m_picked = kept == m_pieces.end() ? 0 : static_cast<int>(kept - m_pieces.begin());
    DrawSlots();
    DrawList(false);
}

// The matching pieces lead the list.
size_t EquipPopupArtiPanel::ListedCount() const {
    if (!m_only_matching->IsOn()) return m_pieces.size();
    // A count is enough because of the order that PiecesFor gives: with 8 pieces of which 3 match,
    // the entries 0 to 2 are the matching ones.
    return std::ranges::count(m_pieces, m_character->m_n_db_id, &Piece::char_no);
}

// Keeps the slot but drops the pick, as the old index may point at another piece after the change.
void EquipPopupArtiPanel::Refill() {
    m_pieces = PiecesFor(*m_character, m_type);
    DrawAbility();
    ChooseSlot(m_slot);
}

// The slot has to be set before the drawing, since the marks and both sides of the comparison read
// it.
void EquipPopupArtiPanel::ChooseSlot(int slot) {
    m_slot = slot;
    m_picked = 0;
    DrawSlots();
    DrawList();
}

void EquipPopupArtiPanel::DrawSlots() {
    for (size_t place = 0; place < std::min(m_slots.size(), m_slot_order.size()); ++place) {
        m_slots[place]->UpdateView(m_type, PieceIn(m_slot_order[place]), m_character->m_n_db_id);
        // Marks and pictures share the index of the place, so there must be a mark for each
        // picture that is drawn.
        SetShown(m_slot_marks[place], m_slot_order[place] == m_slot);
    }
    // Naming the character as the wearer keeps PieceDetails from counting the piece a second time
    // among the matching ones.
    m_worn_side->UpdateView({.char_no = PieceIn(m_slot), .wearer = m_character}, *m_character, m_type);
    m_worn_side->ShowCost(ChangeCost(*m_character), true);
}

void EquipPopupArtiPanel::DrawAbility() {
    const bool is_weapon = m_type == ArtifactType::Weapon;
    // A weapon is described by its skill and armour by its stats, so for armour the skill block
    // gets an empty SkillLevel.
    m_skill->UpdateView(is_weapon ? SkillOf(*m_character, SkillIndex::AWAKEN) : SkillLevel{});
    SetShown(m_stats, !is_weapon);
    if (!is_weapon) m_stats->UpdateView(*m_character);
}

void EquipPopupArtiPanel::DrawList(bool to_first_row) {
    if (ListedCount() == 0) m_picked = 0;
    SetText(m_empty_text, m_only_matching->IsOn() ? NO_MATCHING_PIECES : NO_PIECES);
    // The list is measured in rows of several cells, so the number of pieces is turned into rows
    // first.
    m_list->Refresh(RowsFor(ListedCount(), SiThumbListWdgt::MAX_WDGT_COUNT), to_first_row);
    DrawPicked();
}

void EquipPopupArtiPanel::DrawPicked() {
    // With no pieces at all a default one is drawn, whose char_no of 0 makes PieceDetails show its
    // note.
    const Piece piece = m_pieces.empty() ? Piece() : m_pieces.at(m_picked);
    m_picked_side->UpdateView(piece, *m_character, m_type, PieceIn(m_slot));
    // Gold is due for taking a piece from its wearer or for replacing the one in the slot. A stack
    // going into an empty slot shows no price, in line with Mount.
    m_picked_side->ShowCost(ChangeCost(*m_character), piece.wearer || PieceIn(m_slot) != 0);
    SetText(m_mount_caption, piece.wearer ? TAKE_OFF : FUSE);
}

Routine EquipPopupArtiPanel::OnClick_btn_take_off() {
    co_await Mount(m_character, m_slot, 0);
}

// A piece that another wears is only taken off; a second press fuses it.
Routine EquipPopupArtiPanel::OnClick_btn_mount() {
    if (RefusesArtifact(*m_character, m_type)) co_return;
    const Piece piece = m_pieces.at(m_picked);
    if (piece.wearer) {
        co_await Mount(piece.wearer, piece.slot, 0);
    } else if (piece.char_no == PieceIn(m_slot)) {
        Toast(SAME_PIECE);
    } else {
        co_await Mount(m_character, m_slot, piece.char_no);
    }
}

// The piece 0 empties the slot. Only filling an empty one is free.
Routine EquipPopupArtiPanel::Mount(CharRef wearer, int slot, int piece) {
    // The wearer may be another character than the one on the screen, so its own slot decides
    // whether anything is taken out.
    const bool is_free = wearer->GetArtifactByType(m_type).m_l_slots.at(slot) == 0;
    // The price depends on rarity alone, and PiecesFor lists pieces of this character's rarity, so
    // its price is used for another wearer too.
    const int cost = is_free ? 0 : ChangeCost(*m_character);
    if (!is_free) {
        const UiText title = piece == 0 ? TAKE_OFF : REPLACE;
        const UiText question = piece == 0 ? REALLY_TAKE_OFF : REALLY_REPLACE;
        if (!co_await Dialog::AskToPay(title, question(SetNumberAddComma(cost)), COST_TYPE::GOLD, cost)) co_return;
        // Agreeing to the price isn't enough: without the gold nothing is sent.
        if (!CanPay(COST_TYPE::GOLD, cost)) co_return;
    }
    const std::string rcode = piece == 0 ? "" : Text::Fill("{0}:{1}", PieceCategory(m_type), piece);
    // After a failed request the panel stays as it was, with its slot and pick.
    if (!co_await Busy(ReqArtifactMount(wearer->m_n_inst_id, m_type, slot, cost, rcode))) co_return;
    Refill();
}
