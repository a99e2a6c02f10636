/*
 * Holds the player's characters and applies what the server reports about them. A new character
 * gets its fields, then its equipment, then its stats, and is listed last, because the list is
 * sorted by the battle score that the stats produce. Changes to an owned character go through
 * ApplyCharDelta, which edits the shared record in place. Equipment ties both sides together: the
 * character lists its runes, and each rune names its wearer.
 */
#include "state/characters/roster.h"

#include <algorithm>
#include <tuple>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"

using GameData::ArtifactType;

namespace {

constexpr std::string_view NOT_OWNED =
    "해당 inst id를 가진 캐릭터를 가지고 있지 않습니다. do not have a character with that instance ID";

std::vector<CharRef> Those(const std::vector<CharRef>& characters, auto passes) {
    std::vector<CharRef> found;
    for (const CharRef& character : characters) {
        if (passes(*character)) found.push_back(character);
    }
    return found;
}

// The wire counts the artifacts from 1.
void TakeArtifacts(CharInfo& character, const std::vector<protos::Character::Artifact>& artifacts) {
    // An empty list means no artifacts, so both return to their defaults: level 1, one star and
    // empty slots. An artifact missing from a list that isn't empty stays unchanged.
    if (artifacts.empty()) character.m_weapon = character.m_armor = {};
    for (const protos::Character::Artifact& artifact : artifacts) {
        if (artifact.id == 1 || artifact.id == 2) {
            // Ids 1 and 2 become the enum's values 0 and 1. Any other id is logged and skipped.
            character.GetArtifactByType(ArtifactType{artifact.id - 1})
                .UpdateArtifactInfo(character.m_n_db_id, artifact);
        } else {
            Log::Error("A character has no artifact {0}", artifact.id);
        }
    }
}

// All come off before any goes on, so that a rune may change its socket.
void TakeRunes(CharInfo& character, std::vector<int64_t> rune_ids) {
    for (int64_t id : character.m_l_equip_rune) {
        const RuneRef rune = Player().runes.Find(id);
        // A rune that has since passed to another character keeps its new wearer.
        if (rune && rune->m_n_equip_char_inst_id == character.m_n_inst_id) rune->SetWearer(Own::Rune::NO_WEARER);
    }
    // Fills up with zeros, or cuts, to exactly six sockets: two ids become those two and four
    // empty places.
    rune_ids.resize(CharInfo::RUNE_SLOT_COUNT);
    character.m_l_equip_rune = std::move(rune_ids);
    for (int64_t id : character.m_l_equip_rune) {
        if (const RuneRef rune = Player().runes.Find(id)) rune->SetWearer(character.m_n_inst_id);
    }
}

void List(Roster& roster, const CharRef& character) {
    // The row is there, since both callers have built the character from it. A character outside
    // the album is not listed, though the caller still gets it.
    if (!Tables().GetCharAllyData(character->m_n_db_id)->in_album) return;
    roster.m_l_own_char_info.push_back(character);
    roster.SortOwnCharInfos();
}

}  // namespace

CharRef Roster::Find(int64_t inst_id) const {
    const auto character = std::ranges::find(m_l_own_char_info, inst_id, &CharInfo::m_n_inst_id);
    return character == m_l_own_char_info.end() ? nullptr : *character;
}

CharRef Roster::FindByNumber(int char_no) const {
    // In the order of SortOwnCharInfos, the first hit among several copies is the one that ranks
    // highest.
    const auto character = std::ranges::find(m_l_own_char_info, char_no, &CharInfo::m_n_db_id);
    return character == m_l_own_char_info.end() ? nullptr : *character;
}

std::vector<CharRef> Roster::GetOwnCharInfoAll(int char_no) const {
    return Those(m_l_own_char_info, [&](const CharInfo& one) { return one.m_n_db_id == char_no; });
}

std::vector<CharRef> Roster::GetOwnCharInfoAllWithoutSelf(int char_no, int64_t inst_id, bool b_include_lock) const {
    return Those(m_l_own_char_info, [&](const CharInfo& one) {
        // With b_include_lock false, locked copies are left out as well.
        return one.m_n_db_id == char_no && one.m_n_inst_id != inst_id && (b_include_lock || !one.m_b_lock);
    });
}

std::vector<CharRef> Roster::GetCharInfos(GameData::CharType char_type) const {
    return Those(m_l_own_char_info, [&](const CharInfo& one) { return one.m_char_type == char_type; });
}

bool Roster::UpdateCharGain(int char_no, int amount, bool b_replace) {
    // This must be asked first, because operator[] on the next line creates a missing entry.
    const bool is_first = !FindCharGain(char_no);
    int& gains = m_char_gains[char_no];
    // With 3 on record, an amount of 2 makes 5, or 2 if it replaces.
    gains = b_replace ? amount : WrapAdd(gains, amount);
    return is_first;
}

CharRef Roster::CreateCharInfo(const protos::Character& character) {
    CharRef made = CharInfoFromTable(character.no, character.level);
    if (!made) return nullptr;
    made->m_n_inst_id = character.id;
    // Overrides the star of the table row, which is only the one a character starts from.
    made->m_n_star = character.star;
    made->m_n_awaken = character.awaken;
    made->m_n_exp = character.exp;
    made->m_b_lock = character.locked;
    // Here the artifacts go by their place in the list.
    if (!character.artifacts.empty()) made->m_weapon.UpdateArtifactInfo(character.no, character.artifacts[0]);
    if (character.artifacts.size() > 1) made->m_armor.UpdateArtifactInfo(character.no, character.artifacts[1]);
    // TakeRunes writes the instance id into the runes, so the id must be set by now. The stats
    // after it read the sockets filled here.
    TakeRunes(*made, character.runes);
    SetCharStatData(*made);
    List(*this, made);
    return made;
}

CharRef Roster::CreateCharInfo(int char_no, int64_t inst_id, bool b_lock, int level, int exp) {
    CharRef made = MakeCharInfo(char_no, level, inst_id, exp);
    if (!made) return nullptr;
    made->m_b_lock = b_lock;
    made->m_n_applied_skin_id = Player().skins.WornBy(char_no);
    List(*this, made);
    return made;
}

void Roster::ApplyCharDelta(const protos::Character& character) {
    const CharRef owned = Find(character.id);
    if (!owned) return Log::Error(NOT_OWNED);
    owned->m_n_awaken = character.awaken;
    // Level and star determine the base stats, so these are worked out again only when exp or star
    // has changed.
    if (owned->m_n_exp != character.exp || owned->m_n_star != character.star) {
        owned->m_n_level = character.level;
        owned->m_n_exp = character.exp;
        owned->m_n_star = character.star;
        UpdateCharBaseStatData(*owned);
    }
    TakeArtifacts(*owned, character.artifacts);
    TakeRunes(*owned, character.runes);
    // The added stats depend on the base, the awakening and the equipment, so they come after all
    // of these and are renewed every time.
    UpdateCharAddStatData(*owned);
    if (owned->IsInParty(PartyType::ARENA_DEF)) Player().m_arena.m_b_change_arena_def = true;
}

void Roster::UpdateCharLock(const std::vector<int64_t>& inst_ids, bool b_locked) {
    for (int64_t inst_id : inst_ids) {
        // An unknown id is logged, and the remaining ones are still handled.
        if (const CharRef owned = Find(inst_id)) {
            owned->m_b_lock = b_locked;
        } else {
            Log::Error(NOT_OWNED);
        }
    }
}

void Roster::ApplyRemovedChar(int64_t inst_id) {
    const CharRef owned = Find(inst_id);
    if (!owned) return;
    // The parties let go of the character first, so that none still holds one the roster has
    // dropped.
    Player().parties.Dismiss(*owned);
    std::erase(m_l_own_char_info, owned);
}

void Roster::SortOwnCharInfos() {
    std::ranges::sort(m_l_own_char_info, std::greater(), [](const CharRef& one) {
        // Later fields only break ties: at equal score the higher rarity comes first, then star
        // and level. The instance id settles the rest, so the order doesn't depend on how the list
        // stood before.
        return std::tuple(one->m_n_battle_score, one->m_rarity, one->m_n_star, one->m_n_level, one->m_n_inst_id);
    });
}
