// Pages of the web, against the stand-in server.

#include <turbojpeg.h>

#include "platform/content/bundle.h"
#include "platform/input/input_feed.h"
#include "platform/net/local_server.h"
#include "platform/web/page_picture.h"
#include "platform/web/plain_html.h"
#include "platform/web/web_view.h"
#include "standin/stand_in_server.h"
#include "tests/platform/pixel_fixture.h"

namespace {

TEST(PlainHtml, KeepsWhatTheGameCanShowAndSetsItInOrder) {
    // Scripts, titles and buttons go together with what is in them, while a form goes but leaves
    // its text. The style, the onclick, a colspan of 900 and an img without src are dropped.
    // Elements left open are closed, such as a p by the next p or by an hr. The result is empty if
    // nothing visible remains, if a byte is not UTF-8, if the page ends inside a tag, or if it is
    // 1 MiB long.
    const std::pair<std::string, const char*> cases[] = {
        {"<!DOCTYPE html><title>t</title><body style='x'><P Class=day onclick='x()' id=b>a",
         "<p class=\"day\" id=\"b\">a</p>"},
        {"a<script>b < c</SCRIPT ><form><input><button>d</button>e</form><!-- f -->", "ae"},
        {"<ul><li>a<li>b<ul><li>c</ul></ul>", "<ul><li>a</li><li>b<ul><li>c</li></ul></li></ul>"},
        {"<table><tr><td colspan=2>a<th colspan=900>b<tr><td>c</table>",
         "<table><tr><td colspan=\"2\">a</td><th>b</th></tr><tr><td>c</td></tr></table>"},
        {"<p><b>a<p>b</b></i>", "<p><b>a</b></p><p>b</p>"},
        {"<p>1 < 2 & 3<br/><img>4<hr>5", "<p>1 &lt; 2 & 3<br><img>4</p><hr>5"},
        {"<a href='?q=\"'>a</a>", "<a href=\"?q=&quot;\">a</a>"},
        {"<p> <br></p>", ""},
        {"a\xFF", ""},
        {"<a", ""},
        {"a<!--", "a"},
        {std::string(1 << 20, 'a'), ""},
    };
    for (const auto& [page, plain] : cases) EXPECT_EQ(PlainHtml(page), plain) << page.substr(0, 100);
    std::string deep = "a";
    for (int i = 0; i < 1000; ++i) deep = "<div>" + deep;
    EXPECT_EQ(PlainHtml(deep), "");
}

std::string ToJpeg(const Image& image) {
    const tjhandle writer = tjInitCompress();
    // tjBufSize gives the most bytes the JPEG can need. TJFLAG_NOREALLOC keeps the library writing
    // into this string's own memory, and size comes back as the bytes used, to which the string is
    // then cut.
    std::string bytes(tjBufSize(image.Width(), image.Height(), TJSAMP_444), 0);
    auto* data = reinterpret_cast<unsigned char*>(bytes.data());
    unsigned long size = bytes.size();
    tjCompress2(writer, reinterpret_cast<const unsigned char*>(image.Pixels().data()), image.Width(), 0, image.Height(),
                TJPF_RGBA, &data, &size, TJSAMP_444, 100, TJFLAG_NOREALLOC);
    tjDestroy(writer);
    bytes.resize(size);
    return bytes;
}

TEST(PagePictures, AreReadWholeOrNotAtAll) {
    const Image gray(60, 40, {128, 128, 128, 255});
    const Image large(2049, 8, {128, 128, 128, 255});
    // The plus turns the lambda into a plain function pointer, the type of &ToJpeg, so that both
    // fit in one list. An even gray of 128 survives JPEG unchanged, which is why the picture can
    // be compared exactly.
    for (const auto& write : {&ToJpeg, +[](const Image& image) { return image.ToPng(); }}) {
        const std::string bytes = write(gray);
        EXPECT_EQ(ReadPagePicture(bytes), gray);
        EXPECT_TRUE(ReadPagePicture(bytes.substr(0, bytes.size() - 20)).IsEmpty());
        EXPECT_TRUE(ReadPagePicture(write(large)).IsEmpty());
    }
    EXPECT_TRUE(ReadPagePicture("GIF89a").IsEmpty());
}

class WebPages : public PixelFixture {
protected:
    // Three paths are made to fail as pages: bytes has no Content-Type, circle leads back to
    // itself and empty is HTML without content. A path that is not named here gets the page with
    // the link and two pictures.
    StandInServer::Reply Answer(const StandInServer::Request& request) const {
        const StandInServer::Reply picture{.body = Quarters(60).ToPng()};
        if (request.path == "red.png") return picture;
        if (request.path == "bytes") return {.body = "<p>a"};
        if (request.path == "circle") return {.status = 302, .headers = {{"Location", "circle"}}};
        const std::string page = "<p><a href='next?a=1'>Next</a></p><img src='red.png'><img src='file:///etc/passwd'>";
        return {.body = request.path == "empty" ? "" : page, .headers = {{"Content-Type", "text/html"}}};
    }

    WebViewResult Load(const std::string& address) {
        const Job<WebViewResult> load = view->Load(address);
        StepUntil([&] { return load.IsDone(); });
        return load.Result();
    }

    StandInServer server{[this](const StandInServer::Request& request) { return Answer(request); }};
    Ref<WebView> view =
        Show("panel Panel\n  page WebView 200x0 pivot=TopLeft @-100,50 font=$fnt_main style=$web_page HitBox")
            ->GetBelow<WebView>();
};

TEST_F(WebPages, ShowsAPageWithItsPicturesAndTellsWhichLinkIsTapped) {
    std::vector<std::string> links;
    view->on_link.Add([&](const std::string& link) { links.push_back(link); });
    ASSERT_EQ(Load(server.Address() + "a b"), WebViewResult::Shown);
    const int height = view->Height();
    // The page counts as shown before its picture has arrived, and the height grows once it has.
    StepUntil([&] { return view->Height() > height; });
    EXPECT_THAT(server.TakeRequests(), testing::ElementsAre("a b", "red.png"));

    InputFeed::Press(0, {20, 80});
    InputFeed::Lift(0, {20, 80});
    // This tap is level with the link but to the right of its text, so it must not be reported.
    InputFeed::Press(0, {190, 80});
    InputFeed::Lift(0, {190, 80});
    Step(5);
    EXPECT_THAT(links, testing::ElementsAre(server.Address() + "next?a=1"));
    EXPECT_EQ(At(-95, -20), RED);
}

TEST_F(WebPages, AMovedPageIsFollowedWithinItsHostAndNeverToAPlainOne) {
    const auto answer = [](const HttpRequest& request) {
        // The search also finds "site/" within other.site, so that address would get a page too.
        // The failures below therefore come from refusing the move, not from a page that is not
        // there.
        const std::string place = request.address.substr(request.address.find("site/"));
        if (place == "site/en/terms") return LocalReply{{200, "", {{"Content-Type", "text/html"}}, "<p>a"}};
        const std::map<std::string, std::string> moved = {{"site/", "https://site/terms"},
                                                          {"site/terms", "/en/terms#use"},
                                                          {"site/plain", "http://site/en/terms"},
                                                          {"site/away", "https://other.site/en/terms"}};
        return LocalReply{{301, "", {{"Location", moved.at(place)}}, ""}};
    };
    const LocalServer plain("http://", answer);
    const LocalServer safe("https://", answer);
    EXPECT_EQ(Load("http://site/"), WebViewResult::Shown);
    // There were two moves, first to https and then by a path without a host. The address keeps
    // the last place but not its #use.
    EXPECT_EQ(view->Address(), "https://site/en/terms");
    EXPECT_EQ(Load("https://site/plain"), WebViewResult::Failed);
    EXPECT_EQ(Load("https://site/away"), WebViewResult::Failed);
}

TEST_F(WebPages, WhatIsNoPageFailsOnceAndLeavesNothing) {
    EXPECT_EQ(view->Load("").Result(), WebViewResult::EmptyAddress);
    EXPECT_EQ(view->Load("file:///etc/passwd").Result(), WebViewResult::Failed);
    for (const char* path : {"bytes", "circle", "empty"}) {
        EXPECT_EQ(Load(server.Address() + path), WebViewResult::Failed) << path;
        EXPECT_EQ(view->Height(), 0);
    }
    const Job<WebViewResult> overtaken = view->Load(server.Address());
    const Job<WebViewResult> closed = view->Load(server.Address());
    // A newer load ends the one before it as Failed at once, without a step. The load still
    // running when the view is destroyed has failed after the next step.
    EXPECT_EQ(overtaken.Result(), WebViewResult::Failed);
    view->Destroy();
    Step();
    EXPECT_EQ(closed.Result(), WebViewResult::Failed);
}

}  // namespace
