// The banner that turns in the lobby.
#pragma once

#include "core/view_timer.h"
#include "platform/widgets/label.h"
#include "platform/widgets/sprite.h"
#include "state/events/banners.h"
#include "ui/assistant_widget.h"

// Shows the available banners one after the other, with a dot for each, and leads to what the shown one names. It is
// hidden without any.
class LobbyBannerPane : public AssistantWidget {
public:
    COMPONENT(LobbyBannerPane, AssistantWidget);

    // Takes the list anew. The banner on show stays if it is still among them.
    void UpdateView();
    // Turns to the next banner at once, and goes on turning.
    void StartTimers() const { m_timer.Start(); }
    void StopTimers() const { m_timer.Stop(); }

private:
    static constexpr int TURN_SECONDS = 5;

    const LobbyBanner& Shown() const;
    void UpdateEventBanner();
    void Draw() const;

    HANDLER(OnClick_btn_event_banner)();

    Ref<Sprite> NODE(m_picture, "spr_event");
    Ref<Label> NODE(m_caption, "lbl_event");
    std::vector<Ref<Sprite>> NODE(m_dots, "grp_dots/spr_dot_*");
    Ref<Node> NODE(m_red_dot, "grp_dot_event_banner");

    ViewTimer m_timer{TURN_SECONDS, this, &LobbyBannerPane::UpdateEventBanner};
    BannerList m_l_lobby_banner;
    // -1 before the first.
    int m_n_banner_idx = -1;
};
