// Records for messages between players and customer support, with their attachments.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

// A gift that players can take from the message.
struct UserSupportAttachmentDTO {
    std::string Name;  // as in "Inventory.Coin"
    int Amount = 0;
    bool Claimed = false;

    bool operator==(const UserSupportAttachmentDTO&) const = default;
    void Members(MemberList& m) {
        m("name", Name);
        m("amount", Amount);
        m("claimed", Claimed);
    }
};

struct UserSupportFileAttachmentDTO {
    std::string Url, FileType, FileName;  // FileType is like "image/png"

    bool operator==(const UserSupportFileAttachmentDTO&) const = default;
    void Members(MemberList& m) {
        m("url", Url);
        m("fileType", FileType);
        m("fileName", FileName);
    }
};

// An older state of the player's document.
struct UserSupportBackupDTO {
    std::string State;  // "pending", "dismissed" or "applied"
    std::string Data;   // in the format of IUserSettings::Restore
    std::string LastModified;

    bool operator==(const UserSupportBackupDTO&) const = default;
    void Members(MemberList& m) {
        m("state", State);
        m("data", Data);
        m("lastModified", LastModified);
    }
};

struct UserSupportMessageDTO {
    std::string Id, CreatedAt, UpdatedAt;
    // BodyTranslated is in the player's language, BodyLanguage is the language of Body.
    std::string BodyTranslated, BodyLanguage;
    std::string Context;  // what it's about; mostly empty
    bool Read = true;
    std::string Body;
    std::string Sender;  // "user" or "support"
    std::string SenderEmail, SenderName, ConversationId;
    std::vector<UserSupportAttachmentDTO> Attachments;
    std::string Device;
    std::vector<UserSupportFileAttachmentDTO> FileAttachments;
    std::optional<UserSupportBackupDTO> Backup;

    bool operator==(const UserSupportMessageDTO&) const = default;
    void Members(MemberList& m) {
        m("_id", Id);
        m("createdAt", CreatedAt);
        m("updatedAt", UpdatedAt);
        m("bodyTranslated", BodyTranslated);
        m("bodyLanguage", BodyLanguage);
        m("context", Context);
        m("read", Read);
        m("body", Body);
        m("sender", Sender);
        m("senderEmail", SenderEmail);
        m("senderName", SenderName);
        m("conversationId", ConversationId);
        m("attachments", Attachments);
        m("device", Device);
        m("fileAttachments", FileAttachments);
        m("backup", Backup);
    }
};

struct UserSupportKorvaneMessageDTO : UserSupportMessageDTO {
    std::optional<bool> BulkMessage;  // sent to many players

    void Members(MemberList& m) {
        UserSupportMessageDTO::Members(m);
        m("bulkMessage", BulkMessage);
    }
};

// ---------------------------------------------------------------- writing
struct UserSupportMessageCreateDTO {
    std::optional<std::string> Body, SenderEmail, SenderName, Context;
    std::vector<UserSupportFileAttachmentDTO> FileAttachments;
    Json Meta;  // facts about the player and the device

    void Members(MemberList& m) {
        m("body", Body);
        m("senderEmail", SenderEmail);
        m("senderName", SenderName);
        m("context", Context);
        m("fileAttachments", FileAttachments);
        m("meta", Meta);
    }
};

struct UserSupportConversationsSubmitParameters {
    UserSupportMessageCreateDTO Message;

    void Members(MemberList& m) { m("message", Message); }
};

struct UserSupportConversationsSubmitResult {
    std::string Id, ConversationId;

    void Members(MemberList& m) {
        m("_id", Id);
        m("conversationId", ConversationId);
    }
};

// ---------------------------------------------------------------- reading
// If the list is missing, the answer counts as failed.
struct UserSupportMessagesResult {
    std::optional<std::vector<UserSupportMessageDTO>> Messages;

    void Members(MemberList& m) { m("messages", Messages); }
};

struct UserSupportConversationCheckUnreadResult {
    std::optional<std::vector<UserSupportKorvaneMessageDTO>> Messages;
    int Unread = 0;

    void Members(MemberList& m) {
        m("messages", Messages);
        m("unread", Unread);
    }
};

struct UserSupportConversationsSetConversationsReadParameters {
    bool Read = true;

    void Members(MemberList& m) { m("read", Read); }
};

// ---------------------------------------------------------------- attachments and backups
struct UserSupportConversationsClaimAttachmentsParameters {
    std::optional<std::string> MessageId;
    std::optional<std::vector<std::string>> AttachmentNames;

    void Members(MemberList& m) {
        m("messageId", MessageId);
        m("attachmentNames", AttachmentNames);
    }
};

struct UserSupportConversationsClaimAttachmentsResult {
    std::optional<std::vector<UserSupportAttachmentDTO>> ClaimedAttachments;

    void Members(MemberList& m) { m("claimedAttachments", ClaimedAttachments); }
};

struct UserSupportConversationsClaimAllAttachmentsResult
    : UserSupportConversationsClaimAttachmentsResult {};

struct UserSupportBackupParameters {
    std::optional<std::string> MessageId;

    void Members(MemberList& m) { m("messageId", MessageId); }
};

// ---------------------------------------------------------------- pictures
// The fields of the form that uploads a picture, with the storage's own names.
struct PartialRequestDTO {
    std::string AWSAccessKeyId, Policy, Signature, Acl, CacheControl;
    std::string Key;  // the start of the picture's name in the storage

    void Members(MemberList& m) {
        m("AWSAccessKeyId", AWSAccessKeyId);
        m("policy", Policy);
        m("signature", Signature);
        m("acl", Acl);
        m("Cache-Control", CacheControl);
        m("key", Key);
    }
};

struct ImageUploadParameters {
    PartialRequestDTO PartialRequest;
    std::string PostUrl;

    void Members(MemberList& m) {
        m("partialRequest", PartialRequest);
        m("postUrl", PostUrl);
    }
};

struct UserSupportConversationsGeneratePartialUploadRequestResult {
    std::optional<ImageUploadParameters> Result;

    void Members(MemberList& m) { m("result", Result); }
};
