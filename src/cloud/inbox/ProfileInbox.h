// Adds the items that the service keeps for the player's profile to the inbox.
#pragma once
#include "IProfileInboxConsumer.h"
#include "IProfileInboxSynchronizer.h"
#include "ProfileInboxState.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "economy/inbox/IInbox.h"
#include "foundation/fibers/fiber_runner.h"

struct IProfileAccess;
struct IRequestFactory;

namespace ProfileInbox {
enum class ConsumeItemResult : std::uint8_t { Unknown, Success, AlreadyConsumed, ConnectionError };

class ProfileInboxCloud {
public:
    ProfileInboxCloud(IRequestFactory& requestFactory, const IProfileAccess& profileAccess)
        : requestFactory_(requestFactory), profileAccess_(profileAccess) {}

    Routine ConsumeItem(std::string itemId, EnumeratorResult<ConsumeItemResult> result);
    // Not set if the request failed, if nothing has changed, or if the player has no profile.
    Routine GetItems(EnumeratorResult<std::optional<InboxItemDatas>> result);

private:
    IRequestFactory& requestFactory_;
    const IProfileAccess& profileAccess_;
};

class ProfileInboxConsumer : public IProfileInboxConsumer {
public:
    ProfileInboxConsumer(ProfileInboxCloud& cloud, PersistableStateHandler& state,
                         IInboxItemSynchronizer& inbox)
        : cloud_(cloud), state_(state), inbox_(inbox) {}
    void ConsumeItem(std::string itemId) override;

private:
    Routine ReportConsumedItem(std::string itemId);

    ProfileInboxCloud& cloud_;
    PersistableStateHandler& state_;
    IInboxItemSynchronizer& inbox_;
    FiberRunner reportFibers_;
};

class ProfileInboxProvider : public IInboxItemProvider {
public:
    ProfileInboxProvider(const PersistableStateHandler& state, IProfileInboxConsumer& consumer,
                         const IProfileAccess& profileAccess)
        : state_(state), consumer_(consumer), profileAccess_(profileAccess) {}
    InboxItems GetInboxItems() const override;

private:
    const PersistableStateHandler& state_;
    IProfileInboxConsumer& consumer_;
    const IProfileAccess& profileAccess_;
};

class ProfileInboxSynchronizer : public CloudSynchronizable<InboxItemDatas>,
                                 public IProfileInboxSynchronizer {
public:
    ProfileInboxSynchronizer(ProfileInboxCloud& cloud, PersistableStateHandler& state,
                             IProfileInboxConsumer& consumer, IInboxItemSynchronizer& inbox,
                             const IProfileAccess& profileAccess)
        : cloud_(cloud),
          state_(state),
          consumer_(consumer),
          inbox_(inbox),
          profileAccess_(profileAccess) {}

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine Synchronize(EnumeratorResult<std::optional<InboxItemDatas>> result) override;
    void OnNewData(const InboxItemDatas& items) override;
    Routine SynchronizeNow() override;

private:
    ProfileInboxCloud& cloud_;
    PersistableStateHandler& state_;
    IProfileInboxConsumer& consumer_;
    IInboxItemSynchronizer& inbox_;
    const IProfileAccess& profileAccess_;
};

class ProfileInboxSystem {
public:
    ProfileInboxSystem(IRequestFactory& requestFactory, ICloudSynchronizer& cloudSynchronizer,
                       IProfileAccess& profileAccess, IInboxItemSynchronizer& inbox);

private:
    PersistableStateHandler state_;
    ProfileInboxCloud cloud_;

public:
    ProfileInboxConsumer consumer;
    ProfileInboxProvider provider;
    ProfileInboxSynchronizer synchronizer;

private:
    const Connection profileSynchronized_, profileCleared_;
};
}  // namespace ProfileInbox
