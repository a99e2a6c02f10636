// The application's root, on the sample world.
#include "state/global_app.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "core/assets/asset_mgr.h"
#include "core/locale_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/device/prefs.h"
#include "platform/loop/clock.h"
#include "platform/native/analytics.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::LANG;
using testing::Contains;
using testing::ElementsAre;

class Application : public PlatformTest {
protected:
    Application() {
        // The tests damage and delete bundles, so they work on a copy that has to be in place
        // before the assets are opened.
        std::filesystem::copy(BuildDir() / "share/bundles", data.Path());
        Kiln::AssetMgr::inst()->Open();
        app->Open();
    }

    // Replaces the whole bundle with a well-formed one whose single item the loaders refuse. The
    // assertion returns from this helper alone, and the test goes on after a failed write.
    void Damage(const std::string& name) {
        const BundleFile::Item items[] = {{name, "text", "bm90IGVuY2lwaGVyZWQ="}};
        ASSERT_FALSE(Files::Write(data / (name + ".bndl"), BundleFile::Write(items)));
    }
    // The name of the first companion, and a built-in text.
    static std::string SomeTexts() {
        return LocaleText(LocaleSheet::CHAR_ALLY_NAME, 1) + ' ' + LocaleText(LocaleSheet::IMPORTED, 11);
    }

    Ref<GlobalApp> app = Build("all AssetMgr LocaleMgr NotificationMgr PoolMgr SoundMgr GlobalApp")->Get<GlobalApp>();
    std::vector<std::string> events;
};

TEST_F(Application, LoadsItsTablesAndKeepsThemWhenALaterLoadFails) {
    app->on_tables_loaded.Add([&] { events.push_back("loaded"); });
    // A second load is allowed and announced again, which makes the two events counted at the end.
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(app->LoadLocalGameData());
    EXPECT_GT(app->m_lgd->ConstData().max_arena_rank, 0);

    Damage("dat_game");
    EXPECT_FALSE(app->LoadLocalGameData());
    // A missing bundle must fail in the same way as a damaged one.
    std::filesystem::remove(data / "dat_game.bndl");
    EXPECT_FALSE(app->LoadLocalGameData());
    EXPECT_THAT(TakeErrors(), Contains("Can't Load Local GameData").Times(2));
    // Both failures left the earlier tables in use and announced nothing.
    EXPECT_TRUE(app->m_lgd->GetCharAllyData(1));
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(Application, ChangesTheLanguageOfAllTexts) {
    // The texts are read inside the handler, which shows that the new language is in place before
    // it is announced.
    app->on_language_changed.Add([&] { events.push_back(SomeTexts()); });
    LocaleMgr::inst()->LoadImported(LANG::eng);
    // A sheet that is not loaded yet answers with its name and the row number, while the built-in
    // texts are there already.
    EXPECT_EQ(SomeTexts(), "CHAR_ALLY_NAME : 1 Cancel");
    // Four requests make two events, because eng is in use from the start and the second kor
    // changes nothing.
    for (const LANG language : {LANG::eng, LANG::kor, LANG::kor, LANG::jpn}) app->ChangeLanguage(language);
    EXPECT_THAT(events, ElementsAre("렌 취소", "レン キャンセル"));
    EXPECT_EQ(Prefs::GetInt("ImportLanguage"), 3);

    Damage("dat_locale");
    EXPECT_FALSE(app->LoadLocaleData(LANG::eng));
    EXPECT_THAT(TakeErrors(), ElementsAre("Can't Load Locale Data"));
    // A failed load keeps the language as well as the texts of the last good one.
    EXPECT_EQ(LocaleMgr::inst()->language(), LANG::jpn);
    EXPECT_EQ(SomeTexts(), events.back());
}

TEST_F(Application, ChecksNamesAndSentencesAgainstTheirOwnLists) {
    const Kiln::SlangData lists = GlobalApp::LoadSlangData().value();
    const std::string name = lists.m_l_slang_name.at(0), insult = lists.m_l_slang_chat.at(0);
    // Before the checkers are generated nothing is found, not even a listed word.
    EXPECT_EQ(app->FindFirstSlangInWord(name), "");
    ASSERT_TRUE(app->GenerateSlangCheckers());
    EXPECT_EQ(app->FindFirstSlangInWord("x" + name), name);
    // The listed name comes first in the sentence but is not reported, since sentences are held
    // against the chat list alone.
    EXPECT_EQ(app->FindFirstSlangInSentence(name + " is a " + insult), insult);

    Damage("dat_slang");
    // Unlike the tables, the old lists do not survive a failed load, and a listed insult is no
    // longer found.
    EXPECT_FALSE(app->GenerateSlangCheckers());
    EXPECT_EQ(app->FindFirstSlangInSentence(insult), "");
    EXPECT_THAT(TakeErrors(), ElementsAre("Can't Load Slang Data"));
}

TEST_F(Application, ScalesTheResolutionInTheScreensShape) {
    // The factor applies to a height of 1080, so a 1440 screen at 0.7 becomes 756 high and 1344
    // wide. The result is never smaller than 960 by 540: 0.45 would give 486 and is raised to 540,
    // and a 4:3 screen at 0.4 is raised until it is 960 wide, which makes it 720 high.
    const std::tuple<int, int, float, int, int> CASES[] = {
        {2560, 1440, 0.7f, 1344, 756},  {2400, 1080, 0.7f, 1680, 756}, {1280, 720, 0.5f, 960, 540},
        {2400, 1080, 0.45f, 1200, 540}, {1440, 1080, 0.4f, 960, 720},  {2340, 1080, 1, 2340, 1080}};
    for (const auto& [width, height, factor, new_width, new_height] : CASES) {
        // Set anew for each case, because the scaling starts from this size and not from the last
        // result.
        app->originalResolution = {width, height};
        app->ChangeResolution(factor);
        EXPECT_EQ(std::pair(Device::ScreenWidth(), Device::ScreenHeight()), std::pair(new_width, new_height));
    }
}

TEST_F(Application, TellsWhatAQualityAllows) {
    using enum DeviceQality;
    const struct {
        DeviceQality quality;
        bool in_chain;
        bool has_oldest_graphics;
        QualityFlags flags;
        // The oldest graphics cost HIGH its first flag, and being in a chain costs it the other
        // two. A width of 1344 is 0.7 of 1920.
        int width;
    } CASES[] = {{HIGH, false, false, {true, true, true}, 1280},
                 {HIGH, false, true, {false, true, true}, 1280},
                 {HIGH, true, false, {true, false, false}, 1280},
                 {MIDDLE, false, false, {false, true, true}, 1344},
                 {LOW, false, false, {false, true, false}, 1344}};
    QualityFlags told;
    app->on_quality_applied.Add([&](const QualityFlags& flags) { told = flags; });
    app->LoadLocalSaveData();
    app->m_lsd->m_device_id = Device::Identifier();
    for (const auto& each : CASES) {
        Device::ReportGraphics("", each.has_oldest_graphics);
        // The second argument decides whether the quality is stored. It is true for MIDDLE alone,
        // so MIDDLE is what the save holds at the end although LOW was applied after it.
        app->SetSettinsByDeviceQuality(each.quality, each.quality == MIDDLE, each.in_chain);
        EXPECT_EQ(told, each.flags);
        EXPECT_EQ(Device::ScreenWidth(), each.width);
    }
    LocalSaveData stored;
    EXPECT_TRUE(stored.Load());
    EXPECT_EQ(stored.m_device_quality, MIDDLE);
}

TEST_F(Application, APauseSavesAndStopsGameTime) {
    // The name is captured by copy, since the parameter is gone by the time the handler runs.
    const auto note = [&](HandlerList<>& list, std::string name) { list.Add([=, this] { events.push_back(name); }); };
    note(app->on_save, "save");
    note(app->on_resumed, "resumed");
    // A sound has to be playing, because its pitch is how the test reads the speed of game time.
    Kiln::SoundMgr::inst()->PlayEfx("snd_efx_content_buy");
    for (const AppEvent event : {AppEvent::Pause, AppEvent::Pause, AppEvent::Resume, AppEvent::Quit}) {
        Loop::Raise(event);
        // Asked for during the pause, the new scale has to wait: the pitch stays 0 until Resume
        // and is 2 from then on.
        app->ChangeTimeScale(2);
        Step();
        events.push_back(Text::Format(Scene::Get<SoundSource>()->pitch));
    }
    // The second Pause does not save again, but Quit does, and it leaves the time running.
    EXPECT_THAT(events, ElementsAre("save", "0", "0", "resumed", "2", "save", "2"));
}

TEST_F(Application, SendsOneTimeEventsOnce) {
    Analytics::OnEvent().Add(app.Get(), [&](const Analytics::Event& event) {
        events.push_back(Text::Fill("{0}/{1}", event.name, event.parameters.size()));
    });
    // In the second round the one-time event is held back together with the registration event
    // that goes out with it. The level-up is sent both times.
    for (int i = 0; i < 2; ++i) {
        app->SendAnalytics(AnalyticsEvent::EVT_FIRST_LOGIN, true);
        app->SendAnalytics(AnalyticsEvent::EVT_LEVEL_UP, false, "level", "2");
    }
    EXPECT_THAT(events, ElementsAre("EVT_FIRST_LOGIN/0", "fb_mobile_complete_registration/2", "EVT_LEVEL_UP/1",
                                    "EVT_LEVEL_UP/1"));
}

TEST_F(Application, RemembersTheLastCountry) {
    EXPECT_EQ(app->currentCountry(), Country::NONE);
    app->SetCurrentCountry(Country::JP);
    // NONE does not wipe out a country that is already known.
    app->SetCurrentCountry(Country::NONE);
    EXPECT_EQ(app->currentCountry(), Country::JP);
}

}  // namespace
