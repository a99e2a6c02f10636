// The book of all characters.
#pragma once

#include <span>

#include "features/events/book_filter.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class Toggle;
class UICustomWrap;

// One row of cards. A card opens the character's sheet, whether or not the player has ever had it.
class SiBookListWdgt : public AssistantWidget {
public:
    COMPONENT(SiBookListWdgt, AssistantWidget);

    static constexpr size_t MAX_WDGT_NUM = 5;

    // Shows the first of these, as many as it has cards.
    void UpdateView(std::span<const int> char_ids);

private:
    void DrawCard(size_t index, const GameData::JoCharAllyMasterRow& character);
    HANDLER(OnClick_btn_thumb_)(int number);

    std::vector<Ref<Node>> NODE(m_cards, "btn_thumb_*");
    std::vector<Ref<Node>> NODE(m_covers, "spr_modal");
    std::vector<Ref<Sprite>> NODE(m_pictures, "spr_illust");
    std::vector<Ref<Sprite>> NODE(m_classes, "spr_type");
    std::vector<Ref<Sprite>> NODE(m_first_types, "spr_battle_type_0");
    std::vector<Ref<Sprite>> NODE(m_second_types, "spr_battle_type_1");
    std::vector<Ref<Sprite>> NODE(m_rarities, "spr_class");
    std::vector<Ref<Label>> NODE(m_names, "lbl_char_name");

    std::array<int, MAX_WDGT_NUM> m_n_arr_char_id{};
};

// Lists the characters of one class or of all, and of the chosen battle types, and counts those that were collected.
class BookPanel : public AssistantPanel {
public:
    COMPONENT(BookPanel, AssistantPanel);

    // Begins with everybody.
    void UpdateView();
    std::string GetPanelTitle() const override;

private:
    void Init() override;
    HANDLER(OnToggle_rdb_class_)(int number, bool on);
    HANDLER(OnToggle_rdb_battle_type_)(int number, bool on);

    void DrawCounts();
    void UpdateCharList();

    std::vector<Ref<Toggle>> NODE(m_class_tabs, "rdb_class_*");
    std::vector<Ref<Label>> NODE(m_counts, "rdb_class_*/lbl_qtt");
    // The first stands for all the others.
    std::vector<Ref<Toggle>> NODE(m_type_tabs, "rdb_battle_type_*");
    Ref<UICustomWrap> NODE(m_wrap, "scv_book/grid");

    BookFilter m_filter;
    std::vector<int> m_l_target_char;
};
