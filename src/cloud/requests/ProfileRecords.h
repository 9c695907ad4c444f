// Records for how players appear to others, and for what others have sent them.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

struct AvatarDTO {
    std::optional<std::string> Type, Value;
    Json Features;

    void Members(MemberList& m) {
        m("type", Type);
        m("value", Value);
        m("features", Features);
    }
};

struct ProfileDTO {
    std::string Id, UserName, Country;
    Json PublicData;
    std::string UserId, DeviceId;
    std::optional<AvatarDTO> Avatar;

    void Members(MemberList& m) {
        m("_id", Id);
        m("userName", UserName);
        m("country", Country);
        m("publicData", PublicData);
        m("userId", UserId);
        m("deviceId", DeviceId);
        m("avatar", Avatar);
    }
};

struct CreateOrUpdateProfileParameters {
    std::optional<std::string> UserName;
    std::optional<AvatarDTO> Avatar;
    Json PublicData;

    void Members(MemberList& m) {
        m("userName", UserName);
        m("avatar", Avatar);
        m("publicData", PublicData);
    }
};

struct ProfileResult {
    std::optional<ProfileDTO> Profile;

    void Members(MemberList& m) { m("profile", Profile); }
};

struct InboxGetResultSender {
    std::optional<AvatarDTO> Avatar;
    std::string UserName;

    void Members(MemberList& m) {
        m("avatar", Avatar);
        m("userName", UserName);
    }
};

struct InboxGetResultProfileInbox {
    std::string Id, Type;
    std::optional<InboxGetResultSender> Sender;

    void Members(MemberList& m) {
        m("_id", Id);
        m("type", Type);
        m("sender", Sender);
    }
};

struct InboxGetResult {
    std::optional<std::vector<InboxGetResultProfileInbox>> ProfileInbox;  // missing: unchanged

    void Members(MemberList& m) { m("profileInbox", ProfileInbox); }
};

struct InboxUseItemParameters {
    std::optional<std::string> InboxItemId;

    void Members(MemberList& m) { m("inboxItemId", InboxItemId); }
};
