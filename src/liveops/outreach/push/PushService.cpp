/*
 * Creates the player's address, polls for messages and passes on the new ones. Start launches
 * PollMessages, which yields to Fetch; that sends the address, the tags and the ids already
 * received, and gives the answer to HandleMessages. Changes to state_ are saved at once, so the
 * next run goes on from there.
 */
#include "PushService.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/guid.h"

PushService::PushService(IRequestFactory& requests, NoticePermission& permission)
    : requests_(requests),
      permission_(permission),
      permissionChanged_(permission.Changed.Connect(
          [this](NoticePermissionState now, NoticePermissionState before) {
              // Comes first, so listeners to PermissionChanged already find the ids in
              // Subscription().
              Subscribe();
              PermissionChanged.Raise(now, before);
          })) {
    Subscribe();
}

void PushService::Start(std::string applicationId) {
    if (!applicationId.empty()) listening_.Start(PollMessages());
}

// ---------------------------------------------------------------- subscription
// Both ids are random, so this doesn't need the service.
void PushService::Subscribe() {
    // The ids are created once, so the address stays the same if the permission is withdrawn and
    // given again.
    if (!permission_.IsGranted() || !state_.subscription.userId.empty()) return;
    state_.subscription = {NewGuid(), NewGuid()};
    storage_.Save(state_);
}

std::optional<PushSubscription> PushService::Subscription() const {
    if (!permission_.IsGranted()) return {};
    return state_.subscription;
}

void PushService::PromptForPermission(const std::function<void(NoticePermissionState)>& answered) {
    permission_.Set(NoticePermissionState::Authorized);
    answered(permission_.Get());
}

void PushService::SetEnabled(bool enabled) {
    state_.isEnabled = enabled;
    storage_.Save(state_);
}

// The tags are sent with the next request.
void PushService::SendTags(const std::map<std::string, std::string>& tags) {
    // Starts from an empty table, so a tag that isn't in the new set is no longer sent.
    tags_ = Json::Table({});
    for (const auto& [name, value] : tags) tags_.Set(name, value);
}

// ---------------------------------------------------------------- messages
Routine PushService::PollMessages() {
    for (;;) {
        // The first request also waits. The loop keeps running while disabled, so SetEnabled(true)
        // needs no new Start.
        co_yield FiberHelper::Wait(secondsBetweenChecks);
        if (state_.isEnabled) co_yield Fetch();
    }
}

Routine PushService::Fetch() {
    PushMessagesGetParameters asked{.Received = state_.received, .Tags = tags_};
    if (const auto subscription = Subscription()) {
        asked.PlayerId = subscription->userId;
        asked.Token = subscription->pushToken;
    }
    auto request = requests_.Create(Endpoints::PushMessagesGet, asked);
    co_yield request.Execute();
    // After a failure the received ids stay, and the next request sends them again.
    if (!request.GetResponse().WasSuccessful()) co_return;
    HandleMessages(request.GetResult().Messages);
    TagsReceived.Raise(request.GetResult().Tags);
}

// Saves the ids before raising the events. So a message that crashes the game only arrives once.
void PushService::HandleMessages(const std::vector<PushMessageDTO>& messages) {
    if (messages.empty() && state_.received.empty()) return;
    // Only the ids of this answer are kept. With [a, b] stored and b and c arriving, [b, c] is
    // saved and only c is raised.
    const std::vector<std::string> before = std::exchange(state_.received, {});
    for (const PushMessageDTO& message : messages) state_.received.push_back(message.Id);
    storage_.Save(state_);
    for (const PushMessageDTO& message : messages)
        if (!Contains(before, message.Id)) MessageArrived.Raise(message);
}
