/*
 * Asks the registered synchronizables for data, one after another, and keeps most results until
 * Deliver is called. Synchronize admits one run at a time and lets SelectDue choose and order the
 * entries. Results that need no authentication reach their receiver at once; the others wait in
 * fetched_ with the user they were fetched for, and Deliver drops those whose user has changed.
 */
#include "CloudSynchronizer.h"

#include "analytics/events/IAnalytics.h"
#include "cloud/requests/IAuthenticationProviderRepository.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "persistence/device/IInternetConnectionStatus.h"

#include <algorithm>

namespace {
constexpr LogCategory synchronization{"CloudSynchronization"};

// Through the reference, typeid finds the class of the actual object, so the log names the
// concrete synchronizable.
std::string ClassOf(const ICloudSynchronizable& synchronizable) {
    return SimpleNameOf(typeid(synchronizable));
}
}  // namespace

// ---------------------------------------------------------------- a run
Routine CloudSynchronizer::Synchronize(EnumeratorResult<bool> wasRun, bool isNewSession) {
    // Without a connection, or during another run, the caller gets false, and no event is raised.
    wasRun.value = !isRunning_ && connection_.IsConnected();
    if (!wasRun) co_return;
    // Set before the routine first yields, so that a run started in the meantime is refused. If it
    // weren't reset on exit, all later runs would be refused too.
    isRunning_ = true;
    co_yield OnExit([this] { isRunning_ = false; });
    SynchronizationStarted.Raise();
    // The loop uses its own list of pointers, so an entry registered during the run waits for the
    // next one.
    for (ICloudSynchronizable* const each : SelectDue(isNewSession)) co_yield SynchronizeOne(each);
    SynchronizationCompleted.Raise();
    // The state is read before the next statement changes it, which lets the event tell a first
    // synchronization from later ones.
    if (isNewSession) analytics_.LogEvent(CloudSynchronizedEvent(state_.GetHasEverSynced()));
    state_.SetHasEverSynced();
}

// Sorted by authentication mode, then priority, then order of registration.
std::vector<ICloudSynchronizable*> CloudSynchronizer::SelectDue(bool isNewSession) {
    // Negating the priority puts higher ones first: within a mode, 10 becomes -10 and comes before
    // 5, which becomes -5. The sort must be stable to keep equal entries in order, as it reorders
    // entries_ itself on each run.
    std::ranges::stable_sort(entries_, {}, [](const Entry& entry) {
        return std::pair(entry.synchronizable->GetAuthenticationMode(), -entry.priority);
    });
    std::vector<ICloudSynchronizable*> due;
    for (const Entry& entry : entries_)
        if (isNewSession ||
            entry.synchronizable->GetSynchronizationFrequency() == SynchronizationFrequency::Resume)
            due.push_back(entry.synchronizable);
    return due;
}

Routine CloudSynchronizer::SynchronizeOne(ICloudSynchronizable* synchronizable) {
    const std::string name = ClassOf(*synchronizable);
    // Checked when the entry's turn comes, not when the list is made, so an earlier synchronizable
    // can still provide the authentication that a later one needs.
    if (const std::string why = FindReasonToSkip(*synchronizable); !why.empty())
        co_return Log::Info(synchronization, "Skipping {0} due to {1}", name, why);
    Log::Info(synchronization, "Synchronizing {0}", name);
    // Noted before the request. If the player changes while it's under way, the result carries the
    // old user and won't be delivered to the new one.
    std::string user = UserOf(*synchronizable);
    EnumeratorResult<std::any> result;
    co_yield synchronizable->SynchronizeAny(result);
    if (!result.value.has_value()) co_return Log::Info(synchronization, "{0} had no result.", name);
    Log::Info(synchronization, "{0} had result.", name);
    if (synchronizable->GetAuthenticationMode() == AuthenticationMode::None)
        synchronizable->OnNewDataAny(result.value);
    else
        fetched_.push_back({synchronizable, std::move(user), std::move(result.value)});
}

std::string CloudSynchronizer::FindReasonToSkip(const ICloudSynchronizable& synchronizable) const {
    const AuthenticationMode mode = synchronizable.GetAuthenticationMode();
    if (mode == AuthenticationMode::User && !isEnabledForUsers_)
        return "disabled user authenticated synchronizers";
    // The mode None is decided first, so no provider is looked up for it.
    const bool canAsk = mode == AuthenticationMode::None ||
                        authenticationProviders_.GetAuthenticationProvider(mode).IsAvailable();
    return canAsk ? "" : "missing authentication";
}

// Players are told apart by the secret that signs their requests.
std::string CloudSynchronizer::UserOf(const ICloudSynchronizable& synchronizable) const {
    constexpr auto user = AuthenticationMode::User;
    // Other modes give an empty user both when fetching and when delivering, so their data always
    // passes the comparison in Deliver while the mode stays the same.
    if (synchronizable.GetAuthenticationMode() != user) return {};
    return authenticationProviders_.GetAuthenticationProvider(user).GetSecretPart();
}

// ---------------------------------------------------------------- delivery
// A receiver may change the account, which can remove other entries from the list.
void CloudSynchronizer::Deliver() {
    while (!fetched_.empty()) {
        // Moved out and removed before the receiver is called, because the receiver may erase from
        // fetched_, which would invalidate a reference into it.
        const Fetched next = std::move(fetched_.front());
        fetched_.pop_front();
        const std::string name = ClassOf(*next.by);
        // Looked up again for each entry, since the previous receiver may have switched the
        // player: data fetched under "a" is dropped if the secret part is now "b".
        if (next.user != UserOf(*next.by)) {
            Log::Info(synchronization, "Dropped the data of {0}, which was for another player",
                      name);
            continue;
        }
        Log::Info(synchronization, "Delivering data to: {0}", name);
        next.by->OnNewDataAny(next.data);
    }
}

void CloudSynchronizer::ToggleSynchronizationForUserAuthenticatedSynchronisers(bool enabled) {
    isEnabledForUsers_ = enabled;
    if (enabled) return;
    // Results of other modes stay in the list. Enabling users again doesn't restore the erased
    // ones; they have to be fetched by another run.
    std::erase_if(fetched_, [](const Fetched& fetched) {
        return fetched.by->GetAuthenticationMode() == AuthenticationMode::User;
    });
}
