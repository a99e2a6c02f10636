// What the summons offer but no tap of a seasoned player leads to.
#include "features/lobby/door.h"
#include "features/summons/door.h"
#include "features/summons/gacha_char_panel.h"
#include "tests/drive/driver.h"
#include "ui/panels.h"

SET_UP(selected_summon) {
    Lobby::GoToContents(GameData::ContentsType::GACHA_SELECT);
}

// The previews keep their odds button hidden.
SET_UP(preview_odds) {
    SetShown(
        FindPanel<GachaCharPanel>()->GetNode().Find("grp_front/grp_previews/grp_bottom/grp_preview/btn_gacha_value"),
        true);
}

SET_UP(stage_goal) {
    Summoning::AnnounceSelection(Summoning::Selection::STAGE);
}
