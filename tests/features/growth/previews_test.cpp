// Made-up characters, and the overviews that tell of them.
#include <gtest/gtest.h>

#include "data/local_game_data.h"
#include "features/growth/dormant/growth_previews.h"
#include "state/present.h"
#include "tests/drive/driver.h"
#include "ui/assistant_panel.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

// Both are numbers from the character tables, unlike the instance ids of a roster, as these
// characters are owned by nobody.
constexpr int MAREN = 19;
constexpr int STARSEED = 901;

class PreviewsTest : public testing::Test {
protected:
    PreviewsTest() { player.Enter("veteran"); }

    // Hangs the widget under the lobby's node, where the driver's checks can find it, and switches
    // it on. The lobby must be open, since its panel is used without a test for null.
    template <class T>
    Ref<T> Show(std::string_view name) {
        const Ref<T> widget = CreateWidget<T>(name, &FindPanel(GAME_PANEL_TYPE::LOBBY)->GetNode());
        widget->GetNode().SetActive(true);
        return widget;
    }

    Driver player;
};

TEST_F(PreviewsTest, OnlyAFighterGrowsAwakeningsAndArtifacts) {
    const CharRef fighter = CharToPreview(MAREN, ReadFrom::NEW_CHAR_MAX);
    EXPECT_EQ(fighter->m_n_awaken, Tables().ConstData().max_char_awaken);
    // The parentheses matter: this is six slots that each hold 19, while braces would make a list
    // of the two numbers 6 and 19.
    EXPECT_EQ(fighter->m_armor.m_l_slots, std::vector(6, MAREN));
    EXPECT_GT(fighter->m_n_battle_score, CharToPreview(MAREN, ReadFrom::NEW_CHAR_MIN)->m_n_battle_score);

    const CharRef material = CharToPreview(STARSEED, ReadFrom::NEW_CHAR_MAX);
    // The material reaches the fighter's star, so the zero awakening below comes from its kind and
    // not from a lower preview.
    EXPECT_EQ(material->m_n_star, fighter->m_n_star);
    EXPECT_EQ(material->m_n_awaken, 0);
    EXPECT_FALSE(material->CheckEquipArtifact());
}

TEST_F(PreviewsTest, TheOverviewsDrawFatesAndSteps) {
    const auto fates = Show<UpdateMainFatePreview>("wdgt_fate_preview");
    fates->UpdateView(*CharToPreview(STARSEED, ReadFrom::NEW_CHAR_MIN), ReadFrom::NEW_CHAR_MIN);
    player.Play("expect text \"raising stars\" \n expect no node lbl_fate_0");
    // The same widget is filled a second time, so what it showed for the material has to disappear
    // when the fates are drawn.
    fates->UpdateView(*CharToPreview(MAREN, ReadFrom::NEW_CHAR_MAX), ReadFrom::NEW_CHAR_MAX);
    player.Play("expect node lbl_fate_5 \n expect no node lbl_special");

    const auto step = Show<SiAwakenInfoWdgt>("wdgt_si_awaken_info");
    step->UpdateView(true, 4, *Tables().GetCharAllyData(MAREN));
    player.Play("expect text \"With 6 matching\" \n expect node grp_effect \n expect no node spr_up");
    // Again one widget is reused: the second step must replace the texts and hide the parts that
    // only the first one needs.
    step->UpdateView(false, 1, *Tables().GetCharAllyData(MAREN));
    player.Play("expect text \"Each other artifact\" \n expect text \"+ \" \n expect no node lbl_change");
}

}  // namespace
