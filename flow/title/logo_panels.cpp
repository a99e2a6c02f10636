/*
 * Runs the panels shown ahead of the title. A logo's time on screen comes from its own fade, and
 * the publisher's panel starts a routine on being enabled that raises a flag once that time has
 * passed. The same panel can ready a video that draws into a texture of the clip's size, and gives
 * up clip and texture when its assets are unloaded.
 */
#include "flow/title/logo_panels.h"

#include <algorithm>

#include "base/numbers.h"
#include "platform/content/bundle.h"
#include "platform/tween/node_tween.h"
#include "platform/video/video_player.h"
#include "platform/widgets/texture_widget.h"
#include "ui/dialog.h"

REGISTER_COMPONENT(LogoPanel);
REGISTER_COMPONENT(CompanyLogoPanel);
REGISTER_COMPONENT(PublisherLogoPanel);
REGISTER_COMPONENT(AuthorityPanel);

namespace {

constexpr std::string_view LOGO_VIDEO = "etc/Varirazav_W_1280 720";

// What overflows lies outside the screen.
void CoverScreen(Widget& widget, const Texture& picture) {
    // The larger ratio wins, so neither side falls short: on a 1280 by 1080 interface a 1280 by
    // 720 picture takes max(1, 1.5) and becomes 1920 by 1080.
    const Vec2 screen = InterfaceSize();
    const float scale = std::max(screen.x / picture.Width(), screen.y / picture.Height());
    widget.SetSize(RoundUp(picture.Width() * scale), RoundUp(picture.Height() * scale));
}

}  // namespace

float LogoPanel::Duration() const {
    return m_logo->delay + m_logo->duration;
}

void LogoPanel::Init() {
    m_b_use_fade_motion = false;
}

VideoPlayer& PublisherLogoPanel::ResetVidTillo() {
    VideoPlayer& player = *m_video;
    // The clip stays until UnloadAssets clears it, so a second call doesn't load it again.
    if (!player.clip) player.clip = Builtin::Load(LOGO_VIDEO).As<VideoClip>();
    player.skips_late_frames = false;
    SetShown(&player, true);
    // The video's size is read only after Prepare has succeeded. On failure the caller still gets
    // the player, with its node shown but no new target texture.
    if (!player.Prepare()) return player;

    player.target_texture = RenderTexture::Create(player.Width(), player.Height(), this);
    TextureWidget& screen = *player.GetNode().Get<TextureWidget>();
    screen.SetTexture(player.target_texture);
    CoverScreen(screen, *player.target_texture);
    return player;
}

void PublisherLogoPanel::UnloadAssets(AssistantPanel* next_panel) {
    // Playback ends before the clip and the texture it uses are let go. The widget was given the
    // same texture, so its reference is cleared too.
    m_video->Stop();
    m_video->clip = nullptr;
    m_video->target_texture = nullptr;
    m_video->GetNode().Get<TextureWidget>()->SetTexture(nullptr);
    LogoPanel::UnloadAssets(next_panel);
}

Routine PublisherLogoPanel::CoIntro() {
    SetShown(m_logo, true);
    SetShown(m_ground, true);
    co_await Wait::Seconds(Duration());
    m_end_intro_motion = true;
}

void AuthorityPanel::OnClickBack() {
    Dialog::AskToQuit();
}
