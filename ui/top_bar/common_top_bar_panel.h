// The bar along the top of every full screen.
#pragma once

#include <string_view>

#include "core/view_timer.h"
#include "platform/widgets/label.h"
#include "ui/assistant_panel.h"

class Button;
class GuideQuestPane;
class PositionTween;

// Shows the way back with the title of the panel on top, the wallet, the stamina and the guide quest. It follows the
// player's state by itself; a screen only tells it of a new title, or takes parts of it away. It never enters the
// history: it comes and goes with the panel on top.
class CommonTopBarPanel : public AssistantPanel {
public:
    COMPONENT(CommonTopBarPanel, AssistantPanel);

    // Shows the parts and the title that go with a kind of panel.
    void UpdateGroup(GAME_PANEL_TYPE kind, bool b_disable_tween);
    // Reads the wallet, the stamina and the guide quest anew.
    void Refresh();
    // Shows the summon stones, or the character stones.
    void UpdateGachaStone(bool b_summon_stone);
    bool isSummonStone() const { return m_is_summon_stone; }
    void TogglePlusBtn(bool on);

    // Sets its tweens to the start of a direction, and plays them in one.
    void ResetTween(bool b_forward);
    void PlayTween(bool b_forward, std::function<void()> act_on_after, bool b_immediately);

    void UpdatePanelTitle(std::string_view title) { ShowText(m_title, title); }
    void ToggleBackBtn(bool on);
    void ToggleAssetGroup(bool on);
    // Shows the guide quest that is next, if the guide still runs.
    void UpdateGuideQuest();

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    void UpdateWallet();
    void UpdateStaminaGuage();

    HANDLER(OnClick_btn_back)();
    HANDLER(OnClick_btn_plus_cash)();
    HANDLER(OnClick_btn_plus_stamina)();
    HANDLER(OnHoldPress_hdb_info_gold)();
    HANDLER(OnHoldPress_hdb_info_cash)();
    HANDLER(OnHoldPress_hdb_info_dgacha_char)();
    HANDLER(OnHoldPress_hdb_info_dgacha_arti)();
    HANDLER(OnHoldPress_hdb_info_stamina)();
    HANDLER(OnHoldRelease_hdb_info_gold)() { EndTooltip(); }
    HANDLER(OnHoldRelease_hdb_info_cash)() { EndTooltip(); }
    HANDLER(OnHoldRelease_hdb_info_dgacha_char)() { EndTooltip(); }
    HANDLER(OnHoldRelease_hdb_info_dgacha_arti)() { EndTooltip(); }
    HANDLER(OnHoldRelease_hdb_info_stamina)() { EndTooltip(); }
    void EndTooltip();

    Ref<PositionTween> NODE(m_back, "btn_back");
    Ref<Label> NODE(m_title, "lbl_pnl_title");
    Ref<PositionTween> NODE(m_assets, "grp_asset");
    Ref<Label> NODE(m_gold, "lbl_gold");
    Ref<Label> NODE(m_diamonds, "lbl_cash");
    Ref<Label> NODE(m_stamina, "lbl_stamina");
    Ref<Label> NODE(m_stamina_limit, "lbl_stamina_hold");
    Ref<Label> NODE(m_summon_stones, "lbl_dgacha_char");
    Ref<Label> NODE(m_char_stones, "lbl_dgacha_arti");
    Ref<Node> NODE(m_plus_diamonds, "btn_plus_cash");
    Ref<Node> NODE(m_plus_stamina, "btn_plus_stamina");
    Ref<GuideQuestPane> NODE(m_guide, "grp_guide_quest");

    ViewTimer m_stamina_timer{1, this, &CommonTopBarPanel::UpdateStaminaGuage};
    bool m_is_summon_stone = true;
    bool m_shows_stamina_tooltip = false;
};

// A dialog over a shop keeps the wallet in sight, but not its plus buttons. The first answers whether the panel on top
// is such a dialog, and if so takes them away; that dialog calls the second when it goes.
bool KeepWalletOverShop();
void ReturnPlusButtons();
