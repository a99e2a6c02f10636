// The tutorial steps that a player has passed.
#include "standin/game/tutorials.h"

#include <algorithm>

#include "protocol/progress.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct Tutorials {
    RECORD(Tutorials);
    // One big-endian number, with a bit for each save point.
    Bytes FIELD(flags);
};

// Marks a save point as passed. Doing so again changes nothing, because the bit is only ever set.
void Pass(Call& call, int save_point) {
    const auto& rows = call.tables.m_tutorial_save.Rows();
    // Only points from the table get through, which also keeps a made-up id from growing the
    // flags.
    Require(std::ranges::count(rows, save_point, &GameData::JoTutorialSavePointRow::save_point) > 0);
    // The last byte holds the points 0 to 7, so the number grows at the front, and the bits
    // already set keep their distance from the end.
    Bytes& flags = call.Part<Tutorials>().flags;
    while (std::ssize(flags) <= save_point / 8) flags.insert(flags.begin(), 0);
    // Point 10 is bit 2 of the second byte from the end, so passing it on empty flags gives the
    // bytes 04 00.
    flags.rbegin()[save_point / 8] |= 1 << save_point % 8;
}

void Info(Call& call, const TutorialInfoRequest&, TutorialInfoResponse& reply) {
    Made(reply.tutorial).flags = call.Part<Tutorials>().flags;
}

void Complete(Call& call, const TutorialCompleteRequest& request, TutorialCompleteResponse&) {
    Pass(call, request.id);
}

// tutorials [NAME...] [but=NAME]: exactly these are passed; `all` names every one.
void Passed(Call& call, const Words& words) {
    // Cleared first, so that points passed earlier don't survive.
    call.Part<Tutorials>() = {};
    const std::string left_out = words.TextOption("but");
    for (const GameData::JoTutorialSavePointRow& row : call.tables.m_tutorial_save.Rows()) {
        // Checked before the names, so the exception wins even over a name that is listed.
        if (left_out == NameOf(row.type)) continue;
        for (size_t i = 0; i < words.Count(); ++i) {
            if (words.Text(i) == "all" || words.Text(i) == NameOf(row.type)) Pass(call, row.save_point);
        }
    }
}

const Routes ROUTES(Info, Complete);
const Verb TUTORIALS("tutorials", Passed);

}  // namespace

bool HasPassed(Call& call, GameData::TutorialType tutorial) {
    const int save_point = call.tables.GetTutorialSavePoint(tutorial);
    const Bytes& flags = call.Part<Tutorials>().flags;
    // The number is only as long as its highest passed point needed. A point beyond its front was
    // never passed, and the length must be checked before the byte is read.
    return save_point / 8 < std::ssize(flags) && (flags.rbegin()[save_point / 8] >> save_point % 8 & 1) != 0;
}

}  // namespace StandIn
