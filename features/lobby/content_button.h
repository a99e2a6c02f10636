// The marks and counters on a button that leads to a content.
#pragma once

#include <vector>

#include "features/lobby/conditions.h"
#include "platform/scene/component.h"
#include "platform/widgets/label.h"

// Shows a content's condition on its node. The template names the marks that it has, and gives the open colours.
class ContentButton : public Component {
public:
    COMPONENT(ContentButton, Component);

    // Shows the marks, and dims it while it is locked.
    void Show(Lobby::ContentsCondition condition);
    // The same for one content.
    void Show(GameData::ContentsType content) { Show(Lobby::ConditionOf(content)); }

private:
    void Dim(bool is_locked);

    Ref<Node> FIELD(m_lock);
    Ref<Node> FIELD(m_new_mark);
    Ref<Node> FIELD(m_dot);
    // What turns grey with its own picture.
    std::vector<Ref<Widget>> FIELD(m_dims);
    // A painted card goes darker than an icon.
    bool FIELD(m_is_card);

    // Of its own picture and then of those, once they have been looked at.
    std::vector<Color> m_open_colors;
};

// A count and its limit, as in "3/5". Its own label is the stroke.
class TicketCounter : public Component {
public:
    COMPONENT(TicketCounter, Component);

    // White without tickets, green with all, orange in between.
    void Show(int have, int max) const;
    // In one colour.
    void Show(int have, int max, Color color) const;
    // Only the count has the colour.
    void ShowWithCountIn(int have, int max, Color color) const;

private:
    Ref<Label> FIELD(m_have);
    Ref<Label> FIELD(m_max);
};
