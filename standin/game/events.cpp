// What the client asks about the running events after every login. Nothing has been collected or bought in them.
#include "protocol/event_mission.h"
#include "protocol/event_shop.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

void Missions(Call&, const EventMissionInfoRequest&, EventMissionInfoResponse&) {}

void OpenFestival(Call&, const OpenFestivalInfoRequest&, OpenFestivalInfoResponse& reply) {
    Made(reply.info);
}

void Packages(Call&, const PackageShopInfoRequest&, PackageShopInfoResponse&) {}

void HotDeals(Call&, const HotdealShopInfoRequest&, HotdealShopInfoResponse&) {}

const Routes ROUTES(Missions, OpenFestival, Packages, HotDeals);

}  // namespace
}  // namespace StandIn
