// One of the two characters of the template editor.
#pragma once

#include <string>

#include "battle/view/figure/m_char.h"
#include "battle/view/on_show.h"

// What the developer has typed for it, and its figure. It may stand on either half of the field, and its stats are
// fixed. What doesn't fit raises a Refusal before anything changes.
struct PreviewChar {
    RECORD(PreviewChar);

    // How far it is raised.
    struct Growth {
        int level = 1;
        int star = 1;
        int awaken = 0;
        bool has_max_artifacts = false;
    };

    static PreviewChar Player();
    static PreviewChar Enemy();

    // The fields of its id and skin, and those of its point.
    void DrawIds();
    void DrawPoint();

    // The record of what was typed.
    BCharOpenParam GenerateBCharOpenParam(Growth growth) const;
    // Null before it is placed.
    BeChar* Character() const;
    // The template that the tables give the typed id and skin.
    std::string TemplateOfTables() const;
    // Whether its figure is of this template, and still stands.
    bool Shows(const std::string& name) const;

    // Puts it in anew, with a figure of `m_prf_name` and `m_size`. An older figure is left to the caller.
    void LoadCharacter(const BCharOpenParam& record);
    void DestroyView();
    // Both move it to the typed point: only its figure, or in the engine too.
    void MoveView() const;
    void Move() const;

    int FIELD(m_inst_id);
    int FIELD(m_char_id);
    int FIELD(m_skin_id);
    int FIELD(m_x);
    int FIELD_DEFAULT(m_y, 2);
    std::string FIELD_DEFAULT(m_prf_name, "cha_sample_a");
    float FIELD_DEFAULT(m_size, 0.5f);
    Ref<MChar> FIELD(m_view);

private:
    NPoint Point() const { return {m_x, m_y}; }
    BE_CHAR_SIDE Side() const;
};
