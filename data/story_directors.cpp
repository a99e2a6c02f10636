// How a row of the story sheet fills each director, and which empty cells it complains of.
#include "data/story_directors.h"

#include "base/log.h"
#include "data/row_reader.h"

using namespace GameData;

namespace Story {

namespace {

// The full heading of the column, including the part after the colon, since cells are found by the
// whole name.
constexpr const char* TALK_ID = "talk_id:LOC_STORY_INFO";
constexpr int STAGES_IN_A_CHAPTER = 10;

// Logs when the director finds this cell empty. The conversion goes on.
template <class Director>
void ExpectFilled(const Director&, const Cells& row, const char* column, std::string_view complaint) {
    // Only an empty cell is a mere complaint. A column that the sheet lacks altogether raises a
    // CellError from At.
    if (!row.At(column).IsEmpty()) return;
    Log::Error("[Story Director Error] {0}, id : {1}, step : {2}, director : {3}, [{4}]", row.At("id").Text(),
               Director::RECORD_NAME, row.At("scene_step").Text(), row.At("director").Text(), complaint);
}

// The character whose figure a director works on.
template <class Director>
int FigureOf(const Director& director, const Cells& row, const char* column) {
    // The complaint does not replace the conversion: the cell is read as a number next, whether or
    // not it was empty.
    ExpectFilled(director, row, column, Text::Fill("CharStand But {0} is EMPTY!", column));
    return row.At(column).As<int>();
}

// A name that is no emotion counts as the normal face.
Emotion FaceOf(const Cells& row) {
    // Raising the letters first lets "sml" and "SML" name the same emotion.
    return ParseEnum<Emotion>(Text::Upper(row.At("stand_char_face").Text())).value_or(Emotion::NORMAL);
}

// "SML" gives "_sml".
std::string PortraitSuffix(std::string_view text) {
    // The text passes through the enum and back, so the suffix is spelled from the enumerator's
    // name and not from the letters in the cell.
    return text.empty() ? "" : "_" + Text::Lower(Text::Format(EnumName<Emotion>(text, Letters::AnyCase)));
}

// "[120,-40]"; empty is the middle.
std::vector<float> Coordinates(std::string_view text) {
    if (text.empty()) return {0, 0};
    std::vector<float> numbers;
    for (const std::string& number : GetStringListFromString(text)) numbers.push_back(StrictFloat(number));
    // Callers read the first two numbers without testing the size, so fewer must not get through.
    // Further numbers are kept but not used. The error has no place yet; Cells::Parse adds that of
    // the cell.
    if (numbers.size() < 2) throw CellError(CellError::Kind::Shape, "A position needs two numbers");
    return numbers;
}

// The column is optional. Without it a step lasts as long as its other directors ask.
float DurationOf(const Cells& row) {
    // Only a missing column gives 0 here; a column that exists is read like any other number.
    return row.Has("duration") ? row.At("duration").As<float>() : 0;
}

// "BATTLE_ENTER:stage_23" is the third stage of its chapter.
std::string StageName(std::string_view story_id) {
    // The underscore inside BATTLE_ENTER splits too, so the example falls into "BATTLE",
    // "ENTER:stage" and "23", and the stage number is the third part.
    const std::vector<std::string_view> parts = Text::Split(story_id, '_');
    if (parts.size() < 3) throw CellError(CellError::Kind::Shape, "A story with a title needs a stage in its id");
    // Stage 23 leaves 3 and gives "STAGE 3". The last stage of a chapter leaves 0, so 20 has to be
    // turned into "STAGE 10".
    const int stage = StrictInt(parts[2]) % STAGES_IN_A_CHAPTER;
    return Text::Fill("STAGE {0}", stage == 0 ? STAGES_IN_A_CHAPTER : stage);
}

}  // namespace

// The overrides below call this before anything else, so the step is set even where a director
// that is switched off returns early.
void AssistantStoryDirector::SetVariables(const Cells& row) {
    m_n_step = row.At("scene_step").Parse(StrictInt);
}

void BackgroundDirector::CheckVariables(const Cells& row) const {
    // Switching the background off needs no picture, so the cell is neither checked nor read then.
    if (m_b_is_on) ExpectFilled(*this, row, "bg_img", "bg_img is EMPTY!");
}

void BackgroundDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    if (m_b_is_on) m_bg_id = row.At("bg_img").As<int>();
}

void CharAngryDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, "stand_char_id", "stand_char_id is EMPTY");
}

void CharAngryDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    m_n_char_id = FigureOf(*this, row, "stand_char_id");
}

void CharDamageDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, "stand_char_id", "stand_char_id is EMPTY");
}

void CharDamageDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    m_n_char_id = FigureOf(*this, row, "stand_char_id");
}

void CharStandDirector::CheckVariables(const Cells& row) const {
    if (m_b_is_on) ExpectFilled(*this, row, "stand_position", "stand_position is EMPTY");
    ExpectFilled(*this, row, "stand_char_id", "stand_char_id is EMPTY!");
}

void CharStandDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    // Position, motion and character are read for leaving figures as well as for entering ones;
    // face and flip are read only when the figure enters.
    m_f_position = row.At("stand_position").As<float>();
    m_motion = row.At("stand_motion").As<StandMotion>(IfEmpty(StandMotion::NONE, AnyCase));
    m_char_id = FigureOf(*this, row, "stand_char_id");
    if (!m_b_is_on) return;
    char_emtoion = FaceOf(row);
    // Any text in the cell flips the figure, even "0" or "false"; only an empty cell leaves it
    // unflipped.
    m_b_is_flip = !row.At("stand_flip").IsEmpty();
}

void EffectDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, "target_name", "target_name is EMPTY!");
}

void EffectDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    // The name is needed to switch an effect off too, so it is read before the early return.
    // Position and duration matter only when it starts.
    m_eff_prefab_name = row.At("target_name").Text();
    if (!m_b_is_on) return;
    const std::vector<float> position = row.At("effect_position").Parse(Coordinates);
    // Both elements exist, because Coordinates gives two zeros for an empty cell and raises an
    // error for a single number.
    m_f_position_x = position[0];
    m_f_position_y = position[1];
    m_f_duration = DurationOf(row);
}

void SceneDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, "target_name", "target_name is NULL or EMPTY!");
}

void SceneDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    m_scene_name = row.At("target_name").Text();
    m_f_duration = DurationOf(row);
}

void ShakeDirector::CheckVariables(const Cells& row) const {
    // Only a shake of the standing figure needs a character. Its column is "stand_char_no", unlike
    // the "stand_char_id" of the other figure directors, and SetVariables must read the same one.
    if (m_target == UiTarget::STAND_CHAR) ExpectFilled(*this, row, "stand_char_no", "stand_char_no is EMPTY");
}

void ShakeDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    if (m_target == UiTarget::STAND_CHAR) m_n_char_id = FigureOf(*this, row, "stand_char_no");
}

void SoundDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, "sound", "sound is EMPTY!");
}

void SoundDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    m_sound_name = row.At("sound").Text();
    // The name alone decides: "snd_bgm_01" counts as background music, "snd_hit_01" does not. The
    // prefix must stand at the very start and in lower case.
    m_b_is_bgm = m_sound_name.starts_with("snd_bgm_");
}

void SpeechDirector::CheckVariables(const Cells& row) const {
    if (m_b_is_on) ExpectFilled(*this, row, TALK_ID, "talk_id:LOC_STORY_INFO is EMPTY!");
}

void SpeechDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    // The end of a speech carries nothing but its step; the remaining fields keep their initial
    // values.
    if (!m_b_is_on) return;
    // An empty cell gives -1, which keeps a line without a speaker apart from one whose speaker is
    // 0.
    m_n_speeker_id = row.At("speeker_char").As<int>(IfEmpty(-1));
    m_char_emtoion = FaceOf(row);
    m_n_talker_locale_id = row.At("name_id:LOC_CHAR_ALLY_NAME").As<int>();
    m_n_msg_locale_id = row.At(TALK_ID).Parse(StrictInt);
    m_b_is_shouting_mode = !row.At("talk_shouting").IsEmpty();
    // An empty cell means a speed of 1. Anything else goes through GetProbFromString instead of
    // the usual reading of a float.
    m_f_talk_speed = row.At("talk_speed").As<float>(IfEmpty(1.0f, &GetProbFromString));
    m_b_none_portrait = !row.At("none_portrait").IsEmpty();
    // An empty cell gives an empty suffix, whereas an empty "stand_char_face" above falls back to
    // the normal face.
    m_thumb_emotion = row.At("thumb_face").Parse(PortraitSuffix);
}

void TextDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, TALK_ID, "talk_id:LOC_STORY_INFO is NULL or EMPTY!");
}

void TextDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    m_n_talk_id = row.At(TALK_ID).Parse(StrictInt);
}

void TitleDirector::CheckVariables(const Cells& row) const {
    ExpectFilled(*this, row, TALK_ID, "talk_id:LOC_STORY_INFO is EMPTY!");
}

void TitleDirector::SetVariables(const Cells& row) {
    AssistantStoryDirector::SetVariables(row);
    // The stage comes from the story's id, not from a column of its own. An id with fewer than
    // three parts raises a CellError, which Parse pins to the id cell.
    m_stage_name = row.At("id").Parse(StageName);
    m_n_locale_id = row.At(TALK_ID).As<int>();
    m_f_duration = DurationOf(row);
}

}  // namespace Story
