/*
 * Picks colours by rarity, potential, counts and awakening from the shared presets; the two
 * awakening calls also write the number that they colour.
 */
#include "ui/game_colors.h"

#include "base/log.h"
#include "data/local_game_data.h"
#include "platform/widgets/label.h"
#include "state/present.h"
#include "ui/color_preset.h"
#include "ui/nodes.h"

using namespace ColorPreset;

Color GetRarityColorPreset(GameData::Rarity rarity) {
    switch (rarity) {
        case GameData::Rarity::NONE: return white;
        case GameData::Rarity::N: return rarity_n;
        case GameData::Rarity::R: return rarity_r;
        case GameData::Rarity::SR: return rarity_sr;
        // A rarity not named above gets the SSR colour, without an error.
        default: return rarity_ssr;
    }
}

Color GetPotentialColor(Own::Rune::Potential potential) {
    switch (potential) {
        using enum Own::Rune::Potential;
        case C: return potential_c_color;
        case B: return potential_b_color;
        case A: return potential_a_color;
        case S: return potential_s_color;
        case NONE: return gray;
    }
    // Just a value outside the cases above gets here; it is logged, and red is returned.
    Log::Error("The potential {0} has no colour.", NumberOf(potential));
    return red;
}

void UpdateColorCountLabelOver(Label* label, int64_t had, int64_t needed) {
    // Having exactly what is needed is enough for white.
    if (label) label->SetColor(had < needed ? font_red : font_white);
}

void UpdateColorCountLabelLess(Label& label, int count, int limit, Label* bar) {
    // With a limit of 5, a count of 0 or 6 is red, 1 to 4 white and 5 yellow.
    label.SetColor(count < 1 || count > limit ? font_red : count < limit ? font_white : font_yellow);
    if (bar) bar->SetColor(label.GetColor());
}

void UpdateColorArtiAwaken(Label& label, int match_count, int mismatch_count) {
    // The text counts both, the colour just the matches: 3 with 4 mismatches shows 7 in orange.
    SetText(&label, match_count + mismatch_count);
    label.SetColor(match_count >= 6   ? arti_match_red
                   : match_count >= 3 ? arti_match_orange
                   : match_count >= 1 ? arti_match_yellow
                                      : white);
}

void UpdateColorCharAwaken(Label& label, int awaken) {
    SetText(&label, awaken);
    // The colour changes at the maximum itself, and stays so above it.
    label.SetColor(awaken < Tables().ConstData().max_char_awaken ? white : char_awaken_red);
}
