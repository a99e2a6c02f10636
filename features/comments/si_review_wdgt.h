// A row of the comment board.
#pragma once

#include "ui/assistant_widget.h"

class Label;
class Sprite;
struct Comment;

// One comment with its rank and its votes, which are buttons.
class SiReviewWdgt : public AssistantWidget {
public:
    COMPONENT(SiReviewWdgt, AssistantWidget);

    // Rank 0 is none.
    void UpdateView(const Comment& comment, int rank);

private:
    void OnRequestVote(bool b_like) const;

    HANDLER(OnClick_btn_good)() { OnRequestVote(true); }
    HANDLER(OnClick_btn_bad)() { OnRequestVote(false); }

    Ref<Sprite> NODE(m_rank_plate, "grp_rank/spr_bg");
    Ref<Label> NODE(m_rank, "grp_rank/lbl_rank");
    Ref<Label> NODE(m_author, "lbl_user_name");
    Ref<Label> NODE(m_message, "lbl_message");
    Ref<Label> NODE(m_date, "lbl_date");
    Ref<Label> NODE(m_likes, "btn_good/lbl_text");
    Ref<Label> NODE(m_dislikes, "btn_bad/lbl_text");

    int64_t m_n_comment_id = 0;
    bool m_b_mine = false;
};
