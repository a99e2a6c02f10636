/*
 * Fills one row of the chooser and remembers which avatar each face stands for, so that a tap can
 * be passed on to the profile panel.
 */
#include "features/profile/si_user_thumb_wdgt.h"

#include "features/common/player_plate.h"
#include "features/profile/user_info_panel.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"

REGISTER_COMPONENT(SiUserThumbWdgt);

void SiUserThumbWdgt::UpdateView(int n_real_index, std::span<const protos::Avatar> candidates) {
    // Slots index this list, so a redraw must start it empty.
    m_avatars.clear();
    DrawCells(m_faces, n_real_index, candidates.size(), [&](PlayerPortrait& face, int entry) {
        m_avatars.push_back(candidates[entry]);
        face.UpdateView(candidates[entry]);
    });
}

Routine SiUserThumbWdgt::OnClick_btn_thumb_(int slot) {
    return FindPanel<UserInfoPanel>()->CoChooseAvatar(m_avatars.at(slot));
}
