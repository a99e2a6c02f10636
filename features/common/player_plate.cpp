/*
 * Shows players on medals, portraits and plates, and builds the records that plates are filled
 * from. PlayerAt gathers the player's own profile and guild, and UserOf copies a ranking entry.
 * PlayerPlate::UpdateView fills the name and those parts that its template has, then leaves the
 * tier to ShowTier, which finds it by rank or score.
 */
#include "features/common/player_plate.h"

#include <cmath>

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "features/common/exp_bar.h"
#include "features/common/shared_texts.h"
#include "platform/controls/slider.h"
#include "protocol/proto_ex.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RankMedal);
REGISTER_COMPONENT(PlayerPortrait);
REGISTER_COMPONENT(PlayerPlate);

namespace {

constexpr UiText NO_GUILD{2954};

// Gold, silver and bronze.
constexpr Color MEDAL_COLORS[] = {Color::FromBytes(255, 207, 14), Color::FromBytes(200, 212, 225),
                                  Color::FromBytes(214, 132, 72)};
constexpr int MEDALS = std::size(MEDAL_COLORS);

}  // namespace

Arena::ArenaUser PlayerAt(int rank, int score) {
    const UserProfile& profile = Player().profile();
    // These go by position, so they must keep the order in which ArenaUser takes them.
    return {rank,          score,          profile.nickname,
            profile.level, profile.avatar, OrEmpty(Player().m_guilds.m_guild.GetJoinedGuild())};
}

protos::ArenaUser UserOf(const protos::ArenaLeaderboardResponse::Rank& entry) {
    return {.rank = entry.rank,
            .score = entry.score,
            .nickname = entry.nickname,
            .level = entry.level,
            .avatar = entry.avatar,
            .user_id = entry.user_id,
            .joined_guild = entry.joined_guild};
}

void ShowPlayerLevel(Label& level, Label& percent, ProgressBar& bar) {
    const UserProfile& profile = Player().profile();
    const float share = ExpBar::ShareOfPlayer(profile.level, profile.exp);
    SetText(&level, LevelText(profile.level));
    // Rounded down, so that a share of 0.999 reads 99% and a level that isn't finished doesn't
    // read 100%.
    SetText(&percent, Text::Fill("{0}%", Truncate<int>(std::floor(share * 100))));
    bar.SetValue(share);
}

void RankMedal::UpdateView(int rank, int place) const {
    const bool is_ranked = place > 0;
    // Places past the medals share one plate: place 2 gives rank_02, while 4 and 9 both give
    // rank_04.
    m_plate->SetSpriteName(is_ranked ? Text::Fill("rank_0{0}", std::min(place, MEDALS + 1)) : "rank_out");
    // Place 2 takes index 1, silver. A place of 0 must not become index -1, so it takes the last
    // colour.
    m_plate->SetColor(place > MEDALS ? ColorPreset::white : MEDAL_COLORS[is_ranked ? place - 1 : MEDALS - 1]);
    // The number is the rank, which may differ from the place that chose the medal.
    ShowText(m_number, is_ranked ? std::to_string(rank) : "");
}

void PlayerPortrait::UpdateView(const protos::Avatar& avatar) const {
    const int char_no = ProtoEx::GetAvatarCharNo(avatar);
    SetAtlasToSpriteForChar(*m_face, GameData::SpriteType::CHAR_THUMB, char_no, avatar.skin_id);
    UpdateRarity(*m_frame, Tables().GetCharRarity(char_no));
    SetShown(m_recoloured, CheckAnotherSkin(avatar.skin_id));
}

void PlayerPlate::UpdateView(const Arena::ArenaUser& user) const {
    // A guild id of 0 means none. The name then falls back to a fixed text, the icon to number 0
    // and the level to an empty text.
    const bool has_guild = user.m_guild.guild_id != 0;
    SetText(m_name, user.m_str_nickname);
    if (m_portrait) m_portrait->UpdateView(user.m_avatar);
    if (m_level) SetText(m_level, AT_LEVEL(user.m_n_level));
    if (m_score) SetText(m_score, user.m_n_score);
    if (m_guild_name) SetText(m_guild_name, has_guild ? user.m_guild.guild_name : NO_GUILD());
    if (m_guild_icon)
        m_guild_icon->SetSpriteName(Tables().GetGuildIconSpriteName(has_guild ? user.m_guild.guild_icon : 0));
    if (m_guild_level) ShowText(m_guild_level, has_guild ? AT_LEVEL(user.m_guild.guild_level) : "");
    ShowTier(user.m_n_rank, user.m_n_score);
}

void PlayerPlate::ShowTier(int rank, int score) const {
    // When the tables have no row for the standing, the tier's picture and name stay as they were.
    const GameData::JoArenaRewardRow* row = Tables().GetArenaRewardByRankOrScore(rank, score);
    if (row) ShowTier(row->tier, row->n_tier_level);
}

void PlayerPlate::ShowTier(GameData::TierType tier, int level) const {
    if (m_tier) m_tier->SetSpriteName(GetRewardTierSpriteName(tier));
    if (m_tier_name) SetText(m_tier_name, GetRewardTierName(tier, level));
}
