// A/B tests as the game saves them. In a test, some groups of players get something different.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>

// A test that a module implements; see IAbTestModel.h.
struct AbTest {
    struct GroupData {
        std::string Id;
        bool IsControlGroup = false;
        Json MetaData;  // the module's settings for this group

        void Members(MemberList& m) {
            m("_id", Id);
            m("control", IsControlGroup);
            m("config", MetaData);
        }
    };

    std::string Id, PublishId;
    int DefinitionVersion = 0;
    std::string DefinitionHash;  // the type id of the definition that it is meant for
    GroupData Group;

    void Members(MemberList& m) {
        m("_id", Id);
        m("publishId", PublishId);
        m("definitionVersion", DefinitionVersion);
        m("definitionHash", DefinitionHash);
        m("group", Group);
    }
};

// A test that the service runs by itself, on settings, archives or features.
struct AbServerTest {
    std::string AbTestGroupId, PublishId, AbTestId;
    std::optional<std::string> AssetBundle, ScheduledFeature, Config;  // what is tested
    // The endpoint that has reported the test. Only its answers can end the test, so if its path
    // changes in Endpoints.h, tests that were saved before may never end.
    std::string EndPointUrl;

    void Members(MemberList& m) {
        m("groupId", AbTestGroupId);
        m("publishId", PublishId);
        m("testId", AbTestId);
        m("assetBundle", AssetBundle);
        m("scheduledFeature", ScheduledFeature);
        m("config", Config);
        m("endPoint", EndPointUrl);
    }
};

// A test in which the player has moved to another group.
template <class Test> struct AbChange {
    Test PreviousTest, NewTest;
};
using AbTestChange = AbChange<AbTest>;
using AbServerTestChange = AbChange<AbServerTest>;

inline const std::string& IdOfTest(const AbTest& test) { return test.Id; }
inline const std::string& IdOfTest(const AbServerTest& test) { return test.AbTestId; }
inline const std::string& GroupOfTest(const AbTest& test) { return test.Group.Id; }
inline const std::string& GroupOfTest(const AbServerTest& test) { return test.AbTestGroupId; }
