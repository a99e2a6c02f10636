#include "features/explore/explore_stop_panel.h"

#include "net/modes/explore_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ExploreStopPanel);

void ExploreStopPanel::UpdateView(const ExploreSlots::Slot& slot) {
    m_n_party_id = slot.party_id;
    for (size_t i = 0; i < m_places.size(); ++i) {
        const CharRef member = i < slot.member.size() ? Player().roster.Find(slot.member[i]) : CharRef();
        SetShown(m_places[i], static_cast<bool>(member));
        if (member) m_arr_char[i]->UpdateViewForChar(*member);
    }
}

// A party that has come home by now keeps what it has found, and that is collected at once, also after a failure.
Routine ExploreStopPanel::OnClick_btn_yes() {
    ExploreSlots& explore = Player().m_explore;
    const ExploreSlots::Slot* slot = explore.Find(m_n_party_id);
    if (slot && ExploreSlots::IsHome(*slot)) {
        explore.m_n_next_collect_time = 0;
        Close();
    } else if (co_await Busy(ReqCancleExplore(m_n_party_id))) {
        Close();
    }
}
