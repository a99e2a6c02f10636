#include "platform/widgets/glyph_cache.h"

#include <map>
#include <tuple>
#include <vector>

#include "platform/loop/loop.h"
#include "platform/widgets/panel.h"

namespace {

constexpr int PAGE_SIDE = 1024;
constexpr size_t MAX_PAGES = 6;
// A clear rim around each glyph keeps its edges smooth when it is turned or stretched.
constexpr int RIM = 1;

using Key = std::tuple<uint64_t, char32_t, float, float, float>;

std::map<Key, Glyph> glyphs;
std::vector<AssetRef<Texture>> pages;
// The row of the last page that is being filled: where it begins, how far it is full and how high it is.
PixelRect shelf;

void Forget() {
    glyphs.clear();
    pages.clear();
    Panel::RedrawAll();
}

const PhaseHook TRIM(Phase::Layout, [] {
    if (pages.size() > MAX_PAGES) Forget();
});
const PhaseHook CLOSE(Phase::Close, Forget);

// Room on the last page.
PixelRect Reserve(int width, int height) {
    if (shelf.width + width > PAGE_SIDE) shelf = {0, shelf.y + shelf.height, 0, 0};
    if (pages.empty() || shelf.y + height > PAGE_SIDE) {
        pages.push_back(MakeAsset<Texture>(Image(PAGE_SIDE, PAGE_SIDE, {255, 255, 255, 0})));
        shelf = {};
    }
    const PixelRect room{shelf.width, shelf.y, width, height};
    shelf.width += width;
    shelf.height = std::max(shelf.height, height);
    return room;
}

Glyph Store(const GlyphImage& drawn) {
    const int width = drawn.image.Width() + 2 * RIM;
    const int height = drawn.image.Height() + 2 * RIM;
    if (drawn.image.IsEmpty() || width > PAGE_SIDE || height > PAGE_SIDE) return {};
    const PixelRect room = Reserve(width, height);
    pages.back()->Paste(drawn.image, room.x + RIM, room.y + RIM);

    constexpr float SHARE = 1.0f / PAGE_SIDE;
    return {pages.back(),
            {room.x * SHARE, 1 - (room.y + height) * SHARE, width * SHARE, height * SHARE},
            Rect(drawn.left - RIM, drawn.top + RIM - height, width, height)};
}

}  // namespace

Glyph GlyphCache::Find(Typeface& typeface, char32_t character, const GlyphStyle& style) {
    const auto [entry, is_new] =
        glyphs.try_emplace({typeface.Serial(), character, style.size, style.shift, style.spread});
    if (is_new) entry->second = Store(typeface.Draw(character, style));
    return entry->second;
}
