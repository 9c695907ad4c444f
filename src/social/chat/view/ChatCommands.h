#pragma once
#include "foundation/console/commands.h"
#include "ChatServices.h"

namespace teams {
struct ChatCommands {
    ChatCommands(Commands& commands, const ChatServices& services);
};
}  // namespace teams
