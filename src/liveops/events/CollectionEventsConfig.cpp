/*
 * Ties each field of the event configuration to its key and to a description. The keys are part of
 * the stored format and differ from the field names in places, so renaming a field is harmless,
 * but changing a key cuts it off from existing configurations.
 */
#include "CollectionEventsConfig.h"

#include "CollectItemNames.h"
#include "foundation/records/marks.h"
#include "foundation/types/schema.h"

static const SchemaNote required{.required = true};
static const SchemaNote itemTypes{
    .required = true, .stringEnum = {CollectItemNames::all.begin(), CollectItemNames::all.end()}};

void CollectEventStep::Members(MemberList& m) {
    m("Goal", Goal, "Collect goal for the step.");
    // Not marked as required: a step without a reward still counts, and
    // CollectionEventRewards::Give skips its grant.
    m("Reward", Rewards, "Reward given for reaching the collect step goal.");
}

void CollectEvent::Members(MemberList& m) {
    m("Name", Name, {"Name of the collect event.", Mark::SourceText, &required});
    m("PreventFromStarting", PreventFromStarting,
      {"Prevent from restarting this event again.", 0, &required});
    m("InfoText", InfoText,
      {"Info about what to collect for CollectionEvent view", Mark::SourceText, &required});
    m("Id", Id, {"Id used to identify an event technically.", 0, &required});
    m("Duration In Hours", DurationInHours,
      {"The duration of the collect event defined in hours.", 0, &required});
    m("Collect Item Type", CollectItemType,
      {"The item that is being collected by the event.", 0, &itemTypes});
    // May be empty as well. CompletedCurrentSequence is then true from the start.
    m("Sequence", Sequence, "The sequence of collect goals and rewards.");
}

void CollectionEventsConfig::Members(MemberList& m) {
    m("Enabled", FeatureEnabled, {"Is feature enabled.", 0, &required});
    // Checked in TryStartNext, which then begins nothing new. An event that is already running
    // goes on.
    m("DisableStartingNewEvents", DisableStartingNewEvents,
      {"Disables the feature after the player completes the current one.", 0, &required});
    m("Level Requirement", LevelRequirement,
      {"Level progression required to play collect events.", 0, &required});
    m("Collect Events", CollectEvents, {"Collection events.", 0, &required});
}
