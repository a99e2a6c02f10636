// The sender, which all calls to the bootstrap, authentication and game servers share.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "net/send.h"
#include "platform/net/http.h"

namespace Kiln {

// Carries errands to their servers and hands over the replies, unpacked. An errand that fails is kept, to be sent
// again or given up; what becomes of it is for the owner to decide.
class HttpReqRuler : public Object {
public:
    // One failed attempt.
    struct Failure {
        const Errand& errand;
        // How often this errand has been sent.
        int attempts = 0;
        // None when no usable reply came.
        std::optional<HttpResponse> response;
    };

    void RequestRemoteMethod(Errand errand);

    // From now on new errands wait behind those that have failed.
    void Hold() { m_holds = true; }
    // Sends all that wait, in the order in which they were first asked for.
    void Release();
    // Each of the three ends errands as failed, and the last two stop holding.
    void End(const Errand& errand, const Outcome& failure);
    void EndWaiting(const Outcome& outcome);
    void GiveUpAll();

    // Whether an errand is on its way, as opposed to waiting for a decision.
    bool IsBusy() const;
    // Whether one is that has failed before.
    bool IsRepeating() const;

    std::function<void(const Failure&)> m_act_on_failure;
    std::function<void()> m_act_on_reply;

private:
    struct Exchange {
        Errand errand;
        // The same for all attempts, so that the server does the work once.
        std::string key;
        int attempts = 0;
        // None while it waits.
        std::optional<HttpCall> call = {};
    };
    using Kept = std::shared_ptr<Exchange>;

    void Attempt(const Kept& exchange);
    void Complete(const Kept& exchange, HttpResult result);
    bool Deliver(const Kept& exchange, std::string_view body);
    void Fail(const Kept& exchange, std::optional<HttpResponse> response);
    void EndAll(const Outcome& outcome, bool also_under_way);
    bool IsKept(const Kept& exchange) const;

    // Oldest first.
    std::vector<Kept> m_exchanges;
    bool m_holds = false;
};

}  // namespace Kiln
