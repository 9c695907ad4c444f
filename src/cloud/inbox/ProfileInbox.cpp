#include "ProfileInbox.h"

#include "cloud/accounts/IProfileAccess.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/SharedRecords.h"

namespace ProfileInbox {
// ---------------------------------------------------------------- items on the service
// The sender may no longer exist, but the item is still valid.
static InboxItemData Received(const InboxGetResultProfileInbox& entry,
                              const std::string& profileId) {
    InboxItemData item{.ItemType = entry.Type, .ItemId = entry.Id, .ProfileId = profileId};
    if (!entry.Sender) return item;
    item.Name = entry.Sender->UserName;
    if (entry.Sender->Avatar) item.Avatar = Avatar::From(*entry.Sender->Avatar);
    return item;
}

Routine ProfileInboxCloud::GetItems(EnumeratorResult<std::optional<InboxItemDatas>> result) {
    if (!profileAccess_.HasValidLocalProfile()) co_return;
    const std::string profileId = profileAccess_.GetLocalProfile().Id;
    auto request = requestFactory_.Create(Endpoints::GetProfileInbox, NullParameters());
    co_yield request.Execute();
    const auto& received = request.GetResult().ProfileInbox;
    if (!request.GetResponse().WasSuccessful() || !received) co_return;
    result.value.emplace();
    for (const auto& entry : *received) result.value->push_back(Received(entry, profileId));
}

static ConsumeItemResult ResultOf(const CloudResponse& response) {
    if (response.WasSuccessful()) return ConsumeItemResult::Success;
    switch (response.GetReturnCode()) {
        case ReturnCode::NotAllowedOperation: return ConsumeItemResult::AlreadyConsumed;
        case ReturnCode::ClientConnectionError: return ConsumeItemResult::ConnectionError;
        default: return ConsumeItemResult::Unknown;
    }
}

Routine ProfileInboxCloud::ConsumeItem(std::string itemId,
                                       EnumeratorResult<ConsumeItemResult> result) {
    auto request = requestFactory_.Create(Endpoints::UseProfileInboxItem, {.InboxItemId = itemId});
    co_yield request.Execute();
    result.value = ResultOf(request.GetResponse());
}

// ---------------------------------------------------------------- using items
// The id is a copy, because the item that it came from may be destroyed here.
void ProfileInboxConsumer::ConsumeItem(std::string itemId) {
    if (state_.MarkItemForRemoval(itemId)) inbox_.Synchronize();
    reportFibers_.Run(ReportConsumedItem(itemId), StepOnce::Yes);
}

// Waits until the item's contents are on the disk, because they would be lost if the game ended in
// between. If they can't be written, a later synchronisation tells the service.
Routine ProfileInboxConsumer::ReportConsumedItem(std::string itemId) {
    const EnumeratorResult<WriteResult> kept;
    co_yield KorvanePlayerPrefs::WriteUnlessNewerElsewhere(kept);
    if (!kept.value.written) co_return;
    const EnumeratorResult<ConsumeItemResult> result;
    co_yield cloud_.ConsumeItem(itemId, result);
    if (result.value == ConsumeItemResult::Success ||
        result.value == ConsumeItemResult::AlreadyConsumed)
        state_.RemoveItem(itemId);
}

namespace {
class ProfileInboxItem : public IInboxItem {
public:
    ProfileInboxItem(IProfileInboxConsumer& consumer, InboxItemData data)
        : consumer_(consumer), data_(std::move(data)) {}
    const std::string& ItemType() const override { return data_.ItemType; }
    InboxItemSender Sender() const override { return {"", data_.Avatar, data_.Name}; }
    const std::string& Id() const override { return data_.ItemId; }
    void Consume() override { consumer_.ConsumeItem(data_.ItemId); }

private:
    IProfileInboxConsumer& consumer_;
    const InboxItemData data_;
};
}  // namespace

InboxItems ProfileInboxProvider::GetInboxItems() const {
    InboxItems items;
    for (const InboxItemData& item : state_.GetItems())
        if (!item.IsConsumedLocally && item.IsFor(profileAccess_.GetLocalProfile().Id))
            items.push_back(std::make_shared<ProfileInboxItem>(consumer_, item));
    return items;
}

// ---------------------------------------------------------------- synchronisation
Routine ProfileInboxSynchronizer::Synchronize(
    EnumeratorResult<std::optional<InboxItemDatas>> result) {
    const InboxItemDatas stored = state_.GetItems();  // a copy: some may be removed meanwhile
    for (const InboxItemData& item : stored)
        if (item.IsConsumedLocally && item.IsFor(profileAccess_.GetLocalProfile().Id))
            consumer_.ConsumeItem(item.ItemId);
    co_yield cloud_.GetItems(result);
}

void ProfileInboxSynchronizer::OnNewData(const InboxItemDatas& items) {
    state_.UpdateFromService(items, profileAccess_.GetLocalProfile().Id);
    inbox_.Synchronize();
}

Routine ProfileInboxSynchronizer::SynchronizeNow() {
    const EnumeratorResult<std::optional<InboxItemDatas>> told;
    co_yield Synchronize(told);
    if (told.value) OnNewData(*told.value);
}

ProfileInboxSystem::ProfileInboxSystem(IRequestFactory& requestFactory,
                                       ICloudSynchronizer& cloudSynchronizer,
                                       IProfileAccess& profileAccess, IInboxItemSynchronizer& inbox)
    : cloud_(requestFactory, profileAccess),
      consumer(cloud_, state_, inbox),
      provider(state_, consumer, profileAccess),
      synchronizer(cloud_, state_, consumer, inbox, profileAccess),
      profileSynchronized_(
          profileAccess.ProfileSynchronized.Connect([&inbox] { inbox.Synchronize(); })),
      profileCleared_(profileAccess.ProfileCleared.Connect([&inbox] { inbox.Synchronize(); })) {
    inbox.Register(provider);
    inbox.Synchronize();  // stored items can be used without a connection
    cloudSynchronizer.RegisterCloudSynchronizable(synchronizer, 0);
}
}  // namespace ProfileInbox
