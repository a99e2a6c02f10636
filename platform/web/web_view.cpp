/*
 * Loads a page over the web and shows it as a widget as high as the page. Load sends a request,
 * and TakePage either asks again at a new address or builds the WebPage, asks for its pictures and
 * finishes the job. Shown therefore doesn't wait for pictures; each one that arrives later changes
 * the layout and the height. The requests are gathered in m_calls, so that Clear can abort them
 * before the next load or when the widget goes.
 */
#include "platform/web/web_view.h"

#include <utility>

#include <litehtml/url.h>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/input/input.h"
#include "platform/native/browser.h"
#include "platform/web/page_picture.h"
#include "platform/web/plain_html.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(WebView);

namespace {

constexpr size_t MOST_REDIRECTS = 5;

bool IsHtml(const HttpResponse& response) {
    return response.IsSuccess() && Text::Lower(response.Header("Content-Type")).starts_with("text/html");
}

// Where a page has moved to; empty for one that has not, and for whatever leaves its host or goes back to plain http.
std::string NewAddress(const std::string& address, const HttpResponse& response) {
    const std::string location(response.Header("Location"));
    if (response.status < 300 || response.status > 399 || location.empty()) return {};
    const litehtml::url old_place(address);
    const litehtml::url place = litehtml::resolve(old_place, litehtml::url(location));
    const bool is_as_safe = place.scheme() == "https" || place.scheme() == old_place.scheme();
    // The authority includes the port, so a move to another port of the same host is not followed
    // either.
    return is_as_safe && place.authority() == old_place.authority() ? place.string() : std::string();
}

}  // namespace

Job<WebViewResult> WebView::Load(std::string address, HttpHeaders headers) {
    // The order matters: Clear fails the old job, and only then does a new one take its place.
    Clear();
    m_load = {};
    if (address.empty()) {
        m_load.Finish(WebViewResult::EmptyAddress);
    } else if (!Browser::IsWebAddress(address)) {
        m_load.Finish(WebViewResult::Failed);
    } else {
        AskFor(address, std::move(headers));
    }
    return m_load;
}

void WebView::AskFor(const std::string& address, HttpHeaders headers) {
    // The part behind "#" is a place within the page and is not sent. Thus "/a b#c" is asked for
    // as "/a%20b". After a redirect this is the new address, against which the page's references
    // are resolved.
    m_address = Text::Replace(address.substr(0, address.find('#')), " ", "%20");
    m_calls.push_back(Http::Send({.address = m_address, .headers = std::move(headers)}));
    m_calls.back().Then(this, &WebView::TakePage);
}

void WebView::Clear() {
    m_address.clear();
    m_page.reset();
    Fit();
    for (const HttpCall& call : std::exchange(m_calls, {})) call.Abort();
    m_load.Finish(WebViewResult::Failed);
}

int WebView::PlaceOf(std::string_view address) const {
    const size_t mark = address.find('#');
    // What stands before the "#" is not compared with m_address.
    return m_page && mark != address.npos ? m_page->PlaceOf(std::string(address.substr(mark + 1))) : 0;
}

void WebView::TakePage(const HttpResult& result) {
    const std::string new_address = result.response ? NewAddress(m_address, *result.response) : "";
    // Until a page is built, m_calls holds only requests for it: the first and up to five that
    // follow redirects. A sixth redirect is no success, so it ends below as Failed.
    if (!new_address.empty() && m_calls.size() <= MOST_REDIRECTS) return AskFor(new_address, result.request.headers);
    const std::string html = result.response && IsHtml(*result.response) ? PlainHtml(result.response->body) : "";
    if (html.empty()) return m_load.Finish(WebViewResult::Failed);
    m_page = std::make_unique<WebPage>(html, m_address, m_font, m_style->Contents(), Width());
    for (const std::string& picture : m_page->PictureAddresses()) LoadPicture(picture);
    Fit();
    m_load.Finish(WebViewResult::Shown);
}

// One that doesn't come leaves its place empty.
void WebView::LoadPicture(const std::string& address) {
    if (!Browser::IsWebAddress(address)) return;
    m_calls.push_back(Http::Send({.address = address}));
    // It uses m_page without a check and relies on Clear to abort these calls when it drops the
    // page.
    m_calls.back().Then(this, [this, address](const HttpResult& result) {
        if (!result.response || !result.response->IsSuccess()) return;
        const Image picture = ReadPagePicture(result.response->body);
        if (picture.IsEmpty()) return;
        m_page->SetPicture(address, MakeAsset<Texture>(picture));
        Fit();
    });
}

void WebView::Fit() {
    SetHeight(m_page ? m_page->Height() : 0);
    Redraw();
}

// While it scrolls, only what is in sight is placed.
void WebView::Build(MeshBuilder& builder, Color color) {
    const float scale = builder.PixelsPerUnit();
    // A new scale asks for another build, so that the page is drawn once more with is_zooming
    // false when the scale rests.
    const bool is_zooming = std::exchange(m_built_scale, scale) != scale;
    if (is_zooming) Redraw();
    if (!m_page || !(scale > 0)) return;

    const Rect area = LocalRect();
    const Ref<Panel> panel = GetPanel();
    // Only the shift between the two nodes is taken off, not a turn or a scale.
    const Rect seen =
        panel && panel->Clips() ? panel->FinalRegion().Moved(-GetNode().ToAbove(panel->GetNode()).origin.XY()) : area;
    // Heights count down from the top of the page. With the area's top at 0 and a view from -300
    // down to -900, this gives 300 and 901; the extra unit keeps a partly visible one.
    const int top = Truncate(area.Top() - std::min(seen.Top(), area.Top()));
    const int bottom = Truncate(area.Top() - std::max(seen.Bottom(), area.Bottom())) + 1;
    m_page->Draw(builder, {area.Left(), area.Top()}, top, bottom, color.a, is_zooming);
}

void WebView::OnClick() {
    if (!m_page) return;
    const Vec2 point = GetNode().ToLocal().Point(Input::CurrentTouch().PointOn(GetNode())).XY();
    const std::string link = m_page->LinkAt({point.x - LocalRect().Left(), LocalRect().Top() - point.y});
    if (!link.empty()) on_link.Run(link);
}

void WebView::OnDestroy() {
    Widget::OnDestroy();
    Clear();
}
