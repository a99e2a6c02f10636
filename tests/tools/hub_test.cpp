// What a journey can't see of the hub and the battle editor: files, tables, reports and records.
#include <gmock/gmock.h>

#include "app/options.h"
#include "base/files.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/dormant/direct_openings.h"
#include "core/settings/kiln_setting.h"
#include "platform/input/input.h"
#include "state/game_states.h"
#include "state/present.h"
#include "tests/drive/driver.h"
#include "tests/support/paths.h"
#include "tools/battle_edit/battle_edit.h"
#include "tools/dormant/editor_checks.h"
#include "tools/dormant/result_battle.h"
#include "tools/hub/sound_shelf.h"
#include "tools/hub/total_edit.h"
#include "tools/tool_scenes.h"

namespace {

using namespace BattleEngine;
using testing::ElementsAre;
using testing::HasSubstr;

// Starts each test in the tools scene and ends it with the driver's check. Write and Read use the
// folder of the tool scenes, so a script can name a file bare, as in "enter Spreadsheet
// damaged.gdat". Export reads the build's own game.gdat, from which the tests make their altered
// copies.
class Hub : public testing::Test {
protected:
    void SetUp() override { developer.Play("scene tools"); }
    void TearDown() override { developer.CheckSoFar(); }

    static void Write(std::string_view name, std::string_view bytes) {
        // A result that counts as true means failure here. The assertion leaves only this helper,
        // so the test itself runs on after a failed write.
        ASSERT_FALSE(Files::Write(ToolScenes::Folder() / name, bytes));
    }
    static std::string Read(std::string_view name) { return Files::Read(ToolScenes::Folder() / name).value(); }
    static std::string Export() { return Files::Read(BuildDir() / "exports/game.gdat").value(); }

    Driver developer;
};

TEST(SceneOption, AnUnknownNameListsTheScenes) {
    const std::string_view arguments[] = {"--scene", "nowhere"};
    // The line break and the two spaces tie the match to an entry of the list, not to a mention of
    // tools elsewhere in the message.
    EXPECT_THAT([&] { Options::Parse(arguments); },
                testing::ThrowsMessage<std::invalid_argument>(HasSubstr("\n  tools")));
}

TEST_F(Hub, AChangedExportReachesTheNextBattleAndADamagedOneNothing) {
    // The text ends just inside the opening quote of the next cell, so the added 70 lands before
    // that cell's digits: 120 would become 70120. That is why the AP is expected to grow more than
    // a hundredfold.
    const std::string wren = R"(["1","Wren","NORMAL","DEALER","R","3","1",")";
    // The space, the semicolon and the $(x) would each mean something to a shell, so this name
    // shows whether it gets through unaltered.
    Write("my copy; $(x).gdat", Text::Replace(Export(), wren, wren + "70"));
    Write("damaged.gdat", Export().substr(0, 5000));
    const std::string load_wren = "click Battle_Manual \n click \"Init Battle\" \n click Load \n click GameData \n";
    developer.Play(load_wren);
    const int usual = Caster().GetBeCharInBattle(0)->m_stat_base_AP;

    // Three ways to fail: an export cut after 5000 bytes, a program that only reports failure, and
    // a program that doesn't exist. After each, the console must end with a failure and the battle
    // from before must still have its character 0.
    for (const char* failing : {"enter Spreadsheet damaged.gdat", "enter Exporter false", "enter Exporter ./nothing"}) {
        developer.Play(failing);
        EXPECT_THROW(developer.Play("click Load"), StepFailure);
        EXPECT_TRUE(TotalEdit::inst()->console().Lines().back().is_failure) << failing;
        EXPECT_TRUE(Caster().GetBeCharInBattle(0)) << failing;
    }

    // A load that works closes the battle, so the script has to open it again before the new
    // figures can be read.
    developer.Play("enter Exporter ../exporter \n enter Spreadsheet \"my copy; $(x).gdat\" \n click Load");
    EXPECT_FALSE(BattleMgr::inst()->m_b_is_opened);
    developer.Play(load_wren + "expect control \"Name : my copy\"");
    EXPECT_GT(Caster().GetBeCharInBattle(0)->m_stat_base_AP, 100 * usual);

    developer.Play("enter Spreadsheet \"\" \n click Load \n" + load_wren);
    // The usual AP must return, which shows that the altered table doesn't outlast the next load.
    EXPECT_EQ(Caster().GetBeCharInBattle(0)->m_stat_base_AP, usual);
}

TEST_F(Hub, TheStoryEditorListsTheConvertedFileAndKeepsTheFigures) {
    // A copy, so that the load can't change what the result is compared with.
    const std::vector<int> figures = Tables().m_l_story_wdgt_id;
    Write("copy.gdat", Text::Replace(Export(), R"(["OPENING")", R"(["PRELUDE")"));
    developer.Play(R"(click BattleEdit
                      click StoryEdit
                      enter Spreadsheet copy.gdat
                      click Load
                      click Story
                      expect control PRELUDE)");
    // Two empty lists would be equal as well, so this makes sure that the comparison below means
    // something.
    EXPECT_FALSE(figures.empty());
    EXPECT_EQ(Tables().m_l_story_wdgt_id, figures);
}

TEST_F(Hub, TheMotionsAloneCanBeLoaded) {
    Write("copy.gdat", Export());
    const std::string figure = Tables().GetCharPrfName(1, 0);
    // Both tables are spoiled in memory. The button should reload the motions alone, so the old
    // figure name returns while the base_ap of 7 stays, where a full load would have replaced it
    // too.
    for (auto& motion : Tables().m_prf_motion.Rows()) motion.prf_name = "cha_old";
    const_cast<GameData::JoCharAllyMasterRow*>(Tables().GetCharAllyData(1))->base_ap = 7;
    developer.Play("enter Spreadsheet copy.gdat \n click CHAR_PRF_MOTION");
    EXPECT_EQ(Tables().GetCharPrfName(1, 0), figure);
    EXPECT_EQ(Tables().GetCharAllyData(1)->base_ap, 7);
}

TEST_F(Hub, TheShortWaysOpenTheCasterWhoseBattleTheManagerStepsAndCloses) {
    BattleMgr& battle = *BattleMgr::inst();
    // This way opens a battle in the caster without the manager counting as opened, which the next
    // checks confirm.
    OpenBattleForBattleEditAuto(BattleRecords::CollectAllyData(std::array{CharSlot()}),
                                BattleRecords::CollectEnemyData(1), 1, true);
    EXPECT_TRUE(Caster().m_b_is_auto_battle() && Caster().GetBeCharInBattle(101));
    EXPECT_FALSE(battle.m_b_is_opened || battle.curPresenterMotionHandle());
    OpenBattleForBattleEditManual();
    EXPECT_TRUE(developer.RunUntil([&] { return battle.IsLoadComplete(); }, 5));
    EXPECT_FALSE(battle.m_b_is_opened || Caster().m_b_is_auto_battle());

    // With this flag set, the end of the motion must carry the phase on from START without a
    // click.
    battle.m_b_is_auto_next_turn = true;
    battle.MotionEnd();
    EXPECT_TRUE(developer.RunUntil([] { return Caster().m_be_phase() != BE_PHASE::START; }, 1));
    // Closing takes frames. The test waits for the load flag to drop before it opens an ordinary
    // battle, which must begin at turn 0.
    battle.CloseBattle();
    EXPECT_TRUE(developer.RunUntil([&] { return !battle.m_b_is_load_complete; }, 5));
    developer.Play("click Battle_Manual \n click \"Init Battle\" \n expect control \"Turn : 0\"");
}

TEST_F(Hub, AnErrorReachesConsoleFileAndWebhookOnce) {
    std::vector<std::string> posts;
    // The server answers 500 on purpose: a report that fails must not lead to another report. It
    // is declared before the link, which refers to it and so has to go first.
    StandInServer chat(
        [&](const StandInServer::Request& request) {
            posts.push_back(request.body);
            return StandInServer::Reply{.status = 500};
        },
        StandInServer::Reach::InProcess);
    const InProcess link(chat);
    Kiln::KilnSetting::inst()->m_error_webhook = chat.Address() + "secret";
    Console& console = TotalEdit::inst()->console();
    console.Clear();

    // The same error goes in twice, and its %s would show if the text were ever used as a format.
    // Of the four entries, two lines must reach the console and one post the webhook.
    for (int i = 0; i < 2; ++i) Log::Error("100%s wrong");
    Log::Warning("unseen");
    Log::Info("There are 2 audio listeners");
    developer.Play("expect error \"100%s wrong\" \n wait 2 \n expect control \"100%s wrong\"");
    ASSERT_EQ(console.Lines().size(), 2);
    EXPECT_TRUE(console.Lines()[0].is_failure);
    EXPECT_THAT(posts, ElementsAre(HasSubstr("100%s wrong")));
    // Zero bytes are taken out first, so the text is found even if the file stores them between
    // its characters. The end of the webhook's address must not turn up in the file.
    EXPECT_THAT(Text::Replace(Read(TotalEdit::LOG_FILE), std::string(1, '\0'), ""),
                testing::AllOf(HasSubstr("100%s wrong"), testing::Not(HasSubstr("secret"))));

    // The message is 80 characters short of Console::LONGEST, so it passes the limit only together
    // with what its line adds or the console already holds. Then all lines go, this one included.
    Log::Info(std::string(Console::LONGEST - 80, 'x'));
    EXPECT_TRUE(console.Lines().empty());
}

TEST_F(Hub, WithoutAConsoleAnErrorOpensThePopUp) {
    Write("damaged.gdat", Export().substr(0, 5000));
    // In this view the error has to show as a pop-up. Clicking its text serves as the check that
    // it is there and also closes it, so that the second error gets a pop-up of its own and none
    // is left at the end.
    developer.Play("click BattleEdit \n click PrefabEdit \n enter Spreadsheet damaged.gdat");
    EXPECT_THROW(developer.Play("click Load"), StepFailure);
    developer.Play("click \"not JSON\" \n click Effect \n enter prf eff_unheard_of");
    EXPECT_THROW(developer.Play("click Play"), StepFailure);
    developer.Play("click \"There is no asset eff_unheard_of\" \n expect no control ERROR");
}

TEST_F(Hub, ACaseWritesARowForEachPairingThatWounds) {
    for (const int number : {1, 2, 3, 4, 5, 6}) {
        developer.Play(Text::Fill("click Battle_Log \n click \"Init Battle Log\" \n click \"케이스 {0}\"", number));
        const std::string text = Read(Text::Fill("CASE{0}.txt", number));
        const auto lines = Text::Split(Text::Trim(text), '\n');
        const size_t roster = BattleRecords::CreateCharInfoList({}).size();
        EXPECT_EQ(lines[0], "ATK_ID,DEF_ID,TYPE,최대체력,현재체력,받은피해,결과");
        // The first line is the header, and each pairing gives at most one row. With a roster of
        // 30 there may be up to 901 lines, and there must be more than 300, since pairings that
        // don't wound are left out.
        EXPECT_LE(lines.size(), 1 + roster * roster);
        EXPECT_GT(lines.size(), roster * roster / 3);
        // Odd cases use the normal attack and even ones the active skill.
        EXPECT_THAT(std::string(lines[1]), testing::HasSubstr(number % 2 ? ",-1,NORMAL," : ",-1,ACTIVE,"));
        for (const std::string_view line : lines) EXPECT_EQ(Text::Split(line, ',').size(), 7) << line;
    }
}

TEST_F(Hub, OnlyThePartyWearsItsPiecesAndOnlyItLosesItsSkins) {
    BattleEdit::Slots slots;
    // Slots 0, 2 and 4 stay in use. By default slot i holds character i + 1, hence the members 1,
    // 3 and 5.
    for (const int i : {1, 3, 5, 6}) slots[i].m_b_use = false;
    slots[2].skin_id = 501;
    slots[2].weapon.awaken = 3;
    PartyInfo party = BattleRecords::AllyParty(slots);
    EXPECT_THAT(party.MemberIds(), ElementsAre(1, 3, 5));
    EXPECT_EQ(party.GetPosition(5), Tables().GetDefaultFormationData()->GetPosition(4, BE_CHAR_SIDE::ALLY));
    // Awakening 3 sets the last three of the nine slots to 1 and leaves the first six at 0.
    EXPECT_THAT(party.Members()[1]->m_weapon.m_l_slots, ElementsAre(0, 0, 0, 0, 0, 0, 1, 1, 1));

    const BCharOpenParam member = party.GetPartyBCharOpemParams().at(1);
    const BCharOpenParam single = BattleRecords::GetBCharOpenParam(slots[2]);
    // The party's parameters must carry skin 0 but the higher battle power, while the slot taken
    // alone keeps its skin 501.
    EXPECT_EQ(std::pair(member.m_n_applied_skin_id, single.m_n_applied_skin_id), std::pair(0, 501));
    EXPECT_GT(member.m_n_battle_power, single.m_n_battle_power);
}

TEST_F(Hub, TheUnseenBattleOfTheSlotsRunsToItsEnd) {
    GiveMeResultBattle(*Scene::Get<BattleEdit>());
    EXPECT_EQ(Caster().m_l_allies().size(), 7);
    // Nobody clicks anything here: the battle has to play on and close by itself within the limit.
    EXPECT_TRUE(developer.RunUntil([] { return !BattleMgr::inst()->m_b_is_opened; }, 60));
}

TEST_F(Hub, AnEnemyThatItsStageLacksGivesThePopUpOnce) {
    // Two controls are called Load at this point, and the script needs the second.
    developer.Play("click Battle_Manual \n click \"Init Battle\" \n click Load nth 2");
    GameStates::Get().world.m_n_current_stage_id = 1;
    // The Korean text says that the enemy's information wasn't found. The short wait gives a
    // second pop-up time to appear, and the enemy's own panel must not open either.
    developer.Play(R"(click "#100"
                      click "적군 정보를 찾지 못했습니다"
                      wait 0.2
                      expect no control ERROR
                      expect no control "inst : 100")");
}

TEST_F(Hub, WhatTheWindowsTakeNeverReachesTheGame) {
    int clicks = 0;
    Input::OnAnyClick().Add([&] { ++clicks; });
    developer.Play("click Setting \n click GameData");
    EXPECT_EQ(clicks, 0);
    // This point lies outside the windows, so the click must count. It also proves that the
    // handler works and that the 0 above isn't an idle one.
    developer.Press({900, 400});
    developer.Lift();
    EXPECT_EQ(clicks, 1);

    // Finds the first text field on the screen. Once it has been clicked, Space belongs to the
    // field and must not switch the windows off.
    const auto field = std::ranges::find(Gui::Controls(), Gui::Control::FIELD, &Gui::Control::kind);
    developer.Press(field->place.Center());
    developer.Lift();
    developer.Strike(Key::Space);
    EXPECT_TRUE(TotalEdit::inst()->m_b_toggle_gui);
}

// Throws in the middle of a draw, with a window, a scroll view, a row and a disabled state still
// open. Their destructors have to close them while the exception passes, or the windows drawn
// afterwards would inherit them.
class Stumbler : public DebugView {
public:
    COMPONENT(Stumbler, DebugView);

    void OnGui() override {
        const Gui::Window window("stumbler", {0, 0, 100, 100});
        const Gui::ScrollView view;
        const Gui::Row row;
        const Gui::EnabledIf enabled(false);
        // Comes before the throw, so that the component doesn't fail again in the next frame and
        // log a second error.
        SetEnabled(false);
        throw std::runtime_error("stumbled");
    }
};

REGISTER_COMPONENT(Stumbler);

TEST_F(Hub, AnErrorInADrawLeavesTheOtherWindowsWorking) {
    ::Node::Create("stumbler")->Add<Stumbler>();
    developer.Play("expect error stumbled \n click Setting \n expect control \"EFX Volume\"");
}

TEST_F(Hub, OfTwoSoundFilesWithOneNameTheFirstCounts) {
    // A tenth of a second of silence.
    constexpr char WAVE[] =
        "RIFF\x64\x06\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\x40\x06\0\0";
    for (const char* name : {"Sound/knock.ogg", "Sound/knock.wav"}) {
        // The length is given because the header contains zero bytes, at which a plain conversion
        // would stop. The 1 taken off is the literal's closing zero.
        Write(name, std::string(WAVE, sizeof WAVE - 1) + std::string(1600, '\0'));
    }
    SoundShelf& shelf = TotalEdit::inst()->sounds();
    developer.Play(R"(click BattleEdit
                      click PrefabEdit
                      click Sound
                      click "Load Sound"
                      expect control "Sound Load Complete!!"
                      expect control knock.ogg)");
    // Both files are called knock apart from their endings, so only one of them may be listed.
    EXPECT_THAT(shelf.m_l_loaded_clip_name, ElementsAre("knock.ogg"));

    developer.Play("click \"Use Imported Sound\"");
    // Playing makes a node with the clip's name. The clip lasts a tenth of a second, so after 0.3
    // seconds the node must be gone.
    shelf.PlayEfx("knock", false);
    EXPECT_TRUE(Scene::Find("knock"));
    developer.Run(0.3);
    EXPECT_FALSE(Scene::Find("knock"));
}

TEST_F(Hub, TheChecksFindASkillWithoutAScriptAndTheBotsThatAreMissing) {
    // The first run is on untouched tables and must log nothing. Only then does the error of the
    // second run prove that it comes from the changed row.
    EditorChecks::CheckSkillLocale();
    developer.CheckSoFar();
    const_cast<GameData::JoSkillDataRow*>(Tables().GetSkillData(11))->logic_script_name = "Nothing";
    EditorChecks::CheckSkillLocale();
    EXPECT_TRUE(developer.TakeErrors("SKILL_ID : 11,"));

    PartyInfo party(PartyType::ENEMY);
    EditorChecks::GetEnemyPartyForArena(party);
    EXPECT_TRUE(developer.TakeErrors("There is no character"));
    // Missing bots are logged as errors, yet the party still holds an entry with the id -99.
    EXPECT_THAT(party.MemberIds(), testing::Contains(-99));
    EXPECT_THAT(EditorChecks::GenerateArenaBotStats(party), testing::ContainsRegex("\\[17,[-0-9,]*\\]\n"));
}

}  // namespace
