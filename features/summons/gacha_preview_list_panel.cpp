/*
 * Lists the characters that a preview summon may bring, as rows of thumbnails. UpdateView collects
 * and sorts their ids, and the wrap fills a row by its index through the callback set in Init,
 * which reads m_char_ids.
 */
#include "features/summons/gacha_preview_list_panel.h"

#include <algorithm>

#include "features/growth/door.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiGachaPreviewListWdgt);
REGISTER_COMPONENT(GachaPreviewListPanel);

using GameData::GachaPreviewType;

namespace {

constexpr size_t THUMB_NUMBER = SiGachaPreviewListWdgt::THUMB_NUMBER;

bool MayCome(const GameData::JoCharAllyMasterRow& character, GachaPreviewType type) {
    if (type == GachaPreviewType::NONE) return false;
    // Any type other than NONE and FREE goes by the limit flag.
    return type == GachaPreviewType::FREE ? character.m_b_preview_free_check : character.m_b_preview_limit_check;
}

}  // namespace

void SiGachaPreviewListWdgt::UpdateView(std::span<const int> char_ids) {
    ShowFirst(m_thumbs, static_cast<int>(char_ids.size()));
    // The span runs to the end of the whole list, not of the row, so it is cut at the number of
    // thumbnails. In the last row it may be the shorter one.
    for (size_t i = 0; i < std::min(char_ids.size(), m_thumbs.size()); ++i) {
        m_thumbs[i]->UpdateViewForChar({.char_id = char_ids[i], .shows_detail = false});
        m_thumbs[i]->EnableClickButton([char_id = char_ids[i]] { Growth::ShowCharacter(char_id); });
    }
}

void GachaPreviewListPanel::Init() {
    m_wrap->Initialize<SiGachaPreviewListWdgt>([this](SiGachaPreviewListWdgt& row, int index) {
        row.UpdateView(std::span(m_char_ids).subspan(index * THUMB_NUMBER));
    });
}

void GachaPreviewListPanel::UpdateView(GachaPreviewType type) {
    m_char_ids.clear();
    for (const GameData::JoCharAllyMasterRow* character : Tables().GetCharInfoList()) {
        if (MayCome(*character, type)) m_char_ids.push_back(character->id);
    }
    std::ranges::stable_sort(m_char_ids, std::greater());
    // Comes last, since the rows read the ids by position and need the final order, highest id
    // first.
    m_wrap->Refresh(RowsFor(m_char_ids.size(), THUMB_NUMBER), true);
}
