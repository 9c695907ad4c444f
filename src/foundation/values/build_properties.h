// What the build says of itself. Requests tell it to the service.
#pragma once

#include <string>

class MemberList;

struct IBuildProperties {
    virtual ~IBuildProperties() = default;
    virtual int GetBuildId() const = 0;
};

struct BuildProperties : IBuildProperties {
    static constexpr const char* path = "BuildProperties";  // below content/
    int buildId = -1;                                       // builds of developers have none
    std::string legalPages;                                 // the address of the site that has them

    int GetBuildId() const override { return buildId; }
    void Members(MemberList& m);
};
