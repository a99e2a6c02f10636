/*
 * Draws textured triangles through one SDL renderer, which Open must create before textures are
 * made. Aim picks a target and an area, and Fill, Draw and Cover then work within it. While a tape
 * is set, Aim, Fill and Draw also append themselves to it as functions that repeat the call.
 * Textures that couldn't be made hold null and are skipped when drawn.
 */
#include "platform/draw/canvas.h"

#include <algorithm>
#include <array>
#include <utility>
#include <vector>

#include <SDL.h>

#include "platform/draw/triangles.h"

namespace {

static_assert(sizeof(Pixel) == sizeof(SDL_Color));

SDL_Renderer* renderer = nullptr;
SDL_Rect aimed_area;
Canvas::Tape* tape = nullptr;

SDL_Texture* MakeTexture(int width, int height, SDL_TextureAccess access) {
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, access, width, height);
    if (texture) SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

// One that changes the colour and leaves the alpha alone.
SDL_BlendMode ColorMode(SDL_BlendFactor of_new, SDL_BlendFactor of_old) {
    return SDL_ComposeCustomBlendMode(of_new, of_old, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDOPERATION_ADD);
}

// Sum adds alpha too, which SDL's own Add leaves alone. Light gives old * (1 + new): 0.4 lit by
// 0.5 becomes 0.6. Grade gives 2 * old * new, so a new value of one half changes nothing.
SDL_BlendMode ModeOf(Blend blend) {
    constexpr SDL_BlendFactor ALL = SDL_BLENDFACTOR_ONE;
    constexpr SDL_BlendOperation SUM = SDL_BLENDOPERATION_ADD;
    switch (blend) {
        case Blend::Over: return SDL_BLENDMODE_BLEND;
        case Blend::Add: return SDL_BLENDMODE_ADD;
        case Blend::Sum: return SDL_ComposeCustomBlendMode(ALL, ALL, SUM, ALL, ALL, SUM);
        case Blend::Light: return ColorMode(SDL_BLENDFACTOR_DST_COLOR, ALL);
        case Blend::Grade: return ColorMode(SDL_BLENDFACTOR_DST_COLOR, SDL_BLENDFACTOR_SRC_COLOR);
        case Blend::Replace: break;
    }
    return SDL_BLENDMODE_NONE;
}

// The two triangles of each of so many quads.
std::span<const int> Triangles(size_t quads) {
    static std::vector<int> indices;
    // Six indices stand for four vertices, so 12 stored ones continue at vertex 8. The list only
    // grows, and a returned span holds until the next growth.
    for (int first = indices.size() / 6 * 4; indices.size() < quads * 6; first += 4) {
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    return {indices.data(), quads * 6};
}

template <class Index>
void Submit(std::span<const Vertex> vertices, std::span<const Index> indices, SDL_Texture* texture) {
    // Needs at least one vertex. SDL finds positions, colours and UVs by stepping a whole Vertex
    // at a time from here.
    const Vertex& first = vertices.front();
    SDL_RenderGeometryRaw(renderer, texture, &first.position.x, sizeof(Vertex),
                          reinterpret_cast<const SDL_Color*>(&first.color), sizeof(Vertex), &first.uv.x, sizeof(Vertex),
                          vertices.size(), indices.data(), indices.size(), sizeof(Index));
}

void Submit(std::span<const Vertex> quads, SDL_Texture* texture) {
    Submit(quads, Triangles(quads.size() / 4), texture);
}

// What was blended into a clear target has its colour multiplied by its alpha already, and must not be dimmed twice.
// False when the renderer can't blend that way.
bool SubmitMultiplied(std::span<const Vertex> quads, SDL_Texture* texture) {
    const SDL_BlendFactor kept = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    // White at alpha 128 over a clear target is stored as 128; the usual blend would halve it
    // again to 64.
    const SDL_BlendMode mode = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, kept, SDL_BLENDOPERATION_ADD,
                                                          SDL_BLENDFACTOR_ONE, kept, SDL_BLENDOPERATION_ADD);
    if (SDL_SetTextureBlendMode(texture, mode) != 0) return false;
    static std::vector<Vertex> multiplied;
    multiplied.assign(quads.begin(), quads.end());
    // Vertex colours need the same treatment, or a fade would lower alpha alone: 200 at alpha 128
    // becomes 200 * 128 / 255 = 100.
    for (Vertex& vertex : multiplied) {
        Pixel& color = vertex.color;
        for (uint8_t* channel : {&color.r, &color.g, &color.b}) *channel = *channel * color.a / 255;
    }
    Submit(multiplied, texture);
    return true;
}

}  // namespace

CanvasTexture::CanvasTexture(const Image& image)
    : m_texture(MakeTexture(image.Width(), image.Height(), SDL_TEXTUREACCESS_STATIC)) {
    Paste(image, 0, 0);
}

CanvasTexture::CanvasTexture(const PackedImage& image)
    : m_texture(MakeTexture(image.Width(), image.Height(), SDL_TEXTUREACCESS_STATIC)) {
    image.Unpack([this](const Image& band, int y) { Paste(band, 0, y); });
}

CanvasTexture::CanvasTexture(int width, int height)
    : m_texture(MakeTexture(width, height, SDL_TEXTUREACCESS_TARGET)), m_is_target(true) {
    // SDL leaves a new texture's contents undefined, so all of it is written once.
    Paste(Image(width, height), 0, 0);
}

CanvasTexture& CanvasTexture::operator=(CanvasTexture&& other) {
    std::swap(m_texture, other.m_texture);
    std::swap(m_is_target, other.m_is_target);
    return *this;
}

CanvasTexture::~CanvasTexture() {
    if (m_texture) SDL_DestroyTexture(m_texture);
}

void CanvasTexture::Paste(const Image& image, int x, int y) {
    const SDL_Rect area{x, y, image.Width(), image.Height()};
    if (m_texture) SDL_UpdateTexture(m_texture, &area, image.Pixels().data(), image.Width() * sizeof(Pixel));
}

// The sanitizers' leak check asks for this. Mesa's drivers keep a little until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libgallium";
}

namespace Canvas {

bool Open(SDL_Window* window) {
    // Read when the renderer is created, so it has to come first.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE);
    return renderer != nullptr;
}

std::string_view DriverName() {
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(renderer, &info) == 0 ? info.name : "";
}

void Aim(const CanvasTexture* target, PixelRect area) {
    // The entry holds the pointer, not the texture, which must still exist at replay. Replaying
    // calls Aim again, so recording has to be ended first, or the tape would grow while it runs.
    if (tape) tape->push_back([=] { Aim(target, area); });
    aimed_area = {area.x, area.y, area.width, area.height};
    SDL_SetRenderTarget(renderer, target ? target->Get() : nullptr);
    // SDL keeps a clip area for each target, so this follows the change of target.
    SDL_RenderSetClipRect(renderer, &aimed_area);
}

void Fill(Pixel color) {
    if (tape) tape->push_back([=] { Fill(color); });
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer, color.r, color.g, color.b, color.a);
    // SDL_RenderClear would ignore the clip area and wipe the whole target. Without blending the
    // alpha is overwritten too.
    SDL_RenderFillRect(renderer, &aimed_area);
}

void Draw(std::span<const Vertex> quads, const CanvasTexture* texture, Blend blend) {
    if (quads.empty()) return;
    // The caller's vertices may be gone at replay, so the entry owns a copy.
    if (tape) tape->push_back([=, copy = std::vector(quads.begin(), quads.end())] { Draw(copy, texture, blend); });
    if (!texture) {
        SDL_SetRenderDrawBlendMode(renderer, ModeOf(blend));
        return Submit(quads, nullptr);
    }
    // A texture can't be read while it is drawn into.
    if (!*texture || texture->Get() == SDL_GetRenderTarget(renderer)) return;
    if (texture->IsTarget() && blend == Blend::Over && SubmitMultiplied(quads, texture->Get())) return;
    SDL_SetTextureBlendMode(texture->Get(), ModeOf(blend));
    Submit(quads, texture->Get());
}

void Cover(const CanvasTexture& texture, Pixel color, Blend blend) {
    // Turns 0 and 1 into the area's edges and the UVs: an area at x 100 of width 50 spans 100 to
    // 150.
    const auto corner = [&](int x, int y) {
        return Vertex{Vec2(aimed_area.x + x * aimed_area.w, aimed_area.y + y * aimed_area.h), color, Vec2(x, y)};
    };
    Draw(std::array{corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)}, &texture, blend);
}

void DrawTriangles(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const CanvasTexture& texture) {
    if (indices.empty() || !texture) return;
    SDL_SetTextureBlendMode(texture.Get(), SDL_BLENDMODE_BLEND);
    Submit(vertices, indices, texture.Get());
}

Image Read(const CanvasTexture& target, int width, int height) {
    SDL_Texture* aimed_target = SDL_GetRenderTarget(renderer);
    Image image(width, height);
    SDL_SetRenderTarget(renderer, target.Get());
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, image.Pixels().data(), width * sizeof(Pixel));
    // Puts target and clip area back, so the caller can go on drawing where it had aimed.
    SDL_SetRenderTarget(renderer, aimed_target);
    SDL_RenderSetClipRect(renderer, &aimed_area);

    for (Pixel& pixel : image.Pixels()) {
        // Target colours are multiplied by alpha, and dividing undoes it: 64 at alpha 128 gives 64
        // * 255 / 128 = 127. Alpha 0 can't be divided by, 255 changes nothing, and min catches
        // results above 255.
        if (pixel.a == 0 || pixel.a == 255) continue;
        for (uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b}) *channel = std::min(*channel * 255 / pixel.a, 255);
    }
    return image;
}

void Record(Tape* onto) {
    tape = onto;
}

void Present() {
    SDL_RenderPresent(renderer);
}

}  // namespace Canvas
