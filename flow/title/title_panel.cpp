// The title: what it shows, and its motions.
#include "flow/title/title_panel.h"

#include <algorithm>

#include "core/locale_mgr.h"
#include "core/settings/current_bundle_version.h"
#include "core/sound_mgr.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/radio_list.h"
#include "platform/content/bundle.h"
#include "platform/native/sign_in.h"
#include "platform/sound/sound_source.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(TitlePanel);

using Kiln::LANG;

namespace {

constexpr ImportedText LANGUAGE_TITLE{74};
constexpr ImportedText SERVER_TITLE{80};
constexpr ImportedText CHANGE_LANGUAGE{89};
constexpr ImportedText CHANGE_SERVER{91};

constexpr LANG LANGUAGES[] = {LANG::kor, LANG::eng, LANG::jpn};
constexpr std::string_view MUSIC = "etc/snd_bgm_login";
constexpr std::string_view SOUNDS[] = {"snd_efx_content_login", "snd_efx_content_cru_shaking"};
constexpr float LOGIN_MOTION_SECONDS = 3;
constexpr float TUTORIAL_MOTION_SECONDS = 2.7f;

// The names follow their dialog's title, in the order of the enumeration.
std::string GetLanguageLocale(LANG language) {
    // The language numbered 2 has the key 74 + 2 = 76. Number 0 would fall on the title itself.
    return ImportedText(LANGUAGE_TITLE.key + NumberOf(language));
}

std::string GetServerLocale(Country country) {
    return ImportedText(SERVER_TITLE.key + NumberOf(country));
}

void ShowInPlace(const Component& group, bool shown) {
    SetShown(&group, shown);
    // Jumping to the tween's end puts the group at its final place at once, wherever an earlier
    // motion had left it.
    if (shown) group.GetNode().Get<NodeTween>()->StopAtEnd();
}

}  // namespace

void TitlePanel::UpdateViewForLogin() {
    ShowView(View::LOGIN);
    UpdateServer();
}

void TitlePanel::UpdateViewForTitle() {
    ShowView(View::TITLE);
    UpdateLanguage();
    SetText(m_server_info, GetServerLocale(GlobalApp::inst()->currentCountry()));
    // A device that has never seen this player's lobby knows no name.
    SetText(m_nickname, Player().profile().nickname);
    // ShowView has just hidden this group, so it has to run first; only a known name brings the
    // group back.
    SetShown(m_nickname->GetNode().Parent(), !Player().profile().nickname.empty());
}

void TitlePanel::PlayTitleBgm() {
    // The clip is loaded on first use, and again after UnloadAssets has dropped it.
    if (!m_music->clip) m_music->clip = Builtin::Load(MUSIC).As<SoundClip>();
    m_music->mute = muteTitleSound.Get();
    // Music that is already playing goes on and doesn't start over, so this can be called
    // repeatedly.
    if (!m_music->mute && !m_music->IsPlaying()) m_music->Play();
}

RoutineHandle TitlePanel::PlayTweens(bool b_tutorial) {
    // A hidden panel starts no motion, and the caller gets an empty handle.
    return IsShown() ? Start(*this, CoPlayTweens(b_tutorial)) : RoutineHandle();
}

void TitlePanel::OnClickBack() {
    // The back key first folds an open list, and asks about quitting only when both are folded.
    if (m_servers->IsUnfolded() || m_languages->IsUnfolded()) {
        OnClick_btn_fold();
    } else {
        Dialog::AskToQuit();
    }
}

void TitlePanel::UnloadAssets(AssistantPanel* next_panel) {
    AssistantPanel::UnloadAssets(next_panel);
    // While the panel is still shown the clip is kept, so unloading doesn't cut off the music.
    if (!IsShown()) m_music->clip = nullptr;
}

void TitlePanel::Init() {
    m_b_use_fade_motion = false;
    // Remembered here because CoPlayTweens sets the basic tweens' delays to 0, and CoEnter needs
    // the first value again.
    m_f_tween_start_delay = m_login_tween->delay;
    using namespace CurrentBundleVersion;
    SetText(m_version, Text::Fill("{0}-{1}-{2}", bundleIdentifier, bundleVersion, bundleVersionCode));
}

void TitlePanel::OnDisableProcess() {
    // Both groups go back to their start, whichever motion was played, so the next showing doesn't
    // begin with the end of the last.
    for (const Node* group : {m_login_group.Get(), m_tutorial_group.Get()}) {
        for (const Ref<NodeTween> tween : group->GetAllBelow<NodeTween>()) tween->StopAtStart();
    }
    for (const std::string_view sound : SOUNDS) Kiln::SoundMgr::inst()->UnloadEfx(sound);
}

void TitlePanel::ShowView(View view) {
    SetShown(m_sign_in, view == View::LOGIN);
    SetShown(m_google, SignIn::IsAvailable(SignInService::GooglePlay));
    ShowInPlace(*m_servers, view == View::LOGIN);
    SetShown(m_touch, view == View::TITLE);
    ShowInPlace(*m_exit, view == View::TITLE);
    ShowInPlace(*m_languages, view == View::TITLE);
    SetShown(m_server_info->GetNode().Parent(), view == View::TITLE);
    SetShown(m_nickname->GetNode().Parent(), false);
}

void TitlePanel::UpdateServer() const {
    const std::vector<AddressInfo>& servers = PlatformMgr::inst()->addrInfo();
    std::vector<std::string> names;
    for (const AddressInfo& server : servers) names.push_back(GetServerLocale(server.country));
    // If the present country isn't in the table, the search gives the end and so an index equal to
    // the count, which RadioList shows as no choice.
    const auto current = std::ranges::find(servers, GlobalApp::inst()->currentCountry(), &AddressInfo::country);
    m_servers->Fill(names, static_cast<int>(current - servers.begin()));
}

void TitlePanel::UpdateLanguage() const {
    std::vector<std::string> names;
    for (const LANG language : LANGUAGES) names.push_back(GetLanguageLocale(language));
    // The index is a position in LANGUAGES, not the language's number. A language outside the
    // three gives 3, which means no choice.
    m_languages->Fill(names, static_cast<int>(std::ranges::find(LANGUAGES, LocaleMgr::inst()->language()) - LANGUAGES));
}

void TitlePanel::MoveBackground(Node& parent) const {
    // The parent comes first, because the position and scale set below are relative to it. Index 0
    // makes the background the first of the group's children.
    m_background->SetParent(&parent);
    m_background->SetSiblingIndex(0);
    m_background->SetLocalPosition({});
    m_background->SetLocalScale({1, 1, 1});
}

Routine TitlePanel::CoEnter() {
    co_await HideLoading();
    // The logo starts at once, and the other tweens wait for the remembered delay.
    for (NodeTween* tween : m_l_basic_tween) tween->delay = tween == m_logo ? 0 : m_f_tween_start_delay;
    PlayBasicTween({});
    // Delay and duration together reach the end of the login tween, so input is let in only after
    // it.
    co_await Wait::Seconds(m_f_tween_start_delay + m_login_tween->duration);
    KUCamera::ClearIgnoreAllEvents();
}

Routine TitlePanel::CoPlayTweens(bool b_tutorial) {
    for (NodeTween* tween : m_l_basic_tween) {
        // Without a delay the tweens begin at once, so the wait below needs to cover the duration
        // alone.
        tween->delay = 0;
        tween->Replay(false);
    }
    // ShowView brings the touch area back when the title is next set up.
    SetShown(m_touch, false);
    m_languages->Unfold(false);
    co_await Wait::Seconds(m_login_tween->duration);

    Node& group = b_tutorial ? *m_tutorial_group : *m_login_group;
    // The background joins the group before the search below, so any tweens it carries are
    // replayed along with the group's own.
    MoveBackground(group);
    for (const Ref<NodeTween> tween : group.GetAllBelow<NodeTween>()) tween->Replay();
    // These are fixed times, not read from the tweens, so a change to a group's motion calls for a
    // look at its constant too.
    co_await Wait::Seconds(b_tutorial ? TUTORIAL_MOTION_SECONDS : LOGIN_MOTION_SECONDS);
}

// Whatever the answer, the list is filled again with what then holds.
Routine TitlePanel::SelectServer(int entry) {
    // The country is copied before the question, so the answer applies to what was tapped even if
    // the table changes meanwhile. An entry outside the table makes at() throw.
    const Country wanted = PlatformMgr::inst()->addrInfo().at(entry).country;
    if (wanted == GlobalApp::inst()->currentCountry()) co_return;
    if (co_await Dialog::Ask(SERVER_TITLE, CHANGE_SERVER(GetServerLocale(wanted)))) {
        PlatformMgr::inst()->ChangeServer(wanted);
    }
    // After a no the tapped radio is still ticked; filling moves the tick back and folds the list.
    UpdateServer();
}

Routine TitlePanel::SelectLanguage(int entry) {
    // UpdateLanguage fills the list in the order of LANGUAGES, so an entry is an index into it.
    const LANG wanted = LANGUAGES[entry];
    if (wanted == LocaleMgr::inst()->language()) co_return;
    if (co_await Dialog::Ask(LANGUAGE_TITLE, CHANGE_LANGUAGE(GetLanguageLocale(wanted)))) {
        GlobalApp::inst()->ChangeLanguage(wanted);
    }
    UpdateLanguage();
}

void TitlePanel::OnClick_btn_server() {
    // With a single server there is nothing to choose, and the list stays folded.
    if (PlatformMgr::inst()->addrInfo().size() > 1) m_servers->Unfold(!m_servers->IsUnfolded());
}

void TitlePanel::OnToggle_rdb_server_sort_(int number, bool on) {
    // Only the radio that gains the tick counts, not one that loses it, or one change could ask
    // twice. With three servers radio 1 is entry 2.
    if (on) Start(*this, SelectServer(m_servers->EntryOf(number)));
}

void TitlePanel::OnClick_btn_language() {
    m_languages->Unfold(!m_languages->IsUnfolded());
}

void TitlePanel::OnToggle_rdb_language_sort_(int number, bool on) {
    // Counted from the bottom as well: of three languages, radio 3 is entry 0, LANG::kor.
    if (on) Start(*this, SelectLanguage(m_languages->EntryOf(number)));
}

void TitlePanel::OnClick_btn_fold() {
    // Both are folded without asking which is open, since folding a folded list changes nothing.
    m_servers->Unfold(false);
    m_languages->Unfold(false);
}
