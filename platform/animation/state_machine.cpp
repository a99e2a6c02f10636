// Reads state machines.
#include "platform/animation/state_machine.h"

#include <algorithm>

#include "base/text.h"

// Builds a state machine from an outline in two passes: each line below the root adds a state or a
// parameter, then every state is checked against the finished lists. Since names are compared only
// at the end, a way may lead to a state written further down. Whatever doesn't fit raises an
// error, which Asset::Decode logs before it gives no asset.
REGISTER_ASSET(StateMachine);

namespace {

StateWay ReadWay(const OutlineLine& line) {
    const std::vector<Word>& words = line.words;
    if (words[0].text != "on" || words.size() < 3) words[0].Fail("must be \"on\", a trigger and where it leads to");
    StateWay way;
    way.trigger = words[1].text;
    // The fields of a way refer to no asset or node, so empty links are enough.
    ReadFields(std::span(words).subspan(2), FieldsOf(way), {});
    return way;
}

// Relies on ReadLine having made sure of three words. Every line below a state must be a way.
AnimationState ReadState(const OutlineLine& line, const Links& links) {
    const std::vector<Word>& words = line.words;
    AnimationState state;
    state.name = words[1].text;
    // A missing asset is only logged, which leaves the state without a clip; an asset of another
    // kind fails the whole machine.
    state.clip = links.FindAsset(words[2], TagOf<AnimationClip>()).As<AnimationClip>();
    ReadFields(std::span(words).subspan(3), FieldsOf(state), links);
    for (const OutlineLine& way : line.children) state.ways.push_back(ReadWay(way));
    return state;
}

}  // namespace

// Of several states with one name the first is found. The pointer leads into m_states, so adding a
// state may invalidate it.
const AnimationState* StateMachine::Find(std::string_view name) const {
    const auto found = std::ranges::find(m_states, name, &AnimationState::name);
    return found == m_states.end() ? nullptr : &*found;
}

void StateMachine::Read(std::string bytes, const Links& links) {
    const std::vector<OutlineLine> lines = ParseOutline(bytes);
    for (const OutlineLine& line : OnlyLine(lines, KIND).children) ReadLine(line, links);
    if (m_states.empty()) throw ContentError("it has no state");
    for (const AnimationState& state : m_states) Check(state);
}

void StateMachine::ReadLine(const OutlineLine& line, const Links& links) {
    const std::vector<Word>& words = line.words;
    if (words[0].text == "state" && words.size() >= 3) {
        m_states.push_back(ReadState(line, links));
    } else if (words[0].text == "real" && words.size() == 3) {
        m_parameters.push_back({words[1].text, ReadAs<float>(words[2])});
    } else if (words[0].text == "trigger" && words.size() == 2) {
        m_parameters.push_back({words[1].text});
    } else {
        words[0].Fail("must be a state with its clip, a real with its value, or a trigger");
    }
}

void StateMachine::Check(const AnimationState& state) const {
    const auto require = [&](bool holds, std::string_view missing) {
        if (!holds) throw ContentError(Text::Fill("the state {0} names {1}, which is not there", state.name, missing));
    };
    const auto has_parameter = [&](std::string_view name) {
        return std::ranges::find(m_parameters, name, &StateParameter::name) != m_parameters.end();
    };
    // An empty speed means that no real scales the state, so it needs no parameter.
    require(state.speed.empty() || has_parameter(state.speed), state.speed);
    for (const StateWay& way : state.ways) {
        require(has_parameter(way.trigger), way.trigger);
        require(Find(way.to), way.to);
    }
}
