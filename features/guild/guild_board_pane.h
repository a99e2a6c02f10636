// The board in the guild's hall.
#pragma once

#include "state/social/guild_records.h"
#include "ui/assistant_widget.h"

class Label;
class TextInput;
class UICustomWrap;

// Shows what the members have written, and posts. It is no live chat: it changes when the guild is fetched. Both its
// buttons count down to when they may be used again.
class GuildBoardPane : public AssistantWidget {
public:
    COMPONENT(GuildBoardPane, AssistantWidget);

    // Begins a visit to the hall.
    void Reset();
    void UpdateView();
    // Shows the countdowns; for every second.
    void UpdateBtnState() const;

private:
    void Init() override;
    bool ValidateNotice(std::string_view text) const;

    CO_HANDLER(OnClick_btn_chat_enter)();
    CO_HANDLER(OnSubmit_grp_chat)() { return OnClick_btn_chat_enter(); }
    CO_HANDLER(OnClick_btn_refresh)();

    Ref<UICustomWrap> NODE(m_wrap_chat, "scv_chat_list/grid");
    Ref<TextInput> NODE(m_chat_input, "grp_chat");
    Ref<Label> NODE(m_send_label, "btn_chat_enter/lbl_text");
    Ref<Label> NODE(m_refresh_label, "btn_refresh/lbl_text");

    // A copy, since replies rebuild the guild's lists at any time.
    std::vector<GuildMsg> m_posts;
    int64_t m_next_post_time = 0;
    int64_t m_n_next_refresh_bulletin_board_time = 0;
};
