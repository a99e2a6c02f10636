#include "tests/drive/tool_verbs.h"

#include "platform/debug/gui.h"
#include "platform/input/input_feed.h"
#include "platform/input/touch.h"
#include "tests/drive/driver.h"

namespace ToolVerbs {
namespace {

using Gui::Control;

constexpr double PATIENCE = 30;
constexpr int MOST_NOTCHES = 100;

// "CAPTION" or "CAPTION nth 2".
struct Choice {
    Choice(Step& step, std::optional<Control::Kind> kind)
        : name(step.TakeText()),
          index(step.TakeIf("nth") ? static_cast<size_t>(step.TakeNumber()) - 1 : 0),
          kind(kind) {}

    std::optional<Control> Find() const {
        std::vector<Control> whole, in_part;
        for (const Control& control : Gui::Controls()) {
            if (kind && control.kind != kind) continue;
            if (control.caption == name) whole.push_back(control);
            if (Text::Fill("{0} {1}", control.caption, control.value).find(name) != name.npos)
                in_part.push_back(control);
        }
        const std::vector<Control>& found = whole.empty() ? in_part : whole;
        return index < found.size() ? std::optional(found[index]) : std::nullopt;
    }

    std::string name;
    size_t index;
    std::optional<Control::Kind> kind;
};

// Waits until the control takes input, and turns the wheel until it is in sight.
Rect Aim(Driver& driver, const Choice& choice) {
    for (int notch = 0; notch < MOST_NOTCHES; ++notch) {
        if (!driver.RunUntil([&] { return choice.Find() && choice.Find()->is_enabled; }, PATIENCE)) break;
        const Control control = *choice.Find();
        if (control.view.Contains(control.place.Center())) return control.place;
        InputFeed::Move(Touch::LEFT_BUTTON, control.view.Center());
        InputFeed::TurnWheel(control.place.y < control.view.y ? -1 : 1);
        driver.Run(0.1);
    }
    throw StepFailure('"' + choice.name + "\" is not there, or takes no input");
}

void ClickAt(Driver& driver, Vec2 point) {
    driver.Press(point);
    driver.Lift();
}

}  // namespace

void Click(Driver& driver, Step& step) {
    ClickAt(driver, Aim(driver, Choice(step, Control::BUTTON)).Center());
}

void Enter(Driver& driver, Step& step) {
    ClickAt(driver, Aim(driver, Choice(step, Control::FIELD)).Center());
    driver.Strike(Key::Backspace);
    InputFeed::Type(step.TakeText());
    driver.Run(0.04);
    driver.Strike(Key::Enter);
}

void Slide(Driver& driver, Step& step) {
    const Rect place = Aim(driver, Choice(step, Control::SLIDER));
    ClickAt(driver, Vec2(place.x + 1 + (place.width - 2) * step.TakeNumber(), place.Center().y));
}

std::function<bool()> TakeCondition(Step& step) {
    const Choice choice(step, std::nullopt);
    const std::optional<std::string> value = step.TakeIf("is") ? std::optional(step.TakeText()) : std::nullopt;
    return [choice, value] { return choice.Find() && (!value || choice.Find()->value == value); };
}

std::string Look() {
    std::string line;
    for (const Control& control : Gui::Controls()) {
        line += Text::Fill(control.value.empty() ? " \"{0}\"" : " \"{0}\"={1}", control.caption, control.value);
    }
    return line.empty() ? line : "controls:" + line + '\n';
}

}  // namespace ToolVerbs
