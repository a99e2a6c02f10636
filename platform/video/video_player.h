// Plays videos, without sound.
#pragma once

#include <memory>
#include <string>

#include "platform/draw/render_texture.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"
#include "platform/video/video_clip.h"

class VideoDecoder;

// Decodes a clip or a file on real time, and stretches each frame into a render texture. It never starts by itself,
// and stands still while its node is hidden. Without a display the frames are counted all the same.
class VideoPlayer : public Component {
public:
    COMPONENT(VideoPlayer, Component);

    // Opens the clip, or without one the address. What is missing or damaged is logged and gives false.
    bool Prepare();
    bool IsPrepared() const { return m_decoder != nullptr; }
    // Shows the first frame and goes on from there. It prepares if need be.
    void Play();
    // The texture keeps the last frame. The next play prepares anew.
    void Stop();
    bool IsPlaying() const { return m_is_playing; }

    // Each is 0 until it is prepared.
    int FrameCount() const;
    int Width() const;
    int Height() const;

    AssetRef<VideoClip> FIELD(clip);
    // "file://" and a path.
    std::string FIELD(url);
    bool FIELD(loops);
    // Off, a slow game shows every frame and so slows the video down.
    bool FIELD_DEFAULT(skips_late_frames, true);
    AssetRef<RenderTexture> target_texture;
    // A frame is shown; they count from 0.
    HandlerList<int> on_frame;

private:
    void OnFrame() override;
    bool IsAtEnd() const;
    void Show();

    std::shared_ptr<VideoDecoder> m_decoder;
    // How many frames are due, with the fraction of the next.
    double m_due = 0;
    bool m_is_playing = false;
};
