#include "features/common/player_plate.h"

#include "data/local_game_data.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PlayerPlate);

namespace {

constexpr UiText AT_LEVEL{2704};
constexpr UiText NO_GUILD{2954};

}  // namespace

Arena::ArenaUser PlayerAt(int rank, int score) {
    const UserProfile& profile = Player().profile();
    return {rank,          score,          profile.nickname,
            profile.level, profile.avatar, OrEmpty(Player().m_guilds.m_guild.GetJoinedGuild())};
}

void PlayerPlate::UpdateView(const Arena::ArenaUser& user) const {
    const bool has_guild = user.m_guild.guild_id != 0;
    SetText(m_name, user.m_str_nickname);
    if (m_level) SetText(m_level, AT_LEVEL(user.m_n_level));
    if (m_score) SetText(m_score, user.m_n_score);
    if (m_guild_name) SetText(m_guild_name, has_guild ? user.m_guild.guild_name : NO_GUILD());
    if (m_guild_icon)
        m_guild_icon->SetSpriteName(Tables().GetGuildIconSpriteName(has_guild ? user.m_guild.guild_icon : 0));
    ShowTier(user.m_n_rank, user.m_n_score);
}

void PlayerPlate::ShowTier(int rank, int score) const {
    const GameData::JoArenaRewardRow* row = Tables().GetArenaRewardByRankOrScore(rank, score);
    if (!row) return;
    if (m_tier) m_tier->SetSpriteName(GetRewardTierSpriteName(row->tier));
    if (m_tier_name) SetText(m_tier_name, GetRewardTierName(row->tier, row->n_tier_level));
}
