// Facts about the build. Requests include its id.
#pragma once

#include <string>

class MemberList;

struct IBuildProperties {
    virtual ~IBuildProperties() = default;
    virtual int GetBuildId() const = 0;
};

struct BuildProperties : IBuildProperties {
    static constexpr const char* path = "BuildProperties";  // below content/
    int buildId = -1;                                       // developers' builds have none
    std::string legalPages;                                 // address of the website that has them

    int GetBuildId() const override { return buildId; }
    void Members(MemberList& m);
};
