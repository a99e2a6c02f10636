// The offers of the event panel's chosen banner, and buying them.
#pragma once

#include <functional>
#include <vector>

#include "ui/assistant_widget.h"

class Banner;
class EventPack;
struct EventOffer;

// Pack i always sells row i of the schedule's group, whatever the banner says of it.
class EventPacksPane : public AssistantWidget {
public:
    COMPONENT(EventPacksPane, AssistantWidget);

    // Takes a package banner or one of hot deals.
    void UpdateView(const Banner& banner);
    void UpdateTime() const;

    // Something was bought; the counts were fetched anew because an offer has ended.
    std::function<void()> on_bought;
    std::function<void()> on_refreshed;

private:
    Routine CoBuy(int index);
    bool CanBuy(const EventOffer& offer) const;
    Routine CoTellEndAndRefresh(bool is_hot_deal);

    std::vector<Ref<EventPack>> NODE(m_packs, "grp_pack_*");

    int m_schedule_id = 0;
};
