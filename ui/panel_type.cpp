/*
 * Translates between panel kinds, template names and class names by spelling alone, with the
 * registered component classes deciding which class names count. A kind SHOP has the template
 * "pnl_shop" and the class ShopPanel. GetScriptName is the core: KindOfClass runs it over all
 * kinds to search backwards.
 */
#include "ui/panel_type.h"

#include <stdexcept>

#include "base/text.h"
#include "platform/scene/component.h"

namespace {

using enum GAME_PANEL_TYPE;

constexpr std::string_view PANEL_PREFIX = "pnl_";
constexpr std::string_view WIDGET_PREFIX = "wdgt_";

// "si_quest" gives "SiQuest".
std::string JoinCapitalised(std::string_view words) {
    std::string joined;
    for (const std::string_view word : Text::Split(words, '_')) {
        if (!word.empty()) joined.append(Text::Upper(word.substr(0, 1))).append(word.substr(1));
    }
    return joined;
}

std::string IfRegistered(std::string class_name) {
    return ComponentClass::Find(class_name) ? class_name : "";
}

}  // namespace

std::string TemplateOf(GAME_PANEL_TYPE kind) {
    return std::string(PANEL_PREFIX) + Text::Lower(NameOf(kind));
}

GAME_PANEL_TYPE KindOfTemplate(std::string_view name) {
    // "pnl_shop" becomes "SHOP" and is parsed; a name that matches no value gives None.
    return ParseEnum<GAME_PANEL_TYPE>(Text::Upper(Text::Replace(name, PANEL_PREFIX, ""))).value_or(None);
}

GAME_PANEL_TYPE KindOfClass(std::string_view name) {
    for (const GAME_PANEL_TYPE kind : ValuesOf<GAME_PANEL_TYPE>()) {
        // An unregistered class gives an empty name here, so its kind is not found.
        if (GetScriptName(TemplateOf(kind)) == name) return kind;
    }
    throw std::logic_error(Text::Fill("{0} has no kind: it needs a value of GAME_PANEL_TYPE in ui/panel_type.h", name));
}

std::string GetScriptName(std::string_view template_name) {
    if (template_name.starts_with(PANEL_PREFIX)) {
        return IfRegistered(JoinCapitalised(Text::Replace(template_name, PANEL_PREFIX, "")) + "Panel");
    }
    const std::string words = Text::Replace(template_name, WIDGET_PREFIX, "");
    const std::string own = IfRegistered(JoinCapitalised(words) + "Wdgt");
    // Without a class of its own, a widget template drops its last word: "wdgt_item_big" tries
    // ItemBigWdgt, then ItemWdgt. If that isn't registered either, the result is empty.
    return own.empty() ? IfRegistered(JoinCapitalised(words.substr(0, words.rfind('_'))) + "Wdgt") : own;
}
