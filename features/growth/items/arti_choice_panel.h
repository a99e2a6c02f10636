// The second step of a selection box for artifacts.
#pragma once

#include "ui/assistant_panel.h"

class Toggle;

// Asks whether a character's weapon is wanted or its armour. It closes with the number of the item category, ARTI_WPN
// or ARTI_ARM.
class ArtiChoicePanel : public AssistantPanel {
public:
    COMPONENT(ArtiChoicePanel, AssistantPanel);

    void UpdateView(int char_no);

private:
    HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Toggle> NODE(m_weapon, "rdb_arti_wpn");
    Ref<Sprite> NODE(m_weapon_picture, "rdb_arti_wpn/spr_arti");
    Ref<Label> NODE(m_weapon_name, "rdb_arti_wpn/lbl_name");
    Ref<Toggle> NODE(m_armor, "rdb_arti_arm");
    Ref<Sprite> NODE(m_armor_picture, "rdb_arti_arm/spr_arti");
    Ref<Label> NODE(m_armor_name, "rdb_arti_arm/lbl_name");
};
