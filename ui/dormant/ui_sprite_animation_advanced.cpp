/*
 * Gathers the names of matching atlas sprites into a list at the start or when the prefix changes,
 * then steps through it as time passes. A rebuild keeps the index, and the next step brings one
 * past the end of a shorter list back to 0.
 */
#include "ui/dormant/ui_sprite_animation_advanced.h"

#include "platform/draw/atlas.h"
#include "platform/loop/clock.h"
#include "platform/scene/node.h"
#include "platform/widgets/sprite.h"

REGISTER_COMPONENT(UISpriteAnimationAdvanced);

void UISpriteAnimationAdvanced::ResetToBeginning() {
    m_index = 0;
    m_is_playing = true;
    if (!m_names.empty()) ShowFrame();
}

void UISpriteAnimationAdvanced::SetNamePrefix(std::string prefix) {
    if (std::exchange(m_name_prefix, prefix) != prefix) RebuildSpriteList();
}

void UISpriteAnimationAdvanced::RebuildSpriteList() {
    m_names.clear();
    const Ref<Sprite> sprite = GetNode().Get<Sprite>();
    if (!sprite || !sprite->GetAtlas()) return;
    const std::span<const AtlasSprite> all = sprite->GetAtlas()->Sprites();
    const auto take = [&](const AtlasSprite& one) {
        if (one.name.starts_with(m_name_prefix)) m_names.push_back(one.name);
    };
    std::ranges::for_each(all, take);
    // The way back leaves out the atlas's first and last sprite: if a, b, c and d all match, the
    // list is a, b, c, d, c, b, and neither end shows twice in a row.
    for (auto at = std::ssize(all) - 2; m_pingpong && at > 0; --at) take(all[at]);
}

void UISpriteAnimationAdvanced::OnFrame() {
    if (!m_is_playing || frames() < 2 || m_framerate <= 0) return;
    const float frame_seconds = 1.0f / m_framerate;
    // A long gap counts as one second at most, and the time left over is kept for the next frame.
    for (m_seconds += std::min(1.0f, Clock::RealDelta()); m_seconds > frame_seconds; m_seconds -= frame_seconds) {
        if (++m_index >= frames()) {
            m_index = 0;
            // Without a loop the last frame stays on show.
            m_is_playing = m_loop;
        }
        if (m_is_playing) ShowFrame();
    }
}

void UISpriteAnimationAdvanced::ShowFrame() const {
    const Ref<Sprite> sprite = GetNode().Get<Sprite>();
    if (!sprite) return;
    sprite->SetSpriteName(m_names[m_index]);
    if (m_snap) sprite->TakePictureSize();
}
