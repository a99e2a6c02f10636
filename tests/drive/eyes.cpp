#include "tests/drive/eyes.h"

#include <algorithm>

#include "base/text.h"
#include "platform/controls/panel_spring.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/input/hit_area.h"
#include "platform/scene/scene.h"
#include "platform/tween/motion.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/label.h"
#include "platform/widgets/markup.h"
#include "platform/widgets/panel.h"

namespace Eyes {
namespace {

constexpr float FAINTEST = 0.02f;
// The places of an area that a finger tries, in shares of its size: the middle first.
constexpr Vec2 TRIES[] = {{0.5f, 0.5f}, {0.5f, 0.2f},  {0.5f, 0.8f},  {0.2f, 0.5f},  {0.8f, 0.5f},
                          {0.1f, 0.1f}, {0.9f, 0.85f}, {0.03f, 0.5f}, {0.97f, 0.5f}, {0.5f, 0.03f}};

Rect AreaOf(const Node& node) {
    if (const Ref<HitBox> box = node.Get<HitBox>()) return box->Area();
    if (const Ref<Widget> widget = node.Get<Widget>()) return widget->LocalRect();
    Vec2 middle;
    if (const Ref<HitPolygon> polygon = node.Get<HitPolygon>()) {
        for (const Vec2 corner : polygon->corners) middle = middle + corner / polygon->corners.size();
    }
    return Rect::Around(middle, {});
}

Vec3 WorldPoint(const Node& node, Vec2 shares) {
    const Rect area = AreaOf(node);
    return node.ToWorld().Point(Vec3(area.x + area.width * shares.x, area.y + area.height * shares.y, 0));
}

std::optional<Vec2> ScreenPoint(const Node& node, Vec2 shares) {
    const Ref<Camera> camera = Camera::OfLayer(node.Layer());
    if (!camera) return std::nullopt;
    const Vec2 point = camera->WorldToScreen(WorldPoint(node, shares)).XY();
    if (!Rect(0, 0, Device::ScreenWidth(), Device::ScreenHeight()).Contains(point)) return std::nullopt;
    return point;
}

// A touch reaches a node when it hits that node, something of it, or the nearest control around it.
std::optional<Target> ReachNode(Node& node, bool itself_only) {
    const Ref<HitArea> around = node.GetAbove<HitArea>();
    for (const Vec2 shares : TRIES) {
        const std::optional<Vec2> point = ScreenPoint(node, shares);
        const Ref<Node> hit = point ? HitArea::Foremost(*point).node : nullptr;
        if (!hit) continue;
        if (hit == Ref(&node)) return Target{hit, *point};
        if (itself_only || node.Get<HitArea>()) continue;
        // A row's label may stand beside the row's button.
        const bool is_beside = node.Get<Label>() && hit->Parent() && node.IsWithin(hit->Parent()) &&
                               WidgetOrder::Of(*hit).panel == WidgetOrder::Of(node).panel;
        if (hit->IsWithin(&node) || (around && hit == Ref(&around->GetNode())) || is_beside) return Target{hit, *point};
    }
    return std::nullopt;
}

bool PathEndsWith(std::string_view path, std::string_view end) {
    const size_t gap = end.rfind("/*/");
    const std::string last = '/' + std::string(gap == end.npos ? end : end.substr(gap + 3));
    if (!path.ends_with(last)) return false;
    if (gap == end.npos) return true;
    for (path.remove_suffix(last.size()); !path.empty(); path = path.substr(0, path.rfind('/'))) {
        if (PathEndsWith(path, end.substr(0, gap))) return true;
    }
    return false;
}

void GatherNamed(Node& node, std::string_view end, std::vector<Ref<Node>>& found) {
    if (!node.IsActive()) return;
    if (end.ends_with(node.Name()) && PathEndsWith(node.Path(), end) && IsShown(node)) found.push_back(&node);
    for (Node* child : node.Children()) GatherNamed(*child, end, found);
}

// Rows of a list change their places in the tree, so scripts count in the order of reading.
std::pair<long, long> ReadingPlace(const Node& node) {
    constexpr float ROW_PIXELS = 8;
    const Vec2 point = ScreenPoint(node, TRIES[0]).value_or(Vec2());
    return {-std::lround(point.y / ROW_PIXELS), std::lround(point.x)};
}

}  // namespace

bool IsShown(const Node& node) {
    if (!node.IsActive() || Drawable::IsVeiled(node)) return false;
    const Ref<Element> element = node.GetAbove<Element>();
    if (element && element->FinalAlpha() < FAINTEST) return false;
    const Ref<Panel> panel = Panel::Of(node);
    return std::ranges::any_of(TRIES, [&](Vec2 shares) {
        return ScreenPoint(node, shares) && (!panel || panel->Shows(WorldPoint(node, shares)));
    });
}

std::vector<Ref<Label>> ShownLabels() {
    std::vector<Ref<Label>> labels = AllLive<Label>();
    std::erase_if(labels, [](Ref<Label> label) { return label->GetText().empty() || !IsShown(label->GetNode()); });
    return labels;
}

std::string TextOf(const Label& label) {
    if (!label.UsesMarkup()) return label.GetText();
    std::string text;
    for (const MarkedCharacter& character : Markup::Read(label.GetText())) Text::AppendCharacter(text, character.code);
    return text;
}

std::vector<Ref<Node>> Find(const StepWord& name) {
    std::vector<Ref<Node>> found;
    if (name.is_quoted) {
        for (const Ref<Label> label : ShownLabels()) {
            if (TextOf(*label).find(name.text) != std::string::npos) found.push_back(&label->GetNode());
        }
    } else {
        for (Node* top : Scene::Current().TopNodes()) GatherNamed(*top, name.text, found);
    }
    std::ranges::stable_sort(found, [&](Ref<Node> a, Ref<Node> b) {
        const auto is_partial = [&](Ref<Node> node) {
            return name.is_quoted && TextOf(*node->Get<Label>()) != name.text;
        };
        return std::pair(is_partial(a), ReadingPlace(*a)) < std::pair(is_partial(b), ReadingPlace(*b));
    });
    return found;
}

std::vector<Target> Reach(const StepWord& name) {
    std::vector<Target> targets;
    for (const Ref<Node> node : Find(name)) {
        if (const std::optional<Target> target = ReachNode(*node, false)) targets.push_back(*target);
    }
    return targets;
}

std::vector<Target> Targets() {
    std::vector<Target> targets;
    for (const Ref<HitArea> area : AllLive<HitArea>()) {
        if (!IsShown(area->GetNode())) continue;
        if (const std::optional<Target> target = ReachNode(area->GetNode(), true)) targets.push_back(*target);
    }
    std::ranges::stable_sort(
        targets, [](const Target& a, const Target& b) { return ReadingPlace(*a.node) < ReadingPlace(*b.node); });
    return targets;
}

std::string NameOf(const Target& target) {
    const std::vector<Target> namesakes = Reach({target.node->Name()});
    const size_t place = std::ranges::find(namesakes, target.node, &Target::node) - namesakes.begin();
    return target.node->Name() + (place == 0 ? "" : " nth " + std::to_string(place + 1));
}

bool IsAnythingMoving() {
    // A notice moves for as long as it can be read.
    const auto moves_once = [](Ref<NodeTween> tween) {
        return tween->style == TweenStyle::Once && tween->GetNode().Path().find("NoticeMgr/") == std::string::npos;
    };
    return std::ranges::any_of(AllLive<NodeTween>(), moves_once) || !AllLive<PanelSpring>().empty() ||
           Motion::IsAnyUnderWay();
}

}  // namespace Eyes
