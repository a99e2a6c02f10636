/*
 * Offers the opponents of the run's current step and makes the touched one the run's enemy. Choose
 * fills and shows the places and returns a job; a place's button leads through on_chosen to
 * SetInput, which sets the enemy, hides the list and finishes that job. The index in the step's
 * list serves as place, as difficulty and as the run's m_n_opponent_idx, so its order must be
 * kept.
 */
#include "features/crusade/crusade_opponents.h"

#include "data/local_game_data.h"
#include "features/common/inspected_party.h"
#include "features/common/player_plate.h"
#include "features/crusade/crusade_sounds.h"
#include "features/crusade/crusade_state.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(CrusadeOpponent);
REGISTER_COMPONENT(CrusadeOpponents);

namespace {

constexpr UiText LEVEL{2325};
constexpr UiText POWER{2326};

int StatOf(const protos::ArenaParty::Character& character, ArenaPartyStat stat) {
    // A list too short for the stat gives 0 instead of a read past its end: with 3 entries, index
    // 3 gives 0.
    return NumberOf(stat) < std::ssize(character.stats) ? character.stats[NumberOf(stat)] : 0;
}

}  // namespace

void CrusadeOpponent::UpdateView(const protos::ArenaUser& user, int place) const {
    m_portrait->UpdateView(OrEmpty(user.avatar));
    SetText(m_name, user.nickname);
    SetText(m_level, LEVEL(user.level));

    std::vector<CharLook> looks;
    int64_t power = 0;
    for (const protos::ArenaParty::Character& character : OrEmpty(user.party).characters) {
        looks.push_back({.char_id = StatOf(character, ArenaPartyStat::CHAR_NO),
                         .skin_id = StatOf(character, ArenaPartyStat::SKIN_ID),
                         .shows_detail = false});
        power += StatOf(character, ArenaPartyStat::BATTLE_POWER);
    }
    m_party->UpdateView(looks);
    SetText(m_power, POWER(SetNumberAddComma(power)));

    const GameData::JoCrusadeEnemyRow* worth = Tables().GetCrusadeEnemyInfo(GameData::CrusadeEnemyType{place});
    SetText(m_watch_points, worth ? worth->watch_point : 0);
    SetText(m_crusade_points, worth ? worth->cru_point : 0);

    const int chosen = Player().m_crusade.m_n_opponent_idx;
    SetShown(m_chosen, chosen == place);
    // With place 1 chosen, 0 and 2 are covered; with NONE_CHOSEN no place is.
    SetShown(m_cover, chosen != place && chosen != Crusade::NONE_CHOSEN);
}

void CrusadeOpponents::Init() {
    for (int place = 0; place < std::ssize(m_opponents); ++place)
        m_opponents[place]->on_chosen = [this, place] { SetInput(place); };
}

Job<> CrusadeOpponents::Choose() {
    const std::vector<protos::ArenaUser>& users = Player().m_crusade.m_step.opponents;
    // The smaller count keeps both lists in range when they differ in length.
    const int count = static_cast<int>(std::min(users.size(), m_opponents.size()));
    ShowFirst(m_opponents, count);
    for (int place = 0; place < count; ++place) m_opponents[place]->UpdateView(users[place], place);
    SetShown(this, true);
    return m_chosen = {};
}

void CrusadeOpponents::SetInput(int place) {
    // Here the list stays open and the job unfinished.
    if (CheckCrusadeDaySpan()) return;
    // Whoever is chosen again stands as the last fight has left him.
    if (place != Player().m_crusade.m_n_opponent_idx) Player().m_crusade.UpdateEnemyChar(place);
    CrusadeSounds::Play(CrusadeSounds::CARD);
    SetShown(this, false);
    // Comes last, so that whoever waits finds the enemy set and the list hidden.
    m_chosen.Finish();
}
