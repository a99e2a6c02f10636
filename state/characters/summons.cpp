/*
 * Stores the summon lists by kind, takes over the state of preview summons, and answers what the
 * screens ask: chances, reveals and red dots. The red dots are stored results, so the matching
 * update must run again after a list or a count of used pulls changes.
 */
#include "state/characters/summons.h"

#include <algorithm>

#include "base/text.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using GameData::GachaType;
using GameData::Rarity;

namespace {

// The previews of the two tutorials, and the fixed one.
constexpr int PREVIEWS_WITHOUT_RED_DOT[] = {1, 2, 4};

}  // namespace

// The values go by position, so they must follow the order in which the fields are declared.
void Summons::GachaPreviewInfo::SetValueFromServer(const protos::GachaPreviewInfo& info) {
    *this = {m_n_id, info.roll_count, info.roll_max, info.collect_count, info.preview};
}

// The fields that aren't named here fall back to their defaults, which clears the used rolls, the
// collect count and the shown roll.
void Summons::GachaPreviewInfo::RefreshPreview() {
    *this = {.m_n_id = m_n_id, .m_n_roll_max = m_n_roll_max};
}

Summons::Probability Summons::GetProb(const protos::GachaProbability& line) {
    const GameData::JoItemInfoRow* item = line.rcode.empty() ? nullptr : Tables().GetItemInfoRow(line.rcode);
    // A count of 3 in a total of 200 gives 1.5. A total of 0 gives 0 instead of a division by
    // zero.
    return {
        .m_rarity = ParseEnum<Rarity>(Text::Upper(line.rarity)).value_or(Rarity::NONE),
        .m_locale_id = item ? item->locale_id : 0,
        .m_rcode = line.rcode,
        .m_f_percentage = line.total == 0 ? 0 : static_cast<float>(line.count) * 100 / static_cast<float>(line.total)};
}

bool Summons::NeedCharMotion(const protos::InventoryDelta& gain) {
    return std::ranges::any_of(gain.char_added, [](const protos::InventoryDelta::Summon& added) {
        const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(added.char_no);
        // A number that the table lacks doesn't count, and neither does a character of rarity N.
        return row && row->rarity != Rarity::N && row->char_type == GameData::CharType::NORMAL;
    });
}

bool Summons::NeedArtiMotion(const protos::InventoryDelta& gain) {
    return std::ranges::any_of(gain.item_added, [](const protos::Item& added) {
        const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(added.item_id);
        return row && row->rarity != Rarity::N;
    });
}

void Summons::SetGachaListAndTime(GachaType type, std::vector<GachaInfo> summons, int64_t time) {
    // A type without a name is dropped, since KindOf would otherwise file it under armour.
    if (!NameOf(type).empty()) KindOf(type) = {std::move(summons), time};
}

// The pointer leads into the stored list, so it must not be kept across a call of
// SetGachaListAndTime for the same type.
Summons::GachaInfo* Summons::GetGachaInfo(GachaType type, int id) {
    std::vector<GachaInfo>& summons = GetGachaInfoList(type);
    const auto summon = std::ranges::find(summons, id, &GachaInfo::m_n_id);
    return summon == summons.end() ? nullptr : &*summon;
}

Summons::GachaPreviewInfo* Summons::GetGachaPreviewInfo(int id) {
    const auto preview = std::ranges::find(m_l_gacha_preview_info, id, &GachaPreviewInfo::m_n_id);
    return preview == m_l_gacha_preview_info.end() ? nullptr : &*preview;
}

void Summons::UpdateGachaCharReddot() {
    m_b_gacha_char_reddot = std::ranges::any_of(
        m_characters.summons, [](const GachaInfo& summon) { return summon.m_n_used_free < summon.m_n_max_free; });
}

void Summons::UpdateGachaPreviewReddot() {
    m_b_gacha_preview_reddot = std::ranges::any_of(m_l_gacha_preview_info, [](const GachaPreviewInfo& preview) {
        // An unrolled preview with id 3 lights the dot, while 1, 2 and 4 never do.
        return preview.m_n_roll_used == 0 && std::ranges::count(PREVIEWS_WITHOUT_RED_DOT, preview.m_n_id) == 0;
    });
}

Summons::Kind& Summons::KindOf(GachaType type) {
    if (type == GachaType::CHAR) return m_characters;
    return type == GachaType::ARTI_WPN ? m_weapons : m_armour;
}
