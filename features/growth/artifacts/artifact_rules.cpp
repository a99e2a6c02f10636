/*
 * Works out, from the player's data and the game tables, which pieces can go into a character's
 * artifact, what one adds to the armour and what changes and growth cost. PiecesFor filters and
 * orders the list that OwnedPieces gathers, and ArmorGain lays SetBonus on top of the plain gain.
 * Nothing is kept between calls, and a missing table row gives zero or an empty list rather than
 * an error.
 */
#include "features/growth/artifacts/artifact_rules.h"

#include <algorithm>
#include <tuple>

#include "features/common/artifact_views.h"
#include "state/characters/char_stats.h"
#include "state/present.h"
#include "state/remote_save_data.h"

using namespace GameData;

namespace {

// Counts between the steps, such as 2 or 5, bring nothing: the bonus belongs to the piece that
// reaches the step.
std::vector<Delta> SetBonus(const JoCharArtifactArmorStatRow& row, int match_count) {
    switch (match_count) {
        case 1: return row.m_l_delta_match_set_1;
        case 3: return row.m_l_delta_match_set_3;
        case 6: return row.m_l_delta_match_set_6;
        default: return {};
    }
}

// Gives a worn piece the form of a stack of one, so that filtering and sorting read its rarity and
// order just as for a stack in the inventory.
InvenItemInfo StackOfOne(const JoItemInfoRow& row) {
    return {.m_item_info = {row.rcode, 1},
            .m_n_sort_order = row.sort_order,
            .m_n_locale_id = row.locale_id,
            .m_rarity = row.rarity};
}

}  // namespace

std::vector<Piece> OwnedPieces(ArtifactType type) {
    std::vector<Piece> pieces;
    for (const ItemRef& stack : Player().inventory.m_l_inven_items) {
        const ItemInfo& item = stack->m_item_info;
        // An id that doesn't parse as a number becomes 0, the mark for no piece.
        if (item.m_category == PieceCategory(type)) pieces.push_back({Text::Parse<int>(item.m_id).value_or(0), *stack});
    }
    for (const CharRef& wearer : Player().roster.m_l_own_char_info) {
        const std::vector<int>& slots = wearer->GetArtifactByType(type).m_l_slots;
        for (int slot = 0; slot < std::ssize(slots); ++slot) {
            // A slot holding 0 is empty. A piece without an item row is left out too, as its
            // rarity and order would be unknown.
            const auto* row = slots[slot] == 0 ? nullptr : Tables().GetItemInfoRow(PieceCategory(type), slots[slot]);
            if (row) pieces.push_back({slots[slot], StackOfOne(*row), wearer, slot});
        }
    }
    return pieces;
}

std::vector<Piece> PiecesFor(const CharInfo& character, ArtifactType type) {
    std::vector<Piece> pieces = OwnedPieces(type);
    std::erase_if(pieces, [&](const Piece& piece) {
        const bool is_its_own = piece.wearer && piece.wearer->m_n_inst_id == character.m_n_inst_id;
        return is_its_own || piece.stack.m_rarity != character.m_rarity;
    });
    // False sorts before true, so each test in the tuple names what should come later. The table's
    // order settles the rest, and ties stay as they were gathered.
    // EquipPopupArtiPanel::ListedCount relies on the matching pieces standing in front.
    std::ranges::stable_sort(pieces, {}, [&](const Piece& piece) {
        return std::tuple(piece.char_no != character.m_n_db_id, piece.IsWorn(), piece.stack.m_n_sort_order);
    });
    return pieces;
}

int ChangeCost(const CharInfo& character) {
    const JoCharArtifactUnmountRow* row = Tables().GetArtiUnmountRow(character.m_rarity);
    return row ? row->cost : 0;
}

std::vector<Delta> ArmorGain(const CharInfo& character, bool matches, int match_count) {
    const auto* row = Tables().GetArtiArmorStatRow(character.m_class_type, character.m_rarity);
    if (!row) return {};
    if (!matches) return row->m_l_delta_miss_match;
    std::vector<Delta> gains = row->m_l_delta_match;
    AddDeltas(SetBonus(*row, match_count), gains);
    return gains;
}

int ArtifactCap(int star) {
    const JoCharArtifactStarUpRow* row = Tables().GetArtiStarUpRow(star);
    return row ? row->max_lv : 0;
}

int MaterialsForLevels(int level, int wanted) {
    int count = 0;
    while (level < wanted) {
        // A row holds the price of reaching its own level, so the starting level isn't counted:
        // from 3 to 5 the rows 4 and 5 are added.
        if (const auto* row = Tables().GetArtiLvUpRow(++level)) count += row->need_material.m_n_quantity;
    }
    return count;
}

int MaterialsForStar(int wanted) {
    const JoCharArtifactStarUpRow* row = Tables().GetArtiStarUpRow(wanted);
    return row ? row->need_material.m_n_quantity : 0;
}
