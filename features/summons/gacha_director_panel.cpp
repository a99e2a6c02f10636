/*
 * Reveals prizes on a panel of its own above the one on top. Present filters the prizes and starts
 * a flow, which loads the panel, hands it the prizes and preloads them, and only then pushes it.
 * CoEnter plays what was handed over, so the prizes must be set before the push.
 */
#include "features/summons/gacha_director_panel.h"

#include "data/local_game_data.h"
#include "features/summons/summon_reveal.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(GachaDirectorPanel);
REGISTER_COMPONENT(GachaCharDirectorPanel);
REGISTER_COMPONENT(GachaArtiDirectorPanel);

namespace {

bool IsPassedOver(const Prize& prize) {
    if (prize.rarity == GameData::Rarity::N) return true;
    // Only characters are looked up in the ally table, so for artifacts the rarity alone decides.
    return !prize.IsArtifact() && Tables().GetCharAllyData(prize.char_id)->char_type != GameData::CharType::NORMAL;
}

}  // namespace

RoutineHandle GachaDirectorPanel::Present(GAME_PANEL_TYPE kind, std::vector<Prize> prizes) {
    std::erase_if(prizes, IsPassedOver);
    return prizes.empty() ? RoutineHandle() : StartFlow(CoPresent(kind, std::move(prizes)));
}

void GachaDirectorPanel::UnloadAssets(AssistantPanel* next_panel) {
    // Nothing goes while the panel is shown or when the next one is on the list in KeepsAssetsFor.
    // Without a next panel the assets go.
    if (IsShown() || (next_panel && KeepsAssetsFor(next_panel->Kind()))) return;
    if (Kind() == GAME_PANEL_TYPE::GACHA_CHAR_DIRECTOR) {
        // The details of a character give up their assets along with the director of characters,
        // if that panel exists.
        if (AssistantPanel* details = FindPanel(GAME_PANEL_TYPE::CHAR_INFO)) details->UnloadAssets(next_panel);
    }
    m_reveal->Unload();
    AssistantPanel::UnloadAssets(next_panel);
}

Routine GachaDirectorPanel::CoPresent(GAME_PANEL_TYPE kind, std::vector<Prize> prizes) {
    InputHold hold;
    const Ref<GachaDirectorPanel> director = (co_await LoadPanel(kind)).As<GachaDirectorPanel>();
    if (director) {
        director->m_prizes = prizes;
        co_await director->m_reveal->Preload(prizes);
    }
    // Must come before the push, whose wait lasts until the panel is closed. It is also reached
    // when the panel couldn't be loaded.
    hold.Release();
    if (director) co_await PushPanel(kind, As::STILL_POP_UP);
}

void GachaDirectorPanel::Init() {
    m_reveal->on_skip = [this] { Close(); };
}

Routine GachaDirectorPanel::CoEnter() {
    const Widget& result = m_reveal->ResultPicture();
    SetUi3DCharForBrokenAndroid(result, *result.GetNode().Parent(), nullptr);
    // Hidden until the last prize has been played.
    SetShown(m_confirm, false);
    // The stage comes alive after the panel around it.
    co_await Wait::EndOfFrame();
    // Whatever its opener holds would keep the player from tapping.
    KUCamera::ClearIgnoreAllEvents();
    co_await m_reveal->Play(m_prizes, {.is_single = true});
    SetShown(m_confirm, true);
}

bool GachaDirectorPanel::KeepsAssetsFor(GAME_PANEL_TYPE next) const {
    using enum GAME_PANEL_TYPE;
    // Both kinds stay loaded for these two; the battle result and the character details keep only
    // the director of characters.
    if (next == INVENTORY || next == CHAR_CHOICE) return true;
    return Kind() == GACHA_CHAR_DIRECTOR && (next == BATTLE_RESULT || next == CHAR_INFO);
}
