/*
 * Keeps a picture in several forms and makes the renderer's copies only when they are asked for.
 * Packed bytes or an image are the source; OnCanvas derives the plain copy and the filtered
 * variants from it. Once something is drawn into the texture, the plain copy is itself the source,
 * and Pixels reads it back from the renderer.
 */
#include "platform/draw/texture.h"

#include "platform/draw/image_filters.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"

REGISTER_ASSET(Texture);

namespace {

constexpr size_t MAX_VARIANTS = 2;

// Ten seconds or so: whoever looks into a screen and comes back finds the pictures as they were.
constexpr int KEPT_FRAMES = 300;

// Those that were unpacked for the renderer.
std::vector<Ref<Texture>> unpacked;

const PhaseHook FORGET(Phase::Layout, Texture::ForgetUnseen);

bool ChangesPixels(Look look) {
    return look == Look::Grey || look == Look::Blurred;
}

}  // namespace

Texture::Texture(Image image) : m_width(image.Width()), m_height(image.Height()), m_image(std::move(image)) {}

Texture::Texture(PackedImage image) : m_width(image.Width()), m_height(image.Height()), m_packed(std::move(image)) {}

Image Texture::Pixels() const {
    if (!m_packed.IsEmpty()) return m_packed.Unpack();
    return m_image.IsEmpty() && m_plain ? Canvas::Read(m_plain, m_width, m_height) : m_image;
}

void Texture::Paste(const Image& image, int x, int y) {
    m_image.Paste(image, x, y);
    m_plain.Paste(image, x, y);
    m_variants.clear();
}

const CanvasTexture& Texture::OnCanvas(Finish finish) {
    // Tested before anything is made, so a packed texture enters the list once for each time it is
    // unpacked.
    if (!m_packed.IsEmpty() && !m_plain && m_variants.empty()) unpacked.push_back(this);
    m_drawn_frame = Clock::Frame();
    if (!ChangesPixels(finish.look)) {
        if (!m_plain && !m_packed.IsEmpty()) m_plain = CanvasTexture(m_packed);
        if (!m_plain && !m_image.IsEmpty()) m_plain = CanvasTexture(m_image);
        return m_plain;
    }

    for (const Variant& variant : m_variants) {
        if (variant.finish == finish) return variant.texture;
    }
    const Image pixels = Pixels();
    if (pixels.IsEmpty()) return m_plain;
    // The one made first goes, even if it was just used. This moves the other, so a returned
    // reference holds only until the next call.
    if (m_variants.size() == MAX_VARIANTS) m_variants.erase(m_variants.begin());
    m_variants.push_back({finish, CanvasTexture(ImageFilters::Apply(pixels, finish))});
    return m_variants.back().texture;
}

void Texture::ForgetUnseen() {
    std::erase_if(unpacked, [](Ref<Texture> texture) {
        if (!texture) return true;
        // Drawn last in frame 100, it is kept through frame 399 and let go in 400.
        if (Clock::Frame() - texture->m_drawn_frame < KEPT_FRAMES) return false;
        texture->m_plain = {};
        texture->m_variants.clear();
        return true;
    });
}

void Texture::SetPixels(Image image) {
    m_image = std::move(image);
    m_plain = {};
    m_variants.clear();
}

const CanvasTexture& Texture::BeginDrawingInto() {
    if (!m_plain || !m_plain.IsTarget()) {
        m_plain = CanvasTexture(m_width, m_height);
        // What the image held is carried over, since drawing may cover only a part.
        if (!m_image.IsEmpty()) m_plain.Paste(m_image, 0, 0);
    }
    // Left in place, the image would hide what is drawn, because Pixels prefers it.
    m_image = {};
    m_variants.clear();
    return m_plain;
}

void Texture::Take(CanvasTexture drawn) {
    // Has to come first, as it empties m_plain too.
    SetPixels({});
    m_plain = std::move(drawn);
}

void Texture::Read(std::string bytes, const Links&) {
    m_packed = PackedImage(std::move(bytes));
    m_width = m_packed.Width();
    m_height = m_packed.Height();
}
