// What the profile does beyond the screen, on the whole client.
#include <gmock/gmock.h>

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "flow/door.h"
#include "platform/native/browser.h"
#include "platform/native/notifier.h"
#include "platform/native/sign_in.h"
#include "state/global_app.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

// Leads from the USER_INFO panel's node to the button whose sprite tells whether the account is
// linked.
constexpr std::string_view GOOGLE_BUTTON = "wdgt_center_center/grp_logins/spr_bg/grp_ways/grp_link/btn_google";

TEST(Profile, OptionsApplyAtOnceAndTheLobbyShowsTheAvatar) {
    Driver player;
    player.Play("account veteran \n tap btn_setting \n tap tgb_sound_bg \n tap tgb_stamina");
    // Checked while the settings are still open: the switches need no closing to take effect. The
    // arena's reminder must not change along with the stamina's.
    EXPECT_TRUE(Kiln::SoundMgr::inst()->isMuteBgm());
    EXPECT_TRUE(LocalData().m_b_not_push_stamina);
    EXPECT_FALSE(LocalData().m_b_not_push_arena);
    player.Play("tap btn_change_thumb \n tap btn_thumb_1 \n back \n expect panel LOBBY");

    // A copy, because the profile changes again below and the new avatar is compared with this
    // one.
    const protos::Avatar avatar = Player().profile().avatar;
    ASSERT_NE(avatar.char_no, 0);
    EXPECT_EQ(UCharMgr::inst()->currentMChar->GetNode().Name(),
              Tables().GetCharPrfName(avatar.char_no, avatar.skin_id));
    // Opening and closing the settings without a choice must not send the avatar a second time.
    player.Play("tap btn_setting \n back \n expect sent api/avatar times 1");

    // It also holds for whoever closes the game there.
    player.Play("tap btn_setting \n tap btn_change_thumb \n tap btn_thumb_2 \n restart");
    EXPECT_NE(Player().profile().avatar.char_no, avatar.char_no);
    player.Finish();
}

TEST(Profile, TheSwitchesDecideWhichRemindersWait) {
    // Where the device and the lobby show one time, only the last is at night.
    setenv("TZ", "UTC-9", 1);
    // Makes the C library read TZ again, before the client starts. In this notation the sign is
    // reversed: UTC-9 lies nine hours ahead of UTC.
    tzset();
    Driver player;
    player.Enter("veteran");
    // Opens the settings, plays the taps, returns to the lobby and lists the ids that are then
    // scheduled. The switches keep their positions between calls, so the expectations below form
    // one sequence and can't be reordered.
    const auto waiting = [&](const char* taps) {
        player.Play("tap btn_setting");
        player.Play(taps);
        player.Play("back \n expect panel LOBBY");
        std::string ids;
        for (const LocalNotification& reminder : Notifier::Scheduled()) ids += std::to_string(reminder.id) + ' ';
        return ids;
    };
    EXPECT_EQ(waiting("expect on tgb_night_push"), "1 2 3 4 ");
    // Without night reminders only number 4 goes, the one that falls at night.
    EXPECT_EQ(waiting("tap tgb_night_push"), "1 2 3 ");
    EXPECT_EQ(waiting("tap tgb_stamina"), "");
    // The night switch is on again but brings nothing back while the stamina switch is off. It
    // shows in the next step, where all four return at once.
    EXPECT_EQ(waiting("tap tgb_night_push"), "");
    EXPECT_EQ(waiting("tap tgb_stamina"), "1 2 3 4 ");
    EXPECT_EQ(waiting("tap tgb_night_push"), "1 2 3 ");
    // The next login reserves them anew.
    player.Play("restart");
    EXPECT_EQ(waiting("expect no on tgb_night_push"), "1 2 3 ");
    player.Finish();
}

TEST(Profile, AQualityAboveTheDevicesClassIsRefused) {
    Driver player;
    player.Enter("veteran");
    // Has to come before the settings judge the choice, since low and middle are accepted for this
    // class and high is not.
    GlobalApp::inst()->m_rqs.SetQualityLvOnForce(Kiln::QUALITY_LV::MID);
    player.Play(R"(tap btn_setting
                   tap tgb_low
                   tap tgb_middle
                   tap tgb_high
                   expect text "can't draw in that quality"
                   back
                   expect on tgb_middle
                   expect no on tgb_high
                   back)");
    // The refused tap must leave the saved quality at the last one accepted.
    EXPECT_EQ(LocalData().m_device_quality, DeviceQality::MIDDLE);
    player.Finish();
}

TEST(Profile, ALinkShowsAtOnceAndCannotBeUndone) {
    Driver player;
    player.Enter("veteran");
    // Stands in for the sign-in service. This first answer is a cancelled one, after which the
    // player must still be in the user info and not linked.
    SignIn::SetCounterpart(SignInService::GooglePlay,
                           [](bool) { return SignInResult{.error = "Authentication canceled"}; });
    player.Play(R"(tap btn_setting
                   tap pnl_user_info/*/btn_google
                   tap btn_yes
                   expect panel USER_INFO
                   back)");
    // Its middle part says that it expires in 2038.
    SignIn::SetCounterpart(SignInService::GooglePlay, [](bool) {
        return SignInResult{.success = true, .token = "head.eyJleHAiOjIxNDc0ODM2NDd9.signature"};
    });
    // Here the sign-in succeeds but the server refuses the account once. The second try goes
    // through, so a refusal must not leave the button unusable.
    player.Play(R"(tap btn_setting
                   tap pnl_user_info/*/btn_google
                   fail link LINK_ALREADY_USED
                   tap btn_yes
                   expect text "belongs to another account"
                   back
                   tap pnl_user_info/*/btn_google
                   tap btn_yes
                   expect panel USER_INFO)");
    // The panel has not been reopened since the link, so the button itself must have changed its
    // sprite.
    const Ref<Node> button = FindPanel(GAME_PANEL_TYPE::USER_INFO)->GetNode().Find(GOOGLE_BUTTON);
    EXPECT_EQ(button->Get<Sprite>()->SpriteName(), "connected_btn_google");
    // On a linked account the same button offers to end the link, and saying yes only brings the
    // notice that it can't be ended.
    player.Play(R"(tap pnl_user_info/*/btn_google
                   expect text "End the link"
                   tap btn_yes
                   expect text "can't be ended"
                   back
                   back
                   tap btn_setting
                   tap btn_copy
                   expect text "your player number"
                   back)");
    player.Finish();
}

TEST(Profile, TheWebPagesOpenInTheBrowser) {
    Driver player;
    player.Enter("veteran");
    // Static, because the listener stays registered after the test and must not refer to a local
    // that is gone.
    static std::vector<std::string> opened;
    Browser::OnOpen().Add([](const std::string& address) { opened.push_back(address); });
    player.Play("tap btn_community \n tap btn_confirm \n tap btn_setting");
    for (const char* button : {"btn_center", "btn_account", "btn_policy"}) {
        player.Play(Text::Fill("tap {0} \n tap btn_confirm", button));
    }
    using testing::EndsWith;
    // The order counts: the community page was opened first, then the three buttons of the
    // settings in the order of the loop.
    EXPECT_THAT(opened, testing::ElementsAre(Flow::WebPageUrl(), EndsWith("/contact"), EndsWith("/policy"),
                                             EndsWith("/privacy")));
    player.Finish();
}

}  // namespace
