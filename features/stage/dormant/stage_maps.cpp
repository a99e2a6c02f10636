/*
 * Collects the map names of the shown chapter's stages as the exceptions to the unloading; stage
 * ids without a table row are passed over.
 */
#include "features/stage/dormant/stage_maps.h"

#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/stage/chapter_map_panel.h"
#include "state/present.h"

void CheckUnloadStageMap(ChapterMapPanel& panel) {
    std::vector<std::string> kept;
    for (const int id : panel.Chapter().m_l_stage_ids) {
        if (const auto* stage = Tables().GetChapterStageData(id)) kept.push_back(stage->m_stage_prf_name);
    }
    MMapMgr::inst()->UnLoadWithException(kept);
    panel.m_loaded_map_name.clear();
}
