#include "User.h"

#include "cloud/accounts/IAccount.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"

namespace support {
void UserDetails::Members(MemberList& m) {
    m("name", Name);
    m("storedMessage", StoredMessage);
    m("translation", PrefersTranslation);
    m("underWay", TextBeingSent);
    m("sent", Sent);
}

static PlayerPrefsSignedString SlotOf(const std::string& externalId) {
    return {"UserSupport", externalId + "_User"};
}

// Ignores a sign-in that is under way, because it may still be refused.
static std::string GetExternalId(const IAccount& account) {
    const CloudUser* const user = account.GetCloudUser();
    return user ? user->ExternalId : "";
}

User::User(IAccount& account, int maxUserNameLength)
    : account_(account),
      maxUserNameLength_(maxUserNameLength),
      externalId_(GetExternalId(account)),
      slot_(SlotOf(externalId_)),
      userChanged_(account.UserChanged.Connect([this](const CloudUser*) { LoadForAccount(); })),
      userUpdated_(account.UserUpdated.Connect([this](const CloudUser*) { LoadForAccount(); })) {
    if (userData_.TextBeingSent) EndSending(false);  // the program ended while it was being sent
}

// Does nothing while a text is being sent, so that it stays with its author. EndSending then calls
// this again.
void User::LoadForAccount() {
    std::string externalId = GetExternalId(account_);
    if (userData_.TextBeingSent || externalId == externalId_) return;
    externalId_ = std::move(externalId);
    slot_ = SlotOf(externalId_);
    userData_ = storage_.Load();
    if (userData_.TextBeingSent) EndSending(false);
}

std::string User::GetName() const {
    const std::string shown = account_.GetDisplayName().value_or("");
    if (!shown.empty()) return shown;
    return std::string(FirstLetters(userData_.Name.value_or(""), maxUserNameLength_));
}

void User::SetName(std::string name) {
    userData_.Name = std::move(name);
    storage_.Save(userData_);
}

void User::SetPrefersTranslation(bool prefers) {
    userData_.PrefersTranslation = prefers;
    storage_.Save(userData_);
}

// ---------------------------------------------------------------- the text in the field
void User::SetStoredMessage(std::string message) {
    userData_.StoredMessage = std::move(message);
    storage_.Save(userData_);
}

// Also sends the text in front of it in the field, which is left from an earlier attempt.
void User::BeginSending(std::string text) {
    const std::string own = "\n" + std::string(Trim(text));
    std::string all = "\n" + std::string(Trim(GetStoredMessage()));
    if (all.ends_with(own)) {
        all.resize(all.size() - own.size());
        if (!all.empty()) text = all.substr(1) + "\n" + text;
        userData_.StoredMessage = "";
    }
    userData_.TextBeingSent = std::move(text);
    storage_.Save(userData_);
}

void User::StoreSentText(SentText text) {
    userData_.Sent = std::move(text);
    storage_.Save(userData_);
}

void User::EndSending(bool hasArrived) {
    const std::string text = std::exchange(userData_.TextBeingSent, std::nullopt).value_or(""),
                      since = GetStoredMessage();
    if (hasArrived)
        userData_.Sent.reset();
    else
        userData_.StoredMessage = text + (since.empty() ? "" : "\n" + since);
    storage_.Save(userData_);
    LoadForAccount();
}

void User::DeleteData(const std::string& externalId) {
    SlotOf(externalId).Delete();
    SlotOf("").Delete();
    userData_ = storage_.Load();
    LoadForAccount();  // now nothing is being sent
}

void User::RemoveIfArrived(const Conversation& conversation) {
    if (!userData_.Sent || !userData_.Sent->HasArrivedIn(conversation)) return;
    const std::string arrived = std::exchange(userData_.Sent, std::nullopt)->Text;
    std::optional<std::string>& waiting =
        userData_.TextBeingSent ? userData_.TextBeingSent : userData_.StoredMessage;
    if (waiting == arrived)
        waiting = "";
    else if (waiting && waiting->starts_with(arrived + "\n"))
        waiting->erase(0, arrived.size() + 1);
    storage_.Save(userData_);
}
}  // namespace support
