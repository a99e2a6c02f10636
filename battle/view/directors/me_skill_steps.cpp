// The steps before and after an attack.

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/directors/me_skill_base.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/overlay/cutin_panel.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "platform/tween/tweens.h"
#include "ui/input_lock.h"
#include "ui/panels.h"

namespace {

// The time between two notes on one character.
constexpr float NOTE_SECONDS = 0.7f;
// OpenActive hands this to the effect as its length; the routine itself does not wait for it.
constexpr float ACTIVE_START_SECONDS = 1;
constexpr float BEFORE_CUTIN_SECONDS = 0.1f;
constexpr float DASH_LINES_SECONDS = 1;
constexpr float DASH_DUST_SECONDS = 2;
constexpr float AFTER_DASH_SECONDS = 0.3f;
// The manager's duration of a dash is that for so many units.
constexpr float DASH_UNITS = 10;

// Time grows with the distance still to go. If the manager's duration is 0.2, a way of 25 units
// takes 0.2 * 25 / 10 = 0.5 seconds, and a figure that is already there gets 0.
float DashSeconds(const Node& figure, Vec3 to) {
    return MSkillMgr::inst()->m_f_dash_motion_duration * (to - figure.WorldPosition()).Length() / DASH_UNITS;
}

// A character without a bar is passed over, so callers need not check for one.
void ShowBar(const MChar& view, bool on) {
    if (const StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(view.m_n_bchar_inst_id)) bar->SetVisible(on);
}

// A pause may begin in the frame in which a wait for game time ends. A cut-in would then take the menu's input and
// camera.
bool IsUnderWay() {
    return !BattleMgr::inst()->IsPaused();
}

// Having no camera work at all counts as not playing, so a cast without any isn't held up by the
// two camera waits.
bool IsCameraPlaying() {
    const CamWorkPrfData* work = MSkillMgr::inst()->currentCamWork;
    return work && work->state() == PlayState::Playing;
}

}  // namespace

Ref<Node> MeSkillBase::OpenActive() const {
    const MSkillMgr& skills = *MSkillMgr::inst();
    if (skills.m_b_enable_map_black_motion) MMapMgr::inst()->ShowBlackBoard();
    if (skills.m_b_enable_cutscene_sound) PlayVoice(GetMotionInfo().src_snd_cutscene_voice_name);
    return PlayEffectAt(BattleEffect::ACTIVE_START, *m_src_mchar, ACTIVE_START_SECONDS);
}

// Without a descriptor for this phase the step still lasts as long as one note, 0.7 seconds. With
// one, its length comes from the notes alone, so damage and extra values without notes add no
// wait.
Routine MeSkillBase::CoBeforeAttack() {
    if (!Cast().m_before_attack_desc) co_return co_await Wait::Seconds(NOTE_SECONDS);
    const MSkillDesc& before = *Cast().m_before_attack_desc;
    std::ranges::for_each(before.m_dmg_order.m_l_dmgs, CommonDamageDescMotion);
    std::ranges::for_each(before.m_l_extra_desc, ShowExtraValue);
    co_await CoCommonAlteredStatusDescMotion(before);
}

// The cast's own notes appear together, and those that followed on the attack one after another.
// Mana and thumbs come last, so they change after the final note has begun. Without an
// after-attack descriptor nothing is waited for.
Routine MeSkillBase::CoTellOutcome() {
    ShowNotesAtOnce(Cast());
    if (const auto& after = Cast().m_after_attack_desc) {
        std::ranges::for_each(after->m_dmg_order.m_l_dmgs, ShowAddedDamage);
        std::ranges::for_each(after->m_l_extra_desc, ShowExtraValue);
        co_await CoCommonAlteredStatusDescMotion(*after);
    }
    UpdateManaAndThumbs();
}

// The manager's flag is up from before the first wait until the interface is back. The early
// return comes before it is raised, so a cast without a cut-in leaves it alone.
Routine MeSkillBase::CoActiveCutinMotion() const {
    MSkillMgr& skills = *MSkillMgr::inst();
    const Ref<CutinPanel> cutin = FindPanel<CutinPanel>();
    if (!skills.m_b_enable_active_cutin || !cutin) co_return;
    skills.m_b_active_cutin_activate = true;
    co_await Wait::Seconds(BEFORE_CUTIN_SECONDS);
    co_await Wait::Until(IsUnderWay);

    // Created after the wait for a pause to end, and kept for its lifetime: nothing reads it, but
    // it lasts until the routine is over, so it spans both the hiding and the return of the
    // interface.
    const InputHold hold;
    ShowInterface(false);
    co_await Wait::EndOfFrame();
    // The panel gets its content before its node is switched on, so it doesn't appear with the
    // caster of an earlier cut-in.
    cutin->UpdateView({.skill_id = Cast().m_skill_db_id,
                       .is_ally = IsAlly(Source()),
                       .char_no = Source().m_n_db_id,
                       .skin_no = RecordOf(Source()).m_n_applied_skin_id,
                       .is_raid_boss = IsRaidBoss(Source())});
    cutin->GetNode().SetActive(true);
    skills.m_active_cutin_root->SetActive(true);
    co_await Wait::Seconds(skills.m_f_cutin_total_duration);

    skills.m_active_cutin_root->SetActive(false);
    co_await Wait::EndOfFrame();
    // A pause may also have begun while the cut-in ran. The interface then stays hidden, and the
    // flag stays up, until the pause is over.
    co_await Wait::Until(IsUnderWay);
    ShowInterface(true);
    skills.m_b_active_cutin_activate = false;
    KUCamera::ClearIgnoreAllEvents();
}

// Left as they are: the caster, raid bosses, hidden characters, inactive figures, and whoever
// stands on a marked tile. The target tiles must therefore be marked before this runs, or the
// targets would be tinted as well.
void MeSkillBase::ChangeOtherMchars() {
    for (const Ref<MChar>& view : MCharMgr::inst()->ActiveChars()) {
        if (!view || view == m_src_mchar || !view->GetNode().IsActive()) continue;
        const BeChar* bchar = Caster().GetBeCharAnySide(view->m_n_bchar_inst_id);
        if (!bchar || IsRaidBoss(*bchar) || bchar->isHide()) continue;
        if (std::ranges::count(m_l_target_tile, view->lastMovedTile)) continue;
        view->ChangeColor(MSkillMgr::inst()->m_nonmain_motion_char_color);
        ShowBar(*view, false);
        // Exactly those who were changed are noted, so that ResetOtherMChars doesn't show the bar
        // of anyone who was skipped here.
        m_other_mchar.push_back(view);
    }
}

void MeSkillBase::ResetOtherMChars() {
    // The exchange empties the list before the loop, so a second call does nothing. A noted figure
    // may be gone by now, hence the null check.
    for (MChar* view : std::exchange(m_other_mchar, {})) {
        if (!view) continue;
        view->ResetColor();
        ShowBar(*view, true);
    }
}

// Without a victim it ends before an origin is noted. HasDashed then stays false, which tells a
// director that there is no way back to play.
Routine MeSkillBase::CoPlayDashMotion() {
    const BeChar* victim = GetMainVictimBChar();
    if (!victim) co_return;
    const MSkillMgr& skills = *MSkillMgr::inst();
    Node& figure = m_src_mchar->GetNode();
    const Vec3 offset = IsAlly(*victim) ? skills.m_dash_motion_offset_for_ally : skills.m_dash_motion_offset_for_enemy;
    // Aims at the victim's tile and not at its figure. The offset depends on the victim's side.
    const Vec3 goal = TileOf(*victim)->GetNode().WorldPosition() + offset;
    const float seconds = DashSeconds(figure, goal);
    // Must be noted before the tween moves the figure, since ReverseDashMotion returns to this
    // very point.
    m_dash_origin = figure.WorldPosition();
    co_await Wait::EndOfFrame();

    PlayEffectOn(BattleEffect::DASH_LINES, *m_src_mchar, DASH_LINES_SECONDS);
    PlayEffectOn(BattleEffect::DASH_DUST, *m_src_mchar, DASH_DUST_SECONDS);
    m_src_mchar->AnimatePlay(ANIM_TYPE::idle);
    Tweens::Move(&figure, goal, seconds).SetEase(skills.m_dash_motion_ease).SetDelay(skills.m_f_reverse_dash_delay);
    // The tween sets out after its delay, so the blur gets both spans: a delay of 0.1 and a dash
    // of 0.5 make 0.6 seconds.
    MMapMgr::inst()->BlurMotion(skills.m_f_reverse_dash_delay + seconds);
    co_await Wait::Seconds(seconds);
    co_await Wait::EndOfFrame();
    co_await Wait::Seconds(AFTER_DASH_SECONDS);
}

// To be called after a dash, when HasDashed is true, because the origin is read without a check.
// The time is reckoned anew from where the figure stands now. There is no delay here, so tween,
// blur and wait share one length.
Routine MeSkillBase::ReverseDashMotion() const {
    m_src_mchar->DestroyAllAlteredStatusEffects();
    co_await Wait::EndOfFrame();
    Node& figure = m_src_mchar->GetNode();
    const float seconds = DashSeconds(figure, *m_dash_origin);
    Tweens::Move(&figure, *m_dash_origin, seconds);
    MMapMgr::inst()->BlurMotion(seconds);
    co_await Wait::Seconds(seconds);
    co_await Wait::EndOfFrame();
}

void MeSkillBase::UpdateMana() const {
    if (Cast().m_b_need_mana_update) Caster().Report().OnUpdateMana(false);
}

// Mana and thumbs have separate flags in the cast, so either can change without the other. Mana
// goes first.
void MeSkillBase::UpdateManaAndThumbs() const {
    UpdateMana();
    if (!Cast().m_b_need_char_thumbs_update) return;
    Fight().UpdateActiveStates(true, true);
    Fight().UpdateActiveStates(true, false);
}

Routine MeSkillBase::CoCameraYields() {
    // The playing check comes first and also proves that there is a camera work, so its hold flag
    // can be read without another null check.
    co_await Wait::Until([] { return !IsCameraPlaying() || MSkillMgr::inst()->currentCamWork->m_b_holded; });
}

// Stricter than CoCameraYields: a work that is held while its state is still Playing lets that one
// through, but keeps this one waiting.
Routine MeSkillBase::CoCameraStops() {
    co_await Wait::Until([] { return !IsCameraPlaying(); });
}

// The report goes out for each note whose target is still in battle, whether or not it has a view.
// The text is for one kind of note: no status type, but a category to delete, which means that a
// whole category was taken away.
void MeSkillBase::CommonAlteredStatusDescMotion(const MAlteredStatusDesc& note) {
    BeChar* target = Caster().GetBeCharInBattle(note.m_dst_inst_id);
    if (!target) return;
    Caster().Report().OnUpdateAlteredStatusEffect(*target, note.m_type);
    const bool takes_category =
        note.m_type == AlteredStatusType::NONE && note.m_del_category != BattleEngine::AlteredStatusCategory::NONE;
    // The text is attached to the figure's node, so it needs a view that has not disappeared.
    if (const MChar* view = ViewOf(target); takes_category && view && !view->isDisappeared()) {
        DamageTextMgr::inst()->ShowAlteredStatusText(note.m_type, &view->GetNode(), note.m_del_category);
    }
}

void MeSkillBase::ShowNotesAtOnce(const MSkillDesc& desc) {
    std::ranges::for_each(desc.m_l_altered_status, CommonAlteredStatusDescMotion);
}

Routine MeSkillBase::CoCommonAlteredStatusDescMotion(const MSkillDesc& desc) {
    // A copy, because the cast's descriptor is const and has to keep its own order.
    std::vector<MAlteredStatusDesc> notes(desc.m_l_altered_status.begin(), desc.m_l_altered_status.end());
    if (notes.empty()) co_return;
    // Brings the notes of one character next to each other, in the order in which they were
    // applied. The loop below counts on that, as it compares a note with its neighbour only. Equal
    // keys keep the cast's order.
    std::ranges::stable_sort(notes, {},
                             [](const auto& note) { return std::pair(note.m_dst_inst_id, note.m_applied_index); });
    int earlier = 0;
    int most = 0;
    for (size_t i = 0; i < notes.size(); ++i) {
        // Counts the notes that the same character has before this one. Targets 4, 7, 4, 4 are
        // sorted to 4, 4, 4, 7 and get 0, 1, 2, 0, so delays of 0, 0.7, 1.4 and 0 seconds.
        earlier = i > 0 && notes[i].m_dst_inst_id == notes[i - 1].m_dst_inst_id ? earlier + 1 : 0;
        most = std::max(most, earlier);
        // Each note runs as a routine of its own, so different characters show theirs side by
        // side.
        Start(*this, CoAlteredStatusDescMotionWithDelay(notes[i], earlier * NOTE_SECONDS));
    }
    // Waits until the last note is due, not until it has been read: 1.4 seconds for three notes on
    // one character, and 0 if nobody has more than one.
    co_await Wait::Seconds(most * NOTE_SECONDS);
}

// Takes the note by value, so it doesn't depend on the caller's sorted list while it waits.
Routine MeSkillBase::CoAlteredStatusDescMotionWithDelay(MAlteredStatusDesc note, float delay) {
    if (delay > 0) co_await Wait::Seconds(delay);
    CommonAlteredStatusDescMotion(note);
}
