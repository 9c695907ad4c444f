#include "ProfileCommands.h"

#include "IProfileViews.h"
#include "cloud/profiles/RandomNames.h"
#include "foundation/console/commands.h"
#include "ui/views/stack/IViewStack.h"

ProfileCommands::ProfileCommands(Commands& commands,
                                 IProfileCreationTutorialRunner& profileCreation,
                                 const IRandomNamesProvider& names, const IViewStack& views) {
    commands.Add("Player.Create", "Makes sure that the player has a profile",
                 [this, &profileCreation, &views] { return Create(&profileCreation, &views); });
    commands.Add("Player.RandomName", "Prints the name of a made-up player", {{"seed"}},
                 [&names](RestOfLine seed) { PrintLine(names.GetRandomName(seed.text)); });
}

// Returns early if a view asks the player something, so that the next command can answer.
Routine ProfileCommands::Create(IProfileCreationTutorialRunner* profileCreation,
                                const IViewStack* views) {
    const IView* const before = views->ForemostView();
    creation_.Start(profileCreation->Run());
    while (!creation_.IsTerminated() && views->ForemostView() == before) co_yield NextStep;
}
