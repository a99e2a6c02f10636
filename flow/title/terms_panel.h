// The terms, before the first sign-in.
#pragma once

#include <vector>

#include "ui/assistant_panel.h"

class Toggle;

ENUM(TermType, None, Use, Privacy, Noti, NightNoti, TransferData);

// Lists up to three terms, each with a box to tick and its page. It closes only when all are agreed to, and has then
// stored that.
class TermsPanel : public AssistantPanel {
public:
    COMPONENT(TermsPanel, AssistantPanel);

    // Boxes beyond `agreed` begin empty.
    void UpdateView(std::vector<TermType> terms, const std::vector<bool>& agreed = {});
    void OnClickBack() override;

private:
    void StoreAgreement() const;

    HANDLER(OnClick_btn_terms)(int entry);
    HANDLER(OnClick_btn_confirm)();

    std::vector<Ref<Node>> NODE(m_entries, "grp_terms_*");
    std::vector<Ref<Label>> NODE(m_titles, "grp_terms_*/lbl_terms");
    std::vector<Ref<Toggle>> NODE(m_boxes, "grp_terms_*/tgb_terms");

    std::vector<TermType> m_arr_terms;
};
