// Binding controls to handlers by name.
#pragma once

#include <functional>
#include <string_view>

#include "ui/base/ui_base.h"

class Button;
class TextInput;

namespace Kiln {

// Binds the controls among one object's own nodes, while that object is set up. So a hidden panel's toggles notify.
//
// It also keeps the input lock for clicks. The hold begins at the tap and ends with the click's handler, however that
// ends; for a routine, at its end or when it has brought a panel up.
class ControlBinder {
public:
    explicit ControlBinder(UiBase& object) : m_object(object) {}

    // Binds what the object, or one around it, has a handler for.
    void BindHandlers();
    // Gives the default handler to the buttons that still call nothing.
    void BindDefaults();

private:
    // One handler of one control. It tells when it has ended, which for a routine may be later.
    using Call = std::function<void(ControlEvent event, std::function<void()> on_end)>;

    Call Find(std::string_view event, const Node& node) const;
    Call FindNamed(std::string_view name, const Node& node) const;
    void BindButton(Button& button) const;
    void LockDuringClick(Button& button) const;
    void BindInput(TextInput& input) const;
    void BindValueControls(const Node& node) const;

    UiBase& m_object;
};

}  // namespace Kiln
