// Figures come into the viewer, and go.
#include "battle/view/figure/u_char_mgr.h"

#include <algorithm>

#include "base/log.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "core/assets/pool_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/controls/drag_spin.h"
#include "platform/draw/post_process.h"
#include "platform/scene/guarded.h"
#include "platform/widgets/texture_widget.h"
#include "state/global_app.h"
#include "state/present.h"
#include "ui/input_lock.h"
#include "ui/loading.h"

REGISTER_COMPONENT(UCharMgr);

namespace {

// To the right, so that the paper shows its whole width.
constexpr Vec3 FIGURE_ANGLES{0, 90, 0};

// It takes a copy, since an action may clear itself.
void Call(std::function<void()> action) {
    if (action) Guarded(action);
}

void PreloadVoice(const std::string& name) {
    if (!name.empty()) Kiln::SoundMgr::inst()->PreSpawnEfxSound(name);
}

void UnloadVoice(const std::string& name) {
    if (!name.empty()) Kiln::SoundMgr::inst()->UnloadEfx(name);
}

}  // namespace

// The camera's place in the scene is where entrances end, so this has to run before the first
// entrance moves it. Release then brings the viewer to its empty state, with the camera off.
void UCharMgr::Open() {
    m_org_cam_pos = m_cam->GetNode().LocalPosition();
    m_org_cam_rot = m_cam->GetNode().LocalRotation();
    GlobalApp::inst()->on_quality_applied.Add(this, [this](const QualityFlags& quality) {
        TogglePostProcess(quality.post_process);
        m_b_enable_touch_sound = true;
    });
    Release();
}

// Without its texture the camera would draw on the screen.
void UCharMgr::Init() {
    renderTexture();
    m_cam->GetNode().SetActive(true);
}

void UCharMgr::ShowOn(TextureWidget& picture, DragSpin& spin) {
    Init();
    // Release drops the texture and the next request makes a new one, so the widget has to be
    // given it each time.
    picture.SetTexture(renderTexture());
    spin.target = charDummy();
}

// Both counters move on, so that loads still under way find themselves out of date when they
// arrive. The name is cleared and the preload list emptied before the figures go back, since
// IsWanted would otherwise find their names there and keep the assets loaded.
void UCharMgr::Release() {
    ++m_last_request;
    ++m_releases;
    m_last_request_char_name.clear();
    m_cam->GetNode().SetActive(false);
    ReleaseChar();
    for (const Preloaded& preloaded : std::exchange(m_l_preload_char, {})) GiveBack(preloaded.figure);
    RotateCharToIdentity();
    if (const AssetRef<RenderTexture> texture = std::exchange(m_cam->target, nullptr)) texture->Release();
}

void UCharMgr::ReleaseChar() {
    // A borrowed figure belongs to its screen. Handing it back first makes the viewer's own figure
    // the current one, and that is the one given back below.
    HandBack();
    const Ref<MChar> figure = std::exchange(currentMChar, nullptr);
    // It has to leave the list before GiveBack, or IsWanted would count the entry as a use of the
    // asset.
    std::erase_if(m_l_preload_char, [&](const Preloaded& preloaded) { return preloaded.figure == figure; });
    GiveBack(figure);
    UnloadVoice(m_voices.appear);
    UnloadVoice(m_voices.feedback);
    m_voices = {};
    m_last_play_sound_name.clear();
    m_f_last_play_anim_time = m_n_char_click_count = 0;
}

AssetRef<RenderTexture> UCharMgr::renderTexture() {
    if (!m_cam->target) m_cam->target = RenderTexture::Create(m_n_rendertexture_width, m_n_rendertexture_height, this);
    return m_cam->target;
}

void UCharMgr::TogglePostProcess(bool on) const {
    if (PostProcess* post = m_cam->GetNode().Get<PostProcess>()) post->SetEnabled(on);
}

Job<> UCharMgr::UpdateMChar(FigureRequest request) {
    const Job<> job;
    if (request.name == m_last_request_char_name) {
        Call(m_on_after_update_char);
        job.Finish();
        return job;
    }

    const auto hold = std::make_shared<InputHold>();
    if (request.is_modal) ShowLoadingUntil(job);
    // The new name goes in before the old figure goes back. IsWanted then no longer finds the old
    // name here, and the old asset can be unloaded.
    m_last_request_char_name = request.name;
    ReleaseChar();
    // Each request takes its own number. If A gets 1 and B gets 2 before A arrives, 1 is no longer
    // m_last_request: A is given back and m_on_after_update_char is not called for it, but its
    // input hold is released and its job ends.
    Create(request, [this, job, hold, request, number = ++m_last_request](Ref<MChar> figure) {
        const bool is_last = number == m_last_request;
        Guarded([&] { is_last ? Show(figure, request) : GiveBack(figure); });
        if (is_last) Call(m_on_after_update_char);
        hold->Release();
        job.Finish();
    });
    return job;
}

Job<> UCharMgr::UpdateBoss(std::string name, Vec3 scale) {
    return UpdateMChar({.name = std::move(name), .scale = scale, .needs_click_sound = false});
}

Job<> UCharMgr::UpdateNPC(std::string name, GameData::ContentsType content_type, bool is_modal) {
    return UpdateMChar({.name = std::move(name), .is_modal = is_modal, .npc_of = content_type});
}

Job<> UCharMgr::PreloadMChar(std::string name, bool needs_click_sound) {
    const Job<> job;
    const FigureRequest request{.name = std::move(name), .needs_click_sound = needs_click_sound};
    // Preloads compare m_releases and not m_last_request, so several can be under way at once and
    // a later UpdateMChar leaves them valid. Only Release makes them out of date.
    Create(request, [this, job, request, releases = m_releases](Ref<MChar> figure) {
        if (figure && releases == m_releases) {
            const Voices voices = VoicesOf(request);
            PreloadVoice(voices.feedback);
            PreloadVoice(voices.appear);
            figure->GetNode().SetActive(false);
            m_l_preload_char.push_back({figure, voices});
        } else {
            MCharMgr::inst()->DestroyCharacter(figure);
        }
        Call(m_on_after_preload_char);
        job.Finish();
    });
    return job;
}

void UCharMgr::ChangeCurrentMChar(const std::string& name) {
    const auto found = std::ranges::find_if(m_l_preload_char, [&](const Preloaded& preloaded) {
        return preloaded.figure && preloaded.figure->m_char_name == name;
    });
    if (found == m_l_preload_char.end()) return Log::Error("The viewer has not preloaded {0}", name);
    // The former figure is only hidden. One that was preloaded stays in the list, and can be shown
    // again without another load.
    if (currentMChar) currentMChar->GetNode().SetActive(false);
    currentMChar = found->figure;
    m_voices = found->voices;
    // The name and the new number make this count as the last request: a load that is still under
    // way is given back when it comes, and UpdateMChar with this name loads nothing.
    m_last_request_char_name = name;
    ++m_last_request;
    RotateCharToIdentity();
    currentMChar->GetNode().SetActive(true);
}

void UCharMgr::Borrow(MChar& figure) {
    // An earlier loan ends first, or its figure would be set aside in place of the viewer's own.
    HandBack();
    m_set_aside = {currentMChar, m_voices};
    Show(&figure, {.name = figure.m_char_name});
}

void UCharMgr::HandBack() {
    // Without a loan nothing happens, so ReleaseChar and Borrow can call this without asking
    // first.
    if (!m_set_aside) return;
    UnloadVoice(m_voices.appear);
    UnloadVoice(m_voices.feedback);
    RotateCharToIdentity();
    currentMChar = m_set_aside->figure;
    m_voices = m_set_aside->voices;
    m_set_aside.reset();
}

void UCharMgr::Create(const FigureRequest& request, std::function<void(Ref<MChar>)> on_arrival) const {
    MCharMgr::inst()->CreateCharacterForNotBattleAsync(request.name, {}, Rotation::FromAngles(FIGURE_ANGLES),
                                                       request.scale, m_tf_dummy, true, std::move(on_arrival));
}

void UCharMgr::Show(MChar* figure, const FigureRequest& request) {
    // A figure that did not come may be asked for again.
    if (!figure) return m_last_request_char_name.clear();
    RotateCharToIdentity();
    currentMChar = figure;
    m_voices = VoicesOf(request);
    PreloadVoice(m_voices.feedback);
}

// Unloading destroys every figure of that name, so it waits for the last of them.
void UCharMgr::GiveBack(MChar* figure) const {
    if (!figure) return;
    // The name is read while the figure still exists, since the check and the unloading after its
    // destruction need it.
    const std::string name = figure->GetNode().Name();
    MCharMgr::inst()->DestroyCharacter(figure);
    if (!IsWanted(name)) Kiln::PoolMgr::inst()->UnLoadSingleAsset(name);
}

// An asset is kept for the last request, even while that is still loading, for a preloaded figure
// and for an active one. Node names are compared with requested names here, so a figure's node
// must bear the name of its template.
bool UCharMgr::IsWanted(const std::string& name) const {
    const auto has_name = [&](Ref<MChar> figure) { return figure && figure->GetNode().Name() == name; };
    return name == m_last_request_char_name || std::ranges::any_of(m_l_preload_char, has_name, &Preloaded::figure) ||
           std::ranges::any_of(MCharMgr::inst()->ActiveChars(), has_name);
}

// Voices are settled when a figure loads: one that came while touch sound was off has none, and
// stays silent after it is turned on. A host takes them from its content's row and does not fall
// back to its motions. A missing row gives empty names, which the voice helpers pass over.
UCharMgr::Voices UCharMgr::VoicesOf(const FigureRequest& request) const {
    if (!m_b_enable_touch_sound || !request.needs_click_sound) return {};
    if (request.npc_of) {
        const GameData::JoNpcInfoRow* npc = Tables().GetNpcInfoRow(*request.npc_of);
        return npc ? Voices{npc->m_snd_appear, npc->m_snd_feedback} : Voices();
    }
    const GameData::JoCharPrfMotionRow* row = Tables().GetPrfMotionData(request.name);
    const GameData::MotionInfo* motion = row ? row->GetMotionInfo(BattleEngine::BE_SKILL_TYPE::NORMAL) : nullptr;
    return motion ? Voices{motion->char_appear_voice_name, motion->char_feed_voice_name} : Voices();
}
