// Tests in which groups of players get different settings.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

struct AbTestsGetParameters {
    std::optional<std::vector<std::string>> Running, SupportedHashes;
    Json TargetingParameters;

    void Members(MemberList& m) {
        m("running", Running);
        m("supportedHashes", SupportedHashes);
        m("targetingParameters", TargetingParameters);
    }
};

struct AbTestGroupDTO {
    std::string Id;
    bool Control = false;
    Json Config;
    std::string Name;

    void Members(MemberList& m) {
        m("_id", Id);
        m("control", Control);
        m("config", Config);
        m("name", Name);
    }
};

struct AbTestDTO {
    std::string Id, PublishId;
    int DefinitionVersion = 0;
    std::string DefinitionHash;  // identifies the kind of test
    std::string DefinitionName;
    std::optional<AbTestGroupDTO> Group;  // the player's

    void Members(MemberList& m) {
        m("_id", Id);
        m("publishId", PublishId);
        m("definitionVersion", DefinitionVersion);
        m("definitionHash", DefinitionHash);
        m("definitionName", DefinitionName);
        m("group", Group);
    }
};

struct AbTestsGetResult {
    std::optional<std::vector<AbTestDTO>> Tests;  // missing: nothing has changed

    void Members(MemberList& m) { m("tests", Tests); }
};

struct AbTestsGetInfoParameters {
    std::optional<std::vector<std::string>> Ids, Fields;

    void Members(MemberList& m) {
        m("ids", Ids);
        m("fields", Fields);
    }
};

struct AbTestInfoDTO {
    std::string Id, PublishId;
    std::optional<int> DefinitionVersion;
    std::string DefinitionHash, DefinitionName;
    std::vector<AbTestGroupDTO> Groups;

    void Members(MemberList& m) {
        m("_id", Id);
        m("publishId", PublishId);
        m("definitionVersion", DefinitionVersion);
        m("definitionHash", DefinitionHash);
        m("definitionName", DefinitionName);
        m("groups", Groups);
    }
};

struct AbTestsInfoResult {
    std::vector<AbTestInfoDTO> Tests;

    void Members(MemberList& m) { m("tests", Tests); }
};
