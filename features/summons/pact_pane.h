// The characters who are earned, not drawn.
#pragma once

#include "features/summons/summon_pane.h"

class Button;
class PactTermSlot;
class UICustomWrap;
namespace GameData {
struct JoPactRow;
}

// Lists the pacts and shows the terms of the selected one. The player hands in each term, a deed or a gift, and then
// claims the character, who is revealed like a summoned one.
class PactPane : public SummonPane {
public:
    COMPONENT(PactPane, SummonPane);

    void OnEnter() override { m_selected_pact = 0; }
    void UpdateView() override;
    void Resume() override { UpdateView(); }
    void OnUncovered() override { UpdateProgress(); }
    std::optional<GameData::TutorialType> Manual() const override { return GameData::TutorialType::PACT; }

private:
    void Init() override;

    void Select(int pact_id);
    void UpdateLeftInfoForPact();
    void UpdateProgress();
    GameData::JoPactRow& Pact() const;

    Routine CoGive(int term_index);
    Routine CoComplete(int term_index, Request<> request);
    void GoToContentOf(GameData::ContentsType content);

    CO_HANDLER(OnClick_btn_contents)(int term_index);
    CO_HANDLER(OnClick_btn_pact)();
    HANDLER(OnClick_btn_pact_result)();
    HANDLER(OnClick_btn_char_info)();

    Ref<UICustomWrap> NODE(m_wrap_pact, "scv_pact_char_list/grid");
    std::vector<Ref<PactTermSlot>> NODE(m_terms, "grp_condition_*");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<Sprite> NODE(m_rarity, "spr_rarity");
    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<Button> NODE(m_claim, "btn_pact");

    // In the list's order.
    std::vector<int> m_pact_ids;
    int m_selected_pact = 0;
};
