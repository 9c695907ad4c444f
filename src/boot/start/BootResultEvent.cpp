#include "BootResultEvent.h"

#include "foundation/records/members.h"
#include "foundation/time/date.h"

void BootResultEvent::Members(MemberList& m) {
    m("DidCompleteBootstrappingPreviousSession", DidCompleteBootstrappingPreviousSession);
}
