/*
 * Draws a guide entry as chosen or not, with white or orange for the chosen name depending on the
 * widget's kind.
 */
#include "features/events/si_guide_wdgt.h"

#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiGuideWdgt);
REGISTER_COMPONENT(SiGuideMinorWdgt);

void SiGuideWdgt::UpdateView(TextKey name, bool is_chosen, TapAction<> on_chosen) {
    // The chosen entry drops the action it was given and holds an empty one.
    m_on_chosen = is_chosen ? TapAction<>() : std::move(on_chosen);
    SetText(m_name, name);
    m_name->SetColor(is_chosen ? ChosenColor() : ColorPreset::gray);
    SetShown(m_mark, is_chosen);
}

Color SiGuideWdgt::ChosenColor() const {
    return ColorPreset::font_white;
}

Color SiGuideMinorWdgt::ChosenColor() const {
    return ColorPreset::font_orange;
}
