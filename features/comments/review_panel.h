// The comment board.
#pragma once

#include "ui/assistant_panel.h"

class UICustomWrap;

// What the players have written about one character or stage, the best first. The player can vote, write one comment,
// and look at that alone to delete it.
class ReviewPanel : public AssistantPanel {
public:
    COMPONENT(ReviewPanel, AssistantPanel);

    // Shows the board that has just been fetched.
    void UpdateView(std::string subject_id, const std::string& title);
    // Votes for or against another player's comment.
    void Vote(int64_t comment_id, bool b_like) { Start(*this, CoVote(comment_id, b_like)); }

    void OnClickBack() override;

private:
    enum class ViewType { ALL, MINE };

    void Init() override;
    Routine UpdateCommentList(ViewType type);
    void UpdateList(ViewType type, bool b_need_move_first = false);

    Routine CoVote(int64_t comment_id, bool b_like);
    Routine CoAddComment(std::string context);
    Routine CoDeleteComment();

    HANDLER(OnClick_btn_01)() { OnClickBack(); }
    CO_HANDLER(OnClick_btn_02)();

    Ref<Label> NODE(m_title, "wdgt_center_center/lbl_name");
    Ref<UICustomWrap> NODE(m_wrap, "scv_list/grid");
    Ref<Label> NODE(m_back_label, "btn_01/lbl_text");
    Ref<Label> NODE(m_action_label, "btn_02/lbl_text");

    // As in "CHAR_1001".
    std::string m_subject_id;
    ViewType m_view_type = ViewType::ALL;
    int64_t m_n_last_req_list_time = 0;
};
