/*
 * Fills one side of the comparison: the piece's picture and names, its wearer, and what it would
 * bring the given character. UpdateView first settles whether there is a piece to show, then how
 * many matching ones there would be with it, and passes that count to ShowSkill for a weapon or to
 * ArmorGain for armour. ShowCost is separate, and UpdateView leaves the price alone, so the owner
 * of the widget calls both.
 */
#include "features/growth/artifacts/piece_details.h"

#include "features/common/armor_stats.h"
#include "features/common/artifact_views.h"
#include "features/common/skill_text.h"
#include "features/growth/artifacts/artifact_rules.h"
#include "features/growth/wearer_plate.h"
#include "ui/color_preset.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PieceDetails);

using namespace GameData;

namespace {

constexpr UiText FIRST_MATCH{3438};
constexpr UiText THIRD_MATCH{3439};
constexpr UiText SIXTH_MATCH{3440};
constexpr UiText MATCH{3441};
constexpr UiText MISMATCH{3442};

// Names the same steps at which SetBonus in the artifact rules gives something, so the two must
// change together.
UiText MatchText(int match_count) {
    switch (match_count) {
        case 1: return FIRST_MATCH;
        case 3: return THIRD_MATCH;
        case 6: return SIXTH_MATCH;
        default: return MATCH;
    }
}

}  // namespace

void PieceDetails::UpdateView(const Piece& piece, const CharInfo& character, ArtifactType type, int replaced) {
    // Both a char_no of 0 and a piece without an item row lead to the note instead of the
    // contents.
    const auto* row = piece.char_no != 0 ? Tables().GetItemInfoRow(PieceCategory(type), piece.char_no) : nullptr;
    SetShown(m_none, !row);
    SetShown(m_contents, row != nullptr);
    if (!row) return;
    m_picture->UpdateView(type, piece.char_no, character.m_n_db_id);
    SetText(m_name, TextKey{LocaleSheet::ITEM_NAME, row->locale_id});
    SetText(m_owner, TextKey{LocaleSheet::CHAR_ALLY_NAME, piece.char_no});
    SetShown(m_unworn, !piece.IsWorn());
    // A stack has no wearer, so the plate is given a null pointer then.
    m_wearer->UpdateView(piece.wearer.get());

    const bool matches = piece.char_no == character.m_n_db_id;
    // A piece that the character wears is already in its count, and any other is added to it: with
    // two matching ones in place, a new one makes 3 and reaches the third step. The comparison is
    // by address, so the wearer must be the very object passed as the character and not a copy.
    const int match_count = character.GetArtiMatchCount(type) + (piece.wearer.get() == &character ? 0 : 1);
    SetText(m_matching, matches ? MatchText(match_count) : MISMATCH);
    m_matching->SetColor(matches ? ColorPreset::arti_match_orange : ColorPreset::arti_miss_match_white);
    SetShown(m_skill, type == ArtifactType::Weapon);
    SetShown(m_stats, type == ArtifactType::Armor);
    if (type == ArtifactType::Weapon) {
        // A mismatched piece that gets replaced no longer counts, so 2 mismatches become 1. An
        // empty slot or a matching piece there takes nothing off.
        const bool replaces_other = replaced != 0 && replaced != character.m_n_db_id;
        return ShowSkill(character, matches, match_count, character.m_weapon.m_n_non_match_count - replaces_other);
    }
    m_stats->ShowStats(ArmorGain(character, matches, match_count));
}

void PieceDetails::ShowCost(int cost, bool is_shown) {
    SetShown(m_price, is_shown);
    SetText(m_cost, SetNumberAddComma(cost));
    SetCurrenyLabelColor(*m_cost, COST_TYPE::GOLD);
}

// The first matching piece opens the skill, and the third and the sixth may give it a higher form. Then all that it
// will do is told, and otherwise what the piece adds.
void PieceDetails::ShowSkill(const CharInfo& character, bool matches, int match_count, int mismatch_count) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(character.m_n_db_id);
    if (!row) return;
    // The skill is taken as it would be with the piece in place, not as it is now.
    const SkillLevel skill = SkillAt(*row, SkillIndex::AWAKEN, match_count, mismatch_count);
    // A mere material has none.
    if (skill.skill_id == 0) return SetShown(m_skill, false);
    const bool opens = matches && match_count == 1;
    // Reaching the third or sixth piece tells the whole skill only if an upgrade has come by then;
    // otherwise the text below covers just this piece.
    const bool upgrades = matches && skill.upgrades > 0 && (match_count == 3 || match_count == 6);
    SetSpriteAutoDecide(*m_skill_icon, Tables().GetSkillData(skill.skill_id));
    if (opens || upgrades) return SetText(m_skill_text, ShortSkillText(skill));
    // The counts stand for this one piece and not for the totals: 1 and 0 if it matches, 0 and 1
    // if it doesn't.
    SetText(m_skill_text, GetSkillDescription({.skill_id = skill.skill_id,
                                               .reinforcement_count = matches ? 1 : 0,
                                               .mismatch_count = matches ? 0 : 1,
                                               .simple = true,
                                               .is_awaken_skill = true,
                                               .show_type = SKILL_SHOW_TYPE::ONLY_DELTA}));
}
