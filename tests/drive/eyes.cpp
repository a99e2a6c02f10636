#include "tests/drive/eyes.h"

#include <algorithm>

#include "base/text.h"
#include "platform/controls/panel_spring.h"
#include "platform/controls/scroll_view.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/input/hit_area.h"
#include "platform/scene/scene.h"
#include "platform/tween/motion.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/label.h"
#include "platform/widgets/markup.h"
#include "platform/widgets/panel.h"

namespace Eyes {
namespace {

constexpr float FAINTEST = 0.02f;
// Where a finger finds room beside a pop-up, in shares of the screen.
constexpr Vec2 ASIDE[] = {{0.5f, 0.03f}, {0.03f, 0.5f}, {0.97f, 0.5f}, {0.5f, 0.97f}};

Rect Screen() {
    return Rect(0, 0, Device::ScreenWidth(), Device::ScreenHeight());
}

// In its own space: its text, its picture, or else all that is drawn below it.
Rect DrawnArea(const Node& node) {
    if (const Ref<Label> label = node.Get<Label>()) {
        const Vec2 middle = (label->GapBefore(0) + label->GapBefore(label->GetText().size())) / 2;
        return Rect::Around(middle, label->TextSize());
    }
    if (const Ref<Widget> widget = node.Get<Widget>(); widget && !widget->LocalRect().IsEmpty())
        return widget->LocalRect();
    if (const Ref<HitPolygon> polygon = node.Get<HitPolygon>()) {
        Vec2 middle;
        for (const Vec2 corner : polygon->corners) middle = middle + corner / polygon->corners.size();
        return Rect::Around(middle, {});
    }
    if (const std::optional<Rect> below = Bounds::Local(node)) return *below;
    return node.Get<HitBox>() ? node.Get<HitBox>()->Area() : Rect();
}

// In pixels, without what the screen's edge or a list cuts off.
std::optional<Rect> SeenArea(const Node& node) {
    const Ref<Camera> camera = Camera::OfLayer(node.Layer());
    if (!camera) return std::nullopt;
    const auto on_screen = [&](const Node& space, Rect area) {
        const auto pixel = [&](Vec2 corner) {
            return Rect::Around(camera->WorldToScreen(space.ToWorld().Point(Vec3(corner))).XY(), {});
        };
        return pixel(area.Min()).Joined(pixel(area.Max()));
    };
    Rect seen = on_screen(node, DrawnArea(node)).Overlap(Screen());
    for (const Node* above = &node; above; above = above->Parent().Get()) {
        const Ref<Panel> panel = above->Get<Panel>();
        if (panel && panel->Clips()) seen = seen.Overlap(on_screen(*above, panel->FinalRegion()));
    }
    if (seen.width < 0 || seen.height < 0) return std::nullopt;
    return seen;
}

// Whether a touch on one node reaches another: it is that one, a part of it, or the nearest control around it.
bool Serves(const Node& hit, const Node& node) {
    if (&hit == &node) return true;
    // A list is dragged by its rows.
    if (node.Get<HitArea>() && !node.Get<ScrollView>()) return false;
    const Ref<HitArea> around = node.GetAbove<HitArea>();
    if (hit.IsWithin(&node) || (around && &hit == &around->GetNode())) return true;
    // A row's label may stand beside the row's button.
    return node.Get<Label>() && hit.Parent() && node.IsWithin(hit.Parent()) &&
           WidgetOrder::Of(hit).panel == WidgetOrder::Of(node).panel;
}

// A finger aims at the middle of what it sees, and beside the pop-up at the ground behind that.
std::optional<Target> ReachNode(Node& node, bool itself_only) {
    const std::optional<Rect> seen = SeenArea(node);
    if (!seen) return std::nullopt;
    const auto reach = [&](Vec2 point) -> std::optional<Target> {
        const Ref<Node> hit = HitArea::Foremost(point).node;
        const bool is_reached = hit && (itself_only ? hit == Ref(&node) : Serves(*hit, node));
        return is_reached ? std::optional(Target{hit, point}) : std::nullopt;
    };
    std::optional<Target> target = reach(seen->Center());
    for (const Vec2 shares : ASIDE) {
        if (target || *seen != Screen()) break;
        target = reach(Vec2(Screen().width * shares.x, Screen().height * shares.y));
    }
    return target;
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
    const Vec2 point = SeenArea(node).value_or(Rect()).Center();
    return {-std::lround(point.y / ROW_PIXELS), std::lround(point.x)};
}

}  // namespace

bool IsShown(const Node& node) {
    if (!node.IsActive() || Drawable::IsVeiled(node)) return false;
    const Ref<Element> element = node.GetAbove<Element>();
    if (element && element->FinalAlpha() < FAINTEST) return false;
    return SeenArea(node).has_value();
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

Ref<Node> Cover(const Node& node) {
    const std::optional<Rect> seen = SeenArea(node);
    return seen ? HitArea::Foremost(seen->Center()).node : nullptr;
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
