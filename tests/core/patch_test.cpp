// The patch process against the stand-in server: good runs, hostile patches, and runs that are cut off.

#include <gmock/gmock.h>
#include <spawn.h>
#include <sys/wait.h>

#include "base/files.h"
#include "core/assets/asset_mgr.h"
#include "core/dormant/shadow_download.h"
#include "core/patch/patch_mgr.h"
#include "standin/patch_folder.h"
#include "standin/patch_server.h"
#include "tests/support/platform_test.h"

namespace {

namespace fs = std::filesystem;
using Kiln::AssetMgr;
using Kiln::PatchMgr;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;
using Fault = StandInServer::Fault;
// The bytes of each file by its path in the folder.
using Contents = std::map<std::string, std::string>;

// Gives the folder as a map that can be compared in one go. symlink_status does not follow links,
// so a link to a folder is listed like a file. A file that cannot be read shows up as "?", and an
// empty folder leaves no trace.
Contents ContentsOf(const fs::path& folder) {
    Contents contents;
    for (const fs::path& file : fs::recursive_directory_iterator(folder)) {
        if (!fs::is_directory(fs::symlink_status(file))) {
            contents[file.lexically_relative(folder)] = Files::Read(file).value_or("?");
        }
    }
    return contents;
}

// Files::Write gives something that counts as true when it fails. The ASSERT leaves just this
// helper, so the calling test is marked as failed but goes on.
void Write(const fs::path& path, std::string_view bytes) {
    ASSERT_FALSE(Files::Write(path, bytes));
}

// Runs a program of this build and gives its wait status.
int Spawn(std::vector<std::string> words) {
    // The words are taken by value because the program's name is replaced by its full path here,
    // and because the pointers collected below point into these very strings.
    words[0] = BuildDir() / "bin" / words[0];
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t child = 0;
    // Stays -1 when the program cannot be started, which is neither a clean exit (0) nor an end
    // that the tests expect.
    int status = -1;
    if (posix_spawn(&child, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0) waitpid(child, &status, 0);
    return status;
}

// Each test has a served folder, a server over it and a data folder that the patch fills. Most
// tests change what is served, call Run, and then compare the answer, the archives that were
// requested and the contents of the data folder.
class Patching : public PlatformTest {
protected:
    Patching() {
        Device::OverrideNetworkReachable(true);
        assets->Open();
        patch->Open("1.0.18", 3);
        // Cut in half, the first still ends between two entries.
        Publish("a.tar", {{"a1", std::string(1536, '1')}, {"a2", "two"}});
        Publish("b.tar", {{"b1", std::string(20'000, 'b')}});
        Publish("c.tar", {{"deep/c1", "three"}, {"empty", ""}});
    }

    // Serves an archive and notes what its files must hold after a run. A later call overwrites
    // the bytes of a name used before, just as a later archive overwrites the file. Tests that
    // serve something that must not be applied call folder.Put directly, so that published stays
    // as it was.
    void Publish(const std::string& name, const std::vector<TarEntry>& entries) {
        folder.Put(name, MakeTar(entries));
        for (const TarEntry& entry : entries) published[entry.name] = entry.bytes;
    }

    // The handlers have to be added for each run, because a finished run leaves the events empty.
    // The answers are appended, not assigned, so a run that answered twice would give
    // "completecomplete" and fail the comparison.
    void Begin(bool need_ready = false) {
        outcome.clear();
        patch->OnComplete.Add([this] { outcome += "complete"; });
        patch->OnError.Add([this](PatchMgr::PatchErrorType type, const std::string& message) {
            outcome += Text::Fill("{0}: {1}", type, message);
        });
        patch->Patch(server.Address(), Kiln::DownLoader::DownLoaderType::webClient, need_ready);
    }

    // "complete", or the error's type and message.
    std::string Finish() {
        StepUntil([this] { return patch->isComplete(); });
        // Two steps more than needed, so that a second answer that comes late still gets into the
        // outcome.
        Step(2);
        logged = TakeErrors();
        return outcome;
    }

    // Handlers that a test adds beforehand are in force during this run and gone after it.
    std::string Run() {
        Begin();
        return Finish();
    }

    // The data folder holds the published files and the books of a complete run, and nothing else.
    void ExpectUpToDate() {
        Contents found = ContentsOf(data.Path());
        // This list is left behind by a run that found nothing to fetch, but not by a first full
        // run, so it is left out of the comparison.
        found.erase("s_patchlist.txt");
        Contents expected = published;
        // Both books must equal the served files byte for byte, even when the list was served with
        // a byte order mark and other line ends.
        expected["patchloc.txt"] = *Files::Read(served / "patchloc.txt");
        expected["l_patchlist.txt"] = *Files::Read(served / "patchlist.txt");
        EXPECT_EQ(found, expected);
    }

    void EmptyDataFolder() {
        for (const fs::path& entry : fs::directory_iterator(data.Path())) fs::remove_all(entry);
    }

    // Taking the requests also empties the server's record, so some tests call this and drop the
    // result to start counting afresh. Repeats are kept, which makes each further attempt visible.
    std::vector<std::string> FetchedArchives() {
        std::vector<std::string> names = server.TakeRequests();
        std::erase_if(names, [](const std::string& name) { return !name.ends_with(".tar"); });
        return names;
    }

    // Meets a fate at the first change to a file, then at the second, and so on until a run gets through. Each time
    // it starts from an older patch, and a second run must set everything right.
    void MeetFateAtEveryMoment(const std::string& fate, const std::function<bool(int status)>& is_expected_end) {
        ASSERT_EQ(Run(), "complete");
        // The copy includes the version file and the list, so writing it back gives a folder with
        // a complete older patch, not just loose files.
        const Contents before = ContentsOf(data.Path());
        Publish("a.tar", {{"a1", "new"}, {"a2", std::string(20'000, 'n')}});
        // a1 is now in two archives. d.tar comes later in the list, so "newest" must win, also
        // when a run was cut off between the two.
        Publish("d.tar", {{"deep/d1", "four"}, {"a1", "newest"}});

        int moment = 1;
        for (;; ++moment) {
            SCOPED_TRACE(moment);
            EmptyDataFolder();
            for (const auto& [name, bytes] : before) Write(data / name, bytes);
            // This process sits waiting in Spawn while the child downloads, so the server has to
            // answer without the loop being stepped here.
            const int status = Spawn({"ill-fated-patch", data.Path(), server.Address(), fate, std::to_string(moment)});
            // The child got through, so it has fewer changes to make than the number it was given,
            // and all moments have been tried.
            if (status == 0) break;
            ASSERT_TRUE(is_expected_end(status)) << status;
            ASSERT_EQ(Run(), "complete");
            ExpectUpToDate();
        }
        // Checks the child's own undisturbed run, since the break skipped the check inside the
        // loop.
        ExpectUpToDate();
        // If the child's changes were not being counted, the first round would already exit with 0
        // and the loop would prove nothing.
        EXPECT_GT(moment, 20);
    }

    // Must stay ahead of the folder and the server, which take its path when they are built. Being
    // first, it is also destroyed after them.
    TempDir served;
    PatchFolder folder{served.Path(), "1.0.3.7"};
    PatchServer server{served.Path()};
    Contents published;
    Ref<AssetMgr> assets = Node::Create("AssetMgr")->Add<AssetMgr>();
    Ref<PatchMgr> patch = Node::Create("PatchMgr")->Add<PatchMgr>();
    std::string outcome;
    // The errors logged during the last finished run, in order.
    std::vector<std::string> logged;
};

TEST_F(Patching, AnnouncesWaitsForConsentAndFetchesEverything) {
    int64_t length = 0;
    for (const char* name : {"a.tar", "b.tar", "c.tar"}) length += fs::file_size(served / name);
    std::vector<std::string> events;
    patch->OnStart.Add([&] {
        events.push_back(Text::Fill("{0} need {1}", patch->totalPatchFileCount(), patch->totalPatchNeedSpace()));
    });
    patch->OnUpdateProgress.Add([&](const std::string& name, float share) {
        const std::string event = Text::Fill("{0} after {1}", name, patch->patchProgressIndex());
        // The end of an archive may be told more than once, so a repeat of the last event is
        // skipped. events.back() needs an element, which the start event has supplied by the time
        // an archive is fetched.
        if (share == 1 && name.ends_with(".tar") && events.back() != event) events.push_back(event);
    });

    Begin(true);
    StepUntil([&] { return patch->isStarted(); });
    // Twenty steps without consent must bring no request beyond the version file and the list.
    Step(20);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("patchloc.txt", "patchlist.txt"));
    patch->SetReady(true);
    EXPECT_EQ(Finish(), "complete");

    EXPECT_THAT(events,
                ElementsAre(Text::Fill("3 need {0}", 2 * length), "a.tar after 0", "b.tar after 1", "c.tar after 2"));
    EXPECT_THAT(logged, ElementsAre());
    EXPECT_FALSE(patch->isStarted() || patch->totalPatchFileCount() > 0);
    EXPECT_TRUE(patch->OnStart.IsEmpty() && patch->OnUpdateProgress.IsEmpty() && patch->OnError.IsEmpty());
    ExpectUpToDate();
}

TEST_F(Patching, LaterRunsFetchOnlyWhatHasAnotherMd5) {
    Run();
    FetchedArchives();
    // There is nothing to fetch in the next run, so it must not announce a start. The handler goes
    // with that run, else it would fail the later one that fetches b.tar.
    patch->OnStart.Add([] { FAIL(); });
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre());
    EXPECT_TRUE(fs::exists(data / "s_patchlist.txt"));

    // Written on another system, and with one name twice: the later line counts.
    const std::string old_list = *Files::Read(served / "patchlist.txt");
    Publish("b.tar", {{"b1", "changed"}});
    const std::string list = "\uFEFF" + old_list + "\n" + *Files::Read(served / "patchlist.txt");
    Write(served / "patchlist.txt", Text::Replace(list, "\n", "\r\n"));
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre("b.tar"));
    ExpectUpToDate();
}

TEST_F(Patching, ChecksTheVersionUnlessToldOnceNotTo) {
    const std::string wrong_form = "VersionNotMatch: patchloc.txt context wrong format : ";
    const std::string other =
        "VersionNotMatch: Patch Version Not Match With Build Version. BUILD_VERSION : 1.0.18 , PATCH_VERSION : ";
    const std::pair<std::string, std::string> cases[] = {
        {"patch 1.0.5.2 final\r\n2.0.0.0", "complete"},
        {"1.0.5", wrong_form + "1.0.5"},
        {"", wrong_form},
        {"\n1.0.5.2", wrong_form},
        {"v1.1.0.0\r\n", other + "v1.1.0.0"},
    };
    for (const auto& [text, expected] : cases) {
        Write(served / "patchloc.txt", text);
        EXPECT_EQ(Run(), expected);
    }

    server.TakeRequests();
    patch->m_b_ignore_version_missmatch_once = true;
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("patchlist.txt"));
    EXPECT_THAT(Run(), StartsWith(other));

    EXPECT_THROW(patch->Open("", 3), std::invalid_argument);
    EXPECT_THROW(patch->Open("1.0", 3), std::invalid_argument);
}

TEST_F(Patching, AnArchiveHasThreeAttemptsAndTheNextRunGoesOn) {
    const std::pair<Fault::Kind, std::string> cases[] = {
        {Fault::Refuse, "DownloadFail: 503 Service Unavailable"},
        {Fault::Stall, "DownloadFail: TimedOut"},
        // Each edition of curl words this in its own way.
        {Fault::Cut, "DownloadFail: "},
        {Fault::EndEarly, "DownloadFail: b.tar ended after"},
        {Fault::Damage, "DownloadFail: b.tar is damaged or another edition"},
    };
    for (const auto& [kind, error] : cases) {
        SCOPED_TRACE(error);
        EmptyDataFolder();
        // Only the stalling server is met with a short limit, to keep the test quick. It is set
        // anew for each case, so the short limit does not carry over to the next.
        patch->GetNode().GetBelow<Kiln::DownLoader>()->patient_limits.silence = kind == Fault::Stall ? 0.8f : 15;
        server.Fail({.kind = kind, .path = "a.tar", .times = 1});
        // Three faults use up the attempts of the first run. The two left over hit the second run,
        // whose third attempt succeeds. That run goes on with b.tar and does not fetch a.tar
        // again, as it has been applied.
        server.Fail({.kind = kind, .path = "b.tar", .times = 3 + 2});
        EXPECT_THAT(Run(), StartsWith(error));
        // The first 14 characters are "DownloadFail: ", which the replacement turns into
        // "DownloadFail MSG : " as the log words it.
        EXPECT_THAT(logged.back(), StartsWith("PATCH ERROR : " + Text::Replace(error.substr(0, 14), ": ", " MSG : ")));
        EXPECT_THAT(FetchedArchives(), ElementsAre("a.tar", "a.tar", "b.tar", "b.tar", "b.tar"));

        EXPECT_EQ(Run(), "complete");
        EXPECT_THAT(FetchedArchives(), ElementsAre("b.tar", "b.tar", "b.tar", "c.tar"));
        ExpectUpToDate();
    }
}

TEST_F(Patching, FetchesADamagedArchiveAgainUnlessTheListHasNoDigests) {
    const std::string good = *Files::Read(served / "a.tar");
    // The replacement has the same length and lies in a file's content, which tar's header
    // checksums do not cover. Only the digest in the list, which still belongs to the good
    // archive, can tell the difference.
    Write(served / "a.tar", Text::Replace(good, "two", "twx"));
    patch->OnUpdateProgress.Add([&](const std::string& name, float share) {
        // The damaged copy has just arrived in full, so the second attempt meets the good one.
        if (name == "a.tar" && share == 1) Write(served / "a.tar", good);
    });
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre("a.tar", "a.tar", "b.tar", "c.tar"));
    ExpectUpToDate();

    // "second edition" can match no digest. The archive is fetched a second time and then
    // accepted, where a real digest that does not match ends in an error.
    Write(served / "patchlist.txt", Text::Fill("a.tar|second edition|{0}\n", good.size()));
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre("a.tar", "a.tar"));
}

TEST_F(Patching, ArchivesOfAnotherEditionThanTheListsNeverCountAsApplied) {
    ASSERT_EQ(Run(), "complete");
    const std::string old_archive = *Files::Read(served / "a.tar");
    Publish("a.tar", {{"a1", std::string(1536, '2')}, {"a2", "new"}});
    const std::string new_archive = *Files::Read(served / "a.tar");
    // Puts back the old archive but not the old list, like a server whose files are renewed at
    // different times.
    Write(served / "a.tar", old_archive);
    // The second start matters: had the first noted the new digest in its books, this one would
    // complete with the old files.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Run(), "DownloadFail: a.tar is damaged or another edition");
    }
    Write(served / "a.tar", new_archive);
    EXPECT_EQ(Run(), "complete");
    ExpectUpToDate();
}

TEST_F(Patching, TheVersionFileAndTheListHaveOneAttempt) {
    // The limit is on the whole reply, so one that is spread over 60 seconds runs into it after
    // half a second.
    patch->GetNode().GetBelow<Kiln::DownLoader>()->timed_limits.total = 0.5f;
    server.Fail({.kind = Fault::Trickle, .times = 1, .seconds = 60});
    EXPECT_EQ(Run(), "DownloadFail: TimedOut");
    for (const char* name : {"patchloc.txt", "patchlist.txt"}) {
        // The fault strikes once, so a second attempt would succeed and the run would complete.
        // The file that failed must also be the last one requested.
        server.Fail({.path = name, .times = 1, .status = 404});
        EXPECT_EQ(Run(), "DownloadFail: 404 Not Found");
        EXPECT_EQ(server.TakeRequests().back(), name);
    }
    Device::OverrideNetworkReachable(false);
    // The answer must be there before a single step is taken.
    Begin();
    EXPECT_EQ(outcome, "DownloadFail: internetReachability is NOT REACHABLE");
    Finish();
}

TEST_F(Patching, NeedsMoreThanTwiceTheLengthFree) {
    const std::string no_space = "NotEnoughSpace: There is No Available Space";
    // Exactly the needed space is still too little. One byte more, as below, passes the check at
    // the start.
    patch->OnStart.Add([&] { Device::OverrideFreeSpace(patch->totalPatchNeedSpace()); });
    EXPECT_EQ(Run(), no_space);
    EXPECT_THAT(FetchedArchives(), ElementsAre());

    patch->OnStart.Add([&] { Device::OverrideFreeSpace(patch->totalPatchNeedSpace() + 1); });
    patch->OnUpdateProgress.Add([&](const std::string& name, float) {
        // The room shrinks during the run to exactly twice the length of b.tar, so the space must
        // be checked again before each archive and not just once for the sum.
        if (name == "a.tar") Device::OverrideFreeSpace(2 * fs::file_size(served / "b.tar"));
    });
    EXPECT_EQ(Run(), no_space);
    EXPECT_THAT(FetchedArchives(), ElementsAre("a.tar"));

    Device::OverrideFreeSpace(std::nullopt);
    // Each length is the largest signed 64-bit number. Added up they would wrap to -2, which would
    // fit on any disk, but the run must still find too little space.
    Write(served / "patchlist.txt", "x.tar|1|9223372036854775807\ny.tar|1|9223372036854775807\n");
    EXPECT_EQ(Run(), no_space);
}

TEST_F(Patching, AnArchiveMayOutgrowItsListedLengthByATenth) {
    const std::string archive = *Files::Read(served / "a.tar");
    const auto run_with_length = [&](size_t length) {
        // The text in the digest's place changes with the length, so each run takes the archive
        // for another edition and fetches it again.
        Write(served / "patchlist.txt", Text::Fill("a.tar|edition of {0} bytes|{0}\n", length));
        return Run();
    };
    // For an archive of 4096 bytes this lists 3724, and a tenth more is 4096.4, just enough. The
    // next call lists 3713, which allows 4084.3 and is too little.
    EXPECT_EQ(run_with_length(archive.size() * 10 / 11 + 1), "complete");
    EXPECT_EQ(run_with_length(archive.size() * 10 / 11 - 10), "DownloadFail: The reply is too long");
    EXPECT_EQ(run_with_length(0), "complete") << "the list knows no length";
}

TEST_F(Patching, ADiskThatTakesNothingStopsOnlyThoseWhoLackSomething) {
    Run();
    // The disk is full from the first change on, yet the child exits with 0, because it has
    // nothing to fetch.
    EXPECT_EQ(Spawn({"ill-fated-patch", data.Path(), server.Address(), "fill", "1"}), 0);

    Publish("b.tar", {{"b1", "changed"}});
    // A folder that is not empty cannot simply be removed or replaced by a file. The run must fail
    // on its list before it requests an archive.
    fs::create_directories(data / "t_patchlist.txt/in the way");
    FetchedArchives();
    EXPECT_EQ(Run(), "SaveFail: t_patchlist.txt : Is a directory");
    EXPECT_THAT(FetchedArchives(), ElementsAre());
}

TEST_F(Patching, AWrongOrHostileListLineEndsTheRun) {
    for (const std::string line :
         {"a.tar|md5", "a.tar|md5|many", "a.tar|md5|-1", "a.tar|md5|1|2", "|md5|1", ".|md5|1", "../a.tar|md5|1",
          "x/../../a.tar|md5|1", "/tmp/a.tar|md5|1", "..\\a.tar|md5|1", "rsd.dat|md5|1", "./t_patchlist.txt|md5|1"}) {
        // A good line comes before the wrong one, and still no archive may be requested: the whole
        // list is checked before the first download.
        Write(served / "patchlist.txt", "b.tar|md5|1\n" + line + "\n");
        EXPECT_EQ(Run(), "DownloadFail: patchlist.txt is Wrong format : " + line);
    }
    EXPECT_THAT(FetchedArchives(), ElementsAre());
}

TEST_F(Patching, AnArchiveReachesNothingButPlainFilesInsideTheFolder) {
    const TempDir outside;
    Write(outside / "victim", "untouched");
    Write(data / "lsd.dat", "my progress");
    const std::string victim = outside / "victim";
    // Each entry tries another way out of the folder or onto the program's own files: links, a
    // device, a folder under a reserved name, an absolute path and one that climbs. The names
    // below are reserved too, in other spellings and in the place of the ".writing" file that a
    // save goes through.
    std::vector<TarEntry> entries = {{"link", victim, TarEntry::Link},
                                     {"link", "lsd.dat", TarEntry::HardLink},
                                     {"null", "", TarEntry::Device},
                                     {"rsd.dat/", "", TarEntry::Folder},
                                     {victim, "x"},
                                     {fs::relative(victim, data.Path()), "x"}};
    for (const char* name : {"lsd.dat", ".//LSD.DAT", "lsd.dat.writing/x", "log.dat", "preferences", "device",
                             "patchloc.txt", "s_patchlist.txt", "l_patchlist.txt", "t_patchlist.txt"}) {
        entries.push_back({name, "x"});
    }
    for (const TarEntry& entry : entries) {
        // One entry for each archive, so that each has to be refused for its own sake.
        folder.Put("a.tar", MakeTar({entry}));
        EXPECT_THAT(Run(), StartsWith("UntarFail")) << entry.name;
        EXPECT_THAT(logged.front(), HasSubstr("is not allowed"));
    }
    EXPECT_EQ(ContentsOf(outside.Path()), (Contents{{"victim", "untouched"}}));
    EXPECT_EQ(Files::Read(data / "lsd.dat"), "my progress");
    EXPECT_EQ(ContentsOf(data.Path()).size(), 5u) << "the progress, the version, two lists and the archive";

    // An entry for the folder itself does no harm, and lsd.dat is reserved at the top of the
    // folder but not deeper down.
    folder.Put("a.tar", MakeTar({{"./", "", TarEntry::Folder}, {"./소리/lsd.dat", "fine"}}));
    EXPECT_EQ(Run(), "complete");
    EXPECT_EQ(Files::Read(data / "소리/lsd.dat"), "fine");
}

TEST_F(Patching, AnUnreadableArchiveLeavesNoHalfFile) {
    const std::string whole = MakeTar({{"big", std::string(600'000, 'x')}});
    for (const std::string& archive :
         {whole.substr(0, 400'000), std::string("<html>Sign in to this network</html>"), std::string()}) {
        // The list is made for the archive as it is, so the digest fits and the trouble is first
        // met when unpacking.
        folder.Put("a.tar", archive);
        EXPECT_THAT(Run(), StartsWith("UntarFail"));
        EXPECT_FALSE(fs::exists(data / "big") || fs::exists(data / "big.writing"));
    }
}

TEST_F(Patching, AnEditionThatWasPartlyWrittenOverIsFetchedAgainWhenTheServerGoesBackToIt) {
    Run();
    const std::string good = *Files::Read(served / "a.tar");
    // The cut comes after a1, which takes 1024 bytes with its header, and within the 9000 bytes of
    // a2. So a1 has been overwritten when unpacking fails.
    folder.Put("a.tar", MakeTar({{"a1", "newer"}, {"a2", std::string(9000, 'x')}}).substr(0, 4000));
    EXPECT_THAT(Run(), StartsWith("UntarFail"));

    folder.Put("a.tar", good);
    FetchedArchives();
    // The list is again that of the last complete run, but the files are not. The books must have
    // given up a.tar before it was unpacked, else nothing would be fetched here.
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre("a.tar"));
    ExpectUpToDate();
}

TEST_F(Patching, AFolderInThePlaceOfAFileGivesWayAndTheOtherWayRound) {
    const std::string list = *Files::Read(served / "patchlist.txt");
    // Makes b.tar a folder in the list. The server has no such file, so the run fails, and the
    // next line makes sure that the folder is there when the archive b.tar needs its place.
    Write(served / "patchlist.txt", "b.tar/x|y|0\n");
    EXPECT_THAT(Run(), StartsWith("DownloadFail"));
    fs::create_directories(data / "b.tar");
    Write(served / "patchlist.txt", list);
    EXPECT_EQ(Run(), "complete");

    // First a file takes the place of the folder deep, then a folder has to take the place of that
    // file.
    for (const std::string name : {"deep", "deep/c1"}) {
        folder.Put("c.tar", MakeTar({{name, "changed"}}));
        EXPECT_EQ(Run(), "complete");
        EXPECT_EQ(Files::Read(data / name), "changed");
    }
}

TEST_F(Patching, ASparseArchiveWritesNoMoreThanItsLength) {
    const TempDir work;
    Write(work / "hollow", "");
    // Makes a hole, which tar's -S option stores as a mere note. A tiny archive would thus unpack
    // to 500 MB, far beyond what the space check allowed for.
    fs::resize_file(work / "hollow", 500'000'000);
    ASSERT_FALSE(Files::Append(work / "hollow", "end"));
    ASSERT_EQ(std::system(Text::Fill("tar -C '{0}' -cSf '{0}/a.tar' hollow", work.Path().string()).c_str()), 0);
    folder.Put("a.tar", *Files::Read(work / "a.tar"));
    ASSERT_THAT(Run(), StartsWith("UntarFail"));
    EXPECT_THAT(logged.front(), HasSubstr("more than its own length"));
    EXPECT_FALSE(fs::exists(data / "hollow") || fs::exists(data / "hollow.writing"));
}

TEST_F(Patching, DamagedBooksOnlyCostADownload) {
    Run();
    FetchedArchives();
    const std::string list = *Files::Read(data / "l_patchlist.txt");
    // Leaves "c.tar|" and three characters of its digest. The lines for a.tar and b.tar are whole
    // and must still count. A wrong line in the served list ends the run, but one in the own books
    // does not.
    Write(data / "l_patchlist.txt", list.substr(0, list.find("c.tar") + 9));
    Write(data / "t_patchlist.txt", std::string(40, '\0'));
    EXPECT_EQ(Run(), "complete");
    EXPECT_THAT(FetchedArchives(), ElementsAre("c.tar"));
    ExpectUpToDate();
}

TEST_F(Patching, SurvivesBeingKilledAtAnyMoment) {
    // The child aborts when a list is put in place before the files are on disk. That ends it with
    // another signal than SIGKILL and so fails the test.
    MeetFateAtEveryMoment("kill", [](int status) { return WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL; });
}

TEST_F(Patching, SurvivesADiskThatFillsAtAnyMoment) {
    // An exit code of 1 means that the child told of too little space. Any other error gives 2 and
    // is not accepted.
    MeetFateAtEveryMoment("fill", [](int status) { return WIFEXITED(status) && WEXITSTATUS(status) == 1; });
}

TEST_F(Patching, TheBuildsOwnPatchDeliversItsBundles) {
    const PatchServer own(BuildDir() / "share/patch");
    // So high a number is not reached, so the child simply runs to its end.
    ASSERT_EQ(Spawn({"ill-fated-patch", data.Path(), own.Address(), "kill", "1000000"}), 0);
    Contents found = ContentsOf(data.Path());
    EXPECT_EQ(found.erase("patchloc.txt") + found.erase("l_patchlist.txt"), 2u);
    // EXPECT_EQ would print both maps when it fails, with the bytes of whole bundles.
    EXPECT_TRUE(found == ContentsOf(BuildDir() / "share/bundles"));
}

TEST_F(Patching, CopiesPackagedBundlesAndStopsAtOneThatIsMissing) {
    const TempDir package;
    Write(package / "bundleList.txt", "one.bndl\n\ntwo.bndl\nthree.bndl\n");
    Write(package / "one.bndl", "1");
    Write(package / "three.bndl", "3");
    Device::Open({.headless = true, .data_folder = data.Path(), .builtin_folder = package.Path()});

    assets->m_location_type = AssetMgr::AssetLocation::LocalAssetBundle;
    EXPECT_THAT(Run(), StartsWith("DownloadFail: two.bndl"));
    // Bundles are copied in the order of the list, so the third is not reached although it is
    // there.
    EXPECT_EQ(ContentsOf(data.Path()), (Contents{{"one.bndl", "1"}}));
    Write(package / "two.bndl", "2");
    EXPECT_EQ(Run(), "complete");
    // Just the three bundles: the empty line is skipped, and neither the bundle list nor any patch
    // books are written.
    EXPECT_EQ(ContentsOf(data.Path()).size(), 3u);

    assets->m_location_type = AssetMgr::AssetLocation::Resources;
    Begin();
    EXPECT_EQ(outcome, "complete");
    EXPECT_THAT(server.TakeRequests(), ElementsAre());
}

TEST_F(Patching, TheBackgroundDownloaderAnswersThatItIsMissing) {
    Begin(true);
    StepUntil([&] { return patch->isStarted(); });
    const Ref<Kiln::ShadowDownload> service = patch->GetNode().Add<Kiln::ShadowDownload>();
    const RoutineHandle waiting = Start(*patch, service->CoShadowDownloadPatchAndroid(server.Address(), {"a.tar"}));
    // The parts between the @ signs are the share, the archive's name and its index, and the index
    // becomes the patch's own progress.
    service->OnDownLoadProgressAos("0.5@b.tar@1");
    EXPECT_EQ(patch->patchProgressIndex(), 1);
    // Consent was never given, so the run ends here without having fetched an archive.
    EXPECT_THAT(Finish(), StartsWith("Unknown: "));
    EXPECT_FALSE(waiting.IsRunning());
}

}  // namespace
