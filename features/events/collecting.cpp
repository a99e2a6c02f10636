/*
 * Checks a refusal against three result codes in turn, and shows a single toast if one of them is
 * taken.
 */
#include "features/events/collecting.h"

#include "protocol/result_codes.h"
#include "ui/toast.h"

bool TakeStaleQuest(const Outcome& refusal) {
    const bool is_stale = refusal.Take(ResultCode::QUEST_ALREADY_COLLECTED) ||
                          refusal.Take(ResultCode::QUEST_NOT_SCHEDULED) || refusal.Take(ResultCode::QUEST_OLD_RECORD);
    if (is_stale) Toast(QUEST_IS_STALE);
    return is_stale;
}
