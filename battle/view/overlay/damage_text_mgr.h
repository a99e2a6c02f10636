// The numbers and marks that float over the figures of a battle.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "battle/view/overlay/damage_text_wdgt.h"
#include "core/single_ton.h"

class Panel;

// Keeps a pool of texts on a drawing panel of its own. A new hit pushes the earlier ones of its target upward; ticks
// and marks wait for their turn instead. Each target is a figure's node.
class DamageTextMgr : public Kiln::SingleTon<DamageTextMgr> {
public:
    COMPONENT(DamageTextMgr, SingleTon);
    using DmgTextType = DamageTextWdgt::DmgTextType;

    static constexpr int MAX_PRESPAWN_COUNT = 7;

    // Before each battle, and when it closes.
    void PreSpawnDamageText();
    void Close();
    void SetVisible(bool visible) const;
    // Puts the texts over the battle screen, if there is one.
    void ChangeDepth() const;

    // A hit or a heal, a tick of either, and combo points.
    void ShowBattleDamageText(const BattleEngine::MDamageDesc& damage, Node* target);
    void ShowDotDamageText(const BattleEngine::MDamageDesc& damage, Node* target);
    void ShowExtraMotionText(const BattleEngine::MExtraDesc& extra, Node* target);
    // The mark of a status; with NONE, that of a category which was removed.
    void ShowAlteredStatusText(BattleEngine::AlteredStatusType type, Node* target,
                               BattleEngine::AlteredStatusCategory category = {});
    // Both show a few words, which move as a mark does. No battle has any.
    void ShowStringText(std::string_view text, Node* target);
    void ShowSkillReinforceText(std::string_view text, Node* target) { ShowStringText(text, target); }

private:
    struct Floating {
        Ref<DamageTextWdgt> text;
        Ref<Node> target;
        DmgTextType kind;
    };

    Ref<Panel> OwnPanel() const;
    DamageTextWdgt& AddToPool();
    DamageTextWdgt& Take(DmgTextType kind, Node* target);
    void Launch(DamageTextWdgt& text, DmgTextType kind, Node* target);
    Routine Float(Ref<DamageTextWdgt> text, DmgTextType kind, int earlier);
    void Finish(Ref<DamageTextWdgt> text);

    std::vector<Ref<DamageTextWdgt>> m_l_dmg_text_widget;
    // Those under way, the oldest first.
    std::vector<Floating> m_floating;
    // By kind, how many this battle has shown. Later ones are drawn over earlier ones.
    std::array<int, 4> m_shown_counts{};
};
