/*
 * Runs the profile panel: it draws the player's data and lets the player change avatar and name.
 * Opening the chooser builds the list of candidates, the wrap draws it in rows, and a tap on a
 * face comes back through CoChooseAvatar. Changes go to the server by requests, and the lobby is
 * refreshed after one succeeds. The options and the account's buttons look after themselves once
 * UpdateView has drawn them.
 */
#include "features/profile/user_info_panel.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/common/player_plate.h"
#include "features/lobby/door.h"
#include "features/profile/account_pane.h"
#include "features/profile/door.h"
#include "features/profile/options_pane.h"
#include "features/profile/si_user_thumb_wdgt.h"
#include "net/account/account_requests.h"
#include "platform/controls/slider.h"
#include "protocol/proto_ex.h"
#include "state/remote_save_data.h"
#include "ui/dialogs/common_textinput_panel.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(UserInfoPanel);

using protos::Avatar;

namespace {

constexpr UiText NICKNAME_TITLE{11};
constexpr UiText EXP_TO_GO{1789};
constexpr UiText NICKNAME_CHANGED{2584};

// This must agree with the faces in a SiUserThumbWdgt row. Seven candidates, for example, need
// three rows.
constexpr int FACES_PER_ROW = 3;

// Every character ever gained and every skin owned: companions before materials, and a character before its skins.
std::vector<Avatar> AvatarCandidates() {
    std::vector<Avatar> avatars;
    for (const auto& [char_no, amount] : Player().roster.m_char_gains) avatars.push_back({.char_no = char_no});
    for (const Own::Skin& skin : Player().skins.m_l_own_skin) {
        const auto* row = Tables().GetSkinData(skin.m_n_skin_id);
        // A skin without a row in the tables cannot be tied to a character and is left out.
        if (row) avatars.push_back({.char_no = row->char_id, .skin_id = row->skin_id});
    }
    // This has to come before the sort, whose key reads the ally row without a check.
    std::erase_if(avatars, [](const Avatar& avatar) { return !Tables().GetCharAllyData(avatar.char_no); });
    // The key holds no skin, so a character and its skins tie. A stable sort keeps them in the
    // order they were added, which puts the plain character first.
    std::ranges::stable_sort(avatars, {}, [](const Avatar& avatar) {
        return std::pair(Tables().GetCharAllyData(avatar.char_no)->char_type, avatar.char_no);
    });
    return avatars;
}

}  // namespace

void Profile::Open() {
    ShowPopUp<UserInfoPanel>();
}

void UserInfoPanel::Init() {
    // The rows read m_candidates when they are drawn, so the list must be filled before the wrap
    // is refreshed.
    m_wrap_avatar->Initialize<SiUserThumbWdgt>(
        [this](SiUserThumbWdgt& row, int index) { row.UpdateView(index, m_candidates); });
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
}

void UserInfoPanel::UpdateView() {
    m_portrait->UpdateView(Player().profile().avatar);
    UpdateNickName();
    UpdateLevel();
    UpdateCosts();
    m_options->UpdateView();
    m_account->UpdateView();
}

void UserInfoPanel::UpdateNickName() const {
    SetText(m_name, Player().profile().nickname);
    SetShown(m_free_change_dot, Player().profile().m_b_free_change_nick);
}

void UserInfoPanel::UpdateLevel() const {
    const UserProfile& profile = Player().profile();
    // The total at which the next level begins. If level 5 starts at 1000 and level 6 takes 300
    // more, this is 1300, and a player with 1250 has 50 to go. Experience beyond it shows 0, not a
    // negative number.
    const int64_t next = Tables().GetUserAccumulateExp(profile.level) + Tables().GetUserDeltaExp(profile.level + 1);
    ShowPlayerLevel(*m_level, *m_percent, *m_exp);
    SetText(m_remaining, EXP_TO_GO(std::max<int64_t>(0, next - profile.exp)));
}

void UserInfoPanel::UpdateCosts() const {
    const Own::Wallet& wallet = Player().wallet();
    SetText(m_free_diamonds, SetNumberAddComma(wallet.diamondFree()));
    SetText(m_paid_diamonds, SetNumberAddComma(wallet.diamondPaid));
    SetText(m_free_summons, SetNumberAddComma(wallet.gcharFree()));
    SetText(m_paid_summons, SetNumberAddComma(wallet.gcharPaid));
}

// It counts at once, like the options, whichever way the player leaves. The lobby changes below.
Routine UserInfoPanel::CoChooseAvatar(Avatar avatar) {
    const Avatar& stored = Player().profile().avatar;
    // Tapping the avatar already in use sends no request.
    if (ProtoEx::GetAvatarCharNo(stored) == avatar.char_no && stored.skin_id == avatar.skin_id) co_return;
    // The new face is shown before the server answers. If the request fails, the stored one is
    // drawn again below.
    m_portrait->UpdateView(avatar);
    if (co_await Busy(ReqAvatar(avatar.char_no, avatar.skin_id))) {
        Lobby::Refresh();
    } else {
        m_portrait->UpdateView(Player().profile().avatar);
    }
}

Routine UserInfoPanel::OnClick_btn_change_thumb() {
    // The same button closes the chooser when it is open.
    if (m_chooser->IsActiveSelf()) co_return SetShown(m_chooser, false);
    // The gains are requested only while they are not marked as updated. If that fails, the
    // chooser stays closed.
    if (!Player().roster.m_b_has_updated_chargains && !co_await Busy(ReqCharGains())) co_return;
    m_candidates = AvatarCandidates();
    SetShown(m_chooser, true);
    m_wrap_avatar->Refresh(RowsFor(m_candidates.size(), FACES_PER_ROW), true);
}

Routine UserInfoPanel::OnClick_btn_edit_name() {
    const auto ask_for_name = [](CommonTextinputPanel& input) { input.UpdateViewForNickName(); };
    if (!co_await OpenPanel<CommonTextinputPanel>(As::POP_UP, ask_for_name)) co_return;
    Dialog::Show({.icon = NOTICE_TYPE::CELEBRATION, .title = NICKNAME_TITLE, .msg = NICKNAME_CHANGED});
    // This redraws the free-change dot along with the name.
    UpdateNickName();
    Lobby::Refresh();
}
