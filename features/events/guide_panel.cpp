/*
 * Shows the guide as two linked lists and the contents of one page. Only the indices of tab, topic
 * and page are stored; Topics and Pages look up the rows from them on each call. The Choose
 * methods therefore set their index first, redraw, and then call the one below, down to DrawPage.
 * The two buttons find their page again through the same indices.
 */
#include "features/events/guide_panel.h"

#include "base/log.h"
#include "features/events/si_guide_wdgt.h"
#include "features/lobby/door.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/content_checks.h"
#include "ui/panel_type.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(GuidePanel);

using GameData::ContentsType;
using GameData::GuideMinorData;

namespace {

// A page that links to the story has the number of its stage, and leads there only once that can be reached.
bool HasShortCut(const GuideMinorData& page) {
    if (page.content_link != ContentsType::CHAPTER) return page.content_link != ContentsType::NONE;
    // With 41 as the last stage, the page numbered 42 has the short cut and the one numbered 43
    // has not.
    return page.minor_category <= Player().m_dungeons.m_n_last_dungeon_stage_id + 1;
}

}  // namespace

void GuidePanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::GUIDE);
    m_wrap->Initialize<SiGuideWdgt>([this](SiGuideWdgt& row, int index) {
        // The comparison is made when the row is drawn, so the mark moves to another topic only
        // with a redraw.
        row.UpdateView({LocaleSheet::GUIDE_MENU, Topics()[index].middle_category}, index == m_topic,
                       [this, index] { ChooseTopic(index); });
    });
    m_minor_wrap->Initialize<SiGuideWdgt>([this](SiGuideWdgt& row, int index) {
        row.UpdateView({LocaleSheet::GUIDE_CONTENT_TITLE, Pages()[index].minor_category}, index == m_page,
                       [this, index] { ChoosePage(index); });
    });
}

void GuidePanel::UpdateView(int major_tab) {
    // Must be set before ChooseTab, which ends in DrawPage, where it decides whether the short cut
    // is shown.
    m_b_lobby_panel = CurrentPanelType() == GAME_PANEL_TYPE::LOBBY;
    // A number without a tab throws here, before the choice is changed.
    m_tabs.at(major_tab)->SetSilently(true);
    ChooseTab(major_tab);
}

std::span<const GameData::GuideData> GuidePanel::Topics() const {
    if (m_tab >= std::ssize(Tables().m_guide.m_l_rows)) return {};
    return Tables().GetMiddleRowList(m_tab);
}

std::span<const GuideMinorData> GuidePanel::Pages() const {
    // Without topics even index 0 is out of range, so an empty tab also gives no pages, and
    // ChoosePage hides the contents.
    if (m_topic >= std::ssize(Topics())) return {};
    return Topics()[m_topic].l_minor_data;
}

void GuidePanel::OnToggle_rdb_major_(int number, bool on) {
    if (on) ChooseTab(number);
}

void GuidePanel::ChooseTab(int tab) {
    m_tab = tab;
    m_wrap->Refresh(Topics().size(), true);
    // The old tab's topic is still marked until this sets it to 0 and draws the rows again.
    ChooseTopic(0);
}

void GuidePanel::ChooseTopic(int topic) {
    m_topic = topic;
    // The topics stay the same and only the mark moves, so a redraw is enough. The pages are
    // others, perhaps in another number, and need a refresh.
    m_wrap->Redraw();
    m_minor_wrap->Refresh(Pages().size(), true);
    ChoosePage(0);
}

void GuidePanel::ChoosePage(int page) {
    m_page = page;
    m_minor_wrap->Redraw();
    const bool exists = page < std::ssize(Pages());
    SetShown(m_contents, exists);
    if (exists) DrawPage(Pages()[page]);
}

void GuidePanel::DrawPage(const GuideMinorData& page) {
    SetText(m_title, TextKey{LocaleSheet::GUIDE_CONTENT_TITLE, page.minor_category});
    SetText(m_text, TextKey{LocaleSheet::GUIDE_CONTENT_TEXT, page.minor_category});
    SetShown(m_picture, !page.spr_name.empty());
    if (!page.spr_name.empty()) SetAtlasToSprite(*m_picture, page.atl_name, page.spr_name);
    SetShown(m_play, !page.tutorial_link.empty());
    SetShown(m_short_cut, m_b_lobby_panel && HasShortCut(page));
}

void GuidePanel::OnClick_btn_playing() {
    const std::string link = Pages()[m_page].tutorial_link;
    // The link is text and must match the name of a tutorial type. One that does not is logged,
    // and nothing is played.
    if (const auto manual = ParseEnum<GameData::TutorialType>(link)) return Stories::PlayManual(*manual);
    Log::Error("The guide links to the unknown tutorial {0}.", link);
}

// Only now does the story move to the page's stage: a battle that is being prepared below must stay its own.
void GuidePanel::OnClick_btn_short_cut() {
    // Copied, so that what follows Close no longer depends on the panel's indices.
    const GuideMinorData page = Pages()[m_page];
    // Content that is not open ends the click here, with the guide still on the screen.
    if (!CheckContentOpenAndPopup(page.content_link)) return;
    Close();
    page.content_link == ContentsType::CHAPTER ? Lobby::ShowStage(page.minor_category)
                                               : Lobby::Route(page.content_link);
}
