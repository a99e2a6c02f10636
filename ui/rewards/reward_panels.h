// The three panels that show rewards. rewards.h tells how to call them.
#pragma once

#include "data/item_info.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class UICustomWrap;
struct SeasonStanding;

// A row of thumbnails: in the middle while they fit, else from the left and to be dragged.
class RewardStrip : public AssistantWidget {
public:
    COMPONENT(RewardStrip, AssistantWidget);

    void UpdateView(std::vector<ItemInfo> items);
    const std::vector<ItemInfo>& Items() const { return m_items; }

private:
    void Init() override;

    Ref<UICustomWrap> NODE(m_list, "grid");

    std::vector<ItemInfo> m_items;
};

// What a reward pop-up says, and what its button does.
struct RewardProcess {
    std::string title;
    // None when empty.
    std::string note{};
    // The words of the one button. Without any there are OK and Cancel.
    std::string confirm{};
    // What must succeed before it closes.
    std::function<Job<bool>()> claim{};
};

// Shows items under a title until the player confirms.
class ReceiveReward1Panel : public AssistantPanel {
public:
    COMPONENT(ReceiveReward1Panel, AssistantPanel);

    void UpdateView(std::vector<ItemInfo> items, RewardProcess process);
    // An action that brings back what it shows now.
    std::function<void()> Remember();
    void OnClickBack() override;

private:
    void OnEnableProcess() override;

    CO_HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_ok)() { Close(1); }
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_note, "lbl_desc");
    Ref<RewardStrip> NODE(m_strip, "scv_item");
    Ref<Node> NODE(m_confirm, "btn_confirm");
    Ref<Label> NODE(m_confirm_words, "btn_confirm/lbl_text");
    Ref<Node> NODE(m_ok_and_cancel, "grp_contents_1");

    RewardProcess m_reward_process;
};

// The same with the tier and the score that have earned them.
class ReceiveReward2Panel : public ReceiveReward1Panel {
public:
    COMPONENT(ReceiveReward2Panel, ReceiveReward1Panel);

    void ShowStanding(const SeasonStanding& standing);

private:
    Ref<Sprite> NODE(m_badge, "spr_tier");
    Ref<Label> NODE(m_tier, "lbl_tier");
    Ref<Label> NODE(m_score, "lbl_score");
};

// Shows items and a message, and closes by itself.
class RewardToastPopupPanel : public AssistantPanel {
public:
    COMPONENT(RewardToastPopupPanel, AssistantPanel);

    void UpdateView(std::vector<ItemInfo> items, std::string_view message);

private:
    void OnEnableProcess() override { Start(*this, CloseSoon()); }
    Routine CloseSoon();

    Ref<RewardStrip> NODE(m_strip, "scv_item");
    Ref<Label> NODE(m_message, "lbl_msg");
};
