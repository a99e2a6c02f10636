/*
 * Points the player at one control at a time and waits for the tap. Focusing makes the source
 * invisible and puts an inert copy under the overlay's own node; a tap routine then binds a
 * listener to the copy, lets it take touches, moves the finger there and suspends until the tap.
 * The copy and its source are set and cleared together, and SettingDefault clears them when a step
 * is over. The summon's icon goes without a copy and reports its tap through a flag. The overlay
 * also keeps the player's own party while a lesson uses it, and answers the back key.
 */
#include "story/tutorials/tutorial_hard_panel.h"

#include "base/log.h"
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/fight/stage_pause_panel.h"
#include "core/utility/node_walks.h"
#include "features/lobby/door.h"
#include "features/party/door.h"
#include "features/summons/door.h"
#include "platform/controls/event_trigger.h"
#include "platform/controls/hold_button.h"
#include "platform/controls/scroll_view.h"
#include "platform/controls/toggle.h"
#include "platform/input/hit_area.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/manuals/manual_mgr.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/base/layering.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/widgets/ku_effect.h"

REGISTER_COMPONENT(TutorialHardPanel);

using GameData::TutorialType;

namespace {

constexpr std::string_view BACK_ARROW = "btn_back";
constexpr int DEPTH = 100;
// The hand comes from the right and a little from below. Beyond these it would leave the screen, and is mirrored.
constexpr float LOWEST_FINGER = -440;
constexpr float RIGHTMOST_FINGER = 800;

// The summon's icon comes in two beats, and is larger on a battle's result.
constexpr float DIMMING_SECONDS = 0.4f;
constexpr float BURST_SECONDS = 0.8f;
constexpr Vec3 PREVIEW_RESULT_LOC{-150, 190, 0};
constexpr Vec3 PREVIEW_RESULT_SCALE{1.5f, 1.5f, 1};

std::optional<TutorialType> CurrentTutorial() {
    return GameStates::Get().playing_tutorial;
}

bool IsInBattle() {
    return GameStates::Get().CurState == GAME_STATE_TYPE::StageState;
}

// A last part that is a number picks a child by place: "list/2" finds "list" and takes its
// Child(2), while "list/row" is looked up whole. A node whose own name is a number can therefore
// not be reached by name after a slash.
Ref<Node> NodeAt(Node& root, std::string_view path) {
    const size_t slash = path.rfind('/');
    const std::optional<int> place = slash == path.npos ? std::nullopt : Text::Parse<int>(path.substr(slash + 1));
    if (!place) return GetTransformByFullName(root, path);
    const Ref<Node> list = GetTransformByFullName(root, path.substr(0, slash));
    return list ? list->Child(*place) : nullptr;
}

// It takes no touch until a step asks for one, drags no list, and joins no group of toggles. The motions of its root
// would lead to places under its source's parent.
void MakeInert(const Node& copy) {
    for (const Ref<HitArea> area : copy.GetAllBelow<HitArea>()) area->SetEnabled(false);
    for (const Ref<ScrollDrag> drag : copy.GetAllBelow<ScrollDrag>()) drag->Destroy();
    for (const Ref<Toggle> toggle : copy.GetAllBelow<Toggle>()) toggle->group = 0;
    for (const Ref<NodeTween> tween : copy.GetAll<NodeTween>()) tween->Destroy();
}

void BindToggle(Toggle& toggle, std::function<void()> on_tap) {
    // The copy may have been made from a toggle that is on. Turned off first, it changes to on at
    // the player's tap, and that is the change the listener answers.
    toggle.Set(false);
    toggle.on_changed.Add([on_tap](bool on, Toggle&) {
        if (on) on_tap();
    });
}

// Listeners already on the click stay and run as well, so a caller that wants to replace them
// clears them first. Those of a long press go, or holding the copy would act without ending the
// step.
void BindButton(Button& button, std::function<void()> on_tap) {
    button.SetEnabled(true);
    button.on_click.Add(std::move(on_tap));
    if (HoldButton* hold = button.GetNode().Get<HoldButton>()) hold->on_hold.Clear();
}

}  // namespace

void TutorialHardPanel::FocusOnMotion(GAME_PANEL_TYPE panel_type, std::string_view path) {
    const Ref<AssistantPanel> panel = FindPanel(panel_type);
    const Ref<Node> source = panel ? NodeAt(panel->GetNode(), path) : nullptr;
    if (!source) return Log::Error("Can't Find Focus Object, Path :{0}, Panel : {1}", path, panel_type);
    Focus(*source);
}

void TutorialHardPanel::FocusOffMotion() {
    if (m_last_focused_object) m_last_focused_object->Destroy();
    // This finds the source through m_org_object, so it must come before the pointers are cleared.
    ChangeOriginalAlpha(false);
    m_last_focused_object = m_org_object = nullptr;
    SetShown(m_modal, false);
}

void TutorialHardPanel::SettingDefault() {
    FocusOffMotion();
    SetShown(m_finger, false);
    SetShown(m_summon, false);
    SetShown(m_summon_glow, false);
}

void TutorialHardPanel::SetTouchEffect(const Node* target) {
    if (!target) target = m_last_focused_object;
    if (!target) return;
    const Widget* widget = target->Get<Widget>();
    // The limits for mirroring are in the space of the finger's parent, so the local position is
    // read back after the finger has been placed in the world. At x 850 and y -500 both axes are
    // mirrored; at exactly 800 and -440 neither is.
    m_finger->SetWorldPosition(target->ToWorld().Point(widget ? Vec3(widget->LocalRect().Center()) : Vec3()));
    const Vec3 place = m_finger->LocalPosition();
    m_finger->SetLocalScale({place.x > RIGHTMOST_FINGER ? -1.0f : 1.0f, place.y < LOWEST_FINGER ? -1.0f : 1.0f, 1});
    SetShown(m_finger, true);
    m_finger_effect->PlayEffect();
}

Routine TutorialHardPanel::CoTapOnCopy(std::string handler_name, std::string control_name, bool is_toggle) {
    // Null means that the name is not registered. A registered name without a lead, such as the
    // empty one, is valid and leaves the tap to the source's own listeners.
    const Tutorial::ButtonHandler* handler = Tutorial::Handlers().Find(handler_name);
    Ref<Node> scope = m_last_focused_object;
    if (scope && !control_name.empty()) scope = scope->FindBelow(control_name);
    Toggle* const toggle = scope && is_toggle ? scope->GetBelow<Toggle>().Get() : nullptr;
    Button* const button = scope && !is_toggle ? scope->GetBelow<Button>().Get() : nullptr;
    // Past this check exactly one of toggle and button is set, and the code below relies on it. On
    // failure the overlay is cleared, so that the screen does not stay dimmed with nothing to tap.
    if (!handler || (!toggle && !button)) {
        Log::Error("The tutorial has no {0} for \"{1}\"", handler ? "copy to tap" : "handler", handler_name);
        co_return SettingDefault();
    }

    // The listener holds a copy of this job, and finishing that copy wakes the routine below. The
    // lead runs first, so its work is done before the step can end.
    const Job<> tapped;
    const auto on_tap = [lead = handler->lead, tapped] {
        if (lead) lead();
        tapped.Finish();
    };
    // With "OnButtonGuideQuestMove" the source's listeners go and the lead acts in their place.
    // With an empty name they stay, and the new listener does no more than report the tap.
    if (handler->lead) toggle ? toggle->on_changed.Clear() : button->on_click.Clear();
    toggle ? BindToggle(*toggle, on_tap) : BindButton(*button, on_tap);
    Node& control = toggle ? toggle->GetNode() : button->GetNode();
    // One that leads the way itself serves whatever state its source is in.
    for (Node* node = &control; handler->lead && node != m_focus_parent; node = node->Parent()) node->SetActive(true);
    // What a refused request has not brought up is passed over.
    if (control.IsActive()) {
        AwaitTouch(control);
        co_await tapped;
    }
    // Destroys the copy, so control must not be used after this.
    SettingDefault();
}

Routine TutorialHardPanel::CoTapOnFigure(Ref<Node> figure) {
    // The figure must exist and have an EventTrigger below it, for neither is checked here.
    Focus(*figure);
    EventTrigger& trigger = *m_last_focused_object->GetBelow<EventTrigger>();
    // A press or a drag on the copy would otherwise still do what it does on the figure in the
    // editor.
    for (auto* list : {&trigger.on_press, &trigger.on_release, &trigger.on_drag_start, &trigger.on_click})
        list->Clear();
    const Job<> tapped;
    trigger.on_click.Add([tapped] { tapped.Finish(); });
    AwaitTouch(trigger.GetNode());
    co_await tapped;
    SettingDefault();
}

Routine TutorialHardPanel::CoOfferSummon() {
    SetShown(this, true);
    SetShown(m_modal, true);
    co_await Wait::Seconds(DIMMING_SECONDS);

    // Cleared before the button can be touched, or the tap of an earlier offer would end this one
    // at once. The button itself appears 1.2 seconds after the start, when both beats are over.
    m_b_btn_clicked = false;
    SetShown(m_summon_button, false);
    PlaceSummonIcon();
    SetShown(m_summon, true);
    m_summon_burst->PlayEffect();
    co_await Wait::Seconds(BURST_SECONDS);

    SetShown(m_summon_button, true);
    SetShown(m_summon_glow, true);
    m_summon_glow->PlayEffect();
    AwaitTouch(*m_summon_button);
    co_await Wait::Until([this] { return m_b_btn_clicked; });
}

PartyInfo& TutorialHardPanel::BorrowOwnParty() {
    PartyInfo& party = Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON);
    // The clone is taken before the party is emptied, and only when none is held. A second call
    // before the return would otherwise save the lent party over the player's own.
    if (!m_tmp_my_party) m_tmp_my_party = Player().parties.GetClonePartyInfo(party.m_type);
    party.ClearParty();
    return party;
}

void TutorialHardPanel::ReturnOwnParty() {
    // Taking the clone out makes a second return do nothing. The manager relies on this, as it
    // calls here whenever a tutorial is abandoned, borrowed party or not.
    const std::optional<PartyInfo> own = std::exchange(m_tmp_my_party, std::nullopt);
    if (!own) return;
    Player().parties.GetPartyInfo(own->m_type).CopyFrom(*own);
    Party::RestoreParty(*own);
}

void TutorialHardPanel::OnClickBack() {
    using enum GAME_PANEL_TYPE;
    // A source in focus always has its copy, so the copy needs no check of its own.
    if (m_finger->IsActiveSelf() && m_org_object && m_org_object->Name() == BACK_ARROW)
        return m_last_focused_object->GetBelow<Button>()->DispatchClick();
    const GAME_PANEL_TYPE current = CurrentPanelType();
    if (current == STAGE_BATTLE && BattleMgr::inst()->m_b_is_auto_next_turn) return OpenPause();
    // An open pause panel or dialog handles the key itself, so no question is put on top of it.
    if (current == STAGE_PAUSE || current == COMMON_DLG_1) return FindPanel(current)->OnClickBack();
    // A fight goes without, and is to do so again.
    const bool was_blurred = BlurBehindPopUps(true);
    Dialog::AskToQuit().Then([was_blurred] {
        if (!was_blurred) BlurBehindPopUps(false);
    });
}

void TutorialHardPanel::Init() {
    m_b_use_fade_motion = false;
    m_b_dont_use_in_hideallpanels = true;
    SetDepthRecursive(DEPTH - Layering::PANEL_STEP);
    // Kept before PlaceSummonIcon first moves the icon, since a battle's result gives it another
    // place and the lobby needs this one again.
    m_preview_lobby_loc = m_summon->LocalPosition();
}

// Any dialog must be answered, not only the question whether to quit.
void TutorialHardPanel::OnLateFrame() {
    if (CurrentPanelType() != GAME_PANEL_TYPE::COMMON_DLG_1) return;
    AssistantPanel* dialog = FindPanel(CurrentPanelType());
    // A dialog that is already high enough is left alone, so it is not lifted anew on every frame.
    if (!dialog || !dialog->IsShown() || dialog->Depth() >= DEPTH + Layering::PANEL_STEP) return;
    LiftPopUp(*dialog, DEPTH);
}

void TutorialHardPanel::Focus(Node& source) {
    // The earlier source is made visible again before anything is copied. If the same node is
    // focused twice, its copy would otherwise be taken while it is invisible.
    FocusOffMotion();
    m_org_object = &source;
    m_last_focused_object = source.Copy(source.Parent(), false);
    m_last_focused_object->SetParent(m_focus_parent);
    // Steps may read the name from the copy: the one for a stage's row takes the stage's index
    // from it.
    m_last_focused_object->SetName(source.Name());
    MakeInert(*m_last_focused_object);
    // A hidden source gives a hidden copy, which CoTapOnCopy passes over unless its handler leads
    // the way.
    SetShown(m_last_focused_object, source.IsActive());
    Layering::PlaceWithinOuterPanel(*m_last_focused_object);
    // Comes after the copying, or the copy would be invisible too.
    ChangeOriginalAlpha(true);
    SetShown(m_modal, true);
}

// The source stays active and only its alpha changes; without a Widget it is left as it is.
void TutorialHardPanel::ChangeOriginalAlpha(bool invisible) const {
    if (Widget* widget = m_org_object ? m_org_object->Get<Widget>().Get() : nullptr)
        widget->SetAlpha(invisible ? 0 : 1);
}

// A tap that is still being handled is not to keep the player from this one.
void TutorialHardPanel::AwaitTouch(Node& control) {
    // Undoes MakeInert for this one control, which must have a HitArea on its own node.
    control.Get<HitArea>()->SetEnabled(true);
    SetTouchEffect(&control);
    KUCamera::ClearIgnoreAllEvents();
}

void TutorialHardPanel::PlaceSummonIcon() const {
    const bool is_on_result =
        CurrentTutorial() == TutorialType::RESULT_1_3 || CurrentTutorial() == TutorialType::RESULT_1_10;
    // Parent, place and scale are all set each time, because the last offer may have left the icon
    // in the other layout.
    m_summon->SetParentKeepingLocal(is_on_result ? m_right_bottom : m_right_top);
    m_summon->SetLocalPosition(is_on_result ? PREVIEW_RESULT_LOC : m_preview_lobby_loc);
    m_summon->SetLocalScale(is_on_result ? PREVIEW_RESULT_SCALE : Vec3::All(1));
}

// These two have manuals that leave the overlay up.
void TutorialHardPanel::OnClick_btn_tutorial_hard() {
    if (CurrentTutorial() == TutorialType::FIRST_LOBBY || CurrentTutorial() == TutorialType::GUIDE_NAVI)
        ManualMgr::inst()->ClickNext();
}

void TutorialHardPanel::OnClick_btn_image_select_gacha() {
    // The icon goes and the flag is raised before the game moves on, so CoOfferSummon can end
    // whichever way is taken below. The two popups are tested before the battle, so they announce
    // their selection even there.
    SettingDefault();
    m_b_btn_clicked = true;
    if (CurrentTutorial() == TutorialType::GACHA_POPUP_1_3) {
        Summoning::AnnounceSelection(Summoning::Selection::GACHA_1_3);
    } else if (CurrentTutorial() == TutorialType::GACHA_POPUP_1_10) {
        Summoning::AnnounceSelection(Summoning::Selection::GACHA_1_10);
    } else if (IsInBattle()) {
        // Both are set before the result is left, so that they are in place when the way to the
        // lobby begins.
        GameStates::Get().lobby.m_b_tutorial = true;
        GameStates::Get().m_state_after_battle = GAME_STATE_TYPE::LobbyState;
        BattleScreens::LeaveResult();
    } else {
        Lobby::Route(GameData::ContentsType::GACHA_SELECT);
    }
}
