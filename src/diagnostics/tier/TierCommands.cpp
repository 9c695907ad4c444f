/*
 * Adds two console commands, one that prints the current tier with its origin and one that saves
 * another choice and quits. Both keep a reference to the device tier, so it must outlive them.
 */
#include "TierCommands.h"

#include "IDeviceTier.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

// Has the entries of TierType in the same order, with Default in the place of None, so that the
// cast below keeps the meaning.
NAMED_ENUM(ChosenTier, Default, Low, Normal, High)

TierCommands::TierCommands(Commands& commands, IDeviceTier& deviceTier) {
    commands.Add("DeviceTier.Print", "Shows the machine's tier, and how it was found", [&] {
        // If nobody has asked for the tier yet, this call decides it and logs the event.
        const Tier& tier = deviceTier.GetTier();
        PrintLine(Format("tier {0}", NameOfChoice(tier.CurrentTier)));
        PrintLine(Format("by {0}", NameOfChoice(tier.MappingInfo)));
        // Shows 0 if the player or the table of models decided, and -1 for the default tier.
        PrintLine(Format("score {0}", tier.Passmark));
    });
    commands.Add("DeviceTier.Choose", "Sets the tier for all later runs, and quits", {{"tier"}},
                 [&](ChosenTier chosen) {
                     if (chosen == ChosenTier::Default)
                         deviceTier.UseDefaultTierAndQuit();
                     else
                         deviceTier.SetTierAndQuit(TierType(chosen));
                 });
}
