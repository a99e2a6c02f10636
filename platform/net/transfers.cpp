/*
 * Keeps the game thread's record of the transfers under way and brings their ends to the
 * callbacks. Begin offers a transfer to the local servers first and makes the worker only when one
 * is needed. HandOver and Abort both finish through End, which takes the entry out of the map
 * before it runs the callback, so a number that ends twice is answered once.
 */
#include "platform/net/transfers.h"

#include <map>

#include "platform/loop/loop.h"
#include "platform/net/local_server.h"
#include "platform/net/transfer_worker.h"
#include "platform/scene/guarded.h"

namespace Transfers {
namespace {

struct Awaited {
    std::shared_ptr<Transfer> transfer;
    std::function<void(HttpResult)> on_end;
};

std::unique_ptr<TransferWorker> worker;
std::map<uint64_t, Awaited> awaited;
uint64_t last_number = 0;
bool allows_plain = false;

// A number that nobody awaits belongs to a transfer that was aborted meanwhile.
void End(uint64_t number, TransferEnd end) {
    auto entry = awaited.extract(number);
    if (!entry) return;
    // The request is copied, not moved, since after an abort the worker may still be reading the
    // transfer.
    HttpResult result{entry.mapped().transfer->request, std::move(end.response)};
    result.request.state = end.state;
    result.request.error = std::move(end.error);
    result.request.disk_error = end.disk_error;
    Guarded([&] { entry.mapped().on_end(std::move(result)); });
}

void HandOver() {
    for (auto& [number, end] : LocalServer::TakeAllEnded()) End(number, std::move(end));
    if (!worker) return;
    for (auto& [number, end] : worker->TakeEnded()) End(number, std::move(end));
}

void Close() {
    // Closing drops the callbacks without running them. Numbers go on counting, so an old one
    // cannot match a later transfer.
    worker.reset();
    for (const auto& [number, entry] : awaited) LocalServer::Drop(number);
    LocalServer::ClearCookies();
    awaited.clear();
    allows_plain = false;
}

const PhaseHook HAND_OVER(Phase::Answers, HandOver);
const PhaseHook CLOSE(Phase::Close, Close);

}  // namespace

uint64_t Begin(std::shared_ptr<Transfer> transfer, std::function<void(HttpResult)> on_end) {
    transfer->may_be_plain = allows_plain;
    awaited[++last_number] = {transfer, std::move(on_end)};
    if (LocalServer::Take(last_number, transfer)) return last_number;
    if (!worker) worker = std::make_unique<TransferWorker>();
    worker->Add(last_number, std::move(transfer));
    return last_number;
}

void Abort(uint64_t number) {
    if (!awaited.contains(number)) return;
    if (!LocalServer::Drop(number) && worker) worker->Drop(number);
    End(number, {.state = HttpState::Aborted});
}

void ClearCookies() {
    LocalServer::ClearCookies();
    if (worker) worker->ClearCookies();
}

void AllowPlain(bool allowed) {
    // Begin reads this, so transfers already under way keep what they were given.
    allows_plain = allowed;
}

}  // namespace Transfers
