/*
 * Hands the build id and legal pages to a MemberList by name.
 */
#include "build_properties.h"

#include "foundation/records/members.h"

void BuildProperties::Members(MemberList& m) {
    m("buildId", buildId);
    m("legalPages", legalPages);
}
