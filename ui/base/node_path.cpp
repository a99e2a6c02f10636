/*
 * Compares paths with nodes from the last step upwards, and splits off the numbers that end names.
 */
#include "ui/base/node_path.h"

#include "base/text.h"
#include "platform/scene/node.h"

namespace NodePath {
namespace {

constexpr std::string_view DIGITS = "0123456789";

}  // namespace

bool FitsName(std::string_view step, std::string_view name) {
    const size_t star = step.find('*');
    if (star == step.npos) return step == name;
    if (!name.starts_with(step.substr(0, star))) return false;
    const size_t after_number = std::min(name.find_first_not_of(DIGITS, star), name.size());
    // The "*" needs at least one digit and takes all that follow. "spr_*_on" fits "spr_12_on": the
    // digits end at 6, and "_on" is compared with "_on".
    return after_number > star && FitsName(step.substr(star + 1), name.substr(after_number));
}

bool Fits(std::string_view path, const Node& node, const Node& root) {
    // A path with a slash in front has become empty just when the root is reached. A path that
    // still has steps left here doesn't fit.
    if (&node == &root) return path.empty();
    const size_t slash = path.rfind('/');
    if (slash == path.npos) return FitsName(path, node.Name());
    return FitsName(path.substr(slash + 1), node.Name()) && Fits(path.substr(0, slash), *node.Parent(), root);
}

std::string_view Stem(std::string_view name) {
    // For a name of digits alone the search gives npos, and adding 1 wraps to 0, so the stem is
    // empty.
    return name.substr(0, name.find_last_not_of(DIGITS) + 1);
}

int NumberOf(const Node& node, const Node& root) {
    // The root's own name is not looked at.
    for (const Node* step = &node; step && step != &root; step = step->Parent()) {
        const std::string_view name = step->Name();
        if (const auto number = Text::Parse<int32_t>(name.substr(Stem(name).size()))) return *number;
    }
    return 0;
}

}  // namespace NodePath
