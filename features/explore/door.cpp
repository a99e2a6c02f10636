#include "features/explore/door.h"

#include "state/explore_result.h"
#include "state/notices.h"
#include "ui/dialog.h"
#include "ui/hooks.h"
#include "ui/loading.h"

namespace {

// Until there is a screen for it, a result only takes its loading screen away.
void ServeExploreResults() {
    Notices().on_explore_result.Add([](const ExploreResult& result) { HideLoading().Then(result.on_cancel); });
}

}  // namespace

AT_BOOT(ServeExploreResults);

namespace Explore {

void Open() {
    Dialog::TellNotReady();
}

}  // namespace Explore
