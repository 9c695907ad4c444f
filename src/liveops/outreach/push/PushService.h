// The device's side of push messages: requests them from the service every half minute. Each
// message arrives only once, even if an answer is lost.
#pragma once
#include "cloud/requests/OutreachRecords.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "liveops/outreach/notices/NoticePermission.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <functional>
#include <optional>

struct IRequestFactory;

// The address to which the service sends a player's messages.
struct PushSubscription {
    std::string userId, pushToken;

    void Members(MemberList& m) {
        m("userId", userId);
        m("pushToken", pushToken);
    }
};

class PushService {
public:
    PushService(IRequestFactory& requests, NoticePermission& permission);

    void Start(std::string applicationId);  // empty if the build has no push service

    NoticePermissionState Permission() const { return permission_.Get(); }
    // Returns nullopt unless the player allows notifications.
    std::optional<PushSubscription> Subscription() const;
    // Allows notifications at once, because the game has already asked, and a desktop has no
    // question of its own.
    void PromptForPermission(const std::function<void(NoticePermissionState)>& answered);

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return state_.isEnabled; }
    void SendTags(const std::map<std::string, std::string>& tags);

    Event<const PushMessageDTO&> MessageArrived;
    Event<const Json&> TagsReceived;  // raised with each answer: the tags that the service has
    Event<NoticePermissionState, NoticePermissionState> PermissionChanged;

    static constexpr float secondsBetweenChecks = 30;

private:
    struct State {
        PushSubscription subscription;
        std::vector<std::string> received;  // ids that the service may still send again
        bool isEnabled = true;

        void Members(MemberList& m) {
            m("subscription", subscription);
            m("received", received);
            m("isEnabled", isEnabled);
        }
    };

    Routine PollMessages();
    Routine Fetch();
    void HandleMessages(const std::vector<PushMessageDTO>& messages);
    void Subscribe();

    IRequestFactory& requests_;
    NoticePermission& permission_;
    PlayerPrefsSignedString slot_{"PushService", "State"};
    LocalStorageJSONObject<State> storage_{slot_};
    State state_ = storage_.Load();
    Json tags_;
    const Connection permissionChanged_;
    Fiber listening_;
};
