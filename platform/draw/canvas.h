// The door to SDL's renderer. Only the drawing module uses it.
#pragma once

#include <functional>
#include <span>
#include <utility>
#include <vector>

#include "platform/draw/packed_image.h"
#include "platform/math/vector.h"

struct SDL_Texture;
struct SDL_Window;

// A corner of a quad as SDL takes it. Its position, in pixels, and its place in the texture count from the top left.
struct Vertex {
    Vec2 position;
    Pixel color;
    Vec2 uv;
};

// How new colour meets what is there. Sum adds up all four channels, each as far as the corners' colours let it
// through. Light adds to each colour that share of itself. Grade multiplies by twice the new colour, so that a middle
// grey changes nothing.
enum class Blend { Over, Add, Replace, Sum, Light, Grade };

// Pixels that the renderer holds.
class CanvasTexture {
public:
    CanvasTexture() = default;
    // A copy of an image.
    explicit CanvasTexture(const Image& image);
    explicit CanvasTexture(const PackedImage& image);
    // A clear one that can be drawn into.
    CanvasTexture(int width, int height);
    CanvasTexture(CanvasTexture&& other) { *this = std::move(other); }
    CanvasTexture& operator=(CanvasTexture&& other);
    ~CanvasTexture();

    explicit operator bool() const { return m_texture != nullptr; }
    SDL_Texture* Get() const { return m_texture; }
    bool IsTarget() const { return m_is_target; }
    // Overwrites the pixels from (x, y) on.
    void Paste(const Image& image, int x, int y);

private:
    SDL_Texture* m_texture = nullptr;
    bool m_is_target = false;
};

namespace Canvas {

// Starts drawing into a window, once and for good, with the graphics card or else without. False when neither works.
bool Open(SDL_Window* window);
// SDL's name for the way it draws.
std::string_view DriverName();

// Sends what follows into a texture, or into the window for none, and keeps it inside an area.
void Aim(const CanvasTexture* target, PixelRect area);
// Overwrites the whole area.
void Fill(Pixel color);
// Draws quads of four vertices each, with a texture or in plain colour.
void Draw(std::span<const Vertex> quads, const CanvasTexture* texture, Blend blend);
// Stretches a texture over the whole area.
void Cover(const CanvasTexture& texture, Pixel color, Blend blend);
// The pixels of a texture that was drawn into. The aim stays as it was.
Image Read(const CanvasTexture& target, int width, int height);
// Shows in the window what was drawn.
void Present();

// For measuring what the renderer alone needs: until it is called with none, all aiming, filling and drawing of quads
// is also written onto a tape. That can be played again while its textures last.
using Tape = std::vector<std::function<void()>>;
void Record(Tape* onto);

}  // namespace Canvas
