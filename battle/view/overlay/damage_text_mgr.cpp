/*
 * Shows floating texts from a pool of widgets. Take finds or makes a free widget and resets it, a
 * ShowFor method fills it, Launch lists it among those under way, and Float shows it and starts
 * its motion. When the motion completes, Finish strikes it off the list and frees it for reuse.
 * Hits start without waiting and push earlier ones of their target up, while the other kinds wait
 * in line. Close ends whatever is still under way and resets the counts for the next battle.
 */
#include "battle/view/overlay/damage_text_mgr.h"

#include <algorithm>

#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "ui/base/layering.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(DamageTextMgr);

using BattleEngine::AlteredStatusCategory, BattleEngine::AlteredStatusType;
using BattleEngine::MDamageDesc, BattleEngine::MExtraDesc;
using enum DamageTextWdgt::DmgTextType;

namespace {

// Lengths are in units, times in seconds of game time.
constexpr float TURN_SECONDS = 0.4f;
constexpr float NUMBER_DELAY = 0.02f;
constexpr float HOLD_SECONDS = 0.7f;
constexpr float PUNCH_DELAY = 0.05f;
constexpr float PUNCH_SECONDS = 0.2f;
constexpr Vec3 PUNCH(1, 1, 0);
constexpr Vec3 TICK_START(0, -60, 0);
constexpr Vec3 TICK_END(-50, -40, 0);
constexpr float TICK_HOP = 5;
constexpr Vec3 MARK_PLACE(0, 30, 0);

Vec3 SpawnPositionOf(DamageTextWdgt::DmgTextType kind) {
    // A tick starts where TickMotion's curve begins; marks and words start at the height that
    // MarkMotion keeps.
    return kind == DAMAGE ? Vec3() : kind == DOT ? TICK_START : MARK_PLACE;
}

Sequence Punched(Tween move, Node* group) {
    // The punch is inserted 0.05 s in, so it overlaps the move instead of following it.
    return Sequence::Create().Append(move).Insert(PUNCH_DELAY, Tweens::PunchScale(group, PUNCH, PUNCH_SECONDS));
}

Tween Rise(Node* group, float by, float seconds) {
    // Relative, so by is a distance to climb and not a height to reach.
    return Tweens::MoveLocal(group, Axis::Y, by, seconds).SetRelative();
}

Tween HitMotion(const DamageTextWdgt& text) {
    // Up 120 units in 0.15 s, then a hold until 0.7 s, then 40 more while shrinking to a fifth.
    // The fade runs from 0.8 s to 1.3 s; its end completes the sequence and so calls Finish.
    return Punched(Rise(text.Group(), 120, 0.15f), text.Group())
        .Insert(HOLD_SECONDS, Rise(text.Group(), 40, 0.3f))
        .Insert(HOLD_SECONDS, Tweens::Scale(text.Group(), 0.2f, 0.3f))
        .Insert(HOLD_SECONDS + 0.1f, Tweens::Fade(text.Fading(), 0, 0.5f));
}

// One low hop, in the space of the widget that follows the figure.
Tween TickMotion(const DamageTextWdgt& text) {
    const auto hop = [group = text.Group()](float share) {
        // The term 4 * share * (1 - share) is 0 at both ends and 1 in the middle. Halfway the
        // group is at x = -25 and y = -50 + 5 = -45.
        group->SetLocalPosition(Lerp(TICK_START, TICK_END, share) + Vec3(0, TICK_HOP * 4 * share * (1 - share), 0));
    };
    return Sequence::Create()
        .Append(Tweens::Number(
            text.Group(), [] { return 0.0f; }, hop, 1, 1))
        .Insert(0.5f, Tweens::Fade(text.Fading(), 0, 1));
}

Tween MarkMotion(const DamageTextWdgt& text) {
    // Take has already put the group at this height, so the move holds it there while the punch
    // plays.
    return Punched(Tweens::MoveLocal(text.Group(), Axis::Y, MARK_PLACE.y, 0.15f), text.Group())
        .Insert(HOLD_SECONDS, Rise(text.Group(), 0, 0.3f))
        .Insert(HOLD_SECONDS, Tweens::Scale(text.Group(), 0.1f, 0.15f))
        .Insert(HOLD_SECONDS, Tweens::Fade(text.Fading(), 0, 0));
}

}  // namespace

void DamageTextMgr::PreSpawnDamageText() {
    OwnPanel()->SetEnabled(true);
    while (std::ssize(m_l_dmg_text_widget) < MAX_PRESPAWN_COUNT) AddToPool();
    for (DamageTextWdgt* text : m_l_dmg_text_widget) text->LoadAssets();
}

void DamageTextMgr::Close() {
    // The routines stop first, or a text still waiting for its turn would show itself after it was
    // freed.
    StopRoutines(*this);
    m_floating.clear();
    m_shown_counts = {};
    for (DamageTextWdgt* text : m_l_dmg_text_widget) {
        text->Free();
        text->UnloadAssets();
    }
    OwnPanel()->SetEnabled(false);
}

void DamageTextMgr::SetVisible(bool visible) const {
    OwnPanel()->SetAlpha(visible ? 1 : 0);
}

void DamageTextMgr::ChangeDepth() const {
    const Ref<AssistantPanel> screen = FindPanel(GAME_PANEL_TYPE::STAGE_BATTLE);
    if (screen) Layering::SetDepth(*OwnPanel(), screen->GetMaxDepth() + 1);
}

void DamageTextMgr::ShowBattleDamageText(const MDamageDesc& damage, Node* target) {
    DamageTextWdgt& text = Take(DAMAGE, target);
    // Filling has to come before Launch, which reads the text's height, and that depends on
    // whether the critical label is shown.
    text.ShowForBattleDamage(damage);
    Launch(text, DAMAGE, target);
}

void DamageTextMgr::ShowDotDamageText(const MDamageDesc& damage, Node* target) {
    DamageTextWdgt& text = Take(DOT, target);
    text.ShowForDotDamage(damage);
    Launch(text, DOT, target);
}

void DamageTextMgr::ShowExtraMotionText(const MExtraDesc& extra, Node* target) {
    DamageTextWdgt& text = Take(DAMAGE, target);
    text.ShowForExtraMotion(extra);
    Launch(text, DAMAGE, target);
}

void DamageTextMgr::ShowAlteredStatusText(AlteredStatusType type, Node* target, AlteredStatusCategory category) {
    DamageTextWdgt& text = Take(ALTEREDSTATUS, target);
    text.ShowForAlteredStatus(type, category);
    Launch(text, ALTEREDSTATUS, target);
}

void DamageTextMgr::ShowStringText(std::string_view words, Node* target) {
    DamageTextWdgt& text = Take(STRING, target);
    text.ShowForString(words);
    Launch(text, STRING, target);
}

Ref<Panel> DamageTextMgr::OwnPanel() const {
    return GetNode().Get<Panel>();
}

DamageTextWdgt& DamageTextMgr::AddToPool() {
    DamageTextWdgt& text = *CreateWidget<DamageTextWdgt>("wdgt_damage_text", &GetNode());
    m_l_dmg_text_widget.push_back(text);
    return text;
}

DamageTextWdgt& DamageTextMgr::Take(DmgTextType kind, Node* target) {
    const auto free = std::ranges::find_if(m_l_dmg_text_widget, [](const auto& text) { return !text->isShowing(); });
    // The pool grows when each widget is busy, so a text is never refused.
    DamageTextWdgt& text = free == m_l_dmg_text_widget.end() ? AddToPool() : **free;
    // The count of the kind is the step in depth: the first text gets 0, the next 1, and so on.
    // Words aren't counted and stay at the template's depths.
    text.Take(target, SpawnPositionOf(kind), kind == STRING ? 0 : m_shown_counts[NumberOf(kind)]++);
    return text;
}

void DamageTextMgr::Launch(DamageTextWdgt& text, DmgTextType kind, Node* target) {
    const auto is_earlier = [&](const Floating& other) { return other.kind == kind && other.target.Get() == target; };
    // Counted before this text joins the list, so that it neither pushes itself nor waits for
    // itself.
    const int earlier = static_cast<int>(std::ranges::count_if(m_floating, is_earlier));
    if (kind == DAMAGE) {
        int index = earlier;
        for (const Floating& other : m_floating) {
            // The list runs from the oldest to the newest, so three earlier texts get 3, 2 and 1.
            if (is_earlier(other)) other.text->RootMoveY(text.Height(), index--);
        }
    }
    m_floating.push_back({text, target, kind});
    Start(*this, Float(text, kind, earlier));
}

Routine DamageTextMgr::Float(Ref<DamageTextWdgt> text, DmgTextType kind, int earlier) {
    // With two earlier ticks of this target still listed, waiting or moving, the third waits 0.8
    // s. The number is fixed at launch and doesn't shrink if one ends sooner.
    if (kind != DAMAGE && earlier > 0) co_await Wait::Seconds(TURN_SECONDS * earlier);
    SetShown(text, true);
    if (kind == DAMAGE || kind == DOT) co_await Wait::Seconds(NUMBER_DELAY);
    text->motion = kind == DAMAGE ? HitMotion(*text) : kind == DOT ? TickMotion(*text) : MarkMotion(*text);
    text->motion.OnCompleted(this, [this, text] { Finish(text); });
}

void DamageTextMgr::Finish(Ref<DamageTextWdgt> text) {
    // A freed widget must not stay listed, or its next use could be counted and pushed under the
    // old target.
    std::erase_if(m_floating, [&](const Floating& other) { return other.text == text; });
    text->Free();
}
