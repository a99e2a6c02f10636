// The two sheets that are no tables: the script of the stories and the pages of the manuals. Each ships as an asset of
// its own in the graph form, so FromGraph reads it back.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "data/columns.h"
#include "data/enums.h"
#include "data/story_directors.h"

namespace GameData {

struct Sheet;

// The asset "dat_story": the rows of all stories. Those of one story share an id and stand in the order of play.
struct StoryFileData {
    NESTED_ENUM(DirectorType, SPEECH_ON, SPEECH_OFF, BG_ON, BG_OFF, SND_ON, SND_OFF, EFF_ON, EFF_OFF, SCR_TRANS_IN_WND,
                SCR_TRANS_OUT_WND, SCR_TRANS_IN_FADE, SCR_TRANS_OUT_FADE, CHAR_STAND_ON, CHAR_STAND_OFF, SCR_SHAKE_ALL,
                BG_SHAKE, CHAR_SHAKE, BG_SHAKE_LONG_ON, BG_SHAKE_LONG_OFF, CHAR_DAMAGE, CHAR_ANGRY, TITLE, MODAL_ON,
                MODAL_OFF, EFF_MODAL, MAIN_TEXT, SUB_TEXT, BG_ANI);
    using Emotion = Story::Emotion;

    struct StoryDataRow {
        RECORD(StoryDataRow);
        static constexpr Guard GUARD{Catch::BadNumbers, Tell::Cells};

        // A fresh director of one kind; none for a number that is no kind.
        static Poly<Story::AssistantStoryDirector> GetDirector(DirectorType type);
        void Complete(const Cells& row);

        std::string FIELD(id, Column("id"));
        // None when the row names no kind of director.
        Poly<Story::AssistantStoryDirector> FIELD(director);
    };

    RECORD(StoryFileData);
    StoryFileData() = default;
    StoryFileData(const Sheet& sheet, bool setAtlasName);

    // Writes the asset. A failure is logged and gives false.
    bool SerializeStory(const std::filesystem::path& path) const;

    std::vector<StoryDataRow> FIELD(m_rows);
};

// The asset "dat_manual": the pages of all manuals, those of one manual in order.
struct TutorialFileData {
    struct TutorialDataRow {
        RECORD(TutorialDataRow);
        static constexpr Guard GUARD{Catch::BadNumbers, Tell::Cells};

        // The manual of this name. An unknown one is logged and counts as LOGIN.
        static TutorialType ManualNamed(std::string_view name);

        TutorialType FIELD(type, Column("id", &ManualNamed));
        std::string FIELD(video_name, Column("video_name"));
        std::string FIELD(img_name, Column("img_name"));
        std::string FIELD(atl_name, Atlas("atl_name"));
        int FIELD(char_id, Column("stand_char_id"));
        float FIELD(f_position, Column("stand_position"));
        bool FIELD(b_flip, Column("stand_flip", IsFilled));
        int FIELD(text_locale_id, Column("tip_id:LOC_TUTORIAL_TEXT"));
    };

    RECORD(TutorialFileData);
    TutorialFileData() = default;
    // Rows without an id only separate the manuals and give no page.
    TutorialFileData(const Sheet& sheet, bool setAtlasName);

    // Writes the asset. A failure is logged and gives false.
    bool SerializeTutorial(const std::filesystem::path& path) const;

    std::vector<TutorialDataRow> FIELD(m_rows);
};

}  // namespace GameData
