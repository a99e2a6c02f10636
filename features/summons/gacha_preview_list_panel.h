// Who may come of a preview summon.
#pragma once

#include <span>

#include "data/tables/summon_tables.h"
#include "ui/assistant_panel.h"

class ThumbBasicWdgt;
class UICustomWrap;

// A row of faces. A tap on one opens that character as it is when fully grown.
class SiGachaPreviewListWdgt : public UiBase {
public:
    COMPONENT(SiGachaPreviewListWdgt, UiBase);

    static constexpr size_t THUMB_NUMBER = 6;

    // Shows the first of these characters, as many as it has places.
    void UpdateView(std::span<const int> char_ids);

private:
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_thumb_*");
};

// The characters of a type of preview in a grid, the highest number first.
class GachaPreviewListPanel : public AssistantPanel {
public:
    COMPONENT(GachaPreviewListPanel, AssistantPanel);

    void UpdateView(GameData::GachaPreviewType type);

private:
    void Init() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap, "scv_list/grid");

    std::vector<int> m_char_ids;
};
