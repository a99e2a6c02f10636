// The order in which a side will use its active skills in automatic play.
#pragma once

#include <span>
#include <vector>

#include "battle/engine/be_world.h"
#include "battle/view/fight/skill_thumb.h"
#include "platform/tween/tween.h"

// A row of thumbnails, the next skill first and larger. One that has been used travels to the back. The nodes are
// numbered from the back, so that the first place is drawn last.
class SkillQueue : public AssistantWidget {
public:
    COMPONENT(SkillQueue, AssistantWidget);

    // What decides where a used skill ends.
    struct Waiting {
        bool is_dead = false;
        bool is_cooling = false;
        int order = 0;
    };
    // The place to which the first of a queue goes, when it has this place in the attack order.
    static int PlaceAfterUse(std::span<const Waiting> queue, int order);

    // For a new battle: all thumbnails, at their first places.
    void Reset();
    // Draws all places anew, or how the first one stands.
    void Rebuild();
    void UpdateFirst() { Draw(0, Extent::STATE); }
    // Moves the first thumbnail back, after the skill of that owner has played.
    void AfterActiveAutoThumbMotion(int inst_id);
    void StopMotion() const { m_motion.Kill(); }

private:
    enum class Extent { STATE, ALL };

    void Init() override;
    const BattleEngine::ActiveSkillList& Skills() const;
    void Draw(int place, Extent extent);
    void MoveFirstTo(int place);
    void Settle() const;

    HANDLER(OnHoldPress_hdb_skill)(int number);

    BE_CHAR_SIDE FIELD(m_side);
    float FIELD_DEFAULT(m_f_non_candidate_scale, 0.6f);
    float FIELD_DEFAULT(m_f_after_active_first_move_y, 90);
    // Of each of the motion's three parts.
    float FIELD_DEFAULT(m_f_after_active_duration, 0.5f);

    std::vector<Ref<SkillThumb>> NODE(m_thumbs, "grp_thumb_*");

    // By place.
    std::vector<Ref<SkillThumb>> m_queue;
    std::vector<Vec3> m_places;
    Sequence m_motion;
};
