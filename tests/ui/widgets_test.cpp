// The recycled list, and the rules behind the common widgets.
#include "platform/controls/scroll_view.h"
#include "platform/widgets/panel.h"
#include "state/remote_save_data.h"
#include "tests/ui/ui_test.h"
#include "ui/color_preset.h"
#include "ui/dialogs/nickname_rules.h"
#include "ui/dormant/gui_motion_mgr.h"
#include "ui/dormant/ku_scale_on_center.h"
#include "ui/dormant/ku_tween_count.h"
#include "ui/dormant/pictures.h"
#include "ui/dormant/skill_texts.h"
#include "ui/dormant/ui_sprite_animation_advanced.h"
#include "ui/game_texts.h"
#include "ui/room_checks.h"
#include "ui/top_bar/wealth_text.h"
#include "ui/widgets/ku_effect.h"
#include "ui/widgets/ku_marquee_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

namespace {

using testing::ElementsAre;

// Gathers what the tests of lists and small widgets share. Lists from MakeList write into `drawn`
// whenever a row is drawn, and InView reads it back, so a test can ask which items a player would
// see instead of which row objects exist.
class Widgets : public UiTest {
protected:
    // The built tree hangs below GuiMotionMgr. A test that counts the children of that node has to
    // reckon with whatever it has put there.
    Ref<Node> Put(std::string text) const { return Build(std::move(text), Scene::Find("GuiMotionMgr")); }

    // A list that shows four rows of 150 units, each of which remembers what it was drawn with.
    Ref<UICustomWrap> MakeList(std::string words) {
        // `words` ends the first line of the template and opens the second, so `row` and
        // `item_size` land on the line of the UICustomWrap. The view is 600 units long and an item
        // takes 150, which makes four rows in view.
        const Ref<UICustomWrap> list =
            Put("scv Panel clips 600x600 ScrollView " + words + " row=wdgt_thumb_basic item_size=150")
                ->GetBelow<UICustomWrap>();
        // A recycled row is drawn again with another index. The assignment overwrites the old one,
        // so the map holds only the latest index of each row.
        list->Initialize<ThumbBasicWdgt>([this](ThumbBasicWdgt& row, int index) { drawn[&row] = index; });
        return list;
    }
    // The list may hold rows outside the clipped area, so a row counts only if its position lies
    // in the panel. Being a set, the result comes sorted and hides duplicates. `at` throws for a
    // shown row that was never drawn.
    std::set<int> InView(const UICustomWrap& list) {
        std::set<int> indices;
        for (const Ref<ThumbBasicWdgt> row : list.ShownRows<ThumbBasicWdgt>()) {
            if (list.scrollView()->GetPanel()->Shows(row->GetNode().WorldPosition())) indices.insert(drawn.at(row));
        }
        return indices;
    }

    // Entries of rows that are no longer shown stay here. They do no harm, because InView starts
    // from the rows that the list shows now.
    std::map<ThumbBasicWdgt*, int> drawn;
};

TEST_F(Widgets, AListShowsTheRightItemsWhereverItIsScrolledAndHoweverItShrinks) {
    for (const char* words : {"movement=Vertical\n  grid UICustomWrap", "movement=Horizontal\n  grid UICustomWrap",
                              "movement=Vertical\n  grid UICustomWrap inverted"}) {
        SCOPED_TRACE(words);
        const Ref<UICustomWrap> list = MakeList(words);
        // Four rows fit in view, and one more is kept for scrolling.
        EXPECT_EQ(list->wrapItemCount(), 5);
        // With fewer items than rows, only as many rows as items may exist, hence two children and
        // not five.
        list->Refresh(2);
        EXPECT_THAT(InView(*list), ElementsAre(0, 1));
        EXPECT_EQ(list->GetNode().ChildCount(), 2);
        list->Refresh(1000);
        EXPECT_THAT(InView(*list), ElementsAre(0, 1, 2, 3));
        // The spring needs time to settle. The last item can't go to the start of the view, as the
        // list ends there: 1000 items less the four in view leaves 996 as the first.
        list->SpringToWdgtIndex(999);
        StepSeconds(2);
        EXPECT_THAT(InView(*list), ElementsAre(996, 997, 998, 999));
        // Unlike the spring, the jump takes effect without a step. The refresh after it must keep
        // the place, since item 40 still exists among 500.
        list->JumpToIndex(40);
        list->Refresh(500);
        EXPECT_THAT(InView(*list), ElementsAre(40, 41, 42, 43));
        // The view stood at item 40, which is gone now. It has to fall back to the new end, and 12
        // - 4 = 8 is the first item in view.
        list->Refresh(12);
        EXPECT_THAT(InView(*list), ElementsAre(8, 9, 10, 11));
        list->Refresh(1);
        EXPECT_THAT(InView(*list), ElementsAre(0));
        // A single item of 150 units fits in the 600 of the view, so there is nothing to scroll.
        EXPECT_FALSE(list->shouldMove());
        list->Refresh(0);
        EXPECT_TRUE(list->ShownRows<ThumbBasicWdgt>().empty());
    }
}

TEST_F(Widgets, AmountsAreCutOffAndNeverRounded) {
    // Each pair sits at an edge. 999'999 is still written in full, 1'299'999 would be 1.3M if it
    // were rounded, and a tenth of zero is left out, as in 1M.
    const std::pair<int64_t, const char*> CASES[] = {
        {-5, "-5"},          {999'999, "999999"},     {1'000'000, "1M"},
        {1'299'999, "1.2M"}, {999'999'999, "999.9M"}, {2'000'000'000, "2B"}};
    for (const auto& [amount, text] : CASES) EXPECT_EQ(ChooseConvertWealth(amount), text);
    // With true the number is a fraction shown as a percentage, 0.125 as 12.5%. With false it is a
    // plain amount that loses its decimals, 7.9 as 7.
    EXPECT_EQ(GetRuneStatString(true, 0.125f), "12.5%");
    EXPECT_EQ(GetRuneStatString(false, 7.9f), "7");
}

TEST_F(Widgets, GradesAndEventsHaveTheirPicturesAndMarkupItsColours) {
    using namespace ColorPreset;
    const struct {
        int grade;
        Color color;
        const char* frame;
    } GRADES[] = {{-1, grade_white, "frame_char_5"}, {0, grade_white, "frame_char_1"},
                  {1, grade_green, "frame_char_2"},  {5, grade_blue, "frame_char_3"},
                  {9, grade_purple, "frame_char_4"}, {10, grade_yellow, "frame_char_5"}};
    Sprite& sprite = *Put("spr Sprite")->Get<Sprite>();
    for (const auto& [grade, color, frame] : GRADES) {
        // Both overloads work on the same sprite, and the check looks at the colour and the frame
        // that they leave together.
        UpdateGrade(sprite, grade);
        UpdateGrade(grade, sprite, nullptr);
        EXPECT_TRUE(sprite.GetColor() == color && sprite.SpriteName() == frame) << grade;
    }
    using enum protos::EventClearTermID;
    const std::pair<protos::EventClearTermID, const char*> TERMS[] = {{E_AWAKEN, "event_obj_0"},
                                                                      {E_EQUIP_LEVEL_UP, "event_obj_14"},
                                                                      {E_SOUL_DUNGEON_CLEAR, "event_obj_19"},
                                                                      {E_CHAR_LEVEL_UP, "event_obj_0"}};
    for (const auto& [term, picture] : TERMS) EXPECT_EQ(GetEventBgSpriteName(term), picture);
    // Each colour gives six hex digits without a leading sign, so the two run together into
    // twelve.
    EXPECT_EQ(ConvertRGBToHex(ColorList::GREEN) + ConvertRGBToHex(ColorList{1}), "72C71EFFFFFF");
}

TEST_F(Widgets, ASkillsTextAsItWasWrittenHasItsFirstArguments) {
    EXPECT_EQ(GetSkillDescription(11),
              "!Strikes for 180% of attack. Bleeds the target for 4 turns, at 12% of attack a turn.!"
              "Costs 3 mana.!");
    // Letters at the ends are dropped and one in the middle stays: "A30A" becomes "30", while
    // "3A0" is unchanged.
    EXPECT_EQ(ConvertArgByType("A30A") + ConvertArgByType("3A0"), "303A0");
}

TEST(Nickname, TakesLettersOfThreeScriptsAndNothingElse) {
    using enum NicknameFault;
    // Half-width kana write their sound marks as characters of their own, and a mark passes only
    // after a kana that can bear it. ｶ takes ﾞ and ﾊ takes ﾟ, but ｱ takes neither and ｶ has no
    // form with ﾟ. Korean letters must form whole syllables, so ㅎㄴ fails where 하늘 passes.
    const std::pair<const char*, NicknameFault> CASES[] = {
        {"", Empty},          {"A", TooShort},      {"A b", HasSpace},    {"A_b", BadCharacter},
        {"😀", BadCharacter}, {"A|9", None},        {"하늘", None},       {"茨の森", None},
        {"ｶﾞﾊﾟ", None},       {"ｱﾞ", BadCharacter}, {"ｶﾟ", BadCharacter}, {"ㅎㄴ", BadCharacter}};
    for (const auto& [name, fault] : CASES) EXPECT_EQ(FaultOfNickname(name), fault) << name;
}

TEST_F(Widgets, RoomIsLackingUntilNoMoreCanBeBought) {
    // A reference into the profile, so that each assignment below changes the player's own limit.
    int& capacity = Player().profile().m_n_total_char_inven_count;
    capacity = 10;
    EXPECT_EQ(CheckMaxCharCountPopup(10, false), InventoryUsage::ENOUGH);
    EXPECT_EQ(CheckMaxCharCountPopup(11, false), InventoryUsage::LACK);
    capacity = Tables().ConstData().m_n_gate_inventory_soft_limit;
    // The same excess of one that was LACK above becomes FULL once the limit has reached its
    // ceiling.
    EXPECT_EQ(CheckMaxCharCountPopup(capacity + 1, false), InventoryUsage::FULL);

    Player().inventory.Add({"POTION_EXP:1", Tables().ConstData().max_item});
    // The player holds exactly the maximum. Adding nothing is no problem by default, and the last
    // argument asks for standing at the limit to be reported too. One more potion goes over it.
    EXPECT_EQ(CheckItemCount("POTION_EXP:1", 0), HaveType::NONE);
    EXPECT_EQ(CheckItemCount("POTION_EXP:1", 0, true), HaveType::MAX_EQUAL);
    EXPECT_EQ(CheckItemsCount(std::vector<ItemInfo>{{"GOLD:0", INT_MAX}, {"POTION_EXP:1", 1}}), HaveType::MAX_EXCEED);
}

TEST_F(Widgets, ACountGoesUpInWholeNumbersAndALongTextScrolls) {
    const Ref<Node> number = Put("lbl Label $fnt_main");
    KUTweenCount::Begin(*number, 7, 1);
    // After 0.56 of a second the count to 7 is at 3.92, which must show as 3. Rounding would show
    // 4.
    StepSeconds(0.56);
    EXPECT_EQ(number->Get<Label>()->GetText(), "3");

    const Ref<Node> line = Put("lbl Label 200x48 $fnt_main \"Short\" KUMarqueeEffect");
    // The effect needs a frame to look at the text. A text that fits gets no moving copy, so there
    // is no child yet.
    Step();
    EXPECT_EQ(line->ChildCount(), 0);
    line->Get<Label>()->SetText("Far too long for a label of two hundred units");
    Step();
    const float rest = line->FindBelow("lbl_marquee_1")->LocalPosition().x;
    StepSeconds(2);
    EXPECT_LT(line->FindBelow("lbl_marquee_1")->LocalPosition().x, rest);
    KUMarqueeEffect::ToggleActivePanels(false);
    EXPECT_FALSE(line->FindBelow("lbl_marquee_1")->IsActive());
    KUMarqueeEffect::ToggleActivePanels(true);
    EXPECT_TRUE(line->FindBelow("lbl_marquee_1")->IsActive());
    // Going back to a short text only hides the copy. It is still found below the label, but
    // inactive.
    line->Get<Label>()->SetText("Short");
    Step();
    EXPECT_FALSE(line->FindBelow("lbl_marquee_1")->IsActive());
}

TEST_F(Widgets, FlipBooksTurnAndTheMiddleRowGrows) {
    const Ref<Node> book =
        Put("spr Sprite $atl_ui_main:gold UISpriteAnimationAdvanced name_prefix=star_n_ framerate=10 loop=false "
            "pingpong=false");
    // Two seconds at ten pictures a second are enough to reach the end. Without a loop the book
    // stops on its last picture.
    StepSeconds(2);
    EXPECT_EQ(book->Get<Sprite>()->SpriteName(), "star_n_6");
    EXPECT_FALSE(book->Get<UISpriteAnimationAdvanced>()->isPlaying());

    const Ref<Node> strip =
        Put("scv Panel clips 840x200 ScrollView\n  grid RowContainer item_size=280 max_index=2 KUScaleOnCenter\n    "
            "a\n    b\n    c");
    // Three items of 280 fill the 840 of the view exactly, so a view that keeps its content inside
    // would not let the strip stay shifted.
    strip->Get<ScrollView>()->keeps_within_panel = false;
    // One item's width to the left takes "a" out of the middle and brings "b" there.
    strip->Get<ScrollView>()->MoveBy({-280, 0});
    Step(2);
    EXPECT_FLOAT_EQ(strip->FindBelow("b")->LocalScale().x, 1.1f);
    EXPECT_EQ(strip->FindBelow("a")->LocalScale().x, 1);
}

TEST_F(Widgets, AnEffectIsFetchedOnceAndStaysWhenAnotherNodeUnloadsIt) {
    const std::string line = "efp KUEffect eff_prf_name=eff_sys_basic_touch";
    const Ref<KUEffect> one = Put(line)->Get<KUEffect>(), other = Put(line)->Get<KUEffect>();
    // `one` is played twice and must still end up with a single instance.
    for (KUEffect* effect : {one, one, other}) effect->PlayEffect();
    EXPECT_EQ(one->GetNode().ChildCount(), 1);
    one->UnloadEffect();
    Step();
    EXPECT_FALSE(one->instanceEffect());
    EXPECT_TRUE(other->instanceEffect());
    // Hiding the node sheds the instance as well, without a call of UnloadEffect.
    SetShown(other, false);
    StepSeconds(0.1);
    EXPECT_EQ(other->GetNode().ChildCount(), 0);
}

// In units of the world it would fill the screen.
TEST_F(Widgets, ATapLeavesAMarkOfTheInterfacesSize) {
    gui->m_b_is_active_touch_effect = true;
    Touches::Tap({640, 360});
    EXPECT_EQ(Scene::Find("eff_sys_basic_touch")->WorldScale(), gui->GetNode().WorldScale());
}

TEST_F(Widgets, WhatFliesGoesBackToThePool) {
    GuiMotionMgr& motions = *GuiMotionMgr::inst();
    const Ref<Node> place = Scene::Find("GuiCamera");
    motions.DoGatheringMotion({{place, "GOLD:0"}, {place, "DIA:0"}}, {1, 1, 0}, 1, 0.5f);
    motions.ShowSkillReinforceText("+1", *place, {}, 40);
    StepSeconds(0.3);
    // Two gathered pieces and one text are in flight. Half a second later all three must have left
    // the manager's node.
    EXPECT_EQ(motions.GetNode().ChildCount(), 3);
    StepSeconds(0.5);
    EXPECT_EQ(motions.GetNode().ChildCount(), 0);
}

}  // namespace
