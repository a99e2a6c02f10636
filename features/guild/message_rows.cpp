/*
 * Fills the rows of the board and the news from guild messages. Both show the sending time through
 * TimeOf, while only a post also shows its writer, coloured by rank.
 */
#include "features/guild/message_rows.h"

#include "base/utility_time.h"
#include "features/guild/guild_texts.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiGuildChatWdgt);
REGISTER_COMPONENT(SiGuildNotiWdgt);

namespace {

std::string TimeOf(const GuildMsg& message) {
    // Converted to display time before the hour is taken; five past nine reads "09:05".
    const DateTime shown = UtilityTime::ConvertTimeToShowTime(message.m_n_send_time);
    return Text::Fill("{0:D2}:{1:D2}", shown.Hour(), shown.Minute());
}

}  // namespace

void SiGuildChatWdgt::UpdateView(const GuildMsg& post) const {
    const bool is_by_manager = AuthorityOf(post.m_position) != protos::GuildAuthority::Crew;
    // The player's own posts are known by nickname alone, so one under a different nickname stays
    // black.
    m_ground->SetColor(post.m_nick_name == Player().profile().nickname ? ColorPreset::yellow : ColorPreset::black);
    m_position->SetColor(is_by_manager ? ColorPreset::guild_manager_color : ColorPreset::guild_member_color);
    SetText(m_position, GetLocaleByPosition(post.m_position));
    SetText(m_name, post.m_nick_name);
    SetText(m_time, TimeOf(post));
    SetText(m_text, post.m_msg);
}

void SiGuildNotiWdgt::UpdateView(const GuildMsg& notice) const {
    SetText(m_time, TimeOf(notice));
    SetText(m_text, notice.m_msg);
}
