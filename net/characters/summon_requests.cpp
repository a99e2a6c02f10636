/*
 * Asks for summons, previews and their odds, and takes the results into the player's state. The
 * reply to a normal pull is handled in a fixed order: the free count or the balance, then the
 * deltas, then the chat messages about SSR results, and last the drops are answered to the caller.
 * ReqGachaNormalInfo stores the list of free pulls with its time, and a free pull raises the count
 * in that list. Both preview requests store their result through TakePreview, which also renews
 * the red dot.
 */
#include "net/characters/summon_requests.h"

#include "base/locale_ruler.h"
#include "base/text.h"
#include "base/texts.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/progress/progress_requests.h"
#include "net/send.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "state/social/chat_mgr.h"

using namespace protos;
using GameData::COST_TYPE;
using GameData::GachaType;
using GameData::Rarity;
using GameData::TutorialType;

namespace {

constexpr UiText WEAPON{2335};
constexpr UiText ARMOUR{2336};
constexpr UiText HAS_SUMMONED_CHARACTER{2733};
constexpr UiText HAS_SUMMONED_ARTIFACT{2734};

constexpr std::string_view PLAYER_MARKUP = "[c][1EFF29FF]{0}[-][/c]";
constexpr std::string_view CHARACTER_MARKUP = "[c][CB00EDFF]{0}[-][/c]";

// The names are wrapped in their markup first and then put into the sentence as finished pieces.
// For characters the artifact word stays empty.
void SendGachaMsg(UiText text, int char_no, std::string_view artifact_word = {}) {
    const std::string player = Text::Fill(PLAYER_MARKUP, Player().profile().nickname);
    const std::string character = Text::Fill(CHARACTER_MARKUP, LocaleText(LocaleSheet::CHAR_ALLY_NAME, char_no));
    ChatMgr::inst()->ChatSend(ChatType::SYSTEM, text(player, character, artifact_word));
}

void AnnounceCharacters(const InventoryDelta& drops) {
    for (const InventoryDelta::Summon& added : drops.char_added) {
        const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(added.char_no);
        // A character without a row in the tables is passed over silently, as its rarity can't be
        // told.
        if (row && row->rarity == Rarity::SSR) SendGachaMsg(HAS_SUMMONED_CHARACTER, added.char_no);
    }
}

// An artifact's id is the number of the character that it belongs to.
void AnnounceArtifacts(const InventoryDelta& drops) {
    for (const Item& added : drops.item_added) {
        const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(added.item_id);
        if (!row || row->rarity != Rarity::SSR) continue;
        const ItemInfo artifact(added.item_id, added.quantity);
        const std::string word = artifact.m_category == GameData::ItemCategory::ARTI_WPN ? WEAPON : ARMOUR;
        // An id that is not a number is taken as character 0 instead of stopping the
        // announcements.
        SendGachaMsg(HAS_SUMMONED_ARTIFACT, Text::Parse<int>(artifact.m_id).value_or(0), word);
    }
}

void UseFreePull(GachaType type, int id) {
    // The count is raised here because the pull's handler fetches no new list. A summon that isn't
    // in the list is not counted.
    if (Summons::GachaInfo* summon = Player().m_summons.GetGachaInfo(type, id)) ++summon->m_n_used_free;
    if (type == GachaType::CHAR) Player().m_summons.m_b_gacha_char_reddot = false;
}

void TakePreview(int id, const Optional<GachaPreviewInfo>& info) {
    Summons& summons = Player().m_summons;
    // An unknown id gets an entry first, so that the lookup below has something to fill. An absent
    // info is stored as an empty one, and the red dot comes last because it depends on the stored
    // values.
    if (!summons.GetGachaPreviewInfo(id)) summons.m_l_gacha_preview_info.push_back({id});
    summons.GetGachaPreviewInfo(id)->SetValueFromServer(OrEmpty(info));
    summons.UpdateGachaPreviewReddot();
}

// The message type also fixes the reply type through its `Response`, so one body serves both kinds
// of odds. The answer keeps the order of the reply's lines.
template <class Message>
Request<Summons::Odds> AskForOdds(int id) {
    return Send(Message{.id = id}, [](typename Message::Response& reply) {
        Summons::Odds odds;
        for (const GachaProbability& line : reply.probs) odds.push_back(Summons::GetProb(line));
        return odds;
    });
}

// Its summon is made, so the lesson would lead there in vain, whether or not the report is taken.
Request<> CompleteTutorial(TutorialType step) {
    const int save_point = Tables().GetTutorialSavePoint(step);
    Player().m_save_points.UpdateManualPoint(save_point);
    return ReqTutorialComplete(save_point);
}

}  // namespace

Request<> ReqGachaNormalInfo(GachaType type) {
    // While the day of the last fetch for this type lasts, the stored list stands and nothing is
    // sent.
    if (!UtilityTime::CheckDaysOver(Player().m_summons.GetGachaInfoTime(type))) return Request<>::Done();

    GachaNormalInfoRequest message;
    for (const GameData::JoGachaRow& row : Tables().m_gacha.Rows()) {
        if (row.m_gacha_type == type) message.ids.push_back(row.m_n_id);
    }
    return Send(message, [=](GachaNormalInfoResponse& reply) {
        // When the day of `reply.when` is already over, its used pulls belong to a past day and
        // are stored as 0. A summon with 1 of 1 used then counts as 0 of 1, so its free pull is
        // open again.
        const bool is_stale = UtilityTime::CheckDaysOver(SecondsOf(reply.when));
        std::vector<Summons::GachaInfo> summons;
        for (const GachaNormalInfo& info : reply.gachas)
            summons.push_back({info.id, is_stale ? 0 : info.free_count, info.free_max});
        // List and time are set together, as the check at the top relies on that time to skip the
        // next fetch. The red dot is worked out after the list is in place.
        Player().m_summons.SetGachaListAndTime(type, std::move(summons), UtilityTime::curUnixTime());
        if (type == GachaType::CHAR) Player().m_summons.UpdateGachaCharReddot();
    });
}

Request<InventoryDelta> ReqGachaNormalBuy(int id, int64_t cost, int64_t has, int pickup_id, GachaType type) {
    const GachaNormalBuyRequest message{.id = id, .cost = cost, .has = has, .pickup_id = pickup_id};
    return Send(message, [=](GachaNormalBuyResponse& reply) {
        // Cost 0 marks a free pull, for which `reply.remains` is ignored. Otherwise the type
        // decides which balance it replaces: GACHA_CHAR for characters, P_CHAR for any other type.
        if (cost == 0) {
            UseFreePull(type, id);
        } else {
            Player().wallet().SetBalance(type == GachaType::CHAR ? COST_TYPE::GACHA_CHAR : COST_TYPE::P_CHAR,
                                         reply.remains);
        }
        // This must come before the copy below. Applying cuts the goods to what there was room
        // for, so the chat messages and the answer then speak of what was really received.
        ApplyDeltas(reply, reply.drops);
        const InventoryDelta drops = OrEmpty(reply.drops);
        if (type == GachaType::CHAR) {
            AnnounceCharacters(drops);
            GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_EQUIP_ARTI, true);
        } else {
            AnnounceArtifacts(drops);
        }
        return drops;
    });
}

Request<> ReqGachaPreviewRoll(int id, int rolls_used) {
    return Send(GachaPreviewRollRequest{.id = id, .roll_count = rolls_used},
                [=](GachaPreviewRollResponse& reply) { TakePreview(id, reply.info); });
}

// The free previews belong to the tutorials, which no notice may disturb.
Request<> ReqGachaPreviewCollect(int id) {
    return Send(GachaPreviewCollectRequest{.id = id}, [=](GachaPreviewCollectResponse& reply) {
        const GameData::JoGachaPreviewRow* row = Tables().GetGachaPreviewRow(id);
        // A preview without a row counts as not free, so its quests are announced.
        const bool is_free = row && row->m_preview_type == GameData::GachaPreviewType::FREE;
        ApplyDeltas(reply, reply.drops, is_free ? Announce::No : Announce::Yes);
        TakePreview(id, reply.info);
    });
}

// Handles one step a call, in order: while LOBBY_GACHA_1_3 is open, LOBBY_GACHA_1_10 is not looked
// at. The analytics event goes with the first step alone, and is sent before the report.
Request<> UpdateGachaPreviewTutorial() {
    if (!Player().m_save_points.CheckTutorial(TutorialType::LOBBY_GACHA_1_3)) {
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_SUMMON_CLEAR, true);
        return CompleteTutorial(TutorialType::LOBBY_GACHA_1_3);
    }
    if (!Player().m_save_points.CheckTutorial(TutorialType::LOBBY_GACHA_1_10))
        return CompleteTutorial(TutorialType::LOBBY_GACHA_1_10);
    return Request<>::Done();
}

Request<Summons::Odds> ReqGachaNormalProbability(int id) {
    return AskForOdds<GachaNormalProbabilityRequest>(id);
}

Request<Summons::Odds> ReqGachaPreviewProbability(int id) {
    return AskForOdds<GachaPreviewProbabilityRequest>(id);
}
