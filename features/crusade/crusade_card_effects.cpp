// What the crusade's screen plays once a card is chosen.
#include "base/log.h"
#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/crusade/crusade_chest.h"
#include "features/crusade/crusade_explore_panel.h"
#include "features/crusade/crusade_members.h"
#include "features/crusade/crusade_opponents.h"
#include "features/crusade/crusade_sounds.h"
#include "features/party/door.h"
#include "platform/animation/clip_player.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

using enum CrusadeCardKind;

namespace {

constexpr UiText FIEND_STRIKES{3121};
constexpr UiText HEALED{2093};
constexpr UiText MANA_GAINED{3122};
constexpr UiText WATCH_POINTS_GAINED{2083};
constexpr UiText NOBODY_CAN_FIGHT{2100};

constexpr char HEAL_SPRITE[] = "discovery_image_1";
constexpr char WATCH_POINT_SPRITE[] = "discovery_image_2";
constexpr char MANA_SPRITE[] = "discovery_image_3";
constexpr char FIEND_SPRITE[] = "discovery_image_4";

constexpr float AFTER_WALK = 0.5f;
constexpr float AFTER_STRANGER = 0.2f;
constexpr float AFTER_NOTICE = 0.5f;
constexpr float PARTY_EFFECT_SECONDS = 2;
constexpr float WATCH_NOTICE_SECONDS = 1;

Crusade& Run() {
    return Player().m_crusade;
}

}  // namespace

// Plays the chosen card's effect, then closes the panel after Clear or goes on to the next process
// after another kind. The kind is read after the turn, because CoWaitTurnCard updates the step on
// its way.
Routine CrusadeExplorePanel::CoPlayCard(bool b_skip_move_motion) {
    if (!b_skip_move_motion) co_await CoWaitTurnCard();
    const CrusadeCardKind kind = KindAt(Run().m_step, Run().m_step.selected_card);
    switch (kind) {
        // Returns past the common ending below: this routine marks the process as ended itself,
        // and only if the party editor opens.
        case EncounterUser: co_return co_await CoWaitEncountUser();
        case EncounterFiend:
        case Heal:
        case Mana: co_await CoWaitCommonMotion(kind); break;
        case LootWatchPoint: co_await CoWaitWatchPoint(); break;
        case LootNormalBox:
        case LootSpecialBox:
        case LootWatchNormalBox:
        case Clear: co_await CoWaitTreasure(kind); break;
        // A kind without an effect is logged, but its process still ends below, so the crusade
        // doesn't stop at that card.
        default: Log::Error("[{0}] 타입의 연출이 없습니다.", kind);
    }
    Run().m_process_type = Crusade::ProcessType::END;
    kind == Clear ? Close() : NextProcess(false);
}

// Takes the cards away, plays the walk, and updates the step while the cards are out of sight;
// CoTurn then brings them back and turns them. Input is held from the first move to the last.
Routine CrusadeExplorePanel::CoWaitTurnCard() {
    const InputHold hold;
    m_cards->Slide(false);
    CrusadeSounds::Play(CrusadeSounds::WALK);
    ShowAnew(&m_walk->GetNode());
    co_await Wait::Seconds(m_walk->duration);
    SetShown(m_walk, false);
    UpdateStep();
    co_await Wait::Seconds(AFTER_WALK);
    co_await m_cards->CoTurn(Run().m_step);
}

Routine CrusadeExplorePanel::CoWaitEncountUser() {
    {
        // This hold ends with its block, because the player has to be able to pick an opponent
        // next. A second one covers the darkening after the choice.
        const InputHold hold;
        CrusadeSounds::Play(CrusadeSounds::BATTLE);
        SetShown(m_stranger, true);
        co_await Wait::Seconds(m_stranger->Length() + AFTER_STRANGER);
        SetShown(m_stranger, false);
    }
    co_await m_opponents->Choose();

    const InputHold hold;
    ShowAnew(&m_dark->GetNode());
    co_await Wait::Seconds(m_dark->duration);
    if (Run().CheckInPartyEdit()) {
        Run().m_process_type = Crusade::ProcessType::END;
        // The enemy party goes by address. It belongs to the player's crusade and not to this
        // routine, so it is still there after the routine has ended.
        Party::OpenPartyEdit(ModeOf(GAME_STATE_TYPE::CrusadeState), &Run().m_enemy_party);
    } else {
        // The darkness is lifted so that the notice can be read. The process type stays as it was,
        // and the panel closes once the notice is answered.
        SetShown(m_dark, false);
        Dialog::Tell(NOBODY_CAN_FIGHT).Then(this, [this](int) { Close(); });
    }
}

Routine CrusadeExplorePanel::CoWaitCommonMotion(CrusadeCardKind kind) {
    const InputHold hold;
    // For healing and for the fiend this is a fraction shown as a percentage: 0.3 reads as 30. For
    // mana it is shown as it is.
    const float size = static_cast<float>(Run().m_f_card_param);
    const float seconds = m_notice->duration + AFTER_NOTICE;
    if (kind == Heal) {
        CrusadeSounds::Play(CrusadeSounds::RECOVERY);
        co_await CoShowNotice(HEAL_SPRITE, HEALED(size * 100), seconds);
    } else if (kind == Mana) {
        co_await CoShowNotice(MANA_SPRITE, MANA_GAINED(size), seconds);
    } else {
        co_await CoShowNotice(FIEND_SPRITE, FIEND_STRIKES(size * 100), seconds);
    }
    CrusadeSounds::Play(kind == EncounterFiend ? CrusadeSounds::FIEND : CrusadeSounds::POTION);
    // The members first show the effect of this kind; the second call, without a kind, ends it
    // after two seconds.
    m_members->UpdateView(kind);
    co_await Wait::Seconds(PARTY_EFFECT_SECONDS);
    m_members->UpdateView();
}

Routine CrusadeExplorePanel::CoWaitWatchPoint() {
    const InputHold hold;
    CrusadeSounds::Play(CrusadeSounds::POINT);
    // Read and cleared in one step, so that a later card can't announce the same points again.
    const int won = std::exchange(Run().m_n_get_watch_point, 0);
    co_await CoBlinkEye();
    // A stored 0 means that no amount came with the card, and the table's constant is shown
    // instead.
    const int points = won != 0 ? won : Tables().ConstData().crusade_watch_point;
    co_await CoShowNotice(WATCH_POINT_SPRITE, WATCH_POINTS_GAINED(points), WATCH_NOTICE_SECONDS);
}

// Holds no input over the whole routine, unlike the other effects, because the chest waits for
// taps. The back button is off instead until the chest is done, and m_shows_chest is true for the
// same span.
Routine CrusadeExplorePanel::CoWaitTreasure(CrusadeCardKind kind) {
    const Ref<CommonTopBarPanel> bar = FindPanel<CommonTopBarPanel>();
    m_shows_chest = true;
    bar->ToggleBackBtn(false);
    if (kind == LootWatchNormalBox) co_await CoBlinkEye();
    co_await m_chest->CoWaitTreasure(kind);
    m_shows_chest = false;
    bar->ToggleBackBtn(true);
}

// The gauge then shows its new height.
Routine CrusadeExplorePanel::CoBlinkEye() const {
    const InputHold hold;
    ShowAnew(&m_eye->GetNode());
    co_await Wait::Seconds(2 * m_eye->duration);
    SetShown(m_eye, false);
    UpdateOwnWatchPoint();
}

// The strings come by value because a coroutine keeps a reference parameter as a mere reference
// across its waits. The caller's `seconds` should cover the notice's tween, since the notice is
// hidden as soon as they are over.
Routine CrusadeExplorePanel::CoShowNotice(std::string sprite, std::string text, float seconds) const {
    m_notice_picture->SetSpriteName(sprite);
    SetText(m_notice_text, text);
    ShowAnew(&m_notice->GetNode());
    co_await Wait::Seconds(seconds);
    SetShown(m_notice, false);
}
