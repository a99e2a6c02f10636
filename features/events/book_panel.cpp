/*
 * Shows the characters in rows of cards, narrowed down by a class tab and by battle type tabs. The
 * tabs' handlers change m_filter and call UpdateCharList, which brings the type tabs in line,
 * applies the filter and refreshes the rows drawn from m_l_target_char. The counts on the class
 * tabs cover all characters whatever the filter, and are drawn only in UpdateView.
 */
#include "features/events/book_panel.h"

#include "features/growth/door.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiBookListWdgt);
REGISTER_COMPONENT(BookPanel);

using GameData::InfoType;

namespace {

constexpr UiText TITLE{1995};
constexpr size_t CARDS = SiBookListWdgt::MAX_WDGT_NUM;

}  // namespace

void SiBookListWdgt::UpdateView(std::span<const int> char_ids) {
    ShowFirst(m_cards, static_cast<int>(char_ids.size()));
    // The span reaches to the end of the whole list, not of the row: with 12 characters the three
    // rows get 12, 7 and 2, hence the limit.
    for (size_t i = 0; i < std::min(char_ids.size(), CARDS); ++i) DrawCard(i, *Tables().GetCharAllyData(char_ids[i]));
}

void SiBookListWdgt::DrawCard(size_t index, const GameData::JoCharAllyMasterRow& character) {
    // Kept for the tap, which brings only the number of the card.
    m_n_arr_char_id[index] = character.id;
    SetShown(m_covers[index], !Player().roster.FindCharGain(character.id));
    SetAtlasToSpriteForChar(*m_pictures[index], GameData::SpriteType::CHAR_ILLUST_S, character.id);
    m_classes[index]->SetSpriteName(GetClassBlurSpriteName(character.class_type));
    m_rarities[index]->SetSpriteName(GetRaritySpriteName(character.rarity));
    UpdateCharBattleTypeSprite(*m_first_types[index], *m_second_types[index], character.id, true);
    SetText(m_names[index], TextKey{LocaleSheet::CHAR_ALLY_NAME, character.id});
}

void SiBookListWdgt::OnClick_btn_thumb_(int number) {
    Growth::ShowCharacter(m_n_arr_char_id[number]);
}

void BookPanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_ILLUST_S);
    // Rows read m_l_target_char at the time they are drawn; row 2 starts at index 10. The start
    // must not lie beyond the list's end, since subspan doesn't check it.
    m_wrap->Initialize<SiBookListWdgt>(
        [this](SiBookListWdgt& row, int index) { row.UpdateView(std::span(m_l_target_char).subspan(index * CARDS)); });
}

void BookPanel::UpdateView() {
    m_filter = {};
    m_class_tabs.front()->SetSilently(true);
    DrawCounts();
    UpdateCharList();
}

std::string BookPanel::GetPanelTitle() const {
    return TITLE;
}

void BookPanel::DrawCounts() {
    std::array<int, BookFilter::CLASS_COUNT> collected{};
    std::array<int, BookFilter::CLASS_COUNT> total{};
    for (const GameData::JoCharAllyMasterRow* character : Tables().GetCharListData(InfoType::ALL)) {
        // ClassOf never gives ALL, so a character counts once under ALL and once under its class.
        for (const InfoType tab : {InfoType::ALL, BookFilter::ClassOf(*character)}) {
            ++total[NumberOf(tab)];
            collected[NumberOf(tab)] += Player().roster.FindCharGain(character->id);
        }
    }
    for (size_t i = 0; i < total.size(); ++i) SetText(m_counts[i], Text::Fill("{0} / {1}", collected[i], total[i]));
}

void BookPanel::OnToggle_rdb_class_(int number, bool on) {
    // The number of the tab is taken as the value of the InfoType, so the tabs must keep the order
    // of that enum.
    const auto info_type = static_cast<InfoType>(number);
    if (on && std::exchange(m_filter.info_type, info_type) != info_type) UpdateCharList();
}

void BookPanel::OnToggle_rdb_battle_type_(int number, bool on) {
    if (number == 0) {
        // The other tabs sit one above their bit: tab 3 governs bit 2, which is BACK_ATTACK.
        on ? m_filter.battle_types.set() : m_filter.battle_types.reset();
    } else {
        m_filter.battle_types[number - 1] = on;
    }
    UpdateCharList();
}

void BookPanel::UpdateCharList() {
    // Set silently because the handler of these tabs calls this method. The first is on only while
    // all types are chosen, so turning one off clears it too.
    m_type_tabs.front()->SetSilently(m_filter.battle_types.all());
    for (size_t i = 1; i < m_type_tabs.size(); ++i) m_type_tabs[i]->SetSilently(m_filter.battle_types[i - 1]);
    m_l_target_char = m_filter.Apply(Tables());
    m_wrap->Refresh(RowsFor(m_l_target_char.size(), CARDS), true);
}
