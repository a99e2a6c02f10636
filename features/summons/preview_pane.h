// The summons whose result is seen before it is taken.
#pragma once

#include "features/summons/banner_strip.h"
#include "features/summons/summon_pane.h"

class Button;

// Lists the previews, and lets the player roll the selected one, roll again a few times and keep a roll. A roll that is
// left undecided waits on the server, and the roll button shows it again.
class PreviewPane : public SummonPane {
public:
    COMPONENT(PreviewPane, SummonPane);

    void UpdateView() override;
    void Resume() override;
    bool CheckTimeExpired() const override;
    void DropStale() override;
    void AfterIntro() override;

private:
    void Init() override;
    void UpdateResultButtons() override;

    void UpdateTabs();
    void UpdatePreviewGachaInfo(int tab);
    void UpdateBottomButtonsPreview();
    // Of the selected preview.
    int PreviewId() const { return m_l_preview_id.at(m_n_selected_tab_idx); }
    const GameData::JoGachaPreviewRow& Row() const;
    const Summons::GachaPreviewInfo& Info() const;

    // Whether the selected preview has ended with its month; the screen is then refreshed.
    bool RefreshesIfExpired();
    Routine CoPreviewSummonProcess(bool is_replay);
    Routine CoProcessCollect();
    Routine CoEndFreePreview(int preview_id);

    CO_HANDLER(OnClick_btn_preview)();
    CO_HANDLER(OnClick_btn_preview_replay)();
    CO_HANDLER(OnClick_btn_decide)();
    HANDLER(OnClick_btn_after)();
    CO_HANDLER(OnClick_btn_book)();
    CO_HANDLER(OnClick_btn_gacha_value)();

    Ref<BannerStrip> NODE(m_strip, "grp_tab");
    Ref<Node> NODE(m_none, "grp_none");
    Ref<Node> NODE(m_roll_group, "grp_preview");
    Ref<Label> NODE(m_explanation, "lbl_contents");
    Ref<Button> NODE(m_roll, "btn_preview");
    Ref<Label> NODE(m_roll_word, "btn_preview/grp_words/lbl_text");
    Ref<Node> NODE(m_roll_dot, "btn_preview/grp_dot");
    Ref<Label> NODE(m_rolls_left, "btn_preview/grp_words/lbl_qtt");
    Ref<Label> NODE(m_replays_left, "btn_preview_replay/grp_words/lbl_qtt");
    Ref<Node> NODE(m_monthly_mark, "btn_decide/grp_cost");
    Ref<Node> NODE(m_book, "btn_book");

    // By tab.
    std::vector<int> m_l_preview_id;
    int m_n_selected_tab_idx = BannerStrip::NO_TAB;
};
