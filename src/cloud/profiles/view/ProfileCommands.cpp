#include "ProfileCommands.h"

#include "IProfileViews.h"
#include "cloud/profiles/RandomNames.h"
#include "foundation/console/commands.h"

ProfileCommands::ProfileCommands(Commands& commands,
                                 IProfileCreationTutorialRunner& profileCreation,
                                 const IRandomNamesProvider& names) {
    commands.Add("Player.Create", "Makes sure that the player has a profile",
                 [&profileCreation] { return profileCreation.Run(); });
    commands.Add("Player.RandomName", "The name of a made-up player", {{"seed"}},
                 [&names](RestOfLine seed) { PrintLine(names.GetRandomName(seed.text)); });
}
