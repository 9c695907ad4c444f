#include "HiddenItemsAnalytics.h"

#include "IFindHiddenItems.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"

static constexpr auto hiddenItemsCategory = "HiddenItems";
static constexpr auto aboutTools = "Player's current tool count after using it to remove a tile";

void HiddenItemsBaseEvent::Members(MemberList& m) {
    m("FeatureInstanceId", FeatureInstanceId,
      "The scheduled feature instance ID for this feature instance, determined by the feature "
      "dashboard.");
    BasicEvent::Members(m);
}

EventInfo HiddenItemsToolsReceivedEvent::Info() const {
    return {.name = "hiddenItemsToolsReceived",
            .category = hiddenItemsCategory,
            .description =
                "Sent after the user successfully finishes a level and as a reward "
                "receives a tool."};
}

void HiddenItemsToolsReceivedEvent::Members(MemberList& m) {
    m("CurrentToolCount", CurrentToolCount, "Player's current tool count after receiving a tool");
    HiddenItemsBaseEvent::Members(m);
}

EventInfo HiddenItemsItemMissEvent::Info() const {
    return {.name = "hiddenItemsItemMiss",
            .category = hiddenItemsCategory,
            .description =
                "Sent after the user successfully removes a tile but there is no item "
                "beneath it"};
}

void HiddenItemsItemMissEvent::Members(MemberList& m) {
    m("BoardX", BoardX, "X position on the gameboard");
    m("BoardY", BoardY, "Y position on the gameboard");
    m("CurrentToolCount", CurrentToolCount, aboutTools);
    HiddenItemsBaseEvent::Members(m);
}

EventInfo HiddenItemsItemHitEvent::Info() const {
    return {.name = "hiddenItemsItemHit",
            .category = hiddenItemsCategory,
            .description =
                "Sent after the user successfully removes a tile and discovers a part "
                "of the item beneath it."};
}

void HiddenItemsItemHitEvent::Members(MemberList& m) {
    m("ItemId", ItemId,
      "The id of the item which was partly uncovered when a tile was successfully removed");
    HiddenItemsItemMissEvent::Members(m);
}

EventInfo HiddenItemsTierCompletedEvent::Info() const {
    return {.name = "hiddenItemsTierCompleted",
            .category = hiddenItemsCategory,
            .description = "Sent after the user successfully completes a tier."};
}

void HiddenItemsTierCompletedEvent::Members(MemberList& m) {
    m("CompletedTier", CompletedTier, "Tier number the player just managed to complete");
    HiddenItemsBaseEvent::Members(m);
}

EventInfo HiddenItemsRewardsReceivedEvent::Info() const {
    return {.name = "hiddenItemsRewardsReceived",
            .category = hiddenItemsCategory,
            .description = "Sent after the user collects the rewards for a specific tier."};
}

void HiddenItemsRewardsReceivedEvent::Members(MemberList& m) {
    m("CompletedTier", CompletedTier, "Tier number for which the player has received rewards");
    HiddenItemsBaseEvent::Members(m);
}

void AddHiddenItemsEvents(EventClasses& classes) {
    classes.Add<HiddenItemsToolsReceivedEvent>();
    classes.Add<HiddenItemsItemHitEvent>();
    classes.Add<HiddenItemsItemMissEvent>();
    classes.Add<HiddenItemsTierCompletedEvent>();
    classes.Add<HiddenItemsRewardsReceivedEvent>();
}

// ---------------------------------------------------------------- sending events
template <class Event> Event HiddenItemsAnalytics::Make() const {
    Event event;
    event.FeatureInstanceId = activator_.FeatureInstanceId();
    return event;
}

void HiddenItemsAnalytics::LogToolsReceived(int currentToolCount) const {
    auto event = Make<HiddenItemsToolsReceivedEvent>();
    event.CurrentToolCount = currentToolCount;
    analytics_.LogEvent(event);
}

void HiddenItemsAnalytics::LogItemHit(int boardX, int boardY, const std::string& itemId,
                                      int currentToolCount) const {
    auto event = Make<HiddenItemsItemHitEvent>();
    event.BoardX = boardX;
    event.BoardY = boardY;
    event.ItemId = itemId;
    event.CurrentToolCount = currentToolCount;
    analytics_.LogEvent(event);
}

void HiddenItemsAnalytics::LogItemMiss(int boardX, int boardY, int currentToolCount) const {
    auto event = Make<HiddenItemsItemMissEvent>();
    event.BoardX = boardX;
    event.BoardY = boardY;
    event.CurrentToolCount = currentToolCount;
    analytics_.LogEvent(event);
}

void HiddenItemsAnalytics::LogTierCompleted(int completedTier) const {
    auto event = Make<HiddenItemsTierCompletedEvent>();
    event.CompletedTier = completedTier;
    analytics_.LogEvent(event);
}

void HiddenItemsAnalytics::LogRewardsReceived(int completedTier) const {
    auto event = Make<HiddenItemsRewardsReceivedEvent>();
    event.CompletedTier = completedTier;
    analytics_.LogEvent(event);
}
