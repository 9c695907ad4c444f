#include "GameItemsReceivedEvent.h"

#include "foundation/records/members.h"

EventInfo GameItemsReceivedEvent::Info() const {
    return {.name = "gameItemsReceived",
            .description = "This event is sent when game items have been received."};
}

void GameItemsReceivedEvent::Members(MemberList& m) {
    m("PackageId", PackageId);
    m("Domain", Domain, "The domain (group) this item belongs to.");
    m("Item", Item, "The item identifier.");
    m("Amount", Amount, "The amount that's been received.");
}
