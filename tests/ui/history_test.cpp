// Pushing, popping, the back key, and what happens to assets meanwhile.
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "tests/support/hook_loan.h"
#include "tests/ui/ui_test.h"
#include "ui/atlases.h"
#include "ui/dialogs/common_modal_panel.h"
#include "ui/hooks.h"
#include "ui/panel_type.h"

namespace {

using enum GAME_PANEL_TYPE;
using testing::ElementsAre;
using testing::HasSubstr;

// Checks the history of panels: what pushing, closing and going to a panel do to those beneath,
// who gets the back key, and when an atlas is let go. A counting panel notes how often it is
// shown, uncovered and asked to go back, which tells a panel that stayed in sight from one that
// was hidden and shown again. The fixture adds three such panels and goes to the story panel, so
// each test starts with a history of one entry at depth 10. Many tests end by waiting for rest,
// which shows that no hold on the input was left over.
class Counting : public AssistantPanel {
public:
    COMPONENT(Counting, AssistantPanel);

    // The cast gives both branches the type void. A panel that stays counts the key and remains
    // open.
    void OnClickBack() override { stays ? void(++backs) : Close(); }
    Ref<Node> GetPanelBackground() const override { return backdrop; }

    void OnUncovered() override { ++refreshes; }

    int shows = 0, backs = 0, refreshes = 0;
    bool stays = false;
    // Optional, since the tree texts below give some panels neither picture nor backdrop.
    Ref<Sprite> OPTIONAL_NODE(picture, "spr_picture");
    Ref<Node> OPTIONAL_NODE(backdrop, "grp_bg");

private:
    void OnEnableProcess() override { ++shows; }
};

REGISTER_COMPONENT(Counting);

class History : public UiTest {
protected:
    History() { gui->GotoPanel(STORY); }

    // Oldest first, so the panel on top is the last one.
    std::vector<GAME_PANEL_TYPE> Kinds() const {
        std::vector<GAME_PANEL_TYPE> kinds;
        for (const auto& entry : gui->Ruler().History()) kinds.push_back(entry->panel_type);
        return kinds;
    }

    Ref<Counting> a = AddPanel<Counting>("pnl_story Panel Counting\n  grp_bg\n  spr_picture Sprite");
    Ref<Counting> b = AddPanel<Counting>("pnl_mail Panel Counting\n  spr_picture Sprite");
    Ref<Counting> c = AddPanel<Counting>("pnl_guide Panel Counting");
};

TEST_F(History, APanelThatStayedInSightIsNotShownAgainAndAPopUpKeepsItsPicture) {
    gui->PushPanel(MAIL, As::POP_UP);
    // Keeps a reference to the picture, so that the check after the guide has closed can tell the
    // same picture from a new one.
    const AssetRef<RenderTexture> picture = gui->GetCurrentPanelParam()->modal_blur_texture;
    EXPECT_TRUE(a->IsShown() && picture && KUCamera::HoldCount() == 0);
    EXPECT_EQ(b->Depth(), 20);
    // The pop-up lies 10 above the story panel, and the modal layer halfway between the two.
    EXPECT_EQ(gui->modalPanel()->Depth(), 15);

    gui->PushPanel(GUIDE, As::SCREEN);
    EXPECT_TRUE(!b->IsShown() && !gui->isModalActive() && c->Depth() == 30);
    gui->ClosePanel(gui->GetCurrentPanelType());
    EXPECT_TRUE(gui->isModalActive() && gui->GetCurrentPanelParam()->modal_blur_texture == picture);
    gui->ClosePanel(gui->GetCurrentPanelType());
    EXPECT_EQ(a->shows, 1);
    // The story panel stayed in sight, so it is uncovered once and not shown again. The mail panel
    // was hidden by the screen, so it is shown a second time and gets no call for being uncovered.
    EXPECT_TRUE(a->refreshes == 1 && b->refreshes == 0);
    EXPECT_EQ(b->shows, 2);
    // The backdrop is back as the first child, where the tree text put it.
    EXPECT_EQ(a->backdrop->SiblingIndex(), 0);
    ExpectAtRest();
}

TEST_F(History, WhoeverWaitsForTheTopBarToGoIsFreeOnceItIsShownAgain) {
    gui->ShowTopBar();
    StepSeconds(1);
    const Job<> gone = gui->HideTopBar();
    Step();
    EXPECT_FALSE(gone.IsDone());
    // Showing the bar again cuts the hiding short. Its job must be finished at that moment, or
    // whoever waits on it would wait forever.
    gui->ShowTopBar();
    EXPECT_TRUE(gone.IsDone());

    const Job<> gone_later = gui->HideTopBar();
    EXPECT_FALSE(gone_later.IsDone());
    StepSeconds(1);
    EXPECT_TRUE(gone_later.IsDone());
}

TEST_F(History, TheTopBarLiesAboveTheDeepestScreen) {
    gui->ShowTopBar();
    // Two panels pushed in turn make eight entries, each deeper than the last. The guide is pushed
    // last, so it is the one to compare with the top bar.
    for (int i = 0; i < 4; ++i) {
        gui->PushPanel(MAIL, As::SCREEN);
        gui->PushPanel(GUIDE, As::SCREEN);
    }
    EXPECT_GT(gui->GetPanel(COMMON_TOP_BAR)->Depth(), c->GetMaxDepth());
}

TEST_F(History, GotoEndsEveryWaitAndBelowTheLastPanelLiesTheLobby) {
    const WhenClosed closed = gui->PushPanel(MAIL, As::POP_UP);
    gui->GotoPanel(GUIDE);
    // The depth starts again at 10 because the old entries are gone, and the one who waited for
    // the pop-up is told.
    EXPECT_TRUE(closed.IsDone() && !a->IsShown() && !b->IsShown() && c->Depth() == 10);

    // Lends the hook an empty action until the end of the test.
    const HookLoan<UiHooks::refresh_lobby> refresh([] {});
    AddPanel("pnl_lobby Panel");
    gui->ClosePanel(gui->GetCurrentPanelType());
    // The lobby is now the last panel, and closing it leaves it in place.
    gui->ClosePanel(gui->GetCurrentPanelType());
    EXPECT_THAT(Kinds(), ElementsAre(LOBBY));
    ExpectAtRest();
}

TEST_F(History, APanelClosesItselfAlsoFromUnderADialog) {
    gui->PushPanel(MAIL, As::SCREEN);
    Dialog::Tell("Stays");
    // Takes its entry out from the middle of the history: the dialog stays on top and the story
    // panel comes back into sight under it.
    b->Close();
    EXPECT_THAT(Kinds(), ElementsAre(STORY, COMMON_DLG_1));
    EXPECT_TRUE(a->IsShown() && !b->IsShown());
    Click("btn_confirm");
    ExpectAtRest();
}

TEST_F(History, TheBackKeyReachesThePanelOnTopButNotUnderTheLockOrInATutorial) {
    a->stays = true;
    std::optional<InputHold> hold(std::in_place);
    Touches::Strike(Key::Escape);
    hold.reset();
    // Whoever awaited the end of that hold may take the next in this frame.
    Touches::Strike(Key::Escape);
    // The lock has to be over here, so that the tutorial alone keeps the next key from the panel.
    LetLockEnd();
    int tutorial_backs = 0;
    const HookLoan<UiHooks::tutorial_back> back([&] { ++tutorial_backs; });
    GameStates::Get().playing_tutorial = GameData::TutorialType::LOGIN;
    Touches::Strike(Key::Escape);
    GameStates::Get().playing_tutorial.reset();
    EXPECT_EQ(a->backs, 0);
    EXPECT_EQ(tutorial_backs, 1);

    Touches::Strike(Key::Escape);
    EXPECT_EQ(a->backs, 1);
}

TEST_F(History, AMissingPanelEndsItsOpening) {
    // Both openings are started, left to right, before the loop body first runs. They are under
    // way together, which is why the errors are compared without regard to order.
    for (const WhenClosed& closed : {OpenPanel(SKIN, As::HEAVY_SCREEN), gui->PushPanel(RUNE, As::SCREEN)}) {
        StepSeconds(0.5);
        EXPECT_TRUE(closed.IsDone());
    }
    EXPECT_THAT(TakeErrors(), testing::UnorderedElementsAre(HasSubstr("pnl_skin"), HasSubstr("pnl_rune")));
    EXPECT_THAT(Kinds(), ElementsAre(STORY));
    EXPECT_TRUE(a->IsShown());
    ExpectAtRest();
}

TEST_F(History, AShowWhoseEntryHasGoneOnlyGivesItsHoldBack) {
    Dialog::Explain("Long", "Never seen");
    // Closes the dialog in the frame that opened it, before it could be shown. What is left of the
    // opening must give its hold back and show nothing.
    gui->ClosePanel(gui->GetCurrentPanelType());
    ExpectAtRest();
    EXPECT_FALSE(gui->GetPanel(COMMON_DLG_2)->IsShown());
}

TEST_F(History, AnAtlasGoesOnlyWhenNothingDrawsFromItAndComesBack) {
    // Lets three frames pass before it looks, so that a release has time to happen. In the
    // conditions below it stands first, and what follows is read after those frames.
    const auto is_loaded = [] {
        Step(3);
        return static_cast<bool>(Asset::FindLoaded("atl_rune"));
    };
    for (Sprite* sprite : {a->picture, b->picture}) sprite->SetAtlas(LoadAtlas("atl_rune"));
    gui->PushPanel(MAIL, As::POP_UP);
    gui->ClosePanel(gui->GetCurrentPanelType());
    // The story panel was in sight all along and still draws from the atlas, which keeps it
    // loaded. The closed mail panel has let go of it.
    EXPECT_TRUE(is_loaded() && a->picture->GetAtlas() && !b->picture->GetAtlas());

    gui->PushPanel(GUIDE, As::SCREEN);
    // Under a full screen the story panel lets go as well, so nothing holds the atlas any more.
    // Its return brings the atlas back.
    EXPECT_FALSE(is_loaded());
    gui->ClosePanel(gui->GetCurrentPanelType());
    EXPECT_TRUE(a->picture->GetAtlas());
}

TEST_F(History, APanelDoesNotCloseWhileAnAtlasIsOnItsWay) {
    gui->PushPanel(MAIL, As::POP_UP);
    b->LoadAtlasAsync("atl_skill_thumb_1");
    // This atlas does not exist. Its failed load must also count as ended, or the panel would wait
    // forever to close.
    b->LoadAtlasAsync("atl_none");
    b->Close();
    EXPECT_TRUE(b->IsShown() && loading->isLoadingImgActive());
    ExpectAtRest();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("atl_none")));
}

}  // namespace
