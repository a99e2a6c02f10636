#include "features/profile/si_user_thumb_wdgt.h"

#include "features/common/player_plate.h"
#include "features/common/row_of_three.h"
#include "features/profile/user_info_panel.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiUserThumbWdgt);

void SiUserThumbWdgt::UpdateView(int n_real_index, std::span<const protos::Avatar> candidates) {
    const int taken = RowOfThree::SlotsTaken(n_real_index, candidates.size());
    ShowFirst(m_faces, taken);
    m_avatars.clear();
    for (int slot = 0; slot < taken; ++slot) {
        m_avatars.push_back(candidates[RowOfThree::ItemAt(n_real_index, slot)]);
        m_faces[slot]->UpdateView(m_avatars.back());
    }
}

void SiUserThumbWdgt::OnClick_btn_thumb_(int slot) {
    FindPanel<UserInfoPanel>()->UpdateCharThumbnail(m_avatars.at(slot));
}
