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
                 "The event that runs, its step, and what the board of the latest attempt has "
                 "collected",
                 [this] { Print(); });
    commands.Add("CollectionEvents.Begin", "The next event begins, in place of one that runs",
                 [this] { Begin(); });
    commands.Add("CollectionEvents.Count", "As if the board had collected so many",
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
        return commands_.Fail("The player hasn't come to these events, or they are switched off");
    if (!collectionEvents_.StartNext()) commands_.Fail("The configuration has no event");
}

void CollectionEventCommands::Count(int amount, const std::string& item) const {
    constexpr int most = 100'000;
    if (!listener_.IsListening()) return commands_.Fail("No level is being played");
    if (!Contains(CollectItemNames::all, item))
        return commands_.Fail(Format("No event asks for \"{0}\"", item));
    if (amount < 1 || amount > most)
        return commands_.Fail(Format("{0} is no amount from 1 to {1}", amount, most));
    listener_.Count(item, amount);
}
