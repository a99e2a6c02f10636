/*
 * Draws up to five characters as cards and remembers their numbers, so that a tap on a slot can be
 * turned back into a character.
 */
#include "features/growth/items/si_char_choice_wdgt.h"

#include "features/comments/door.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiCharChoiceWdgt);

void SiCharChoiceWdgt::UpdateView(std::span<const int> char_nos, int chosen_no) {
    // The span reaches to the end of the whole list: of 12 characters the rows receive 12, 7 and
    // 2, and show 5, 5 and 2.
    const int count = std::min<int>(std::ssize(char_nos), WDGT_CHAR_MAX);
    ShowFirst(m_cards, count);
    for (int i = 0; i < count; ++i) {
        m_arr_wdgt_char[i] = char_nos[i];
        SetAtlasToSpriteForChar(*m_portraits[i], GameData::SpriteType::CHAR_ILLUST_S, char_nos[i]);
        SetText(m_names[i], TextKey{LocaleSheet::CHAR_ALLY_NAME, char_nos[i]});
        SetShown(m_marks[i], char_nos[i] == chosen_no);
    }
}

void SiCharChoiceWdgt::OnClick_btn_info(int slot) {
    Comments::OpenForCharacter(m_arr_wdgt_char[slot]);
}
