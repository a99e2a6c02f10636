// What the player sees during a download.
#pragma once

#include <string>
#include <vector>

#include "ui/assistant_panel.h"

class ProgressBar;

// Shows how many archives have arrived, and meanwhile offers three small books: on the world, on the people of its
// story and on the companions. The download waits until it is shown, and the back key never closes it.
class PatchPanel : public AssistantPanel {
public:
    COMPONENT(PatchPanel, AssistantPanel);

    // Prepares it for a run.
    void UpdateView();
    // Some of a file has arrived.
    void OnProgress();
    // Whether the full bar has been seen.
    bool isProgressDone() const { return m_b_progress_done; }

    void OnClickBack() override;

private:
    enum class PatchContents { MENU, WORLD, STORY, CHAR };

    void Init() override { m_b_use_fade_motion = false; }
    void OnEnableProcess() override { Start(*this, CoUpdatePatchProgress()); }
    Routine CoUpdatePatchProgress();
    void UpdatePatchProgress(int downloaded_count) const;
    void ChangeContents(PatchContents contents);
    void ChangeInfo(int step);

    HANDLER(OnClick_btn_world)() { ChangeContents(PatchContents::WORLD); }
    HANDLER(OnClick_btn_story)() { ChangeContents(PatchContents::STORY); }
    HANDLER(OnClick_btn_char)() { ChangeContents(PatchContents::CHAR); }
    HANDLER(OnClick_btn_closed)() { ChangeContents(PatchContents::MENU); }
    HANDLER(OnClick_btn_left)() { ChangeInfo(-1); }
    HANDLER(OnClick_btn_right)() { ChangeInfo(1); }

    Ref<ProgressBar> NODE(m_bar, "prg_patch");
    Ref<Label> NODE(m_progress, "lbl_patch");
    Ref<Node> NODE(m_menu, "grp_menu");
    Ref<Node> NODE(m_close, "btn_closed");
    Ref<Node> NODE(m_arrows, "grp_arrow");
    Ref<Node> NODE(m_left, "btn_left");
    Ref<Node> NODE(m_right, "btn_right");

    Ref<Node> NODE(m_world, "grp_world");
    Ref<Sprite> NODE(m_world_picture, "grp_world/spr_world");
    Ref<Label> NODE(m_world_title, "grp_world/grp_contents/lbl_title");
    Ref<Label> NODE(m_world_text, "grp_world/grp_contents/lbl_info");

    Ref<Node> NODE(m_story, "grp_story");
    Ref<Sprite> NODE(m_story_picture, "grp_story/spr_story");
    Ref<Label> NODE(m_story_name, "grp_story/grp_contents/lbl_name");
    Ref<Label> NODE(m_age, "lbl_age");
    Ref<Label> NODE(m_birthday, "lbl_birthday");
    Ref<Label> NODE(m_blood_type, "lbl_type");
    Ref<Label> NODE(m_likes, "lbl_like");
    Ref<Label> NODE(m_dislikes, "lbl_dislike");
    Ref<Label> NODE(m_story_text, "grp_story/grp_contents/lbl_explanation");

    Ref<Node> NODE(m_char, "grp_char");
    Ref<Sprite> NODE(m_char_picture, "grp_char/spr_char");
    Ref<Label> NODE(m_char_name, "grp_char/grp_contents/lbl_name");
    Ref<Label> NODE(m_char_lines, "lbl_lines");
    Ref<Label> NODE(m_char_text, "grp_char/grp_contents/lbl_explanation");

    PatchContents m_current_contents = PatchContents::MENU;
    int m_n_last_info_index = 0;
    int m_n_total_patch_count = 0;
    bool m_b_progress_done = false;
};
