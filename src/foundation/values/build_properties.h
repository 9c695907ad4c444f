// What the build says of itself. Requests tell it to the service.
#pragma once

class MemberList;

struct IBuildProperties {
    virtual ~IBuildProperties() = default;
    virtual int GetBuildId() const = 0;
};

struct BuildProperties : IBuildProperties {
    int buildId = -1;  // builds of developers have none

    int GetBuildId() const override { return buildId; }
    void Members(MemberList& m);
};
