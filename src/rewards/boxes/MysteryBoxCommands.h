#pragma once
#include "boot/configuration/IConfigGetter.h"

class Commands;
struct IMysteryBoxResolver;
struct MysteryBoxesConfig;

struct MysteryBoxCommands {
    MysteryBoxCommands(Commands& commands, const IMysteryBoxResolver& resolver,
                       const IConfigGetter<MysteryBoxesConfig>& configGetter);
};
