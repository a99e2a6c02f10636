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

Routine ExploreStopPanel::OnClick_btn_yes() {
    if (co_await Busy(ReqCancleExplore(m_n_party_id))) Close();
}
