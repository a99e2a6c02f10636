/*
 * Picks a random picture for the loading screen and fills a bar by counted steps. Open sets the
 * count before it draws either, and hiding the screen drops the picture again.
 */
#include "ui/loading/loading_wdgt.h"

#include <algorithm>

#include "base/log.h"
#include "platform/controls/slider.h"
#include "platform/device/random.h"
#include "ui/atlases.h"

REGISTER_COMPONENT(LoadingWdgt);

void LoadingWdgt::Open(int n_max_count) {
    m_n_max_count = std::max(n_max_count, 1);
    m_n_cur_progress = 0;
    SetShown(m_bar, m_n_max_count > 1);
    UpdateProgress();
    UpdateLoadingImg();
}

void LoadingWdgt::UpdateProgress() {
    // Divides first and counts on afterwards: Open(4) leaves the bar at 0, and four more calls
    // bring it to 0.25, 0.5, 0.75 and 1.
    m_bar->SetValue(static_cast<float>(m_n_cur_progress++) / m_n_max_count);
}

void LoadingWdgt::UpdateLoadingImg() {
    const int number = Random::Whole(1, MAX_BG_COUNT + 1);
    const AssetRef<Atlas> atlas = LoadAtlas(Text::Fill("{0}{1}", GetAtlasName(GameData::SpriteType::LOADING), number));
    if (!atlas) return;
    if (atlas->Sprites().size() != 2) return Log::Error("The atlas {0} must hold exactly two sprites.", atlas->Name());
    for (const auto& [sprite, index] : {std::pair(m_picture, 0), std::pair(m_emblem, 1)}) {
        sprite->SetAtlas(atlas);
        sprite->SetSpriteName(atlas->Sprites()[index].name);
    }
}

void LoadingWdgt::OnDisableProcess() {
    for (Sprite* sprite : {m_picture, m_emblem}) {
        if (sprite) sprite->SetAtlas(nullptr);
    }
    UnLoadUnusedAtlases();
}
