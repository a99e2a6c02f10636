#include "platform/draw/texture.h"

#include <cmath>

#include "platform/draw/image_filters.h"

REGISTER_ASSET(Texture);

namespace {

constexpr size_t MAX_VARIANTS = 8;
// A tweened strength makes this many pictures per whole number, not one per frame.
constexpr float STRENGTH_STEPS = 16;

bool ChangesPixels(Look look) {
    return look == Look::Grey || look == Look::Blurred || look == Look::Dissolving;
}

}  // namespace

Texture::Texture(Image image) : m_width(image.Width()), m_height(image.Height()), m_image(std::move(image)) {}

const Image& Texture::Pixels() {
    if (m_image.IsEmpty() && m_plain) m_image = Canvas::Read(m_plain, m_width, m_height);
    return m_image;
}

void Texture::Paste(const Image& image, int x, int y) {
    m_image.Paste(image, x, y);
    m_plain.Paste(image, x, y);
    m_variants.clear();
}

const CanvasTexture& Texture::OnCanvas(Finish finish) {
    if (!ChangesPixels(finish.look) || Pixels().IsEmpty()) {
        if (!m_plain && !m_image.IsEmpty()) m_plain = CanvasTexture(m_image);
        return m_plain;
    }

    finish.strength = std::round(finish.strength * STRENGTH_STEPS) / STRENGTH_STEPS;
    for (const Variant& variant : m_variants) {
        if (variant.finish == finish) return variant.texture;
    }
    if (m_variants.size() == MAX_VARIANTS) m_variants.erase(m_variants.begin());
    m_variants.push_back({finish, CanvasTexture(ImageFilters::Apply(m_image, finish))});
    return m_variants.back().texture;
}

void Texture::SetPixels(Image image) {
    m_image = std::move(image);
    m_plain = {};
    m_variants.clear();
}

const CanvasTexture& Texture::BeginDrawingInto() {
    if (!m_plain || !m_plain.IsTarget()) {
        m_plain = CanvasTexture(m_width, m_height);
        if (!m_image.IsEmpty()) m_plain.Paste(m_image, 0, 0);
    }
    m_image = {};
    m_variants.clear();
    return m_plain;
}

void Texture::Read(std::string bytes, const Links&) {
    m_image = Image::FromPng(bytes);
    m_width = m_image.Width();
    m_height = m_image.Height();
}
