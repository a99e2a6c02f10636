// The eight kinds of director, and the way between them and the script's records.
#pragma once

#include <functional>
#include <memory>

#include "data/tutorial_script.h"
#include "story/tutorials/tutorial_ruler.h"

namespace Tutorial {

// The scenario that a record describes. A director that can't work is logged and left out.
std::unique_ptr<Kiln::Scenario> MakeScenario(const ScenarioParam& param, std::function<void()> sequence_finish);
// The records of the sequences that have a director.
std::vector<SequenceParam> RecordsOf(const Kiln::Scenario& scenario);

}  // namespace Tutorial
