/*
 * Shows a download's progress while the player leafs through three books. UpdateView resets the
 * bar and reads the total; enabling the panel then starts a routine that lets the patch go on,
 * waits for its end and raises the done flag. Progress events move the bar in between. The buttons
 * go through ChangeContents and ChangeInfo, which share the open book and its page index.
 */
#include "flow/title/patch_panel.h"

#include <algorithm>

#include "core/patch/patch_mgr.h"
#include "flow/title/start_status.h"
#include "platform/controls/slider.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PatchPanel);

using Kiln::PatchMgr;

namespace {

constexpr ImportedText DOWNLOADING{61};
constexpr int PAGE_COUNT = 6;

// The pictures of a book are numbered from 1. Its texts follow one another, page by page.
struct Book {
    std::string_view picture_prefix;
    int first_key;
};

constexpr Book WORLD_BOOK{"patch_world_", 1001};
constexpr Book STORY_BOOK{"patch_story_", 1101};
constexpr Book CHAR_BOOK{"patch_char_", 1201};

// Keys advance by the number of labels on a page: index 2 of the story book, with seven labels,
// shows patch_story_3 and the texts 1115 to 1121. The order of the labels must therefore match the
// order of the texts.
void ShowPage(const Book& book, int index, Sprite& picture, std::initializer_list<Label*> labels) {
    picture.SetSpriteName(Text::Fill("{0}{1}", book.picture_prefix, index + 1));
    int key = book.first_key + index * static_cast<int>(labels.size());
    for (Label* label : labels) SetText(label, ImportedText(key++));
}

}  // namespace

void PatchPanel::UpdateView() {
    // Cleared for each run, or a second one would count as seen before it began.
    m_b_progress_done = false;
    m_n_total_patch_count = PatchMgr::inst()->totalPatchFileCount();
    UpdatePatchProgress(0);
    ChangeContents(PatchContents::MENU);
}

void PatchPanel::OnProgress() {
    if (PatchMgr::inst()->isStarted()) UpdatePatchProgress(PatchMgr::inst()->patchProgressIndex());
}

void PatchPanel::OnClickBack() {
    ChangeContents(PatchContents::MENU);
}

// After a failure the bar stays where it is.
Routine PatchPanel::CoUpdatePatchProgress() {
    PatchMgr& patch = *PatchMgr::inst();
    co_await Wait::Until([&] { return patch.isStarted(); });
    patch.SetReady(true);
    co_await Wait::Until([&] { return patch.isComplete(); });
    // The done flag stays false as well, so nobody takes a failed run for a finished one.
    if (StartStatus::HasFailed()) co_return;
    UpdatePatchProgress(m_n_total_patch_count);
    // A frame passes between filling the bar and raising the flag, so whoever polls
    // isProgressDone() doesn't move on before the full bar is drawn.
    co_await Wait::EndOfFrame();
    m_b_progress_done = true;
}

void PatchPanel::UpdatePatchProgress(int downloaded_count) const {
    // Zero is handled apart, so an empty patch doesn't divide by its total of 0. The cast keeps
    // the fraction: 3 of 12 gives 0.25.
    const float share = downloaded_count > 0 ? static_cast<float>(downloaded_count) / m_n_total_patch_count : 0;
    m_bar->SetValue(share);
    SetText(m_progress, DOWNLOADING(Text::Format(share, "0.00%")));
}

void PatchPanel::ChangeContents(PatchContents contents) {
    using enum PatchContents;
    m_current_contents = contents;
    // Each book opens at its first page, which ChangeInfo(0) fills in at the end.
    m_n_last_info_index = 0;
    SetShown(m_menu, contents == MENU);
    SetShown(m_world, contents == WORLD);
    SetShown(m_story, contents == STORY);
    SetShown(m_char, contents == CHAR);
    SetShown(m_close, contents != MENU);
    SetShown(m_arrows, contents != MENU);
    ChangeInfo(0);
}

void PatchPanel::ChangeInfo(int step) {
    // Steps past either end stay there: from index 5 a step of 1 gives 5 again.
    const int index = m_n_last_info_index = std::clamp(m_n_last_info_index + step, 0, PAGE_COUNT - 1);
    switch (m_current_contents) {
        case PatchContents::MENU: return;
        case PatchContents::WORLD: ShowPage(WORLD_BOOK, index, *m_world_picture, {m_world_title, m_world_text}); break;
        case PatchContents::STORY:
            ShowPage(STORY_BOOK, index, *m_story_picture,
                     {m_story_name, m_age, m_birthday, m_blood_type, m_likes, m_dislikes, m_story_text});
            break;
        case PatchContents::CHAR:
            ShowPage(CHAR_BOOK, index, *m_char_picture, {m_char_name, m_char_lines, m_char_text});
            break;
    }
    SetShown(m_left, index > 0);
    SetShown(m_right, index + 1 < PAGE_COUNT);
}
