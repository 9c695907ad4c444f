#pragma once

class Commands;
struct IProfileCreationTutorialRunner;
struct IRandomNamesProvider;

struct ProfileCommands {
    ProfileCommands(Commands& commands, IProfileCreationTutorialRunner& profileCreation,
                    const IRandomNamesProvider& names);
};
