// The fixture for tests of requests.
//
//     EnterLobby("veteran");
//     game.Script<MailListRequest>({.mails = {...}});        // without a script, the stand-in answers
//     EXPECT_TRUE(Await(RequestMailList(type)));
//     EXPECT_EQ(Sent<MailListRequest>().type, ...);
#pragma once

#include <gmock/gmock.h>

#include "core/assets/asset_mgr.h"
#include "core/locale_mgr.h"
#include "data/local_game_data.h"
#include "net/hooks.h"
#include "net/http_req_mgr.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "tests/support/game/local_game.h"
#include "tests/support/hook_loan.h"
#include "tests/support/platform_test.h"

// A client without screens, in English, and the stand-in game server in the same process. Nobody is logged in yet.
// Failure dialogs and untaken refusals are noted, and wait for the test.
class GameTest : public PlatformTest {
protected:
    explicit GameTest(LocalGame::Setup setup = {}) : local(std::move(setup)) {
        for (const char* name : {"Android.dna", "dat_game.bndl", "dat_locale.bndl", "dat_slang.bndl"}) {
            std::filesystem::copy(BuildDir() / "share/bundles" / name, data.Path());
        }
        OpenClient();
    }

    // Logs in, with fresh tables and without asking for the lobby. A name starts the server over with that account.
    void SignIn(const std::string& account = {}) {
        if (!account.empty()) game.StartOver(account);
        GlobalApp::inst()->LoadLocalGameData();
        Await(local.SignIn());
        http.TakeRequests();
    }
    // The same, and then the player's whole state as the server has it.
    void EnterLobby(const std::string& account = {}) {
        SignIn(account);
        EXPECT_TRUE(Await(local.FetchLobby()));
        http.TakeRequests();
    }
    // Quits the client and starts it again on the same data folder. The server goes on.
    void RestartClient() {
        GlobalApp::inst()->SaveData();
        Restart();
        local.ForgetServerTime();
        OpenClient();
    }

    // Steps until a request has ended. A refusal counts as taken.
    template <class Value>
    Answer<Value> Await(const Request<Value>& request) {
        Settle();
        if (!request.IsDone()) throw std::runtime_error("The request has not ended.");
        request.Result().TakeCode();
        return request.Result();
    }
    // Steps until nothing is on its way any more.
    static void Settle() {
        int quiet_frames = 0;
        StepUntil([&] { return (quiet_frames = HttpReqMgr::inst()->IsBusy() ? 0 : quiet_frames + 1) > 3; });
    }
    // The last request of a kind that the server got.
    template <class Message>
    Message Sent() {
        return game.Received<Message>().at(game.Received<Message>().size() - 1);
    }

    struct OpenDialog : FailureDialog {
        Job<bool> answer;
    };

    LocalGame local;
    StandIn::Game& game = local.server.game;
    StandInServer& http = local.server.http;
    std::vector<OpenDialog> dialogs;
    std::vector<ResultCode> untaken;

private:
    void OpenClient() {
        Build("all AssetMgr LocaleMgr NotificationMgr PoolMgr ScheduleMgr SoundMgr GlobalApp ChatMgr HttpReqMgr");
        Kiln::AssetMgr::inst()->Open();
        GlobalApp::inst()->Open();
        LocaleMgr::inst()->LoadImported(Kiln::LANG::eng);
        GlobalApp::inst()->LoadLocaleData(Kiln::LANG::eng);
    }

    HookLoan<NetHooks::show_failure_dialog> m_asking{
        [this](const FailureDialog& dialog) { return dialogs.emplace_back(OpenDialog{dialog, {}}).answer; }};
    HookLoan<NetHooks::tell_of_refusal> m_refusing{[this](ResultCode code) { untaken.push_back(code); }};
};
