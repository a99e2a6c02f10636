/*
 * Lists a character's skins, and lets the player try on, wear, take off or claim them. UpdateView
 * has to come first: it sets the character and the panel that the rest uses. Rows refer to m_skins
 * by index, so whatever rebuilds that list also refreshes the wrap. A preview changes only
 * m_shown_skin_id and the figure, while applying and claiming send a request and redraw once it
 * has succeeded.
 */
#include "features/party/team_edit/skin_pane.h"

#include <algorithm>

#include "data/local_game_data.h"
#include "features/common/si_skin_wdgt.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "net/progress/progress_requests.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SkinPane);

using GameData::CharSkin;
using GameData::CharSkinType;

void SkinPane::Init() {
    m_wrap_skin->Initialize<SiSkinWdgt>([this](SiSkinWdgt& row, int index) { UpdateSkinWidget(row, index); });
}

void SkinPane::UpdateView(CharRef character, TeamEditPanel& details) {
    m_char_info = std::move(character);
    m_details = &details;
    m_shown_skin_id = m_char_info->m_n_applied_skin_id;
    RefreshSkinWdgt();
}

void SkinPane::RefreshSkinWdgt(bool to_first_row) {
    // A copy, so sorting it leaves the table's own order alone. The character must have a row in
    // the table.
    m_skins = Tables().GetCharAllyData(m_char_info->m_n_db_id)->l_skin;
    Player().skins.SortSkin(m_skins);
    m_wrap_skin->Refresh(m_skins.size(), to_first_row);
}

void SkinPane::UpdateSkinWidget(SiSkinWdgt& row, int index) {
    const CharSkin& skin = m_skins[index];
    const int id = skin.skin_id;
    // The taps capture the id by value, since the skin itself lies in m_skins, which a refresh
    // replaces.
    row.UpdateView(m_char_info->m_n_db_id, id, id == m_shown_skin_id, [this, id] { Preview(id); });
    if (Player().skins.Owns(id)) {
        const bool is_worn = id == m_char_info->m_n_applied_skin_id;
        row.ShowOwned(is_worn, is_worn || IsInEffect(index), [this, id] { Start(*this, CoApply(id)); });
    } else {
        // With a term of 3, an awakening of 3 is enough and 2 isn't. A skin with another kind of
        // term doesn't count as earned here.
        const bool is_earned =
            skin.term_type == GameData::CharSkinTerm::AWAKEN_UP && m_char_info->m_n_awaken >= skin.term_value;
        row.ShowLocked(is_earned, [this] { Start(*this, CoClaim()); });
    }
}

// Whether an owned skin counts without being worn: every colour does, and the first model while none is worn.
bool SkinPane::IsInEffect(int index) const {
    if (m_skins[index].type == CharSkinType::COLOR) return true;
    // Take a colour, model A and model B, in that order. With none worn, A is in effect and B
    // isn't; a worn colour changes nothing in that. With B worn, neither model passes here, and
    // B's row shows it as worn instead.
    const auto worn = std::ranges::find(m_skins, m_char_info->m_n_applied_skin_id, &CharSkin::skin_id);
    if (worn != m_skins.end() && worn->type == CharSkinType::MODEL) return false;
    return std::ranges::find(m_skins, CharSkinType::MODEL, &CharSkin::type) == m_skins.begin() + index;
}

// A second tap takes it off again.
void SkinPane::Preview(int skin_id) {
    // With 5 worn, a tap on 8 shows 8, and another tap on 8 shows 5 again.
    m_shown_skin_id = skin_id == m_shown_skin_id ? m_char_info->m_n_applied_skin_id : skin_id;
    m_details->ShowFigure(m_shown_skin_id);
    m_wrap_skin->Redraw();
}

Routine SkinPane::CoApply(int skin_id) {
    // Applying the skin that is already worn takes it off.
    const bool removes = skin_id == m_char_info->m_n_applied_skin_id;
    if (!co_await Busy(ReqSkinApply(m_char_info->m_n_db_id, skin_id, removes))) co_return;
    // Read back from the character instead of taken from skin_id, which is wrong after a removal.
    m_shown_skin_id = m_char_info->m_n_applied_skin_id;
    m_details->ShowFigure();
    RefreshSkinWdgt();
}

// The server takes the character's number for the skin's.
Routine SkinPane::CoClaim() {
    if (!co_await Busy(ReqSkinReward(m_char_info->m_n_inst_id, m_char_info->m_n_db_id))) co_return;
    // The stats are set before the panel redraws, so that the present pane reads the new ones.
    SetCharStatData(*m_char_info);
    m_details->Redraw();
    RefreshSkinWdgt();
}
