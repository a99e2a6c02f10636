// The states and the time of an animator.
#include "platform/animation/animator.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "base/registry.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(Animator);

namespace {

// Frame times never add up to a length exactly, so a time this near to an end counts as there.
constexpr float TOLERANCE = 1e-4f;
// A state that has run out fades into the first one over so many seconds.
constexpr float RETURN_SECONDS = 0.12f;

// The enabled players, in the order in which they were enabled. OnEnable and OnDisable keep it up
// to date.
std::vector<Ref<Animator>> live;

const PhaseHook ADVANCE(Phase::Animation, Animator::AdvanceAll);

float LengthOf(const AnimationState& state) {
    return state.clip ? state.clip->Length() : 0;
}

// A looping clip without length counts as one that doesn't loop, which keeps Show from dividing by
// 0.
bool Loops(const AnimationState& state) {
    return state.clip && state.clip->Loops() && LengthOf(state) > 0;
}

}  // namespace

void Animator::AdvanceAll() {
    // Clips and behaviours may show and hide other players.
    static std::vector<Ref<Animator>> due;
    // Works on a copy, as the list may change under the loop; a static one reuses its memory. A
    // player that was hidden meanwhile has no state any more and is passed over.
    due = live;
    for (const Ref<Animator> player : due) {
        if (player && player->Current()) Guarded([&] { player->Advance(Clock::Delta()); });
    }
}

void Animator::SetMachine(AssetRef<StateMachine> machine) {
    if (machine == m_machine) return;
    m_machine = machine;
    TakeMachine();
    // A player that isn't live only takes the machine over; OnEnable begins it later.
    if (IsLive()) Begin();
}

// A share of 0.25 fades into a clip of 2 seconds over half a second. A state without a clip has
// length 0 and so appears at once.
void Animator::CrossFade(std::string_view state, float share) {
    if (const AnimationState* next = FindOrLog(state)) Enter(*next, share * LengthOf(*next));
}

void Animator::ShowAt(std::string_view state, float seconds) {
    const AnimationState* next = FindOrLog(state);
    if (!next) return;
    // A state that is playing already isn't entered again, so its behaviours get no second
    // OnEnter.
    if (next != m_state) Enter(*next, 0);
    m_time = std::max(seconds, 0.0f);
    m_fade_seconds = 0;
    Show();
}

std::string_view Animator::CurrentState() const {
    return Current() ? std::string_view(m_state->name) : std::string_view();
}

float Animator::NormalizedTime() const {
    if (!Current()) return 0;
    // A state without length counts as played through.
    return LengthOf(*m_state) > 0 ? m_time / LengthOf(*m_state) : 1;
}

void Animator::SetReal(std::string_view name, float value) {
    const auto found = std::ranges::find(m_parameters, name, &StateParameter::name);
    if (found != m_parameters.end()) found->value = value;
}

void Animator::OnEnable() {
    live.push_back(this);
    Begin();
}

void Animator::OnDisable() {
    std::erase(live, Ref(this));
    // Also ends an Advance that is under way, since Current() gives null from here on.
    m_state = nullptr;
}

const AnimationState* Animator::FindOrLog(std::string_view state) const {
    if (!IsLive() || !m_machine) return nullptr;
    const AnimationState* found = m_machine->Find(state);
    if (!found) Log::Error("The state machine {0} has no state {1}", m_machine->Name(), state);
    return found;
}

// The name must be among the machine's parameters, because the search result is read without a
// check.
float Animator::ValueOf(std::string_view parameter) const {
    return std::ranges::find(m_parameters, parameter, &StateParameter::name)->value;
}

void Animator::TakeMachine() {
    m_state = nullptr;
    m_parameters.clear();
    // A new vector instead of a cleared one, so that a Tell under way keeps the objects it is
    // going through.
    m_behaviours = std::make_shared<std::vector<Behaviours>>();
    if (!m_machine) return;
    m_parameters = m_machine->Parameters();
    for (const AnimationState& state : m_machine->States()) {
        // Each state gets an entry, even without behaviours, because Tell finds them by the
        // state's index.
        Behaviours& behaviours = m_behaviours->emplace_back();
        for (const std::string& name : state.behaviours) {
            if (auto made = MakeByName<StateBehaviour>(name)) {
                behaviours.push_back(std::move(made));
            } else {
                Log::Error("The state machine {0} names the unknown behaviour {1}", m_machine->Name(), name);
            }
        }
    }
}

void Animator::Begin() {
    if (!m_machine) return;
    Enter(m_machine->States().front(), 0);
    Show();
}

// Everything is set before the behaviours hear of it, because OnEnter may itself enter another
// state, which must not be overwritten afterwards.
void Animator::Enter(const AnimationState& state, float fade_seconds) {
    m_state = &state;
    m_time = 0;
    m_fade_seconds = fade_seconds;
    m_pose.Change(GetNode(), state.clip);
    Tell(&StateBehaviour::OnEnter);
}

void Animator::Tell(void (StateBehaviour::*call)(Animator&)) {
    const auto behaviours = m_behaviours;
    // The index is the state's distance from the start of the machine's states, so m_state must
    // point into the present machine. If a behaviour changes the state, the rest of the old
    // state's behaviours are still called.
    for (const auto& behaviour : (*behaviours)[m_state - m_machine->States().data()]) ((*behaviour).*call)(*this);
}

void Animator::Advance(float seconds) {
    const AnimationState& first = m_machine->States().front();
    // The end is left a frame late, so that whoever waits for the last frame gets to see it.
    const bool has_run_out = !Loops(*m_state) && m_time + TOLERANCE >= LengthOf(*m_state);
    if (has_run_out && !m_state->stays && m_state != &first) Enter(first, RETURN_SECONDS);
    // OnEnter may have hidden this player, and so may the way taken here; hence the check before
    // and after.
    if (Current()) TakeOpenWay();
    if (!Current()) return;
    // A negative speed counts as 0: the state stands still but never runs backwards.
    m_time += seconds * (m_state->speed.empty() ? 1 : std::max(ValueOf(m_state->speed), 0.0f));
    Tell(&StateBehaviour::OnUpdate);
    Show();
}

// Takes at most one way a frame, the first whose trigger is set. Only that trigger is used up;
// others stay set for later frames.
void Animator::TakeOpenWay() {
    for (const StateWay& way : m_state->ways) {
        if (ValueOf(way.trigger) == 0) continue;
        ClearTrigger(way.trigger);
        return CrossFade(way.to, way.fade);
    }
}

void Animator::Show() {
    if (!Current()) return;
    // Only the shown time is wrapped: at 2.5 in a loop of length 1 the pose is that of 0.5, while
    // m_time grows on for NormalizedTime.
    const float time = Loops(*m_state) ? std::fmod(m_time, LengthOf(*m_state)) : m_time;
    // A time of 0.03 in a fade of 0.12 gives the new pose a weight of 0.25. Without a fade the
    // comparison fails, so nothing is divided by 0.
    m_pose.Show(time, m_time < m_fade_seconds ? m_time / m_fade_seconds : 1);
}
