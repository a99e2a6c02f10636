// What tells the player something: the story menu, tutorials, the guides and the screens' hosts.
#pragma once

#include <string>
#include <vector>

#include "data/table.h"

namespace GameData {

// A story scene, and the stage whose clearing opens it.
struct StoryData {
    RECORD(StoryData);

    std::string FIELD(m_id, KEY, Element(0));
    int FIELD(m_stage_id, Element(1));
};

struct JoStoryMenuRow {
    RECORD(JoStoryMenuRow);
    static constexpr Guard GUARD{Catch::Any, Tell::TraceAndCells};

    int FIELD(m_chapter_id, KEY, Column("chapter_id"));
    std::vector<StoryData> FIELD(m_l_chapter_info, KEY, Column("chapter_group"));
};
using JoStoryMenu = ListTable<JoStoryMenuRow>;

// The number under which the server records that a story was seen.
struct JoStoryRewardRow {
    RECORD(JoStoryRewardRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    int FIELD(id, Column("id"));
    std::string FIELD(story_id, KEY, Column("name_id:STORY_INFO"));
};

struct JoStoryReward : Table<JoStoryRewardRow> {
    RECORD(JoStoryReward, Table<JoStoryRewardRow>);

    std::vector<int64_t> FIELD(m_l_accumulate_exp);  // always empty
};

// The number under which the server records that a tutorial was done.
struct JoTutorialSavePointRow {
    RECORD(JoTutorialSavePointRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};

    int FIELD(save_point, Column("save_point"));
    TutorialType FIELD(type, KEY, Column("id", IfUnknown(TutorialType::NONE)));
};
using JoTutorialSavePoint = Table<JoTutorialSavePointRow>;

// The goal that the map shows while the player is within a range of stages.
struct JoGoalGuideRow {
    RECORD(JoGoalGuideRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    int FIELD(m_n_id, Column("id"));
    int FIELD(m_n_start_stage_id, Column("start_stage"));
    int FIELD(m_n_end_stage_id, Column("end_stage"));
};
using JoGoalGuide = Table<JoGoalGuideRow>;

// The game guide is a menu of three levels: rows are its major entries, which hold middle ones, which hold these.
struct GuideMinorData {
    RECORD(GuideMinorData);

    int FIELD(minor_category, Element(0, StrictInt));
    std::string FIELD(spr_name, Element(2));
    std::string FIELD(tutorial_link, Element(3));
    ContentsType FIELD(content_link, Element(4, IfUnknown(ContentsType::NONE)));
    std::string FIELD(atl_name, Atlas(5));
};

struct GuideData {
    RECORD(GuideData);

    int FIELD(middle_category, Column(PAIR_KEY, StrictInt));
    std::vector<GuideMinorData> FIELD(l_minor_data, Column(PAIR_VALUE));
};

struct JoGuideRow {
    RECORD(JoGuideRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    std::vector<GuideData> FIELD(m_l_guide, Column("menu_group", Pairs));
};
using JoGuide = ListTable<JoGuideRow>;

// The character who presents a screen, and what is heard when it appears or is touched.
struct JoNpcInfoRow {
    RECORD(JoNpcInfoRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Name};

    ContentsType FIELD(m_content_type, Column("content_id"));
    std::string FIELD(m_char_id, Column("char_id"));
    std::string FIELD(m_snd_appear, Column("snd_appear"));
    std::string FIELD(m_snd_feedback, Column("snd_feedback"));
};
using JoNpcInfo = Table<JoNpcInfoRow>;

}  // namespace GameData
