// What the party editor makes of fingers that leave something unfinished.
#include <gtest/gtest.h>

#include "platform/input/input_feed.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/dialog.h"

namespace {

class PartyEditTest : public testing::Test {
protected:
    PartyEditTest() {
        player.Play("account forder \n tap btn_image_adventure \n tap btn_entrance \n tap btn_confirm");
        player.Play("tap btn_easy_set");
    }
    void TearDown() override { player.Finish(); }

    Driver player;
};

TEST_F(PartyEditTest, ANameNeedsNoEnter) {
    // Types without confirming, so the name is still being edited when the next touch comes.
    const auto type = [&](const std::string& place, const char* name) {
        player.Play("tap " + place);
        InputFeed::Type(name);
    };
    player.Play("tap btn_save_party");
    // The second row belongs to slot 1. Its name must reach that slot although the row is scrolled
    // away before anything confirms it.
    type("lbl_preset_name nth 2", "!");
    // The row goes to another preset meanwhile.
    player.Play("drag lbl_preset_name nth 2 by 0 600 \n drag btn_preset nth 4 by 0 -600");
    type("btn_preset_name nth 3", "?");
    // Saving with the third name still open must keep both the name and the five members, in slot
    // 2 and not in slot 0.
    player.Play("tap btn_save \n expect panel PARTY_EDIT");

    const auto preset = [](int slot) -> const PartyInfo& {
        return Player().parties.GetPartyInfo(PartyType::PRESET, slot);
    };
    EXPECT_EQ(preset(1).m_name, "Preset 2!");
    EXPECT_EQ(preset(2).m_name, "Preset 3?");
    EXPECT_EQ(preset(0).GetPartyCharCount(), 0);
    EXPECT_EQ(preset(2).GetPartyCharCount(), 5);
}

TEST_F(PartyEditTest, AnInterruptedDragTakesNobodyOut) {
    // Leaves the finger down at a point where letting go takes the character out; the last step
    // proves that it does, as the count falls to 4. Without that proof, the two counts of 5 after
    // a cancel and after a dialog would say nothing about the interruption.
    const auto carry_off = [&] {
        player.Play("hold dummy_figure_6/*/hdb_char");
        player.MoveTo({640, 700});
    };
    carry_off();
    InputFeed::Cancel();
    player.Play("expect label lbl_my_party_cnt/lbl_own \"5\"");

    carry_off();
    Dialog::Tell(UiText{1074});
    player.Play("expect panel COMMON_DLG_1 \n tap \"OK\"");
    player.Play("expect label lbl_my_party_cnt/lbl_own \"5\"");

    carry_off();
    player.Lift();
    player.Play("expect label lbl_my_party_cnt/lbl_own \"4\"");
}

}  // namespace
