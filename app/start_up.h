// The road from the boot to a client that has all its data.
#pragma once

#include <optional>
#include <string>

#include "core/patch/patch_mgr.h"

class Label;
class Sprite;

// Brings the data folder up to date, then loads the tables, the texts and the word list from it. It tells how far it
// has come on a bar, in a status line and in the log.
class StartUp : public Component {
public:
    COMPONENT(StartUp, Component);

    void Begin() { m_road = Start(*this, Run()); }
    bool IsUnderWay() const { return m_road.IsRunning(); }
    // Whether it has ended with everything loaded.
    bool IsReady() const { return m_is_ready; }

    // Without an address the data folder is taken as it is.
    std::string patch_address;

private:
    Routine Run();
    Routine Patch();
    void OnPatchProgress(const std::string& file_name, float share);
    static bool LoadData();
    void Show(int text_key, float share);

    Ref<Label> FIELD(m_status);
    Ref<Sprite> FIELD(m_bar);
    Ref<Label> FIELD(m_version);

    RoutineHandle m_road;
    std::optional<Kiln::PatchMgr::PatchErrorType> m_patch_error;
    std::string m_last_file_name;
    bool m_is_ready = false;
};
