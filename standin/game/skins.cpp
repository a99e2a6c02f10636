// Skins: claiming those that an awakening earns, and wearing them.
#include <algorithm>

#include "protocol/lobby.h"
#include "protocol/progress.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct WornSkins {
    RECORD(WornSkins);

    // Holds at most one choice per character number, which Select keeps true by erasing before it
    // adds. A character without an entry wears no chosen skin.
    std::vector<SkinSelectRequest> FIELD(choices);
};

bool Owns(const Call& call, int skin_id) {
    return std::ranges::count(call.account.skins, skin_id) > 0;
}

void Select(Call& call, const SkinSelectRequest& request, SkinSelectResponse&) {
    auto& choices = call.Part<WornSkins>().choices;
    // The old choice goes first, whatever is asked for. Skin 0 therefore just takes the skin off
    // and needs no further checks.
    std::erase_if(choices, [&](const SkinSelectRequest& choice) { return choice.char_no == request.char_no; });
    if (request.skin_id == 0) return;
    // The skin must be one of this very character's, besides being owned.
    Require(Require(call.tables.GetCharAllyData(request.char_no)).FindSkin(request.skin_id));
    Require(Owns(call, request.skin_id));
    choices.push_back(request);
}

// The request names no skin, so it gets the first that the character has earned.
void Claim(Call& call, const SkinRewardRequest& request, SkinRewardResponse& reply) {
    const Character& character = call.OwnCharacter(request.char_id);
    const auto& skins = Require(call.tables.GetCharAllyData(character.no)).l_skin;
    // Takes the table's order and passes over owned skins, so repeated claims move along. With
    // skins at awakening 3 and 5, a character at 5 gets one, then the other, and a third claim is
    // refused.
    const auto earned = std::ranges::find_if(skins, [&](const GameData::CharSkin& skin) {
        return skin.term_type == GameData::CharSkinTerm::AWAKEN_UP && character.awaken >= skin.term_value &&
               !Owns(call, skin.skin_id);
    });
    Require(earned != skins.end());
    call.Grant(ItemInfo(ItemCategory::SKIN, std::to_string(earned->skin_id), 1), reply.reward);
}

void TellWorn(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    for (const SkinSelectRequest& choice : call.Part<WornSkins>().choices) {
        // Made is called inside the loop, so without a choice this share leaves the reply's `skin`
        // alone.
        Made(reply.skin).selected.push_back({.char_no = choice.char_no, .skin_id = choice.skin_id});
    }
}

const Routes ROUTES(Select, Claim);
const Shares SHARES(TellWorn);

}  // namespace
}  // namespace StandIn
