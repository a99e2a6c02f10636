// The pop-up in which the party of an expedition is chosen.
#pragma once

#include <array>
#include <functional>
#include <span>
#include <vector>

#include "features/common/char_orders.h"
#include "features/explore/explore_rules.h"
#include "platform/math/color.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class Button;
class Label;
class Sprite;
class ThumbBasicWdgt;
class Toggle;
class UICustomWrap;

// Six characters of the list, each marked when it is in the party or away.
class SiExplorePartyEditWdgt : public AssistantWidget {
public:
    COMPONENT(SiExplorePartyEditWdgt, AssistantWidget);

    static constexpr size_t MAX_ROW_COUNT = 6;

    // Draws the first of these characters.
    void UpdateView(std::span<const CharRef> characters, const ExploreParty& party, TapAction<int> on_tap);
    // Starts the marks' motion again, so that all move in step.
    void RePlaySelectTween() const;

private:
    HANDLER(OnClick_btn_basic)(int column) { m_on_tap(column); }

    std::vector<Ref<Node>> NODE(m_columns, "grp_goods_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_char, "grp_goods_*/dummy_thumb");
    std::vector<Ref<Node>> NODE(m_busy_marks, "grp_goods_*/grp_busy");
    std::vector<Ref<Node>> NODE(m_party_marks, "grp_goods_*/spr_complete");

    TapAction<int> m_on_tap;
};

// Four places, the conditions that light up as the party meets them, and the player's characters. It closes once the
// party has left.
class ExplorePartyEditPanel : public AssistantPanel {
public:
    COMPONENT(ExplorePartyEditPanel, AssistantPanel);

    void UpdateView(int explore_id, std::vector<GameData::TermsInfo> terms);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    void UpdateList(const CharOrder& order);
    void Choose(const CharRef& character);
    void UpdateParty(bool is_changed);
    void UpdateTerms() const;

    // A tap on the toggle that is on sorts again, so it is the click that counts.
    HANDLER(OnClick_rdb_sort_)(int number);
    HANDLER(OnClick_btn_basic_)(int place);
    CO_HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    std::vector<Ref<ThumbBasicWdgt>> NODE(m_arr_party_char, "grp_selected_*/dummy_thumb");
    std::vector<Ref<Node>> NODE(m_empty_places, "grp_selected_*/grp_plus");
    std::vector<Ref<Node>> NODE(m_conditions, "grp_condition_*");
    std::vector<Ref<Sprite>> NODE(m_condition_marks, "grp_condition_*/spr_line");
    std::vector<Ref<Label>> NODE(m_condition_texts, "grp_condition_*/lbl_condition");
    Ref<Node> NODE(m_no_conditions, "lbl_no_condition");
    Ref<Toggle> NODE(m_first_sort, "rdb_sort_0");
    std::vector<Ref<Label>> NODE(m_sort_arrows, "rdb_sort_*/lbl_sort_arrow");
    Ref<UICustomWrap> NODE(m_wrap_char, "scv_thumb_list/grid");
    Ref<Button> NODE(m_start, "btn_confirm");

    int m_n_explore_id = 0;
    std::vector<GameData::TermsInfo> m_l_terms_info;
    std::vector<CharRef> m_l_char_info;
    ExploreParty m_party;
    // The party has been touched, and meets every condition.
    bool m_b_searching = false;
    // Whether the next tap sorts upward: by rarity, by level, by stars.
    std::array<bool, 3> m_sorts_upward{};
    Color m_start_color;
};
