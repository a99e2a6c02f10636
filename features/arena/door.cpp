#include "features/arena/door.h"

namespace Arenas {

Job<> PresentMatch() {
    const Job<> passed_over;
    passed_over.Finish();
    return passed_over;
}

}  // namespace Arenas
