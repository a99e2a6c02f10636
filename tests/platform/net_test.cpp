// The HTTP client and downloads, against the stand-in server.

#include <gmock/gmock.h>
#include <httplib.h>
#include <openssl/x509.h>

#include "platform/net/download.h"
#include "standin/stand_in_server.h"
#include "tests/support/platform_test.h"

namespace {

using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;
using Fault = StandInServer::Fault;

// Tells what it was sent, leaving out the headers that the server's library makes up.
StandInServer::Reply Echo(const StandInServer::Request& request) {
    if (request.path == "login") return {.headers = {{"Set-Cookie", "session=7"}}};
    if (request.path == "moved") return {.status = 302, .headers = {{"Location", "/"}, {"Comp", "s"}}};
    std::string told = request.method;
    for (const auto& [name, value] : request.headers) {
        // A name with an underscore counts as made up by the library, which adds the likes of
        // REMOTE_ADDR, so such a header sent by a test itself would go missing here as well.
        if (name != "Host" && name.find('_') == std::string::npos) told += Text::Fill(" {0}={1}", name, value);
    }
    // The space is there even without a body, which is why a bare GET reads back as "GET " in the
    // tests below.
    return {.body = told + " " + request.body};
}

class Net : public PlatformTest {
protected:
    // Answers are handed over while frames run, so this has to step the loop; a wait without steps
    // would not see the end.
    static HttpResult Await(const HttpCall& call) {
        StepUntil([&] { return call.IsDone(); });
        return call.Result();
    }
    HttpCall Get(const std::string& path, HttpLimits limits = {}) {
        return Http::Send({.address = server.Address() + path, .limits = limits});
    }

    StandInServer server{Echo};
};

TEST_F(Net, SendsOnlyWhatItIsGivenAndLeavesTheStatusToTheCaller) {
    // The s suffix keeps the zero byte, so three bytes go out and Content-Length is 3. No method
    // is given: the body makes it a POST.
    const HttpResult posted =
        Await(Http::Send({.address = server.Address(), .body = "a\0b"s, .headers = {{"Accept", "x/y"}}}));
    EXPECT_EQ(posted.response->body, "POST Accept=x/y Content-Length=3 a\0b"s);

    // The redirect is handed back as it came. Following it would leave a third entry in the list
    // of requests below.
    const HttpResult moved = Await(Get("moved"));
    EXPECT_EQ(moved.request.state, HttpState::Finished);
    EXPECT_EQ(moved.response->status, 302);
    EXPECT_EQ(moved.response->status_text, "Found");
    EXPECT_EQ(moved.response->Header("comp"), "s");
    EXPECT_EQ(HttpResponse(200, "OK", {{"Comp", "s"}, {"Comp", "t"}}).Header("comp"), "s");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("", "moved"));
}

TEST_F(Net, AReplyThatIsTooLongFails) {
    // 80 << 20 bytes are 80 MiB. The total time of 0 must not cut the request off, or it would end
    // with another error than the one for the length.
    const StandInServer endless([](auto&) { return StandInServer::Reply{.body = std::string(80 << 20, 'x')}; });
    EXPECT_EQ(Await(Http::Send({.address = endless.Address(), .limits = {.total = 0}})).request.error,
              "The reply is too long");
}

TEST_F(Net, OnlyRequestsOfTheSessionCarryItsCookies) {
    const auto get = [&](const std::string& path, bool in_session) {
        return Await(Http::Send({.address = server.Address() + path, .in_session = in_session})).response->body;
    };
    get("login", false);
    EXPECT_EQ(get("", true), "GET ");
    get("login", true);
    EXPECT_EQ(get("", true), "GET Cookie=session=7 ");
    // The cookie is kept by now, yet a request outside the session goes out without it.
    EXPECT_EQ(get("", false), "GET ");
    Http::ClearCookies();
    EXPECT_EQ(get("", true), "GET ");
}

// Four requests go to one server and one to another, which answers while the stalled one holds up
// those behind it. The second may take 2 seconds but waits about 2.4 for its turn; if its time ran
// from Send it would end as TimedOut, ahead of the slow one.
TEST_F(Net, RequestsToOneServerQueueAndTheirTimeStartsWhenTheyGoOut) {
    server.Fail({.kind = Fault::Stall, .path = "slow"});
    StandInServer other(Echo);
    std::vector<std::string> ends;
    const auto note = [&](const HttpResult& result) {
        const std::string& address = result.request.address;
        ends.push_back(Text::Fill("{0} {1}", address.substr(address.rfind('/') + 1), result.request.state));
    };
    Get("slow", {.total = 2.4f}).Then(note);
    const HttpCall dropped = Get("dropped");
    dropped.Then(note);
    Get("second", {.total = 2}).Then(note);
    Get("third").Then(note);
    Http::Send({.address = other.Address() + "elsewhere"}).Then(note);
    dropped.Abort();

    StepUntil([&] { return ends.size() == 5; });
    EXPECT_THAT(ends, ElementsAre("dropped Aborted", "elsewhere Finished", "slow TimedOut", "second Finished",
                                  "third Finished"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("slow", "second", "third"));
}

TEST_F(Net, TellsAServerThatNeverAcceptsFromOneThatIsSlow) {
    // A TLS handshake that gets no answer is still part of connecting.
    httplib::Server never_listening;
    // The port is bound but nothing accepts on it, so the handshake waits until the connect limit
    // of 0.1 seconds ends it.
    const int port = never_listening.bind_to_any_port("127.0.0.1");
    const HttpCall call =
        Http::Send({.address = Text::Fill("https://127.0.0.1:{0}/", port), .limits = {.connect = 0.1f}});
    EXPECT_EQ(Await(call).request.state, HttpState::ConnectTimedOut);
    EXPECT_FALSE(call.Result().response);
}

TEST_F(Net, RefusesWhatIsNotSafeToAsk) {
    const std::pair<std::string, std::string> cases[] = {
        {"file:///etc/passwd", "Not a web address"},
        {"http://192.0.2.1/", "Plain HTTP is not allowed"},
        {"http://127.0.0.1.example.invalid/", "Plain HTTP is not allowed"},
        {"http://127.0.0.1@example.invalid/", "Plain HTTP is not allowed"},
        {"", ""},
    };
    for (const auto& [address, error] : cases) {
        const HttpRequest request = Await(Http::Send({.address = address})).request;
        EXPECT_EQ(request.state, HttpState::Error) << address;
        EXPECT_THAT(request.error, HasSubstr(error));
        EXPECT_FALSE(request.error.empty() || request.stack.empty());
    }

    // To the system 0.0.0.0 is this machine, but to the rule it is not.
    const std::string elsewhere = Text::Fill("http://0.0.0.0:{0}/", server.Port());
    EXPECT_EQ(Await(Http::Send({.address = elsewhere})).request.state, HttpState::Error);
    Http::AllowPlain(true);
    // The request may still fail for a reason of the system's, so only the refusal by the rule is
    // ruled out.
    EXPECT_THAT(Await(Http::Send({.address = elsewhere})).request.error, testing::Not(HasSubstr("Plain HTTP")));
}

TEST_F(Net, TrustsNoCertificateThatSignsItself) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    // The name belongs to the certificate and is filled in place. Using it as the issuer too is
    // what makes the certificate self-signed.
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("127.0.0.1"), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    // The signature covers the fields set above, so it has to come last.
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    httplib::SSLServer impostor(certificate.get(), key.get());
    const std::string address = Text::Fill("https://127.0.0.1:{0}/", impostor.bind_to_any_port("127.0.0.1"));
    // The thread is declared after the server, so it is joined before the server goes. That join
    // ends only because stop() below makes the listening return.
    const std::jthread listening([&] { impostor.listen_after_bind(); });

    const Download download(address);
    EXPECT_THAT(Await(Http::Send({.address = address})).request.error, HasSubstr("certificate"));
    StepUntil([&] { return download.IsDone(); });
    EXPECT_THAT(download.Error(), HasSubstr("certificate"));
    impostor.stop();
}

TEST_F(Net, AnswersWaitForTheFrameAndThoseOfACancelledDownloadAreDropped) {
    Download cancelled(server.Address());
    Download kept(server.Address() + "a file");
    // This one is gone while its request is under way, so its answer must find no object to write
    // to.
    std::make_unique<Download>(server.Address() + "dropped").reset();
    // Time enough for the local server to answer, but no frame runs meanwhile, so neither download
    // may count as done.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    EXPECT_FALSE(cancelled.IsDone() || kept.IsDone());

    cancelled.Cancel();
    StepUntil([&] { return kept.IsDone(); });
    EXPECT_EQ(kept.TakeBytes(), "GET ");
    EXPECT_EQ(cancelled.Error(), "Aborted");
    EXPECT_EQ(cancelled.TakeBytes(), "");
}

}  // namespace
