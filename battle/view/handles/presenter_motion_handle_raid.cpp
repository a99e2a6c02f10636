// The handle of the raid.

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/sound/sound_source.h"
#include "state/present.h"
#include "state/remote_save_data.h"

// One boss stands for the enemy, with unseen hit cells around it.
class PresenterMotionHandleRAID : public PresenterMotionHandleBase {
public:
    COMPONENT(PresenterMotionHandleRAID, PresenterMotionHandleBase);

    void CreateMChar(BeChar& bchar, bool is_boss) override;

private:
    Routine CoEnterField() override;
    void MarkTiles() const override;
    Routine CoFall(std::vector<Fallen> fallen) override;
};

REGISTER_COMPONENT(PresenterMotionHandleRAID);

void PresenterMotionHandleRAID::CreateMChar(BeChar& bchar, bool is_boss) {
    // A dummy gets an empty character that knows its tile, but no figure, bar or tile controller.
    if (bchar.isDummy()) return MCharMgr::inst()->CreateEmptyCharacter(bchar.instanceId)->SetLastTile(TileOf(bchar));
    const MChar& view = *PlaceFigure(bchar, 0);
    // The boss gets no bar of its own, as its HP is shown in the boss panel. Sound sources inside
    // its figure take over the mute setting as it stands at this moment.
    if (is_boss) {
        for (SoundSource* source : view.GetNode().GetAllBelow<SoundSource>()) {
            source->mute = Kiln::SoundMgr::inst()->isMuteEfx();
        }
    } else {
        RegistCharHpBar(bchar, view);
        // The bar must be registered first: with false, OnUpdateHp fills a bar it finds but makes
        // none.
        OnUpdateHp(bchar, false);
    }
    MMapMgr::inst()->RegisterTileController(bchar);
}

Routine PresenterMotionHandleRAID::CoEnterField() {
    // The enemy's ground stays hidden until the appearance is over.
    MMapMgr::inst()->ToggleEnemyGround(false);
    co_await CoAppearMotion();
    MMapMgr::inst()->ToggleEnemyGround(true);
    co_await Wait::EndOfFrame();
}

void PresenterMotionHandleRAID::MarkTiles() const {
    const auto* season = Tables().GetSoloRaidSeasonData(Player().m_solo_raid.m_n_season_boss_id);
    // Without data for the season no tile is marked, and the start goes on.
    if (!season) return;
    for (const NPoint point : season->m_l_hit_aoe) {
        MMapMgr::inst()->UpdateTileState(MMapMgr::StageTileEffectState::BOSS_HIT, point);
    }
}

Routine PresenterMotionHandleRAID::CoFall(std::vector<Fallen> fallen) {
    ShakeForDeath();
    const auto boss = std::ranges::find_if(fallen, &Fallen::is_boss);
    // When the boss isn't among them, the fallen dissolve and are removed in the usual way.
    if (boss == fallen.end()) co_return co_await CoClearAway(fallen);
    // Without a figure there is no death animation to play or wait for.
    if (!boss->view) co_return;
    boss->view->AnimatePlay(ANIM_TYPE::dead);
    Dismiss(*boss);
    // The step lasts as long as the boss's death animation instead of the fixed dissolving time.
    co_await Wait::Seconds(boss->view->GetAnimationLength(ANIM_TYPE::dead));
}
