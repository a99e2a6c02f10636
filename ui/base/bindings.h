// How a class names the nodes that it uses and the events that it handles.
//
//     Ref<Label> NODE(m_title, "grp_info/lbl_title");
//     std::vector<Ref<Sprite>> NODE(m_stars, "spr_star_*");
//     HANDLER(OnClick_btn_close)() { Close(); }
//     CO_HANDLER(OnClick_btn_buy)();
//
// A path is the end of a node's full path, or with a slash in front the whole of it, and must fit exactly one node
// that has the member's component. A "*" stands for a number, and a list takes all that fit, in tree order.
//
// A handler's name is an event and a node: OnClick_, OnHoldPress_, OnHoldRelease_, OnToggle_, OnSlide_, OnPopupList_,
// OnSubmit_ or OnChange_. One that ends in "_" serves a numbered family. It declares the parameters that
// it wants, in any order: the control by reference, a `bool` for a toggle's state, a `float` for a slider's value, an
// `int` for the number that ends the name of the control or of the nearest node above it that has one.
#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/routine/routine.h"
#include "platform/scene/component.h"

#define NODE(name, path) name = m_bindings.AddNode(&name, path, false)
// For a node that only some of a class's templates have.
#define OPTIONAL_NODE(name, path) name = m_bindings.AddNode(&name, path, true)

#define HANDLER(name) ENTER_HANDLER(name) void name
// A handler that is a routine of its object.
#define CO_HANDLER(name) ENTER_HANDLER(name) Routine name
#define ENTER_HANDLER(name) \
    bool has_##name = m_bindings.AddHandler(#name, this, &std::remove_pointer_t<decltype(this)>::name);

namespace Kiln {

// What has happened to a control.
struct ControlEvent {
    // The part that a handler's parameter of a type asks for.
    template <class Parameter>
    Parameter Part() const {
        if constexpr (std::is_same_v<Parameter, bool>) {
            return is_on;
        } else if constexpr (std::is_same_v<Parameter, float>) {
            return value;
        } else if constexpr (std::is_same_v<Parameter, int>) {
            return number;
        } else {
            return dynamic_cast<Parameter>(control);
        }
    }

    Component& control;
    int number = 0;
    bool is_on = false;
    float value = 0;
};

// The nodes and handlers that one object's class has declared.
struct Bindings {
    struct NodeEntry {
        std::string_view path;
        TypeTag kind;
        bool is_family;
        bool is_optional;
        void* member;
        void (*put)(void* member, ObjectId found);
    };

    struct HandlerEntry {
        std::string_view name;
        // A handler that is a routine is given back to be started.
        std::function<std::optional<Routine>(const ControlEvent&)> call;
        bool is_used = false;
    };

    template <class T>
    Ref<T> AddNode(Ref<T>* member, std::string_view path, bool is_optional) {
        const auto put = [](void* to, ObjectId found) { *static_cast<Ref<T>*>(to) = Ref<T>::FromId(found); };
        nodes.push_back({path, TagOf<T>(), false, is_optional, member, put});
        return {};
    }
    template <class T>
    std::vector<Ref<T>> AddNode(std::vector<Ref<T>>* member, std::string_view path, bool is_optional) {
        const auto put = [](void* to, ObjectId found) {
            static_cast<std::vector<Ref<T>>*>(to)->push_back(Ref<T>::FromId(found));
        };
        nodes.push_back({path, TagOf<T>(), true, is_optional, member, put});
        return {};
    }
    template <class Owner, class Result, class... Parameters>
    bool AddHandler(std::string_view name, Owner* owner, Result (Owner::*method)(Parameters...)) {
        handlers.push_back({name, [=]([[maybe_unused]] const ControlEvent& event) -> std::optional<Routine> {
                                if constexpr (std::is_void_v<Result>) {
                                    (owner->*method)(event.Part<Parameters>()...);
                                    return std::nullopt;
                                } else {
                                    return (owner->*method)(event.Part<Parameters>()...);
                                }
                            }});
        return true;
    }

    std::vector<NodeEntry> nodes;
    // Those of a derived class come later, and win.
    std::vector<HandlerEntry> handlers;
};

}  // namespace Kiln
