/*
 * Turns real time into a count of due frames and has the decoder catch up with it. Play opens the
 * video if need be and shows a frame at once; from then on OnFrame adds the time that has passed
 * and decodes whole frames. At its end a video stops but keeps its decoder, so the next Play goes
 * round to frame 0 without opening it again.
 */
#include "platform/video/video_player.h"

#include <algorithm>
#include <cmath>

#include "base/files.h"
#include "base/log.h"
#include "platform/content/bundle.h"
#include "platform/draw/display.h"
#include "platform/loop/clock.h"
#include "platform/video/video_decoder.h"

REGISTER_ASSET(VideoClip);
REGISTER_COMPONENT(VideoPlayer);

namespace {

constexpr std::string_view FILE_SCHEME = "file://";
// After a long stop it goes on where it was, and doesn't decode all that it has missed.
constexpr double MOST_DUE_FRAMES = 8;

std::unique_ptr<VideoDecoder> OpenFile(std::string_view url) {
    if (!url.starts_with(FILE_SCHEME)) return nullptr;
    const std::string path(url.substr(FILE_SCHEME.size()));
    const std::optional<std::string> bytes = Files::Read(path);
    std::unique_ptr<VideoDecoder> decoder = bytes ? VideoDecoder::Open(*bytes) : nullptr;
    // Only a file that could be read but not decoded is reported as damaged, not one that is
    // absent.
    if (bytes && !decoder) Bundle::OnDamage().Run(path);
    return decoder;
}

}  // namespace

bool VideoPlayer::Prepare() {
    // The old decoder goes first, so a failure leaves the player unprepared.
    Stop();
    m_decoder = clip ? VideoDecoder::Open(clip->Contents()) : OpenFile(url);
    if (!m_decoder) Log::Error("The video {0} is missing or damaged", clip ? clip->Name() : url);
    return IsPrepared();
}

void VideoPlayer::Play() {
    if (m_is_playing || (!IsPrepared() && !Prepare())) return;
    m_is_playing = true;
    m_due = 0;
    m_decoder->Advance();
    Show();
}

void VideoPlayer::Stop() {
    m_is_playing = false;
    m_decoder = nullptr;
}

int VideoPlayer::FrameCount() const {
    return m_decoder ? m_decoder->FrameCount() : 0;
}

int VideoPlayer::Width() const {
    return m_decoder ? m_decoder->Width() : 0;
}

int VideoPlayer::Height() const {
    return m_decoder ? m_decoder->Height() : 0;
}

void VideoPlayer::OnFrame() {
    if (!m_is_playing) return;
    m_due += Clock::RealDelta() * m_decoder->Rate();
    if (m_due < 1) return;
    // This is asked only when another frame is due, so the last one stays for its full time.
    if (IsAtEnd()) {
        m_is_playing = false;
        return;
    }
    // With 3.4 frames due, skipping decodes three and shows the third; otherwise the count becomes
    // 1.4 and a single frame follows. Both keep the 0.4.
    m_due = std::min(m_due, skips_late_frames ? MOST_DUE_FRAMES : 1 + std::fmod(m_due, 1));
    for (; m_due >= 1 && !IsAtEnd(); --m_due) m_decoder->Advance();
    Show();
}

bool VideoPlayer::IsAtEnd() const {
    return !loops && m_decoder->Frame() + 1 == FrameCount();
}

// Callers do this last, as a handler may call Stop and so drop the decoder.
void VideoPlayer::Show() {
    if (target_texture && Display::DrawsPixels()) target_texture->CopyFrom(m_decoder->Picture());
    on_frame.Run(m_decoder->Frame());
}
