// Awakening a character in its details: the warnings, the request, and the show that follows.
#include <optional>

#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "features/party/awakening/skill_open_popup_panel.h"
#include "features/party/awakening/toast_skill_panel.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "net/characters/character_requests.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace {

using GameData::SkillIndex;

constexpr UiText AWAKENING{2340};
constexpr UiText CHOOSE_MATERIAL{1730};
constexpr UiText FULLY_AWAKENED{2342};
constexpr UiText COPY_IS_AWAKENED{2489};
constexpr UiText COPY_WEARS_RUNES{2490};
constexpr UiText COPY_HAS_STARS{2696};
constexpr UiText COPY_HAS_LEVELS{2488};

constexpr float EFFECT_SECONDS = 1;

// What the player would lose with a copy, if anything.
std::optional<UiText> WarningFor(const CharInfo& copy) {
    if (copy.m_n_awaken >= 1) return COPY_IS_AWAKENED;
    if (copy.CheckEquipRune()) return COPY_WEARS_RUNES;
    if (copy.m_n_star > Tables().GetCharAllyData(copy.m_n_db_id)->star) return COPY_HAS_STARS;
    if (copy.m_n_level >= 2) return COPY_HAS_LEVELS;
    return std::nullopt;
}

// The skill that the character's last awakening has opened, if any.
std::optional<SkillIndex> OpenedSkill(const CharInfo& character) {
    const auto& tree = Tables().GetCharAllyData(character.m_n_db_id)->skill_tree;
    for (const SkillIndex slot : {SkillIndex::ACTIVE, SkillIndex::SKILL_0, SkillIndex::SKILL_1}) {
        if (tree.GetAwakenPriod(slot) == character.m_n_awaken) return slot;
    }
    return std::nullopt;
}

}  // namespace

Routine TeamEditPanel::CoAwaken(int64_t copy_inst_id, std::string rcode) {
    const CharRef copy = Player().roster.Find(copy_inst_id);
    const bool has_material = copy || !rcode.empty();
    if (!has_material || m_char_info->m_n_awaken >= Tables().ConstData().max_char_awaken) {
        Dialog::Tell(AWAKENING, has_material ? FULLY_AWAKENED : CHOOSE_MATERIAL);
        co_return;
    }
    if (const std::optional<UiText> warning = copy ? WarningFor(*copy) : std::nullopt) {
        if (!co_await Dialog::Ask(*warning)) co_return;
    }
    if (co_await Busy(ReqCharAwaken(m_char_info->m_n_inst_id, m_char_info->m_n_awaken + 1, copy_inst_id, rcode))) {
        Start(*this, CoAwakenProcess());
    }
}

Routine TeamEditPanel::CoAwakenProcess() {
    const InputHold hold;
    ClearStage(true);
    SetShown(m_gathering, true);
    co_await Wait::Seconds(EFFECT_SECONDS);
    SetShown(m_burst, true);
    co_await Wait::Seconds(EFFECT_SECONDS);
    SetShown(m_gathering, false);
    SetShown(m_burst, false);
    m_awaken_pane->OnSuccessRequest();
    // All returns first, as a pop-up keeps a still picture of what lies behind it.
    ClearStage(false);
    co_await Wait::Seconds(SLIDE_SECONDS);

    if (const std::optional<SkillIndex> slot = OpenedSkill(*m_char_info)) {
        ShowPopUp<SkillOpenPopupPanel>(m_char_info, *slot);
    } else {
        ShowPanel<ToastSkillPanel>(As::OVERLAY);
    }
    Kiln::SoundMgr::inst()->PlayEfx("snd_efx_content_success_popup");
    m_awaken_pane->PlaySkillUpEffect();
}

// Leaves the figure alone on the screen, or brings all else back.
void TeamEditPanel::ClearStage(bool clear) {
    m_dusk->Replay(clear);
    m_close_up->Replay(clear);
    PlayPane(!clear);
    PlayBasicTween({.forward = !clear, .with_top_bar = true});
}
