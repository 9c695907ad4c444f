#include "SystemsResolvedEvent.h"

#include "foundation/records/members.h"
#include "foundation/time/date.h"

void SystemsResolvedEvent::Members(MemberList& m) { m("ConstructionTimes", ConstructionTimes); }
