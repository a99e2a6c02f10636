// The figures of a summon's stage.
#pragma once

#include <vector>

#include "platform/routine/job.h"
#include "platform/scene/component.h"

class MChar;

// Keeps the figures that a screen has shown under the character viewer, so that each is loaded once. One is shown at a
// time. Beyond the limit the one that was used longest ago gives way, but never a main figure or one of the coming
// reveal. Every job ends, also when its figure can't be loaded.
class FigureCache : public Component {
public:
    COMPONENT(FigureCache, Component);

    // The screens' host stands under this id among the characters.
    static constexpr int SECRETARY_ID = 10000;

    enum class Keep { WHILE_ROOM, AS_MAIN };

    // Shows a figure alone; with 0, none. One that has to be loaded comes behind a loading screen.
    Job<> Show(int id, Keep keep = Keep::WHILE_ROOM);
    // Shows the secretary as the host of a preview. She makes her entrance once a visit.
    Job<> ShowHost(int preview_id);
    // Loads the figures of a reveal one by one behind a loading screen, and leaves them hidden.
    Job<> Preload(std::vector<int> ids);
    // Shows a figure alone if it is there, and gives it. With 0 it hides all.
    Ref<MChar> ShowOnly(int id);
    Ref<MChar> Find(int id) const;
    // Opens the details of a character, with the figure that stands here.
    void ShowCharInfo(int id);
    // Hides all, and lets the viewer show again what the screen below had in it.
    void StepAside();
    // Gives back all figures, and the viewer if the host is in it. What is still on its way is dropped.
    void Clear();

    // A new figure pushes out an old one when more than so many are held.
    int FIELD_DEFAULT(limit, 20);

private:
    struct Entry {
        int id = 0;
        Ref<MChar> figure;
        bool is_main = false;
    };

    Job<> Load(int id, Keep keep);
    static Routine CoPreload(Ref<FigureCache> self, std::vector<int> ids, Job<> job);
    bool Reuse(int id);
    void MakeRoom();

    // The one that was used last stands last.
    std::vector<Entry> m_entries;
    std::vector<int> m_coming;
    int m_shown_id = 0;
    // The host has made her entrance. Her figure may have to be loaded again.
    bool m_has_greeted = false;
    // The figure of another screen that had to be hidden.
    Ref<MChar> m_displaced;
    // Counts up, so that an arrival can tell whether it is still wanted.
    int m_clears = 0;
};
