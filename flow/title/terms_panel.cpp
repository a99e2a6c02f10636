/*
 * Lists the terms to be agreed to and lets the player pass only when each listed one is ticked.
 * UpdateView decides which terms are listed, and the confirm button checks just as many boxes.
 * Once all are ticked, the consent is stored, the panel closes and two analytics events are sent.
 */
#include "flow/title/terms_panel.h"

#include <algorithm>

#include "flow/account/platform_mgr.h"
#include "flow/door.h"
#include "ui/dialogs/common_web_panel.h"
#include "ui/screen.h"

REGISTER_COMPONENT(TermsPanel);

namespace {

constexpr ImportedText AGREE_TO_TERMS_OF_USE{21};
constexpr ImportedText AGREE_TO_PRIVACY_POLICY{22};
constexpr ImportedText NIGHT_MESSAGES{23};
constexpr ImportedText TERMS_OF_USE{26};
constexpr ImportedText AGREE_TO_ALL{27};
constexpr ImportedText PRIVACY_POLICY{28};
constexpr ImportedText MESSAGES{92};

std::string GetTermsLocale(TermType term) {
    switch (term) {
        case TermType::Use: return AGREE_TO_TERMS_OF_USE;
        case TermType::Privacy: return AGREE_TO_PRIVACY_POLICY;
        case TermType::Noti: return MESSAGES;
        case TermType::NightNoti: return NIGHT_MESSAGES;
        // None and TransferData have no text here, so their row would get an empty title.
        default: return {};
    }
}

}  // namespace

void TermsPanel::UpdateView(std::vector<TermType> terms, const std::vector<bool>& agreed) {
    // Terms beyond the panel's rows are dropped: with three rows a fourth term is not listed. This
    // keeps the indexes into the titles and boxes below in range.
    terms.resize(std::min(terms.size(), m_entries.size()));
    m_arr_terms = std::move(terms);
    ShowFirst(m_entries, static_cast<int>(m_arr_terms.size()));
    for (size_t i = 0; i < m_arr_terms.size(); ++i) {
        SetText(m_titles[i], GetTermsLocale(m_arr_terms[i]));
        m_boxes[i]->Set(i < agreed.size() && agreed[i]);
    }
}

void TermsPanel::OnClickBack() {
    Dialog::AskToQuit();
}

// Every entry is necessary, so messages are agreed to wherever they were offered, and nobody has opted out.
void TermsPanel::StoreAgreement() const {
    PlatformMgr::acceptTerms.Set(true);
    LocalData().m_b_not_push_remote = LocalData().m_b_not_push_remote_night = false;
}

void TermsPanel::OnClick_btn_terms(int entry) {
    // The row decides which page opens, not the TermType in it, so the terms of use have to be
    // listed first.
    const bool is_policy = entry == 0;
    ShowPopUp<CommonWebPanel>(Flow::WebPageUrl(is_policy ? "policy" : "privacy"),
                              is_policy ? TERMS_OF_USE() : PRIVACY_POLICY());
}

void TermsPanel::OnClick_btn_confirm() {
    // Boxes past the listed terms are left out, since the player could not tick them. An empty
    // list passes.
    if (!std::all_of(m_boxes.begin(), m_boxes.begin() + m_arr_terms.size(), [](Toggle* box) { return box->IsOn(); })) {
        Dialog::Warn(DEFAULT_TITLE, AGREE_TO_ALL);
        return;
    }
    // Stored before closing, so whoever waits for the panel to close finds the consent in place.
    StoreAgreement();
    Close(1);
    GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_FIRST_INSTALL, true);
    GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_AGREEMENT_TERMS, true);
}
