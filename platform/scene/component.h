// Components: what gives a node its looks and its behaviour.
//
//     class Blinker : public Component {
//     public:
//         COMPONENT(Blinker, Component);
//
//         float FIELD_DEFAULT(seconds, 0.5f);
//         Ref<Node> FIELD(lamp);
//
//     private:
//         void OnFrame() override;
//
//         float m_elapsed = 0;
//     };
//
//     REGISTER_COMPONENT(Blinker);  // in its source file
//
// That is all: templates can now say `Blinker seconds=2 lamp=bulb`. A FIELD, public or private, is authored in
// templates and goes with copies; other members start afresh. A constructor only sets members, since templates hold
// components too.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "base/record.h"
#include "platform/content/authored.h"
#include "platform/scene/ref.h"

class Component;
class Node;

// The calls that a component can get in each frame.
enum class FrameCall { Fixed, PerFrame, Late };

// What the layer knows of a component class.
struct ComponentClass {
    // The class of a name, or null. The table is closed: it holds what REGISTER_COMPONENT has named.
    static const ComponentClass* Find(std::string_view name);
    static bool Register(const ComponentClass& (*describe)());

    std::string_view name;
    TypeTag tag;
    // Null for a class that is only a base.
    std::unique_ptr<Component> (*make)();
    AuthoredFields (*fields)(Component&);
    bool has_start;
    // Indexed by FrameCall.
    bool has_call[3];
};

// Opens the public section of a component class.
#define COMPONENT(Class, Base)                           \
    AUTHORED(Class, Base::RecordSelf);                   \
    friend class Component;                              \
    const ComponentClass& GetClass() const override;     \
    bool Is(TypeTag kind) const override {               \
        return kind == TagOf<Class>() || Base::Is(kind); \
    }                                                    \
    static const bool IS_REGISTERED

// Stands once in the source file of a component class, so that those who include its header build none of its tables.
#define REGISTER_COMPONENT(Class)                   \
    const ComponentClass& Class::GetClass() const { \
        return Component::Describe<Class>();        \
    }                                               \
    [[maybe_unused]] const bool Class::IS_REGISTERED = ComponentClass::Register(&Component::Describe<Class>)

// A part of a node. A class overrides the hooks that it needs, and pays only for the frame calls among them, and only
// while it is enabled on an active node.
class Component : public Object {
public:
    RECORD(Component);

    // Its node. That stays usable, if gone, for as long as the component's memory lives.
    Node& GetNode() const { return *m_node; }
    virtual const ComponentClass& GetClass() const = 0;

    bool IsEnabled() const { return m_enabled; }
    // Off stops the frame calls. Routines and handlers go on.
    void SetEnabled(bool enabled);
    // Whether it is between OnEnable and OnDisable.
    bool IsLive() const { return m_live; }
    bool HasWoken() const { return m_woken; }
    // Disables it and takes it off its node. It is gone at once.
    void Destroy();

    bool Is(TypeTag kind) const override { return kind == TagOf<Component>(); }
    bool TakesRoutines() const override;

    // For the loop: makes one kind of call to all live components in order of creation, after their start handlers.
    static void CallAll(FrameCall call);

protected:
    // It stands on its node and has its authored values, whether the node is active or not.
    virtual void OnCreate() {}
    // Its node is active for the first time. A disabled component wakes too.
    virtual void OnWake() {}
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    // Once, just before the first frame call.
    virtual void OnStart() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    // At the end of the frame in which it was destroyed, if it ever woke.
    virtual void OnDestroy() {}

    // The last three also reach inactive nodes. They are for taking note, and must not change the tree.
    // Its own enabled flag has changed.
    virtual void OnEnabledFlagChanged() {}
    // The node's world placement has changed. It comes again only after that placement has been read.
    virtual void OnMoved() {}
    // The node, or one above it, has a new parent or a new place among its siblings; or the node has a new layer.
    virtual void OnParentChanged() {}

    template <class T>
    static const ComponentClass& Describe() {
        constexpr bool NO_START = requires { Inherited(&T::OnStart); };
        constexpr bool NO_FIXED_STEP = requires { Inherited(&T::OnFixedStep); };
        constexpr bool NO_FRAME = requires { Inherited(&T::OnFrame); };
        constexpr bool NO_LATE_FRAME = requires { Inherited(&T::OnLateFrame); };
        static constexpr ComponentClass DESCRIPTION{
            .name = T::RECORD_NAME,
            .tag = TagOf<T>(),
            .make = std::is_default_constructible_v<T> ? &Make<T> : nullptr,
            .fields = [](Component& component) { return FieldsOf(static_cast<T&>(component)); },
            .has_start = !NO_START,
            .has_call = {!NO_FIXED_STEP, !NO_FRAME, !NO_LATE_FRAME}};
        return DESCRIPTION;
    }

private:
    friend class Node;
    friend class Template;
    class CallList;

    // Takes only a hook that no class has overridden.
    static void Inherited(void (Component::*)());
    template <class T>
    static std::unique_ptr<Component> Make() {
        if constexpr (std::is_default_constructible_v<T>) return std::unique_ptr<Component>(new T);
        return nullptr;
    }

    void Wake();
    void Settle();
    void RunStart();
    void Enlist();
    void Bury();
    void OnDiscarded() final;

    Node* m_node = nullptr;
    // Counts up in order of creation.
    uint64_t m_serial = 0;
    bool m_enabled = true;
    bool m_woken = false;
    bool m_live = false;
    bool m_started = false;
    bool m_dying = false;
};
