// What a player owns: granting and taking it, and the lines by which an account's text gives it.
#include <algorithm>
#include <climits>

#include "standin/game/routes.h"

// Keeps an account's possessions and reports what changed in an InventoryDelta for the reply.
// Grant sorts goods by category: characters and runes become records with ids of their own, a skin
// is held once, and the rest goes through Add to a balance or the item map. Pay checks Amount and
// then calls Add with a negative number, and both find a balance through BalanceOf, so reading and
// writing agree on its place. The verbs for an account's text use the same Grant and Pay, then
// adjust the newest record.
template std::span<const Field> RecordDetail::Fields<protos::InventoryDelta>();

namespace StandIn {
namespace {

// Sets both how many rune places a character has and the range from which a new rune's socket is
// rolled.
constexpr int RUNE_SOCKETS = 6;
constexpr int ARTIFACT_SLOTS = 6;
constexpr Rune::Stat RUNE_STATS[] = {Rune::Stat::AP_PER, Rune::Stat::HP_PER, Rune::Stat::CRI_PER};

// Where a balance of 32 bits stands, for the categories that have a place of their own.
template <class AnyAccount>
auto* BalanceOf(AnyAccount& account, ItemCategory category) {
    // Amount and Add both deal with GOLD before they come here, so it has no case. A new category
    // needs its case only here to be read, paid and granted as a balance.
    switch (category) {
        case ItemCategory::DIA: return &account.wallet.diamond;
        case ItemCategory::GACHA_CHAR: return &account.wallet.gchar;
        case ItemCategory::P_ARENA: return &account.wallet.arena;
        case ItemCategory::P_ARENA_SKIN: return &account.wallet.arenaskin;
        case ItemCategory::P_ARTI: return &account.wallet.arti;
        case ItemCategory::P_CHAR: return &account.wallet.pchar;
        case ItemCategory::P_CRUSADE: return &account.wallet.crusade;
        case ItemCategory::P_GUILD: return &account.wallet.guild;
        case ItemCategory::P_RUNE: return &account.wallet.rune;
        case ItemCategory::STAMINA: return &account.stamina.val;
        case ItemCategory::ARENA_TICKET: return &account.arena_ticket.val;
        // The cast gives null the same pointer type as the other returns, const or not, which the
        // deduced return type demands. Null sends the caller on to the item map.
        default: return static_cast<decltype(&account.wallet.diamond)>(nullptr);
    }
}

int NumberIn(const ItemInfo& goods) {
    // An id that is no number reads as 0.
    return Text::Parse<int>(goods.m_id).value_or(0);
}

template <class Owned>
Owned& WithId(std::vector<Owned>& list, int64_t id) {
    // The reference points into the vector, so adding to or erasing from that list can leave it
    // dangling. An id that is not owned is refused.
    const auto found = std::ranges::find(list, id, &Owned::id);
    Require(found != list.end());
    return *found;
}

// give RCODE [AMOUNT]
void Give(Call& call, const Words& words) {
    // The code must have a row of its own before anything is granted.
    Require(call.tables.GetItemInfoRow(words.Text(0)));
    // There is no reply to fill here, so the delta is dropped.
    Optional<InventoryDelta> untold;
    call.Grant({words.Text(0), words.Number(1, 1)}, untold);
}

// have RCODE AMOUNT: exactly so much of what is counted.
void Have(Call& call, const Words& words) {
    // All that is held is paid away first and the wanted amount is then given: with 30 held and 5
    // wanted, the balance goes to 0 and then to 5. An amount of 0 leaves none, since Grant ignores
    // it.
    const ItemInfo held(words.Text(0), static_cast<int>(call.Amount(words.Text(0))));
    call.Pay(held, ResultCode::BAD_REQUEST);
    Give(call, words);
}

// character NO [level=N] [star=N] [awaken=N] [locked=1]
void GiveCharacter(Call& call, const Words& words) {
    Optional<InventoryDelta> untold;
    call.Grant({ItemCategory::CHAR, words.Text(0), 1}, untold);
    // AddCharacter appends, so the one just granted is the last. The same holds for the rune in
    // GiveRune.
    Character& character = call.account.characters.back();
    character.star = words.Option("star", character.star);
    character.awaken = words.Option("awaken", 0);
    character.locked = words.Option("locked", 0) != 0;
    const int level = words.Option("level", 1);
    // The star decides the highest level, so it has to be set before this.
    const int highest_level = call.tables.GetCharMaxLvRow(character.star).char_max_lv;
    // GrantExp would quietly stop at the highest level; a line that asks for more is reported
    // instead.
    if (level > highest_level) {
        throw std::runtime_error(
            Text::Fill("level {0} is too much: {1} stars reach {2}", level, character.star, highest_level));
    }
    const GameData::Rarity rarity = call.tables.GetCharRarity(character.no);
    // The level is not written directly: the whole experience for it is granted, and GrantExp
    // works out the level from that, so the two agree.
    call.GrantExp(character, call.tables.GetCharAccumulateExp(level, rarity));
}

// rune NO [socket=N] [enchant=N] [awaken=N] [locked=1] [potentials=N]: that many are of grade B.
void GiveRune(Call& call, const Words& words) {
    Optional<InventoryDelta> untold;
    call.Grant({ItemCategory::RUNE, words.Text(0), 1}, untold);
    Rune& rune = call.account.runes.back();
    // Without the option, the socket rolled by AddRune stays.
    rune.sock = words.Option("socket", rune.sock);
    rune.enchant = words.Option("enchant", 0);
    rune.awaken = words.Option("awaken", 0);
    rune.locked = words.Option("locked", 0) != 0;
    rune.potential.assign(words.Option("potentials", 0), 'B');
}

const Verb GIVE("give", Give);
const Verb HAVE("have", Have);
const Verb CHARACTER("character", GiveCharacter);
const Verb RUNE("rune", GiveRune);

}  // namespace

int64_t Call::Amount(std::string_view rcode) const {
    // The item is built only to read the category from its code; the quantity does not matter.
    const ItemCategory category = ItemInfo(rcode, 0).m_category;
    if (category == ItemCategory::GOLD) return account.wallet.gold;
    if (const int* balance = BalanceOf(account, category)) return *balance;
    // Something absent counts as 0. Add erases an entry that falls to 0, so both mean the same.
    const auto held = account.items.find(std::string(rcode));
    return held == account.items.end() ? 0 : held->second;
}

void Call::Grant(const ItemInfo& goods, Optional<InventoryDelta>& delta) {
    // The delta is made before the quantity is checked, so a grant of nothing still leaves an
    // empty one in the reply.
    InventoryDelta& told = Made(delta);
    if (goods.m_n_quantity <= 0) return;
    if (goods.m_category == ItemCategory::CHAR) {
        // One record for each piece, so each has its own id and can be changed or removed alone.
        for (int i = 0; i < goods.m_n_quantity; ++i) told.char_added.push_back(AddCharacter(NumberIn(goods)));
    } else if (goods.m_category == ItemCategory::RUNE) {
        for (int i = 0; i < goods.m_n_quantity; ++i) told.rune_added.push_back(AddRune(NumberIn(goods)));
    } else if (goods.m_category == ItemCategory::SKIN) {
        // A skin that is already owned changes nothing and is not told.
        if (std::ranges::count(account.skins, NumberIn(goods)) > 0) return;
        account.skins.push_back(NumberIn(goods));
        told.item_added.push_back(ItemOf(goods));
    } else if (const int added = Add(goods, goods.m_n_quantity); added > 0) {
        // Tells what was really added, not what was asked: with a limit of 999 and 990 held, a
        // grant of 20 tells 9. At the limit nothing is told.
        told.item_added.push_back({.item_id = goods.m_rcode, .quantity = added});
    }
}

void Call::Grant(const std::vector<ItemInfo>& goods, Optional<InventoryDelta>& delta) {
    // Even an empty list leaves a delta.
    Made(delta);
    for (const ItemInfo& one : goods) Grant(one, delta);
}

int Call::Pay(const ItemInfo& price, ResultCode if_short) {
    // A negative price would turn into a gain below, where the sign is reversed.
    Require(price.m_n_quantity >= 0);
    // Checked before anything is taken, so a refused payment leaves the balance as it was.
    Require(Amount(price.m_rcode) >= price.m_n_quantity, if_short);
    Add(price, -price.m_n_quantity);
    // Gold can exceed 32 bits, so the remainder is cut to the largest int for the caller.
    return static_cast<int>(std::min<int64_t>(Amount(price.m_rcode), INT_MAX));
}

void Call::Pay(const ItemInfo& price, ResultCode if_short, Optional<InventoryDelta>& delta) {
    Pay(price, if_short);
    InventoryDelta& told = Made(delta);
    // A price of 0 passes, but is not listed as removed.
    if (price.m_n_quantity > 0) told.item_removed.push_back(ItemOf(price));
}

Character& Call::OwnCharacter(int64_t id) {
    return WithId(account.characters, id);
}

Rune& Call::OwnRune(int64_t id) {
    return WithId(account.runes, id);
}

void Call::RemoveCharacter(int64_t id, Optional<InventoryDelta>& delta) {
    // Nothing erased means the id was not owned, which is refused. After a removal, references
    // that OwnCharacter gave earlier may be stale.
    Require(std::erase_if(account.characters, [&](const Character& one) { return one.id == id; }) > 0);
    Made(delta).char_removed.push_back(id);
}

void Call::RemoveRune(int64_t id, Optional<InventoryDelta>& delta) {
    Require(std::erase_if(account.runes, [&](const Rune& one) { return one.id == id; }) > 0);
    Made(delta).rune_removed.push_back(id);
}

void Call::GrantExp(Character& character, int exp) const {
    const GameData::Rarity rarity = tables.GetCharRarity(character.no);
    const int highest_level = tables.GetCharMaxLvRow(character.star).char_max_lv;
    // Experience beyond the highest level for the star is lost: if that level stands at 5000, then
    // 4800 and a gain of 500 end at 5000. A higher star raises the limit.
    character.exp = std::min(character.exp + exp, tables.GetCharAccumulateExp(highest_level, rarity));
    character.level = tables.FindIndexInCharAccumExp(character.exp, rarity);
}

ExpDelta Call::GrantUserExp(int exp, Optional<QuestDelta>& quest) {
    UserProfile& profile = account.profile;
    const int highest_level = tables.ConstData().n_user_max_lv;
    // Taken before any change; exp_earn is the amount asked for, even when the cap below lets less
    // through.
    ExpDelta delta{.exp_before = profile.exp, .lv_before = profile.level, .exp_earn = exp};
    profile.exp = std::min(profile.exp + exp, tables.GetUserAccumulateExp(highest_level));
    // One grant can pass several levels, and each adds its stamina. The level is compared first,
    // so no experience is looked up beyond the highest level.
    while (profile.level < highest_level && profile.exp >= tables.GetUserAccumulateExp(profile.level + 1)) {
        ++profile.level;
        account.stamina.val += tables.ConstData().m_n_level_up_recovery_stamina;
        delta.stamina = account.stamina;
    }
    // Counts the levels gained, so going from 9 to 11 counts 2, and 0 is passed when none was
    // gained.
    CountQuest(QuestEventID::Q_USER_LEVEL_UP, profile.level - delta.lv_before, quest);
    delta.exp_after = profile.exp;
    delta.lv_after = profile.level;
    return delta;
}

// Gives by how much the amount has changed: an item stops at its limit.
int Call::Add(const ItemInfo& goods, int amount) {
    if (goods.m_category == ItemCategory::GOLD) {
        account.wallet.gold += amount;
    } else if (int* balance = BalanceOf(account, goods.m_category)) {
        *balance += amount;
    } else {
        int& held = account.items[goods.m_rcode];
        // The room left bounds a gain: 990 held under a limit of 999 takes 9 at most. A payment is
        // negative and passes unchanged while the amount held is within the limit.
        amount = std::min(amount, tables.ConstData().max_item - held);
        // No entry stays at 0. After the erase the reference is dead, and only the amount is used.
        if ((held += amount) == 0) account.items.erase(goods.m_rcode);
    }
    return amount;
}

InventoryDelta::Summon Call::AddCharacter(int no) {
    // An unknown number is refused here, before an id is spent.
    const int star = Require(tables.GetCharAllyData(no)).star;
    // Characters and runes draw ids from the same counter, so a new one never repeats the id of
    // the other kind.
    Character character{.id = ++account.last_instance_id, .no = no, .level = 1, .star = star};
    for (const int artifact : {1, 2}) {
        character.artifacts.push_back({.id = artifact, .lv = 1, .star = 1, .slots = std::vector(ARTIFACT_SLOTS, 0)});
    }
    character.runes.resize(RUNE_SOCKETS);
    account.characters.push_back(character);
    // Counts how often this character was gained; RemoveCharacter does not lower it.
    ++account.gains[no];
    return {.char_no = no, .char_id = character.id, .star = star, .level = 1};
}

Rune Call::AddRune(int no) {
    Require(tables.GetRuneInfo(no));
    // Sockets count from 1, hence the added 1. The caller gets a copy, so what GiveRune changes
    // afterwards is not in the delta.
    return account.runes.emplace_back(Rune{.id = ++account.last_instance_id,
                                           .no = no,
                                           .sock = 1 + Roll(RUNE_SOCKETS),
                                           .stat = RUNE_STATS[Roll(std::size(RUNE_STATS))]});
}

}  // namespace StandIn
