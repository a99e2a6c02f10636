// The party editor's list of the player's characters.
#pragma once

#include <memory>
#include <vector>

#include "features/common/sort_drop_down.h"
#include "platform/math/color.h"
#include "state/characters/char_info.h"

class NodeTween;
class PartyDraft;
class ProgressBar;
class ThumbBasicWdgt;
class UICustomWrap;

// One character of that list, with a mark when it is in a party and a cover when it can't enter.
class SiCharWdgt : public AssistantWidget {
public:
    COMPONENT(SiCharWdgt, AssistantWidget);

    void UpdateView(const PartyDraft& draft, CharRef character);
    // Starts its mark's pulse anew, so that all rows beat in step.
    void RePlaySelectTween() const;
    // What it shows, which can slide and fade without moving the row.
    Widget& Content() const { return *m_content; }

    HandlerList<const CharRef&> on_press;
    // The finger pulls it up out of the list.
    HandlerList<const CharRef&> on_pull;

private:
    void Init() override;
    void OnDragStart();

    Color FIELD(m_own_color);
    Color FIELD(m_enemy_color);

    Ref<Widget> NODE(m_content, "grp_row");
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_char");
    Ref<Node> NODE(m_health_group, "grp_hp");
    Ref<ProgressBar> NODE(m_health, "prg_current_hp");
    Ref<Node> NODE(m_fallen, "grp_death");
    Ref<Node> NODE(m_barred, "grp_modal");
    Ref<Node> NODE(m_in_party, "grp_select");
    Ref<Sprite> NODE(m_edge, "spr_select");
    Ref<Sprite> NODE(m_check, "grp_select/spr_check");
    Ref<NodeTween> NODE(m_pulse, "grp_select/spr_check");
    Ref<Node> NODE(m_touch_area, "btn_char");

    CharRef m_character;
    bool m_can_be_pulled = false;
};

// Sorts the characters that a draft offers, and lets them be pulled out.
class PartyEditCharList : public AssistantWidget {
public:
    COMPONENT(PartyEditCharList, AssistantWidget);

    // Shows them by power.
    void Open(std::shared_ptr<const PartyDraft> draft);
    void Close();
    // The parties have changed.
    void Redraw();
    // The character that was pulled out is no longer held.
    void CloseGap() const;
    // Does what a press on the first row does.
    void PressFirst() const;

    HandlerList<const CharRef&> on_pressed;
    HandlerList<const CharRef&, Node&> on_pulled;

private:
    void Init() override;
    void Sort(SortChoice choice);
    void Pull(SiCharWdgt& row, const CharRef& character);

    Ref<UICustomWrap> NODE(m_list, "scv_char/grid");
    Ref<SortDropDown> NODE(m_sorting, "grp_sorting");

    std::shared_ptr<const PartyDraft> m_draft;
    std::vector<CharRef> m_l_filtered_char_info;
};
