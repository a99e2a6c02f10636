// The summons that are paid in stones.
#pragma once

#include "data/tables/summon_tables.h"
#include "features/summons/summon_pane.h"
#include "ui/panels.h"

class BannerStrip;

// The current pickups and the standard banner of one kind of summon: their tabs, whom they feature, their odds, and
// pulling once or ten times. What differs between characters and artifacts is left to a class for each.
class BannerPane : public SummonPane {
public:
    COMPONENT(BannerPane, SummonPane);

    void UpdateView() override;
    void Resume() override;
    bool CheckTimeExpired() const override;
    void DropStale() override;
    void OnUncovered() override { UpdateGachaPoint(); }
    bool ShowsCharacters() const override { return m_type == GameData::GachaType::CHAR; }
    bool HasTopBarOverResult() const override { return true; }

    GameData::GachaType m_type = GameData::GachaType::CHAR;

protected:
    // The words in which the kinds differ.
    struct Wording {
        UiText standard_banner;
        UiText pickup_tab;
        UiText pickup_caption;
        UiText confirmation;
    };

    virtual Wording Words() const = 0;
    virtual int64_t GetGachaCurrency() const = 0;
    // Whether a single pull costs nothing now.
    virtual bool CheckFree() const { return false; }
    // Without room for so many results the player is told.
    virtual bool CheckRoom(int count) const = 0;
    // Asks a player who is short of stones whether to get more, and leads to where they are had.
    virtual WhenClosed AskToGetStones() const = 0;
    virtual void GoForStones() = 0;
    // Draws what stands beside the figure of a featured character.
    virtual void ShowFeatured(int) {}

    // Of the selected banner. The standard one has no pickup.
    std::optional<GameData::JoGachaRow> m_single_row;
    std::optional<GameData::JoGachaRow> m_continuous_row;
    std::optional<GameData::GachaPickupData> m_pickup_data;

private:
    void Init() override;
    void UpdateResultButtons() override;

    void UpdateGachaPoint();
    void UpdateTabs();
    void UpdateNormalGachaInfo(int tab);
    void UpdateLeftCharInfo(int index);
    void UpdateBottomButtons();
    int CostOf(bool is_single) const;

    bool CheckValidation(bool is_single);
    Routine CoSummon(bool is_single, bool is_replay);
    Routine CoBuy(bool is_replay);

    CO_HANDLER(OnClick_btn_one)() { return CoSummon(true, false); }
    CO_HANDLER(OnClick_btn_ten)() { return CoSummon(false, false); }
    CO_HANDLER(OnClick_btn_replay)() { return CoSummon(m_b_single_result, true); }
    HANDLER(OnClick_btn_back)();
    HANDLER(OnClick_btn_prev)() { UpdateLeftCharInfo(m_n_char_index - 1); }
    HANDLER(OnClick_btn_next)() { UpdateLeftCharInfo(m_n_char_index + 1); }
    HANDLER(OnClick_btn_plus)() { GoForStones(); }
    CO_HANDLER(OnClick_btn_gacha_value)();

    Ref<BannerStrip> NODE(m_strip, "grp_tab");
    Ref<Node> NODE(m_featured, "grp_featured");
    Ref<Node> NODE(m_pager, "grp_pager");
    Ref<Label> NODE(m_featured_names, "grp_contents_gacha/lbl_title_1");
    Ref<Label> NODE(m_featured_caption, "grp_contents_gacha/lbl_title_2");
    Ref<Label> NODE(m_featured_date, "grp_contents_gacha/lbl_date");
    Ref<Node> NODE(m_notice, "lbl_gacha_noti");
    Ref<Label> NODE(m_stones, "grp_gacha_point/lbl_amount");
    Ref<Label> NODE(m_one_label, "btn_one/grp_words/lbl_text");
    Ref<Node> NODE(m_one_price, "btn_one/grp_words/spr_price");
    Ref<Label> NODE(m_one_cost, "btn_one/grp_words/spr_price/lbl_amount");
    Ref<Node> NODE(m_one_dot, "btn_one/grp_dot");
    Ref<Label> NODE(m_ten_cost, "btn_ten/grp_words/spr_price/lbl_amount");
    Ref<Label> NODE(m_replay_cost, "btn_replay/grp_words/spr_price/lbl_amount");

    // By tab. The last is NONE, the standard banner.
    std::vector<GameData::GachaPickupType> m_arr_pickup_type;
    // Which of the featured characters is shown.
    int m_n_char_index = 0;
    bool m_b_single_result = false;
};
