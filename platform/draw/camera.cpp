/*
 * Keeps the list of enabled cameras and gives each its turn at drawing. A turn runs from DrawAll
 * or DrawInto through TakeTurn, which calls the hooks around DrawPixels; that computes a View,
 * aims at the target and draws the layers, by way of a PostProcess if a live one can begin. Hooks
 * may change cameras and textures, so these are checked again between steps.
 */
#include "platform/draw/camera.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "platform/device/device.h"
#include "platform/draw/display.h"
#include "platform/draw/drawable.h"
#include "platform/draw/post_process.h"
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(Camera);

namespace {

std::vector<Ref<Camera>> live;

// Their orders may have been written since the last call. Equal ones stay as they were enabled.
const std::vector<Ref<Camera>>& LiveInOrder() {
    // False sorts before true, so cameras with a target come first, and order decides within each
    // group.
    const auto turn = [](Ref<Camera> camera) { return std::pair(!camera->target, camera->order); };
    if (!std::ranges::is_sorted(live, {}, turn)) std::ranges::stable_sort(live, {}, turn);
    return live;
}

Ref<Camera> FirstLive(auto fits) {
    for (const Ref<Camera> camera : LiveInOrder()) {
        if (fits(*camera)) return camera;
    }
    return nullptr;
}

Rect WholeOf(const RenderTexture* texture) {
    if (texture) return Rect(0, 0, texture->Width(), texture->Height());
    return Rect(0, 0, Device::ScreenWidth(), Device::ScreenHeight());
}

Vec2 Rounded(Vec2 point) {
    return {std::round(point.x), std::round(point.y)};
}

}  // namespace

std::vector<Ref<Camera>> Camera::All() {
    return LiveInOrder();
}

Ref<Camera> Camera::Main() {
    return FirstLive([](const Camera& camera) { return camera.main && !camera.interface; });
}

Ref<Camera> Camera::InterfaceMain() {
    const Ref<Camera> marked = FirstLive([](const Camera& camera) { return camera.interface && camera.main; });
    return marked ? marked : FirstLive([](const Camera& camera) { return camera.interface; });
}

Ref<Camera> Camera::OfLayer(int layer) {
    const Ref<Camera> found =
        FirstLive([&](const Camera& camera) { return camera.interface && camera.layers.Has(layer); });
    return found ? found : FirstLive([&](const Camera& camera) { return camera.layers.Has(layer); });
}

void Camera::DrawAll(bool with_pixels) {
    // Hooks may enable and disable cameras.
    static std::vector<Ref<Camera>> spare;
    // Works on a copy, since hooks change the list. Its memory is borrowed from `spare` and
    // returned; a nested call finds `spare` empty and allocates its own.
    std::vector<Ref<Camera>> cameras = std::move(spare);
    cameras = LiveInOrder();
    for (const Ref<Camera> camera : cameras) {
        // An earlier camera's hook may have destroyed or disabled this one.
        if (camera && camera->IsLive()) camera->TakeTurn({with_pixels, camera->target.Get()});
    }
    spare = std::move(cameras);
}

Vec3 Camera::ScreenToViewport(Vec3 point) const {
    const Rect area = PixelArea();
    return {(point.x - area.x) / area.width, (point.y - area.y) / area.height, point.z};
}

Vec3 Camera::ViewportToScreen(Vec3 point) const {
    const Rect area = PixelArea();
    return Vec3(area.Min() + point.XY() * area.Size(), point.z);
}

void Camera::DrawInto(RenderTexture& texture) {
    TakeTurn({Display::DrawsPixels(), &texture});
}

void Camera::ClearWholeTarget(Color color) {
    const Rect whole = WholeOf(m_turn.texture);
    // The whole target stays aimed at; DrawPixels aims at the viewport again before it draws.
    // Outside a turn nothing happens, as m_turn then has no pixels.
    if (Aim({0, 0, Truncate(whole.width), Truncate(whole.height)})) Canvas::Fill(ToPixel(color));
}

void Camera::OnEnable() {
    live.push_back(this);
}

void Camera::OnDisable() {
    std::erase(live, Ref(this));
}

View Camera::ViewOnto(const RenderTexture* texture) const {
    const Vec2 whole = WholeOf(texture).Size();
    // Rounds the edges, not the size, so neighbouring viewports meet: on 1281 pixels the left half
    // ends and the right one starts at 641.
    const Vec2 min = Rounded(viewport.Min() * whole);
    const Vec2 max = Rounded(viewport.Max() * whole);
    const float half_height = perspective ? std::tan(field_of_view * RADIANS_PER_DEGREE / 2) : size;

    View view;
    view.to_world = Matrix::Placing(GetNode().WorldPosition(), GetNode().WorldRotation(), Vec3::All(1));
    view.to_camera = view.to_world.Inverse();
    view.viewport = {min.x, min.y, std::max(max.x - min.x, 1.0f), std::max(max.y - min.y, 1.0f)};
    view.target_height = Truncate(whole.y);
    // A size of 5 on 720 pixels gives 360 / 5 = 72 pixels per unit. With perspective the tangent
    // is half the visible height at depth 1, so the figure holds there.
    view.pixels_per_unit = projection_scale * (view.viewport.height / 2 / half_height);
    view.has_perspective = perspective;
    view.inverts_faces = inverts_faces;
    return view;
}

void Camera::TakeTurn(Turn turn) {
    // The old turn is held in the argument and put back at the end, so a hook may call DrawInto
    // during a turn.
    std::swap(m_turn, turn);
    before_culling.Run();
    before_drawing.Run();
    if (m_turn.with_pixels && !IsGone()) Guarded([this] { DrawPixels(); });
    after_drawing.Run();
    std::swap(m_turn, turn);
}

void Camera::DrawPixels() {
    const View view = ViewOnto(m_turn.texture);
    const PixelRect area = view.Area();
    if (!Aim(area)) return;
    const Ref<PostProcess> post = clears ? GetNode().Get<PostProcess>() : nullptr;
    // Without a PostProcess that is live and can begin, the layers go straight into the target.
    if (!post || !post->IsLive() || !post->Begin(area.width, area.height, layers)) return DrawLayers(view);
    DrawLayers(view.Alone());
    post->Develop();
    // There is one target at a time, so the camera's own is set again before the result is shown
    // in it.
    Aim(area);
    post->Show(area);
}

void Camera::DrawLayers(const View& view) const {
    if (clears) Canvas::Fill(ToPixel(background));
    static std::vector<Drawable*> drawables;
    Drawable::Gather(layers, view, drawables);
    for (Drawable* drawable : drawables) drawable->Draw(view);
}

// False when this turn draws no pixels, or a hook has released its texture.
bool Camera::Aim(PixelRect area) {
    if (!m_turn.with_pixels) return false;
    if (m_turn.texture) {
        m_turn.texture->Aim(area);
    } else if (m_turn.texture.Id() == ObjectId()) {
        Display::Aim(area);
    } else {
        return false;
    }
    return true;
}
