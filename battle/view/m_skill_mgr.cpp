/*
 * Turns a cast into a motion by looking up a director by name or by skill type, and runs the
 * camera works that directors ask for. Open must come first, since it makes the directors and the
 * ordinary camera works; films are added one by one as the battle opens. Close drops the films but
 * keeps the rest, so a later Open finds them and returns at once. Playing a camera work sets
 * currentCamWork, which stopping it or closing clears again.
 */
#include "battle/view/m_skill_mgr.h"

#include <algorithm>

#include "base/log.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/directors/me_skill_base.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/assets/pool_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "platform/draw/camera.h"
#include "state/global_app.h"
#include "state/present.h"
#include "ui/interface.h"

REGISTER_COMPONENT(MSkillMgr);

namespace {

using Kiln::PoolMgr;

// The components that a skill's row may name.
constexpr std::array<std::string_view, 6> DIRECTORS = {"Me_Normal", "Me_Lane_Common", "Me_Active",
                                                       "Me_OnHit",  "Me_OnDeath",     "Me_PassiveCommon"};
// Not a director itself: in a skill's row it means the same as an empty name, that the skill's
// type decides.
constexpr std::string_view DEFAULT_DIRECTOR = "MeSkill_0";
constexpr std::string_view FILM_DIRECTOR = "Me_Active";

// In the order of CameraWork.
constexpr std::array CAMERA_WORKS = {"motion_short_normal_timeline", "motion_long_normal_timeline",
                                     "motion_short_active_timeline", "motion_long_active_timeline"};

bool NamesDefault(std::string_view motion_script_name) {
    return motion_script_name.empty() || motion_script_name == DEFAULT_DIRECTOR;
}

// Takes a camera work that was made hidden; none for a template that is none.
Ref<CamWorkPrfData> TakeCameraWork(const Node* made) {
    const Ref<CamWorkPrfData> work = made ? made->Get<CamWorkPrfData>() : nullptr;
    // The work is started by an explicit call in Play, so its director must not start on its own
    // when the node is activated.
    if (work && work->m_director) work->m_director->plays_by_itself = false;
    return work;
}

void Play(CamWorkPrfData& work) {
    // Set here rather than by the callers, because PlayCameraWork replaces the whole of m_param
    // just before.
    work.m_param.m_b_use_auto_settarget = true;
    // The node is hidden between uses, so it is activated before playing; Stop goes the opposite
    // way.
    work.GetNode().SetActive(true);
    work.Play();
}

void Stop(CamWorkPrfData& work) {
    work.Stop();
    work.GetNode().SetActive(false);
}

// Undoes what PlayCameraWork does to the map: the rig's brain is switched off before the camera
// takes back its own settings.
void ReturnMapCamera() {
    MMapMgr::inst()->ToggleCamrigBrain(false);
    MMapMgr::inst()->ResetCameraSetting();
}

}  // namespace

void MSkillMgr::Open() {
    if (!m_skills.empty()) return;
    // These are made whether or not a row names them, since the defaults by type rely on them.
    for (const std::string_view name : DIRECTORS) AddSkillMotionScript(name);
    // As all accepted names have been made by now, this pass adds no director; it reports the rows
    // that name something outside the list.
    for (const GameData::JoSkillDataRow& skill : Tables().m_skill_data.m_d_rows) {
        if (NamesDefault(skill.motion_script_name) || AddSkillMotionScript(skill.motion_script_name)) continue;
        Log::Error("Can't Find MeSkillBase Script, ID : {0}, MotionScriptName : {1}", skill.id,
                   skill.motion_script_name);
    }
    PrepareCameraWork();
}

void MSkillMgr::Close() {
    // The map's camera is only reset if a camera work was still current.
    if (std::exchange(currentCamWork, nullptr)) ReturnMapCamera();
    for (const auto& [type, work] : m_d_camwork_data) {
        work->Close();
        work->GetNode().SetActive(false);
    }
    // The map is emptied as the loop begins, and each film's asset is unloaded by name. The next
    // battle has to prepare its films again.
    for (const auto& [name, work] : std::exchange(m_d_special_camwork_data, {})) {
        if (work) work->Close();
        PoolMgr::inst()->UnLoadSingleAsset(name);
    }
    for (const auto& [name, director] : m_skills) director->Close();
    m_active_cutin_root->SetActive(false);
    specialCamWorkPlaying = m_b_last_target_motion_is_playing = false;
    m_b_skill_motion_playing = m_b_active_cutin_activate = false;
}

void MSkillMgr::OnWake() {
    GlobalApp::inst()->on_quality_applied.Add(this, &MSkillMgr::ApplyQuality);
}

void MSkillMgr::ApplyQuality(const QualityFlags& flags) {
    // Casting, target, status and cutscene sounds hang on the extras; voices, hit sounds and all
    // effects on the basics. With basics on and extras off, a hit is still seen and heard, but its
    // target's own sound is not.
    m_b_enable_cutscene_sound = m_b_enable_src_sound = m_b_enable_dst_sound = m_b_enable_altered_status_sound =
        flags.skill_extras;
    m_b_enable_skill_voice_sound = m_b_enable_hit_sound = flags.skill_basics;
    m_b_enable_weapon_effect = m_b_enable_src_effect = m_b_enable_dst_effect = m_b_enable_add_effect =
        m_b_enable_hit_effect = flags.skill_basics;
}

// Directors.

bool MSkillMgr::AddSkillMotionScript(std::string_view motion_script_name) {
    // The list is checked before the name reaches the component system, so a row can create
    // nothing but a director.
    if (!std::ranges::count(DIRECTORS, motion_script_name)) return false;
    // A name met twice keeps its first component, and the call still counts as a success.
    if (!m_skills.contains(motion_script_name)) {
        m_skills.emplace(motion_script_name, GetNode().Add(motion_script_name).As<MeSkillBase>());
    }
    return true;
}

std::string_view MSkillMgr::GetDefaultMeSkillNameBySkillType(BE_SKILL_TYPE type) {
    // The two families are tested before the single types, so a type that belongs to one never
    // reaches the switch.
    if (IsActiveFamily(type)) return "Me_Lane_Common";
    if (IsNormalFamily(type)) return "Me_Normal";
    switch (type) {
        case BE_SKILL_TYPE::ON_BIRTH: return "Me_PassiveCommon";
        case BE_SKILL_TYPE::ON_HIT: return "Me_OnHit";
        case BE_SKILL_TYPE::ON_DEATH: return "Me_OnDeath";
        case BE_SKILL_TYPE::BEFORE_NORMAL:
        case BE_SKILL_TYPE::AFTER_NORMAL: return "Me_Normal";
        default: return {};
    }
}

Ref<MeSkillBase> MSkillMgr::GetMeSkillBase(std::string_view motion_script_name, BE_SKILL_TYPE type) const {
    // For "MeSkill_0" and ON_HIT this looks for "Me_OnHit". A type without a default gives the
    // empty name, which is never a key, and so ends in none. An unknown name does not fall back on
    // the type.
    const auto found =
        m_skills.find(NamesDefault(motion_script_name) ? GetDefaultMeSkillNameBySkillType(type) : motion_script_name);
    return found == m_skills.end() ? nullptr : found->second;
}

std::string MSkillMgr::FilmOf(int char_no) const {
    // An entry in films wins over the tables.
    const auto given = films.find(char_no);
    return given == films.end() ? Tables().GetCharActiveCamworkPrfName(char_no) : given->second;
}

Ref<MeSkillBase> MSkillMgr::DirectorOf(const MSkillDesc& desc) const {
    const auto* skill = Tables().GetSkillData(desc.m_skill_db_id);
    if (!skill) {
        Log::Error("Can't Get SkillData From LocalGameData, Skill Id : {0}", desc.m_skill_db_id);
        return nullptr;
    }
    // Only the type ACTIVE itself is filmed, and only with full 3D characters and a film to show.
    // The film then overrules the row's name; otherwise the row or the type decides as usual.
    const bool is_filmed = desc.m_skill_type == BE_SKILL_TYPE::ACTIVE && MCharMgr::inst()->m_b_use_full3d_char &&
                           !FilmOf(desc.m_src->m_n_db_id).empty();
    const auto director = GetMeSkillBase(is_filmed ? FILM_DIRECTOR : skill->motion_script_name, desc.m_skill_type);
    if (!director)
        Log::Error("Can't Find MotionScript in MSkillMgr, MotionScriptName : {0}", skill->motion_script_name);
    return director;
}

void MSkillMgr::Perform(MSkillDesc& desc) {
    MeSkillBase* director = DirectorOf(desc);
    // Handing the step back keeps the battle from waiting for a motion that will never play.
    if (!director) return MeSkillBase::HandBack(desc);
    // Both are set before the director runs, so IsActiveSkillPlaying already answers for this cast
    // while it begins.
    m_b_skill_motion_playing = true;
    m_last_played_skill_type = desc.m_skill_type;
    director->Perform(desc);
}

bool MSkillMgr::IsActiveSkillPlaying() const {
    // The last type outlives its motion, so it only counts together with the flag.
    return m_b_skill_motion_playing && IsActiveFamily(m_last_played_skill_type);
}

// Camera works.

void MSkillMgr::PrepareCameraWork() {
    // The index serves as the CameraWork value: 2 is ACTIVE_MELEE and takes
    // "motion_short_active_timeline". Reordering either list alone would mix them up. A template
    // that cannot be made is left out here and reported when it is asked for.
    for (size_t type = 0; type < CAMERA_WORKS.size(); ++type) {
        const char* name = CAMERA_WORKS[type];
        const auto made = PoolMgr::inst()->Create(name, {.parent = &GetNode(), .active = false});
        if (const auto work = TakeCameraWork(made)) m_d_camwork_data[static_cast<CameraWork>(type)] = work;
    }
}

Ref<CamWorkPrfData> MSkillMgr::FindCameraWork(CameraWork type) const {
    // Being switched off is no error, so it is not logged.
    if (!m_b_enable_camerawork) return nullptr;
    const auto found = m_d_camwork_data.find(type);
    if (found != m_d_camwork_data.end()) return found->second;
    Log::Error("Can't Find Timeline Asset : {0}", type);
    return nullptr;
}

void MSkillMgr::PlayCameraWork(CameraWork type, const MChar& src, const MChar* dst, std::vector<Ref<Node>> in_sight) {
    CamWorkPrfData* work = FindCameraWork(type);
    if (!work) return;
    const MMapMgr& map = *MMapMgr::inst();
    // Fitted before playing, so the close-up matches the map camera's present size.
    work->FitCamSizeToMapCamera(map.orgCameraOrthoSize(), map.baseCameraOrthoSize());
    map.ToggleCamrigBrain(true);
    currentCamWork = work;
    // The whole of it is replaced, so no target or hidden object of an earlier cast remains.
    // Without a target, m_dst_target is null.
    work->m_param = {.m_camrig_brain = map.camrigBrain(),
                     .m_main_target = src.prfData,
                     .m_dst_target = dst ? dst->prfData : nullptr,
                     .m_l_disactive_objects = {&InterfaceCamera().GetNode()},
                     .m_l_changelayer_objects = std::move(in_sight)};
    Play(*work);
}

void MSkillMgr::StopCameraWork(CameraWork type) {
    CamWorkPrfData* work = FindCameraWork(type);
    if (!work) return;
    Stop(*work);
    ReturnMapCamera();
    currentCamWork = nullptr;
}

void MSkillMgr::PrepareSpecialCameraWork(const std::string& name) {
    // Characters who share a film share one instance of it.
    if (name.empty() || m_d_special_camwork_data.contains(name)) return;
    PoolMgr& pools = *PoolMgr::inst();
    const Ref<CamWorkPrfData> work = TakeCameraWork(
        pools.Spawn(name, {.position = m_special_camwork_position, .parent = &GetNode(), .active = false}));
    // A film that cannot be spawned leaves no entry.
    if (!work) return;
    m_d_special_camwork_data[name] = work;
    // Its sounds and effects are pooled now, so that nothing has to load while the film runs.
    for (const std::string& sound : work->m_l_sound_clips) pools.PreSpawn(sound);
    for (const std::string& effect : work->m_l_effect_clips) pools.PreSpawn(effect);
    work->ToggleCameras(true);
}

void MSkillMgr::PlaySpecialCameraWork(const std::string& name, const MChar& src, const MChar* dst) {
    if (!m_b_enable_camerawork) return;
    // The film must have been prepared: at throws for a name that has no entry.
    currentCamWork = m_d_special_camwork_data.at(name);
    specialCamWorkPlaying = true;
    currentCamWork->m_param.m_main_target = src.prfData;
    // Unlike PlayCameraWork this sets single fields, so when the film uses no target, m_dst_target
    // keeps its value.
    if (dst && currentCamWork->useDstChar()) currentCamWork->m_param.m_dst_target = dst->prfData;
    Play(*currentCamWork);
}

void MSkillMgr::StopSpecialCameraWork() {
    // Cleared even while camera works are switched off. The map's camera needs no return here,
    // since playing a film does not switch the rig's brain on.
    specialCamWorkPlaying = false;
    if (m_b_enable_camerawork && currentCamWork) Stop(*std::exchange(currentCamWork, nullptr));
}

float MSkillMgr::UnHoldCameraWork() {
    if (!currentCamWork || !m_b_enable_camerawork || !currentCamWork->m_b_holded) return 0;
    currentCamWork->UnHold();
    // Read after the release, so it is the time that remains from now on.
    return currentCamWork->SecondsLeft();
}
