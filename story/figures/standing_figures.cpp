/*
 * Keeps one figure for each character id. Preload creates them, the other methods find, light or
 * hide them, and Release forgets them all and unloads their templates.
 */
#include "story/figures/standing_figures.h"

#include "core/assets/pool_mgr.h"
#include "ui/panels.h"

REGISTER_COMPONENT(StandingFigures);

namespace {

std::string TemplateOfFigure(int char_id) {
    return Text::Fill("wdgt_char_story_{0}", char_id);
}

}  // namespace

void StandingFigures::Preload(int char_id) {
    // Does nothing for a figure that exists; an entry left empty is tried again.
    if (!Find(char_id)) m_d_char_wdgt[char_id] = CreateWidget<CharStoryWdgt>(TemplateOfFigure(char_id), &GetNode());
}

Ref<CharStoryWdgt> StandingFigures::Find(int char_id) const {
    const auto found = m_d_char_wdgt.find(char_id);
    return found == m_d_char_wdgt.end() ? nullptr : found->second;
}

void StandingFigures::SetSpeakerActive(int char_id, Story::Emotion emotion) const {
    for (const auto& [id, figure] : m_d_char_wdgt) {
        // Hidden figures are passed over. If the speaker isn't among those shown, all of them
        // listen.
        if (figure && figure->IsShown()) id == char_id ? figure->Speak(emotion) : figure->Listen();
    }
}

void StandingFigures::HideAt(float x) const {
    for (const auto& [id, figure] : m_d_char_wdgt) {
        // Compares exactly, so x must be the same value at which the figure was placed.
        if (figure && figure->GetNode().LocalPosition().x == x) SetShown(figure, false);
    }
}

void StandingFigures::HideAll() const {
    for (const auto& [id, figure] : m_d_char_wdgt) SetShown(figure, false);
}

void StandingFigures::Release() {
    // The map is emptied before the first unload, so Find no longer hands out these figures.
    for (const auto& [id, figure] : std::exchange(m_d_char_wdgt, {}))
        Kiln::PoolMgr::inst()->UnLoadSingleAsset(TemplateOfFigure(id));
}
