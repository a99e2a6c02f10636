// Builds the story and manual scripts from their sheets and writes their assets.
#include "data/scripts.h"

#include "base/files.h"
#include "base/log.h"
#include "base/record_graph.h"
#include "data/row_reader.h"

using namespace Story;

namespace GameData {

namespace {

// Turns the error code of Files::Write into a plain success flag: an empty code is false and so
// means success. A failure is logged with the path and the system's reason but not thrown, so the
// caller has to look at the result.
bool Save(const std::filesystem::path& path, const std::string& bytes) {
    const std::error_code why = Files::Write(path, bytes);
    if (why) Log::Error("Can't Save Data!! Path : {0}\n{1}", path.string(), why.message());
    return !why;
}

}  // namespace

// Kinds that come in pairs share one class and differ in a flag, as BG_ON and BG_OFF do. EFF_ON
// and EFF_MODAL are both switched on and differ in the second flag. Complete uses the result
// without testing it, so a new DirectorType needs a case here.
Poly<AssistantStoryDirector> StoryFileData::StoryDataRow::GetDirector(DirectorType type) {
    using enum DirectorType;
    using Trans = ScreenTransDirector::TransType;
    switch (type) {
        case SPEECH_ON: return SpeechDirector(true);
        case SPEECH_OFF: return SpeechDirector(false);
        case BG_ON: return BackgroundDirector(true);
        case BG_OFF: return BackgroundDirector(false);
        case SND_ON: return SoundDirector(true);
        case SND_OFF: return SoundDirector(false);
        case EFF_ON: return EffectDirector(true, false);
        case EFF_OFF: return EffectDirector(false, false);
        case SCR_TRANS_IN_WND: return ScreenTransDirector(true, Trans::WINDOW);
        case SCR_TRANS_OUT_WND: return ScreenTransDirector(false, Trans::WINDOW);
        case SCR_TRANS_IN_FADE: return ScreenTransDirector(true, Trans::FADE);
        case SCR_TRANS_OUT_FADE: return ScreenTransDirector(false, Trans::FADE);
        case CHAR_STAND_ON: return CharStandDirector(true);
        case CHAR_STAND_OFF: return CharStandDirector(false);
        case SCR_SHAKE_ALL: return ShakeDirector(UiTarget::ALL, true);
        case BG_SHAKE: return ShakeDirector(UiTarget::BACKGROUND, true);
        case CHAR_SHAKE: return ShakeDirector(UiTarget::STAND_CHAR, true);
        case BG_SHAKE_LONG_ON: return ShakeDirector(UiTarget::BACKGROUND_LONG, true);
        case BG_SHAKE_LONG_OFF: return ShakeDirector(UiTarget::BACKGROUND_LONG, false);
        case CHAR_DAMAGE: return CharDamageDirector();
        case CHAR_ANGRY: return CharAngryDirector();
        case TITLE: return TitleDirector();
        case MODAL_ON: return ModalDirector(true);
        case MODAL_OFF: return ModalDirector(false);
        case EFF_MODAL: return EffectDirector(true, true);
        case MAIN_TEXT: return TextDirector(true);
        case SUB_TEXT: return TextDirector(false);
        case BG_ANI: return SceneDirector();
    }
    // Reached only by a value outside the enumerators, since each of them returns above.
    return {};
}

// ReadRecord calls this once the declared fields are filled, still inside the row's guard, so a
// CellError from a director is handled like one from a column.
void StoryFileData::StoryDataRow::Complete(const Cells& row) {
    const std::optional<DirectorType> type = ParseEnum<DirectorType>(row.At("director").Text());
    // The row stays in the script, only without a director.
    if (!type) return;
    director = GetDirector(*type);
    // The check goes first: its complaint about an empty cell is then in the log even if
    // SetVariables raises an error over that same cell.
    director->CheckVariables(row);
    director->SetVariables(row);
}

// StoryDataRow declares no SortsBefore, so ReadRows keeps the sheet order, which is the order of
// play.
StoryFileData::StoryFileData(const Sheet& sheet, bool setAtlasName)
    : m_rows(ReadRows<StoryDataRow>(sheet, setAtlasName)) {}

bool StoryFileData::SerializeStory(const std::filesystem::path& path) const {
    return Save(path, ToGraph(*this));
}

// Serves as the parser of the "id" column. It raises nothing for an unknown name, so the page is
// kept and the rows after it are still read.
TutorialType TutorialFileData::TutorialDataRow::ManualNamed(std::string_view name) {
    const std::optional<TutorialType> type = ParseEnum<TutorialType>(name);
    if (!type) Log::Error("[{0}] 타입이 Enum에 정의되어 있지 않습니다. 추가해야합니다.", name);
    return type.value_or(TutorialType::LOGIN);
}

TutorialFileData::TutorialFileData(const Sheet& sheet, bool setAtlasName) {
    for (size_t i = 0; i < sheet.rows.size(); ++i) {
        const Cells row(sheet, i, setAtlasName);
        // The id is tested before ReadRow, because reading a separator row would hand its empty id
        // to ManualNamed and add a page. The test itself runs outside the guard of the row.
        if (!row.At("id").IsEmpty()) m_rows.push_back(ReadRow<TutorialDataRow>(row));
    }
}

bool TutorialFileData::SerializeTutorial(const std::filesystem::path& path) const {
    // The graph is complete in memory before Save opens anything, so an error while building it
    // writes no file.
    return Save(path, ToGraph(*this));
}

}  // namespace GameData
