// The memory that the chapter map's backgrounds take.
#pragma once

class ChapterMapPanel;

// Unloads all maps of battles but those of the shown chapter's stages.
void CheckUnloadStageMap(ChapterMapPanel& panel);
