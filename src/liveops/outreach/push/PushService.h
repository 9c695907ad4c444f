// The device's end of the messages: asks the service for them every half minute, and each comes
// once, also when an answer was lost.
#pragma once
#include "cloud/requests/OutreachRecords.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "liveops/outreach/notices/NoticePermission.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <functional>
#include <optional>

struct IRequestFactory;

// Who takes notices, as senders know them.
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

    void Start(std::string applicationId);  // none: the build has no push service

    MayRing Permission() const { return permission_.Get(); }
    // None as long as the player hasn't said yes.
    std::optional<PushSubscription> Subscription() const;
    // The game has asked already, in its own words; a desktop has nothing to add.
    void PromptForPermission(const std::function<void(MayRing)>& answered);

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return state_.isEnabled; }
    void SendTags(const std::map<std::string, std::string>& tags);

    Event<const PushMessageDTO&> MessageArrived;
    Event<const Json&> TagsReceived;  // those that the service has, with each answer
    Event<MayRing, MayRing> PermissionChanged;

    static constexpr float secondsBetweenLooks = 30;

private:
    struct State {
        PushSubscription subscription;
        std::vector<std::string> received;  // ids, until the service knows that they have come
        bool isEnabled = true;

        void Members(MemberList& m) {
            m("subscription", subscription);
            m("received", received);
            m("isEnabled", isEnabled);
        }
    };

    Routine Listen();
    Routine Fetch();
    void Take(const std::vector<PushMessageDTO>& messages);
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
