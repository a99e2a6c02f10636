/*
 * Shows a side's active skills in the order of the engine's list, place 0 being the next to be
 * used. m_queue holds the thumbnails by place and m_places the fixed positions, and a place is
 * drawn from the skill with the same index. When a skill has played, its thumbnail travels back
 * and m_queue is rotated to match. Reset has to come before Rebuild in a new battle, since Rebuild
 * can only shorten the queue.
 */
#include "battle/view/fight/skill_queue.h"

#include <algorithm>

#include "base/log.h"
#include "battle/view/battle_mgr.h"
#include "platform/tween/tweens.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SkillQueue);

// The walk stops before the first dead entry after the front. If places 1 and 2 live and 3 is
// dead, last is 2; if the skill at 2 is cooling with order 5 and the used one has order 3, the
// answer is 1. A queue of one, or an empty one, gives 0.
int SkillQueue::PlaceAfterUse(std::span<const Waiting> queue, int order) {
    int last = 0;
    while (last + 1 < std::ssize(queue) && !queue[last + 1].is_dead) ++last;
    return last > 0 && queue[last].is_cooling && queue[last].order > order ? last - 1 : last;
}

void SkillQueue::Reset() {
    // Killing a motion settles the queue as it was, so this comes before the queue is refilled.
    StopMotion();
    // With five thumbnails, number 4 takes place 0 and number 0 the last place.
    m_queue.assign(m_thumbs.rbegin(), m_thumbs.rend());
    Settle();
}

void SkillQueue::Rebuild() {
    const int count = static_cast<int>(std::min(Skills().size(), m_queue.size()));
    ShowFirst(m_queue, count);
    // Thumbnails beyond the skills leave the queue here, and only Reset brings them back.
    m_queue.resize(count);
    for (int place = 0; place < count; ++place) Draw(place, Extent::ALL);
}

void SkillQueue::AfterActiveAutoThumbMotion(int inst_id) {
    const BeASkillBase* used = nullptr;
    std::vector<Waiting> queue;
    for (const BeASkillBase* skill : Skills()) {
        if (skill->m_n_inst_id == inst_id && !used) used = skill;
        queue.push_back({skill->m_src->isCompletelyDead(), skill->inCoolTime, skill->m_n_skill_order});
    }
    if (!used) return Log::Error("Can't Find Active Skill, SIDE : {0}, INST_ID : {1}", m_side, inst_id);
    // Cut to the thumbnails at hand, so that the place found always has one. Place 0 means that
    // nothing moves.
    queue.resize(std::min(queue.size(), m_queue.size()));
    if (const int place = PlaceAfterUse(queue, used->m_n_skill_order); place > 0) MoveFirstTo(place);
}

void SkillQueue::Init() {
    m_queue.assign(m_thumbs.rbegin(), m_thumbs.rend());
    for (const SkillThumb* thumb : m_queue) m_places.push_back(thumb->GetNode().LocalPosition());
}

const BattleEngine::ActiveSkillList& SkillQueue::Skills() const {
    return Caster().m_world.Actives(m_side);
}

// Mana plays no part: the first place shows as ready whenever its skill is free.
void SkillQueue::Draw(int place, Extent extent) {
    // Lets UpdateFirst be called on a queue without skills.
    if (place >= std::ssize(Skills()) || place >= std::ssize(m_queue)) return;
    const BeASkillBase& skill = *Skills()[place];
    const bool lives = !skill.m_src->isCompletelyDead();
    // A full redraw keeps the reserved and playing marks to the first place, while a redraw of the
    // state alone allows them anywhere, as for the thumbnail that has just arrived at the back.
    const bool has_effects = place == 0 || extent == Extent::STATE;
    const SkillThumb& thumb = *m_queue[place];
    thumb.ShowState({
        .is_cooling = lives && skill.inCoolTime,
        .is_ready = place == 0 && lives && !skill.m_b_is_reserved && !skill.m_b_is_motion_playing,
        .is_reserved = has_effects && lives && skill.m_b_is_reserved,
        .is_playing = has_effects && skill.m_b_is_motion_playing,
    });
    if (extent == Extent::ALL) {
        thumb.ShowDeath(!lives);
        thumb.ShowOwner(RecordOf(*skill.m_src), skill.orgNeedMana);
    }
    SkillThumb::KeepInStep(m_queue);
}

void SkillQueue::MoveFirstTo(int place) {
    m_motion.Kill(true);
    Node* first = &m_queue.front()->GetNode();
    const float seconds = m_f_after_active_duration;
    m_motion = Sequence::Create();
    m_motion.Append(Tweens::MoveLocal(first, Axis::Y, m_places.front().y + m_f_after_active_first_move_y, seconds));
    m_motion.Append(Tweens::MoveLocal(first, Axis::X, m_places[place].x, seconds));
    // These move up by one place while the first passes above them: for place 2, thumbnails 1 and
    // 2 go to places 0 and 1.
    for (int i = 0; i < place; ++i) m_motion.Join(Tweens::MoveLocal(&m_queue[i + 1]->GetNode(), m_places[i], seconds));
    m_motion.Append(Tweens::MoveLocal(first, m_places[place], seconds));
    m_motion.Join(Tweens::Scale(first, m_f_non_candidate_scale, seconds));
    m_motion.Join(Tweens::Scale(&m_queue[1]->GetNode(), 1, seconds));
    // Both handlers run after the rotation below, so they see the new order: Settle puts each
    // thumbnail at its new place even if the motion is cut short.
    m_motion.OnKilled(this, &SkillQueue::Settle).OnCompleted(this, [this, place] {
        Draw(0, Extent::STATE);
        Draw(place, Extent::STATE);
    });
    // The tweens above index the old order, so the rotation comes last. For place 2, A B C D
    // becomes B C A D.
    std::rotate(m_queue.begin(), m_queue.begin() + 1, m_queue.begin() + place + 1);
}

void SkillQueue::Settle() const {
    for (size_t place = 0; place < m_queue.size(); ++place) {
        m_queue[place]->GetNode().SetLocalPosition(m_places[place]);
        m_queue[place]->GetNode().SetLocalScale(Vec3::All(place == 0 ? 1 : m_f_non_candidate_scale));
    }
}

void SkillQueue::OnHoldPress_hdb_skill(int number) {
    // The handler gets the number of the node, which says nothing of its place once the queue has
    // moved. A thumbnail that Rebuild dropped is not found and shows no tooltip.
    const size_t place = std::ranges::find(m_queue, m_thumbs[number]) - m_queue.begin();
    if (!m_motion && place < m_queue.size() && place < Skills().size()) m_queue[place]->ShowTooltip(*Skills()[place]);
}
