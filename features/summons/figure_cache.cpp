/*
 * Holds the loaded figures in one list in the order of their use, and shows the one whose id is
 * m_shown_id. A request notes that id before it loads, so a figure that arrives late is shown only
 * if it is still the wanted one. Each load also remembers m_clears, and what arrives after a Clear
 * is not kept. Load gets its figures from MCharMgr, while ShowHost has UCharMgr bring the host as
 * the viewer's current figure.
 */
#include "features/summons/figure_cache.h"

#include <algorithm>

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/u_char_mgr.h"
#include "data/local_game_data.h"
#include "features/growth/door.h"
#include "platform/routine/finished_job.h"
#include "state/present.h"
#include "ui/loading.h"
#include "ui/nodes.h"
#include "ui/panels.h"

REGISTER_COMPONENT(FigureCache);

using GameData::ContentsType;

namespace {

constexpr char SECRETARY[] = "cha_secretary";
constexpr Vec3 SECRETARY_SCALE(1, 1.1f, 1.1f);
constexpr Vec3 FIGURE_ANGLES(0, 90, 0);

// It decides what she says.
ContentsType HostedContent(int preview_id) {
    switch (preview_id) {
        case 1: return ContentsType::GACHA_PREVIEW_1_3;
        case 2: return ContentsType::GACHA_PREVIEW_1_10;
        default: return ContentsType::GACHA_SELECT;
    }
}

Job<> BehindLoadingScreen(const Job<>& work) {
    // Work that is already done goes back as it is, without a loading screen.
    return work.IsDone() ? work : ShowLoadingUntil(work);
}

}  // namespace

Job<> FigureCache::Show(int id, Keep keep) {
    ShowOnly(id);
    // A held figure has been shown by ShowOnly already; Reuse only tells whether it is there and
    // moves it to the end of the list.
    return id == 0 || Reuse(id) ? FinishedJob() : BehindLoadingScreen(Load(id, keep));
}

Job<> FigureCache::ShowHost(int preview_id) {
    if (ShowOnly(SECRETARY_ID)) return FinishedJob();
    const Job<> arrived = UCharMgr::inst()->UpdateNPC(SECRETARY, HostedContent(preview_id));
    arrived.Then(this, [this, clears = m_clears] {
        UCharMgr& viewer = *UCharMgr::inst();
        // An entry may have been made by an earlier request while this one was under way. Without
        // this check the host would be listed twice.
        if (clears != m_clears || !viewer.currentMChar || Find(SECRETARY_ID)) return;
        m_entries.push_back({SECRETARY_ID, viewer.currentMChar, true});
        // The id that is wanted now is shown, not hers, so she stays hidden if another figure was
        // asked for meanwhile. The flag is set only when she is seen, since the exchange isn't
        // reached otherwise.
        const bool is_seen = ShowOnly(m_shown_id) == viewer.currentMChar;
        if (is_seen && !std::exchange(m_has_greeted, true)) viewer.CharAppearMotion();
    });
    return arrived;
}

Job<> FigureCache::Preload(std::vector<int> ids) {
    // Noted before the first load, because each load calls MakeRoom, which spares the ids in this
    // list.
    m_coming = ids;
    const Job<> loaded;
    StartFlow(CoPreload(this, std::move(ids), loaded));
    return BehindLoadingScreen(loaded);
}

Ref<MChar> FigureCache::ShowOnly(int id) {
    UCharMgr& viewer = *UCharMgr::inst();
    m_shown_id = id;
    if (id != 0) viewer.Init();
    // A visible figure in the viewer that isn't the host held here belongs to another screen. It
    // is hidden and remembered for StepAside.
    if (const Ref<MChar> other = viewer.currentMChar; other && other->GetNode().IsActiveSelf()) {
        if (other != Find(SECRETARY_ID)) SetShown(m_displaced = other, false);
    }
    for (const Entry& entry : m_entries) SetShown(entry.figure, entry.id == id);
    return Find(id);
}

Ref<MChar> FigureCache::Find(int id) const {
    const auto found =
        std::ranges::find_if(m_entries, [&](const Entry& entry) { return entry.id == id && entry.figure; });
    // An entry whose figure is null counts as missing.
    return found == m_entries.end() ? nullptr : found->figure;
}

void FigureCache::ShowCharInfo(int id) {
    Growth::ShowSummoned(id, ShowOnly(id));
}

void FigureCache::StepAside() {
    m_shown_id = 0;
    for (const Entry& entry : m_entries) SetShown(entry.figure, false);
    // The remembered figure is shown only if the viewer still holds it, and is forgotten either
    // way.
    const Ref<MChar> other = std::exchange(m_displaced, nullptr);
    if (other && other == UCharMgr::inst()->currentMChar) SetShown(other, true);
}

void FigureCache::Clear() {
    // Raised before anything else, so that loads under way find a different number when they
    // arrive.
    ++m_clears;
    m_has_greeted = false;
    m_coming.clear();
    const Ref<UCharMgr> viewer = UCharMgr::inst();
    if (!viewer) return;
    for (const Entry& entry : std::exchange(m_entries, {})) {
        if (!entry.figure) continue;
        // The viewer's current figure goes through Release, any other through GiveBack.
        entry.figure == viewer->currentMChar ? viewer->Release() : viewer->GiveBack(entry.figure);
    }
}

// Orders a figure and returns at once with a job. The callback drops the figure if the cache is
// gone, was cleared, or got the same id from another load first. It finishes the job on each path,
// also without a figure, so that whoever waits goes on.
Job<> FigureCache::Load(int id, Keep keep) {
    MakeRoom();
    const Job<> arrived;
    const auto enter = [self = Ref(this), clears = m_clears, id, keep, arrived](Ref<MChar> figure) {
        if (!self || self->m_clears != clears || self->Find(id)) {
            MCharMgr::inst()->DestroyCharacter(figure);
        } else if (figure) {
            self->m_entries.push_back({id, figure, keep == Keep::AS_MAIN});
            SetShown(figure, id == self->m_shown_id);
        }
        arrived.Finish();
    };
    const bool is_secretary = id == SECRETARY_ID;
    MCharMgr::inst()->CreateCharacterForNotBattleAsync(
        is_secretary ? SECRETARY : Tables().GetCharPrfName(id, 0), {}, Rotation::FromAngles(FIGURE_ANGLES),
        is_secretary ? SECRETARY_SCALE : Vec3::All(1), UCharMgr::inst()->charDummy(), true, enter);
    return arrived;
}

// A flow, since a director loads while it is still hidden.
Routine FigureCache::CoPreload(Ref<FigureCache> self, std::vector<int> ids, Job<> job) {
    const JobEnd end(job);
    const int clears = self->m_clears;
    for (const int id : ids) {
        // Checked before each figure, since the cache may be cleared or destroyed while the flow
        // waits for the last one.
        if (!self || self->m_clears != clears) break;
        if (!self->Reuse(id)) co_await self->Load(id, Keep::WHILE_ROOM);
    }
}

// Whether a figure is there. It then counts as the one that was used last.
bool FigureCache::Reuse(int id) {
    std::erase_if(m_entries, [](const Entry& entry) { return !entry.figure; });
    const auto found = std::ranges::find(m_entries, id, &Entry::id);
    if (found == m_entries.end()) return false;
    // Moves the found entry to the end and keeps the order of the rest: 1, 2, 3 with 1 found
    // becomes 2, 3, 1.
    std::rotate(found, found + 1, m_entries.end());
    return true;
}

void FigureCache::MakeRoom() {
    // With a limit of 20, nothing goes while 20 are held, so a 21st gets in. With 21 held, one
    // goes before the next is loaded. If all are main or coming, the list grows further.
    if (std::ssize(m_entries) <= limit) return;
    const auto oldest = std::ranges::find_if(m_entries, [this](const Entry& entry) {
        return !entry.is_main && std::ranges::count(m_coming, entry.id) == 0;
    });
    if (oldest == m_entries.end()) return;
    MCharMgr::inst()->DestroyCharacter(oldest->figure);
    m_entries.erase(oldest);
}
