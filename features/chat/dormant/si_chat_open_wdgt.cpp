/*
 * Fills one chat row from the chat manager's lists, picking the list by the type asked for and the
 * colours by the line itself.
 */
#include "features/chat/dormant/si_chat_open_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiChatOpenWdgt);

namespace {

constexpr UiText PUBLIC_LINE{1086};
constexpr UiText SYSTEM_LINE{1157};

}  // namespace

void SiChatOpenWdgt::UpdateView(ChatType type, int n_idx) const {
    const ChatMgr& chat = *ChatMgr::inst();
    // The index counts within the chosen list and must lie inside it.
    const Chat& line = (type == ChatType::SYSTEM ? chat.m_l_chat_system : chat.m_l_chat_whole).at(n_idx);
    // Taken from the line, not from the argument, so a system line within the public list is still
    // labelled as one.
    const bool is_system = line.m_type == ChatType::SYSTEM;
    SetText(m_kind, is_system ? SYSTEM_LINE : PUBLIC_LINE);
    m_kind->SetColor(is_system ? ColorPreset::font_red : ColorPreset::font_green);
    SetText(m_sender, line.m_nick_name);
    SetText(m_text, line.m_msg);
    m_ground->SetColor(line.m_n_user_id == Player().m_user_info.userid ? ColorPreset::yellow : ColorPreset::black);
    SetText(m_time, line.sendTime());
}
