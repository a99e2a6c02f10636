// Filling the result screen.
#include "battle/screens/result/battle_result_panel.h"
#include "battle/screens/result/result_actions.h"
#include "battle/screens/result/result_buttons.h"
#include "battle/screens/result/result_rewards.h"
#include "battle/screens/result/result_stage.h"
#include "battle/screens/result/result_standing.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "features/common/shared_texts.h"
#include "net/modes/dungeon_requests.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

using namespace GameData;

namespace {

constexpr UiText RAID_SCORE{1062};
constexpr UiText TIP_GROW{1079};
constexpr UiText TIP_FORMATION{3513};
constexpr UiText TIP_LEVEL_UP{3514};

// The party's, which has nothing beside it after a raid without a reward.
constexpr float WAY_TO_MIDDLE = 336;

// In these two chapters of the story a loss gets one tip of its own.
constexpr int FORMATION_CHAPTER = 1;
constexpr int LEVEL_UP_CHAPTER = 2;
constexpr ContentsType TIP_CONTENTS[] = {ContentsType::GATE, ContentsType::PACT, ContentsType::CHAR_ARTIFACT,
                                         ContentsType::CRUSADE, ContentsType::CHAR_RUNE};

// Outside the story this is 0, which matches neither of the two chapters with a tip of their own.
int StoryChapter() {
    return Mode().is_story ? CurrentDungeon().m_n_current_chapter_id : 0;
}

}  // namespace

void BattleResultPanel::ShowHerald(int char_no, int skin_id) const {
    SetAtlasToSpriteForChar(*m_herald, SpriteType::CHAR_CUTSCENE, char_no, skin_id);
}

void BattleResultPanel::UpdateViewForStage(bool is_win, const StageResult& result) {
    // BeginView has to come first, since it clears the events and resets the parts that the lines
    // below fill.
    BeginView(is_win, {.stars = is_win,
                       .player = true,
                       .stage_name = true,
                       .party = is_win,
                       .rewards = is_win,
                       .lose_tips = !is_win});
    ShowStageName();
    if (is_win) {
        const Spoils spoils = Spoils::Of(OrEmpty(result.reply.drops), Mode().drops_runes);
        // The chain battle sums up the spoils of its battles, so each win of a running series must
        // be added once.
        if (IsChainActive()) spoils.AddTo(BattleMgr::inst()->chainBattle);
        // Two stars light the first two sprites and leave the third dark.
        ShowFirst(m_stars, Caster().GetStarCount());
        m_rewards->UpdateView(spoils, result.points);
        m_party->UpdateView(result.reply.character_verbose);
    } else {
        ShowLoseTips();
    }
    // Asked for after a loss too, as new characters do not depend on a win.
    m_events = AfterBattleEvents::OfStage(is_win, result.reply);
    m_player->UpdateView(result.reply.user_exp);
}

void BattleResultPanel::UpdateViewForRaid(bool is_win, int64_t score, const protos::InventoryDelta* rewards) {
    // A reward needs a win, a reply and at least one item in it. This also guards the call of
    // front() below, which is undefined on an empty list.
    const bool has_reward = is_win && rewards && !rewards->item_added.empty();
    BeginView(is_win, {.stage_name = true, .party = true, .raid = true, .raid_reward = has_reward});
    // BeginView has shown the defeat for a raid that was not won; here the neutral ending takes
    // its place.
    SetShown(m_lost, false);
    SetShown(m_ended, !is_win);
    const SoloRaid& raid = Player().m_solo_raid;
    SetText(m_chapter, LocaleText(LocaleSheet::CHAR_ALLY_NAME, raid.m_n_season_boss_id));
    // After a win the level just cleared is named, otherwise the one that the player still faces.
    SetText(m_stage, AT_LEVEL(is_win ? raid.m_n_clear_boss_lv : raid.currentBossLevel()));
    SetText(m_raid_score, RAID_SCORE(SetNumberAddComma(score)));
    if (has_reward) {
        const protos::Item& reward = rewards->item_added.front();
        m_raid_reward->UpdateViewForItem(ItemInfo(reward.item_id, reward.quantity));
    } else {
        // Without a reward beside it the party moves 336 to the right, into the middle. BeginView
        // sets it back for the next view.
        m_party->GetNode().SetLocalPosition({WAY_TO_MIDDLE, 0, 0});
    }
    m_party->UpdateView({});
    // This uses up the raid's mark of a first clear, so filling the view a second time would lose
    // that pop-up.
    m_events = AfterBattleEvents::OfRaid();
}

void BattleResultPanel::UpdateViewForArena(bool is_win) {
    BeginView(is_win, {.arena = true});
    const Arena::Match& match = Player().m_arena.m_match;
    m_arena_player->ShowPlayer(is_win);
    m_arena_opponent->ShowOpponent(match.m_enemy_user);
    const protos::Avatar& avatar = match.m_enemy_user.m_avatar;
    SetShown(m_opponent_herald, false);
    if (Tables().GetCharAllyData(avatar.char_no)) {
        SetAtlasToSpriteForChar(*m_opponent_herald, SpriteType::CHAR_CUTSCENE, avatar.char_no, avatar.skin_id);
    }
    // The opponent's verdict mirrors the player's: when the player has won, the right side shows
    // the defeat.
    SetShown(m_opponent_won, !is_win);
    SetShown(m_opponent_lost, is_win);
    // Kept until the events are over, when the panel tells that the season has ended.
    m_b_need_arena_close = Arena::CheckSeasonOff();
    if (!IsChainActive()) return;

    ChainBattle& chain = BattleMgr::inst()->chainBattle;
    if (is_win) chain.IncreaseWinCount();
    // Points are added after a loss as well, while the win count rises only with a win. What
    // follows the check above touches the series alone.
    chain.AddReward(ItemInfo(ItemCategory::P_ARENA, "0", match.m_n_last_earn_arena_point));
}

void BattleResultPanel::UpdateViewForCrusade(bool is_win) {
    BeginView(is_win, {.player = true, .party = true, .crusade_tip = true});
    m_player->UpdateView({});
    m_party->UpdateView({});
}

// Common start of the four views. The panel is used again from battle to battle, so each part is
// set shown or hidden here, also those that the view does not name, and nothing of the last result
// stays.
void BattleResultPanel::BeginView(bool is_win, const Parts& parts) {
    m_b_is_win = is_win;
    m_events = {};
    m_b_need_arena_close = false;
    SetShown(m_won, is_win);
    SetShown(m_lost, !is_win);
    SetShown(m_ended, false);
    SetShown(m_star_group, parts.stars);
    SetShown(m_player, parts.player);
    SetShown(m_stage_name, parts.stage_name);
    SetShown(m_party, parts.party);
    // Takes back the shift that a raid without a reward gives the party.
    m_party->GetNode().SetLocalPosition({});
    SetShown(m_rewards, parts.rewards);
    SetShown(m_lose_tips, parts.lose_tips);
    SetShown(m_raid_info, parts.raid);
    SetShown(m_raid_reward_group, parts.raid_reward);
    SetShown(m_crusade_tip, parts.crusade_tip);
    SetShown(m_arena_group, parts.arena);

    // The mode decides what the player may do next. Its offer sets the buttons, the top bar, the
    // lesson after the events and the aim of the back key, so the views need not know these.
    const ResultOffer offer = Mode().Offer(is_win);
    buttons->UpdateView(offer, is_win);
    m_b_enable_topbar = offer.top_bar;
    m_lesson = offer.lesson;
    m_back_action = offer.back_action;
    // The panel's motion later reads delay and duration from the first of these slides to time the
    // filling of the bars.
    for (const Node* contents : m_contents) SlideIn(*contents, Mode().contents_delay);
    for (const Node* side : m_button_sides) SlideIn(*side, Mode().buttons_delay);
}

void BattleResultPanel::ShowStageName() const {
    const GameStates::Dungeon& dungeon = CurrentDungeon();
    const std::string name = LocaleText(LocaleSheet::CHAPTER_STAGE_NAME, dungeon.m_n_current_stage_id);
    // The id also carries the difficulty, and the remainder takes it out. With 100 ids for each,
    // chapter 203 would be shown as 3.
    const int chapter = dungeon.m_n_current_chapter_id % Chapters::IDS_PER_DIFFICULTY;
    SetText(m_chapter, LocaleText(LocaleSheet::CHAPTER_NAME, dungeon.m_n_current_chapter_id));
    // The index counts from 0, so index 4 of chapter 3 reads "[3-5]" before the name. Other modes
    // show the name alone.
    SetText(m_stage,
            Mode().is_story ? Text::Fill("[{0}-{1}] {2}", chapter, dungeon.m_n_current_stage_index + 1, name) : name);
}

void BattleResultPanel::ShowLoseTips() const {
    const int chapter = StoryChapter();
    // The first label serves both cases: it holds the single tip of the two early chapters, or the
    // first of the full list.
    SetText(m_tips.front(), chapter == FORMATION_CHAPTER  ? TIP_FORMATION
                            : chapter == LEVEL_UP_CHAPTER ? TIP_LEVEL_UP
                                                          : TIP_GROW);
    // The tip on formation has no button, as it leads to no other screen.
    SetShown(m_first_tip_button, chapter != FORMATION_CHAPTER);
    // Chapters 1 and 2 show one label and hide the rest; elsewhere the whole list stands.
    ShowFirst(m_tips,
              chapter == FORMATION_CHAPTER || chapter == LEVEL_UP_CHAPTER ? 1 : static_cast<int>(m_tips.size()));
}

void BattleResultPanel::OnClick_btn_tip_(int number) {
    // The number in the button's name is the index into TIP_CONTENTS, so the array must keep the
    // order of the buttons: number 2 leads to CHAR_ARTIFACT. In chapter 2 the single tip is about
    // levels, and the number is ignored.
    ResultActions::GotoContents(StoryChapter() == LEVEL_UP_CHAPTER ? ContentsType::CHAR_LV_UP : TIP_CONTENTS[number]);
}
