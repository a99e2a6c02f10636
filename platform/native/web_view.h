// Web pages inside the game.
#pragma once

#include <string>

#include "platform/routine/job.h"
#include "platform/scene/component.h"

enum class WebViewResult { Shown, EmptyAddress, Failed };

// A page that lies over everything; destroying the component closes it. The device's view reads the settings and
// reports back. This machine has none, so a page that nobody has reported on by the next frame fails to load.
class WebView : public Component {
public:
    COMPONENT(WebView, Component);

    // In pixels of the resolution at the start.
    struct Margins {
        int left = 0;
        int top = 0;
        int right = 0;
        int bottom = 0;
    };

    // Loads a page over http or https; any other address is a load error. An empty one answers inside the call.
    Job<WebViewResult> Load(std::string address);
    // The last web address that was asked for.
    const std::string& Address() const { return m_address; }

    // For the device's view. Each runs its handlers and answers the load, if that is still open.
    void ReportLoaded();
    void ReportError(const std::string& error);
    void ReportHttpError(const std::string& status);

    Margins margins;
    bool visible = false;
    bool zoom = false;

    HandlerList<> on_loaded;
    HandlerList<const std::string&> on_error;
    HandlerList<const std::string&> on_http_error;

private:
    void Fail(const HandlerList<const std::string&>& handlers, const std::string& text);

    std::string m_address;
    Job<WebViewResult> m_load;
};
