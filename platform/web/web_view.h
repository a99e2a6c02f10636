// Web pages inside the game.
#pragma once

#include <string>
#include <vector>

#include "platform/content/text_asset.h"
#include "platform/input/input_listener.h"
#include "platform/net/http.h"
#include "platform/scene/handler_list.h"
#include "platform/web/web_page.h"
#include "platform/widgets/widget.h"

enum class WebViewResult { Shown, EmptyAddress, Failed };

// Shows a page in the font and style of the game: its width is authored, its height is the page's. What is no page,
// such as a reply of another kind, leaves it empty. Pages and pictures are asked for as all else is, so no certificate
// that is wrong is taken. A page that has moved is followed a few times, but not to another host.
class WebView : public Widget, public InputListener {
public:
    COMPONENT(WebView, Widget);

    // Takes away what it shows and loads a page over http or https. An empty address answers inside the call, and a
    // load that is still under way fails.
    Job<WebViewResult> Load(std::string address, HttpHeaders headers = {});
    void Clear();
    // The page that it shows or loads, without what stands behind a "#"; empty without one.
    const std::string& Address() const { return m_address; }
    // How far down the page the part begins that an address names behind its "#"; 0 without one.
    int PlaceOf(std::string_view address) const;

    // Hears the address behind a link that was tapped.
    HandlerList<const std::string&> on_link;

private:
    void AskFor(const std::string& address, HttpHeaders headers);
    void TakePage(const HttpResult& result);
    void LoadPicture(const std::string& address);
    void Fit();

    void Build(MeshBuilder& builder, Color color) override;
    void OnClick() override;
    void OnDestroy() override;

    AssetRef<Font> FIELD(m_font);
    AssetRef<TextAsset> FIELD(m_style);

    std::string m_address;
    Job<WebViewResult> m_load;
    // For the page and its pictures.
    std::vector<HttpCall> m_calls;
    std::unique_ptr<WebPage> m_page;
    float m_built_scale = 0;
};
