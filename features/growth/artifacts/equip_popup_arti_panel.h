// Fusing pieces into an artifact, and taking them out.
#pragma once

#include <vector>

#include "features/growth/artifacts/artifact_rules.h"
#include "ui/assistant_panel.h"

class ArmorStats;
class PieceDetails;
class PieceSlot;
class SkillBlock;
class Toggle;
class UICustomWrap;

// Shows the piece in a slot beside one picked from a list.
class EquipPopupArtiPanel : public AssistantPanel {
public:
    COMPONENT(EquipPopupArtiPanel, AssistantPanel);

    void UpdateView(CharRef character, GameData::ArtifactType type);
    void OnUncovered() override;

private:
    void Init() override;
    void OnEnableProcess() override;

    int PieceIn(int slot) const { return m_character->GetArtifactByType(m_type).m_l_slots.at(slot); }
    size_t ListedCount() const;
    void Refill();
    void ChooseSlot(int slot);
    void DrawSlots();
    void DrawAbility();
    void DrawList(bool to_first_row = true);
    void DrawPicked();
    Routine Mount(CharRef wearer, int slot, int piece);

    HANDLER(OnClick_btn_awaken_)(int place) { ChooseSlot(m_slot_order.at(place)); }
    HANDLER(OnToggle_tgb_matching_arti)(bool) { DrawList(); }
    CO_HANDLER(OnClick_btn_take_off)();
    CO_HANDLER(OnClick_btn_mount)();
    HANDLER(OnClick_btn_confirm)() { OnClickBack(); }

    std::vector<Ref<PieceSlot>> NODE(m_slots, "btn_awaken_*/grp_piece");
    std::vector<Ref<Node>> NODE(m_slot_marks, "btn_awaken_*/spr_on");
    Ref<SkillBlock> NODE(m_skill, "grp_wpn_ability");
    Ref<ArmorStats> NODE(m_stats, "grp_arm_ability");
    Ref<PieceDetails> NODE(m_worn_side, "grp_ing");
    Ref<PieceDetails> NODE(m_picked_side, "grp_picked");
    Ref<Label> NODE(m_mount_caption, "btn_mount/grp_words/lbl_text");
    Ref<Toggle> NODE(m_only_matching, "tgb_matching_arti");
    Ref<UICustomWrap> NODE(m_list, "scv_list/grid");
    Ref<Label> NODE(m_empty_text, "grp_no_pieces/lbl_text");

    CharRef m_character;
    GameData::ArtifactType m_type = GameData::ArtifactType::Weapon;
    // The slot that each place on the screen shows. It stays as it was at the opening.
    std::vector<int> m_slot_order;
    int m_slot = 0;
    std::vector<Piece> m_pieces;
    int m_picked = 0;
};
