#include "CollectionEventCommands.h"

#include "CollectItemNames.h"
#include "CollectionEvents.h"
#include "LumoraCollectionEventsListener.h"
#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static std::vector<std::string> ItemNames() {
    return {CollectItemNames::all.begin(), CollectItemNames::all.end()};
}

CollectionEventCommands::CollectionEventCommands(Commands& commands,
                                                 CollectionEvents& collectionEvents,
                                                 LumoraCollectionEventsListener& listener)
    : commands_(commands), collectionEvents_(collectionEvents), listener_(listener) {
    commands.Add("CollectionEvents.Print",
                 "Prints the current event, its step, and what was collected in the latest attempt",
                 [this] { Print(); });
    commands.Add("CollectionEvents.Begin", "Begins the next event, in place of the current one",
                 [this] { Begin(); });
    commands.Add("CollectionEvents.Count",
                 "Counts this many items as collected in the current level",
                 {{"amount"}, {"item", ItemNames}},
                 [this](int amount, RestOfLine item) { Count(amount, item.text); });
}

void CollectionEventCommands::Print() const {
    if (collectionEvents_.IsAnyRunning()) {
        PrintLine(Format("event {0} {1} {2}", collectionEvents_.GetCurrentEventId(),
                         collectionEvents_.GetTimeLeftForRunningEvent().Seconds(),
                         collectionEvents_.GetCurrentCollectItemType()));
        const auto step = collectionEvents_.GetCurrentStepState();
        PrintLine(step ? Format("step {0} {1} {2}", step->stepIndex + 1, step->currentCollected,
                                step->collectGoal)
                       : "step done");
    } else {
        PrintLine("event none");
    }
    for (const auto& [item, amount] : listener_.Collected().collected)
        PrintLine(Format("board {0} {1}", amount, item));
}

void CollectionEventCommands::Begin() const {
    if (!collectionEvents_.CanRunAny())
        return commands_.Fail("The player hasn't reached these events yet, or they're disabled");
    if (!collectionEvents_.StartNext()) commands_.Fail("The configuration has no events");
}

void CollectionEventCommands::Count(int amount, const std::string& item) const {
    constexpr int most = 100'000;
    if (!listener_.IsListening()) return commands_.Fail("No level is being played");
    if (!Contains(CollectItemNames::all, item))
        return commands_.Fail(Format("Events can't ask for \"{0}\"", item));
    if (amount < 1 || amount > most)
        return commands_.Fail(Format("The amount must be from 1 to {1}, not {0}", amount, most));
    listener_.Count(item, amount);
}
