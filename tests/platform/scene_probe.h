// A component that tells what happens to it.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "base/text.h"
#include "platform/scene/node.h"

// Writes "node.hook" into a journal that all probes share, and then runs what a test has hung on that hook.
class SceneProbe : public Component {
public:
    COMPONENT(SceneProbe, Component);

    // The journal since the last call, as one line.
    static std::string Take() { return Text::Join(std::exchange(s_journal, {}), " "); }
    static void Write(std::string entry) { s_journal.push_back(std::move(entry)); }

    // Runs a call at the next entry of one hook.
    void When(std::string hook, std::function<void()> call) {
        m_hook = std::move(hook);
        m_call = std::move(call);
    }

protected:
    void Note(const std::string& hook) {
        Write(GetNode().Name() + '.' + hook);
        if (hook == m_hook && m_call) std::exchange(m_call, {})();
    }

private:
    void OnWake() override { Note("wake"); }
    void OnEnable() override { Note("on"); }
    void OnDisable() override { Note("off"); }
    void OnDestroy() override { Note("destroy"); }

    static inline std::vector<std::string> s_journal;
    std::string m_hook;
    std::function<void()> m_call;
};
