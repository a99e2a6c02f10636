#include "platform/draw/render_texture.h"

#include <algorithm>
#include <array>

#include "base/log.h"
#include "platform/draw/display.h"
#include "platform/draw/image_filters.h"
#include "platform/draw/material.h"
#include "platform/loop/loop.h"

REGISTER_ASSET(RenderTexture);

namespace {

std::vector<AssetRef<RenderTexture>> borrowed;

const PhaseHook CLOSE(Phase::Close, [] { borrowed.clear(); });

int Side(int wanted) {
    return std::clamp(wanted, 1, Image::MAX_SIDE);
}

}  // namespace

RenderTexture::RenderTexture(int width, int height, const Object* owner)
    : Texture(Side(width), Side(height)), m_owner(Ref<Object>::FromId(owner ? owner->Id() : ObjectId())) {}

AssetRef<RenderTexture> RenderTexture::Create(int width, int height, const Object* owner) {
    return new RenderTexture(width, height, owner);
}

AssetRef<RenderTexture> RenderTexture::Borrow(int width, int height, const Object* owner) {
    return borrowed.emplace_back(Create(width, height, owner));
}

void RenderTexture::GiveBack(RenderTexture* texture) {
    const auto found = std::ranges::find(borrowed, texture, &AssetRef<RenderTexture>::Get);
    if (!texture || found == borrowed.end()) return Log::Error("A render texture was given back that is not borrowed");
    texture->Release();
    borrowed.erase(found);
}

std::vector<AssetRef<RenderTexture>> RenderTexture::Borrowed() {
    return borrowed;
}

void RenderTexture::CopyFrom(Texture& source, const Material* material, int pass) {
    if (!Display::DrawsPixels() || source.Pixels().IsEmpty()) return DiscardContents();
    const Image fitted = ImageFilters::Resize(source.Pixels(), Width(), Height());
    SetPixels(material ? material->RunPass(fitted, pass) : fitted);
}

void RenderTexture::CopyFrom(const Image& source) {
    if (!Display::DrawsPixels() || source.IsEmpty()) return DiscardContents();
    const CanvasTexture picture(source);
    const auto corner = [this](float x, float y) {
        return Vertex{{x * Width(), y * Height()}, ToPixel(Color::White()), {x, y}};
    };
    Aim({0, 0, Width(), Height()});
    Canvas::Draw(std::array{corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)}, &picture, Blend::Replace);
}
