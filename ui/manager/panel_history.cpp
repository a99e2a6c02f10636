// The history: pushing, popping and showing.
#include <algorithm>

#include "platform/draw/render_texture.h"
#include "ui/assistant_panel.h"
#include "ui/atlases.h"
#include "ui/base/layering.h"
#include "ui/manager/panel_ruler.h"
#include "ui/panel_type.h"

namespace Kiln {
namespace {

PanelRuler::Entry MakeEntry(GAME_PANEL_TYPE kind) {
    const auto entry = std::make_shared<PanelStackParam>();
    entry->panel_type = kind;
    return entry;
}

// Last of all, so that whoever waits finds the history in order.
void End(PanelStackParam& entry) {
    entry.DropBlur();
    entry.closed.Finish(entry.outcome);
}

}  // namespace

void PanelStackParam::DropBlur() {
    if (modal_blur_texture) RenderTexture::GiveBack(std::exchange(modal_blur_texture, nullptr));
}

PanelRuler::Entry PanelRuler::PushPanel(GAME_PANEL_TYPE kind, Showing showing,
                                        std::shared_ptr<const DialogParam> dialog) {
    const Entry entry = MakeEntry(kind);
    entry->showing = showing;
    entry->dialog = std::move(dialog);
    const Entry below = Peek();
    if (below) {
        // A dialog may have been lifted above all, which doesn't count for what comes over it.
        const AssistantPanel* panel = below->dialog ? nullptr : GetPanel(below->panel_type).Get();
        below->b_set_active = showing.hides_previous;
        entry->n_prev_max_depth =
            std::max(panel ? panel->GetMaxDepth() : 0, below->n_prev_max_depth + Layering::PANEL_STEP);
    }
    // Between two entries of one kind their panel is hidden and shown again, so that it starts afresh for each.
    bool is_shared = false;
    for (const Entry& other : m_history) {
        if (other->panel_type == kind) other->b_set_active = is_shared = true;
    }
    m_history.push_back(entry);

    if (is_shared) SetShown(GetPanel(kind), false);
    if (below && showing.hides_previous) PutAway(below->panel_type, kind);
    if (entry == Peek()) {
        ShowLastPanel();
    } else {
        m_on_after_show_panel(nullptr, nullptr, false);
    }
    return entry;
}

bool PanelRuler::PopPanel(Entry entry) {
    const size_t index = std::ranges::find(m_history, entry) - m_history.begin();
    if (index < m_history.size() && m_history.size() < 2) return false;
    if (index + 1 == m_history.size()) {
        m_history.pop_back();
        PutAway(entry->panel_type, Peek()->panel_type);
        ShowLastPanel();
    } else {
        if (index < m_history.size()) TakeFromMiddle(index);
        m_on_after_show_panel(nullptr, nullptr, false);
    }
    End(*entry);
    return true;
}

void PanelRuler::GotoPanel(GAME_PANEL_TYPE kind) {
    StartAnew(MakeEntry(kind), nullptr, true);
}

void PanelRuler::GotoPanelOnlyHistory(GAME_PANEL_TYPE kind, const AssistantPanel* stays_shown) {
    if (const Ref<AssistantPanel> panel = GetPanel(kind)) panel->SetDepthRecursive(0);
    StartAnew(MakeEntry(kind), stays_shown, false);
}

void PanelRuler::HideAllPanels(const AssistantPanel* kept) {
    for (const auto& [kind, panel] : std::map(m_d_panels)) {
        if (panel && panel.Get() != kept && !panel->m_b_dont_use_in_hideallpanels) SetShown(panel, false);
    }
}

PanelRuler::Entry PanelRuler::Peek(size_t down) const {
    return down < m_history.size() ? m_history[m_history.size() - 1 - down] : nullptr;
}

// For a panel that is loaded, all of it happens inside this call.
void PanelRuler::ShowLastPanel() {
    const Entry entry = Peek();
    // The tools have no lobby, and begin their history with an entry of no kind.
    if (entry->panel_type == GAME_PANEL_TYPE::None) return ShowPanel(entry, nullptr);
    RegistPanelAsync(entry->panel_type).Then(this, [this, entry](Ref<AssistantPanel> panel) {
        ShowPanel(entry, panel);
    });
}

void PanelRuler::ShowPanel(const Entry& entry, AssistantPanel* panel) {
    if (!panel) {
        if (PopPanel(entry)) return;
        m_history.clear();
        m_on_after_show_panel(nullptr, nullptr, false);
        return End(*entry);
    }
    // While it was loaded, its entry may have been taken out or covered.
    const bool is_on_top = entry == Peek();
    if (!is_on_top && (entry->b_set_active || !std::ranges::count(m_history, entry))) {
        return m_on_after_show_panel(nullptr, nullptr, false);
    }

    Guarded([&] { panel->SetDepthRecursive(entry->n_prev_max_depth); });
    const bool activates = entry->b_set_active || !is_on_top;
    const bool was_active = activates && panel->IsShown();
    if (activates) SetShown(panel, true);
    // Its enable handling may have pushed or popped, and that show has then had the last word.
    m_on_after_show_panel(entry.get(), entry == Peek() ? panel : nullptr, was_active);
}

void PanelRuler::PutAway(GAME_PANEL_TYPE kind, GAME_PANEL_TYPE next) const {
    const Ref<AssistantPanel> panel = GetPanel(kind);
    SetShown(panel, false);
    if (panel && kind != next) Guarded([&] { panel->UnloadAssets(GetPanel(next)); });
}

// The entry above takes its place, and so decides whether the one below is seen.
void PanelRuler::TakeFromMiddle(size_t index) {
    const Entry gone = m_history[index], above = m_history[index + 1];
    const Entry below = index > 0 ? m_history[index - 1] : nullptr;
    m_history.erase(m_history.begin() + index);
    const auto is_used_above = [&](const Entry& entry) {
        const auto shares = [&](const Entry& other) { return other->panel_type == entry->panel_type; };
        return std::any_of(m_history.begin() + index, m_history.end(), shares);
    };
    if (!is_used_above(gone)) PutAway(gone->panel_type, above->panel_type);
    if (!below || is_used_above(below)) return;
    below->b_set_active = above->showing.hides_previous;
    SetShown(GetPanel(below->panel_type), !below->b_set_active);
}

void PanelRuler::StartAnew(const Entry& first, const AssistantPanel* kept, bool shows) {
    const std::vector<Entry> old = std::exchange(m_history, {first});
    HideAllPanels(kept);
    for (const Entry& entry : old) {
        AssistantPanel* panel = entry->panel_type == first->panel_type ? nullptr : GetPanel(entry->panel_type).Get();
        if (panel) panel->UnloadAssets(GetPanel(first->panel_type));
    }
    if (shows) ShowLastPanel();
    for (auto entry = old.rbegin(); entry != old.rend(); ++entry) End(**entry);
}

}  // namespace Kiln
