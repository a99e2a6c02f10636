/*
 * Tracks the owned skins and which character number wears each. Putting one on is recorded twice,
 * in the skin and in each owned character of that number, and ApplySkin keeps the two in step.
 */
#include "state/characters/wardrobe.h"

#include <algorithm>
#include <tuple>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using Own::Skin;

bool Wardrobe::Owns(int skin_id) const {
    return std::ranges::count(m_l_own_skin, skin_id, &Skin::m_n_skin_id) > 0;
}

int Wardrobe::WornBy(int char_no) const {
    const auto skin = std::ranges::find(m_l_own_skin, char_no, &Skin::m_n_char_db_id);
    // A free skin has 0 as its wearer, so a search for 0 would find one; hence the check of
    // char_no.
    return char_no == 0 || skin == m_l_own_skin.end() ? 0 : skin->m_n_skin_id;
}

void Wardrobe::SortSkin(std::vector<GameData::CharSkin>& skins) const {
    std::ranges::stable_sort(skins, {}, [this](const GameData::CharSkin& skin) {
        // False sorts before true, and the minus turns the ids round: owned 7, owned 5, then 9
        // that isn't owned.
        return std::tuple(skin.type, !Owns(skin.skin_id), -skin.skin_id);
    });
}

bool Wardrobe::Add(int skin_id) {
    const GameData::JoCharSkinRow* row = Tables().GetSkinData(skin_id);
    // A skin that is already owned isn't listed twice, but still gives true.
    if (row && !Owns(skin_id)) m_l_own_skin.push_back({.m_n_skin_id = skin_id, .m_skin_type = row->skin_type});
    return row != nullptr;
}

void Wardrobe::ApplySkin(int char_no, int skin_id, bool b_take_off) {
    for (Skin& worn : m_l_own_skin) {
        if (!b_take_off && worn.m_n_char_db_id == char_no) worn.m_n_char_db_id = 0;
    }
    const auto skin = std::ranges::find(m_l_own_skin, skin_id, &Skin::m_n_skin_id);
    if (skin == m_l_own_skin.end()) return Log::Error("Can't Find Own Skin, Skin Id : {0}", skin_id);
    skin->m_n_char_db_id = b_take_off ? 0 : char_no;
    for (const CharRef& character : Player().roster.GetOwnCharInfoAll(char_no)) {
        character->m_n_applied_skin_id = b_take_off ? 0 : skin_id;
    }
}
