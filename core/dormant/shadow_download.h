// Patching by the device's own service, which goes on while the game is in the background.
#pragma once

#include <string>
#include <vector>

#include "platform/routine/routine.h"
#include "platform/scene/component.h"

namespace Kiln {

// Reports to the patch manager. This machine has no such service, so every download ends in its error message.
class ShadowDownload : public Component {
public:
    COMPONENT(ShadowDownload, Component);

    // Has the service fetch archives, and waits for it. The rest are that service's answers.
    Routine CoShadowDownloadPatchAndroid(std::string address, std::vector<std::string> file_names);
    void OnCompleteAos() { m_b_downloaded = true; }
    // "share@file name@index", where the index counts the archives that are finished.
    void OnDownLoadProgressAos(const std::string& text) const;
    // "code@message".
    void OnErrorProcessAos(const std::string& text) const;
    void UpdatePatchStatus_file(const std::string& file_name) { m_str_cur_file_name = file_name; }
    void UpdatePatchSlide(const std::string& share) const;

private:
    bool m_b_downloaded = false;
    std::string m_str_cur_file_name;
};

}  // namespace Kiln
