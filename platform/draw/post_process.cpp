/*
 * Puts a camera's picture through the profile that counts for its layers: motion blur, colour,
 * dark corners and glow. A frame runs Begin, Develop and Show in that order, and the last two may
 * only follow a Begin that returned true, since they use its profile without a test. Between them
 * the caller has to aim at the target again, because gathering the glow leaves drawing aimed at a
 * small level. Two full-size textures take turns as this frame's picture and the last one.
 */
#include "platform/draw/post_process.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "base/numbers.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(PostProfile);
REGISTER_COMPONENT(PostProcess);

namespace {

constexpr Pixel WHOLE{255, 255, 255, 255};
constexpr Pixel HALF{128, 128, 128, 255};

// The level that is put over the picture.
constexpr int GLOWING_LEVEL = 2;
// How often it is multiplied by the one before, so that only what is bright is left.
constexpr int DIMMINGS = 7;
// How much each smaller level adds to the one above it.
constexpr Pixel PASSED_ON{200, 200, 200, 0};

// After so many times its fading time nothing is seen of a frame.
constexpr int FADES = 4;

// The grid on which the corners are darkened.
constexpr int COLUMNS = 16;
constexpr int ROWS = 9;

std::vector<PostProfile*> live;

int Halved(int side, int times) {
    return std::max(side >> times, 1);
}

uint8_t ToByte(float share) {
    return RoundHalfEven(255 * std::clamp(share, 0.0f, 1.0f));
}

}  // namespace

Ref<PostProfile> PostProfile::On(LayerMask layers) {
    // Searches from the back, where OnEnable adds, so a newly enabled profile overrides earlier
    // ones on its layer until it is disabled.
    const auto found =
        std::find_if(live.rbegin(), live.rend(), [&](auto* profile) { return layers.Has(profile->GetNode().Layer()); });
    return found == live.rend() ? nullptr : *found;
}

void PostProfile::OnEnable() {
    live.push_back(this);
}

void PostProfile::OnDisable() {
    std::erase(live, this);
}

bool PostProcess::Begin(int width, int height, LayerMask layers) {
    m_profile = PostProfile::On(layers);
    if (!m_profile || Canvas::DriverName() == "software") return false;
    // OnDisable sets the size to zero, so the next Begin comes through here and makes the textures
    // again.
    if (width != m_width || height != m_height) Resize(width, height);
    // The renderer may have had no room for all of them.
    if (!m_picture || !m_last_picture || !std::ranges::all_of(m_levels, &CanvasTexture::Get)) return false;
    Canvas::Aim(&m_picture, {0, 0, width, height});
    return true;
}

void PostProcess::Develop() {
    const bool is_blurred = Clock::GameTime() < m_blur_end + FADES * m_profile->motion_blur;
    // The last picture counts only if it was shown no more than one frame ago. After a gap it
    // would flash up as something old.
    if (is_blurred && m_last_frame + 1 >= Clock::Frame()) AddLastFrame();
    if (bloom && m_profile->bloom > 0) GatherGlow();
}

void PostProcess::Show(PixelRect area) {
    if (place_picture) {
        place_picture(m_picture, area);
    } else {
        Canvas::Cover(m_picture, WHOLE, Blend::Replace);
    }
    Grade(area);
    if (bloom && m_profile->bloom > 0) {
        const uint8_t share = ToByte(m_profile->bloom);
        Canvas::Cover(m_levels[GLOWING_LEVEL], {share, share, share, 255}, Blend::Light);
    }
    // The picture is kept as it was before grading and glow, so these do not build up from frame
    // to frame. The earlier frames blended into it do stay, which gives the trail.
    std::swap(m_picture, m_last_picture);
    m_last_frame = Clock::Frame();
}

void PostProcess::Resize(int width, int height) {
    const auto texture = [&](int halvings) {
        return width > 0 ? CanvasTexture(Halved(width, halvings), Halved(height, halvings)) : CanvasTexture();
    };
    m_width = width;
    m_height = height;
    m_picture = texture(0);
    m_last_picture = texture(0);
    for (int level = 0; level < std::ssize(m_levels); ++level) m_levels[level] = texture(level + 1);
    m_last_frame = 0;
}

void PostProcess::AimAt(int level) const {
    Canvas::Aim(&m_levels[level], {0, 0, Halved(m_width, level + 1), Halved(m_height, level + 1)});
}

void PostProcess::AddLastFrame() const {
    // With a motion blur of 0.1 and a frame of 0.02 seconds, exp(-0.2) keeps 0.82, an alpha of
    // 209. The lower bound spares a division by zero.
    const float kept = std::exp(-Clock::RealDelta() / std::max(m_profile->motion_blur, 0.001f));
    Canvas::Cover(m_last_picture, {255, 255, 255, ToByte(kept)}, Blend::Over);
}

void PostProcess::GatherGlow() const {
    const CanvasTexture* larger = &m_picture;
    for (int level = 0; level < std::ssize(m_levels); ++level) {
        AimAt(level);
        Canvas::Cover(*larger, WHOLE, Blend::Replace);
        if (level == GLOWING_LEVEL) {
            // The copy and seven multiplications give the eighth power: 0.9 falls to 0.43, but 0.5
            // to 0.004.
            for (int i = 0; i < DIMMINGS; ++i) Canvas::Cover(*larger, HALF, Blend::Grade);
        }
        larger = &m_levels[level];
    }
    // Goes from the smallest up, so a level already holds what the smaller ones gave when it is
    // passed on.
    for (int level = std::ssize(m_levels) - 1; level > GLOWING_LEVEL; --level) {
        AimAt(level - 1);
        Canvas::Cover(m_levels[level], PASSED_ON, Blend::Sum);
    }
}

void PostProcess::Grade(PixelRect area) const {
    const auto corner = [&](int column, int row) {
        const Vec2 share(static_cast<float>(column) / COLUMNS, static_cast<float>(row) / ROWS);
        const Vec2 way = share * 2 - Vec2(1, 1);
        const float distance = (way.x * way.x + way.y * way.y) / 2;
        // Full light is a half here, as in HALF. With a vignette of 0.4 the centre gets 0.5, the
        // middle of an edge 0.45 and a corner 0.3.
        const float light = (1 - m_profile->vignette * distance * distance) / 2;
        return Vertex{{area.x + share.x * area.width, area.y + share.y * area.height},
                      ToPixel((m_profile->tint * light).WithAlpha(1)),
                      {}};
    };
    static std::vector<Vertex> quads;
    quads.clear();
    for (int row = 0; row < ROWS; ++row) {
        for (int column = 0; column < COLUMNS; ++column) {
            quads.insert(quads.end(), {corner(column, row), corner(column + 1, row), corner(column + 1, row + 1),
                                       corner(column, row + 1)});
        }
    }
    Canvas::Draw(quads, nullptr, Blend::Grade);
}
