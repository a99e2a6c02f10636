/*
 * Builds a weighted list of items from a mark on the characters, draws from it, publishes its odds
 * and grants the results. The constructor settles every weight, so Draw and Odds only read them.
 * Members lie grouped by rarity in the order of GRADES, and a lot from 0 to one below m_total
 * falls on one of them through At. GrantPulled works on plain rcodes and looks their rarity up
 * again for the quests.
 */
#include "standin/game/summon_pool.h"

#include <algorithm>
#include <numeric>

#include "standin/game/roster.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using GameData::Rarity;
using enum QuestEventID;

struct Grade {
    Rarity rarity;
    // Out of 100'000, which is what each of the two share columns adds up to over GRADES.
    int share;
    int gift_share;
    QuestEventID character_deed;
    QuestEventID artifact_deed;
};

constexpr Grade GRADES[] = {{Rarity::R, 70'000, 65'000, Q_GACHA_CHAR_GET_R, Q_GACHA_ARTI_GET_R},
                            {Rarity::SR, 24'000, 20'000, Q_GACHA_CHAR_GET_SR, Q_GACHA_ARTI_GET_SR},
                            {Rarity::SSR, 6'000, 15'000, Q_GACHA_CHAR_GET_SSR, Q_GACHA_ARTI_GET_SSR}};
constexpr int FEATURED_COUNTS = 3;

// What the next pulls give, whatever their pool.
struct Luck {
    RECORD(Luck);

    // Oldest first: the verb appends, and DrawOne takes from the front.
    std::vector<std::string> FIELD(draws);
};

// draws RCODE...: the next pulls and rolls begin with these.
void Draws(Call& call, const Words& words) {
    for (size_t i = 0; i < words.Count(); ++i)
        call.Part<Luck>().draws.push_back(Require(call.tables.GetItemInfoRow(words.Text(i))).rcode);
}

const Verb DRAWS("draws", Draws);

}  // namespace

SummonPool::SummonPool(const Call& call, ItemCategory category, Admits admits, std::span<const int> featured, Kind kind)
    : m_kind(kind) {
    // Going grade by grade keeps the members of one rarity side by side, which the even spread of
    // a gift relies on.
    for (const Grade& grade : GRADES) {
        std::vector<Member> members;
        for (const GameData::JoCharAllyMasterRow* character : call.tables.GetCharInfoList()) {
            if (!(character->*admits)) continue;
            const GameData::JoItemInfoRow& item = Require(call.tables.GetItemInfoRow(category, character->id));
            if (item.rarity != grade.rarity) continue;
            members.push_back({.rcode = item.rcode,
                               .rarity = item.rarity,
                               .weight = std::ranges::count(featured, character->id) ? FEATURED_COUNTS : 1,
                               .is_known = call.account.gains.contains(character->id)});
        }
        // This comes before the weights are added up, so those who stay divide the whole share:
        // one new SSR among three gets all 15'000. If all are known, all stay.
        if (kind == Kind::GIFT && grade.rarity != Rarity::R && !std::ranges::all_of(members, &Member::is_known))
            std::erase_if(members, &Member::is_known);
        int parts = 0;
        for (const Member& member : members) parts += member.weight;
        for (Member& member : members) {
            // For a share of 6'000 and four members, one of them featured, parts is 3 + 1 + 1 + 1
            // = 6, so the featured one weighs 3'000 and the others 1'000. The division drops
            // remainders, so m_total adds up the real weights instead of assuming 100'000. A grade
            // without members never gets here, so parts isn't 0.
            member.weight *= (kind == Kind::GIFT ? grade.gift_share : grade.share) / parts;
            m_total += member.weight;
            m_members.push_back(member);
        }
    }
    Require(m_total > 0, ResultCode::GACHA_NORMAL_NO_GACHA);
}

std::vector<std::string> SummonPool::Draw(Call& call, int count) const {
    std::vector<int> parts(count);
    if (m_kind == Kind::GIFT) {
        // A gift gives each pull its own slice of the odds. The shuffle keeps the rare slices,
        // which are the last, from always coming last.
        std::iota(parts.begin(), parts.end(), 0);
        for (int i = 1; i < count; ++i) std::swap(parts[i], parts[call.Roll(i + 1)]);
    }
    std::vector<std::string> rcodes;
    for (const int part : parts) rcodes.push_back(DrawOne(call, part, m_kind == Kind::GIFT ? count : 1));
    return rcodes;
}

std::vector<GachaProbability> SummonPool::Odds() const {
    std::vector<GachaProbability> odds;
    for (const Grade& grade : GRADES) {
        GachaProbability sum{.total = m_total, .rarity = std::string(NameOf(grade.rarity))};
        for (const Member& member : m_members) {
            if (member.rarity != grade.rarity) continue;
            odds.push_back({.rcode = member.rcode, .total = m_total, .count = member.weight, .rarity = sum.rarity});
            sum.count += member.weight;
        }
        // The sum follows its members, and is there even for a rarity that has none.
        odds.push_back(sum);
    }
    return odds;
}

std::string SummonPool::DrawOne(Call& call, int part, int parts) const {
    // A fated draw skips both rolls and isn't checked against this pool, so it may be something
    // the pool doesn't hold.
    if (std::vector<std::string>& fated = call.Part<Luck>().draws; !fated.empty()) {
        const std::string rcode = fated.front();
        fated.erase(fated.begin());
        return rcode;
    }
    // With a total of 100'000 and ten parts, part 9 covers the lots 90'000 to 99'999, all SSR in a
    // gift, and part 8 covers 80'000 to 89'999, half SR and half SSR. A sale has one part, so its
    // lot is simply the roll.
    const GameData::Rarity rarity = At((m_total * part + call.Roll(m_total)) / parts).rarity;
    // Only the rarity is taken from the slice, which may cover just some of its members. Rolling
    // over the whole pool until the rarity fits gives each of them a chance by weight. It ends
    // because the first lot has shown that the rarity has weight here.
    while (true) {
        const Member& member = At(call.Roll(m_total));
        if (member.rarity == rarity) return member.rcode;
    }
}

const SummonPool::Member& SummonPool::At(int lot) const {
    // The lot must be below m_total, or there is no member to find. Each step takes a weight off:
    // with weights 3'000 and 1'000, lot 3'500 leaves 500, then -500, and so falls on the second.
    return *std::ranges::find_if(m_members, [&](const Member& member) { return (lot -= member.weight) < 0; });
}

void GrantPulled(Call& call, std::span<const std::string> rcodes, Optional<InventoryDelta>& drops,
                 Optional<QuestDelta>& quest) {
    std::map<QuestEventID, int> deeds;
    for (const std::string& rcode : rcodes) {
        const GameData::JoItemInfoRow& item = Require(call.tables.GetItemInfoRow(rcode));
        const bool is_character = item.item_category == ItemCategory::CHAR;
        // Checked anew for each pull, because the grants before it have already taken room.
        Require(is_character ? HasRosterRoom(call) : call.Amount(rcode) < call.tables.ConstData().max_item);
        call.Grant({rcode, 1}, drops);

        ++deeds[is_character ? Q_GACHA_CHAR : Q_GACHA_ARTI];
        const Grade* grade = std::ranges::find(GRADES, item.rarity, &Grade::rarity);
        if (grade != std::end(GRADES)) ++deeds[is_character ? grade->character_deed : grade->artifact_deed];
    }
    // Each deed is reported once with its sum: ten characters with one SSR among them count 10 for
    // Q_GACHA_CHAR and 1 for Q_GACHA_CHAR_GET_SSR.
    for (const auto& [deed, count] : deeds) call.CountQuest(deed, count, quest);
}

}  // namespace StandIn
