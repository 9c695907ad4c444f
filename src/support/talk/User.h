// The player's name and preferences for support, and the text that isn't sent yet. Stored on this
// device for each account.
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
    std::optional<std::string> TextBeingSent;  // being sent now, or when the program ended
    std::optional<SentText> Sent;              // it is unknown whether this has arrived

    void Members(MemberList& m);
};

struct IUser {
    virtual ~IUser() = default;
    // Returns the account's name if it has one. If the result is empty, ask the player.
    virtual std::string GetName() const = 0;
    virtual void SetName(std::string name) = 0;
    virtual bool PrefersTranslation() const = 0;
    virtual void SetPrefersTranslation(bool prefers) = 0;

    // The text in the message field.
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

    // ---- sending
    const std::optional<SentText>& GetSentText() const { return userData_.Sent; }
    void BeginSending(std::string text);
    void StoreSentText(SentText text);  // call this right before it is sent
    // If the text hasn't arrived, puts it back into the field, before anything written since.
    void EndSending(bool hasArrived);
    std::string GetTextBeingSent() const { return userData_.TextBeingSent.value_or(""); }
    // If the conversation shows that a text has arrived after all, removes it from the unsent ones.
    void RemoveIfArrived(const Conversation& conversation);
    // Deletes the data of this account, and of the time without an account.
    void DeleteData(const std::string& externalId);

private:
    void LoadForAccount();

    const IAccount& account_;
    const int maxUserNameLength_;
    std::string externalId_;  // the account of userData_
    PlayerPrefsSignedString slot_;
    LocalStorageJSONObject<UserDetails> storage_{slot_};
    UserDetails userData_ = storage_.Load();
    const Connection userChanged_, userUpdated_;
};
}  // namespace support
