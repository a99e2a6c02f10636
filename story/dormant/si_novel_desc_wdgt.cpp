/*
 * Shows one passage in the spoken or the narrated form and fills only the label of the form shown.
 */
#include "story/dormant/si_novel_desc_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiNovelDescWdgt);

void SiNovelDescWdgt::UpdateView(int speaker_id, std::string_view atlas_name, int locale_key) const {
    const bool is_narrated = speaker_id == -1;
    ShowOnly(m_forms, is_narrated ? 1 : 0);
    // Only the spoken form has a face: speaker 7 takes the sprite "novel_thumb_7".
    if (!is_narrated) SetAtlasToSprite(*m_face, atlas_name, Text::Fill("novel_thumb_{0}", speaker_id));
    SetText(is_narrated ? m_narrated : m_spoken,
            TextKey{LocaleSheet::STORY_INFO, locale_key}(Player().profile().nickname));
}
