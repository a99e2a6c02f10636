// The gallery: one screen that shows every kind of widget at work.
#pragma once

#include <string_view>
#include <vector>

#include "platform/scene/node.h"

// Makes the controls of gallery.tree do something, the way a panel of the game would. A line at the top tells what
// happened last.
class Gallery : public Component {
public:
    COMPONENT(Gallery, Component);

    // Puts the gallery into the scene. It is read from the sources, so that a change to them needs no build. A mistake
    // in them raises a ContentError, or is logged and gives false.
    static bool Load();

private:
    struct Member {
        std::string_view name;
        int level;
    };

    void OnCreate() override;
    void OnFrame() override;

    template <class T>
    T& Get(std::string_view name) const {
        return *GetNode().FindBelow(name)->Get<T>();
    }

    void BindButtons();
    void BindChoices();
    void BindValues();
    void BindList();

    void Tell(std::string_view text) const;
    void Count(std::string_view counter, int& count, int change);
    void Rate(int stars) const;
    void ShowPace(float pace) const;
    void SortSquad(std::string_view order);
    void FillRow(Node& row, int index) const;

    std::vector<Member> m_squad;
    int m_coins = 12480;
    int m_gems = 360;
};
