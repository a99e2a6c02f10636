#include "tests/drive/driver.h"

#include <algorithm>
#include <random>

#include "app/client.h"
#include "base/locale_ruler.h"
#include "core/patch/patch_files.h"
#include "flow/account/platform_mgr.h"
#include "net/http_req_mgr.h"
#include "platform/controls/button.h"
#include "platform/device/prefs.h"
#include "platform/device/random.h"
#include "platform/draw/display.h"
#include "platform/input/input_feed.h"
#include "platform/loop/loop.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "tests/drive/tool_verbs.h"
#include "tests/drive/verbs.h"
#include "tests/support/paths.h"
#include "ui/assistant_panel.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"

namespace {

// This makes 25 frames to a second of the client's time, so a wait of 90 seconds is at most 2250
// frames.
constexpr double FRAME_SECONDS = 0.04;
// Longer than all the time-outs and retries of a request.
constexpr double LONGEST_WAIT = 90;
// One step of a flow may hand over to the next a few frames later.
constexpr int CALM_FRAMES = 4;
// A battle never comes to rest.
constexpr double LONGEST_MOTION = 2;

// What the senders log of a failed exchange without naming its path.
constexpr std::string_view TRANSPORT_ERROR = "Request Finished with Error!";
constexpr std::string_view TIME_OUT = "Timed Out!";
constexpr std::string_view DOWNLOAD_ERROR = "Raise Error";
constexpr std::string_view SHOP_ERROR = "Error, Result : ";

// What the client logs when a player deals with goods that are out of date.
constexpr std::string_view REFUSAL = " was refused: ";

std::string Joined(const auto& texts, std::string_view between) {
    std::string joined;
    for (const std::string& text : texts) (joined += joined.empty() ? "" : between) += text;
    return joined;
}

// A missing text shows as its sheet and key, and a place that nobody filled as it stands.
bool IsUnfinished(std::string_view text) {
    // A text is compared with each sheet's name followed by the colon. The search for a bare colon
    // below comes first, so the names are formatted only for texts that could match.
    const auto names_sheet = [&](LocaleSheet sheet) { return text.find(Text::Fill("{0} : ", sheet)) != text.npos; };
    return text.find("{0}") != text.npos || text.find("{1}") != text.npos ||
           (text.find(" : ") != text.npos && std::ranges::any_of(ValuesOf<LocaleSheet>(), names_sheet));
}

// Whether the server may have made a change that the client doesn't know of yet.
bool MayBeBehind() {
    return HttpReqMgr::inst()->IsOutOfStep() || HttpReqMgr::inst()->IsInTrouble();
}

bool IsAnyClickWaiting() {
    return std::ranges::any_of(Eyes::AllLive<Button>(), [](Ref<Button> button) { return button->IsClickWaiting(); });
}

}  // namespace

// The registry is built on the first call, so set-ups can be added during static initialisation of
// other files, whatever their order.
Registry<void (*)(Driver&)>& SetUps() {
    static Registry<void (*)(Driver&)> set_ups;
    return set_ups;
}

Driver::Driver(Setup setup)
    : local({.seed = setup.seed}),
      patch(BuildDir() / "share/patch", StandInServer::Reach::InProcess),
      m_setup(std::move(setup)),
      m_patch_link(patch) {
    // The client learns of the patch server from the bootstrap data, so the address has to be
    // there before a launch.
    local.server.bootstrap.Set("patchAddress", patch.Address());
}

Driver::~Driver() {
    Quit();
}

// The whole script is parsed before its first step runs, so a step that can't be parsed stops it
// before anything is played. A failing step is rethrown with its line, its text and what the
// screen shows at that moment.
void Driver::Play(std::string_view script) {
    for (Step& step : Step::ParseAll(script)) {
        try {
            Perform(*this, step);
            CheckSoFar();
        } catch (const std::exception& failure) {
            throw StepFailure(Text::Fill("{0}: {1}\n  {2}\n{3}", step.Line(), step.Written(), failure.what(), Look()));
        }
    }
}

// The order matters: lifting the finger may start something that Settle waits for, Settle notes
// the texts that CheckSoFar judges, and the two sides can be compared only once requests are done.
void Driver::Finish() {
    Lift();
    Settle();
    CheckSoFar();
    CompareSides();
}

void Driver::CompareSides() {
    if (!HttpReqMgr::inst()->m_b_req_full_lobby || MayBeBehind()) return;
    const std::vector<std::string> differences = local.Differences();
    if (!differences.empty()) throw StepFailure("the two sides differ:\n    " + Joined(differences, "\n    "));
}

void Driver::Enter(const std::string& account) {
    Install(account, Installation::PATCHED);
    Restart();
}

void Driver::EnterScene(const std::string& name, Installation installation) {
    Install("new", installation);
    // This has to follow Install, which clears the scene.
    m_scene = name;
    Restart();
}

void Driver::Install(const std::string& account, Installation installation) {
    namespace fs = std::filesystem;
    // The client is closed before its data folder is replaced.
    Quit();
    m_data.emplace();
    m_scene.clear();
    m_installation = installation;
    local.server.game.StartOver(account);
    // Requests still held by the servers are thrown away along with m_sent, so TimesSent counts
    // from this installation on.
    local.server.http.TakeRequests();
    patch.TakeRequests();
    m_sent.clear();
    if (installation == Installation::FRESH) return;
    for (const auto& file : fs::directory_iterator(BuildDir() / "share/bundles")) {
        fs::create_symlink(file, *m_data / file.path().filename().string());
    }
    // The list is a copy where the bundles are links, so a client that rewrites it leaves the
    // shared one as it was.
    fs::copy_file(BuildDir() / "share/patch" / Kiln::PatchFiles::LIST, *m_data / Kiln::PatchFiles::LOCAL_LIST);
}

void Driver::Start() {
    if (!m_data) throw StepFailure("a journey begins with an account");
    Quit();
    Launch();
    const auto is_past_logo = [] { return GameStates::Get().CurState >= GAME_STATE_TYPE::LoginState; };
    if (!RunUntil(is_past_logo, LONGEST_WAIT)) throw StepFailure("the logo never ends");
}

// The data folder is kept, so this is a second launch of the same installation.
void Driver::Restart() {
    Start();
    m_scene.empty() ? GoToLobby() : Settle();
}

void Driver::Launch() {
    Loop::Open({.headless = !m_setup.has_window,
                .data_folder = m_data->Path(),
                .builtin_folder = BuildDir() / "share/builtin",
                .screen_width = m_setup.screen_width,
                .screen_height = m_setup.screen_height});
    // Set straight after opening, so that Quit closes the loop even if a later line throws.
    m_is_running = true;
    Device::OverrideNetworkReachable(true);
    // Seeding at each launch gives every restart the same random numbers.
    Random::Seed(m_setup.seed);
    local.ForgetServerTime();
    if (!m_setup.out.empty()) Display::WantPixels();
    // Zero means that no language is stored yet; one that is already stored stays.
    if (Prefs::GetInt(GlobalApp::LANGUAGE_KEY) == 0) Prefs::SetInt(GlobalApp::LANGUAGE_KEY, NumberOf(m_setup.language));
    if (m_installation == Installation::PATCHED) PlatformMgr::acceptTerms.Set(true);
    if (!LoadBootScene()) throw StepFailure("there is no boot scene");
    PlatformMgr::inst()->rel_hello_url = local.server.http.Address() += Bootstrap::PATH;
    PlatformMgr::inst()->site_url = local.server.http.Address();
    ChooseToolScene(m_scene);
    on_launch.Run();
}

// A second call does nothing, which lets Install, Start and the destructor call it freely. The
// finger is dropped without Lift, because that would run one more frame.
void Driver::Quit() {
    if (!std::exchange(m_is_running, false)) return;
    m_finger.reset();
    Loop::Raise(AppEvent::Quit);
    Loop::Close();
}

// Whatever the lobby brings up after the news, or a tutorial in its place, is the journey's own business.
void Driver::GoToLobby() {
    // The random faults and delays pass over requests while this is set, so they don't hit the way
    // into the lobby.
    m_is_entering = true;
    Settle();
    if (GameStates::Get().CurState == GAME_STATE_TYPE::LoginState) Play("tap btn_guest \n tap btn_yes");
    if (GameStates::Get().CurState != GAME_STATE_TYPE::LobbyState) Play("tap btn_touch");
    if (CurrentPanelType() == GAME_PANEL_TYPE::NOTICE) Play("tap btn_confirm");
    m_is_entering = false;
}

void Driver::Frame() {
    if (!m_is_running) throw StepFailure("a journey begins with an account");
    Loop::Step(FRAME_SECONDS);
    on_frame.Run();
}

void Driver::Run(double seconds) {
    RunUntil([] { return false; }, seconds);
}

// The condition is tested before the first frame and after each one, so one that already holds
// costs no time. Two seconds allow 50 frames. While the client isn't running the condition isn't
// called, since it may look at client objects, and Frame throws instead.
bool Driver::RunUntil(const std::function<bool()>& holds, double seconds) {
    for (long frames = std::lround(seconds / FRAME_SECONDS); !m_is_running || !holds(); Frame()) {
        if (frames-- <= 0) return false;
    }
    return true;
}

bool Driver::IsReady() const {
    const bool is_waiting = KUCamera::ignoreAllEvents() || LoadingImgMgr::inst()->CoversTopPanel() ||
                            HttpReqMgr::inst()->IsBusy() || IsAnyClickWaiting();
    // A client that has quit counts as ready, or Settle would wait its full time for it.
    return !is_waiting || Loop::HasQuit();
}

void Driver::Settle() {
    int calm_frames = 0;
    // One busy frame sets the count back to zero. It has to exceed 4, so the client must be found
    // ready five times in a row.
    const auto is_calm = [&] { return (calm_frames = IsReady() ? calm_frames + 1 : 0) > CALM_FRAMES; };
    do {
        if (!RunUntil(is_calm, LONGEST_WAIT)) throw StepFailure("the client never gets ready for the player again");
        // Running out of time here is no failure. Motion may end by starting a request or a
        // loading screen, hence the test that repeats the loop.
        RunUntil([] { return !Eyes::IsAnythingMoving(); }, LONGEST_MOTION);
    } while (!IsReady());
    NoteTexts();
    NotePanel();
}

void Driver::Press(Vec2 point) {
    // There is one finger, so one that is still down is lifted first, which takes a frame of its
    // own.
    Lift();
    m_finger = point;
    InputFeed::Press(0, point);
    Frame();
}

void Driver::MoveTo(Vec2 point) {
    m_finger = point;
    InputFeed::Move(0, point);
    Frame();
}

void Driver::Lift() {
    if (!m_finger) return;
    // The finger goes up where the last press or move left it.
    InputFeed::Lift(0, *std::exchange(m_finger, std::nullopt));
    Frame();
}

void Driver::Strike(Key key) {
    // Both events reach the client within the same frame.
    InputFeed::PressKey(key);
    InputFeed::ReleaseKey(key);
    Frame();
}

void Driver::Fail(const std::string& path, const std::string& how) {
    // Paths in the patch folder are tried as patch faults first. If the word names none, the local
    // server gets it like for any other path and may take it as a result code.
    const std::optional patch_fault =
        path.starts_with(PatchServer::PLATFORM_FOLDER) ? FaultNamed(path, how) : std::nullopt;
    if (patch_fault) {
        patch.Fail(*patch_fault);
    } else if (!local.Fail(path, how)) {
        throw StepFailure("\"" + how + "\" is neither a fault nor a result code");
    }
    // Remembered only once the fault is accepted; CheckSoFar forgives the errors that it brings
    // about.
    m_failed_paths.insert(path);
}

void Driver::FailAtRandom(int one_in) {
    static constexpr const char* FAULTS[] = {"UNKNOWN_ERROR", "delay 3", "cut", "damage", "drop", "502"};
    // The generator lives in the handler and starts from the seed, so the same order of requests
    // meets the same faults. With one_in at 20 about one api request in twenty fails; it can't be
    // 0, being a divisor.
    local.on_request.Add([this, one_in, generator = std::minstd_rand(m_setup.seed)](const std::string& path) mutable {
        if (m_is_entering || !path.starts_with("api/") || generator() % one_in != 0) return;
        Fail(path, FAULTS[generator() % std::size(FAULTS)]);
    });
}

void Driver::DelayAtRandom(double seconds) {
    local.on_request.Add([this, seconds, generator = std::minstd_rand(m_setup.seed)](const std::string& path) mutable {
        if (m_is_entering || !path.starts_with("api/")) return;
        // The divisor runs from 1 to 10, so 3 seconds become anything from 3 down to 0.3. Going to
        // the server directly leaves the path out of m_failed_paths, so errors after a delay still
        // count.
        local.Fail(path, Text::Fill("delay {0}", seconds / (1 + generator() % 10)));
    });
}

bool Driver::TakeErrors(std::string_view part) {
    return std::erase_if(m_log.errors, [&](const std::string& error) { return error.find(part) != error.npos; }) > 0;
}

// Taking the requests empties the servers, so they are gathered in m_sent and each call counts
// over all of them so far.
int Driver::TimesSent(std::string_view path) {
    for (StandInServer* server : std::initializer_list<StandInServer*>{&local.server.http, &patch}) {
        for (std::string& request : server->TakeRequests()) m_sent.push_back(std::move(request));
    }
    return static_cast<int>(std::ranges::count(m_sent, path));
}

void Driver::CheckSoFar() {
    // One failed path also excuses the general messages, which don't say whose they are, and it
    // does so for the later steps too.
    for (const std::string& path : m_failed_paths) {
        for (const std::string_view part :
             {std::string_view(path), TRANSPORT_ERROR, TIME_OUT, DOWNLOAD_ERROR, SHOP_ERROR}) {
            TakeErrors(part);
        }
    }
    if (HttpReqMgr::inst() && MayBeBehind()) TakeErrors(REFUSAL);
    // The list is emptied as it is reported, so the same error doesn't fail the next check again.
    if (!m_log.errors.empty()) throw StepFailure("logged: " + Joined(std::exchange(m_log.errors, {}), "\n  logged: "));
    if (!m_bad_texts.empty()) throw StepFailure(Joined(std::exchange(m_bad_texts, {}), "\n  "));
}

// Texts are only collected here. The set keeps a label that stays on screen from being reported
// twice, and one that is both unfilled and cut is called unfilled.
void Driver::NoteTexts() {
    for (const Ref<Label> label : Eyes::ShownLabels()) {
        const bool is_unfinished = IsUnfinished(label->GetText());
        if (!is_unfinished && !label->IsCut()) continue;
        m_bad_texts.insert(Text::Fill("{0} shows \"{1}\", which is {2}", label->GetNode().Path(), label->GetText(),
                                      is_unfinished ? "missing or unfilled" : "cut"));
    }
}

void Driver::NotePanel() {
    const GAME_PANEL_TYPE kind = CurrentPanelType();
    // A panel is pictured the first time this driver meets it; None isn't recorded.
    if (kind == GAME_PANEL_TYPE::None || !m_panels_seen.insert(kind).second) return;
    const std::string file = Text::Fill("{0}.png", kind);
    // Of several scripts in one run the first keeps the picture.
    static std::set<std::filesystem::path> taken;
    if (taken.insert(m_setup.out / file).second) SavePicture(file);
}

void Driver::SavePicture(const std::filesystem::path& file) const {
    if (m_setup.out.empty()) return;
    const std::filesystem::path path = m_setup.out / file;
    std::filesystem::create_directories(path.parent_path());
    Display::SaveScreenshot(path);
}

std::string Driver::Look() const {
    // This is called while a failure is being reported, when the client may be closed or have no
    // screens yet, so it gives an empty text then.
    if (!m_is_running || !GuiMgr::inst()) return {};
    std::vector<std::string> panels, targets, texts;
    for (const auto& entry : GuiMgr::inst()->Ruler().History()) panels.emplace_back(NameOf(entry->panel_type));
    for (const Eyes::Target& target : Eyes::Targets()) targets.push_back(Eyes::NameOf(target));
    for (const Ref<Label> label : Eyes::ShownLabels()) texts.push_back(StepWord{Eyes::TextOf(*label), true}.Written());
    return Text::Fill("panels: {0}\nholds of the input: {1}{2}\nto tap: {3}\ntexts: {4}\n{5}", Joined(panels, " > "),
                      KUCamera::HoldCount(), LoadingImgMgr::inst()->isLoadingImgActive() ? ", loading screen up" : "",
                      Joined(targets, ", "), Joined(texts, " "), ToolVerbs::Look());
}
