// Buying room for characters or runes.
#pragma once

#include "ui/assistant_panel.h"

class Slider;

// Sells room in steps of a fixed size and price, as many as a slider says, up to the limit.
class InvenPlusPanel : public AssistantPanel {
public:
    COMPONENT(InvenPlusPanel, AssistantPanel);

    // GATE stands for characters, any other content for runes.
    void UpdateView(GameData::ContentsType room);

private:
    // The room that the player has, and how more of it is sold.
    struct Offer {
        int StepsLeft() const;

        int capacity;
        int limit;
        int step_size;
        int step_price;
    };

    bool IsForCharacters() const { return m_contents_type == GameData::ContentsType::GATE; }
    Offer PresentOffer() const;
    int ChosenSteps() const;
    void ShowChoice() const;

    HANDLER(OnSlide_prg_count_bar)() { ShowChoice(); }
    CO_HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_contents, "lbl_contents");
    Ref<Label> NODE(m_added, "lbl_plus");
    Ref<Label> NODE(m_capacity, "lbl_count/lbl_have");
    Ref<Label> NODE(m_limit, "lbl_count/lbl_max");
    Ref<Label> NODE(m_cost, "btn_confirm/grp_words/spr_price/lbl_amount");
    Ref<Sprite> NODE(m_cost_icon, "btn_confirm/grp_words/spr_price/spr_icon");
    Ref<Slider> NODE(m_slider, "prg_count_bar");

    GameData::ContentsType m_contents_type{};
};
