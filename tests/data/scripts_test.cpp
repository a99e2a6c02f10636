// The story and manual scripts: how rows fill them, what they complain of, and the way through their assets.
#include "data/scripts.h"

#include "base/files.h"
#include "base/json.h"
#include "base/record_graph.h"
#include "base/record_json.h"
#include "data/cell_error.h"
#include "tests/data/sheet_fixtures.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_dir.h"

using namespace GameData;

namespace {

using Texts = std::vector<std::string>;

// A story of one row, whose cells are written as "column=text" with blanks between them.
StoryFileData StoryOf(const std::string& cells) {
    static const Export sample = ReadExport(SampleFile("game.gdat"));
    // The sheet is copied, so the edits below leave the shared sample as it was for the next call.
    Sheet sheet = *sample.Find("STORY_INFO");
    sheet.rows.resize(1);
    // The defaults come first and a later entry for the same column overwrites an earlier one, so
    // a case can bring its own id or scene_step.
    const std::string all_cells = "id=BATTLE_ENTER:stage_20 scene_step=4 " + cells;
    for (Cell& cell : sheet.rows[0]) {
        // Clearing comes first, or the sample's own text would remain in columns that the case
        // doesn't name.
        cell.text.clear();
        for (const std::string_view entry : Text::Split(all_cells, ' ')) {
            // The '=' is part of the comparison, so an entry must give the full column name. An
            // entry for a column that STORY_INFO lacks is dropped silently.
            if (entry.starts_with(cell.origin.column + '=')) cell.text = entry.substr(entry.find('=') + 1);
        }
    }
    return {sheet, true};
}

// The class and the values of a story's first director, after the way through the asset.
std::string StoredDirector(const StoryFileData& story) {
    const TempDir folder;
    EXPECT_TRUE(story.SerializeStory(folder / "story"));
    const StoryFileData stored = FromGraph<StoryFileData>(Files::Read(folder / "story").value()).value();
    const Elements director = stored.m_rows.at(0).director.Held();
    // A row without a director still comes through the asset, with nothing held.
    if (director.count == 0) return "none";
    std::string text(director.type->name);
    const Json fields = Json::Parse(WriteJson(*director.type, director.first)).value();
    // Only the values are listed, without field names, so a new or moved field in a director
    // changes the expected strings below.
    for (const auto& [name, value] : fields.Members()) text += ' ' + value.ToString();
    return Text::Replace(text, "\"", "'");
}

TEST(StoryScript, RowsFillTheirDirectors) {
    // The 4 after each class name is the default scene_step. A stand_flip of 0 turns the flag on,
    // and "150%" is stored as 1.5. EFF_OFF accepts "x" as its position, and a title shows stage_20
    // as STAGE 10 and stage_23 as STAGE 3.
    const std::pair<const char*, const char*> cases[] = {
        {"director=", "none"},
        {"director=speech_on", "none"},
        {"director=SPEECH_ON talk_id:LOC_STORY_INFO=9 stand_char_face=grumpy",
         "SpeechDirector 4 true 0 9 false 1 -1 0 0 false ''"},
        {"director=SPEECH_ON talk_id:LOC_STORY_INFO=9 speeker_char=7 name_id:LOC_CHAR_ALLY_NAME=8 talk_shouting=0 "
         "talk_speed=150% none_portrait=x stand_char_face=sad thumb_face=Sml_Black",
         "SpeechDirector 4 true 8 9 true 1.5 7 6 0 true '_sml_black'"},
        {"director=SPEECH_OFF speeker_char=x", "SpeechDirector 4 false 0 0 false 1 0 0 0 false ''"},
        {"director=BG_ON bg_img=3", "BackgroundDirector 4 true 3"},
        {"director=SND_OFF sound=snd_bgm_a", "SoundDirector 4 false 'snd_bgm_a' true"},
        {"director=EFF_MODAL target_name=e effect_position=[120,-40]", "EffectDirector 4 true 'e' true 120 -40 0"},
        {"director=EFF_ON target_name=e", "EffectDirector 4 true 'e' false 0 0 0"},
        {"director=EFF_OFF target_name=e effect_position=x", "EffectDirector 4 false 'e' false 1 1 0"},
        {"director=SCR_TRANS_OUT_FADE", "ScreenTransDirector 4 false 1"},
        {"director=CHAR_STAND_ON stand_char_id=7 stand_position=-2.5 stand_motion=fade stand_flip=0 "
         "stand_char_face=ANG",
         "CharStandDirector 4 true -2.5 true 5 4 7"},
        {"director=CHAR_STAND_OFF stand_char_id=7 stand_flip=1", "CharStandDirector 4 false 0 false 0 0 7"},
        {"director=CHAR_SHAKE stand_char_no=3 stand_char_id=7", "ShakeDirector 4 2 3 true"},
        {"director=BG_SHAKE_LONG_OFF stand_char_no=3", "ShakeDirector 4 4 0 false"},
        {"director=CHAR_DAMAGE stand_char_no=3 stand_char_id=7", "CharDamageDirector 4 7"},
        {"director=CHAR_ANGRY stand_char_id=7", "CharAngryDirector 4 7"},
        {"director=TITLE talk_id:LOC_STORY_INFO=9", "TitleDirector 4 'STAGE 10' 9 0"},
        {"director=TITLE talk_id:LOC_STORY_INFO=9 id=BATTLE_END:stage_23", "TitleDirector 4 'STAGE 3' 9 0"},
        {"director=MODAL_ON", "ModalDirector 4 true"},
        {"director=SUB_TEXT talk_id:LOC_STORY_INFO=9", "TextDirector 4 false 9"},
        {"director=BG_ANI target_name=s", "SceneDirector 4 's' 0"},
    };
    // The capture must exist before the stories are read. The check after the loop then shows that
    // even the cases without a director log no error.
    const LogCapture log;
    for (const auto& [cells, director] : cases) EXPECT_EQ(StoredDirector(StoryOf(cells)), director);
    EXPECT_EQ(log.errors, Texts{});
}

TEST(StoryScript, EmptyCellsAreReportedAndTheRowStays) {
    const LogCapture log;
    EXPECT_TRUE(StoryOf("director=CHAR_DAMAGE").m_rows.at(0).director);
    const std::string start =
        "[Story Director Error] BATTLE_ENTER:stage_20, id : CharDamageDirector, step : 4, director : CHAR_DAMAGE, ";
    // One empty stand_char_id is reported twice, in this order: first as an empty cell, then by
    // the director that needs it.
    EXPECT_EQ(log.errors,
              (Texts{start + "[stand_char_id is EMPTY]", start + "[CharStand But stand_char_id is EMPTY!]"}));
}

// Empty cells are only logged, but these malformed ones throw: a step that is no number, an
// unknown thumb_face, a position with one coordinate, and a title whose id has no stage. An
// unknown stand_char_face such as grumpy passes in RowsFillTheirDirectors.
TEST(StoryScript, OnlyBadNumbersBecomeTheRowsFailure) {
    EXPECT_THROW(StoryOf("director=MODAL_ON scene_step=x"), GameDataException);
    EXPECT_THROW(StoryOf("director=SPEECH_ON talk_id:LOC_STORY_INFO=9 thumb_face=grumpy"), CellError);
    EXPECT_THROW(StoryOf("director=EFF_ON target_name=e effect_position=[1]"), CellError);
    EXPECT_THROW(StoryOf("director=TITLE talk_id:LOC_STORY_INFO=9 id=prologue_1"), CellError);
}

TEST(ManualScript, SkipsBlankRowsAndKeepsPagesOfUnknownManuals) {
    const LogCapture log;
    const TempDir folder;
    // The second row has no id and is skipped, and the x in its stand_char_id raises no complaint.
    // The third fails only through its lower-case id.
    const Sheet sheet = SheetOf(
        "TUTORIAL", {"id|video_name|img_name|atl_name|stand_char_id|stand_position|stand_flip|tip_id:LOC_TUTORIAL_TEXT",
                     "ARENA|v|i|a|3|1.5|0|9", "||||x|||", "arena|||||||"});
    ASSERT_TRUE(TutorialFileData(sheet, true).SerializeTutorial(folder / "manual"));
    const auto pages = FromGraph<TutorialFileData>(Files::Read(folder / "manual").value()).value().m_rows;
    // The lines below index the pages, so a wrong count has to end the test.
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_EQ(ToJson(pages[0]), R"({"type":55,"video_name":"v","img_name":"i","atl_name":"a","char_id":3,)"
                                R"("f_position":1.5,"b_flip":true,"text_locale_id":9})");
    // An unknown id doesn't cost the page: it is kept as LOGIN, and the Korean message says that
    // the type isn't defined in the enum and has to be added.
    EXPECT_EQ(pages[1].type, TutorialType::LOGIN);
    EXPECT_EQ(log.errors, Texts{"[arena] 타입이 Enum에 정의되어 있지 않습니다. 추가해야합니다."});
}

}  // namespace
