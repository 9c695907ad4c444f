// What support needs to know of the player, and what the player has written but not sent. It's kept
// for each account on this device.
#pragma once
#include "SentText.h"
#include "foundation/events/event.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IAccount;

namespace support {
struct UserDetails {
    std::optional<std::string> Name, StoredMessage;
    bool PrefersTranslation = true;
    std::optional<std::string> UnderWay;  // right now, or when the program ended
    std::optional<SentText> Sent;         // nobody knows yet whether it has arrived

    void Members(MemberList& m);
};

struct IUser {
    virtual ~IUser() = default;
    // That of the account comes first. Empty: the player has to be asked.
    virtual std::string GetName() const = 0;
    virtual void SetName(std::string name) = 0;
    virtual bool PrefersTranslation() const = 0;
    virtual void SetPrefersTranslation(bool prefers) = 0;

    // What stands in the field for the answer.
    virtual std::string GetStoredMessage() const = 0;
    virtual void SetStoredMessage(std::string message) = 0;
};

class User final : public IUser {
public:
    User(IAccount& account, int maxUserNameLength);

    std::string GetName() const override;
    void SetName(std::string name) override;
    bool PrefersTranslation() const override { return userData_.PrefersTranslation; }
    void SetPrefersTranslation(bool prefers) override;
    std::string GetStoredMessage() const override { return userData_.StoredMessage.value_or(""); }
    void SetStoredMessage(std::string message) override;

    // ---- on the way to support
    const std::optional<SentText>& GetSent() const { return userData_.Sent; }
    void BeginSending(std::string text);
    void NoteSent(SentText text);  // from here on it may arrive
    // What hasn't arrived stands in the field again, before what was written since.
    void EndSending(bool hasArrived);
    std::string GetUnderWay() const { return userData_.UnderWay.value_or(""); }
    // Perhaps a text is there that was thought lost: it goes out of what waits.
    void CompareWith(const Conversation& conversation);
    // What this account has left here, and whoever played before it.
    void Forget(const std::string& externalId);

private:
    void FollowAccount();

    const IAccount& account_;
    const int maxUserNameLength_;
    std::string externalId_;  // whose details these are
    PlayerPrefsSignedString slot_;
    LocalStorageJSONObject<UserDetails> storage_{slot_};
    UserDetails userData_ = storage_.Load();
    const Connection userChanged_, userUpdated_;
};
}  // namespace support
