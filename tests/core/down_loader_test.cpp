// The downloader's three transports.
#include "core/patch/down_loader.h"

#include "base/files.h"
#include "standin/stand_in_server.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::DownLoader;
using enum DownLoader::DownLoaderType;
using Fault = StandInServer::Fault;

// 997 is prime, so no part of it short of the whole is an exact number of hundredths. Progress in
// even hundredths must therefore have been rounded.
const std::string BODY(997, 'x');

// Runs transfers from a local server through one loader, which each test uses several times or
// breaks off, so state left from an earlier transfer would show.
class Downloading : public PlatformTest {
protected:
    // Keeps the result independent of the network of the machine that runs the tests.
    Downloading() { Device::OverrideNetworkReachable(true); }

    // "done", or the error's message.
    std::string Await(Routine transfer) {
        // Steps frames until the routine ends. Exactly one of isDone and isError must then hold,
        // and the errors logged on the way are kept in logged for the test.
        const RoutineHandle running = Start(*loader, std::move(transfer));
        StepUntil([&] { return !running.IsRunning(); });
        EXPECT_NE(loader->isDone(), loader->isError());
        logged = TakeErrors();
        return loader->isDone() ? "done" : loader->errMsg();
    }

    // Must stay above address, which is built from it: members are initialised in the order of
    // their declaration.
    StandInServer server{[](auto&) { return StandInServer::Reply{.body = BODY}; }};
    std::string address = server.Address() + "some/file.bin";
    Ref<DownLoader> loader = Node::Create("DownLoader")->Add<DownLoader>();
    std::vector<std::string> logged;
};

TEST_F(Downloading, AllTransportsJudgeAnAnswerAlike) {
    for (const DownLoader::DownLoaderType type : {webClient, engineWeb, timedHttp}) {
        const std::string file = data / NameOf(type);
        EXPECT_EQ(Await(loader->DownloadData(type, address)), "done");
        EXPECT_EQ(loader->resultBytes, BODY);

        // Fails a single request, so the next one succeeds again. The failure must leave no file
        // and must also clear the bytes of the download before it.
        server.Fail({.times = 1, .status = 500});
        EXPECT_EQ(Await(loader->DownloadFile(type, address, file)), "500 Internal Server Error");
        EXPECT_EQ(logged, std::vector<std::string>{"Raise Error : 500 Internal Server Error"});
        EXPECT_TRUE(loader->resultBytes.empty() && !std::filesystem::exists(file));

        EXPECT_EQ(Await(loader->DownloadFile(type, address, file)), "done");
        EXPECT_EQ(Files::Read(file), BODY);
        EXPECT_EQ(Await(loader->DownloadFile(type, address, "")),
                  type == webClient ? " is NULL" : "No such file or directory");
    }
}

TEST_F(Downloading, OnlyTheTimedTransportGivesUpOnASlowServer) {
    // One limit is for the whole transfer, the other for the silence between pieces. A body spread
    // over 2 seconds breaks a total of 1.5, but its pieces arrive often enough for the patient
    // transport.
    loader->patient_limits.silence = loader->timed_limits.total = 1.5f;
    server.Fail({.kind = Fault::Trickle, .seconds = 2});
    EXPECT_EQ(Await(loader->DownloadData(timedHttp, address)), "TimedOut");

    std::set<float> shares;
    loader->OnUpdateProgress.Add([&](const std::string& name, float share) {
        EXPECT_EQ(name, "file.bin");
        EXPECT_FLOAT_EQ(share, std::round(share * 100) / 100);
        shares.insert(share);
    });
    EXPECT_EQ(Await(loader->DownloadData(webClient, address)), "done");
    // Several different shares show that progress is told along the way and not just at the end.
    EXPECT_GT(shares.size(), 3u);

    server.Recover();
    // Spread over 60 seconds the pieces are so far apart that the silence alone ends the transfer.
    server.Fail({.kind = Fault::Trickle, .seconds = 60});
    EXPECT_EQ(Await(loader->DownloadData(webClient, address)), "TimedOut") << "that leads nowhere";
}

TEST_F(Downloading, LosingTheNetworkCancelsTheTransfer) {
    server.Fail({.kind = Fault::Trickle, .seconds = 20});
    // The network goes away with the first share above zero, when the transfer is already under
    // way.
    loader->OnUpdateProgress.Add([](const std::string&, float share) { Device::OverrideNetworkReachable(share == 0); });
    EXPECT_EQ(Await(loader->DownloadFile(webClient, address, data / "file")), "internetReachability is NOT REACHABLE");
    // The part already written must be deleted too. That may happen after the error is told, so
    // the test waits for it.
    StepUntil([&] { return std::filesystem::is_empty(data.Path()); });
}

}  // namespace
