// For modules that mirror data of the service. They register once, and are called when it's time.
#pragma once
#include "cloud/requests/Endpoint.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <any>
#include <optional>

// NewSession: at the start, when the player returns to the game, and after each level. Resume: in
// every synchronisation.
enum class SynchronizationFrequency : std::uint8_t { NewSession, Resume };

struct ICloudSynchronizable {
    virtual ~ICloudSynchronizable() = default;
    virtual AuthenticationMode GetAuthenticationMode() const = 0;
    virtual SynchronizationFrequency GetSynchronizationFrequency() const {
        return SynchronizationFrequency::NewSession;
    }
    // Leaves "result" empty when there is nothing new.
    virtual Routine SynchronizeAny(EnumeratorResult<std::any> result) = 0;
    virtual void OnNewDataAny(const std::any& data) = 0;
};

template <class T> struct CloudSynchronizable : ICloudSynchronizable {
    virtual Routine Synchronize(EnumeratorResult<std::optional<T>> result) = 0;
    // Called later, at a moment that suits the game, or at once if the mode is None.
    virtual void OnNewData(const T& data) = 0;

private:
    Routine SynchronizeAny(EnumeratorResult<std::any> result) final {
        EnumeratorResult<std::optional<T>> typed;
        co_yield Synchronize(typed);
        if (typed.value) result.value = std::move(*typed.value);
    }
    void OnNewDataAny(const std::any& data) final { OnNewData(std::any_cast<const T&>(data)); }
};

struct ICloudSynchronizer {
    virtual ~ICloudSynchronizer() = default;
    // Call this while modules are created. The object must live as long as the program. Objects run
    // in the order of their authentication modes, and for the same mode, higher priorities first.
    virtual void RegisterCloudSynchronizable(ICloudSynchronizable& synchronizable,
                                             int priority) = 0;
    // "wasRun" is false if there is a run already, or no connection.
    virtual Routine Synchronize(EnumeratorResult<bool> wasRun, bool isNewSession) = 0;
    virtual void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool enabled) = 0;
    virtual bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const = 0;
};

struct ISynchronizationEvents {
    virtual ~ISynchronizationEvents() = default;
    Event<> SynchronizationStarted, SynchronizationCompleted;  // of each run that isn't refused
};

struct ICloudSynchronizableDataDistributor {
    virtual ~ICloudSynchronizableDataDistributor() = default;
    virtual void Deliver() = 0;  // passes the fetched data to OnNewData
};
