// A message between the player and customer support, and the whole conversation.
#pragma once
#include "cloud/requests/SupportRecords.h"

namespace support {
using Attachment = UserSupportAttachmentDTO;
using FileAttachment = UserSupportFileAttachmentDTO;
using Backup = UserSupportBackupDTO;

namespace MessageSender {
inline constexpr std::string_view USER = "user", SUPPORT = "support";
}
namespace MessageContext {
inline constexpr std::string_view FACEBOOK = "facebook_engagement_reward",  // a reward to claim
    REVIEW = "review";                                                      // the player's opinion
}
namespace BackupState {
inline constexpr std::string_view PENDING = "pending", DISMISSED = "dismissed", APPLIED = "applied";
}

// A gift that isn't an item. It isn't shown, and takes effect at once.
inline constexpr std::string_view ADS_OFF = "AdsOff";

struct Message : UserSupportMessageDTO {
    Message() = default;
    Message(UserSupportMessageDTO sent) : UserSupportMessageDTO(std::move(sent)) {
        OnMembersRead();
    }
    void OnMembersRead() { Read = Read || IsFromPlayer(); }  // players have read their own messages

    bool IsFromPlayer() const { return Sender == MessageSender::USER; }
    bool IsFromSupport() const { return Sender == MessageSender::SUPPORT; }
    bool HasTranslatedMessageBody() const { return !BodyTranslated.empty(); }
    const std::string& GetTranslatedMessageBodyOrDefault() const {
        return HasTranslatedMessageBody() ? BodyTranslated : Body;
    }
    std::vector<Attachment> GetUnclaimedAttachments() const;
    bool HasUnclaimedAdsOff() const;
    bool HasPendingBackup() const { return Backup && Backup->State == BackupState::PENDING; }
    bool HasImages() const;
    bool HasFiles() const;
};

struct Conversation {
    std::vector<Message> Messages;  // the oldest first

    void Members(MemberList& m) { m("messages", Messages); }
    std::vector<Attachment> GetUnclaimedAttachments() const;
    int CountPlayerMessages(std::string_view body) const;
};

// A message that the player sends.
struct SubmitMessageData {
    std::string Name, Message, Context;
    std::vector<FileAttachment> Files;
    std::optional<std::string> Email = {};  // "" for texts in the conversation, otherwise unset
};

bool IsImage(const FileAttachment& file);
bool IsFile(const FileAttachment& file);  // opens in another program
std::string_view GetIconForMimeType(
    std::string_view type);  // a sprite; empty for types without one

// "Tuesday, 05 March 2024" in English, and in numbers in other languages. Empty if there is no
// valid date.
std::string GetPrettyFormattedDate(const Backup& backup);
}  // namespace support
