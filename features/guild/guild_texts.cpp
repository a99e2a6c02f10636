/*
 * Turns ranks and joining terms into texts, and pairs two server refusals with the dialogs that
 * explain them. The caller supplies what OK does, so one notice serves screens that must leave in
 * different ways.
 */
#include "features/guild/guild_texts.h"

#include "base/log.h"
#include "protocol/result_codes.h"

namespace {

constexpr UiText LACKS_AUTHORITY{2949};
constexpr UiText GUILD_IS_GONE{2968};

constexpr std::pair<JoinCondition, UiText> CONDITION_NAMES[] = {
    {JoinCondition::CLOSED, UiText{2906}},      {JoinCondition::FREE, UiText{2847}},
    {JoinCondition::IMMEDIATELY, UiText{2846}}, {JoinCondition::LEVEL_40, UiText{2848}},
    {JoinCondition::LEVEL_60, UiText{2849}},
};

}  // namespace

UiText GetLocaleByPosition(GuildPosition position) {
    return UiText{GetPositionLocaleId(AuthorityOf(position))};
}

UiText GetConditionLocale(JoinCondition condition) {
    for (const auto& [known, name] : CONDITION_NAMES) {
        if (known == condition) return name;
    }
    // Terms missing from the table are logged and get text id 0, so the screen goes on drawing.
    Log::Error("Condition : {0}에 매칭되는 로케일 id가 없습니다.", condition);
    return UiText{0};
}

RefusalNotice GuildIsGone(std::function<void()> on_ok) {
    return DialogFor(ResultCode::GUILD_NOT_FOUND, NOTICE_TITLE, GUILD_IS_GONE, std::move(on_ok));
}

RefusalNotice LacksAuthority(std::function<void()> on_ok) {
    return DialogFor(ResultCode::GUILD_AUTH_FAILED, POSITION_TITLE, LACKS_AUTHORITY, std::move(on_ok));
}
