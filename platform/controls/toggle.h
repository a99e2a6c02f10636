// Check boxes, radio buttons and tabs:
//
//     rdb_easy  Sprite $atl_common:ring  HitBox  Toggle group=1 starts_on shows=[spr_mark]
#pragma once

#include <vector>

#include "platform/input/input_listener.h"
#include "platform/scene/handler_list.h"

// A flag that a tap turns over. The same value again notifies nobody, and neither does any change that is made while a
// toggle's handlers run. All of this works on a hidden panel too.
class Toggle : public Component, public InputListener {
public:
    COMPONENT(Toggle, Component);

    // The toggle whose handlers are running, or none.
    static Ref<Toggle> Current();

    bool IsOn() const { return m_on; }
    // Sets the value as a tap does, with notice.
    void Set(bool on) { Change(on, true); }
    // Sets it without. Others of its group that go off still notify.
    void SetSilently(bool on) { Change(on, false); }

    HandlerList<bool, Toggle&> FIELD(on_changed);
    // At most one of a group is on; 0 is no group. A group is all active toggles of one number, or on a hidden panel
    // all those below the same hidden node. For SIBLINGS it is only those with the same parent.
    static constexpr int SIBLINGS = -1;
    int FIELD(group);
    // Whether a tap may switch off the one of a group that is on.
    bool FIELD(all_may_be_off);
    // Whether it goes on, with notice, at its first activation.
    bool FIELD(starts_on);
    // The nodes that are shown only while it is on, and those that are shown only while it is off.
    std::vector<Ref<Node>> FIELD(shows);
    std::vector<Ref<Node>> FIELD(hides);

private:
    void OnCreate() override;
    void OnWake() override;
    void OnEnable() override;
    void OnClick() override;

    void Change(bool on, bool notify);
    std::vector<Ref<Toggle>> OthersThatAreOn() const;
    void SwitchTiedNodes();
    void Notify();

    bool FIELD(m_on);
};
