// What the journeys of the start can't say.
#include <gmock/gmock.h>

#include "base/files.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_files.h"
#include "flow/account/platform_mgr.h"
#include "flow/door.h"
#include "flow/dormant/login_panel.h"
#include "flow/title/logo_panels.h"
#include "flow/title/start_status.h"
#include "platform/content/manifest.h"
#include "platform/device/device.h"
#include "platform/native/browser.h"
#include "platform/web/web_view.h"
#include "protocol/result_codes.h"
#include "state/global_app.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

// Each case takes one file from a patched installation, goes on until its absence is noticed, and
// then has the client download what is missing and reach the lobby. A missing table or root file
// is noticed on the way to the title, a missing panel on the way to the lobby.
TEST(Start, FetchesAgainWhatTurnsOutMissing) {
    // Without the tables the title doesn't open, and without these two panels the lobby doesn't.
    constexpr std::string_view TO_TITLE = "start \n tap btn_guest \n hastily tap btn_yes";
    constexpr std::string_view TO_LOBBY = "start \n tap btn_guest \n tap btn_yes \n hastily tap btn_touch";
    const std::pair<std::string_view, std::string_view> cases[] = {{"dat_game.bndl", TO_TITLE},
                                                                   {RootDna::FILE_NAME, TO_TITLE},
                                                                   {"pnl_lobby.bndl", TO_LOBBY},
                                                                   {"pnl_receive_reward_1.bndl", TO_LOBBY}};
    // A new Driver for each case, so that no download of one case repairs the installation of the
    // next.
    for (const auto& [name, way] : cases) {
        SCOPED_TRACE(name);
        Driver player;
        player.Install("novice", Driver::Installation::PATCHED);
        // Files::Delete gives an error if there is one, so false means that the file is gone.
        ASSERT_FALSE(Files::Delete(player.DataFolder() / name));
        player.Play(way);
        player.Settle();
        // The empty text matches whatever error was logged. Taking the errors here keeps them from
        // counting against the rest of the journey.
        EXPECT_TRUE(player.TakeErrors(""));
        // Only what fails before the title counts as a failed start; a panel that the lobby lacks
        // does not.
        EXPECT_EQ(StartStatus::HasFailed(), way == TO_TITLE);
        // The other files are links into the build, and nothing may be written through them.
        for (const auto& file : std::filesystem::directory_iterator(player.DataFolder().Path())) {
            // With the links removed the download has to bring these files as well, and it writes
            // new ones instead of changing the build's.
            if (file.is_symlink()) std::filesystem::remove(file);
        }
        // Confirming leads back to the title, where the guest signs in again and is asked about
        // the download before it begins.
        player.Play(R"(expect text "missing or damaged"
                       tap btn_confirm
                       tap btn_guest
                       tap btn_yes
                       expect text "MB of free space"
                       tap btn_yes
                       expect tap btn_touch within 60)");
        player.GoToLobby();
        player.Play("expect panel LOBBY");
        player.Finish();
    }
}

TEST(Start, TellsOfDamageThatShowsOnlyLater) {
    Driver player;
    player.Play("account novice");
    // Reports the damage while the lobby is open. The player is told and stays there, since
    // nothing on this screen depends on the damaged file.
    Kiln::AssetMgr::inst()->ReportDamage();
    player.Play(R"(expect text "missing or damaged"
                   tap btn_confirm
                   expect panel LOBBY)");
    // The list of local files is what records the installation. With it gone, the next start can't
    // take the files for complete.
    EXPECT_TRUE(Files::IsMissing(player.DataFolder() / Kiln::PatchFiles::LOCAL_LIST));
    player.Finish();
}

TEST(Start, AScreenThatCantLoadLeavesTheLobbyWhole) {
    Driver player;
    player.Play("account veteran");
    // The bundles are deleted when the lobby is already open, so the start has no chance to notice
    // and fetch them.
    for (const char* screen : {"pnl_team_edit_gate", "pnl_chapter_map"}) {
        ASSERT_FALSE(Files::Delete(player.DataFolder() / (std::string(screen) + ".bndl")));
    }
    // The buttons are in the order of the screens above. The second round also shows that the
    // lobby still works after the first failure.
    for (const char* button : {"btn_team_edit", "btn_image_adventure"}) {
        player.Play(Text::Fill("hastily tap {0}", button));
        player.Settle();
        EXPECT_TRUE(player.TakeErrors(""));
        // A lobby that is merely visible isn't enough: btn_mail must take a tap again, which it
        // wouldn't under a leftover lock or progress screen.
        player.Play("confirm \n expect panel LOBBY \n expect tap btn_mail within 30");
    }
}

TEST(Start, QuitsWithoutRoomForTheDownload) {
    Driver player;
    player.Play(R"(start fresh novice
                   tap grp_terms_0/tgb_terms
                   tap grp_terms_1/tgb_terms
                   tap btn_confirm
                   tap btn_guest
                   tap btn_yes)");
    // Set when the question about the download is already up, so the check has to look at the free
    // space once the player agrees.
    Device::OverrideFreeSpace(1);
    player.Play(R"(hastily tap btn_yes
                   expect error NotEnoughSpace
                   expect text "not enough free space"
                   tap btn_confirm
                   expect quit)");
}

TEST(Start, MakesNoGuestWhoWouldBeLostAgain) {
    Driver player;
    player.Install("novice", Driver::Installation::PATCHED);
    // The link points to its own name and so leads nowhere: the identifier can neither be read nor
    // be written through it. A guest made now couldn't be found again at the next start, which is
    // why the script expects that auth/guest isn't sent.
    std::filesystem::create_symlink(Device::IDENTIFIER_FILE_NAME, player.DataFolder() / Device::IDENTIFIER_FILE_NAME);
    player.Play(R"(start
                   hastily tap btn_guest
                   hastily tap btn_yes
                   expect error "can't be read or kept"
                   expect text "guest account on this device can't be read"
                   tap btn_confirm
                   expect tap btn_guest
                   expect no sent auth/guest)");
    player.Finish();
}

TEST(Start, ChoosesTheFirstServerWhenItsOwnIsNotListedAndTheBestQuality) {
    Driver player;
    player.Play("start novice");
    // Stored before the restart, because the country is chosen at the start. JP isn't among the
    // listed servers, so the choice falls back to KR.
    GlobalApp::inst()->SetCurrentCountry(Country::JP);
    player.Restart();
    EXPECT_EQ(GlobalApp::inst()->currentCountry(), Country::KR);
    EXPECT_EQ(LocalData().m_device_quality, DeviceQality::HIGH);
    EXPECT_THAT(player.local.server.game.Received("auth/guest"), testing::SizeIs(1));
}

TEST(Start, LeavesTheBestQualityToThePlayerWhereNoGraphicsCardDraws) {
    Driver player;
    player.Play("start novice");
    // llvmpipe is Mesa's renderer that draws on the processor. The report comes before the
    // sign-in, and the quality that is read afterwards is MIDDLE instead of the HIGH of the test
    // above.
    Device::ReportGraphics("llvmpipe (LLVM 15.0.6, 256 bits)", false);
    player.Play("tap btn_guest \n tap btn_yes");
    EXPECT_EQ(LocalData().m_device_quality, DeviceQality::MIDDLE);
}

TEST(Start, AsksWhetherToQuitAboveWhatComesUpMeanwhile) {
    Driver player;
    player.Play("start novice \n tap btn_guest \n tap btn_yes");
    // Withdrawn, so that the terms come up at the next start, while the question whether to quit
    // is open.
    PlatformMgr::acceptTerms.Set(false);
    // The reply to hello/ takes nine seconds, which leaves the progress screen up meanwhile. Back
    // opens the question above it, a second back closes it, and a third opens it again. When the
    // terms arrive, they must go below the question, so the last back uncovers them.
    player.Play(R"(fail hello/ delay 9
                   hastily tap btn_exit
                   wait 3
                   hastily back
                   wait 0.5
                   expect text "Leave the game?"
                   hastily back
                   wait 0.5
                   expect tap wdgt_Progress
                   hastily back
                   expect node pnl_terms
                   expect panel COMMON_DLG_1
                   back
                   expect panel TERMS)");
    player.Finish();
}

TEST(Notices, ATickedOneStaysAwayUnlessItIsAskedFor) {
    constexpr std::string_view SIGN_IN = "tap btn_guest \n tap btn_yes \n tap btn_touch \n";
    Driver player;
    player.Play("start novice \n" + std::string(SIGN_IN) + "expect panel NOTICE");
    std::string opened;
    // The listener receives the address although no browser opens here, which is what the dialog
    // "No browser" tells the player.
    Browser::OnOpen().Add([&](const std::string& address) { opened = address; });
    player.Play("tap btn_link \n expect text \"No browser\" \n tap btn_confirm \n tap tgb_no_show \n tap btn_confirm");
    EXPECT_EQ(opened, PlatformMgr::inst()->site_url);

    // After the tick the same way in leads straight to the lobby. ShowNotices is the player's own
    // request and opens the board regardless, with the tick still on.
    player.Play("start \n" + std::string(SIGN_IN) + "expect panel LOBBY");
    Flow::ShowNotices();
    player.Settle();
    player.Play("expect panel NOTICE \n expect on tgb_no_show \n expect no node grp_failed \n back");
    player.Finish();
}

TEST(Notices, ALinkWithinTheSiteStaysInTheGame) {
    Driver player;
    player.Enter("novice");
    Flow::ShowNotices();
    player.Settle();
    std::string opened;
    Browser::OnOpen().Add([&](const std::string& address) { opened = address; });
    const std::string site = PlatformMgr::inst()->site_url;
    const Ref<WebView> view = FindPanel(GAME_PANEL_TYPE::NOTICE)->GetNode().GetBelow<WebView>();
    // The second address has "not." put before the host. It still ends in the site's host name, so
    // a comparison by ending or by a part of the text would wrongly keep it in the game.
    for (const std::string& address : {site + "contact", Text::Replace(site, "//", "//not.") + "contact"}) {
        view->on_link.Run(address);
        player.Settle();
        // Holds in both rounds: the first link moves the view to this address, the second goes to
        // the browser and leaves the view where it is.
        EXPECT_EQ(view->Address(), site + "contact");
    }
    EXPECT_EQ(opened, Text::Replace(site, "//", "//not.") + "contact");
    player.Play("tap btn_confirm");

    const float top = view->GetNode().WorldPosition().y;
    // Gives how far the page has moved up from its unscrolled position, so 0 means the top of the
    // page.
    const auto follow = [&](const std::string& address) {
        view->on_link.Run(address);
        player.Settle();
        return view->GetNode().WorldPosition().y - top;
    };
    const float distance = follow(site + "policy#account");
    EXPECT_GT(distance, 0);
    // The questions are further down the page than the account, so the view has to scroll further
    // for them.
    EXPECT_GT(follow(site + "policy#questions"), distance);
    EXPECT_EQ(follow(site + "policy"), 0);
    // Three links to the same page differ only in what follows the #. They scroll the loaded page
    // and don't fetch it again.
    player.Play("expect sent policy times 1");
}

TEST(Notices, ABoardWithoutNewsOnlyComesUpWhenItIsAskedFor) {
    Driver player;
    player.Enter("novice");
    // Changes the address to one that can't be loaded. News that come up unasked must then leave
    // the lobby alone and only log the error, while a player who asks for them gets the board with
    // grp_failed.
    PlatformMgr::inst()->site_url += "no-news";
    StartFlow(Flow::CoShowNews());
    player.Settle();
    player.Play("expect error no-news \n expect panel LOBBY");
    Flow::ShowNotices();
    player.Settle();
    player.Play("expect error no-news \n expect panel NOTICE \n expect node grp_failed \n back \n expect panel LOBBY");
    player.Finish();
}

TEST(DeveloperLogin, ChecksBothInputsAndShowsNoPassword) {
    Driver player;
    player.Enter("novice");
    ShowPopUp<LoginPanel>();
    // The name needs 4 characters and the password 8; 자 is the Korean counter for them. Three and
    // then seven are refused by a dialog, and the same inputs with one more character pass.
    player.Play(R"(type grp_id "abc"
                   tap btn_login
                   expect text "4자"
                   tap btn_confirm
                   type grp_id "abcd"
                   type grp_pw "hunter2"
                   expect no text "hunter2"
                   tap btn_login
                   expect text "8자"
                   tap btn_confirm
                   type grp_pw "hunter22"
                   tap btn_login)");
    const Ref<Button> button = Scene::Find("btn_login")->Get<Button>();
    // Locked while the login is under way, so that a second tap can't send another.
    EXPECT_FALSE(button->IsEnabled());
    EXPECT_EQ(Player().m_user_info.m_login_id, "abcd");
    // Hands the panel the server's answer directly. A refusal must empty the name and free the
    // button, or the player couldn't try again.
    FindPanel<LoginPanel>()->CallbackGameServerLogin(ResultCode::LOGIN_ERROR_NO_USER_YET);
    player.Play("expect text \"no such user\" \n tap btn_confirm \n expect no text abcd");
    EXPECT_TRUE(button->IsEnabled());
    player.Finish();
}

}  // namespace
