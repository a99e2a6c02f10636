// What a summon's stage shows of its prizes.
#pragma once

#include <functional>
#include <vector>

#include "features/summons/prize.h"
#include "ui/assistant_widget.h"

class ClipPlayer;
class KUEffect;
class NodeTween;
class TextureWidget;
class ThumbBasicWdgt;

// One thumbnail of a result, with its marks. An artifact's shows its tooltip while it is held.
class SummonResultSlot : public AssistantWidget {
public:
    COMPONENT(SummonResultSlot, AssistantWidget);

    // It must be shown, for its light.
    void UpdateView(const Prize& prize, std::function<void()> on_tap);

private:
    Ref<ThumbBasicWdgt> NODE(m_thumb, "grp_thumb");
    Ref<Sprite> NODE(m_rarity, "spr_rarity");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Node> NODE(m_new, "spr_new");
    Ref<KUEffect> NODE(m_sr_light, "efp_thumb_light_y");
    Ref<KUEffect> NODE(m_ssr_light, "efp_thumb_light_r");
};

// Shows one prize large, with its name and rarity at the top left, or up to ten as thumbnails.
class SummonResultView : public AssistantWidget {
public:
    COMPONENT(SummonResultView, AssistantWidget);

    void Hide();
    // Lets one prize make its entrance. The glow of a rare one follows when its name has come.
    void Present(const Prize& prize);
    // The result of one prize, which can be tapped. Unless it has just been presented it is there at once.
    void ShowSingle(const Prize& prize, bool is_presented);
    void ShowSet(const std::vector<Prize>& prizes);
    // What draws the figure of a single prize.
    const TextureWidget& Picture() const { return *m_figure; }

    // A character of a result was tapped.
    std::function<void(int char_id)> on_tap;

private:
    void ShowPrize(const Prize& prize);
    std::vector<Ref<NodeTween>> Entrances() const;
    Routine CoGlow(GameData::Rarity rarity);
    void Glow(GameData::Rarity rarity);

    HANDLER(OnClick_btn_center_char)() { on_tap(m_char_id); }

    Ref<Node> NODE(m_single, "grp_result_char_pack");
    Ref<TextureWidget> NODE(m_figure, "spr_3d_char");
    Ref<Node> NODE(m_figure_button, "btn_center_char");
    Ref<Sprite> OPTIONAL_NODE(m_artifact, "spr_arti");

    Ref<ClipPlayer> NODE(m_info, "grp_result_char_info");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<Label> OPTIONAL_NODE(m_description, "lbl_char_sub");
    Ref<Sprite> NODE(m_rarity, "grp_result_char_info/spr_rarity");
    Ref<Sprite> NODE(m_class, "grp_result_char_info/spr_class");
    Ref<KUEffect> NODE(m_sr_glow, "efp_glow_sr");
    Ref<KUEffect> NODE(m_ssr_glow, "efp_glow_ssr");

    Ref<Node> NODE(m_set, "grp_result_thumb_pack");
    Ref<NodeTween> NODE(m_set_ground, "spr_pane");
    std::vector<Ref<SummonResultSlot>> NODE(m_slots, "grp_char_*");

    int m_char_id = 0;
    RoutineHandle m_co_rarity;
};
