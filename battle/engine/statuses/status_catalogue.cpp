// The table from a status type to its class.
#include "battle/engine/statuses/status_catalogue.h"

#include <array>
#include <stdexcept>

#include "base/text.h"

namespace BattleEngine {
namespace {

// One row of the catalogue. A null make marks a number to which no class belongs.
struct StatusClass {
    AlteredStatusType type = AlteredStatusType::NONE;
    // A plain function pointer, which lets the whole table be a compile-time constant.
    AlteredStatusBase& (*make)(Pool& pool) = nullptr;
};

// The type is read from the class itself, so a row cannot pair a class with the wrong number. The
// lambda captures nothing and so converts to the pointer. It passes no arguments, hence each
// listed class must be constructible without any.
template <class Status>
constexpr StatusClass Entry() {
    return {Status::TYPE, [](Pool& pool) -> AlteredStatusBase& { return pool.Make<Status>(); }};
}

// STATUS(Hide) becomes Entry<AlteredStatusHide>(). Aliases such as AlteredStatusStun work in the
// same way as real classes.
#define STATUS(Name) Entry<AlteredStatus##Name>()

// The order of the rows does not matter for the lookup, which goes by TYPE and not by name:
// BanImmunity, for one, stands for ALL_BAN_IMMUNITY. A class that is left out still compiles, but
// asking for its type then throws at run time.
constexpr StatusClass CLASSES[] = {
    STATUS(ActiveOnly),
    STATUS(BanBlind),
    STATUS(BanBuff),
    STATUS(BanCharm),
    STATUS(BanCounter),
    STATUS(BanCounterEnemy),
    STATUS(BanDebuff),
    STATUS(BanDecDotImmunity),
    STATUS(BanDot),
    STATUS(BanDotBurnAll),
    STATUS(BanExtradmg),
    STATUS(BanHeal),
    STATUS(BanImmunity),
    STATUS(BanMez),
    STATUS(BanReflect),
    STATUS(BanSilence),
    STATUS(BanStun),
    STATUS(Berserker),
    STATUS(Bleeding),
    STATUS(Blind),
    STATUS(Burn),
    STATUS(BurnEx),
    STATUS(Charm),
    STATUS(CounterAttack),
    STATUS(CounterAttackBloodsucking),
    STATUS(CounterAttackDp),
    STATUS(CounterAttackDpTanker),
    STATUS(CounterAttackIgnoredp),
    STATUS(CounterAttackMaxHp),
    STATUS(CounterBlind),
    STATUS(CounterCharm),
    STATUS(CounterDecDotImmunity),
    STATUS(CounterDecDpTurn),
    STATUS(CounterDelBuff),
    STATUS(CounterDelHeal),
    STATUS(CounterHeal),
    STATUS(CounterIncAp),
    STATUS(CounterIncCriAlly),
    STATUS(CounterIncCriDmgAlly),
    STATUS(CounterIncDmgDecAlly),
    STATUS(CounterIncDpTurn),
    STATUS(CounterPoison),
    STATUS(CounterRecovery),
    STATUS(CounterRecoveryAoe),
    STATUS(CounterRecoveryEnemy),
    STATUS(CounterReflect),
    STATUS(CounterShieldAddHp),
    STATUS(CounterShieldCount),
    STATUS(CounterSilence),
    STATUS(Curse),
    STATUS(DeathHeal),
    STATUS(DecAp),
    STATUS(DecCri),
    STATUS(DecCriDmg),
    STATUS(DecDmgDec),
    STATUS(DecDmgInc),
    STATUS(DecDotImmunity),
    STATUS(DecDp),
    STATUS(DecDpP),
    STATUS(DefenseUp),
    STATUS(DmgSpread),
    STATUS(ElectricShock),
    STATUS(Freezing),
    STATUS(GiveBleeding),
    STATUS(GiveBloodsucking),
    STATUS(GiveBurn),
    STATUS(GiveBurnEx),
    STATUS(GiveDecDotImmunity),
    STATUS(GiveDelBuff),
    STATUS(GiveDelHeal),
    STATUS(GiveElectricShock),
    STATUS(GiveImmortal),
    STATUS(GiveInfection),
    STATUS(GiveShieldDisRegard),
    STATUS(GiveStun),
    STATUS(GiveWeaken),
    STATUS(Heal),
    STATUS(Hide),
    STATUS(Immortal),
    STATUS(IncAp),
    STATUS(IncCri),
    STATUS(IncCriDmg),
    STATUS(IncDmgDec),
    STATUS(IncDmgInc),
    STATUS(IncDotDmg),
    STATUS(IncDotTime),
    STATUS(IncDp),
    STATUS(IncDpP),
    STATUS(IncReceiveDmg),
    STATUS(IncReceiveDmgCri),
    STATUS(IncReceiveDmgHide),
    STATUS(IncReceiveDmgHideNone),
    STATUS(IncRecovery),
    STATUS(Infection),
    STATUS(IronWall),
    STATUS(IronbloodWill),
    STATUS(LinkMain),
    STATUS(LinkSub),
    STATUS(Max),
    STATUS(Paralysis),
    STATUS(Petrification),
    STATUS(Poison),
    STATUS(Provoke),
    STATUS(Resurrection),
    STATUS(ShieldAddHp),
    STATUS(ShieldCount),
    STATUS(ShieldDisRegard),
    STATUS(Silence),
    STATUS(Sleep),
    STATUS(Stun),
    STATUS(Target),
    STATUS(TargetOnly),
    STATUS(Weaken),
};

// By the number of the type. Three types have no class.
constexpr auto CLASS_BY_TYPE = [] {
    // MAX has a row too, so the array needs one place more than its number. Places that no row
    // fills keep the null make of StatusClass.
    std::array<StatusClass, NumberOf(AlteredStatusType::MAX) + 1> by_type{};
    // If two rows had the same type, the later one would silently replace the earlier.
    for (const StatusClass& entry : CLASSES) by_type[NumberOf(entry.type)] = entry;
    return by_type;
}();

}  // namespace

// A number beyond the table throws std::out_of_range from at(), and a gap inside it throws below.
// The first derives from std::logic_error, so one handler for that type catches both.
AlteredStatusBase& MakeStatus(AlteredStatusType type, Pool& pool) {
    const StatusClass& entry = CLASS_BY_TYPE.at(NumberOf(type));
    // This test must come before the call, since calling through a null pointer is undefined.
    if (!entry.make) throw std::logic_error(Text::Fill("Status {0} has no class", type));
    return entry.make(pool);
}

}  // namespace BattleEngine
